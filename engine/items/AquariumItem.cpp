/*
 * Carries an item from loading to its place in a tank and cleans up after it. Position, rotation,
 * tank and tickets may arrive before or after loading ends: they are stored first, then used up by
 * TakePlace and Tell, in this order, so that waiting code finds the item in place. Failure and
 * destruction empty the same ticket list. Code that runs callbacks holds a Ref to the item,
 * because a callback may destroy it.
 */
#include "engine/items/AquariumItem.h"

#include "core/callbacks/Guard.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <exception>
#include <utility>

using namespace platform;

namespace Shoalcore {

IAquarium* AquariumItem::aquarium() const { return aquarium_; }
void AquariumItem::SetAquarium(IAquarium* aquarium) { aquarium_ = aquarium; }

void AquariumItem::AddLoadFinishedData(LoadTicket ticket, std::optional<Vector3> position,
                                       std::optional<Quaternion> rotation, IAquarium* aquarium) {
    // Empty arguments leave earlier values standing, while a later position, rotation or tank
    // replaces the former one.
    if (ticket) tickets_.push_back(std::move(ticket));
    if (position) positionAfterLoad_ = position;
    if (rotation) rotationAfterLoad_ = rotation;
    if (aquarium) aquariumAfterLoad_ = aquarium;
    if (!isLoaded_) return;
    // An item that has already loaded is placed at once, but its ticket completes a frame later,
    // after the caller has got control back.
    TakePlace();
    StartRoutine(TellNextFrame());
}

Routine AquariumItem::TellNextFrame() {
    co_await NextFrame();
    Tell();
}

void AquariumItem::HideColliders(bool hide) {
    // Hidden colliders stay in the list as triggers, so showing them again only switches them
    // back.
    for (Collider* collider : colliders_) collider->SetTrigger(hide);
}

void AquariumItem::HideGfx(bool hide) {
    if (gfx_) gfx_->SetActive(!hide);
}

void AquariumItem::CreateObjects(bool withBody) {
    const EngineLayers& layers = EngineLayers::Now();
    Owner().SetLayer(layers.selectableDecoPhyLayer);
    // Only an item without a body is static, since a body can move it.
    Owner().SetStatic(!withBody);
    if (withBody) AddRigidbody();
    SceneObject& gfx = Create("Gfx", &Transform());
    gfx.SetStatic(!withBody);
    gfx.SetLayer(layers.decoGfxLayer);
    renderer_ = &gfx.Add<MeshRenderer>();
    gfx_ = &gfx;
}

RigidBody& AquariumItem::AddRigidbody() {
    RigidBody& body = Owner().Add<RigidBody>([](RigidBody& made) {
        made.SetDrag(1);
        made.SetSpinDrag(1);
        made.SetSleepThreshold(1);
    });
    body_ = &body;
    return body;
}

HullCollider& AquariumItem::AddHull() {
    HullCollider& hull = Owner().Add<HullCollider>();
    AddCollider(hull, ItemSurface("decoColliderMaterial"));
    return hull;
}

void AquariumItem::SetHulls(std::span<const std::vector<Vector3>> hulls) {
    // The old pieces go first. An empty list therefore leaves the item without colliders.
    RemoveColliders();
    for (const std::vector<Vector3>& corners : hulls) AddHull().SetCorners(corners);
}

void AquariumItem::SetHulls(std::vector<ReadyHull> hulls) {
    RemoveColliders();
    for (ReadyHull& hull : hulls) AddHull().SetHull(std::move(hull));
}

void AquariumItem::AddCollider(Collider& collider, const PhysicsMaterial* material) {
    collider.SetMaterial(material);
    // From here on the collider belongs to the item, and RemoveColliders destroys it.
    colliders_.push_back(&collider);
}

void AquariumItem::RemoveColliders() {
    // The list is emptied before the loop, and the tank forgets each collider while it still
    // exists.
    for (Collider* collider : std::exchange(colliders_, {})) {
        if (aquarium_) aquarium_->RemoveDecoCollider(*collider);
        DestroyNow(collider);
    }
}

void AquariumItem::ShowMesh(Ref<Mesh> mesh, bool owned) {
    // Showing the same mesh again must not destroy it, even if the item owns it.
    if (meshOwned_ && mesh_ && !(mesh_ == mesh)) Destroy(mesh_.Get());
    mesh_ = mesh;
    meshOwned_ = owned;
    if (renderer_) renderer_->SetMesh(mesh);
}

void AquariumItem::ShowMaterials(std::vector<Ref<Material>> materials) {
    // A material in both lists survives: going from A, B to B, C destroys only A.
    for (const Ref<Material>& former : materials_)
        if (std::ranges::find(materials, former) == materials.end()) Destroy(former.Get());
    materials_ = std::move(materials);
    if (renderer_) renderer_->SetMaterials(materials_);
}

void AquariumItem::FinishLoading() {
    // Set before placing, so that data added meanwhile is handled at once and doesn't wait for a
    // load that is over.
    isLoaded_ = true;
    const Ref<AquariumItem> self = this;
    TakePlace();
    if (self) Tell();
}

// Whatever fails in here, the item has loaded, and belongs to its tank.
void AquariumItem::TakePlace() {
    // The stored values are taken out, so they are used only once. Placing and joining are guarded
    // separately, so that a failure in the first doesn't prevent the second.
    kt7::Guarded("an item that takes its place", [this] {
        PlaceAfterLoadFinished(std::exchange(positionAfterLoad_, {}), std::exchange(rotationAfterLoad_, {}));
    });
    IAquarium* const tank = std::exchange(aquariumAfterLoad_, {});
    if (tank) kt7::Guarded("an item that joins its tank", [&] { JoinAquarium(*tank); });
}

void AquariumItem::Tell() {
    // A ticket's callback may destroy this item or add another ticket.
    const Ref<AquariumItem> self = this;
    while (self && !tickets_.empty()) {
        // The ticket leaves the list before its callback runs, since the callback may change the
        // list. Tickets added meanwhile are completed by this loop too, and a later TellNextFrame
        // then finds nothing to do.
        LoadTicket ticket = std::move(tickets_.front());
        tickets_.erase(tickets_.begin());
        ticket.Done(this);
    }
}

void AquariumItem::FailLoading(std::string_view why) {
    if (loadFailed_ || World::Now().HasQuit()) return; // its parts may be destroyed already
    // Set first, as OnDestroyed reads it to avoid a second Disconnect.
    loadFailed_ = true;
    Log(LogLevel::Error, Owner().Name() + " can't be built: " + std::string(why));
    Destroy(&Owner());
    Disconnect();
    std::exchange(tickets_, {}).clear(); // a ticket's destructor completes it
}

Routine AquariumItem::LoadOrFail(Routine rest) {
    try {
        co_await std::move(rest);
    } catch (...) {
        // The bare throw works because this call is made inside the handler, where the exception
        // is still current.
        LoadOrFail([] { throw; }); // the function below handles this exception like its own
    }
}

void AquariumItem::LoadOrFail(const std::function<void()>& rest) {
    try {
        rest();
    } catch (const std::exception& fault) {
        // A failure after loading is passed on to the caller and doesn't destroy the item.
        if (isLoaded_) throw; // it is in its tank already
        FailLoading(fault.what());
    }
}

void AquariumItem::OnDestroyed() {
    DestroyComponents();
    // The renderer lets go of the materials before they are destroyed.
    if (renderer_) renderer_->SetMaterials({});
    for (const Ref<Material>& material : materials_) Destroy(material.Get());
    if (meshOwned_) Destroy(mesh_.Get());
    if (!loadFailed_) Disconnect();
    std::exchange(tickets_, {}).clear();
}

void AquariumItem::MarkMirrors() const {
    if (World::Now().HasQuit()) return;
    if (IAquariumManager* const manager = Single<IAquariumManager>()) manager->SetMirrorDirty();
}

const PhysicsMaterial* ItemSurface(std::string_view name) { return World::Now().Content().Find<PhysicsMaterial>(name); }

} // namespace Shoalcore
