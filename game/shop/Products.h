#pragma once

#include "contracts/services/IIAPManager.h"
#include "core/base/Shared.h"
#include "game/shop/ProductTable.h"

#include <string>

namespace kt7 {

class IAPManagerBase;

// What the platform's store reports about a product
struct StorePrice {
    std::string ProductId;
    std::string PriceText; // with the currency
    RealPrice Price;
    std::string CurrencyCode; // such as "EUR"
};

// A product for real money: its row in ProductTable, its texts and its price in the store.
class IAPBase : public Shared, public virtual IIAP {
public:
    ~IAPBase() override;

    const ProductRow& Row() const { return row_; }
    void InjectStoreDescription(const StorePrice& price);

    int DefaultSortingRank() override { return row_.Rank; }
    TemplateV2Types TemplateV2Type() const override { return row_.Picture; }
    const IIAPItemDescription& Description() const override { return description_; }
    RealPrice PriceFallback() const override { return RealPrice::OfCents(row_.Cents); }
    bool CanBeDeliveredTo(GameBase& game) override;
    IIAPPurchaseResults CanPurchase() override;
    std::shared_ptr<IDelayedValue<Result<IIAPPurchaseResult>>> TryPurchase() override;

    // Gives the product to the game. Returns false if the game received nothing.
    virtual bool PayOutTo(GameBase& game) = 0;

    // Returns the discount as a fraction of the undiscounted price; 0 if one of the prices is unknown.
    static float GetDiscountFrom0To1(RealPrice undiscounted, RealPrice discounted);

protected:
    // `amounts` replace the placeholders in the texts.
    IAPBase(IAPManagerBase& manager, const ProductRow& row, std::span<const int> amounts);
    IAPManagerBase& Manager() const { return manager_; }

private:
    IAPManagerBase& manager_;
    const ProductRow& row_;
    IIAPItemDescription description_;
};

// A product with one kind of good: a currency, levels, or the contents of the bubbles bank
class ConsumableIAPBaseWithMonetaryValue final : public IAPBase, public virtual IConsumableIAPWithMonetaryValue {
public:
    ConsumableIAPBaseWithMonetaryValue(IAPManagerBase& manager, const ProductRow& row);
    ~ConsumableIAPBaseWithMonetaryValue() override;

    SimpleMonetaryValueStructBased MonetaryValue() const override { return {Row().Currency, Row().Amount}; }
    ShopMarkers Shelf() const override { return Row().Shelf(); }
    bool IsDiscounted() override;
    float DiscountFrom0To1() override;
    std::string UndiscountedPriceString() override;
    double GetDiscountedSecondsLeft(DateTimeReplacement utcNow) override;
    std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase& game) override;
    bool PayOutTo(GameBase& game) override;

private:
    IIAP& Undiscounted() const; // the product that this twin replaces
};

// A pack of several goods. Its undiscounted price is the sum of what the goods cost separately.
class ConsumableIAPBaseWithMonetaryValues final : public IAPBase, public virtual IConsumableIAPWithMonetaryValues {
public:
    ConsumableIAPBaseWithMonetaryValues(IAPManagerBase& manager, const ProductRow& row);
    ~ConsumableIAPBaseWithMonetaryValues() override;

    std::vector<SimpleMonetaryValueStructBased> MonetaryValues() const override; // diamonds first
    bool IsDiscounted() override { return true; }
    float DiscountFrom0To1() override;
    std::string UndiscountedPriceString() override;
    double GetDiscountedSecondsLeft(DateTimeReplacement utcNow) override; // never ends: the highest value
    std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase& game) override;
    bool PayOutTo(GameBase& game) override;

private:
    RealPrice UndiscountedPrice() const;
};

} // namespace kt7
