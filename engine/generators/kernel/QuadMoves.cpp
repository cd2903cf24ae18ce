#include "engine/generators/kernel/QuadModel.h"
#include "engine/maths/ExactTurns.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace Shoalcore {

using namespace platform;

void QuadModel::ScaleQuad(int quadIdx, Vector3 factor) {
    const Quad& quad = quads[static_cast<size_t>(quadIdx)];
    for (std::vector<Vector3>* places : {&positions, &uvPositions}) {
        Vector3 middle;
        for (const int corner : quad.corners) middle += (*places)[static_cast<size_t>(corner)] * 0.25f;
        for (const int corner : quad.corners) {
            Vector3& place = (*places)[static_cast<size_t>(corner)];
            place = middle + (place - middle) * factor;
        }
    }
    normalsCalculated_ = false;
}

void QuadModel::ScaleFaceRandom(int quad, float min, float max) {
    const float factor = RandomFloatBeween(min, max);
    ScaleQuad(quad, {factor, factor, factor});
}

void QuadModel::Scale(Vector3 center, Vector3 scale, std::span<const int> vertices, bool includeUv) {
    for (const int vertex : vertices) {
        Position(vertex) = (Position(vertex) - center) * scale + center;
        if (includeUv) UvPosition(vertex) = (UvPosition(vertex) - center) * scale + center;
    }
}

void QuadModel::OffsetEdge(int edgeIdx, Vector3 offset) {
    const Edge& edge = edges[static_cast<size_t>(edgeIdx)];
    for (const int vertex : {edge.a, edge.b}) {
        Position(vertex) += offset;
        UvPosition(vertex) += offset;
    }
    normalsCalculated_ = false;
}

void QuadModel::Twist(Vector3 origin, Vector3 axis, float angle) {
    axis = axis.Normalized();
    float low = std::numeric_limits<float>::max(), high = -low;
    for (const Vector3& position : positions) {
        const float along = Dot(position - origin, axis);
        low = Min(low, along);
        high = Max(high, along);
    }
    for (Vector3& position : positions)
        position = ExactTurn(InverseLerp(low, high, Dot(position - origin, axis)) * angle, axis) * position;
    normalsCalculated_ = false;
}

void QuadModel::BendXZ(Vector3 origin, float direction, float angle, std::span<const int> vertices) {
    if (NearlyEqual(angle, 0)) return;
    const Quaternion turned = ExactTurn(direction, AxisY);
    float low = std::numeric_limits<float>::max(), high = -low;
    for (const int vertex : vertices) {
        Position(vertex) = turned * Position(vertex) - origin;
        low = Min(low, Position(vertex).y);
        high = Max(high, Position(vertex).y);
    }
    const float radians = angle * ToRadians, height = high - low, radius = height / radians;
    for (const int vertex : vertices) {
        const Vector3 local = Position(vertex);
        const float at = radians * local.y / height;
        const Vector3 bent((radius + local.x) * ExactCos(at) - radius, (radius + local.x) * ExactSin(at), local.z);
        Position(vertex) = turned.Conjugate() * (bent + origin);
    }
}

Vector3 QuadModel::ScalePlaceCalcSize(float targetSize) {
    Vector3 size;
    for (std::vector<Vector3>* places : {&uvPositions, &positions}) { // the size is that of what is shown
        Vector3 low = places->front(), high = low, sum;
        for (const Vector3& place : *places) {
            low = Min(low, place);
            high = Max(high, place);
            sum += place;
        }
        const Vector3 extent = high - low, mean = sum / static_cast<float>(places->size());
        const float factor = targetSize / Max(extent.x, Max(extent.y, extent.z));
        for (Vector3& place : *places) place = (place - mean) * factor;
        size = extent * factor;
    }
    return size;
}

float QuadModel::Simplex(Vector3 at) {
    if (!simplexNoise_) simplexNoise_.emplace(random.Next());
    return simplexNoise_->At(at);
}

void QuadModel::MoveByNoise(const std::function<float(Vector3)>& noise, const Strength& strength, Vector3 scale,
                            NoiseOptions options) {
    CalculateNormals();
    for (size_t v = 0; v < positions.size(); ++v) {
        const Vector3 power = strength(static_cast<int>(v));
        const float amount = noise(positions[v] * scale);
        if (options.writeAmountToDataVectorX) data[v].x += amount;
        for (int axis = 0; axis < 3; ++axis) {
            if (locks[v] >> axis & 1) continue;
            positions[v][axis] += power[axis] * amount * normals[v][axis];
            if (options.applyToUvPosition) uvPositions[v][axis] += power[axis] * amount * uvNormals[v][axis];
        }
    }
    normalsCalculated_ = false;
}

void QuadModel::ApplySimplexNoise(const Strength& strength, Vector3 scale, NoiseOptions options) {
    Simplex({}); // its seed is drawn before the strengths
    const bool both = options.allowNegative;
    MoveByNoise([&](Vector3 at) { return both ? Simplex(at) : (Simplex(at) + 1) * 0.5f; }, strength, scale, options);
}

void QuadModel::ApplyWorleyNoise(Vector3 strength, float scale, bool applyToUvPosition) {
    if (!worleyNoise_) worleyNoise_.emplace(random.Next());
    MoveByNoise([&](Vector3 at) { return worleyNoise_->At(at).x; }, [strength](int) { return strength; },
                {scale, scale, scale}, {.allowNegative = true, .applyToUvPosition = applyToUvPosition});
}

void QuadModel::CalculateNeighbors() {
    if (neighborsCalculated_) return;
    neighborsCalculated_ = true;
    std::vector<std::pair<int, int>> pairs;
    pairs.reserve(quads.size() * 12);
    for (const Quad& quad : quads)
        for (const int a : quad.corners)
            for (const int b : quad.corners)
                if (a != b) pairs.emplace_back(a, b);
    // Sorted by counting: first by the neighbour, then by the vertex.
    const auto sortBy = [&](int std::pair<int, int>::*member) {
        std::vector<size_t> first(positions.size() + 1);
        for (const auto& pair : pairs) ++first[static_cast<size_t>(pair.*member) + 1];
        std::partial_sum(first.begin(), first.end(), first.begin());
        std::vector<std::pair<int, int>> sorted(pairs.size());
        for (const auto& pair : pairs) sorted[first[static_cast<size_t>(pair.*member)]++] = pair;
        pairs = std::move(sorted);
    };
    sortBy(&std::pair<int, int>::second);
    sortBy(&std::pair<int, int>::first);
    pairs.erase(std::unique(pairs.begin(), pairs.end()), pairs.end());

    neighbors_.clear();
    firstNeighbor_.assign(positions.size() + 1, 0);
    for (const auto& [vertex, neighbor] : pairs) {
        neighbors_.push_back(neighbor);
        ++firstNeighbor_[static_cast<size_t>(vertex) + 1];
    }
    std::partial_sum(firstNeighbor_.begin(), firstNeighbor_.end(), firstNeighbor_.begin());
}

// Vertices inside, which belong to no quad, gather at the origin.
void QuadModel::Smooth(float amount) {
    CalculateNeighbors();
    amount = Clamp01(amount);
    for (std::vector<Vector3>* places : {&positions, &uvPositions}) {
        std::vector<Vector3> smoothed = *places;
        for (size_t v = 0; v < places->size(); ++v) {
            const int first = firstNeighbor_[v], end = firstNeighbor_[v + 1];
            Vector3 mean;
            for (int i = first; i < end; ++i)
                mean += (*places)[static_cast<size_t>(neighbors_[static_cast<size_t>(i)])];
            if (first < end) mean /= static_cast<float>(end - first);
            for (int axis = 0; axis < 3; ++axis)
                if (!(locks[v] >> axis & 1)) smoothed[v][axis] += amount * (mean[axis] - smoothed[v][axis]);
        }
        *places = std::move(smoothed);
    }
}

Vector3 QuadModel::NormalOf(const Quad& quad, const std::vector<Vector3>& places) const {
    const auto at = [&](size_t corner) { return places[static_cast<size_t>(quad.corners[corner])]; };
    const Vector3 a = at(0), diagonal = at(2) - a;
    return (Cross(at(1) - a, diagonal) + Cross(diagonal, at(3) - a)).Normalized();
}

void QuadModel::CalculateNormals() {
    if (normalsCalculated_) return;
    normalsCalculated_ = true;
    const bool own = overrideNormalCalcForTextures;
    normals.assign(positions.size(), {});
    if (own)
        uvNormals.resize(positions.size());
    else
        uvNormals.assign(positions.size(), {});
    std::vector<float> counts(positions.size());
    for (const Quad& quad : quads) {
        const Vector3 normal = NormalOf(quad, positions);
        Vector3 uvNormal;
        if (own) {
            for (const int corner : quad.corners) uvNormal += uvNormals[static_cast<size_t>(corner)];
            uvNormal = uvNormal.Normalized();
        } else {
            uvNormal = NormalOf(quad, uvPositions);
        }
        for (const int corner : quad.corners) {
            const auto v = static_cast<size_t>(corner);
            normals[v] += normal;
            uvNormals[v] += uvNormal;
            ++counts[v];
        }
    }
    for (size_t v = 0; v < positions.size(); ++v) {
        if (counts[v] == 0) continue;
        normals[v] /= counts[v];
        if (!own) uvNormals[v] /= counts[v];
    }
}

QuadModel::Spot QuadModel::GetRandomVertexAndNormal(int quadIdx) {
    const std::array<int, 4>& corners = quads[static_cast<size_t>(quadIdx)].corners;
    const bool firstHalf = random.NextDouble() < 0.5;
    const auto a = static_cast<size_t>(corners[firstHalf ? 0 : 2]), b = static_cast<size_t>(corners[firstHalf ? 1 : 3]),
               c = static_cast<size_t>(corners[firstHalf ? 2 : 0]);
    auto u = static_cast<float>(random.NextDouble());
    auto v = static_cast<float>(random.NextDouble());
    if (u + v > 1) {
        u = 1 - u;
        v = 1 - v;
    }
    return {positions[a] + (positions[b] - positions[a]) * u + (positions[c] - positions[a]) * v,
            (normals[a] + normals[b] + normals[c]).Normalized()};
}

} // namespace Shoalcore
