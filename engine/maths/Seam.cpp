/*
 * Keeps the border of a hole as two parallel lists, mesh indices and their positions, and cuts
 * runs of vertices out of it. Points are first matched to the nearest entry, then GetVertexIdxList
 * walks from one entry to the other, treating the list as a ring. An empty seam gives -1 as the
 * nearest position, which the list functions turn into an empty result.
 */
#include "engine/maths/Seam.h"

#include <algorithm>
#include <limits>

namespace Shoalcore {

using platform::Vector2;
using platform::Vector3;

namespace {

// `secondAxis` is 1 for y and 2 for z. Of several vertices at the same distance, the first wins.
int Nearest(const std::vector<Vector3>& vertices, Vector2 to, int secondAxis) {
    int best = -1;
    float distance = std::numeric_limits<float>::max();
    for (size_t i = 0; i < vertices.size(); ++i) {
        const float here = SqrDistance(Vector2(vertices[i].x, vertices[i][secondAxis]), to);
        if (here < distance) best = static_cast<int>(i), distance = here;
    }
    return best;
}

} // namespace

// Both lists must change together, as a position in one is used for the other. `place` may equal
// the size, which appends.
void Seam::Insert(size_t place, int idx, Vector3 position) {
    indices_.insert(indices_.begin() + static_cast<std::ptrdiff_t>(place), idx);
    vertices_.insert(vertices_.begin() + static_cast<std::ptrdiff_t>(place), position);
}

void Seam::AddVertexIndex(int idx, Vector3 position) {
    // Compares with the last entry only: after 4, 7, another 7 is skipped, but another 4 is added.
    if (indices_.empty() || indices_.back() != idx) Insert(indices_.size(), idx, position);
}

void Seam::InsertVertexIndexAt0(int idx, Vector3 position) {
    if (indices_.empty() || indices_.front() != idx) Insert(0, idx, position);
}

void Seam::InsertBeforeVertexIdx(int pivot, int idx, Vector3 position) {
    const auto found = std::find(indices_.begin(), indices_.end(), pivot);
    if (found != indices_.end()) Insert(static_cast<size_t>(found - indices_.begin()), idx, position);
}

void Seam::InsertAfterVertexIdx(int pivot, int idx, Vector3 position) {
    const auto found = std::find(indices_.begin(), indices_.end(), pivot);
    if (found != indices_.end()) Insert(static_cast<size_t>(found - indices_.begin()) + 1, idx, position);
}

int Seam::GetInternalVertexIdxXY(Vector2 vertex) const { return Nearest(vertices_, vertex, 1); }
int Seam::GetInternalVertexIdxXZ(Vector2 vertex) const { return Nearest(vertices_, vertex, 2); }

int Seam::GetVertexIdx(Vector2 vertex) const {
    return indices_.empty() ? 0 : indices_[static_cast<size_t>(GetInternalVertexIdxXY(vertex))];
}
int Seam::GetVertexIdxXZ(Vector2 vertex) const {
    return indices_.empty() ? 0 : indices_[static_cast<size_t>(GetInternalVertexIdxXZ(vertex))];
}

std::vector<int> Seam::GetVertexIdxList(int startIdx, int endIdx, bool clockwise) const {
    const int count = static_cast<int>(indices_.size());
    // Besides rejecting the -1 of an empty seam, this guarantees that the loop below meets endIdx
    // and ends.
    if (startIdx < 0 || endIdx < 0 || startIdx >= count || endIdx >= count) return {};
    std::vector<int> list;
    // Adding count - 1 steps back by one without going negative. With five entries, 1 to 3 visits
    // 1, 2, 3, or clockwise 1, 0, 4, 3.
    for (int i = startIdx;; i = (i + (clockwise ? count - 1 : 1)) % count) {
        list.push_back(indices_[static_cast<size_t>(i)]);
        if (i == endIdx) return list;
    }
}

std::vector<int> Seam::GetVertexIdxListXY(Vector2 start, Vector2 end, bool clockwise) const {
    return GetVertexIdxList(GetInternalVertexIdxXY(start), GetInternalVertexIdxXY(end), clockwise);
}
std::vector<int> Seam::GetVertexIdxListXZ(Vector2 start, Vector2 end, bool clockwise) const {
    return GetVertexIdxList(GetInternalVertexIdxXZ(start), GetInternalVertexIdxXZ(end), clockwise);
}

std::vector<int> Seam::GetVertexIdxListCircleCW(Vector2 position) const {
    const int start = GetInternalVertexIdxXY(position);
    // Ends at the entry after the start, the last one that a clockwise walk reaches: with five
    // entries and start 2, it visits 2, 1, 0, 4, 3.
    return GetVertexIdxList(start, start + 1 == static_cast<int>(indices_.size()) ? 0 : start + 1, true);
}

} // namespace Shoalcore
