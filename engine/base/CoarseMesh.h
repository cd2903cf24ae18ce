#pragma once

#include "platform/scene/Ref.h"

#include <span>

namespace platform {
class Mesh;
}

namespace Shoalcore {

// Of its triangles: the mean length of an edge.
float MeanEdge(const platform::Mesh& mesh);

// The same form with fewer triangles: points that share a cell of that size become one, apart where its picture is
// apart. None when thin parts would be lost. The caller's.
platform::Ref<platform::Mesh> MakeCoarse(const platform::Mesh& mesh, float cell);

// Those triangles of its first part, with all that their points carry. The caller's.
platform::Ref<platform::Mesh> MakePart(const platform::Mesh& mesh, std::span<const int> triangles);

} // namespace Shoalcore
