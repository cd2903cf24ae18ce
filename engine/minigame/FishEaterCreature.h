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

// A fish in the mini game "Eat or be eaten", steered in the plane z = 0. Food wanders and flees, the hunter follows the
// player. Both are hidden and out of play until SetUsed places them.
class FishEaterCreature {
public:
    static constexpr float baseSize = 10; // cm; the hunter is twice as long

    FishEaterCreature(Shoalcore::FishData& species, FecType type, MiniGameFishEater& game);
    FishEaterCreature(const FishEaterCreature&) = delete;
    ~FishEaterCreature(); // destroys its fish, too

    FecType creatureType() const { return type_; }
    Shoalcore::IFish* fish() const { return fish_; } // null if it could not be made
    bool IsFish(const Shoalcore::IFish& fish) const { return fish_ == &fish; }
    platform::Vector3 centerPosition() const;
    platform::Vector3 mouthPosition() const;
    platform::Vector3 heading() const;

    void SetUsed(platform::Vector3 position, float scale);
    void SetUnused();
    bool IsUsed() const { return used_; }
    void Pause(bool pause);

    // `speed` is a fraction of the highest speed of fish. The hunter always swims at HunterSpeed instead.
    void UpdateDirectionAndSpeed(platform::Vector3 direction, float speed);
    // Steers food or the hunter; call it once per frame. Returns false once the fish has been swallowed.
    bool Update(float seconds);

    // The predator that a food fish flees from, or null. The food fish flees for one second after each SetEscapingFrom.
    const FishEaterCreature* EscapingFrom() const { return attacker_; }
    void SetEscapingFrom(const FishEaterCreature* attacker);
    // Starts to shrink the fish and to draw it into the mouth of EscapingFrom(); takes `seconds`.
    void FadeOut(float seconds);
    bool IsFadingOut() const { return isFadingOut_; }

    // Call once per physics step: opens the mouth if NotifyOpenMouth was called since the last step, else closes it.
    void UpdateMouth();

    // Called by the sensors at the creature's mouth
    void NotifyFishInMouth(Shoalcore::IFish& fish);
    void NotifyEscape(Shoalcore::IFish& fish);
    void NotifyPlayerInMouth(Shoalcore::IFish& fish);
    void NotifyOpenMouth() { shouldOpenMouth_ = true; }

    // Returns a unit vector to the left or right, tilted up or down by at most `verticalRange` * 90 degrees. The tilt
    // varies smoothly with `time`; fish with different offsets get different directions.
    static platform::Vector3 GetSmoothRandomDirection(float time, float directionChangeRate, float verticalRange,
                                                      float noiseOffset);

private:
    void AddSensors();
    void Swallowed(float seconds);
    void Flee(float seconds);

    const FecType type_;
    MiniGameFishEater& game_;
    Shoalcore::IFish* fish_ = nullptr;
    Shoalcore::N_Fish* looks_ = nullptr; // `fish_` as its real class; null for a test double
    platform::Ref<platform::SceneObject> body_;
    std::vector<platform::Ref<FishEaterCollisionDetector>> sensors_;

    platform::Vector3 referencePos_; // the point that the player's fish follows
    float lastSpeed_ = 0;
    float randomSpeedMultiplier_ = 1, timeOffset_ = 0; // random for each food fish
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
    // Eat and EatPlayer report a fish when it enters the sensor, OpenMouth and Escape in each step that it stays
    // inside.
    enum class DetectionMode { Eat, OpenMouth, Escape, EatPlayer };

    // Creates a sphere at the mouth or, if `length` isn't 0, a capsule of that length that reaches ahead of the mouth.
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
