// The part of GameReal for exchanging currencies, for purchases with real money and for learning skills
#include "contracts/gfx/IGfxGame.h"
#include "contracts/services/IIAPManager.h"
#include "core/collections/ExtendedList.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/core/GameContextImpl.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/modes/GameReal.h"
#include "game/shop/ProductTable.h"
#include "game/skills/Skills.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

namespace kt7 {
namespace {

class BuySkillContext final : public IBuyableBaseContextImplBase<SkillBase> {
public:
    explicit BuySkillContext(GameReal& game) : game_(game) {}

    IBuyableBaseBuyOptions BuyOption() const override { return IBuyableBaseBuyOptions::Standard; }

protected:
    Result<BuyResults> CanBuyCallbackInternal(SkillBase* skill) override {
        return Result<BuyResults>::Of(CanBuy(skill));
    }
    Result<BuyResults> BuyCallbackInternal(SkillBase* skill) override { return Result<BuyResults>::Of(Buy(skill)); }

private:
    BuyResults CanBuy(SkillBase* skill) const {
        if (!skill) return BuyResults::ErrorNull;
        if (game_.Level() < SkillTypeExtensions::GetGameLevelRequiredNotIndirect(skill->Type()))
            return BuyResults::ErrorInsufficientLevel;
        return game_.CanAfford(skill->GetPriceBuy(*this)) ? BuyResults::Success : BuyResults::ErrorInsufficientFunds;
    }
    BuyResults Buy(SkillBase* skill) const {
        if (!skill) return BuyResults::ErrorNull;
        const std::string itemId =
            fmt::format("skill_{}/{}", platform::EnumName(skill->Type()), int{skill->CurrentLevelOneBased()});
        return game_.Pay(skill->GetPriceBuy(*this), itemId, true) ? BuyResults::Success
                                                                  : BuyResults::ErrorInsufficientFunds;
    }

    GameReal& game_;
};

} // namespace

ExchangeOptionSpecification GameReal::ExchangeSkillPoints(int32_t amount) {
    return {
        *this, {Currencies::SkillPoint, amount}, {Currencies::Diamond, amount * Gfx().FactorSkillPointsToDiamonds()}};
}

ExchangeOptionSpecification GameReal::ExchangeDiamonds(int32_t amount) {
    return {*this, {Currencies::Diamond, amount}, {Currencies::Coin, amount * Gfx().FactorDiamondsToCoins()}};
}

ExchangeOptionSpecification GameReal::ExchangeOptionSpecification1() { return ExchangeSkillPoints(1); }

ExchangeOptionSpecification GameReal::ExchangeOptionSpecification2() { return ExchangeSkillPoints(5); }

ExchangeOptionSpecification GameReal::ExchangeOptionSpecification3() { return ExchangeDiamonds(1); }

ExchangeOptionSpecification GameReal::ExchangeOptionSpecification4() { return ExchangeDiamonds(10); }

GameBase::ShopOffers GameReal::Offers(IIAPManagerProducts first, IIAPManagerProducts last, bool takesSales) {
    ShopOffers offers;
    IIAPManager* const shop = GameContext().IAPManager();
    if (!shop || !shop->HasStore()) return offers;
    const DateTimeReplacement now = UTCNowNeverGoingBackwards();
    for (auto i = static_cast<int>(first); i <= static_cast<int>(last); ++i) {
        const auto product = static_cast<IIAPManagerProducts>(i);
        if (ProductTable::IsTwin(product)) continue;
        IIAP& offered = takesSales ? shop->Offered(product, now) : shop->Product(product);
        if (offered.IsDeveloperEnabled() && offered.CanBeDeliveredTo(*this))
            offers.push_back(offered.AsNewEncapsulation(*this));
    }
    return offers;
}

GameBase::ShopOffers GameReal::GetIAPs(bool deliverCurrentlyDiscountedIfExists) {
    using enum IIAPManagerProducts;
    ShopOffers offers = Offers(CoinsA, LevelSkipC, deliverCurrentlyDiscountedIfExists);

    // Packs of several goods are only offered while another product is discounted.
    const auto discounted = std::ranges::find_if(offers, [](const auto& offer) { return offer->IsDiscounted(); });
    if (discounted == offers.end()) return offers;
    const std::shared_ptr<IShopPurchaseEncapsulation> first = *discounted;
    for (const auto& pack : Offers(MultiPackA, MultiPackC, false)) {
        if (auto* const severalValues =
                dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValues*>(pack.get()))
            severalValues->SetDiscountedInfoProvider(first);
        offers.push_back(pack);
    }
    return offers;
}

GameBase::ShopOffers GameReal::GetIAPsForCurrencySortedAsNewList(Currencies currency, bool randomizedInsteadOfSorted) {
    using enum IIAPManagerProducts;
    ShopOffers offers;
    switch (currency) {
    case Currencies::Coin: offers = Offers(CoinsA, CoinsF, true); break;
    case Currencies::Diamond: offers = Offers(DiamondsA, DiamondsF, true); break;
    case Currencies::SkillPoint: offers = Offers(SkillPointsA, SkillPointsC, true); break;
    case Currencies::LevelInternalOnly: offers = Offers(LevelSkipA, LevelSkipC, true); break;
    default: break;
    }
    if (!randomizedInsteadOfSorted) return offers;
    ExtendedList<std::shared_ptr<IShopPurchaseEncapsulation>> mixed(std::move(offers));
    mixed.Shuffle();
    return mixed.AsVector();
}

std::shared_ptr<IShopPurchaseEncapsulation> GameReal::GetAnyDiscountedConsumable() {
    IIAPManager* const shop = GameContext().IAPManager();
    if (!shop) return nullptr;
    const DateTimeReplacement now = UTCNowNeverGoingBackwards();
    for (IDiscountableIAP* const product : shop->DiscountableConsumables())
        if (product->IsCurrentlyDiscounted(now)) return product->Discounted().AsNewEncapsulation(*this);
    return nullptr;
}

void GameReal::InfrequentGameLoopIAPs() {
    constexpr float SecondsToDiscount = 86'400;
    if (IIAPManager* const shop = GameContext().IAPManager())
        shop->DiscountAccordingToSaleConfigIfNeeded(SecondsToDiscount);
}

Result<BuyResults> GameReal::BuyNextSkillLevel(ILogicSkillTypes type) {
    BuySkillContext context(*this);
    return skills_->BuyNextLevel(context, type);
}

Result<BuyResults> GameReal::CanBuyNextSkillLevel(ILogicSkillTypes type) {
    BuySkillContext context(*this);
    return skills_->CanBuyNextLevel(context, type);
}

SimpleMonetaryValueStructBased GameReal::GetPriceBuyNextSkillLevel(ILogicSkillTypes type) {
    BuySkillContext context(*this);
    return skills_->GetPriceBuyNextLevel(context, type);
}

} // namespace kt7
