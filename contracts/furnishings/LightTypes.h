#pragma once

#include "core/enums/Flags.h"
#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(ILogicLightPrototypeTypes, int32_t, Unknown, OneColor, CustomOneColor)

SAVED_ENUM(ILogicLightPrototypeIndividualPositions, int32_t, Global = 1)
PLATFORM_ENUM(ILogicLightPrototypeMultiplePositions, int32_t, None = 0, Global = 1)
template <>
inline constexpr bool IsFlags<ILogicLightPrototypeMultiplePositions> = true;

namespace LightPrototoypePositionExtensions {
inline constexpr auto DefaultMultiplePositions = ILogicLightPrototypeMultiplePositions::Global;
inline constexpr int MaxPositions = 1;
constexpr ILogicLightPrototypeMultiplePositions ToMultiple(ILogicLightPrototypeIndividualPositions position) {
    return position == ILogicLightPrototypeIndividualPositions::Global ? ILogicLightPrototypeMultiplePositions::Global
                                                                       : ILogicLightPrototypeMultiplePositions::None;
}
constexpr bool Contains(ILogicLightPrototypeMultiplePositions positions,
                        ILogicLightPrototypeIndividualPositions position) {
    return HasAny(positions, ToMultiple(position));
}
} // namespace LightPrototoypePositionExtensions

} // namespace kt7
