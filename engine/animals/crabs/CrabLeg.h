#pragma once

#include "engine/animals/crabs/IKChain.h"

#include <array>

namespace platform {
class Collider;
}

namespace CrabEngine {

class Crab;

// A leg of a crab. It chooses a place for its foot, moves it there in an arc, and keeps it there while the body moves
// on.
class CrabLeg {
public:
    // The place of the foot, in world space.
    struct FootTarget {
        platform::Vector3 position;       // now, on the way to `targetPosition`
        platform::Vector3 targetPosition; // where it will stand
        float raise = 0;                  // height above `position`
        platform::Vector3 targetNormal{0, 1, 0};
        bool touchesTerrain = false;
    };

    // `bones` are the four from hip to foot. Construct it while the crab is at the origin, not rotated, at scale 1.
    CrabLeg(std::array<platform::Transform*, 4> bones, Crab& crab, bool isLeftSide, bool isOdd);
    CrabLeg(const CrabLeg&) = delete;

    bool isOdd() const { return isOdd_; }
    float legLength() const { return legLength_; }
    bool isGrounded() const { return isGrounded_; }
    bool isMoving() const { return moveTimeRemaining_ > 0; }
    // Returns whether the body is too far away for the leg to reach the point where its foot should be.
    bool HasLostReach() const;
    bool IsAtRestPosition() const;
    platform::Vector3 footRealPosition() const;
    // Return how far the foot lags behind while the crab walks or turns to the left or right: for walking as a share of
    // the foot's range, for turning in units of 20 degrees.
    float GetMovePlacementError(bool moveLeft) const;
    float GetRotatePlacementError(bool rotateLeft) const;

    void StartLegMove(float seconds);
    void ResetAfterResize(); // call it after the crab was resized or put elsewhere
    void UpdateLeg();        // call it in each frame

private:
    void UpdateFootTargetPosition();
    void Swing();
    void Stand();
    void CalcRelativePositions();
    platform::Vector3 RestPoint() const;

    Crab& crab_;
    std::array<platform::Transform*, 4> bones_;
    std::array<TwistHinge, 3> hinges_;
    std::array<Joint*, 3> joints_;
    IKChain chain_;
    bool isLeftSide_, isOdd_;

    // Directions and positions in the crab's local frame. All lengths are in widths of its shell.
    platform::Vector3 optimalLegDir_, innerFootPos_, outerFootPos_, hipPosition_;
    float legLength_ = 0, maxSideStepRange_ = 0;

    float moveTime_ = 0, moveTimeRemaining_ = 0; // duration and rest of the present step, in seconds
    float moveSidePos_ = 0;                      // 0: inner end of the range, 1: outer end
    float restSidePosition_ = 0.5f;
    platform::Vector3 lastWorldHipPosition_;
    bool isGrounded_ = false;
    float relativeSidePosition_ = 0.5f; // like moveSidePos_, but of `foot_.targetPosition`; may be outside 0 to 1
    float relativeYAnglePosition_ = 0;  // rotation from the rest direction, in units of 20 degrees
    FootTarget foot_;
};

} // namespace CrabEngine
