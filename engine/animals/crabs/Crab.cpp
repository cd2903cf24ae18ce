/*
 * Keeps a crab's shell floating over the ground with pushes and turns instead of gravity, and lets
 * the limbs follow. InitFromLibrary builds the body, its rays and its limbs. In a physics step
 * that isn't paused, Think runs first, Move feels the ground with rays and pushes the body, then
 * the gait and the arms are updated; legs and eyes move per frame. moveForce_ and rotateForce_
 * carry the crab's wishes into Move, and obstacles that the rays find act back on them through
 * ResetWalkTarget.
 */
#include "engine/animals/crabs/Crab.h"

#include "engine/animals/crabs/CrabBody.h"
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/base/EngineLayers.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/maths/RotationController.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace CrabEngine {

using namespace platform;

namespace {

constexpr int InnerCastCount = 10, OuterCastCount = 30;
// In the crab's local frame, where lengths count in widths of the shell. Inner rays lean inwards,
// from 0.4 to 0.2 from the middle, and so stay beneath the shell; outer rays spread from its rim
// to 2.
constexpr float InnerCastStartRel = 0.4f, InnerCastEndRel = 0.2f, OuterCastEndRel = 2;
constexpr RotationController Balance{50, 0.05f};
constexpr int StepsUnfelt = 8;

// Returns the change of velocity with which the crab moves by `way` within one step. Callers use it as an acceleration,
// so the crab moves there gradually.
Vector3 GetAccelerationToReachPoint(Vector3 way, Vector3 velocity) {
    constexpr float seconds = Clock::StepSeconds();
    // Equals way / seconds - velocity, so speed that the crab already has is taken off: a way of
    // 0.2 at a velocity of 4 and a step of 0.02 s gives 10 - 4 = 6.
    return (way - velocity * seconds) / seconds;
}

CrabLayers MakeLayers() {
    const Shoalcore::EngineLayers& layers = Shoalcore::EngineLayers::Now();
    const uint32_t items = Shoalcore::MaskOf(layers.selectableDecoPhyLayer),
                   walls = Shoalcore::MaskOf(layers.borderPhyLayer);
    // Animals are part of noClimb, so that the outer rays and FindRestingPlace notice them, but
    // not of feel, so the claws don't rise over them.
    return {.stand = items,
            .noClimb = walls | Shoalcore::MaskOf(layers.fishPhyLayer),
            .feel = items | walls,
            .own = layers.fishPhyLayer};
}

} // namespace

void Crab::InitFromLibrary(const CrabData& species, const AssetLoad<CrabAddrData>& assets, const Material& look,
                           const PhysicsMaterial* touch, bool isSimulated) {
    crabData_ = &species;
    assets_ = assets.Share();
    animationData_ = CrabBody().Animation();
    layers_ = MakeLayers();
    isSimulated_ = isSimulated;
    paused_ = !isSimulated;
    Owner().SetLayer(layers_.own);
    const CrabAddrData& body = *assets.Get();
    skin_.Build(Owner(), body, look);
    skin_.renderer().SetLocalBounds(Box{{}, {1.3f, 0.8f, 1.3f}}); // large enough for all positions of the legs

    body_ = &Owner().Add<RigidBody>();
    // Move holds the shell at its height by itself and also pulls it down where no ground is
    // found.
    body_->SetGravity(false);
    body_->SetDrag(3);
    body_->SetSpinDrag(5);
    body_->SetInterpolated(true);
    body_->SetMaxSpin(1000);
    body_->SetMaxPushOut(2);
    body_->SetSleepThreshold(0);
    meshCollider_ = &Owner().Add<HullCollider>();
    meshCollider_->SetCorners(body.body->Hulls.front());
    meshCollider_->SetMaterial(touch);

    // The rays, and later the arms, measure the shell as if local and world coordinates were the
    // same. That holds only at the origin and before SetRelativeSize scales the crab below.
    InitMove();
    ResetBrain();
    const auto bones = [this]<size_t Count>(int first, std::array<platform::Transform*, Count> found) {
        for (size_t i = 0; i < Count; ++i) found[i] = &skin_.bone(static_cast<size_t>(first) + i);
        return found;
    };
    for (int pair = 0; pair < CrabBones::LegPairs; ++pair)
        for (const bool left : {true, false}) {
            // Makes neighbours and opposite legs differ: in pair 0 the right leg is odd, in pair 1
            // the left one, in pair 2 the right one again.
            const bool isOdd = (pair % 2 == 1) == left;
            CrabLeg& leg = *allLegs_.emplace_back(std::make_unique<CrabLeg>(
                bones(CrabBones::Leg(pair, left), std::array<platform::Transform*, 4>{}), *this, left, isOdd));
            gait_.Add(leg);
            // Ends as the length of the shortest left leg outside pair 1, or 10 if they are all
            // longer. AddAttackTrigger needs it, so the trigger has to come after the legs.
            if (left && pair != 1) walkPower_ = Min(walkPower_, leg.legLength());
        }
    leftArm_ =
        std::make_unique<CrabArm>(bones(CrabBones::Arm(true), std::array<platform::Transform*, 6>{}), *this, true);
    rightArm_ =
        std::make_unique<CrabArm>(bones(CrabBones::Arm(false), std::array<platform::Transform*, 6>{}), *this, false);
    for (const bool left : {true, false})
        Arm(left).PlayAnimation({.animJointTargets = (left ? animationData_.Left : animationData_.Right).Default,
                                 .animDuration = 0.1f,
                                 .autoRaise = true,
                                 .autoMoveVector = {0.1f, 0.1f, 0.1f}});
    if (isSimulated) AddAttackTrigger();
    // relativeSize_ starts at -1, so this first call gets past the check for small changes and
    // sets scale, mass and speed. The legs must exist by now, as they are reset with it.
    SetRelativeSize(1);
    UpdateKinematic();
}

// Adds a trigger that detects animals nearby (see OnTriggerStay).
void Crab::AddAttackTrigger() {
    const float reach = walkPower_ + 1;
    BoxCollider& trigger = Owner().Add<BoxCollider>();
    trigger.SetTrigger(true);
    // The crab's own layer is that of all animals, so other animals set off the trigger, while
    // decoration and walls don't.
    trigger.SetIncludedLayers(Shoalcore::MaskOf(layers_.own));
    trigger.SetExcludedLayers(~Shoalcore::MaskOf(layers_.own));
    trigger.SetSize({reach, 0.9f * reach, reach});
    trigger.SetCenter({0, 0.25f * reach, 0.15f * reach});
}

// Creates the rays that the body casts. The inner ones measure its height above the ground, the outer ones the slope of
// the ground and the obstacles around it.
void Crab::InitMove() {
    // With the default proportions, the rays aim at points 2 * (0.30 + 0.06) = 0.72 below the
    // crab's origin.
    const float down = 2 * (animationData_.relHeightAboveGround + animationData_.relRaiseWhenWalking);
    const auto add = [down](std::vector<BodyRay>& rays, Vector3 start, float sine, float cosine, float end) {
        rays.push_back({start, (Vector3(sine * end, -down, cosine * end) - start).Normalized()});
    };
    for (int i = 0; i < InnerCastCount; ++i) {
        const float turn = 2 * Pi * static_cast<float>(i) / InnerCastCount, x = std::sin(turn), z = std::cos(turn);
        const Vector3 top = meshCollider_->ClosestPoint({x * InnerCastStartRel, 1, z * InnerCastStartRel});
        add(innerRays_, top - AxisY * 0.01f, x, z, InnerCastEndRel);
    }
    for (int i = 0; i < OuterCastCount; ++i) {
        const float turn = 2 * Pi * static_cast<float>(i) / OuterCastCount, x = std::sin(turn), z = std::cos(turn);
        const Vector3 rim = meshCollider_->ClosestPoint({10 * x, 0, 10 * z});
        add(outerRays_, {0.99f * rim.x, rim.y, 0.99f * rim.z}, x, z, OuterCastEndRel);
    }
}

void Crab::OnDestroyed() { skin_.End(); }

Renderer& Crab::renderer() const { return skin_.renderer(); }
Vector3 Crab::centerPosition() const { return Transform().Position(); }

std::optional<RayHit> Crab::Raycast(const Ray& ray, float length, uint32_t layers) const {
    return PhysicsOf(Owner()).Raycast(ray, length, layers, Triggers::Ignore);
}

void Crab::EmitDirt(Vector3 position, float relativePower) const {
    if (dirtHandler) dirtHandler(position, relativePower);
}

void Crab::SetRelativeSize(float size, float) {
    if (std::fabs(relativeSize_ - size) <= 0.01f) return;
    relativeSize_ = Clamp(size, 0.1f, 1.0f);
    sizeInCm_ = crabData_->size * relativeSize_;
    // Grows with the root of the size: 20 at 2 cm and 40 at 8 cm.
    sizeBasedSpeedMultiplier_ = std::sqrt(2 * sizeInCm_) * 10;
    Transform().SetLocalScale(One * sizeInCm_);
    for (const auto& leg : allLegs_) leg->ResetAfterResize();
    body_->SetMass(CrabLibrary::GetApproxMass(sizeInCm_));
}

void Crab::SetPose(Vector3 position, Quaternion rotation) {
    Transform().SetPose(position, rotation);
    body_->SetVelocity({});
    body_->SetSpin({});
    for (const auto& leg : allLegs_) leg->ResetAfterResize();
}

// Tries up to 100 random spots and takes the first with ground under its middle and four points
// around it. If none fits, the crab gets the centre of the tank; its random heading is chosen
// before the search.
Shoalcore::PoseInTank Crab::FindRestingPlace(const Shoalcore::IAquarium& tank) const {
    const Box bounds = tank.bounds();
    Random& chance = platform::World::Now().Chance();
    Shoalcore::PoseInTank pose{bounds.Center, AngleAxis(chance.Float(0, 360), AxisY)};
    // Leaves one full crab size free at each side.
    const Vector3 room = bounds.Extents - One * sizeInCm_;
    for (int attempt = 0; attempt < 100; ++attempt) {
        const float x = bounds.Center.x + room.x * chance.Float(-1, 1);
        const float z = bounds.Center.z + room.z * chance.Float(-1, 1);
        float highest = std::numeric_limits<float>::lowest();
        const auto isGround = [&](float dx, float dz) {
            const Ray down{{x + dx * sizeInCm_, bounds.Max().y, z + dz * sizeInCm_}, -AxisY};
            // The rays also look for walls and animals, so that a spot is refused if one of them
            // lies above the ground there.
            const auto hit = Raycast(down, 2 * bounds.Extents.y, layers_.stand | layers_.noClimb);
            if (!hit || (Shoalcore::MaskOf(hit->Collider->Owner().Layer()) & layers_.noClimb)) return false;
            highest = Max(highest, hit->Point.y);
            return true;
        };
        if (isGround(0, 0) && isGround(0.5f, 0) && isGround(-0.5f, 0) && isGround(0, 0.5f) && isGround(0, -0.5f)) {
            // Rests on the highest of the five points: with a size of 4 and a highest point at 3,
            // the crab's centre is placed at 5.
            pose.position = {x, highest + sizeInCm_ / 2, z};
            break;
        }
    }
    return pose;
}

void Crab::Pause(bool pause) {
    // A crab made for a picture stays paused, even if the caller wants to resume it.
    paused_ = pause || !isSimulated_;
    UpdateKinematic();
}

void Crab::MakeUnresponsive(bool unresponsive) {
    unresponsive_ = unresponsive;
    UpdateKinematic();
}

// Joins the separate reasons to hold the body still, so that ending one doesn't cancel another. A
// simulated crab still collides while it is paused, but not while it is unresponsive.
void Crab::UpdateKinematic() {
    body_->SetKinematic(paused_ || unresponsive_);
    body_->SetCollides(!unresponsive_ && isSimulated_);
}

void Crab::OnPhysicsStep() {
    if (paused_) return;
    useTriggerThisFrame_ = true;
    // Allows SmoothSurfaceEncountered one push in this step; it must be cleared before Move casts
    // the rays.
    pushedBack_ = false;
    Think();
    isMoving_ = moveForce_.SqrLength() > 0.001f;
    // Has to be set before Move, which uses it as the wanted height and for the length of the
    // rays. At a size of 10, the default proportions give 3 at rest and 3.6 when walking.
    heigtAboveGroundAbsolute_ =
        (animationData_.relHeightAboveGround + (isMoving_ ? animationData_.relRaiseWhenWalking : 0)) * sizeInCm_;
    // Must be read before Move, which sets rotateForce_ back to 0.
    const bool turning = rotateForce_ * rotateForce_ > 0.001f;
    Move();
    if (isMoving_ || turning)
        gait_.Walk(Dot(body_->Velocity(), Transform().Right()) < 0, Transform().DirectionToLocal(body_->Spin()).y < 0);
    else
        gait_.Stand();
    leftArm_->UpdateArm();
    rightArm_->UpdateArm();
}

void Crab::OnFrame() {
    if (paused_) return;
    for (const auto& leg : allLegs_) leg->UpdateLeg();
    UpdateEyeAnimation();
}

Crab::Ground Crab::FeelGround() {
    const platform::Transform& frame = Transform();
    const Vector3 down = -frame.Up(), at = body_->Position();
    // Ground farther away than 2.5 times the wanted height counts as missing.
    const float length = 2.5f * heigtAboveGroundAbsolute_;
    const auto cast = [&](const BodyRay& ray, uint32_t layers) {
        return Raycast({frame.PointToWorld(ray.start), frame.DirectionToWorld(ray.direction)}, length, layers);
    };
    Ground ground;
    int found = 0;
    for (const BodyRay& ray : innerRays_)
        if (const auto hit = cast(ray, layers_.stand)) {
            // Measured along the crab's own down axis and not along the slanting ray, so that hits
            // of different rays can be compared.
            const float depth = Dot(down, hit->Point - at);
            ground.smallestDepth = found == 0 ? depth : Min(ground.smallestDepth, depth);
            ground.meanDepth += depth;
            ++found;
        }
    // Without any hit, the depth is set 1 more than the wanted height. Move then gets -1 for
    // tooLow and pushes the crab down against the normal, in place of gravity.
    if (found > 0)
        ground.meanDepth /= static_cast<float>(found);
    else
        ground.meanDepth = ground.smallestDepth = heigtAboveGroundAbsolute_ + 1;

    Vector3 normals;
    int counted = 0;
    isAtWall_ = false;
    for (const BodyRay& ray : outerRays_) {
        const auto hit = cast(ray, layers_.stand | layers_.noClimb);
        if (!hit) continue;
        const int layer = hit->Collider->Owner().Layer();
        if (layer == layers_.own) { // of all animals, only other crabs count
            const RigidBody* other = hit->Collider->Body();
            if (!other || !other->Owner().Get<Crab>()) continue;
            // Only a crab that moves towards another of at least its own mass gives way, so a
            // heavier one walks on. The normal of the other crab still counts for the slope below.
            if (Dot(body_->Velocity(), hit->Normal) < 0 && other->Mass() >= body_->Mass())
                SmoothSurfaceEncountered(hit->Normal);
        } else if (Shoalcore::MaskOf(layer) & layers_.noClimb) { // a wall, whose normal must not tilt the crab
            isAtWall_ = true;
            if (Dot(body_->Velocity(), hit->Normal) < 0) SmoothSurfaceEncountered(hit->Normal);
            continue;
        }
        normals += hit->Normal;
        ++counted;
    }
    // If no ray counted, the normal stays at straight up and the crab rights itself.
    if (counted > 0) ground.normal = normals / static_cast<float>(counted);
    return ground;
}

void Crab::Move() {
    // A resting crab only checks the ground once in StepsUnfelt steps.
    const bool rests =
        !isMoving_ && rotateForce_ == 0 && body_->Velocity().SqrLength() < 0.01f && body_->Spin().SqrLength() < 0.01f;
    stepsAtRest_ = rests ? stepsAtRest_ + 1 : 0;
    // A crab that isn't at rest has a count of 0 and passes in each step. At rest, counts 1 to 7
    // return here and 8 passes.
    if (stepsAtRest_ % StepsUnfelt != 0) return;
    // Does more than measure: it updates isAtWall_ and may push the crab away from an obstacle and
    // change its walk target.
    const Ground ground = FeelGround();
    const Quaternion now = body_->Rotation();
    const Vector3 spin = body_->Spin();
    constexpr float seconds = Clock::StepSeconds();
    // Takes the shortest turn from the crab's up axis to the normal, which leaves its heading to
    // the next line.
    body_->Turn(Balance.Acceleration(now, FromTo(now.Up(), ground.normal) * now, spin, seconds));
    body_->Turn(Balance.Acceleration(now, now * AngleAxis(rotateForce_, AxisY), spin, seconds));
    rotateForce_ = 0;
    // The smallest depth weighs as much as the mean, so a single stone under the shell already
    // lifts it. With a wanted height of 3, a mean of 2.6 and a smallest depth of 2, this is 3 -
    // 2.3 = 0.7.
    const float tooLow = heigtAboveGroundAbsolute_ - (ground.meanDepth + ground.smallestDepth) / 2;
    body_->Push(GetAccelerationToReachPoint(moveForce_ + ground.normal * tooLow, body_->Velocity()));
}

// Pushes the crab away from an obstacle and lets it walk on in that direction, at most once in a physics step.
void Crab::SmoothSurfaceEncountered(Vector3 preventDirection) {
    if (std::exchange(pushedBack_, true)) return;
    // Keeps only the part along the crab's own plane, so that a slanting obstacle neither lifts
    // the crab nor presses it down.
    const Vector3 away = ProjectOnPlane(preventDirection, Transform().Up());
    body_->Push(GetAccelerationToReachPoint(away * (sizeInCm_ * 0.5f), body_->Velocity()));
    ResetWalkTarget(away);
}

} // namespace CrabEngine
