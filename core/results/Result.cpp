#include "core/results/Result.h"

#include "core/results/Failures.h"
#include "core/texts/IString.h"

namespace kt7 {

namespace {

// Thrown by Rethrow, so that Caught can return the same failure with its original use case.
class Carrier : public OwnException {
public:
    explicit Carrier(ResultException failure)
        : OwnException(failure.Message(), failure.Exception()), Failure(std::move(failure)) {}

    ResultException Failure;
};

} // namespace

ResultException::ResultException(std::exception_ptr exception, ErrorUseCases useCase)
    : exception_(std::move(exception)), useCase_(exception_ ? useCase : ErrorUseCases::Success) {}

ResultException::ResultException(const std::string& text, ErrorUseCases useCase)
    : exception_(std::make_exception_ptr(OwnException(text.empty() ? platform::EnumName(useCase) : text))),
      useCase_(useCase) {}

ErrorDetails ResultException::ErrorDetails() const {
    return ErrorUseCaseExtensions::FromException(useCase_, exception_);
}

bool ResultException::NeedsMainThread() const { return ErrorDetails().ErrorType == ErrorTypes::MainThreadNeeded; }

ResultException ResultException::OverwriteUseCase(ErrorUseCases useCase) {
    useCase_ = useCase;
    return *this;
}

std::string ResultException::Message() const { return FailureMessage(exception_); }

std::string ResultException::ToString() const {
    return platform::EnumName(useCase_) + "/" + ErrorDetails().ToString() + "/" + Message();
}

std::shared_ptr<const IString> ResultException::GetErrorString(const IUIContext*) const {
    return AsDirectString(ToString());
}

void ResultException::Throw(std::string message) const { throw OwnException(std::move(message), exception_); }

void ResultException::Rethrow() const { throw Carrier(*this); }

ResultException ResultException::Caught(ErrorUseCases useCase) {
    try {
        throw;
    } catch (const Carrier& carrier) {
        return carrier.Failure;
    } catch (...) {
        return {std::current_exception(), useCase};
    }
}

} // namespace kt7
