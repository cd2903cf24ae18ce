#pragma once

#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/bones/FishBones.h"

#include <map>

namespace Shoalcore {

class FishConstructor;
struct FishGeneratorConfig;

// Builds a skeleton without rigid bodies for a species and binds its skin to it. Places the bones in percent of the
// length, with y upwards. Nothing in the game uses FishBoneBuilder so far.
class FishBoneBuilder final : public N_FishSkinnerBase {
public:
    FishBoneBuilder(const FishData& fishData, const FishConstructor& constructor, const FishGeneratorConfig& config,
                    float sizeInCm);

    // Creates the skeleton below `parent`, which must be at the origin. Call it only once.
    FishBones& AddBones(platform::SceneObject& parent);
    // All bones, in the order of the skin's bone indices.
    const std::vector<platform::Ref<platform::Transform>>& bonesList() const { return bonesList_; }
    platform::Ref<platform::Mesh> GetMesh(); // call it before FishBones::ScaleBones

    platform::BoneWeight GetBoneWeight(platform::Vector3 position, BoneHint hint,
                                       const BodyEnhancementData* enhancement, float power) const override;
    float modelScale() const override { return modelScale_; }
    platform::Vector3 modelOffset() const override { return modelOffset_; }

private:
    template <class Info = BoneInfo>
    Info GetBone(const std::string& name, platform::Transform& parent, platform::Vector3 position, float turned = 0);
    template <class Info = BoneInfo>
    Info GetBoneBesideSpine(const std::string& name, platform::Vector3 position,
                            std::optional<platform::Vector3> bellyOffset = {});
    void MarkMirrored(); // call it before creating a left bone; its right counterpart must follow
    void AddSpine();
    void AddWings();
    void AddExtensions();
    void AddSpineCollider(const BoneInfo& bone, int index);

    float SpineStep() const;
    // The position along the spine, counted in bones: 0 at the first one.
    float PlaceOnSpine(float x) const { return (x - neckBonePosition_.x) / SpineStep(); }
    std::vector<platform::Vector3> GetBonePositions(const BodyExtensionData& extension) const;
    platform::BoneWeight GetBaseBoneWeight(platform::Vector3 position) const;
    void AddWingWeight(platform::BoneWeight& weight, platform::Vector3 position) const;
    float WingRoot(float x) const; // half the width of the part that doesn't flap

    const FishData& fishData_;
    const FishConstructor& constructor_;
    const FishGeneratorConfig& config_;
    float modelScale_;
    platform::Vector3 modelOffset_;
    platform::Vector3 neckBonePosition_;
    FishBones* fishBones_ = nullptr;
    std::vector<platform::Ref<platform::Transform>> bonesList_;
    std::map<const BodyEnhancementData*, int> extensionBones_; // index of the first bone of each
};

} // namespace Shoalcore
