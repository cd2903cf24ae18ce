#pragma once

#include "game/shop/IAPManagerBase.h"

#include <functional>

namespace tests {

// A shop with the usual products. By default each purchase succeeds at once.
class IAPManagerDummy : public kt7::IAPManagerBase {
public:
    using Result = kt7::IIAPPurchaseResult;

    bool Store = true;
    // Replaces a purchase: it must charge the player, pay out by TryActualPayout and call the action with the result.
    // If empty, purchases are paid out at once and free of charge.
    std::function<void(kt7::IAPBase&, const kt7::Action<Result>&)> OnPurchase = {};

    bool HasStore() override { return Store; }
    int32_t PurchasesPaidOut() override { return paidOut_; }
    void StartPurchase(kt7::IAPBase& product, const kt7::Action<Result>& onEnd) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;
    kt7::Bytes PersistImplementationDetails() override { return details_; }
    void UnpersistImplementationDetails(const kt7::Bytes& details) override { details_ = details; }

private:
    kt7::Bytes details_; // the saved data of a real store, which is kept unchanged
    int32_t paidOut_ = 0;
};

} // namespace tests
