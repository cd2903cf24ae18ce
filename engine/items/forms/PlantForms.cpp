#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "engine/items/forms/Rings.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <cmath>
#include <functional>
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

// The foot of a tree that stands on arched roots, which fork before they reach the ground.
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
        const float lean = chance.Float(0, 2 * Pi);
        const auto trunk = [&](float up, float away) { // `away`: from its middle, towards `lean`
            return sway({std::cos(lean) * away, up, std::sin(lean) * away}, 0.11f * up);
        };
        // Its own root goes on below it; above, a shoot leaves it.
        AddLimb(
            mesh, 11, [&](float along) { return trunk(1.06f * along - 0.06f, 0); },
            [](float along) { return (0.020f + 0.045f * std::sin(along * 2.6f)) * End(along, 0.35f); });
        AddLimb(
            mesh, 6, [&](float along) { return trunk(0.56f + 0.38f * along, 0.27f * std::sin(along * 1.4f)); },
            [](float along) { return (0.038f - 0.016f * along) * End(along, 0.5f); });
        for (int i = 0; i < roots; ++i) {
            const float turn = 2 * Pi * (static_cast<float>(i) + chance.Float(-0.3f, 0.3f)) / static_cast<float>(roots);
            const float from = chance.Float(0.26f, 0.68f), reach = chance.Float(0.26f, 0.44f) * (0.55f + from);
            const auto at = [&](float along, float turned) {
                // Down and out first, then ever steeper into the ground.
                const float out = reach * std::sin(along * Pi / 2);
                const float down = (from + 0.06f) * (0.3f * along + 0.7f * std::pow(along, 2.6f));
                const Vector3 middle = trunk(from, 0);
                const float own = 1 - along; // still with the trunk, which isn't upright
                return sway(
                    {middle.x * own + std::cos(turned) * out, from - down, middle.z * own + std::sin(turned) * out},
                    0.07f * along);
            };
            const float thick = chance.Float(0.016f, 0.027f), knot = chance.Float(0, 9);
            const auto width = [&](float along) {
                return thick *
                       (1.15f - 0.5f * along + 0.9f * std::exp(-9 * along) + 0.08f * std::sin(knot + 17 * along));
            };
            AddLimb(
                mesh, 10, [&](float along) { return at(along, turn); }, width);
            if (chance.Value() > 0.65f) continue;
            const float away = chance.Float(0.4f, 0.7f) * (chance.Value() < 0.5f ? -1.0f : 1.0f);
            const float fork = chance.Float(0.35f, 0.55f);
            AddLimb(
                mesh, 6, [&](float along) { return at(Lerp(fork, 1, along), turn + away * std::pow(along, 1.4f)); },
                [&](float along) { return width(Lerp(fork, 1, along)) * 0.75f; });
        }
        for (Vector3& point : mesh.Positions) point.y -= 0.5f;
        for (std::vector<Vector3>& hull : mesh.Hulls)
            for (Vector3& corner : hull) corner.y -= 0.5f;
        return mesh;
    }

    // Wood that broke off and was worn round.
    static float End(float along, float left) { return along < 0.95f ? 1 : left; }

    // `at` and `width` (its radius) take the share of its length. Bark runs along it.
    static void AddLimb(PlainMesh& mesh, int steps, const std::function<Vector3(float)>& at,
                        const std::function<float(float)>& width) {
        constexpr int sides = 7, row = sides + 1;
        constexpr float Picture = 0.45f; // its height here
        const int first = static_cast<int>(mesh.Positions.size());
        const auto share = [&](int step) { return static_cast<float>(step) / static_cast<float>(steps); };
        float length = 0;
        std::vector<SkinRing> rings;
        for (int i = 0; i <= steps; ++i) {
            const Vector3 middle = at(share(i));
            const Vector3 way = at(share(std::min(i + 1, steps))) - at(share(std::max(i - 1, 0)));
            if (i > 0) length += (middle - rings.back().At).Length();
            rings.push_back({middle, way.Normalized(), width(share(i)), length / Picture});
        }
        rings.push_back(rings.back()); // its top is closed
        rings.back().Radius = 0;
        AddRings(mesh, rings, sides, {0, Clamp(2 * Pi * width(0.5f) / Picture, 0.2f, 1.0f)});
        // A convex piece for each three steps, which share the ring between them.
        for (int from = 0; from < steps; from += 3) {
            std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
            for (int i = from; i <= std::min(from + 3, steps); ++i)
                for (int side = 0; side < sides; ++side)
                    hull.push_back(mesh.Positions[static_cast<size_t>(first + i * row + side)]);
        }
    }
};

} // namespace

void RegisterPlantForms(Content& content) {
    AddMeshForm<Sprig>(content);
    AddMeshForm<DryLeaf>(content);
    AddMeshForm<Stilts>(content);
}

} // namespace Shoalcore
