#pragma once

#include "platform/scene/Ref.h"

#include <string_view>

namespace platform {
class Material;
}

namespace Shoalcore {

// Returns the material content/materials/NAME.material, or null if it can't be loaded.
platform::Ref<platform::Material> FindMaterial(std::string_view name);
// Returns a copy that the caller may change and must destroy. If the material can't be loaded, returns a new one with
// the shader Unlit.
platform::Ref<platform::Material> CopyMaterial(std::string_view name);

} // namespace Shoalcore
