#include "engine/contract/items/IItemMaker.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <map>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr Vector3 Sizes[] = {{15, 15, 15}, {30, 20, 20}, {60, 40, 40}, {200, 60, 70}};

Gravel& Lay(tests::WaterBox& tank, int seed) {
    const auto kind = [](const char* name) { return World::Now().Content().Find<GravelData>(name); };
    Gravel& gravel =
        Gravel::Create(tank, {.gravelDataA = kind("SandWarm"), .gravelDataB = kind("GravelBrown"), .seed = seed}, {});
    tank.SetGravel(&gravel);
    return gravel;
}

// Returns the ends of edges at which the surface has a hole, or neighbouring triangles face different ways.
std::vector<Vector3> Holes(const GravelShape& shape) {
    std::map<std::array<int, 3>, int> same; // vertices at one place
    std::vector<int> place;
    std::vector<Vector3> places;
    for (const Vector3 at : shape.Positions) {
        const std::array<int, 3> key{RoundToInt(at.x * 100), RoundToInt(at.y * 100), RoundToInt(at.z * 100)};
        const auto [found, fresh] = same.try_emplace(key, static_cast<int>(places.size()));
        if (fresh) places.push_back(at);
        place.push_back(found->second);
    }
    std::map<std::pair<int, int>, int> edges; // uses in one direction minus those in the other
    for (const std::vector<int>* triangles : {&shape.Triangles, &shape.Underside})
        for (size_t i = 0; i + 2 < triangles->size(); i += 3)
            for (size_t side = 0; side < 3; ++side) {
                const int a = place[static_cast<size_t>((*triangles)[i + side])];
                const int b = place[static_cast<size_t>((*triangles)[i + (side + 1) % 3])];
                if (a != b) edges[{Min(a, b), Max(a, b)}] += a < b ? 1 : -1;
            }
    std::vector<Vector3> holes;
    for (const auto& [edge, uses] : edges)
        if (uses != 0)
            for (const int end : {edge.first, edge.second}) holes.push_back(places[static_cast<size_t>(end)]);
    return holes;
}

// Returns six times the enclosed volume. It is positive if the triangles face outwards.
float VolumeOf(const GravelShape& shape) {
    float volume = 0;
    for (const std::vector<int>* triangles : {&shape.Triangles, &shape.Underside})
        for (size_t i = 0; i + 2 < triangles->size(); i += 3) {
            const auto corner = [&](size_t n) {
                return shape.Positions[static_cast<size_t>((*triangles)[i + n])] - shape.Bounds.Center;
            };
            volume += Dot(Cross(corner(0), corner(1)), corner(2));
        }
    return volume;
}

TEST(FloorTest, StaysWithinTheTank) {
    for (const Vector3 size : Sizes)
        for (int seed = 0; seed < 1000; ++seed) {
            GravelGrid grid(size, verticesPerUnit);
            MakePointsRandomKT7(grid, seed, size / 2, false, LowestGravel);
            float lowest = 1e9f, highest = 0;
            for (const PointDefinition& point : grid.points)
                lowest = Min(lowest, point.height), highest = Max(highest, point.height);
            ASSERT_GE(lowest, LowestGravel) << seed;
            ASSERT_LE(highest, LowestGravel + size.y / 2) << seed;
        }
}

TEST(FloorTest, IsClosedAndFacesOutwards) {
    for (const Vector3 tank : Sizes)
        for (const GravelFloor::Kinds kind : {GravelFloor::Rect, GravelFloor::Round}) {
            const Vector3 size(tank.x, tank.y, kind == GravelFloor::Round ? tank.x : tank.z);
            GravelGrid grid(size, verticesPerUnit);
            const Vector4 offsets = MakePointsRandomKT7(grid, 3, size / 2, kind == GravelFloor::Round, LowestGravel);
            const GravelShape shape(grid, {kind, {{}, size / 2}, size.x / 2}, {0.1f, 0.1f}, offsets);
            // Two gaps are allowed: the underside is a plane that lacks the vertices of the walls, and at a round rim
            // the surfaces are slightly apart.
            for (const Vector3 at : Holes(shape))
                EXPECT_TRUE(at.y == shape.Bounds.Min().y ||
                            (kind == GravelFloor::Round && Vector2(at.x, at.z).Length() > size.x / 2 - 0.1f))
                    << size.x << ": " << at.x << " " << at.y << " " << at.z;
            EXPECT_GT(VolumeOf(shape), 0);
        }
}

TEST(FloorTest, AnswersAsItCollidesAndAsItIsDrawn) {
    tests::EngineStage stage({.Tank = false});
    for (const Vector3 size : Sizes) {
        Gravel& gravel = Lay(tests::WaterBox::Create(size), 5);
        stage.Run(3);
        ASSERT_TRUE(gravel.isLoaded());
        Random chance(1);
        for (int i = 0; i < 200; ++i) {
            const float x = chance.Float(-0.49f, 0.49f) * size.x, z = chance.Float(-0.49f, 0.49f) * size.z;
            const std::optional<RayHit> hit = gravel.TerrainCollider()->Raycast({{x, size.y, z}, -AxisY}, 1000);
            ASSERT_TRUE(hit);
            EXPECT_NEAR(hit->Point.y, gravel.GetHeightAtPosition(x, z), 0.25f);
        }
        for (size_t i = 0; i < gravel.grid().points.size(); ++i) {
            const Vector3 at = gravel.mesh()->Positions()[i];
            EXPECT_NEAR(at.y, gravel.GetHeightAtPosition(at.x, at.z), 0.05f);
        }
    }
}

TEST(FloorTest, ItsColorsCanBeShiftedAndRestored) {
    tests::EngineStage stage({.Tank = false});
    Gravel& gravel = Lay(tests::WaterBox::Create({30, 20, 20}), 5);
    gravel.SetRecoloringHue(1, 0.5f); // also before it has loaded
    stage.Run(3);
    const auto shown = [&](const char* name) { return gravel.materials().front()->Get<Ref<Texture>>(name); };
    const Ref<Texture> warm = shown("_MainTex0"), blue = shown("_MainTex1");
    gravel.SetRecoloringSaturation(0, 0.2f);
    gravel.SetRecoloringHue(1, 0);
    EXPECT_NE(shown("_MainTex0"), warm);
    EXPECT_NE(shown("_MainTex1"), nullptr);
    EXPECT_EQ(blue, nullptr) << "the recoloured copy is freed";
    gravel.SetRecoloringSaturation(0, 0);
    EXPECT_EQ(shown("_MainTex0"), warm);
}

TEST(FloorTest, ARoundOneCarriesCarpetsUpToItsRim) {
    tests::EngineStage stage({.Tank = false});
    tests::WaterBox& tank = tests::WaterBox::Create({30, 30, 30});
    tank.TankKind = AquariumKind::Round;
    Gravel& gravel = Lay(tank, 5);
    stage.Run(3);
    const ScatteredData& kind = *GetScatteredData("Hairgrass");
    const auto rootsAfter = [&](float x, float z) {
        gravel.AddScatteredSpheres({{x, 14, z}, -AxisY}, 3, kind.MaxDensityAtSize(2), kind, 2);
        gravel.RefreshScatteredSurfaces();
        const auto counts = gravel.placedRootsCounts();
        return counts.empty() ? 0 : counts.begin()->second;
    };
    EXPECT_EQ(rootsAfter(13.9f, 13.9f), 0) << "in the corner of its box";
    const int atRim = rootsAfter(12, 0);
    EXPECT_GT(atRim, 5);
    EXPECT_GT(rootsAfter(0, 0), atRim);
}

TEST(FloorTest, ItsKindsMayChangeWhileItLoads) {
    tests::EngineStage stage({.Tank = false});
    Gravel& gravel = Lay(tests::WaterBox::Create(), 5);
    const auto change = [&](const char* a, const char* b) {
        Content& files = World::Now().Content();
        gravel.SetGravelData(files.Find<GravelData>(a), files.Find<GravelData>(b));
    };
    change("SandReef", "SoilDark"); // before there is any mesh
    stage.Run(10);
    ASSERT_TRUE(gravel.isLoaded());
    const size_t vertices = gravel.mesh()->Positions().size();
    for (const char* kind : {"SoilDark", "SandWarm", "GravelBrown"}) {
        change(kind, "SandReef");
        change("SandWarm", kind);
        for (int i = 0; i < 4; ++i) {
            EXPECT_TRUE(gravel.TerrainCollider()) << kind;
            stage.Run();
        }
        EXPECT_EQ(gravel.mesh()->Positions().size(), vertices);
    }
}

TEST(FloorTest, KeepsItsFormerKindsWhenNewOnesFail) {
    tests::EngineStage stage({.Tank = false});
    Gravel& gravel = Lay(tests::WaterBox::Create(), 5);
    stage.Run(3);
    const size_t before = gravel.mesh()->Positions().size();
    const tests::RecordingLog log;
    GravelData unknown;
    gravel.SetGravelData(&unknown, nullptr);
    stage.Run(3);
    EXPECT_TRUE(gravel.isLoaded());
    EXPECT_EQ(gravel.mesh()->Positions().size(), before);
}

TEST(FloorTest, AlgaeChangeNothingButItsColours) {
    tests::EngineStage stage({.Tank = false});
    Gravel& gravel = Lay(tests::WaterBox::Create(), 5);
    stage.Run(3);
    const MossData* const moss = World::Now().Content().Find<MossData>("MossA");
    const GravelGrid before = gravel.grid();
    const auto reds = [&] {
        float sum = 0;
        for (const Color color : gravel.mesh()->Colors()) sum += color.r;
        return sum;
    };
    const float clean = reds();
    gravel.ApplyOverrideMossSettings(moss, 0.8f, nullptr, 1);
    EXPECT_GT(reds(), clean + 100);
    for (size_t i = 0; i < before.points.size(); ++i) {
        const PointDefinition& now = gravel.grid().points[i];
        ASSERT_EQ(now.height, before.points[i].height);
        ASSERT_EQ(now.texStrength, before.points[i].texStrength);
        ASSERT_EQ(now.mossStrengthB, 0) << "a missing kind has no power";
    }
    gravel.ApplyOverrideMossSettings(moss, 0, nullptr, 0);
    EXPECT_FLOAT_EQ(reds(), clean);
}

TEST(FloorTest, StrokesShapeItWithinLimits) {
    tests::EngineStage stage({.Tank = false});
    Gravel& gravel = Lay(tests::WaterBox::Create(), 5);
    stage.Run(3);
    const Ray middle{{0, 15, 0}, -AxisY};
    const auto height = [&] { return gravel.GetHeightAtPosition(0, 0) + 20; };
    const auto steepest = [&] {
        float most = 0;
        const GravelGrid& grid = gravel.grid();
        for (int row = 0; row < grid.pointHeight; ++row)
            for (int column = 1; column < grid.pointWidth; ++column)
                most = Max(most, std::fabs(grid.At(column, row).height - grid.At(column - 1, row).height));
        return most;
    };
    gravel.SetEditBrush(1, 0);
    EXPECT_EQ(gravel.EditRadius(), 2);
    EXPECT_EQ(gravel.EditPower(), 0.1f);
    gravel.SetEditBrush(8, 1);
    const float before = height();
    gravel.ChangeHeightAtHit({{0, 15, 0}, AxisY}, 2);
    EXPECT_EQ(height(), before) << "a ray that misses";
    gravel.ChangeHeightAtHit(middle, 1);
    EXPECT_GT(height(), before + 0.5f);
    EXPECT_NEAR(gravel.TerrainCollider()->Raycast(middle)->Point.y + 20, height(), 0.1f);
    for (int i = 0; i < 60; ++i) gravel.ChangeHeightAtHit(middle, 5);
    EXPECT_LE(height(), 20.5f);
    EXPECT_LE(steepest(), 1.26f);
    const float hill = height();
    for (int i = 0; i < 30; ++i) gravel.SmoothAtHit(middle);
    EXPECT_LT(height(), hill - 1);
    for (int i = 0; i < 60; ++i) gravel.ChangeHeightAtHit(middle, -5);
    EXPECT_FLOAT_EQ(height(), LowestGravel);

    Content& files = World::Now().Content();
    const auto share = [&] { return gravel.grid().Nearest({0.5f, 0.5f}).texStrength; };
    for (int i = 0; i < 4; ++i) gravel.ChangeGravelTypeAtHit(middle, *files.Find<GravelData>("GravelBrown"));
    EXPECT_EQ(share(), 0);
    for (int i = 0; i < 4; ++i) gravel.ChangeGravelTypeAtHit(middle, *files.Find<GravelData>("SandWarm"));
    EXPECT_EQ(share(), 1);
    for (int i = 0; i < 4; ++i) gravel.ChangeMossPowerAtHit(middle, 1);
    EXPECT_GT(gravel.grid().Nearest({0.5f, 0.5f}).mossStrengthA, 0.9f);
    EXPECT_EQ(gravel.grid().At(0, 0).mossStrengthA, 0);
}

} // namespace

} // namespace Shoalcore
