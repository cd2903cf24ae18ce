#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(GameGlobalSettingsControlPlacings, int32_t, LeftMoveRightRotate = 0, LeftRotateRightMove = 1)

} // namespace kt7
