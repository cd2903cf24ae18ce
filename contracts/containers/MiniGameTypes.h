#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>
#include <string_view>

namespace kt7 {

SAVED_ENUM(ILogicMiniGameContainerPrototypeMiniGameTypes, int32_t, EatCreatures = 0)

namespace MiniGameTypeExtensions {
std::string_view GetLid(ILogicMiniGameContainerPrototypeMiniGameTypes type); // text id of the name
constexpr int GetDefaultSortingRank(ILogicMiniGameContainerPrototypeMiniGameTypes type) {
    return static_cast<int>(type);
}
} // namespace MiniGameTypeExtensions

} // namespace kt7
