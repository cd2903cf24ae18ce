/*
 * Fills the scene's shared plant settings from two sources: layers from EngineLayers on creation,
 * the rest from content fields.
 */
#include "engine/plants/PlantGenerator.h"

#include "engine/base/EngineLayers.h"
#include "platform/content/ComponentFields.h"
#include "platform/physics/Collider.h"

namespace QVPlantEditor {

void PlantGenerator::OnCreated() {
    const Shoalcore::EngineLayers& layers = Shoalcore::EngineLayers::Now();
    phyPlantLayer = layers.plantPhyLayer;
    gfxLayer = layers.decoGfxLayer;
    phyLayerToIgnoreForRoot = layers.fishDecoCollisionNoPlantsLayers;
    // MaskOf turns the layer's number into the bit mask that the ground searches take; both
    // searches use the same one.
    phyLayerToCheckToPlacePlant = selectableDecoLayer = Shoalcore::MaskOf(layers.selectableDecoPhyLayer);
}

void PlantGenerator::Describe(platform::Fields<PlantGenerator>& f) {
    f("phyMaterial", &PlantGenerator::phyMaterial).Optional();
    f("baseMaterial", &PlantGenerator::baseMaterial);
    f("rootLength", &PlantGenerator::rootLength).AtLeast(0);
}

} // namespace QVPlantEditor
