/*
 * Works out the directions in which a fish swims: round obstacles, at random, along the floor or
 * out of a tight place. Most of it starts from the brain's current wish and the pose of the head,
 * and asks the physics world what lies in the way. Obstacles found by GetAvoidVector stay in
 * avoided_ for a while and are combined on each call, so the fish keeps turning after the ray no
 * longer hits them. The wander angles and the last look at the floor are also kept between calls,
 * which makes the course smooth and saves raycasts.
 */
#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float avoidVectorExpireTimeSec = 1;
// Radians. The changes are the largest ones for a single random step, and the maximum limits the
// tilt up or down.
constexpr float wanderAngleXZChange = 0.375f, wanderAngleYChange = 0.125f, wanderAngleYMax = 0.8f;
constexpr float wanderSphereRadius = 2;
// 0.7 is a slope of about 35 degrees.
constexpr float steepestWay = 0.7f; // limit for steep ways: height by horizontal distance
constexpr float Far = 10000;

// A vertical vector has no horizontal part and gives the zero vector, which AddToAvoided checks
// for.
Vector3 Flat(Vector3 v) { return Vector3(v.x, 0, v.z).Normalized(); }

} // namespace

void N_FishBrain::IgnoreCollider(const Ref<Collider>& collider, bool ignore) {
    // Erasing first keeps a collider from being listed twice, and also drops entries whose
    // collider is gone.
    std::erase_if(collidersToIgnore_, [&](const Ref<Collider>& one) { return one == nullptr || one == collider; });
    if (ignore) collidersToIgnore_.push_back(collider);
}

std::optional<Vector3> N_FishBrain::GetAvoidVector() {
    // A fish that sucks has to touch the surface, so it must not be steered away from it.
    if (stack_.Peek().type == TargetInstructionType::Suck) return std::nullopt;
    const RigidBody& head = ragdoll_.headRigidbody();
    // A fast fish looks further ahead: at 20 cm and 60 cm per second, this is 15 instead of 10.
    const float reach = Max(0.5f * parent_.SizeInCmScaled(), 0.25f * head.Velocity().Length());
    // In reverse the tail goes first, so the ray starts there.
    const Vector3 origin = wish_.reverse ? parent_.tailPosition() : head.CenterOfMass();
    const Ray ahead{origin, wish_.targetVector.Normalized()};
    auto hit = PhysicsOf(parent_.Owner()).Raycast(ahead, reach, EngineLayers::Now().fishDecoCollisionNoPlantsLayers);
    if (hit && std::any_of(collidersToIgnore_.begin(), collidersToIgnore_.end(),
                           [&](const Ref<Collider>& one) { return one == hit->Collider; }))
        hit.reset();
    const IAquarium* tank = parent_.aquarium();
    // The water surface counts only if no other obstacle was hit, but it is noticed from twice as
    // far.
    if (!hit && tank && tank->waterSurface())
        if (const Collider* surface = tank->waterSurface()->SurfaceCollider()) hit = surface->Raycast(ahead, 2 * reach);

    const IAquariumManager* manager = IsInMenu() ? nullptr : Single<IAquariumManager>();
    const float now = manager ? manager->gameTime() : static_cast<float>(World::Now().Time().Seconds());
    // The game time begins anew at times: entries from before that seem to expire in hours.
    std::erase_if(avoided_,
                  [now](const AvoidedCollider& one) { return now >= one.expireTime || one.expireTime - now > 1000; });
    // A collider that is still remembered isn't added again. AddToAvoided decides partly by
    // chance, so a new decision on each call would make the fish waver.
    if (hit && std::none_of(avoided_.begin(), avoided_.end(),
                            [&](const AvoidedCollider& one) { return one.collider == hit->Collider; }))
        AddToAvoided(*hit, origin, reach, now);
    Vector3 sum;
    for (const AvoidedCollider& one : avoided_) sum += one.avoidVector;
    // Removes the part of the direction that leads into one of the obstacles: in a corner, the way past one pane would
    // lead into the other one, and back again.
    sum = sum.Normalized();
    // For example, the sum (0.8, 0, 0.6) and a pane with the normal (0, 0, -1) give -0.6, and what
    // remains is (0.8, 0, 0), a way along the pane.
    for (const AvoidedCollider& one : avoided_)
        if (const float into = Dot(sum, one.normal); into < 0) sum -= one.normal * into;
    // Empty if nothing is remembered or if the obstacles cancel each other out.
    // AvoidTargetInstruction ends on that.
    return sum.Length() < 0.01f ? std::nullopt : std::optional(Flattened(sum));
}

Vector3 N_FishBrain::Flattened(Vector3 way) const {
    const float along = Vector2(way.x, way.z).Length();
    if (std::fabs(way.y) <= steepestWay * along) return way.Normalized();
    // An almost vertical way has no usable course of its own, so the fish keeps the one it is
    // heading in.
    const Vector3 flat = along > 0.01f ? Flat(way) : Flat(parent_.heading());
    return (flat + AxisY * std::copysign(steepestWay, way.y)).Normalized();
}

// Chooses a way past the obstacle, bends it away from a second one, flattens it, keeps it below
// the water level and remembers it. The order matters: each later step corrects what the earlier
// ones may have produced.
void N_FishBrain::AddToAvoided(const RayHit& hit, Vector3 origin, float reach, float now) {
    const Vector3 target = wish_.targetVector;
    // For a wish of length 1, -1 is head-on, and above -0.5 the fish meets the surface at a slant.
    // Only then can it swim past, along the line from the obstacle's point nearest to the fish to
    // the point that was hit.
    const float facing = Dot(target, hit.Normal);
    std::optional<Vector3> avoid;
    // Turns away from the ground and from obstacles straight ahead. Swims past most other obstacles, and turns away
    // from some at random.
    if (!As<TerrainCollider>(*hit.Collider) && chance_.Value() > 0.3f && facing > -0.5f)
        if (const Vector3 way = hit.Point - hit.Collider->ClosestPoint(origin); way.Length() > 0.01f)
            avoid = way.Normalized();
    // Half-way between normal and wish leads along the surface. If the two are nearly opposite,
    // there is no clear half-way direction, so the result stays close to the normal.
    if (!avoid) avoid = Slerp(hit.Normal, target, facing < -0.99f ? 0.1f : 0.5f).Normalized();
    // The new way may lead into something else and is then turned half-way to that surface's
    // normal. This is done once, and the result isn't tested again.
    if (const auto next = PhysicsOf(parent_.Owner())
                              .Raycast({origin, *avoid}, Max(4 * fishBodyWidthRadius_, 0.5f * reach),
                                       EngineLayers::Now().fishDecoCollisionNoPlantsLayers))
        avoid = Slerp(*avoid, next->Normal, 0.5f);
    // Prefers turning sideways: (0.6, 0.8, 0) becomes (0.6, 0.4, 0), which has a height of 0.55
    // after normalizing.
    avoid->y /= 2;
    avoid = avoid->Normalized();
    if (std::fabs(avoid->y) > steepestWay) { // better sideways along the obstacle than steeply up or down
        Vector3 aside = Flat(ProjectOnPlane(parent_.heading(), hit.Normal));
        // A fish that faces the surface squarely has no direction along it, so this takes the
        // horizontal line in the surface.
        if (aside == Vector3()) aside = Flat(Cross(hit.Normal, AxisY));
        avoid = (aside + AxisY * std::copysign(steepestWay, avoid->y)).Normalized();
    }
    const IAquarium* tank = parent_.aquarium();
    // Estimates the height after swimming the length of the ray: from 28, with a reach of 10 and a
    // rise of 0.5, the fish would get to 33, too high for a level of 30.
    if (tank && origin.y + reach * avoid->y > tank->waterLevel()) {
        // A way straight up has no horizontal part to keep, so the heading takes its place, and if
        // that is vertical too, the direction to the middle of the tank.
        if (avoid->y > 0.95f) avoid = parent_.heading();
        avoid = Flat(*avoid);
        if (avoid == Vector3()) avoid = Flat(tank->bounds().Center - origin);
    }
    // Long fish need more time to turn, so they remember the obstacle longer.
    const float remembered = avoidVectorExpireTimeSec * Max(1.0f, parent_.SizeInCmScaled() / 8);
    // A fish of up to 8 cm remembers for one second, one of 24 cm for three.
    avoided_.push_back({hit.Collider, *avoid, hit.Normal, now + remembered});
}

// Lets wandering go on from the given direction, with half a second before the first random
// change.
void N_FishBrain::RefreshWanderAngle(Vector3 direction) {
    wanderAngleXZ_ = std::atan2(direction.z, direction.x);
    // Rounding can push the height slightly past 1, for which asin would give NaN.
    wanderAngleY_ = Clamp(std::asin(Clamp(direction.y, -1.0f, 1.0f)), -wanderAngleYMax, wanderAngleYMax);
    nextWanderAngleChangeSec_ = 0.5f;
}

// Adds a slowly changing offset to the wished direction, so the fish strays in gentle curves
// instead of choosing a new direction at random each time.
Vector3 N_FishBrain::GetWanderVector(float dt) {
    nextWanderAngleChangeSec_ -= dt;
    if (nextWanderAngleChangeSec_ <= 0) {
        wanderAngleXZ_ += chance_.Float(-wanderAngleXZChange, wanderAngleXZChange);
        // The range shrinks near the limits: at 0.75 the angle can rise by 0.05 at most. Beyond a
        // limit, where a zone may have put it, it can only come back.
        wanderAngleY_ += chance_.Float(Max(Min(-wanderAngleYMax - wanderAngleY_, 0.0f), -wanderAngleYChange),
                                       Min(Max(wanderAngleYMax - wanderAngleY_, 0.0f), wanderAngleYChange));
        nextWanderAngleChangeSec_ = chance_.Float(0.5f, 1);
    }
    const Vector3 way(std::cos(wanderAngleXZ_), std::sin(wanderAngleY_), std::sin(wanderAngleXZ_));
    Vector3 wander = wish_.targetVector + way * wanderSphereRadius;
    if (wander.Length() < 0.01f) return wish_.targetVector;
    wander = wander.Normalized();
    // Zones are tested only every five seconds, so in between the fish may well swim out of its
    // zone.
    nextZoneTestInSec_ -= dt;
    if (nextZoneTestInSec_ > 0) return wander;
    nextZoneTestInSec_ = 5;
    const Vector3 mouth = parent_.mouthPosition();
    if (!activeZone_) {
        RefreshZones();
    } else if (!activeZone_->IsPointingTowards(mouth, wander)) {
        // The angles must follow the new direction, or the next call would wander on in the old
        // one.
        wander = (activeZone_->GetRandomPointInsideZone() - mouth).Normalized();
        wanderAngleXZ_ = std::atan2(wander.z, wander.x);
        wanderAngleY_ = std::asin(Clamp(wander.y, -1.0f, 1.0f));
    }
    return wander;
}

// Looks along the belly for the floor and along the wish for something in front. It returns up to
// three directions: towards the floor, along it, and up what lies ahead.
N_FishBrain::FloorSight N_FishBrain::LookAtFloor() const {
    const Transform& head = ragdoll_.headTransform();
    Vector3 back = head.Up() * (fishData_.isBackSwimmer ? -1.0f : 1.0f);
    if (back.y < 0.7f) back = AxisY; // else a fish that swims steeply would take the glass for the floor
    const Vector3 mouth = parent_.mouthPosition();
    const uint32_t layers = EngineLayers::Now().fishDecoCollisionLayers;
    PhysicsWorld& physics = PhysicsOf(parent_.Owner());
    FloorSight sight;
    auto floor = physics.Raycast({mouth, -back}, Far, layers, Triggers::Ignore);
    if (floor && floor->Distance > parent_.SizeInCmScaled()) { // the floor is far below, or this is slanting glass
        back = AxisY;
        floor = physics.Raycast({mouth, -back}, Far, layers, Triggers::Ignore);
    }
    if (floor) {
        // The dive begins only when the floor is further off than the body hangs below the mouth,
        // with a margin: if it hangs 4 lower, from a distance of 7. The pull is the distance in
        // body lengths, from 1 to 3.
        const float lowest = head.PointToWorld(parent_.approxBounds().Min()).y;
        // The higher the fish is, the more steeply it dives.
        if (floor->Distance > Max(1.0f, 1 + 1.5f * (mouth.y - lowest)))
            sight.towards = -floor->Normal * Clamp(floor->Distance / parent_.SizeInCmScaled(), 1.0f, 3.0f);
        // The turn that takes the back to the floor's normal also tilts the heading to the floor's
        // slope.
        sight.along = FromTo(back, floor->Normal) * parent_.heading();
    }
    const Ray ahead{mouth, wish_.targetVector.Normalized()};
    // Treats the obstacle as if it were floor, so the fish climbs it instead of bumping into it.
    if (const auto front = physics.Raycast(ahead, parent_.SizeInCm(), layers, Triggers::Ignore))
        sight.front = FromTo(back, front->Normal) * parent_.heading();
    return sight;
}

Vector3 N_FishBrain::GetFloorVector(Vector3 wandering) {
    // Between search steps the last result is used again, so the raycasts don't run on every call.
    if (MySearchStep()) floor_ = LookAtFloor();
    const Transform& head = ragdoll_.headTransform();
    wandering += floor_.towards.value_or(Vector3());
    wandering += floor_.along ? *floor_.along : (head.Up() - head.Forward()).Normalized() * 0.5f;
    wandering += floor_.front.value_or(Vector3());
    return wandering.Normalized();
}

// With a tank, half of the calls leave the choice to it. The others, and those without a tank,
// need a surface within half a body length below the belly.
std::optional<GlassPoint> N_FishBrain::GetSuckTarget() const {
    const IAquarium* tank = parent_.aquarium();
    if (tank && chance_.Value() < 0.5f) return tank->GetRandomGlassSuckPosition(parent_);
    const auto hit = PhysicsOf(parent_.Owner())
                         .Raycast({parent_.mouthPosition(), -ragdoll_.headTransform().Up()},
                                  0.5f * parent_.SizeInCmScaled(), EngineLayers::Now().fishDecoCollisionNoPlantsLayers);
    return hit ? std::optional(GlassPoint{hit->Point, hit->Normal}) : std::nullopt;
}

// Returns a direction with much room, preferably upwards and never straight ahead.
Vector3 N_FishBrain::FindWayOut() const {
    const float length = parent_.SizeInCmScaled(), far = 2 * length;
    const Vector3 origin = parent_.centerPosition(), ahead = Flat(parent_.heading());
    Vector3 best = -ahead;
    float most = 0;
    const IAquarium* tank = parent_.aquarium();
    // Scores each way by its free distance, times a random 0.7 to 1, times 0.85, 1.15 or 1.5 for
    // the three rises. The random part lets a repeated attempt choose another way. If none has
    // room, the way straight back remains.
    for (const float angle : {60.0f, -60.0f, 120.0f, -120.0f, 180.0f})
        for (const float rise : {-0.3f, 0.3f, 1.0f}) {
            const Vector3 way = (AngleAxis(angle, AxisY) * ahead + AxisY * rise).Normalized();
            const auto hit = PhysicsOf(parent_.Owner())
                                 .SphereCast({origin, way}, fishBodyWidthRadius_, far,
                                             EngineLayers::Now().fishDecoCollisionNoPlantsLayers, Triggers::Ignore);
            float room = hit ? hit->Distance : far;
            // A way up ends at the water level: 6 below it, with a height of 0.6 in the direction,
            // there is room for 10. Above the level there is none.
            if (tank && rise > 0) room = Clamp((tank->waterLevel() - origin.y) / way.y, 0.0f, room);
            // Prefer ways up: between stones there is more room above.
            room *= chance_.Float(0.7f, 1) * (1 + 0.5f * rise);
            if (room > most) most = room, best = way;
        }
    return best;
}

// Stops at `enough` to save raycasts, so the result only tells whether there are that many walls,
// not how many there are in all.
int N_FishBrain::CountWallsAround(int enough) const {
    const Transform& head = ragdoll_.headTransform();
    const Vector3 origin = ragdoll_.headRigidbody().CenterOfMass();
    int walls = 0;
    for (const Vector3 way : {head.Forward(), -head.Forward(), head.Up(), -head.Up(), -head.Right()}) {
        if (PhysicsOf(parent_.Owner())
                .Raycast({origin, way}, 3 * fishBodyWidthRadius_, EngineLayers::Now().fishDecoCollisionNoPlantsLayers,
                         Triggers::Ignore))
            ++walls;
        if (walls >= enough) break;
    }
    return walls;
}

} // namespace Shoalcore
