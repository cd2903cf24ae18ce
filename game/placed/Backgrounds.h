#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

using BackgroundsCreationData = UnlockedKindsCreationData<BackgroundFamily>;
using BackgroundsPersisted = ItemPersisted<BackgroundsCreationData>;

class Backgrounds final : public PlacedItemRegistry<BackgroundFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
