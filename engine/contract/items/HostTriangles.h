#pragma once

#include "platform/maths/Vector.h"

namespace Shoalcore {

// A vertex of a surface on which carpets grow.
struct VertexAndNormal {
    platform::Vector3 vertex, normal;
};

// A triangle of a surface on which carpets grow.
struct TriangleData {
    float area = 0;    // cm², at least 0.0001
    float density = 0; // number of roots that grow there already
    platform::Vector3 normal;
};

} // namespace Shoalcore
