#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace Shoalcore {

// The generated meshes of one body: of fish a single one.
struct DynamicMeshGroup {
    std::vector<platform::Ref<platform::Mesh>> meshes;
};

} // namespace Shoalcore
