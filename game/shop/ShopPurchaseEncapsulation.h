#pragma once

#include "contracts/services/IIAPManager.h"

namespace kt7 {

// The model of a product for real money in the shop. It also runs the whole purchase after a tap.
class ShopPurchaseEncapsulation : public virtual IShopPurchaseEncapsulation {
public:
    using Text = std::shared_ptr<const IString>;

    // Creates the model for a window that only shows this product.
    static std::shared_ptr<IShopPurchaseEncapsulation> Create(IIAP& product, GameBase& game);
    ~ShopPurchaseEncapsulation() override;

    bool CanBuy() override { return true; }
    void BuyWithUIIntegration(const IUIContext& ui, const Action<>& onBought) override;

    Text Title() override { return product_.Description().Title; }
    Text Info() override { return product_.Description().Info; }
    Text Description() override { return product_.Description().Description; }
    Text DescriptionDelivered() override { return product_.Description().DescriptionDelivered; }
    double Price() override { return product_.Description().Price.ToDouble(); }
    std::string PriceString() override { return product_.Description().PriceString->Value(); }
    TemplateV2Types TemplateV2Type() override { return product_.TemplateV2Type(); }

    bool IsDiscounted() override { return product_.IsDiscounted(); }
    float DiscountFrom0To1() override { return product_.DiscountFrom0To1(); }
    Text GetDiscountedFrom0To1Text(const IUIContext& ui) override;
    std::string UndiscountedPriceString() override { return product_.UndiscountedPriceString(); }
    double GetDiscountedSecondsLeft() override;
    std::string GetDiscountedSecondsLeft(const IUIContext& ui) override;

    bool CanShowDescription() override { return !Description()->Value().empty(); }
    void ShowDescription(const IUIContext& ui) override;

    Text GetFixedName(const IUIContext&) override { return Title(); }
    int DefaultSortingRank() override { return product_.DefaultSortingRank(); }
    double PriceForSorting() override { return product_.PriceFallback().ToDouble(); }

protected:
    ShopPurchaseEncapsulation(IIAP& product, GameBase& game) : product_(product), game_(game) {}
    const void* Thing() const override { return &product_; }

private:
    IIAP& product_;
    GameBase& game_;
};

// The model of a product with one kind of good, such as coins.
class ShopPurchaseEncapsulationConsumableWithMonetaryValue final
    : public ShopPurchaseEncapsulation,
      public virtual IShopPurchaseEncapsulationConsumableWithMonetaryValue {
public:
    ShopPurchaseEncapsulationConsumableWithMonetaryValue(IConsumableIAPWithMonetaryValue& pack, GameBase& game)
        : ShopPurchaseEncapsulation(pack, game), pack_(pack) {}
    ~ShopPurchaseEncapsulationConsumableWithMonetaryValue() override;

    SimpleMonetaryValueStructBased MonetaryReward() override { return pack_.MonetaryValue(); }
    FilterResults FilteredBy(ShopMarkers marker) override;

private:
    IConsumableIAPWithMonetaryValue& pack_;
};

// The model of a pack of several goods. The shop only offers packs during the sale of another product.
class ShopPurchaseEncapsulationConsumableWithMonetaryValues final
    : public ShopPurchaseEncapsulation,
      public virtual IShopPurchaseEncapsulationConsumableWithMonetaryValues {
public:
    ShopPurchaseEncapsulationConsumableWithMonetaryValues(IConsumableIAPWithMonetaryValues& pack, GameBase& game)
        : ShopPurchaseEncapsulation(pack, game), pack_(pack) {}
    ~ShopPurchaseEncapsulationConsumableWithMonetaryValues() override;

    std::vector<SimpleMonetaryValueStructBased> MonetaryRewards() override { return pack_.MonetaryValues(); }
    void SetDiscountedInfoProvider(const std::shared_ptr<IShopPurchaseEncapsulation>& discounted) override {
        discounted_ = discounted;
    }
    using ShopPurchaseEncapsulation::GetDiscountedSecondsLeft;
    double GetDiscountedSecondsLeft() override { return discounted_ ? discounted_->GetDiscountedSecondsLeft() : 0; }
    FilterResults FilteredBy(ShopMarkers marker) override;

private:
    IConsumableIAPWithMonetaryValues& pack_;
    std::shared_ptr<IShopPurchaseEncapsulation> discounted_; // null if there is no sale
};

} // namespace kt7
