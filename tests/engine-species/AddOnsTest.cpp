#include "engine/RegisterTypes.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/N_FishRagdollBase.h"
#include "engine/contract/N_FishSkinnerBase.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

#include <map>

namespace Shoalcore {
namespace {

using namespace platform;

struct OneBone : N_FishSkinnerBase, N_FishRagdollBase {
    explicit OneBone(const FishMeshBuilderConfig& config) : config(config) {}
    BoneWeight GetBoneWeight(Vector3, BoneHint, const BodyEnhancementData*, float) const override {
        return {{}, {1, 0, 0, 0}};
    }
    float modelScale() const override { return config.modelScale; }
    Vector3 modelOffset() const override { return config.modelOffset; }
    void AddBindPoses(Mesh&, float, Vector3) const override {}
    bool BoneIdxHasToBeMirrored(int) const override { return false; }

    const FishMeshBuilderConfig& config;
};

class AddOnsTest : public testing::Test {
protected:
    AddOnsTest() {
        RegisterEngineTypes(world.Files());
        for (FishData* species : world.Files().All<FishData>()) all.push_back(HoldSpecies(*species));
        for (const std::shared_ptr<FishData>& species : {SlimFish(), TallFish(), PlainFish()}) {
            AddGills(*species, 2);
            AddTeeth(*species);
            all.push_back(species);
        }
        all.push_back(FlatFish());
    }

    Ref<Mesh> Build(FishData& species, float sizeInCm) {
        species.PrepareAfterLoad();
        const FishConstructor constructor(species);
        const FishGeneratorConfig& config = *world.Files().Find<FishGeneratorConfig>("Default");
        const FishMeshBuilderConfig build(species, constructor, config, sizeInCm);
        OneBone bone(build);
        return FishMeshBuilder(species, constructor, bone, build).GetMesh(bone);
    }

    World world{{.Seed = 1, .ContentFolder = CONTENT_FOLDER}};
    std::vector<std::shared_ptr<FishData>> all;
};

TEST_F(AddOnsTest, EachEdgeOfAHoleHasAFaceOnBothSides) {
    for (const std::shared_ptr<FishData>& species : all)
        for (const float size : {1.0f, 12.0f, 200.0f}) {
            const Ref<Mesh> mesh = Build(*species, size);
            std::map<std::pair<int, int>, int> faces;
            const std::span<const int> triangles = mesh->Triangles();
            for (size_t i = 0; i < triangles.size(); ++i) {
                const int a = triangles[i], b = triangles[i % 3 == 2 ? i - 2 : i + 1];
                if (a != b) ++faces[std::minmax(a, b)];
            }
            for (BodyEnhancementData* part :
                 std::initializer_list<BodyEnhancementData*>{&species->mouth(), &species->gills(), &species->eyeData}) {
                if (!part->seam()) continue;
                const std::vector<int>& hole = part->seam()->indices();
                ASSERT_GT(hole.size(), 3u) << species->Name;
                for (size_t i = 0; i < hole.size(); ++i) {
                    const int a = hole[i], b = hole[(i + 1) % hole.size()];
                    // In the middle of the body the other half goes on.
                    if (mesh->Positions()[static_cast<size_t>(a)].z == 0 &&
                        mesh->Positions()[static_cast<size_t>(b)].z == 0)
                        continue;
                    EXPECT_EQ(faces[std::minmax(a, b)], 2)
                        << species->Name << " " << size << " cm, at x " << mesh->Positions()[static_cast<size_t>(a)].x;
                }
            }
        }
}

TEST_F(AddOnsTest, FacesLookTheWayTheirNormalsDo) {
    for (const std::shared_ptr<FishData>& species : all) {
        const Ref<Mesh> mesh = Build(*species, 20);
        const std::span<const int> triangles = mesh->Triangles();
        float all = 0, turned = 0;
        for (size_t i = 0; i < triangles.size(); i += 3) {
            const auto at = [&](size_t k) { return static_cast<size_t>(triangles[i + k]); };
            const std::vector<Vector3>&p = mesh->Positions(), &n = mesh->Normals();
            const Vector3 face = Cross(p[at(1)] - p[at(0)], p[at(2)] - p[at(0)]);
            const Vector3 normal = n[at(0)] + n[at(1)] + n[at(2)];
            ASSERT_TRUE(std::isfinite(face.SqrLength() + normal.SqrLength())) << species->Name;
            all += face.Length();
            if (Dot(face, normal) < -0.5f * face.Length() * normal.Length()) turned += face.Length();
        }
        EXPECT_LT(turned, all * 0.01f) << species->Name;
    }
}

TEST_F(AddOnsTest, FlapsStayInPlaceAtTheirEnds) {
    const std::shared_ptr<FishData> species = PlainFish();
    AddGills(*species, 1);
    const Ref<Mesh> mesh = Build(*species, 20);
    const int shape = mesh->FindBlendShape("Gill");
    ASSERT_GE(shape, 0);
    const std::vector<Vector3>& offsets = mesh->BlendShapes()[static_cast<size_t>(shape)].Frames[0].Positions;
    float furthest = 0;
    for (const Vector3 offset : offsets) furthest = Max(furthest, offset.Length());
    EXPECT_GT(furthest, 0.1f);
    for (const int border : species->gills().seam()->indices())
        EXPECT_EQ(offsets[static_cast<size_t>(border)], Vector3());
}

} // namespace
} // namespace Shoalcore
