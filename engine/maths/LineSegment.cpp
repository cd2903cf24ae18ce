/*
 * Answers geometric questions about a straight segment in the plane: the nearest point, and where
 * it meets a vertical line, a horizontal line or another segment. A query without an answer
 * returns an empty optional. The queries for x and y measure from the end with the smaller
 * coordinate, so swapping A and B doesn't change the result on a slanted segment.
 */
#include "engine/maths/LineSegment.h"

#include "engine/maths/ShcHelper.h"

namespace Shoalcore {

using platform::NearlyEqual;
using platform::Vector2;

LineSegment LineSegment::GetMerged(const LineSegment& a, const LineSegment& b, float factor) {
    return {Lerp(a.pointA, b.pointA, factor), Lerp(a.pointB, b.pointB, factor)};
}

void LineSegment::Describe(platform::Fields<LineSegment>& f) {
    f("pointA", &LineSegment::pointA);
    f("pointB", &LineSegment::pointB);
}

LineSegment::Closest LineSegment::GetClosestPoint(Vector2 p) const {
    // A segment without length gets t = 0 and so A. From (0, 0) to (10, 0), the point (15, 3)
    // gives t = 1.5 and the end B.
    const float length = lengthSquared(), t = length > 0 ? Dot(p - pointA, ab()) / length : 0;
    return {t < 0 ? pointA : t > 1 ? pointB : pointA + ab() * t, t};
}

std::optional<float> LineSegment::GetTOfIntersectionX(float x) const {
    const float low = minPosition().x, high = maxPosition().x;
    // Comes before the range check, so that an x just outside an end still counts as that end.
    if (NearlyEqual(x, low)) return 0.0f;
    if (NearlyEqual(x, high)) return 1.0f;
    if (!(x >= low && x <= high) || NearlyEqual(high - low, 0)) return {};
    return (x - low) / (high - low);
}

std::optional<Vector2> LineSegment::GetIntersectionX(float x) const {
    const std::optional<float> t = GetTOfIntersectionX(x);
    if (!t) return {};
    return *t == 1 ? maxPointInX() : Lerp(minPointInX(), maxPointInX(), *t);
}

std::optional<Vector2> LineSegment::GetIntersectionY(float y) const {
    const float low = minPosition().y, high = maxPosition().y;
    if (!(y > low && y < high) || NearlyEqual(high - low, 0)) return {};
    return Lerp(minPointInY(), maxPointInY(), (y - low) / (high - low));
}

std::optional<Vector2> LineSegment::GetIntersection(Vector2 c, Vector2 d) const {
    const Vector2 r = d - c, q = c - pointA;
    const float den = Cross(r, ab()), t = Cross(r, q), u = Cross(ab(), q);
    // Parallel segments give none, even if they overlap.
    if (NearlyEqual(den, 0)) return {};
    const bool crossing = den > 0 ? t >= 0 && t <= den && u >= 0 && u <= den
                                  : t < 0 && t > den && u < 0 && u > den; // ends only count if `den` > 0
    if (!crossing) return {};
    // `t` / `den` is the position on this segment and `u` / `den` the one from c to d. The check
    // above compares without dividing.
    return c + r * (u / den);
}

} // namespace Shoalcore
