#include "engine/scene/effects/ShadowGenerator.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/IHabitat.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Material.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float AboveTank = 0.001f; // the camera over the water's box

Ref<RenderTexture> DepthMap(int width, int height) {
    const Ref<RenderTexture> map = New<RenderTexture>(width, height, 24, TargetFormat::Depth);
    map->SetWrap(WrapMode::Clamp);
    return map;
}

} // namespace

void ShadowGenerator::UpdateShadowData(IAquarium& tank) {
    ClearShadowData();
    const EngineLayers& layers = EngineLayers::Now();
    camera_ = &Create("ShadowCamera", &Transform()).Add<Camera>([](Camera& made) {
        made.SetEnabled(false);
        made.SetOrthographic(true);
        made.SetBackground(Black);
        made.SetPassName("ShadowHeight");
        made.SetNear(AboveTank);
    });
    camera_->Transform().SetEuler({90, 0, 0});
    camera_->SetCullingMask(MaskOf(layers.fishGfxLayer) | MaskOf(layers.decoGfxLayer));

    const bool habitat = tank.Kind() == AquariumKind::Habitat;
    const Vector3 size = tank.bounds().Size();
    const auto side = [&](float length) { return habitat ? Min(maxShadowMapSize_, 2048) : length > 50 ? 2048 : 1024; };
    items_ = DepthMap(side(size.x), side(size.z));
    heightMap_ = DepthMap(side(size.x), side(size.z));
    around_ = New<RenderTexture>(512, habitat ? 512 : 256, 0, TargetFormat::Rgba16F);
    around_->SetWrap(WrapMode::Clamp);
    copy_ = New<Material>(Shader::Find("ShadowCopy"));
    copy_->Set("_MainTex", Ref<Texture>(items_));
    mean_ = New<Material>(Shader::Find("ShadowAround"));
    Globals::Set("_ShadowHeight", Ref<Texture>(heightMap_));
    Globals::Set("_ShadowAround", Ref<Texture>(around_));
    Globals::Set("_SmoothShadowOffset", habitat ? 0.2f : 0.1f);
    Globals::Set("_ShadowPower", tank.IsJellyAquarium() ? 0.3f : habitat ? 0.86f : 0.93f);
    area_ = {};
}

void ShadowGenerator::Place(const Box& area) {
    if (area == area_) return;
    area_ = area;
    itemsAreElsewhere_ = true;
    const Vector3 top = area.Center + Vector3(0, area.Extents.y + AboveTank, 0);
    camera_->Transform().SetPosition(top);
    camera_->SetHalfHeight(area.Extents.z);
    camera_->SetAspect(area.Extents.x / Max(area.Extents.z, 0.001f));
    camera_->SetFar(2 * area.Extents.y);
    Globals::Set("_BorderMinShadow", Vector4(area.Min(), 0));
    Globals::Set("_BorderSizeShadow", Vector4(area.Size(), 0));
}

void ShadowGenerator::DrawItems() {
    camera_->SetCullingMask(MaskOf(EngineLayers::Now().decoGfxLayer));
    camera_->SetClear(ClearMode::Color);
    camera_->SetTarget(items_);
    camera_->Render();
    itemsDirty_ = itemsAreElsewhere_ = false;
    sinceItems_ = 0;
}

void ShadowGenerator::DrawAround(const Box& area, bool habitat) {
    const Vector3 size = area.Size();
    const float near = habitat ? 8.0f : 1.0f, far = habitat ? 40.0f : 5.0f; // cm: boulders, or pebbles
    mean_->Set("_Reach", Vector4(near / size.x, near / size.z, far / size.x, far / size.z));
    Blit(*items_, *around_, mean_.Get());
}

bool ShadowGenerator::RenderShadow(IAquarium* tank, bool itemsMayWait) {
    if (!tank || !showShadows_ || !camera_) return false;
    Box area = tank->GetShadowAreaBounds();
    if (const IHabitat* habitat = dynamic_cast<IHabitat*>(tank)) {
        // It stays until the view leaves it, or shadows would crawl while the diver turns.
        const Vector3 low = area_.Min(), high = area_.Max();
        const bool holds = area_.Extents.x > 0 && area_.Contains(area.Min()) && area_.Contains(area.Max()) &&
                           area.Extents.x * 2 > area_.Extents.x;
        if (holds)
            area = Box::FromMinMax(low, high);
        else
            area.Extents = area.Extents * Vector3(1.25f, 1, 1.25f);
        Globals::Set("_ShadowRange", habitat->shadowRange());
    }
    Place(area);
    const bool wanted = itemsDirty_ || ++sinceItems_ >= FramesBetweenItems;
    const bool drawsItems = itemsAreElsewhere_ || (wanted && !itemsMayWait);
    if (drawsItems) {
        DrawItems();
        DrawAround(area, tank->Kind() == AquariumKind::Habitat);
    }
    {
        const TargetScope scope(*heightMap_, Matrix4(), White);
        FillTarget(*copy_, 0);
    }
    camera_->SetCullingMask(MaskOf(EngineLayers::Now().fishGfxLayer));
    camera_->SetClear(ClearMode::Nothing);
    camera_->SetTarget(heightMap_);
    camera_->SetMost(MostCreatures);
    camera_->Render();
    camera_->SetMost(-1);
    return drawsItems;
}

void ShadowGenerator::ClearShadowData() {
    Globals::Set("_ShadowHeight", Ref<Texture>());
    Globals::Set("_ShadowAround", Ref<Texture>());
    if (camera_) DestroyEngineObject(&camera_->Owner());
    for (const Ref<RenderTexture>& map : {items_, heightMap_, around_}) DestroyEngineObject(map.Get());
    for (const Ref<Material>& material : {copy_, mean_}) DestroyEngineObject(material.Get());
    camera_ = nullptr;
}

} // namespace Shoalcore
