#pragma once

#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Whether a creature may breed. Saved as a byte. CanBreedWaitingNeeded: an adult whose breeding interval still runs.
SAVED_ENUM(BreedStates, uint8_t, CanBreedWaitingNeeded = 0, CanBreedNow = 1, CannotBreed = 2, CannotBreedUnhappy = 3)

namespace BreedStateExtensions {
constexpr bool CanBreedNow(BreedStates state) { return state == BreedStates::CanBreedNow; }
constexpr bool CanBreedAtAll(BreedStates state) {
    return state == BreedStates::CanBreedWaitingNeeded || state == BreedStates::CanBreedNow;
}
} // namespace BreedStateExtensions

// What is asked of a mate: that it could breed now itself, or only that it is adult.
PLATFORM_ENUM(BreedOptions, int32_t, BothFishCanBreedNow_BothFishNeedToWait,
              SecondFishMustBeAdultOnly_OnlyFirstFishNeedsToWait)

} // namespace kt7
