#pragma once

#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/Cards.h"

namespace kt7 {

class ShopSimpleIAPV2;

// Returns the callbacks for the button that buys a product for real money. If the price is reduced, the button also
// shows the old one.
ButtonReplacementV2Callbacks BuyButtonOf(IShopPurchaseEncapsulation& product, const Action<>& onBuy,
                                         const IUIContext& ui);

class OfferCardModel final : public ItemModelBase {
public:
    OfferCardModel(std::shared_ptr<IShopPurchaseEncapsulation> product, Operation info, const Action<>& onBuy)
        : ItemModelBase(std::move(info)), Product(std::move(product)), OnBuy(onBuy) {}
    ~OfferCardModel() override;

    const std::shared_ptr<IShopPurchaseEncapsulation> Product;
    const Action<> OnBuy;

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext&) override { return nullptr; } // OfferCardUI draws it
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

// The card of a product for real money.
class OfferCardUI final : public ScrollViewOf<OfferCardModel, CardListParams> {
public:
    platform::Ref<ShopSimpleIAPV2> Offer;
    platform::Ref<ButtonReplacementV2> ButtonInfo;
    static void Describe(platform::Fields<OfferCardUI>& fields);

protected:
    void ShowModel(OfferCardModel& model) override;
};

} // namespace kt7
