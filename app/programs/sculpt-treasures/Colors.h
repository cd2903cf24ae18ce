#pragma once

#include "Clay.h"

#include "platform/maths/Color.h"

namespace sculpt {

struct Spot {
    Vector3 At, Normal;
    Stuff Of;
    float Hollow; // 0: exposed, 1: deep in a hollow
    float Edge;   // 0: flat, 1: sharp edge
    float Height; // above the sculpture's lowest point, as a share of its longest side
};

// The usual colour of the spot's material. `moss` tells how much it is overgrown, 0 to 1.
Color Painted(const Spot& spot, float moss);
// Ages a given colour: adds moss in hollows and on upward surfaces, sand at the foot, and shadows in folds.
Color Lain(const Spot& spot, Color color, float moss);
Color Marble(const Spot& spot, float moss);
Color Gilded(const Spot& spot, Color usual); // adds highlights, which the game's dull material doesn't have

// Converts the distance from a shape to 1 inside and 0 outside, with a soft edge.
inline float Ink(float away, float soft = 0.0022f) { return 1 - Smooth(-soft, soft, away); }
inline float Stripe(float at, float middle, float half) { return Ink(std::fabs(at - middle) - half); }

} // namespace sculpt
