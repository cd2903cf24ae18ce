#pragma once

#include <cstdint>

namespace Shoalcore {

struct FishGeneratorConfig;

// The layers of the scene, each a number from 0 to 31, and sets of them, in which bit n stands for layer n.
struct EngineLayers {
    EngineLayers() = default;
    explicit EngineLayers(const FishGeneratorConfig& config);
    // Those of the present scene.
    static const EngineLayers& Now();

    // Drawing
    int fishGfxLayer = 0, decoGfxLayer = 0, aquariumBorderGfxLayer = 0, waterGfxLayer = 0;
    int hiddenMirrorGfxLayer = 0; // seen in mirrors alone
    int roomGfxLayer = 0, thumbLayer = 0;
    int cullLayer = 8;    // seen by no camera
    int handleLayer = 20; // the gizmo
    uint32_t gfxReflectionLayers = 0;
    uint32_t lightLayers = 0; // what the main light shines on

    // Physics
    int fishPhyLayer = 0, selectableDecoPhyLayer = 0, plantPhyLayer = 0, borderPhyLayer = 0;
    int miniGameSensorLayer = 0;
    uint32_t fishDecoCollisionNoPlantsLayers = 0; // walls and items
    uint32_t fishDecoCollisionLayers = 0;         // and plants
    uint32_t fishAllCollisionLayers = 0;          // and creatures
};

constexpr uint32_t MaskOf(int layer) { return 1u << layer; }

// Which of them touch each other. Creatures and plants among themselves follow the player's options afterwards.
void SetCollidingLayers(const EngineLayers& layers);

} // namespace Shoalcore
