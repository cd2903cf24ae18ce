/*
 * Makes the shop available once the base class is set up, and answers a purchase before
 * StartPurchase returns unless OnPurchase takes it over.
 */
#include "support/game/IAPManagerDummy.h"

namespace tests {

void IAPManagerDummy::InjectionManagerSetCalledOnceOnly() {
    IAPManagerBase::InjectionManagerSetCalledOnceOnly();
    SetAvailability(kt7::IIAPManagerAvailabilities::Availailable);
}

void IAPManagerDummy::StartPurchase(kt7::IAPBase& product, const kt7::Action<Result>& onEnd) {
    if (OnPurchase) return OnPurchase(product, onEnd);
    const bool isPaid = TryActualPayout(product);
    // The bool counts as 0 or 1, so a refused payout leaves the total unchanged.
    paidOut_ += isPaid;
    onEnd({isPaid ? kt7::IIAPPurchaseResults::Success : kt7::IIAPPurchaseResults::ErrorUnknown, {}});
}

} // namespace tests
