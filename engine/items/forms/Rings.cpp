/*
 * Wraps a tube around a row of rings by joining the vertices of neighbouring rings with triangles.
 * It needs at least one ring, and directions of length 1, and it adds no caps at the ends.
 */
#include "engine/items/forms/Rings.h"

#include "engine/base/MeshRecipe.h"
#include "platform/maths/Maths.h"

#include <cmath>

using namespace platform;

namespace Shoalcore {

void AddRings(PlainMesh& mesh, std::span<const SkinRing> rings, int sides, Vector2 column) {
    const int last = static_cast<int>(rings.size()) - 1;
    Vector3 u = Cross(rings.front().Way, std::fabs(rings.front().Way.x) < 0.9f ? AxisX : AxisZ);
    for (int i = 0; i <= last; ++i) {
        const SkinRing &ring = rings[static_cast<size_t>(i)], &before = rings[static_cast<size_t>(Max(i - 1, 0))],
                       &after = rings[static_cast<size_t>(Min(i + 1, last))];
        // Takes the previous ring's `u` and removes the part along the new direction, so vertex 0
        // stays on the same side of the body.
        u = (u - ring.Way * Dot(u, ring.Way)).Normalized(); // keeps the surface from twisting
        const Vector3 v = Cross(ring.Way, u);
        const float along = Dot(after.At - before.At, ring.Way), wider = after.Radius - before.Radius;
        // The last vertex repeats the first one's place with the other end of the texture, hence
        // sides + 1 vertices in a ring.
        for (int side = 0; side <= sides; ++side) {
            const float share = static_cast<float>(side) / static_cast<float>(sides), turn = 2 * Pi * share;
            const Vector3 off = u * std::cos(turn) + v * std::sin(turn);
            mesh.Positions.push_back(ring.At + off * ring.Radius);
            mesh.Normals.push_back((off * along - ring.Way * wider).Normalized());
            mesh.Uvs.push_back({Lerp(column.x, column.y, share), ring.Up, 0, 0});
            if (i == 0 || side == 0) continue;
            const int d = static_cast<int>(mesh.Positions.size()) - 1, c = d - 1, b = d - sides - 1, a = b - 1;
            for (const int k : {a, b, c, b, d, c}) mesh.Triangles.front().push_back(k);
        }
    }
}

} // namespace Shoalcore
