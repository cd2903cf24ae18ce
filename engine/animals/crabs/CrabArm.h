#pragma once

#include "engine/animals/crabs/CrabAnimationData.h"
#include "engine/animals/crabs/IKChain.h"

#include <array>
#include <deque>

namespace CrabEngine {

class Crab;

// One step of a gesture: where the joints of an arm go, and in how many seconds.
struct ArmAnimation {
    ArmPose animJointTargets;
    float animDuration = 1;
    bool autoRaise = false, autoLower = false; // over obstacles; down to the ground
    platform::Vector3 autoMoveVector;          // how far the claw wanders, in sizes of the crab
};

// A claw plays poses, keeps clear of what lies before it, and is never quite still.
class CrabArm {
public:
    // From the shoulder to the tip, and the thumb. The crab stands unturned at the origin, 1 in size.
    CrabArm(std::array<platform::Transform*, 6> bones, Crab& crab, bool isLeft);
    CrabArm(const CrabArm&) = delete;

    void PlayAnimation(const ArmAnimation& animation, bool playQueued = false);
    void SetThumbOpen(float speed);
    void SetThumbClosed(float speed);
    void SetThumbToggle(float speed, int count); // that many strokes, and one more

    void UpdateArm(); // in each physics step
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

    float armLength_ = 0; // in widths of the shell; likewise the rays that look for obstacles:
    platform::Vector3 rayStart_;
    std::array<platform::Vector3, 4> rayDirections_;

    ArmAnimation playing_;
    std::deque<ArmAnimation> queuedAnimations_;
    ArmPose animJointSources_;
    float animTime_ = 0;
    bool animPlaying_ = false;
    platform::Quaternion currentRootRotTarget_; // as the pose has the shoulder, before it aims
    platform::Quaternion animTransitionSmootherRot_;
    float animTransitionSmoother_ = 0;

    float thumbPhase_ = 0, thumbTargetPhase_ = 0, thumbSpeed_ = 1;
    int thumbTogglesCount_ = -1; // below 0 it is idle

    float rndMovePhase_ = 1, rndMoveSpeed_ = 1;
    platform::Vector3 rndMoveCurrent_, rndMoveTarget_, rndMoveStart_;
    float elevation_ = 0;
};

} // namespace CrabEngine
