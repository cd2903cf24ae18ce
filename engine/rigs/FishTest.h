#pragma once

#include "engine/rigs/RigParts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <optional>
#include <vector>

// Only tests and test scenes use these classes so far.
namespace SwimRigs {

// Proportional, integral and derivative control: turns a measured error into a correction.
class PidController {
public:
    PidController(float p, float i, float d) : P(p), I(i), D(d) {}
    float P, I, D;
    float Output(float error, float seconds);

private:
    float sum_ = 0, last_ = 0;
};

// A segment of FishTest's body, jointed to the one before it.
class FishTestJoint : public platform::Component {
public:
    static FishTestJoint& Create(platform::RigidBody& parent, platform::Vector3 localPosition);
    static platform::Joint& AddJoint(platform::RigidBody& parent, platform::SceneObject& object);

    void SetStiffness(float value);                     // 0 to 1
    void SetTargetAngle(platform::Quaternion rotation); // rotation relative to its parent
    void ApplyTargetAngle();                            // also resets `targetAngle`
    platform::RigidBody& body() const { return *body_; }

    platform::Vector3 targetAngle; // degrees, summed up during a physics step
    PidController upright{200, 5, 1};

private:
    platform::Joint* joint_ = nullptr;
    platform::RigidBody* body_ = nullptr;
    platform::Quaternion startLocalRotation_;
    float stiffPower_ = 10000;
};

// The first experiment with a swimming body: steering bends the joints towards the target and pushes all segments
// forward.
class FishTest : public platform::Component {
public:
    float boneLength = 4;
    float bendAngle = 30; // degrees at full power
    float rotatePower = 10, movePower = 10;
    std::vector<float> boneData{1, 1, 1, 1}; // factor of the bend for each joint
    platform::Vector3 targetPID{1, 0.01f, 0};
    bool rotateNow = false; // set it to swim to a new random target
    std::optional<platform::Vector3> targetPoint;

    void TurnLeft(float power); // negative: to the right
    void LookDown(float power); // negative: up
    platform::RigidBody& head() const { return *head_; }
    const std::vector<FishTestJoint*>& joints() const { return joints_; }

    void OnCreated() override;
    void OnPhysicsStep() override;

private:
    void Steer(platform::Vector3 target);

    platform::RigidBody* head_ = nullptr;
    std::vector<FishTestJoint*> joints_;
    PidController leftRight_{1, 0.3f, 0.1f}, upDown_{1, 0.3f, 0.1f};
};

} // namespace SwimRigs
