#pragma once

#include "engine/rigs/RigParts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <vector>

// Only tests and test scenes use this class so far.
namespace SwimRigs {

// The second experiment with swimming bodies. It builds two fish: one of bones that only show the swimming wave, and
// one of physical bodies that swim with this wave to random targets.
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
    bool forcedStay = false, forcedNoSwimAnim = false; // the full wave on the spot; no wave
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
