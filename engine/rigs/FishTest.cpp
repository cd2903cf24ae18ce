/*
 * Builds a fish from a head and a chain of jointed boxes and steers it by physics alone. On each
 * step with a target, Steer measures how far the head points aside and above or below, and feeds
 * both errors through PID controllers into TurnLeft and LookDown. These add up bends in each
 * joint's targetAngle, which ApplyTargetAngle then hands to the joint and clears. Without a target
 * the joints are only held straight.
 */
#include "engine/rigs/FishTest.h"

#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace SwimRigs {

using namespace platform;

float PidController::Output(float error, float seconds) {
    // The sum and the last error live in the controller, so each steered value needs its own and
    // one call per step. With P 1, I 0.3, D 0.1, a first error of 0.5 over 0.02 s gives 0.5 +
    // 0.003 + 2.5, as last_ starts at 0. `seconds` must not be 0.
    sum_ += error * seconds;
    const float change = error - std::exchange(last_, error);
    return P * error + I * sum_ + D * change / seconds;
}

FishTestJoint& FishTestJoint::Create(RigidBody& parent, Vector3 localPosition) {
    // The new object becomes a sibling of `parent`, not its child, so localPosition counts from
    // the fish's origin.
    SceneObject& object = platform::Create("Joint", parent.Transform().Parent());
    object.SetLayer(PhysicsLayer);
    object.Transform().SetLocalPosition(localPosition);
    object.Transform().SetLocalRotation({});
    FishTestJoint& made = object.Add<FishTestJoint>();
    made.body_ = &AddRigidBody(object, {});
    made.joint_ = &AddJoint(parent, object);
    made.SetStiffness(0);
    made.startLocalRotation_ = object.Transform().LocalRotation();
    return made;
}

Joint& FishTestJoint::AddJoint(RigidBody& parent, SceneObject& object) {
    Joint& joint = object.Add<Joint>([](Joint& made) {
        made.SetAxis(AxisY);
        made.SetSecondAxis(AxisX);
    });
    joint.Connect(&parent);
    return joint;
}

void FishTestJoint::SetStiffness(float value) { joint_->SetDrive({.Spring = stiffPower_ * value, .Damper = 1}); }

void FishTestJoint::SetTargetAngle(Quaternion rotation) {
    const Vector3 right = joint_->Axis(), forward = Cross(right, joint_->SecondAxis()).Normalized(),
                  up = Cross(forward, right).Normalized();
    const Quaternion frame = LookRotation(forward, up);
    // Expresses the rotation in the joint's own axes. If it equals the start rotation, the middle
    // cancels out and the target is no rotation.
    joint_->SetTarget(frame.Conjugate() * rotation.Conjugate() * startLocalRotation_ * frame);
}

void FishTestJoint::ApplyTargetAngle() { SetTargetAngle(FromEuler(std::exchange(targetAngle, {}))); }

void FishTest::OnCreated() {
    SceneObject& object = platform::Create("Head", &Transform());
    object.SetLayer(PhysicsLayer);
    head_ = &AddRigidBody(object, {});
    const auto addBox = [this](SceneObject& part, float side) {
        part.Add<BoxCollider>([&](BoxCollider& box) {
            box.SetCenter({side * boneLength / 2, 0, 0});
            box.SetSize({boneLength, boneLength / 2, boneLength / 4});
        });
    };
    addBox(object, -1);
    // The head's box reaches from -boneLength to 0 and the first segment starts at 0, so the fish
    // faces along -x.
    for (size_t i = 0; i < boneData.size(); ++i) {
        RigidBody& before = i == 0 ? *head_ : joints_.back()->body();
        joints_.push_back(&FishTestJoint::Create(before, {static_cast<float>(i) * boneLength, 0, 0}));
        addBox(joints_.back()->Owner(), 1);
    }
    if (!joints_.empty()) FishTestJoint::AddJoint(joints_.front()->body(), object);
}

void FishTest::TurnLeft(float power) {
    for (size_t i = 0; i < joints_.size(); ++i) {
        joints_[i]->SetStiffness(1);
        // Needs a boneData entry for each joint made in OnCreated. At power 0.5 a factor of 1
        // bends by 15 degrees.
        joints_[i]->targetAngle.y += boneData[i] * bendAngle * power;
        joints_[i]->body().Turn(joints_[i]->Transform().Up() * (-power * rotatePower));
    }
}

void FishTest::LookDown(float power) {
    for (FishTestJoint* joint : joints_) {
        joint->SetStiffness(1);
        joint->targetAngle.z -= 15 * power;
        joint->body().Turn(joint->Transform().Forward() * (power * rotatePower));
    }
}

void FishTest::OnPhysicsStep() {
    if (std::exchange(rotateNow, false)) {
        targetPoint = World::Now().Chance().OnSphere() * 500;
        targetPoint->y = Clamp(targetPoint->y, -50.0f, 50.0f);
    }
    if (targetPoint) return Steer(*targetPoint);
    for (FishTestJoint* joint : joints_) {
        joint->SetStiffness(1);
        joint->SetTargetAngle({});
    }
}

void FishTest::Steer(Vector3 target) {
    constexpr float seconds = Clock::StepSeconds();
    const Vector3 way = (target - head_->Position()).Normalized(), right = head_->Rotation().Right();
    // Copied on each step so that targetPID can be tuned while swimming; the controller's sum is
    // kept.
    leftRight_.P = targetPID.x, leftRight_.I = targetPID.y, leftRight_.D = targetPID.z;

    const Vector2 wanted = Vector2(way.x, way.z).Normalized(), now = Vector2(-right.x, -right.z).Normalized();
    const float aside = Angle(wanted, now);
    const float errorAside = Clamp(Cross(wanted, now) > 0 ? -aside / 45 : aside / 45, -1.0f, 1.0f);
    TurnLeft(leftRight_.Output(errorAside, seconds));

    const Vector2 steep = Vector2(std::hypot(way.x, way.z), way.y).Normalized(),
                  steepNow = Vector2(std::hypot(right.x, right.z), -right.y).Normalized();
    const float above = Angle(steep, steepNow);
    const float errorAbove = Clamp(Cross(steep, steepNow) >= 0 ? above / 45 : -above / 45, -1.0f, 1.0f);
    // Turning aside goes first: from 45 degrees aside errorAside is 1 or -1, and no pitch is
    // steered at all.
    LookDown(upDown_.Output((1 - std::fabs(errorAside)) * errorAbove, seconds));

    // Full thrust needs the right heading: 45 degrees off in total leaves a quarter of movePower,
    // 90 or more none.
    const float facing = 1 - Min(1.0f, (aside + above) / 90), thrust = facing * facing * movePower;
    for (FishTestJoint* joint : joints_) {
        const float tilt = 20 * joint->Transform().Forward().y;
        joint->body().Turn(joint->Transform().Right() * joint->upright.Output(tilt, seconds));
        // Has to follow both TurnLeft and LookDown, since it uses up the bends they summed.
        joint->ApplyTargetAngle();
        joint->body().Push(joint->Transform().Right() * -thrust);
    }
    head_->Push(right * -thrust);
}

} // namespace SwimRigs
