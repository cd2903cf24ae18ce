#pragma once

#include "core/enums/Flags.h"
#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

// Caught: the creature was moved from a habitat to the storage.
SAVED_ENUM(ILogicCreatureFlags, int32_t, None = 0, Caught = 1)
template <>
inline constexpr bool IsFlags<ILogicCreatureFlags> = true;

namespace ILogicCreatureExtensions {
constexpr bool IsCaught(ILogicCreatureFlags flags) { return HasAny(flags, ILogicCreatureFlags::Caught); }
} // namespace ILogicCreatureExtensions

} // namespace kt7
