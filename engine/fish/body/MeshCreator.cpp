/*
 * Edits a triangle mesh held as vertices, texture coordinates and triangles, and converts it for
 * the engine at the end. Extrude, Smooth and Subdivide may run in any order and number; each
 * clears normalsCalculated_ when it changes the mesh, and CalculateNormals recomputes only then.
 * Vertices that are one point of the surface are tied together in sibling groups, since triangles
 * on either side of a seam use different indices. Subdivide extends these groups with its new
 * vertices, and ToEngineMesh uses them to close the seams.
 */
#include "engine/fish/body/MeshCreator.h"

#include <algorithm>
#include <set>

namespace Shoalcore {

using platform::Vector2;
using platform::Vector3;

namespace {

// Puts the smaller index first, so that two triangles that run along an edge in opposite
// directions find the same entry.
std::pair<int, int> EdgeOf(int a, int b) { return std::minmax({a, b}); }

} // namespace

MeshCreator::MeshCreator(std::span<const Vector3> positions, std::span<const Vector2> uvs,
                         std::span<const int> triangles, std::vector<std::vector<int>> siblingData)
    : vertices_(positions.begin(), positions.end()),
      uvs_(uvs.begin(), uvs.end()),
      siblingData_(std::move(siblingData)) {
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
        triangles_.push_back({triangles[i], triangles[i + 1], triangles[i + 2]});
    // Builds the reverse lookup from vertex to group. A vertex listed in several groups keeps the
    // last one.
    for (size_t group = 0; group < siblingData_.size(); ++group)
        for (const int vertex : siblingData_[group]) siblingSlots_[vertex] = group;
}

void MeshCreator::CalculateNormals() {
    if (normalsCalculated_) return;
    normals_.assign(vertices_.size(), {});
    for (const Triangle& t : triangles_) {
        const Vector3 a = vertices_[static_cast<size_t>(t.idx0)], b = vertices_[static_cast<size_t>(t.idx1)],
                      c = vertices_[static_cast<size_t>(t.idx2)];
        // Normalised before it is added, so large and small triangles count equally at a vertex.
        const Vector3 face = Cross(b - a, c - a).Normalized();
        for (const int vertex : {t.idx0, t.idx1, t.idx2}) normals_[static_cast<size_t>(vertex)] += face;
    }
    for (Vector3& normal : normals_) normal = normal.Normalized();
    normalsCalculated_ = true;
}

// Reads the nearest entry. In a map of size 4, the coordinates (0.5, 1) give column 2 and row 4,
// which is clamped to 3, so the index is 14.
float MeshCreator::Sample(std::span<const float> map, int size, size_t vertex) const {
    const auto place = [size](float share) {
        return platform::Clamp(platform::RoundToInt(share * static_cast<float>(size)), 0, size - 1);
    };
    return map[static_cast<size_t>(place(uvs_[vertex].y) * size + place(uvs_[vertex].x))];
}

void MeshCreator::Extrude(std::span<const float> heightMap, int size, float upAmount, float downAmount,
                          float smoothAmount) {
    CalculateNormals();
    bool moved = false;
    for (size_t i = 0; i < vertices_.size(); ++i) {
        const float height = Sample(heightMap, size, i);
        // Heights next to 0.5 mean no movement, which leaves room for rounding in the map.
        if (std::fabs(height - 0.5f) < 0.01f) continue;
        // A height of 0.75 moves the vertex by half of upAmount, and 0.25 by half of downAmount.
        // The normals stay those from before the loop, so the order of the vertices doesn't
        // matter.
        vertices_[i] += normals_[i] * (height < 0.5f ? (1 - 2 * height) * downAmount : (height - 0.5f) * 2 * upAmount);
        moved = true;
    }
    if (!moved) return;
    // Cleared here as well, because Smooth may be skipped or return early.
    normalsCalculated_ = false;
    if (smoothAmount > 0) Smooth(smoothAmount);
}

// Moves each vertex towards the mean of itself and its neighbours. `affected`, if given, needs an
// entry for every vertex. Siblings across a seam aren't counted as neighbours, so they can drift
// apart until ToEngineMesh joins them.
void MeshCreator::Smooth(float amount, const std::vector<bool>* affected) {
    amount = platform::Clamp01(amount);
    if (platform::NearlyEqual(amount, 0)) return;
    // Sets, because an inner edge belongs to two triangles and its ends would otherwise count
    // twice.
    std::vector<std::set<int>> neighbours(vertices_.size());
    for (const Triangle& t : triangles_)
        for (const auto& [a, b] : {std::pair(t.idx0, t.idx1), std::pair(t.idx1, t.idx2), std::pair(t.idx2, t.idx0)}) {
            neighbours[static_cast<size_t>(a)].insert(b);
            neighbours[static_cast<size_t>(b)].insert(a);
        }
    // Reading from a copy keeps vertices that have already moved from influencing the later ones.
    const std::vector<Vector3> before = vertices_;
    for (size_t i = 0; i < vertices_.size(); ++i) {
        if (affected && !(*affected)[i]) continue;
        Vector3 sum = before[i];
        for (const int other : neighbours[i]) sum += before[static_cast<size_t>(other)];
        // A vertex at 0 with three neighbours at 4 has the mean 3, so an amount of 0.5 moves it to
        // 1.5. A vertex without neighbours stays where it is.
        vertices_[i] = Lerp(before[i], sum / static_cast<float>(neighbours[i].size() + 1), amount);
    }
    normalsCalculated_ = false;
}

// Returns the vertex that cuts an edge and creates it on the first request. Triangles that share
// the edge thus get the same vertex and no gap opens between them.
int MeshCreator::Middle(int a, int b) {
    const auto [place, isNew] = middles_.try_emplace(EdgeOf(a, b), static_cast<int>(vertices_.size()));
    if (!isNew) return place->second;
    const size_t p = static_cast<size_t>(a), q = static_cast<size_t>(b);
    vertices_.push_back((vertices_[p] + vertices_[q]) / 2);
    uvs_.push_back((uvs_[p] + uvs_[q]) / 2);
    const auto groupA = siblingSlots_.find(a), groupB = siblingSlots_.find(b);
    if (groupA != siblingSlots_.end() && groupB != siblingSlots_.end()) { // the edge lies on a seam
        // Both sides of a seam run between the same two groups, so their middle vertices meet in
        // one new group under this key.
        const auto [group, first] =
            newGroups_.try_emplace(std::minmax({groupA->second, groupB->second}), siblingData_.size());
        if (first) siblingData_.emplace_back();
        siblingData_[group->second].push_back(place->second);
        siblingSlots_[place->second] = group->second;
    }
    return place->second;
}

void MeshCreator::Subdivide(std::span<const float> thresholdMap, int size, float threshold) {
    const float least = platform::Max(threshold, 0.01f);
    std::vector<bool> chosen(vertices_.size());
    for (size_t i = 0; i < vertices_.size(); ++i) chosen[i] = Sample(thresholdMap, size, i) > least;
    // Otherwise one side of a seam could be refined from a sample that the other side didn't get.
    for (const std::vector<int>& group : siblingData_) { // if one vertex of a group is chosen, all are
        const auto isChosen = [&chosen](int vertex) { return chosen[static_cast<size_t>(vertex)]; };
        if (!std::any_of(group.begin(), group.end(), isChosen)) continue;
        for (const int vertex : group) chosen[static_cast<size_t>(vertex)] = true;
    }
    // Only cuts of this call may remain, since an entry in these maps marks an edge or a seam as
    // cut.
    middles_.clear();
    newGroups_.clear();
    const auto touches = [&chosen](const Triangle& t) {
        return chosen[static_cast<size_t>(t.idx0)] || chosen[static_cast<size_t>(t.idx1)] ||
               chosen[static_cast<size_t>(t.idx2)];
    };
    for (const Triangle& t : triangles_)
        if (touches(t)) Middle(t.idx0, t.idx1), Middle(t.idx1, t.idx2), Middle(t.idx2, t.idx0);
    // Edges along a seam exist once on either side: cut both.
    for (const Triangle& t : triangles_)
        for (const auto& [a, b] : {std::pair(t.idx0, t.idx1), std::pair(t.idx1, t.idx2), std::pair(t.idx2, t.idx0)}) {
            const auto groupA = siblingSlots_.find(a), groupB = siblingSlots_.find(b);
            if (groupA == siblingSlots_.end() || groupB == siblingSlots_.end()) continue;
            // The pair of groups is already known here, so this pass adds no new pairs and a
            // single pass is enough.
            if (newGroups_.count(std::minmax({groupA->second, groupB->second}))) Middle(a, b);
        }

    std::vector<Triangle> cut;
    for (const Triangle& t : triangles_) {
        const std::array<int, 3> corner{t.idx0, t.idx1, t.idx2};
        std::array<int, 3> middle{}; // after each corner; -1: the edge is whole
        int count = 0;
        for (size_t k = 0; k < 3; ++k) {
            const auto found = middles_.find(EdgeOf(corner[k], corner[(k + 1) % 3]));
            middle[k] = found == middles_.end() ? -1 : found->second;
            count += middle[k] >= 0;
        }
        if (count == 0) {
            cut.push_back(t);
        } else if (count == 3) {
            // Each corner keeps a small triangle between the middles of its two edges; the fourth
            // lies between the three middles. All keep the winding of the original.
            for (size_t k = 0; k < 3; ++k) cut.push_back({corner[k], middle[k], middle[(k + 2) % 3]});
            cut.push_back({middle[0], middle[1], middle[2]});
        } else {
            // Begin with the corner whose next edge is cut; if two edges are, with the first of them.
            size_t k = 0;
            while (middle[k] < 0 || (count == 2 && middle[(k + 1) % 3] < 0)) ++k;
            // If the edges after corners 2 and 0 are cut, k is 2: a, b and c are corners 2, 0 and
            // 1, and the whole edge runs from c to a.
            const int a = corner[k], b = corner[(k + 1) % 3], c = corner[(k + 2) % 3];
            const int ab = middle[k], bc = middle[(k + 1) % 3];
            if (count == 1) {
                cut.insert(cut.end(), {{a, ab, c}, {ab, b, c}});
            } else {
                cut.insert(cut.end(), {{ab, b, bc}, {a, ab, bc}, {a, bc, c}});
            }
        }
    }
    triangles_ = std::move(cut);
    // normals_ is now shorter than vertices_ and must be rebuilt before it is indexed again.
    normalsCalculated_ = false;
}

// Normals must be computed before the groups are merged, since the merge averages them. It writes
// to vertices_ too, so the joined positions remain in this object afterwards.
platform::Ref<platform::Mesh> MeshCreator::ToEngineMesh() {
    CalculateNormals();
    for (const std::vector<int>& group : siblingData_) {
        Vector3 position, normal;
        for (const int vertex : group)
            position += vertices_[static_cast<size_t>(vertex)], normal += normals_[static_cast<size_t>(vertex)];
        for (const int vertex : group) {
            // Extrude and Smooth move siblings separately; a shared position closes the gap, and a
            // shared normal hides the seam in the light.
            vertices_[static_cast<size_t>(vertex)] = position / static_cast<float>(group.size());
            normals_[static_cast<size_t>(vertex)] = normal.Normalized();
        }
    }
    const platform::Ref<platform::Mesh> mesh = platform::New<platform::Mesh>();
    // Sixteen bits are too few to index larger meshes, and the format is set before the triangles
    // are handed over.
    if (vertices_.size() > 65535) mesh->SetIndices(platform::IndexFormat::Bits32);
    mesh->SetPositions(vertices_);
    mesh->SetUvs(0, uvs_);
    mesh->SetNormals(normals_);
    std::vector<int> corners;
    for (const Triangle& t : triangles_) corners.insert(corners.end(), {t.idx0, t.idx1, t.idx2});
    mesh->SetTriangles(corners);
    return mesh;
}

} // namespace Shoalcore
