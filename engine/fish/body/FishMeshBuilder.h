#pragma once

#include "engine/fish/body/MeshCreationData.h"

namespace Shoalcore {

class FishMeshBuilderConfig;
class N_FishSkinnerBase;

// Builds the skinned mesh of a creature's body: a grid over the skin, and parts such as eyes and mouth that fill holes
// in the grid. Create a new `config` for each build, since building changes the parts in it.
class FishMeshBuilder {
public:
    FishMeshBuilder(const FishData& fishData, const FishConstructor& constructor, N_FishSkinnerBase& skinner,
                    FishMeshBuilderConfig& config)
        : fishData_(fishData), constructor_(constructor), skinner_(skinner), config_(config) {}

    // Throws std::length_error if the mesh would become too large.
    platform::Ref<platform::Mesh> GetMesh(const N_FishRagdollBase& ragdoll);

private:
    const FishData& fishData_;
    const FishConstructor& constructor_;
    N_FishSkinnerBase& skinner_;
    FishMeshBuilderConfig& config_;
};

} // namespace Shoalcore
