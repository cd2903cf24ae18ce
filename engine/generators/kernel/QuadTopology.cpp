#include "engine/generators/kernel/QuadModel.h"
#include "engine/maths/ExactTurns.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

int QuadModel::AddMean(std::span<const int> of) {
    Vector3 position, uvPosition, dataVector;
    int locked = 7;
    for (const int vertex : of) {
        const auto v = static_cast<size_t>(vertex);
        position += positions[v];
        uvPosition += uvPositions[v];
        dataVector += data[v];
        locked &= locks[v];
    }
    const float share = 1 / static_cast<float>(of.size());
    return AddVertex(position * share, uvPosition * share, dataVector * share, locked);
}

void QuadModel::SubDivide() {
    const bool refine = ++subdivideCount_ <= maxColliderSubdivides || exactColliders;
    std::vector<std::vector<std::array<int, 4>>> refined(colliders.size());
    const std::vector<Quad> former = std::move(quads);
    const std::vector<Edge> formerEdges = std::move(edges);
    const int firstMedian = VertexCount();
    const size_t vertices = positions.size() + formerEdges.size() + former.size();
    for (std::vector<Vector3>* list : {&positions, &uvPositions, &data}) list->reserve(vertices);
    locks.reserve(vertices);
    quads.reserve(former.size() * 4);
    edges.reserve(formerEdges.size() * 2 + former.size() * 4);
    for (const Edge& edge : formerEdges) {
        const int median = AddMean(std::array{edge.a, edge.b});
        edges.push_back({edge.a, median});
        edges.push_back({median, edge.b});
    }

    // Splits a quad into four, which lie at its corners A, B, C and D, and returns the number of the first.
    const auto split = [&](const Quad& quad) {
        const int center = AddMean(quad.corners), inner = static_cast<int>(edges.size());
        std::array<int, 4> first{}, second{}, median{}; // halves and middles of the edges, in the quad's order
        for (size_t i = 0; i < 4; ++i) {
            const int edge = quad.edges[i];
            const bool reversed = formerEdges[static_cast<size_t>(edge)].a != quad.corners[i];
            first[i] = 2 * edge + (reversed ? 1 : 0);
            second[i] = 2 * edge + (reversed ? 0 : 1);
            median[i] = firstMedian + edge;
            edges.push_back({center, median[i]});
        }
        const auto& [a, b, c, d] = quad.corners;
        const std::array<Quad, 4> children{{
            {{first[0], inner, inner + 3, second[3]}, {a, median[0], center, median[3]}},
            {{second[0], first[1], inner + 1, inner}, {median[0], b, median[1], center}},
            {{inner + 1, second[1], first[2], inner + 2}, {center, median[1], c, median[2]}},
            {{inner + 3, inner + 2, second[2], first[3]}, {median[3], center, median[2], d}},
        }};
        for (Quad child : children) {
            child.island = quad.island;
            if (refine && quad.collider >= 0) {
                child.collider = quad.collider;
                refined[static_cast<size_t>(quad.collider)].push_back(child.corners);
            }
            quads.push_back(child);
        }
        return QuadCount() - 4;
    };

    if (islands.empty())
        for (const Quad& quad : former) split(quad);
    for (UvIsland& island : islands) {
        UvIsland finer{island.columns * 2, island.rows * 2, std::vector<int>(island.quads.size() * 4), {}, {}};
        for (int column = 0; column < island.columns; ++column)
            for (int row = 0; row < island.rows; ++row) {
                const int child = split(former[static_cast<size_t>(island.At(column, row))]);
                const auto set = [&](int right, int down, int quad) {
                    finer.quads[static_cast<size_t>((2 * column + right) * finer.rows + 2 * row + down)] = quad;
                };
                set(0, 0, child);
                set(1, 0, child + 1);
                set(1, 1, child + 2);
                set(0, 1, child + 3);
            }
        island = std::move(finer);
    }
    if (refine) colliders = std::move(refined);
    normalsCalculated_ = false;
}

void QuadModel::Extrude(int quadIdx, const Extrusion& e, bool createCollider) {
    const Quad quad = quads[static_cast<size_t>(quadIdx)];
    const Vector3 normal = NormalOf(quad, positions), uvNormal = NormalOf(quad, uvPositions);
    Vector3 middle;
    for (const int corner : quad.corners) middle += Position(corner) * 0.25f;

    Quaternion turn, uvTurn;
    if (e.newQuadNormal || Dot(e.by, normal) > 0) {
        turn = FromTo(normal, e.newQuadNormal.value_or(e.by));
        uvTurn = FromTo(uvNormal, e.uvBy);
    }
    const Quaternion twisted = turn * ExactTurn(e.twistAngle, AxisY);
    std::array<int, 4> end{};
    for (size_t i = 0; i < 4; ++i) {
        const int corner = quad.corners[i];
        end[i] = AddVertex(middle + e.by + twisted * (Position(corner) - middle),
                           middle + e.uvBy + uvTurn * (UvPosition(corner) - middle), Data(corner));
    }
    if (e.smoothOriginQuad) {
        const Quaternion half = Lerp(turn, Quaternion(), 0.5f), uvHalf = Lerp(uvTurn, Quaternion(), 0.5f);
        for (const int corner : quad.corners) {
            Position(corner) = half * Position(corner);
            UvPosition(corner) = uvHalf * UvPosition(corner);
        }
    }

    const int first = static_cast<int>(edges.size()); // four along the sides, then four around the end
    for (size_t i = 0; i < 4; ++i) edges.push_back({quad.corners[i], end[i]});
    for (size_t i = 0; i < 4; ++i) edges.push_back({end[i], end[(i + 1) % 4]});

    if (quad.collider >= 0) {
        auto& piece = colliders[static_cast<size_t>(quad.collider)];
        if (const auto found = std::ranges::find(piece, quad.corners); found != piece.end()) piece.erase(found);
    }
    quads.erase(quads.begin() + quadIdx);
    const int collider = createCollider ? static_cast<int>(colliders.size()) : -1;
    if (createCollider) colliders.emplace_back();
    for (int i = 0; i < 4; ++i) {
        quads.push_back(MakeQuad({first + 4 + i, first + i, quad.edges[static_cast<size_t>(i)], first + (i + 1) % 4}));
        quads.back().collider = collider;
        if (createCollider) colliders.back().push_back(quads.back().corners);
    }
    quads.push_back(MakeQuad({first + 4, first + 5, first + 6, first + 7}));
    if (createCollider && exactColliders) { // the end is part of the piece, too
        quads.back().collider = collider;
        colliders.back().push_back(quads.back().corners);
    }
    normalsCalculated_ = false;
}

} // namespace Shoalcore
