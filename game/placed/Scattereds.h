#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

using ScatteredsCreationData = UnlockedKindsCreationData<ScatteredFamily>;
using ScatteredsPersisted = ItemPersisted<ScatteredsCreationData>;

class Scattereds final : public PlacedItemRegistry<ScatteredFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
