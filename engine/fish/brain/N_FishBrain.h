#pragma once

#include "engine/fish/brain/BodyPlay.h"
#include "engine/fish/brain/InstructionStack.h"
#include "engine/fish/brain/StuckSense.h"
#include "engine/fish/brain/SwimWish.h"
#include "platform/physics/RayHit.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <span>

namespace platform {
class Collider;
class Random;
} // namespace platform

namespace Shoalcore {

class AquariumZone;
class FishData;
class IAquariumManager;
class IFoodParticle;
struct GlassPoint;

// How much a fish wants to do something, from 0 to 1. At 1, the fish makes a plan for it (see TargetInstruction) as
// soon as possible.
struct FishMoods {
    float School = 0, Nibble = 0, Attack = 0, Stay = 0, Anemone = 0;
    // `StayAtFloor` never becomes a plan. While it is set, the fish stays near the floor when it wanders or schools.
    bool StayAtFloor = false, Suck = false;
};

// Decides what a fish does: the plan on top of the stack steers the fish.
class N_FishBrain {
public:
    explicit N_FishBrain(N_Fish& parent);
    N_FishBrain(const N_FishBrain&) = delete;
    ~N_FishBrain();

    N_Fish& parent() const { return parent_; }
    const SwimWish& wish() const { return wish_; }
    InstructionStack& instructionStack() { return stack_; }
    FishMoods& Moods() { return moods_; }
    float anger() const { return fins_.anger(); }

    void PhysicsStep(float dt);
    // Call it in each frame.
    void Animate(float dt);

    bool isEscaping() const;
    bool NightMode() const;
    bool staysInOpenWater() const; // lives in a habitat
    // Returns the flake that the fish should eat next, or null.
    IFoodParticle* FoodToEat() const;
    void Clear(); // drops all plans but wandering
    void ResetSpeed() { nextSpeedChangeInSec_ = 0; }
    void RefreshAfterSizeChange();

    void NotifyAboutAttack(N_Fish& attacker);
    void DiverDidDetectMe(platform::Vector3 diverPosition);
    void DiverDidScareMe();
    void Knock();
    void SetNewPlayerControlledTargetPosition(platform::Vector3 position);
    void SetNewPlayerControlledTargetVector(platform::Vector3 direction, float speedMove, float speedRotate);

    // After SetFixedZone, the fish prefers that zone until another one is set; null lets it choose a zone again.
    const AquariumZone* activeZone() const { return activeZone_.get(); }
    void SetFixedZone(std::shared_ptr<AquariumZone> zone);
    void RefreshZones(); // chooses a random zone of the tank, unless the zone is fixed

    // All directions are in world space.
    std::optional<platform::Vector3> GetAvoidVector();
    platform::Vector3 GetWanderVector(float dt);
    // Returns `way` with length 1, and less steep if it leads up or down too steeply.
    platform::Vector3 Flattened(platform::Vector3 way) const;
    // Returns the direction `wandering`, changed so that the fish stays near the floor.
    platform::Vector3 GetFloorVector(platform::Vector3 wandering);
    void RefreshWanderAngle() { RefreshWanderAngle(wish_.targetVector); }
    void RefreshWanderAngle(platform::Vector3 direction);
    bool MySearchStep() const { return searchStep_ == 0; } // true in one of ten steps, for costly searches
    // Stops avoiding a collider, or avoids it again.
    void IgnoreCollider(const platform::Ref<platform::Collider>& collider, bool ignore);

    // Call it in each physics step with the motion of the fish's neck: the brain then notices when the fish is stuck.
    void ReportVelocities(platform::Vector3 velocity, platform::Vector3 angVelocity, platform::Vector3 position);

private:
    struct AvoidedCollider {
        platform::Ref<platform::Collider> collider;
        platform::Vector3 avoidVector, normal;
        float expireTime; // in seconds, by the clock that GetAvoidVector uses
    };
    // Directions for a fish that stays near the floor: down to it, along it, and along a surface ahead.
    struct FloorSight {
        std::optional<platform::Vector3> towards, along, front;
    };

    void InitMoods();
    void UpdateMoods(float dt);
    void UpdateInstructions(float dt);
    void ChoosePlans();
    bool PlanFood();
    void PlanNibbling();
    void ChooseSpeed(float dt);
    template <class T, class... A>
    void Push(A&&... arguments); // onto the top of the stack
    template <class T, class... A>
    void Plan(A&&... arguments); // like Push, but below a plan that avoids an obstacle
    void Panic();
    // Returns whether the fish is in the main menu's tank. It is always day in that tank, and fish there can't use the
    // clock of the player's tank, which stands still while the menu is open.
    bool IsInMenu() const;
    std::optional<GlassPoint> GetSuckTarget() const;
    platform::Vector3 FindWayOut() const;
    int CountWallsAround(int enough) const;
    void AddToAvoided(const platform::RayHit& hit, platform::Vector3 origin, float reach, float now);
    FloorSight LookAtFloor() const;

    N_Fish& parent_;
    N_FishSensors& sensors_;
    N_FishRagdoll& ragdoll_;
    const FishData& fishData_;
    platform::Random& chance_;

    SwimWish wish_;
    InstructionStack stack_;
    FishMoods moods_;
    float idleSpeedFactor_ = 1, fishBodyWidthRadius_ = 0;
    float trgRelSpeedMove_ = 0, trgRelSpeedRotate_ = 0, nextSpeedChangeInSec_ = 0;
    float nextFloorMoodChangeInSec_ = 0, nextSuckMoodChangeInSec_ = 0;
    bool canEatFallingFood_ = true;
    int searchStep_ = 0;

    std::shared_ptr<AquariumZone> activeZone_;
    bool zoneIsFixed_ = false;
    float wanderAngleXZ_ = 0, wanderAngleY_ = 0; // radians
    float nextWanderAngleChangeSec_ = 0, nextZoneTestInSec_ = 0;
    std::vector<AvoidedCollider> avoided_;
    std::vector<platform::Ref<platform::Collider>> collidersToIgnore_;
    FloorSight floor_;

    StuckSense stuck_;
    bool positionIsStuck_ = false;
    FacePlay face_;
    FinPlay fins_;
};

} // namespace Shoalcore
