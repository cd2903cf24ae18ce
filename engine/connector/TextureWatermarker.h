#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

PLATFORM_ENUM(WatermarkPosition, int32_t, BottomRight, TopRight, BottomLeft, TopLeft, Center)

namespace TextureWatermarker {

// Returns the watermark's place in the picture. `sizeFactor` is its height and `paddingFactor` its distance from the
// edges (unless it is centred), both as shares of the picture's height.
platform::RectInt CalculatePlacement(platform::Vector2Int picture, platform::Vector2Int watermark,
                                     WatermarkPosition position, float sizeFactor, float paddingFactor);

// Destroys `source` and returns a copy with the watermark. If the watermark isn't readable, returns `source`.
platform::Ref<platform::Texture2D> ApplyWatermark(platform::Ref<platform::Texture2D> source,
                                                  const platform::Texture2D& watermark, platform::RectInt placement);
platform::Ref<platform::Texture2D> ApplyWatermark(platform::Ref<platform::Texture2D> source,
                                                  const platform::Texture2D& watermark, WatermarkPosition position,
                                                  float sizeFactor, float paddingFactor);

} // namespace TextureWatermarker
} // namespace Shoalcore
