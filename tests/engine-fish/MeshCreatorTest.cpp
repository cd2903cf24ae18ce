/*
 * Checks mesh refinement, extrusion and smoothing on a small flat sheet whose results can be
 * worked out by hand. Sheet supplies 25 vertices and 32 triangles to both tests, and the expected
 * indices depend on its row-by-row numbering.
 */
#include "engine/fish/body/MeshCreator.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <map>

namespace Shoalcore {
namespace {

using platform::Vector2;
using platform::Vector3;

// A flat square of 4 × 4 fields with two triangles each.
MeshCreator Sheet() {
    std::vector<Vector3> positions;
    std::vector<Vector2> uvs;
    std::vector<int> triangles;
    for (int y = 0; y <= 4; ++y)
        for (int x = 0; x <= 4; ++x) {
            positions.emplace_back(static_cast<float>(x), 0.0f, static_cast<float>(y));
            uvs.emplace_back(static_cast<float>(x) / 4, static_cast<float>(y) / 4);
            // Five vertices make a row, so 12 is the centre (2 * 5 + 2) and 24 the last corner.
            // Both triangles of a field face up.
            const int i = y * 5 + x;
            if (x < 4 && y < 4) triangles.insert(triangles.end(), {i, i + 5, i + 6, i, i + 6, i + 1});
        }
    return {positions, uvs, triangles};
}

TEST(MeshCreator, RefinesWithoutCracks) {
    MeshCreator sheet = Sheet();
    std::vector<float> map(16, 0);
    // Field 5 is column 1 in row 1, away from the rim.
    map[5] = 1; // only one field is to be refined
    sheet.Subdivide(map, 4, 0.5f);
    EXPECT_GT(sheet.triangles().size(), 32u);
    std::map<std::pair<int, int>, int> faces;
    float area = 0;
    for (const MeshCreator::Triangle& t : sheet.triangles()) {
        // Both neighbours count an edge under the same ordered pair. If only one side were split,
        // the long edge and its halves would each count once inside the sheet, not twice.
        for (const auto& [a, b] : {std::pair(t.idx0, t.idx1), std::pair(t.idx1, t.idx2), std::pair(t.idx2, t.idx0)})
            ++faces[std::minmax({a, b})];
        const auto at = [&](int i) { return sheet.vertices()[static_cast<size_t>(i)]; };
        area += Cross(at(t.idx1) - at(t.idx0), at(t.idx2) - at(t.idx0)).y / 2;
    }
    EXPECT_NEAR(area, 16, 1e-4f); // all face the same way
    for (const auto& [edge, count] : faces) {
        const Vector3 middle =
            (sheet.vertices()[static_cast<size_t>(edge.first)] + sheet.vertices()[static_cast<size_t>(edge.second)]) /
            2;
        const bool rim = middle.x == 0 || middle.x == 4 || middle.z == 0 || middle.z == 4;
        EXPECT_EQ(count, rim ? 1 : 2);
    }
}

TEST(MeshCreator, PushesAndSmooths) {
    const platform::World world; // destroys the meshes
    MeshCreator sheet = Sheet();
    sheet.Extrude(std::vector<float>(16, 0.5f), 4, 2, 1, 1);
    EXPECT_EQ(sheet.vertices()[12].y, 0);
    sheet.Extrude(std::vector<float>(16, 1), 4, 2, 1, 0);
    EXPECT_EQ(sheet.vertices()[12].y, 2);
    std::vector<bool> only(25);
    only[0] = true;
    // Vertex 0 has the neighbours 1, 5 and, along the diagonal, 6.
    sheet.Smooth(1, &only);
    EXPECT_EQ(sheet.vertices()[0], Vector3(0.5f, 2, 0.5f)); // the mean of itself and its three neighbours
    EXPECT_EQ(sheet.ToEngineMesh()->Normals()[24], Vector3(0, 1, 0));
}

} // namespace
} // namespace Shoalcore
