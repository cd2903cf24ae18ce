#pragma once

#include "platform/maths/Vector.h"

#include <functional>
#include <vector>

namespace Shoalcore {

struct PlainMesh;

// Adds a closed body, made of rings from top to bottom. `shape` gets each direction from the middle and returns the
// vertex there. Returns all new vertices.
std::vector<platform::Vector3> AddBall(PlainMesh& mesh, int rings, int columns,
                                       const std::function<platform::Vector3(platform::Vector3)>& shape);

} // namespace Shoalcore
