#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(SortingDirections, int32_t, Ascending, Descending)

PLATFORM_ENUM(SortingTypes, int32_t, Default, FixedName, GivenName, GameLevel, LeaveAsIs, CreatureSizeClass,
              CreatureType, DecorationType, ActualSize, WaterType, BackgroundType, BackgroundAbstractType,
              ContainerSize, LevelLocked, DecoMaxSize, PostalDeliveryTime, Price)

} // namespace kt7
