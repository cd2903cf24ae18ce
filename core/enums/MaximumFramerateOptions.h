#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(MaximumFramerateOptions, uint8_t, V120 = 0, V60 = 1, V30 = 2, V20 = 3, V15 = 4)

namespace MaximumFramerateOptionExtensions {

constexpr int GetEngineTargetFramerate(MaximumFramerateOptions option) {
    switch (option) {
    case MaximumFramerateOptions::V120: return 120;
    case MaximumFramerateOptions::V30: return 30;
    case MaximumFramerateOptions::V20: return 20;
    case MaximumFramerateOptions::V15: return 15;
    default: return 60;
    }
}

} // namespace MaximumFramerateOptionExtensions
} // namespace kt7
