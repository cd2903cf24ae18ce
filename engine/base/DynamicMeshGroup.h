#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace Shoalcore {

// The generated meshes of a creature's body. A fish's body is a single mesh.
struct DynamicMeshGroup {
    std::vector<platform::Ref<platform::Mesh>> meshes;
    std::vector<platform::FarShape> far = {}; // simpler shapes of the first mesh, for the distance
};

} // namespace Shoalcore
