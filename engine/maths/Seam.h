#pragma once

#include <vector>

#include "platform/maths/Vector.h"

namespace Shoalcore {

// Two vertices that get the same normal, so that no edge is visible between them.
struct PointIndexPair {
    int a = 0, b = 0;
};

// The border of a hole in a creature's skin: indices of mesh vertices in their order around the hole.
class Seam {
public:
    const std::vector<int>& indices() const { return indices_; }
    const std::vector<platform::Vector3>& cachedVertices() const { return vertices_; }

    // Add a vertex at the end or at the beginning of the seam, unless it is already there.
    void AddVertexIndex(int idx, platform::Vector3 position);
    void InsertVertexIndexAt0(int idx, platform::Vector3 position);
    // Insert a vertex before or after the vertex `pivot`, if the seam contains that. Only a test calls
    // InsertAfterVertexIdx so far.
    void InsertBeforeVertexIdx(int pivot, int idx, platform::Vector3 position);
    void InsertAfterVertexIdx(int pivot, int idx, platform::Vector3 position);

    // Return the position in `indices()` of the vertex nearest to `vertex` in the xy or xz plane; -1 if the seam is
    // empty.
    int GetInternalVertexIdxXY(platform::Vector2 vertex) const;
    int GetInternalVertexIdxXZ(platform::Vector2 vertex) const;
    // Like GetInternalVertexIdxXY and ...XZ, but return the index of the mesh vertex; 0 if the seam is empty.
    int GetVertexIdx(platform::Vector2 vertex) const;
    int GetVertexIdxXZ(platform::Vector2 vertex) const;

    // Return the mesh vertices from one vertex of the seam to another, both included. GetVertexIdxList takes their
    // positions in `indices()`, the other two functions take points and use the vertices nearest to them. Clockwise
    // means towards the beginning of the seam.
    std::vector<int> GetVertexIdxList(int startIdx, int endIdx, bool clockwise) const;
    std::vector<int> GetVertexIdxListXY(platform::Vector2 start, platform::Vector2 end, bool clockwise) const;
    std::vector<int> GetVertexIdxListXZ(platform::Vector2 start, platform::Vector2 end, bool clockwise) const;
    // Returns all vertices once, clockwise, beginning with the one nearest to `position` in the xy plane.
    std::vector<int> GetVertexIdxListCircleCW(platform::Vector2 position) const;

private:
    void Insert(size_t place, int idx, platform::Vector3 position);

    std::vector<int> indices_;
    std::vector<platform::Vector3> vertices_; // positions of these vertices
};

} // namespace Shoalcore
