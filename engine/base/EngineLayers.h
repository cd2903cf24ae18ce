#pragma once

#include <cstdint>

namespace Shoalcore {

struct FishGeneratorConfig;

// The numbers of the scene's layers. Fields of type uint32_t are masks of several layers.
struct EngineLayers {
    EngineLayers() = default;
    explicit EngineLayers(const FishGeneratorConfig& config);
    static const EngineLayers& Now();

    // Layers by which cameras and lights choose objects
    int fishGfxLayer = 0, decoGfxLayer = 0, aquariumBorderGfxLayer = 0, waterGfxLayer = 0;
    int hiddenMirrorGfxLayer = 0; // only visible in mirrors
    int roomGfxLayer = 0, thumbLayer = 0;
    int cullLayer = 8;    // not visible to any camera; unused so far
    int handleLayer = 20; // of the handles around a selected decoration
    uint32_t gfxReflectionLayers = 0;
    uint32_t lightLayers = 0; // lit by the main light

    // Layers for physics; see SetCollidingLayers
    int fishPhyLayer = 0, selectableDecoPhyLayer = 0, plantPhyLayer = 0, borderPhyLayer = 0;
    int miniGameSensorLayer = 0;
    uint32_t fishDecoCollisionNoPlantsLayers = 0; // walls and items
    uint32_t fishDecoCollisionLayers = 0;         // walls, items and plants
    uint32_t fishAllCollisionLayers = 0;          // walls, items, plants and creatures
};

constexpr uint32_t MaskOf(int layer) { return 1u << layer; }

// Sets which layers collide, except for those that depend on the player's options.
void SetCollidingLayers(const EngineLayers& layers);

} // namespace Shoalcore
