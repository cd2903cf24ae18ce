#include "Painting.h"

#include "platform/maths/Random.h"

#include <cmath>

// Pictures of filter materials, and one for an advert.
namespace pictures {

using namespace platform;

namespace {

constexpr Vector3 FromLamp{-0.45f, 0.72f, 0.53f}; // direction towards the light; z points to the viewer

Color Shaded(Color paint, Vector3 normal, float shine) {
    const float light = 0.42f + 0.62f * Max(Dot(normal, FromLamp), 0.0f);
    const float glint = shine * std::pow(Max(Dot(normal, (FromLamp + AxisZ).Normalized()), 0.0f), 24.0f);
    const auto lit = [&](float c) { return Clamp01(c * light + glint); };
    return {lit(paint.r), lit(paint.g), lit(paint.b), 1};
}

// One piece of a heap of filter material. Pieces are sorted from back to front.
struct Bit {
    Vector2 At;
    float Radius, Turned, Squeezed;
    Color Paint;
};

std::vector<Bit> HeapOf(int seed, float radius, float uneven, Color a, Color b) {
    Random chance(seed);
    std::vector<Bit> grains;
    for (float row = 0.66f; row > 0.17f; row -= radius * 0.8f) {
        const float half = 0.40f * std::sqrt(Clamp01((0.74f - row) / 0.56f));
        for (float x = -half; x <= half; x += radius * 1.35f) {
            const float across = x + chance.Float(-0.3f, 0.3f) * radius,
                        up = row + chance.Float(-0.35f, 0.35f) * radius;
            const float size = radius * (1 + uneven * chance.Float(-1, 1)), turned = chance.Float(0, 2 * Pi);
            const float squeezed = chance.Float(0.45f, 0.95f);
            grains.push_back({{0.5f + across, up}, size, turned, squeezed, Lerp(a, b, chance.Value())});
        }
    }
    return grains;
}

// Returns the colour of a piece at `off`, in radii from its middle; transparent beside the piece.
using Cover = std::function<Color(const Bit&, Vector2 off)>;

void SaveHeap(const std::filesystem::path& file, const std::vector<Bit>& heap, const Cover& cover) {
    const auto point = [&](Vector2 at) {
        for (auto grain = heap.rbegin(); grain != heap.rend(); ++grain) {
            const Vector2 off = (at - grain->At) / grain->Radius;
            if (off.SqrLength() > 1.3f) continue;
            if (const Color color = cover(*grain, off); color.a > 0) return color;
        }
        const float shadow = 1 - Smooth(0.2f, 1, Vector2((at.x - 0.5f) / 0.48f, (at.y - 0.16f) / 0.09f).Length());
        return Color(0.02f, 0.05f, 0.08f, 0.4f * shadow);
    };
    Canvas(320, 320, [&](Vector2 at) {
        Color sum(0, 0, 0, 0);
        for (int i = 0; i < 9; ++i) {
            const Vector2 off(static_cast<float>(i % 3 - 1), static_cast<float>(i / 3 - 1));
            const Color color = point(at + off / 960);
            sum = sum + Color(color.r * color.a, color.g * color.a, color.b * color.a, color.a) * (1 / 9.0f);
        }
        return sum.a > 0 ? Color(sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a) : sum;
    }).Save(file);
}

Vector3 BallNormal(Vector2 off) { return {off.x, off.y, std::sqrt(Max(1 - off.SqrLength(), 0.0f))}; }

Color Ball(const Bit& grain, Vector2 off) { // a plastic ball with ribs and gaps
    if (off.SqrLength() > 1) return {0, 0, 0, 0};
    const Vector3 n = BallNormal(off);
    const float c = std::cos(grain.Turned), s = std::sin(grain.Turned);
    const Vector3 own(n.x * c - n.y * s, n.x * s + n.y * c, n.z);
    const float ribs = std::fabs(std::sin(std::atan2(own.x, own.z) * 5)), belt = Line(own.y, 0.14f);
    return Shaded(grain.Paint * (0.35f + 0.65f * Max(Smooth(0.25f, 0.5f, ribs), belt)), n, 0.5f);
}

Color Crumb(const Bit& grain, Vector2 off) { // a piece of coal with flat faces
    const float turn = std::atan2(off.y, off.x) + grain.Turned, corner = Repeat(turn, 1.2566f) - 0.6283f;
    if (off.Length() * std::cos(corner) > 0.82f) return {0, 0, 0, 0};
    const float face = std::floor(Repeat(turn, 2 * Pi) / 1.2566f);
    const float lean = off.Length() < 0.35f ? 0 : 0.75f;
    const float way = (face + 0.5f) * 1.2566f - grain.Turned;
    return Shaded(grain.Paint, Vector3(std::cos(way) * lean, std::sin(way) * lean, 0.7f).Normalized(), 0.35f);
}

Color Ring(const Bit& grain, Vector2 off) { // a short clay tube
    const float c = std::cos(grain.Turned), s = std::sin(grain.Turned);
    const Vector2 own(off.x * c + off.y * s, (off.y * c - off.x * s) / grain.Squeezed);
    const float out = own.Length();
    if (out > 1 || out < 0.42f) return {0, 0, 0, 0};
    const float bend = (out - 0.71f) / 0.29f;
    const Vector2 way = off.Normalized() * (0.85f * bend);
    return Shaded(grain.Paint, Vector3(way.x, way.y, std::sqrt(Max(1 - way.SqrLength(), 0.05f))), 0.1f);
}

void SaveSponge(const std::filesystem::path& file) {
    const TiledCells pores(5, 26), fine(9, 55);
    const std::vector<Bit> one{{{0.5f, 0.45f}, 0.36f, 0, 1, {0.25f, 0.55f, 0.82f, 1}}};
    SaveHeap(file, one, [&](const Bit& grain, Vector2 off) {
        const float x = std::fabs(off.x), y = std::fabs(off.y) / 0.78f;
        const float edge = std::pow(std::pow(x, 7.0f) + std::pow(y, 7.0f), 1 / 7.0f);
        if (edge > 1) return Color(0, 0, 0, 0);
        const Vector2 at = off * 0.5f + Vector2(0.5f, 0.5f);
        const float hole =
            (1 - Smooth(0.18f, 0.42f, pores(at).Near)) * 0.6f + (1 - Smooth(0.15f, 0.4f, fine(at).Near)) * 0.3f;
        const float round = Smooth(0.72f, 1, edge) * 0.9f;
        const Vector3 n = Vector3(off.x * round, off.y * round, 1).Normalized();
        return Shaded(grain.Paint * (1 - hole), n, 0);
    });
}

} // namespace

namespace {

// A tuft of leaves on a tree.
struct Leafage {
    Vector2 At; // in widths of the picture
    float Radius;
    Color Paint;
};

std::vector<Leafage> Forest(std::vector<Vector4>& trunks) {
    Random chance(11);
    std::vector<Leafage> leaves;
    constexpr int Trees = 9;
    for (int i = 0; i < Trees; ++i) {
        const float share = static_cast<float>(i) / (Trees - 1),
                    height = 0.035f + 0.30f * share * share + 0.05f * share;
        const float x = 0.07f + 0.86f * share + chance.Float(-0.012f, 0.012f),
                    ground = 0.085f + 0.012f * std::sin(x * 9) + 0.02f * (i % 2 ? 1 : 0);
        trunks.push_back({x, ground, 0.004f + 0.012f * share, height * 0.75f});
        const Color young(0.62f, 0.83f, 0.30f, 1), old(0.16f, 0.50f, 0.27f, 1);
        const int tufts = 4 + i * 4;
        for (int j = 0; j < tufts; ++j) {
            const float up = static_cast<float>(j) / static_cast<float>(tufts), wide = (1 - up) * height * 0.33f;
            const Vector2 at(x + chance.Float(-1, 1) * wide, ground + height * (0.42f + 0.58f * up));
            leaves.push_back(
                {at, height * (0.15f - 0.05f * up), Lerp(young, old, Clamp01(share + chance.Float(-0.2f, 0.2f)))});
        }
    }
    return leaves;
}

// The picture in the advert for Fernhollow, our other game.
void SaveForest(const std::filesystem::path& file) {
    constexpr int Wide = 800, High = 440;
    constexpr float Tall = static_cast<float>(High) / Wide;
    std::vector<Vector4> trunks;
    const std::vector<Leafage> leaves = Forest(trunks);
    const auto point = [&](Vector2 at) {
        for (auto tuft = leaves.rbegin(); tuft != leaves.rend(); ++tuft) {
            const Vector2 off = (at - tuft->At) / tuft->Radius;
            if (off.SqrLength() < 1) return Shaded(tuft->Paint * 1.15f, BallNormal(off), 0.05f);
        }
        for (const Vector4& trunk : trunks)
            if (at.y > trunk.y - 0.01f && at.y < trunk.y + trunk.w && std::fabs(at.x - trunk.x) < trunk.z)
                return Lerp(Color(0.50f, 0.34f, 0.22f, 1), Color(0.28f, 0.18f, 0.12f, 1),
                            0.5f + 0.5f * (at.x - trunk.x) / trunk.z);
        const float meadow = 0.12f + 0.012f * std::sin(at.x * 9);
        if (at.y < meadow) return Lerp(Color(0.30f, 0.55f, 0.22f, 1), Color(0.55f, 0.76f, 0.33f, 1), at.y / meadow);
        for (int hill = 2; hill >= 0; --hill) { // the nearer ones first
            const float far = 1 - static_cast<float>(hill) / 2;
            const float edge = 0.17f + 0.09f * far + 0.03f * std::sin(at.x * (5 + 3 * far) + 4 * far);
            if (at.y < edge) return Lerp(Color(0.42f, 0.66f, 0.50f, 1), Color(0.72f, 0.82f, 0.78f, 1), far);
        }
        const Color sky =
            Lerp(Color(1, 0.90f, 0.70f, 1), Color(0.52f, 0.77f, 0.92f, 1), Clamp01(at.y / Tall * 1.3f - 0.3f));
        const float sun = (at - Vector2(0.24f, 0.36f)).Length();
        return Lerp(sky, Color(1, 0.98f, 0.86f, 1),
                    Max(1 - Smooth(0.042f, 0.046f, sun), 0.5f * (1 - Smooth(0.04f, 0.2f, sun))));
    };
    Canvas(Wide, High, [&](Vector2 at) {
        Color sum(0, 0, 0, 0);
        for (int i = 0; i < 4; ++i)
            sum = sum + point({at.x + static_cast<float>(i % 2) / (2 * Wide),
                               at.y * Tall + static_cast<float>(i / 2) / (2 * Wide)}) *
                            0.25f;
        sum.a = 1;
        return sum;
    }).Save(file);
}

} // namespace

void WriteGamePictures(const std::filesystem::path& content) {
    const std::filesystem::path folder = content / "pictures/game";
    SaveForest(folder / "AdFernhollow.webp");
    SaveSponge(folder / "EquipmentFilter_1_Sponge.webp");
    SaveHeap(folder / "EquipmentFilter_2_ActiveCarbon.webp",
             HeapOf(3, 0.045f, 0.35f, {0.13f, 0.13f, 0.15f, 1}, {0.26f, 0.26f, 0.28f, 1}), Crumb);
    SaveHeap(folder / "EquipmentFilter_3_BioCeramic.webp",
             HeapOf(4, 0.075f, 0.1f, {0.95f, 0.90f, 0.82f, 1}, {0.85f, 0.72f, 0.62f, 1}), Ring);
    SaveHeap(folder / "EquipmentFilter_4_BioBalls.webp",
             HeapOf(5, 0.11f, 0.04f, {0.16f, 0.42f, 0.80f, 1}, {0.22f, 0.55f, 0.90f, 1}), Ball);
}

} // namespace pictures
