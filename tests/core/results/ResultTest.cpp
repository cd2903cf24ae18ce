/*
 * Checks how thrown failures become error types and how results carry them. Most tests build an
 * exception without throwing it and read the type that ResultException derives from it and its use
 * case. The others cover when a result counts as a success, and how NoThrow and Throw turn
 * exceptions into results and back.
 */
#include "core/results/Result.h"
#include "core/results/Failures.h"

#include <gtest/gtest.h>

#include <cerrno>
#include <filesystem>

namespace kt7 {
namespace {

template <typename T>
std::exception_ptr Thrown(T failure) {
    // Keeps the type T of the argument, so the concrete exception class must be passed for the
    // classification to see it.
    return std::make_exception_ptr(std::move(failure));
}

ErrorTypes TypeOf(std::exception_ptr failure, ErrorUseCases useCase = ErrorUseCases::Disk) {
    return ResultException(std::move(failure), useCase).ErrorDetails().ErrorType;
}

TEST(ResultExceptionTest, ClassifiesFailures) {
    const auto ofSystem = [](int error) {
        try {
            // Picks the exception by the error number. The lambda returns only from the handler,
            // so this call has to throw.
            ThrowSystemFailure(error, "write");
        } catch (...) {
            return TypeOf(std::current_exception());
        }
    };
    EXPECT_EQ(TypeOf(nullptr), ErrorTypes::Success);
    EXPECT_EQ(TypeOf(Thrown(NullArgumentException())), ErrorTypes::IOInvalidPath);
    EXPECT_EQ(TypeOf(Thrown(OwnException("x"))), ErrorTypes::IOOther);
    EXPECT_EQ(TypeOf(Thrown(MainThreadNeededException())), ErrorTypes::MainThreadNeeded);
    EXPECT_EQ(TypeOf(Thrown(ReadableTextureNeededException())), ErrorTypes::TextureReadableNeeded);
    EXPECT_EQ(TypeOf(Thrown(InvalidPersistedDataException::Invalid())), ErrorTypes::IOInvalidData);
    EXPECT_EQ(TypeOf(Thrown(EndOfDataException())), ErrorTypes::IOOther);
    EXPECT_EQ(TypeOf(Thrown(std::runtime_error("x"))), ErrorTypes::Unknown);
    // The use case matters as well: outside of storage, a missing file isn't reported as an IO
    // error.
    EXPECT_EQ(TypeOf(Thrown(FileNotFoundException()), ErrorUseCases::OnlineAuth), ErrorTypes::Unknown);
    EXPECT_EQ(ofSystem(ENOSPC), ErrorTypes::IODiskFull);
    EXPECT_EQ(ofSystem(ENAMETOOLONG), ErrorTypes::IOPathTooLong);
    EXPECT_EQ(ofSystem(EACCES), ErrorTypes::IOUnauthorizedAccess);
    // Classified by the error code it carries, with the same outcome as ENOSPC above.
    EXPECT_EQ(TypeOf(Thrown(std::filesystem::filesystem_error("x", std::error_code(ENOSPC, std::system_category())))),
              ErrorTypes::IODiskFull);

    // The search goes through nested aggregates in order. The empty one yields nothing, so the
    // missing file behind it is found, ahead of the OwnException that comes later.
    const std::exception_ptr nested =
        Thrown(AggregateException({Thrown(AggregateException({})), Thrown(FileNotFoundException())}));
    EXPECT_EQ(TypeOf(Thrown(AggregateException({nested, Thrown(OwnException())}))), ErrorTypes::IOFileNotFound);
}

TEST(ResultExceptionTest, AFailureWithoutTextStaysAFailure) {
    const ResultException unnamed("", ErrorUseCases::Disk);
    EXPECT_FALSE(Result<>::Of(unnamed).Success());
    // Without a text, the name of the use case serves as the message.
    EXPECT_EQ(unnamed.Message(), "Disk");
    EXPECT_EQ(ResultException("no space", ErrorUseCases::Disk).ToString(), "Disk/IOOther/no space");
    // Without an exception there is no failure, so the given use case is replaced by Success.
    EXPECT_EQ(ResultException(std::exception_ptr(), ErrorUseCases::Disk).UseCase(), ErrorUseCases::Success);
}

TEST(ResultTest, SuccessFollowsTheFailure) {
    EXPECT_TRUE(Result<>::SUCCESS.Success());
    // A result that was never filled doesn't count as a success.
    EXPECT_FALSE(Result<>().Success());
    // Fail makes a failure even without an exception, while Of with the same NONE gives a success.
    EXPECT_FALSE(Result<int>::Fail(ResultException::NONE).Success());
    EXPECT_TRUE(Result<int>::Of(3, ResultException::NONE).Success());
    // Keeps the first value beside the failure, so a caller can still read an outcome such as
    // FailedNoData.
    const auto both = Result<int, std::string>::OfFirst(3, ResultException("broken"));
    EXPECT_FALSE(both.Success());
    EXPECT_EQ(both.Value1(), 3);
}

TEST(ResultTest, NoThrowKeepsTheKindOfWhatWasThrown) {
    const auto failed =
        NoThrow(ErrorUseCases::TextureStorage, []() -> int { throw MainThreadNeededException("upload"); });
    EXPECT_TRUE(failed.Exception().NeedsMainThread());
    EXPECT_EQ(failed.Exception().UseCase(), ErrorUseCases::TextureStorage);
    EXPECT_EQ(NoThrow(ErrorUseCases::IO, [] { return 5; }).Value(), 5);
    EXPECT_TRUE(NoThrow(ErrorUseCases::IO, [] {}).Success());
    // A returned Result is passed on and not wrapped in another one, which would turn its failure
    // into a success.
    EXPECT_FALSE(NoThrow(ErrorUseCases::IO, [] { return Result<int>::Fail("no"); }).Success());
    try {
        // Throws with the new text and keeps the first exception as the inner one, so the cause
        // isn't lost.
        failed.Exception().Throw("load failed");
    } catch (const OwnException& e) {
        EXPECT_STREQ(e.what(), "load failed");
        EXPECT_EQ(FailureMessage(e.Inner()), "upload");
    }
}

} // namespace
} // namespace kt7
