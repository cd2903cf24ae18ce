#include "engine/items/decorations/Falling.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/items/decorations/Decoration.h"
#include "engine/maths/MyRandom.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <iterator>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float SlowPushOut = 4;       // cm per second
constexpr float DeepestOverlap = 0.5f; // cm; what overlaps others more deeply stays where it is
constexpr int MostTries = 100, MostSteps = 10001, TriesForDivers = 10;
constexpr int StepsAtOnce = 500; // physics steps in a call of Place; they take about 5 ms, on phones 20
constexpr float RestingSleepThreshold = 1, TopplingSleepThreshold = 0.001f;
constexpr float HeldAbove = 1;                             // cm above the ground, in WaitAboveGround
constexpr float HeightOfFoot = 0.02f, DeepestFoot = 0.08f; // in sizes of the decoration
constexpr float Support = 0.3f; // cm: what is at most this far below a decoration may support it
// Limits for the y of the direction (a unit vector) in which other things push a decoration.
constexpr float LeastUpwards = 0.5f; // above this, all of them together support the decoration
constexpr float SteepSide = 0.2f;    // up to this, a thing is only beside the decoration
constexpr float FlatFoot = 0.7f;     // above this, the decoration stands on the thing
constexpr int StepsToTopple = 100;   // physics steps; what is still slow after them won't topple
// A decoration that rests on the edges of uneven ground is jolted now and then. So a step in which it moves doesn't
// begin the count of still steps anew, but only takes back this many of them.
constexpr int StepsLostByJolt = 4;
constexpr int StepsToSlide = 10;  // physics steps within which a decoration begins to move if nothing holds it
constexpr float LongFall = 0.25f; // in sizes of the decoration: after a longer fall it would lie differently
constexpr float MostTurn = 20, LeastTurn = 0.3f; // degrees: the first and the last step of the search in LieDown

// Returns whether a height in the world is above the foot of a decoration. Decorations on a stem, such as sea fans,
// have their branches there.
bool IsAboveFoot(const Decoration& thing, float height) {
    constexpr float foot = 0.15f; // as a fraction of the decoration's height
    const Box all = SolidBounds(thing);
    return height > all.Min().y + foot * all.Size().y;
}

// Returns the hull's corner that is farthest in `direction`, or the centre of a collider that isn't a hull. All in
// world coordinates.
Vector3 FarthestCorner(const Collider& part, Vector3 direction) {
    const auto* const hull = dynamic_cast<const HullCollider*>(&part);
    if (!hull || hull->Corners().empty()) return part.Bounds().Center;
    const Vector3 local = hull->Transform().Rotation().Conjugate() * direction;
    return hull->Transform().PointToWorld(
        *std::ranges::max_element(hull->Corners(), {}, [&](Vector3 corner) { return Dot(corner, local); }));
}

bool IsGround(const Collider* collider) { return dynamic_cast<const TerrainCollider*>(collider) != nullptr; }

uint32_t LayersOfLife() {
    const EngineLayers& layers = EngineLayers::Now();
    return MaskOf(layers.plantPhyLayer) | MaskOf(layers.fishPhyLayer);
}

// Returns what a decoration would touch first if it sank. Plants and creatures don't count, since they can't carry it.
std::optional<RayHit> SolidBelow(RigidBody& body) {
    const uint32_t excluded = body.ExcludedLayers();
    body.SetExcludedLayers(excluded | LayersOfLife());
    const std::optional<RayHit> hit = body.Sweep(-AxisY);
    body.SetExcludedLayers(excluded);
    return hit;
}

} // namespace

void Falling::Stop() {
    RigidBody* const body = thing_.myRigidBody();
    if (!body) return;
    if (!body->Kinematic()) {
        body->SetVelocity({});
        body->SetSpin({});
    }
    body->SetMaxPushOut(SlowPushOut);
    body->SetKinematic(true);
    body->SetExcludedLayers(0);
    for (const Ref<Decoration>& twig : std::exchange(passed_, {}))
        if (twig) Pass(*twig, false);
}

void Falling::Begin() {
    RigidBody* const body = thing_.myRigidBody();
    if (!body) return;
    body->SetKinematic(false);
    body->SetVelocity({});
    body->SetSpin({});
    body->SetMaxPushOut(0);
    stillSteps_ = -StepsToSlide;
    const EngineLayers& layers = EngineLayers::Now();
    body->SetExcludedLayers(1u << layers.plantPhyLayer | 1u << layers.fishPhyLayer); // else it would rest on leaves
    Freeze(KeepsPose());
    if (IsBelowTerrain()) thing_.FixPosition(); // it is in the ground already and stays there
}

void Falling::Freeze(bool freeze) {
    thing_.myRigidBody()->SetFrozen({.TurnX = freeze, .TurnY = freeze, .TurnZ = freeze});
}
bool Falling::IsFrozen() const { return thing_.myRigidBody()->Frozen().TurnX; }

bool Falling::Topples() const { return !thing_.StandsUpright() && !thing_.StandsOnItsStem(); }
bool Falling::IsUpright() const { return thing_.StandsUpright() && (thing_.Rotation() * AxisY).y > 0.99f; }

// Returns whether the decoration must not turn while it falls. One that lands upright on bare ground stays upright.
bool Falling::KeepsPose() const {
    if (placing_) return false;
    if (thing_.StandsOnItsStem()) return true;
    if (!IsUpright()) return false;
    const std::optional<RayHit> hit = SolidBelow(*thing_.myRigidBody());
    return !hit || IsGround(hit->Collider); // no hit: it stands in the ground already
}

// Lowers an upright thing until no side of its foot is above the ground, but by at most DeepestFoot.
void Falling::DigIn() {
    const IGravel* const ground = thing_.aquarium() ? thing_.aquarium()->gravel() : nullptr;
    if (!ground || !IsUpright()) return;
    const float foot = SolidBounds(thing_).Min().y + HeightOfFoot * thing_.size();
    float gap = 0;
    for (const Collider* const part : thing_.colliders())
        if (const auto* const hull = dynamic_cast<const HullCollider*>(part))
            for (const Vector3 corner : hull->Corners()) {
                const Vector3 at = hull->Transform().PointToWorld(corner);
                if (at.y < foot) gap = Max(gap, at.y - ground->GetHeightAtPositionFast(at.x, at.z));
            }
    gap = Min(gap, DeepestFoot * thing_.size());
    thing_.SetValidPositionAndRotation(thing_.Position() - AxisY * gap, thing_.Rotation());
}

// Returns how high the decoration stands above the gravel: the smallest height among its colliders. Below 0, it stands
// in the gravel.
std::optional<float> Falling::HeightAboveTerrain() const {
    const IAquarium* const tank = thing_.aquarium();
    const Collider* const ground = tank && tank->gravel() ? tank->gravel()->TerrainCollider() : nullptr;
    std::optional<float> least;
    if (!ground) return least;
    for (const Collider* collider : thing_.colliders()) {
        const Vector3 middle = collider->Bounds().Center;
        const std::optional<RayHit> floor = ground->Raycast({{middle.x, tank->TopY(), middle.z}, -AxisY}, 1000);
        const std::optional<RayHit> foot = collider->Raycast({{middle.x, tank->BottomY(), middle.z}, AxisY}, 1000);
        if (!floor || !foot) continue;
        const float height = foot->Point.y - floor->Point.y;
        least = Min(least.value_or(height), height);
    }
    return least;
}

bool Falling::IsBelowTerrain() const { return HeightAboveTerrain().value_or(0) < 0; }

std::vector<Falling::Solid> Falling::SolidsOf(const IDecoration& thing) {
    std::vector<Solid> solids;
    for (Collider* const part : thing.colliders()) solids.push_back({part, part->Bounds()});
    return solids;
}

// Adds to `all` how `other` would support this decoration, whose colliders are `parts`, if it were lower by `drop`.
void Falling::AddSupport(const Solid& other, float drop, const std::vector<Solid>& parts, Supports& all) const {
    const Vector3 down = AxisY * -(drop + Support);
    for (const Solid& own : parts) {
        const Box here{own.Bounds.Center + down, own.Bounds.Extents};
        if (!here.Overlaps(other.Bounds)) continue;
        const float lowest = Max(here.Min().y, other.Bounds.Min().y);
        if (TwigBelow(other.Part, lowest)) continue;
        const auto out = Physics::PushOut(*own.Part, thing_.Position() + down, thing_.Rotation(), *other.Part);
        if (!out) continue;
        const Vector3 way = out->Normalized();
        all.Pushes += way;
        if (HangsOn(other.Part, lowest)) continue;
        all.Any |= IsGround(other.Part) || way.y > SteepSide;
        if (way.y > FlatFoot) all.Feet.push_back(FarthestCorner(*own.Part, -way));
    }
}

// Returns whether other decorations would support this one if it were lower by `drop`. Touching only their sides isn't
// enough: it would slide down.
bool Falling::OthersBear(float drop) const {
    const std::vector<Solid> parts = SolidsOf(thing_);
    Supports all;
    for (const IDecoration* const other : thing_.aquarium()->decorations()) {
        const RigidBody* const itself = other->myRigidBody();
        if (other == &thing_ || other->IsPlant() || other->IsBubble() || !itself || !itself->Kinematic()) continue;
        for (const Solid& solid : SolidsOf(*other)) AddSupport(solid, drop, parts, all);
    }
    return all.Any && (all.Pushes.y > LeastUpwards * all.Pushes.Length() || Stands(all.Feet));
}

bool Falling::Hangs() const {
    const RigidBody* const body = thing_.myRigidBody();
    const IAquarium* const tank = thing_.aquarium();
    if (!body || !body->Kinematic() || !tank || thing_.colliders().empty()) return false;
    if (!tank->gravel()) return false; // the ground couldn't be loaded: it is there again at the next visit
    if (SolidBounds(thing_).Min().y < tank->BottomY() + Support || IsBelowTerrain()) return false;
    const std::vector<Solid> parts = SolidsOf(thing_);
    Supports all;
    for (const IAquariumItem* const item :
         {static_cast<const IAquariumItem*>(tank->gravel()), static_cast<const IAquariumItem*>(tank->background3D())})
        if (item)
            for (Collider* const solid : item->colliders()) AddSupport({solid, solid->Bounds()}, 0, parts, all);
    return !all.Any && !OthersBear(0);
}

// Returns whether the centre of mass is above the area between these contact points. If not, the decoration may topple.
bool Falling::Stands(const std::vector<Vector3>& points) const {
    const Vector3 middle = thing_.myRigidBody()->CenterOfMass();
    const float near = Max(0.03f * thing_.size(), 0.05f);
    std::vector<Vector2> feet;
    for (const Vector3& point : points) feet.emplace_back(point.x - middle.x, point.z - middle.z);
    const auto side = [](Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; };
    for (const Vector2 a : feet)
        for (const Vector2 b : feet) {
            const Vector2 way = b - a;
            const float length = way.SqrLength();
            const float along = length > 0 ? Clamp01(-(a.x * way.x + a.y * way.y) / length) : 0;
            if ((a + way * along).Length() < near) return true;
            for (const Vector2 c : feet)
                if (side(a, b) > 0 && side(b, c) > 0 && side(c, a) > 0) return true;
        }
    return false;
}

void Falling::ComeToRest() {
    thing_.FixPosition();
    cameToRest_ = true;
    if (IsFrozen()) DigIn();
}

void Falling::Step(bool isHeld) {
    if (!isHeld && thing_.myRigidBody() && !thing_.myRigidBody()->Kinematic()) {
        thing_.MarkMirrors(); // its shadow moves, too
        if (!AtFinalPosistion()) stillSteps_ = Max(stillSteps_, 0);
    }
    if (!isHeld && PassesOthers() && IsBelowTerrain()) ComeToRest();
    if (!isHeld && IsCarried()) ComeToRest();
    touched_.clear();
}

// Returns whether what the decoration has touched in the last physics step carries it, so that it won't topple or slide
// any more. Must be called after each step, as it counts those in which the decoration is still.
bool Falling::IsCarried() {
    const std::vector<Vector3> touched = std::exchange(touched_, {});
    RigidBody* const body = thing_.myRigidBody();
    if (touched.empty() || !body || body->Kinematic()) return false;
    const bool stands = IsFrozen() || Stands(touched);
    body->SetSleepThreshold(stands ? RestingSleepThreshold : TopplingSleepThreshold);
    stillSteps_ = AtFinalPosistion() ? stillSteps_ + 1 : Max(stillSteps_ - StepsLostByJolt, 0);
    const int rocking = placing_ ? StepsToSlide : 0; // what rocks is still for a moment each time it turns back
    return AtFinalPosistion() && stillSteps_ > (stands ? rocking : StepsToTopple);
}

bool Falling::AtFinalPosistion() const {
    const RigidBody& body = *thing_.myRigidBody();
    return body.Velocity().SqrLength() < 0.01f && body.Spin().SqrLength() < 0.01f;
}

// Returns whether a decoration on a stem touches another such decoration, or touches any other decoration with its
// branches instead of its foot.
bool Falling::HangsOn(const Collider* touched, float lowestPoint) const {
    if (!thing_.StandsOnItsStem() || !touched || IsGround(touched)) return false;
    const Decoration* const other = touched->Owner().GetInParents<Decoration>();
    return other && (other->StandsOnItsStem() || IsAboveFoot(thing_, lowestPoint));
}

// Returns the sea fan (or other decoration on a stem) whose branches this decoration touches. They can't carry it, so
// it must fall through them.
Decoration* Falling::TwigBelow(const Collider* touched, float lowestPoint) const {
    if (thing_.StandsOnItsStem() || !touched || IsGround(touched)) return nullptr;
    Decoration* const other = touched->Owner().GetInParents<Decoration>();
    return other && other->StandsOnItsStem() && IsAboveFoot(*other, lowestPoint) ? other : nullptr;
}

void Falling::Pass(Decoration& twig, bool passes) {
    for (Collider* const own : thing_.colliders())
        for (Collider* const other : twig.colliders()) Physics::IgnorePair(*own, *other, passes);
    if (passes) passed_.emplace_back(&twig);
}

// Returns the first thing below the decoration. Lets it fall through the branches of decorations on a stem, unless it
// stands on a stem itself.
std::optional<RayHit> Falling::Below() {
    std::optional<RayHit> hit = SolidBelow(*thing_.myRigidBody());
    while (Decoration* const twig = hit ? TwigBelow(hit->Collider, hit->Point.y) : nullptr) {
        Pass(*twig);
        hit = SolidBelow(*thing_.myRigidBody());
    }
    return hit;
}

// Lets the decoration sink through others, as if it had grown between them. Step then stops it at the gravel.
void Falling::PassOthers() {
    RigidBody& body = *thing_.myRigidBody();
    body.SetExcludedLayers(body.ExcludedLayers() | 1u << EngineLayers::Now().selectableDecoPhyLayer);
}

bool Falling::PassesOthers() const {
    const RigidBody* const body = thing_.myRigidBody();
    return body && !body->Kinematic() && (body->ExcludedLayers() & 1u << EngineLayers::Now().selectableDecoPhyLayer);
}

void Falling::Touch(const Contact& contact) {
    RigidBody* const body = thing_.myRigidBody();
    if (!body || body->Kinematic()) return;
    if (!placing_ && !contact.Points.empty()) {
        const auto lowest = std::ranges::min_element(contact.Points, {}, [](const auto& one) { return one.Point.y; });
        if (HangsOn(contact.Other, lowest->Point.y)) return PassOthers();
        if (Decoration* const twig = TwigBelow(contact.Other, lowest->Point.y)) return Pass(*twig);
    }
    for (const ContactPoint& point : contact.Points) touched_.push_back(point.Point);
    if (const IAquarium* const tank = thing_.aquarium()) {
        const std::span<Collider* const> walls = tank->borderColliders();
        if (std::ranges::find(walls, contact.Other) != walls.end()) return;
    }
    if (placing_) {
        touchesJustGravel_ = !contact.Points.empty() && std::ranges::all_of(contact.Points, [](const ContactPoint& p) {
            return IsGround(p.Other);
        });
        return;
    }
    float deepest = 0;
    for (const ContactPoint& point : contact.Points) deepest = Max(deepest, -point.Separation);
    if (deepest > DeepestOverlap) thing_.FixPosition(), cameToRest_ = true;
}

// Turns the decoration as it would come to rest on level ground: in small steps, for as long as they lower its centre
// of mass.
void Falling::LieDown() {
    const Vector3 middle = thing_.myRigidBody()->CenterOfMass();
    std::vector<Vector3> corners;
    for (const Collider* const part : thing_.colliders())
        if (const auto* const hull = dynamic_cast<const HullCollider*>(part))
            for (const Vector3 corner : hull->Corners())
                corners.push_back(hull->Transform().PointToWorld(corner) - middle);
    const auto heightOn = [&corners](Vector3 down) { // height of the centre of mass with that side down
        float height = 0;
        for (const Vector3 corner : corners) height = Max(height, Dot(corner, down));
        return height;
    };
    Vector3 down = -AxisY;
    float lowest = heightOn(down);
    for (float turn = MostTurn; turn > LeastTurn;) {
        const Vector3 from = down;
        for (int side = 0; side < 360; side += 45) {
            const Vector3 axis = FromTo(AxisY, from) * FromEuler(0, static_cast<float>(side), 0) * AxisX;
            const Vector3 tried = AngleAxis(turn, axis) * from;
            if (const float height = heightOn(tried); height < lowest) lowest = height, down = tried;
        }
        if (down == from) turn /= 2;
    }
    const Quaternion rotation = FromTo(down, -AxisY) * thing_.Rotation();
    const Vector3 place = thing_.Position();
    thing_.Transform().SetPose(place + thing_.WayInside(*thing_.aquarium(), place, rotation), rotation);
    Physics::PushTransforms();
}

void Falling::LandAtOnce() {
    RigidBody* const body = thing_.myRigidBody();
    if (!body || body->Kinematic()) return;
    std::optional<RayHit> hit = Below();
    if (hit && hit->Distance > LongFall * thing_.size() && Topples()) {
        const Vector3 position = thing_.Position();
        const Quaternion rotation = thing_.Rotation();
        LieDown();
        if (SticksIn(OtherSolids())) thing_.SetValidPositionAndRotation(position, rotation);
        hit = Below();
    }
    bool passes = false;
    const auto passOthers = [&] {
        PassOthers();
        hit = Below();
        passes = true;
    };
    if (hit && HangsOn(hit->Collider, hit->Point.y + hit->Distance)) passOthers();
    // A decoration that would only touch others with its side sinks past them.
    const bool landsOnOther = hit && (hit->Distance < Support || hit->Collider->Owner().GetInParents<Decoration>());
    if (landsOnOther && !passes && !IsGround(hit->Collider) && !OthersBear(hit->Distance)) passOthers();
    const bool isGround = passes || (hit && IsGround(hit->Collider));
    if (hit) { // a little way into what it hits
        const float way = Min(hit->Distance, Max(HeightAboveTerrain().value_or(hit->Distance), 0.0f)) + 0.1f;
        thing_.SetValidPositionAndRotation(thing_.Position() - AxisY * way, thing_.Rotation());
    }
    thing_.FixPosition();
    cameToRest_ = true;
    if (isGround) DigIn();
}

// Returns the colliders of the rock wall and of all other decorations except plants and air stones. Computing their
// bounds takes long, so call it once for several places.
std::vector<Falling::Solid> Falling::OtherSolids() const {
    std::vector<Solid> solids;
    if (const IBackground3D* const wall = thing_.aquarium()->background3D())
        for (Collider* const part : wall->colliders()) solids.push_back({part, part->Bounds()});
    for (const IDecoration* const other : thing_.aquarium()->decorations())
        if (other != &thing_ && !other->IsPlant() && !other->IsBubble())
            std::ranges::copy(SolidsOf(*other), std::back_inserter(solids));
    return solids;
}

bool Falling::SticksIn(const std::vector<Solid>& others) const {
    const std::vector<Solid> parts = SolidsOf(thing_);
    const Box whole = SolidBounds(thing_);
    return std::ranges::any_of(others, [&](const Solid& other) {
        return whole.Overlaps(other.Bounds) && std::ranges::any_of(parts, [&](const Solid& own) {
                   return own.Bounds.Overlaps(other.Bounds) &&
                          Physics::PushOut(*own.Part, thing_.Position(), thing_.Rotation(), *other.Part);
               });
    });
}

void Falling::RiseToSurface() {
    const float way = thing_.aquarium()->TopY() - 0.5f - SolidBounds(thing_).Max().y;
    thing_.SetValidPositionAndRotation(thing_.Position() + AxisY * way, thing_.Rotation());
}

// Moves the decoration to the first of `places` below which there is only free ground. If there is none, moves it to
// the next best of them and returns false.
bool Falling::MoveAboveGround(const std::vector<Vector3>& places) {
    if (places.empty()) return false;
    const Quaternion rotation = thing_.Rotation();
    const std::vector<Solid> others = OtherSolids();
    Vector3 best = places.front();
    float deepest = 0;
    for (const Vector3 place : places) {
        thing_.SetValidPositionAndRotation(place, rotation);
        if (SticksIn(others)) continue;
        const std::optional<RayHit> hit = SolidBelow(*thing_.myRigidBody());
        if (hit ? IsGround(hit->Collider) : IsBelowTerrain()) return true; // no hit: it is as tall as the tank
        if (hit && hit->Distance > deepest && Topples()) deepest = hit->Distance, best = place;
    }
    thing_.SetValidPositionAndRotation(best, rotation);
    return false;
}

// Moves the decoration to the water's surface, above free ground if there is any. Returns false if there is none.
bool Falling::FindGround(const IsSeenAt& isSeen) {
    const IAquarium* const tank = thing_.aquarium();
    if (!thing_.myRigidBody() || !tank || thing_.colliders().empty()) return true;
    RiseToSurface();
    if (Topples()) {
        if (MoveAboveGround(PlacesToTopple(*tank, thing_, isSeen))) return true;
        LieDown();
        RiseToSurface();
    }
    return MoveAboveGround(PlacesToStand(*tank, thing_, isSeen));
}

bool Falling::WaitAboveGround(const IsSeenAt& isSeen) {
    const bool isFree = FindGround(isSeen);
    RigidBody* const body = thing_.myRigidBody();
    const std::optional<RayHit> hit = body ? SolidBelow(*body) : std::nullopt;
    if (hit && hit->Distance > HeldAbove)
        thing_.SetValidPositionAndRotation(thing_.Position() - AxisY * (hit->Distance - HeldAbove), thing_.Rotation());
    return isFree;
}

bool Falling::SinkFromSurface() {
    const bool isFree = FindGround({});
    thing_.UnfixPosition();
    RigidBody* const body = thing_.myRigidBody();
    if (!body) return isFree;
    body->SetMaxPushOut(SlowPushOut); // else it digs in while it topples
    if (!isFree && !body->Kinematic() && (IsUpright() || SticksIn(OtherSolids()))) {
        PassOthers(); // it looks better between others than leaning on top of them
        Freeze(true);
    }
    return isFree;
}

Vector3 RandomPlace(const Box& area, float size, MyRandom& random) {
    const float x = random.NextFloat();
    const float y = random.NextFloat();
    const float z = random.NextFloat();
    const Vector3 share(x, y, z);
    if (2 * area.Extents.x < size || size > 2 * area.Extents.z) return area.Min() + share * area.Size();
    const Vector3 half = One * (size / 2);
    return area.Min() + half + share * (area.Size() - half * 2);
}

AutoPlaced Falling::Place(Scene& physics, const AutoPlacement& how, MyRandom& random) {
    const int most = how.forDivers ? TriesForDivers : 1;
    bool found = false;
    while (!found && (placing_ || tries_ < most)) {
        if (!placing_) {
            ++tries_;
            if (!MoveAboveRandomPlace(how, random)) continue;
            if (!how.staysStraight) BeginToPlace();
        }
        if (placing_ && !FallFurther(physics)) return AutoPlaced::StillFalling;
        found = (how.staysStraight || LiesAsWanted(how)) && (!how.forDivers || IsInReachOfDivers(physics));
    }
    tries_ = 0;
    return found ? AutoPlaced::Placed : AutoPlaced::FoundNoPlace;
}

// Returns false if it found no place. Puts a decoration that stays straight onto the ground at once.
bool Falling::MoveAboveRandomPlace(const AutoPlacement& how, MyRandom& random) {
    RigidBody* const body = thing_.myRigidBody();
    IAquarium* const tank = thing_.aquarium();
    if (!body || !tank) return false;
    const bool mayStack = how.stack && !how.staysStraight;
    const IHabitat* const habitat = dynamic_cast<const IHabitat*>(tank);
    const float start = tank->TopY() + 1000;
    std::optional<Vector3> found;
    for (int tries = 0; tries < MostTries && !found; ++tries) {
        const Vector3 at = RandomPlace(how.area, thing_.size(), random);
        thing_.SetValidPositionAndRotation({at.x, start, at.z}, thing_.Rotation());
        const std::optional<RayHit> hit = body->Sweep(-AxisY);
        if (!hit || (!mayStack && !IsGround(hit->Collider))) continue;
        if (habitat && hit->Collider && habitat->IsPollutionCollider(*hit->Collider)) continue;
        float height = start - hit->Distance + 1;
        if (how.staysStraight) height -= how.sinkInGravel + 1;
        if (!mayStack || height < tank->TopY() - thing_.size() / 2) found = Vector3(at.x, height, at.z);
    }
    if (!found) return false;
    const Quaternion rotation = how.staysStraight ? FromEuler(0, thing_.Rotation().Euler().y, 0) : thing_.Rotation();
    thing_.SetValidPositionAndRotation(*found, rotation);
    return true;
}

void Falling::TouchAs(const char* surface) {
    for (Collider* collider : thing_.colliders()) collider->SetMaterial(ItemSurface(surface));
}

void Falling::BeginToPlace() {
    placing_ = true, touchesJustGravel_ = false;
    steps_ = 0;
    TouchAs("decoAutoPlaceColliderMaterial");
    thing_.UnfixPosition();
    thing_.myRigidBody()->SetMaxPushOut(SlowPushOut);
}

// Returns false if it is still falling after StepsAtOnce.
bool Falling::FallFurther(Scene& physics) {
    const RigidBody& body = *thing_.myRigidBody();
    for (const int end = steps_ + StepsAtOnce; steps_ < MostSteps && !body.Kinematic(); ++steps_) {
        if (steps_ > 0 && body.Asleep()) break;
        if (steps_ == end) return false;
        PhysicsOf(physics).Step(0.01f);
        if (IsCarried()) thing_.FixPosition();
    }
    TouchAs("decoColliderMaterial");
    placing_ = false;
    return true;
}

// Lets the decoration sink in as far as `how` says. Returns false if it lies where it may not.
bool Falling::LiesAsWanted(const AutoPlacement& how) {
    if (!how.stack && !touchesJustGravel_) return false;
    if (thing_.Position().y + thing_.size() / 2 > thing_.aquarium()->TopY()) return false;
    const float sink = touchesJustGravel_ ? how.sinkInGravel : how.sinkInDefault;
    thing_.SetValidPositionAndRotation(thing_.Position() - AxisY * sink, thing_.Rotation());
    return true;
}

// Returns whether a diver who comes straight from open water, from any side and obliquely from above, gets near enough
// to pick the decoration up.
bool Falling::IsInReachOfDivers(Scene& scene) const {
    constexpr float Body = 16, Arm = 30, Away = 130, Hand = 8; // cm
    PhysicsWorld& physics = PhysicsOf(scene);
    const uint32_t obstacles = EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    Box water = thing_.aquarium()->bounds();
    water.Extents -= One * Body;
    std::vector<Collider*> inReach;
    for (const float steep : {2.0f, 1.0f, 0.3f})
        for (float aside = 0; aside < 360; aside += 45) {
            const Vector3 way = (FromEuler(0, aside, 0) * AxisZ - AxisY * steep).Normalized(),
                          start = thing_.Position() - way * Away;
            if (!water.Contains(start) || physics.Touches(Sphere{start, Body}, obstacles, Triggers::Ignore)) continue;
            const auto hit = physics.SphereCast({start, way}, Body, Away, obstacles, Triggers::Ignore);
            const Vector3 hand = start + way * ((hit ? hit->Distance : Away) + Arm - Hand);
            inReach.clear();
            physics.Overlap(Sphere{hand, Hand}, obstacles, Triggers::Ignore, inReach);
            for (const Collider* own : thing_.colliders())
                if (std::ranges::find(inReach, own) != inReach.end()) return true;
        }
    return false;
}

} // namespace Shoalcore
