#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The units of prices, funds and rewards. GamePoint is experience (XP). An amount of LevelInternalOnly is the number of
// levels that the player skips.
PLATFORM_ENUM(Currencies, uint8_t, Coin, Diamond, GamePoint, SkillPoint, LevelInternalOnly, Bubbles)

} // namespace kt7
