#pragma once

#include "engine/animals/AnimalSkin.h"
#include "engine/animals/crabs/CrabAnimationData.h"
#include "engine/animals/crabs/CrabArm.h"
#include "engine/animals/crabs/CrabData.h"
#include "engine/animals/crabs/CrabGait.h"
#include "engine/animals/crabs/CrabLeg.h"
#include "engine/contract/animals/IAnimal.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/RayHit.h"
#include "platform/scene/Component.h"

#include <array>
#include <deque>
#include <memory>
#include <optional>
#include <vector>

namespace platform {
class HullCollider;
struct PhysicsMaterial;
} // namespace platform

namespace CrabEngine {

enum class CrabAction { Idle, Walk, Eat, CleanEye, Hide, Defend };
enum class CrabAnimation { Default, Eat, SearchFood, CleanEye, Defend, Hide };
enum class LeftRightConfiguration { Both, Left, Right };

// An action of a crab, planned or in progress.
struct CrabAnimationInfo {
    CrabAction crabAction = CrabAction::Idle;
    CrabAnimation animation = CrabAnimation::Default;
    LeftRightConfiguration armSelector = LeftRightConfiguration::Both;
    float secondsRemaining = 0;
    bool started = false;
};

// Physics layers: masks for what a crab walks on (`stand`), must not climb (`noClimb`) and avoids with its claws
// (`feel`), and the number of its own layer (`own`).
struct CrabLayers {
    uint32_t stand = 0, noClimb = 0, feel = 0;
    int own = 0;
};

// A living crab, which walks sideways. Forces hold its shell above the ground and parallel to it. The legs carry
// nothing: they are only animated.
class Crab : public platform::Component, public virtual Shoalcore::IAnimal, public platform::TriggerListener {
public:
    // Call it right after the crab was created, while it is at the origin. Without `isSimulated`, the crab stands still
    // for a picture.
    void InitFromLibrary(const CrabData& species, const platform::AssetLoad<CrabAddrData>& assets,
                         const platform::Material& look, const platform::PhysicsMaterial* touch, bool isSimulated);

    const CrabAnimationData& animationData() const { return animationData_; }
    const CrabLayers& layers() const { return layers_; }
    platform::HullCollider& meshCollider() const { return *meshCollider_; }
    std::optional<platform::RayHit> Raycast(const platform::Ray& ray, float length, uint32_t layers) const;
    const std::vector<std::unique_ptr<CrabLeg>>& allLegs() const { return allLegs_; }
    CrabArm& Arm(bool left) const { return left ? *leftArm_ : *rightArm_; }
    bool isMoving() const { return isMoving_; }
    bool isAtWall() const { return isAtWall_; } // whether there is a wall close to it
    float relativeWalkSpeed() const { return relativeWalkSpeed_; }
    void EmitDirt(platform::Vector3 position, float relativePower) const;

    const std::deque<CrabAnimationInfo>& actionQueue() const { return actionQueue_; }
    void AddAnimationInfo(CrabAction action); // appends an action; Hide and Defend start at once
    void ResetWalkTarget(std::optional<platform::Vector3> direction = {});

    std::string SpeciesName() const override { return crabData_->Name; }
    platform::SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override { return Transform(); }
    platform::RigidBody* myRigidbody() const override { return body_; }
    platform::Vector3 centerPosition() const override;
    platform::Renderer& renderer() const override;
    float sizeInCm() const override { return sizeInCm_; }
    float relativeSize() const override { return relativeSize_; }
    void SetRelativeSize(float size, float age = 1) override;
    void SetPose(platform::Vector3 position, platform::Quaternion rotation) override;
    Shoalcore::PoseInTank FindRestingPlace(const Shoalcore::IAquarium& tank) const override;
    void Pause(bool pause) override;
    void MakeUnresponsive(bool unresponsive) override;
    void ResetBrain() override;
    void Knock() override {}
    void SetSickness(float) override {}
    void SetCustomizedColorTexture(platform::Ref<platform::RenderTexture> texture) override {
        skin_.colors.Customize(texture);
    }
    void ResetColorCustomization() override { skin_.colors.Reset(); }

    void OnPhysicsStep() override;
    void OnFrame() override;
    void OnTriggerStay(platform::Collider& trigger, platform::Collider& other) override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<Crab>&) {}

private:
    // A ray from the body to the ground, in the crab's local frame.
    struct BodyRay {
        platform::Vector3 start, direction;
    };
    // What the body's rays have measured of the ground.
    struct Ground {
        float meanDepth = 0, smallestDepth = 0; // below the body
        platform::Vector3 normal{0, 1, 0};
    };

    void InitMove();
    void AddAttackTrigger();
    Ground FeelGround();
    void Move();
    void SmoothSurfaceEncountered(platform::Vector3 preventDirection);
    void UpdateKinematic();

    void Think();
    bool PerformAnimation();
    void PlayAnimation(CrabAnimation animation, LeftRightConfiguration arms);
    void PlayArmAnim(CrabAnimation animation, bool left);
    void UpdateEyeAnimation();

    const CrabData* crabData_ = nullptr;
    platform::AssetLoad<CrabAddrData> assets_;
    CrabAnimationData animationData_;
    CrabLayers layers_;
    Shoalcore::AnimalSkin skin_;
    platform::RigidBody* body_ = nullptr;
    platform::HullCollider* meshCollider_ = nullptr;
    std::vector<std::unique_ptr<CrabLeg>> allLegs_; // from the front, the left one of each pair first
    CrabGait gait_;
    std::unique_ptr<CrabArm> leftArm_, rightArm_;
    std::vector<BodyRay> innerRays_, outerRays_;

    float relativeSize_ = -1, sizeInCm_ = 1;
    float walkPower_ = 10, sizeBasedSpeedMultiplier_ = 1;
    bool paused_ = false, unresponsive_ = false, isSimulated_ = true;

    platform::Vector3 moveForce_; // distance that it wants to walk in a physics step
    float rotateForce_ = 0;       // degrees that it wants to turn to the right in a physics step
    bool isMoving_ = false;
    float heigtAboveGroundAbsolute_ = 0;
    bool pushedBack_ = false; // in the present physics step
    bool isAtWall_ = false;
    int stepsAtRest_ = 0;

    float moodWalk_ = 0, moodCleanEye_ = 0, moodFight_ = 0, moodHide_ = 0; // at 1, the crab acts on the mood
    float relativeWalkSpeed_ = 0.5f;
    std::deque<CrabAnimationInfo> actionQueue_;
    platform::Vector3 globalWalkDir_;
    float nextTargetInSec_ = 0;
    bool useTriggerThisFrame_ = true;

    struct Eye {
        float phase = 1, targetPhase = 1; // 0: down, 1: up
    };
    Eye leftEye_, rightEye_;
};

} // namespace CrabEngine
