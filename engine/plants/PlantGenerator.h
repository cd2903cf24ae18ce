#pragma once

#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"

#include <cstdint>

namespace platform {
struct PhysicsMaterial;
template <class T>
class Fields;
} // namespace platform

namespace QVPlantEditor {

// What all plants of the scene have in common. The scene has one.
class PlantGenerator : public platform::Component {
public:
    // Taken from the engine's layers.
    int phyPlantLayer = 0, gfxLayer = 0;      // of the bones, and of what is drawn
    uint32_t phyLayerToIgnoreForRoot = 0;     // what the foot of a stem doesn't touch
    uint32_t phyLayerToCheckToPlacePlant = 0; // what roots stand on: items and the ground
    uint32_t selectableDecoLayer = 0;         // what they look for from above the water when there is none of that

    const platform::PhysicsMaterial* phyMaterial = nullptr;
    platform::Ref<platform::Material> baseMaterial;
    float rootLength = 1; // cm by which single leaves reach into the ground

    void OnCreated() override;
    static void Describe(platform::Fields<PlantGenerator>& f);
};

} // namespace QVPlantEditor
