#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The platforms with a store, and Unsupported for all others. Editor is never used so far.
PLATFORM_ENUM(BuildTargets, uint8_t, Editor, Google, IOS, Unsupported)

} // namespace kt7
