#pragma once

#include "platform/physics/RigidBody.h"

namespace platform {
class Joint;
class SceneObject;
class Transform;
} // namespace platform

// Experiments with swimming bodies, which only tests and test scenes use. This file has what several of them need.
namespace SwimRigs {

struct BodySettings {
    float mass = 1, drag = 5, spinDrag = 5, maxSpin = 7;
};
// Adds a body without gravity, which is drawn between the poses of the last two physics steps.
platform::RigidBody& AddRigidBody(platform::SceneObject& object, const BodySettings& settings);

inline constexpr int PhysicsLayer = 10;

// A curve from a fish to its target.
struct SteeringCurve {
    platform::Vector3 from, control, target;
    float length = 1, lastT = 0; // `lastT`: position on the curve, from 0 to 1 at the target

    // Begins a new curve. `head` is the rotation of the fish, which looks along its -x axis.
    void Begin(platform::Vector3 start, platform::Vector3 end, platform::Quaternion head);
    platform::Vector3 Advance(float distance); // moves on and returns the new point
    static platform::Vector3 GetBezierPoint(platform::Vector3 p0, platform::Vector3 p1, platform::Vector3 p2, float t);
};

// Returns a random point on the horizontal circle with radius `radius` * `relativeRadius`.
platform::Vector3 RandomTarget(float radius, float relativeRadius, float height);

float ThicknessAt(int segment, int count, float length);

} // namespace SwimRigs
