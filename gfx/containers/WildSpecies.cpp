/*
 * Tells which species live in a habitat, how many creatures it holds and how large their groups
 * are. The data come from the engine's libraries, looked up at each call; if a library or a
 * habitat's entry is missing, the results fall back to 0, false or an empty list. Matching filters
 * the species, and Random narrows its result by the player's level before it draws one. The deep
 * ocean takes a path of its own, straight from the catalogue.
 */
#include "gfx/containers/WildSpecies.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "gfx/game/GfxGamePrototype.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {

using Shoalcore::HabitatType;
using Shoalcore::WaterType;

namespace {

// Returns null if the library, the habitat's spec or the spec's creature definition is missing, so
// callers need just one check.
const Shoalcore::AutoCreaturesDefinition* InhabitantsOf(HabitatType habitat) {
    const auto* const habitats = Shoalcore::Single<Shoalcore::HabitatLibrary>();
    const Shoalcore::HabitatSpec* const spec = habitats ? habitats->GetHabitatSpec(habitat) : nullptr;
    return spec ? spec->creatureDefinition : nullptr;
}

} // namespace

namespace WildSpecies {

int MaxCreatureCount(HabitatType habitat) {
    const auto* const inhabitants = InhabitantsOf(habitat);
    return inhabitants ? inhabitants->maxCreatureCount : 0;
}

IndividualWaterTypes WaterOf(HabitatType habitat) {
    const std::optional<WaterType> water = Shoalcore::HabitatLibrary::GetWaterType(habitat);
    // A habitat without a water type gives None; each type other than Fresh counts as salt water.
    if (!water) return IndividualWaterTypes::None;
    return *water == WaterType::Fresh ? IndividualWaterTypes::Fresh : IndividualWaterTypes::Salt;
}

bool IsRare(IGfxPureCreaturePrototype& species) {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    auto* const fish = Shoalcore::Single<Shoalcore::FishLibrary>();
    if (!items || !fish) return false;
    const auto definition = fish->GetFishData(species.Identifier().Id());
    const Shoalcore::KT7CreatureData* const numbers = items->GetKT7CreatureData(definition.get());
    // A species without an entry in the item library counts as common.
    return numbers && Shoalcore::IsRare(numbers->prevalance);
}

std::vector<IGfxPureCreaturePrototype*> Matching(GfxGamePrototype& catalogue, HabitatType habitat,
                                                 const Wanted& wanted) {
    std::vector<IGfxPureCreaturePrototype*> species;
    // Must come before the lookup of inhabitants: these species are chosen by their type alone and
    // need neither a spec nor the fish library.
    if (habitat == HabitatType::Deep_Ocean) {
        for (IGfxPureCreaturePrototype* const kind : catalogue.GetAvailablePureCreaturePrototypes())
            if (kind->CreatureType() == ILogicCreaturePrototypeTypes::BigFish) species.push_back(kind);
        return species;
    }
    const auto* const inhabitants = InhabitantsOf(habitat);
    auto* const fish = Shoalcore::Single<Shoalcore::FishLibrary>();
    if (!inhabitants || !fish) return species;
    for (const Shoalcore::FishData* const data :
         fish->GetMatchingFishData(inhabitants->locations, inhabitants->locationDetails, inhabitants->waterType)) {
        IGfxPureCreaturePrototype* const kind = catalogue.GetPureCreaturePrototype(Identifier(data->Name));
        // {Fish, false} keeps fish of any level that aren't rare. The catalogue may not know a
        // name, hence the null check. IsRare comes last since it searches two libraries, and isn't
        // called at all if rare species are wanted.
        if (kind && (!wanted.Type || kind->CreatureType() == *wanted.Type) &&
            kind->GameLevelRequired() <= wanted.MaxLevel && (wanted.Rare || !IsRare(*kind)))
            species.push_back(kind);
    }
    return species;
}

IGfxPureCreaturePrototype* Random(GfxGamePrototype& catalogue, ILogicGame& game, HabitatType habitat) {
    std::vector<IGfxPureCreaturePrototype*> species =
        Matching(catalogue, habitat, {ILogicCreaturePrototypeTypes::Fish, false});
    // The level is tested by the game itself, not by `MaxLevel`. This also applies to the deep
    // ocean, where the request above for common fish has no effect and the result consists of
    // BigFish species.
    std::erase_if(species, [&](auto* kind) { return !game.HasReachedLevel(kind->GameLevelRequired()); });
    if (species.empty()) return nullptr;
    // The index must be below the size, so the empty list has to be handled before the draw.
    return species[static_cast<size_t>(platform::World::Now().Chance().Below(static_cast<int>(species.size())))];
}

int GroupSize(IGfxPureCreaturePrototype& species, platform::Random& chance) {
    switch (species.SizeClass()) {
    case ILogicCreaturePrototypeSizeClasses::Small: return chance.Int(4, 8);
    case ILogicCreaturePrototypeSizeClasses::Medium: return chance.Int(2, 5);
    // Large species and any class not named here share the smallest range, below.
    case ILogicCreaturePrototypeSizeClasses::Large: break;
    }
    return chance.Int(1, 3);
}

} // namespace WildSpecies

} // namespace kt7
