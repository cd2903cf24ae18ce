#include "game/placed/PlacedPrototypeBase.h"

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "core/enums/Flags.h"
#include "game/core/GameBase.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/LightPrototype.h"
#include "game/placed/PlacedItemRegistry.h"
#include "game/placed/ScatteredPrototype.h"

namespace kt7 {

template <class TFamily>
std::shared_ptr<typename TFamily::GfxPrototype> PlacedPrototypeBase<TFamily>::FetchGfx() {
    return NotOwned(TFamily::Find(this->Game().GfxPrototype(), this->Id()));
}

template <class TFamily>
bool PlacedPrototypeBase<TFamily>::SupportsPosition(typename TFamily::Positions position) {
    return this->Ask(false, [&](auto& gfx) {
        return (static_cast<int32_t>(gfx.SupportedPositions()) & static_cast<int32_t>(position)) != 0;
    });
}

template <class TFamily>
bool PlacedPrototypeBase<TFamily>::CanUse() {
    return TFamily::Registry(this->Game()).CanUse(static_cast<typename TFamily::Prototype&>(*this));
}

template <class TFamily>
SimpleMonetaryValueStructBased PlacedPrototypeBase<TFamily>::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    if (context.BuyOption() == IBuyableBaseBuyOptions::ForFree || CanUse())
        return SimpleMonetaryValueStructBased::Free();
    return this->Ask(SimpleMonetaryValueStructBased::NotApplicable(),
                     [](auto& gfx) { return gfx.GetBasePriceUnlock(); });
}

template <class TFamily>
int PlacedPrototypeBase<TFamily>::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    if (context.BuyOption() == IBuyableBaseBuyOptions::ForFree || CanUse()) return 0;
    const int points = this->Ask(0, [](auto& gfx) { return gfx.GetBaseGamePointsUnlock(); });
    return SkillValues::AdjustGamePoints(this->Game(), points, considerSkills);
}

template class PlacedPrototypeBase<BackgroundFamily>;
template class PlacedPrototypeBase<GravelFamily>;
template class PlacedPrototypeBase<LightFamily>;
template class PlacedPrototypeBase<ScatteredFamily>;

} // namespace kt7
