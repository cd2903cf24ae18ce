#pragma once

#include <cstdint>

#include "platform/base/NamedEnum.h"

namespace kt7 {

// On which side the two sticks lie while diving.
PLATFORM_ENUM(GameGlobalSettingsControlPlacings, int32_t, LeftMoveRightRotate, LeftRotateRightMove)

} // namespace kt7
