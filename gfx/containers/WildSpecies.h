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

namespace WildSpecies {

inline constexpr int AnyLevel = std::numeric_limits<int>::max();

int MaxCreatureCount(Shoalcore::HabitatType habitat);
IndividualWaterTypes WaterOf(Shoalcore::HabitatType habitat);
bool IsRare(IGfxPureCreaturePrototype& species); // only found by discovery

struct Wanted {
    std::optional<ILogicCreaturePrototypeTypes> Type; // none: creatures of any type
    bool Rare = true;
    int MaxLevel = AnyLevel;
};
// Returns the matching species that live in the habitat. The deep ocean ignores `wanted`.
std::vector<IGfxPureCreaturePrototype*> Matching(GfxGamePrototype& catalogue, Shoalcore::HabitatType habitat,
                                                 const Wanted& wanted);
// Returns a random species that lives in the habitat, isn't rare and is allowed at the player's level. Returns null if
// there is none.
IGfxPureCreaturePrototype* Random(GfxGamePrototype& catalogue, ILogicGame& game, Shoalcore::HabitatType habitat);
// Returns a random number of creatures for a group: small species come in larger groups.
int GroupSize(IGfxPureCreaturePrototype& species, platform::Random& chance);

} // namespace WildSpecies

} // namespace kt7
