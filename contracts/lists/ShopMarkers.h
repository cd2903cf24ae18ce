#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What the shop's filters ask for. Each offer answers which of them let it in.
PLATFORM_ENUM(ShopMarkers, int32_t, Coins, Diamonds, SkillPoints, LevelSkipper, Consumables, Sale, Creatures)

} // namespace kt7
