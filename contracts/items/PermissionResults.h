#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// NoPermissionCanFix: not allowed now, but the player can unlock it.
PLATFORM_ENUM(PermissionResults, int32_t, Permission, NoPermissionCanFix, NoPermissionAtAll)

namespace PermissionResultExtensions {
constexpr bool Has(PermissionResults result) { return result == PermissionResults::Permission; }
constexpr bool CanFix(PermissionResults result) { return result == PermissionResults::NoPermissionCanFix; }
constexpr bool HasOrCanFix(PermissionResults result) { return Has(result) || CanFix(result); }
} // namespace PermissionResultExtensions

} // namespace kt7
