#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The platforms with a store, and Unsupported for all others. Nothing is built for Editor so far.
PLATFORM_ENUM(BuildTargets, uint8_t, Editor, Google, IOS, Unsupported)

} // namespace kt7
