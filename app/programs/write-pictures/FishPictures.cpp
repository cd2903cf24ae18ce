#include "Painting.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <array>

// Patterns for the skins of fish: an atlas with four patterns in each cell, one per colour channel; and a single scale.
namespace pictures {

using namespace platform;

namespace {

constexpr int Cell = 256, Border = 8, CellsInRow = 4; // pixels; cells in a row
constexpr float Inner = Cell - 2 * Border;            // used part of a cell; the pattern continues in the border

float FromMiddle(Vector2 at) { return Distance(at, {0.5f, 0.5f}) * 2; } // 1 at the middle of each side

float Bell(float x) { return x < 0 || x > 1 ? 0 : 0.5f - 0.5f * std::cos(2 * Pi * x); }

const TiledNoise Broad(11, 3), Middle(12, 6), Specks(13, 13), Grains(14, 31), Dust(15, 61);
const TiledCells Cells7(8, 7);

// A disc of a spotted pattern, which tiles. Blots returns random discs that don't touch each other, not even across the
// picture's edges.
struct Blot {
    Vector2 center;
    float radius;
};
const std::vector<Blot>& Blots() {
    static const std::vector<Blot> blots = [] {
        std::vector<Blot> list;
        Random random(4);
        while (list.size() < 60) {
            Blot blot;
            blot.center.x = random.Float(0, 1);
            blot.center.y = random.Float(0, 1);
            blot.radius = random.Float(0.019f, 0.046f);
            const auto touches = [&blot](const Blot& other) {
                const float x = std::fabs(blot.center.x - other.center.x),
                            y = std::fabs(blot.center.y - other.center.y);
                const float away = Vector2(Min(x, 1 - x), Min(y, 1 - y)).Length();
                return away < blot.radius + other.radius + 0.02f;
            };
            if (std::ranges::none_of(list, touches)) list.push_back(blot);
        }
        return list;
    }();
    return blots;
}

// How deep a place is inside a blot: 1 in its middle, 0 at its edge and outside. `size` scales all blots.
float InBlots(Vector2 at, float size) {
    float deepest = 0;
    for (const Blot& blot : Blots()) {
        Vector2 away = at - blot.center;
        away -= Vector2(std::round(away.x), std::round(away.y));
        // Makes the blots irregular.
        const float angle = std::atan2(away.y, away.x), bent = 1 + 0.09f * std::sin(2 * angle + blot.center.x * 40) +
                                                               0.05f * std::sin(3 * angle + blot.center.y * 50);
        deepest = Max(deepest, 1 - away.Length() / (blot.radius * size * bent));
    }
    return deepest;
}

// In patterns for bands, x runs along the band and y across it; in those for fin rays, y runs from root to tip.
constexpr std::array<float (*)(Vector2), 19> Patterns{
    // The patterns "solid", "disc", "soft" and "ring"
    [](Vector2) { return 1.0f; },
    [](Vector2 at) { return 1 - Smooth(0.9f, 0.98f, FromMiddle(at)); },
    [](Vector2 at) { return 1 - Smooth(0.1f, 0.98f, FromMiddle(at)); },
    [](Vector2 at) { return Smooth(0.66f, 0.76f, FromMiddle(at)) * (1 - Smooth(0.88f, 0.98f, FromMiddle(at))); },
    // The patterns "fade", "line", "band" and "ragged"
    [](Vector2 at) { return Smooth(0.02f, 0.98f, at.y); },
    [](Vector2 at) { return Bell(at.y); },
    [](Vector2 at) { return Smooth(0.02f, 0.25f, at.y) * (1 - Smooth(0.75f, 0.98f, at.y)); },
    [](Vector2 at) {
        const float edge = 0.5f + 0.14f * Middle(at * Vector2(1, 0.5f)) + 0.09f * Specks(at) + 0.05f * Grains(at);
        return Smooth(edge - 0.16f, edge + 0.16f, at.y) * Smooth(0, 0.05f, at.y);
    },
    // The patterns "flames", "grain", "blotch" and "net"
    [](Vector2 at) {
        const float edge = 0.26f + 0.13f * Middle(at * Vector2(1, 0.4f)) + 0.07f * Specks(at);
        const float other = 0.26f + 0.13f * Middle(at * Vector2(1, 0.4f) + Vector2(0.37f, 0.5f)) + 0.07f * Specks(at);
        return Smooth(edge - 0.1f, edge + 0.1f, at.y) * Smooth(other - 0.1f, other + 0.1f, 1 - at.y) *
                   Bell(at.y * 0.9f + 0.05f) * 0.4f +
               Smooth(edge - 0.08f, edge + 0.12f, at.y) * Smooth(other - 0.08f, other + 0.12f, 1 - at.y) * 0.6f;
    },
    [](Vector2 at) { return 0.5f + 0.3f * Grains(at) + 0.3f * Dust(at); },
    [](Vector2 at) { return Smooth(-0.35f, 0.45f, 0.7f * Broad(at) + 0.4f * Middle(at) + 0.2f * Specks(at)); },
    [](Vector2 at) {
        const TiledCells::Place place =
            Cells7(at + Vector2(0.012f * Specks(at), 0.012f * Specks(at + Vector2(0.5f, 0.3f))));
        return 1 - Smooth(0.05f, 0.24f, place.Next - place.Near);
    },
    // The patterns "worms", "spots", "halos" and "cores"
    [](Vector2 at) { return 1 - Smooth(0.1f, 0.24f, std::fabs(Middle(at) + 0.12f * Specks(at))); },
    [](Vector2 at) { return Smooth(0, 0.28f, InBlots(at, 1)); },
    [](Vector2 at) { return Smooth(0, 0.9f, InBlots(at, 2)); },
    [](Vector2 at) { return Smooth(0, 0.9f, InBlots(at, 0.72f)); },
    // The patterns "ray", "notch" and "iris"
    [](Vector2 at) {
        const float parted = 0.2f * Smooth(0.3f, 1, at.y), width = 0.15f - 0.06f * at.y;
        const float line = Max(Line(at.x - 0.5f - parted, width), Line(at.x - 0.5f + parted, width));
        const float joints = 0.86f + 0.14f * std::cos(at.y * 2 * Pi * 26);
        return line * Lerp(1, joints, Smooth(0.15f, 0.4f, at.y));
    },
    [](Vector2 at) {
        const float arch = 0.5f - 0.42f * std::sqrt(Clamp01(std::sin(Pi * Clamp01(at.x))));
        return Smooth(arch - 0.04f, arch + 0.04f, at.y);
    },
    [](Vector2 at) {
        const Vector2 away = at - Vector2(0.5f, 0.5f);
        const float angle = std::atan2(away.y, away.x), r = away.Length() * 2;
        const float spokes =
            0.5f + 0.28f * std::sin(angle * 41 + 3 * std::sin(angle * 5)) + 0.22f * std::sin(angle * 67 + r * 6);
        return Clamp01(spokes * (1 - Smooth(0.85f, 1, r)));
    },
};

Color PatternsAt(Vector2 at) {
    const Vector2 pixel = at * static_cast<float>(Cell * CellsInRow);
    const int column = FloorToInt(pixel.x / Cell), row = FloorToInt(pixel.y / Cell);
    const Vector2 corner(static_cast<float>(column * Cell + Border), static_cast<float>(row * Cell + Border));
    std::array<float, 4> channels{};
    for (size_t i = 0; i < 4; ++i) {
        const size_t pattern = static_cast<size_t>(row * CellsInRow + column) * 4 + i;
        if (pattern < Patterns.size()) channels[i] = Patterns[pattern]((pixel - corner) / Inner);
    }
    return {channels[0], channels[1], channels[2], channels[3]};
}

// A single scale, with its free edge on the right. Red: dark edge, green: height, blue: highlight, alpha: shape.
Color ScaleAt(Vector2 at) {
    const Vector2 away = (at - Vector2(0.42f, 0.5f)) / Vector2(0.56f, 0.5f);
    const float r = at.x < 0.42f ? std::fabs(away.y) : away.Length();
    const float shape = 1 - Smooth(0.95f, 1, r);
    const float rim = Smooth(0.68f, 0.95f, r) * Smooth(0.3f, 0.55f, at.x);
    const float height = 0.15f + 0.85f * Smooth(0.2f, 0.95f, at.x) * (1 - 0.35f * Smooth(0.5f, 1, std::fabs(away.y)));
    const float growth = 0.5f + 0.5f * std::cos(r * 2 * Pi * 5); // rings
    const float shine = 1 - Smooth(0.05f, 0.34f, Distance(at, {0.72f, 0.52f}));
    return {Clamp01(rim + 0.1f * growth * Smooth(0.4f, 0.6f, at.x)), height, shine, shape};
}

} // namespace

void WriteFishPictures(const std::filesystem::path& content) {
    Canvas(Cell * CellsInRow, Cell * CellsInRow, PatternsAt).Save(content / "textures/patterns.png");
    Canvas(128, 128, ScaleAt).Save(content / "textures/scale.png");
}

} // namespace pictures
