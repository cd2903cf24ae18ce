/*
 * Sets up the lamp's visible housing and its collider. CreateMainLamp hands over the tank, which
 * OnCreated needs to build the shape; Show then creates the renderer and the material on first
 * use. The setters for light, reflection and side all change this first material, and do nothing
 * as long as there is none.
 */
#include "engine/items/lamps/Lamp.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/lamps/LampMesh.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {

void LampItem::Show(Ref<Mesh> mesh) {
    if (!meshRenderer()) {
        CreateObjects(false);
        meshRenderer()->SetUsesProbes(false);
        const Material* const usual = World::Now().Content().Load<Material>("materials/lampMaterial");
        // A copy, so that this lamp's colour and reflection don't change the loaded material,
        // which others may share.
        ShowMaterials({usual ? New<Material>(*usual) : New<Material>(Shader::Find("Lamp"))});
        SetReflection(false);
    }
    ShowMesh(mesh, true);
}

void LampItem::SetLight(Color color) {
    if (!materials().empty()) materials().front()->Set("_LightColor", color);
}

void LampItem::SetReflection(bool night) {
    ShcManager* const manager = Single<ShcManager>();
    if (!manager || materials().empty()) return;
    materials().front()->Set("_ReflectionMap",
                             night ? manager->defaultReflectionNight() : manager->defaultReflection());
}

void LampItem::SetSide(bool aboveWater) {
    if (!materials().empty()) materials().front()->SetQueue(aboveWater ? 3010 : 2000);
}

Lamp& Lamp::CreateMainLamp(IAquarium& aquarium) {
    return platform::Create("Lamp", &aquarium.sceneObject().Transform()).Add<Lamp>([&](Lamp& made) {
        made.SetAquarium(&aquarium);
    });
}

void Lamp::OnCreated() {
    const LampShape lamp = MakeMainLamp(*aquarium());
    Show(lamp.Shape);
    Owner().SetLayer(EngineLayers::Now().borderPhyLayer);
    BoxCollider& body = Owner().Add<BoxCollider>([&](BoxCollider& made) {
        made.SetCenter(lamp.Collider.Center);
        made.SetSize(lamp.Collider.Size());
    });
    AddCollider(body, ItemSurface("decoColliderMaterial"));
    // MakeMainLamp makes the collider 2 wider and deeper than the lamp's shining area, so taking 1
    // off each side gives back that area. The height stays as it is.
    const Vector3 low = lamp.Collider.Min() + Vector3(1, 0, 1), high = lamp.Collider.Max() - Vector3(1, 0, 1);
    // With these values, shaders show the lamp through the water.
    Globals::Set("_LampMin", Vector4(low, 1));
    Globals::Set("_LampMax", Vector4(high, 1));
    FinishLoading();
}

} // namespace Shoalcore
