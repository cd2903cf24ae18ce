/*
 * Checks the maths in two ways: fixed input with known answers, above all at limits and for
 * degenerate cases, and random input for which two ways to the same result must agree. The
 * generators start from fixed seeds, so a failure can be repeated. Angles are in degrees. The last
 * test runs a small simulation, in which the controller has to turn a body and bring it to rest.
 */
#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Hull.h"
#include "platform/maths/Matrix4.h"
#include "platform/maths/PointTree.h"
#include "platform/maths/Random.h"
#include "platform/maths/RotationController.h"

#include <gtest/gtest.h>

#include <limits>
#include <set>

namespace platform {
namespace {

constexpr float NaN = std::numeric_limits<float>::quiet_NaN();
constexpr int Lowest = std::numeric_limits<int>::min();

// Fails for NaN as well, because a comparison with NaN is false.
void ExpectNear(Vector3 a, Vector3 b, float most = 1e-4f) {
    EXPECT_LE(Distance(a, b), most) << a.x << " " << a.y << " " << a.z << " and " << b.x << " " << b.y << " " << b.z;
}

TEST(MathsTest, NumbersAtTheirLimits) {
    // Halves go to the even neighbour: 2.5 to 2 and -3.5 to -4. ToInt cuts off instead, and what
    // doesn't fit into an int, NaN included, becomes the lowest int.
    EXPECT_EQ(RoundToInt(2.5f), 2);
    EXPECT_EQ(RoundToInt(-3.5f), -4);
    EXPECT_EQ(ToInt(-2.9f), -2);
    EXPECT_EQ(ToInt(2147483648.0), Lowest);
    EXPECT_EQ(ToInt(2147483647.9), 2147483647);
    EXPECT_EQ(RoundToInt(NaN), Lowest);
    // The order of the arguments matters: a comparison with NaN is false, and then the second
    // argument is returned.
    EXPECT_EQ(Min(NaN, 3.0f), 3);
    EXPECT_TRUE(std::isnan(Max(3.0f, NaN)));
    // The tolerance grows with the numbers, so 0.0009 is little beside 1000, but next to 0 even
    // 1e-30 is a difference.
    EXPECT_TRUE(NearlyEqual(1000, 1000.0009f));
    EXPECT_FALSE(NearlyEqual(0, 1e-30f));
    EXPECT_EQ(DeltaAngle(350, 10), 20);
    EXPECT_EQ(DeltaAngle(0, 180), 180);
    // The result isn't brought back below 360: 350 + 10 stays 360. If the step is longer than the
    // way, here 30 degrees, the target is returned as it was given.
    EXPECT_EQ(MoveTowardsAngle(350, 20, 10), 360);
    EXPECT_EQ(MoveTowardsAngle(350, 20, 40), 20);
    // 360 - 1e-9 rounds to 360 as a float, which is outside the range, so it has to become 0.
    EXPECT_EQ(Repeat(-1e-9f, 360), 0);
    // Halves go to the even number here too, 0.5 to 0 and 1.5 to 2, and parts outside 0 to 1 are
    // clamped.
    EXPECT_EQ(Color32(Color(0.5f / 255, 1.5f / 255, 7, -1)), Color32(0, 2, 255, 0));
}

TEST(MathsTest, ColoursGoBothWays) {
    Random random(4);
    for (int i = 0; i < 1000; ++i) {
        const Color color{random.Value(), random.Value(), random.Value()};
        const Hsv hsv = ToHsv(color);
        const Color back = FromHsv(hsv.h, hsv.s, hsv.v);
        ExpectNear({color.r, color.g, color.b}, {back.r, back.g, back.b});
    }
    EXPECT_EQ(FromHsv(1, 1, 1), FromHsv(0, 1, 1));
}

TEST(MathsTest, KnownRotations) {
    ExpectNear(FromEuler(0, 90, 0) * AxisZ, AxisX);
    ExpectNear(FromEuler(90, 0, 0) * AxisY, AxisZ);
    ExpectNear(FromEuler(0, 0, 90) * AxisX, AxisY);
    ExpectNear(FromEuler(90, 0, 90) * AxisX, AxisZ); // rotates around z first
    // The right factor acts first: y turns to z around x, then z to x around y.
    ExpectNear((AngleAxis(90, AxisY) * AngleAxis(90, AxisX)) * AxisY, AxisX);
    ExpectNear(LookRotation(AxisX) * AxisZ, AxisX);
    ExpectNear(LookRotation(AxisX) * AxisY, AxisY);
    ExpectNear(LookRotation(AxisY) * AxisZ, AxisY); // the direction is the same as `up`
    EXPECT_EQ(LookRotation({}), Quaternion());
    EXPECT_EQ(Lerp(Quaternion(0, 0, 0, 0), FromEuler(0, 90, 0), 0.3f).Normalized(), FromEuler(0, 90, 0).Normalized());

    float degrees = 0;
    Vector3 axis;
    AngleAxis(270, AxisY).ToAngleAxis(degrees, axis);
    EXPECT_NEAR(degrees, 270, 1e-3);
    ExpectNear(axis, AxisY);

    // At 90 and 270 around x, the turns around y and z have the same effect, so the whole of it
    // must come back in y, with z as 0.
    const Vector3 angles[] = {{90, 30, 0}, {270, 200, 0}, {33, 271.5f, 12}, {0, 0, 180}, {359, 1, 0.5f}};
    for (const Vector3 euler : angles) ExpectNear(FromEuler(euler).Euler(), euler, 0.01f);

    Random random(5);
    for (int i = 0; i < 2000; ++i) {
        const Quaternion a = random.Rotation(), b = random.Rotation();
        const Vector3 v = random.OnSphere(), w = random.OnSphere();
        // Compares what the rotations do and not their angles, as different angles can describe
        // the same rotation.
        ExpectNear(FromEuler(a.Euler()) * v, a * v, 1e-3f);
        ExpectNear(a * (b * v), (a * b) * v);
        ExpectNear(a.Inverse() * (a * v), v);
        ExpectNear(FromTo(v, w) * v, w);
        // Scales first, then rotates, then moves. The next line does it with a negative scale,
        // which mirrors, and must be invertible too.
        ExpectNear(PoseMatrix(w, a, {1, 2, 3}).Point(v), w + a * (v * Vector3(1, 2, 3)));
        ExpectNear(PoseMatrix(w, a, {1, -2, 3}).Inverse().Point(PoseMatrix(w, a, {1, -2, 3}).Point(v)), v);
        EXPECT_NEAR(Angle(RotateTowards(a, b, 10), b), Max(Angle(a, b) - 10, 0.0f), 0.05f);
        // The length moves from 2 towards 5 by at most 0.5, apart from the turn of at most 10
        // degrees.
        const Vector3 turned = RotateTowards(v * 2, w * 5, 10, 0.5f);
        EXPECT_NEAR(Angle(turned, w), Max(Angle(v, w) - 10, 0.0f), 0.05f);
        EXPECT_NEAR(turned.Length(), 2.5f, 1e-4f);
    }
    // Opposite vectors have no cross product to turn around, so another axis must be found.
    ExpectNear(FromTo(AxisX, -AxisX) * AxisX, -AxisX);
    EXPECT_NEAR(Slerp(AxisX, AxisX * -3, 0.5f).Length(), 2, 1e-4f);
    const Quaternion slow = AngleAxis(0.1f, AxisY);
    EXPECT_NEAR(Angle({}, Slerp({}, slow, 0.5f)), 0.05f, 0.005f) << "a slow turn goes on between two steps";
}

TEST(MathsTest, BoxesAndRays) {
    // Centre and half the size: the box goes from 0 to 2 in x and from -1 to 1 in y and z. Its
    // border belongs to it, a ray that starts inside hits at 0, and one that leads away doesn't
    // hit.
    Box box{{1, 0, 0}, {1, 1, 1}};
    EXPECT_TRUE(box.Contains({2, 1, 1}));
    EXPECT_EQ(box.Hit({{-5, 1, 0}, AxisX}), 5);
    EXPECT_EQ(box.Hit({{1, 0, 0}, AxisY}), 0);
    EXPECT_EQ(box.Hit({{-5, 1.1f, 0}, AxisX}), std::nullopt);
    EXPECT_EQ(box.Hit({{5, 0, 0}, AxisX}), std::nullopt);
    box.Grow(Vector3(-2, 0, 0));
    EXPECT_EQ(box.Min().x, -2);
    EXPECT_EQ(box.Closest({9, 0, 0}).x, 2);
    EXPECT_EQ(Plane(AxisY, Vector3(0, 2, 0)).Hit({{0, 5, 0}, -AxisY}), 3);
}

TEST(RandomTest, RangesAndTheirEnds) {
    Random random(1);
    std::set<int> seen;
    // The upper end is excluded: 3 never comes.
    for (int i = 0; i < 1000; ++i) seen.insert(random.Int(-2, 3));
    EXPECT_EQ(seen, (std::set<int>{-2, -1, 0, 1, 2}));
    bool high = false, low = false;
    for (int i = 0; i < 100; ++i) {
        // The width of this range, 2^32 - 1, doesn't fit into an int. An overflow would show as
        // values from only a part of it.
        const int value = random.Int(Lowest, 2147483647);
        high = high || value > 1 << 30;
        low = low || value < -(1 << 30);
    }
    EXPECT_TRUE(high && low);

    const Random::State state = random.Save();
    const float next = random.Value();
    random.Restore(state);
    EXPECT_EQ(random.Value(), next);

    // Sets the next fractions, where 1 stands for the top of a range. Float reaches its end with
    // it, but Below(4) must stop at 3, and an empty range such as 6 to 6 returns its start.
    random.Script({0, 1, 0.5, 1, 1});
    EXPECT_EQ(random.Value(), 0);
    EXPECT_EQ(random.Float(2, 3), 3);
    EXPECT_EQ(random.Int(0, 4), 2);
    EXPECT_EQ(random.Int(6, 6), 6);
    EXPECT_EQ(random.Below(4), 3);
    EXPECT_LT(random.Unit(), 1);
}

TEST(PointTreeTest, AnswersInOrderWithTheBorder) {
    std::vector<Vector3> points;
    // The pattern repeats after 700 points, so there are several points at the same place, each of
    // which must be found with its own index.
    for (int i = 0; i < 2000; ++i)
        points.emplace_back(static_cast<float>(i * 37 % 100), static_cast<float>(i % 7), 0.0f);
    const PointTree tree(points);
    std::vector<int> found, expected;
    for (const Vector3 center : {Vector3(50, 3, 0), Vector3(-5, 0, 0)}) {
        tree.Within(center, 5, found);
        expected.clear();
        // Tries every point in turn, so the indices are in rising order, and the tree has to
        // return them in that order too.
        for (int i = 0; i < 2000; ++i)
            if (SqrDistance(points[static_cast<size_t>(i)], center) <= 25) expected.push_back(i);
        EXPECT_EQ(found, expected);
        EXPECT_FALSE(found.empty());
    }
    EXPECT_TRUE(tree.AnyWithin({-5, 0, 0}, 5)); // a point exactly on the border counts
    EXPECT_FALSE(tree.AnyWithin({-5, 0, 0}, 4.99f));
    // `found` still holds the result from above, so this also shows that Within empties it first.
    PointTree({}).Within({}, 5, found);
    EXPECT_TRUE(found.empty());
}

TEST(HullTest, KeepsExactPointsAndTurnsFacesOutwards) {
    std::vector<Vector3> points;
    // The three lowest bits of i pick the corner, one bit for each axis.
    for (int i = 0; i < 8; ++i) // a rotated box; a point inside and a duplicate follow
        points.push_back(FromEuler(10, 20, 30) * Vector3(i & 1 ? 30.1f : -30, i & 2 ? 10.3f : 0, i & 4 ? 5.7f : 1));
    points.emplace_back(FromEuler(10, 20, 30) * Vector3(1, 2, 3));
    points.push_back(points.front());
    const Hull hull = ConvexHull(points);
    EXPECT_EQ(hull.Vertices.size(), 8u);
    // Compared exactly: the hull must pass on the given points, not ones calculated anew.
    for (const Vector3 vertex : hull.Vertices) EXPECT_NE(std::find(points.begin(), points.end(), vertex), points.end());
    const Vector3 inside = points[8];
    for (const std::vector<int>& face : hull.Faces) {
        const auto corner = [&](size_t i) { return hull.Vertices[static_cast<size_t>(face[i])]; };
        const Vector3 normal = Cross(corner(1) - corner(0), corner(2) - corner(0));
        // The corners must run in such an order that this product points away from the inner
        // point.
        EXPECT_GT(Dot(normal, corner(0) - inside), 0);
    }

    // All in one plane, so there is no volume to enclose.
    const std::vector<Vector3> flat = {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 1, 0}, {0.5f, 0.5f, 0}};
    EXPECT_THROW(ConvexHull(flat), std::invalid_argument);
    points[3].x = NaN;
    EXPECT_THROW(ConvexHull(points), std::invalid_argument);
}

TEST(RotationControllerTest, HalfATurnSettlesAtEveryGainInUse) {
    for (const float gain : {25.0f, 100.0f, 360.0f}) {
        for (const float factor : {1.0f, 50.0f}) {
            const RotationController controller{gain, gain * 0.0001f};
            Quaternion now;
            // Not 180, where both ways round would be equally long.
            const Quaternion wanted = AngleAxis(179, AxisY);
            Vector3 spin;
            // The last time it was further off than that, so it also counts if it swings out again
            // after arriving.
            float settled = 0; // since when it has stayed within 5 degrees
            for (float time = 0; time < 6; time += 0.02f) {
                // With the large factor, the acceleration is multiplied by 50 at 180 degrees,
                // falling to 1 at the target; at 179 it is 50 - 49 * sqrt(1 / 180), about 46.
                spin += controller.Acceleration(now, wanted, spin, 0.02f) *
                        (0.02f * (factor > 1 ? 50 - 49 * std::sqrt(1 - Angle(now, wanted) / 180) : 1));
                spin *= 1 - 3 * 0.02f; // the body's drag
                // `spin` is in radians per second, and its direction is the axis.
                now = (AngleAxis(spin.Length() * 0.02f * ToDegrees, spin) * now).Normalized();
                if (Angle(now, wanted) > 5) settled = time;
            }
            EXPECT_LT(settled, 4) << gain << " " << factor;
        }
    }
}

} // namespace
} // namespace platform
