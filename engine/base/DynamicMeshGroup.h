#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace Shoalcore {

// The generated meshes of one body: of fish a single one.
struct DynamicMeshGroup {
    std::vector<platform::Ref<platform::Mesh>> meshes;
    std::vector<platform::FarShape> far = {}; // of the first one
};

} // namespace Shoalcore
