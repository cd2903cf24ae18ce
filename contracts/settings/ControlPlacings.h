#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// On which side the two sticks lie while diving.
PLATFORM_ENUM(GameGlobalSettingsControlPlacings, int32_t, LeftMoveRightRotate, LeftRotateRightMove)

} // namespace kt7
