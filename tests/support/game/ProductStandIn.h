/*
 * Plays a store product whose texts, price and purchase come from a settings struct. The
 * constructor turns the settings into the description that the shop reads, and the Purchase
 * function decides both whether the product can be purchased and what a purchase returns.
 * PackStandIn adds a monetary value and a shelf, and wraps itself in the encapsulation that the
 * shop's lists work with.
 */
#pragma once

#include "contracts/lists/ShopMarkers.h"
#include "contracts/screen/TemplateV2Types.h"
#include "core/base/Shared.h"
#include "game/shop/ShopPurchaseEncapsulation.h"

#include <functional>

namespace kt7 {

// A product for real money that isn't connected to a store.
template <class TInterface>
class ProductStandIn : public Shared, public virtual TInterface {
public:
    // Each field has a default, so a test names only what it cares about.
    struct Settings {
        std::string Title = {}, PriceText = {};
        RealPrice Price = {};
        int Rank = 0;
        TemplateV2Types Picture = TemplateV2Types::None;
        // Purchases the product and returns the result. If empty, purchases fail as if the device were offline.
        std::function<std::shared_ptr<IDelayedValue<Result<IIAPPurchaseResult>>>()> Purchase = {};
    };

    // The parameter has been moved from when the body runs, so the description is filled from
    // settings_.
    explicit ProductStandIn(Settings settings) : settings_(std::move(settings)) {
        description_.Title = AsDirectString(settings_.Title);
        description_.PriceString = AsDirectString(settings_.PriceText);
        description_.Price = settings_.Price;
    }

    int DefaultSortingRank() override { return settings_.Rank; }
    TemplateV2Types TemplateV2Type() const override { return settings_.Picture; }
    const IIAPItemDescription& Description() const override { return description_; }
    // The fallback is the same price as in the description, so both sources agree.
    RealPrice PriceFallback() const override { return settings_.Price; }
    IIAPPurchaseResults CanPurchase() override {
        // Success means here that a purchase can be started. It says nothing about the result,
        // which comes from the Purchase function.
        return settings_.Purchase ? IIAPPurchaseResults::Success : IIAPPurchaseResults::NotConnected;
    }
    std::shared_ptr<IDelayedValue<Result<IIAPPurchaseResult>>> TryPurchase() override {
        // Without a Purchase function there is no delayed value to wait for but null, which
        // matches the NotConnected of CanPurchase.
        return settings_.Purchase ? settings_.Purchase() : nullptr;
    }

private:
    // The settings are constant because the description is derived from them only once, in the
    // constructor.
    const Settings settings_;
    IIAPItemDescription description_;
};

class PackStandIn : public ProductStandIn<IConsumableIAPWithMonetaryValue> {
public:
    PackStandIn(Settings settings, SimpleMonetaryValueStructBased value, ShopMarkers shelf)
        : ProductStandIn(std::move(settings)), value_(std::move(value)), shelf_(shelf) {}

    SimpleMonetaryValueStructBased MonetaryValue() const override { return value_; }
    ShopMarkers Shelf() const override { return shelf_; }
    std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase& game) override {
        // Each call makes a new encapsulation around this same product.
        return std::make_shared<ShopPurchaseEncapsulationConsumableWithMonetaryValue>(*this, game);
    }

private:
    const SimpleMonetaryValueStructBased value_;
    const ShopMarkers shelf_;
};

} // namespace kt7
