#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/maths/Bezier.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

class SeededRandom;

struct BezierSegment3D {
    std::array<platform::Vector3, 4> points;       // anchor, handle, handle, anchor
    std::array<platform::Vector3, 4> coefficients; // of t³, t², t and 1
    platform::Vector3 minPosition, maxPosition;    // a little beyond the curve
    platform::Vector3 minXPosition;                // its point with the least x
    float length = 0;                              // about

    platform::Vector3 Point(float t) const;      // the ends beyond them
    platform::Vector3 Derivative(float t) const; // goes on beyond the ends
};

// A smooth line in space, laid out like a Bezier: the path along which fins, horns and branches grow.
class Bezier3D {
public:
    Bezier3D() = default;
    explicit Bezier3D(std::vector<platform::Vector3> points);
    // A wandering line: handles and anchors lie distortAmount off the straight way, in any direction around it.
    static Bezier3D GetRandom(platform::Vector3 from, platform::Vector3 to, float distortAmount, SeededRandom& random,
                              int steps);

    bool IsEmpty() const { return segments_.empty(); }
    const std::vector<platform::Vector3>& points() const { return points_; }
    void SetPoints(std::vector<platform::Vector3> points);
    const std::vector<BezierSegment3D>& segments() const { return segments_; } // for CurveParts.h

    platform::Vector3 firstPoint() const { return points_.empty() ? platform::Vector3() : points_.front(); }
    platform::Vector3 lastPoint() const { return points_.empty() ? platform::Vector3() : points_.back(); }
    platform::Vector3 minPosition() const { return minPosition_; }
    platform::Vector3 maxPosition() const { return maxPosition_; }
    platform::Vector3 minXPosition() const { return minX_; }                    // its point with the least x
    platform::Vector3 dimension() const { return maxPosition_ - minPosition_; } // for ProjectInto2D
    float lengthApproximation() const { return length_; }

    platform::Vector3 GetBezierPointAtPosition(float t) const;
    platform::Vector3 GetBezierDerivatePointAtPosition(float t) const;
    // Sideways to the line: level where it has depth, else in the plane of the picture, towards +x.
    platform::Vector3 GetNormalAtPosition(float t) const;

    // Nothing uses these four so far. They do what those of a Bezier do.
    bool SplitAtT(float t, bool forceSplit);
    bool SplitSegmentAtT(int segmentsIdx, float t, bool forceSplit);

    static Bezier3D GetMerged(const Bezier3D& a, const Bezier3D& b, float factor, MergeHint hint = MergeHint::Auto);
    // The line seen from the side, or from above when it is wider that way, brought to that height.
    Bezier ProjectInto2D(platform::Vector2 offset, float yLength) const;

    friend bool operator==(const Bezier3D& a, const Bezier3D& b) { return a.points_ == b.points_; }

private:
    void Refresh();

    std::vector<platform::Vector3> points_;
    std::vector<BezierSegment3D> segments_;
    platform::Vector3 minPosition_, maxPosition_, minX_;
    float length_ = 0;
};

} // namespace Shoalcore

// In a file a curve is the list of its points.
template <>
struct platform::FieldKind<Shoalcore::Bezier3D> {
    static void Read(const Json& json, Shoalcore::Bezier3D& value, FieldReader& reader);
    static Json Write(const Shoalcore::Bezier3D& value, const Shoalcore::Bezier3D&);
};
