#pragma once

#include <optional>

#include "engine/fish/textures/SideTexture.h"

namespace Shoalcore {

// What all points of a creature's skin at one x have in common.
struct BodySection {
    BodySection(const FishData& fishData, float x);

    float x;
    std::optional<MergedBezier> front; // the cross-section
    float yLow = 0, yHigh = 0;         // back and belly
    float slopeLow = 0, slopeHigh = 0; // of these along the body
    float halfWidth = 0, slopeWidth = 0;
    std::optional<SideSection> texture; // none before the atlas is laid out
};

} // namespace Shoalcore
