#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <cmath>
#include <vector>

using namespace platform;

namespace Shoalcore {
namespace {

// A solid of revolution: `profile` turns around an axis. The shape must be at most 1 long and centred at the origin.
struct Turned {
    // Points from one end to the other. x: distance from the axis; y: place along it. A repeated point makes a sharp
    // edge.
    std::vector<Vector2> profile;
    int columns = 24;
    bool lying = false; // its axis is horizontal
    float dented = 0;   // greatest depth of its random dents

    static void Describe(Fields<Turned>& f) {
        f("profile", &Turned::profile);
        f("columns", &Turned::columns).AtLeast(5).AtMost(64);
        f("lying", &Turned::lying);
        f("dented", &Turned::dented).AtLeast(0).AtMost(0.2);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        const SimplexNoise dents(columns, 2.2f);
        std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
        for (const Vector2 point : profile)
            for (int column = 0; column < columns; ++column) {
                const float turn = 2 * Pi * static_cast<float>(column) / static_cast<float>(columns);
                Vector3 at(std::cos(turn) * point.x, point.y, std::sin(turn) * point.x);
                at *= 1 - dented * Max(dents.At(at), 0.0f);
                if (lying) at = {at.y, at.x, at.z};
                mesh.Positions.push_back(at);
                if (column % 2 == 0) hull.push_back(at * 0.95f);
            }
        for (int row = 1; row < static_cast<int>(profile.size()); ++row)
            for (int column = 0; column < columns; ++column) {
                const int next = (column + 1) % columns, low = (row - 1) * columns, high = low + columns;
                const int a = low + column, b = low + next, c = high + column, d = high + next;
                if (lying)
                    for (const int i : {a, b, c, b, d, c}) mesh.Triangles.front().push_back(i);
                else
                    for (const int i : {a, c, b, b, c, d}) mesh.Triangles.front().push_back(i);
            }
        return mesh;
    }
};

// Empty snail shells that lie together.
struct SnailHouses {
    int seed = 1, count = 3;

    static void Describe(Fields<SnailHouses>& f) {
        f("seed", &SnailHouses::seed);
        f("count", &SnailHouses::count).AtLeast(1).AtMost(6);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        for (int i = 0; i < count; ++i) {
            const float turn = 2 * Pi * static_cast<float>(i) / static_cast<float>(count) + chance.Float(-0.4f, 0.4f);
            const float size = count == 1 ? 0.5f : chance.Float(0.25f, 0.31f), away = count == 1 ? 0 : 0.26f;
            AddHouse(mesh, {std::cos(turn) * away, size * 0.55f, std::sin(turn) * away}, size,
                     FromEuler(chance.Float(40, 70), chance.Float(-95, -30), 0));
        }
        return mesh;
    }

    static void AddHouse(PlainMesh& mesh, Vector3 middle, float size, Quaternion turned) {
        constexpr int rows = 46, inner = 8, sides = 10;
        constexpr float windings = 3.4f, shrinks = 0.46f; // factor for each winding towards the tip
        const int first = static_cast<int>(mesh.Positions.size());
        std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
        // Adds rows of vertices from the tip to the opening, over its lip and a little way back inside.
        for (int row = 0; row < rows + inner; ++row) {
            const float along = static_cast<float>(row < rows ? row : 2 * rows - 1 - row) / (rows - 1);
            const float grown = std::pow(shrinks, windings * (1 - along)), angle = 2 * Pi * windings * along;
            const float radius = 0.46f * grown * (row < rows ? 1 : row < rows + inner - 1 ? 0.86f : 0);
            const Vector3 out(std::cos(angle), 0, std::sin(angle));
            const Vector3 core = out * (0.50f * grown) + AxisY * (0.75f - 1.15f * grown);
            for (int side = 0; side < sides; ++side) {
                const float around = 2 * Pi * static_cast<float>(side) / sides;
                const Vector3 point = core + (out * std::cos(around) + AxisY * std::sin(around) * 0.95f) * radius;
                mesh.Positions.push_back(middle + turned * (point * size));
                if (row < rows && row % 4 == 0) hull.push_back(mesh.Positions.back());
            }
            if (row == 0) continue;
            for (int side = 0; side < sides; ++side) {
                const int low = first + (row - 1) * sides, high = low + sides, next = (side + 1) % sides;
                for (const int k : {low + side, low + next, high + side, low + next, high + next, high + side})
                    mesh.Triangles.front().push_back(k);
            }
        }
    }
};

// A mesh made by the program sculpt-treasures and stored as integers: three for each position and normal, two for each
// uv.
struct Sculpted {
    std::vector<int> positions, normals, uvs; // 10000, 127 and 4096 stand for 1
    std::vector<int> triangles;
    std::vector<std::vector<int>> hulls; // corners of the colliders, as positions

    static void Describe(Fields<Sculpted>& f) {
        f("positions", &Sculpted::positions);
        f("normals", &Sculpted::normals);
        f("uvs", &Sculpted::uvs);
        f("triangles", &Sculpted::triangles);
        f("hulls", &Sculpted::hulls);
    }

    static std::vector<Vector3> Places(const std::vector<int>& numbers, float one) {
        std::vector<Vector3> places;
        for (size_t i = 0; i + 2 < numbers.size(); i += 3)
            places.push_back(Vector3(static_cast<float>(numbers[i]), static_cast<float>(numbers[i + 1]),
                                     static_cast<float>(numbers[i + 2])) /
                             one);
        return places;
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        mesh.Positions = Places(positions, 10000);
        for (const Vector3 normal : Places(normals, 127)) mesh.Normals.push_back(normal.Normalized());
        for (size_t i = 0; i + 1 < uvs.size(); i += 2)
            mesh.Uvs.emplace_back(static_cast<float>(uvs[i]) / 4096, static_cast<float>(uvs[i + 1]) / 4096, 0.f, 0.f);
        mesh.Triangles.front() = triangles;
        for (const std::vector<int>& hull : hulls) mesh.Hulls.push_back(Places(hull, 10000));
        return mesh;
    }
};

} // namespace

void RegisterThingForms(Content& content) {
    AddMeshForm<Turned>(content);
    AddMeshForm<SnailHouses>(content);
    AddMeshForm<Sculpted>(content);
}

} // namespace Shoalcore
