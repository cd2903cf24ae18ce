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
// the tail. The snout points along -x. Lengths in cm.
class N_FishRagdoll final : public N_FishRagdollBase {
public:
    // Indices of the skin's bones. The segments begin at FirstSegment. After them come the bones of antennae, left and
    // right by turns.
    enum Bone { JawOrigin, UpperJaw, LowerJaw, LowerJawScaler, LeftEye, RightEye, Head, FirstSegment };
    // Reasons why the fish doesn't move. Unless it is only paused, it doesn't collide with anything either.
    enum class Hold : uint8_t { Paused = 1, Egg = 2, Hidden = 4, Unplaced = 8 };

    N_FishRagdoll(N_Fish& parent, const N_FishConstructionParameters& parameters);
    ~N_FishRagdoll() override;

    void SetHeld(Hold reason, bool held);
    bool IsHeld(Hold reason) const { return (held_ & static_cast<uint8_t>(reason)) != 0; }
    bool Moves() const { return held_ == 0; }
    // False makes the body stiff.
    void SetAnimated(bool animated);
    bool isAnimated() const { return isAnimated_; }

    // Returns a factor for the speed of a fish: long fish swim faster.
    static float MoveSpeedEnhance(float lengthInCm) { return 1 + 0.25f * platform::Clamp01(lengthInCm / 25); }
    // Call it in each physics step.
    void Swim(const SwimWish& wish);
    // Call it in each frame.
    void Update();
    // 1 if the head is turned as the brain wants, 0 if it looks the other way.
    float lookAtTargetFactor() const { return lookAtTargetFactor_; }

    void MovePosition(platform::Vector3 position);
    void MoveRotation(platform::Quaternion rotation);
    void SetToNullPos(); // straightens the body
    void RecalcAfterSizeChange();

    void FixHeadForSucking(bool fix);
    void RemoveForces(); // stops all motion
    void ResetMoveHistory();
    void SetCollisionWith(const N_FishRagdoll& other, bool collide);
    void IgnoreCollisionWith(platform::Collider& collider, bool ignore);

    // Mouth and gills: 0 is closed, 1 open. Eyes: x from -1 (down) to 1 (up), y from -1 (backwards) to 1 (forwards).
    float OpenMouth() const { return openMouth_; }
    void SetOpenMouth(float open, bool atOnce = false); // without `atOnce`, call it in each frame for half a second
    void SetOpenGill(float open);
    void SetEyes(platform::Vector2 left, platform::Vector2 right);

    const std::vector<platform::Transform*>& bones() const { return bones_; }
    int boneCount() const { return static_cast<int>(bodies_.size()) - 1; } // number of segments
    // Index of the first bone after the segments.
    int extBoneStartIdx() const { return FirstSegment + boneCount(); }
    // A pair of antennae. Their bones are ordered from the root outwards, left and right by turns.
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
    void Refresh(); // lets the bodies move and collide, or not, as held_ and isAnimated_ say

    // The steps of Swim.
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

    void BeatWings(); // for rays, in each frame
    void KeepOut();   // after each physics step: keeps the fish out of glass and stones
    void KeepIn(const IAquarium& tank);
    const IAquarium* GlassAround() const; // null without a tank, in habitats and in mini games
    platform::Vector3 BackInside(const IAquarium& tank) const;
    platform::Vector3 BackInside(const IAquarium& tank, size_t body) const;
    void KeepSnoutOut();
    void GiveWay(platform::Vector3 offset);
    std::vector<platform::Vector3> BodyPositions() const;

    N_Fish& parent_;
    const FishData& fishData_;
    float scale_ = 1; // cm per percent of the body's length, before the fish has grown

    std::vector<platform::Transform*> bones_;
    std::vector<platform::RigidBody*> bodies_; // the head, then the segments
    std::vector<platform::Joint*> joints_;     // of the segments
    struct AntennaBody {
        platform::RigidBody* body;
        platform::Joint* joint;
    };
    std::vector<AntennaBody> antennaBodies_;
    std::vector<Antenna> antennae_;
    std::vector<platform::Collider*> allColliders_; // those of the body come first
    // The space that each body takes up with its collider and its stiff fins: corners in its local space, before the
    // fish has grown.
    struct Outline {
        std::vector<platform::Vector3> corners;
        float radius = 0;
        bool isSoft = false; // for a tail fin
    };
    std::vector<Outline> outlines_;
    platform::Transform *mouth_ = nullptr, *center_ = nullptr;
    float distToNeck_ = 0, segmentLength_ = 0; // before the fish has grown
    platform::Vector3 snout_;                  // relative to the head, also before growing
    std::vector<float> nullPositions_;         // x of the segments in a straight body

    uint8_t held_ = static_cast<uint8_t>(Hold::Unplaced);
    bool isAnimated_ = true;

    float openMouth_ = 0, openGill_ = 0;
    float eyeMoveRangeDegrees_ = 0;

    MoveHistory moveHistory_;
    float lookAtTargetFactor_ = 0, swimAngleDamper_ = 0;
    float swimPhase_ = 0;  // radians
    float phaseSpeed_ = 0; // change of swimPhase_ per second
    float ease_ = 1;       // factor of the swing: slow fish swing less
    float wingPhase_ = 0;
    // The rhythm in which small fish beat their tails and glide; see Tuning.Glide.
    bool glides_ = false;
    float untilChange_ = 0;            // seconds
    float variety_ = 0;                // differs each time, 0 to 1
    float stroke_ = 1, pushShare_ = 1; // swing and speed, relative to those of a fish that never glides
    float moveSpeedEnhance_ = 1;
    platform::Quaternion lastTargetRotation_{0, 0, 0, 0};
};

} // namespace Shoalcore
