#pragma once

#include <optional>

#include "engine/species/MergedBezier.h"

namespace Shoalcore {

class FishData;

// Functions for the texture coordinates (u, v) that lay the skin of a body flat. u is 0 at the snout and 1 at the end
// of the tail; v goes from the back over the side to the belly. Where the body is slim, the skin only fills a band
// around v = 0.5, on flat fish two bands at v = 0 and 1.

// Returns the cross-section at x, blended from the nearest ones that the species defines. None if it defines none.
std::optional<MergedBezier> GetMergedFrontBezier(const FishData& fishData, float x);
// The two cross-sections that GetMergedFrontBezier blends: their indices in FishData::bezierDataFront, or -1 if that is
// empty, and the weight of the second one, from 0 to 1.
struct MergedFrontBezierIndices {
    int left = -1, right = -1;
    float mergeFactor = 0;
};
MergedFrontBezierIndices GetMergedFrontBezierIndices(const FishData& fishData, float x);

// Computes texture coordinates for the points of the skin at one x.
class SideSection {
public:
    SideSection(const FishData& fishData, float x, std::optional<MergedBezier> front);

    platform::Vector2 GetUv(float y, float z) const;
    float GetDepth(float y) const; // returns z of the skin at this height

private:
    std::optional<MergedBezier> front_;
    float u_ = 0, halfWidth_ = 0;
    float minY_ = 0, height_ = 1; // of the outline of the whole side
    bool crossed_ = false;        // the outline has both a back and a belly here
    float low_ = 0, high_ = 0;    // y of back and belly
    float widest_ = 0;            // y at which the cross-section is widest
    float ratio_ = 1;             // circumference here, relative to the largest one
    bool flat_ = false;           // a flat fish, which is painted from above
};

// Returns the texture coordinates of a point of the skin. Without `z`, that is computed from the body's shape.
platform::Vector2 GetUvForSideBodyPosition(const FishData& fishData, float x, float y, std::optional<float> z = {});
// Converts a point of the side view to the units in which the markings of the body are given. With `changeY`, its
// height follows the curve of the skin; otherwise the height is only scaled.
platform::Vector2 ConvertToSideTexViewCoord(const FishData& fishData, platform::Vector2 input, bool changeY);

} // namespace Shoalcore
