#pragma once

#include "platform/scene/Ref.h"

#include <string_view>

namespace platform {
class Material;
}

namespace Shoalcore {

// An authored material, content/materials/NAME.material; none, and a line in the log, when it is missing.
platform::Ref<platform::Material> FindMaterial(std::string_view name);
// One of one's own, to be changed and destroyed. Without the authored one it draws plain white.
platform::Ref<platform::Material> CopyMaterial(std::string_view name);

} // namespace Shoalcore
