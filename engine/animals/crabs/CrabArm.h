#pragma once

#include "engine/animals/crabs/CrabAnimationData.h"
#include "engine/animals/crabs/IKChain.h"

#include <array>
#include <deque>

namespace CrabEngine {

class Crab;

// A step of a gesture: a pose of the arm, and the seconds until it is reached.
struct ArmAnimation {
    ArmPose animJointTargets;
    float animDuration = 1;
    bool autoRaise = false, autoLower = false; // raises the claw over obstacles; lowers it to the ground
    platform::Vector3 autoMoveVector;          // range of its random movement, as a share of the crab's size
};

// An arm with a claw. It plays ArmAnimations.
class CrabArm {
public:
    // `bones` are those from the shoulder to the claw's tip, then the thumb. Construct it while the crab is at the
    // origin, not rotated, at scale 1.
    CrabArm(std::array<platform::Transform*, 6> bones, Crab& crab, bool isLeft);
    CrabArm(const CrabArm&) = delete;

    void PlayAnimation(const ArmAnimation& animation, bool playQueued = false);
    void SetThumbOpen(float speed);
    void SetThumbClosed(float speed);
    void SetThumbToggle(float speed, int count); // opens and closes the thumb by turns, `count` + 1 movements in all

    void UpdateArm(); // call it in each physics step
    platform::Transform& tip() const { return *bones_[4]; }

private:
    void StartAnim(const ArmAnimation& animation);
    void UpdateAnimation();
    void UpdateThumbs();
    float FindElevation() const;
    void Wander();

    Crab& crab_;
    std::array<platform::Transform*, 6> bones_;
    JointBall shoulder_;
    std::array<Joint*, 1> joints_;
    IKChain chain_;
    const CrabSidePoses& poses_;

    // Length of the arm, and the rays that detect obstacles, in the crab's local frame (unit: width of its shell).
    float armLength_ = 0;
    platform::Vector3 rayStart_;
    std::array<platform::Vector3, 4> rayDirections_;

    ArmAnimation playing_;
    std::deque<ArmAnimation> queuedAnimations_;
    ArmPose animJointSources_;
    float animTime_ = 0;
    bool animPlaying_ = false;
    platform::Quaternion currentRootRotTarget_; // rotation of the shoulder in the pose, without the changes by chain_
    platform::Quaternion animTransitionSmootherRot_;
    float animTransitionSmoother_ = 0;

    float thumbPhase_ = 0, thumbTargetPhase_ = 0, thumbSpeed_ = 1;
    int thumbTogglesCount_ = -1; // negative: the thumb doesn't move

    float rndMovePhase_ = 1, rndMoveSpeed_ = 1;
    platform::Vector3 rndMoveCurrent_, rndMoveTarget_, rndMoveStart_;
    float elevation_ = 0;
};

} // namespace CrabEngine
