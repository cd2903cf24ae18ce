#include "engine/animals/AnimalSkin.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "platform/drawing/Compressed.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

void AnimalSkin::Build(SceneObject& animal, const AnimalAddrData& assets, const Material& look) {
    const RecipeMesh& body = *assets.body;
    for (const MeshBone& bone : body.Bones) {
        Transform& parent = bone.Parent < 0 ? animal.Transform() : *bones_[static_cast<size_t>(bone.Parent)];
        Transform& made = Create(bone.Name, &parent).Transform();
        made.SetLocalPosition(bone.Position);
        made.SetLocalRotation(bone.Rotation);
        made.SetLocalScale(One);
        bones_.emplace_back(&made);
    }
    material_ = New<Material>(look);
    material_->Set("_MainTex", Ref<Texture>(assets.colorTex.Get()));
    material_->Set("_BumpMap", Compressible(assets.normalTex.Get(), Packing::Normals));
    material_->Set("_ReflectionMap", Ref<Texture>(assets.reflectionTex.Get()));
    SceneObject& skin = Create("Skin", &animal.Transform());
    skin.SetLayer(EngineLayers::Now().fishGfxLayer);
    renderer_ = &skin.Add<SkinnedRenderer>();
    renderer_->SetMesh(body.Drawn);
    renderer_->SetBones(bones_);
    renderer_->SetRootBone(bones_.front());
    renderer_->SetMaterials({material_});
    colors = AnimalColors(material_);
}

void AnimalSkin::End() {
    colors.Reset();
    DestroyEngineObject(material_.Get());
}

void AnimalColors::Customize(Ref<RenderTexture> texture) {
    Reset();
    if (!texture || !material_) return;
    ownColors_ = material_->Get<Ref<Texture>>("_MainTex");
    material_->Set("_MainTex", Ref<Texture>(texture));
}

void AnimalColors::Reset() {
    if (!ownColors_ || !material_) return;
    const Ref<Texture> shown = material_->Get<Ref<Texture>>("_MainTex");
    material_->Set("_MainTex", std::exchange(ownColors_, nullptr));
    DestroyEngineObject(shown.Get());
}

} // namespace Shoalcore
