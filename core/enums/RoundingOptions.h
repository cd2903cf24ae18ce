#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// How to round. RoundArithmetic: to the nearest integer, exact halves to the even neighbour.
PLATFORM_ENUM(RoundingOptions, int32_t, RoundUp, RoundDown, RoundArithmetic)

} // namespace kt7
