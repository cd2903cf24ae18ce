#pragma once

#include "support/engine/PlainFish.h"

namespace Shoalcore {

// How a fish swims straight on. Ways in lengths of the fish, angles in degrees.
struct StraightCourse {
    float Snout = 0, Tail = 0; // how far they sway to either side
    float WayPerBeat = 0;
    float Tilt = 0; // of any part of the body to the side, at most
    float Nod = 0;  // of its heading, up or down
    float Yaw = 0;  // of its heading from its course
    float Jerk = 0; // change of the middle's speed in a step that 99 of 100 stay below

    // Beats of the tail in a second.
    static StraightCourse Swim(FishData& species, int segments, float size, float beats);
};

} // namespace Shoalcore
