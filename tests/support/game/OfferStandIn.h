/*
 * Implements the shop's offer interface with neutral answers, so that a subclass overrides just
 * the methods its test is about. The base is a template parameter, which lets the same answers
 * serve an interface derived from IShopPurchaseEncapsulation.
 */
#pragma once

#include "contracts/lists/ShopMarkers.h"
#include "contracts/screen/TemplateV2Types.h"
#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "core/texts/IString.h"

namespace kt7 {

// An offer for the shop's lists, without texts and discounts. Subclasses override what a test needs.
template <class T = IShopPurchaseEncapsulation>
class OfferStandIn : public T {
public:
    using Text = std::shared_ptr<const IString>;

    // clang-format off
    bool CanBuy() override { return true; }
    // The action isn't called, so a caller that waits for the end of the purchase needs a subclass
    // that calls it.
    void BuyWithUIIntegration(const IUIContext&, const Action<>&) override {}
    Text Title() override { return DirectString::Empty(); }
    Text Info() override { return DirectString::Empty(); }
    Text Description() override { return DirectString::Empty(); }
    Text DescriptionDelivered() override { return DirectString::Empty(); }
    // This goes through the virtual Title, so overriding Title changes both.
    Text GetFixedName(const IUIContext&) override { return Title(); }
    double Price() override { return 0; }
    // This is independent of Price: a subclass that overrides only Price is still sorted as if it
    // cost 0.
    double PriceForSorting() override { return 0; }
    int DefaultSortingRank() override { return 0; }
    std::string PriceString() override { return {}; }
    TemplateV2Types TemplateV2Type() override { return TemplateV2Types::None; }
    bool IsDiscounted() override { return false; }
    float DiscountFrom0To1() override { return 0; }
    Text GetDiscountedFrom0To1Text(const IUIContext&) override { return DirectString::Empty(); }
    std::string UndiscountedPriceString() override { return {}; }
    double GetDiscountedSecondsLeft() override { return 0; }
    std::string GetDiscountedSecondsLeft(const IUIContext&) override { return {}; }
    bool CanShowDescription() override { return false; }
    void ShowDescription(const IUIContext&) override {}
    // The answer is Out for every marker, so a subclass that should pass a filter has to override
    // this.
    FilterResults FilteredBy(ShopMarkers) override { return FilterResults::Out; }
    // clang-format on
};

} // namespace kt7
