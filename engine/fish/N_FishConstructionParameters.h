#pragma once

#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/fish/ragdoll/BodyHulls.h"
#include "engine/fish/ragdoll/N_FishSkinner.h"

namespace Shoalcore {

// Data that the builders of a fish share.
struct N_FishConstructionParameters {
    N_FishConstructionParameters(const FishData& species, const FishGeneratorConfig& config, float sizeInCm);
    N_FishConstructionParameters(const N_FishConstructionParameters&) = delete; // its members refer to each other

    const FishGeneratorConfig& config;
    float sizeInCm;
    ModelFrame frame; // puts the spine on the x axis of the fish
    float mass;       // in grams
    FishConstructor fishConstructor;
    FishMeshBuilderConfig fishMeshBuilderConfig;
    N_FishSkinner fishSkinner;
};

} // namespace Shoalcore
