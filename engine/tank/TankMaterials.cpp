#include "engine/tank/TankMaterials.h"

#include "platform/content/Content.h"
#include "platform/drawing/Material.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

Ref<Material> FindMaterial(std::string_view name) {
    return World::Now().Content().Load<Material>("materials/" + std::string(name));
}

Ref<Material> CopyMaterial(std::string_view name) {
    const Ref<Material> authored = FindMaterial(name);
    return authored ? New<Material>(*authored) : New<Material>(Shader::Find("Unlit"));
}

} // namespace Shoalcore
