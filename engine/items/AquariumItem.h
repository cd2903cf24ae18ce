#pragma once

#include "engine/contract/items/IAquariumItem.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
class HullCollider;
struct PhysicsMaterial;
class ReadyHull;
} // namespace platform

namespace Shoalcore {

class IAquariumManager;

// Base of decorations, gravel, rock walls, lamps and water surfaces. The child object "Gfx" is drawn.
// Assets load asynchronously. A subclass calls FinishLoading once everything is built, or FailLoading. Both complete
// the load tickets, by which other code waits for the item.
class AquariumItem : public platform::Component, public virtual IAquariumItem {
public:
    platform::SceneObject& sceneObject() const override { return Owner(); }
    IAquarium* aquarium() const override;
    void SetAquarium(IAquarium* aquarium) override;

    bool isLoaded() const override { return isLoaded_; }
    bool LoadFailed() const override { return loadFailed_; }
    void AddLoadFinishedData(LoadTicket ticket, std::optional<platform::Vector3> position,
                             std::optional<platform::Quaternion> rotation, IAquarium* aquarium) override;

    std::span<platform::Collider* const> colliders() const override { return colliders_; }
    void HideColliders(bool hide) override;
    platform::RigidBody* myRigidBody() const override { return body_; }

    void HideGfx(bool hide) override;
    void CullGfx(const platform::Renderer*) override {}
    void SetPaused(bool) override {}

    platform::Ref<platform::SceneObject> gfxSceneObject() const { return gfx_; }
    platform::MeshRenderer* meshRenderer() const { return renderer_; }
    platform::Ref<platform::Mesh> mesh() const { return mesh_; }
    const std::vector<platform::Ref<platform::Material>>& materials() const { return materials_; }

    // Call it when something visible has changed, so that the tank's mirrors are drawn again.
    void MarkMirrors() const;

    void OnDestroyed() override;

protected:
    AquariumItem() = default;

    // Sets the layers and creates the drawn object and, with `withBody`, the rigid body.
    void CreateObjects(bool withBody);
    platform::RigidBody& AddRigidbody();
    // Replaces all colliders by one for each convex piece, given by its corners.
    void SetHulls(std::span<const std::vector<platform::Vector3>> hulls);
    void SetHulls(std::vector<platform::ReadyHull> hulls);
    void AddCollider(platform::Collider& collider, const platform::PhysicsMaterial* material);
    void RemoveColliders();
    // Draws this mesh. If `owned` is set, the item destroys the mesh once it isn't used any more.
    void ShowMesh(platform::Ref<platform::Mesh> mesh, bool owned);
    // Sets the materials. They must be copies for this item only, since it destroys them.
    void ShowMaterials(std::vector<platform::Ref<platform::Material>> materials);

    // Call it when everything is built: places the item, adds it to its tank and completes the load tickets.
    void FinishLoading();
    // Call it instead of FinishLoading for an item that is complete from the start.
    void MarkLoaded() { isLoaded_ = true; }
    // Logs an error, destroys the item's scene object and completes the load tickets.
    void FailLoading(std::string_view why);
    // Run the rest of loading. If that throws, for example because memory is short, loading fails.
    platform::Routine LoadOrFail(platform::Routine rest);
    void LoadOrFail(const std::function<void()>& rest);
    virtual void PlaceAfterLoadFinished(std::optional<platform::Vector3> position,
                                        std::optional<platform::Quaternion> rotation) {}
    virtual void JoinAquarium(IAquarium& aquarium) {}
    // Tells the graphics layer that the item is destroyed.
    virtual void Disconnect() {}
    virtual void DestroyComponents() {}

private:
    platform::HullCollider& AddHull();
    void TakePlace();
    void Tell();
    platform::Routine TellNextFrame();

    platform::Ref<IAquarium> aquarium_, aquariumAfterLoad_;
    bool isLoaded_ = false, loadFailed_ = false, meshOwned_ = false;
    std::vector<LoadTicket> tickets_;
    std::optional<platform::Vector3> positionAfterLoad_;
    std::optional<platform::Quaternion> rotationAfterLoad_;

    platform::Ref<platform::SceneObject> gfx_;
    platform::Ref<platform::MeshRenderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    std::vector<platform::Ref<platform::Material>> materials_;
    std::vector<platform::Collider*> colliders_;
    platform::Ref<platform::RigidBody> body_;
};

const platform::PhysicsMaterial* ItemSurface(std::string_view name);

} // namespace Shoalcore
