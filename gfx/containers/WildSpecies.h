#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "engine/contract/animals/CreatureEnums.h"
#include "engine/contract/tank/HabitatType.h"
#include "engine/species/SpeciesEnums.h"

#include <limits>
#include <optional>
#include <vector>

namespace platform {
class Random;
}

namespace kt7 {

enum class IndividualWaterTypes : int32_t;
class GfxGamePrototype;
class IGfxPureCreaturePrototype;
class ILogicGame;

// The species that live in a habitat.
namespace WildSpecies {

inline constexpr int AnyLevel = std::numeric_limits<int>::max();

int MaxCreatureCount(Shoalcore::HabitatType habitat);
IndividualWaterTypes WaterOf(Shoalcore::HabitatType habitat);
bool IsRare(IGfxPureCreaturePrototype& species); // discoveries

struct Wanted {
    std::optional<ILogicCreaturePrototypeTypes> Type; // none: any
    bool Rare = true;
    int MaxLevel = AnyLevel;
};
// In the order of the catalogue.
std::vector<IGfxPureCreaturePrototype*> Matching(GfxGamePrototype& catalogue, Shoalcore::HabitatType habitat,
                                                 const Wanted& wanted);
// One that the player's level allows and that isn't rare; or none.
IGfxPureCreaturePrototype* Random(GfxGamePrototype& catalogue, ILogicGame& game, Shoalcore::HabitatType habitat);
// They come in groups, the smaller the larger.
int GroupSize(IGfxPureCreaturePrototype& species, platform::Random& chance);

} // namespace WildSpecies

} // namespace kt7
