#pragma once

#include "engine/animals/crabs/IKChain.h"

#include <array>

namespace platform {
class Collider;
}

namespace CrabEngine {

class Crab;

// A leg plans where its foot stands, sets it there in an arc, and keeps it there while the body passes over it.
class CrabLeg {
public:
    // In the world.
    struct FootTarget {
        platform::Vector3 position;       // on its way to:
        platform::Vector3 targetPosition; // the planned spot
        float raise = 0;                  // above the spot
        platform::Vector3 targetNormal{0, 1, 0};
        bool touchesTerrain = false;
    };

    // Four bones from hip to foot; the crab stands unturned at the origin, 1 in size.
    CrabLeg(std::array<platform::Transform*, 4> bones, Crab& crab, bool isLeftSide, bool isOdd);
    CrabLeg(const CrabLeg&) = delete;

    bool isOdd() const { return isOdd_; }
    float legLength() const { return legLength_; }
    bool isGrounded() const { return isGrounded_; }
    bool isMoving() const { return moveTimeRemaining_ > 0; }
    // Whether it can't reach its spot.
    bool HasLostReach() const;
    bool IsAtRestPosition() const;
    platform::Vector3 footRealPosition() const;
    // How far the foot is from where the walk or the turn wants it: the whole range is 1.
    float GetMovePlacementError(bool moveLeft) const;
    float GetRotatePlacementError(bool rotateLeft) const;

    void StartLegMove(float seconds);
    void ResetAfterResize(); // after it was resized, placed or turned
    void UpdateLeg();        // in each frame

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

    // In the crab's frame, in widths of its shell.
    platform::Vector3 optimalLegDir_, innerFootPos_, outerFootPos_, hipPosition_;
    float legLength_ = 0, maxSideStepRange_ = 0;

    float moveTime_ = 0, moveTimeRemaining_ = 0; // of the present step
    float moveSidePos_ = 0;                      // 0 at the inner end of its range, 1 at the outer one
    float restSidePosition_ = 0.5f;
    platform::Vector3 lastWorldHipPosition_;
    bool isGrounded_ = false;
    float relativeSidePosition_ = 0.5f; // of the planned spot; may leave 0 to 1
    float relativeYAnglePosition_ = 0;  // how far it is turned from the rest direction, in 20 degrees
    FootTarget foot_;
};

} // namespace CrabEngine
