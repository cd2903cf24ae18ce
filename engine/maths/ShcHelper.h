#pragma once

#include <functional>
#include <optional>
#include <span>

#include "platform/maths/Geometry.h"
#include "platform/maths/Quaternion.h"

namespace Shoalcore {

class Bezier;

// The small geometry that the fish engine's packages share.
namespace ShcHelper {

inline constexpr float epsilon = 0.001f;
inline constexpr float Pi2 = 6.2831855f, PiHalf = 1.5707964f, PiQuarter = 0.7853982f, Pi3half = 4.712389f;

// Angles.
float NormalizeAngle(float angle); // radians; one turn at most
// One turn at most. Nothing in the game uses it so far.
float NormalizeAngleBetweenMinus180AndPlus180Degrees(float angle);
// Radians in [0, 2π), from +y towards -x; π/2 for equal points.
float GetAngle(platform::Vector2 sourcePoint, platform::Vector2 targetPoint);
platform::Vector2 GetDirection(float angle); // the way back from it
float RoundFloat(float f, int decimals);     // halves to even

// Comparisons.
inline bool IsClose(float a, float b) { return std::fabs(a - b) < epsilon; }
inline bool IsClose(platform::Vector2 a, platform::Vector2 b) { return IsClose(a.x, b.x) && IsClose(a.y, b.y); }
// For Bezier3.
inline bool Approximately(platform::Vector2 a, platform::Vector2 b) {
    return platform::NearlyEqual(a.x, b.x) && platform::NearlyEqual(a.y, b.y);
}

// Goes the share l of the way within a time of 1, however it is cut into steps.
float LerpDT(float a, float b, float l, float dt);
platform::Vector2 LerpDT(platform::Vector2 a, platform::Vector2 b, float l, float dt);

// Physics, for steps of that many seconds.
platform::Vector3 GetAccelerationToReachPoint(platform::Vector3 pNew, platform::Vector3 pOld,
                                              platform::Vector3 curVelocity, float step);
// Nothing in the game uses it so far.
platform::Vector3 ComputeTorque(platform::Quaternion rotNew, platform::Quaternion rotOld, float step);

// In the plane.
bool IsPointInTriangle(platform::Vector2 pt, platform::Vector2 v1, platform::Vector2 v2, platform::Vector2 v3);
bool IsLeft(platform::Vector2 lineA, platform::Vector2 lineB, platform::Vector2 p);
// End points count from one side only.
bool HasLineIntersection(platform::Vector2 a, platform::Vector2 b, platform::Vector2 c, platform::Vector2 d);
inline bool IsInsideAABB(platform::Vector2 min, platform::Vector2 max, platform::Vector2 p) {
    return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
}

// In space.
float DistanceToLine(const platform::Ray& ray, platform::Vector3 point);          // the line goes on behind the origin
float GetClosestPointOnRay(const platform::Ray& ray, const platform::Ray& other); // distance along the first
std::optional<platform::Vector3> RaySphereIntersection(const platform::Ray& ray, platform::Vector3 center,
                                                       float radius); // none from inside
// An upright cylinder around the origin, with its caps.
std::optional<platform::Vector3> RayIntersectsCylinder(platform::Vector3 rayOrigin, platform::Vector3 rayDirection,
                                                       float radius, float height);
float ApproxCircumference(float width, float heightOrLength);
platform::Vector4 GetAnyTangent(platform::Vector3 normal);

// Meshes. Vertices are read from the positions by their indices.
using AddTriangle = std::function<void(int, int, int)>;
// Closes the gap between two rows of vertices that run the same way.
void FillTrianglesXY(std::span<const int> left, std::span<const int> right,
                     std::span<const platform::Vector3> positions, const AddTriangle& add);
// Sets the third coordinate of a quad's corners, given around it, so that its picture isn't bent at the diagonal.
void CalcWForPerspectiveProjection(std::span<const platform::Vector3> vertices, std::span<platform::Vector3> uvw, int a,
                                   int b, int c, int d);

// Outlines: how far one reaches up and down at an x; all of it where it isn't crossed.
struct Extent {
    float min = 0, max = 0;
};
Extent GetMinMaxY(const Bezier& bezier, float xPosition);
float GetRelativeY(const Bezier& bezier, platform::Vector2 point); // 0 at the smaller y, 1 at the larger; goes beyond

} // namespace ShcHelper
} // namespace Shoalcore
