#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/maths/LineSegment.h"

namespace Shoalcore {

enum class MergeHint { Auto, Fast, Precise, SpecialSideView };

// One cubic piece of a curve, with all that its crossings need.
struct BezierSegment {
    std::array<platform::Vector2, 4> coefficients; // of t³, t², t and 1
    platform::Vector2 minPosition, maxPosition;    // a little beyond the curve
    float length = 0;                              // about
    std::array<platform::Vector2, 3> derivative;   // of t², t and 1
    platform::Vector2 pointA, pointB;

    platform::Vector2 Point(float t) const;      // the ends beyond them
    platform::Vector2 Derivative(float t) const; // goes on beyond the ends
};

// A smooth line in the plane, the shape of every outline: anchor, handle, handle, anchor, handle ... Along it counts t
// from 0 to 1, shared out among the pieces by their lengths. A curve without points stands for none.
class Bezier {
public:
    Bezier() = default;
    explicit Bezier(std::vector<platform::Vector2> points);
    // Through these anchors. Handles lie a third of the way to the neighbour, along the line between both neighbours;
    // at corners, and at the ends of an open line, straight towards the neighbour.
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
    // The points furthest out on each side.
    platform::Vector2 minXPosition() const { return minX_; }
    platform::Vector2 maxXPosition() const { return maxX_; }
    platform::Vector2 minYPosition() const { return minY_; }
    platform::Vector2 maxYPosition() const { return maxY_; }
    bool IsClockwise() const;

    platform::Vector2 GetBezierPointAtPosition(float t) const;
    // By the parameter of the piece that holds t.
    platform::Vector2 GetBezierDerivatePointAtPosition(float t) const;
    float GetBezierPointXAtPosition(float t) const { return GetBezierPointAtPosition(platform::Clamp01(t)).x; }
    float GetBezierPointYAtPosition(float t) const { return GetBezierPointAtPosition(platform::Clamp01(t)).y; }
    float GetClosestTOnBezier(platform::Vector2 point) const;

    // Crossings with upright and level lines, piece by piece along the curve; none found, none in the list. The second
    // forms replace what the list holds, for callers who ask often.
    std::vector<platform::Vector2> GetIntersectionsX(float x) const;
    std::vector<platform::Vector2> GetIntersectionsY(float y) const;
    std::vector<float> GetTOfIntersectionsX(float x) const; // can lie up to 0.005 of a piece beyond the ends
    std::vector<float> GetTOfIntersectionsY(float y) const;
    void GetIntersectionsX(float x, std::vector<platform::Vector2>& found) const;
    void GetIntersectionsY(float y, std::vector<platform::Vector2>& found) const;
    void GetTOfIntersectionsX(float x, std::vector<float>& found) const;
    void GetTOfIntersectionsY(float y, std::vector<float>& found) const;
    std::optional<float> GetFirstTOfIntersectionsY(float y) const;
    std::vector<platform::Vector2> GetIntersectionWithLine(platform::Vector2 start, platform::Vector2 end) const;
    std::vector<platform::Vector2> GetIntersectionWithLine(const LineSegment& line) const {
        return GetIntersectionWithLine(line.pointA, line.pointB);
    }

    // True: a piece was split. Without force not at a place where one ends already.
    bool SplitAtT(float t, bool forceSplit);
    bool SplitSegmentAtT(int segmentsIdx, float t, bool forceSplit);
    void MakeSmooth();
    void Refine(float maxDistance); // splits pieces that are longer
    static Bezier GetPartialBezier(const Bezier& bezier, float startT, float endT);

    // Between two curves: the first at 0, the second at 1. If one is empty, the other.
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

// In a file a curve is the list of its points, or {"through": [anchors], "corners": [their numbers], "closed": true}.
template <>
struct platform::FieldKind<Shoalcore::Bezier> {
    static void Read(const Json& json, Shoalcore::Bezier& value, FieldReader& reader);
    static Json Write(const Shoalcore::Bezier& value, const Shoalcore::Bezier&);
};
