#pragma once

#include "core/enums/Flags.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace Shoalcore {

PLATFORM_ENUM(CreatureType, int32_t, Fish, CrabExternal, TetrapodExternal, JellyExternal)

// Food of higher levels is more nourishing.
PLATFORM_ENUM(FoodType, int32_t, Level0, Level1, Level2, Level3, Level4)

PLATFORM_ENUM(WaterType, int32_t, Fresh = 1, Salt = 2, Brack = 4)

// The soft fins; flags. PelvicFinR and PectoralFinR are mirrored copies of the left fins.
PLATFORM_ENUM(FinType, int32_t, None = 0, BackFin = 1, TailFin = 2, AnalFin = 4, PelvicFinL = 8, PectoralFinL = 16,
              PelvicFinR = 32, PectoralFinR = 64)

// Tells N_FishSkinnerBase to which part a vertex belongs if its position doesn't show that.
PLATFORM_ENUM(BoneHint, int32_t, None, UpperJaw, LowerJaw, JawOrigin, Neck, Extension, Eye, SoftFin)

// The textures of a creature's skin. Nothing paints the last two any more.
PLATFORM_ENUM(FishTextureType, int32_t, Color, Bump, Reflection, ColorAlpha, DEPR_Extrude, DEPR_Subdivide)

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::WaterType> = true;
template <>
inline constexpr bool kt7::IsFlags<Shoalcore::FinType> = true;

namespace Shoalcore {
using kt7::operator|, kt7::operator&, kt7::operator~, kt7::operator|=, kt7::operator&=, kt7::HasAny;
}
