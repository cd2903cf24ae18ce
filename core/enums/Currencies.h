#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What prices, funds and rewards are counted in.
PLATFORM_ENUM(Currencies, uint8_t, Coin, Diamond, GamePoint, SkillPoint, LevelInternalOnly, Bubbles)

} // namespace kt7
