#include "engine/items/decorations/Decoration.h"

#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/items/ScatteredFill.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/maths/MyRandom.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr CarpetHostRules ThingRules{.densityAllowed = 2.5f, .forgetsBareKinds = false};
constexpr float MostPerMove = 10; // cm that one call moves a decoration
constexpr Color HighliteColor{1, 0.5f, 0, 1}, DefaultColor{0, 1, 0, 1};

} // namespace

Decoration::Decoration() : CarpetHost(*this, ThingRules), falling_(*this) {}

void Decoration::PlaceAfterLoadFinished(std::optional<Vector3> position, std::optional<Quaternion> rotation) {
    if (position || rotation)
        SetValidPositionAndRotation(position.value_or(Vector3()), rotation.value_or(Quaternion()));
}

void Decoration::JoinAquarium(IAquarium& aquarium) {
    aquarium.AddDecoration(*this);
    CarrySpecial();
}

void Decoration::Disconnect() {
    if (IConnectorDecoration* const twin = std::exchange(gfxDecoration_, nullptr)) twin->SetConnected(nullptr);
}

void Decoration::DestroyComponents() { DestroyScatteredSurfaces(); }

void Decoration::OnFrame() {
    if (World::Now().Time().FrameNumber() % 60 != 0 || !isLoaded() || !gfxDecoration_ || !IsPolledForSickness()) return;
    if (aquarium() && aquarium()->isSimulated()) SetSickness(gfxDecoration_->SicknessBetween0And1());
}

// Lets the carpets on the decoration grow again where it lies now. While the player edits the tank, this does nothing.
void Decoration::GrowAnew() {
    const IAquarium* const tank = aquarium();
    if (tank && tank->FinishedLoading() && tank->Mode() == AquariumMode::Playing) RefreshScatteredSurfaces();
}

void Decoration::FixPosition() { falling_.Stop(); }
void Decoration::UnfixPosition() { falling_.Begin(); }
void Decoration::FindPlaceAndFixPosition() { falling_.LandAtOnce(); }
bool Decoration::Hangs() const { return falling_.Hangs(); }
bool Decoration::LetSink() { return falling_.SinkFromSurface(); }
bool Decoration::WaitAboveGround(const IsSeenAt& isSeen) { return falling_.WaitAboveGround(isSeen); }
AutoPlaced Decoration::PlaceForAutoDeco(Scene& physics, const AutoPlacement& how, MyRandom& random) {
    return falling_.Place(physics, how, random);
}

void Decoration::OnPhysicsStep() {
    if (falling_.CameToRest()) GrowAnew();
    falling_.Step(selected_);
}

void Decoration::Touch(const Contact& contact) {
    if (!selected_) falling_.Touch(contact);
}

void Decoration::SetValidPositionAndRotation(Vector3 position, Quaternion rotation) {
    if (!isLoaded()) return;
    FixPosition();
    Transform().SetPose(position, rotation);
    Physics::PushTransforms();
}

// Returns the move that brings the decoration back inside a round tank. The wall's colliders can't be used for that:
// they are wide blocks, and what is deep inside several of them would be pushed out at their sides.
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

Box SolidBounds(const IDecoration& thing) {
    Box all = thing.colliders().front()->Bounds();
    for (const Collider* part : thing.colliders()) all.Grow(part->Bounds());
    return all;
}

// Returns the move that brings the decoration, if it had this pose, out of the tank's walls, floor and lid.
Vector3 Decoration::WayInside(const IAquarium& tank, Vector3 position, Quaternion rotation) const {
    const bool round = tank.Kind() == AquariumKind::Round;
    Vector3 up, down;
    for (Collider* own : colliders())
        for (Collider* wall : tank.borderColliders()) {
            const std::optional<Vector3> out = Physics::PushOut(*own, position, rotation, *wall);
            if (!out || (round && std::fabs(out->y) <= 0.9f * out->Length())) continue; // see WayIntoCylinder
            up = Max(up, *out), down = Min(down, *out);
        }
    Vector3 way = up + down;
    const Box water = tank.bounds();
    if (round) return way + WayIntoCylinder(water, position + way, rotation);
    if (!IsRect(tank.Kind()) || colliders().empty()) return way;
    const Box all = SolidBounds(*this);
    for (int axis = 0; axis < 3; ++axis) // what is larger than the tank is centred
        if (all.Extents[axis] > water.Extents[axis]) way[axis] = water.Center[axis] - position[axis];
    return way;
}

void Decoration::PlaceInsideBorders(Vector3 position, Quaternion rotation) {
    if (!myRigidBody()) return;
    position = Position() + ClampLength(position - Position(), MostPerMove);
    IAquarium* const tank = aquarium();
    if (tank) position += WayInside(*tank, position, rotation);
    Transform().SetPose(position, rotation);
    Physics::PushTransforms();
    if (!tank) return;
    // While the player drags the decoration, this runs in each frame. So plants that keep their ground aren't touched.
    for (IDecoration* const other : tank->decorations())
        if (other->IsBubble())
            other->PlaceOnTop();
        else if (other->IsPlant() && other->Hangs())
            other->PlaceRoots();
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
    const Material* const marker = World::Now().Content().Load<Material>("materials/decoPlaceholderMaterial");
    if (marker) ForMaterials([&](Material& look) { look.SetShader(marker->Shader()); });
    SetSpecialData(nullptr);
    RemoveAllScatteredSpheres();
    DestroyScatteredSurfaces();
}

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
