#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>

namespace Shoalcore {

// What a flat mirror reflects.
struct MirrorSettings {
    uint32_t reflectLayers = 0;       // bit n: layer n
    platform::Vector3 normal;         // in world space, towards the reflected side
    float visibleDepth = 0;           // in cm; nothing reads it so far
    bool bothSides = false;           // reflects on both sides, like the water surface of a tank
    bool isOceanWaterSurface = false; // the surface of a habitat, which a diver sees from below
};

} // namespace Shoalcore
