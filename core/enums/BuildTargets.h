#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The store platforms, and the editor.
PLATFORM_ENUM(BuildTargets, uint8_t, Editor, Google, IOS, Unsupported)

} // namespace kt7
