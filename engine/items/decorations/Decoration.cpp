#include "engine/items/decorations/Decoration.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/ConnectorManagerBase.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IAquariumCamera.h"
#include "engine/contract/IAquariumManager.h"
#include "engine/contract/IConnectorDecoration.h"
#include "engine/contract/IGravel.h"
#include "engine/contract/IHabitat.h"
#include "engine/contract/ScatteredFill.h"
#include "engine/contract/Single.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/maths/MyRandom.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr CarpetHostRules ThingRules{.densityAllowed = 2.5f, .forgetsBareKinds = false};
constexpr float MostPerMove = 10;      // cm
constexpr float SlowPushOut = 4;       // cm per second
constexpr float DeepestOverlap = 0.5f; // then it stays where it is
constexpr int MostTries = 100, MostSteps = 10001;
constexpr float RestingSleepThreshold = 1, TopplingSleepThreshold = 0.001f;
constexpr int PlacesToTry = 40;
constexpr Color HighliteColor{1, 0.5f, 0, 1}, DefaultColor{0, 1, 0, 1};

bool IsGround(const Collider* collider) { return dynamic_cast<const TerrainCollider*>(collider) != nullptr; }

// While it lives, items don't touch plants and creatures.
class SolidThings {
public:
    SolidThings() { Set(false); }
    SolidThings(const SolidThings&) = delete;
    ~SolidThings() { Set(true); }

private:
    static void Set(bool touch) {
        const EngineLayers& layers = EngineLayers::Now();
        Physics::SetLayersCollide(layers.selectableDecoPhyLayer, layers.plantPhyLayer, touch);
        Physics::SetLayersCollide(layers.selectableDecoPhyLayer, layers.fishPhyLayer, touch);
    }
};

} // namespace

Decoration::Decoration() : CarpetHost(*this, ThingRules) {}

void Decoration::PlaceAfterLoadFinished(std::optional<Vector3> position, std::optional<Quaternion> rotation) {
    if (position || rotation)
        SetValidPositionAndRotation(position.value_or(Vector3()), rotation.value_or(Quaternion()));
}

void Decoration::JoinAquarium(IAquarium& aquarium) { aquarium.AddDecoration(*this); }

void Decoration::Disconnect() {
    if (IConnectorDecoration* const twin = std::exchange(gfxDecoration_, nullptr)) twin->SetConnected(nullptr);
}

void Decoration::DestroyComponents() { DestroyScatteredSurfaces(); }

void Decoration::OnFrame() {
    if (World::Now().Time().FrameNumber() % 60 != 0 || !isLoaded() || !gfxDecoration_ || !IsPolledForSickness()) return;
    if (aquarium() && aquarium()->isSimulated()) SetSickness(gfxDecoration_->SicknessBetween0And1());
}

// Standing and falling.

void Decoration::FixPosition() {
    RigidBody* const body = myRigidBody();
    if (!body) return;
    if (!body->Kinematic()) {
        body->SetVelocity({});
        body->SetSpin({});
    }
    body->SetMaxPushOut(SlowPushOut);
    body->SetKinematic(true);
    body->SetExcludedLayers(0);
}

void Decoration::UnfixPosition() {
    RigidBody* const body = myRigidBody();
    if (!body) return;
    body->SetKinematic(false);
    body->SetVelocity({});
    body->SetSpin({});
    body->SetMaxPushOut(0);
    body->SetFrozen({});
    const EngineLayers& layers = EngineLayers::Now();
    body->SetExcludedLayers(1u << layers.plantPhyLayer | 1u << layers.fishPhyLayer); // it would rest on leaves
    CheckIfBelowTerrain();
}

// What has sunk below the gravel stays there.
void Decoration::CheckIfBelowTerrain() {
    const IAquarium* const tank = aquarium();
    const Collider* const ground = tank && tank->gravel() ? tank->gravel()->TerrainCollider() : nullptr;
    if (!ground) return;
    for (const Collider* collider : colliders()) {
        const Vector3 middle = collider->Bounds().Center;
        const std::optional<RayHit> floor = ground->Raycast({{middle.x, tank->TopY(), middle.z}, -AxisY}, 1000);
        const std::optional<RayHit> foot = collider->Raycast({{middle.x, tank->BottomY(), middle.z}, AxisY}, 1000);
        if (floor && foot && foot->Point.y < floor->Point.y) return FixPosition();
    }
}

// What is slow may still be about to topple. Its weight must lie between the points that bear it, or nearly so.
bool Decoration::Stands() const {
    const Vector3 middle = myRigidBody()->CenterOfMass();
    const float near = Max(0.03f * size_, 0.05f);
    std::vector<Vector2> feet;
    for (const Vector3& point : touched_) feet.emplace_back(point.x - middle.x, point.z - middle.z);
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

void Decoration::OnPhysicsStep() {
    if (std::exchange(cameToRest_, false)) GrowAnew();
    RigidBody* const body = touched_.empty() ? nullptr : myRigidBody();
    if (body && !body->Kinematic() && !selected_) {
        const bool stands = Stands();
        body->SetSleepThreshold(stands ? RestingSleepThreshold : TopplingSleepThreshold);
        if (stands && AtFinalPosistion()) FixPosition(), cameToRest_ = true;
    }
    touched_.clear();
}

// Its carpets, where it lies now. In a tank that is edited they grow when that ends.
void Decoration::GrowAnew() {
    const IAquarium* const tank = aquarium();
    if (tank && tank->FinishedLoading() && tank->Mode() == AquariumMode::Playing) RefreshScatteredSurfaces();
}

bool Decoration::AtFinalPosistion() const {
    const RigidBody& body = *myRigidBody();
    return body.Velocity().SqrLength() < 0.01f && body.Spin().SqrLength() < 0.01f;
}

void Decoration::Settle(const Contact& contact) {
    RigidBody* const body = myRigidBody();
    if (!body || body->Kinematic() || selected_) return;
    if (!placing_)
        for (const ContactPoint& point : contact.Points) touched_.push_back(point.Point);
    if (const IAquarium* const tank = aquarium()) {
        const std::span<Collider* const> walls = tank->borderColliders();
        if (std::ranges::find(walls, contact.Other) != walls.end()) return;
    }
    if (placing_) {
        if (AtFinalPosistion()) return FixPosition();
        touchesJustGravel_ = !contact.Points.empty() && std::ranges::all_of(contact.Points, [](const ContactPoint& p) {
            return IsGround(p.Other);
        });
        return;
    }
    float deepest = 0;
    for (const ContactPoint& point : contact.Points) deepest = Max(deepest, -point.Separation);
    if (deepest > DeepestOverlap) FixPosition(), cameToRest_ = true;
}

void Decoration::SetValidPositionAndRotation(Vector3 position, Quaternion rotation) {
    if (!isLoaded()) return;
    FixPosition();
    Transform().SetPose(position, rotation);
    Physics::PushTransforms();
}

void Decoration::FindPlaceAndFixPosition() {
    RigidBody* const body = myRigidBody();
    if (!body || body->Kinematic()) return;
    const SolidThings solid;                                   // it would rest on leaves and fishes
    if (const std::optional<RayHit> hit = body->Sweep(-AxisY)) // a little way into what it hits
        SetValidPositionAndRotation(Position() - AxisY * (hit->Distance + 0.1f), Rotation());
    FixPosition();
}

bool Decoration::SticksInOthers() const {
    for (const IDecoration* const other : aquarium()->decorations())
        if (other != this && !other->IsPlant() && !other->IsBubble())
            for (Collider* const solid : other->colliders())
                for (Collider* const own : colliders())
                    if (Physics::PushOut(*own, Position(), Rotation(), *solid)) return true;
    return false;
}

// Not onto a plant if it can be helped. Others may still be on their way down: where they leave no room at the surface,
// it begins lower.
void Decoration::LetSink() {
    RigidBody* const body = myRigidBody();
    const IAquarium* const tank = aquarium();
    if (body && tank) {
        float longest = -1;
        Vector3 place = Position();
        for (int tries = 0; tries < PlacesToTry; ++tries) {
            const Vector3 at = tries == 0 ? Position() : tank->GetRandomPosition(size_ / 2);
            SetValidPositionAndRotation(at, Rotation());
            float top = at.y;
            for (const Collider* collider : colliders()) top = Max(top, collider->Bounds().Max().y);
            const float room = tank->TopY() - 0.5f - top;
            if (tries < PlacesToTry / 2 || room < 0) SetValidPositionAndRotation(at + AxisY * room, Rotation());
            const std::optional<RayHit> hit = SticksInOthers() ? std::nullopt : body->Sweep(-AxisY);
            const float way = hit ? hit->Distance : 0;
            if (way > longest) longest = way, place = Position();
            if (way > 1 && IsGround(hit->Collider)) break;
        }
        SetValidPositionAndRotation(place, Rotation());
    }
    UnfixPosition();
    if (body) body->SetMaxPushOut(SlowPushOut); // else it digs in while it topples
}

// Moved by hand.

// Out of the wall of a round tank. Its pieces are wide blocks: what reaches deep into several of them would be pushed
// out at their sides.
Vector3 Decoration::WayIntoCylinder(const Box& water, Vector3 position, Quaternion rotation) const {
    const Quaternion turn = rotation * Rotation().Conjugate();
    const Vector2 middle(water.Center.x, water.Center.z);
    Vector2 way;
    for (int tries = 0; tries < 4; ++tries) {
        Vector2 up, down;
        for (const Collider* own : colliders()) {
            const auto* const hull = dynamic_cast<const HullCollider*>(own);
            if (!hull) continue;
            for (const Vector3 corner : hull->Corners()) {
                const Vector3 at = position + turn * (hull->Transform().PointToWorld(corner) - Position());
                const Vector2 out = Vector2(at.x, at.z) + way - middle;
                const float away = out.Length(), over = away - water.Extents.x;
                if (over <= 0) continue;
                const Vector2 back = out * (-over / away);
                up = Max(up, back), down = Min(down, back);
            }
        }
        way += up + down;
    }
    return {way.x, 0, way.y};
}

void Decoration::PlaceInsideBorders(Vector3 position, Quaternion rotation) {
    if (!myRigidBody()) return;
    position = Position() + ClampLength(position - Position(), MostPerMove);
    Vector3 up, down;
    Box all;
    bool any = false;
    IAquarium* const tank = aquarium();
    const bool round = tank && tank->Kind() == AquariumKind::Round;
    const Vector3 moved = position - Position();
    for (Collider* own : colliders()) {
        if (tank)
            for (Collider* wall : tank->borderColliders())
                if (const std::optional<Vector3> out = Physics::PushOut(*own, position, rotation, *wall))
                    if (!round || std::fabs(out->y) > 0.9f * out->Length()) // floor and lid
                        up = Max(up, *out), down = Min(down, *out);
        Box bounds = own->Bounds();
        bounds.Center += moved;
        if (any)
            all.Grow(bounds);
        else
            all = bounds, any = true;
    }
    Vector3 offset = up + down;
    if (round) offset += WayIntoCylinder(tank->bounds(), position + offset, rotation);
    if (tank && any && IsRect(tank->Kind())) {
        const Box water = tank->bounds();
        for (int axis = 0; axis < 3; ++axis) // what is too large stands in the middle
            if (all.Extents[axis] > water.Extents[axis]) offset[axis] = water.Center[axis] - position[axis];
    }
    Transform().SetPose(position + offset, rotation);
    Physics::PushTransforms();
    if (tank) tank->RefreshPlantsAfterDecoOrGravelChangedPosition();
}

void Decoration::SetPosition(Vector3 position) {
    const Vector3 before = Position();
    Vector3 move = position - before;
    if (const RigidBody* const body = myRigidBody()) {
        const FrozenAxes& frozen = body->Frozen();
        if (frozen.MoveX) move.x = 0;
        if (frozen.MoveY) move.y = 0;
        if (frozen.MoveZ) move.z = 0;
    }
    PlaceInsideBorders(before + move, Rotation());
    MarkMirrors();
    ReportMove(move);
}

void Decoration::ReportMove(Vector3 move) const {
    if (ConnectorManagerBase* const game = Single<ConnectorManagerBase>()) game->MovedDeco(move);
}

void Decoration::SetRotation(Quaternion rotation) {
    PlaceInsideBorders(Position(), rotation);
    MarkMirrors();
    if (gfxDecoration_)
        if (ConnectorManagerBase* const game = Single<ConnectorManagerBase>())
            game->ReportDecorationRotated(*gfxDecoration_);
}

void Decoration::AddEulerAngles(Vector3 degrees) {
    if (const RigidBody* const body = myRigidBody()) {
        const FrozenAxes& frozen = body->Frozen();
        if (frozen.TurnX) degrees.x = 0;
        if (frozen.TurnY) degrees.y = 0;
        if (frozen.TurnZ) degrees.z = 0;
    }
    const IAquariumManager* const manager = Single<IAquariumManager>();
    if (manager && manager->aquariumCamera()) degrees = manager->aquariumCamera()->myTransform().VectorToWorld(degrees);
    PlaceInsideBorders(Position(), FromEuler(degrees) * Rotation());
    MarkMirrors();
}

// Placed by a filling.

Vector3 Decoration::RandomPlace(const Box& area, MyRandom& random) const {
    const float x = random.NextFloat();
    const float y = random.NextFloat();
    const float z = random.NextFloat();
    const Vector3 share(x, y, z);
    if (2 * area.Extents.x < size_ || size_ > 2 * area.Extents.z) return area.Min() + share * area.Size();
    const Vector3 half = One * (size_ / 2);
    return area.Min() + half + share * (area.Size() - half * 2);
}

bool Decoration::PlaceForAutoDeco(Scene& physics, const AutoPlacement& how, MyRandom& random) {
    RigidBody* const body = myRigidBody();
    IAquarium* const tank = aquarium();
    if (!body || !tank) return false;
    const bool mayStack = how.stack && !how.staysStraight;
    const IHabitat* const habitat = dynamic_cast<const IHabitat*>(tank);
    const float start = tank->TopY() + 1000;
    std::optional<Vector3> found;
    for (int tries = 0; tries < MostTries && !found; ++tries) {
        const Vector3 at = RandomPlace(how.area, random);
        SetValidPositionAndRotation({at.x, start, at.z}, Rotation());
        const std::optional<RayHit> hit = body->Sweep(-AxisY);
        if (!hit || (!mayStack && !IsGround(hit->Collider))) continue;
        if (habitat && hit->Collider && habitat->IsPollutionCollider(*hit->Collider)) continue;
        float height = start - hit->Distance + 1;
        if (how.staysStraight) height -= how.sinkInGravel + 1;
        if (!mayStack || height < tank->TopY() - size_ / 2) found = Vector3(at.x, height, at.z);
    }
    if (!found) return false;
    const Quaternion rotation = how.staysStraight ? FromEuler(0, Rotation().Euler().y, 0) : Rotation();
    SetValidPositionAndRotation(*found, rotation);
    if (how.staysStraight) return true;

    LetFall(physics);
    if (!how.stack && !touchesJustGravel_) return false;
    if (Position().y + size_ / 2 > tank->TopY()) return false;
    const float sink = touchesJustGravel_ ? how.sinkInGravel : how.sinkInDefault;
    SetValidPositionAndRotation(Position() - AxisY * sink, Rotation());
    return true;
}

void Decoration::LetFall(Scene& physics) {
    const auto touchAs = [&](const char* surface) {
        for (Collider* collider : colliders()) collider->SetMaterial(ItemSurface(surface));
    };
    RigidBody& body = *myRigidBody();
    placing_ = true, touchesJustGravel_ = false;
    touchAs("decoAutoPlaceColliderMaterial");
    PhysicsOf(physics).Lull(); // nothing else needs to move meanwhile
    UnfixPosition();
    body.SetMaxPushOut(SlowPushOut);
    for (int step = 0; step < MostSteps && !body.Kinematic() && (step == 0 || !body.Asleep()); ++step)
        PhysicsOf(physics).Step(0.01f);
    touchAs("decoColliderMaterial");
    placing_ = false;
}

// Shown.

void Decoration::ForMaterials(const std::function<void(Material&)>& change) {
    for (const Ref<Material>& material : materials())
        if (material) change(*material);
}

void Decoration::SetSelected(bool selected) {
    if (selected == selected_) return;
    selected_ = selected;
    const AquariumMode mode = aquarium() ? aquarium()->Mode() : AquariumMode::Playing;
    if (mode != AquariumMode::EditScattered && mode != AquariumMode::EditScatteredKT7) {
        if (selected)
            FixPosition();
        else
            UnfixPosition(); // it falls and settles
    }
    ForMaterials([&](Material& look) {
        look.SetPass("Always", selected);
        look.Set("_SelectColor", DefaultColor);
        look.Set("_EditRadius", 0.0f);
        look.Set("_EditPower", 0.0f);
    });
}

void Decoration::SetHighlited(float amount) {
    if (NearlyEqual(amount, highlited_)) return;
    highlited_ = amount;
    ForMaterials([&](Material& look) {
        look.SetPass("Always", amount > 0.01f);
        look.Set("_SelectColor", HighliteColor.WithAlpha(Clamp01(amount)));
        look.Set("_EditRadius", 0.0f);
        look.Set("_EditPower", 0.0f);
    });
}

void Decoration::SetAsMissionMarker() {
    RemoveColliders();
    const Material* const marker = World::Now().Files().Load<Material>("materials/decoPlaceholderMaterial");
    if (marker) ForMaterials([&](Material& look) { look.SetShader(marker->Shader()); });
    RemoveAllScatteredSpheres();
    DestroyScatteredSurfaces();
}

// Carpets.

std::optional<CarpetHost::BrushHit> Decoration::CastBrush(const Ray& ray) const {
    std::optional<RayHit> nearest;
    for (const Collider* collider : colliders())
        if (const std::optional<RayHit> hit = collider->Raycast(ray, 10000);
            hit && (!nearest || hit->Distance < nearest->Distance))
            nearest = hit;
    return nearest ? std::optional(BrushHit{nearest->Point, nearest->Normal}) : std::nullopt;
}

void Decoration::AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random) {
    if (!CanBeOvergrownByScattered() || !data.IsUsed()) return;
    const int count = Min(100, CeilToInt(Clamp01(2 * data.scatteredDensity) * size_ * size_ / 314.15927f));
    const float share = Clamp01(data.scatteredDensity);
    for (int i = 0; i < count; ++i) {
        const int choice = random.Next(0, static_cast<int>(data.scatteredData.size()));
        const ScatteredData& kind = *data.scatteredData[static_cast<size_t>(choice)];
        const Vector3 way = random.OnUnitSphere().Normalized();
        AddScatteredSpheres({Position() - way * (size_ + 10), way}, 10, Lerp(kind.minDensity, kind.maxDensity, share),
                            kind, LerpUnclamped(kind.minSize, kind.maxSize, data.scatteredSize));
    }
}

} // namespace Shoalcore
