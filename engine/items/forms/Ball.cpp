#include "engine/items/forms/Ball.h"

#include "engine/base/MeshRecipe.h"

#include <cmath>

using namespace platform;

namespace Shoalcore {

std::vector<Vector3> AddBall(PlainMesh& mesh, int rings, int columns, const std::function<Vector3(Vector3)>& shape) {
    const int first = static_cast<int>(mesh.Positions.size());
    std::vector<Vector3> points;
    const auto add = [&](float down, float around) {
        const Vector3 way(std::sin(down) * std::cos(around), std::cos(down), std::sin(down) * std::sin(around));
        points.push_back(shape(way));
    };
    add(0, 0);
    for (int ring = 1; ring < rings; ++ring)
        for (int column = 0; column < columns; ++column)
            add(Pi * static_cast<float>(ring) / static_cast<float>(rings),
                2 * Pi * (static_cast<float>(column) + 0.5f * static_cast<float>(ring % 2)) /
                    static_cast<float>(columns));
    add(Pi, 0);
    std::vector<int>& triangles = mesh.Triangles.front();
    const int last = first + static_cast<int>(points.size()) - 1;
    const auto at = [&](int ring, int column) {
        return first + 1 + (ring - 1) * columns + (column + columns) % columns;
    };
    for (int column = 0; column < columns; ++column) {
        for (const int i : {first, at(1, column + 1), at(1, column)}) triangles.push_back(i);
        for (int ring = 1; ring + 1 < rings; ++ring) {
            // Every second ring is turned by half a step.
            const int shift = ring % 2;
            const int a = at(ring, column), b = at(ring, column + 1), c = at(ring + 1, column + shift),
                      d = at(ring + 1, column + shift - 1);
            for (const int i : {a, c, d, a, b, c}) triangles.push_back(i);
        }
        for (const int i : {last, at(rings - 1, column), at(rings - 1, column + 1)}) triangles.push_back(i);
    }
    mesh.Positions.insert(mesh.Positions.end(), points.begin(), points.end());
    return points;
}

} // namespace Shoalcore
