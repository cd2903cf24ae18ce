/*
 * Collects stateless calculations for angles, movement over time, hit tests, meshes and outlines.
 * Angles in radians start at +y and grow towards -x, a convention that GetAngle and GetDirection
 * share. Hit tests return an empty optional for a miss, so callers must check before using the
 * point. The mesh functions work on indices into the caller's positions and look at x and y only.
 */
#include "engine/maths/ShcHelper.h"

#include "engine/maths/Bezier.h"
#include "platform/maths/Exact.h"

namespace Shoalcore::ShcHelper {

using platform::Quaternion;
using platform::Ray;
using platform::Vector2;
using platform::Vector3;

float Clamp0360(float eulerAngles) {
    // Subtracts whole turns, so -30 becomes 330 and 720 becomes 0. The clamp catches rounding
    // errors at the ends.
    return platform::Clamp(eulerAngles - std::floor(eulerAngles / 360) * 360, 0.0f, 360.0f);
}

float NormalizeAngle(float angle) { return angle < 0 ? angle + Pi2 : angle > Pi2 ? angle - Pi2 : angle; }

float NormalizeAngleBetweenMinus180AndPlus180Degrees(float angle) {
    return angle < -180 ? angle + 360 : angle > 180 ? angle - 360 : angle;
}

float GetAngle(Vector2 sourcePoint, Vector2 targetPoint) {
    const Vector2 d = (targetPoint - sourcePoint).Normalized();
    // The arc cosine covers only half a turn, so directions towards +x are mirrored: for (1, 0) it
    // gives π/2, and the result is 3π/2.
    const float a = static_cast<float>(platform::Acos(d.y));
    return d.x > 0 ? Pi2 - a : a;
}

Vector2 GetDirection(float angle) {
    return {static_cast<float>(-platform::Sin(angle)), static_cast<float>(platform::Cos(angle))};
}

float RoundFloat(float f, int decimals) {
    const double scale = platform::Pow(10, decimals);
    // A half goes to the even digit: 0.125 with two decimals becomes 12.5, then 12, then 0.12.
    return static_cast<float>(platform::Round(static_cast<double>(f) * scale) / scale);
}

// The share left after a step is (1 - l)^dt, and these shares multiply, so the frame rate does not
// matter. With l = 0.75, two steps of 0.5 leave half each, a quarter in all. `l` must not exceed
// 1, as a fractional power of a negative number is NaN.
float LerpDT(float a, float b, float l, float dt) { return platform::LerpUnclamped(a, b, 1 - std::pow(1 - l, dt)); }

Vector2 LerpDT(Vector2 a, Vector2 b, float l, float dt) { return LerpUnclamped(a, b, 1 - std::pow(1 - l, dt)); }

Vector3 GetAccelerationToReachPoint(Vector3 pNew, Vector3 pOld, Vector3 curVelocity, float step) {
    // For a distance of 3, a velocity of 2 and a step of 0.5, this is (3 - 1) / 0.5 = 4, which
    // raises the velocity to the 6 needed. `step` must not be 0.
    return (pNew - pOld - curVelocity * step) / step;
}

Vector3 ComputeTorque(Quaternion rotNew, Quaternion rotOld, float step) {
    float degrees;
    Vector3 axis;
    (rotNew * rotOld.Inverse()).ToAngleAxis(degrees, axis);
    return axis.Normalized() * (degrees * platform::ToRadians / step);
}

bool IsPointInTriangle(Vector2 pt, Vector2 v1, Vector2 v2, Vector2 v3) {
    const auto behind = [pt](Vector2 a, Vector2 b) { return Cross(pt - b, a - b) < 0; };
    // Inside means on the same side of all three edges, so the corners may run either way round. A
    // point on an edge counts as inside for one of the two orientations only.
    return behind(v1, v2) == behind(v2, v3) && behind(v2, v3) == behind(v3, v1);
}

bool IsLeft(Vector2 lineA, Vector2 lineB, Vector2 p) { return Cross(lineB - lineA, p - lineA) > 0; }

bool HasLineIntersection(Vector2 a, Vector2 b, Vector2 c, Vector2 d) {
    return LineSegment(a, b).GetIntersection(c, d).has_value();
}

std::optional<CircleHits> FindUnitCircleIntersections(Vector2 rayOrigin, Vector2 direction) {
    const float a = Dot(direction, direction), b = 2 * Dot(rayOrigin, direction);
    const float inner = b * b - 4 * a * (Dot(rayOrigin, rayOrigin) - 1);
    // The negated comparison also rejects NaN. A direction of length 0 would divide by zero below.
    if (!(inner >= 0) || a == 0) return {};
    const float root = std::sqrt(inner);
    return CircleHits{rayOrigin + direction * ((-b - root) / (2 * a)), rayOrigin + direction * ((root - b) / (2 * a))};
}

float DistanceToLine(const Ray& ray, Vector3 point) { return Cross(ray.Direction, point - ray.Origin).Length(); }

float GetClosestPointOnRay(const Ray& ray, const Ray& other) {
    // `c` is the cosine of the angle between the rays and `b` minus its squared sine, so rays less
    // than about 1.8 degrees apart count as parallel. The result is negative if the nearest point
    // lies behind the origin.
    const float c = Dot(ray.Direction, other.Direction), b = c * c - 1;
    if (std::fabs(b) < epsilon) return 0; // parallel
    const Vector3 between = ray.Origin - other.Origin;
    return (Dot(between, ray.Direction) - c * Dot(between, other.Direction)) / b;
}

Vector3 GetClosestPointOnLine(Vector3 a, Vector3 b, Vector3 p) {
    // This is the squared length, which turns the dot product below into a share of the segment. A
    // segment without length returns `a`.
    const float length = (b - a).SqrLength();
    return length > 0 ? a + (b - a) * platform::Clamp01(Dot(p - a, b - a) / length) : a;
}

std::optional<Vector3> RaySphereIntersection(const Ray& ray, Vector3 center, float radius) {
    const Vector3 m = ray.Origin - center;
    const float b = Dot(m, ray.Direction);
    if (b > 0 || m.SqrLength() < radius * radius) return {};
    // The point of the line nearest to the centre, relative to the centre. From there the surface
    // is half a chord away: with radius 5 and distance 3, that is 4 back along the ray.
    const Vector3 nearest = m - ray.Direction * b;
    const float rest = radius * radius - nearest.SqrLength();
    if (rest < 0) return {};
    return nearest - ray.Direction * std::sqrt(rest) + center;
}

std::optional<Vector3> RayIntersectsCylinder(Vector3 rayOrigin, Vector3 rayDirection, float radius, float height) {
    const Vector2 o{rayOrigin.x, rayOrigin.z}, d{rayDirection.x, rayDirection.z};
    std::optional<float> nearest;
    // Keeps the smallest `t` that is not behind the start. A ray that starts inside therefore
    // reports where it leaves.
    const auto take = [&](float t, bool hits) {
        if (hits && t >= 0 && (!nearest || t < *nearest)) nearest = t;
    };
    // Solves for the side as a circle in the xz plane. A vertical ray has a = 0 and can only hit
    // the caps.
    const float a = d.SqrLength(), b = 2 * Dot(o, d), inner = b * b - 4 * a * (o.SqrLength() - radius * radius);
    if (inner >= 0 && a > 0)
        for (const float root : {-std::sqrt(inner), std::sqrt(inner)}) {
            const float t = (root - b) / (2 * a);
            take(t, std::fabs(rayOrigin.y + rayDirection.y * t) <= height / 2);
        }
    if (rayDirection.y != 0)
        for (const float cap : {-height / 2, height / 2}) {
            const float t = (cap - rayOrigin.y) / rayDirection.y;
            take(t, (o + d * t).SqrLength() <= radius * radius);
        }
    if (!nearest) return {};
    return rayOrigin + rayDirection * *nearest;
}

float ApproxCircumference(float width, float heightOrLength) {
    return 2.2f * std::sqrt(heightOrLength / 2 * (heightOrLength / 2) + width * width);
}

platform::Vector4 GetAnyTangent(Vector3 normal) {
    // A normal along one of the two axes makes that product vanish, so the longer one is taken.
    // The normal itself must not be zero.
    const Vector3 first = Cross(normal, Vector3(0, 1, 0)), second = Cross(normal, Vector3(-1, 0, 0));
    const Vector3 longer = first.SqrLength() > second.SqrLength() ? first : second;
    return platform::Vector4(longer / longer.Length(), 1);
}

void FillTrianglesXY(std::span<const int> left, std::span<const int> right, std::span<const Vector3> positions,
                     const AddTriangle& add) {
    if (left.empty() || right.empty()) return;
    const auto at = [positions](int vertex) { return positions[static_cast<size_t>(vertex)].XY(); };
    size_t li = 0, ri = 0;
    const auto stepLeft = [&] { add(left[li], right[ri], left[li + 1]), ++li; };
    const auto stepRight = [&] { add(left[li], right[ri], right[ri + 1]), ++ri; };
    while (li + 1 < left.size() && ri + 1 < right.size()) {
        const Vector2 l = at(left[li]), r = at(right[ri]), nl = at(left[li + 1]), nr = at(right[ri + 1]);
        // Each step adds one triangle and moves on in one row. Stepping right cuts the quad l, r,
        // nr, nl from l to nr. That is needed if the quad is dented at l or nr, and gives better
        // shaped triangles if the angles there exceed 180 degrees together. Once one row ends, the
        // rest of the other fans out from its last vertex.
        if (IsPointInTriangle(l, r, nr, nl) || IsPointInTriangle(nr, l, r, nl) ||
            Angle(nl - nr, r - nr) + Angle(r - l, nl - l) > 180)
            stepRight();
        else
            stepLeft();
    }
    while (li + 1 < left.size()) stepLeft();
    while (ri + 1 < right.size()) stepRight();
}

void CalcWForPerspectiveProjection(std::span<const Vector3> vertices, std::span<Vector3> uvw, int a, int b, int c,
                                   int d) {
    const auto at = [vertices](int i) { return vertices[static_cast<size_t>(i)].XY(); };
    const Vector2 center =
        LineSegment(at(a), at(c)).GetIntersection(at(b), at(d)).value_or((at(a) + at(b) + at(c) + at(d)) * 0.25f);
    // Never 0, as flat quads would else lead to a division by zero.
    const auto far = [&](int i) { return platform::Max(Distance(at(i), center), 0.0001f); };
    const auto set = [&](int i, int opposite) {
        // With distances of 3 and 1 from the crossing of the diagonals, the corners get 4 / 1 = 4
        // and 4 / 3. In a parallelogram, every corner gets 2.
        uvw[static_cast<size_t>(i)].z = (far(i) + far(opposite)) / far(opposite);
    };
    set(a, c), set(c, a), set(b, d), set(d, b);
}

Extent GetMinMaxY(const Bezier& bezier, float xPosition) {
    const std::vector<Vector2> found = bezier.GetIntersectionsX(xPosition);
    if (found.empty()) return {bezier.minPosition().y, bezier.maxPosition().y};
    const float first = found[0].y;
    // For crossings at 2, 2.05 and 5, the second is skipped and the extent is 2 to 5. A single
    // crossing is both minimum and maximum.
    size_t i = found.size() > 1 ? 1 : 0;
    while (i + 1 < found.size() && std::fabs(found[i].y - first) < 0.1f) ++i; // two pieces may report the same crossing
    return {platform::Min(first, found[i].y), platform::Max(first, found[i].y)};
}

float GetRelativeY(const Bezier& bezier, Vector2 point) {
    const Extent extent = GetMinMaxY(bezier, point.x);
    // An extent without height would divide by zero, so the point counts as halfway up.
    if (platform::NearlyEqual(extent.max, extent.min)) return 0.5f;
    return (point.y - extent.min) / (extent.max - extent.min);
}

} // namespace Shoalcore::ShcHelper
