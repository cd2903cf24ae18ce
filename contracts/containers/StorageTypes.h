#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace kt7 {

struct SimpleContainerSizeStructBased;
class SimpleMonetaryValueStructBased;

PLATFORM_ENUM(ILogicStoragePrototypeStorageTypes, int32_t, Default, FutureType)

namespace StorageTypeExtensions {
std::string_view GetLid(ILogicStoragePrototypeStorageTypes type); // text id of the name
constexpr int GetDefaultSortingRank(ILogicStoragePrototypeStorageTypes type) { return static_cast<int>(type); }
} // namespace StorageTypeExtensions

// The storage is raised step by step, by 10 slots each.
PLATFORM_ENUM(ILogicStorageLevelLevels, int32_t, One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Ten)

namespace StorageLevelLevelExtensions {
using Levels = ILogicStorageLevelLevels;

std::span<const Levels> AllLevelsSorted();
int GetMaximumSlotCount(Levels level);
constexpr int GetOverallMaximumSlotCount() { return 100; }
std::optional<Levels> GetUpgradeLevel(Levels level);
SimpleMonetaryValueStructBased GetPriceBuy(Levels level);
int GetGameLevelNeeded(Levels level);
constexpr bool IsGreaterThanOrEqual(Levels thisOne, Levels otherOne) { return thisOne >= otherOne; }
int GetAdditionalSlotsForParameterLevel(Levels thisOne, Levels otherOne); // negative when `otherOne` is lower
SimpleContainerSizeStructBased GetSize(Levels level);
} // namespace StorageLevelLevelExtensions

} // namespace kt7
