#pragma once

#include <optional>

#include "engine/species/MergedBezier.h"

namespace Shoalcore {

class FishData;

// The skin of a body laid flat: u runs from the snout, 0, to the tail's end, 1; v around it from the back to the belly.
// Slim places take a band in the middle of it, on flat fish the back begins at 0 and the belly ends at 1.

// The cross-section at x: an authored one or two blended. None only when the species has none.
std::optional<MergedBezier> GetMergedFrontBezier(const FishData& fishData, float x);
// Which of the authored cross-sections those are, and how far the second one counts.
struct MergedFrontBezierIndices {
    int left = -1, right = -1;
    float mergeFactor = 0;
};
MergedFrontBezierIndices GetMergedFrontBezierIndices(const FishData& fishData, float x);

// What all points of the skin at one x have in common in that picture.
class SideSection {
public:
    SideSection(const FishData& fishData, float x, std::optional<MergedBezier> front);

    platform::Vector2 GetUv(float y, float z) const;
    float GetDepth(float y) const; // z of the skin at that height

private:
    std::optional<MergedBezier> front_;
    float u_ = 0, halfWidth_ = 0;
    float minY_ = 0, height_ = 1; // of the whole side outline
    bool crossed_ = false;        // the outline has a back and a belly here
    float low_ = 0, high_ = 0;    // their heights
    float widest_ = 0;            // height at which the section is widest
    float ratio_ = 1;             // its share of the largest circumference
    bool flat_ = false;           // painted from above
};

// Of a point of the skin; without its z that is taken from the outline.
platform::Vector2 GetUvForSideBodyPosition(const FishData& fishData, float x, float y, std::optional<float> z = {});
// In the units in which markings of the side lie; without changeY its height is only stretched.
platform::Vector2 ConvertToSideTexViewCoord(const FishData& fishData, platform::Vector2 input, bool changeY);

} // namespace Shoalcore
