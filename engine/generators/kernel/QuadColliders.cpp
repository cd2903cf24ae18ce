#include "engine/generators/kernel/QuadModel.h"

#include "platform/maths/Directions.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

// Returns the positions of the vertices, each vertex only once. Sorts `vertices`.
std::vector<Vector3> PlacesOf(std::vector<int>& vertices, const std::vector<Vector3>& positions) {
    std::ranges::sort(vertices);
    vertices.erase(std::unique(vertices.begin(), vertices.end()), vertices.end());
    std::vector<Vector3> places;
    for (const int vertex : vertices) places.push_back(positions[static_cast<size_t>(vertex)]);
    return places;
}

// Returns the first of the places that are farthest in a direction.
Vector3 Farthest(const std::vector<Vector3>& places, Vector3 direction) {
    const Vector3* farthest = &places.front();
    float most = Dot(*farthest, direction);
    for (const Vector3& place : places)
        if (const float reach = Dot(place, direction); reach > most) most = reach, farthest = &place;
    return *farthest;
}

constexpr size_t MostCorners = 64; // of a convex collider: HullCollider keeps no more
constexpr int Directions = 512;

// Returns at most MostCorners of the places, always adding the one that is farthest outside of the hull so far.
std::vector<Vector3> Outermost(const std::vector<Vector3>& places) {
    if (places.size() <= MostCorners) return places;
    struct Side {
        Vector3 direction, place;
        float missing; // how far the hull so far falls short of `place`
    };
    std::vector<Side> sides;
    for (int i = 0; i < Directions; ++i) {
        const Vector3 direction = SpreadDirection(i, Directions);
        sides.push_back({direction, Farthest(places, direction), INFINITY});
    }
    std::vector<Vector3> kept;
    while (kept.size() < MostCorners) {
        const Side worst = *std::ranges::max_element(sides, {}, &Side::missing);
        if (worst.missing <= 0) break;
        kept.push_back(worst.place);
        for (Side& side : sides) side.missing = Min(side.missing, Dot(side.place - worst.place, side.direction));
    }
    return kept;
}

} // namespace

std::vector<std::vector<Vector3>> QuadModel::GetDefaultColliderMeshes() const {
    std::vector<std::vector<Vector3>> meshes;
    for (const auto& piece : colliders) {
        std::vector<int> vertices;
        for (const auto& corners : piece) vertices.insert(vertices.end(), corners.begin(), corners.end());
        std::vector<Vector3> places = PlacesOf(vertices, positions);
        meshes.push_back(exactColliders ? Outermost(places) : std::move(places));
    }
    return meshes;
}

std::vector<std::vector<Vector3>> QuadModel::GetPreciseColliderMeshes(Vector3 size, std::array<int, 3> counts) const {
    std::vector<std::vector<int>> cells(static_cast<size_t>(counts[0] * counts[1] * counts[2]));
    if (cells.empty()) return {};
    for (const Quad& quad : quads) {
        Vector3 middle;
        for (const int corner : quad.corners) middle += positions[static_cast<size_t>(corner)] * 0.25f;
        const auto cell = [&](int axis) {
            const int count = counts[static_cast<size_t>(axis)];
            const float share = (middle[axis] + size[axis] / 2) / size[axis];
            return Clamp(FloorToInt(static_cast<double>(share * static_cast<float>(count))), 0, count - 1);
        };
        std::vector<int>& into = cells[static_cast<size_t>(cell(0) + counts[0] * (cell(1) + counts[1] * cell(2)))];
        into.insert(into.end(), quad.corners.begin(), quad.corners.end());
    }
    std::vector<std::vector<Vector3>> meshes;
    for (std::vector<int>& cell : cells) {
        std::vector<Vector3> places = PlacesOf(cell, positions);
        if (places.size() > 4) meshes.push_back(std::move(places));
    }
    return meshes;
}

} // namespace Shoalcore
