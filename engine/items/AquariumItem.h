#pragma once

#include "engine/contract/items/IAquariumItem.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
struct PhysicsMaterial;
} // namespace platform

namespace Shoalcore {

class IAquariumManager;

// The base of everything that stands, lies and hangs in a tank: a scene object with body and colliders, and below it
// the object "Gfx" that is drawn.
//
// Assets arrive later. A class calls FinishLoading once everything is built, or FailLoading. Whoever asked to be told
// hears of either, exactly once, also when the item ends before.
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

    // Something visible has changed.
    void MarkMirrors() const;

    void OnDestroyed() override;

protected:
    AquariumItem() = default;

    // Layers, body and the drawn object. Without a body nothing of it will move.
    void CreateObjects(bool withBody);
    platform::RigidBody& AddRigidbody();
    // One for each convex piece; they replace those that are there.
    void SetHulls(std::span<const std::vector<platform::Vector3>> hulls);
    void AddCollider(platform::Collider& collider, const platform::PhysicsMaterial* material);
    void RemoveColliders();
    void ShowMesh(platform::Ref<platform::Mesh> mesh, bool owned);
    // The item's own copies: they end with it.
    void ShowMaterials(std::vector<platform::Ref<platform::Material>> materials);

    // Everything is built: takes place and tank, then tells.
    void FinishLoading();
    // The same for an item that is complete from the start: it takes its place as soon as it is told one, and tells in
    // the next frame.
    void MarkLoaded() { isLoaded_ = true; }
    // Tells, logs one line and ends the item.
    void FailLoading(std::string_view why);
    // The item takes its place; called when it is loaded.
    virtual void PlaceAfterLoadFinished(std::optional<platform::Vector3> position,
                                        std::optional<platform::Quaternion> rotation) {}
    virtual void JoinAquarium(IAquarium& aquarium) {}
    // Its twin in the game hears that it is gone.
    virtual void Disconnect() {}
    // Frees what the class has made, before the base frees the rest.
    virtual void DestroyComponents() {}

private:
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

// Physical surfaces by name, from the content folder.
const platform::PhysicsMaterial* ItemSurface(std::string_view name);

} // namespace Shoalcore
