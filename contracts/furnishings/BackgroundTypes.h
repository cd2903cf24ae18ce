#pragma once

#include "core/enums/Flags.h"
#include "core/enums/IconTypesV2.h"
#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace platform {
struct Sprite;
}

namespace kt7 {

class IUIContext;

PLATFORM_ENUM(ILogicBackgroundPrototypeTypes, int32_t, Unknown, InternalTexture, ColorGradient, Internal3D,
              ExternalTexture, CustomColorGradient, SingleColor, CustomSingleColor)
PLATFORM_ENUM(ILogicBackgroundPrototypeAbstractedTypes, int32_t, Unknown, Wallpaper, ThreeD, Color)

SAVED_ENUM(ILogicBackgroundPrototypeIndividualPositions, int32_t, BackOfAquarium = 1)
PLATFORM_ENUM(ILogicBackgroundPrototypeMultiplePositions, int32_t, None = 0, BackOfAquarium = 1)
template <>
inline constexpr bool IsFlags<ILogicBackgroundPrototypeMultiplePositions> = true;

namespace BackgroundPrototoypePositionExtensions {
inline constexpr auto DefaultMultiplePositions = ILogicBackgroundPrototypeMultiplePositions::BackOfAquarium;
inline constexpr int MaxPositions = 1;
constexpr ILogicBackgroundPrototypeMultiplePositions ToMultiple(ILogicBackgroundPrototypeIndividualPositions position) {
    return position == ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium
               ? ILogicBackgroundPrototypeMultiplePositions::BackOfAquarium
               : ILogicBackgroundPrototypeMultiplePositions::None;
}
constexpr bool Contains(ILogicBackgroundPrototypeMultiplePositions positions,
                        ILogicBackgroundPrototypeIndividualPositions position) {
    return HasAny(positions, ToMultiple(position));
}
} // namespace BackgroundPrototoypePositionExtensions

namespace ILogicBackgroundPrototypeExtensions {
constexpr int GetDefaultSortingRank(ILogicBackgroundPrototypeTypes type) { return static_cast<int>(type); }
constexpr int GetDefaultSortingRank(ILogicBackgroundPrototypeAbstractedTypes type) { return static_cast<int>(type); }
ILogicBackgroundPrototypeAbstractedTypes GetAbstractedType(ILogicBackgroundPrototypeTypes type);
IconTypesV2 GetIconTypeV2(ILogicBackgroundPrototypeTypes type);
platform::Sprite GetSprite(ILogicBackgroundPrototypeAbstractedTypes abstractedType, const IUIContext& uiContext);
} // namespace ILogicBackgroundPrototypeExtensions

} // namespace kt7
