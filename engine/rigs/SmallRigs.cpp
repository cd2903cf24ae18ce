/*
 * Builds and moves several small test rigs that share no state with each other. The ragdoll is
 * left to joints and physics, and a muscle adds torque to a body from outside. The spine does
 * without forces: its mover sets its own pose in each physics step, and each segment places itself
 * relative to its parent and turns towards it with a delay.
 */
#include "engine/rigs/SmallRigs.h"

#include "engine/maths/ShcHelper.h"
#include "engine/scene/effects/CameraPicture.h"
#include "platform/base/Log.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace SwimRigs {

using namespace platform;

void FishRagdoll::Init(float neckPosition, float tailStartPosition, float weight, int boneCount) {
    const int count = Max(boneCount, 2);
    // The head weighs as much as a segment, hence the + 1: weight 5 with 5 segments gives 6 bodies
    // of 0.83 each.
    const BodySettings settings{weight / static_cast<float>(count + 1), 1, 20, 1000};
    const auto add = [&](const char* name, float along) -> RigidBody& {
        SceneObject& object = Create(name, &Transform());
        object.Transform().SetLocalPosition({0, 0, along});
        return AddRigidBody(object, settings);
    };
    head_ = &add("h", neckPosition);
    RigidBody* before = head_;
    for (int i = 0; i < count; ++i) {
        // At least two segments keep this from dividing by zero. Segment 0 begins at the head's
        // own position: from neck 1 to tail 4, five segments lie at 1, 1.75, 2.5, 3.25 and 4.
        const float share = static_cast<float>(i) / static_cast<float>(count - 1);
        RigidBody& body = add("", neckPosition + (tailStartPosition - neckPosition) * share);
        Joint& joint = body.Owner().Add<Joint>([](Joint& made) {
            made.SetAngular(JointAxis::Limited, JointAxis::Limited, JointAxis::Limited);
            made.SetLimitsX(-20, 70);
            made.SetLimitY(40);
            made.SetLimitZ(40);
        });
        joint.Connect(before);
        segments_.push_back({&body, &joint});
        before = &body;
    }
}

void RagdollTest::OnCreated() {
    for (int i = 0; i < amount; ++i) Create("FishRgd").Add<FishRagdoll>().Init(neck, tail, weight, segments);
}

RagDollMuscle::RagDollMuscle(RigidBody& rigidbody) : rigidbody_(rigidbody) { rigidbody.SetMaxSpin(1000); }

void RagDollMuscle::AddSwimTorque(float swimTorque) {
    // Closes a tenth of the gap per call, so the smoothing depends on how often this is called. A
    // steady 100 gives 10, 19, then 27.1.
    lastSwimTorque_ += (swimTorque - lastSwimTorque_) * 0.1f;
    rigidbody_.Turn(rigidbody_.Rotation() * Vector3(0, lastSwimTorque_, 0));
}

void SpineMover::OnPhysicsStep() {
    constexpr float seconds = Clock::StepSeconds();
    nextTargetInSeconds_ -= seconds;
    if (nextTargetInSeconds_ <= 0) {
        Random& chance = World::Now().Chance();
        const int x = chance.Int(-100, 100), y = chance.Int(-100, 100), z = chance.Int(-100, 100);
        targetVector_ = Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)).Normalized();
        nextTargetInSeconds_ = 1;
    }
    // The head swims along its -x axis, so the quarter turn points that axis, not z, at the
    // target. Each step covers a twentieth of the remaining turn.
    Transform().SetRotation(Slerp(Transform().Rotation(), LookRotation(targetVector_) * AngleAxis(90, AxisY), 0.05f));
    Transform().SetPosition(Transform().Position() - Transform().Right() * (seconds * 50));
}

// Measured along world axes but later read in the parent's, so the parent should start unrotated
// and unscaled.
void SpineSegment::OnStart() { baseVector_ = Transform().Position() - parentTransform->Position(); }

void SpineSegment::OnPhysicsStep() {
    Transform().SetPosition(parentTransform->PointToWorld(baseVector_));
    const float apart = Min(Angle(Transform().LocalRotation(), parentTransform->LocalRotation()) / 180, 1.0f);
    const Vector3 own = Transform().LocalEuler(), others = parentTransform->LocalEuler();
    for (int axis = 0; axis < 3; ++axis) {
        const float turn =
            Shoalcore::ShcHelper::NormalizeAngleBetweenMinus180AndPlus180Degrees(others[axis] - own[axis]);
        // The wider the two are apart, the larger the share of the turn that is aimed at. A first
        // step at 90 degrees on one axis aims at 45 and turns by 22.5.
        oldAngularDelta_[axis] += (turn * apart - oldAngularDelta_[axis]) * 0.5f;
    }
    Transform().SetLocalEuler(own + oldAngularDelta_);
}

void BoxTest::OnPhysicsStep() {
    std::vector<Collider*> hits;
    PhysicsOf(Owner()).Overlap(TurnedBox{Transform().Position(), Transform().LocalScale() / 2, {}}, layerMask,
                               Triggers::Hit, hits);
    // A collider that stays in the box is logged again in every step, and its number is just its
    // place among that step's hits.
    for (size_t i = 0; i < hits.size(); ++i)
        Log(LogLevel::Info, "Hit : " + hits[i]->Owner().Name() + std::to_string(i));
}

void TestCamera::OnFrame() {
    if (NearlyEqual(renderScale, oldScale_)) return;
    // Remembered even if there is no picture to change, so a picture added later waits for the
    // next change of scale.
    oldScale_ = renderScale;
    if (auto* picture = Owner().Get<Shoalcore::CameraPicture>()) {
        Shoalcore::CameraPictureSettings settings = picture->Settings();
        settings.ScaleDown = renderScale < 1;
        picture->SetSettings(settings);
    }
}

} // namespace SwimRigs
