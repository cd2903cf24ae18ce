#pragma once

#include "engine/rigs/RigParts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <vector>

// Nothing in the game uses it so far, only test scenes.
namespace SwimRigs {

// The second experiment, built twice: bones that only show the wave, and bodies that swim with it to random targets.
class FishTest2 : public platform::Component {
public:
    int segmentCount = 6;
    float fishLength = 10;
    float swimFrequency = 2, swimAmplitude = 1, swimWaveLength = 15;
    float maxAngularAcceleration = 100, defaultMaxAngularVelocity = 20;
    float massKg = 0.06f;
    platform::Ref<platform::SceneObject> meshSceneObject; // shown on each body but the last
    platform::Vector3 phyBodyOffset{0, 0, 5};
    float KdMult = 0.000001f;
    bool lookAt = false, swimTo = false;
    bool forcedStay = false, forcedNoSwimAnim = false; // the wave at its full, or none
    bool smoothCurves = true;
    float turnForce = 5000, swimCmPerSec = 200;
    float swimSpeed = 1;
    int rotationCenterIndex = 2;
    float tankRadius = 30;
    bool swimTest = false;
    float swimTestTorque = 100, swimTestSpeed = 6;
    float stiffness = 1;
    int stiffnessIterations = 1;

    void NewTarget();
    const SteeringCurve& curve() const { return curve_; }
    const std::vector<platform::RigidBody*>& phyRigidbodies() const { return bodies_; }

    void OnCreated() override;
    void OnFrame() override;
    void OnPhysicsStep() override;

private:
    float GetSwimMotionBendAngle(int segment) const; // degrees
    void Swim();
    void Align();

    std::vector<platform::Transform*> bones_;
    std::vector<platform::RigidBody*> bodies_;
    SteeringCurve curve_;
    float swimAnimationAmount_ = 0, swimAnimationAmountTarget_ = 0, swimAnimationTime_ = 0;
};

} // namespace SwimRigs
