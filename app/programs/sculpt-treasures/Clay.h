#pragma once

#include "platform/maths/Curves.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Quaternion.h"

#include <vector>

// Things are modelled as distances: a shape answers how far a point is from its surface, below 0 within, and what it
// is made of there. x right, y up, z away from the viewer; the ground lies at y = 0.
namespace sculpt {

using namespace platform;

enum class Stuff { Stone, Iron, Brass, Bronze, Gold, Wood, Dark, Glass, Jade, Pearl, Shell, Mantle, Paint, Skin, Sail };

struct Clay {
    float Away = 1e3f;
    Stuff Of = Stuff::Stone;
};

// Bodies around the origin.
inline float Ball(Vector3 at, float radius) { return at.Length() - radius; }
inline float Egg(Vector3 at, Vector3 radii) { // nearly
    const float k = (at / radii).Length(), slope = (at / (radii * radii)).Length();
    return slope < 1e-6f ? -Min(radii.x, Min(radii.y, radii.z)) : k * (k - 1) / slope;
}
inline float Block(Vector3 at, Vector3 half, float round = 0.01f) {
    const Vector3 out(std::fabs(at.x) - half.x + round, std::fabs(at.y) - half.y + round,
                      std::fabs(at.z) - half.z + round);
    return Max(out, Vector3()).Length() + Min(Max(out.x, Max(out.y, out.z)), 0.f) - round;
}
// Along y. The radius may differ at both ends.
inline float Drum(Vector3 at, float low, float high, float half, float round = 0.01f) {
    const float share = Clamp01(at.y / (2 * half) + 0.5f);
    const Vector2 out(Vector2(at.x, at.z).Length() - low - (high - low) * share + round,
                      std::fabs(at.y) - half + round);
    return Max(out, Vector2()).Length() + Min(Max(out.x, out.y), 0.f) - round;
}
inline float Ring(Vector3 at, float radius, float thick) { // lies flat
    return Vector2(Vector2(at.x, at.z).Length() - radius, at.y).Length() - thick;
}
inline float Stick(Vector3 at, Vector3 from, Vector3 to, float first, float last) {
    const Vector3 way = to - from, off = at - from;
    const float share = Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-9f));
    return (off - way * share).Length() - first - (last - first) * share;
}

inline float Stroke(Vector2 at, Vector2 from, Vector2 to) { // a line without width, on a picture
    const Vector2 way = to - from, off = at - from;
    return (off - way * Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-12f))).Length();
}

// Joined and cut, with a soft seam.
inline float Join(float a, float b, float soft) {
    const float h = Max(soft - std::fabs(a - b), 0.f);
    return Min(a, b) - h * h / (4 * soft);
}
inline float Cut(float from, float what, float soft = 0.004f) { return -Join(-from, what, soft); }
inline void Add(Clay& clay, float away, Stuff of, float soft = 0) {
    if (away < clay.Away) clay.Of = of;
    clay.Away = soft > 0 ? Join(clay.Away, away, soft) : Min(clay.Away, away);
}
// Takes that out; what lies behind is of this.
inline void Carve(Clay& clay, float away, Stuff behind) {
    if (-away > clay.Away) clay = {-away, behind};
}

// Places for what there is more than once.
inline Vector3 Mirrored(Vector3 at) { return {std::fabs(at.x), at.y, at.z}; }
inline Vector3 Turned(Vector3 at, float x, float y, float z) { return FromEuler(x, y, z).Inverse() * at; }
inline float Aside(float at, float step = 1) { return at - std::round(at / step) * step; } // of the nearest
// One of so many sectors around y; its middle lies on +x.
inline Vector3 Sector(Vector3 at, int count, float shift = 0) {
    const float turn = Aside(std::atan2(at.z, at.x) + shift, 2 * Pi / static_cast<float>(count));
    const float away = Vector2(at.x, at.z).Length();
    return {away * std::cos(turn), at.y, away * std::sin(turn)};
}
// How far aside of the nearest of so many around y, in lengths, on that radius.
inline float Aside(Vector3 at, int count, float radius, float shift = 0) {
    const float wide = 2 * Pi / static_cast<float>(count);
    return Aside(std::atan2(at.x, -at.z) + shift * wide, wide) * radius;
}

// A round body along a smooth line, which thickens and thins.
class Line {
public:
    struct Point {
        Vector3 At;
        float Thick;
    };
    explicit Line(const std::vector<Point>& points, int between = 6); // so many pieces from one to the next
    struct Place {
        float Away, Along; // along: 0 to 1 by points
        Vector3 Off, Way;  // from its middle
        float Thick;
    };
    Place operator()(Vector3 at) const;
    const std::vector<Point>& Points() const { return points_; }

private:
    std::vector<Point> points_;
    Vector3 middle_;
    float reach_ = 0;
};

// A body turned around y, by corners (out, up) from the axis back to it. Between two equal ones, which are a sharp
// edge, the line is rounded.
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

// Parts that several have.
float Face(Vector3 at, float smile);              // to the front, as high as 1 from chin to hair
float Rubble(Vector3 at, Vector3 half, int seed); // boulders around a foot
// Within a thing: what lies beyond a plane, where it broke.
float Beyond(Vector3 at, Vector3 place, Vector3 way, const SimplexNoise& rough);
// Petals around a ring: each so thick, high and wide, and leaning out by degrees.
float Petals(Vector3 at, int count, float radius, float up, Vector3 half, float lean);
// A little volcano on a surface that looks that way.
float Barnacle(Vector3 at, Vector3 place, Vector3 way, float size);

} // namespace sculpt
