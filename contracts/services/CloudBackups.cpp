#include "contracts/services/CloudBackups.h"

#include "core/texts/IString.h"

#include <string>

namespace kt7::ICloudBackupableExtensions {

namespace {

template <class TResults>
std::shared_ptr<const IString> NumberOf(TResults result) {
    return AsDirectString(std::to_string(static_cast<int32_t>(result)));
}

} // namespace

ICloudBackupableRestoreResults ToRestoreResult(ICloudBackupableLookupResults result) {
    using Lookup = ICloudBackupableLookupResults;
    using Restore = ICloudBackupableRestoreResults;
    switch (result) {
    case Lookup::ErrorNotAuthenticated: return Restore::ErrorNotAuthenticated;
    case Lookup::SuccessDataFound: return Restore::Success;
    case Lookup::SuccessNoDataFound: return Restore::ErrorNoDataFound;
    case Lookup::ErrorTimeout: return Restore::ErrorTimeout;
    case Lookup::ErrorInternal: return Restore::ErrorInternal;
    case Lookup::ErrorAuthentification: return Restore::ErrorAuthentification;
    case Lookup::ErrorBadInput: return Restore::ErrorBadInput;
    case Lookup::ErrorUnknown: break;
    }
    return Restore::ErrorUnknown;
}

std::shared_ptr<const IString> GetErrorString(ICloudBackupableLookupResults result, const IUIContext&) {
    return NumberOf(result);
}
std::shared_ptr<const IString> GetErrorString(ICloudBackupableRestoreResults result, const IUIContext&) {
    return NumberOf(result);
}
std::shared_ptr<const IString> GetErrorString(ICloudBackupableDeleteResults result, const IUIContext&) {
    return NumberOf(result);
}

} // namespace kt7::ICloudBackupableExtensions
