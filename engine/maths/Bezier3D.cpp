/*
 * Builds and queries a chain of cubic Bézier pieces in space. The point list is the source of
 * truth: Refresh derives the pieces, the bounds and the length from it, and has to run after each
 * change to the points. Queries along the whole curve first let curves::PlaceOf turn a position
 * into a piece and a position within it, then evaluate that piece. Splitting and merging are
 * shared with the 2D curve through the templates in curves, and only the points are read from and
 * written to JSON.
 */
#include "engine/maths/Bezier3D.h"

#include "engine/maths/CurveParts.h"
#include "engine/maths/SeededRandom.h"
#include "platform/maths/Exact.h"
#include "platform/maths/Quaternion.h"

namespace Shoalcore {

using platform::Vector2;
using platform::Vector3;

namespace {

// Reads four points from `p` on, so the caller must guarantee that p[3] exists.
BezierSegment3D MakeSegment(const Vector3* p) {
    BezierSegment3D s;
    s.points = {p[0], p[1], p[2], p[3]};
    s.coefficients = {-p[0] + p[1] * 3 - p[2] * 3 + p[3], p[0] * 3 - p[1] * 6 + p[2] * 3, p[1] * 3 - p[0] * 3, p[0]};
    // The mean of the straight distance between the anchors and the path through the handles. The
    // true length lies between these two.
    s.length = 0.5f * (Distance(p[0], p[1]) + Distance(p[1], p[2]) + Distance(p[2], p[3]) + Distance(p[0], p[3]));
    s.minPosition = platform::Min(p[0], p[3]);
    s.maxPosition = platform::Max(p[0], p[3]);
    s.minXPosition = p[3].x < p[0].x ? p[3] : p[0];
    // Along each axis the extremes are at the anchors or where the derivative is 0. With x = 0, 4,
    // 4, 0 the derivative has a = 0, b = -24 and c = 12, which gives t = 0.5 and x = 3, so the box
    // ends near 3 and not at the handles' 4.
    for (int axis = 0; axis < 3; ++axis) {
        const float a = 3 * (-p[0][axis] + 3 * p[1][axis] - 3 * p[2][axis] + p[3][axis]);
        const float b = 6 * (p[0][axis] - 2 * p[1][axis] + p[2][axis]), c = 3 * (p[1][axis] - p[0][axis]);
        for (const float t : curves::TurningPoints(a, b, c)) {
            // Written as a negation so that NaN is skipped as well.
            if (!(t > 0 && t < 1)) continue;
            const float value = s.Point(t)[axis];
            if (axis == 0 && value < s.minXPosition.x) s.minXPosition = s.Point(t);
            s.minPosition[axis] = platform::Min(s.minPosition[axis], value);
            s.maxPosition[axis] = platform::Max(s.maxPosition[axis], value);
        }
    }
    s.minPosition -= Vector3(0.001f, 0.001f, 0.001f);
    s.maxPosition += Vector3(0.001f, 0.001f, 0.001f);
    return s;
}

} // namespace

Vector3 BezierSegment3D::Point(float t) const {
    // Returns the stored anchors themselves, so that neighbouring pieces meet without a rounding
    // gap.
    if (t <= 0) return points[0];
    if (t >= 1) return points[3];
    const auto& c = coefficients;
    return c[0] * (t * t * t) + c[1] * (t * t) + c[2] * t + c[3];
}

Vector3 BezierSegment3D::Derivative(float t) const {
    const float s = 1 - t;
    return (points[1] - points[0]) * (3 * s * s) + (points[2] - points[1]) * (6 * s * t) +
           (points[3] - points[2]) * (3 * t * t);
}

Bezier3D::Bezier3D(std::vector<Vector3> points) { SetPoints(std::move(points)); }

// The points lie at even steps along the straight line, pushed aside by a random angle. With steps
// = 1 there are 7 points, a sixth of the distance apart. Point 4 mirrors point 2 at anchor 3, so
// the curve passes the anchor without a kink. The angles are drawn in point order, so a change to
// the number or order of the draws changes the curve that a seed gives.
Bezier3D Bezier3D::GetRandom(Vector3 from, Vector3 to, float distortAmount, SeededRandom& random, int steps) {
    std::vector<Vector3> points(static_cast<size_t>(3 * steps + 4));
    const float distance = Distance(from, to), spacing = distance / static_cast<float>(3 * steps + 3);
    const Vector3 direction = distance > 0 ? (to - from) / distance : Vector3();
    const platform::Quaternion rotation = platform::FromTo(platform::AxisY, direction);
    points.front() = from;
    points.back() = to;
    for (size_t k = 1; k + 1 < points.size(); ++k) {
        if (k >= 4 && (k - 4) % 3 == 0) { // mirrors the handle before the anchor
            points[k] = points[k - 1] * 2 - points[k - 2];
            continue;
        }
        const double angle = random.Next(0, 360) * 0.017453292519943295;
        // Lies in the plane across the y axis. `rotation` turns that axis into `direction`, so the
        // offset ends up at a right angle to the line.
        const Vector3 aside{static_cast<float>(platform::Sin(angle)), 0, static_cast<float>(platform::Cos(angle))};
        points[k] = from + direction * spacing * static_cast<float>(k) + rotation * aside * distortAmount;
    }
    return Bezier3D(std::move(points));
}

void Bezier3D::SetPoints(std::vector<Vector3> points) {
    points_ = std::move(points);
    Refresh();
}

void Bezier3D::Refresh() {
    // Neighbouring pieces share an anchor, so 7 points make 2 pieces. The check for empty keeps
    // the unsigned subtraction from wrapping around.
    const size_t count = points_.empty() ? 0 : (points_.size() - 1) / 3;
    segments_.resize(count);
    length_ = 0;
    for (size_t k = 0; k < count; ++k) {
        const BezierSegment3D& s = segments_[k] = MakeSegment(&points_[3 * k]);
        minPosition_ = k == 0 ? s.minPosition : Min(minPosition_, s.minPosition);
        maxPosition_ = k == 0 ? s.maxPosition : Max(maxPosition_, s.maxPosition);
        if (k == 0 || s.minXPosition.x < minX_.x) minX_ = s.minXPosition;
        length_ += s.length;
    }
}

Vector3 Bezier3D::GetBezierPointAtPosition(float t) const {
    if (IsEmpty()) return {};
    // Positions are shares of the approximate length. With pieces of length 10 and 30, t = 0.5 is
    // 20 along the curve, which is a third of the way into the second piece.
    const curves::Place place = curves::PlaceOf(segments_, length_, t);
    return segments_[static_cast<size_t>(place.segment)].Point(place.t);
}

Vector3 Bezier3D::GetBezierDerivatePointAtPosition(float t) const {
    if (IsEmpty()) return {};
    const curves::Place place = curves::PlaceOf(segments_, length_, t);
    return segments_[static_cast<size_t>(place.segment)].Derivative(place.t);
}

Vector3 Bezier3D::GetNormalAtPosition(float t) const {
    const Vector3 d = GetBezierDerivatePointAtPosition(t);
    // The direction turned by 90 degrees in the xz plane, so this normal is level. Without a z
    // part the normal is taken in the xy plane instead, with the sign chosen so that its x isn't
    // negative.
    if (!ShcHelper::IsClose(d.z, 0)) return Vector3(-d.z, 0, d.x).Normalized();
    return (d.y > 0 ? Vector3(d.y, -d.x, 0) : Vector3(-d.y, d.x, 0)).Normalized();
}

bool Bezier3D::SplitAtT(float t, bool forceSplit) { return curves::SplitAtT(*this, t, forceSplit); }

bool Bezier3D::SplitSegmentAtT(int segmentsIdx, float t, bool forceSplit) {
    // A cut at an end would only add a piece without length, so it has to be forced. Merging does
    // that to give both curves the same number of points.
    if (!forceSplit && (ShcHelper::IsClose(t, 0) || ShcHelper::IsClose(t, 1))) return false;
    curves::SplitPoints(points_, segmentsIdx, t);
    Refresh();
    return true;
}

Bezier3D Bezier3D::GetMerged(const Bezier3D& a, const Bezier3D& b, float factor, MergeHint hint) {
    return curves::Merged(a, b, factor, hint);
}

Bezier Bezier3D::ProjectInto2D(Vector2 offset, float yLength) const {
    const Vector3 size = dimension();
    const int axis = size.y > size.z ? 1 : 2;
    // Only the height is scaled; x keeps its size. For a curve that measures 20 in y and 50 in z,
    // a `yLength` of 10 picks z and scales it by 0.2.
    const float scale = size[axis] > 0 ? yLength / size[axis] : 0;
    std::vector<Vector2> points;
    for (const Vector3& p : points_) points.push_back(Vector2(p.x, p[axis] * scale) + offset);
    return Bezier(std::move(points));
}

} // namespace Shoalcore

namespace platform {

using Shoalcore::Bezier3D;

void FieldKind<Bezier3D>::Read(const Json& json, Bezier3D& value, FieldReader& reader) {
    std::vector<Vector3> points;
    FieldKind<std::vector<Vector3>>::Read(json, points, reader);
    // Accepts 1, 4, 7 and so on, and also an empty list, which stands for an empty curve.
    if (points.size() % 3 != 1 && !points.empty())
        reader.Fail("must have an anchor at both ends and two handles between anchors");
    value.SetPoints(std::move(points));
}

Json FieldKind<Bezier3D>::Write(const Bezier3D& value, const Bezier3D&) {
    return FieldKind<std::vector<Vector3>>::Write(value.points(), {});
}

} // namespace platform
