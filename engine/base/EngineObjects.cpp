#include "engine/base/EngineObjects.h"

#include "platform/content/Content.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/ReflectionProbe.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Surroundings.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

struct SkyProbe {
    explicit SkyProbe(World&) {}
    Ref<ReflectionProbe> Probe;
};

ReflectionProbe& FindSkyProbe() {
    Ref<ReflectionProbe>& probe = World::Now().Service<SkyProbe>().Probe;
    if (!probe) {
        SceneObject& object = Create("SkyboxReflection");
        object.KeepAcrossScenes();
        probe = &object.Add<ReflectionProbe>([](ReflectionProbe& made) {
            made.SetBoxSize({}); // no object lies in an empty box, so none uses this probe by itself
            made.SetCullingMask(0);
            made.SetResolution(128);
            made.SetImportance(10);
        });
    }
    return *probe;
}

} // namespace

void DestroyEngineObject(Object* object) {
    if (!object || object->Destroyed()) return;
    if (auto* component = dynamic_cast<Component*>(object)) {
        const bool part = dynamic_cast<Collider*>(object) || dynamic_cast<RigidBody*>(object) ||
                          dynamic_cast<Joint*>(object) || dynamic_cast<Renderer*>(object);
        if (!part) component->Owner().SetActive(false);
    }
    Destroy(object);
}

void CollectGarbage() { World::Now().Content().UnloadUnused(); }

Ref<Texture2D> RenderTextureToRAM(const RenderTexture& texture, TextureFormat format) {
    return ReadBack(texture, format);
}

void RefreshSkybox() {
    FindSkyProbe().Render();
    Surroundings::RefreshSky();
}

} // namespace Shoalcore
