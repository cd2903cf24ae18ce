#pragma once

#include <vector>

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

// What is painted into a creature's textures: a marking in the plane of its part. All lists but the triangles have one
// entry per vertex.
struct TextureMesh {
    std::vector<platform::Vector3> positions;
    std::vector<platform::Vector3> coordinates; // the place in the pattern is xy ÷ z
    std::vector<platform::Color> colors;
    std::vector<int> triangles;

    bool IsEmpty() const { return triangles.empty(); }
};

} // namespace Shoalcore
