/*
 * Gives every vertex to bone 0 at full weight, so that a mesh can be built without a real
 * skeleton. Scale and offset pass through from the builder's config, and no bind poses are added.
 */
#pragma once

#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"

namespace tests {

// A skeleton of one bone, to which the whole mesh is attached.
struct OneBone : Shoalcore::N_FishSkinnerBase, Shoalcore::N_FishRagdollBase {
    explicit OneBone(const Shoalcore::FishMeshBuilderConfig& config) : config(config) {}

    platform::BoneWeight GetBoneWeight(platform::Vector3, Shoalcore::BoneHint, const Shoalcore::BodyEnhancementData*,
                                       float) const override {
        return {{}, {1, 0, 0, 0}};
    }
    float modelScale() const override { return config.modelScale; }
    platform::Vector3 modelOffset() const override { return config.modelOffset; }
    void AddBindPoses(platform::Mesh&, float, platform::Vector3) const override {}
    bool BoneIdxHasToBeMirrored(int) const override { return false; }

    // Only a reference, so the config must outlive this object.
    const Shoalcore::FishMeshBuilderConfig& config;
};

} // namespace tests
