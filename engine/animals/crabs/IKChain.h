#pragma once

#include "platform/maths/Quaternion.h"

#include <span>

namespace platform {
class Transform;
}

// Legs and arms are chains of bones that reach for a point, joint by joint.
namespace CrabEngine {

// A joint of a chain, on one bone.
class Joint {
public:
    explicit Joint(platform::Transform& bone);
    virtual ~Joint();

    platform::Transform& bone() const { return *bone_; }
    virtual void FixTransform(); // back to the rest pose
    // Turns the bone so that what lies at the first vector from it comes nearer to the second; both in the world.
    virtual void ApplyRotation(platform::Vector3 toEnd, platform::Vector3 toTarget) = 0;

protected:
    platform::Transform* bone_;
    platform::Quaternion defaultLocalRotation_;
    platform::Vector3 defaultLocalPosition_;
};

// Turns freely.
class JointBall : public Joint {
public:
    using Joint::Joint;
    void ApplyRotation(platform::Vector3 toEnd, platform::Vector3 toTarget) override;
};

// Bends about the bone's x axis, and a little about its z axis. Degrees.
struct HingeLimits {
    float minAngle = -70, maxAngle = 90, twistLimit = 20;
    float weight = 1; // share of each correction that it makes
    float defaultAngle = 0;
};

// Bends within such limits.
class TwistHinge : public Joint {
public:
    TwistHinge(platform::Transform& bone, const HingeLimits& limits);
    void FixTransform() override;
    void ApplyRotation(platform::Vector3 toEnd, platform::Vector3 toTarget) override;

private:
    void Turn();

    HingeLimits limits_;
    float currentAngle_ = 0, currentAngleTwist_ = 0;
};

// Turns its joints until the end comes to a place.
class IKChain {
public:
    // Joints from the root outwards. They live as long as the chain.
    IKChain(std::span<Joint* const> joints, platform::Transform& end) : joints_(joints), end_(&end) {}

    void Solve(platform::Vector3 target);
    float error() const { return error_; } // distance that the last solution left
    platform::Transform& end() const { return *end_; }

    float tolerance = 0.05f, minChangePerIteration = 0.01f; // distances in the world

private:
    std::span<Joint* const> joints_;
    platform::Transform* end_;
    float error_ = 0;
};

} // namespace CrabEngine
