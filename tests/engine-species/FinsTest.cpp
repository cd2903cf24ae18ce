/*
 * Builds fin meshes for small test species and checks them against the outlines and grids they
 * come from. A species first gets its fins, is then prepared, and only after that serves to make
 * the constructor, the mesh configuration and the bone, which FillMeshData() takes together with a
 * grid. The fixture supplies the world and a generator configuration shared by both tests.
 */
#include "engine/base/FishGeneratorConfig.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/species/FishData.h"
#include "platform/scene/World.h"
#include "support/engine/OneBone.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using namespace platform;

class FinsTest : public testing::Test {
protected:
    // Leaves a single, default level of detail, so GridFor() has the same one to choose from at
    // every size.
    FinsTest() { config.lodData.emplace_back(); }

    World world{{.Seed = 1, .ContentFolder = ""}};
    FishGeneratorConfig config;
};

TEST_F(FinsTest, HaveWhatTheirAnimatorCountsOn) {
    for (const std::shared_ptr<FishData>& species : {SlimFish(), PlainFish(), TallFish()}) {
        AddSoftFins(*species);
        species->PrepareAfterLoad();
        const FishConstructor constructor(*species);
        for (const float size : {1.0f, 4.0f, 30.0f, 100.0f}) {
            const FishMeshBuilderConfig build(*species, constructor, config, size);
            const tests::OneBone bone(build);
            std::vector<float> columns;
            for (const float x : build.columnDefinitions)
                for (const float t : species->bezierSide.GetTOfIntersectionsX(x)) columns.push_back(t);
            // One x can meet the outline at several t, and these are appended column by column, so
            // they aren't in order before this.
            std::sort(columns.begin(), columns.end());

            for (FinData* fin : species->combinedFinData()) {
                SCOPED_TRACE(species->Name + " " + EnumName(fin->finType) + " " + std::to_string(size));
                const FinGrid grid = fin->GridFor(config, size);
                const FinMesh mesh = fin->FillMeshData(grid, constructor, bone, fin->finType, false, columns);
                const size_t rays = static_cast<size_t>(grid.rays), steps = static_cast<size_t>(grid.steps);
                // With 5 rays and 4 steps: 40 uvs, 144 triangle indices, 5 roots, 15 particles and
                // 27 bones. The bones are as many as the particles plus the pairs of neighbours in
                // adjacent rays, 15 + 12.
                EXPECT_EQ(mesh.uvs.size(), 2 * rays * steps);
                EXPECT_EQ(mesh.uvsCustomize.size(), mesh.uvs.size());
                EXPECT_EQ(mesh.triangles.size(), 12 * (rays - 1) * (steps - 1));
                EXPECT_EQ(mesh.roots.size(), rays);
                EXPECT_EQ(mesh.particles.size(), rays * (steps - 1));
                EXPECT_EQ(mesh.bones.size(), (2 * rays - 1) * (steps - 1));
                EXPECT_EQ(mesh.gapCloseInfos.size() % 2, 0u);

                for (const ActiveFishFinVerletParticle& particle : mesh.particles)
                    ASSERT_TRUE(std::isfinite(particle.position.SqrLength()));
                // The expected tips below lie in the plane z = 0, which doesn't suit fins at the
                // sides.
                if (fin->isPectoralFin()) continue;
                // Particles are stored ray by ray, steps - 1 of them for each. With 4 steps, the
                // tip of ray 2 is at 2 * 3 + 2 = 8.
                const auto tipOf = [&](size_t ray) { return mesh.particles[ray * (steps - 1) + steps - 2].position; };
                const auto expected = [&](float t) {
                    // The offset belongs to the outline's coordinates, so it is added before y is
                    // flipped and the scale applied.
                    const Vector3 point = Vector3(fin->bezier.GetBezierPointAtPosition(t)) + build.modelOffset;
                    return Vector3(point.x, -point.y, 0) * build.modelScale;
                };
                // The tip is on the fin's outline, or slightly beyond it where the outline bulges.
                EXPECT_LT(Distance(tipOf(0), expected(fin->tOfFirstSpine)), size * 0.05f);
                EXPECT_LT(Distance(tipOf(rays - 1), expected(fin->tOfLastSpine)), size * 0.05f);
            }
        }
    }
}

TEST_F(FinsTest, PairedFinsMirrorEachOther) {
    const std::shared_ptr<FishData> species = PlainFish();
    FinData& fin = AddSoftFin(*species, FinType::PectoralFinL);
    species->PrepareAfterLoad();
    const FishConstructor constructor(*species);
    const FishMeshBuilderConfig build(*species, constructor, config, 10);
    const tests::OneBone bone(build);
    const FinGrid grid = fin.GridFor(config, 10);
    const FinMesh left = fin.FillMeshData(grid, constructor, bone, FinType::PectoralFinL, false, {});
    // The same fin data makes both sides; just the type and the mirror flag differ.
    const FinMesh right = fin.FillMeshData(grid, constructor, bone, FinType::PectoralFinR, true, {});
    // Both meshes must list their particles in the same order, since they are compared index by
    // index, and exactly.
    for (size_t i = 0; i < left.particles.size(); ++i)
        EXPECT_EQ(left.particles[i].position * Vector3(1, 1, -1), right.particles[i].position);
    // Mirrored, the direction in which the left fin folds is that in which the right one spreads.
    for (size_t i = 0; i < left.roots.size(); ++i)
        EXPECT_LT(Distance(left.roots[i].downDirection * Vector3(1, 1, -1), right.roots[i].upDirection), 1e-5f);
}

} // namespace
} // namespace Shoalcore
