/*
 * Checks how a tree of transforms behaves: world poses under changing parents, mirrored and zero
 * scales, Euler angles, change versions and sibling order. Nodes come from the fixture's Make,
 * which hangs a new object below an optional parent; the tests then move, turn and rehang them and
 * compare what they report. Random inputs use fixed seeds, so that a failure can be repeated. Near
 * compares vectors where rounding is expected.
 */
#include "platform/maths/Random.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <cmath>
#include <ostream>

namespace platform {

namespace {

testing::AssertionResult Near(Vector3 a, Vector3 b, float within = 1e-3f) {
    // The tolerance grows with the expected vector but never falls below `within`: at length 50
    // the default allows 0.05, at length 0 still 0.001.
    const float scale = std::max(1.0f, b.Length());
    if ((a - b).Length() <= within * scale) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "(" << a.x << " " << a.y << " " << a.z << ") is not (" << b.x << " " << b.y
                                       << " " << b.z << ")";
}

} // namespace

class TransformTest : public testing::Test {
protected:
    World world;
    Transform& Make(Transform* parent = nullptr) { return Create("node", parent).Transform(); }
};

TEST_F(TransformTest, KeepsTheWorldPoseThroughAnyParents) {
    Random random(4);
    const auto point = [&] {
        const float x = random.Float(-50, 50), y = random.Float(-50, 50), z = random.Float(-50, 50);
        return Vector3(x, y, z);
    };
    std::vector<Transform*> nodes;
    for (int i = 0; i < 30; ++i) {
        // The parent is picked among the nodes already made, so the first node is a root and no
        // loop can arise.
        Transform& node = Make(nodes.empty() ? nullptr : nodes[static_cast<size_t>(random.Below(i))]);
        node.SetLocalPosition(point());
        node.SetLocalRotation(random.Rotation());
        const float size = random.Float(0.5f, 2);
        // Every third node is mirrored. Of the others, 7, 14 and 28 are stretched along x only,
        // and the rest are scaled evenly.
        node.SetLocalScale(i % 3 == 0   ? Vector3(-size, size, size)
                           : i % 7 == 0 ? Vector3(size, 1, 1)
                                        : Vector3(size, size, size));
        nodes.push_back(&node);
    }
    for (int i = 0; i < 500; ++i) {
        Transform& moved = *nodes[static_cast<size_t>(random.Below(30))];
        Transform* parent = i % 10 == 0 ? nullptr : nodes[static_cast<size_t>(random.Below(30))];
        // A node can't hang below its own descendant, so such picks are skipped.
        if (parent && parent->IsBelow(moved)) continue;
        const Vector3 position = moved.Position();
        const Quaternion rotation = moved.Rotation();
        moved.SetParent(parent);
        // SetParent keeps the world pose unless told otherwise, even when the old or new parents
        // are mirrored or stretched.
        EXPECT_EQ(moved.Position(), position);
        EXPECT_EQ(moved.Rotation(), rotation);
        const Vector3 wanted = point();
        moved.SetPosition(wanted);
        EXPECT_EQ(moved.Position(), wanted);
        const float size = std::fabs(moved.Scale().x);
        // Scales multiply down the chain, and ten nodes of scale 2 already give 1024. Beyond these
        // limits the way to local space and back loses too much precision to be judged.
        if (size < 1e-3f || size > 1e3f) continue;
        EXPECT_TRUE(Near(moved.PointToWorld(moved.PointToLocal({1, 2, 3})), {1, 2, 3}, 0.02f));
    }
}

TEST_F(TransformTest, ScalesAndMirrors) {
    Transform& mirror = Make();
    mirror.SetLocalScale({-2, 2, 2});
    mirror.SetEuler({0, 30, 0});
    Transform& fish = Make(&mirror);
    fish.SetLocalEuler({10, 50, 70});
    fish.SetLocalPosition({1, 0, 0});
    // The parent's flip shows up in the child as a negative x scale. The drawn z axis therefore
    // agrees with Forward while the drawn x axis runs against Right, both twice as long.
    EXPECT_TRUE(Near(fish.VectorToWorld({0, 0, 1}), fish.Forward() * 2)) << "what is drawn looks where it heads";
    EXPECT_TRUE(Near(fish.VectorToWorld({1, 0, 0}), fish.Right() * -2));
    EXPECT_EQ(fish.Scale(), Vector3(-2, 2, 2));
    // Without its parent the fish has to carry the flip and the doubling in its own scale.
    fish.SetParent(nullptr);
    EXPECT_TRUE(Near(fish.Scale(), {-2, 2, 2}));

    Transform& flat = Make();
    flat.SetLocalScale({1, 0, 1});
    Transform& pressed = Make(&flat);
    pressed.SetPosition({3, 4, 5});
    // The parent squashes y to 0, so no local position can reach a height of 4. The height is
    // given up while x and z still arrive, and detaching keeps the 0.
    EXPECT_EQ(pressed.Position(), Vector3(3, 0, 5)) << "nothing divides by zero";
    EXPECT_TRUE(std::isfinite(pressed.PointToLocal({1, 2, 3}).Length()));
    pressed.SetParent(nullptr);
    EXPECT_EQ(pressed.Position(), Vector3(3, 0, 5));
}

TEST_F(TransformTest, TurnsAsThePictureDoes) {
    // Angles are in degrees. A positive x turns forward down, and the last two cases fix the
    // order: the turns about x and z come before the one about y. For {90, 90, 0}, x takes up to
    // +z, and from there y takes it to +x.
    const struct {
        Vector3 euler, forward, up;
    } cases[] = {
        {{0, 0, 0}, {0, 0, 1}, {0, 1, 0}},    {{0, 90, 0}, {1, 0, 0}, {0, 1, 0}},
        {{90, 0, 0}, {0, -1, 0}, {0, 0, 1}},  {{0, 0, 90}, {0, 0, 1}, {-1, 0, 0}},
        {{90, 90, 0}, {0, -1, 0}, {1, 0, 0}}, {{0, 180, 90}, {0, 0, -1}, {1, 0, 0}},
    };
    Transform& node = Make();
    for (const auto& one : cases) {
        node.SetEuler(one.euler);
        EXPECT_TRUE(Near(node.Forward(), one.forward) && Near(node.Up(), one.up))
            << one.euler.x << " " << one.euler.y << " " << one.euler.z;
    }
    Random random(9);
    for (int i = 0; i < 1000; ++i) {
        const Quaternion wanted = random.Rotation();
        node.SetRotation(wanted);
        // Several triples of angles describe one rotation, so the angles are checked only for
        // their range, and the rotation they build is compared with the wanted one.
        const Vector3 euler = node.Euler();
        for (int axis = 0; axis < 3; ++axis) ASSERT_TRUE(euler[axis] >= 0 && euler[axis] < 360);
        EXPECT_LT(Angle(FromEuler(euler), wanted), 0.1f);
    }
    node.SetPosition({1, 1, 1});
    // From z = 1 to z = -4 the way leads along -z, whatever rotation the loop left behind.
    node.LookAt({1, 1, -4});
    EXPECT_TRUE(Near(node.Forward(), {0, 0, -1}));
}

TEST_F(TransformTest, VersionTellsWhetherAnythingMoved) {
    Transform& parent = Make();
    Transform& child = Make(&parent);
    uint32_t seen = child.Version();
    // Reports whether the version changed since the last call and remembers the current one. Both
    // reads of Version must agree, so it doesn't matter which side is evaluated first.
    const auto moved = [&] { return std::exchange(seen, child.Version()) != child.Version(); };
    EXPECT_FALSE(moved());
    parent.SetPosition({1, 0, 0});
    EXPECT_TRUE(moved());
    parent.SetPosition({1, 0, 0});
    // Reading the position in between must not count as a change either.
    child.Position();
    EXPECT_FALSE(moved()) << "the same value is no change";
    parent.SetPosition({2, 0, 0});
    parent.SetLocalScale({2, 2, 2});
    EXPECT_TRUE(moved());
    // The local pose stays and now counts from the world, so the child leaves the place its parent
    // gave it.
    child.SetParent(nullptr, Keep::Local);
    EXPECT_TRUE(moved());
}

TEST_F(TransformTest, SiblingsKeepTheirOrder) {
    tests::RecordingLog log;
    Transform& parent = Make();
    Transform *a = &Make(&parent), *b = &Make(&parent), *c = &Make(&parent);
    // From a, b, c the first call makes c, a, b. The second index lies past the end and is held to
    // the last place, which gives c, b, a.
    c->SetSiblingIndex(0);
    a->SetSiblingIndex(99);
    EXPECT_EQ((std::vector<Transform*>{c, b, a}),
              std::vector<Transform*>(parent.Children().begin(), parent.Children().end()));
    EXPECT_EQ(a->SiblingIndex(), 2);
    // The gap closes at once, with no frame in between.
    Destroy(&b->Owner());
    EXPECT_EQ(a->SiblingIndex(), 1);
    // a is a child of parent, so this would close a loop. The call is refused with a message and
    // parent stays a root.
    parent.SetParent(a);
    EXPECT_EQ(parent.Parent(), nullptr);
    EXPECT_TRUE(log.Has("can't hang below itself"));
}

} // namespace platform
