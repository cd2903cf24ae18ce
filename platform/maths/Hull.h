#pragma once

#include "platform/maths/Vector.h"

#include <span>
#include <vector>

namespace platform {

// A convex body. Only test scenes, which draw colliders, use it so far.
struct Hull {
    std::vector<Vector3> Vertices;       // exactly as they were given
    std::vector<std::vector<int>> Faces; // corners by index; flat, three or more, front side outwards
};

// Throws std::invalid_argument when the points span no volume.
Hull ConvexHull(std::span<const Vector3> points);

} // namespace platform
