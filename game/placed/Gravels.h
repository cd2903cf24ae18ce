#pragma once

#include "game/placed/PlacedItemRegistry.h"

namespace kt7 {

using GravelsCreationData = UnlockedKindsCreationData<GravelFamily>;
using GravelsPersisted = ItemPersisted<GravelsCreationData>;

class Gravels final : public PlacedItemRegistry<GravelFamily> {
public:
    using PlacedItemRegistry::PlacedItemRegistry;
};

} // namespace kt7
