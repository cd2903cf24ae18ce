/*
 * Builds the meshes of stones, corals, moss, leaves, turned things, roots, snail houses and a clam
 * from a handful of numbers each. A form names its fields and their limits in Describe, and its
 * Make turns them into a PlainMesh; RegisterItemForms at the end hands each form to the Content.
 * The shared helpers append to a mesh: they note the number of positions at their start and count
 * their triangle corners from there, so parts can follow one another in one mesh. Normals, Uvs and
 * Colors are filled by some forms only, and then with one entry for each position in the same
 * order. Forms with a seed draw from a Random in a fixed order, so one more draw, or one moved,
 * changes whatever is drawn after it.
 */
#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <array>
#include <cmath>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

// A closed body around a point: rings from the top to the bottom. Answers its vertices.
template <class Shape>
std::vector<Vector3> AddBall(PlainMesh& mesh, int rings, int columns, Shape shape) {
    // The body has one vertex at the top, (rings - 1) * columns between and one at the bottom: 6
    // rings and 7 columns give 2 + 5 * 7 = 37 vertices and 70 triangles. It needs at least two
    // rings, and a first list in mesh.Triangles to write to.
    const int first = static_cast<int>(mesh.Positions.size());
    std::vector<Vector3> points;
    // The shape is asked once for each vertex, in the order of the positions. Callers rely on
    // that: Pebble and DomeCoral add a Uv to the mesh within their shape.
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
    // The wrap takes any column from -columns upwards, so that the last column meets the first one
    // without doubled vertices. The strips below do ask for column -1 and for column columns.
    const auto at = [&](int ring, int column) {
        return first + 1 + (ring - 1) * columns + (column + columns) % columns;
    };
    for (int column = 0; column < columns; ++column) {
        for (const int i : {first, at(1, column + 1), at(1, column)}) triangles.push_back(i);
        for (int ring = 1; ring + 1 < rings; ++ring) {
            // Every second ring is turned by half a step.
            const int shift = ring % 2;
            // On an odd ring, vertex a stands half a step further than its column, so below it lie
            // column and column + 1. On an even ring these are column - 1 and column. The shift
            // picks the right pair, and the triangles come out nearly even.
            const int a = at(ring, column), b = at(ring, column + 1), c = at(ring + 1, column + shift),
                      d = at(ring + 1, column + shift - 1);
            for (const int i : {a, c, d, a, b, c}) triangles.push_back(i);
        }
        for (const int i : {last, at(rings - 1, column), at(rings - 1, column + 1)}) triangles.push_back(i);
    }
    // Positions are added only now, so the shape must not count on finding its own vertex in the
    // mesh while it runs.
    mesh.Positions.insert(mesh.Positions.end(), points.begin(), points.end());
    return points;
}

// A strip that sets out from a root, rises and bends over. Rows from foot to tip; `cell`: its column of the picture.
void AddFrond(PlainMesh& mesh, Vector3 root, Vector3 way, float length, float width, float arch, int rows,
              Vector2 cell) {
    // Where the way is almost upright, its cross product with AxisY would be close to zero and
    // have no clear direction, so AxisX takes over. The side is found once and kept, which lets
    // the strip bend but not twist.
    Vector3 side = Cross(way, std::fabs(way.y) < 0.95f ? AxisY : AxisX).Normalized();
    Vector3 at = root, now = way.Normalized();
    const int first = static_cast<int>(mesh.Positions.size());
    for (int row = 0; row <= rows; ++row) {
        const float share = static_cast<float>(row) / static_cast<float>(rows);
        for (const float across : {-0.5f, 0.5f}) {
            mesh.Positions.push_back(at + side * (across * width));
            // The normal is drawn strongly towards straight up, so a frond takes light much as the
            // ground beneath it does, and not as a thin plate on edge.
            mesh.Normals.push_back((Cross(side, now) * 0.4f + AxisY).Normalized());
            // cell.x is the left edge of the column and cell.y its width. Lengthwise the picture
            // is used from 0.02 at the foot to 0.97 at the tip.
            mesh.Uvs.push_back({cell.x + (across + 0.5f) * cell.y, 0.02f + 0.95f * share, 0, 0});
        }
        if (row > 0) {
            // Each row adds two vertices, so a is the left one of this row and a - 2 the left one
            // of the row before. The first row has none before it.
            const int a = first + 2 * row;
            for (const int i : {a - 2, a, a - 1, a - 1, a, a + 1}) mesh.Triangles.front().push_back(i);
        }
        // The direction is made a unit again after each bend, so the steps add up to length
        // however strong the arch is. With 2 rows and an arch of 0.8, 0.4 is taken from its height
        // at each step.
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

    // Make divides by count, so it must not be zero.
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
            // The first stone is the largest, with a half length of 0.30. The others get 0.114 to
            // 0.234 and are set around it.
            const float size = i == 0 ? 0.30f : 0.30f * chance.Float(0.38f, 0.78f);
            const float narrow = chance.Float(0.66f, 0.86f);
            const float tall = flat * chance.Float(0.85f, 1.15f);
            const float yaw = chance.Float(0, 360);
            const Vector3 half(size, size * tall, size * narrow);
            Vector3 middle;
            if (i > 0) { // beside the first one, a little overlapping
                const float turn =
                    2 * Pi * (static_cast<float>(i) / static_cast<float>(count) + chance.Float(-0.08f, 0.08f));
                // 0.84 of both half lengths is less than their sum: a stone of 0.20 stands 0.42
                // away where 0.50 would only touch, if both point their long sides at each other.
                middle = Vector3(std::cos(turn), 0, std::sin(turn)) * (stones[0].Half.x * 0.84f + size * 0.84f);
            }
            middle.y = -Underside * half.y; // all lie on the same ground
            const float roll = chance.Float(-8, 8), pitch = chance.Float(-8, 8);
            stones.push_back({middle, half, FromEuler(pitch, yaw, roll)});
        }
        // The mean of the middles is taken off every point and hull corner, which brings the group
        // as a whole around the origin. It can be known only when all stones are placed, hence the
        // second loop.
        Vector3 all;
        for (const Stone& stone : stones) all += stone.Middle / static_cast<float>(count);
        for (size_t i = 0; i < stones.size(); ++i) {
            const Stone& stone = stones[i];
            // Each stone has noise of its own: a wide one for its build and a small one for its
            // skin. Both are asked with the direction on the unit ball, so they don't depend on
            // the stone's size.
            const SimplexNoise wide(seed * 31 + static_cast<int>(i), 1.5f),
                small(seed * 57 + static_cast<int>(i), 4.2f);
            // Smaller stones get fewer rings, by the root of their size. With 14 rings the first
            // stone keeps 14 and has 21 columns; one of 0.114 gets 14 * 0.616, cut to 8, and 12
            // columns. Five is the least.
            const int steps = Max(static_cast<int>(static_cast<float>(rings) * std::sqrt(stone.Half.x / 0.3f)), 5);
            const std::vector<Vector3> points = AddBall(mesh, steps, steps * 3 / 2, [&](Vector3 n) {
                // Between a ball and a box, edges worn.
                const float round = std::pow(std::pow(std::fabs(n.x), 2.6f) + std::pow(std::fabs(n.y), 2.6f) +
                                                 std::pow(std::fabs(n.z), 2.6f),
                                             -1 / 2.6f);
                const float bulge = round * (1 + 0.11f * wide.At(n) + 0.025f * small.At(n));
                Vector3 point = n * bulge;
                // Below the underside, depth shrinks to a fifth: a point at -1 comes to -0.6 -
                // 0.08 = -0.68. As the middle was raised by 0.6 of the half height, only this
                // shallow rest goes below the ground, apart from the tilt.
                if (point.y < Underside) point.y = Underside + 0.2f * (point.y - Underside); // they lie broadly
                // The order matters: first stretch along the stone's own axes, then turn, then
                // move. Stretched after the turn, a stone would be skewed.
                return stone.Turn * (point * stone.Half) + stone.Middle - all;
            });
            // One hull for each stone, since a single convex one would fill the gaps between them.
            // The points come back already placed, so each is brought back to its own middle,
            // shrunk there and set out again.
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
        // One noise and three fixed half lengths make the pebble: 0.5 along x, and less for depth
        // and height. It has no hull.
        const SimplexNoise wide(seed, 1.4f);
        Random chance(seed);
        const float deep = chance.Float(0.34f, 0.46f), tall = chance.Float(0.26f, 0.36f);
        const Vector3 half(0.5f, tall, deep);
        AddBall(mesh, 6, 7, [&](Vector3 n) {
            // The picture is laid on from above and runs down the sides.
            const float down = std::acos(Clamp(n.y, -1.0f, 1.0f)), flat = std::sqrt(n.x * n.x + n.z * n.z);
            const Vector2 out = flat > 0 ? Vector2(n.x, n.z) / flat : Vector2();
            // The distance from the picture's middle grows with the angle from the top, not with
            // the distance seen from above, so the sides aren't smeared. The rim is at 1.571 *
            // 0.11 = 0.17 and the bottom at 0.35, still inside the picture.
            mesh.Uvs.push_back({0.5f + out.x * down * 0.11f, 0.5f + out.y * down * 0.11f, 0, 0});
            return n * (1 + 0.16f * wide.At(n)) * half;
        });
        return mesh;
    }
};

// A coral like a cushion, its picture laid on from above.
struct DomeCoral {
    int seed = 1;
    // The pattern is multiplied by the angle in radians: with 0.16 the rim lies 0.25 from the
    // middle of the picture and the bottom 0.50.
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
            // flat shapes the upper half only. The lower half is always 0.3 as high as it would be
            // in a ball, so a flat of 0.7 gives about 0.35 above the origin and 0.15 below.
            return Vector3(n.x * bulge, n.y * bulge * (n.y > 0 ? flat : 0.3f), n.z * bulge);
        };
        // Each step of detail has its own list of triangles and also its own vertices, all in the
        // same mesh: 484, 288 and 80 triangles. The noise depends on the direction alone, so the
        // three bodies share one outline.
        std::vector<std::vector<int>> triangles;
        for (const auto& [rings, sides] :
             {std::pair(12, 22), std::pair(9, 18), std::pair(5, 10)}) { // ever further away
            AddBall(mesh, rings, sides, point);
            // AddBall writes to the first list each time, so that list is taken away and left
            // empty before the next body. Otherwise the coarser bodies would be added to the
            // finest one.
            triangles.push_back(std::exchange(mesh.Triangles.front(), {}));
        }
        mesh.Triangles = std::move(triangles);
        return mesh;
    }
};

// A bush of round fingers, some of them forked.
struct FingerCoral {
    int seed = 1, fingers = 11;
    float spread = 60, thick = 0.075f; // degrees from upright; radius
    bool round = false;                // seen from near by a diver, too

    static void Describe(Fields<FingerCoral>& f) {
        f("seed", &FingerCoral::seed);
        f("fingers", &FingerCoral::fingers).AtLeast(1).AtMost(40);
        f("spread", &FingerCoral::spread).AtLeast(0).AtMost(90);
        f("thick", &FingerCoral::thick).AtLeast(0.01).AtMost(0.5);
        f("round", &FingerCoral::round);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        // The lists must be there before the first finger, as AddFinger writes to the first, the
        // last and, when round, the middle one.
        mesh.Triangles.resize(round ? 3 : 2); // ever further away
        Random chance(seed);
        for (int i = 0; i < fingers; ++i) {
            const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(fingers);
            // The root of the share spreads the fingers evenly over the round instead of crowding
            // them in the middle. With 11 fingers and a spread of 60, the first leans about 13
            // degrees and the last about 59, before chance. The turn of 2.39996, the golden angle,
            // keeps followers from standing in line.
            const float tilt = spread * ToRadians * std::sqrt(share) * chance.Float(0.8f, 1.1f),
                        turn = static_cast<float>(i) * 2.39996f + chance.Float(-0.3f, 0.3f);
            const Vector3 way(std::sin(tilt) * std::cos(turn), std::cos(tilt), std::sin(tilt) * std::sin(turn));
            // Outer fingers are up to about a third shorter, which rounds the bush.
            const float length = (1 - 0.35f * share) * chance.Float(0.75f, 1.0f);
            const Vector3 fork = AddFinger(mesh, way * 0.05f, (way + AxisY * 0.2f).Normalized(), length, thick);
            // The fork starts from the point that AddFinger answered, half way up and on the axis
            // of its finger, so its foot is hidden inside.
            if (chance.Value() < 0.5f)
                AddFinger(mesh, fork, (way + chance.OnSphere() * 0.8f).Normalized(), length * 0.45f, thick * 0.8f);
        }
        return mesh;
    }

    // Answers a point half way up.
    Vector3 AddFinger(PlainMesh& mesh, Vector3 foot, Vector3 way, float length, float radius) const {
        struct Ring {
            float Up, Out, Lean; // shares of length and radius; how far its normals look up
        };
        static constexpr Ring plain[] = {{0, 1.1f, 0.1f}, {0.9f, 0.85f, 0.1f}, {1, 0.05f, 1.2f}};
        static constexpr Ring rounded[] = {{0, 1.05f, 0}, {0.86f, 1, 0.1f}, {0.97f, 0.65f, 1}, {1, 0.05f, 5}};
        const std::span<const Ring> rings = round ? std::span<const Ring>(rounded) : plain;
        const int sides = round ? 6 : 4;
        // u and v stand square to the finger. The axis is chosen so that it never runs along the
        // way, where the cross product would vanish.
        const Vector3 u = Cross(way, std::fabs(way.x) < 0.9f ? AxisX : AxisZ).Normalized(), v = Cross(way, u);
        const int first = static_cast<int>(mesh.Positions.size());
        // Each ring has one vertex more than it has sides: the last lies on the first but carries
        // 0.5 instead of 0 across the picture. With a shared vertex the whole picture would run
        // backwards over the last side.
        for (const Ring& ring : rings)
            for (int side = 0; side <= sides; ++side) {
                const float share = static_cast<float>(side) / static_cast<float>(sides), turn = 2 * Pi * share;
                const Vector3 off = u * std::cos(turn) + v * std::sin(turn);
                mesh.Positions.push_back(foot + way * (length * ring.Up) + off * (radius * ring.Out));
                mesh.Normals.push_back((off + way * ring.Lean).Normalized());
                // Upwards the picture follows the real length, so it isn't stretched on long
                // fingers or squeezed on short ones.
                mesh.Uvs.push_back({share * 0.5f, ring.Up * length, 0, 0});
            }
        // A quad that may skip vertices: wide counts sides and high counts rings. That lets all
        // steps of detail share one set of vertices.
        const auto add = [&](std::vector<int>& triangles, int ring, int side, int wide, int high = 1) {
            const int a = first + ring * (sides + 1) + side, b = a + wide, c = a + high * (sides + 1), d = c + wide;
            triangles.insert(triangles.end(), {a, b, c, b, d, c});
        };
        for (int ring = 0; ring + 1 < static_cast<int>(rings.size()); ++ring)
            for (int side = 0; side < sides; ++side) add(mesh.Triangles.front(), ring, side, 1);
        // For the middle step each quad spans two sides and two rings, from the foot to the third
        // ring, and one triangle closes it there: 7 triangles instead of 36.
        if (round) { // three sides and a lid
            for (const int side : {0, 2, 4}) add(mesh.Triangles[1], 0, side, 2, 2);
            const int lid = first + 2 * (sides + 1);
            mesh.Triangles[1].insert(mesh.Triangles[1].end(), {lid, lid + 2, lid + 4});
        }
        // Each strip runs through the inside to the opposite side, 0 to 2 and 1 to 3 with four
        // sides. It uses the first two rings only, so it ends a little below the tip.
        for (const int side : {0, 1}) add(mesh.Triangles.back(), 0, side, sides / 2); // from afar two crossed strips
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
            // The turn adds up from frond to frond by 2.0 to 2.8, well over a quarter circle, so
            // neighbours in order never lie on top of each other.
            turn += 2.4f + chance.Float(-0.4f, 0.4f);
            const float tilt = spread * ToRadians * chance.Float(0.25f, 1.2f), length = chance.Float(0.65f, 1.05f);
            const Vector3 way(std::sin(tilt) * std::cos(turn), std::cos(tilt), std::sin(tilt) * std::sin(turn));
            // A whole column is drawn by chance, then turned into its left edge: column 3 of 4
            // starts at 0.75.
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
                // A shallow bowl, raised by rise and twisted between its corners. Curl is at least
                // 0.10 and twist at most 0.3 either way, so the bend outweighs the twist and the
                // middle stays the lowest point.
                const float y = rise + curl * x * x * 2 + 0.4f * curl * z * z + twist * x * z * 0.5f;
                mesh.Positions.emplace_back(x * 0.5f, y, z);
                mesh.Normals.push_back(Vector3(-curl * x * 3, 1, -0.8f * curl * z).Normalized());
                mesh.Uvs.push_back({cell + (0.02f + 0.96f * u) / static_cast<float>(cells), 0.02f + 0.96f * v, 0, 0});
                if (row == 0 || column == 0) continue;
                // d is the vertex just added. A row holds columns + 1 = 4 vertices, so d - 4 lies
                // before it in the last row, and a = d - 5 one column to the left of that. The
                // first row and column have no such neighbours and are skipped.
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
        // The mound is also asked for places between its vertices, so that cups stand on the same
        // bumpy surface. Below the middle it is much flatter than above.
        const auto mound = [&](Vector3 n) {
            return n * (1 + 0.14f * wide.At(n)) * Vector3(0.40f, n.y < 0 ? 0.10f : 0.24f, 0.36f);
        };
        std::vector<Vector3> hull = AddBall(mesh, 10, 16, mound);
        // The ball adds no colors, so its vertices get theirs here, before the first cup. AddCup
        // then adds one for each vertex, and the lists stay in step.
        mesh.Colors.resize(mesh.Positions.size(), Color(0, 1, 1, 1));
        for (int i = 0; i < cups; ++i) {
            // Evenly over the upper side, as seeds sit in a sunflower.
            const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(cups);
            // Equal steps in height cover equal areas of a ball. With 14 cups the first stands 14
            // degrees from the top and the last 81, so none reaches the lower side.
            const float down = std::acos(1 - 0.88f * share),
                        turn = static_cast<float>(i) * 2.39996f + chance.Float(-0.2f, 0.2f);
            const Vector3 n(std::sin(down) * std::cos(turn), std::cos(down), std::sin(down) * std::sin(turn));
            // The foot lies a tenth inside the mound, so no gap shows under a tilted cup. The way
            // leans upwards, most of all for cups at the side.
            const Vector3 foot = mound(n) * 0.9f, way = (n + AxisY * 0.35f).Normalized();
            const float radius = chance.Float(0.055f, 0.085f), tall = chance.Float(0.09f, 0.17f);
            AddCup(mesh, foot, way, radius, tall);
            // One corner at the middle of each cup's top is enough to take the cups roughly into
            // the single hull around the mound.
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
            // Two rings lie at height 1, one for each color: the red starts at the inner edge of
            // the rim. The last ring has no radius and closes the floor at 0.8, so a cup is only a
            // fifth of its height deep.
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
                // Here the last column shares the first one's vertices, as no picture is laid on
                // that would need a seam.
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
        // There is no seed: the dents follow from the number of columns, so a change there moves
        // them as well.
        const SimplexNoise dents(columns, 2.2f);
        std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
        for (const Vector2 point : profile)
            for (int column = 0; column < columns; ++column) {
                const float turn = 2 * Pi * static_cast<float>(column) / static_cast<float>(columns);
                Vector3 at(std::cos(turn) * point.x, point.y, std::sin(turn) * point.x);
                // Dents only go inwards, towards the origin. They depend on the place alone, so a
                // repeated profile point gets the same dent and the wall doesn't tear open there.
                at *= 1 - dented * Max(dents.At(at), 0.0f);
                if (lying) at = {at.y, at.x, at.z};
                mesh.Positions.push_back(at);
                // Every second column is enough for the hull: 12 corners for each profile point
                // with 24 columns. It is one convex hull, which also spans whatever is hollow.
                if (column % 2 == 0) hull.push_back(at * 0.95f);
            }
        // Only neighbouring points are joined, and the last is not joined to the first here. A
        // wall that ends away from the axis has to name its first point again.
        for (int row = 1; row < static_cast<int>(profile.size()); ++row)
            for (int column = 0; column < columns; ++column) {
                const int next = (column + 1) % columns, low = (row - 1) * columns, high = low + columns;
                const int a = low + column, b = low + next, c = high + column, d = high + next;
                // Swapping x and y mirrors the body and turns its triangles inside out, so the
                // lying form needs the opposite order of corners.
                if (lying)
                    for (const int i : {a, b, c, b, d, c}) mesh.Triangles.front().push_back(i);
                else
                    for (const int i : {a, c, b, b, c, d}) mesh.Triangles.front().push_back(i);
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
            // Sideways only, so heights stay exact. The second sample is taken far from the first,
            // which keeps x and z from swaying in step.
            return at + Vector3(bent.At(at), 0, bent.At(at + Vector3(7, 3, 1))) * by;
        };
        std::vector<Vector3> trunk;
        // The sway grows from nothing at the trunk's foot to its full strength at the top.
        for (int i = 0; i <= 6; ++i)
            trunk.push_back(sway({0, 0.30f + 0.70f * static_cast<float>(i) / 6, 0}, 0.06f * static_cast<float>(i) / 6));
        AddTube(mesh, trunk, 0.065f, 0.035f);
        for (int i = 0; i < roots; ++i) {
            // Chance moves a root by up to 0.3 of a step, so two neighbours stay at least 0.4 of a
            // step apart: 16 of 40 degrees with nine roots.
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
            // The fork follows the same curve from its fifth point on. Its extra turn is zero
            // there, so it starts exactly on the root, then swings away to the full angle at the
            // ground.
            for (int k = 4; k <= 9; ++k)
                fork.push_back(at(static_cast<float>(k) / 9, turn + away * static_cast<float>(k - 4) / 5));
            AddTube(mesh, fork, thick * 0.9f, thick * 0.6f);
        }
        // Everything was built with the ground at height 0, and the noise was asked at those
        // places. Only at the end do points and hulls move down together by half, to bring the
        // middle to the origin.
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
        // The line needs at least two points. Ten points give (10 - 2) / 3 = 2 as the last piece,
        // so three pieces over points 0-3, 3-6 and 6-9. Counted from the full size, the last point
        // would become a piece of one flat ring.
        const size_t firstHull = mesh.Hulls.size(), lastPiece = (line.size() - 2) / Steps;
        mesh.Hulls.resize(firstHull + lastPiece + 1);
        for (size_t i = 0; i < line.size(); ++i) {
            const size_t piece = std::min(i / Steps, lastPiece);
            // The direction goes from the point before to the point after, so a ring halves the
            // bend. At the ends only one neighbour exists and the point itself stands in.
            const Vector3 way = (line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0]).Normalized();
            const Vector3 u = Cross(way, std::fabs(way.y) < 0.9f ? AxisY : AxisX).Normalized(), v = Cross(way, u);
            const float thick = Lerp(from, to, static_cast<float>(i) / static_cast<float>(line.size() - 1));
            for (int side = 0; side < sides; ++side) {
                const float turn = 2 * Pi * static_cast<float>(side) / sides;
                mesh.Positions.push_back(line[i] + (u * std::cos(turn) + v * std::sin(turn)) * thick);
                mesh.Hulls[firstHull + piece].push_back(mesh.Positions.back());
                // A ring where a piece begins also ends the one before it, so the convex pieces
                // meet without a gap.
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

// Empty houses of snails that lie together: tubes that widen as they wind up.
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
            // A single house is made large and stands in the middle. Several are smaller and lie
            // in a circle around it.
            const float size = count == 1 ? 0.5f : chance.Float(0.25f, 0.31f), away = count == 1 ? 0 : 0.26f;
            AddHouse(mesh, {std::cos(turn) * away, size * 0.55f, std::sin(turn) * away}, size,
                     FromEuler(chance.Float(55, 80), chance.Float(0, 360), 0));
        }
        return mesh;
    }

    static void AddHouse(PlainMesh& mesh, Vector3 middle, float size, Quaternion turned) {
        constexpr int rows = 46, sides = 10;
        constexpr float windings = 3.4f, shrinks = 0.46f; // with each winding
        const int first = static_cast<int>(mesh.Positions.size());
        std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
        // From the tip to the mouth, over its lip and a little way back inside.
        for (int row = 0; row < rows + 3; ++row) {
            // Rows 0 to 45 run from the tip to the mouth. Row 46 stays at the mouth with a
            // narrower ring, which makes the lip, and rows 47 and 48 go back to 0.95 and 0.90
            // inside the tube.
            const float along = Min(static_cast<float>(row) / (rows - 1), 1.0f) - 0.05f * Max(row - rows, 0);
            // Size falls to 0.46 with each winding counted back from the mouth, so the tip has
            // 0.46 to the power of 3.4, about 0.07.
            const float grown = std::pow(shrinks, windings * (1 - along)), angle = 2 * Pi * windings * along;
            const float radius = 0.46f * grown * (row < rows ? 1 : 0.86f);
            const Vector3 out(std::cos(angle), 0, std::sin(angle));
            // The distance from the axis, the radius and the drop all grow with the same factor,
            // so every winding looks like the one before, only larger. The tip lies at 0.67 and
            // the mouth at -0.40 in height.
            const Vector3 core = out * (0.50f * grown) + AxisY * (0.75f - 1.15f * grown);
            for (int side = 0; side < sides; ++side) {
                const float around = 2 * Pi * static_cast<float>(side) / sides;
                const Vector3 point = core + (out * std::cos(around) + AxisY * std::sin(around) * 0.95f) * radius;
                mesh.Positions.push_back(middle + turned * (point * size));
                // Every fourth ring is enough for the hull, one for each house: 13 rings with 130
                // corners.
                if (row % 4 == 0) hull.push_back(mesh.Positions.back());
            }
            if (row == 0) continue;
            for (int side = 0; side < sides; ++side) {
                const int low = first + (row - 1) * sides, high = low + sides, next = (side + 1) % sides;
                for (const int k : {low + side, high + side, low + next, low + next, high + side, high + next})
                    mesh.Triangles.front().push_back(k);
            }
        }
    }
};

// A giant clam that stands on its hinge, a little open, its mantle spread over both wavy rims. The left half of its
// picture lies on the shell, the right one on the mantle.
struct Clam {
    int folds = 4;

    static void Describe(Fields<Clam>& f) { f("folds", &Clam::folds).AtLeast(2).AtMost(9); }

    // A place on the right valve's outside, from the hinge up to the rim.
    Vector3 Shell(float along, float up, float side) const {
        // The side is 1 or -1. In the height the fold changes its sign with it, so a crest of one
        // rim faces a trough of the other. Outwards the side is multiplied in twice and drops out,
        // so the waves there are mirrored.
        const float fold = std::cos(2 * Pi * static_cast<float>(folds) * along) * side,
                    arch = std::sin(Pi * Clamp(0.06f + 0.88f * along, 0.0f, 1.0f));
        // Up runs from 0 at the hinge to 1 at the rim. The arch makes the middle highest: 0.52
        // there, against 0.29 at both ends, before the folds.
        const float high = 0.52f * std::pow(up, 0.8f) * (0.45f + 0.55f * arch) + 0.045f * up * up * fold;
        // The sine passes its peak at about three quarters of the height, so the valve bulges and
        // then draws in again towards the rim.
        const float out = 0.30f * std::sin(up * 2.1f) * (0.35f + 0.65f * arch) + 0.040f * up * fold * side;
        return {(along - 0.5f) * (0.45f + 0.55f * std::sqrt(up)), high - 0.26f, side * (0.01f + out)};
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
        // Ten steps for each fold and one vertex to end on: 41 columns with 4 folds. Crests and
        // troughs therefore fall exactly on every fifth column, which the hull takes.
        const int columns = folds * 10 + 1;
        // Joins a grid of rows with the same number of columns, added one after the other from
        // first. Turned swaps the order of corners, which the mirrored valve needs to face
        // outwards like the other.
        const auto weave = [&](int first, int rows, bool turned) {
            for (int row = 0; row + 1 < rows; ++row)
                for (int column = 0; column + 1 < columns; ++column) {
                    const int a = first + row * columns + column, b = a + 1, c = a + columns, d = c + 1;
                    for (const int i : turned ? std::array{a, b, c, b, d, c} : std::array{a, c, b, b, c, d})
                        mesh.Triangles.front().push_back(i);
                }
        };
        for (const float side : {1.0f, -1.0f}) {
            constexpr int up = 10, down = 5; // rows outside, and inside
            const int first = static_cast<int>(mesh.Positions.size());
            for (int row = 0; row < up + down; ++row)
                for (int column = 0; column < columns; ++column) {
                    const float along = static_cast<float>(column) / static_cast<float>(columns - 1);
                    // Outside the rows climb from 0 to 1. Inside they start again at 1 and go down
                    // to 0.6, so the lower part of the inner wall is left out, beneath the mantle.
                    const float high = row < up ? static_cast<float>(row) / (up - 1)
                                                : 1 - 0.4f * static_cast<float>(row - up) / (down - 1);
                    Vector3 point = Shell(along, high, side);
                    // The inner wall is moved towards the other valve. The last outer and the
                    // first inner row have the same height, and the strip between them gives the
                    // rim its thickness.
                    if (row >= up) point.z -= side * 0.022f;
                    mesh.Positions.push_back(point);
                    mesh.Uvs.push_back({0.02f + 0.46f * along, 0.02f + 0.96f * high, 0, 0});
                    if (row % 3 == 0 && column % 5 == 0) hull.push_back(point * 0.95f);
                }
            weave(first, up + down, side > 0);
        }
        // From rim to rim, sunk in the middle, where it breathes.
        constexpr int across = 13;
        const int first = static_cast<int>(mesh.Positions.size());
        for (int row = 0; row < across; ++row)
            for (int column = 0; column < columns; ++column) {
                // out is 1 at both rims and 0 in the middle. The ends of the shell are left free
                // by 0.04 each.
                const float along = 0.04f + 0.92f * static_cast<float>(column) / static_cast<float>(columns - 1),
                            share = static_cast<float>(row) / (across - 1), out = std::fabs(share * 2 - 1);
                const Vector3 left = Shell(along, 0.97f, 1), right = Shell(along, 0.97f, -1);
                Vector3 point = Lerp(left, right, share);
                // The first term swells between rim and middle and is zero at both. The second
                // sinks the middle by 0.075, and the third ripples it, fading to nothing at the
                // rims so the mantle stays in line with the shell.
                point.y += 0.035f * std::sin(Pi * out) - 0.075f * (1 - out) * (1 - out) +
                           0.012f * std::cos(along * 46 + share * 9) * (1 - out);
                point.z *= 1 + 0.10f * out; // over the edge
                mesh.Positions.push_back(point);
                mesh.Uvs.push_back({0.52f + 0.46f * share, 0.02f + 0.96f * along, 0, 0});
            }
        weave(first, across, true);
        return mesh;
    }
};

} // namespace

// The forms live in an unnamed namespace, so this list is the only way to them from outside: a new
// form needs its line here.
void RegisterItemForms(Content& content) {
    AddMeshForm<RiverStones>(content);
    AddMeshForm<Pebble>(content);
    AddMeshForm<DomeCoral>(content);
    AddMeshForm<FingerCoral>(content);
    AddMeshForm<Sprig>(content);
    AddMeshForm<DryLeaf>(content);
    AddMeshForm<CupCoral>(content);
    AddMeshForm<Turned>(content);
    AddMeshForm<Stilts>(content);
    AddMeshForm<SnailHouses>(content);
    AddMeshForm<Clam>(content);
}

} // namespace Shoalcore
