#include "engine/base/CreatureThumbnails.h"

#include "engine/base/EngineObjects.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/base/ThumbnailStudio.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float ThumbFishSizeCm = 10;

// The bounds of the rotated creature in the plane of the picture.
struct Frame {
    Vector2 Low{INFINITY, INFINITY}, High{-INFINITY, -INFINITY};

    Frame(const std::vector<Vector3>& vertices, Quaternion rotation) {
        for (const Vector3& vertex : vertices) {
            const Vector2 at = (rotation * vertex).XY();
            Low = Min(Low, at);
            High = Max(High, at);
        }
        if (vertices.empty()) Low = {-1, -1}, High = {1, 1};
    }
    Vector2 Size() const { return High - Low; }
    Vector2 Center() const { return (Low + High) / 2; }
};

Ref<Texture2D> Shoot(Transform& placed, Quaternion rotation, Vector3 place, float extent,
                     const ThumbGeneratorConfig& settings) {
    placed.SetLocalRotation(rotation);
    placed.SetPosition(place);

    const TemporaryTexture target({.Width = settings.thumbSize,
                                   .Height = settings.thumbSize,
                                   .DepthBits = 16,
                                   .Format = settings.renderThumbFormat,
                                   .Samples = 8});
    ThumbnailStudio::Get().Render({.Target = *target,
                                   .Layer = settings.thumbLayer,
                                   .Size = extent,
                                   .Distance = extent * 2,
                                   .Near = extent,
                                   .Far = extent * 3});
    return RenderTextureToRAM(*target, settings.thumbFormat);
}

} // namespace

std::vector<Vector3> VerticesOf(const Renderer& renderer, const Transform& frame) {
    std::vector<Vector3> vertices;
    const auto* skinned = dynamic_cast<const SkinnedRenderer*>(&renderer);
    const Ref<Mesh> posed = skinned ? New<Mesh>() : nullptr;
    if (posed) skinned->Bake(*posed);
    const Transform& at = renderer.Transform();
    if (const Mesh* mesh = posed ? posed.Get() : renderer.Drawn())
        for (const Vector3 vertex : mesh->Positions())
            vertices.push_back(
                frame.PointToLocal(posed ? at.Position() + at.Rotation() * vertex : at.PointToWorld(vertex)));
    if (posed) DestroyNow(posed.Get());
    return vertices;
}

Ref<Texture2D> ComputeCreatureThumbnail(FishData& fishData, const FishGeneratorConfig* config,
                                        const ThumbnailLook& look) {
    ShcManager* manager = Single<ShcManager>();
    ICreature* creature = manager ? manager->CreateCreature(&fishData, 0, ThumbFishSizeCm) : nullptr;
    if (!creature) return nullptr;
    const Quaternion rotation = fishData.useTopTextureProjection() ? FromEuler(-30, -45, 30)
                                : look.largeSize > 0               ? FromEuler(0, -24, 8)
                                                                   : FromEuler(0, -45, 20);
    return ComputeCreatureThumbnail(*creature, rotation, config, look);
}

Ref<Texture2D> ComputeCreatureThumbnail(ICreature& creature, Quaternion rotation, const FishGeneratorConfig* config,
                                        const ThumbnailLook& look) {
    const Ref<SceneObject> object = &creature.sceneObject();
    struct End {
        const Ref<SceneObject>& Object;
        ~End() { DestroyEngineObject(Object); }
    } end{object};
    const ShcManager* manager = Single<ShcManager>();
    if (!manager) return nullptr;
    ThumbGeneratorConfig settings = (config ? *config : manager->fishGeneratorConfig()).thumbGeneratorConfig;
    if (look.largeSize > 0) settings.thumbSize = look.largeSize;

    if (look.recolorData) creature.Recolor(*look.recolorData);
    auto* fish = dynamic_cast<IFish*>(&creature);
    if (fish && !look.stickers.empty()) fish->EnableCustomization(look.stickers);
    creature.SetThumbnailPose(settings.thumbLayer);

    const ThumbnailParts parts = creature.ThumbnailParts();
    const Frame frame(parts.vertices, rotation);
    const Vector2 size = frame.Size(), center = frame.Center();
    float extent = std::max(size.x, size.y);
    Vector3 place(-center.x, -center.y, 0);
    if (fish) { // a little below the middle, which leaves room for the name
        place.y = -center.y + (-size.x / 8 + center.y) / 2;
        extent = std::max(size.x, size.y + std::fabs(center.y - size.x / 8));
    }
    return Shoot(*parts.placed, rotation, place, extent, settings);
}

Ref<Texture2D> ComputeAnimalThumbnail(SceneObject& animal, Renderer& skin, Quaternion rotation,
                                      const ThumbnailLook& look) {
    const Ref<SceneObject> object = &animal;
    const ShcManager* manager = Single<ShcManager>();
    Ref<Texture2D> picture;
    if (manager) {
        ThumbGeneratorConfig settings = manager->fishGeneratorConfig().thumbGeneratorConfig;
        if (look.largeSize > 0) settings.thumbSize = look.largeSize;
        skin.Owner().SetLayer(settings.thumbLayer);
        const Frame frame(VerticesOf(skin, animal.Transform()), rotation);
        const Vector2 size = frame.Size(), center = frame.Center();
        picture = Shoot(animal.Transform(), rotation, {-center.x, -center.y, 0}, std::max(size.x, size.y), settings);
    }
    DestroyEngineObject(object);
    return picture;
}

void ComputeLivePreviewFishThumbnail(float renderSize, Vector2 center, RenderTexture& target) {
    ThumbnailStudio::Get().Render({.Target = target,
                                   .Layer = EngineLayers::Now().thumbLayer,
                                   .Center = center,
                                   .Size = renderSize,
                                   .Distance = renderSize,
                                   .Near = 0.1f,
                                   .Far = renderSize * 2});
}

} // namespace Shoalcore
