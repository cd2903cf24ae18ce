#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

class Lights final : public PlacedItemRegistry<LightFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
