#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

class Backgrounds final : public PlacedItemRegistry<BackgroundFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
