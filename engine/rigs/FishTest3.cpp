/*
 * Moves a fish by computing a path for its head and pulling physical bodies after it. On each step
 * Animate shifts bones_, which are plain points: the head point wiggles along the curve, and the
 * others follow at fixed distances on the path recorded in moveHistory_. MoveBodies then pushes
 * the bodies to these points and rolls them upright. After a collision or in lookAtMode physics
 * takes over, and the head point starts from the real head instead.
 */
#include "engine/rigs/FishTest3.h"

#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/maths/ShcHelper.h"
#include "platform/maths/Random.h"
#include "platform/maths/RotationController.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/Physics.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace SwimRigs {

using namespace platform;

void FishTest3::OnCreated() {
    // Needs at least 2 bones, as boneCount - 1 spaces make up the fish's length.
    const float part = fishLength / static_cast<float>(boneCount - 1);
    std::vector<Collider*> colliders;
    for (int i = 0; i < boneCount; ++i) {
        bones_.push_back(Transform().Position() + AxisX * (part * static_cast<float>(i)));
        SceneObject& object = i == 0 ? Owner() : Create("Bone " + std::to_string(i), &Transform());
        object.SetLayer(PhysicsLayer);
        object.Transform().SetPosition(bones_.back());
        RigidBody& body = AddRigidBody(object, {massKg / static_cast<float>(boneCount), 5, 2, 100});
        // This component sits on the head's object, so the other bodies have to pass their
        // collisions on.
        if (i > 0) object.Add<FishTest3CollisionForwarder>().target = this;
        if (i + 1 < boneCount && meshSceneObject) {
            SceneObject& shape = Instantiate(*meshSceneObject, &object.Transform());
            const float thick = ThicknessAt(i, boneCount, fishLength);
            shape.SetActive(true);
            shape.Transform().SetLocalPosition({part / 2, 0, 0});
            shape.Transform().SetLocalScale({part, thick * fishHeigth, thick});
            if (auto* box = shape.Get<BoxCollider>()) {
                // Each new box is paired with all earlier ones, so that no two parts of the fish
                // collide with each other.
                for (Collider* other : colliders) Physics::IgnorePair(*box, *other);
                colliders.push_back(box);
            }
        }
        if (i > 0) {
            Joint& joint = object.Add<Joint>([](Joint& made) {
                made.SetAngular(JointAxis::Locked, JointAxis::Free, JointAxis::Locked);
                made.SetProjectDistance(0.1f);
                made.SetProjectAngle(2);
            });
            joint.Connect(bodies_.back());
        }
        bodies_.push_back(&body);
    }
    // The history has to hold the straight starting pose before the first step looks up places
    // behind the head.
    moveHistory_.Begin(bones_, fishLength);
    NewTarget();
}

std::vector<Vector3> FishTest3::BodyPositions() const {
    std::vector<Vector3> places;
    for (const RigidBody* body : bodies_) places.push_back(body->Position());
    return places;
}

void FishTest3::NewTarget() {
    const auto* manager = World::Now().Single<Shoalcore::IAquariumManager>();
    const Shoalcore::IAquarium* tank = manager ? manager->currentAquarium() : nullptr;
    Vector3 target;
    if (tank) {
        target = tank->GetRandomPosition(fishLength * 0.5f);
    } else {
        Random& chance = World::Now().Chance();
        const float angle = chance.Float(0, 2 * Pi), share = chance.Value(),
                    height = chance.Float(0, tankRadius * tankY);
        target = Vector3(std::sin(angle), 0, std::cos(angle)) * (tankRadius * share) + AxisY * height;
    }
    // The new curve starts at the head's wiggled place, so the offset to the path without wiggle
    // must start from zero.
    unanimatedHeadOffset_ = {};
    curve_.Begin(bones_[0], target, bodies_[0]->Rotation());
}

void FishTest3::OnPhysicsStep() {
    Animate();
    MoveBodies();
}

void FishTest3::Animate() {
    // Reading the flag clears it, so a single collision gives physics control for one step. It
    // stands before lookAtMode so that it is cleared in that mode too.
    if (std::exchange(collisionEncountered_, false) || lookAtMode) {
        controlledByPhysics_ = true;
        bones_[0] = bodies_[0]->Position();
        unanimatedHeadOffset_ = {};
    } else if (std::exchange(controlledByPhysics_, false)) {
        // After physics control the recorded path no longer fits, so it starts again from where
        // the bodies really are.
        moveHistory_.Begin(BodyPositions(), fishLength);
    }
    const Vector3 place = bones_[0] + unanimatedHeadOffset_;
    realTargetVector_ = (curve_.target - place).Normalized();
    const float facing = 0.5f - 0.5f * Dot(bodies_[0]->Rotation().Right(), realTargetVector_);
    if (lookAtMode && facing > 0.9f) return NewTarget();
    if (!lookAtMode) MoveHead(place);
    // The head must come within a tenth of the fish's length, but in lookAtMode a whole length is
    // near enough.
    if (Distance(curve_.target, place) < fishLength * (lookAtMode ? 1 : 0.1f)) NewTarget();
}

void FishTest3::MoveHead(Vector3 place) {
    constexpr float seconds = Clock::StepSeconds();
    const float step = moveSpeed * seconds * (controlledByPhysics_ ? 2 : 1);
    const Vector3 way = (curve_.Advance(step) - place).Normalized();
    // Ties the tail beat to the way swum: one fish length advances the timer by swimSpeedMult,
    // wrapped at a full circle.
    swimTimer_ = Repeat(swimTimer_ + moveSpeed * seconds * swimSpeedMult / fishLength, 2 * Pi);
    bones_[0] += AngleAxis(swimAngle * std::sin(swimTimer_), AxisY) * way * step;
    // Remembers where the head would be without the wiggle. The next step continues from there, so
    // the sideways swings can't add up and carry the fish off its curve.
    unanimatedHeadOffset_ = place + way * step - bones_[0];
    // Must come before the lookup below, which measures its distances from the newest head
    // position.
    moveHistory_.RecordHeadPosition(bones_[0]);
    const float part = fishLength / static_cast<float>(boneCount - 1);
    for (size_t i = 1; i < bones_.size(); ++i)
        bones_[i] = moveHistory_.GetPositionInDistanceToHead(part * static_cast<float>(i));
}

// Turns a body towards the rotation `wanted`. If `pushToo` is above 0, also pushes the body.
void FishTest3::Turn(size_t body, Quaternion wanted, float force, float kdMult, float pushToo) {
    RigidBody& turned = *bodies_[body];
    const Vector3 turn = RotationController{force, force * kdMult}.Acceleration(turned.Rotation(), wanted,
                                                                                turned.Spin(), Clock::StepSeconds());
    turned.Turn(turn);
    if (pushToo > 0)
        turned.Push((bodies_[0]->Rotation().Right() - realTargetVector_).Normalized() * (pushToo * turn.Length()));
}

void FishTest3::MoveBodies() {
    const Quaternion aside = AngleAxis(90, AxisY);
    // Weakens the turning towards the tail: with 5 bones the factors are 1, 0.8, 0.6, 0.4 and 0.2.
    const auto lessBehind = [this](size_t i) { return 1 - static_cast<float>(i) / static_cast<float>(boneCount); };
    // Under physics control only the first two bodies are pulled to their points; the rest trail
    // behind and can give way.
    for (size_t i = 0; i < (controlledByPhysics_ ? 2 : bodies_.size()); ++i)
        bodies_[i]->Push(Shoalcore::ShcHelper::GetAccelerationToReachPoint(
                             bones_[i], bodies_[i]->Position(), bodies_[i]->Velocity(), Clock::StepSeconds()) *
                         10);
    if (controlledByPhysics_) {
        if (lookAtMode)
            for (size_t i = 0; i < bodies_.size(); ++i)
                Turn(i, LookRotation(realTargetVector_) * aside, lookAtForce * lessBehind(i), lookAtKdMult, 0.1f);
        for (size_t i = 0; i + 1 < bodies_.size(); ++i)
            Turn(i + 1, bodies_[i]->Rotation(), matchRotationForce, matchRotationKdMult);
    }
    if (lookAtMode) return;
    // Declared outside the loop because the last body has none behind it to give a direction, and
    // so takes the rotation of the body before it.
    Quaternion wanted;
    for (size_t i = 0; i < bodies_.size(); ++i) {
        if (i + 1 < bodies_.size())
            wanted =
                LookRotation(bodies_[i]->Position() - bodies_[i + 1]->Position(), rollUpsideDown ? -AxisY : AxisY) *
                aside;
        Turn(i, wanted, rollForce * lessBehind(i), rollKdMult);
    }
}

} // namespace SwimRigs
