/*
 * Builds the mesh of a fish once, without simulation, and places motionless copies of it in the
 * world. The constructor makes the body through a skeleton of a single bone, merges all fins into
 * one mesh and, if wanted, generates the skin textures. Put and PutClay then create scene objects
 * that share these meshes, so one StillFish can be placed many times.
 */
#include "support/engine/StillFish.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/fish/textures/FishTextureGenerator.h"
#include "engine/maths/SeededRandom.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace tests {

using namespace platform;
using namespace Shoalcore;

namespace {

// A skeleton of one bone, to which the whole mesh is attached.
struct Stiff : N_FishSkinnerBase, N_FishRagdollBase {
    // Keeps a reference to the config, which must therefore outlive this object.
    explicit Stiff(const FishMeshBuilderConfig& config) : config(config) {}
    BoneWeight GetBoneWeight(Vector3, BoneHint, const BodyEnhancementData*, float) const override {
        // Full weight on the first bone, wherever the point lies, so the body can't bend.
        return {{}, {1, 0, 0, 0}};
    }
    float modelScale() const override { return config.modelScale; }
    Vector3 modelOffset() const override { return config.modelOffset; }
    void AddBindPoses(Mesh&, float, Vector3) const override {}
    bool BoneIdxHasToBeMirrored(int) const override { return false; }

    const FishMeshBuilderConfig& config;
};

// Collects fins into one mesh. Call Add for each fin, then Finish once, as it moves the positions
// out.
class FinSheet {
public:
    void Add(const FinMesh& fin, const FinData& data, const FinGrid& grid) {
        // Taken before this fin's points are added. It shifts the fin's own indices, which start
        // at 0, to their place in the shared list.
        const int first = static_cast<int>(positions_.size());
        const size_t rays = static_cast<size_t>(grid.rays), steps = static_cast<size_t>(grid.steps);
        for (size_t ray = 0; ray < rays; ++ray)
            for (size_t step = 0; step < steps; ++step) {
                const RootFishFinVerletParticle& root = fin.roots[ray];
                // The particles leave out the root, so a ray has steps - 1 of them. With 4 steps,
                // ray 2 at step 1 reads particle 2 * 3 + 0 = 6.
                Vector3 at = step == 0 ? root.position : fin.particles[ray * (steps - 1) + step - 1].position;
                if (data.isPectoralFin()) { // pectoral fins are swept back, as in slow swimming
                    const Vector3 away = at - root.position;
                    const Vector3 way{0.87f, away.Normalized().y - 0.1f, root.position.z < 0 ? -0.5f : 0.5f};
                    at = root.position + way * away.Length();
                }
                // Each point is stored twice, once for each side of the fin, to match the UVs and
                // triangle indices that come with it.
                positions_.insert(positions_.end(), 2, at);
            }
        uvs_.insert(uvs_.end(), fin.uvs.begin(), fin.uvs.end());
        for (size_t i = 0; i < fin.triangles.size(); i += 3) { // keep one of the two sides: the material draws both
            // Triangles 0, 2, 4 and so on are kept: indices 0 to 2 are copied, 3 to 5 skipped.
            if ((i / 3) % 2 == 1) continue;
            for (size_t k = 0; k < 3; ++k) triangles_.push_back(first + fin.triangles[i + k]);
        }
    }
    Ref<Mesh> Finish() {
        // A fish without fins gives an empty reference, which Put skips.
        if (triangles_.empty()) return {};
        const Ref<Mesh> mesh = New<Mesh>();
        mesh->SetPositions(std::move(positions_));
        mesh->SetUvs(0, uvs_);
        mesh->SetTriangles(triangles_);
        mesh->RecalculateNormals();
        mesh->RecalculateTangents();
        return mesh;
    }

private:
    std::vector<Vector3> positions_;
    std::vector<Vector2> uvs_;
    std::vector<int> triangles_;
};

SceneObject& Show(const char* name, const Ref<Mesh>& mesh, const Ref<Material>& material, SceneObject* parent) {
    SceneObject& object = Create(name, &parent->Transform());
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({material});
    return object;
}

} // namespace

StillFish::StillFish(FishData& species, float sizeInCm, int seed, bool painted) {
    // Used when the content has no config named "Default". It is static, so the reference below
    // stays valid.
    static const FishGeneratorConfig usual;
    const FishGeneratorConfig* authored = World::Now().Content().Find<FishGeneratorConfig>("Default");
    const FishGeneratorConfig& config = authored ? *authored : usual;
    // Must come before the constructor and config below, which read the species.
    species.PrepareAfterLoad();
    const FishConstructor constructor(species);
    FishMeshBuilderConfig build(species, constructor, config, sizeInCm);
    Stiff bone(build);
    Body = FishMeshBuilder(species, constructor, bone, build).GetMesh(bone);
    // The centre is measured from 50: a value of 60 at a model scale of 0.1 gives an offset of 1
    // along x, and 50 gives none.
    middle_ = Vector3(species.bodyRotateCenterX - 50, 0, 0) * build.modelScale;

    std::vector<float> columns;
    for (const float x : build.columnDefinitions)
        for (const float t : species.bezierSide.GetTOfIntersectionsX(x)) columns.push_back(t);
    // The curve may cross a column more than once, so the values are not collected in rising
    // order.
    std::sort(columns.begin(), columns.end());
    FinSheet fins;
    for (const FinData* fin : species.combinedFinData()) {
        const FinGrid grid = fin->GridFor(config, sizeInCm);
        fins.Add(fin->FillMeshData(grid, constructor, bone, fin->finType, false, columns), *fin, grid);
        // A paired fin is added a second time as its right-hand, mirrored partner; others are done
        // after one pass.
        if (!fin->isPairedFin()) continue;
        const FinType right = fin->isPectoralFin() ? FinType::PectoralFinR : FinType::PelvicFinR;
        fins.Add(fin->FillMeshData(grid, constructor, bone, right, true, columns), *fin, grid);
    }
    Fins = fins.Finish();
    // Body and Fins are complete here, which is enough for PutClay.
    if (!painted) return;
    SeededRandom random(seed);
    const auto textures = FishTextureGenerator::GetTextures(species, config, constructor, random, seed);
    Skin = {textures.color, textures.normal, textures.reflection};
}

SceneObject& StillFish::Put(Vector3 position, Quaternion rotation) const {
    SceneObject& fish = Create("Fish");
    const auto add = [&](const char* path, const Ref<Mesh>& mesh) {
        if (!mesh) return;
        // Work on a copy, or the textures of this fish would end up in the loaded material that
        // others share.
        const Ref<Material> material = New<Material>(*World::Now().Content().Load<Material>(path));
        material->Set("_MainTex", Ref<Texture>(Skin.colorTexture));
        material->Set("_BumpMap", Ref<Texture>(Skin.bumpTexture));
        material->Set("_ReflectionMap", Ref<Texture>(Skin.reflectionTexture));
        // Moves the mesh within its parent, so that the fish turns about its own centre rather
        // than the mesh origin.
        Show("Skin", mesh, material, &fish).Transform().SetLocalPosition(middle_);
    };
    add("materials/fishMaterial", Body);
    add("materials/fishMaterialFin", Fins);
    fish.Transform().SetPosition(position);
    fish.Transform().SetRotation(rotation);
    return fish;
}

// Shows the body alone in plain grey, without fins or textures, so it also suits a fish that was
// not painted.
SceneObject& StillFish::PutClay(Vector3 position, Quaternion rotation) const {
    SceneObject& fish = Create("Clay");
    const Ref<Material> clay = New<Material>(Shader::Find("Lit"));
    clay->Set("_Color", Color(0.75f, 0.75f, 0.75f));
    Show("Body", Body, clay, &fish).Transform().SetLocalPosition(middle_);
    fish.Transform().SetPosition(position);
    fish.Transform().SetRotation(rotation);
    return fish;
}

} // namespace tests
