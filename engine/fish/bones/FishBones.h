#pragma once

#include "engine/connector/ChildOfTwoTransform.h"
#include "engine/species/addons/BodyExtensionData.h"

#include <optional>
#include <set>
#include <vector>

namespace platform {
class Mesh;
}

namespace Shoalcore {

class FishData;

// One bone, as it was made. Angles in degrees.
struct BoneInfo {
    BoneInfo() = default;
    BoneInfo(platform::Transform& bone, int number);

    platform::Ref<platform::Transform> transform;
    int index = 0; // in the skin
    platform::Vector3 baseLocalEulerAngles, baseLocalPosition;
    platform::Ref<ChildOfTwoTransform> childOfTwoTransform; // of those between two bones of the spine
    float lastSwimAnimAngle = 0;
    platform::Vector3 lastBendAngle;
};

// A bone of what grows out of the body.
struct ExtensionBoneInfo : BoneInfo {
    using BoneInfo::BoneInfo;

    platform::Vector3 minRotationRange{-45, -15, -45}, maxRotationRange{45, 15, 45};
    BodyExtensionType bodyExtensionType = BodyExtensionType::None;
};

// A skeleton without physics: a wave runs along its spine, and the body follows its head round a curve. It is made by a
// FishBoneBuilder, in percent of the fish's length; once the skin hangs on it, ScaleBones makes it as large as the
// fish. Its object leads it, with the snout along -x.
class FishBones : public platform::Component {
public:
    BoneInfo rootBoneInfo, neckBoneInfo, jawOriginBoneInfo, upperJawBoneInfo, lowerJawBoneInfo, lowerJawBoneInfoScaler,
        leftEyeBoneInfo, rightEyeBoneInfo;
    std::vector<BoneInfo> spineBoneInfo;                     // from the neck to the tail
    std::vector<BoneInfo> leftRayBoneInfo, rightRayBoneInfo; // of wings
    std::vector<ExtensionBoneInfo> extensionBoneInfo;
    platform::Ref<platform::Transform> pivotTransform; // the snout, which the spine follows
    platform::Ref<platform::Transform> mouthTransform;
    std::set<int> boneIndicesToBeMirrored; // left ones; the right one comes next

    void Init(const FishData& fishData, float speciesScale); // cm per percent of the length
    void ScaleBones(float scale, platform::Vector3 offset);
    void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const;

    void StartAnimating();
    void StopAnimating(); // comes to rest within a second

    // Each frame, in this order. The phase counts the way in percent of the length.
    void UpdateSwimPhase(platform::Vector3 newPosition, float growScale);
    void UpdateSwimPhase(float relativeTravelDist);
    // A power of 1 beats as far as the species can. Snakelike, 0 to 1: the body keeps to the way of its head for
    // longer.
    void UpdateSpine(float swimAnimPower, platform::Vector3 localAngularVelocity, float snakelike);
    void SetAnglesOfAllExtensions(float turnForce);

private:
    template <class Bones, class Do>
    static void ForEachBone(Bones& bones, const Do& act);
    void BeatWings(platform::Vector3 localAngularVelocity);

    float swimPhaseHelper1_ = 1; // radians per percent of the length
    float swimAmplitude_ = 1;    // slope of the tail
    float bodyLength_ = 100;
    bool useWhaleStylePropulsion_ = false, useRayStyleAnimation_ = false, hasSoftTail_ = false;
    float rayWingFlexibility_ = 0;
    float swimStartAtSpineRelativePosition_ = 0; // before it the body of a ray is stiff
    float swimPhase_ = 0;
    bool animated_ = true;
    float animTransitionTimer_ = 0; // seconds since it was stopped
    std::optional<platform::Vector3> oldPosition_;
};

} // namespace Shoalcore
