#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/maths/Vector.h"

#include <cstdint>

namespace kt7 {

// Screens that are nearly square take the square layout.
PLATFORM_ENUM(ScreenOrientations, uint8_t, Portrait, Landscape, PortraitAssumedSquare, LandscapeAssumedSquare, Square)

// Guessed from size and resolution.
PLATFORM_ENUM(ScreenSizeTypesPotentiallyWrong, int32_t, SmallerPhone, LargerTablet)

namespace ScreenSizeTypesPotentiallyWrongExtensions {
// A tablet is at least 18 cm wide. Screens that don't know their resolution pass for phones.
constexpr ScreenSizeTypesPotentiallyWrong FromSizeAndDPI(platform::Vector2Int pixels, float dotsPerInch) {
    return dotsPerInch > 0 && static_cast<float>(pixels.x) / dotsPerInch * 2.54f >= 18
               ? ScreenSizeTypesPotentiallyWrong::LargerTablet
               : ScreenSizeTypesPotentiallyWrong::SmallerPhone;
}
constexpr bool IsPhone(ScreenSizeTypesPotentiallyWrong type) {
    return type == ScreenSizeTypesPotentiallyWrong::SmallerPhone;
}
constexpr bool IsTablet(ScreenSizeTypesPotentiallyWrong type) {
    return type == ScreenSizeTypesPotentiallyWrong::LargerTablet;
}
} // namespace ScreenSizeTypesPotentiallyWrongExtensions

} // namespace kt7
