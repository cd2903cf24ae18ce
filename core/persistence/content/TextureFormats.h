#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// How a stored texture is encoded. The native formats are PNG here too.
PLATFORM_ENUM(TextureFormats, uint8_t, Png, JpgSmallest, JpgSmall, JpgMedium, JpgLarge, JpgLargest,
              NativeCompressedHighQuality, NativeCompressedLowQuality)

PLATFORM_ENUM(TextureAlphaInfo, uint8_t, Alpha, NoAlpha)

namespace TextureFormatsExtensions {
// 1 to 100; -1 for the formats that aren't JPG.
int AsJpgQuality(TextureFormats format);
} // namespace TextureFormatsExtensions

} // namespace kt7
