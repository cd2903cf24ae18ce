#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Screens that are nearly square take the square layout.
PLATFORM_ENUM(ScreenOrientations, uint8_t, Portrait, Landscape, PortraitAssumedSquare, LandscapeAssumedSquare, Square)

// Guessed from size and resolution.
PLATFORM_ENUM(ScreenSizeTypesPotentiallyWrong, int32_t, SmallerPhone, LargerTablet)

} // namespace kt7
