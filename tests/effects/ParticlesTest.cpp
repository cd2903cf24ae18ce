#include "platform/content/Template.h"
#include "platform/drawing/Drawing.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace platform {
namespace {

struct ParticlesTest : testing::Test {
    World world;

    ParticlesTest() {
        AddDrawing(world);
        AddParticles(world);
    }

    // Creates a column of particles that rise at 10 units per second, like the bubbles of an air stone.
    ParticleSystem& Column(float rate, float lifetime, Transform* parent = nullptr) {
        SceneObject& object = Create("Column", parent);
        object.Transform().SetEuler({-90, 0, 0});
        return object.Add<ParticleSystem>([&](ParticleSystem& system) {
            system.SetRate(rate);
            system.SetLifetime({lifetime, lifetime});
            system.SetSpeed({10, 10});
        });
    }

    // Returns the world heights of the particles' centres, the lowest first, as they are in the mesh.
    std::vector<float> Heights(const ParticleSystem& system) {
        std::vector<float> heights;
        const Mesh* mesh = system.Drawn();
        for (int i = 0; mesh && i < system.Count(); ++i)
            heights.push_back(system.Transform().PointToWorld(mesh->Positions()[static_cast<size_t>(i) * 4]).y);
        std::sort(heights.begin(), heights.end());
        return heights;
    }

    void Run(float seconds, float frame = 1 / 60.0f) {
        for (float at = 0; at < seconds - frame / 2; at += frame) world.Frame(frame);
    }
};

TEST_F(ParticlesTest, ColumnsAreEvenAtEveryRateAndFrameTime) {
    for (const float rate : {30.0f, 200.0f}) {
        for (const float frame : {0.002f, 0.016f, 0.1f}) {
            ParticleSystem& system = Column(rate, 2);
            Run(4, frame);
            EXPECT_NEAR(system.Count(), rate * 2, 1) << rate << " " << frame;
            const std::vector<float> heights = Heights(system);
            for (size_t i = 1; i < heights.size(); ++i)
                ASSERT_NEAR(heights[i] - heights[i - 1], 10 / rate, 0.01f) << frame;
            EXPECT_NEAR(heights.back(), 20, 10 / rate + 0.01f);

            ParticleSystem& forwarded = Column(rate, 2);
            forwarded.FastForward(4);
            world.Frame(frame);
            EXPECT_NEAR(forwarded.Count(), rate * 2, 1);
            EXPECT_NEAR(Heights(forwarded).front(), heights.front(), 10 / rate + 0.01f);
            DestroyNow(&system.Owner());
            DestroyNow(&forwarded.Owner());
        }
    }
}

TEST_F(ParticlesTest, States) {
    const auto sequence = world.Chance().Save();
    ParticleSystem& system = Column(60, 1);
    ParticleSystem& child = Column(60, 1, &system.Transform());
    Run(0.5f);
    const int count = system.Count();
    EXPECT_NEAR(count, 30, 1);
    EXPECT_NEAR(system.Time(), 0.5f, 1e-4f);

    system.Pause();
    system.Emit({.Position = Vector3(0, 50, 0)});
    Run(0.5f);
    EXPECT_EQ(system.Count(), count + 1);
    EXPECT_EQ(child.Count(), count);
    EXPECT_FLOAT_EQ(Heights(system).back(), 50);
    system.Play();
    Run(0.1f);
    EXPECT_NEAR(system.Time(), 0.6f, 1e-4f) << "goes on";

    system.Owner().SetActive(false);
    const int hidden = system.Count();
    Run(1);
    system.Owner().SetActive(true);
    EXPECT_EQ(system.Count(), hidden) << "stood still";

    SceneObject& copy = Instantiate(system.Owner());
    ParticleSystem* copied = copy.Get<ParticleSystem>();
    EXPECT_EQ(copied->Count(), 0);
    EXPECT_EQ(copied->Rate(), 60);
    EXPECT_EQ(copied->Speed().High, 10);
    EXPECT_EQ(WriteTemplate(copy), WriteTemplate(system.Owner()));
    Destroy(&copy);

    system.Stop(false);
    EXPECT_FALSE(child.IsPaused());
    Run(1.1f);
    EXPECT_EQ(system.Count(), 0);
    EXPECT_FALSE(system.IsAlive(false));
    EXPECT_TRUE(system.IsAlive()) << "its child lives";
    system.Stop();
    system.Clear();
    EXPECT_FALSE(system.IsAlive());
    system.Play(false);
    EXPECT_EQ(system.Time(), 0);
    EXPECT_EQ(world.Chance().Save(), sequence) << "the shared sequence is content";
}

TEST_F(ParticlesTest, ACloudThatEnds) {
    ParticleSystem& cloud = Column(30, 2);
    cloud.SetLoops(false);
    cloud.SetDuration(1);
    cloud.SetMaxParticles(20);
    Run(0.9f);
    EXPECT_EQ(cloud.Count(), 20);
    EXPECT_NEAR(cloud.Duration() - cloud.Time(), 0.1f, 1e-3f);
    Run(1);
    EXPECT_TRUE(cloud.IsAlive());
    EXPECT_EQ(cloud.Time(), 1);
    Run(1.2f);
    EXPECT_FALSE(cloud.IsAlive());
}

TEST_F(ParticlesTest, SpacesAndShapes) {
    ParticleSystem& stays = Column(60, 1);
    ParticleSystem& goes = Column(60, 1);
    goes.SetSpace(ParticleSpace::Local);
    goes.SetEmitter({.Kind = EmitShape::Disc, .Radius = 3});
    Run(0.5f);
    stays.Transform().SetPosition({100, 0, 0});
    goes.Transform().SetPosition({100, 0, 0});
    stays.SetRate(0);
    world.Frame(0.001);
    const auto place = [](const ParticleSystem& s, size_t i) {
        return s.Transform().PointToWorld(s.Drawn()->Positions()[i * 4]);
    };
    EXPECT_NEAR(place(stays, 0).x, 0, 1e-3f);
    float widest = 0;
    for (size_t i = 0; i < static_cast<size_t>(goes.Count()); ++i) {
        const Vector3 at = place(goes, i) - Vector3(100, 0, 0);
        widest = std::max(widest, std::hypot(at.x, at.z));
        EXPECT_GE(at.y, 0);
    }
    EXPECT_LE(widest, 3.001f);
    EXPECT_GT(widest, 2);
}

struct Ripples : Component, ParticleListener {
    std::vector<Vector3> points;
    bool destroys = false;

    void OnParticleHits(ParticleSystem& system, int plane, std::span<const Vector3> hits) override {
        EXPECT_EQ(plane, 0);
        points.insert(points.end(), hits.begin(), hits.end());
        if (destroys) Destroy(&system.Owner());
    }
};

TEST_F(ParticlesTest, BubblesHitAWaterLevelThatMoves) {
    ParticleSystem& column = Column(50, 5);
    Ripples& ripples = column.Owner().Add<Ripples>();
    SceneObject& level = Create("Level");
    level.Transform().SetEuler({180, 0, 0}); // looks down
    level.Transform().SetPosition({0, 10, 0});
    column.SetPlane(0, &level.Transform());
    column.FastForward(3);
    EXPECT_TRUE(ripples.points.empty());
    EXPECT_NEAR(column.Count(), 50, 2) << "they end there all the same";

    float height = 10;
    for (int i = 0; i < 240; ++i) {
        height += i < 120 ? 0.02f : -0.02f;
        level.Transform().SetPosition({0, height, 0});
        const size_t before = ripples.points.size();
        world.Frame(1 / 60.0);
        for (size_t hit = before; hit < ripples.points.size(); ++hit) ASSERT_NEAR(ripples.points[hit].y, height, 1e-3f);
    }
    EXPECT_NEAR(static_cast<double>(ripples.points.size()), 200, 2) << "each once";

    ripples.destroys = true;
    Run(0.1f);
    EXPECT_EQ(world.FindByName("Column"), nullptr);
}

} // namespace
} // namespace platform
