#pragma once

#include "game/shop/IAPManagerBase.h"

#include <functional>

namespace tests {

// A shop with the usual products, whose store does what the test says. Without more it sells at once.
class IAPManagerDummy : public kt7::IAPManagerBase {
public:
    using Result = kt7::IIAPPurchaseResult;

    bool Store = true;
    // Begins a purchase: charges, pays out by TryActualPayout, answers. None: the first two at once.
    std::function<void(kt7::IAPBase&, const kt7::Action<Result>&)> OnPurchase = {};

    bool HasStore() override { return Store; }
    int32_t PurchasesPaidOut() override { return paidOut_; }
    void StartPurchase(kt7::IAPBase& product, const kt7::Action<Result>& onEnd) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;
    kt7::Bytes PersistImplementationDetails() override { return details_; }
    void UnpersistImplementationDetails(const kt7::Bytes& details) override { details_ = details; }

private:
    kt7::Bytes details_; // of a real store, kept as they are
    int32_t paidOut_ = 0;
};

} // namespace tests
