#pragma once

#include "engine/contract/items/IDecoration.h"
#include "engine/maths/MyRandom.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"

#include <string>
#include <vector>

namespace Shoalcore {

class Aquarium;
struct DecoGroupDefinition;

struct PlannedThing {
    size_t item = 0; // index in the recipe's items
    // True if the thing is created in its final place. Other things are created far above the tank and placed later.
    bool isFixed = false;
    bool isPolluted = false; // garbage
    std::string kind{};      // identifier of the decoration; empty for a group
    const DecoGroupDefinition* group = nullptr;
    AutoPlacement how{};
    AutoAquaItemFixedData place{};
};

// Chooses the decorations that a recipe places. Must be called before the first of them falls, as falling takes numbers
// from the same random sequence.
std::vector<PlannedThing> PlanFilling(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed,
                                      bool mirrorX, MyRandom& random);

// Remembers, until the program ends, where a recipe's things came to rest, so that they are there again at the next
// visit. `found` has a list for each item of the recipe. Does nothing if the recipe's `seed` is 0.
void RememberPlaces(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed,
                    const std::vector<std::vector<AutoAquaItemFixedData>>& found);

} // namespace Shoalcore
