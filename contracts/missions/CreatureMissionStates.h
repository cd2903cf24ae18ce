#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace platform {
struct Sprite;
}

namespace kt7 {

class IUIContext;

// The states of a mission to breed a kind of creature.
PLATFORM_ENUM(ICreatureCollectionMissionStates, int32_t, Todo, BredUnclaimed, BredClaimed)
PLATFORM_ENUM(ICreatureCollectionMissionAbstractedStates, int32_t, Todo, Bred)

namespace CreatureCollectionMissionStateExtensions {
constexpr ICreatureCollectionMissionAbstractedStates AsAbstracted(ICreatureCollectionMissionStates state) {
    return state == ICreatureCollectionMissionStates::BredUnclaimed ||
                   state == ICreatureCollectionMissionStates::BredClaimed
               ? ICreatureCollectionMissionAbstractedStates::Bred
               : ICreatureCollectionMissionAbstractedStates::Todo;
}
constexpr bool IsBred(ICreatureCollectionMissionAbstractedStates state) {
    return state == ICreatureCollectionMissionAbstractedStates::Bred;
}
// Nothing shows this picture so far.
platform::Sprite GetSprite(ICreatureCollectionMissionAbstractedStates state, const IUIContext& uiContext);
} // namespace CreatureCollectionMissionStateExtensions

// The states of a mission to find a wild kind of creature.
PLATFORM_ENUM(ICreatureDiscoveryMissionStates, int32_t, Todo, DiscoveredUnclaimed, DiscoveredClaimed)
PLATFORM_ENUM(ICreatureDiscoveryMissionAbstractedStates, int32_t, Todo, Discovered)

namespace CreatureDiscoveryMissionStateExtensions {
constexpr ICreatureDiscoveryMissionAbstractedStates AsAbstracted(ICreatureDiscoveryMissionStates state) {
    return state == ICreatureDiscoveryMissionStates::DiscoveredUnclaimed ||
                   state == ICreatureDiscoveryMissionStates::DiscoveredClaimed
               ? ICreatureDiscoveryMissionAbstractedStates::Discovered
               : ICreatureDiscoveryMissionAbstractedStates::Todo;
}
constexpr bool IsDiscovered(ICreatureDiscoveryMissionAbstractedStates state) {
    return state == ICreatureDiscoveryMissionAbstractedStates::Discovered;
}
// Nothing shows this picture so far.
platform::Sprite GetSprite(ICreatureDiscoveryMissionAbstractedStates state, const IUIContext& uiContext);
} // namespace CreatureDiscoveryMissionStateExtensions

} // namespace kt7
