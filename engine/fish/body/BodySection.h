#pragma once

#include <optional>

#include "engine/fish/textures/SideTexture.h"

namespace Shoalcore {

// The cross-section of a creature's body at one x.
struct BodySection {
    BodySection(const FishData& fishData, float x);

    float x;
    std::optional<MergedBezier> front; // outline of the cross-section
    float yLow = 0, yHigh = 0;         // y of back and belly
    float slopeLow = 0, slopeHigh = 0; // their slopes along the body
    float halfWidth = 0, slopeWidth = 0;
    std::optional<SideSection> texture; // none until the texture atlas is laid out
};

} // namespace Shoalcore
