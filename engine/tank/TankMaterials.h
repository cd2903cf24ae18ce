#pragma once

#include "platform/scene/Ref.h"

#include <string_view>

namespace platform {
class Material;
}

namespace Shoalcore {

// Returns the material content/materials/NAME.material. If that is missing, logs it and returns null.
platform::Ref<platform::Material> FindMaterial(std::string_view name);
// Returns a copy that the caller may change and must destroy.
platform::Ref<platform::Material> CopyMaterial(std::string_view name);

} // namespace Shoalcore
