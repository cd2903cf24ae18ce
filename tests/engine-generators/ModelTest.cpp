#include "engine/generators/kernel/QuadModel.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

namespace Shoalcore {

using namespace platform;

namespace {

using Corners = std::array<int, 4>;

std::vector<Corners> QuadsOf(const QuadModel& model) {
    std::vector<Corners> corners;
    for (const QuadModel::Quad& quad : model.quads) corners.push_back(quad.corners);
    return corners;
}

// Recipes refer to vertices and quads by their numbers, so the order must never change.
TEST(QuadModel, NumbersABox) {
    QuadModel box(1);
    box.SetAsBox({}, One, 1, 1, 1);
    EXPECT_EQ(QuadsOf(box), (std::vector<Corners>{
                                {0, 1, 3, 2}, {0, 4, 5, 1}, {0, 2, 6, 4}, {1, 5, 7, 3}, {2, 3, 7, 6}, {4, 6, 7, 5}}));
    constexpr std::array<std::pair<int, int>, 12> edges{
        {{0, 1}, {1, 3}, {3, 2}, {2, 0}, {0, 4}, {4, 5}, {5, 1}, {2, 6}, {6, 4}, {5, 7}, {7, 3}, {7, 6}}};
    ASSERT_EQ(box.edges.size(), edges.size());
    for (size_t i = 0; i < edges.size(); ++i) EXPECT_EQ(std::pair(box.edges[i].a, box.edges[i].b), edges[i]);
    for (const QuadModel::Quad& quad : box.quads) { // all face outwards
        const Vector3 middle = (box.Position(quad.corners[0]) + box.Position(quad.corners[2])) * 0.5f;
        EXPECT_GT(Dot(box.NormalOf(quad, box.positions), middle), 0.9f);
    }

    QuadModel same(1);
    same.SetAsBox({1, -1}, {-1, 1}, {1, -1});
    EXPECT_EQ(same.positions, box.positions);
    EXPECT_EQ(QuadsOf(same), QuadsOf(box));
    QuadModel segmented(1);
    segmented.SetAsBox({}, One, 2, 2, 2);
    EXPECT_EQ(segmented.VertexCount(), 27);
    EXPECT_EQ(segmented.QuadCount(), 24);
    EXPECT_EQ(segmented.edges.size(), 48u);
}

TEST(QuadModel, NumbersWhatItSplits) {
    QuadModel box(1);
    box.SetAsBox({}, One, 1, 1, 1);
    box.SubDivide();
    EXPECT_EQ(box.VertexCount(), 26);
    EXPECT_EQ(box.edges.size(), 48u);
    EXPECT_EQ(box.Position(8), Vector3(-1, -1, 0)); // middle of the first edge
    EXPECT_EQ(box.Position(20), Vector3(-1, 0, 0)); // middle of the first quad
    EXPECT_EQ(box.colliders[0].size(), 24u);
    box.SubDivide();
    EXPECT_EQ(box.QuadCount(), 96);
    EXPECT_EQ(box.colliders[0].size(), 24u); // colliders stay coarse
}

// With UV islands, quads are split in another order. The recipes of corals rely on it.
TEST(QuadModel, NumbersWhatItSplitsInIslands) {
    QuadModel coral(1);
    coral.SetAsBox({}, {3, 1.5f, 2}, 1, 1, 1);
    coral.PrepareUvIslands();
    EXPECT_EQ(coral.islands.size(), 3u);
    coral.SubDivide();
    EXPECT_EQ(coral.Position(20), Vector3(0, -1.5f, 0)); // middle of the underside

    QuadModel plate(1);
    plate.SetAsBox({}, {1, 0.1f, 1}, 2, 1, 2);
    plate.PrepareUvIslands();
    plate.SubDivide();
    for (const int vertex : {23, 62, 34, 65, 47, 59, 46, 58, 43, 57, 31, 56, 21, 50, 19, 53}) {
        const Vector3 at = plate.Position(vertex);
        EXPECT_FLOAT_EQ(Max(std::fabs(at.x), std::fabs(at.z)), 1) << vertex; // on the rim
    }
    EXPECT_EQ(plate.Position(7), Vector3(0, -0.1f, 0));
}

TEST(QuadModel, PushesAQuadOut) {
    QuadModel box(1);
    box.SetAsBox({}, One, 1, 1, 1);
    const std::vector<Vector3> before = box.positions;
    box.Extrude(4, {0, 6, 0}, true);
    EXPECT_EQ(box.QuadCount(), 10);
    EXPECT_TRUE(std::equal(before.begin(), before.end(), box.positions.begin()));
    EXPECT_EQ(box.quads.back().corners, (Corners{8, 9, 10, 11}));
    constexpr std::array below{2, 3, 7, 6};
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(box.Position(8 + i), box.Position(below[static_cast<size_t>(i)]) + Vector3(0, 6, 0));
    ASSERT_EQ(box.colliders.size(), 2u);
    EXPECT_EQ(box.colliders[0].size(), 5u);
    EXPECT_EQ(box.GetDefaultColliderMeshes()[1].size(), 8u);
}

TEST(QuadModel, WeldsCopies) {
    QuadModel box(1);
    box.SetAsBox({}, One, 1, 1, 1);
    const auto numbers = box.DuplicateAndMergeCurrent(std::array<Vector3, 2>{Vector3(), {4, 0, 0}}, {{4, 8}}, {3});
    EXPECT_EQ(box.VertexCount(), 15);
    EXPECT_EQ(box.QuadCount(), 11);
    EXPECT_EQ(numbers[1][0], numbers[0][4]);
    EXPECT_EQ(box.Position(4), Vector3(2, -1, -1)); // halfway between the merged vertices
}

TEST(QuadModel, DrawsNothingWhereThereIsNoChoice) {
    QuadModel drawn(7), untouched(7);
    EXPECT_EQ(drawn.RandomFloatBeween(3, 3), 3);
    EXPECT_EQ(drawn.RandomFloatBeween(5, 2), 5);
    EXPECT_EQ(drawn.RandomFloat(), untouched.RandomFloat());
}

TEST(QuadModel, BendsAndSizes) {
    QuadModel column(1);
    column.SetAsBox({0, 5, 0}, {0, 5, 0}, 1, 4, 1);
    std::vector<int> all;
    for (int v = 0; v < column.VertexCount(); ++v) all.push_back(v);
    column.BendXZ({}, 0, 90, all);
    const float radius = 2 * 10 / Pi; // a quarter of a circle
    EXPECT_NEAR(Distance(column.Position(column.VertexCount() - 1), Vector3(-radius, radius, 0)), 0, 1e-4f);

    QuadModel box(1);
    box.SetAsBox({3, 4, 5}, {2, 1, 0.5f}, 2, 1, 1);
    EXPECT_EQ(box.ScalePlaceCalcSize(10), Vector3(10, 5, 2.5f));
    EXPECT_EQ(box.Position(0), Vector3(-5, -2.5f, -1.25f));
}

} // namespace

} // namespace Shoalcore
