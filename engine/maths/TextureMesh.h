#pragma once

#include <vector>

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

// A marking that is painted into the textures of a creature's body part. The positions are in the plane of this part.
// All lists but `triangles` have one entry for each vertex.
struct TextureMesh {
    std::vector<platform::Vector3> positions;
    std::vector<platform::Vector3> coordinates; // the texture coordinate is xy / z
    std::vector<platform::Color> colors;
    std::vector<int> triangles;

    bool IsEmpty() const { return triangles.empty(); }
};

} // namespace Shoalcore
