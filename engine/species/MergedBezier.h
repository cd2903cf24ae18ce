#pragma once

#include <optional>
#include <vector>

#include "platform/maths/Vector.h"

namespace Shoalcore {

class Bezier;

// One curve, or two blended into one, for a moment: both must live on. Cross-sections of the body are such.
class MergedBezier {
public:
    explicit MergedBezier(const Bezier& bezier) : bezierA_(&bezier) {}
    MergedBezier(const Bezier& a, const Bezier& b, float mergeFactor); // 0: a, 1: b

    platform::Vector2 maxXPosition() const;
    platform::Vector2 GetBezierDerivatePointAtPosition(float t) const;  // nothing uses it so far
    platform::Vector2 GetNormalizedPointAtPosition(float t) const;      // in shares of the curve's size
    platform::Vector2 GetNormalizedDerivativeAtPosition(float t) const; // so, too
    std::vector<float> GetTOfIntersectionsX(float relativeX) const;     // a share of its width
    // The nearest end when it isn't crossed.
    float GetFirstTOfIntersectionsY(float y) const;

private:
    const Bezier* bezierA_;
    const Bezier* bezierB_ = nullptr;
    float mergeFactor_ = 0;
};

} // namespace Shoalcore
