#pragma once

#include "platform/maths/Vector.h"

#include <span>

namespace Shoalcore {

struct PlainMesh;

// A cross section of something round. `Up` is its v coordinate in the texture.
struct SkinRing {
    platform::Vector3 At, Way; // its middle; the direction of the body there
    float Radius, Up;
};

// Adds a surface over the rings, from the first to the last. The texture goes around it once, from u = `column.x` to
// `column.y`.
void AddRings(PlainMesh& mesh, std::span<const SkinRing> rings, int sides, platform::Vector2 column = {0, 1});

} // namespace Shoalcore
