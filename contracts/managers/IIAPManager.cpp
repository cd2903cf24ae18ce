#include "contracts/managers/IIAPManager.h"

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

double IIAP::GetDiscountedSecondsLeft(DateTimeReplacement) { return 0; }

} // namespace kt7
