#include "engine/generators/kernel/QuadModel.h"

#include <algorithm>
#include <numeric>

namespace Shoalcore {

using namespace platform;

int QuadModel::AddVertex(Vector3 position, Vector3 uvPosition, Vector3 dataVector, int locked) {
    positions.push_back(position);
    uvPositions.push_back(uvPosition);
    data.push_back(dataVector);
    locks.push_back(static_cast<uint8_t>(locked));
    return VertexCount() - 1;
}

int QuadModel::GetEdge(int a, int b) {
    const auto [low, high] = std::minmax({a, b});
    const uint64_t key = static_cast<uint64_t>(low) << 32 | static_cast<uint64_t>(high);
    const auto [found, added] = edgeDictionary_.try_emplace(key, static_cast<int>(edges.size()));
    if (added) edges.push_back({a, b});
    return found->second;
}

QuadModel::Quad QuadModel::MakeQuad(std::array<int, 4> edgesOf) const {
    // An edge may run against the quad's direction: turn it round if it doesn't end at the next edge.
    const auto along = [&](size_t i) {
        const Edge edge = edges[static_cast<size_t>(edgesOf[i])], next = edges[static_cast<size_t>(edgesOf[i + 1])];
        return edge.b == next.a || edge.b == next.b ? edge : Edge{edge.b, edge.a};
    };
    const Edge first = along(0), third = along(2);
    return {edgesOf, {first.a, first.b, third.a, third.b}};
}

void QuadModel::AddQuad(std::array<int, 4> corners) {
    std::array<int, 4> edgesOf{};
    for (size_t i = 0; i < 4; ++i) edgesOf[i] = GetEdge(corners[i], corners[(i + 1) % 4]);
    quads.push_back(MakeQuad(edgesOf));
    quads.back().collider = 0;
    colliders[0].push_back(quads.back().corners);
}

void QuadModel::Clear() {
    for (std::vector<Vector3>* list : {&positions, &uvPositions, &data}) list->clear();
    locks.clear();
    edges.clear();
    quads.clear();
    edgeDictionary_.clear();
    colliders.assign(1, {});
}

// Fills a box with a grid of vertices and covers its outside with quads. Never change the order in which they are
// added: generators address them by number.
void QuadModel::BuildGrid(std::array<int, 3> last, const std::function<Vector3(int, int, int)>& at) {
    Clear();
    const auto p = [&](int i, int j, int k) { return (i * (last[1] + 1) + j) * (last[2] + 1) + k; };
    for (int i = 0; i <= last[0]; ++i)
        for (int j = 0; j <= last[1]; ++j)
            for (int k = 0; k <= last[2]; ++k) {
                const int now = p(i, j, k);
                if (i > 0 && j > 0 && (k == 0 || k == last[2])) {
                    const int before = p(i - 1, j - 1, k), left = p(i - 1, j, k), below = p(i, j - 1, k);
                    AddQuad(k == 0 ? std::array{before, left, now, below} : std::array{before, below, now, left});
                }
                if (i > 0 && k > 0 && (j == 0 || j == last[1])) {
                    const int before = p(i - 1, j, k - 1), left = p(i - 1, j, k), near = p(i, j, k - 1);
                    AddQuad(j == 0 ? std::array{before, near, now, left} : std::array{before, left, now, near});
                }
                if (j > 0 && k > 0 && (i == 0 || i == last[0])) {
                    const int before = p(i, j - 1, k - 1), below = p(i, j - 1, k), near = p(i, j, k - 1);
                    AddQuad(i == 0 ? std::array{before, below, now, near} : std::array{before, near, now, below});
                }
                const Vector3 position = at(i, j, k);
                AddVertex(position, position, {});
            }
}

void QuadModel::SetAsBox(Vector3 center, Vector3 extends, int xSegments, int ySegments, int zSegments) {
    const std::array<int, 3> count{Max(xSegments, 1), Max(ySegments, 1), Max(zSegments, 1)};
    BuildGrid(count, [&](int i, int j, int k) {
        const auto along = [&](int axis, int step) {
            return center[axis] - extends[axis] +
                   2 * extends[axis] / static_cast<float>(count[static_cast<size_t>(axis)]) * static_cast<float>(step);
        };
        return Vector3(along(0, i), along(1, j), along(2, k));
    });
}

void QuadModel::SetAsBox(std::vector<float> x, std::vector<float> y, std::vector<float> z) {
    for (std::vector<float>* list : {&x, &y, &z}) std::ranges::sort(*list);
    const auto last = [](const std::vector<float>& list) { return static_cast<int>(list.size()) - 1; };
    BuildGrid({last(x), last(y), last(z)}, [&](int i, int j, int k) {
        return Vector3(x[static_cast<size_t>(i)], y[static_cast<size_t>(j)], z[static_cast<size_t>(k)]);
    });
}

void QuadModel::SetAsBackgroundBox(Vector3 center, Vector3 extends, int xSegments, int ySegments) {
    Clear();
    const int columns = Max(xSegments, 1), rows = Max(ySegments, 1);
    const auto front = [&](int i, int j) { return 2 * (i * (rows + 1) + j); };
    const auto back = [&](int i, int j) { return front(i, j) + 1; };
    for (int i = 0; i <= columns; ++i)
        for (int j = 0; j <= rows; ++j) {
            if (i > 0 && j > 0) AddQuad({front(i - 1, j - 1), front(i - 1, j), front(i, j), front(i, j - 1)});
            const float up = static_cast<float>(j);
            const Vector3 at(center.x - extends.x + 2 * extends.x / static_cast<float>(columns) * static_cast<float>(i),
                             center.y - extends.y + 2 * extends.y / static_cast<float>(rows) * up,
                             center.z - extends.z + 2 * extends.z / static_cast<float>(rows + 1) * up); // it leans back
            AddVertex(at, at, {0, 1 - up / static_cast<float>(rows), 0},
                      (i == 0 || i == columns ? 1 : 0) | (j == 0 ? 2 : 0));
            if (i > 0 && j > 0) AddQuad({back(i - 1, j - 1), back(i, j - 1), back(i, j), back(i - 1, j)});
            if (i > 0 && j == 0) AddQuad({front(i - 1, j), front(i, j), back(i, j), back(i - 1, j)});
            if (i > 0 && j == rows) AddQuad({front(i - 1, j), back(i - 1, j), back(i, j), front(i, j)});
            if (j > 0 && i == 0) AddQuad({front(i, j - 1), back(i, j - 1), back(i, j), front(i, j)});
            if (j > 0 && i == columns) AddQuad({front(i, j - 1), front(i, j), back(i, j), back(i, j - 1)});
            const Vector3 behind(at.x, at.y, center.z + extends.z);
            AddVertex(behind, behind, {}, 7);
        }
}

std::vector<std::vector<int>> QuadModel::DuplicateAndMergeCurrent(std::span<const Vector3> duplPositions,
                                                                  const std::vector<std::vector<int>>& vIdxToMerge,
                                                                  const std::vector<int>& quadsToIgnore) {
    const int copies = static_cast<int>(duplPositions.size()), vertices = VertexCount();
    const std::vector<Quad> formerQuads = std::move(quads);
    const std::vector<Edge> formerEdges = std::move(edges);
    const std::vector<Vector3> formerPositions = std::move(positions), formerData = std::move(data);
    const size_t pieces = colliders.size();
    Clear();
    colliders.assign(pieces * duplPositions.size(), {});

    for (const Vector3& offset : duplPositions)
        for (size_t v = 0; v < formerPositions.size(); ++v)
            AddVertex(formerPositions[v] + offset, formerPositions[v] + offset, formerData[v]);
    std::vector<int> into(positions.size()); // the vertex that each one is merged into
    std::iota(into.begin(), into.end(), 0);
    for (const std::vector<int>& group : vIdxToMerge) {
        Vector3 sum;
        for (const int vertex : group) sum += Position(vertex);
        Position(group[0]) = sum / static_cast<float>(group.size());
        for (const int vertex : group) into[static_cast<size_t>(vertex)] = group[0];
    }
    std::vector<int> number(positions.size()); // new numbers, without gaps
    size_t kept = 0;
    for (size_t v = 0; v < positions.size(); ++v) {
        if (into[v] != static_cast<int>(v)) continue;
        number[v] = static_cast<int>(kept);
        for (std::vector<Vector3>* list : {&positions, &uvPositions, &data}) (*list)[kept] = (*list)[v];
        ++kept;
    }
    for (std::vector<Vector3>* list : {&positions, &uvPositions, &data}) list->resize(kept);
    locks.assign(kept, 0);
    const auto now = [&](int copy, int vertex) {
        return number[static_cast<size_t>(into[static_cast<size_t>(copy * vertices + vertex)])];
    };

    std::vector<std::vector<int>> result;
    const int quadCount = static_cast<int>(formerQuads.size());
    for (int copy = 0; copy < copies; ++copy) {
        for (int q = 0; q < quadCount; ++q) {
            if (std::ranges::find(quadsToIgnore, copy * quadCount + q) != quadsToIgnore.end()) continue;
            const Quad& former = formerQuads[static_cast<size_t>(q)];
            std::array<int, 4> edgesOf{};
            for (size_t i = 0; i < 4; ++i) {
                const Edge& edge = formerEdges[static_cast<size_t>(former.edges[i])];
                edgesOf[i] = GetEdge(now(copy, edge.a), now(copy, edge.b));
            }
            quads.push_back(MakeQuad(edgesOf));
            if (former.collider < 0) continue;
            quads.back().collider = copy * static_cast<int>(pieces) + former.collider;
            colliders[static_cast<size_t>(quads.back().collider)].push_back(quads.back().corners);
        }
        std::vector<int>& row = result.emplace_back();
        for (int v = 0; v < vertices; ++v) row.push_back(now(copy, v));
    }
    return result;
}

} // namespace Shoalcore
