#include "game/core/AvailablePrototypes.h"

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxScattered.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/CreaturePrototypeHelper.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/Gravels.h"
#include "game/placed/ScatteredPrototype.h"
#include "game/placed/Scattereds.h"

namespace kt7 {
namespace {

// Fills `known` with the game's kinds for the entries of the catalogue, and returns it.
template <class TPrototype, class TRegistry, class TGfx>
const std::vector<TPrototype*>& Map(std::optional<std::vector<TPrototype*>>& known, TRegistry& registry,
                                    const std::vector<TGfx*>& catalogue) {
    known.emplace();
    for (TGfx* const entry : catalogue) known->push_back(registry.GetTheOnePrototype(entry->Identifier()));
    return *known;
}

} // namespace

AvailablePrototypes::AvailablePrototypes(GameBase& game) : game_(game) {}
AvailablePrototypes::~AvailablePrototypes() = default;

AvailablePrototypes::Creatures
AvailablePrototypes::GetAvailablePureCreaturePrototypes(GetCreaturePrototypeUseCases useCases) {
    if (!creatures_)
        creatures_ = std::make_unique<CreaturePrototypeHelper>(
            [this] { return game_.GfxPrototype().GetAvailablePureCreaturePrototypes(); }, game_.Creatures());
    return creatures_->GetMatchingPureCreaturePrototypes(useCases);
}

const std::vector<DecorationPrototype*>& AvailablePrototypes::GetAvailableDecorationPrototypes() {
    return decorations_
               ? *decorations_
               : Map(decorations_, game_.Decorations(), game_.GfxPrototype().GetAvailableDecorationPrototypes());
}
const std::vector<GravelPrototype*>& AvailablePrototypes::GetAvailableGravelPrototypes() {
    return gravels_ ? *gravels_ : Map(gravels_, game_.Gravels(), game_.GfxPrototype().GetAvailableGravelPrototypes());
}
const std::vector<BackgroundPrototype*>& AvailablePrototypes::GetAvailableBackgroundPrototypes() {
    return backgrounds_
               ? *backgrounds_
               : Map(backgrounds_, game_.Backgrounds(), game_.GfxPrototype().GetAvailableBackgroundPrototypes());
}
const std::vector<ScatteredPrototype*>& AvailablePrototypes::GetAvailableScatteredPrototypes() {
    return scattereds_ ? *scattereds_
                       : Map(scattereds_, game_.Scattereds(), game_.GfxPrototype().GetAvailableScatteredPrototypes());
}

AvailablePrototypes::Creatures
AvailablePrototypes::GetAvailableCreaturePrototypesBreedLab(std::optional<IndividualWaterTypes> individualWaterType) {
    using UseCases = GetCreaturePrototypeUseCases;
    if (individualWaterType && !IndividualWaterTypesExtensions::IsSaltOnly(*individualWaterType) &&
        !IndividualWaterTypesExtensions::IsFreshOnly(*individualWaterType))
        return {};
    Creatures found = GetAvailablePureCreaturePrototypes(UseCases::Standard | UseCases::PremiumBought |
                                                         UseCases::DiscoveryDiscovered);
    std::erase_if(found, [&](const std::shared_ptr<CreaturePrototype>& prototype) {
        return prototype->CreatureType() != ILogicCreaturePrototypeTypes::Fish ||
               !game_.HasReachedLevel(prototype->GameLevelRequired()) ||
               (individualWaterType &&
                !MultipleWaterTypesExtensions::Contains(prototype->SupportedWaterTypes(), *individualWaterType));
    });
    return found;
}

AvailablePrototypes::Creatures AvailablePrototypes::GetAvailableCreaturePrototypesBreedLabAccordingToPermissions(
    MultipleWaterTypes toBeCompatibleWith) {
    using PermissionResultExtensions::Has;
    GameBasePermissionsBaseImpl& permissions = game_.Permissions();
    if (!Has(permissions.CanXBreedAtAll())) return {};
    if (Has(permissions.CanXBreedDifferentWater())) return GetAvailableCreaturePrototypesBreedLab({});
    const bool fresh = Has(permissions.CanXBreedFreshwater()), salt = Has(permissions.CanXBreedSaltwater());
    if (fresh && salt) {
        const bool livesInFresh = MultipleWaterTypesExtensions::ContainsFresh(toBeCompatibleWith);
        const bool livesInSalt = MultipleWaterTypesExtensions::ContainsSalt(toBeCompatibleWith);
        if (livesInFresh && livesInSalt) return GetAvailableCreaturePrototypesBreedLab({});
        if (livesInFresh) return GetAvailableCreaturePrototypesBreedLab(IndividualWaterTypes::Fresh);
        if (livesInSalt) return GetAvailableCreaturePrototypesBreedLab(IndividualWaterTypes::Salt);
        return {};
    }
    if (fresh) return GetAvailableCreaturePrototypesBreedLab(IndividualWaterTypes::Fresh);
    if (salt) return GetAvailableCreaturePrototypesBreedLab(IndividualWaterTypes::Salt);
    return {};
}

} // namespace kt7
