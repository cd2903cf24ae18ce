#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Limits of the frame rate, in frames per second.
PLATFORM_ENUM(MaximumFramerateOptions, uint8_t, V120, V60, V30, V20, V15)

namespace MaximumFramerateOptionExtensions {

// Frames per second.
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
