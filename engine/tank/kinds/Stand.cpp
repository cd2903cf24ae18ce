/*
 * Builds the block under a rectangular tank, with a recess in its top for the tank's lower edge.
 * All sides are derived from the water's box, then a table of quads is turned into one mesh with a
 * single material.
 */
#include "engine/tank/kinds/Stand.h"

#include "engine/tank/TankMaterials.h"
#include "platform/drawing/Mesh.h"

namespace Shoalcore {

using namespace platform;

ExteriorMesh MakeStand(const Box& water, float glassWidth, float outset, float floorY) {
    // With glass of 1, an `outset` of 2 and water from x = 0 to 100, the outside runs from -3 to
    // 103 and the recess from -1.01 to 101.01. The extra 0.01 keeps the recess's walls out of the
    // plane of the glass, where the two would flicker.
    const float out = glassWidth + outset, in = glassWidth + 0.01f;
    const Vector3 low = water.Min(), high = water.Max();
    const float left = low.x - out, right = high.x + out, front = low.z - out, back = high.z + out;
    const float l = low.x - in, r = high.x + in, f = low.z - in, b = high.z + in; // the recess
    const float top = low.y + outset, ground = low.y - outset;
    // Seen from its visible side, each quad lists its corners clockwise (x right, y up, z away
    // from the viewer). A new quad must do the same, or it faces the wrong way.
    const Vector3 corners[][4] = {
        {{left, top, front}, {right, top, front}, {right, floorY, front}, {left, floorY, front}},     // outside: front,
        {{right, floorY, back}, {right, top, back}, {left, top, back}, {left, floorY, back}},         // back,
        {{left, floorY, front}, {right, floorY, front}, {right, floorY, back}, {left, floorY, back}}, // below,
        {{right, floorY, front}, {right, top, front}, {right, top, back}, {right, floorY, back}},     // right,
        {{left, floorY, front}, {left, floorY, back}, {left, top, back}, {left, top, front}},         // left
        {{r, ground, f}, {l, ground, f}, {l, ground, b}, {r, ground, b}},    // floor of the recess
        {{right, top, front}, {left, top, front}, {l, top, f}, {r, top, f}}, // each side's rim and wall
        {{r, top, f}, {l, top, f}, {l, ground, f}, {r, ground, f}},
        {{left, top, back}, {right, top, back}, {r, top, b}, {l, top, b}},
        {{l, top, b}, {r, top, b}, {r, ground, b}, {l, ground, b}},
        {{right, top, back}, {right, top, front}, {r, top, f}, {r, top, b}},
        {{r, ground, f}, {r, ground, b}, {r, top, b}, {r, top, f}},
        {{left, top, front}, {left, top, back}, {l, top, b}, {l, top, f}},
        {{l, ground, b}, {l, ground, f}, {l, top, f}, {l, top, b}},
    };
    std::vector<Vector3> positions;
    std::vector<Vector2> uvs;
    std::vector<int> triangles;
    for (const auto& quad : corners) {
        // Quads don't share vertices, so the normals computed below stay flat and the edges sharp.
        const int a = static_cast<int>(positions.size());
        positions.insert(positions.end(), std::begin(quad), std::end(quad));
        // Texture coordinates are lengths in cm, so the material's pattern has the same scale on
        // large and small faces.
        const float width = Distance(quad[0], quad[1]), height = Distance(quad[1], quad[2]);
        uvs.insert(uvs.end(), {{0, height}, {width, height}, {width, 0}, {0, 0}});
        for (const int corner : {3, 0, 1, 3, 1, 2}) triangles.push_back(a + corner);
    }
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions(std::move(positions));
    mesh->SetUvs(0, uvs);
    mesh->SetTriangles(triangles);
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    return {mesh, {CopyMaterial("hoodMaterial")}};
}

} // namespace Shoalcore
