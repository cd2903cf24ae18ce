/*
 * Animates a skeleton by setting its transforms directly. The swim phase drives all beats:
 * UpdateSpine turns it into a wave, places the spine bones one after another from the pivot to the
 * tail, then takes the neck along and beats the wings, and SetAnglesOfAllExtensions swings the
 * fins by the same phase. Bones remember their last angles, from which the next call goes on
 * smoothly. Before that, AddBindPoses must see the unscaled bones, and ScaleBones then brings them
 * to their final size.
 */
#include "engine/fish/bones/FishBones.h"

#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float LeastPhasePerSecond = 10;

float Wrapped(float degrees) { return ShcHelper::NormalizeAngleBetweenMinus180AndPlus180Degrees(degrees); }
Vector3 Wrapped(Vector3 degrees) { return {Wrapped(degrees.x), Wrapped(degrees.y), Wrapped(degrees.z)}; }

// Returns the share of a turn that a bone makes at once, for each axis: little of a small turn, all of a large one.
Vector3 FollowShare(float turn, float snakelike) {
    // Rises from `least` without a turn to 1 at `whole` degrees. For share(0.05f, 45, 4), a turn
    // of 22.5 gives 0.05 + 0.95 / 16 = 0.11, so small turns linger in the body.
    const auto share = [turn](float least, float whole, float power) {
        return least + (1 - least) * std::pow(Clamp01(turn / whole), power);
    };
    const float stiff = share(0.01f, 180, 8);
    return {Lerp(share(0.03f, 10, 4), share(0.01f, 90, 4), snakelike), Lerp(share(0.05f, 45, 4), stiff, snakelike),
            Lerp(share(0.05f, 10, 4), stiff, snakelike)};
}

// A bone between two spine bones keeps its angles in its follower, others in their transform.
// Angles must make the same choice, or smoothing would start from the wrong value.
void SetAngles(const BoneInfo& bone, Vector3 degrees) {
    if (bone.childOfTwoTransform && bone.childOfTwoTransform->useTransformOffset)
        bone.childOfTwoTransform->localEulerAngles = degrees;
    else
        bone.transform->SetLocalEuler(degrees);
}

Vector3 Angles(const BoneInfo& bone) {
    return bone.childOfTwoTransform && bone.childOfTwoTransform->useTransformOffset
               ? bone.childOfTwoTransform->localEulerAngles
               : bone.transform->LocalEuler();
}

} // namespace

BoneInfo::BoneInfo(Transform& bone, int number)
    : transform(&bone),
      index(number),
      baseLocalEulerAngles(bone.LocalEuler()),
      baseLocalPosition(bone.LocalPosition()) {}

void FishBones::Init(const FishData& fishData, float speciesScale) {
    useWhaleStylePropulsion_ = fishData.useWhaleStyleAnimation();
    useRayStyleAnimation_ = fishData.useRayStyleAnimation;
    hasSoftTail_ = !fishData.GetFinDataWithType(static_cast<int>(FinType::TailFin)).empty();
    rayWingFlexibility_ = fishData.rayParameters.wingFlexibility;
    swimAmplitude_ = fishData.maxSwimAmplitude;
    swimPhaseHelper1_ = 2 * Pi / fishData.swimWaveLength;
    bodyLength_ = 100 * speciesScale;
    const float first = 1 / static_cast<float>(spineBoneInfo.size()), skull = fishData.skullEndX;
    // Uses the same measure as `along` in UpdateSpine, where the first bone is at 1 / count and
    // the last at 1. With 5 bones, a skull end of 20 and a start at 60, it is 0.2 + 0.5 * 0.8 =
    // 0.6.
    swimStartAtSpineRelativePosition_ =
        first + (fishData.rayParameters.swimStartX - skull) / (100 - skull) * (1 - first);
    animated_ = true;
}

template <class Bones, class Do>
void FishBones::ForEachBone(Bones& bones, const Do& act) {
    for (auto* bone :
         {&bones.rootBoneInfo, &bones.neckBoneInfo, &bones.jawOriginBoneInfo, &bones.upperJawBoneInfo,
          &bones.lowerJawBoneInfo, &bones.lowerJawBoneInfoScaler, &bones.leftEyeBoneInfo, &bones.rightEyeBoneInfo})
        act(*bone);
    for (auto* some : {&bones.spineBoneInfo, &bones.leftRayBoneInfo, &bones.rightRayBoneInfo})
        for (auto& bone : *some) act(bone);
    for (auto& bone : bones.extensionBoneInfo) act(bone);
}

void FishBones::ScaleBones(float scale, Vector3 offset) {
    const auto place = [&](const platform::Transform& bone) {
        // Bones further down inherit the offset, so adding it there would count it twice. With a
        // scale of 0.5 and an offset of -40, a spine bone at 60 goes to 10.
        return (bone.LocalPosition() + (bone.Parent() == &Transform() ? offset : Vector3())) * scale;
    };
    ForEachBone(*this, [&](BoneInfo& bone) {
        if (bone.transform == &Transform()) return;
        bone.baseLocalPosition = place(*bone.transform);
        bone.transform->SetLocalPosition(bone.baseLocalPosition);
        if (bone.childOfTwoTransform) bone.childOfTwoTransform->Scale(scale);
    });
    for (const auto& point : {pivotTransform, mouthTransform}) point->SetLocalPosition(place(*point));
}

// Computes the bind poses that the bones will have after ScaleBones, which is called later.
void FishBones::AddBindPoses(Mesh& mesh, float meshScale, Vector3 meshOffset) const {
    std::vector<Matrix4> poses;
    ForEachBone(*this, [&](const BoneInfo& bone) {
        const size_t index = static_cast<size_t>(bone.index);
        // ForEachBone doesn't follow the indices: it visits all left wing bones before the right
        // ones, while their indices alternate. So the list grows as needed.
        if (index >= poses.size()) poses.resize(index + 1);
        // Gives the place that ScaleBones will produce, provided that both get the same scale and
        // offset.
        const Vector3 place = Transform().PointToLocal(bone.transform->Position()) + meshOffset;
        const Quaternion turned = Transform().Rotation().Conjugate() * bone.transform->Rotation();
        if (index > 0) poses[index] = PoseMatrix(place * meshScale, turned).Inverse();
    });
    mesh.SetBindPoses(std::move(poses));
}

// Forgets the old position, so that a move made in the meantime doesn't count as swimming, and
// lets the body start straight behind the snout.
void FishBones::StartAnimating() {
    oldPosition_.reset();
    for (BoneInfo& bone : spineBoneInfo) {
        bone.lastBendAngle = pivotTransform->Euler();
        bone.lastSwimAnimAngle = 0;
    }
    animated_ = true;
}

void FishBones::StopAnimating() {
    animated_ = false;
    animTransitionTimer_ = 0;
}

void FishBones::UpdateSwimPhase(Vector3 newPosition, float growScale) {
    // With a length of 60 cm, 3 cm are 5 percent. The first call after StartAnimating only records
    // the position.
    if (oldPosition_) UpdateSwimPhase(Distance(*oldPosition_, newPosition) * 100 / (bodyLength_ * growScale));
    oldPosition_ = newPosition;
}

void FishBones::UpdateSwimPhase(float relativeTravelDist) {
    // Takes the larger value, not the sum: at 60 frames per second, the phase grows by at least
    // 0.17 per frame.
    swimPhase_ += Max(LeastPhasePerSecond * World::Now().Time().FrameSeconds(), relativeTravelDist);
}

void FishBones::UpdateSpine(float swimAnimPower, Vector3 localAngularVelocity, float snakelike) {
    if (!animated_ && animTransitionTimer_ > 1) return;
    // Straightens the body and fades the beat, slowly at first: 0.25 after half a second.
    const float rest = animated_ ? 0 : animTransitionTimer_ * animTransitionTimer_;
    const float count = static_cast<float>(spineBoneInfo.size());
    const platform::Transform* leader = &*pivotTransform;
    Vector3 leaderPlace = leader->LocalPosition(), leaderAngles = leader->Euler();
    for (size_t i = 0; i < spineBoneInfo.size(); ++i) {
        BoneInfo& bone = spineBoneInfo[i];
        platform::Transform& moved = *bone.transform;
        // Keeps the original gap to the leader, turned with it. The leader must already be in its
        // new place, so the loop has to run from the front.
        moved.SetPosition(leader->PointToWorld(bone.baseLocalPosition - leaderPlace));

        const Vector3 turn = Wrapped(leaderAngles - bone.lastBendAngle);
        const float whole = std::fabs(turn.x) + std::fabs(turn.y) + std::fabs(turn.z);
        const Vector3 share = animated_ ? FollowShare(whole, snakelike) : One * Min(1.0f, rest);
        bone.lastBendAngle = Wrapped(bone.lastBendAngle + turn * share);

        const float along = static_cast<float>(i + 1) / count;
        // The beat widens towards the tail, and the growing phase moves the wave backwards. With 5
        // bones, the first gets a fifth of the last one's amplitude.
        const float slope =
            along * swimAmplitude_ * swimAnimPower * std::sin(swimPhaseHelper1_ * (along * 100 - swimPhase_));
        bone.lastSwimAnimAngle = Lerp(bone.lastSwimAnimAngle, std::atan(slope) * ToDegrees, 0.5f);
        const float beat = bone.lastSwimAnimAngle * (1 - rest);

        // Here the last bone stays in line with the one before it instead of beating. `i > 0`
        // ensures that this is a spine bone, not the pivot.
        if (i + 1 == spineBoneInfo.size() && i > 0 && (useWhaleStylePropulsion_ || hasSoftTail_))
            moved.SetRotation(leader->Rotation());
        else
            moved.SetRotation(FromEuler(bone.lastBendAngle) *
                              AngleAxis(beat, useWhaleStylePropulsion_ ? AxisZ : AxisY));
        // Stiffens the front of a ray: halfway to the start of the beat, 0.5 to the power of 8
        // leaves 0.4 percent of the sideways turn. A start of 0 would divide by zero.
        if (useRayStyleAnimation_ && swimStartAtSpineRelativePosition_ != 0) {
            Vector3 angles = moved.LocalEuler();
            angles.y =
                Wrapped(angles.y) * Clamp01(std::pow(Max(0.0f, along / swimStartAtSpineRelativePosition_), 8.0f));
            moved.SetLocalEuler(angles);
        }
        leader = &moved;
        leaderPlace = bone.baseLocalPosition;
        // Hands on the bend without the beat, or the bones behind would take the beat for a curve.
        leaderAngles = bone.lastBendAngle;
    }
    if (!animated_) animTransitionTimer_ += World::Now().Time().FrameSeconds();

    // The neck and the first spine bone are both children of the root, so local values can be
    // copied. Jaws and eyes hang on the neck and come along.
    const platform::Transform& front = *spineBoneInfo.front().transform;
    neckBoneInfo.transform->SetLocalPosition(front.LocalPosition());
    neckBoneInfo.transform->SetLocalRotation(useWhaleStylePropulsion_ ? Slerp({}, front.LocalRotation(), 0.5f)
                                                                      : front.LocalRotation());
    BeatWings(localAngularVelocity);
}

void FishBones::BeatWings(Vector3 localAngularVelocity) {
    const float most = 20 + 10 * std::cos(0.033f * swimPhase_);
    const float shift = rayWingFlexibility_ * (1 + 0.5f * std::sin(0.025f * swimPhase_));
    for (const float side : {1.0f, -1.0f}) {
        std::vector<BoneInfo>& wing = side > 0 ? leftRayBoneInfo : rightRayBoneInfo;
        for (size_t j = 0; j < wing.size(); ++j) {
            const float beat = most * std::sin(0.1f * swimPhase_ + shift * static_cast<float>(j));
            // The beat has opposite signs so that both wings rise together; the turning term has
            // the same sign on both sides, so one wing rises while the other sinks.
            const float wanted = Clamp(10 * localAngularVelocity.y + side * beat, -most, most);
            Vector3 angles = Angles(wing[j]);
            angles.x += Wrapped(wanted - angles.x) / 8;
            SetAngles(wing[j], angles);
        }
    }
}

void FishBones::SetAnglesOfAllExtensions(float turnForce) {
    const float roll = Clamp(0.25f * std::sin(0.05f * swimPhase_) + 0.005f * turnForce, -1.0f, 1.0f);
    const float paddle = std::cos(0.01f * swimPhase_);
    for (ExtensionBoneInfo& bone : extensionBoneInfo) {
        // Maps -1 to the minimum, 0 to the middle and 1 to the maximum: with -45 to 45, a share of
        // 0.5 gives 22.5 degrees.
        const auto within = [&](float share) {
            return Lerp(bone.minRotationRange, bone.maxRotationRange, (share + 1) / 2);
        };
        Vector3 wanted = bone.baseLocalEulerAngles;
        switch (bone.bodyExtensionType) {
        case BodyExtensionType::PelvicFinLeft:
        case BodyExtensionType::PelvicFinRight_Internal:
        case BodyExtensionType::PectoralFinLeft:
        // Paired fins paddle about y and, by falling through, also roll about x like the single
        // fins.
        case BodyExtensionType::PectoralFinRight_Internal: wanted.y += within(paddle).y; [[fallthrough]];
        case BodyExtensionType::BackFin:
        case BodyExtensionType::AnalFin: wanted.x += within(roll).x; break;
        case BodyExtensionType::AnalFinRay:
        case BodyExtensionType::AnalFinRayRight_Internal: wanted.z += within(roll).z; break;
        default: continue;
        }
        const Vector3 now = Angles(bone);
        SetAngles(bone, now + Wrapped(wanted - now) * Vector3(0.1f, 0.2f, 0.1f));
    }
}

} // namespace Shoalcore
