#include "contracts/services/IIAPManager.h"

#include "core/dates/DateTimeReplacement.h"

#include <fmt/core.h>

namespace kt7 {

bool PurchaseResultExtensions::TreatAsSuccessInUI(IIAPPurchaseResults result) {
    switch (result) {
    case IIAPPurchaseResults::Success:
    case IIAPPurchaseResults::Cancelled:
    case IIAPPurchaseResults::Error_Engine_ExistingPurchasePending:
    case IIAPPurchaseResults::Error_Engine_UserCancelled:
    case IIAPPurchaseResults::Error_Engine_IsRefund:
    case IIAPPurchaseResults::Error_Engine_DuplicateTransaction:
    case IIAPPurchaseResults::WaitingForParentApproval: return true;
    default: return false;
    }
}
std::string PurchaseResultExtensions::GetErrorCode(IIAPPurchaseResults result) {
    return fmt::format("{:02x}", static_cast<uint32_t>(result));
}

IIAPPurchaseResults IIAPManagerAvailabilitiesExtensions::AsPurchaseResults(IIAPManagerAvailabilities availability) {
    using Availabilities = IIAPManagerAvailabilities;
    switch (availability) {
    case Availabilities::Availailable: return IIAPPurchaseResults::Success;
    case Availabilities::UnavailableNotInitialized:
    case Availabilities::Engine_UnavailablePaymentsDisabled:
    case Availabilities::Engine_UnavailableDisabled:
    case Availabilities::Engine_UnavailableAppNotKnown: return IIAPPurchaseResults::Error_Engine_PurchasingUnavailable;
    case Availabilities::Engine_UnavailableNoProducts: return IIAPPurchaseResults::Error_Engine_ProductUnavailable;
    case Availabilities::Engine_UnavailableUnknown: return IIAPPurchaseResults::Error_Engine_Unknown;
    }
    return IIAPPurchaseResults::ErrorUnknown;
}

double IIAP::GetDiscountedSecondsLeft(DateTimeReplacement) { return 0; }

} // namespace kt7
