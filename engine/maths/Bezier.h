#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/maths/LineSegment.h"

namespace Shoalcore {

// How GetMerged pairs the points of two curves. Fast: one by one; throws if their numbers differ. Precise: first splits
// pieces so that both curves have anchors at the same t. Auto: Fast if the numbers of points agree, else Precise.
// SpecialSideView: Precise, but a fish's snout stays at the origin.
enum class MergeHint { Auto, Fast, Precise, SpecialSideView };

// One cubic piece of a Bezier, with precomputed values for finding crossings.
struct BezierSegment {
    std::array<platform::Vector2, 4> coefficients; // of t³, t², t and 1
    platform::Vector2 minPosition, maxPosition;    // bounding box, 0.001 larger on each side
    float length = 0;                              // approximate
    std::array<platform::Vector2, 3> derivative;   // of t², t and 1
    platform::Vector2 pointA, pointB;

    platform::Vector2 Point(float t) const;      // `t` is clamped to 0 to 1
    platform::Vector2 Derivative(float t) const; // `t` isn't clamped
};

// A curve of cubic pieces in the plane. Its points are anchor, handle, handle, anchor, handle and so on. A position t
// goes from 0 to 1 along the whole curve, and each piece takes a part of it in proportion to its length.
class Bezier {
public:
    Bezier() = default;
    explicit Bezier(std::vector<platform::Vector2> points);
    // Creates a smooth curve through these anchors. `corners` are the indices of anchors that may be corners.
    static Bezier Through(std::span<const platform::Vector2> anchors, std::span<const int> corners = {},
                          bool closed = false);

    bool IsEmpty() const { return segments_.empty(); }
    const std::vector<platform::Vector2>& points() const { return points_; }
    void SetPoints(std::vector<platform::Vector2> points);
    const std::vector<BezierSegment>& segments() const { return segments_; }
    Bezier Copy(platform::Vector2 offset, platform::Vector2 scale) const; // offset + scale · point

    platform::Vector2 firstPoint() const { return points_.empty() ? platform::Vector2() : points_.front(); }
    platform::Vector2 lastPoint() const { return points_.empty() ? platform::Vector2() : points_.back(); }
    platform::Vector2 minPosition() const { return minPosition_; }
    platform::Vector2 maxPosition() const { return maxPosition_; }
    platform::Vector2 dimension() const { return maxPosition_ - minPosition_; }
    float lengthApproximation() const { return length_; }
    // The points with the smallest and the largest x and y.
    platform::Vector2 minXPosition() const { return minX_; }
    platform::Vector2 maxXPosition() const { return maxX_; }
    platform::Vector2 minYPosition() const { return minY_; }
    platform::Vector2 maxYPosition() const { return maxY_; }
    bool IsClockwise() const;

    platform::Vector2 GetBezierPointAtPosition(float t) const;
    // The direction of the curve, not normalised.
    platform::Vector2 GetBezierDerivatePointAtPosition(float t) const;
    float GetBezierPointXAtPosition(float t) const { return GetBezierPointAtPosition(platform::Clamp01(t)).x; }
    float GetBezierPointYAtPosition(float t) const { return GetBezierPointAtPosition(platform::Clamp01(t)).y; }
    float GetClosestTOnBezier(platform::Vector2 point) const;

    // Crossings with the vertical line at `x` or the horizontal line at `y`. The functions with `found` replace its
    // content; reuse it to save allocations.
    std::vector<platform::Vector2> GetIntersectionsX(float x) const;
    std::vector<platform::Vector2> GetIntersectionsY(float y) const;
    std::vector<float> GetTOfIntersectionsX(float x) const; // may be slightly below 0 or above 1
    std::vector<float> GetTOfIntersectionsY(float y) const;
    void GetIntersectionsX(float x, std::vector<platform::Vector2>& found) const;
    void GetIntersectionsY(float y, std::vector<platform::Vector2>& found) const;
    void GetTOfIntersectionsX(float x, std::vector<float>& found) const;
    void GetTOfIntersectionsY(float y, std::vector<float>& found) const;
    std::optional<float> GetFirstTOfIntersectionsY(float y) const;
    // Crossings with the segment between two points. Some may lie up to 0.5 % of its length beyond its ends.
    std::vector<platform::Vector2> GetIntersectionWithLine(platform::Vector2 start, platform::Vector2 end) const;
    std::vector<platform::Vector2> GetIntersectionWithLine(const LineSegment& line) const {
        return GetIntersectionWithLine(line.pointA, line.pointB);
    }

    // Split a piece in two and return whether they did. Without `forceSplit` they don't split where a piece already
    // ends. SplitAtT takes a position on the whole curve, SplitSegmentAtT one on the given piece.
    bool SplitAtT(float t, bool forceSplit);
    bool SplitSegmentAtT(int segmentsIdx, float t, bool forceSplit);
    // Moves the handles so that the curve has no corners at its inner anchors.
    void MakeSmooth();
    void Refine(float maxDistance); // splits pieces until none is longer
    static Bezier GetPartialBezier(const Bezier& bezier, float startT, float endT);

    // Blends two curves: `factor` 0 gives the first, 1 the second. If one is empty, returns the other.
    static Bezier GetMerged(const Bezier& a, const Bezier& b, float factor, MergeHint hint = MergeHint::Auto);

    friend bool operator==(const Bezier& a, const Bezier& b) { return a.points_ == b.points_; }

private:
    void Refresh();

    std::vector<platform::Vector2> points_;
    std::vector<BezierSegment> segments_;
    platform::Vector2 minPosition_, maxPosition_, minX_, maxX_, minY_, maxY_;
    float length_ = 0;
};

} // namespace Shoalcore

// In a file a curve is the list of its points, or {"through": [anchors], "corners": [their indices], "closed": true}.
template <>
struct platform::FieldKind<Shoalcore::Bezier> {
    static void Read(const Json& json, Shoalcore::Bezier& value, FieldReader& reader);
    static Json Write(const Shoalcore::Bezier& value, const Shoalcore::Bezier&);
};
