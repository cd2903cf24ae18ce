#pragma once

#include "engine/contract/animals/IFishMaker.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"

namespace platform {
struct PhysicsMaterial;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class FishMaker : public platform::Component, public virtual IFishMaker {
public:
    // Each fish gets its own copies. Without fishMaterial, the bodies of fish are invisible.
    platform::Ref<platform::Material> fishMaterial, fishMaterialFin;
    const platform::PhysicsMaterial* fishColliderMaterial = nullptr;

    IFish* CreateFish(FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                      int32_t phenotypeSeed) override;
    std::shared_ptr<const void> PaintSkin(FishData& species, const FishGeneratorConfig& config) override;

    static void Describe(platform::Fields<FishMaker>& f);
};

} // namespace Shoalcore
