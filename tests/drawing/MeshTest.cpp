/*
 * Checks the rules by which a mesh keeps its streams consistent, without any device or world. The
 * number of positions decides how long the other streams must be and which indices are valid.
 * Setters check their input at once, whereas streams handed out by Rewrite() are checked later, in
 * TakeChanges().
 */
#include "platform/drawing/Mesh.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>

namespace platform {

namespace {

// Makes a square whose corners are in clockwise order when seen from its front, that is from -z.
void MakeSquare(Mesh& mesh) {
    mesh.SetPositions({{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}});
    mesh.SetUvs(0, {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    mesh.SetTriangles({0, 1, 2, 0, 2, 3});
}

TEST(MeshTest, StreamsFitThePositions) {
    Mesh mesh;
    MakeSquare(mesh);
    mesh.RecalculateNormals();
    // One color doesn't fit four positions, and index 4 is one past the last vertex.
    EXPECT_THROW(mesh.SetColors({{1, 1, 1, 1}}), std::invalid_argument);
    EXPECT_THROW(mesh.SetTriangles({0, 1, 4}), std::out_of_range);

    // The count is still four, so the triangles stay, and the bounds follow: center (1, 1, 0),
    // extents (1, 1, 0). With three positions, the old triangles would point to a missing vertex
    // 3, so everything that depended on the count is dropped.
    mesh.SetPositions({{0, 0, 0}, {0, 2, 0}, {2, 2, 0}, {2, 0, 0}});
    EXPECT_EQ(mesh.Triangles().size(), 6u);
    EXPECT_EQ(mesh.Bounds(), (Box{{1, 1, 0}, {1, 1, 0}}));
    mesh.SetPositions({{0, 0, 0}, {0, 1, 0}, {1, 1, 0}});
    EXPECT_TRUE(mesh.Triangles().empty() && mesh.Normals().empty() && mesh.UvSize(0) == 0);
}

TEST(MeshTest, SmallIndicesReach65536Vertices) {
    Mesh mesh;
    mesh.SetPositions(std::vector<Vector3>(70000));
    mesh.SetTriangles({0, 1, 65535});
    // The vertex exists, but its index doesn't fit into 16 bits, whose highest value is 65535.
    EXPECT_THROW(mesh.SetTriangles({0, 1, 65536}), std::out_of_range);
    mesh.SetIndices(IndexFormat::Bits32);
    mesh.SetTriangles({0, 1, 69999});
    // Going back is refused while index 69999 is in use.
    EXPECT_THROW(mesh.SetIndices(IndexFormat::Bits16), std::out_of_range);
}

TEST(MeshTest, StreamsAreWrittenOverInPlace) {
    Mesh mesh;
    mesh.SetPositions({{0, 0, 0}, {0, 1, 0}, {1, 1, 0}});
    mesh.SetNormals({{0, 0, 1}, {0, 0, 1}, {0, 0, 1}});
    mesh.SetTriangles({0, 1, 2});
    // Forgets the changes made by the setters, so that the next call reports what was rewritten
    // and nothing else.
    mesh.TakeChanges();
    // A stream comes back empty if it wasn't asked for, like the normals, or if the mesh has none,
    // like the colors. The latter isn't reported as changed either.
    const Mesh::Streams streams = mesh.Rewrite(Mesh::PositionStream | Mesh::ColorStream | Mesh::TriangleStream);
    EXPECT_TRUE(streams.Normals.empty() && streams.Colors.empty());
    streams.Positions[2] = {5, 5, 0};
    std::ranges::swap(streams.Triangles[0], streams.Triangles[1]);
    EXPECT_EQ(mesh.Bounds().Max(), Vector3(5, 5, 0));
    EXPECT_EQ(mesh.TakeChanges(), Mesh::PositionStream | Mesh::TriangleStream);
    EXPECT_EQ(mesh.Triangles()[0], 1);
    tests::RecordingLog log;
    // Writing in place can't be checked at once. TakeChanges() finds index 3 with only three
    // vertices, logs it and drops the triangles instead of passing them on.
    mesh.Rewrite(Mesh::TriangleStream).Triangles[0] = 3;
    mesh.TakeChanges();
    EXPECT_TRUE(mesh.Triangles().empty());
    EXPECT_EQ(log.Count("index 3 of 3"), 1);
}

TEST(MeshTest, TextureCoordinatesKeepTheirComponents) {
    Mesh mesh, part;
    MakeSquare(mesh);
    mesh.SetUvs(1, std::vector<Vector3>{{1, 2, 3}, {4, 5, 6}, {7, 8, 9}, {0, 0, 0}});
    EXPECT_EQ(mesh.Uv(0, 2), Vector4(1, 1, 0, 0));
    // Vertices are taken in the given order: 3 becomes 0, and 1 stays 1. Each set keeps its own
    // number of components, and missing ones read as 0.
    part.CopyVertices(mesh, std::vector{3, 1});
    EXPECT_EQ(part.Positions(), (std::vector<Vector3>{{1, 0, 0}, {0, 1, 0}}));
    EXPECT_EQ(part.UvSize(0), 2);
    EXPECT_EQ(part.Uv(0, 0), Vector4(1, 0, 0, 0));
    EXPECT_EQ(part.Uv(1, 1), Vector4(4, 5, 6, 0));
    EXPECT_EQ(part.Uv(2, 1), Vector4());
    mesh.SetUvs(0, std::vector<Vector4>(4, {1, 2, 3, 4}));
    EXPECT_EQ(mesh.Uv(0, 2), Vector4(1, 2, 3, 4));
}

TEST(MeshTest, BoundsStayOnceSetByHand) {
    Mesh mesh;
    MakeSquare(mesh);
    mesh.SetBounds({{0, 0, 0}, {9, 9, 9}});
    // In contrast to computed bounds, these don't follow new positions.
    mesh.SetPositions({{0, 0, 0}, {0, 4, 0}, {4, 4, 0}, {4, 0, 0}});
    EXPECT_EQ(mesh.Bounds().Extents, Vector3(9, 9, 9));
}

TEST(MeshTest, TangentsFollowTheTexture) {
    Mesh mesh;
    MakeSquare(mesh);
    mesh.RecalculateNormals();
    mesh.RecalculateTangents();
    EXPECT_EQ(mesh.Normals()[0], Vector3(0, 0, -1));
    for (const bool turned : {false, true}) {
        // Now u falls from 1 to 0 along x while v still rises along y, so the tangent must point
        // to -x.
        if (turned) mesh.SetUvs(0, {{1, 0}, {1, 1}, {0, 1}, {0, 0}});
        mesh.RecalculateTangents();
        const Vector4 tangent = mesh.Tangents()[2];
        const Vector3 alongU{tangent.x, tangent.y, tangent.z};
        EXPECT_EQ(alongU, Vector3(turned ? -1.0f : 1.0f, 0, 0));
        // The sign in w makes the cross product point to where v rises. It is -1 for the first
        // layout and 1 for the mirrored one.
        EXPECT_EQ(Cross(mesh.Normals()[2], alongU) * tangent.w, Vector3(0, 1, 0));
    }
}

} // namespace

} // namespace platform
