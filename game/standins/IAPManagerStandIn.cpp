#include "game/standins/IAPManagerStandIn.h"

#include "core/dates/DateTimeReplacement.h"
#include "game/standins/OfferStandIn.h"

namespace kt7 {
namespace {

class ProductStandIn final : public IIAP {
public:
    std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase&) override {
        return std::make_shared<OfferStandIn<>>();
    }
};

class LevelSkipStandIn final : public ILevelSkipIAP {
public:
    explicit LevelSkipStandIn(int32_t amount) : amount_(amount) {}
    std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase&) override {
        return std::make_shared<OfferStandIn<>>();
    }
    int32_t Amount() const override { return amount_; }

private:
    int32_t amount_;
};

class DiscountableStandIn final : public IDiscountableIAP {
public:
    explicit DiscountableStandIn(IIAP& product) : product_(product) {}
    bool IsCurrentlyDiscounted(DateTimeReplacement) override { return false; }
    double GetDiscountedSecondsLeft(DateTimeReplacement) override { return 0; }
    IIAP& GetDiscountedIfSoOrUndiscounted(DateTimeReplacement) override { return product_; }
    IIAP& Discounted() override { return discounted_; }

private:
    IIAP& product_;
    ProductStandIn discounted_;
};

} // namespace

struct IAPManagerStandIn::Products {
    std::array<ProductStandIn, 25> Plain;
    std::array<LevelSkipStandIn, 3> LevelSkips = {LevelSkipStandIn(2), LevelSkipStandIn(10), LevelSkipStandIn(30)};
    std::array<DiscountableStandIn, 5> Discountable = {DiscountableStandIn(Plain[2]), DiscountableStandIn(Plain[3]),
                                                       DiscountableStandIn(Plain[9]), DiscountableStandIn(Plain[10]),
                                                       DiscountableStandIn(Plain[17])};
};

IAPManagerStandIn::IAPManagerStandIn() : products_(std::make_unique<Products>()) {
    for (size_t i = 0; i < discountables_.size(); ++i) discountables_[i] = &products_->Discountable[i];
}

IAPManagerStandIn::~IAPManagerStandIn() = default;

IIAP& IAPManagerStandIn::Product(size_t index) const { return products_->Plain[index]; }
ILevelSkipIAP& IAPManagerStandIn::LevelSkipA() { return products_->LevelSkips[0]; }
ILevelSkipIAP& IAPManagerStandIn::LevelSkipB() { return products_->LevelSkips[1]; }
ILevelSkipIAP& IAPManagerStandIn::LevelSkipC() { return products_->LevelSkips[2]; }

} // namespace kt7
