/*
 * Stamps a scaled watermark onto a copy of a picture. The last overload turns a position and two
 * factors into a rectangle through CalculatePlacement, and the other overload blends the mark into
 * that rectangle. The source is consumed on success but handed back untouched if the mark can't be
 * read, so callers must go on with the returned texture only.
 */
#include "engine/connector/TextureWatermarker.h"

#include "platform/base/Log.h"
#include "platform/drawing/Draw.h"
#include "platform/maths/Color.h"
#include "platform/maths/Maths.h"

#include <algorithm>
#include <vector>

namespace Shoalcore {

using namespace platform;

// Only the picture's height sets the scale. For a 1920 × 1080 picture, a 200 × 100 mark and
// factors 0.1 and 0.05, height is 108, width 216 and padding 54, so BottomRight gives x = 1650, y
// = 54. y counts upwards from the bottom edge.
RectInt TextureWatermarker::CalculatePlacement(Vector2Int picture, Vector2Int watermark, WatermarkPosition position,
                                               float sizeFactor, float paddingFactor) {
    const int height = RoundToInt(static_cast<float>(picture.y) * sizeFactor);
    const int width =
        RoundToInt(static_cast<float>(watermark.x) / static_cast<float>(watermark.y) * static_cast<float>(height));
    const int padding = RoundToInt(static_cast<float>(picture.y) * paddingFactor);
    const int right = picture.x - width - padding, top = picture.y - height - padding;
    switch (position) {
    case WatermarkPosition::BottomRight: return {right, padding, width, height};
    case WatermarkPosition::TopRight: return {right, top, width, height};
    case WatermarkPosition::BottomLeft: return {padding, padding, width, height};
    case WatermarkPosition::TopLeft: return {padding, top, width, height};
    case WatermarkPosition::Center: return {(picture.x - width) / 2, (picture.y - height) / 2, width, height};
    }
    // Reached only with a value outside the enumerators; the mark then sits in the bottom left
    // corner without padding.
    return {0, 0, width, height};
}

Ref<Texture2D> TextureWatermarker::ApplyWatermark(Ref<Texture2D> source, const Texture2D& watermark,
                                                  RectInt placement) {
    if (!watermark.IsReadable()) {
        Log(LogLevel::Warning, "Watermark texture is not readable. Please enable Read/Write in import settings.");
        return source;
    }
    const Ref<Texture2D> stamped = New<Texture2D>(source->Width(), source->Height(), source->Format());
    CopyTexture(*source, *stamped);
    // Clips the rectangle to the picture. If nothing is left, the blending is skipped and the
    // result is a plain copy; this also keeps a zero width or height away from the divisions
    // below.
    const int left = std::max(placement.x, 0), right = std::min(placement.x + placement.width, source->Width());
    const int low = std::max(placement.y, 0), high = std::min(placement.y + placement.height, source->Height());
    if (left < right && low < high) {
        const RectInt area(left, low, right - left, high - low);
        std::vector<Color32> pixels = stamped->Pixels(area);
        const std::vector<Color32> mark = watermark.Pixels();
        size_t at = 0;
        for (int y = low; y < high; ++y)
            for (int x = left; x < right; ++x, ++at) {
                // Picks the nearest texel, counted from the unclipped placement so that a mark cut
                // off by an edge is neither shifted nor squeezed. With placement.x = -10, width
                // 100 and a mark 200 wide, the first visible column reads texel 10 * 200 / 100 =
                // 20.
                const int markX = (x - placement.x) * watermark.Width() / placement.width;
                const int markY = (y - placement.y) * watermark.Height() / placement.height;
                const Color ink(mark[static_cast<size_t>(markY) * static_cast<size_t>(watermark.Width()) +
                                     static_cast<size_t>(markX)]);
                pixels[at] = Color32(Lerp(Color(pixels[at]), ink, ink.a));
            }
        stamped->SetPixels(area, pixels);
    }
    // Must come after the last use of the source's size and pixels.
    Destroy(source);
    stamped->Upload();
    return stamped;
}

Ref<Texture2D> TextureWatermarker::ApplyWatermark(Ref<Texture2D> source, const Texture2D& watermark,
                                                  WatermarkPosition position, float sizeFactor, float paddingFactor) {
    // Pass `source` without moving it: the arguments are evaluated in no fixed order, and the
    // placement still reads its size.
    return ApplyWatermark(source, watermark,
                          CalculatePlacement({source->Width(), source->Height()},
                                             {watermark.Width(), watermark.Height()}, position, sizeFactor,
                                             paddingFactor));
}

} // namespace Shoalcore
