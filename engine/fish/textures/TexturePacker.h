#pragma once

#include <span>
#include <vector>

#include "platform/maths/Geometry.h"

namespace Shoalcore::TexturePacker {

struct Atlas {
    std::vector<platform::Rect> rects; // in the same order as `sizes`
    int atlasSize = 0;                 // edge length
};
// Packs rectangles into a square that is about as small as possible.
Atlas PackTextures(std::span<const platform::Vector2> sizes);

} // namespace Shoalcore::TexturePacker
