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
    platform::Vector3 minPosition, maxPosition;    // bounding box, 0.001 larger on each side
    platform::Vector3 minXPosition;                // the point of the piece with the smallest x
    float length = 0;                              // approximate

    platform::Vector3 Point(float t) const;      // `t` is clamped to 0 to 1
    platform::Vector3 Derivative(float t) const; // `t` isn't clamped
};

// A curve in space with points and positions like those of a Bezier.
class Bezier3D {
public:
    Bezier3D() = default;
    explicit Bezier3D(std::vector<platform::Vector3> points);
    // Creates a winding curve with `steps` inner anchors, which lie `distortAmount` beside the straight line between
    // the ends, each in a random direction.
    static Bezier3D GetRandom(platform::Vector3 from, platform::Vector3 to, float distortAmount, SeededRandom& random,
                              int steps);

    bool IsEmpty() const { return segments_.empty(); }
    const std::vector<platform::Vector3>& points() const { return points_; }
    void SetPoints(std::vector<platform::Vector3> points);
    const std::vector<BezierSegment3D>& segments() const { return segments_; }

    platform::Vector3 firstPoint() const { return points_.empty() ? platform::Vector3() : points_.front(); }
    platform::Vector3 lastPoint() const { return points_.empty() ? platform::Vector3() : points_.back(); }
    platform::Vector3 minPosition() const { return minPosition_; }
    platform::Vector3 maxPosition() const { return maxPosition_; }
    platform::Vector3 minXPosition() const { return minX_; } // the point with the smallest x
    platform::Vector3 dimension() const { return maxPosition_ - minPosition_; }
    float lengthApproximation() const { return length_; }

    platform::Vector3 GetBezierPointAtPosition(float t) const;
    platform::Vector3 GetBezierDerivatePointAtPosition(float t) const;
    platform::Vector3 GetNormalAtPosition(float t) const;

    // SplitAtT, SplitSegmentAtT and GetMerged work like the functions of Bezier with the same names. Nothing calls
    // GetMerged so far, and only a test calls ProjectInto2D.
    bool SplitAtT(float t, bool forceSplit);
    bool SplitSegmentAtT(int segmentsIdx, float t, bool forceSplit);

    static Bezier3D GetMerged(const Bezier3D& a, const Bezier3D& b, float factor, MergeHint hint = MergeHint::Auto);
    // Projects the curve onto the xy plane, or onto the xz plane if it reaches further in z than in y. The result is
    // `yLength` high and moved by `offset`.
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
