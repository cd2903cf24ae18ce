#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <string_view>

namespace kt7 {

PLATFORM_ENUM(ILogicMiniGameContainerPrototypeMiniGameTypes, int32_t, EatCreatures)

namespace MiniGameTypeExtensions {
std::string_view GetLid(ILogicMiniGameContainerPrototypeMiniGameTypes type); // text id of the name
constexpr int GetDefaultSortingRank(ILogicMiniGameContainerPrototypeMiniGameTypes type) {
    return static_cast<int>(type);
}
} // namespace MiniGameTypeExtensions

} // namespace kt7
