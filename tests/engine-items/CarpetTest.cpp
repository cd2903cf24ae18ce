#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IScatteredSurface.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/decorations/MeshDecoration.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/CarpetDetail.h"
#include "engine/items/scattered/CarpetGrowth.h"
#include "engine/items/scattered/CarpetMesh.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "engine/items/wall/Background3D.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "support/core/Mutations.h"
#include "support/engine/EngineStage.h"
#include "support/engine/KnownShapes.h"
#include "support/engine/SceneStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <bit>
#include <limits>
#include <map>

namespace Shoalcore {

using namespace platform;

namespace {

// A tank with sand, a stone in its middle and a rock wall.
class CarpetTest : public testing::Test {
protected:
    CarpetTest() : stage_({.ItemMaker = false}, [](SceneObject& root) { root.Add<DecorationLibrary>(); }) {
        IItemMaker& maker = *Single<IItemMaker>();
        const GravelData* const sand = World::Now().Content().Find<GravelData>("SandWarm");
        gravel_ = maker.CreateGravel(*stage_.Tank, {.gravelDataA = sand, .seed = 4}, loads_.Begin());
        stage_.Tank->SetGravel(gravel_);
        stone_ = Stone(nullptr);
        wall_ = maker.CreateBackground3D(*stage_.Tank, {.identifier = "RockWall", .seed = 2}, loads_.Begin());
        Load();
    }
    IDecoration* Stone(const ScatteredPersistData* saved) {
        return Single<IItemMaker>()->CreateDecoration({.identifier = "Stones2PackA",
                                                       .size = 14,
                                                       .position = Vector3(0, 2, 0),
                                                       .rotation = Quaternion(),
                                                       .aquarium = stage_.Tank,
                                                       .scattered = saved},
                                                      loads_.Begin());
    }
    void Load() {
        for (int i = 0; i < 300 && loads_.Count() > 0; ++i) stage_.Run();
    }
    static int Roots(const IScatteredHost& host) {
        int all = 0;
        for (const auto& [kind, count] : host.placedRootsCounts()) all += count;
        return all;
    }
    // Returns the number of vertices of all carpets that a near camera sees.
    static int Drawn() {
        size_t all = 0;
        for (const MeshRenderer* thing : World::Now().FindAll<MeshRenderer>()) {
            const Ref<Material> look = thing->FirstMaterial();
            const bool fromAfar = thing->SeenFrom() && thing->SeenFrom()->Further;
            if (thing->IsOn() && !fromAfar && look && look->Shader()->Name().starts_with("Carpet"))
                all += thing->Mesh()->Positions().size();
        }
        return static_cast<int>(all);
    }
    static Vector3 HitOf(const IAquariumItem& item, const Ray& ray) {
        RayHit nearest;
        nearest.Distance = 1000;
        for (const Collider* part : item.colliders())
            if (const std::optional<RayHit> hit = part->Raycast(ray); hit && hit->Distance < nearest.Distance)
                nearest = *hit;
        return nearest.Point;
    }
    static void Dab(IScatteredHost& host, const Ray& ray, float radius = 3, const char* kind = "JavaMoss") {
        const ScatteredData& data = *GetScatteredData(kind);
        host.AddScatteredSpheres(ray, radius, data.maxDensity, data, data.minSize);
        host.RefreshScatteredSurfaces();
    }

    tests::EngineStage stage_;
    PendingLoads loads_;
    IGravel* gravel_ = nullptr;
    IDecoration* stone_ = nullptr;
    IBackground3D* wall_ = nullptr;
};

const Ray FromAbove{{0, 18, 0}, -AxisY}, FromFront{{5, 6, -18}, AxisZ};

TEST_F(CarpetTest, TheBrushPaintsAndErasesOnAllHosts) {
    const struct {
        IAquariumItem* Item;
        IScatteredHost* Host;
        Ray From;
    } hosts[] = {{gravel_, gravel_, {{20, 18, -10}, -AxisY}}, {stone_, stone_, FromAbove}, {wall_, wall_, FromFront}};
    for (const auto& [item, host, from] : hosts) {
        Dab(*host, from);
        const int once = Roots(*host);
        EXPECT_GT(once, 5) << item->sceneObject().Name();
        Dab(*host, from);
        EXPECT_NEAR(Roots(*host), once, once * 0.35f) << "again at the same place";
        EXPECT_EQ(host->scatteredSpheres().size(), 1u);
        const Vector3 hit = HitOf(*item, from);
        for (int i = 0; i < 10; ++i) host->RemoveScatteredSpheres(from, hit, 8, *GetScatteredData("JavaMoss"));
        host->RefreshScatteredSurfaces();
        EXPECT_EQ(Roots(*host), 0);
        EXPECT_TRUE(host->scatteredSpheres().empty());
    }
    const struct {
        const char* Name;
        IScatteredHost* Host;
        Ray Behind, Inside, OverTheEdge;
    } sides[] = {{"sand", gravel_, {{20, -30, -10}, AxisY}, {{20, 18, -10}, -AxisY}, {{30, 18, -10}, -AxisY}},
                 {"wall", wall_, {{5, 6, 40}, -AxisZ}, FromFront, {{30, 6, -18}, AxisZ}}};
    for (const auto& [name, side, behind, inside, overTheEdge] : sides) {
        const auto rootsOf = [&, host = side](const Ray& ray) {
            host->RemoveAllScatteredSpheres();
            Dab(*host, ray, 6);
            return Roots(*host);
        };
        EXPECT_EQ(rootsOf(behind), 0) << name;
        const int all = rootsOf(inside), some = rootsOf(overTheEdge);
        EXPECT_GT(some, 0) << name;
        EXPECT_LT(some, all * 0.8f) << name;
    }
}

TEST_F(CarpetTest, StayTheSameOnAHostThatMovesAndIsSaved) {
    Dab(*stone_, FromAbove);
    const int roots = Roots(*stone_);
    const ScatteredPersistData saved = stone_->scatteredSpheres();
    stone_->SetValidPositionAndRotation({8, 6, 3}, FromEuler(40, 70, 10));
    stone_->RefreshScatteredSurfaces();
    EXPECT_NEAR(Roots(*stone_), roots, roots * 0.02f); // rounding decides about roots that barely find room
    EXPECT_EQ(stone_->scatteredSpheres(), saved);

    DestroyNow(&stone_->sceneObject());
    stone_ = Stone(&saved);
    Load();
    stone_->RefreshScatteredSurfaces();
    EXPECT_EQ(Roots(*stone_), roots);
    EXPECT_EQ(stone_->scatteredSpheres(), saved);
}

// A damaged file, or too little memory to read it, must not cost the player what he has planted.
TEST_F(CarpetTest, StayInTheSaveWhileTheirPlantsCantBeLoaded) {
    auto& moss = const_cast<ScatteredData&>(*GetScatteredData("JavaMoss"));
    const auto sound = moss.meshes;
    for (IScatteredHost* const host : {static_cast<IScatteredHost*>(gravel_), static_cast<IScatteredHost*>(wall_)}) {
        Dab(*host, host == gravel_ ? Ray{{20, 18, -10}, -AxisY} : FromFront);
        const int roots = Roots(*host);
        host->DestroyScatteredSurfaces();
        moss.meshes.assign(1, Asset<Mesh>("nothing"));
        {
            const tests::RecordingLog log;
            host->ComputeScatteredSurfaces();
        }
        moss.meshes = sound;
        EXPECT_FALSE(host->scatteredSpheres().empty());
        host->RefreshScatteredSurfaces();
        EXPECT_EQ(Roots(*host), roots);
    }
}

// A stroke of the brush regrows only the carpets that it touches. The result must equal that of growing all carpets at
// once, even where stones of one carpet are in the way of another.
TEST_F(CarpetTest, StrokeByStrokeGrowsTheSameAsAllAtOnce) {
    const auto look = [&] {
        std::map<std::string, std::pair<int, int>> carpets;
        for (const auto& [kind, count] : gravel_->placedRootsCounts()) carpets[kind->Name].first = count;
        for (const IScatteredSurface* surface : stage_.Tank->scatteredSurfaces())
            carpets[surface->scatteredData().Name].second += surface->VertexCount();
        return carpets;
    };
    for (int i = 0; i < 24; ++i) {
        const float x = static_cast<float>(i % 8) * 6 - 21, z = static_cast<float>(i / 8) * 5 - 12;
        Dab(*gravel_, {{x, 18, z}, -AxisY}, 4, i % 3 == 1 ? "RockBright" : "Hairgrass");
        if (i % 7 == 6) {
            gravel_->RemoveScatteredSpheres({{x, 18, z}, -AxisY}, {x, -18, z}, 3, *GetScatteredData("Hairgrass"));
            gravel_->RefreshScatteredSurfaces();
        }
    }
    const auto painted = look();
    EXPECT_EQ(painted.size(), 2u);
    gravel_->DestroyScatteredSurfaces();
    stage_.Run();
    EXPECT_TRUE(look().empty());
    gravel_->ComputeScatteredSurfaces();
    EXPECT_EQ(look(), painted);

    // While a tank loads, its carpets grow over many frames.
    gravel_->DestroyScatteredSurfaces();
    int frames = 1;
    while (!gravel_->ComputeSomeSurfaces([] { return true; })) stage_.Run(), ++frames;
    EXPECT_GT(frames, 10);
    EXPECT_EQ(look(), painted);
}

// Carpets must disappear as soon as the player begins to decorate, since shadows and mirrors are still drawn in the
// same frame. Hidden ones must not come back before they are shown again.
TEST_F(CarpetTest, AreHiddenAtOnce) {
    for (const float x : {10.0f, 20.0f}) Dab(*gravel_, {{x, 18, -10}, -AxisY}, 8, "Hairgrass");
    for (int i = 0; i < 40; ++i) stage_.Run(); // they are drawn together by now
    EXPECT_GT(Drawn(), 0);
    const auto hide = [&](bool hidden) {
        for (IScatteredSurface* const surface : stage_.Tank->scatteredSurfaces()) surface->HideGfx(hidden);
    };
    hide(true);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(Drawn(), 0) << i;
        stage_.Run();
    }
    hide(false);
    stage_.Run(2);
    EXPECT_GT(Drawn(), 0);
    gravel_->DestroyScatteredSurfaces();
    EXPECT_EQ(Drawn(), 0);
}

TEST_F(CarpetTest, StrokesFromBehindAndOverTheEdge) {
    const ScatteredData& moss = *GetScatteredData("JavaMoss");
    const Ray fromFront{{0, 2, -19}, AxisZ}, fromBehind{{0, 2, 19}, -AxisZ};
    Dab(*stone_, fromFront);
    const int front = Roots(*stone_);
    EXPECT_GT(front, 0);
    Dab(*stone_, fromBehind);
    const int both = Roots(*stone_);
    EXPECT_GT(both, front);
    // However wide the eraser is, it only removes what grows on the side that faces it.
    stone_->RemoveScatteredSpheres(fromBehind, HitOf(*stone_, fromBehind), 30, moss);
    stone_->RefreshScatteredSurfaces();
    EXPECT_EQ(Roots(*stone_), front);
    stone_->RemoveScatteredSpheres(fromFront, HitOf(*stone_, fromFront), 30, moss);
    stone_->RefreshScatteredSurfaces();
    EXPECT_EQ(Roots(*stone_), 0);

    Box stone = stone_->colliders().front()->Bounds();
    for (const Collider* part : stone_->colliders()) stone.Grow(part->Bounds());
    const auto beside = [&](float far) { return Ray{{stone.Max().x + far, 18, stone.Center.z}, -AxisY}; };
    Dab(*stone_, beside(8));
    EXPECT_EQ(Roots(*stone_), 0) << "only beside it";
    Dab(*stone_, beside(0.2f), 6);
    EXPECT_GT(Roots(*stone_), 0) << "half of the brush";
}

// Carpets must be the same on all devices: players look at each other's tanks.
TEST_F(CarpetTest, AllKindsGrowAlikeEverywhere) {
    tests::Shapes shapes;
    const auto& stone = dynamic_cast<const MeshDecoration&>(*stone_);
    const Mesh& sand = *dynamic_cast<const Gravel&>(*gravel_).mesh();
    const WallShape& wall = *dynamic_cast<const Background3D&>(*wall_).shape();
    const CarpetGround hosts[] = {
        {stone.mesh()->Positions(), stone.mesh()->Normals(), stone.mesh()->Triangles(), stone.size()},
        {sand.Positions(), sand.Normals(), sand.Triangles()},
        {wall.Positions, wall.Normals, wall.Triangles}};
    OpenWater around;
    size_t vertices = 0;
    for (const CarpetGround& host : hosts)
        for (const ScatteredData* kind : ScatteredDataDrawOrder()) {
            if (kind->hidden && kind->scatteredType < ScatteredType::SpecialAnemoneSand) continue; // only in habitats
            const float size = (kind->minSize + kind->maxSize) / 2;
            std::vector<ScatteredSphere> spheres;
            for (size_t i = 0; i < host.Corners.size(); i += host.Corners.size() / 9) {
                const VertexAndNormal& corner = host.Corners[i];
                spheres.emplace_back(ScatteredSpherePersistData{corner.vertex, 2, kind->MaxDensityAtSize(size),
                                                                static_cast<int>(i), size, -corner.normal});
            }
            const auto roots = CarpetGrowth(host).Grow(*kind, spheres, 1);
            const CarpetMesh mesh = BuildCarpet(*kind, RootsInWorld(roots, Matrix4()), around);
            uint64_t& hash = shapes[kind->Name];
            const auto add = [&hash](float value) {
                hash = (hash ^ std::bit_cast<uint32_t>(value == 0 ? 0.0f : value)) * 0x9E3779B97F4A7C15u;
                hash ^= hash >> 29;
            };
            for (const Vector3 at : mesh.Positions) add(at.x), add(at.y), add(at.z);
            for (const auto& uvs : mesh.Uvs)
                for (const Vector4 uv : uvs) add(uv.x), add(uv.y), add(uv.z), add(uv.w);
            vertices += mesh.Positions.size();
        }
    EXPECT_GT(vertices, 10000u);
    tests::ExpectKnownShapes("carpets", shapes);
}

TEST_F(CarpetTest, EachCoralIsTheSimplerTheFurtherAway) {
    const ScatteredData& kind = *GetScatteredData("ReefDomes");
    std::vector<VertexNormalSizeAndSeed> roots;
    for (int i = 0; i < 40; ++i) roots.push_back({Vector3(static_cast<float>(20 * i), 0, 0), AxisY, 15, i});
    OpenWater water;
    const CarpetMesh carpet = BuildCarpet(kind, roots, water);
    CarpetDetail detail(carpet);
    const auto countFrom = [&](Vector3 eye) {
        detail.LookFrom(eye, 1);
        return detail.Triangles().size();
    };
    const size_t atTheEnd = countFrom({0, 10, 0}), fromAbove = countFrom({390, 10, 0}),
                 fromAfar = countFrom({0, CarpetDetail::SimplestFrom(carpet), 0});
    EXPECT_LT(atTheEnd, carpet.Triangles.size() / 3);
    EXPECT_LT(atTheEnd, fromAbove) << "more of them are near";
    EXPECT_EQ(fromAfar, carpet.Far(carpet.FarSteps() - 1).Triangles.size());
    EXPECT_FALSE(detail.LookFrom({0, CarpetDetail::SimplestFrom(carpet) + 1, 0}, 1)) << "hardly elsewhere";

    const CarpetThing& first = carpet.Things.front();
    countFrom({0, 10, 0});
    EXPECT_TRUE(std::ranges::equal(detail.Triangles().first(static_cast<size_t>(first.Ends[0])),
                                   std::span(carpet.Triangles).first(static_cast<size_t>(first.Ends[0]))));
    countFrom({780, 10, 0});
    const CarpetThing& lastButOne = carpet.Things[carpet.Things.size() - 2];
    EXPECT_EQ(detail.Triangles().front(), carpet.Triangles[static_cast<size_t>(lastButOne.Ends[0])])
        << "the nearest comes first";
}

// In a habitat, everything that grows is drawn exactly once, also what is added after the first carpets were drawn.
TEST_F(CarpetTest, InAHabitatAllThatGrowsIsDrawnOnce) {
    tests::SeaBox& sea = tests::SeaBox::Create();
    const auto vertices = [&sea] {
        int all = 0;
        for (const IScatteredSurface* surface : sea.scatteredSurfaces()) all += surface->VertexCount();
        return all;
    };
    int before = 0;
    for (const float x : {0.0f, 90.0f}) {
        IDecoration* const stone = Single<IItemMaker>()->CreateDecoration({.identifier = "Stones2PackA",
                                                                           .size = 14,
                                                                           .position = Vector3(x, 2, 0),
                                                                           .rotation = Quaternion(),
                                                                           .aquarium = &sea},
                                                                          loads_.Begin());
        Load();
        Dab(*stone, {{x, 18, 0}, -AxisY}, 8);
        for (int i = 0; i < 40; ++i) stage_.Run();
        EXPECT_GT(vertices(), before);
        EXPECT_EQ(Drawn(), vertices());
        before = vertices();
    }
}

TEST_F(CarpetTest, SpheresOfStrangersDoNoHarm) {
    Random chance(8);
    const float odd[] = {
        0, -1, 1e-30f, 1e30f, std::numeric_limits<float>::infinity(), std::numeric_limits<float>::quiet_NaN()};
    ScatteredPersistData saved;
    for (int i = 0; i < 3000; ++i) {
        ScatteredSpherePersistData sphere{
            {chance.Float(-7, 7), chance.Float(-7, 7), chance.Float(-7, 7)}, 2, 1, i, 1, -AxisY};
        float* const parts[] = {&sphere.localPosition.x, &sphere.localPosition.y, &sphere.radius,
                                &sphere.density,         &sphere.algaeSize,       &sphere.localNormal.y};
        *parts[static_cast<size_t>(chance.Int(0, 6))] = odd[static_cast<size_t>(chance.Int(0, 6))];
        saved[i % 3 == 0 ? "JavaMoss" : i % 3 == 1 ? "RockBright" : "Unknown"].push_back(sphere);
    }
    IDecoration& stone = *Stone(&saved);
    Load();
    stone.RefreshScatteredSurfaces();
    EXPECT_LT(Roots(stone), 20000);
}

// As many spheres as a shared tank can hold, on a surface as fine as that of a stone. Growing them must take less than
// 100 MiB.
TEST(CarpetGrowthTest, ManySpheresOfStrangersCostLittleMemory) {
    constexpr int side = 100; // squares along each side
    constexpr float width = 14;
    std::vector<Vector3> corners, up((side + 1) * (side + 1), AxisY);
    std::vector<int> triangles;
    for (int z = 0; z <= side; ++z)
        for (int x = 0; x <= side; ++x)
            corners.emplace_back(width * static_cast<float>(x) / side, 0.0f, width * static_cast<float>(z) / side);
    for (int z = 0; z < side; ++z)
        for (int x = 0; x < side; ++x) {
            const int a = z * (side + 1) + x, c = a + side + 1;
            triangles.insert(triangles.end(), {a, c, a + 1, a + 1, c, c + 1});
        }
    const ScatteredData kind;
    Random chance(1);
    std::vector<ScatteredSpherePersistData> saved;
    for (int i = 0; i < 23'000; ++i)
        saved.push_back({{chance.Float(0, width), 0, chance.Float(0, width)}, 10, 1, i, 1, -AxisY});
    std::vector<ScatteredSphere> spheres = SoundSpheres(kind, saved);
    const int64_t bytes = tests::PeakBytesOf([&] {
        const CarpetGround ground(corners, up, triangles);
        EXPECT_FALSE(CarpetGrowth(ground).Grow(kind, spheres, 1).empty());
    });
    EXPECT_LT(bytes, 100 << 20); // would be 1.6 GB without a limit
    EXPECT_EQ(spheres.size(), saved.size());
}

} // namespace

} // namespace Shoalcore
