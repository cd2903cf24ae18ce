#pragma once

#include "contracts/containers/ILogicStorage.h"
#include "contracts/trade/IBuyable.h"

namespace kt7 {

// A size of the storage: each level has ten slots more than the one before.
class StorageLevel final : public virtual IBuyable, public virtual ILogicStorageLevel {
public:
    static StorageLevel& Of(ILogicStorageLevelLevels level);
    explicit StorageLevel(ILogicStorageLevelLevels level) : level_(level) {}
    ~StorageLevel() override;

    ILogicStorageLevelLevels Level() const override { return level_; }

    Result<BuyResults> Buy(IBuyableBaseIContext& context) override { return context.BuyCallback(this); }
    Result<BuyResults> CanBuy(IBuyableBaseIContext& context) override { return context.CanBuyCallback(this); }
    SimpleMonetaryValueStructBased GetPriceBuy(const IBuyableBaseIContextBase& context) override;
    int GetGamePointsBuy(bool, const IBuyableBaseIContextBase&) override { return 0; }
    int GetBubblesBuy(bool, const IBuyableBaseIContextBase&) override { return 0; }

private:
    const ILogicStorageLevelLevels level_;
};

} // namespace kt7
