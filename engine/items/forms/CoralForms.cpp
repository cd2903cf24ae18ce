#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "engine/items/forms/Ball.h"
#include "engine/items/forms/Rings.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

using namespace platform;

namespace Shoalcore {
namespace {

// A coral like a cushion. The middle of its texture is at the top.
struct DomeCoral {
    static constexpr float LowestRing = 2; // radians from the top

    int seed = 1;
    float flat = 0.7f, pattern = 0.16f; // height by width; share of the texture per radian

    static void Describe(Fields<DomeCoral>& f) {
        f("seed", &DomeCoral::seed);
        f("flat", &DomeCoral::flat).AtLeast(0.1).AtMost(1.5);
        f("pattern", &DomeCoral::pattern).AtLeast(0.01).AtMost(1);
    }

    PlainMesh Make() const {
        struct Fineness {
            int Rings, Sides;
            bool Closed = true; // has an underside, which is only seen from near
        };
        PlainMesh mesh;
        const SimplexNoise wide(seed, 0.6f); // finer lumps would show as corners
        std::vector<std::vector<int>> triangles;
        for (const Fineness& fine : {Fineness{10, 28}, {8, 20}, {6, 14, false}, {4, 10, false}, {3, 8, false}}) {
            // The ground hides most of the underside, so all rings are above the ground or just below it.
            const float lastRing = Pi * (1 - 1 / static_cast<float>(fine.Rings));
            const auto point = [&](Vector3 way) {
                const float even = std::acos(Clamp(way.y, -1.0f, 1.0f)),
                            flatWay = std::sqrt(way.x * way.x + way.z * way.z);
                const float down = even > lastRing + 0.01f ? Pi : even * LowestRing / lastRing;
                const Vector2 out = flatWay > 0.001f ? Vector2(way.x, way.z) / flatWay : Vector2();
                const Vector3 n(out.x * std::sin(down), std::cos(down), out.y * std::sin(down));
                mesh.Uvs.push_back({0.5f + out.x * down * pattern, 0.5f + out.y * down * pattern, 0, 0});
                const float bulge = 0.5f * (1 + 0.24f * wide.At(n));
                return Vector3(n.x * bulge, n.y * bulge * (n.y > 0 ? flat : 0.3f), n.z * bulge);
            };
            AddBall(mesh, fine.Rings, fine.Sides, point);
            std::vector<int>& all = mesh.Triangles.front();
            const int lowest = static_cast<int>(mesh.Positions.size()) - 1;
            std::vector<int> kept;
            for (size_t i = 0; i < all.size(); i += 3)
                if (fine.Closed || std::find(&all[i], &all[i] + 3, lowest) == &all[i] + 3)
                    kept.insert(kept.end(), &all[i], &all[i] + 3);
            triangles.push_back(std::move(kept));
            all.clear();
        }
        mesh.Triangles = std::move(triangles);
        return mesh;
    }
};

// A bush of round fingers, some of them forked.
struct FingerCoral {
    static constexpr int Sides = 6;
    // A cross section of a finger. `Up` and `Out` are its height and radius, as fractions of the finger's length and
    // radius; `Lean` tells how far its normals point along the finger.
    struct Ring {
        float Up, Out, Lean;
    };
    static constexpr Ring Rings[] = {{0, 1, 0}, {0.84f, 1, 0.1f}, {0.96f, 0.68f, 1}, {1, 0.03f, 5}};
    // A level of detail: the rings and sides that its triangles use.
    struct Fineness {
        std::vector<int> Rings, Sides;
    };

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
        mesh.Triangles.clear();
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

    // Adds a finger that starts at `foot` along `way`. Returns the point half way up.
    static Vector3 AddFinger(PlainMesh& mesh, Vector3 foot, Vector3 way, float length, float radius) {
        const Vector3 u = Cross(way, std::fabs(way.x) < 0.9f ? AxisX : AxisZ).Normalized(), v = Cross(way, u);
        const int first = static_cast<int>(mesh.Positions.size());
        const auto middle = [&](float up) { // it bends to the light
            return foot + way * (length * up) + (AxisY - way * way.y) * (0.2f * length * up * up);
        };
        for (const Ring& ring : Rings)
            for (int side = 0; side <= Sides; ++side) {
                const float share = static_cast<float>(side) / Sides, turn = 2 * Pi * share;
                const Vector3 off = u * std::cos(turn) + v * std::sin(turn);
                mesh.Positions.push_back(middle(ring.Up) + off * (radius * ring.Out));
                mesh.Normals.push_back((off + way * ring.Lean).Normalized());
                mesh.Uvs.push_back({share, 3 * ring.Up * length, 0, 0}); // pores are equally large on all fingers
            }
        static const Fineness fineness[] = {
            {{0, 1, 2, 3}, {0, 1, 2, 3, 4, 5, 6}},
            {{0, 2, 3}, {0, 1, 2, 3, 4, 5, 6}},
            {{0, 2, 3}, {0, 2, 4, 6}},
        };
        mesh.Triangles.resize(std::size(fineness) + 2);
        const auto at = [first](int ring, int side) { return first + ring * (Sides + 1) + side; };
        for (size_t step = 0; step < std::size(fineness); ++step) {
            const auto& [rings, sides] = fineness[step];
            std::vector<int>& triangles = mesh.Triangles[step];
            for (size_t side = 1; side < sides.size(); ++side)
                for (size_t ring = 1; ring < rings.size(); ++ring) {
                    const int a = at(rings[ring - 1], sides[side - 1]), b = at(rings[ring - 1], sides[side]),
                              c = at(rings[ring], sides[side - 1]), d = at(rings[ring], sides[side]);
                    triangles.insert(triangles.end(), {a, b, c});
                    if (ring + 1 < rings.size()) triangles.insert(triangles.end(), {b, d, c}); // the tip is a point
                }
        }
        const auto addStrip = [&](size_t step, int side) {
            const int a = at(0, side), b = at(0, side + Sides / 2), c = at(2, side), d = at(2, side + Sides / 2);
            mesh.Triangles[step].insert(mesh.Triangles[step].end(), {a, b, c, b, d, c});
        };
        for (const int side : {0, 2}) addStrip(std::size(fineness), side);
        addStrip(std::size(fineness) + 1, first / static_cast<int>((Sides + 1) * std::size(Rings)) % 3);
        return middle(0.5f);
    }
};

// A mound with cups. Red vertex colours mark the inner sides of the cups, where a carpet of polyps grows (see
// AddScattered).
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
            // Spreads the cups evenly over the upper side, like the seeds of a sunflower.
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
        // The rings of vertices run up the outer side, over the rim and down into the cup.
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

// Adds the crust on which a colony stands, partly below the ground. `place` and `reach` choose a part of the texture.
// The collider has the radius `stand`, as corals with a small foot would topple.
void AddCrust(PlainMesh& mesh, float radius, float stand, float height, Vector2 place, Vector2 reach) {
    constexpr Vector2 profile[] = {{1.1f, -1.2f}, {1, -0.2f}, {0.85f, 0.4f}, {0.5f, 0.85f}, {0, 1}};
    constexpr int sides = 12;
    std::vector<SkinRing> rings;
    for (const Vector2 at : profile) rings.push_back({AxisY * (at.y * height), AxisY, at.x * radius, 0});
    AddRings(mesh, rings, sides);
    for (size_t i = 0; i < mesh.Uvs.size(); ++i) {
        const Vector3 out = Vector3(mesh.Positions[i].x, 0, mesh.Positions[i].z).Normalized();
        const float away = 1 - static_cast<float>(i / (sides + 1)) / 4;
        mesh.Uvs[i] = {place.x + out.x * away * reach.x, place.y + out.z * away * reach.y, 0, 0};
    }
    std::vector<Vector3>& hull = mesh.Hulls.emplace_back(1, AxisY * 0.2f);
    for (int side = 0; side < sides; ++side) {
        const float turn = 2 * Pi * static_cast<float>(side) / sides;
        hull.emplace_back(std::cos(turn) * stand, -0.5f * height, std::sin(turn) * stand);
    }
}

// A thicket of branches that fork and bend up to the light.
struct Antlers {
    static constexpr float PictureLength = 0.72f; // length of a branch that the texture covers

    int seed = 1, stems = 14;

    static void Describe(Fields<Antlers>& f) {
        f("seed", &Antlers::seed);
        f("stems", &Antlers::stems).AtLeast(1).AtMost(30);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        constexpr float foot = 0.13f, high = 0.035f;
        AddCrust(mesh, foot, 0.26f, high, {0.5f, 0.2f}, {0.48f, 0.15f});
        for (int i = 0; i < stems; ++i) {
            const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(stems), out = std::sqrt(share);
            const float turn = static_cast<float>(i) * 2.39996f + chance.Float(-0.3f, 0.3f),
                        tilt = (6 + 62 * out) * ToRadians * chance.Float(0.85f, 1.1f);
            const Vector3 aside(std::cos(turn), 0, std::sin(turn));
            const float length = (0.56f - 0.06f * share) * chance.Float(0.85f, 1.05f);
            mesh.Hulls.emplace_back();
            AddBranch(mesh, chance, aside * (foot * 0.75f * out) + AxisY * (high * (0.8f - 0.6f * out)),
                      aside * std::sin(tilt) + AxisY * std::cos(tilt), length, chance.Float(0.022f, 0.028f), 0);
        }
        return mesh;
    }

    static void AddBranch(PlainMesh& mesh, Random& chance, Vector3 at, Vector3 way, float length, float thick,
                          int order) {
        constexpr struct { int Steps, Sides; } fineness[] = {{5, 7}, {3, 5}, {2, 4}};
        const auto [steps, sides] = fineness[order];
        const float step = length / static_cast<float>(steps);
        float turn = chance.Float(0, 360);
        std::vector<SkinRing> rings;
        for (int i = 0; i <= steps; ++i) {
            const float left = length - step * static_cast<float>(i), radius = thick * (0.72f + 0.28f * left / length);
            rings.push_back({at, way, radius, 0.94f - left / PictureLength});
            if (i == steps) break;
            if (i > 0 && (order == 0 || (order == 1 && i == 1))) {
                turn += 137.5f + chance.Float(-25, 25);
                const Vector3 aside =
                    AngleAxis(turn, way) * Cross(way, std::fabs(way.y) < 0.9f ? AxisY : AxisX).Normalized();
                Vector3 twig = way * 0.75f + aside + AxisY * 0.3f;
                twig.y = Max(twig.y, 0.15f);
                AddBranch(mesh, chance, at, twig.Normalized(), left * chance.Float(0.5f, 0.85f), radius * 0.88f,
                          order + 1);
            }
            at += way * step;
            way = (way + AxisY * (1.6f * step) + chance.OnSphere() * 0.1f).Normalized();
        }
        const float tip = rings.back().Radius;
        if (order < 2) rings.push_back({at + way * (tip * 0.75f), way, tip * 0.68f, 0.97f});
        rings.push_back({at + way * (tip * 1.05f), way, 0, 0.98f});
        AddRings(mesh, rings, sides);
        for (const SkinRing* end : {&rings.front(), &rings.back()}) mesh.Hulls.back().push_back(end->At);
    }
};

// Open tubes that rise from one crust like chimneys.
struct Chimneys {
    int seed = 1, tubes = 9;

    static void Describe(Fields<Chimneys>& f) {
        f("seed", &Chimneys::seed);
        f("tubes", &Chimneys::tubes).AtLeast(1).AtMost(20);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        Random chance(seed);
        constexpr float foot = 0.19f, high = 0.05f;
        AddCrust(mesh, foot, 0.22f, high, {0.125f, 0.3f}, {0.12f, 0.2f});
        for (int i = 0; i < tubes; ++i) {
            const float share = (static_cast<float>(i) + 0.4f) / static_cast<float>(tubes), out = std::sqrt(share);
            const float turn = static_cast<float>(i) * 2.39996f + chance.Float(-0.25f, 0.25f),
                        tilt = 27 * out * ToRadians * chance.Float(0.7f, 1.2f);
            const Vector3 aside(std::cos(turn), 0, std::sin(turn));
            const float length = (0.92f - 0.5f * share) * chance.Float(0.8f, 1.05f),
                        thick = chance.Float(0.055f, 0.07f);
            AddTube(mesh, chance, aside * (foot * 0.8f * out), aside * std::sin(tilt) + AxisY * std::cos(tilt), length,
                    thick);
        }
        return mesh;
    }

    static void AddTube(PlainMesh& mesh, Random& chance, Vector3 at, Vector3 way, float length, float thick) {
        constexpr int steps = 7;
        const float step = length / steps;
        std::vector<SkinRing> rings;
        for (int i = 0; i <= steps; ++i) {
            const float share = static_cast<float>(i) / steps;
            const float radius = thick * (0.72f + 0.4f * share) * chance.Float(0.9f, 1.1f);
            rings.push_back({at, way, radius, 0.77f - 0.76f * length * (1 - share)});
            if (i == steps) break;
            at += way * step;
            way = (way + AxisY * 0.06f + chance.OnSphere() * 0.09f).Normalized();
        }
        // The surface goes on over the tube's round rim and down inside.
        const float rim = rings.back().Radius;
        const struct {
            float Down, Out, Up;
        } inside[] = {
            {-0.12f, 0.93f, 0.78f}, {-0.1f, 0.8f, 0.8f}, {0.15f, 0.7f, 0.83f}, {1.6f, 0.62f, 0.95f}, {1.7f, 0, 0.98f}};
        for (const auto& ring : inside) rings.push_back({at - way * (ring.Down * rim), way, ring.Out * rim, ring.Up});
        const int first = static_cast<int>(mesh.Positions.size());
        const auto column = static_cast<float>(chance.Below(4)) * 0.25f;
        AddRings(mesh, rings, 12, {column, column + 0.25f});
        std::vector<Vector3>& hull = mesh.Hulls.emplace_back();
        for (int ring = 0; ring <= steps; ring += steps)
            for (int side = 0; side < 12; side += 2)
                hull.push_back(mesh.Positions[static_cast<size_t>(first + ring * 13 + side)]);
    }
};

} // namespace

void RegisterCoralForms(Content& content) {
    AddMeshForm<DomeCoral>(content);
    AddMeshForm<FingerCoral>(content);
    AddMeshForm<CupCoral>(content);
    AddMeshForm<Antlers>(content);
    AddMeshForm<Chimneys>(content);
}

} // namespace Shoalcore
