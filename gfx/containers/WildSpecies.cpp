#include "gfx/containers/WildSpecies.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "gfx/game/GfxGamePrototype.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {

using Shoalcore::HabitatType;
using Shoalcore::Location;
using Shoalcore::LocationDetail;
using Shoalcore::WaterType;

namespace {

constexpr int UsualCreatureCount = 30;

struct Waters {
    HabitatType Habitat;
    Location Places;
    LocationDetail Details;
    WaterType Water;
};
constexpr auto fresh = LocationDetail::River | LocationDetail::Lake | LocationDetail::Swamp | LocationDetail::Shallow |
                       LocationDetail::BlackWater;
constexpr auto reef = LocationDetail::Reef | LocationDetail::Costal | LocationDetail::Shallow;
constexpr Waters waters[] = {
    {HabitatType::Fresh_AmazonBasin, Location::AmazonBasin | Location::SouthAmerica, fresh, WaterType::Fresh},
    {HabitatType::Fresh_SoutheastAsia, Location::SouthEastAsia | Location::Asia, fresh, WaterType::Fresh},
    {HabitatType::Fresh_LakeMalawi, Location::LakeMalawi, fresh, WaterType::Fresh},
    {HabitatType::Fresh_LakeTanganyika, Location::LakeTanganyika, fresh, WaterType::Fresh},
    {HabitatType::Reef_Oceania, Location::Oceania | Location::Australia, reef, WaterType::Salt},
    {HabitatType::Reef_CentralPacific, Location::CentralPacific | Location::PacificOcean, reef, WaterType::Salt},
    {HabitatType::Reef_Caribbean, Location::Caribbean | Location::AtlanticOcean, reef, WaterType::Salt},
    {HabitatType::Reef_RedSea, Location::RedSea | Location::IndianOcean, reef, WaterType::Salt},
};

const Waters* WatersOf(HabitatType habitat) {
    const auto* const found = std::ranges::find(waters, habitat, &Waters::Habitat);
    return found == std::end(waters) ? nullptr : found;
}

} // namespace

HabitatType EngineTypeOf(ILogicHabitatPrototypeHabitatTypes type) {
    using enum ILogicHabitatPrototypeHabitatTypes;
    switch (type) {
    case OceanDeep: return HabitatType::Deep_Ocean;
    case Mission_Photo: return HabitatType::Mission_Photo;
    case Mission_Catch: return HabitatType::Mission_Catch;
    case Mission_Clean: return HabitatType::Mission_Clean;
    default: return type < OceanDeep ? static_cast<HabitatType>(type) : HabitatType::Test_Empty;
    }
}

namespace WildSpecies {

int MaxCreatureCount(HabitatType habitat) { return WatersOf(habitat) ? UsualCreatureCount : 0; }

IndividualWaterTypes WaterOf(HabitatType habitat) {
    if (habitat == HabitatType::Deep_Ocean) return IndividualWaterTypes::Salt;
    const Waters* const known = WatersOf(habitat);
    if (!known) return IndividualWaterTypes::None;
    return known->Water == WaterType::Fresh ? IndividualWaterTypes::Fresh : IndividualWaterTypes::Salt;
}

bool IsRare(IGfxPureCreaturePrototype& species) {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    auto* const fish = Shoalcore::Single<Shoalcore::FishLibrary>();
    if (!items || !fish) return false;
    const auto definition = fish->GetFishData(species.Identifier().Id());
    const Shoalcore::KT7CreatureData* const numbers = items->GetKT7CreatureData(definition.get());
    return numbers && static_cast<int>(numbers->prevalance) >= 10;
}

std::vector<IGfxPureCreaturePrototype*> Matching(GfxGamePrototype& catalogue, HabitatType habitat,
                                                 const Wanted& wanted) {
    std::vector<IGfxPureCreaturePrototype*> species;
    if (habitat == HabitatType::Deep_Ocean) {
        for (IGfxPureCreaturePrototype* const kind : catalogue.GetAvailablePureCreaturePrototypes())
            if (kind->CreatureType() == ILogicCreaturePrototypeTypes::BigFish) species.push_back(kind);
        return species;
    }
    const Waters* const known = WatersOf(habitat);
    auto* const fish = Shoalcore::Single<Shoalcore::FishLibrary>();
    if (!known || !fish) return species;
    for (const Shoalcore::FishData* const data :
         fish->GetMatchingFishData(known->Places, known->Details, known->Water)) {
        IGfxPureCreaturePrototype* const kind = catalogue.GetPureCreaturePrototype(Identifier(data->Name));
        if (kind && (!wanted.Type || kind->CreatureType() == *wanted.Type) &&
            kind->GameLevelRequired() <= wanted.MaxLevel && (wanted.Rare || !IsRare(*kind)))
            species.push_back(kind);
    }
    return species;
}

IGfxPureCreaturePrototype* Random(GfxGamePrototype& catalogue, ILogicGame& game, HabitatType habitat) {
    std::vector<IGfxPureCreaturePrototype*> species =
        Matching(catalogue, habitat, {ILogicCreaturePrototypeTypes::Fish, false});
    std::erase_if(species, [&](auto* kind) { return !game.HasReachedLevel(kind->GameLevelRequired()); });
    if (species.empty()) return nullptr;
    return species[static_cast<size_t>(platform::World::Now().Chance().Below(static_cast<int>(species.size())))];
}

int GroupSize(IGfxPureCreaturePrototype& species, platform::Random& chance) {
    switch (species.SizeClass()) {
    case ILogicCreaturePrototypeSizeClasses::Small: return chance.Int(4, 8);
    case ILogicCreaturePrototypeSizeClasses::Medium: return chance.Int(2, 5);
    case ILogicCreaturePrototypeSizeClasses::Large: break;
    }
    return chance.Int(1, 3);
}

} // namespace WildSpecies

} // namespace kt7
