#include "engine/animals/crabs/IKChain.h"

#include "platform/scene/Transform.h"

#include <cmath>
#include <utility>

namespace CrabEngine {

using namespace platform;

Joint::Joint(Transform& bone)
    : bone_(&bone), defaultLocalRotation_(bone.LocalRotation()), defaultLocalPosition_(bone.LocalPosition()) {}

Joint::~Joint() = default;

void Joint::FixTransform() {
    bone_->SetLocalRotation(defaultLocalRotation_);
    bone_->SetLocalPosition(defaultLocalPosition_);
}

void JointBall::ApplyRotation(Vector3 toEnd, Vector3 toTarget) {
    bone_->SetPose(bone_->Position(), FromTo(toEnd, toTarget) * bone_->Rotation());
}

TwistHinge::TwistHinge(Transform& bone, const HingeLimits& limits) : Joint(bone), limits_(limits) {}

void TwistHinge::FixTransform() {
    bone_->SetLocalPosition(defaultLocalPosition_);
    currentAngle_ = limits_.defaultAngle;
    currentAngleTwist_ = 0;
    Turn();
}

void TwistHinge::ApplyRotation(Vector3 toEnd, Vector3 toTarget) {
    const auto between = [&](Vector3 axis) {
        return limits_.weight * SignedAngle(ProjectOnPlane(toEnd, axis), ProjectOnPlane(toTarget, axis), axis);
    };
    // Undoes the joint's twist to find the axis about which it bends, as twisting doesn't turn that axis.
    const Quaternion twist = AngleAxis(-currentAngleTwist_, AxisZ), turned = bone_->Rotation();
    const float angle = between(turned * twist * AxisX), aside = between(turned.Forward());
    currentAngle_ = Clamp(currentAngle_ + angle, limits_.minAngle, limits_.maxAngle);
    currentAngleTwist_ = Clamp(currentAngleTwist_ + aside, -limits_.twistLimit, limits_.twistLimit);
    Turn();
}

void TwistHinge::Turn() {
    bone_->SetLocalRotation(defaultLocalRotation_ * FromEuler(currentAngle_, 0, currentAngleTwist_));
}

void IKChain::Solve(Vector3 target) {
    constexpr int maxIterations = 10;
    float error = Distance(target, end_->Position());
    for (int i = 0; i < maxIterations && error > tolerance; ++i) {
        // Starts with the last joint, then continues from the root.
        for (size_t k = 0; k < joints_.size(); ++k) {
            Joint& joint = *joints_[(k + joints_.size() - 1) % joints_.size()];
            const Vector3 at = joint.bone().Position();
            joint.ApplyRotation(end_->Position() - at, target - at);
        }
        const float before = std::exchange(error, Distance(target, end_->Position()));
        if (std::fabs(before - error) < minChangePerIteration) break;
    }
    error_ = error;
}

} // namespace CrabEngine
