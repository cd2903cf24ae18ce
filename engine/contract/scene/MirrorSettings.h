#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>

namespace Shoalcore {

// What a flat surface mirrors.
struct MirrorSettings {
    uint32_t reflectLayers = 0;       // bit n stands for layer n
    platform::Vector3 normal;         // in the world, towards what is mirrored
    float visibleDepth = 0;           // cm before the surface that matter
    bool bothSides = false;           // as the water of a tank does
    bool isOceanWaterSurface = false; // seen by a diver
};

} // namespace Shoalcore
