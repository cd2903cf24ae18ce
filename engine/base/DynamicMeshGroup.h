#pragma once

#include "engine/base/FarShapes.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <vector>

namespace Shoalcore {

// The generated meshes of a fish's body; so far there is just one.
struct DynamicMeshGroup {
    std::vector<platform::Ref<platform::Mesh>> meshes;
    std::shared_ptr<SharedFarShapes> far = nullptr; // those of the first mesh
};

} // namespace Shoalcore
