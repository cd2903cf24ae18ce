#pragma once

#include "core/enums/IconTypesV2.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace platform {
struct Sprite;
}

namespace kt7 {

class IUIContext;

PLATFORM_ENUM(ILogicDecorationPrototypeTypes, int32_t, Unknown, Rock, Plant, Wood, Coral, Shell, Misc)
PLATFORM_ENUM(ILogicDecorationPrototypeSizeClasses, int32_t, Any)

namespace ILogicDecorationPrototypeExtensions {
IconTypesV2 GetIconTypeV2(ILogicDecorationPrototypeTypes type);
// GetSprite is unused so far.
platform::Sprite GetSprite(ILogicDecorationPrototypeTypes type, const IUIContext& uiContext);
constexpr int GetDefaultSortingRank(ILogicDecorationPrototypeTypes type) { return static_cast<int>(type); }
} // namespace ILogicDecorationPrototypeExtensions

// How many decorations a container holds, or may hold.
struct ILogicDecorationPrototypeSizeClassesAmounts {
    int AmountAny = 0;

    constexpr ILogicDecorationPrototypeSizeClassesAmounts
    Add(const ILogicDecorationPrototypeSizeClassesAmounts& other) const {
        return {AmountAny + other.AmountAny};
    }
    constexpr int GetAmount(ILogicDecorationPrototypeSizeClasses) const { return AmountAny; }
    friend constexpr bool operator==(const ILogicDecorationPrototypeSizeClassesAmounts&,
                                     const ILogicDecorationPrototypeSizeClassesAmounts&) = default;
};

} // namespace kt7
