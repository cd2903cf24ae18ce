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

// A bone, with its original pose. Angles in degrees.
struct BoneInfo {
    BoneInfo() = default;
    BoneInfo(platform::Transform& bone, int number);

    platform::Ref<platform::Transform> transform;
    int index = 0; // bone index in the skin
    platform::Vector3 baseLocalEulerAngles, baseLocalPosition;
    platform::Ref<ChildOfTwoTransform> childOfTwoTransform; // attaches the bone beside the spine; may be null
    float lastSwimAnimAngle = 0;
    platform::Vector3 lastBendAngle;
};

struct ExtensionBoneInfo : BoneInfo {
    using BoneInfo::BoneInfo;

    platform::Vector3 minRotationRange{-45, -15, -45}, maxRotationRange{45, 15, 45};
    BodyExtensionType bodyExtensionType = BodyExtensionType::None;
};

// A skeleton without rigid bodies: a wave runs along its spine, and the body follows the head round curves. After the
// skin is bound to it, ScaleBones gives it the size of the fish. To move the fish, move its object; the snout points
// along -x.
class FishBones : public platform::Component {
public:
    BoneInfo rootBoneInfo, neckBoneInfo, jawOriginBoneInfo, upperJawBoneInfo, lowerJawBoneInfo, lowerJawBoneInfoScaler,
        leftEyeBoneInfo, rightEyeBoneInfo;
    std::vector<BoneInfo> spineBoneInfo;                     // from the neck to the tail
    std::vector<BoneInfo> leftRayBoneInfo, rightRayBoneInfo; // wings of rays
    std::vector<ExtensionBoneInfo> extensionBoneInfo;
    platform::Ref<platform::Transform> pivotTransform; // the snout, which the spine follows
    platform::Ref<platform::Transform> mouthTransform;
    std::set<int> boneIndicesToBeMirrored; // left bones; the right counterpart has the next index

    void Init(const FishData& fishData, float speciesScale); // `speciesScale` in cm per percent of the length
    // Multiplies the distances between bones by `scale`. First moves the bones directly below the root by `offset`.
    void ScaleBones(float scale, platform::Vector3 offset);
    void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const;

    void StartAnimating();
    void StopAnimating(); // comes to rest within a second

    // Call in each frame: one of the two UpdateSwimPhase, then UpdateSpine, then SetAnglesOfAllExtensions. The swim
    // phase is the distance covered, in percent of the length; it also advances slowly while the fish stands still.
    void UpdateSwimPhase(platform::Vector3 newPosition, float growScale);
    void UpdateSwimPhase(float relativeTravelDist);
    // Lets a wave run along the spine and bends the body in curves. `swimAnimPower` 1 gives the widest beat of the
    // species. The higher `snakelike` (0 to 1), the longer the body keeps to the path of its head.
    void UpdateSpine(float swimAnimPower, platform::Vector3 localAngularVelocity, float snakelike);
    void SetAnglesOfAllExtensions(float turnForce);

private:
    template <class Bones, class Do>
    static void ForEachBone(Bones& bones, const Do& act);
    void BeatWings(platform::Vector3 localAngularVelocity);

    float swimPhaseHelper1_ = 1; // radians per percent of the length
    float swimAmplitude_ = 1;    // slope of the tail when it beats widest
    float bodyLength_ = 100;
    bool useWhaleStylePropulsion_ = false, useRayStyleAnimation_ = false, hasSoftTail_ = false;
    float rayWingFlexibility_ = 0;
    // Position on the spine, 0 to 1. In front of it, the body of a ray hardly bends sideways.
    float swimStartAtSpineRelativePosition_ = 0;
    float swimPhase_ = 0;
    bool animated_ = true;
    float animTransitionTimer_ = 0; // seconds since StopAnimating
    std::optional<platform::Vector3> oldPosition_;
};

} // namespace Shoalcore
