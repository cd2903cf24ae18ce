#include "engine/scene/editing/Picking.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IJellyTank.h"
#include "engine/maths/ShcHelper.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/editing/Handle.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <array>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float Reach = 10'000;                            // cm
constexpr float FingerRadius = 2;                          // cm within which thin creatures and leaves are found
constexpr float SmallestHandle = 0.2f, HandleRange = 0.6f; // of the screen's height

ICreature* OwnerOf(const Collider& collider) {
    const SceneObject& object = collider.Owner();
    if (ICreature* creature = object.GetInParents<ICreature>()) return creature;
    const ICreatureEgg* egg = object.GetInParents<ICreatureEgg>();
    return egg ? egg->Content() : nullptr;
}

IDecoration* DecorationOf(const RayHit& hit) { return hit.Collider->Owner().GetInParents<IDecoration>(); }

} // namespace

void Picking::Begin() {
    handle_ = &Handle::Create(manager_);
    ShowHandle(HandleType::None, nullptr);
}

ICreature* Picking::CreatureAt(Vector2 screenPosition) const {
    if (const IJellyTank* jellies = dynamic_cast<const IJellyTank*>(manager_.currentAquarium()))
        if (ICreature* jelly = jellies->GetCreatureAtScreenPosition(screenPosition)) return jelly;
    const Ray ray = manager_.OrbitCamera().myCamera()->ScreenRay(screenPosition);
    PhysicsWorld& physics = PhysicsOf(manager_.Owner());
    const uint32_t creatures = MaskOf(EngineLayers::Now().fishPhyLayer);
    // Food is on this layer, too. If the ray hit a flake or nothing, look for creatures near the finger.
    if (const auto hit = physics.Raycast(ray, Reach, creatures, Triggers::Ignore))
        if (ICreature* const creature = OwnerOf(*hit->Collider)) return creature;
    std::array<RayHit, 10> hits;
    const size_t count = physics.SphereCastAll(ray, FingerRadius, Reach, creatures, Triggers::Ignore, hits);
    ICreature* nearest = nullptr;
    float least = 0;
    for (const RayHit& hit : std::span(hits).first(count)) {
        ICreature* const creature = OwnerOf(*hit.Collider);
        const float away = ShcHelper::DistanceToLine(ray, hit.Point);
        if (creature && (!nearest || away < least)) nearest = creature, least = away;
    }
    return nearest;
}

std::optional<PickedItem> Picking::ItemAt(Vector2 screenPosition, bool ignoreGravel, bool includePlants) const {
    const EngineLayers& layers = EngineLayers::Now();
    const IAquarium* tank = manager_.currentAquarium();
    Collider* ground = ignoreGravel && tank && tank->gravel() ? tank->gravel()->TerrainCollider() : nullptr;
    const bool groundWasOn = ground && ground->Enabled();
    if (groundWasOn) ground->SetEnabled(false);
    const Ray ray = manager_.OrbitCamera().myCamera()->ScreenRay(screenPosition);
    const uint32_t items = MaskOf(layers.selectableDecoPhyLayer) | (includePlants ? MaskOf(layers.plantPhyLayer) : 0);
    PhysicsWorld& physics = PhysicsOf(manager_.Owner());
    auto hit = physics.Raycast(ray, Reach, items, Triggers::Hit);
    if (includePlants && !(hit && DecorationOf(*hit)))
        if (const auto beside = physics.SphereCast(ray, FingerRadius, Reach, items); beside && DecorationOf(*beside))
            hit = beside;
    if (groundWasOn) ground->SetEnabled(true);
    if (!hit) return {};
    if (IDecoration* decoration = DecorationOf(*hit)) return PickedItem{decoration, hit->Point};
    if (IBackground3D* wall = hit->Collider->Owner().GetInParents<IBackground3D>()) return PickedItem{wall, hit->Point};
    return {};
}

void Picking::Knock() {
    if (manager_.PauseSimulation() || !manager_.currentAquarium()) return;
    manager_.PlaySound(SfxType::Knock, 1);
    manager_.currentAquarium()->Knock();
}

void Picking::ShowHandle(HandleType type, IDecoration* decoration) {
    if (!handle_) return;
    if (!decoration && manager_.currentAquarium()) decoration = manager_.currentAquarium()->selectedDecoration();
    handle_->SetTarget(decoration);
    handle_->SetHandleType(decoration ? type : HandleType::None);
    if (!decoration || type != HandleType::Rotate) return;
    const bool all = !decoration->IsPlant() && !decoration->IsBubble();
    handle_->SetVisibleRotationAxes(all, !decoration->IsBubble(), all);
}

void Picking::SetHandleRelativeScreenHeight(float share) {
    if (handle_) handle_->SetRelativeScreenHeight(SmallestHandle + HandleRange * Clamp01(share));
}

bool Picking::HandleMouseButtonDown() { return handle_ && handle_->MouseButtonDown(); }
bool Picking::HandleMouseButtonPressed() { return handle_ && handle_->MouseButtonPressed(); }
void Picking::HandleMouseButtonUp() {
    if (handle_) handle_->MouseButtonUp();
}

void Picking::OnFrame() {
    IAquarium* tank = manager_.currentAquarium();
    const ConnectorManagerBase* game = manager_.connectorManager();
    if (!tank || !game || game->OpenModalWindowCount() >= 1) return;
    const Vector2 pointer = game->PointerPosition().XY();
    using enum AquariumMode;
    if (tank->Mode() == EditGravel && tank->gravel())
        tank->gravel()->SetEditPosition(manager_.OrbitCamera().myCamera()->ScreenRay(pointer), true);
    if (tank->Mode() == EditScattered || tank->Mode() == EditScatteredKT7)
        tank->SetItemForScatteredAtScreenPosition(pointer);
}

} // namespace Shoalcore
