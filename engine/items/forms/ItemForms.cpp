#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <cmath>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

// A closed body around a point: rings from the top to the bottom. Answers its vertices.
template <class Shape>
std::vector<Vector3> AddBall(PlainMesh& mesh, int rings, int columns, Shape shape) {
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

// Two or three river stones that lie side by side, about as long as 1 together.
struct RiverStones {
    int seed = 1, count = 3;
    float flat = 0.62f; // height by length
    int rings = 14;

    static constexpr float Underside = -0.6f; // in halves of a stone's height

    static void Describe(Fields<RiverStones>& f) {
        f("seed", &RiverStones::seed);
        f("count", &RiverStones::count).AtLeast(1).AtMost(5);
        f("flat", &RiverStones::flat).AtLeast(0.2).AtMost(1);
        f("rings", &RiverStones::rings).AtLeast(4).AtMost(40);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        struct Stone {
            Vector3 Middle, Half;
            Quaternion Turn;
        };
        std::vector<Stone> stones;
        for (int i = 0; i < count; ++i) {
            const float size = i == 0 ? 0.30f : 0.30f * chance.Float(0.38f, 0.78f);
            const float narrow = chance.Float(0.66f, 0.86f);
            const float tall = flat * chance.Float(0.85f, 1.15f);
            const float yaw = chance.Float(0, 360);
            const Vector3 half(size, size * tall, size * narrow);
            Vector3 middle;
            if (i > 0) { // beside the first one, a little overlapping
                const float turn =
                    2 * Pi * (static_cast<float>(i) / static_cast<float>(count) + chance.Float(-0.08f, 0.08f));
                middle = Vector3(std::cos(turn), 0, std::sin(turn)) * (stones[0].Half.x * 0.84f + size * 0.84f);
            }
            middle.y = -Underside * half.y; // all lie on the same ground
            const float roll = chance.Float(-8, 8), pitch = chance.Float(-8, 8);
            stones.push_back({middle, half, FromEuler(pitch, yaw, roll)});
        }
        Vector3 all;
        for (const Stone& stone : stones) all += stone.Middle / static_cast<float>(count);
        for (size_t i = 0; i < stones.size(); ++i) {
            const Stone& stone = stones[i];
            const SimplexNoise wide(seed * 31 + static_cast<int>(i), 1.5f),
                small(seed * 57 + static_cast<int>(i), 4.2f);
            const int steps = Max(static_cast<int>(static_cast<float>(rings) * std::sqrt(stone.Half.x / 0.3f)), 5);
            const std::vector<Vector3> points = AddBall(mesh, steps, steps * 3 / 2, [&](Vector3 n) {
                // Between a ball and a box, edges worn.
                const float round = std::pow(std::pow(std::fabs(n.x), 2.6f) + std::pow(std::fabs(n.y), 2.6f) +
                                                 std::pow(std::fabs(n.z), 2.6f),
                                             -1 / 2.6f);
                const float bulge = round * (1 + 0.11f * wide.At(n) + 0.025f * small.At(n));
                Vector3 point = n * bulge;
                if (point.y < Underside) point.y = Underside + 0.2f * (point.y - Underside); // they lie broadly
                return stone.Turn * (point * stone.Half) + stone.Middle - all;
            });
            std::vector<Vector3>& hull = mesh.Hulls.emplace_back(); // a twentieth smaller: so they sink in
            for (const Vector3 point : points)
                hull.push_back((point - stone.Middle + all) * 0.95f + stone.Middle - all);
        }
        return mesh;
    }
};

// A small stone for crowds.
struct Pebble {
    int seed = 1;

    static void Describe(Fields<Pebble>& f) { f("seed", &Pebble::seed); }

    PlainMesh Make() const {
        PlainMesh mesh;
        const SimplexNoise wide(seed, 1.4f);
        Random chance(seed);
        const float deep = chance.Float(0.34f, 0.46f), tall = chance.Float(0.26f, 0.36f);
        const Vector3 half(0.5f, tall, deep);
        AddBall(mesh, 6, 7, [&](Vector3 n) {
            // The picture is laid on from above and runs down the sides.
            const float down = std::acos(Clamp(n.y, -1.0f, 1.0f)), flat = std::sqrt(n.x * n.x + n.z * n.z);
            const Vector2 out = flat > 0 ? Vector2(n.x, n.z) / flat : Vector2();
            mesh.Uvs.push_back({0.5f + out.x * down * 0.11f, 0.5f + out.y * down * 0.11f, 0, 0});
            return n * (1 + 0.16f * wide.At(n)) * half;
        });
        return mesh;
    }
};

// A coral like a cushion, its picture laid on from above.
struct DomeCoral {
    int seed = 1;
    float flat = 0.7f, pattern = 0.16f; // height by width; share of the picture that a quarter turn takes

    static void Describe(Fields<DomeCoral>& f) {
        f("seed", &DomeCoral::seed);
        f("flat", &DomeCoral::flat).AtLeast(0.1).AtMost(1.5);
        f("pattern", &DomeCoral::pattern).AtLeast(0.01).AtMost(1);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        const SimplexNoise wide(seed, 1.5f);
        const auto point = [&](Vector3 n) {
            const float down = std::acos(Clamp(n.y, -1.0f, 1.0f)), flatWay = std::sqrt(n.x * n.x + n.z * n.z);
            const Vector2 out = flatWay > 0 ? Vector2(n.x, n.z) / flatWay : Vector2();
            mesh.Uvs.push_back({0.5f + out.x * down * pattern, 0.5f + out.y * down * pattern, 0, 0});
            const float bulge = 0.5f * (1 + 0.2f * wide.At(n));
            return Vector3(n.x * bulge, n.y * bulge * (n.y > 0 ? flat : 0.3f), n.z * bulge);
        };
        AddBall(mesh, 5, 9, point);
        std::vector<int> near = std::exchange(mesh.Triangles.front(), {});
        AddBall(mesh, 3, 6, point); // from afar
        mesh.Triangles = {std::move(near), mesh.Triangles.front()};
        return mesh;
    }
};

// A bush of round fingers, some of them forked.
struct FingerCoral {
    int seed = 1, fingers = 11;
    float spread = 60, thick = 0.075f; // degrees from upright; radius

    static void Describe(Fields<FingerCoral>& f) {
        f("seed", &FingerCoral::seed);
        f("fingers", &FingerCoral::fingers).AtLeast(1).AtMost(40);
        f("spread", &FingerCoral::spread).AtLeast(0).AtMost(90);
        f("thick", &FingerCoral::thick).AtLeast(0.01).AtMost(0.5);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        mesh.Triangles.resize(2);
        Random chance(seed);
        for (int i = 0; i < fingers; ++i) {
            const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(fingers);
            const float tilt = spread * ToRadians * std::sqrt(share) * chance.Float(0.8f, 1.1f),
                        turn = static_cast<float>(i) * 2.39996f + chance.Float(-0.3f, 0.3f);
            const Vector3 way(std::sin(tilt) * std::cos(turn), std::cos(tilt), std::sin(tilt) * std::sin(turn));
            const float length = (1 - 0.35f * share) * chance.Float(0.75f, 1.0f);
            const Vector3 fork = AddFinger(mesh, way * 0.05f, (way + AxisY * 0.2f).Normalized(), length, thick);
            if (chance.Value() < 0.5f)
                AddFinger(mesh, fork, (way + chance.OnSphere() * 0.8f).Normalized(), length * 0.45f, thick * 0.8f);
        }
        return mesh;
    }

    // Answers a point half way up.
    static Vector3 AddFinger(PlainMesh& mesh, Vector3 foot, Vector3 way, float length, float radius) {
        const Vector3 u = Cross(way, std::fabs(way.x) < 0.9f ? AxisX : AxisZ).Normalized(), v = Cross(way, u);
        constexpr float rings[][2] = {{0, 1.1f}, {0.9f, 0.85f}, {1, 0.05f}}; // up, out
        constexpr int sides = 4;
        const int first = static_cast<int>(mesh.Positions.size());
        for (const auto& [up, out] : rings)
            for (int side = 0; side <= sides; ++side) {
                const float turn = 2 * Pi * static_cast<float>(side) / sides;
                const Vector3 off = u * std::cos(turn) + v * std::sin(turn);
                mesh.Positions.push_back(foot + way * (length * up) + off * (radius * out));
                mesh.Normals.push_back((off + way * (up > 0.9f ? 1.2f : 0.1f)).Normalized());
                mesh.Uvs.push_back({static_cast<float>(side) / sides * 0.5f, up * length, 0, 0});
            }
        for (int ring = 0; ring + 1 < static_cast<int>(std::size(rings)); ++ring)
            for (int side = 0; side < sides; ++side) {
                const int a = first + ring * (sides + 1) + side, b = a + 1, c = a + sides + 1, d = c + 1;
                for (const int i : {a, b, c, b, d, c}) mesh.Triangles.front().push_back(i);
            }
        for (int side = 0; side < sides / 2; ++side) { // from afar two crossed strips are enough
            const int a = first + side, b = a + sides / 2, c = a + sides + 1, d = b + sides + 1;
            for (const int i : {a, b, c, b, d, c}) mesh.Triangles.back().push_back(i);
        }
        return foot + way * (length * 0.5f);
    }
};

// A tuft of moss: fronds that leave one root in all directions.
struct Sprig {
    int seed = 1, fronds = 5, cells = 4;
    float spread = 55; // degrees from upright

    static void Describe(Fields<Sprig>& f) {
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
            AddFrond(mesh, {}, way, length, 0.42f, chance.Float(0.1f, 0.8f), 2, {cell, 1 / static_cast<float>(cells)});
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

// A mound with cups, whose inner sides are red: polyps grow there.
struct CupCoral {
    int seed = 1, cups = 14;

    static void Describe(Fields<CupCoral>& f) {
        f("seed", &CupCoral::seed);
        f("cups", &CupCoral::cups).AtLeast(1).AtMost(40);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        const SimplexNoise wide(seed, 1.6f);
        const auto mound = [&](Vector3 n) {
            return n * (1 + 0.14f * wide.At(n)) * Vector3(0.40f, n.y < 0 ? 0.10f : 0.24f, 0.36f);
        };
        std::vector<Vector3> hull = AddBall(mesh, 10, 16, mound);
        mesh.Colors.resize(mesh.Positions.size(), Color(0, 1, 1, 1));
        for (int i = 0; i < cups; ++i) {
            // Evenly over the upper side, as seeds sit in a sunflower.
            const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(cups);
            const float down = std::acos(1 - 0.88f * share),
                        turn = static_cast<float>(i) * 2.39996f + chance.Float(-0.2f, 0.2f);
            const Vector3 n(std::sin(down) * std::cos(turn), std::cos(down), std::sin(down) * std::sin(turn));
            const Vector3 foot = mound(n) * 0.9f, way = (n + AxisY * 0.35f).Normalized();
            const float radius = chance.Float(0.055f, 0.085f), tall = chance.Float(0.09f, 0.17f);
            AddCup(mesh, foot, way, radius, tall);
            hull.push_back(foot + way * tall);
        }
        for (Vector3& corner : hull) corner *= 0.95f;
        mesh.Hulls.push_back(std::move(hull));
        return mesh;
    }

    static void AddCup(PlainMesh& mesh, Vector3 foot, Vector3 way, float radius, float tall) {
        const Vector3 u = Cross(way, std::fabs(way.x) < 0.9f ? AxisX : AxisZ).Normalized(), v = Cross(way, u);
        // Up the outer side, over the rim and down into the cup.
        const struct {
            float Up, Out;
            bool Inner;
        } rings[] = {{0, 0.85f, false}, {0.7f, 0.95f, false}, {1, 1.05f, false},
                     {1, 0.86f, true},  {0.82f, 0.6f, true},  {0.8f, 0, true}};
        constexpr int columns = 9;
        const int first = static_cast<int>(mesh.Positions.size());
        for (const auto& ring : rings)
            for (int column = 0; column < columns; ++column) {
                const float turn = 2 * Pi * static_cast<float>(column) / columns;
                mesh.Positions.push_back(foot + way * (tall * ring.Up) +
                                         (u * std::cos(turn) + v * std::sin(turn)) * (radius * ring.Out));
                mesh.Colors.push_back(ring.Inner ? Color(1, 0.3f, 0.3f, 1) : Color(0, 1, 1, 1));
            }
        for (int ring = 1; ring < static_cast<int>(std::size(rings)); ++ring)
            for (int column = 0; column < columns; ++column) {
                const int next = (column + 1) % columns, low = first + (ring - 1) * columns, high = low + columns;
                for (const int i : {low + column, low + next, high + column, low + next, high + next, high + column})
                    mesh.Triangles.front().push_back(i);
            }
    }
};

// Something round, turned on a lathe: a wall that runs along its points and back to the first one where they don't end
// on the axis. As long as 1 at most, its middle in the origin.
struct Turned {
    std::vector<Vector2>
        profile; // away from the axis, and along it, from one end to the other; sharp where one repeats
    int columns = 24;
    bool lying = false;
    float dented = 0; // how deep, at most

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

} // namespace

void RegisterItemForms(Content& content) {
    AddMeshForm<RiverStones>(content);
    AddMeshForm<Pebble>(content);
    AddMeshForm<DomeCoral>(content);
    AddMeshForm<FingerCoral>(content);
    AddMeshForm<Sprig>(content);
    AddMeshForm<DryLeaf>(content);
    AddMeshForm<CupCoral>(content);
    AddMeshForm<Turned>(content);
}

} // namespace Shoalcore
