/*
 * Builds two fish next to each other and moves them with one swimming wave. OnFrame bends the
 * nested bones by GetSwimMotionBendAngle. On a physics step, Swim turns the head along a curve to
 * the target and pushes the bodies, and Align makes each body follow the one before it with the
 * same bend. At its end Swim updates the wave's strength and time, which both fish read.
 */
#include "engine/rigs/FishTest2.h"

#include "engine/maths/ShcHelper.h"
#include "platform/maths/RotationController.h"
#include "platform/physics/Joint.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace SwimRigs {

using namespace platform;

void FishTest2::OnCreated() {
    SceneObject& gfx = Create("Gfx", &Transform());
    SceneObject& phy = Create("Phy", &Transform());
    phy.Transform().SetPosition(phyBodyOffset);
    // Distance between neighbours, 10 / 5 = 2 for 6 segments of a fish 10 long. There must be at
    // least 2 segments.
    const float part = fishLength / static_cast<float>(segmentCount - 1);
    for (int i = 0; i < segmentCount; ++i) {
        const Vector3 place(static_cast<float>(i) * part, 0, 0);
        // Bones are nested, so their bends add up along the fish. The bodies are siblings, held
        // together by joints.
        SceneObject& bone = Create("Bone " + std::to_string(i), i == 0 ? &gfx.Transform() : bones_.back());
        bone.Transform().SetPosition(place);
        bones_.push_back(&bone.Transform());

        SceneObject& object = Create("RB " + std::to_string(i), &phy.Transform());
        object.SetLayer(PhysicsLayer);
        object.Transform().SetPosition(place + phyBodyOffset);
        RigidBody& body = AddRigidBody(object, {massKg / static_cast<float>(segmentCount), 0, 2});
        if (i + 1 < segmentCount && meshSceneObject) {
            SceneObject& shape = Instantiate(*meshSceneObject, &object.Transform());
            const float thick = ThicknessAt(i, segmentCount, fishLength);
            shape.SetActive(true);
            shape.Transform().SetLocalPosition({part / 2, 0, 0});
            shape.Transform().SetLocalScale({part, 4 * thick, thick});
        }
        if (i > 0) {
            Joint& joint = object.Add<Joint>([](Joint& made) {
                made.SetAngular(JointAxis::Locked, JointAxis::Limited, JointAxis::Locked);
                made.SetLimitY(45);
            });
            joint.Connect(bodies_.back());
        }
        bodies_.push_back(&body);
    }
}

float FishTest2::GetSwimMotionBendAngle(int segment) const {
    const float x = static_cast<float>(segment) / static_cast<float>(segmentCount - 1);
    const float wave = std::sin(swimFrequency * swimAnimationTime_ + x * 2 * Pi / swimWaveLength);
    // The factor x keeps the head still and lets the tail swing most. At x = 1 with amplitude,
    // amount and wave at 1, atan(1) gives 45 degrees.
    return std::atan(swimAmplitude * x * swimAnimationAmount_ * wave) * ToDegrees;
}

void FishTest2::OnFrame() {
    for (int i = 0; i < segmentCount; ++i) bones_[static_cast<size_t>(i)]->SetEuler({0, GetSwimMotionBendAngle(i), 0});
}

void FishTest2::NewTarget() {
    curve_.Begin(bodies_[0]->Position(), RandomTarget(tankRadius, 1, 0), bodies_[0]->Rotation());
}

void FishTest2::OnPhysicsStep() {
    // Without a reason to swim in this step, the wave fades out.
    swimAnimationAmountTarget_ = 0;
    for (int i = 0; i < segmentCount; ++i) {
        RigidBody& body = *bodies_[static_cast<size_t>(i)];
        body.SetMaxSpin(defaultMaxAngularVelocity * std::sqrt(swimSpeed));
        // Drag grows towards the tail: with 6 segments from 2.6 on the second body to 5 on the
        // last.
        if (i > 0) body.SetDrag(2 + 3 * static_cast<float>(i) / static_cast<float>(segmentCount - 1));
    }
    Swim();
}

void FishTest2::Swim() {
    constexpr float seconds = Clock::StepSeconds();
    RigidBody& head = *bodies_[0];
    const Vector3 place = head.Position(), straight = (curve_.target - place).Normalized();
    // The curve advances by the way the head really covers in a step, so the aim doesn't run ahead
    // of a slow fish.
    const Vector3 aim =
        smoothCurves ? (curve_.Advance(head.Velocity().Length() * seconds) - place).Normalized() : straight;
    // The fish faces against its right axis, so `facing` is 1 towards the target, 0.5 sideways and
    // 0 away from it.
    const float distance = Distance(curve_.target, place),
                facing = 0.5f - 0.5f * Dot(straight, head.Rotation().Right());
    if (swimTo || lookAt) {
        // Leaves before Align and the update of the wave, which both pause for this step.
        if (distance < fishLength || (facing > 0.9f && lookAt)) return NewTarget();
        const float force = turnForce * swimSpeed;
        // LookRotation points the z axis at the aim; the quarter turn makes it the -x axis, where
        // the head is.
        const Quaternion wanted = LookRotation(aim) * AngleAxis(90, AxisY);
        head.Turn(
            RotationController{force, force * KdMult}.Acceleration(head.Rotation(), wanted, head.Spin(), seconds));
        // The high power keeps the tail quiet until the fish nearly faces the target: 0.5 gives
        // 0.03, 0.9 gives 0.59.
        swimAnimationAmountTarget_ = std::pow(facing, 5.0f) * swimSpeed;
    }
    if (forcedStay) {
        swimAnimationAmountTarget_ = 1;
    } else if (swimTo) {
        const float step = Min(distance, swimCmPerSec * seconds * swimSpeed);
        // Aims at a point straight ahead of the head, not at the target, so the fish swims in a
        // curve while turning. All bodies get the same push.
        const Vector3 push = Shoalcore::ShcHelper::GetAccelerationToReachPoint(place - head.Rotation().Right() * step,
                                                                               place, head.Velocity(), seconds);
        for (RigidBody* body : bodies_) body->Push(push);
    }
    for (int i = 0; i < stiffnessIterations; ++i) Align();
    if (swimTest) {
        RigidBody& center = *bodies_[static_cast<size_t>(Min(rotationCenterIndex, segmentCount - 1))];
        const float beat = std::sin(static_cast<float>(World::Now().Time().Seconds()) * swimTestSpeed);
        center.Turn(center.Rotation() * Vector3(0, swimTestTorque * beat, 0));
    }
    // Closes a tenth of the gap per step, so from 0 towards 1 it goes 0.1, 0.19, 0.271. As time
    // advances by this amount too, a fading wave also slows down.
    swimAnimationAmount_ =
        forcedNoSwimAnim ? 0 : swimAnimationAmount_ + (swimAnimationAmountTarget_ - swimAnimationAmount_) * 0.1f;
    swimAnimationTime_ += seconds * swimAnimationAmount_;
}

// Turns each body towards the direction of the one before it, plus the bend of the wave.
void FishTest2::Align() {
    const float force = maxAngularAcceleration * swimSpeed;
    const RotationController control{force, force * KdMult};
    for (int i = 0; i + 1 < segmentCount; ++i) {
        RigidBody& body = *bodies_[static_cast<size_t>(i + 1)];
        const Quaternion wanted =
            bodies_[static_cast<size_t>(i)]->Rotation() * FromEuler(0, GetSwimMotionBendAngle(i + 1), 0);
        body.Turn(control.Acceleration(body.Rotation(), wanted, body.Spin(), Clock::StepSeconds()) * stiffness);
    }
}

} // namespace SwimRigs
