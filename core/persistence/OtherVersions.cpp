#include "core/persistence/OtherVersions.h"

#include "core/results/Result.h"

namespace kt7 {
namespace {

// Whether the failure, or one that led to it, is an F: a record wraps the failures of the records in it.
template <class F>
bool ComesFrom(std::exception_ptr failure) {
    while (failure) {
        try {
            std::rethrow_exception(failure);
        } catch (const F&) {
            return true;
        } catch (const Failure& outer) {
            failure = outer.Inner();
        } catch (...) {
            return false;
        }
    }
    return false;
}

} // namespace

NewerVersionException::~NewerVersionException() = default;
OtherKeyException::~OtherKeyException() = default;

bool IsFromNewerVersion(const ResultException& failure) {
    return ComesFrom<NewerVersionException>(failure.Exception());
}

bool IsFromOtherVersion(const ResultException& failure) {
    return IsFromNewerVersion(failure) || ComesFrom<OtherKeyException>(failure.Exception());
}

} // namespace kt7
