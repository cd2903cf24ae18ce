#pragma once

#include <optional>
#include <vector>

#include "platform/maths/Vector.h"

namespace Shoalcore {

class Bezier;

// A curve, or a blend of two. The curves must outlive it.
class MergedBezier {
public:
    explicit MergedBezier(const Bezier& bezier) : bezierA_(&bezier) {}
    MergedBezier(const Bezier& a, const Bezier& b, float mergeFactor); // 0: a, 1: b

    platform::Vector2 maxXPosition() const;
    platform::Vector2 GetBezierDerivatePointAtPosition(float t) const;  // nothing calls it so far
    platform::Vector2 GetNormalizedPointAtPosition(float t) const;      // relative to the curve's size
    platform::Vector2 GetNormalizedDerivativeAtPosition(float t) const; // relative to the curve's size
    std::vector<float> GetTOfIntersectionsX(float relativeX) const;     // `relativeX` is a share of the curve's width
    // Returns the t of the first point with this y. If the curve doesn't reach `y`, returns 0 if `y` is too small and 1
    // if it is too large.
    float GetFirstTOfIntersectionsY(float y) const;

private:
    const Bezier* bezierA_;
    const Bezier* bezierB_ = nullptr;
    float mergeFactor_ = 0;
};

} // namespace Shoalcore
