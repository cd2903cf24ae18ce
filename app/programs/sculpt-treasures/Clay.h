#pragma once

#include "platform/maths/Curves.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Quaternion.h"

#include <vector>

// Sculptures are defined by signed distance functions: these return how far a point is from the surface, negative
// inside. x points right, y up, z away from the viewer; the ground is at y = 0.
namespace sculpt {

using namespace platform;

enum class Stuff { Stone, Iron, Brass, Bronze, Gold, Wood, Dark, Glass, Jade, Pearl, Shell, Mantle, Paint, Skin, Sail };

// For a point: its distance from the sculpture's surface, and the nearest material.
struct Clay {
    float Away = 1e3f;
    Stuff Of = Stuff::Stone;
};

// Distances from basic shapes around the origin; a Stick goes from one point to another.
inline float Ball(Vector3 at, float radius) { return at.Length() - radius; }
inline float Egg(Vector3 at, Vector3 radii) { // an ellipsoid; the distance is approximate
    const float k = (at / radii).Length(), slope = (at / (radii * radii)).Length();
    return slope < 1e-6f ? -Min(radii.x, Min(radii.y, radii.z)) : k * (k - 1) / slope;
}
inline float Block(Vector3 at, Vector3 half, float round = 0.01f) {
    const Vector3 out(std::fabs(at.x) - half.x + round, std::fabs(at.y) - half.y + round,
                      std::fabs(at.z) - half.z + round);
    return Max(out, Vector3()).Length() + Min(Max(out.x, Max(out.y, out.z)), 0.f) - round;
}
// A cylinder or cone along the y axis. `low` and `high` are the radii of its lower and upper end, `half` is half its
// height.
inline float Drum(Vector3 at, float low, float high, float half, float round = 0.01f) {
    const float share = Clamp01(at.y / (2 * half) + 0.5f);
    const Vector2 out(Vector2(at.x, at.z).Length() - low - (high - low) * share + round,
                      std::fabs(at.y) - half + round);
    return Max(out, Vector2()).Length() + Min(Max(out.x, out.y), 0.f) - round;
}
inline float Ring(Vector3 at, float radius, float thick) { // a torus in the horizontal plane
    return Vector2(Vector2(at.x, at.z).Length() - radius, at.y).Length() - thick;
}
inline float Stick(Vector3 at, Vector3 from, Vector3 to, float first, float last) {
    const Vector3 way = to - from, off = at - from;
    const float share = Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-9f));
    return (off - way * share).Length() - first - (last - first) * share;
}

inline float Stroke(Vector2 at, Vector2 from, Vector2 to) { // distance from a line segment in a picture
    const Vector2 way = to - from, off = at - from;
    return (off - way * Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-12f))).Length();
}

// Union and difference of two shapes. `soft` is the width of the rounded seam.
inline float Join(float a, float b, float soft) {
    const float h = Max(soft - std::fabs(a - b), 0.f);
    return Min(a, b) - h * h / (4 * soft);
}
inline float Cut(float from, float what, float soft = 0.004f) { return -Join(-from, what, soft); }
inline void Add(Clay& clay, float away, Stuff of, float soft = 0) {
    if (away < clay.Away) clay.Of = of;
    clay.Away = soft > 0 ? Join(clay.Away, away, soft) : Min(clay.Away, away);
}
// Cuts out a shape. The surface of the hole consists of `behind`.
inline void Carve(Clay& clay, float away, Stuff behind) {
    if (-away > clay.Away) clay = {-away, behind};
}

// These move a point before its distance from a shape is calculated: Mirrored lets the shape appear on both sides (at x
// and -x), Turned rotates it by angles in degrees.
inline Vector3 Mirrored(Vector3 at) { return {std::fabs(at.x), at.y, at.z}; }
inline Vector3 Turned(Vector3 at, float x, float y, float z) { return FromEuler(x, y, z).Inverse() * at; }
// Signed distance to the nearest multiple of `step`.
inline float Aside(float at, float step = 1) { return at - std::round(at / step) * step; }
// Repeats a shape around the y axis: moves the point into the sector whose middle is the +x axis.
inline Vector3 Sector(Vector3 at, int count, float shift = 0) {
    const float turn = Aside(std::atan2(at.z, at.x) + shift, 2 * Pi / static_cast<float>(count));
    const float away = Vector2(at.x, at.z).Length();
    return {away * std::cos(turn), at.y, away * std::sin(turn)};
}
// Signed distance to the nearest of `count` positions that are spread evenly around the y axis. It is measured along a
// circle with this radius.
inline float Aside(Vector3 at, int count, float radius, float shift = 0) {
    const float wide = 2 * Pi / static_cast<float>(count);
    return Aside(std::atan2(at.x, -at.z) + shift * wide, wide) * radius;
}

// A tube along a smooth curve, with varying thickness.
class Line {
public:
    struct Point {
        Vector3 At;
        float Thick;
    };
    // `between`: number of segments from one point to the next.
    explicit Line(const std::vector<Point>& points, int between = 6);
    struct Place {
        float Away, Along; // Along runs from 0 to 1, with equal steps between the points
        Vector3 Off, Way;  // offset from the curve, and the curve's direction
        float Thick;
    };
    Place operator()(Vector3 at) const;
    const std::vector<Point>& Points() const { return points_; }

private:
    std::vector<Point> points_;
    Vector3 middle_;
    float reach_ = 0;
};

// A solid of revolution around the y axis. `corners` are the points (radius, height) of its profile. The profile is
// rounded, except at corners that are given twice.
class Lathe {
public:
    explicit Lathe(const std::vector<Vector2>& corners);
    float operator()(Vector3 at) const { return Away({Vector2(at.x, at.z).Length(), at.y}); }
    float Away(Vector2 at) const;

private:
    static constexpr int Wide = 320, High = 600;
    Vector2 low_;
    float cell_ = 0.002f;
    std::vector<float> table_;
};

float Face(Vector3 at, float smile);              // looks towards -z; its height is 1 from chin to hair
float Rubble(Vector3 at, Vector3 half, int seed); // boulders at the foot of a sculpture
// Everything beyond a rough plane through `place`, in the direction `way`. Pass it to Cut to break off a piece.
float Beyond(Vector3 at, Vector3 place, Vector3 way, const SimplexNoise& rough);
// A ring of petals. `half` is half their thickness, height and width, `lean` their angle outwards in degrees.
float Petals(Vector3 at, int count, float radius, float up, Vector3 half, float lean);
// A barnacle on a surface with the normal `way`.
float Barnacle(Vector3 at, Vector3 place, Vector3 way, float size);

} // namespace sculpt
