/*
 * Passes a mesh builder's questions about mirrored bones and bind poses on to a FishBones, of
 * which it keeps only a reference, so that object must outlive the wrapper.
 */
#pragma once

#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/fish/bones/FishBones.h"

namespace Shoalcore {

// Lets FishMeshBuilder build a mesh for FishBones.
class O_FishRagdollBonesWrapper final : public N_FishRagdollBase {
public:
    explicit O_FishRagdollBonesWrapper(const FishBones& fishBones) : fishBones_(fishBones) {}

    bool BoneIdxHasToBeMirrored(int boneIndex) const override {
        return fishBones_.boneIndicesToBeMirrored.contains(boneIndex);
    }
    void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const override {
        fishBones_.AddBindPoses(mesh, meshScale, meshOffset);
    }

private:
    const FishBones& fishBones_;
};

} // namespace Shoalcore
