#include "contracts/containers/StorageTypes.h"

#include "contracts/containers/ContainerSizes.h"
#include "contracts/texts/ILidManager.h"

#include <limits>

namespace kt7 {

std::string_view StorageTypeExtensions::GetLid(ILogicStoragePrototypeStorageTypes type) {
    return type == ILogicStoragePrototypeStorageTypes::Default ? ILidManager::StorageTypeDefaultNameLid
                                                               : ILidManager::UnknownLid;
}

namespace StorageLevelLevelExtensions {

std::span<const Levels> AllLevelsSorted() { return platform::EnumValues<Levels>(); }

int GetMaximumSlotCount(Levels level) { return platform::IsDefined(level) ? 10 * (static_cast<int>(level) + 1) : 10; }

std::optional<Levels> GetUpgradeLevel(Levels level) {
    if (level < Levels::One || level >= Levels::Ten) return std::nullopt;
    return static_cast<Levels>(static_cast<int>(level) + 1);
}

int GetGameLevelNeeded(Levels level) { return level <= Levels::Ten ? 1 : std::numeric_limits<int>::max(); }

int GetAdditionalSlotsForParameterLevel(Levels thisOne, Levels otherOne) {
    return GetMaximumSlotCount(otherOne) - GetMaximumSlotCount(thisOne);
}

SimpleContainerSizeStructBased GetSize(Levels level) {
    const int side = platform::IsDefined(level) ? 10 + 2 * static_cast<int>(level) : 10;
    return SimpleContainerSizeStructBased::CreateRect(side, side, side);
}

} // namespace StorageLevelLevelExtensions

} // namespace kt7
