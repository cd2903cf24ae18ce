#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(HappinessStates, int32_t, HappyCanBreedCanGrow, UnhappyCanBreedCannotGrow, UnhappyCannotBreedCannotGrow)

namespace HappinessStateExtensions {
constexpr bool IsGrowing(HappinessStates state) { return state == HappinessStates::HappyCanBreedCanGrow; }
constexpr bool ConsiderAsUnhappyInUI(HappinessStates state) { return state != HappinessStates::HappyCanBreedCanGrow; }
constexpr bool RevokeBreeding(HappinessStates state) { return state == HappinessStates::UnhappyCannotBreedCannotGrow; }
} // namespace HappinessStateExtensions

} // namespace kt7
