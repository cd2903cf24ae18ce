/*
 * Asks the physics for raycasts, sphere casts, overlaps, sweeps and ways to push a collider out of
 * another, and compares the answers with distances worked out by hand or by formula. Most queries
 * follow right after the objects are placed or changed, with no step of the physics between, so
 * they depend on the world being up to date at once. Some go through the scene and see every
 * collider in it, which is why loops destroy their objects before the next round. Others ask a
 * single collider and ignore whatever else is there.
 */
#include "physics/PhysicsFixture.h"

#include "platform/maths/Random.h"

#include <functional>
#include <vector>

namespace platform {

class QueriesTest : public PhysicsTest {
protected:
    // Returns the distance from y = 100 down to the first collider, or 0 if there is none.
    float Depth(float x = 0, float z = 0) {
        const auto hit = Main().Raycast({{x, 100, z}, {0, -1, 0}}, Unlimited, ~0u);
        return hit ? hit->Distance : 0;
    }
};

TEST_F(QueriesTest, SeeEveryChangeAtOnce) {
    SceneObject &parent = At({}), &object = At({}, &parent.Transform());
    BoxCollider& box = Box(object, {2, 2, 2});
    RigidBody& body = Body(object);
    // The changes build on each other, so their order matters. Each depth is 100 minus the top of
    // the box: once the parent has moved up by 10, the object is at 10 + 20 = 30 and its top at
    // 31, which leaves 69. A depth of 0 means that nothing was hit.
    const struct {
        const char* what;
        std::function<void()> change;
        float depth;
    } steps[] = {
        {"nothing", [] {}, 99},
        {"transform",
         [&] {
             object.Transform().SetPosition({0, 10, 0});
         },
         89},
        {"body",
         [&] {
             body.SetPosition({0, 20, 0});
         },
         79},
        {"parent",
         [&] {
             parent.Transform().SetPosition({0, 10, 0});
         },
         69},
        {"scale of the parent",
         [&] {
             // The scale doubles the local height of 20 as well as the box: the centre is at 10 +
             // 2 * 20 = 50 and the top at 52, which leaves 48.
             parent.Transform().SetLocalScale({2, 2, 2});
         },
         48},
        {"back",
         [&] {
             parent.Transform().SetLocalScale({1, 1, 1});
         },
         69},
        {"size",
         [&] {
             box.SetSize({2, 4, 2});
         },
         68},
        {"center",
         [&] {
             box.SetCenter({0, 1, 0});
         },
         67},
        {"turn",
         [&] {
             // The centre was 1 above the object and is now 1 below it, at 29. Half of the height
             // of 4 puts the top at 31.
             object.Transform().SetEuler({0, 0, 180});
         },
         69},
        {"scale 0",
         [&] {
             object.Transform().SetLocalScale({0, 1, 1});
         },
         0},
        {"scale 1",
         [&] {
             object.Transform().SetLocalScale({1, 1, 1});
         },
         69},
        {"collider off", [&] { box.SetEnabled(false); }, 0},
        {"collider on", [&] { box.SetEnabled(true); }, 69},
        {"hidden body", [&] { body.SetCollides(false); }, 0},
        {"shown body", [&] { body.SetCollides(true); }, 69},
        {"object off", [&] { object.SetActive(false); }, 0},
        {"object on", [&] { object.SetActive(true); }, 69},
        {"body removed", [&] { DestroyNow(&body); }, 69},
        {"fixed object moved",
         [&] {
             // The collider outlives its body and stays in the world as a fixed one. It is still
             // turned by 180 degrees, so its centre is at 49 and its top at 51.
             object.Transform().SetPosition({0, 50, 0});
         },
         49},
        {"removed", [&] { Destroy(&box); }, 0},
    };
    for (const auto& step : steps) {
        step.change();
        EXPECT_NEAR(Depth(), step.depth, 0.001f) << step.what;
    }
    TerrainCollider& terrain = At({-5, 0, -5}).Add<TerrainCollider>([](TerrainCollider& terrain) {
        terrain.SetSize({10, 4, 10});
        // Heights are fractions of the 4 units in the size. Of the 3 by 3 points, only the middle
        // one is raised, and it lies above (0, 0), so the ray ends at 4 after 96 units.
        terrain.SetHeights(3, {0, 0, 0, 0, 1, 0, 0, 0, 0});
    });
    EXPECT_NEAR(Depth(), 96, 0.001f);
    terrain.SetHeights(2, {0.5f, 0.5f, 0.5f, 0.5f});
    EXPECT_NEAR(Depth(3, 3), 98, 0.001f);
    EXPECT_FALSE(Main().Raycast({{0, -10, 0}, {0, 1, 0}}, 100, ~0u)) << "from below there is nothing";
    EXPECT_EQ(terrain.Body(), nullptr);
}

TEST_F(QueriesTest, FollowLayersAndTriggers) {
    SceneObject& object = At({});
    object.SetLayer(5);
    Box(object, {2, 2, 2}).SetTrigger(true);
    // The direction has a length of 3, yet distances count in units: the top of the box is 9 below
    // the start, so the limit of 8.9 at the end of this test falls short.
    const Ray down{{0, 10, 0}, {0, -3, 0}};
    EXPECT_TRUE(Main().Raycast(down, 100, 1u << 5));
    EXPECT_FALSE(Main().Raycast(down, 100, ~(1u << 5)));
    EXPECT_FALSE(Main().Raycast(down, 100, ~0u, Triggers::Ignore));
    // A ray without a direction hits nothing.
    EXPECT_FALSE(Main().Raycast({{0, 10, 0}, {}}, 100, ~0u));
    EXPECT_FALSE(Main().Raycast(down, 8.9f, ~0u));
}

// Compares raycasts with exact formulas, for sizes from 0.02 to 1000 units, from nearby and from 10,000 units away.
TEST_F(QueriesTest, AreExact) {
    Random random(3);
    const Vector3 middle{3, -2, 5};
    for (const float size : {0.02f, 1.0f, 30.0f, 1000.0f}) {
        SceneObject &boxObject = At(middle), &ballObject = At(middle);
        boxObject.SetLayer(1);
        ballObject.SetLayer(2);
        Box(boxObject, One * (2 * size));
        Ball(ballObject, size);
        for (const float away : {size * 2, 10'000.0f}) {
            // The tolerance grows with the size and with the distance, since floats near 10,000
            // are about 0.001 apart. For a size of 1, it is about 0.002 from nearby and 0.014 from
            // far away.
            const float exact = 1e-4f + 2e-3f * size + 1.2e-6f * away;
            for (int i = 0; i < 100; ++i) {
                // The target is half a size from the middle, so each ray passes through both
                // shapes, and the square roots below never get a negative value.
                const Vector3 target = middle + random.OnSphere() * (0.5f * size);
                const Vector3 start = middle + random.OnSphere() * away, way = (target - start).Normalized();
                const Ray ray{start, way};
                const auto box = Main().Raycast(ray, Unlimited, 2), ball = Main().Raycast(ray, Unlimited, 4);
                ASSERT_TRUE(box && ball);
                // The prefix is needed because the fixture's function Box hides the type. The type
                // takes half the side length, while the function was given the full one.
                const platform::Box form{middle, One * size};
                EXPECT_NEAR(box->Distance, *form.Hit(ray), exact);
                // `along` leads to the point of the ray that is nearest to the middle, and `off`
                // is how far that point is from it. By Pythagoras, the ray enters the ball
                // sqrt(size * size - off * off) before that point.
                const float along = Dot(middle - start, way), off = (start + way * along - middle).Length();
                EXPECT_NEAR(ball->Distance, along - std::sqrt(size * size - off * off), exact);
                EXPECT_GT(Dot(ball->Normal, -way), 0);
                const auto cast = Main().SphereCast(ray, size * 0.5f, Unlimited, 4);
                ASSERT_TRUE(cast);
                // Casting a sphere of half the size at the ball is like casting a ray at a ball of
                // 1.5 times the size, and 1.5 * 1.5 is 2.25.
                EXPECT_NEAR(cast->Distance, along - std::sqrt(2.25f * size * size - off * off), exact * 2);
                const auto rolled = Main().SphereCast({{start.x, middle.y, middle.z}, {middle.x - start.x, 0, 0}},
                                                      size * 0.5f, Unlimited, 2);
                // The sphere touches the box when its centre is 1.5 sizes away. Closer starts are
                // skipped with a small margin, as the formula holds only for a sphere that starts
                // outside.
                if (std::fabs(start.x - middle.x) < size * 1.6f) continue;
                EXPECT_NEAR(rolled ? rolled->Distance : 0, std::fabs(start.x - middle.x) - 1.5f * size, exact * 2);
            }
        }
        EXPECT_FALSE(Main().Raycast({middle, {1, 0, 0}}, Unlimited, ~0u)) << "what contains the start isn't hit";
        EXPECT_FALSE(Main().SphereCast({middle, {0, 1, 0}}, size * 0.1f, Unlimited, ~0u));
        EXPECT_TRUE(Main().Touches(Sphere{middle + Vector3(1.9f * size, 0, 0), size}, ~0u));
        EXPECT_FALSE(Main().Touches(Sphere{middle + Vector3(2.1f * size, 0, 0), size}, ~0u));
        // The capsule stands beside both shapes and reaches to 1.6 - 0.7 = 0.9 sizes from the
        // middle, just inside their surfaces at 1.
        const Capsule capsule{middle + Vector3(1.6f * size, -9 * size, 0), middle + Vector3(1.6f * size, 9 * size, 0),
                              size * 0.7f};
        EXPECT_TRUE(Main().Touches(capsule, 2) && Main().Touches(capsule, 4));
        // Only the turn makes this box touch: its edge reaches 1.41 sizes toward the middle, to
        // 0.89, while an unturned one would end at 1.3.
        const TurnedBox turned{middle + Vector3(2.3f * size, 0, 0), One * size, FromEuler(0, 45, 0)};
        EXPECT_TRUE(Main().Touches(turned, 2));
        // Two colliders match, but the array has room for one, so the count must stop at 1. The
        // vector grows and gets both.
        Collider* found[1];
        EXPECT_EQ(Main().Overlap(capsule, ~0u, Triggers::Hit, found), 1u);
        std::vector<Collider*> all;
        Main().Overlap(capsule, ~0u, Triggers::Hit, all);
        EXPECT_EQ(all.size(), 2u);
        DestroyNow(&boxObject);
        DestroyNow(&ballObject);
    }
}

TEST_F(QueriesTest, FindAllOfTheTerrain) {
    At({-50, 0, -50}).Add<TerrainCollider>([](TerrainCollider& terrain) {
        terrain.SetSize({100, 1, 100});
        terrain.SetHeights(3, std::vector<float>(9, 1));
    });
    Random random(3);
    for (int i = 0; i < 40; ++i) {
        const float x = random.Float(-45, 45), z = random.Float(-45, 45);
        // The stones are so high up that the sphere queries near the ground meet nothing but the
        // terrain.
        SceneObject& stone = At({x, 1000, z});
        stone.Transform().SetRotation(random.Rotation());
        std::vector<Vector3> corners;
        for (int corner = 0; corner < 30; ++corner) corners.push_back(random.OnSphere() * 2.5f);
        stone.Add<HullCollider>().SetCorners(corners);
        RigidBody& body = Body(stone);
        const auto hit = body.Sweep({0, -1, 0});
        ASSERT_TRUE(hit) << x << " " << z;
        // The lowest corner lands first, so the way down leads from the bottom of the bounds to
        // the terrain, which is flat at a height of 1.
        EXPECT_NEAR(hit->Distance, body.Colliders()[0]->Bounds().Min().y - 1, 0.01f);
        const auto cast = Main().SphereCast({{x, 50, z}, {0, -1, 0}}, 2, 100, ~0u);
        // The sphere touches when its centre is 2 above the terrain, at 3, and 50 - 3 is 47.
        EXPECT_NEAR(cast ? cast->Distance : 0, 47, 0.01f) << x << " " << z;
        EXPECT_TRUE(Main().Touches(Sphere{{x, 2.9f, z}, 2}, ~0u)) << x << " " << z;
        EXPECT_FALSE(Main().Touches(Sphere{{x, 3.1f, z}, 2}, ~0u)) << x << " " << z;
        DestroyNow(&stone);
    }
}

TEST_F(QueriesTest, HullsAndCapsulesHaveTheirForm) {
    // A pyramid with a square base, which is mirrored by its scale.
    SceneObject& object = At({0, 0, 0});
    object.Transform().SetLocalScale({1, -2, 1});
    HullCollider& hull = object.Add<HullCollider>();
    // The scale of -2 turns the tip from 2 down to -4. The last corner lies inside the pyramid and
    // must not change its form.
    hull.SetCorners({{-1, 0, -1}, {1, 0, -1}, {1, 0, 1}, {-1, 0, 1}, {0, 2, 0}, {0, 0.5f, 0}});
    EXPECT_TRUE(Near(hull.Bounds().Min(), {-1, -4, -1}) && Near(hull.Bounds().Max(), {1, 0, 1}));
    const auto hit = hull.Raycast({{0.5f, -10, 0}, {0, 1, 0}});
    ASSERT_TRUE(hit);
    // The side runs from the tip at (0, -4) to the base at (1, 0), so it is at -2 where x is 0.5.
    // Its normal must still point outward, which is down here, although the scale mirrors the
    // hull.
    EXPECT_TRUE(Near(hit->Point, {0.5f, -2, 0}));
    EXPECT_LT(hit->Normal.y, 0);
    EXPECT_TRUE(Near(hull.ClosestPoint({0, 5, 0}), {0, 0, 0}));
    EXPECT_TRUE(Near(hull.ClosestPoint({0.1f, -1, 0}), {0.1f, -1, 0}));
    Random random(1);
    std::vector<Vector3> many;
    for (int i = 0; i < 400; ++i) many.push_back(random.OnSphere() * Vector3(10, 1, 10));
    hull.SetCorners(many);
    object.Transform().SetLocalScale({1, 1, 1});
    EXPECT_NEAR(hull.Raycast({{0, 0, -50}, {0, 0, 1}})->Distance, 40, 1) << "thinned out, but as large as before";
    EXPECT_NEAR(hull.Raycast({{0, 50, 0}, {0, -1, 0}})->Distance, 49, 0.15f);
    hull.SetCorners({{0, 0, 0}, {1, 1, 1}, {2, 2, 2}});
    EXPECT_FALSE(hull.Raycast({{1, -10, 1}, {0, 1, 0}})) << "a line is no hull";

    CapsuleCollider& capsule = At({0, 0, 0}).Add<CapsuleCollider>([](CapsuleCollider& capsule) {
        capsule.SetAlong(CapsuleAxis::X);
        capsule.SetHeight(6);
        capsule.SetRadius(1);
    });
    // The height of 6 includes the round ends, so the capsule reaches 3 units to each side along
    // X.
    EXPECT_TRUE(Near(capsule.Bounds().Extents, {3, 1, 1}));
    EXPECT_NEAR(capsule.Raycast({{1, 10, 0}, {0, -1, 0}})->Distance, 9, 1e-4f);
    EXPECT_NEAR(capsule.Raycast({{10, 0, 0}, {-1, 0, 0}})->Distance, 7, 1e-4f);
    EXPECT_TRUE(Near(capsule.ClosestPoint({9, 0, 0}), {3, 0, 0}));
}

// Colliders with equal corners copy each other's hull, whatever their size, and one that grows copies its own. That
// must not differ from a hull that was computed. The first one here was computed before its collider existed.
TEST_F(QueriesTest, CopiedHullsAreLikeComputedOnes) {
    const std::vector<Vector3> corners{{-2, 0, 0}, {1, -1, 0.5f}, {1, 1, 0.5f}, {1.5f, 0, -1}, {0, 0.2f, 1}};
    const auto stone = [](Vector3 place, float scale, std::vector<Vector3> form) -> HullCollider& {
        SceneObject& object = At(place);
        object.Transform().SetLocalScale(One * scale);
        Body(object);
        HullCollider& hull = object.Add<HullCollider>();
        hull.SetCorners(std::move(form));
        return hull;
    };
    HullCollider& first = stone({0, 0, 0}, 1, {});
    first.SetHull(ReadyHull(corners));
    // This stone got no corners, so its form comes from the ready hull alone. The corners run from
    // -2 to 1.5 along x, which makes an extent of 1.75.
    EXPECT_GT(first.Bounds().Extents.x, 1);
    for (const float scale : {0.3f, 1.0f, 2.5f}) {
        SCOPED_TRACE(scale);
        // Both stones get the same size in different ways: one keeps the shared corners and scales
        // its transform, the other has a scale of 1 and corners that are already multiplied.
        std::vector<Vector3> scaled = corners;
        for (Vector3& corner : scaled) corner = corner * scale;
        const Vector3 here(100, 0, 0), there(200, 0, 0);
        HullCollider& copy = stone(here, scale, corners);
        HullCollider& computed = stone(there, 1, scaled);
        // Compares the stones relative to their own places. It captures them by reference, so the
        // second call sees them after they have grown.
        const auto expectSame = [&] {
            EXPECT_TRUE(Near(copy.Bounds().Extents, computed.Bounds().Extents, 1e-4f));
            EXPECT_TRUE(Near(copy.Body()->CenterOfMass() - here, computed.Body()->CenterOfMass() - there, 1e-4f));
            for (const Vector3 from : {Vector3(-30, 0.1f, 0), Vector3(0, 30, 0.2f), Vector3(0.3f, 0, 30)}) {
                const auto a = copy.Raycast({here + from, -from.Normalized()});
                const auto b = computed.Raycast({there + from, -from.Normalized()});
                ASSERT_TRUE(a && b);
                EXPECT_NEAR(a->Distance, b->Distance, 1e-4f);
                EXPECT_TRUE(Near(a->Normal, b->Normal, 1e-4f));
            }
        };
        expectSame();
        copy.Transform().SetLocalScale(One * (2 * scale)); // it grows
        for (Vector3& corner : scaled) corner = corner * 2.0f;
        computed.SetCorners(scaled);
        expectSame();
        DestroyNow(&copy.Owner());
        DestroyNow(&computed.Owner());
    }
}

TEST_F(QueriesTest, SweepAndPushOut) {
    SceneObject &floor = At({0, 0, 0}), &stone = At({0, 1000, 0}), &part = At({3, 1000, 0}, &stone.Transform());
    BoxCollider& ground = Box(floor, {100, 2, 100});
    BoxCollider& step = Box(At({3, 2, 0}), {2, 2, 2});
    RigidBody& body = Body(stone);
    Box(stone, {2, 2, 2});
    BoxCollider& second = Box(part, {2, 2, 2});
    const auto hit = body.Sweep({0, -1, 0});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->Collider, &step);
    // The part is 3 units beside the stone, and its lower side at 999 meets the step at 3 before
    // the stone's own box could reach the floor at 1.
    EXPECT_NEAR(hit->Distance, 996, 0.01f);
    Physics::IgnorePair(second, step);
    // With this pair ignored, the floor is the next thing below: 999 - 1 = 998.
    EXPECT_NEAR(body.Sweep({0, -1, 0})->Distance, 998, 0.01f);

    // The pose is that of the body, and the part keeps its place 3 units along the body's x axis.
    // Its lower side is at 0.5, so it must rise by 0.5 to leave the ground, whose top is at 1.
    const auto out = Physics::PushOut(second, {0, 1.5f, 0}, {}, ground);
    ASSERT_TRUE(out);
    EXPECT_TRUE(Near(*out, {0, 0.5f, 0}, 0.01f));
    EXPECT_FALSE(Physics::PushOut(second, {0, 2.5f, 0}, {}, ground));
    Random random(2);
    for (int i = 0; i < 50; ++i) { // rotated boxes are pushed out on the nearer side
        const Quaternion turn = random.Rotation();
        const Vector3 right = turn * AxisX, up = turn * AxisY, ahead = turn * AxisZ;
        const float middle = 1.5f + right.y * 3, reach = std::fabs(right.y) + std::fabs(up.y) + std::fabs(ahead.y);
        // The ways out over the top at 1 and under the bottom at -1. If the body's x axis points
        // straight down, the box has its middle at -1.5 and a reach of 1: up takes 3.5 and down
        // 0.5, so -0.5 is wanted. If either is not positive, the box is already clear of the
        // ground. The ground is too wide for a shorter way out at its sides.
        const float above = 1 - (middle - reach), below = middle + reach + 1;
        const auto out = Physics::PushOut(second, {0, 1.5f, 0}, turn, ground);
        const float wanted = above <= 0 || below <= 0 ? 0 : above < below ? above : -below;
        EXPECT_TRUE(Near(out.value_or(Vector3()), {0, wanted, 0}, 0.02f)) << i;
    }
}

} // namespace platform
