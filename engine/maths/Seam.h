#pragma once

#include <vector>

#include "platform/maths/Vector.h"

namespace Shoalcore {

// Two vertices that share one normal, so that no edge shows between them.
struct PointIndexPair {
    int a = 0, b = 0;
};

// The border of a hole in a creature's skin: mesh vertices in their order around it. The builder of the skin fills it,
// the part that sits in the hole sews itself to it.
class Seam {
public:
    const std::vector<int>& indices() const { return indices_; }
    const std::vector<platform::Vector3>& cachedVertices() const { return vertices_; }

    // An index that is already there at that end is not added again.
    void AddVertexIndex(int idx, platform::Vector3 position);
    void InsertVertexIndexAt0(int idx, platform::Vector3 position);
    // Nothing happens when the pivot isn't part of the seam. Nothing uses the second one so far.
    void InsertBeforeVertexIdx(int pivot, int idx, platform::Vector3 position);
    void InsertAfterVertexIdx(int pivot, int idx, platform::Vector3 position);

    // Where in the seam the nearest vertex stands, in the plane named; -1 when it is empty.
    int GetInternalVertexIdxXY(platform::Vector2 vertex) const;
    int GetInternalVertexIdxXZ(platform::Vector2 vertex) const;
    // The nearest mesh vertex; 0 when the seam is empty.
    int GetVertexIdx(platform::Vector2 vertex) const;
    int GetVertexIdxXZ(platform::Vector2 vertex) const;

    // Mesh vertices from one place to another, both included; clockwise walks towards the seam's beginning. Empty when
    // a place is negative.
    std::vector<int> GetVertexIdxList(int startIdx, int endIdx, bool clockwise) const;
    std::vector<int> GetVertexIdxListXY(platform::Vector2 start, platform::Vector2 end, bool clockwise) const;
    std::vector<int> GetVertexIdxListXZ(platform::Vector2 start, platform::Vector2 end, bool clockwise) const;
    // Once round, from the vertex nearest to the position.
    std::vector<int> GetVertexIdxListCircleCW(platform::Vector2 position) const;

private:
    void Insert(size_t place, int idx, platform::Vector3 position);

    std::vector<int> indices_;
    std::vector<platform::Vector3> vertices_; // where each of them stands
};

} // namespace Shoalcore
