#pragma once

#include "platform/maths/Vector.h"

#include <span>

namespace Shoalcore {

struct PlainMesh;

// A cross section of something round.
struct SkinRing {
    platform::Vector3 At, Way; // its middle; where the line leads that it lies across
    float Radius, Up;          // how high in the picture
};

// A skin over rings, from the foot to the end. Its picture goes around it once, over `column`, its first and last
// share.
void AddRings(PlainMesh& mesh, std::span<const SkinRing> rings, int sides, platform::Vector2 column = {0, 1});

} // namespace Shoalcore
