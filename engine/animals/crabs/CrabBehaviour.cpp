// The behaviour of crabs: moods that grow with time, the actions that they cause, and the poses for these actions.
#include "engine/animals/crabs/Crab.h"
#include "engine/animals/crabs/CrabBody.h"
#include "platform/base/EnumTable.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>
#include <limits>

namespace CrabEngine {

using namespace platform;

namespace {

constexpr float WalkMood = 0.04f, CleanEyeMood = 0.025f; // growth per second
constexpr float FightMood = 0.025f, HideMood = 0.1f;     // growth per second near another crab
constexpr float RotatePower = 500;

Random& Chance() { return World::Now().Chance(); }

LeftRightConfiguration RandomArm() {
    if (Chance().Value() > 0.3f) return LeftRightConfiguration::Both;
    return Chance().Value() > 0.5f ? LeftRightConfiguration::Left : LeftRightConfiguration::Right;
}

} // namespace

void Crab::ResetBrain() {
    for (float* mood : {&moodWalk_, &moodCleanEye_, &moodFight_, &moodHide_}) *mood = Chance().Value();
    relativeWalkSpeed_ = Chance().Float(0.4f, 0.6f);
    actionQueue_.clear();
}

void Crab::ResetWalkTarget(std::optional<Vector3> direction) {
    if (!direction) {
        const float x = Chance().Float(-1, 1);
        direction = Transform().DirectionToWorld({x, 0, Chance().Float(-1, 1)});
    }
    globalWalkDir_ = *direction;
    nextTargetInSec_ = Chance().Float(5, 10);
}

void Crab::Think() {
    constexpr float seconds = Clock::StepSeconds();
    moodCleanEye_ += CleanEyeMood * seconds;
    moodWalk_ += WalkMood * seconds;
    const float maxWalk = seconds * walkPower_ * sizeBasedSpeedMultiplier_ * relativeWalkSpeed_;
    if (!PerformAnimation()) {
        moveForce_ *= 0.95f;
        return;
    }
    nextTargetInSec_ -= seconds;
    if (nextTargetInSec_ <= 0) ResetWalkTarget();
    const Vector3 right = Transform().Right(), direction = ProjectOnPlane(globalWalkDir_, Transform().Up());
    const float length = direction.Length();
    if (length <= 0.1f) {
        nextTargetInSec_ = 0;
        moveForce_ *= 0.95f;
        return;
    }
    // Crabs walk sideways: moves the crab to its left or right, whichever is nearer to `way`, and turns this side
    // towards `way`.
    const Vector3 way = direction / length;
    const float side = Dot(way, right) > 0 ? -1.0f : 1.0f;
    moveForce_ -= right * (side * maxWalk * 0.03f);
    if (moveForce_.Length() > maxWalk) moveForce_ = moveForce_.Normalized() * (maxWalk * relativeWalkSpeed_);
    rotateForce_ += std::copysign(seconds * RotatePower, side * Dot(way, Transform().Forward()) > 0 ? 1.0f : -1.0f);
}

bool Crab::PerformAnimation() {
    if (moodFight_ >= 1)
        AddAnimationInfo(CrabAction::Defend);
    else if (moodHide_ >= 1)
        AddAnimationInfo(CrabAction::Hide);
    if (actionQueue_.empty()) // when it neither walks nor cleans its eyes, it eats: idling has a chance of almost 0
        AddAnimationInfo(moodWalk_ >= 1         ? CrabAction::Walk
                         : moodCleanEye_ >= 1   ? CrabAction::CleanEye
                         : Chance().Value() > 0 ? CrabAction::Eat
                                                : CrabAction::Idle);
    CrabAnimationInfo& now = actionQueue_.front();
    const CrabAction action = now.crabAction;
    if (!now.started) PlayAnimation(now.animation, now.armSelector);
    now.started = true;
    now.secondsRemaining -= Clock::StepSeconds();
    if (now.secondsRemaining <= 0) actionQueue_.pop_front();
    return action == CrabAction::Walk || action == CrabAction::Hide || action == CrabAction::Defend;
}

void Crab::AddAnimationInfo(CrabAction action) {
    using enum CrabAnimation;
    const auto add = [this](CrabAction what, CrabAnimation animation, LeftRightConfiguration arms, float from,
                            float to) {
        actionQueue_.push_back({what, animation, arms, Chance().Float(from, to), false});
    };
    constexpr LeftRightConfiguration both = LeftRightConfiguration::Both;
    switch (action) {
    case CrabAction::Walk:
        add(action, Default, both, 2, 10);
        moodWalk_ = 0;
        break;
    case CrabAction::Eat:
        for (int i = Chance().Int(1, 4); i > 0; --i) {
            const LeftRightConfiguration arms = RandomArm();
            add(action, SearchFood, arms, 3, 5);
            add(action, CrabAnimation::Eat, arms, 1.5f, 2.5f);
            add(action, Default, arms, 1, 1.5f);
        }
        break;
    case CrabAction::CleanEye: {
        const LeftRightConfiguration arms = RandomArm();
        add(action, CrabAnimation::CleanEye, arms, 2, 2);
        add(action, Default, arms, 1, 2);
        moodCleanEye_ = 0;
        break;
    }
    case CrabAction::Hide:
    case CrabAction::Defend: // both replace the current action; at the end of the queue, the crab walks
        if (!actionQueue_.empty()) actionQueue_.pop_front();
        actionQueue_.push_front({action, action == CrabAction::Hide ? CrabAnimation::Hide : CrabAnimation::Defend, both,
                                 Chance().Float(3, 5), false});
        add(CrabAction::Walk, Default, both, 2, 10);
        moodFight_ = moodHide_ = 0;
        break;
    case CrabAction::Idle: add(action, Default, both, 4, 10); break;
    }
}

void Crab::PlayAnimation(CrabAnimation animation, LeftRightConfiguration arms) {
    if (arms != LeftRightConfiguration::Right) PlayArmAnim(animation, true);
    if (arms != LeftRightConfiguration::Left) PlayArmAnim(animation, false);
}

void Crab::PlayArmAnim(CrabAnimation animation, bool left) {
    enum class Thumb { Closed, Open, Snaps };
    struct Row {
        ArmPose CrabSidePoses::*Pose;
        bool Raise, Lower;
        Vector3 Wander;
        bool EyesUp;
        Thumb Claw;
        float SpeedFrom, SpeedTo; // 0: the speed doesn't change
    };
    using A = CrabAnimation;
    using P = CrabSidePoses;
    // clang-format off
    static constexpr platform::EnumTable<A, Row> rows({
        {A::Default,    {&P::Default, true,  false, {0.1f, 0.1f, 0.1f},  true,  Thumb::Closed, 0.4f, 0.6f}},
        {A::Eat,        {&P::Mouth,   false, false, {0.1f, 0.03f, 0.1f}, true,  Thumb::Closed, 0,    0}},
        {A::SearchFood, {&P::Dig,     true,  true,  {0.25f, 0, 0.25f},   true,  Thumb::Snaps,  0,    0}},
        {A::CleanEye,   {&P::EyeA,    false, false, {},                  false, Thumb::Closed, 0,    0}},
        {A::Defend,     {&P::Defend,  false, false, {0.2f, 0.1f, 0.2f},  true,  Thumb::Open,   0.7f, 1}},
        {A::Hide,       {&P::Hide,    false, false, {},                  false, Thumb::Closed, 0.7f, 1}},
    });
    // clang-format on
    const Row& row = rows[animation];
    const CrabSidePoses& poses = left ? animationData_.Left : animationData_.Right;
    CrabArm& arm = Arm(left);
    ArmAnimation played{poses.*row.Pose, 1, row.Raise, row.Lower, row.Wander};
    arm.PlayAnimation(played);
    if (animation == CrabAnimation::CleanEye) {
        played.animJointTargets = poses.EyeB;
        arm.PlayAnimation(played, true);
    }
    (left ? leftEye_ : rightEye_).targetPhase = row.EyesUp ? 1.0f : 0.0f;
    if (row.Claw == Thumb::Open)
        arm.SetThumbOpen(1);
    else if (row.Claw == Thumb::Closed)
        arm.SetThumbClosed(1);
    else
        arm.SetThumbToggle(1, std::numeric_limits<int>::max());
    if (row.SpeedTo > 0) relativeWalkSpeed_ = Chance().Float(row.SpeedFrom, row.SpeedTo);
}

void Crab::UpdateEyeAnimation() {
    const float most = World::Now().Time().FrameSeconds();
    for (const bool left : {true, false}) {
        Eye& eye = left ? leftEye_ : rightEye_;
        if (eye.phase == eye.targetPhase) continue;
        eye.phase += Clamp(eye.targetPhase - eye.phase, -most, most);
        const CrabSidePoses& poses = left ? animationData_.Left : animationData_.Right;
        skin_.bone(static_cast<size_t>(CrabBones::Eye(left)))
            .SetLocalRotation(Lerp(poses.EyeDown, poses.EyeUp, eye.phase));
    }
}

// Called while another animal is near. If it is a crab, the smaller of the two gets into the mood to hide, the larger
// one to fight.
void Crab::OnTriggerStay(Collider&, Collider& other) {
    const RigidBody* body = other.Body();
    if (paused_ || !useTriggerThisFrame_ || !body || body == body_ || !body->Owner().Get<Crab>()) return;
    useTriggerThisFrame_ = false;
    const float difference = body->Mass() - body_->Mass();
    const bool hides = difference != 0 ? difference > 0 : Chance().Value() > 0.5f;
    (hides ? moodHide_ : moodFight_) += (hides ? HideMood : FightMood) * Clock::StepSeconds();
}

} // namespace CrabEngine
