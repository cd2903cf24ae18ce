#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// DoReplaceIfPossible...: of the items that have one place each, the new one takes the place of the old one.
PLATFORM_ENUM(IBuyableBaseBuyOptions, int32_t, Standard,
              DoReplaceIfPossibleCurrentlyBackgroundsAndGravelsAndScatteredsAndLightsOnly, ForFree)
PLATFORM_ENUM(ISellableBaseSellOptions, int32_t, Standard, ForFree)

} // namespace kt7
