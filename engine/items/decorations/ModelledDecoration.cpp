/*
 * Loads the meshes, textures and hulls of a decoration, shows the mesh that fits its size and
 * computes the roots of the carpet that belongs to its kind. Create has to set the record before
 * OnCreated, which starts the load from it; LoadEnded then builds the rest. Loading and Resize
 * share ShowSize, which brings mesh, scale, mass and ground in line with the size. ShowSize reads
 * the asset through load_, so that is kept until DestroyComponents.
 */
#include "engine/items/decorations/ModelledDecoration.h"

#include "engine/base/FarShapes.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/maths/MyRandom.h"
#include "platform/content/Content.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

using namespace platform;

namespace Shoalcore {

ModelledDecoration& ModelledDecoration::Create(const DecoModelledData& record, float size,
                                               const ScatteredPersistData* scattered) {
    return platform::Create("ModDecoration").Add<ModelledDecoration>([&](ModelledDecoration& made) {
        made.record_ = &record;
        // Keeps the part before the first '&': "rock&2" becomes "rock". Without an '&', find
        // returns npos and the whole name stays.
        made.SetIdentifier(record.Name.substr(0, record.Name.find('&')));
        made.KeepSize(size);
        if (scattered) made.scattered_ = *scattered;
        made.Describe(record, record.canBeOvergrownByAlgae, record.canBeOvergrownByScattered);
    });
}

void ModelledDecoration::OnCreated() {
    load_ = record_->decoModelledDataAddressable.Load(
        [this](DecoModelledDataAddressable* asset) { LoadOrFail([&] { LoadEnded(asset); }); });
}

void ModelledDecoration::LoadEnded(const DecoModelledDataAddressable* asset) {
    if (Destroyed()) return; // destroyed earlier in this frame
    if (!asset) return FailLoading(load_.Error());
    const RecipeMesh* const hulls = asset->colliderMg.Get();
    if (asset->meshData.empty() || !hulls) return FailLoading(record_->Name + " has no meshes");
    // In habitats and outside of tanks, any size is allowed.
    if (aquarium() && aquarium()->Kind() != AquariumKind::Habitat)
        KeepSize(Clamp(size(), record_->minSizeCm, record_->maxSizeCm));

    // ShowSize below dereferences the renderer and the rigid body, so the objects must exist by
    // then.
    CreateObjects(true);
    const bool cutout = record_->cutout;
    const Material* const usual =
        World::Now().Content().Load<Material>(cutout ? "materials/decoLeafMaterial" : "materials/decoMaterial");
    if (!usual) return FailLoading("its material is missing");
    // A copy for this decoration alone: what is written into it here, and later by moss and
    // sickness, would otherwise show on everything that uses the loaded material.
    const Ref<Material> look = New<Material>(*usual);
    look->Set("_MainTex", Ref<Texture>(asset->mainTexture.Get()));
    if (asset->normalTexture.Get()) look->Set("_BumpMap", Ref<Texture>(asset->normalTexture.Get()));
    const RecipeMesh* const first = asset->meshData.front().mesh.Get();
    look->SetKeyword("SOLID", first && first->Drawn && first->Drawn->UvSize(0) == 0); // no UVs: projects the texture
    look->Set("_SeeThrough", record_->seeThrough);
    look->SetKeyword("REFLECTING", record_->reflection > 0);
    look->Set("_Reflection", record_->reflection);
    look->SetPass("Always", false);
    // Must precede ShowSize, which writes _Tile into the materials that are shown.
    ShowMaterials({look});
    ShowSize();
    SetHulls(hulls->Hulls);
    InitScattered(scattered_ ? &*scattered_ : nullptr);
    scattered_.reset();
    RefreshSpecialScatteredData();
    // Reflections are only drawn anew for a decoration that comes later: a tank that is still loading draws them when
    // everything is there.
    const Ref<IAquarium> tank = record_->reflection > 0 ? aquarium() : nullptr;
    // Asked before FinishLoading, as this decoration may be the last for which the tank is
    // waiting; asked afterwards, it could pass for a late one.
    const bool comesLater = tank && tank->FinishedLoading();
    FinishLoading();
    if (comesLater && tank) tank->RefreshReflectionProbes();
}

void ModelledDecoration::ShowSize() {
    const std::vector<ModelledDecorationDataMesh>& meshes = load_.Get()->meshData;
    // Takes the first mesh whose limit is above the size. The search stops before the last mesh,
    // which serves what is left over, whatever its own limit. With limits of 10 and 20 and a third
    // mesh, size 10 gets the second and size 25 the third. The list mustn't be empty, which
    // LoadEnded has checked.
    const auto fitting = std::find_if(meshes.begin(), meshes.end() - 1, [&](const ModelledDecorationDataMesh& one) {
        return one.usedUntilSizeCm > size();
    });
    if (const RecipeMesh* const shape = fitting->mesh.Get()) ShowMesh(shape->Drawn, false);
    if (record_->pictureSize > 0)
        for (const Ref<Material>& look : materials()) look->Set("_Tile", record_->pictureSize * size());
    Transform().SetLocalScale(One * size());
    FarShapes::Begin(*meshRenderer(), mesh(), {.Scale = size()});
    // The mass grows with the cube of the size: twice the size weighs eight times as much.
    myRigidBody()->SetMass(size() * size() * size() * record_->massMuliplier);
    GroundChanged();
}

void ModelledDecoration::Resize(float size) {
    size = Clamp(size, record_->minSizeCm, record_->maxSizeCm);
    if (!isLoaded() || NearlyEqual(size, this->size())) return;
    KeepSize(size);
    ShowSize();
    SetPosition(Position());
    RefreshSpecialScatteredData();
    RemoveAllScatteredSpheres();
}

void ModelledDecoration::RefreshSpecialScatteredData() {
    if (!record_->scatteredData || !mesh()) return;
    const float range = record_->maxSizeCm - record_->minSizeCm;
    // A kind with a single size has a range of 0 and gets 0 here instead of a division by it. In
    // habitats the size may lie outside the limits, so the result can be below 0 or above 1;
    // AddScattered clamps it.
    const float relative = range > 0 ? (size() - record_->minSizeCm) / range : 0;
    SetSpecialData(
        std::make_shared<ScatteredSpecialData>(AddScattered(*mesh(), *record_->scatteredData, relative, size())));
}

ScatteredSpecialData AddScattered(const Mesh& mesh, const ScatteredData& kind, float relativeSize, float size) {
    ScatteredSpecialData special;
    special.scatteredData = &kind;
    special.seed = 1;
    const std::vector<Color>& colors = mesh.Colors();
    if (colors.empty()) return special;
    const std::vector<Vector3>&positions = mesh.Positions(), &normals = mesh.Normals();
    const float share = Clamp01(relativeSize), rootSize = Lerp(kind.minSize, kind.maxSize, share);
    const float density = Lerp(kind.MinDensityAtSize(rootSize), kind.MaxDensityAtSize(rootSize), share);
    // The fixed seed gives the same roots for the same input. Both passes below draw from this one
    // sequence, so an added or reordered draw changes the roots that follow.
    MyRandom random(0);
    struct Grown {
        std::array<size_t, 3> Corners;
        int Count;
    };
    std::vector<Grown> grown;
    const std::span<const int> triangles = mesh.Triangles();
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const std::array<size_t, 3> c{static_cast<size_t>(triangles[i]), static_cast<size_t>(triangles[i + 1]),
                                      static_cast<size_t>(triangles[i + 2])};
        // One corner with little red is enough to keep the whole triangle bare.
        if (std::ranges::any_of(c, [&](size_t corner) { return colors[corner].r < 0.1f; })) continue;
        const Vector3 across = (positions[c[1]] - positions[c[0]]) * size,
                      up = (positions[c[2]] - positions[c[0]]) * size;
        const float area = Max(0.5f * Cross(across, up).Length(), 1e-4f);
        const float expected = Min(density * area, 10 * area);
        int count = FloorToInt(expected);
        // The fraction becomes a chance: an expected 2.3 gives 2 roots, and a third in about 30 of
        // 100 cases. Plain rounding down would leave small triangles bare at any density.
        if (random.NextFloat() < expected - static_cast<float>(count)) ++count;
        if (count > 0) grown.push_back({c, count});
    }
    for (const Grown& one : grown)
        for (int i = 0; i < one.Count; ++i) {
            float u = random.NextFloat();
            float v = random.NextFloat();
            // Folds points beyond the far edge back into the triangle: 0.8 and 0.6 become 0.2 and
            // 0.4. This keeps the roots evenly spread.
            if (u + v > 1) u = 1 - u, v = 1 - v;
            const auto mixed = [&](const auto& values) {
                const auto a = values[one.Corners[0]];
                return a + (values[one.Corners[1]] - a) * u + (values[one.Corners[2]] - a) * v;
            };
            const float factor = static_cast<float>(random.Next(90, 110)) * 0.01f;
            // Roots are placed at the decoration's real size, though the mesh has length 1.
            special.roots.push_back({mixed(positions) * size, mixed(normals).Normalized(),
                                     rootSize * factor * mixed(colors).r, random.seed()});
        }
    return special;
}

void ModelledDecoration::DestroyComponents() {
    MeshDecoration::DestroyComponents();
    load_ = {};
}

} // namespace Shoalcore
