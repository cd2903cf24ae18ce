#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace Shoalcore {

// The generated meshes of a fish's body; so far there is just one.
struct DynamicMeshGroup {
    std::vector<platform::Ref<platform::Mesh>> meshes;
    std::vector<platform::FarShape> far = {}; // simpler shapes of the first mesh, for the distance
};

} // namespace Shoalcore
