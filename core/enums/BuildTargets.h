#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The platform that the game is built for. Unsupported stands for all platforms without a store. Nothing is built for
// Editor and IOS so far.
PLATFORM_ENUM(BuildTargets, uint8_t, Editor, Google, IOS, Unsupported)

} // namespace kt7
