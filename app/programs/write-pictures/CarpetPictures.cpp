#include "Painting.h"
#include "platform/maths/Random.h"

#include <algorithm>

// Pictures of carpets. Nearly white ones get their colour from the carpet's record.
namespace pictures {

using namespace platform;

namespace {

// A line that gets thinner towards its end.
struct Twig {
    Vector2 From, To;
    float Wide; // half its width at the start, as a share of a cell's height
    Color Paint;
};

// Returns how much of a pixel the twig covers. Sets `along` to the position on the twig, 0 to 1.
float Covers(const Twig& twig, Vector2 at, float pixel, float& along) {
    const Vector2 way = twig.To - twig.From, off = at - twig.From;
    along = Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-6f));
    const float wide = twig.Wide * (1 - 0.75f * along);
    return Clamp01((wide - Distance(off, way * along)) / pixel + 0.5f);
}

// Draws cells side by side, each with its own twigs. Transparent pixels get the colour `behind`.
Canvas DrawTwigs(int cells, int width, int height, const std::vector<std::vector<Twig>>& twigs, Color behind) {
    const float share = static_cast<float>(width) / static_cast<float>(height); // of a cell
    return {cells * width, height, [&, cells, height, share, behind](Vector2 at) {
                const int cell = Min(static_cast<int>(at.x * static_cast<float>(cells)), cells - 1);
                const Vector2 own((at.x * static_cast<float>(cells) - static_cast<float>(cell)) * share, at.y);
                Color color = behind.WithAlpha(0);
                for (const Twig& twig : twigs[static_cast<size_t>(cell)]) {
                    float along = 0;
                    const float cover = Covers(twig, own, 1 / static_cast<float>(height), along);
                    if (cover <= 0) continue;
                    color = Lerp(color, twig.Paint * (0.8f + 0.3f * along), cover).WithAlpha(Max(color.a, cover));
                }
                return color;
            }};
}

// Tufts side by side, each of many thin blades that come out of the ground close together and fan out.
Canvas Hairgrass() {
    struct Blade {
        float Foot, Lean, Length, Half, Bend;
        Color Paint;
    };
    constexpr int cells = 2, count = 11, side = 256;
    Random chance(17);
    std::vector<Blade> blades;
    for (int i = 0; i < cells * count; ++i) {
        const float light = chance.Float(0.55f, 1.12f);
        const float old = chance.Value() < 0.08f ? 1.2f : 1.0f;
        const float lean = chance.Float(-0.45f, 0.45f);
        const float foot = 0.5f + chance.Float(-0.1f, 0.1f) * (1 - std::fabs(lean));
        const float length = chance.Float(0.5f, 0.95f) * (1 - 0.25f * std::fabs(lean));
        const float half = chance.Float(0.02f, 0.031f);
        blades.push_back({foot, Clamp(lean, 0.03f - foot, 0.97f - foot), length, half, chance.Float(1.2f, 2.2f),
                          Color(light * old, light, light / old * 0.95f)});
    }
    return {cells * side, side, [&](Vector2 at) {
                const int cell = Min(static_cast<int>(at.x * cells), cells - 1);
                const float u = at.x * cells - static_cast<float>(cell);
                const float rise = 0.45f + 0.55f * Smooth(0, 0.8f, at.y); // darker at the bottom
                Color color = Color(0.85f, 0.87f, 0.8f, 0) * rise;
                for (int i = cell * count; i < (cell + 1) * count; ++i) {
                    const Blade& blade = blades[static_cast<size_t>(i)];
                    const float t = at.y / blade.Length;
                    if (t > 1) continue;
                    const float half = blade.Half * (1 - 0.85f * t * t * t);
                    const float away = u - blade.Foot - blade.Lean * std::pow(t, blade.Bend);
                    const float cover = Clamp01((half - std::fabs(away)) * side + 0.5f);
                    if (cover <= 0) continue;
                    const float fold = 0.93f + 0.14f * away / half; // one side is brighter
                    color = Lerp(color, blade.Paint * (fold * rise), cover).WithAlpha(Max(color.a, cover));
                }
                return color;
            }};
}

// Moss: a stem with small leaves on both sides, which get shorter and brighter towards the tip.
Canvas JavaMoss() {
    constexpr int cells = 4;
    Random chance(5);
    std::vector<std::vector<Twig>> fronds(cells);
    for (std::vector<Twig>& frond : fronds) {
        Vector2 at(0.25f, 0);
        float bend = chance.Float(-0.15f, 0.15f);
        for (int step = 0; step < 22; ++step) {
            const float t = static_cast<float>(step) / 22;
            const Vector2 next = at + Vector2(bend * 0.05f + chance.Float(-0.006f, 0.006f), 0.044f);
            const float light = 0.55f + 0.45f * t;
            frond.push_back({at, next, 0.013f, Color(0.85f, 0.9f, 0.7f) * light});
            for (const float side : {-1.0f, 1.0f}) {
                const float length = chance.Float(0.06f, 0.12f) * (1.15f - 0.6f * t);
                const Vector2 leaf(side * length * 1.15f, length * chance.Float(0.5f, 1.1f));
                frond.push_back({at, at + leaf, chance.Float(0.016f, 0.024f),
                                 Color(1, 1, 0.85f) * (light * chance.Float(0.8f, 1.05f))});
            }
            bend += chance.Float(-0.2f, 0.2f);
            at = next;
            at.x = Clamp(at.x, 0.12f, 0.38f);
        }
    }
    return DrawTwigs(cells, 64, 128, fronds, {0.6f, 0.65f, 0.45f});
}

Canvas FallenLeaves() {
    struct Kind {
        float Widest, Wide, Veins;
        Color Paint;
    };
    constexpr Kind kinds[] = {{0.42f, 0.40f, 7, {0.46f, 0.31f, 0.17f}},
                              {0.5f, 0.30f, 9, {0.38f, 0.25f, 0.15f}},
                              {0.38f, 0.46f, 6, {0.52f, 0.37f, 0.20f}},
                              {0.55f, 0.22f, 8, {0.42f, 0.33f, 0.21f}}};
    const TiledNoise wide(3, 9), fine(4, 48);
    return {512, 256, [&](Vector2 at) {
                const int cell = Min(static_cast<int>(at.x * 4), 3);
                const Kind& kind = kinds[cell];
                const float across = (at.x * 4 - static_cast<float>(cell)) * 2 - 1, t = at.y;
                const float stalk = Smooth(0.0f, 0.14f, t);
                float half = t < kind.Widest ? std::sin(Pi / 2 * t / kind.Widest)
                                             : std::pow(std::cos(Pi / 2 * (t - kind.Widest) / (1 - kind.Widest)), 0.8f);
                half = half * 2 * kind.Wide * stalk * stalk * (1 + 0.10f * wide(at)) + 0.03f;
                if (t > 0.98f) half = 0;
                const float side = std::fabs(across) / Max(half, 0.01f);
                const float rib = Line(across, 0.05f), vein = t * kind.Veins - std::fabs(across) * 1.6f;
                const float near = Line(vein - std::round(vein), 0.16f) * Smooth(0.14f, 0.3f, t);
                const float spots = Smooth(0.35f, 0.6f, wide(at * 2 + Vector2(0.3f, 0.1f)));
                Color color = kind.Paint * (0.92f + 0.16f * fine(at) + 0.1f * wide(at) + 0.28f * rib + 0.12f * near);
                color = Lerp(color, kind.Paint * 0.55f, Max(spots * 0.7f, Smooth(0.75f, 1.0f, side) * 0.6f));
                return color.WithAlpha(Clamp01((1 - side) * half * 64 + 0.5f));
            }};
}

// Bushy tufts seen from above, in a grid of cells. Each tuft grows from the middle of its cell.
Canvas SeaTufts(int cells, int side, int seed, Color light, Color dark, int count) {
    Random chance(seed);
    std::vector<std::vector<Twig>> all(static_cast<size_t>(cells * cells));
    for (std::vector<Twig>& tuft : all)
        for (int i = 0; i < count; ++i) {
            const float turn = 2.39996f * static_cast<float>(i) + chance.Float(-0.3f, 0.3f);
            const Vector2 out(std::cos(turn), std::sin(turn)), middle(0.5f, 0.5f);
            const float from = 0.05f, to = chance.Float(0.30f, 0.48f);
            const Color paint = Lerp(dark, light, chance.Value());
            Vector2 at = middle + out * from;
            const Vector2 end = middle + out * to;
            tuft.push_back({at, end, 0.028f, paint});
            for (int side2 = 0; side2 < 6; ++side2) {
                const float t = 0.25f + 0.12f * static_cast<float>(side2);
                const Vector2 foot = Lerp(at, end, t), across(-out.y, out.x);
                const float sign = side2 % 2 == 0 ? 1.0f : -1.0f;
                tuft.push_back(
                    {foot, foot + (out + across * sign).Normalized() * (0.11f * (1.2f - t)), 0.02f, paint * 1.1f});
            }
        }
    return {cells * side, cells * side, [&, cells, side](Vector2 at) {
                const Vector2 place = at * static_cast<float>(cells);
                const int x = Min(static_cast<int>(place.x), cells - 1), y = Min(static_cast<int>(place.y), cells - 1);
                const Vector2 own = place - Vector2(static_cast<float>(x), static_cast<float>(y));
                Color color = dark.WithAlpha(0);
                for (const Twig& twig : all[static_cast<size_t>(y * cells + x)]) {
                    float along = 0;
                    const float cover = Covers(twig, own, 1 / static_cast<float>(side), along);
                    if (cover > 0)
                        color = Lerp(color, twig.Paint * (0.75f + 0.35f * along), cover).WithAlpha(Max(color.a, cover));
                }
                return color;
            }};
}

// A mushroom coral from above: fine ridges from its mouth to the rim.
Canvas MushroomCoral() {
    const TiledNoise wide(8, 5), fine(9, 40);
    return {256, 256, [&](Vector2 at) {
                const Vector2 off = at - Vector2(0.5f, 0.5f);
                const float out = off.Length() * 2, turn = std::atan2(off.y, off.x);
                const float ridge = 0.5f + 0.5f * std::sin(turn * 26 + 2 * wide(at) + 3 * out);
                const float dots = Smooth(0.1f, 0.6f, fine(at));
                const Color skin =
                    Lerp(Color(0.50f, 0.25f, 0.30f), Color(0.70f, 0.40f, 0.38f), ridge * 0.7f + 0.3f * dots);
                const Color mouth(0.46f, 0.52f, 0.30f);
                return Lerp(mouth, skin, Smooth(0.08f, 0.24f, out)) * (0.85f + 0.2f * wide(at * 2));
            }};
}

// A xenia polyp: five arms with short side branches.
Canvas Xenia() {
    Random chance(3);
    std::vector<Twig> arms;
    for (int arm = 0; arm < 5; ++arm) {
        const float turn = static_cast<float>(arm) * 1.2566371f;
        const Vector2 out(std::sin(turn), std::cos(turn)), across(-out.y, out.x), middle(0.5f, 0.5f);
        arms.push_back({middle, middle + out * 0.47f, 0.055f, {0.95f, 0.92f, 0.9f}});
        for (int i = 0; i < 14; ++i) {
            const float t = 0.10f + 0.36f * static_cast<float>(i / 2) / 7;
            const Vector2 foot = middle + out * t;
            const float sign = i % 2 == 0 ? 1.0f : -1.0f;
            arms.push_back({foot,
                            foot + (across * sign + out * 0.5f) * chance.Float(0.07f, 0.10f),
                            0.018f,
                            {0.88f, 0.85f, 0.86f}});
        }
    }
    return {128, 128, [&](Vector2 at) {
                Color color(0.85f, 0.82f, 0.82f, Clamp01((0.10f - Distance(at, {0.5f, 0.5f})) * 128));
                for (const Twig& twig : arms) {
                    float along = 0;
                    const float cover = Covers(twig, at, 1 / 128.0f, along);
                    if (cover > 0)
                        color = Lerp(color, twig.Paint * (0.82f + 0.18f * along), cover).WithAlpha(Max(color.a, cover));
                }
                return color;
            }};
}

// The skin of a tentacle from foot to tip: rings, and a paler tip.
Canvas Tentacle() {
    const TiledNoise wide(5, 6);
    return {32, 128, [&](Vector2 at) {
                const float ring = 0.5f + 0.5f * std::sin(at.y * 60 + 2 * wide(at));
                const float value = 0.62f + 0.1f * ring + 0.08f * wide(at * 2) + 0.3f * Smooth(0.82f, 0.96f, at.y);
                return Color(value, value * 0.98f, value * 0.94f);
            }};
}

// The skin of an anemone's tentacle from foot to tip: smooth, brownish at the bottom, with a violet tip.
Canvas AnemoneTentacle() {
    const TiledNoise wide(6, 5);
    return {32, 128, [&](Vector2 at) {
                const Color body = Color(0.80f, 0.74f, 0.54f) * (0.95f + 0.07f * wide(at));
                const Color pale = Lerp(body, Color(0.90f, 0.84f, 0.76f), Smooth(0.45f, 0.8f, at.y));
                return Lerp(pale, Color(0.80f, 0.50f, 0.78f), Smooth(0.84f, 0.93f, at.y)).WithAlpha(1);
            }};
}

Canvas FungiaPolyp() {
    Random chance(4);
    std::vector<std::vector<Twig>> one(1);
    for (int i = 0; i < 9; ++i) {
        const float lean = (static_cast<float>(i) - 4) / 4;
        one[0].push_back({{0.5f + lean * 0.05f, 0},
                          {0.5f + lean * 0.38f, 0.94f - 0.25f * lean * lean},
                          0.045f,
                          Color(1, 0.97f, 0.9f) * chance.Float(0.75f, 1)});
    }
    return DrawTwigs(1, 64, 64, one, {0.7f, 0.66f, 0.6f});
}

} // namespace

void WriteCarpetPictures(const std::filesystem::path& content) {
    const std::filesystem::path folder = content / "textures" / "carpets";
    Hairgrass().Save(folder / "Hairgrass.webp");
    JavaMoss().Save(folder / "JavaMoss.webp");
    FallenLeaves().Save(folder / "FallenLeaves.webp");
    SeaTufts(2, 128, 6, {1, 0.92f, 0.85f}, {0.55f, 0.45f, 0.42f}, 13).Save(folder / "SeaweedB.webp");
    SeaTufts(1, 64, 7, {0.9f, 1, 0.75f}, {0.4f, 0.5f, 0.3f}, 15).Save(folder / "Marimo.webp");
    MushroomCoral().Save(folder / "MRCoral.webp");
    Xenia().Save(folder / "Xenia.webp");
    Tentacle().Save(folder / "Tentacle.webp");
    AnemoneTentacle().Save(folder / "AnemoneTentacle.webp");
    FungiaPolyp().Save(folder / "FungiaPolyp.webp");
}

} // namespace pictures
