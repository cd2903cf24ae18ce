#pragma once

#include <optional>

#include "engine/fish/textures/SideTexture.h"

namespace Shoalcore {

// The cross-section of a creature's body at one x.
struct BodySection {
    // Markings end a little before the body does (x = 100), so the skin behind this x takes its colours from here.
    static constexpr float LastColors = 98.5f;

    BodySection(const FishData& fishData, float x);

    float x;
    std::optional<MergedBezier> front; // outline of the cross-section
    float yLow = 0, yHigh = 0;         // y of back and belly
    float slopeLow = 0, slopeHigh = 0; // their slopes along the body
    float halfWidth = 0, slopeWidth = 0;
    std::optional<SideSection> texture; // none until the texture atlas is laid out

    // For the body's end: returns how far the scales reach over the base of the tail fin at this y. They end in an arc,
    // by 30% of the tail's height in its middle.
    float ReachOverTail(float y) const;
};

} // namespace Shoalcore
