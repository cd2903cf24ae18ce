#pragma once

#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

// A locked item can't be sold or moved.
SAVED_ENUM(LockStates, int32_t, Unlocked = 0, Locked = 1)

namespace LockStateExtensions {
inline constexpr LockStates Default = LockStates::Unlocked;
constexpr bool IsLocked(LockStates state) { return state == LockStates::Locked; }
} // namespace LockStateExtensions

PLATFORM_ENUM(LockResults, int32_t, Success, ErrorNotSupported, ErrorUnknown)

namespace LockResultExtensions {
constexpr bool IsSuccess(LockResults result) { return result == LockResults::Success; }
constexpr bool TreatAsSuccessInUI(LockResults result) { return IsSuccess(result); }
std::shared_ptr<const IString> GetErrorString(LockResults result, const IUIContext& uiContext);
} // namespace LockResultExtensions

} // namespace kt7
