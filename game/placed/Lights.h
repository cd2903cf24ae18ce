#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

using LightsCreationData = UnlockedKindsCreationData<LightFamily>;
using LightsPersisted = ItemPersisted<LightsCreationData>;

class Lights final : public PlacedItemRegistry<LightFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
