#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// How skipping time is paid for. AdBlocked: by watching a rewarded advert.
PLATFORM_ENUM(ITimeWarpableContainerOptions, int32_t, NormalPrice, Free, AdBlocked)

// The offers of the time-warp window.
PLATFORM_ENUM(TimeWarpOptionSpecificationTimeWarpOptions, int32_t, Free, Ad, Paid1, Paid2, Paid3)

} // namespace kt7
