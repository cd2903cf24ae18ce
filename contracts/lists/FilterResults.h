#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(FilterResults, int32_t, In, Out)

namespace FilterResultExtensions {
constexpr bool IsIn(FilterResults result) { return result == FilterResults::In; }
constexpr bool IsOut(FilterResults result) { return result == FilterResults::Out; }
} // namespace FilterResultExtensions

} // namespace kt7
