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

// A ball that lies on the floor of a tank. The creature in it stands still and turns slowly.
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
    platform::MeshRenderer& Shell() const; // on a layer of its own: the player touches the body

    platform::Ref<ICreature> creature_;
    platform::Vector3 offset_;                   // of its middle, in its own frame
    bool contentWait_ = true;                    // in the next frame it stays where it is
    platform::Ref<platform::Material> material_; // its own, likewise:
    platform::Ref<platform::Mesh> mesh_;
};

} // namespace Shoalcore
