/*
 * Pins down how 2D and 3D Bezier curves, a constrained 3D curve and the geometry helpers around
 * them behave at ordinary points and at their limits. A small fixed curve, `Wave`, serves where
 * the expected numbers can be worked out by hand. The merge test instead sends thousands of
 * outlines from a seeded generator through merging, refining and the search for crossings, and
 * folds the results into one hash. Where a seed is used, the expected values depend on the number
 * and order of the random draws.
 */
#include "engine/maths/Bezier3.h"
#include "engine/maths/SeededRandom.h"
#include "engine/maths/ShcHelper.h"

#include <gtest/gtest.h>

#include <cstring>

namespace Shoalcore {
namespace {

using platform::Vector2;
using platform::Vector3;

// A random outline of a fish from the side. It runs along the belly to the snout, which is at the origin, and returns
// along the upper side.
Bezier Outline(SeededRandom& random) {
    const auto share = [&random] { return static_cast<float>(random.NextDouble()); };
    std::vector<Vector2> anchors;
    // With `below` = 4 the belly anchors lie at x = 100, 75, 50 and 25, and the snout follows at
    // 0. Adding, dropping or reordering a draw in this function changes the hash that the merge
    // test expects.
    const int below = random.Next(2, 6), above = random.Next(2, 6);
    const float belly = 5 + 20 * share(), back = 5 + 20 * share();
    for (int i = 0; i < below; ++i) {
        const float x = 100 - 100 * static_cast<float>(i) / static_cast<float>(below);
        anchors.emplace_back(x, belly * (0.3f + 0.7f * share()));
    }
    // Exactly the origin, without a random share: the merge test looks for this very point
    // afterwards.
    anchors.emplace_back(0.0f, 0.0f);
    for (int i = 1; i <= above; ++i) {
        const float x = 100 * static_cast<float>(i) / static_cast<float>(above);
        anchors.emplace_back(x, -back * (0.3f + 0.7f * share()));
    }
    return Bezier::Through(anchors);
}

// Two segments that meet at (30, 0), with x = 60 t throughout. The first is an arch, y = 60 u (1 -
// u) for its own u from 0 to 1, so it peaks at y = 15; the second is the same arch upside down.
const Bezier Wave(std::vector<Vector2>{{0, 0}, {10, 20}, {20, 20}, {30, 0}, {40, -20}, {50, -20}, {60, 0}});

TEST(Bezier, AnswersItsEndsBeyondThem) {
    EXPECT_EQ(Wave.GetBezierPointAtPosition(1.2f), Vector2(60, 0));
    EXPECT_EQ(Wave.GetBezierPointAtPosition(-1), Vector2(0, 0));
    // Computed crossings can lie slightly beyond t = 1. The curve must keep its direction there, or tails would lose
    // theirs.
    for (const float t : {1.0f, 1.000002f, 1.004f, 1.2f})
        EXPECT_EQ(Wave.GetBezierDerivatePointAtPosition(t), Vector2(30, 60)) << t;
    EXPECT_EQ(Bezier().GetBezierPointAtPosition(0.5f), Vector2());
}

TEST(Bezier, FindsCrossingsOnceAlsoAtJointsAndEnds) {
    // x = 30 is the joint, which belongs to both segments but must be reported once.
    EXPECT_EQ(Wave.GetIntersectionsX(30).size(), 1u);
    EXPECT_EQ(Wave.GetIntersectionsX(0).size(), 1u);
    EXPECT_EQ(Wave.GetIntersectionsX(60).size(), 1u);
    EXPECT_EQ(Wave.GetIntersectionsX(60.1f).size(), 0u);
    EXPECT_EQ(Wave.GetIntersectionsY(10).size(), 2u);
    // At x = 5 the curve is at y = 8.3, which lies between -30 and 30 but not between 20 and 30.
    // The line thus counts only between its two ends.
    EXPECT_EQ(Wave.GetIntersectionWithLine({5, -30}, {5, 30}).size(), 1u);
    EXPECT_EQ(Wave.GetIntersectionWithLine({5, 20}, {5, 30}).size(), 0u);
    for (const float t : Wave.GetTOfIntersectionsY(-5)) EXPECT_NEAR(Wave.GetBezierPointYAtPosition(t), -5, 0.05f);
    const Vector2 on = Wave.GetBezierPointAtPosition(0.3f);
    EXPECT_NEAR(Wave.GetClosestTOnBezier(on), 0.3f, 0.001f);
}

TEST(Bezier, KeepsItsShapeWhenSplitAndCut) {
    Bezier split = Wave;
    // Each cut adds one segment to the two of `Wave`, which makes five. Cutting at 0 is refused,
    // as there is nothing before it to split off.
    for (const float t : {0.2f, 0.5f, 0.77f}) split.SplitAtT(t, true);
    EXPECT_FALSE(split.SplitAtT(0, false));
    EXPECT_EQ(split.segments().size(), 5u);
    for (int i = 0; i <= 20; ++i) {
        const Vector2 p = split.GetBezierPointAtPosition(static_cast<float>(i) / 20);
        // After the cuts the same t means another place on the curve, so each point is compared
        // with the nearest one on `Wave`.
        EXPECT_LT(Distance(p, Wave.GetBezierPointAtPosition(Wave.GetClosestTOnBezier(p))), 0.02f);
    }
    const Bezier part = Bezier::GetPartialBezier(Wave, 0.25f, 0.75f);
    EXPECT_LT(Distance(part.firstPoint(), Wave.GetBezierPointAtPosition(0.25f)), 0.01f);
    EXPECT_LT(Distance(part.lastPoint(), Wave.GetBezierPointAtPosition(0.75f)), 1);
    EXPECT_EQ(Bezier::GetPartialBezier(Wave, 0, 1), Wave);
    // 0.5 is the joint, so exactly the second segment with its four points remains, without an
    // empty piece before it.
    EXPECT_EQ(Bezier::GetPartialBezier(Wave, 0.5f, 1).points().size(), 4u);
}

// Crossbreeding must be able to blend any two outlines, whatever their numbers of anchors.
TEST(Bezier, MergesAnyTwoOutlines) {
    SeededRandom random(5);
    uint64_t hash = 1469598103934665603u;
    const auto add = [&hash](float value) {
        uint32_t bits;
        // Hashes the bits of the float, so that even a difference in the last digit, or between 0
        // and -0, shows.
        std::memcpy(&bits, &value, sizeof bits);
        hash = (hash ^ bits) * 1099511628211u;
    };
    for (int i = 0; i < 10000; ++i) {
        const Bezier a = Outline(random), b = Outline(random);
        const float factor = static_cast<float>(random.NextDouble());
        Bezier merged = Bezier::GetMerged(a, b, factor, i % 2 ? MergeHint::Auto : MergeHint::SpecialSideView);
        if (i % 2 == 0) {
            const auto& points = merged.points();
            ASSERT_NE(std::find(points.begin(), points.end(), Vector2(0, 0)), points.end());
        }
        // Only every 500th run uses 0.4. Those have an even `i`, so they are all `SpecialSideView`
        // merges.
        merged.Refine(i % 500 ? 15.0f : 0.4f);
        for (const Vector2 p : merged.points()) {
            ASSERT_TRUE(std::isfinite(p.x) && std::isfinite(p.y)) << i;
            add(p.x), add(p.y);
        }
        for (const float t : merged.GetTOfIntersectionsX(30)) add(t);
    }
    EXPECT_EQ(hash, 2653082270590082260u); // must be the same on all devices
}

TEST(Bezier3D, WandersTheSameWayEverywhere) {
    SeededRandom random(1);
    const Bezier3D branch = Bezier3D::GetRandom({0, 0, 0}, {10, 20, 5}, 2, random, 3);
    EXPECT_EQ(branch.segments().size(), 4u);
    // A second generator with the same seed is advanced by 8 draws and must then agree with the
    // first. If the curve drew more or fewer, everything drawn later from the same generator would
    // shift.
    SeededRandom same(1);
    for (int i = 0; i < 3 * 2 + 2; ++i) same.Next();
    EXPECT_EQ(random.Next(), same.Next()); // mirrored handles use no random numbers
    EXPECT_EQ(branch.GetBezierPointAtPosition(0.5f), Vector3(3.19905162f, 10.2911453f, 1.5378387f));

    const Bezier3D rising({{0, 0, 0}, {0, 1, 0}, {0, 2, 0}, {0, 3, 0}});
    // A straight line has no bend that could give a normal, so a fixed perpendicular is expected.
    EXPECT_EQ(rising.GetNormalAtPosition(0.5f), Vector3(1, 0, 0));
    EXPECT_EQ(rising.GetBezierPointAtPosition(1.5f), Vector3(0, 3, 0));
    EXPECT_EQ(rising.ProjectInto2D({1, 1}, 6).lastPoint().x, 1);
}

TEST(Bezier3, KeepsItsConstraint) {
    const auto curve = [](int points) {
        std::vector<Vector3> list;
        for (int i = 0; i < points; ++i) list.emplace_back(static_cast<float>(i + 1), 5.0f, 6.0f);
        return Bezier3(list, BezierConstraintType::CrabBodyMain);
    };
    Bezier3 crab = curve(7);
    // The list began at (1, 5, 6) and ended at (7, 5, 6). The constraint moves the start to the
    // origin and the end to x = 0, z = 100; of the end only y stays free, as the next call shows:
    // it succeeds, but just the 4 is taken over.
    EXPECT_EQ(crab.curve().firstPoint(), Vector3());
    EXPECT_EQ(crab.curve().lastPoint(), Vector3(0, 5, 100));
    EXPECT_TRUE(crab.SetPoint(6, {3, 4, 5}));
    EXPECT_EQ(crab.curve().lastPoint(), Vector3(0, 4, 100));
    EXPECT_FALSE(crab.SetPoint(1, {2, 5, 90}));
    EXPECT_FALSE(crab.DeletePoint(1));
    EXPECT_TRUE(crab.DeletePoint(3));
    // Deleting anchor 3 also removes its handles 2 and 4, so the former point 5 moves up to index
    // 2.
    EXPECT_EQ(crab.curve().points()[2], Vector3(6, 5, 6));
    EXPECT_FALSE(crab.DeletePoint(0));
    EXPECT_LT(crab, curve(10));
    const platform::Ray ray{{0, 4, 100}, {1, 0, 0}};
    EXPECT_EQ(Bezier3::GetClosestT(crab.curve().segments()[0], ray).t, 1);
}

TEST(ShcHelper, MeasuresOutlines) {
    // Two equal points have no direction, yet get a defined angle. A step along +x has the angle
    // 3π/2, which `GetDirection` turns back into x = 1.
    EXPECT_FLOAT_EQ(ShcHelper::GetAngle({}, {}), ShcHelper::PiHalf);
    EXPECT_FLOAT_EQ(ShcHelper::GetAngle({}, {1, 0}), ShcHelper::Pi3half);
    EXPECT_NEAR(ShcHelper::GetDirection(ShcHelper::Pi3half).x, 1, 1e-6f);
    EXPECT_EQ(ShcHelper::GetRelativeY(Wave, {200, 0}), 0.5f);
    EXPECT_TRUE(ShcHelper::RayIntersectsCylinder({0, 10, 0}, {0, -1, 0}, 1, 4).has_value());
    // A ray that starts inside the sphere has no hit, although it would leave the sphere at x = 2.
    EXPECT_FALSE(ShcHelper::RaySphereIntersection({{0, 0, 0}, {1, 0, 0}}, {0, 0, 0}, 2).has_value());
    EXPECT_EQ(ShcHelper::RaySphereIntersection({{-5, 0, 0}, {1, 0, 0}}, {0, 0, 0}, 2), Vector3(-2, 0, 0));
    EXPECT_EQ(ShcHelper::Clamp0360(-30), 330);
    EXPECT_EQ(ShcHelper::GetClosestPointOnLine({0, 0, 0}, {4, 0, 0}, {3, 5, 0}), Vector3(3, 0, 0));
    // The foot of the perpendicular would be at x = 9, beyond the end, so the end point is the
    // answer.
    EXPECT_EQ(ShcHelper::GetClosestPointOnLine({0, 0, 0}, {4, 0, 0}, {9, 5, 0}), Vector3(4, 0, 0));
    EXPECT_EQ(ShcHelper::FindUnitCircleIntersections({-2, 0}, {2, 0}).value().second, Vector2(1, 0));
    EXPECT_FALSE(ShcHelper::FindUnitCircleIntersections({-2, 1.5f}, {2, 0}).has_value());
}

} // namespace
} // namespace Shoalcore
