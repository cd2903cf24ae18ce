#include "contracts/services/CloudBackups.h"

#include "core/texts/IString.h"

#include <string>

namespace kt7::ICloudBackupableExtensions {

namespace {

template <class TResults>
TResults ConvertTo(ICloudBackupableLookupResults result) {
    using Lookup = ICloudBackupableLookupResults;
    switch (result) {
    case Lookup::ErrorNotAuthenticated: return TResults::ErrorNotAuthenticated;
    case Lookup::SuccessDataFound: return TResults::Success;
    case Lookup::SuccessNoDataFound: return TResults::ErrorNoDataFound;
    case Lookup::ErrorTimeout: return TResults::ErrorTimeout;
    case Lookup::ErrorInternal: return TResults::ErrorInternal;
    case Lookup::ErrorAuthentification: return TResults::ErrorAuthentification;
    case Lookup::ErrorBadInput: return TResults::ErrorBadInput;
    case Lookup::ErrorUnknown: break;
    }
    return TResults::ErrorUnknown;
}

template <class TResults>
std::shared_ptr<const IString> NumberOf(TResults result) {
    return AsDirectString(std::to_string(static_cast<int32_t>(result)));
}

} // namespace

ICloudBackupableRestoreResults ToRestoreResult(ICloudBackupableLookupResults result) {
    return ConvertTo<ICloudBackupableRestoreResults>(result);
}
ICloudBackupableDeleteResults ToDeleteResult(ICloudBackupableLookupResults result) {
    return ConvertTo<ICloudBackupableDeleteResults>(result);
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
