#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What a name that the player gives belongs to; random names and hints of the name field follow it.
PLATFORM_ENUM(IGivenNameManagerGivenNameTypes, int32_t, Empty, Fish, Aquarium, DeepHabitat, GameSandbox, GameReal,
              Nursery, Storage, BigFish, Crab, Friend, Tetrapod, Jelly)

namespace GivenNameTypeExtensions {
constexpr int GetLength(IGivenNameManagerGivenNameTypes) { return 25; } // longest name, in 16-bit units
} // namespace GivenNameTypeExtensions

PLATFORM_ENUM(IGivenNamedWritableSetGivenNameResults, int32_t, Success, SuccessShortened, ErrorUnknown)

namespace SetGivenNameResultsExtensions {
constexpr bool IsSuccess(IGivenNamedWritableSetGivenNameResults result) {
    return result == IGivenNamedWritableSetGivenNameResults::Success;
}
constexpr bool IsSuccessButShortened(IGivenNamedWritableSetGivenNameResults result) {
    return result == IGivenNamedWritableSetGivenNameResults::SuccessShortened;
}
} // namespace SetGivenNameResultsExtensions

} // namespace kt7
