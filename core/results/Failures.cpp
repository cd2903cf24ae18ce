#include "core/results/Failures.h"

#include <cerrno>
#include <system_error>
#include <utility>

namespace kt7 {

Failure::Failure(std::string message, std::exception_ptr inner)
    : message_(std::move(message)), inner_(std::move(inner)) {}

Failure::~Failure() = default;
OwnException::~OwnException() = default;
MainThreadNeededException::~MainThreadNeededException() = default;
ReadableTextureNeededException::~ReadableTextureNeededException() = default;
InvalidOperationException::~InvalidOperationException() = default;
NotSupportedException::~NotSupportedException() = default;
SecurityException::~SecurityException() = default;
UnauthorizedAccessException::~UnauthorizedAccessException() = default;
ArgumentException::~ArgumentException() = default;
NullArgumentException::~NullArgumentException() = default;
InvalidPersistedDataException::~InvalidPersistedDataException() = default;
IOException::~IOException() = default;
PathTooLongException::~PathTooLongException() = default;
DirectoryNotFoundException::~DirectoryNotFoundException() = default;
FileNotFoundException::~FileNotFoundException() = default;
DiskFullException::~DiskFullException() = default;
EndOfDataException::~EndOfDataException() = default;

AggregateException::AggregateException(std::vector<std::exception_ptr> failures)
    : Failure("One or more failures occurred", failures.empty() ? nullptr : failures.front()),
      failures_(std::move(failures)) {}
AggregateException::~AggregateException() = default;

void ThrowSystemFailure(int errorNumber, const std::string& what) {
    const std::string message = what + ": " + std::generic_category().message(errorNumber);
    switch (errorNumber) {
    case ENOSPC:
    case EDQUOT: throw DiskFullException(message);
    case ENAMETOOLONG: throw PathTooLongException(message);
    case ENOENT: throw FileNotFoundException(message);
    case ENOTDIR: throw DirectoryNotFoundException(message);
    case EACCES:
    case EPERM:
    case EROFS: throw UnauthorizedAccessException(message);
    case EINVAL: throw ArgumentException(message);
    case ENOTSUP: throw NotSupportedException(message);
    default: throw IOException(message);
    }
}

std::string FailureMessage(const std::exception_ptr& failure) {
    if (!failure) return {};
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "unknown failure";
    }
}

} // namespace kt7
