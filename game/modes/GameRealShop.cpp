// What a career offers to buy: currencies against each other, products for real money, and skills.
#include "contracts/gfx/IGfxGame.h"
#include "contracts/managers/IIAPManager.h"
#include "core/collections/ExtendedList.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/core/GameContextImpl.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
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

// The exchange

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

// The shop

GameBase::ShopOffers GameReal::Offers(std::initializer_list<IIAP*> products) {
    ShopOffers offers;
    for (IIAP* const product : products) {
        if (!product->IsDeveloperEnabled()) continue;
        // Only into levels that there is content for.
        if (const auto* const pack = dynamic_cast<IConsumableIAPWithMonetaryValue*>(product))
            if (const auto value = pack->MonetaryValue();
                value.Currency == Currencies::LevelInternalOnly &&
                gamePoints_->CurrentMaxLevel() < Level() + value.AmountAsInt())
                continue;
        offers.push_back(product->AsNewEncapsulation(*this));
    }
    return offers;
}

GameBase::ShopOffers GameReal::GetIAPs(bool deliverCurrentlyDiscountedIfExists) {
    IIAPManager& shop = *GameContext().IAPManager();
    const DateTimeReplacement now = UTCNowNeverGoingBackwards();
    const auto current = [&](IIAP& plain, IDiscountableIAP& discountable) {
        return deliverCurrentlyDiscountedIfExists ? &discountable.GetDiscountedIfSoOrUndiscounted(now) : &plain;
    };
    ShopOffers offers = Offers({
        &shop.CoinsA(),
        &shop.CoinsA2(),
        current(shop.CoinsB(), shop.DiscountableCoinsB()),
        current(shop.CoinsC(), shop.DiscountableCoinsC()),
        &shop.CoinsD(),
        &shop.CoinsE(),
        &shop.CoinsF(),
        &shop.DiamondsA(),
        &shop.DiamondsA2(),
        current(shop.DiamondsB(), shop.DiscountableDiamondsB()),
        current(shop.DiamondsC(), shop.DiscountableDiamondsC()),
        &shop.DiamondsD(),
        &shop.DiamondsE(),
        &shop.DiamondsF(),
        current(shop.SkillPointsA(), shop.DiscountableSkillPointsA()),
        &shop.SkillPointsB(),
        &shop.SkillPointsC(),
        &shop.LevelSkipA(),
        &shop.LevelSkipB(),
        &shop.LevelSkipC(),
    });

    // Multi packs come with a sale.
    const auto discounted = std::ranges::find_if(offers, [](const auto& offer) { return offer->IsDiscounted(); });
    if (discounted == offers.end()) return offers;
    const std::shared_ptr<IShopPurchaseEncapsulation> first = *discounted;
    for (const auto& pack : Offers({&shop.MultiPackA(), &shop.MultiPackB(), &shop.MultiPackC()})) {
        if (auto* const severalValues =
                dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValues*>(pack.get()))
            severalValues->SetDiscountedInfoProvider(first);
        offers.push_back(pack);
    }
    return offers;
}

GameBase::ShopOffers GameReal::GetIAPsForCurrencySortedAsNewList(Currencies currency, bool randomizedInsteadOfSorted) {
    IIAPManager& shop = *GameContext().IAPManager();
    const DateTimeReplacement now = UTCNowNeverGoingBackwards();
    const auto current = [&](IDiscountableIAP& product) { return &product.GetDiscountedIfSoOrUndiscounted(now); };
    ShopOffers offers;
    switch (currency) {
    case Currencies::Coin:
        offers = Offers({&shop.CoinsA(), &shop.CoinsA2(), current(shop.DiscountableCoinsB()),
                         current(shop.DiscountableCoinsC()), &shop.CoinsD(), &shop.CoinsE(), &shop.CoinsF()});
        break;
    case Currencies::Diamond:
        offers =
            Offers({&shop.DiamondsA(), &shop.DiamondsA2(), current(shop.DiscountableDiamondsB()),
                    current(shop.DiscountableDiamondsC()), &shop.DiamondsD(), &shop.DiamondsE(), &shop.DiamondsF()});
        break;
    case Currencies::SkillPoint:
        offers = Offers({current(shop.DiscountableSkillPointsA()), &shop.SkillPointsB(), &shop.SkillPointsC()});
        break;
    case Currencies::LevelInternalOnly:
        offers = Offers({&shop.LevelSkipA(), &shop.LevelSkipB(), &shop.LevelSkipC()});
        break;
    default: break;
    }
    if (!randomizedInsteadOfSorted) return offers;
    ExtendedList<std::shared_ptr<IShopPurchaseEncapsulation>> mixed(std::move(offers));
    mixed.Shuffle();
    return mixed.AsVector();
}

std::shared_ptr<IShopPurchaseEncapsulation> GameReal::GetAnyDiscountedConsumable() {
    IIAPManager& shop = *GameContext().IAPManager();
    const DateTimeReplacement now = UTCNowNeverGoingBackwards();
    for (IDiscountableIAP* const product :
         {&shop.DiscountableCoinsB(), &shop.DiscountableCoinsC(), &shop.DiscountableDiamondsB(),
          &shop.DiscountableDiamondsC(), &shop.DiscountableSkillPointsA()})
        if (product->IsCurrentlyDiscounted(now)) return product->Discounted().AsNewEncapsulation(*this);
    return nullptr;
}

void GameReal::InfrequentGameLoopIAPs() {
    constexpr float SecondsToDiscount = 86'400;
    if (IIAPManager* const shop = GameContext().IAPManager())
        shop->DiscountAccordingToSaleConfigIfNeeded(SecondsToDiscount);
}

// Skills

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
