#pragma once

#include "core/enums/Flags.h"
#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(ILogicScatteredIndex, int32_t, One)

SAVED_ENUM(ILogicScatteredPrototypeIndividualPositions, int32_t, Layer1 = 1)
PLATFORM_ENUM(ILogicScatteredPrototypeMultiplePositions, int32_t, None = 0, Layer1 = 1)
template <>
inline constexpr bool IsFlags<ILogicScatteredPrototypeMultiplePositions> = true;

namespace ScatteredPrototoypePositionExtensions {
inline constexpr auto DefaultMultiplePositions = ILogicScatteredPrototypeMultiplePositions::Layer1;
inline constexpr int MaxPositions = 1;
constexpr ILogicScatteredPrototypeMultiplePositions ToMultiple(ILogicScatteredPrototypeIndividualPositions position) {
    return position == ILogicScatteredPrototypeIndividualPositions::Layer1
               ? ILogicScatteredPrototypeMultiplePositions::Layer1
               : ILogicScatteredPrototypeMultiplePositions::None;
}
constexpr bool Contains(ILogicScatteredPrototypeMultiplePositions positions,
                        ILogicScatteredPrototypeIndividualPositions position) {
    return HasAny(positions, ToMultiple(position));
}
} // namespace ScatteredPrototoypePositionExtensions

} // namespace kt7
