#include "engine/plants/Plant.h"

#include "engine/plants/PlantTextures.h"
#include "platform/scene/SceneObject.h"

namespace QVPlantEditor {

using namespace platform;

void Plant::Generate(const PlantDefinition&, int, float size, const PlantTextures* plantTextures) {
    mesh_ = New<Mesh>();
    const float width = size * 0.04f;
    mesh_->SetPositions(
        {{-width, 0, 0}, {width, 0, 0}, {-width, size * 0.6f, 0}, {width, size * 0.6f, 0}, {0, size, 0}});
    mesh_->SetUvs(0, {{0, 0}, {1, 0}, {0, 0.6f}, {1, 0.6f}, {0.5f, 1}});
    mesh_->SetTriangles({0, 2, 1, 1, 2, 3, 2, 4, 3, 0, 1, 2, 1, 3, 2, 2, 3, 4});
    mesh_->RecalculateNormals();
    material_ = New<Material>(Shader::Find("Lit"));
    if (plantTextures) material_->Set("_MainTex", Ref<Texture>(plantTextures->mainTexture.Get()));
    SceneObject& gfx = Create("Gfx", &Transform());
    MeshRenderer& renderer = gfx.Add<MeshRenderer>();
    renderer.SetMesh(mesh_);
    renderer.SetMaterials({material_});
    renderer_ = &renderer;
}

void Plant::PlaceRoots(float, float) {}
void Plant::ResetRoots() {}
void Plant::ResetShape() {}
void Plant::Freeze(bool) {}
void Plant::EnableColliders(bool) {}
bool Plant::PlacedOnTerrainOnly() const { return false; }
void Plant::ApplyFlow(const Shoalcore::IAquarium&) {}
void Plant::SetSelected(bool) {}
void Plant::SetMossTexture(Ref<Texture>) {}
void Plant::SetGrowth(float growth) { growth_ = growth; }
void Plant::SetSick(float sick) { sick_ = sick; }
void Plant::SetMoss(float moss) { moss_ = moss; }
SceneObject* Plant::GfxSceneObject() const { return renderer_ ? &renderer_->Owner() : nullptr; }

void Plant::OnDestroyed() {
    Destroy(mesh_);
    Destroy(material_);
}

} // namespace QVPlantEditor
