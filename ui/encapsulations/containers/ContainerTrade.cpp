/*
 * Asks a player who owns no tank before a purchase eats up the coins he needs for one. The reserve
 * is found by building the smallest rectangular tank for a moment, pricing it together with the
 * cheapest fish on sale for it, and destroying it again. The purchase itself is a callback, which
 * runs either at once or when the player answers yes.
 */
#include "ui/encapsulations/containers/ContainerTrade.h"

#include "contracts/texts/ILidManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/aquariums/AquariumPrototype.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"

#include <algorithm>
#include <optional>

namespace kt7 {

namespace {

// Returns how many coins the smallest tank costs together with the cheapest fish for it.
BigInt PriceOfTankWithFish(GameBase& game) {
    AquariumPrototype& kind = *game.Aquariums().GetTheOnePrototype(ILogicAquariumPrototypeAquariumTypes::Rect);
    AquariumCreationParameters plan = kind.GetDefaultCreationParameters(Identifier::None);
    const auto sizes = kind.GetSupportedSizes(true).Rect;
    plan.CreationData.ContainerSize = SimpleContainerSizeStructBased::CreateRect(
        sizes.XInternalRange.Min(), sizes.YInternalRange.Min(), sizes.ZInternalRange.Min());
    // The shop list and the prices are asked of an actual tank, so one is created here and has to
    // be destroyed again before the function returns.
    const std::shared_ptr<Aquarium> tank = plan.Create(game);
    std::optional<BigInt> fish;
    for (const auto& one : tank->GetAvailableCreaturePrototypesShop()) {
        const SimpleMonetaryValueStructBased price = tank->GetPriceBuy(*one, MaturityStates::Juvenile);
        // Fish that cost another currency or are still level-locked don't count. If none is left,
        // the fish adds 0 to the sum.
        if (price.Currency == Currencies::Coin && !one->IsLevelLocked())
            fish = fish ? std::min(*fish, price.Amount) : price.Amount;
    }
    const BigInt sum = game.Aquariums().GetPriceBuy(*tank).Amount + fish.value_or(BigInt(0));
    tank->DestroyContainer();
    return sum;
}

} // namespace

void KeepMoneyForATank(const IUIContext& ui, GameBase& game, const SimpleMonetaryValueStructBased& price,
                       const Action<>& buy) {
    // A price the player can't afford goes straight to `buy` too, since there is no point in
    // asking about coins he can't spend.
    if (game.Aquariums().Count() > 0 || price.IsZero() || price.Currency != Currencies::Coin || !game.CanAfford(price))
        return buy();
    const BigInt needed = PriceOfTankWithFish(game);
    // With a price of 500 and 300 needed, a player with 800 coins buys at once, while one with 799
    // is asked.
    if (game.CanAfford({Currencies::Coin, price.Amount + needed})) return buy();
    ILidManager& texts = *ui.LidManager();
    ui.UIManager()->ShowYesNoMessage(
        texts.GetLocalizedString("buy.notankleft", {texts.GetBigIntegerAsFormattingParameter(needed)}), buy, {}, {});
}

} // namespace kt7
