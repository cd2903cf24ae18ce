#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

class Gravels final : public PlacedItemRegistry<GravelFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
