#pragma once

#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/fish/brain/SwimWish.h"
#include "engine/fish/ragdoll/MoveHistory.h"
#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

#include <array>
#include <cstdint>
#include <vector>

namespace platform {
class Collider;
class Joint;
class RigidBody;
class SceneObject;
class Transform;
} // namespace platform

namespace Shoalcore {

class BodyExtensionData;
class FishData;
class IAquarium;
class N_Fish;
struct N_FishConstructionParameters;

// The physical body of a fish: a head, which is the fish's own object, and a chain of jointed segments from the neck to
// the tail. The snout looks along -x. It swims by forces and torques alone. Lengths in cm.
class N_FishRagdoll final : public N_FishRagdollBase {
public:
    // Bones of the skin; from FirstSegment on the segments, then those of antennae: left and right by turns.
    enum Bone { JawOrigin, UpperJaw, LowerJaw, LowerJawScaler, LeftEye, RightEye, Head, FirstSegment };
    // Reasons to stand still. Without a place, in an egg and hidden it touches nothing, either.
    enum class Hold : uint8_t { Paused = 1, Egg = 2, Hidden = 4, Unplaced = 8 };

    N_FishRagdoll(N_Fish& parent, const N_FishConstructionParameters& parameters);
    ~N_FishRagdoll() override;

    void SetHeld(Hold reason, bool held);
    bool IsHeld(Hold reason) const { return (held_ & static_cast<uint8_t>(reason)) != 0; }
    bool Moves() const { return held_ == 0; }
    // False: stiff, for fish that are small in the picture.
    void SetAnimated(bool animated);
    bool isAnimated() const { return isAnimated_; }

    // How many times as fast as the tank allows it swims: long fish up to a quarter faster.
    static float MoveSpeedEnhance(float lengthInCm) { return 1 + 0.25f * platform::Clamp01(lengthInCm / 25); }
    // Every physics step.
    void Swim(const SwimWish& wish);
    // Every frame.
    void Update();
    // 0: the head looks away from where the brain wants to go, 1: it looks there.
    float lookAtTargetFactor() const { return lookAtTargetFactor_; }

    void MovePosition(platform::Vector3 position);
    void MoveRotation(platform::Quaternion rotation);
    void SetToNullPos(); // straightens the body
    void RecalcAfterSizeChange();

    // For plans.
    void FixHeadForSucking(bool fix);
    void RemoveForces(); // stops all motion
    void ResetMoveHistory();
    void SetCollisionWith(const N_FishRagdoll& other, bool collide);
    void IgnoreCollisionWith(platform::Collider& collider, bool ignore);

    // Expressions. Shares from 0 to 1; eyes from -1 to 1 sideways and up.
    float OpenMouth() const { return openMouth_; }
    void SetOpenMouth(float open, bool atOnce = false); // else it gets there within half a second
    void SetOpenGill(float open);
    void SetEyes(platform::Vector2 left, platform::Vector2 right);

    // The skeleton.
    const std::vector<platform::Transform*>& bones() const { return bones_; }
    int boneCount() const { return static_cast<int>(bodies_.size()) - 1; } // segments
    // The first bone behind the segments.
    int extBoneStartIdx() const { return FirstSegment + boneCount(); }
    // Of an antenna, left and right by turns from the root on.
    struct Antenna {
        const BodyExtensionData* data;
        std::vector<int> bones;
    };
    const std::vector<Antenna>& antennae() const { return antennae_; }
    platform::Transform& headTransform() const { return *bones_[Head]; }
    platform::RigidBody& headRigidbody() const { return *bodies_.front(); }
    platform::RigidBody& tailRigidbody() const { return *bodies_.back(); }
    platform::Transform& centerTransform() const { return *center_; }
    platform::Transform& mouthTransform() const { return *mouth_; }
    platform::Transform& innerMouthTransform() const { return *bones_[JawOrigin]; }
    const std::vector<platform::Collider*>& allColliders() const { return allColliders_; }

    void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const override;
    bool BoneIdxHasToBeMirrored(int boneIndex) const override;

private:
    struct Step;

    void AddSegments(float mass);
    void AddColliders(const N_FishConstructionParameters& parameters);
    void AddFace(const N_FishConstructionParameters& parameters);
    void AddAntennae(const N_FishConstructionParameters& parameters);
    void AddHull(platform::SceneObject& bone, std::vector<platform::Vector3> corners);
    void AddOutline(const N_FishConstructionParameters& parameters);
    void Refresh(); // what follows from the reasons to stand still

    // The steps of Swim, in their order.
    platform::Vector3 BackFor(const SwimWish& wish, platform::Quaternion head) const; // where its back should point
    void LookFor(const SwimWish& wish, platform::Quaternion head, platform::Vector3 up);
    void KeepRhythm(const SwimWish& wish, float seconds);
    void Move(Step& step, const SwimWish& wish, float amount);
    platform::Vector3 FlowAround() const;
    platform::Vector3 PlaceAhead(const Step& step, const SwimWish& wish, float amount) const;
    void Beat(float amount, float seconds);
    void RememberWay(const Step& step);
    void TurnHead(Step& step, const SwimWish& wish);
    void Wave(Step& step, const SwimWish& wish, platform::Vector3 up) const;

    void BeatWings(); // of rays, every frame
    // After a physics step.
    void KeepOut(); // of glass and stones
    void KeepIn(const IAquarium& tank);
    const IAquarium* GlassAround() const; // none in the sea
    platform::Vector3 BackInside(const IAquarium& tank) const;
    platform::Vector3 BackInside(const IAquarium& tank, size_t body) const;
    void KeepSnoutOut();
    void GiveWay(platform::Vector3 offset);
    std::vector<platform::Vector3> BodyPositions() const;

    N_Fish& parent_;
    const FishData& fishData_;
    float scale_ = 1; // cm per percent of the length when built

    std::vector<platform::Transform*> bones_;
    std::vector<platform::RigidBody*> bodies_; // the head, then the segments
    std::vector<platform::Joint*> joints_;     // of the segments
    struct AntennaBody {
        platform::RigidBody* body;
        platform::Joint* joint;
    };
    std::vector<AntennaBody> antennaBodies_;
    std::vector<Antenna> antennae_;
    std::vector<platform::Collider*> allColliders_; // of the body first
    // How far each body reaches with its hull and its stiff fins: corners in its frame, before growing.
    struct Outline {
        std::vector<platform::Vector3> corners;
        float radius = 0;
    };
    std::vector<Outline> outlines_;
    platform::Transform *mouth_ = nullptr, *center_ = nullptr;
    float distToNeck_ = 0, segmentLength_ = 0; // before growing
    platform::Vector3 snout_;                  // likewise, seen from the head
    std::vector<float> nullPositions_;         // x of the segments

    uint8_t held_ = static_cast<uint8_t>(Hold::Unplaced);
    bool isAnimated_ = true;

    float openMouth_ = 0, openGill_ = 0;
    float eyeMoveRangeDegrees_ = 0;

    MoveHistory moveHistory_;
    float lookAtTargetFactor_ = 0, swimAngleDamper_ = 0;
    float swimPhase_ = 0;  // radians
    float phaseSpeed_ = 0; // by how much it grows a second
    float ease_ = 1;       // slow fish swing less
    float wingPhase_ = 0;
    // Beats and glides by turns, of lengths that differ each time.
    bool glides_ = false;
    float untilChange_ = 0;            // seconds
    float variety_ = 0;                // 0 to 1
    float stroke_ = 1, pushShare_ = 1; // how far it swings, and swims, of what it would without glides
    float moveSpeedEnhance_ = 1;
    platform::Quaternion lastTargetRotation_{0, 0, 0, 0};
};

} // namespace Shoalcore
