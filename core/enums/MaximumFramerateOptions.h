#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Limits of the frame rate, in frames per second.
PLATFORM_ENUM(MaximumFramerateOptions, uint8_t, V120, V60, V30, V20, V15)

} // namespace kt7
