#include "game/placed/PlacedItemBase.h"

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "game/core/GameBase.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/LightPrototype.h"
#include "game/placed/PlacedItemRegistry.h"
#include "game/placed/ScatteredPrototype.h"

#include <algorithm>

namespace kt7 {

template <class TFamily>
Result<BuyResults> PlacedItemBase<TFamily>::CanBuy(IBuyableBaseIContext& context) {
    Result<BuyResults> result = context.CanBuyCallback(this);
    if (!result.Success() || !BuyResultExtensions::IsSuccess(result.Value())) return result;
    const std::vector<Kind*> kinds = Kinds();
    const bool usable =
        std::ranges::all_of(kinds, [this](Kind* kind) { return TFamily::Registry(this->Game()).CanUse(*kind); });
    return usable ? result : Result<BuyResults>::Of(BuyResults::ErrorCurrentlyNotAllowed);
}

template <class TFamily>
SimpleMonetaryValueStructBased PlacedItemBase<TFamily>::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    SimpleMonetaryValueStructBased price;
    for (Kind* const kind : Kinds()) price.AddWithConversion(kind->GetPriceBuy(context));
    return price;
}
template <class TFamily>
int PlacedItemBase<TFamily>::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    int points = 0;
    for (Kind* const kind : Kinds()) points += kind->GetGamePointsBuy(considerSkills, context);
    return points;
}
template <class TFamily>
SimpleMonetaryValueStructBased PlacedItemBase<TFamily>::GetPriceSell(bool considerSkills,
                                                                     const ISellableBaseIContextBase& context) {
    SimpleMonetaryValueStructBased price;
    for (Kind* const kind : Kinds()) price.AddWithConversion(kind->GetPriceSell(considerSkills, context));
    return price;
}
template <class TFamily>
int PlacedItemBase<TFamily>::GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) {
    int points = 0;
    for (Kind* const kind : Kinds()) points += kind->GetGamePointsSell(considerSkills, context);
    return points;
}

template class PlacedItemBase<BackgroundFamily>;
template class PlacedItemBase<GravelFamily>;
template class PlacedItemBase<LightFamily>;
template class PlacedItemBase<ScatteredFamily>;

} // namespace kt7
