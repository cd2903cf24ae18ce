#include "game/containers/base/TradeContexts.h"

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/core/GameBase.h"

#include <utility>

namespace kt7 {

BuyResults TradeMoney::Check(GameBase& game, const SimpleMonetaryValueStructBased& price) {
    return game.CanAfford(price) ? BuyResults::Success : BuyResults::ErrorInsufficientFunds;
}

BuyResults TradeMoney::Pay(GameBase& game, IBuyable& item, const IBuyableBaseIContextBase& context,
                           const std::string& itemId) {
    if (!game.Pay(item.GetPriceBuy(context), itemId, true)) return BuyResults::ErrorInsufficientFunds;
    game.AddGamePoints(item.GetGamePointsBuy(true, context), true);
    game.AddBubbles(item.GetBubblesBuy(true, context));
    return BuyResults::Success;
}

BuyResults TradeMoney::Pay(GameBase& game, IBuyableWithMaturityState& kind, MaturityStates maturityState,
                           const IBuyableBaseIContextBase& context, const std::string& itemId) {
    if (!game.Pay(kind.GetPriceBuy(maturityState, context), itemId, true)) return BuyResults::ErrorInsufficientFunds;
    game.AddGamePoints(kind.GetGamePointsBuy(maturityState, true, context), true);
    game.AddBubbles(kind.GetBubblesBuy(maturityState, true, context));
    return BuyResults::Success;
}

SellResults TradeMoney::PayOut(GameBase& game, ISellable& item, const ISellableBaseIContextBase& context) {
    if (!game.SellFor(item.GetPriceSell(true, context), true, false)) return SellResults::ErrorUnknown;
    game.AddGamePoints(item.GetGamePointsSell(true, context), true);
    game.AddBubbles(item.GetBubblesSell(true, context));
    return SellResults::Success;
}

Result<BuyResults> WorseOf(Result<BuyResults> first, Result<BuyResults> second) {
    const bool secondIsWorse =
        first.Success() && (!second.Success() || (BuyResultExtensions::TreatAsSuccessInUI(first.Value()) &&
                                                  !BuyResultExtensions::TreatAsSuccessInUI(second.Value())));
    return secondIsWorse ? std::move(second) : std::move(first);
}

} // namespace kt7
