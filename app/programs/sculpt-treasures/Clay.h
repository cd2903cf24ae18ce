#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Quaternion.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// Things are modelled as distances: a shape answers how far a point is from its surface, below 0 within, and what it
// is made of there. x right, y up, z away from the viewer.
namespace sculpt {

using namespace platform;

enum class Stuff { Stone, Iron, Brass, Bronze, Gold, Wood, Dark, Glass, Jade, Pearl, Shell, Mantle, Paint, Skin, Sail };

struct Clay {
    float Away = 1e3f;
    Stuff Of = Stuff::Stone;
};

inline float Smooth(float low, float high, float x) { return SmoothStep((x - low) / (high - low)); }

// Bodies around the origin.
inline float Ball(Vector3 at, float radius) { return at.Length() - radius; }
inline float Egg(Vector3 at, Vector3 radii) { // nearly
    const float k = (at / radii).Length(), slope = (at / (radii * radii)).Length();
    return slope < 1e-6f ? -Min(radii.x, Min(radii.y, radii.z)) : k * (k - 1) / slope;
}
inline float Block(Vector3 at, Vector3 half, float round = 0.01f) {
    const Vector3 out(std::fabs(at.x) - half.x + round, std::fabs(at.y) - half.y + round,
                      std::fabs(at.z) - half.z + round);
    const Vector3 beyond(Max(out.x, 0.f), Max(out.y, 0.f), Max(out.z, 0.f));
    return beyond.Length() + Min(Max(out.x, Max(out.y, out.z)), 0.f) - round;
}
// Along y. The radius may differ at both ends.
inline float Drum(Vector3 at, float low, float high, float half, float round = 0.01f) {
    const float share = Clamp01(at.y / (2 * half) + 0.5f);
    const Vector2 out(Vector2(at.x, at.z).Length() - low - (high - low) * share + round,
                      std::fabs(at.y) - half + round);
    return Vector2(Max(out.x, 0.f), Max(out.y, 0.f)).Length() + Min(Max(out.x, out.y), 0.f) - round;
}
inline float Ring(Vector3 at, float radius, float thick) { // lies flat
    return Vector2(Vector2(at.x, at.z).Length() - radius, at.y).Length() - thick;
}
inline float Stick(Vector3 at, Vector3 from, Vector3 to, float first, float last, float* along = nullptr) {
    const Vector3 way = to - from, off = at - from;
    const float share = Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-9f));
    if (along) *along = share;
    return (off - way * share).Length() - first - (last - first) * share;
}

// Joined and cut, with a soft seam.
inline float Join(float a, float b, float soft) {
    const float h = Max(soft - std::fabs(a - b), 0.f);
    return Min(a, b) - h * h / (4 * soft);
}
inline float Cut(float from, float what, float soft = 0.004f) { return -Join(-from, what, soft); }
inline float Both(float a, float b, float soft = 0.004f) { return -Join(-a, -b, soft); }
inline void Add(Clay& clay, float away, Stuff of, float soft = 0) {
    if (away < clay.Away) clay.Of = of;
    clay.Away = soft > 0 ? Join(clay.Away, away, soft) : Min(clay.Away, away);
}

inline Vector3 Mirrored(Vector3 at) { return {std::fabs(at.x), at.y, at.z}; }
inline Vector3 Turned(Vector3 at, float x, float y, float z) { return FromEuler(x, y, z).Inverse() * at; }
// One of so many sectors around y; its middle lies on +x.
inline Vector3 Sector(Vector3 at, int count, float shift = 0) {
    const float wide = 2 * Pi / static_cast<float>(count), turn = std::atan2(at.z, at.x) + shift;
    const float rest = turn - std::round(turn / wide) * wide, away = Vector2(at.x, at.z).Length();
    return {away * std::cos(rest), at.y, away * std::sin(rest)};
}

// A line through points, which thickens and thins.
class Line {
public:
    struct Point {
        Vector3 At;
        float Thick;
    };
    // Rounded: more points between those.
    explicit Line(std::vector<Point> points, int between = 6);
    struct Place {
        float Away, Along; // along: 0 to 1 by points
        Vector3 Off, Way;  // from its middle
        float Thick;
    };
    Place operator()(Vector3 at) const;

private:
    std::vector<Point> points_;
    Vector3 middle_;
    float reach_ = 0;
};

struct Spot {
    Vector3 At, Normal;
    Stuff Of;
    float Hollow; // 0 in the open to 1
    float Edge;   // 0 where it is flat to 1
    float Height; // above its foot
};

struct Sculpture {
    std::string Name;
    Box Around;                                      // in which it lies
    std::function<Clay(Vector3 at, bool fine)> Form; // fine: with what is too small for triangles
    std::vector<Box> Pieces;                         // each holds one convex part of its collider
    int Triangles = 5000, Picture = 1024;
    float Moss = 0.5f;
    float Fineness = 150; // cells along its longest side
    std::function<Color(const Spot& spot, Color usual)> Paint = {};
};

// Parts that several have.
float Face(Vector3 at, float smile);              // to the front, as high as 1 from chin to hair
float Rubble(Vector3 at, Vector3 half, int seed); // boulders around a foot
// Within a thing: what lies beyond a plane, where it broke.
float Beyond(Vector3 at, Vector3 place, Vector3 way, const SimplexNoise& rough);

Color Painted(const Spot& spot, float moss);

// Writes its mesh, picture and normals.
void Cast(const Sculpture& sculpture, const std::filesystem::path& content);

std::vector<Sculpture> SunkenTreasures(); // of ships
std::vector<Sculpture> CarvedTreasures(); // of temples and the sea
std::vector<Sculpture> Pottery();
std::vector<Sculpture> GardenTreasures();
std::vector<Sculpture> MarbleTreasures();
std::vector<Sculpture> ShoreTreasures();

} // namespace sculpt
