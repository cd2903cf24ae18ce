/*
 * Builds the meshes of moss tufts and dry leaves from a seed and a few recipe fields.
 * RegisterPlantForms adds both shapes to the content; Describe names the fields of a recipe with
 * their limits, and Make builds the mesh from them. A tuft is put together from strips by
 * AddFrond, while a leaf is a single curved grid. Random numbers are drawn in a fixed order, so
 * adding or moving a draw changes the look of existing seeds.
 */
#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"

#include <cmath>
#include <vector>

using namespace platform;

namespace Shoalcore {
namespace {

// Adds a strip that starts at `root` along `way` and bends down, the more the larger `arch` is. `cell`: start and width
// of its column in the texture.
void AddFrond(PlainMesh& mesh, Vector3 root, Vector3 way, float length, float width, float arch, int rows,
              Vector2 cell) {
    // The cross product with AxisY shrinks to nothing for a strip that points straight up, so
    // AxisX takes over there.
    Vector3 side = Cross(way, std::fabs(way.y) < 0.95f ? AxisY : AxisX).Normalized();
    Vector3 at = root, now = way.Normalized();
    const int first = static_cast<int>(mesh.Positions.size());
    for (int row = 0; row <= rows; ++row) {
        const float share = static_cast<float>(row) / static_cast<float>(rows);
        for (const float across : {-0.5f, 0.5f}) {
            mesh.Positions.push_back(at + side * (across * width));
            // The upward axis outweighs the strip's own normal, 1 to 0.4, so light varies little
            // between the strips of a tuft.
            mesh.Normals.push_back((Cross(side, now) * 0.4f + AxisY).Normalized());
            mesh.Uvs.push_back({cell.x + (across + 0.5f) * cell.y, 0.02f + 0.95f * share, 0, 0});
        }
        if (row > 0) {
            // The first vertex of this row's pair. In an empty mesh, row 1 gives a = 2 and the
            // triangles 0, 2, 1 and 1, 2, 3.
            const int a = first + 2 * row;
            for (const int i : {a - 2, a, a - 1, a - 1, a, a + 1}) mesh.Triangles.front().push_back(i);
        }
        // Moves before it bends, so the first section follows `way` exactly.
        at += now * (length / static_cast<float>(rows));
        now = (now - AxisY * (arch / static_cast<float>(rows))).Normalized();
    }
}

// A tuft of moss: fronds that leave one root in all directions.
struct Sprig {
    int seed = 1, fronds = 5, cells = 4;
    float spread = 55;    // degrees from upright
    bool distant = false; // has simpler shapes, as divers see it from afar

    static void Describe(Fields<Sprig>& f) {
        f("distant", &Sprig::distant);
        f("seed", &Sprig::seed);
        f("fronds", &Sprig::fronds).AtLeast(1).AtMost(8);
        f("cells", &Sprig::cells).AtLeast(1).AtMost(16);
        f("spread", &Sprig::spread);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        float turn = chance.Float(0, 2 * Pi);
        for (int i = 0; i < fronds; ++i) {
            // 2.4 radians is about the golden angle, 137.5 degrees, so later fronds fall into the
            // gaps between earlier ones.
            turn += 2.4f + chance.Float(-0.4f, 0.4f);
            // A spread of 55 gives tilts from about 14 to 66 degrees.
            const float tilt = spread * ToRadians * chance.Float(0.25f, 1.2f), length = chance.Float(0.65f, 1.05f);
            const Vector3 way(std::sin(tilt) * std::cos(turn), std::cos(tilt), std::sin(tilt) * std::sin(turn));
            const float cell = static_cast<float>(chance.Below(cells)) / static_cast<float>(cells);
            const int foot = static_cast<int>(mesh.Positions.size());
            AddFrond(mesh, {}, way, length, 0.42f, chance.Float(0.1f, 0.8f), 2, {cell, 1 / static_cast<float>(cells)});
            if (!distant) continue;
            // Entry 0 keeps the full shape from AddFrond. The corners below rely on its 2 rows: 0
            // and 1 are the root, 4 and 5 the tip, and the middle pair is skipped.
            mesh.Triangles.resize(3);
            for (const size_t step : {1, 2}) // straight strips; the furthest shape lacks every third
                if (step == 1 || i % 3 < 2)
                    for (const int corner : {0, 4, 1, 1, 4, 5}) mesh.Triangles[step].push_back(foot + corner);
        }
        return mesh;
    }
};

struct DryLeaf {
    int seed = 1, cells = 4;

    static void Describe(Fields<DryLeaf>& f) {
        f("seed", &DryLeaf::seed);
        f("cells", &DryLeaf::cells).AtLeast(1).AtMost(16);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        const float curl = chance.Float(0.10f, 0.34f), twist = chance.Float(-0.3f, 0.3f),
                    rise = chance.Float(0.02f, 0.08f);
        // With 4 cells, the column starts at 0, 0.25, 0.5 or 0.75.
        const float cell = static_cast<float>(chance.Below(cells)) / static_cast<float>(cells);
        constexpr int rows = 4, columns = 3;
        for (int row = 0; row <= rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                const float u = static_cast<float>(column) / columns, v = static_cast<float>(row) / rows;
                const float x = u - 0.5f, z = v - 0.5f;
                // Both squares lift the edges above the middle; the product x * z raises two
                // opposite corners and lowers the others.
                const float y = rise + curl * x * x * 2 + 0.4f * curl * z * z + twist * x * z * 0.5f;
                mesh.Positions.emplace_back(x * 0.5f, y, z);
                mesh.Normals.push_back(Vector3(-curl * x * 3, 1, -0.8f * curl * z).Normalized());
                mesh.Uvs.push_back({cell + (0.02f + 0.96f * u) / static_cast<float>(cells), 0.02f + 0.96f * v, 0, 0});
                if (row == 0 || column == 0) continue;
                // `d` is the newest vertex and `a` its diagonal neighbour in the row before: with
                // 4 vertices in a row, that is 5 back.
                const int d = static_cast<int>(mesh.Positions.size()) - 1, a = d - columns - 2;
                for (const int i : {a, d, a + 1, d, a, d - 1}) mesh.Triangles.front().push_back(i);
            }
        return mesh;
    }
};

} // namespace

void RegisterPlantForms(Content& content) {
    AddMeshForm<Sprig>(content);
    AddMeshForm<DryLeaf>(content);
}

} // namespace Shoalcore
