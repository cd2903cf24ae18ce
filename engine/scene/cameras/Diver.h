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

// The player in a habitat: a body that glides to where the stick wants it, and what he sees. Looking at garbage from
// near collects it; looking at a fish startles it, and holding it in view catches it.
class Diver : public platform::Component, public virtual IDiver {
public:
    static constexpr float virtualRadius = 15; // of free water round a place to start, cm
    static constexpr float garbageViewRange = 200, garbageGrabRange = 40;
    static constexpr float maxSpeed = 50, maxAngularSpeed = 75; // per second at full stick: cm, less drag; degrees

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
    void SetSkillSpeedMultiplier(float factor) { skillSpeed_ = factor; } // by the player's skill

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
    void MarkFish(platform::Color color); // Clear: no longer

    bool active_ = false, paused_ = false, positionSet_ = false, prepared_ = false;
    platform::Ref<IHabitat> habitat_;
    platform::Ref<platform::SphereCollider> fishCollider_, decoCollider_;
    platform::Ref<platform::ParticleSystem> dust_;
    float speed_ = 1, skillSpeed_ = 1;
    platform::Quaternion targetRotation_;
    platform::Vector3 targetEuler_, targetPosition_;
    float sinceInput_ = 0; // seconds, from −1; above 0 he is idle

    platform::Ref<IFish> detected_;
    bool marked_ = false;                    // that one glows
    float detectedFor_ = 0, catchAfter_ = 2; // seconds
    float catchDistance_ = 80;
};

} // namespace Shoalcore
