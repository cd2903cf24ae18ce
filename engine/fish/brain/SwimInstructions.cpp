/*
 * Carries out the single steps of a fish's behaviour, such as wandering, fleeing, schooling,
 * sucking and nibbling. In Update, an instruction sets the direction and overrides for speed,
 * mouth or gills, mostly with the help of the brain's steering methods, and calls End when its
 * goal is reached or lost. Those that change the speed for a limited act mostly reset it in
 * OnRemove. The nibble steps share one type, so they can be removed together, and they depend on
 * each other: the first makes the brain ignore the decoration and the last lets it count again.
 */
#include "engine/fish/brain/SwimInstructions.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/brain/N_FishSensors.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/maths/Quaternion.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>
#include <limits>

namespace Shoalcore {

using namespace platform;
using Type = TargetInstructionType;

namespace {

Random& Chance() { return World::Now().Chance(); }

} // namespace

WanderTargetInstruction::WanderTargetInstruction(N_FishBrain& brain) : TargetInstruction(brain, 1, Type::Wander) {}

void WanderTargetInstruction::Update(float deltaTime) {
    direction = brain.GetWanderVector(deltaTime);
    // The floor comes before the levelling below, so a drifting or dying fish stays nearly level
    // even if it belongs at the floor.
    if (brain.Moods().StayAtFloor) direction = brain.GetFloorVector(direction);
    // Fish that are dying, or drift at night, swim nearly level.
    if (!brain.NightMode() && !parent.closeToDead()) return;
    // Normalizing afterwards raises the height a little: (0.6, 0.8, 0) is cut to (0.6, 0.25, 0)
    // and ends with 0.38.
    direction.y = Clamp(direction.y, -0.25f, 0.25f);
    direction = direction.Normalized();
}

PanicTargetInstruction::PanicTargetInstruction(N_FishBrain& brain) : TargetInstruction(brain, 1, Type::Panic) {
    SetSpeed(0.5f);
    checkStuckPosition = false;
}

void PanicTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    const auto avoid = brain.GetAvoidVector();
    // An obstacle takes precedence over the random course, so a panicking fish doesn't keep
    // pressing against the glass.
    direction = avoid ? *avoid : brain.GetWanderVector(deltaTime);
    speedMoveOverride = avoid ? 0.2f : 0.5f; // slower beside obstacles, such as the glass
}

void PanicTargetInstruction::OnRemove() { brain.ResetSpeed(); }

AvoidTargetInstruction::AvoidTargetInstruction(N_FishBrain& brain, Vector3 avoidVector)
    : TargetInstruction(brain, 1, Type::Avoid) {
    // Gives the fish a course even before the first Update.
    direction = avoidVector;
}

// Doesn't count validForSeconds down: what ends it is that the brain has no remembered obstacle
// left to avoid.
void AvoidTargetInstruction::Update(float) {
    if (const auto avoid = brain.GetAvoidVector())
        direction = *avoid;
    else
        End();
}

StuckBreakoutTargetInstruction::StuckBreakoutTargetInstruction(N_FishBrain& brain, Vector3 pushVector,
                                                               float lengthsPerSecond)
    : TargetInstruction(brain, 0.5f, Type::StuckBreakout), startPosition_(ragdoll.headRigidbody().Position()) {
    direction = pushVector;
    reverse = true;
    checkStuckPosition = false;
    mouthOpenOverride = 0;
    // Never slower than the fish already swims. For a fish of 15 cm, 2 lengths per second are 30
    // cm per second, which is then converted to the relative speed the brain works with.
    SetSpeed(Max(brain.wish().relativeSpeedMove, InRelativeSpeed(lengthsPerSecond * parent.SizeInCmScaled())));
}

void StuckBreakoutTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    // One body length from the start is enough to count as free, even if time is left.
    if (Distance(ragdoll.headRigidbody().Position(), startPosition_) > parent.SizeInCmScaled()) End();
}

void StuckBreakoutTargetInstruction::OnRemove() { brain.ResetSpeed(); }

// Has the same type as StuckBreakoutTargetInstruction, so code that checks the type treats both as
// breaking free. This one swims forwards in a chosen way and has three seconds instead of half a
// second.
WayOutTargetInstruction::WayOutTargetInstruction(N_FishBrain& brain, Vector3 way, float lengthsPerSecond)
    : TargetInstruction(brain, 3, Type::StuckBreakout), startPosition_(parent.centerPosition()) {
    direction = way;
    directMove = true; // there may be no room to turn
    canFollowPath = false;
    SetSpeed(Max(brain.wish().relativeSpeedMove, InRelativeSpeed(lengthsPerSecond * parent.SizeInCmScaled())));
}

void WayOutTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    // Measured at the body's centre, so merely swinging the head round doesn't count as getting
    // out.
    if (Distance(parent.centerPosition(), startPosition_) > parent.SizeInCmScaled()) End();
}

void WayOutTargetInstruction::OnRemove() { brain.ResetSpeed(); }

// The weight of the school's direction falls from 1.2 to 1 as shoalBehaviour goes from 0 to 1, and
// stays there beyond these limits.
SchoolTargetInstruction::SchoolTargetInstruction(N_FishBrain& brain, float validForSeconds)
    : TargetInstruction(brain, validForSeconds, Type::School),
      alignmentShare_(1.2f - 0.2f * Clamp01(parent.fishData()->shoalBehaviour)) {}

void SchoolTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    nextFishUpdateInSec_ -= deltaTime;
    if (nextFishUpdateInSec_ <= 0) {
        // The search goes through the tank's creatures, so its result serves for five seconds.
        // Fish may vanish meanwhile, hence the null check in the loop.
        nextFishUpdateInSec_ = 5;
        if (sensors.GetSchoolTargetFishes(targetFishes_) == 0) return End();
    }
    // Swims towards the middle of the school, keeps apart from its other fish, and takes their direction.
    const Vector3 own = parent.centerPosition();
    // The fish itself may be among the targets. It then pulls the middle slightly towards its own
    // place but adds nothing to `apart`.
    Vector3 middle, apart, headings;
    int count = 0;
    for (const Ref<N_Fish>& fish : targetFishes_) {
        if (!fish) continue;
        const Vector3 place = fish->centerPosition();
        middle += place;
        apart += (own - place).Normalized();
        headings += fish->heading();
        ++count;
    }
    // If the known fish are all gone, the last direction holds until the next search finds others
    // or ends the instruction.
    if (count == 0) return;
    const Vector3 way = middle / static_cast<float>(count) - own;
    const float distance = way.Length();
    // Near the middle, keeping apart outweighs the pull inwards: a fish of 10 cm gets 2.25 at a
    // distance of 5 and 0.5 at 40. Exactly in the middle, 1 avoids a division by zero.
    const float separation = distance > 0.0001f ? parent.SizeInCmScaled() / distance + 0.25f : 1;
    direction = way.Normalized() + apart.Normalized() * separation + headings.Normalized() * alignmentShare_;

    // Above the tank's middle (y = 0), the fish rises the less the higher it is. More than half-way up to the surface,
    // it swims down.
    const IAquarium* tank = parent.aquarium();
    const float height = ragdoll.headRigidbody().Position().y, level = tank ? tank->waterLevel() : 100;
    if (height > 0 && direction.y > 0) {
        // With the level at 40, a fish at height 10 keeps 0.75 of its rise, while one at 30 gets
        // -0.375 and swims down.
        const float share = height / level;
        direction.y = share > 0.5f ? -0.5f * share : direction.y * Max(1 - share, 0.01f);
    }
    // The sum of the three directions can be steep and of any length. Flattened limits the slope
    // and normalizes it.
    direction = brain.Flattened(direction);
    if (brain.Moods().StayAtFloor) direction = brain.GetFloorVector(direction);
}

AnemoneArrivalTarget::AnemoneArrivalTarget(N_FishBrain& brain, Vector3 targetPosition)
    : TargetInstruction(brain, 10, Type::Anemone), targetPosition_(targetPosition) {}

void AnemoneArrivalTarget::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    // The distance that counts as arrived grows with the fish: 5 for 20 cm, but at least 1, which
    // small fish could otherwise easily miss.
    if (HeadFor(targetPosition_, parent.mouthPosition()) <= Max(1.0f, 0.25f * parent.SizeInCmScaled())) End();
}

// Keeps the fish near a place while it slowly looks around. The tiny speed would look like being
// stuck, so that check is off.
StayTargetInstruction::StayTargetInstruction(N_FishBrain& brain, Vector3 targetPosition, float validForSeconds,
                                             Type type)
    : TargetInstruction(brain, validForSeconds, type), targetPosition_(targetPosition) {
    speedMoveOverride = 0.01f;
    speedRotateOverride = 0.5f;
    checkStuckPosition = false;
}

void StayTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    Random& chance = Chance();
    // Once the head has turned to its target, each Update has a chance of one in a hundred to pick
    // a new one, so the pauses vary.
    if (ragdoll.lookAtTargetFactor() <= 0.95f || chance.Value() >= 0.01f) return;
    const float angle = chance.Float(0, 2 * Pi), tilt = chance.Float(-0.1f, 0.1f);
    const Vector3 look = Vector3(std::sin(angle), tilt, std::cos(angle)).Normalized();
    // Mixing in the way back to the place stops the fish from drifting off over time. If both
    // directions cancel out, the old one stays.
    const Vector3 back = (targetPosition_ - parent.mouthPosition()).Normalized();
    if (const Vector3 next = (look + back).Normalized(); next != Vector3()) direction = next;
    // Usually moves half-way to a small value, so the turns get slower: 0.5 becomes about 0.27,
    // then 0.15. One time in twenty it jumps up to a livelier speed.
    speedRotateOverride =
        chance.Value() < 0.05f ? chance.Float(0.1f, 0.5f) : (*speedRotateOverride + chance.Float(0.01f, 0.05f)) / 2;
}

SuckTargetInstruction::SuckTargetInstruction(N_FishBrain& brain, Vector3 position, Vector3 normal)
    : TargetInstruction(brain, 10, Type::Suck), position_(position), normal_(normal) {
    // One and a half body lengths per second, from 8 to 30: 4 cm gives 8, and from 20 cm on it is
    // 30.
    SetSpeed(Max(brain.wish().relativeSpeedMove, InRelativeSpeed(Clamp(1.5f * parent.SizeInCmScaled(), 8.0f, 30.0f))));
    checkStuckPosition = false;
    mouthOpenOverride = 0;
}

// The ray starts 1 in front of the surface and ends 1 behind it, so small shifts of the surface
// are tolerated.
bool SuckTargetInstruction::SurfaceIsThere() const {
    return PhysicsOf(parent.Owner())
        .Raycast({position_ + normal_, -normal_}, 2, EngineLayers::Now().fishDecoCollisionNoPlantsLayers)
        .has_value();
}

// First swims to the spot, then holds on to it. heldFor_ tells the two apart: it is 0 until the
// mouth is close enough, and then counts the seconds of contact.
void SuckTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    const Vector3 mouth = parent.mouthPosition();
    const float distance = HeadFor(position_, mouth), length = parent.SizeInCmScaled();
    // If the time runs out on the way, the fish must not take hold any more, since that would set
    // a new time below.
    if (validForSeconds < 0) return;
    if (brain.MySearchStep() && !SurfaceIsThere()) return End(); // the player may have moved the stone away
    const bool arrives = heldFor_ > 0 && heldFor_ < 2;           // the body still swings round for two seconds
    // For a fish of 20 cm, contact begins within 4. During the first two seconds it may slip to 8
    // without letting go.
    if (distance > (arrives ? 0.4f : 0.2f) * length) {
        if (heldFor_ > 0) End(); // the fish was pulled off the surface
        return;
    }
    directMove = true;
    canFollowPath = false;
    speedMoveOverride = 0.01f;
    speedRotateOverride = 0.5f;
    back = normal_; // so that its belly lies on the surface
    // Runs once, at the first contact, because heldFor_ grows right afterwards. The time left for
    // the approach is replaced by 10 to 30 seconds of sucking.
    if (heldFor_ == 0) {
        ragdoll.RemoveForces();
        ragdoll.FixHeadForSucking(true);
        validForSeconds = Chance().Float(10, 30);
    }
    heldFor_ += deltaTime;
    // On an upright surface, such as glass, the fish slowly turns its head up.
    const Vector3 along = ProjectOnPlane(parent.heading(), normal_) + ProjectOnPlane(AxisY, normal_) * 0.5f;
    // On level ground neither part may point anywhere clear, for instance when the fish stands on
    // its head. It then keeps its direction.
    if (along.Length() > 0.1f) direction = along.Normalized();
    const IAquariumManager* manager = Single<IAquariumManager>();
    // Opens and closes the mouth in a cycle of about 1.3 seconds. Without a manager it stays half
    // open.
    mouthOpenOverride = 0.5f + 0.5f * std::sin(5 * (manager ? manager->gameTime() : 0));

    // The pull grows for one second, and is weak until the belly faces the surface: a fish that is pressed on with its
    // side couldn't turn.
    const float turned = Dot(ragdoll.headTransform().Up(), normal_);
    // Half a second after contact, a fish lying on its side is pulled with 12.5. After one second
    // with its belly to the surface, it is 500.
    const float strength = 500 * Min(heldFor_, 1.0f) * Clamp(turned, 0.05f, 1.0f);
    // Far from the spot the pull aims at it, and close by it turns straight into the surface,
    // where the direction to the spot would change with each tiny movement.
    pull =
        Slerp(-normal_, distance > 0.001f ? (position_ - mouth) / distance : -normal_, Min(distance, 1.0f)) * strength;
    // Below 0.5 the belly is more than 60 degrees off the surface. Only two seconds of this
    // without a break make the fish give up.
    turnedAwayFor_ = turned < 0.5f ? turnedAwayFor_ + deltaTime : 0;
    if (turnedAwayFor_ > 2) End();
}

// Also runs if the fish never took hold. The head must be released in any case, or it would stay
// fixed after the instruction is gone.
void SuckTargetInstruction::OnRemove() {
    ragdoll.FixHeadForSucking(false);
    ragdoll.ResetMoveHistory();
    brain.ResetSpeed();
}

NibbleStartTarget::NibbleStartTarget(N_FishBrain& brain, Collider* collider)
    : TargetInstruction(brain, 1, Type::Nibble), collider_(collider) {}

// Takes a single Update and keeps the wished course. From here on, GetAvoidVector no longer steers
// the fish away from the decoration it wants to touch.
void NibbleStartTarget::Update(float) {
    direction = brain.wish().targetVector;
    brain.IgnoreCollider(collider_, true);
    End();
}

NibbleArrivalTarget::NibbleArrivalTarget(N_FishBrain& brain, Collider* collider, Vector3 targetPosition,
                                         Vector3 nibbleNormal)
    : TargetInstruction(brain, 1, Type::Nibble),
      collider_(collider),
      targetPosition_(targetPosition),
      nibbleNormal_(nibbleNormal) {}

void NibbleArrivalTarget::Update(float) {
    constexpr float reachDist = 0.5f;
    const float distance = HeadFor(targetPosition_, parent.mouthPosition());
    // For the last 2 cm, the fish darts forward with mouth and gills open.
    const bool near = distance <= 2;
    SetSpeed(InRelativeSpeed(near ? 16 : 7));
    mouthOpenOverride = gillOpenOverride = near ? 1.0f : 0.0f;
    // Arrival is tested first, so a fish that has reached the spot ends normally even if the
    // surface has just gone. Otherwise the remaining nibble steps are dropped as well, as they
    // would make no sense without it.
    if (distance <= reachDist) {
        End();
        ragdoll.RemoveForces();
    } else if (!collider_ || Dot(direction, nibbleNormal_) > 0) { // the surface was removed, or the fish is behind it
        brain.instructionStack().RemoveAllInstructionsOfType(Type::Nibble);
    }
}

NibblePushTarget::NibblePushTarget(N_FishBrain& brain, Vector3 pushVector) : TargetInstruction(brain, 1, Type::Nibble) {
    direction = pushVector;
    reverse = true;
    mouthOpenOverride = 0;
    SetSpeed(InRelativeSpeed(14));
}

void NibblePushTarget::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    const Vector3 place = ragdoll.headRigidbody().Position();
    // Taken at the first Update and not in the constructor, so that movement before this step
    // begins doesn't count as part of the push.
    if (!startPosition_) startPosition_ = place;
    // A fish of 20 cm backs off by 4.
    if (Distance(place, *startPosition_) >= 0.2f * parent.SizeInCmScaled()) End();
}

NibbleEndTarget::NibbleEndTarget(N_FishBrain& brain, Collider* collider)
    : TargetInstruction(brain, 1, Type::Nibble), collider_(collider) {
    checkStuckPosition = false;
}

void NibbleEndTarget::Update(float) {
    direction = brain.wish().targetVector;
    brain.IgnoreCollider(collider_, false);
    End();
}

// Repeats the release for the case that the instruction is removed before its Update. A second
// call does no harm, since IgnoreCollider then finds nothing to erase.
void NibbleEndTarget::OnRemove() {
    brain.IgnoreCollider(collider_, false);
    brain.ResetSpeed();
}

// Has no time limit in practice and starts along the x axis until something else sets the
// direction. A player may hold the fish still, so standing in one place doesn't count as stuck.
PlayerControlledTargetInstruction::PlayerControlledTargetInstruction(N_FishBrain& brain)
    : TargetInstruction(brain, std::numeric_limits<float>::max(), Type::PlayerControlled) {
    direction = AxisX;
    checkStuckPosition = false;
}

} // namespace Shoalcore
