#pragma once

#include "platform/maths/Quaternion.h"

#include <span>

namespace platform {
class Transform;
}

// Inverse kinematics for legs and arms: rotates the joints of a chain so that its end reaches a point.
namespace CrabEngine {

// A joint of a chain. It rotates one bone.
class Joint {
public:
    explicit Joint(platform::Transform& bone);
    virtual ~Joint();

    platform::Transform& bone() const { return *bone_; }
    virtual void FixTransform(); // back to the rest pose
    // Rotates the bone so that `toEnd` gets closer to the direction of `toTarget`. Both vectors start at the bone and
    // are in world space.
    virtual void ApplyRotation(platform::Vector3 toEnd, platform::Vector3 toTarget) = 0;

protected:
    platform::Transform* bone_;
    platform::Quaternion defaultLocalRotation_;
    platform::Vector3 defaultLocalPosition_;
};

// A joint that turns freely.
class JointBall : public Joint {
public:
    using Joint::Joint;
    void ApplyRotation(platform::Vector3 toEnd, platform::Vector3 toTarget) override;
};

// Limits of a joint that bends about the bone's x axis and twists about its z axis. Angles in degrees.
struct HingeLimits {
    float minAngle = -70, maxAngle = 90, twistLimit = 20;
    float weight = 1; // share of each correction that it makes
    float defaultAngle = 0;
};

// A joint that bends within HingeLimits.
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

// A chain of joints. Solve rotates them to bring the end of the chain to the target, or near it.
class IKChain {
public:
    // `joints` are ordered from the root outwards. The array and the joints must outlive the chain.
    IKChain(std::span<Joint* const> joints, platform::Transform& end) : joints_(joints), end_(&end) {}

    void Solve(platform::Vector3 target);
    float error() const { return error_; } // remaining distance to the last target
    platform::Transform& end() const { return *end_; }

    float tolerance = 0.05f, minChangePerIteration = 0.01f; // in world units

private:
    std::span<Joint* const> joints_;
    platform::Transform* end_;
    float error_ = 0;
};

} // namespace CrabEngine
