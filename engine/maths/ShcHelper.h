#pragma once

#include <functional>
#include <optional>
#include <span>

#include "platform/maths/Geometry.h"
#include "platform/maths/Quaternion.h"

namespace Shoalcore {

class Bezier;

namespace ShcHelper {

inline constexpr float epsilon = 0.001f;
inline constexpr float Pi2 = 6.2831855f, PiHalf = 1.5707964f, PiQuarter = 0.7853982f, Pi3half = 4.712389f;

// Brings an angle in degrees into the range from 0 to 360. Only a test calls it so far.
float Clamp0360(float eulerAngles);
float NormalizeAngle(float angle); // radians; adds or subtracts at most one turn
// `angle` is in degrees. Adds or subtracts at most one turn.
float NormalizeAngleBetweenMinus180AndPlus180Degrees(float angle);
// Returns the direction from the source to the target in radians: 0 for +y, π/2 for -x.
float GetAngle(platform::Vector2 sourcePoint, platform::Vector2 targetPoint);
platform::Vector2 GetDirection(float angle); // the unit vector for an angle of GetAngle
float RoundFloat(float f, int decimals);     // halves to the even digit

inline bool IsClose(float a, float b) { return std::fabs(a - b) < epsilon; }
inline bool IsClose(platform::Vector2 a, platform::Vector2 b) { return IsClose(a.x, b.x) && IsClose(a.y, b.y); }
// Compares with a relative tolerance, unlike IsClose.
inline bool Approximately(platform::Vector2 a, platform::Vector2 b) {
    return platform::NearlyEqual(a.x, b.x) && platform::NearlyEqual(a.y, b.y);
}

// Interpolates from a to b over time: covers the share `l` of the distance per second, for steps `dt` of any length.
float LerpDT(float a, float b, float l, float dt);
platform::Vector2 LerpDT(platform::Vector2 a, platform::Vector2 b, float l, float dt);

// Returns the change of velocity that takes a body from `pOld` to `pNew` within one step of `step` seconds. Used as an
// acceleration, it moves the body there gradually.
platform::Vector3 GetAccelerationToReachPoint(platform::Vector3 pNew, platform::Vector3 pOld,
                                              platform::Vector3 curVelocity, float step);
// Returns the angular velocity that turns `rotOld` into `rotNew` within `step` seconds.
platform::Vector3 ComputeTorque(platform::Quaternion rotNew, platform::Quaternion rotOld, float step);

bool IsPointInTriangle(platform::Vector2 pt, platform::Vector2 v1, platform::Vector2 v2, platform::Vector2 v3);
bool IsLeft(platform::Vector2 lineA, platform::Vector2 lineB, platform::Vector2 p);
bool HasLineIntersection(platform::Vector2 a, platform::Vector2 b, platform::Vector2 c, platform::Vector2 d);
inline bool IsInsideAABB(platform::Vector2 min, platform::Vector2 max, platform::Vector2 p) {
    return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
}
// Both points in which an infinite line crosses the circle of radius 1 around the origin, in the order of `direction`.
struct CircleHits {
    platform::Vector2 first, second;
};
// Only a test calls this function so far.
std::optional<CircleHits> FindUnitCircleIntersections(platform::Vector2 rayOrigin, platform::Vector2 direction);

// Geometry in space. The directions of rays must have length 1.
float DistanceToLine(const platform::Ray& ray, platform::Vector3 point); // to the infinite line
// Returns the distance along `ray` to the point nearest to the infinite line of `other`; 0 if they are parallel.
float GetClosestPointOnRay(const platform::Ray& ray, const platform::Ray& other);
// Returns the point of the segment ab that is nearest to p. Only a test calls it so far.
platform::Vector3 GetClosestPointOnLine(platform::Vector3 a, platform::Vector3 b, platform::Vector3 p);
std::optional<platform::Vector3> RaySphereIntersection(const platform::Ray& ray, platform::Vector3 center,
                                                       float radius); // none if the ray starts inside
// Returns the first hit on a vertical cylinder around the origin, its caps included.
std::optional<platform::Vector3> RayIntersectsCylinder(platform::Vector3 rayOrigin, platform::Vector3 rayDirection,
                                                       float radius, float height);
// Half the circumference of an ellipse, which is the way over a fish's side from back to belly. `width` is half the
// ellipse's width, `heightOrLength` its whole height.
float ApproxCircumference(float width, float heightOrLength);
platform::Vector4 GetAnyTangent(platform::Vector3 normal);

// Meshes. Vertices are given by their indices in the positions.
using AddTriangle = std::function<void(int, int, int)>;
// Adds the triangles between two rows of vertices that run in the same direction.
void FillTrianglesXY(std::span<const int> left, std::span<const int> right,
                     std::span<const platform::Vector3> positions, const AddTriangle& add);
// Sets the z of `uvw` for the corners of a quad, given in their order around it, for a texture lookup with perspective
// division: without it the texture would have a kink along the diagonal.
void CalcWForPerspectiveProjection(std::span<const platform::Vector3> vertices, std::span<platform::Vector3> uvw, int a,
                                   int b, int c, int d);

// The lower and upper y at which an outline crosses the vertical line at `xPosition`; only the first two crossings
// count. If there is none, the lowest and highest y of the whole outline.
struct Extent {
    float min = 0, max = 0;
};
Extent GetMinMaxY(const Bezier& bezier, float xPosition);
float GetRelativeY(const Bezier& bezier, platform::Vector2 point); // 0 at GetMinMaxY's min, 1 at its max; not clamped

} // namespace ShcHelper
} // namespace Shoalcore
