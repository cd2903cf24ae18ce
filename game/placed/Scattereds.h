#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

class Scattereds final : public PlacedItemRegistry<ScatteredFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
