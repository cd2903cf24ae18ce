/*
 * Checks meshes built around Bezier outlines by probing them with points. At counts the triangles
 * that cover a point and blends their texture coordinates there, and the tests compare this with
 * distances and shares measured on the curve itself. The remaining tests pin exact results of ear
 * clipping, of list helpers and of walks along a seam.
 */
#include "engine/maths/OutlineMesh.h"

#include "engine/maths/ArrayHelper.h"
#include "engine/maths/Bezier.h"
#include "engine/maths/MathLib.h"
#include "engine/maths/Seam.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using platform::Vector2;
using platform::Vector3;

struct Hit {
    int count = 0;
    Vector3 place; // in the pattern's texture
};

// Covering triangles are counted rather than stopping at the first, so 0 reveals a hole and 2 an
// overlap. With several hits, `place` comes from the last one; without a hit it keeps its initial
// value.
Hit At(const TextureMesh& mesh, Vector2 p) {
    Hit hit;
    for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
        const auto vertex = [&](size_t k) { return static_cast<size_t>(mesh.triangles[i + k]); };
        const Vector2 a = mesh.positions[vertex(0)].XY(), b = mesh.positions[vertex(1)].XY(),
                      c = mesh.positions[vertex(2)].XY();
        if (!MathLib::IsPointInTriangle(a, b, c, p)) continue;
        ++hit.count;
        // u and v are the weights of b and c, as shares of the whole triangle's area. For a = (0,
        // 0), b = (2, 0), c = (0, 2) and p = (1, 0) they are 0.5 and 0, halfway between a and b.
        // The signs cancel out, so the winding doesn't matter.
        const float whole = Cross(b - a, c - a), u = Cross(p - a, c - a) / whole, v = Cross(b - a, p - a) / whole;
        hit.place = mesh.coordinates[vertex(0)] * (1 - u - v) + mesh.coordinates[vertex(1)] * u +
                    mesh.coordinates[vertex(2)] * v;
    }
    return hit;
}

// The anchor (20, 10) lies between two at y = 20 and dents the shape, which makes it concave.
const std::vector<Vector2> Bean{{0, 0}, {20, -8}, {40, 0}, {36, 20}, {20, 10}, {4, 20}};

TEST(OutlineMesh, FillsConcaveShapesOnce) {
    for (const bool reversed : {false, true}) {
        std::vector<Vector2> anchors = Bean;
        if (reversed) std::reverse(anchors.begin(), anchors.end());
        const Bezier outline = Bezier::Through(anchors, {}, true);
        EXPECT_EQ(outline.IsClockwise(), reversed);
        const TextureMesh mesh = MakeOutlineMesh(outline, {.minOutset = 1, .maxOutset = 1});
        std::vector<Vector2> edge;
        // Stops at 399 / 400, because a closed outline ends where it begins.
        for (int i = 0; i < 400; ++i) edge.push_back(outline.GetBezierPointAtPosition(static_cast<float>(i) / 400));
        int inside = 0;
        // With these starts and steps no sample falls on the whole coordinates of the anchors.
        for (float x = -4.03f; x < 45; x += 1.7f)
            for (float y = -12.01f; y < 25; y += 1.3f) {
                const Vector2 p(x, y);
                const float away = Distance(p, outline.GetBezierPointAtPosition(outline.GetClosestTOnBezier(p)));
                const bool isInside = MathLib::IsPointInPolygon(edge, p);
                // Inside, only the outline itself is an edge; outside, the mesh ends at its outset
                // of 1. An outside point at 0.8 is skipped, one at 0.5 must be covered and one at
                // 1.5 must not.
                if (std::fabs(away - (isInside ? 0.0f : 1.0f)) < 0.3f || away < 0.3f) continue; // too close to an edge
                EXPECT_EQ(At(mesh, p).count, isInside || away < 1 ? 1 : 0) << x << ", " << y;
                inside += isInside;
            }
        // Makes sure that the loop has really tested points inside and hasn't skipped nearly
        // everything.
        EXPECT_GT(inside, 100);
    }
}

// Along a band, the pattern repeats evenly and as often as wanted. The band has no holes.
TEST(OutlineMesh, LaysBandsWithoutHoles) {
    const Bezier circle = Bezier::Through(std::vector<Vector2>{{20, 0}, {0, 20}, {-20, 0}, {0, -20}}, {}, true);
    for (const float repeats : {1.0f, 2.0f, 2.5f})
        for (const bool closed : {false, true}) {
            const TextureMesh mesh = MakeOutlineMesh(
                circle,
                {.isBorder = true, .connectEnds = closed, .minOutset = 4, .maxOutset = 4, .repeatCount = repeats});
            for (int i = 0; i < 97; ++i) {
                // The 0.37 keeps the shares off both ends: they run from about 0.004 to 0.994.
                const float share = (static_cast<float>(i) + 0.37f) / 97;
                const Vector2 p = circle.GetBezierPointAtPosition(share);
                // The circle has a radius of about 20, so this point lies about 0.4 outside the
                // line, well within the outset of 4.
                const Hit hit = At(mesh, p * 1.02f);
                ASSERT_EQ(hit.count, 1) << repeats << " " << i;
                // Only the fraction counts, as the pattern starts again after each repeat: a share
                // of 0.6 with 2.5 repeats gives 1.5, thus 0.5.
                const float wanted = share * repeats - std::floor(share * repeats);
                // At the seam between two repeats 0 and 1 are the same place, so a tiny shift
                // there would look like an error of almost 1.
                if (wanted > 0.03f && wanted < 0.97f) {
                    EXPECT_NEAR(hit.place.x, wanted, 0.03f) << repeats << " " << i;
                }
            }
        }
}

TEST(OutlineMesh, BandsKeepTheOpacityOfTheirColour) {
    const Bezier line = Bezier::Through(std::vector<Vector2>{{0, 0}, {10, 0}, {20, 0}}, {}, false);
    for (const bool fading : {false, true}) {
        const TextureMesh mesh = MakeOutlineMesh(
            line, {.color = {1, 0, 0, 0.4f}, .isBorder = true, .isFading = fading, .connectEnds = false});
        const auto faintest = [](const platform::Color& a, const platform::Color& b) { return a.a < b.a; };
        const auto [least, most] = std::minmax_element(mesh.colors.begin(), mesh.colors.end(), faintest);
        EXPECT_NEAR(most->a, 0.4f, 0.01f);
        // Fading brings the faintest vertices to 0, while the strongest ones above still have the
        // colour's own 0.4.
        EXPECT_NEAR(least->a, fading ? 0 : 0.4f, 0.01f);
    }
}

TEST(MathLib, ClipsEars) {
    const std::vector<Vector3> square{{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}};
    std::vector<int> triangles;
    MathLib::TriangulateConcavePolygonIndexVersion(square, std::vector<int>{0, 1, 2, 3}, triangles,
                                                   MathLib::TriangulationCase::XY);
    // Both triangles share the diagonal from 1 to 3 and run clockwise, although the square is
    // given counter-clockwise.
    EXPECT_EQ(triangles, (std::vector<int>{0, 3, 1, 1, 3, 2}));
}

TEST(ArrayHelper, ChangesCopies) {
    using List = std::vector<int>;
    List list{1, 2, 3};
    // The new element repeats the last one; an empty list gets a 0.
    EXPECT_EQ(ArrayHelper::AddElement(list), (List{1, 2, 3, 3}));
    EXPECT_EQ(ArrayHelper::AddElement(List()), List{0});
    // The appended span looks into the very list that is being extended, which must not disturb
    // the result.
    EXPECT_EQ(ArrayHelper::Append(list, std::span<const int>(list).first(2)), (List{1, 2, 3, 1, 2}));
    EXPECT_EQ(ArrayHelper::RemoveAtPosition(list, 1), (List{1, 3}));
    EXPECT_EQ(ArrayHelper::RemoveAtPosition(list, 3), list);
    EXPECT_EQ(ArrayHelper::Remove(list, 3), (List{1, 2}));
    // These calls change the list itself. Only the first has an effect, swapping 1 and 2; position
    // 3 doesn't exist and position 2 has nothing after it.
    ArrayHelper::MoveDown(list, 0);
    ArrayHelper::MoveUp(list, 3);
    ArrayHelper::MoveDown(list, 2);
    EXPECT_EQ(list, (List{2, 1, 3}));
}

TEST(Seam, IsWalkedBothWays) {
    Seam seam;
    for (int i = 0; i < 5; ++i) seam.AddVertexIndex(10 + i, Vector3(static_cast<float>(i), 0, 0));
    // Repeating the vertex at either end adds nothing: 10 and 14 turn up once in the walks below.
    seam.AddVertexIndex(14, {});
    seam.InsertVertexIndexAt0(10, {});
    EXPECT_EQ(seam.GetVertexIdxList(1, 3, false), (std::vector<int>{11, 12, 13}));
    // The first two arguments are positions, not vertex indices. Backwards, the walk goes from
    // position 1 to 0, wraps round to 4 and ends at 3.
    EXPECT_EQ(seam.GetVertexIdxList(1, 3, true), (std::vector<int>{11, 10, 14, 13}));
    EXPECT_EQ(seam.GetVertexIdxListCircleCW({2.2f, 0}), (std::vector<int>{12, 11, 10, 14, 13}));
    // Vertex 15 lies at x = 9, so it is the nearest to x = 8. There is no vertex 99 to insert
    // before, and that call must not upset the search.
    seam.InsertAfterVertexIdx(14, 15, {9, 0, 0});
    seam.InsertBeforeVertexIdx(99, 16, {});
    EXPECT_EQ(seam.GetVertexIdx({8, 0}), 15);
    EXPECT_EQ(Seam().GetVertexIdx({}), 0);
}

} // namespace
} // namespace Shoalcore
