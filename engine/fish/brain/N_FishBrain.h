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

// What a fish feels like doing, 0 to 1. A full mood becomes a plan.
struct FishMoods {
    float School = 0, Nibble = 0, Attack = 0, Stay = 0, Anemone = 0;
    bool StayAtFloor = false, Suck = false;
};

// The mind of a fish. Its species' behaviour weights let moods grow, full moods become plans, and the top plan steers.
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
    // Mouth, gills, eyes and fins; every frame.
    void Animate(float dt);

    bool isEscaping() const;
    bool NightMode() const;
    bool staysInOpenWater() const;    // lives in a habitat
    IFoodParticle* FoodToEat() const; // its flake, if it is hungry; suckers wait until that has come down
    void Clear();                     // nothing but wandering on
    void ResetSpeed() { nextSpeedChangeInSec_ = 0; }
    void RefreshAfterSizeChange();

    // What happens to it.
    void NotifyAboutAttack(N_Fish& attacker);
    void DiverDidDetectMe(platform::Vector3 diverPosition);
    void DiverDidScareMe();
    void Knock();
    void SetNewPlayerControlledTargetPosition(platform::Vector3 position);
    void SetNewPlayerControlledTargetVector(platform::Vector3 direction, float speedMove, float speedRotate);

    // Zones. One that was set is kept.
    const AquariumZone* activeZone() const { return activeZone_.get(); }
    void SetFixedZone(std::shared_ptr<AquariumZone> zone);
    void RefreshZones(); // chooses another one of the tank

    // Steering; directions in the scene.
    std::optional<platform::Vector3> GetAvoidVector();
    platform::Vector3 GetWanderVector(float dt);
    // Rather aside than steeply up or down. Of length 1.
    platform::Vector3 Flattened(platform::Vector3 way) const;
    platform::Vector3 GetFloorVector(platform::Vector3 wandering); // the same along the floor
    void RefreshWanderAngle() { RefreshWanderAngle(wish_.targetVector); }
    void RefreshWanderAngle(platform::Vector3 direction);
    bool MySearchStep() const { return searchStep_ == 0; } // one in ten, each fish in another
    void IgnoreCollider(const platform::Ref<platform::Collider>& collider, bool ignore); // doesn't avoid it

    // Whether the body gets on. Told by it every time it moves.
    void ReportVelocities(platform::Vector3 velocity, platform::Vector3 angVelocity, platform::Vector3 position);

private:
    struct AvoidedCollider {
        platform::Ref<platform::Collider> collider;
        platform::Vector3 avoidVector, normal;
        float expireTime; // game time
    };
    // What lies below and before a fish that keeps to the floor.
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
    void Push(A&&... arguments); // on top
    template <class T, class... A>
    void Plan(A&&... arguments); // after an avoidance that is under way
    void Panic();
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
    float slowMultiplier_ = 1, fishBodyWidthRadius_ = 0;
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
