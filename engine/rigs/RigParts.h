#pragma once

#include "platform/physics/RigidBody.h"

namespace platform {
class Joint;
class SceneObject;
class Transform;
} // namespace platform

// Experiments with swimming bodies, in the order in which they were made. They stand in test scenes only.
namespace SwimRigs {

struct BodySettings {
    float mass = 1, drag = 5, spinDrag = 5, maxSpin = 7;
};
// Without gravity; it glides between the steps.
platform::RigidBody& AddRigidBody(platform::SceneObject& object, const BodySettings& settings);

inline constexpr int PhysicsLayer = 10;

// The way to a target: out of the present heading, and round to it when it lies behind.
struct SteeringCurve {
    platform::Vector3 from, control, target;
    float length = 1, lastT = 0; // 0 to 1

    // A fish looks along −right.
    void Begin(platform::Vector3 start, platform::Vector3 end, platform::Quaternion head);
    platform::Vector3 Advance(float distance); // the point that far on
    static platform::Vector3 GetBezierPoint(platform::Vector3 p0, platform::Vector3 p1, platform::Vector3 p2, float t);
};

// The next random target in a circle.
platform::Vector3 RandomTarget(float radius, float relativeRadius, float height);

// How thick a fish is at a share of its length.
float ThicknessAt(int segment, int count, float length);

} // namespace SwimRigs
