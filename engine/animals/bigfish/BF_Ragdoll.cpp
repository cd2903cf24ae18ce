#include "engine/animals/bigfish/BF_Ragdoll.h"

#include "engine/animals/bigfish/BF_Brain.h"
#include "engine/animals/bigfish/BigFishData.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/World.h"

#include <cmath>

namespace BigFishEngine {

using namespace platform;

BF_Ragdoll::BF_Ragdoll(const Shoalcore::AnimalSkin& skin, const BigFishData& species, float sizeUnitsPerMetre)
    : SpineRagdoll(skin, species.spine), species_(species), sizeUnitsPerMetre_(sizeUnitsPerMetre) {
    constexpr float fastestMetres = 50; // per second, for species of at least 20 m; half of it up to 4 m
    maxSpeedUnitsPerSecond_ =
        sizeUnitsPerMetre * fastestMetres * (0.5f + 0.5f * Clamp01((species.maxSize - 4) * 0.0625f));
}

bool BF_Ragdoll::BeatsUpAndDown() const {
    return species_.fishClass == BigFishClass::Whale || species_.fishClass == BigFishClass::Ray;
}

std::vector<Vector3> BF_Ragdoll::BodyPositions() const {
    std::vector<Vector3> places;
    for (int i = 0; i < count(); ++i) places.push_back(body(i).Position());
    return places;
}

void BF_Ragdoll::RecalcAfterSizeChange(float sizeInMetres) {
    sizeInUnits_ = sizeInMetres * sizeUnitsPerMetre_;
    const float decimetres = 10 * sizeInMetres, kilograms = decimetres * decimetres * decimetres / 810;
    Resize(sizeInUnits_, std::vector<float>(static_cast<size_t>(count()), kilograms / static_cast<float>(count())));
    const std::vector<Vector3> places = BodyPositions();
    distanceToNextBone_.clear();
    for (size_t i = 0; i + 1 < places.size(); ++i) distanceToNextBone_.push_back(Distance(places[i], places[i + 1]));
    ForgetWay();
}

void BF_Ragdoll::SetPosition(Vector3 position) {
    MovePosition(position);
    ForgetWay();
}

void BF_Ragdoll::ForgetWay() {
    moveHistory_ = Shoalcore::MoveHistory(Clock::StepSeconds());
    moveHistory_.Begin(BodyPositions(), sizeInUnits_);
}

void BF_Ragdoll::Swim(const BF_Brain& brain) {
    if (!Moves()) return;
    TurnWay(brain.targetVector());
    Move(brain.swimPowerRelative() * maxSpeedUnitsPerSecond_ * Clock::StepSeconds(),
         Clamp01(brain.swimPowerRelative()));
    TurnHead(swimLookAtForce);
    if (lookAtTargetFactor() <= 0.9f)
        swimAngleDamper_ *= 0.5f;
    else
        swimAngleDamper_ = Min(1.0f, swimAngleDamper_ + 0.5f * Clock::StepSeconds());
    AlignSpine();
    if (!BeatsUpAndDown()) return;
    // Keeps the body straight, less so in turns.
    for (int i = 0; i + 2 < count(); ++i) TurnBody(i + 2, body(i).Rotation(), lookAtTargetFactor() * 100);
}

Vector3 BF_Ragdoll::Sway(float amount, float power) {
    swimPhase_ = Repeat(swimPhase_ + amount / (sizeInUnits_ * 0.5f), 2 * Pi);
    const float most = std::sqrt(swimAngleDamper_) * sizeInUnits_ * species_.maxRelativeSwimOutset;
    const Quaternion turned = body(0).Rotation();
    float beat = std::sin(swimPhase_);
    if (!BeatsUpAndDown()) return turned.Right() * (beat * most * (0.5f + 0.5f * power));
    if (beat > 0) beat *= 1 - 0.5f * beat; // the body swings only half as far up as down
    return turned.Up() * (beat * most * (0.66f + 0.34f * power));
}

void BF_Ragdoll::Move(float amount, float power) {
    const RigidBody& front = body(0);
    const Vector3 forward = front.Rotation().Forward(), place = front.Position(), sway = Sway(amount, power);
    if (Dot(forward, (place - moveHistory_.Newest()).Normalized()) < 0.5f)
        moveHistory_.Reset(BodyPositions());
    else
        moveHistory_.RecordHeadPosition(place, sway);

    const Vector3 pull = Reach(place + Slerp(lastTargetVector(), forward, 0.5f) * amount, 0);
    body(0).Push(pull * 20);
    float behind = Max(distanceToNextBone_.empty() ? 0.0f : distanceToNextBone_[0] - amount, 0.0f);
    for (int i = 1; i < count(); ++i) {
        const float along = static_cast<float>(i) / static_cast<float>(count() - 1);
        const Vector3 way =
            moveHistory_.GetPositionInDistanceToHead(behind, BeatsUpAndDown() ? along : std::sqrt(along));
        body(i).Push(Slerp(pull, Reach(way, i), moveHistory_.validityFactor()));
        if (i + 1 < count()) behind += distanceToNextBone_[static_cast<size_t>(i)];
    }
    if (!std::exchange(dampBeforeWaterSurface_, false)) return;
    for (int i = 0; i < count(); ++i) {
        Vector3 speed = body(i).Velocity();
        if (speed.y <= 0) continue;
        speed.y = 0.5f * speed.y - 1;
        body(i).SetVelocity(speed);
    }
}

} // namespace BigFishEngine
