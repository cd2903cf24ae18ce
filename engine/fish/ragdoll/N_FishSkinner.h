/*
 * Binds skin to a ragdoll that is handed over after construction, since weights depend on where
 * its bones are, while the scale and offset of the model come from the frame alone.
 */
#pragma once

#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/ragdoll/BodyHulls.h"

namespace Shoalcore {

class FishData;
class N_FishRagdoll;

class N_FishSkinner final : public N_FishSkinnerBase {
public:
    N_FishSkinner(const FishData& fishData, const ModelFrame& frame) : fishData_(fishData), frame_(frame) {}

    void SetRagdoll(const N_FishRagdoll& ragdoll) { ragdoll_ = &ragdoll; } // call it before GetBoneWeight

    platform::BoneWeight GetBoneWeight(platform::Vector3 position, BoneHint hint,
                                       const BodyEnhancementData* enhancement, float power) const override;
    float modelScale() const override { return frame_.scale; }
    // Divided so that scaling a shifted point by modelScale yields exactly frame_.offset.
    platform::Vector3 modelOffset() const override { return frame_.offset / frame_.scale; }

private:
    platform::BoneWeight OnAntenna(const std::vector<int>& bones, float power) const;
    platform::BoneWeight OnSpine(float x) const;

    const FishData& fishData_;
    ModelFrame frame_;
    // Borrowed like fishData_, so both must outlive this skinner's use.
    const N_FishRagdoll* ragdoll_ = nullptr;
};

} // namespace Shoalcore
