#include "engine/items/scattered/ScatteredSurface.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/IAquarium.h"
#include "engine/items/AquariumItem.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/CarpetCrowd.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {

ScatteredSurface& ScatteredSurface::Create(IAquarium* aquarium, const ScatteredData& kind, CarpetMesh mesh,
                                           const Settings& settings) {
    SceneObject& object = platform::Create("AlgaeSurface");
    const EngineLayers& layers = EngineLayers::Now();
    object.SetLayer(layers.selectableDecoPhyLayer);
    ScatteredSurface& surface = object.Add<ScatteredSurface>([&](ScatteredSurface& made) {
        made.kind_ = &kind;
        made.settings_ = settings;
        made.carpet_ = std::move(mesh);
    });
    const PhysicsMaterial* const material = ItemSurface("decoColliderMaterial");
    for (const Sphere& sphere : surface.carpet_.Colliders) {
        SphereCollider& collider = object.Add<SphereCollider>([&](SphereCollider& made) {
            made.SetCenter(sphere.Center);
            made.SetRadius(sphere.Radius);
        });
        collider.SetMaterial(material);
    }
    surface.crowd_ = &CarpetCrowd::Of(aquarium, kind, settings.onGravel);
    SceneObject& gfx = platform::Create("Gfx", &object.Transform());
    gfx.SetLayer(layers.decoGfxLayer);
    surface.renderer_ = &gfx.Add<MeshRenderer>();
    surface.renderer_->SetMaterials({surface.crowd_->material()});
    surface.DrawAlone();
    surface.crowd_->Join(surface);
    return surface;
}

void ScatteredSurface::DrawAlone() {
    if (mesh_) return;
    mesh_ = New<Mesh>();
    carpet_.WriteTo(*mesh_);
    renderer_->SetMesh(mesh_);
}

void ScatteredSurface::SetDrawnByCrowd(bool drawn) {
    renderer_->SetEnabled(!drawn && !hidden_);
    if (!drawn) return DrawAlone();
    Destroy(mesh_.Get());
    mesh_ = nullptr;
}

void ScatteredSurface::HideGfx(bool hide) {
    if (hide == hidden_) return;
    hidden_ = hide;
    // Whoever takes a picture in this frame must not see it any more.
    if (mesh_) renderer_->SetEnabled(!hide);
    if (crowd_) crowd_->Changed();
}

void ScatteredSurface::ApplyRelativeFlow(float relativeFlow) {
    if (crowd_) crowd_->ApplyRelativeFlow(relativeFlow);
}

void ScatteredSurface::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                                 float powerB) {
    if (crowd_) crowd_->ApplyOverrideMossSettings(mossA, powerA, mossB, powerB);
}

void ScatteredSurface::OnFrame() {
    if (frames_ < FramesAlone && ++frames_ == FramesAlone && crowd_) crowd_->Changed();
}

void ScatteredSurface::OnDestroyed() {
    if (crowd_) crowd_->Leave(*this);
    Destroy(mesh_.Get());
}

} // namespace Shoalcore
