#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/maths/Quaternion.h"
#include "platform/physics/Contacts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace Shoalcore {
class FishData;
class IFish;
class N_Fish;
} // namespace Shoalcore

namespace platform {
class Camera;
class SceneObject;
} // namespace platform

namespace QVMinGame {

class FishEaterCollisionDetector;
class MiniGameFishEater;

PLATFORM_ENUM(FecType, int32_t, Player, Food, Hunter)

// A fish of the fish eater, steered in the plane z = 0. Food wanders and flees, the hunter follows the player. It waits
// out of play, unseen, until it gets a place.
class FishEaterCreature {
public:
    static constexpr float baseSize = 10; // cm; the hunter is twice as long

    FishEaterCreature(Shoalcore::FishData& species, FecType type, MiniGameFishEater& game);
    FishEaterCreature(const FishEaterCreature&) = delete;
    ~FishEaterCreature(); // with its fish

    FecType creatureType() const { return type_; }
    Shoalcore::IFish* fish() const { return fish_; } // none when it could not be made
    bool IsFish(const Shoalcore::IFish& fish) const { return fish_ == &fish; }
    platform::Vector3 centerPosition() const;
    platform::Vector3 mouthPosition() const;
    platform::Vector3 heading() const;

    void SetUsed(platform::Vector3 position, float scale);
    void SetUnused();
    bool IsUsed() const { return used_; }
    void Pause(bool pause);

    // Speeds are shares of the highest one. The player's fish follows a point that it keeps on a leash of its length.
    void UpdateDirectionAndSpeed(platform::Vector3 direction, float speed);
    // Once a frame, for food and the hunter. Answers false when it has been swallowed.
    bool Update(float seconds);

    // The predator that food flees from; for a second after the last sight of it.
    const FishEaterCreature* EscapingFrom() const { return attacker_; }
    void SetEscapingFrom(const FishEaterCreature* attacker);
    // Into the mouth of whom it flees from.
    void FadeOut(float seconds);
    bool IsFadingOut() const { return isFadingOut_; }

    // Once a physics step, after the sensors: the mouth opens for what is near it.
    void UpdateMouth();

    // What its sensors notice.
    void NotifyFishInMouth(Shoalcore::IFish& fish);
    void NotifyEscape(Shoalcore::IFish& fish);
    void NotifyPlayerInMouth(Shoalcore::IFish& fish);
    void NotifyOpenMouth() { shouldOpenMouth_ = true; }

    // Left or right, at most 54 degrees up or down, changing slowly.
    static platform::Vector3 GetSmoothRandomDirection(float time, float directionChangeRate, float verticalRange,
                                                      float noiseOffset);

private:
    void AddSensors();
    void Swallowed(float seconds);
    void Flee(float seconds);

    const FecType type_;
    MiniGameFishEater& game_;
    Shoalcore::IFish* fish_ = nullptr;
    Shoalcore::N_Fish* looks_ = nullptr; // the same, unless something else stands in for it
    platform::Ref<platform::SceneObject> body_;
    std::vector<platform::Ref<FishEaterCollisionDetector>> sensors_;

    platform::Vector3 referencePos_; // that the player's fish follows
    float lastSpeed_ = 0;
    float randomSpeedMultiplier_ = 1, timeOffset_ = 0; // of food
    bool used_ = false, shouldOpenMouth_ = false;

    const FishEaterCreature* attacker_ = nullptr;
    float escapeTimeRemaining_ = 0; // seconds
    bool isFadingOut_ = false;
    float fadeOutTime_ = 1, fadeOutPhase_ = 0; // phase: 0 to 1
    platform::Vector3 fadeOutStartHeadPos_;
};

// A sensor at the mouth of a predator.
class FishEaterCollisionDetector : public platform::Component, public platform::TriggerListener {
public:
    // Eat and EatPlayer notice what comes in, the others what is there.
    enum class DetectionMode { Eat, OpenMouth, Escape, EatPlayer };

    // A ball of that radius or, with a length, a capsule ahead of the mouth.
    static FishEaterCollisionDetector& Create(FishEaterCreature& creature, const char* name, DetectionMode mode,
                                              float radius, float length = 0);
    void Forget() { creature_ = nullptr; }

    void OnTriggerEnter(platform::Collider& trigger, platform::Collider& other) override;
    void OnTriggerStay(platform::Collider& trigger, platform::Collider& other) override;

private:
    FishEaterCreature* creature_ = nullptr;
    DetectionMode mode_{};
};

} // namespace QVMinGame
