#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <string>

namespace kt7 {

class ILidManager;

PLATFORM_ENUM(ILogicMiniGameContainerPrototypeMiniGameTypes, int32_t, EatCreatures)

namespace MiniGameTypeExtensions {
std::string GetLid(ILogicMiniGameContainerPrototypeMiniGameTypes type, ILidManager& lidManager); // text id of the name
constexpr int GetDefaultSortingRank(ILogicMiniGameContainerPrototypeMiniGameTypes type) {
    return static_cast<int>(type);
}
} // namespace MiniGameTypeExtensions

} // namespace kt7
