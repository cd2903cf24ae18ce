#pragma once

#include "engine/rigs/RigParts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <optional>
#include <vector>

// Nothing in the game uses it so far, only test scenes.
namespace SwimRigs {

// Turns an error into a correction.
class PidController {
public:
    PidController(float p, float i, float d) : P(p), I(i), D(d) {}
    float P, I, D;
    float Output(float error, float seconds);

private:
    float sum_ = 0, last_ = 0;
};

// A part of the first fish. It bends against the one before it.
class FishTestJoint : public platform::Component {
public:
    static FishTestJoint& Create(platform::RigidBody& parent, platform::Vector3 localPosition);
    static platform::Joint& AddJoint(platform::RigidBody& parent, platform::SceneObject& object);

    void SetStiffness(float value);                     // 0 to 1
    void SetTargetAngle(platform::Quaternion rotation); // how it is to be turned in its parent's frame
    void ApplyTargetAngle();                            // and forgets it
    platform::RigidBody& body() const { return *body_; }

    platform::Vector3 targetAngle; // degrees, collected during one step
    PidController upright{200, 5, 1};

private:
    platform::Joint* joint_ = nullptr;
    platform::RigidBody* body_ = nullptr;
    platform::Quaternion startLocalRotation_;
    float stiffPower_ = 10000;
};

// The first experiment: the target turns the joints and pushes all parts ahead.
class FishTest : public platform::Component {
public:
    float boneLength = 4;
    float bendAngle = 30; // degrees at full power
    float rotatePower = 10, movePower = 10;
    std::vector<float> boneData{1, 1, 1, 1}; // how much of the bend each joint takes
    platform::Vector3 targetPID{1, 0.01f, 0};
    bool rotateNow = false; // to a new random target
    std::optional<platform::Vector3> targetPoint;

    void TurnLeft(float power); // below 0: to the right
    void LookDown(float power); // below 0: up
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
