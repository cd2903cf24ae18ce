#pragma once

#include "support/engine/PlainFish.h"

namespace Shoalcore {

// Measures how a fish swims straight ahead. Distances are in body lengths, angles in degrees.
struct StraightCourse {
    float Snout = 0, Tail = 0; // amplitude of their sideways movement
    // Distance covered with one beat of the tail
    float WayPerBeat = 0;
    float Tilt = 0; // largest sideways tilt of any body segment
    float Nod = 0;  // largest angle between its heading and the horizontal
    float Yaw = 0;  // largest sideways angle between its heading and its course
    float Jerk = 0; // 99th percentile of the body's change of velocity from frame to frame

    // Lets a fish swim for some seconds and returns the measured values. `beats` is the number of tail beats per
    // second.
    static StraightCourse Swim(FishData& species, int segments, float size, float beats);
};

} // namespace Shoalcore
