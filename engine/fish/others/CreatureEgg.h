#pragma once

#include "engine/contract/animals/ICreatureEgg.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
class RigidBody;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class ICreature;

// An egg on the floor of a tank. It slowly turns the creature in it.
class CreatureEgg : public platform::Component, public virtual ICreatureEgg {
public:
    float radius = 2; // cm

    void SetContent(ICreature& creature) override;
    ICreature* Content() const override { return creature_.Get(); }

    platform::SceneObject& sceneObject() const override { return Owner(); }
    void PlaceInCurrentTank() override;
    void Clear() override;
    void Pause(bool pause) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<CreatureEgg>& f);

private:
    platform::RigidBody& Body() const;
    // The visible part of the egg. It has a layer for drawing; Body, which the player taps, has one for physics.
    platform::MeshRenderer& Shell() const;

    platform::Ref<ICreature> creature_;
    platform::Vector3 offset_;                   // the creature's centre in its local space
    bool contentWait_ = true;                    // leaves a new creature where it is for one frame
    platform::Ref<platform::Material> material_; // destroyed with the egg, as is mesh_
    platform::Ref<platform::Mesh> mesh_;
};

} // namespace Shoalcore
