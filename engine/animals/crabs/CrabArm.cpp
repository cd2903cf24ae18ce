/*
 * Moves a claw arm in layers. A pose animation blends four bones, then the shoulder alone is
 * turned so that the tip shifts by the height of obstacles and by a slow random drift.
 * PlayAnimation starts or queues poses, and UpdateArm, called once per physics step, applies
 * everything in a fixed order. currentRootRotTarget_ keeps the shoulder's pose apart from the
 * shift, so that shifts don't add up.
 */
#include "engine/animals/crabs/CrabArm.h"

#include "engine/animals/crabs/Crab.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <cmath>

namespace CrabEngine {

using namespace platform;

CrabArm::CrabArm(std::array<Transform*, 6> bones, Crab& crab, bool isLeft)
    : crab_(crab),
      bones_(bones),
      shoulder_(*bones[0]),
      joints_{&shoulder_},
      chain_(joints_, *bones[4]),
      poses_(isLeft ? crab.animationData().Left : crab.animationData().Right),
      currentRootRotTarget_(bones[0]->LocalRotation()) {
    // Measured before the crab is scaled, so FindElevation multiplies it by the crab's size.
    for (size_t i = 0; i < 4; ++i) armLength_ += Distance(bones[i]->Position(), bones[i + 1]->Position());
    // The rays that detect obstacles start at the rim of the shell and pass below the resting claw.
    const Vector3 tip = bones[4]->Position(), rim = crab.meshCollider().ClosestPoint(tip + AxisY * 0.5f);
    rayStart_ = {0.99f * rim.x, rim.y, 0.99f * rim.z};
    const Vector3 way = (tip - AxisY * crab.animationData().relHeightAboveGround - rayStart_).Normalized();
    const float inwards = isLeft ? -0.2f : 0.2f;
    // Rays 0 and 1 go straight to the claw and 2 and 3 lean to one side; within each pair, one is
    // tilted backwards and one forwards along z.
    for (size_t i = 0; i < 4; ++i)
        rayDirections_[i] = way + Vector3(i < 2 ? 0 : inwards, 0, i % 2 == 0 ? -0.15f : 0.15f);
}

// Without playQueued, the animation replaces the present one at once, but those already in the
// queue stay there and follow it.
void CrabArm::PlayAnimation(const ArmAnimation& animation, bool playQueued) {
    if (playQueued && animPlaying_)
        queuedAnimations_.push_back(animation);
    else
        StartAnim(animation);
}

void CrabArm::StartAnim(const ArmAnimation& animation) {
    playing_ = animation;
    animPlaying_ = true;
    animTime_ = 0;
    rndMovePhase_ = 0.99999f; // continues the random movement from its present position
    rndMoveSpeed_ = 1;
    rndMoveTarget_ = rndMoveCurrent_;
    // Starting from the bones as they are now lets a pose be interrupted halfway without a jump.
    for (size_t i = 0; i < 4; ++i) animJointSources_[i] = bones_[i]->LocalRotation();
    currentRootRotTarget_ = animTransitionSmootherRot_ = animJointSources_[0];
    // UpdateArm raises this by 2 per second, so the shoulder takes half a second to leave its old
    // rotation.
    animTransitionSmoother_ = 0;
}

void CrabArm::SetThumbOpen(float speed) { thumbTargetPhase_ = 1, thumbSpeed_ = speed, thumbTogglesCount_ = 0; }
void CrabArm::SetThumbClosed(float speed) { thumbTargetPhase_ = 0, thumbSpeed_ = speed, thumbTogglesCount_ = 0; }
// Each end that the thumb reaches lowers the count, and UpdateThumbs stops below 0. So a count of
// 0 allows one movement, and 3 allows four.
void CrabArm::SetThumbToggle(float speed, int count) { thumbSpeed_ = speed, thumbTogglesCount_ = count; }

void CrabArm::UpdateAnimation() {
    if (!animPlaying_) return;
    if (animTime_ < playing_.animDuration) {
        animTime_ += Clock::StepSeconds();
        const float share = SmoothStep(Clamp01(animTime_ / playing_.animDuration));
        for (size_t i = 0; i < 4; ++i)
            bones_[i]->SetLocalRotation(Lerp(animJointSources_[i], playing_.animJointTargets[i], share));
        // Saved before UpdateArm turns the shoulder further for the shift. After the animation
        // ends, this stays the rotation to start from.
        currentRootRotTarget_ = bones_[0]->LocalRotation();
    } else if (queuedAnimations_.empty()) {
        animPlaying_ = false;
    } else {
        const ArmAnimation next = queuedAnimations_.front();
        queuedAnimations_.pop_front();
        StartAnim(next);
    }
}

void CrabArm::UpdateThumbs() {
    if (thumbTogglesCount_ < 0) return;
    const float way = Clock::StepSeconds() * thumbSpeed_;
    thumbPhase_ += thumbPhase_ > thumbTargetPhase_ ? -way : way;
    if (thumbPhase_ >= 1)
        thumbPhase_ = 1, thumbTargetPhase_ = 0, --thumbTogglesCount_;
    else if (thumbPhase_ <= 0)
        thumbPhase_ = 0, thumbTargetPhase_ = 1, --thumbTogglesCount_;
    bones_[5]->SetLocalRotation(Lerp(poses_.ThumbClose, poses_.ThumbOpen, SmoothStep(thumbPhase_)));
}

// Returns by how much the claw must be raised above its pose, in the crab's local frame. Negative: it must be lowered.
float CrabArm::FindElevation() const {
    if (!playing_.autoLower && !playing_.autoRaise) return 0;
    const Transform& body = crab_.Transform();
    const float tip = body.PointToLocal(bones_[4]->Position()).y, size = crab_.sizeInCm();
    // With autoLower the claw sinks by up to half a shell width until a ray finds something;
    // without it, the result is never below 0. A tip at -0.1 and a hit at 0.2 give 0.3, and the
    // highest hit decides.
    float elevation = playing_.autoLower ? -0.5f : 0;
    const Vector3 start = body.PointToWorld(rayStart_);
    for (const Vector3 direction : rayDirections_)
        if (const auto hit = crab_.Raycast({start, body.DirectionToWorld(direction).Normalized()}, armLength_ * size,
                                           crab_.layers().feel))
            elevation = Max(elevation, body.PointToLocal(hit->Point).y - tip);
    return elevation;
}

void CrabArm::Wander() {
    rndMovePhase_ += Clock::StepSeconds() * rndMoveSpeed_;
    rndMoveCurrent_ = Lerp(rndMoveStart_, rndMoveTarget_, SmoothStep(Clamp01(rndMovePhase_)));
    // At the end of a movement, the next one starts where this one stopped. With speeds from 0.5
    // to 2, it lasts between 2 and 0.5 seconds.
    if (rndMovePhase_ < 1) return;
    Random& chance = World::Now().Chance();
    rndMoveStart_ = rndMoveCurrent_;
    rndMovePhase_ = 0;
    for (int axis = 0; axis < 3; ++axis) rndMoveTarget_[axis] = chance.Value() * playing_.autoMoveVector[axis];
    rndMoveSpeed_ = chance.Float(0.5f, 2);
}

void CrabArm::UpdateArm() {
    UpdateAnimation();
    UpdateThumbs();
    // Undoes the turn that the last step gave the shoulder. The goal below is measured from the
    // claw's position, so without this the arm would drift farther in each step.
    bones_[0]->SetLocalRotation(currentRootRotTarget_);
    const Transform& body = crab_.Transform();
    // Follows the obstacles by at most one shell width per second, so the claw doesn't jerk when a
    // ray suddenly hits or misses.
    elevation_ += Clamp(FindElevation() - elevation_, -Clock::StepSeconds(), Clock::StepSeconds());
    Wander();
    const Vector3 aside = AxisY * elevation_ + rndMoveCurrent_;
    chain_.Solve(bones_[4]->Position() + body.DirectionToWorld(aside) * crab_.sizeInCm());
    animTransitionSmoother_ += 2 * Clock::StepSeconds();
    bones_[0]->SetLocalRotation(Lerp(animTransitionSmootherRot_, bones_[0]->LocalRotation(), animTransitionSmoother_));
}

} // namespace CrabEngine
