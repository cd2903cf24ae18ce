#include "engine/base/EngineLayers.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "platform/base/Log.h"
#include "platform/physics/Physics.h"

namespace Shoalcore {

EngineLayers::EngineLayers(const FishGeneratorConfig& config)
    : fishGfxLayer(config.fishGfxLayer),
      decoGfxLayer(config.decoGfxLayer),
      aquariumBorderGfxLayer(config.aquariumBorderGfxLayer),
      waterGfxLayer(config.waterSurfaceGfxLayer),
      hiddenMirrorGfxLayer(config.hiddenMirrorLayer),
      roomGfxLayer(config.roomGfxLayer),
      thumbLayer(config.thumbGeneratorConfig.thumbLayer),
      gfxReflectionLayers(MaskOf(decoGfxLayer) | MaskOf(fishGfxLayer)),
      lightLayers(gfxReflectionLayers | MaskOf(aquariumBorderGfxLayer) | MaskOf(hiddenMirrorGfxLayer) |
                  MaskOf(waterGfxLayer)),
      fishPhyLayer(config.fishCollisionLayer),
      selectableDecoPhyLayer(config.decoCollisionLayer),
      plantPhyLayer(config.plantCollisionLayer),
      borderPhyLayer(config.borderCollisionLayer),
      miniGameSensorLayer(config.miniGameSensorLayer),
      fishDecoCollisionNoPlantsLayers(MaskOf(borderPhyLayer) | MaskOf(selectableDecoPhyLayer)),
      fishDecoCollisionLayers(fishDecoCollisionNoPlantsLayers | MaskOf(plantPhyLayer)),
      fishAllCollisionLayers(fishDecoCollisionLayers | MaskOf(fishPhyLayer)) {}

const EngineLayers& EngineLayers::Now() {
    static const EngineLayers none;
    const ShcManager* manager = Single<ShcManager>();
    return manager ? manager->Layers() : none;
}

void SetCollidingLayers(const EngineLayers& layers) {
    using platform::Physics;
    const int fish = layers.fishPhyLayer, border = layers.borderPhyLayer, item = layers.selectableDecoPhyLayer,
              plant = layers.plantPhyLayer;
    if (fish == border || item == fish || item == border || item == plant)
        platform::Log(platform::LogLevel::Error, "ERROR in physics layers - reused layers");
    const std::pair<int, int> touching[] = {{fish, border}, {fish, item},    {item, border}, {border, border},
                                            {item, item},   {border, plant}, {item, plant}};
    for (const auto& [a, b] : touching) Physics::SetLayersCollide(a, b, true);
    for (int other = 0; other < 32; ++other) {
        Physics::SetLayersCollide(layers.handleLayer, other, false);
        Physics::SetLayersCollide(layers.miniGameSensorLayer, other, other == fish);
    }
}

} // namespace Shoalcore
