#pragma once

#include "engine/contract/scene/IDiver.h"
#include "platform/maths/Color.h"
#include "platform/maths/Quaternion.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class ParticleSystem;
class SphereCollider;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class AquariumManager;
class IDecoration;
class IFish;
class IHabitat;

// The player in a habitat: a body that glides to where the stick steers it, and his camera. He collects garbage by
// looking at it from near. Once he has kept a fish in view from near for long enough, the player can catch it with a
// button.
class Diver : public platform::Component, public virtual IDiver {
public:
    // Distance in cm that the diver's middle keeps from decorations.
    static constexpr float virtualRadius = 15;
    static constexpr float garbageViewRange = 200, garbageGrabRange = 40; // cm
    // Speeds with the stick fully pushed: maxSpeed in cm per second, maxAngularSpeed in degrees per second. The diver
    // moves at half of maxSpeed in open water, and faster with the player's skills.
    static constexpr float maxSpeed = 50, maxAngularSpeed = 75;

    platform::Camera* myCamera() const override;
    platform::Transform& myTransform() const override { return Transform(); }
    platform::RigidBody* myRigidbody() const override;

    void ActivateDiver(bool activate) override;
    bool IsActivated() const override { return active_; }
    void SetPositionSet(bool isSet) override { positionSet_ = isSet; }
    void Move(platform::Vector3 direction, float seconds) override;
    void Rotate(platform::Vector2 offset, float seconds) override;
    void UpdateAfterEnvironmentChanged() override;
    void SetPaused(bool paused);
    bool IsIdle() const { return paused_ || sinceInput_ > 0; }
    void SetSkillSpeedMultiplier(float factor) { skillSpeed_ = factor; }

    void OnPhysicsStep() override;
    void OnFrame() override;
    static void Describe(platform::Fields<Diver>&) {}

private:
    AquariumManager& Manager() const;
    IHabitat* Habitat() const { return habitat_.Get(); }
    void Prepare();
    void ResetPosition();
    void TakePose();
    void ShowShafts();
    void Sway();
    IDecoration* GarbageWithinReach() const;
    void DetectGarbage();
    void DetectFish(bool catchMode, bool photoMode);
    void WatchFish(IFish& fish, float distance, bool catchMode, bool photoMode);
    void MarkFish(platform::Color color); // highlights detected_; the colour Clear ends that

    bool active_ = false, paused_ = false, positionSet_ = false, prepared_ = false;
    platform::Ref<IHabitat> habitat_;
    platform::Ref<platform::SphereCollider> fishCollider_, decoCollider_;
    platform::Ref<platform::ParticleSystem> dust_;
    float speed_ = 1, skillSpeed_ = 1;
    platform::Quaternion targetRotation_;
    platform::Vector3 targetEuler_, targetPosition_;
    float sinceInput_ = 0; // seconds since the last input, minus 1; above 0 the diver is idle

    platform::Ref<IFish> detected_;
    bool marked_ = false;                    // detected_ glows
    float detectedFor_ = 0, catchAfter_ = 2; // seconds in view so far, and needed to catch it
    float catchDistance_ = 80;               // cm
};

} // namespace Shoalcore
