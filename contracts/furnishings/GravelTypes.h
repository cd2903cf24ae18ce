#pragma once

#include "core/enums/Flags.h"
#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The two layers that are mixed in a tank's ground.
PLATFORM_ENUM(ILogicGravelIndex, int32_t, One, Two)

SAVED_ENUM(ILogicGravelPrototypeIndividualPositions, int32_t, Layer1 = 1)
PLATFORM_ENUM(ILogicGravelPrototypeMultiplePositions, int32_t, None = 0, Layer1 = 1)
template <>
inline constexpr bool IsFlags<ILogicGravelPrototypeMultiplePositions> = true;

namespace GravelPrototoypePositionExtensions {
inline constexpr auto DefaultMultiplePositions = ILogicGravelPrototypeMultiplePositions::Layer1;
inline constexpr int MaxPositions = 1;
constexpr ILogicGravelPrototypeMultiplePositions ToMultiple(ILogicGravelPrototypeIndividualPositions position) {
    return position == ILogicGravelPrototypeIndividualPositions::Layer1 ? ILogicGravelPrototypeMultiplePositions::Layer1
                                                                        : ILogicGravelPrototypeMultiplePositions::None;
}
constexpr bool Contains(ILogicGravelPrototypeMultiplePositions positions,
                        ILogicGravelPrototypeIndividualPositions position) {
    return HasAny(positions, ToMultiple(position));
}
} // namespace GravelPrototoypePositionExtensions

} // namespace kt7
