#pragma once

#include <cstdint>

#include "platform/base/NamedEnum.h"

namespace kt7 {

PLATFORM_ENUM(PlaceKnockResults, int32_t, Success, ErrorUnknown)

namespace PlaceKnockExtensions {
constexpr bool IsSuccess(PlaceKnockResults result) { return result == PlaceKnockResults::Success; }
} // namespace PlaceKnockExtensions

} // namespace kt7
