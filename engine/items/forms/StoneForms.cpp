#include "engine/items/forms/ItemForms.h"

#include "engine/base/MeshRecipe.h"
#include "engine/items/forms/Ball.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <cmath>
#include <utility>
#include <vector>

using namespace platform;

namespace Shoalcore {
namespace {

// River stones that lie side by side. The largest is about 0.6 long.
struct RiverStones {
    int seed = 1, count = 3;
    float flat = 0.62f; // height by length
    int rings = 14;

    static constexpr float Underside = -0.6f; // y of the flattened underside, in halves of the stone's height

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
                // A shape between a ball and a box, like a worn stone.
                const float round = std::pow(std::pow(std::fabs(n.x), 2.6f) + std::pow(std::fabs(n.y), 2.6f) +
                                                 std::pow(std::fabs(n.z), 2.6f),
                                             -1 / 2.6f);
                const float bulge = round * (1 + 0.11f * wide.At(n) + 0.025f * small.At(n));
                Vector3 point = n * bulge;
                if (point.y < Underside) point.y = Underside + 0.2f * (point.y - Underside); // flattens the underside
                return stone.Turn * (point * stone.Half) + stone.Middle - all;
            });
            std::vector<Vector3>& hull = mesh.Hulls.emplace_back(); // 5% smaller: stones sink in a little
            for (const Vector3 point : points)
                hull.push_back((point - stone.Middle + all) * 0.95f + stone.Middle - all);
        }
        return mesh;
    }
};

// A small stone that is drawn in large numbers.
struct Pebble {
    int seed = 1;
    bool forDivers = false; // has simpler shapes, as divers see it from afar

    static void Describe(Fields<Pebble>& f) {
        f("seed", &Pebble::seed);
        f("forDivers", &Pebble::forDivers);
    }

    PlainMesh Make() const {
        PlainMesh mesh;
        const SimplexNoise wide(seed, 1.4f);
        Random chance(seed);
        const float deep = chance.Float(0.34f, 0.46f), tall = chance.Float(0.26f, 0.36f);
        const Vector3 half(0.5f, tall, deep);
        const auto point = [&](Vector3 n) {
            // The middle of the texture is at the top, and the rest runs down the sides.
            const float down = std::acos(Clamp(n.y, -1.0f, 1.0f)), flat = std::sqrt(n.x * n.x + n.z * n.z);
            const Vector2 out = flat > 0 ? Vector2(n.x, n.z) / flat : Vector2();
            mesh.Uvs.push_back({0.5f + out.x * down * 0.11f, 0.5f + out.y * down * 0.11f, 0, 0});
            return n * (1 + 0.16f * wide.At(n)) * half;
        };
        AddBall(mesh, 6, 7, point);
        if (!forDivers) return mesh;
        std::vector<std::vector<int>> triangles{std::exchange(mesh.Triangles.front(), {})};
        for (const auto& [rings, columns] : {std::pair{4, 6}, {3, 5}}) {
            AddBall(mesh, rings, columns, point);
            triangles.push_back(std::exchange(mesh.Triangles.front(), {}));
        }
        mesh.Triangles = std::move(triangles);
        return mesh;
    }
};

} // namespace

void RegisterStoneForms(Content& content) {
    AddMeshForm<RiverStones>(content);
    AddMeshForm<Pebble>(content);
}

} // namespace Shoalcore
