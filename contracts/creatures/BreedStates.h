#pragma once

#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// CanBreedWaitingNeeded: an adult that must wait until its breeding interval is over.
SAVED_ENUM(BreedStates, uint8_t, CanBreedWaitingNeeded = 0, CanBreedNow = 1, CannotBreed = 2, CannotBreedUnhappy = 3)

namespace BreedStateExtensions {
constexpr bool CanBreedNow(BreedStates state) { return state == BreedStates::CanBreedNow; }
constexpr bool CanBreedAtAll(BreedStates state) {
    return state == BreedStates::CanBreedWaitingNeeded || state == BreedStates::CanBreedNow;
}
} // namespace BreedStateExtensions

PLATFORM_ENUM(BreedOptions, int32_t, BothFishCanBreedNow_BothFishNeedToWait,
              SecondFishMustBeAdultOnly_OnlyFirstFishNeedsToWait)

} // namespace kt7
