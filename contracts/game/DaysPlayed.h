#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Where a game's days begin: at the time of its first loop, or at local midnight.
PLATFORM_ENUM(GameBaseDaysPlayedOptions, int32_t, TimeStartedPlayingAsDayStart, CurrentTimeZone)

// Advanced from the sixth calendar day on.
PLATFORM_ENUM(GameBaseDayPlayedTypes, int32_t, NewPlayer, AdvancedPlayer)

} // namespace kt7
