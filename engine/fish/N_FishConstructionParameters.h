#pragma once

#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/fish/ragdoll/BodyHulls.h"
#include "engine/fish/ragdoll/N_FishSkinner.h"

namespace Shoalcore {

// What the builders of one fish share while it is made, and nobody keeps.
struct N_FishConstructionParameters {
    N_FishConstructionParameters(const FishData& species, const FishGeneratorConfig& config, float sizeInCm);
    N_FishConstructionParameters(const N_FishConstructionParameters&) = delete; // its parts refer to each other

    const FishGeneratorConfig& config;
    float sizeInCm;
    ModelFrame frame; // the spine lies on the fish's own x axis
    float mass;       // grams
    FishConstructor fishConstructor;
    FishMeshBuilderConfig fishMeshBuilderConfig;
    N_FishSkinner fishSkinner;
};

} // namespace Shoalcore
