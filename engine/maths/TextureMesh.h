#pragma once

#include <vector>

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

// A flat mesh with which a marking or a picture is painted into the textures of a creature. All lists but `triangles`
// have one entry for each vertex.
struct TextureMesh {
    std::vector<platform::Vector3> positions;
    std::vector<platform::Vector3> coordinates; // the texture coordinate is xy / z
    std::vector<platform::Color> colors;
    std::vector<int> triangles;

    bool IsEmpty() const { return triangles.empty(); }
};

} // namespace Shoalcore
