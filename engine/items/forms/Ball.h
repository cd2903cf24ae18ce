#pragma once

#include "platform/maths/Vector.h"

#include <functional>
#include <vector>

namespace Shoalcore {

struct PlainMesh;

// A closed body around a point: rings from the top to the bottom. `shape` takes each way out of it to a vertex; answers
// all of them.
std::vector<platform::Vector3> AddBall(PlainMesh& mesh, int rings, int columns,
                                       const std::function<platform::Vector3(platform::Vector3)>& shape);

} // namespace Shoalcore
