#include "engine/items/wall/Background3D.h"

#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/items/ScatteredFill.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/maths/MyRandom.h"
#include "engine/tank/kinds/RectAquariumGlass.h"
#include "platform/content/Content.h"
#include "platform/maths/Exact.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {
namespace {

constexpr CarpetHostRules WallRules{.erasesFacing = false, .growsInsideHulls = true};

} // namespace

Background3D::Background3D() : CarpetHost(*this, WallRules) {}

Background3D& Background3D::Create(IAquarium& aquarium, const Background3DData& record, int32_t seed,
                                   const ScatteredPersistData* scattered, LoadTicket ticket) {
    return platform::Create("Background3D", &aquarium.sceneObject().Transform())
        .Add<Background3D>([&](Background3D& made) {
            made.SetAquarium(&aquarium);
            made.record_ = &record;
            made.seed_ = seed;
            made.AddLoadFinishedData(std::move(ticket), {}, {}, nullptr);
            made.InitScattered(scattered);
        });
}

void Background3D::OnCreated() {
    load_ = record_->background3DDataAddressable.Load(
        [this](Background3DDataAddressable* pictures) { LoadOrFail([&] { LoadEnded(pictures); }); });
}

void Background3D::LoadEnded(const Background3DDataAddressable* pictures) {
    if (Destroyed()) return; // destroyed earlier in this frame
    if (!pictures) return FailLoading(load_.Error());
    shape_ = std::make_unique<WallShape>(*record_, *pictures, seed_, aquarium()->bounds());
    CreateObjects(false);
    Transform().SetPose({}, {});
    gfxSceneObject()->Transform().SetPose({}, {});
    const Ref<Mesh> mesh = New<Mesh>();
    if (shape_->Positions.size() > 65536) mesh->SetIndices(IndexFormat::Bits32);
    mesh->SetPositions(shape_->Positions);
    mesh->SetNormals(shape_->Normals);
    mesh->SetUvs(0, std::span<const Vector4>(shape_->Uvs));
    mesh->SetColors(shape_->Colors);
    mesh->SetTriangles(shape_->Triangles);
    ShowMesh(mesh, true);

    const Ref<Material> look = New<Material>(Shader::Find("RockWall"));
    const std::pair<const char*, Texture2D*> textures[] = {{"_MainTex0", pictures->baseTextureA.Get()},
                                                           {"_BumpMap0", pictures->normalTextureA.Get()},
                                                           {"_MainTex1", pictures->baseTextureB.Get()},
                                                           {"_BumpMap1", pictures->normalTextureB.Get()},
                                                           {"_MainTex2", pictures->algaeTexture.Get()}};
    for (const auto& [name, texture] : textures) look->Set(name, Ref<Texture>(texture));
    look->Set("_MainTex2Scale", pictures->uvCntPerCmAlgea / pictures->uvCntPerCmTexA);
    look->SetPass("Always", false);
    ShowMaterials({look});
    if (auto* const panes = dynamic_cast<RectAquariumGlass*>(aquarium()->glass()))
        panes->SetMirrorHelperMeshAndMaterial(mesh, look);
    SetHulls(shape_->Hulls);
    FinishLoading();
    ApplyMossSettings();
    MarkMirrors();
}

void Background3D::SetGfxBackground(IConnectorBackground3D* twin) {
    gfxBackground3D_ = twin;
    ApplyMossSettings();
}

void Background3D::Disconnect() {
    IConnectorBackground3D* const twin = std::exchange(gfxBackground3D_, nullptr);
    if (twin && twin->shcBackground() == this) twin->SetConnected(nullptr);
}

void Background3D::DestroyComponents() {
    auto* const panes = aquarium() ? dynamic_cast<RectAquariumGlass*>(aquarium()->glass()) : nullptr;
    if (panes && !World::Now().HasQuit()) panes->SetMirrorHelperMeshAndMaterial(nullptr, nullptr);
    DestroyScatteredSurfaces();
    load_ = {};
}

void Background3D::ApplyMossSettings() {
    if (materials().empty() || !gfxBackground3D_) return;
    const std::optional<std::string> id = gfxBackground3D_->CoveringId();
    const MossData* const moss = id ? World::Now().Content().Find<MossData>(*id) : nullptr;
    if (moss) ApplyOverrideMossSettings(moss, gfxBackground3D_->CoveringAmount(), nullptr, 0);
}

void Background3D::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) {
    if (materials().empty() || !gfxBackground3D_) return;
    Material& look = *materials().front();
    const auto cover = [&](const char* picture, const char* power, const MossData* moss, float amount) {
        if (moss) look.Set(picture, Ref<Texture>(moss->texture.Get())); // without moss, the old texture stays
        look.Set(power, moss ? amount : 0.0f);
    };
    cover("_MossTex", "_MossPower", mossA, powerA);
    cover("_MossTex2", "_MossPower2", mossB, powerB);
}

std::optional<CarpetHost::BrushHit> Background3D::CastBrush(const Ray& ray) const {
    std::optional<RayHit> nearest;
    for (const Collider* collider : colliders())
        if (const std::optional<RayHit> hit = collider->Raycast(ray, 10000);
            hit && (!nearest || hit->Distance < nearest->Distance))
            nearest = hit;
    if (!nearest) return {};
    // The colliders lie in front of the visible surface, so return the point on the surface behind the hit.
    return BrushHit{{nearest->Point.x, nearest->Point.y, shape_->GetPreciseZPos(nearest->Point)}, nearest->Normal};
}

std::unique_ptr<CarpetGround> Background3D::MakeGround() const {
    if (!shape_) return nullptr;
    return std::make_unique<CarpetGround>(shape_->Positions, shape_->Normals, shape_->Triangles);
}

void Background3D::AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) {
    if (patch.scatteredData.empty()) return;
    const Box tank = aquarium()->bounds();
    const Vector2 size = tank.Size().XY(), radius = patch.relativeRadius * size;
    const int count = Min(100, CeilToInt(radius.x * radius.y / 4)); // as many discs of radius 2 as cover it
    const float across = mirrorX ? 1 - patch.relativeCenter.x : patch.relativeCenter.x;
    const Vector2 middle = tank.Min().XY() + size * Vector2(across, patch.relativeCenter.y);
    const float share = Clamp01(patch.scatteredDensity);
    for (int i = 0; i < count; ++i) {
        const int choice = random.Next(0, static_cast<int>(patch.scatteredData.size()));
        const ScatteredData& kind = *patch.scatteredData[static_cast<size_t>(choice)];
        const double angle = static_cast<double>(static_cast<float>(random.Next()) * 2 * Pi);
        const float away = random.NextFloat();
        const Vector2 at =
            middle + radius * Vector2(static_cast<float>(Sin(angle)), static_cast<float>(Cos(angle))) * away;
        if (!tank.Contains({at.x, at.y, tank.Center.z})) continue;
        AddScatteredSpheres({{at.x, at.y, tank.Min().z * away}, AxisZ}, 2,
                            LerpUnclamped(kind.minDensity, kind.maxDensity, share), kind,
                            LerpUnclamped(kind.minSize, kind.maxSize, patch.scatteredSize));
    }
}

} // namespace Shoalcore
