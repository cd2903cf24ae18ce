#include "engine/animals/crabs/CrabLeg.h"

#include "engine/animals/crabs/Crab.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace CrabEngine {

using namespace platform;

namespace {

constexpr float MaxYAngleDeviation = 20;                                    // degrees
constexpr float Tolerance = 0.0015f, LeastGain = 0.0004f, LostReach = 0.1f; // as shares of the crab's size

} // namespace

CrabLeg::CrabLeg(std::array<Transform*, 4> bones, Crab& crab, bool isLeftSide, bool isOdd)
    : crab_(crab),
      bones_(bones),
      hinges_{
          TwistHinge(*bones[0], {.minAngle = crab.animationData().minAngleUpperLeg,
                                 .maxAngle = 90,
                                 .twistLimit = 75,
                                 .weight = 1,
                                 .defaultAngle = crab.animationData().minAngleUpperLeg / 2}),
          TwistHinge(*bones[1], {.minAngle = 0, .maxAngle = 180, .twistLimit = 2, .weight = 0.75f, .defaultAngle = 90}),
          TwistHinge(*bones[2], {.minAngle = 0, .maxAngle = 60, .twistLimit = 2, .weight = 0.2f, .defaultAngle = 45})},
      joints_{&hinges_[0], &hinges_[1], &hinges_[2]},
      chain_(joints_, *bones[3]),
      isLeftSide_(isLeftSide),
      isOdd_(isOdd),
      restSidePosition_(isOdd ? 0.6f : 0.4f) {
    const CrabAnimationData& body = crab.animationData();
    const Vector3 hip = bones[0]->Position(), foot = bones[3]->Position();
    optimalLegDir_ = ProjectOnPlane(foot - hip, AxisY).Normalized();
    legLength_ = Distance(foot, hip);
    const float height = Min(body.relHeightAboveGround + body.relRaiseWhenWalking, legLength_);
    const float reach = std::sqrt(legLength_ * legLength_ - height * height);
    const Vector3 below = hip - AxisY * height;
    innerFootPos_ = below + optimalLegDir_ * (reach * 0.2f);
    outerFootPos_ = below + optimalLegDir_ * (reach * 1.1f);
    maxSideStepRange_ = std::fabs(innerFootPos_.x - outerFootPos_.x);
    hipPosition_ = crab.meshCollider().ClosestPoint(hip) + Vector3(isLeftSide ? 0.001f : -0.001f, 0.001f, 0);
}

bool CrabLeg::HasLostReach() const { return chain_.error() > LostReach * crab_.sizeInCm(); }
bool CrabLeg::IsAtRestPosition() const { return std::fabs(relativeSidePosition_ - restSidePosition_) < 0.2f; }
Vector3 CrabLeg::footRealPosition() const { return bones_[3]->Position(); }

float CrabLeg::GetMovePlacementError(bool moveLeft) const {
    return moveLeft == isLeftSide_ ? 1 - relativeSidePosition_ : relativeSidePosition_;
}

float CrabLeg::GetRotatePlacementError(bool rotateLeft) const {
    return rotateLeft ? -relativeYAnglePosition_ : relativeYAnglePosition_;
}

Vector3 CrabLeg::RestPoint() const {
    return crab_.Transform().PointToWorld(Lerp(innerFootPos_, outerFootPos_, restSidePosition_));
}

void CrabLeg::StartLegMove(float seconds) {
    if (isMoving()) return;
    moveTime_ = moveTimeRemaining_ = seconds;
    moveSidePos_ = relativeSidePosition_;
    lastWorldHipPosition_ = bones_[0]->Position();
}

void CrabLeg::ResetAfterResize() {
    chain_.tolerance = Tolerance * crab_.sizeInCm();
    chain_.minChangePerIteration = LeastGain * crab_.sizeInCm();
    moveTimeRemaining_ = 0;
    isGrounded_ = false; // it must find the ground again
    foot_ = {.position = RestPoint(), .targetPosition = RestPoint()};
    for (TwistHinge& hinge : hinges_) hinge.FixTransform();
    chain_.Solve(foot_.position);
    CalcRelativePositions();
}

void CrabLeg::UpdateLeg() {
    if (chain_.error() > 0.05f * crab_.sizeInCm())
        for (TwistHinge& hinge : hinges_) hinge.FixTransform();
    UpdateFootTargetPosition();
    chain_.Solve(foot_.position + foot_.targetNormal * foot_.raise);
}

void CrabLeg::UpdateFootTargetPosition() {
    if (isMoving())
        Swing();
    else
        Stand();
    const float behind = std::exp(-20 * World::Now().Time().FrameSeconds());
    foot_.position = Lerp(foot_.targetPosition, foot_.position, behind);
    CalcRelativePositions();
}

void CrabLeg::Swing() {
    const float seconds = World::Now().Time().FrameSeconds(), size = crab_.sizeInCm();
    const Transform& body = crab_.Transform();
    const Vector3 up = body.Up();
    moveTimeRemaining_ = Max(moveTimeRemaining_ - seconds, 0.0f);
    const float progress = 1 - moveTimeRemaining_ / moveTime_;
    foot_.raise = crab_.animationData().relFootRaise * std::sin(progress * Pi) * size;

    // Legs on the side to which the body moves step outwards, those on the other side inwards.
    const Vector3 hip = bones_[0]->Position(), way = ProjectOnPlane(hip - lastWorldHipPosition_, up);
    const float length = way.Length(), sideways = length > 0 ? Dot(way / length, body.Right()) : 0;
    lastWorldHipPosition_ = hip;
    float wanted = restSidePosition_;
    if (length > 0.5f * seconds && std::fabs(sideways) > 0.8f) {
        wanted = (sideways <= 0) == isLeftSide_ ? 1.0f : 0.0f;
        if (progress > 0.99f && foot_.touchesTerrain) crab_.EmitDirt(foot_.targetPosition, crab_.relativeWalkSpeed());
    }
    moveSidePos_ += Clamp(wanted - moveSidePos_, -seconds / moveTime_, seconds / moveTime_);

    // Looks for the ground below the foot's new place. If an obstacle is in the way, tries to put the foot on top.
    Vector3 local = Lerp(innerFootPos_, outerFootPos_, moveSidePos_);
    local.y = 0;
    const Vector3 start = crab_.myRigidbody()->Position() + crab_.myRigidbody()->Rotation() * hipPosition_ * size;
    const Vector3 out = body.VectorToWorld(local - hipPosition_), over = body.PointToWorld(local);
    const float distance = out.Length(), reach = legLength_ * size;
    const Vector3 ahead = out / Max(distance, 1e-5f);
    const auto cast = [&](Vector3 from, Vector3 direction, float most) {
        return crab_.Raycast({from, direction.Normalized()}, most, crab_.layers().stand);
    };
    std::optional<RayHit> hit;
    if (cast(start, ahead, distance)) {
        hit = cast(start, ahead + up * 0.25f, distance * 1.2f);
    } else {
        hit = cast(over, -up, reach);
        if (!hit) hit = cast(over, -up - ahead * 0.25f, reach * 2);
        if (!hit) hit = cast(over, -up - ahead * 0.5f, reach * 2);
    }
    // The foot must not go through a wall: puts it down in front of the wall.
    if (hit && crab_.isAtWall()) {
        const Vector3 way = hit->Point - start;
        const float length = way.Length();
        if (const auto wall = crab_.Raycast({start, way / Max(length, 1e-5f)}, length, crab_.layers().noClimb))
            hit = cast(start + way * (0.9f * wall->Distance / length), -up, reach);
    }
    isGrounded_ = hit.has_value();
    if (!hit) return;
    const Vector3 spot = hit->Point - start;
    const float far = spot.Length(), reached = Clamp(far, 0.15f * reach, 0.9f * reach);
    foot_.targetPosition = start + spot * (reached / Max(far, 1e-5f));
    foot_.targetNormal = hit->Normal;
    foot_.touchesTerrain = far == reached && As<TerrainCollider>(*hit->Collider);
}

void CrabLeg::Stand() {
    foot_.raise = 0;
    if (isGrounded_ && (crab_.isMoving() || !HasLostReach())) return; // a walking crab steps instead (see CrabGait)
    const Vector3 start =
        crab_.myRigidbody()->Position() + crab_.myRigidbody()->Rotation() * hipPosition_ * crab_.sizeInCm();
    const Vector3 rest = RestPoint(), way = rest - start;
    const std::optional<RayHit> hit = crab_.Raycast({start, way.Normalized()}, way.Length(), crab_.layers().stand);
    isGrounded_ = hit.has_value();
    foot_.targetPosition = hit ? hit->Point : rest;
    foot_.targetNormal = hit ? hit->Normal : crab_.Transform().Up();
    foot_.touchesTerrain = hit && As<TerrainCollider>(*hit->Collider);
}

void CrabLeg::CalcRelativePositions() {
    const Transform& body = crab_.Transform();
    const Vector3 hip = bones_[0]->Position();
    const float range = std::copysign(maxSideStepRange_, optimalLegDir_.x);
    relativeSidePosition_ =
        maxSideStepRange_ > 1e-5f ? (body.PointToLocal(foot_.targetPosition).x - innerFootPos_.x) / range : 0.5f;
    if (Distance(hip, foot_.targetPosition) >= 0.95f * legLength_ * crab_.sizeInCm())
        relativeSidePosition_ = relativeSidePosition_ > 0.5f ? 1.0f : 0.0f;
    const Vector3 up = body.Up();
    relativeYAnglePosition_ =
        SignedAngle(ProjectOnPlane(foot_.position - hip, up), body.DirectionToWorld(optimalLegDir_), up) /
        MaxYAngleDeviation;
}

} // namespace CrabEngine
