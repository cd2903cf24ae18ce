#pragma once

#include "engine/contract/items/IDecoration.h"
#include "engine/maths/MyRandom.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"

#include <string>
#include <vector>

namespace Shoalcore {

class Aquarium;
struct DecoGroupDefinition;

// A thing that a filling makes and places.
struct PlannedThing {
    size_t item = 0;         // of the recipe
    bool isFixed = false;    // stays where it is made; others wait far above for their place
    bool isPolluted = false; // garbage
    std::string kind{};      // of the decoration, or:
    const DecoGroupDefinition* group = nullptr;
    AutoPlacement how{};
    AutoAquaItemFixedData place{};
};

// Chooses all things of a recipe before the first one falls: both draw from one generator.
std::vector<PlannedThing> PlanFilling(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed,
                                      bool mirrorX, MyRandom& random);

// Where a recipe's things came to rest, by its items, so that the next visit finds them there.
void RememberPlaces(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed,
                    const std::vector<std::vector<AutoAquaItemFixedData>>& found);

} // namespace Shoalcore
