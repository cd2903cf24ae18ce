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

// Settings that all plants of the scene share.
class PlantGenerator : public platform::Component {
public:
    // Set from EngineLayers when the object is created
    int phyPlantLayer = 0, gfxLayer = 0;      // layers of the bones and of the drawn mesh
    uint32_t phyLayerToIgnoreForRoot = 0;     // layers that a stem's lowest bone passes through
    uint32_t phyLayerToCheckToPlacePlant = 0; // layers that roots can stand on: items and the ground
    uint32_t selectableDecoLayer = 0;         // searched from above the water if nothing is right below a root

    const platform::PhysicsMaterial* phyMaterial = nullptr;
    platform::Ref<platform::Material> baseMaterial;
    float rootLength = 1; // cm by which stems reach into the ground

    void OnCreated() override;
    static void Describe(platform::Fields<PlantGenerator>& f);
};

} // namespace QVPlantEditor
