#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

PLATFORM_ENUM(WatermarkPosition, int32_t, BottomRight, TopRight, BottomLeft, TopLeft, Center)

// Stamps pictures that are shared.
namespace TextureWatermarker {

// Where the mark goes. Its height, and the distance to the borders, in heights of the picture.
platform::RectInt CalculatePlacement(platform::Vector2Int picture, platform::Vector2Int watermark,
                                     WatermarkPosition position, float sizeFactor, float paddingFactor);

// Takes the picture and answers it with the mark, cut off at its borders. When the mark can't be read, the picture
// comes back as it is.
platform::Ref<platform::Texture2D> ApplyWatermark(platform::Ref<platform::Texture2D> source,
                                                  const platform::Texture2D& watermark, platform::RectInt placement);
platform::Ref<platform::Texture2D> ApplyWatermark(platform::Ref<platform::Texture2D> source,
                                                  const platform::Texture2D& watermark, WatermarkPosition position,
                                                  float sizeFactor, float paddingFactor);

} // namespace TextureWatermarker
} // namespace Shoalcore
