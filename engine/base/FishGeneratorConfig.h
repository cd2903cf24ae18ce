#pragma once

#include "engine/base/TextureGeneratorConfig.h"
#include "engine/base/ThumbGeneratorConfig.h"
#include "platform/content/Record.h"

#include <vector>

namespace Shoalcore {

// How finely the bodies of fish are built.
struct LodData {
    int baseLengthSteps = 24;                     // columns of vertices along the body; its length adds more
    float lengthStepAddedByLengthInUnits = 0.25f; // further columns for each cm
    bool renderGill = true, renderEye = true, renderMouth = true;

    int GetLengthStepsBySize(float sizeInCm) const;

    static constexpr int MaxLengthSteps = 48;
    static void Describe(platform::Fields<LodData>& f);
};

// Settings for the generation of creatures, and the layers of the scene. The game uses the record "Default".
struct FishGeneratorConfig : platform::Record {
    std::vector<LodData> lodData{LodData()}; // only the first one is used so far

    // Scene layers that decide what collides with what
    int fishCollisionLayer = 1, decoCollisionLayer = 1, plantCollisionLayer = 1, borderCollisionLayer = 1;
    int miniGameSensorLayer = 1;
    // Scene layers, by which cameras choose what they draw
    int fishGfxLayer = 1, decoGfxLayer = 1, aquariumBorderGfxLayer = 1, waterSurfaceGfxLayer = 1;
    int hiddenMirrorLayer = 1; // only visible in mirrors
    int roomGfxLayer = 1;

    bool supportPhenotypes = false; // if false, a creature's random seed doesn't change its look
    TextureGeneratorConfig textureGeneratorConfig;
    ThumbGeneratorConfig thumbGeneratorConfig;
    int meshCacheSize = 0; // number of bodies that the cache keeps

    static void Describe(platform::Fields<FishGeneratorConfig>& f);
};

} // namespace Shoalcore
