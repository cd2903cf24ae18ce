#pragma once

#include "platform/maths/Vector.h"

namespace Shoalcore {

// A corner of a surface that carpets grow on.
struct VertexAndNormal {
    platform::Vector3 vertex, normal;
};

// A triangle of such a surface.
struct TriangleData {
    float area = 0;    // cm², at least 0.0001
    float density = 0; // roots that grow on it already
    platform::Vector3 normal;
};

} // namespace Shoalcore
