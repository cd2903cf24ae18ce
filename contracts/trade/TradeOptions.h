#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// DoReplaceIfPossible...: replaces the tank's background, ground, carpet or light, as a tank has only one of each.
PLATFORM_ENUM(IBuyableBaseBuyOptions, int32_t, Standard,
              DoReplaceIfPossibleCurrentlyBackgroundsAndGravelsAndScatteredsAndLightsOnly, ForFree)
PLATFORM_ENUM(ISellableBaseSellOptions, int32_t, Standard, ForFree)

} // namespace kt7
