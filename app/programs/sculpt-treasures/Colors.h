#pragma once

#include "Clay.h"

#include "platform/maths/Color.h"

// How things look that lay under water for long.
namespace sculpt {

struct Spot {
    Vector3 At, Normal;
    Stuff Of;
    float Hollow; // 0 in the open to 1
    float Edge;   // 0 where it is flat to 1
    float Height; // above its foot
};

// By what it is made of.
Color Painted(const Spot& spot, float moss);
// Of a colour of its own. Moss grows in hollows and on what looks up, sand lies at its foot, shade in its folds.
Color Lain(const Spot& spot, Color color, float moss);
Color Marble(const Spot& spot, float moss);
Color Gilded(const Spot& spot, Color usual); // light runs over it, since all things here are dull

// Ink where a distance is below 0.
inline float Ink(float away, float soft = 0.0022f) { return 1 - Smooth(-soft, soft, away); }
inline float Stripe(float at, float middle, float half) { return Ink(std::fabs(at - middle) - half); }

} // namespace sculpt
