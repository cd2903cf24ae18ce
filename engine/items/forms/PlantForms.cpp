#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <cmath>
#include <vector>

using namespace platform;

namespace Shoalcore {
namespace {

// A strip that sets out from a root, rises and bends over. Rows from foot to tip; `cell`: its column of the picture.
void AddFrond(PlainMesh& mesh, Vector3 root, Vector3 way, float length, float width, float arch, int rows,
              Vector2 cell) {
    Vector3 side = Cross(way, std::fabs(way.y) < 0.95f ? AxisY : AxisX).Normalized();
    Vector3 at = root, now = way.Normalized();
    const int first = static_cast<int>(mesh.Positions.size());
    for (int row = 0; row <= rows; ++row) {
        const float share = static_cast<float>(row) / static_cast<float>(rows);
        for (const float across : {-0.5f, 0.5f}) {
            mesh.Positions.push_back(at + side * (across * width));
            mesh.Normals.push_back((Cross(side, now) * 0.4f + AxisY).Normalized());
            mesh.Uvs.push_back({cell.x + (across + 0.5f) * cell.y, 0.02f + 0.95f * share, 0, 0});
        }
        if (row > 0) {
            const int a = first + 2 * row;
            for (const int i : {a - 2, a, a - 1, a - 1, a, a + 1}) mesh.Triangles.front().push_back(i);
        }
        at += now * (length / static_cast<float>(rows));
        now = (now - AxisY * (arch / static_cast<float>(rows))).Normalized();
    }
}

// A tuft of moss: fronds that leave one root in all directions.
struct Sprig {
    int seed = 1, fronds = 5, cells = 4;
    float spread = 55;    // degrees from upright
    bool distant = false; // seen from afar by a diver, too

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
            turn += 2.4f + chance.Float(-0.4f, 0.4f);
            const float tilt = spread * ToRadians * chance.Float(0.25f, 1.2f), length = chance.Float(0.65f, 1.05f);
            const Vector3 way(std::sin(tilt) * std::cos(turn), std::cos(tilt), std::sin(tilt) * std::sin(turn));
            const float cell = static_cast<float>(chance.Below(cells)) / static_cast<float>(cells);
            const int foot = static_cast<int>(mesh.Positions.size());
            AddFrond(mesh, {}, way, length, 0.42f, chance.Float(0.1f, 0.8f), 2, {cell, 1 / static_cast<float>(cells)});
            if (!distant) continue;
            mesh.Triangles.resize(3);
            for (const size_t step : {1, 2}) // as straight strips; from far away without every third
                if (step == 1 || i % 3 < 2)
                    for (const int corner : {0, 4, 1, 1, 4, 5}) mesh.Triangles[step].push_back(foot + corner);
        }
        return mesh;
    }
};

// A dry leaf on the ground, curled.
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
        const float cell = static_cast<float>(chance.Below(cells)) / static_cast<float>(cells);
        constexpr int rows = 4, columns = 3;
        for (int row = 0; row <= rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                const float u = static_cast<float>(column) / columns, v = static_cast<float>(row) / rows;
                const float x = u - 0.5f, z = v - 0.5f;
                const float y = rise + curl * x * x * 2 + 0.4f * curl * z * z + twist * x * z * 0.5f;
                mesh.Positions.emplace_back(x * 0.5f, y, z);
                mesh.Normals.push_back(Vector3(-curl * x * 3, 1, -0.8f * curl * z).Normalized());
                mesh.Uvs.push_back({cell + (0.02f + 0.96f * u) / static_cast<float>(cells), 0.02f + 0.96f * v, 0, 0});
                if (row == 0 || column == 0) continue;
                const int d = static_cast<int>(mesh.Positions.size()) - 1, a = d - columns - 2;
                for (const int i : {a, d, a + 1, d, a, d - 1}) mesh.Triangles.front().push_back(i);
            }
        return mesh;
    }
};

// A stump that stands on arched roots, which fork before they reach the ground.
struct Stilts {
    int seed = 1, roots = 9;

    static void Describe(Fields<Stilts>& f) {
        f("seed", &Stilts::seed);
        f("roots", &Stilts::roots).AtLeast(3).AtMost(16);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        const SimplexNoise bent(seed, 2.6f);
        const auto sway = [&](Vector3 at, float by) {
            return at + Vector3(bent.At(at), 0, bent.At(at + Vector3(7, 3, 1))) * by;
        };
        std::vector<Vector3> trunk;
        for (int i = 0; i <= 6; ++i)
            trunk.push_back(sway({0, 0.30f + 0.70f * static_cast<float>(i) / 6, 0}, 0.06f * static_cast<float>(i) / 6));
        AddTube(mesh, trunk, 0.065f, 0.035f);
        for (int i = 0; i < roots; ++i) {
            const float turn = 2 * Pi * (static_cast<float>(i) + chance.Float(-0.3f, 0.3f)) / static_cast<float>(roots);
            const float from = chance.Float(0.34f, 0.72f), reach = chance.Float(0.24f, 0.48f) * (0.6f + from);
            const auto at = [&](float along, float turned) {
                // Out first, then ever steeper down into the ground.
                const float out = reach * std::sqrt(1 - (1 - along) * (1 - along));
                return sway({std::cos(turned) * out,
                             from + 0.05f * std::sin(along * Pi) - (from + 0.06f) * along * along * along,
                             std::sin(turned) * out},
                            0.05f * along);
            };
            const float thick = chance.Float(0.018f, 0.030f);
            std::vector<Vector3> root;
            for (int k = 0; k <= 9; ++k) root.push_back(at(static_cast<float>(k) / 9, turn));
            AddTube(mesh, root, thick * 1.25f, thick * 0.8f);
            if (chance.Value() > 0.6f) continue;
            const float away = chance.Float(0.35f, 0.6f) * (chance.Value() < 0.5f ? -1.0f : 1.0f);
            std::vector<Vector3> fork;
            for (int k = 4; k <= 9; ++k)
                fork.push_back(at(static_cast<float>(k) / 9, turn + away * static_cast<float>(k - 4) / 5));
            AddTube(mesh, fork, thick * 0.9f, thick * 0.6f);
        }
        for (Vector3& point : mesh.Positions) point.y -= 0.5f;
        for (std::vector<Vector3>& hull : mesh.Hulls)
            for (Vector3& corner : hull) corner.y -= 0.5f;
        return mesh;
    }

    static void AddTube(PlainMesh& mesh, const std::vector<Vector3>& line, float from, float to) {
        constexpr int sides = 7;
        const int first = static_cast<int>(mesh.Positions.size());
        // A convex piece for each three steps, which share the ring between them.
        constexpr size_t Steps = 3;
        const size_t firstHull = mesh.Hulls.size(), lastPiece = (line.size() - 2) / Steps;
        mesh.Hulls.resize(firstHull + lastPiece + 1);
        for (size_t i = 0; i < line.size(); ++i) {
            const size_t piece = std::min(i / Steps, lastPiece);
            const Vector3 way = (line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0]).Normalized();
            const Vector3 u = Cross(way, std::fabs(way.y) < 0.9f ? AxisY : AxisX).Normalized(), v = Cross(way, u);
            const float thick = Lerp(from, to, static_cast<float>(i) / static_cast<float>(line.size() - 1));
            for (int side = 0; side < sides; ++side) {
                const float turn = 2 * Pi * static_cast<float>(side) / sides;
                mesh.Positions.push_back(line[i] + (u * std::cos(turn) + v * std::sin(turn)) * thick);
                mesh.Hulls[firstHull + piece].push_back(mesh.Positions.back());
                if (i > 0 && i == piece * Steps) mesh.Hulls[firstHull + piece - 1].push_back(mesh.Positions.back());
                if (i == 0) continue;
                const int low = first + (static_cast<int>(i) - 1) * sides, high = low + sides,
                          next = (side + 1) % sides;
                for (const int k : {low + side, low + next, high + side, low + next, high + next, high + side})
                    mesh.Triangles.front().push_back(k);
            }
        }
        // Its top is closed.
        const int rim = first + (static_cast<int>(line.size()) - 1) * sides;
        for (int side = 1; side + 1 < sides; ++side)
            for (const int k : {rim, rim + side, rim + side + 1}) mesh.Triangles.front().push_back(k);
    }
};

} // namespace

void RegisterPlantForms(Content& content) {
    AddMeshForm<Sprig>(content);
    AddMeshForm<DryLeaf>(content);
    AddMeshForm<Stilts>(content);
}

} // namespace Shoalcore
