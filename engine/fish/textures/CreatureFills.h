#pragma once

#include "engine/fish/textures/TexFill.h"

#include <vector>

namespace Shoalcore {

class FishData;

// The fills of a species in the colours of one creature.
class CreatureFills {
public:
    // Draws for each fill in its order.
    CreatureFills(const FishData& species, SeededRandom& random);

    const TexFill* Find(int idx) const; // by the species' numbers, shared ones too; none when there is no such fill

private:
    const FishData& species_;
    std::vector<TexFill> own_;
};

} // namespace Shoalcore
