#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(PlaceKnockResults, int32_t, Success, ErrorUnknown)

namespace PlaceKnockExtensions {
constexpr bool IsSuccess(PlaceKnockResults result) { return result == PlaceKnockResults::Success; }
} // namespace PlaceKnockExtensions

} // namespace kt7
