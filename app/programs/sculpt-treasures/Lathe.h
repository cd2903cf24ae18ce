#pragma once

#include "Clay.h"

namespace sculpt {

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

// Ink where a distance is below 0.
inline float Ink(float away, float soft = 0.0022f) { return 1 - Smooth(-soft, soft, away); }
inline float Stripe(float at, float middle, float half) { return Ink(std::fabs(at - middle) - half); }
// How far aside of the nearest of so many around y, in lengths, on that radius.
float Aside(Vector3 at, int count, float radius, float shift = 0);
// Petals around a ring: each so thick, high and wide, and leaning out by degrees.
float Petals(Vector3 at, int count, float radius, float up, Vector3 half, float lean, float shift = 0);
// A little volcano on a surface that looks that way.
float Barnacle(Vector3 at, Vector3 place, Vector3 way, float size);

// What lay under water for long, of a color of its own: moss, sand at its foot, and shade in the folds.
Color Lain(const Spot& spot, Color color, float moss);
Color Marble(const Spot& spot, float moss);
Color Gilded(const Spot& spot, Color usual); // light runs over it, since all things here are dull

} // namespace sculpt
