#pragma once

#include <cstdint>

#include "platform/base/NamedEnum.h"

namespace kt7 {

PLATFORM_ENUM(ILogicStickerPackPacks, int32_t, DefaultNone, Christmas, Halloween, Easter, Pirate)
PLATFORM_ENUM(ILogicStickerPackPackTypes, int32_t, Default, Premium)

namespace ILogicStickerPackExtensions {
constexpr ILogicStickerPackPackTypes GetPackType(ILogicStickerPackPacks pack) {
    return pack == ILogicStickerPackPacks::DefaultNone ? ILogicStickerPackPackTypes::Default
                                                       : ILogicStickerPackPackTypes::Premium;
}
constexpr int GetDefaultSortingRank(ILogicStickerPackPacks pack) { return static_cast<int>(pack); }
} // namespace ILogicStickerPackExtensions

} // namespace kt7
