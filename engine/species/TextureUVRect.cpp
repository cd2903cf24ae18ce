/*
 * Stores a part's rectangle in the atlas and derives the smaller one that TransformUV maps into.
 */
#include "engine/species/TextureUVRect.h"

namespace Shoalcore {

void TextureUVRect::SetUvRect(platform::Rect rect) {
    uvRect_ = rect;
    // The margin's share falls from 5% to 0.5% as the size nears 1: a size of 0.5 loses 0.01375 on
    // either side.
    const auto margin = [](float size) { return (0.05f - 0.045f * platform::Clamp01(size)) * size; };
    const float x = margin(rect.width), y = margin(rect.height);
    insideRect_ = {rect.x + x, rect.y + y, rect.width - 2 * x, rect.height - 2 * y};
}

} // namespace Shoalcore
