#include "Painting.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <algorithm>

// In the textures of stone, slate, coral and rubber, alpha is the height.
namespace pictures {

using namespace platform;

namespace {

// Smooth river stone, with speckles, clouds and a few pale veins.
Canvas Stone(int seed, Color tint, float speckles, float veins) {
    const TiledNoise clouds(seed, 3), middle(seed + 1, 11), grit(seed + 2, 70), finest(seed + 3, 160),
        spots(seed + 4, 42), lines(seed + 5, 4);
    return {512, 512, [=](Vector2 at) {
                const float cloud = 0.6f * clouds(at) + 0.4f * middle(at), sand = 0.6f * grit(at) + 0.4f * finest(at);
                const float speck = speckles * Smooth(0.38f, 0.62f, spots(at));
                const float vein = veins * Line(lines(at) + 0.12f * middle(at) + 0.02f * grit(at), 0.035f);
                const float value = 1 + 0.16f * cloud + 0.15f * sand - 0.45f * speck + 0.45f * vein;
                const Color color(tint.r * value * (1 + 0.04f * cloud), tint.g * value,
                                  tint.b * value * (1 - 0.05f * cloud));
                return color.WithAlpha(Clamp01(0.55f + 0.25f * cloud + 0.25f * sand - 0.2f * speck + 0.1f * vein));
            }};
}

// Height map of broken rock: tilted flat facets with sharp steps between them. It tiles with period 1.
class Faces {
public:
    Faces(int seed, int across, int up) : across_(across), up_(up) {
        Random chance(seed);
        for (int i = 0; i < across * up; ++i) {
            Face face;
            for (float* value : {&face.At.x, &face.At.y, &face.Height, &face.Tilt.x, &face.Tilt.y})
                *value = chance.Value();
            face.Tilt = face.Tilt * 2 - Vector2(1, 1);
            faces_.push_back(face);
        }
    }
    // Returns about 0 to 1; lower in the gap between two facets.
    float operator()(Vector2 at) const {
        const Vector2 place(at.x * static_cast<float>(across_), at.y * static_cast<float>(up_));
        const int column = FloorToInt(place.x), row = FloorToInt(place.y);
        float near = 9, next = 9, height = 0;
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy) {
                const int x = column + dx, y = row + dy;
                const Face& face =
                    faces_[static_cast<size_t>((y % up_ + up_) % up_ * across_ + (x % across_ + across_) % across_)];
                const Vector2 off = place - Vector2(static_cast<float>(x), static_cast<float>(y)) - face.At;
                const float distance = off.Length();
                if (distance > near) {
                    next = Min(next, distance);
                    continue;
                }
                next = near, near = distance;
                height = 0.25f + 0.5f * face.Height + 0.35f * Dot(face.Tilt, off);
            }
        return height - 0.25f * (1 - Smooth(0, 0.07f, next - near));
    }

private:
    struct Face {
        Vector2 At, Tilt;
        float Height;
    };
    int across_, up_;
    std::vector<Face> faces_;
};

struct BrokenRock {
    Field Heights;
    Canvas Colors;

    Field Relief() const { // the greatest height is 4 % of the picture's width
        return {512, 512, [this](Vector2 at) { return 0.04f * Heights.Sample(at); }};
    }

    BrokenRock(int seed, Color tint, int across, int up)
        : Heights(512, 512,
                  [&, seed](Vector2 at) {
                      static thread_local int made = -1;
                      static thread_local std::vector<Faces> faces;
                      if (made != seed) {
                          made = seed;
                          faces = {Faces(seed, across, up), Faces(seed + 1, 2 * across + 1, 3 * up - 1),
                                   Faces(seed + 2, 6 * across, 7 * up)};
                      }
                      const TiledNoise middle(seed + 3, 9), fine(seed + 4, 40), finest(seed + 5, 120);
                      const Vector2 bent = at + Vector2(middle(at), middle(at + Vector2(0.3f, 0.6f))) * 0.012f +
                                           Vector2(fine(at), fine(at + Vector2(0.3f, 0.6f))) * 0.003f;
                      return Clamp01(0.52f * faces[0](bent) + 0.3f * faces[1](bent) + 0.14f * faces[2](bent) +
                                     0.05f * fine(at) + 0.03f * finest(at));
                  }),
          Colors(512, 512, [&, tint, seed](Vector2 at) {
              const TiledNoise clouds(seed + 7, 3), fine(seed + 9, 90), grit(seed + 10, 170);
              const float height = Heights.Sample(at);
              const float value = 0.62f + 0.62f * height + 0.07f * clouds(at) + 0.07f * fine(at) + 0.05f * grit(at);
              const Color color = tint * value;
              return Color(color.r * (1 + 0.05f * clouds(at)), color.g, color.b).WithAlpha(height);
          }) {}
};

Canvas CoralSkin(Color tint) {
    const TiledNoise wide(21, 4), pores(22, 44), fine(23, 110);
    return {256, 256, [=](Vector2 at) {
                const float pore = Smooth(0.15f, 0.5f, pores(at)),
                            value = 0.95f + 0.12f * wide(at) + 0.08f * fine(at) - 0.3f * pore;
                return (tint * value).WithAlpha(Clamp01(0.7f - 0.5f * pore + 0.15f * fine(at)));
            }};
}

// A green film of algae: soft patches with threads at their edges. Alpha is its thickness.
Canvas GreenFilm() {
    const TiledNoise wide(31, 4), middle(32, 12), fine(33, 50), threads(34, 26);
    return {512, 512, [=](Vector2 at) {
                const float patch = 0.5f + 0.4f * wide(at) + 0.35f * middle(at) + 0.18f * fine(at);
                const float thread = Line(threads(at) + 0.2f * fine(at), 0.12f);
                const Color color = Lerp(Color(0.23f, 0.28f, 0.12f), Color(0.44f, 0.48f, 0.22f),
                                         Clamp01(0.5f + 0.5f * middle(at) + 0.3f * thread));
                return (color * (0.92f + 0.12f * fine(at))).WithAlpha(Clamp01(patch + 0.25f * thread));
            }};
}

// Crusts of coralline algae that overlap, small ones over large ones.
Canvas Crusts() {
    const TiledNoise bend(41, 7), bands(47, 9);
    const TiledClouds ragged(42, 18, 4), tone(44, 5, 3), knobs(46, 52, 3);
    constexpr struct {
        int Count;
        float Least, Most;
    } sizes[] = {{26, 0.07f, 0.13f}, {80, 0.03f, 0.06f}, {190, 0.008f, 0.025f}};
    struct Spot {
        Vector2 At;
        float Radius;
        Color Tone;
    };
    Random chance(43);
    std::vector<Spot> spots; // later ones are drawn on top
    for (const auto& size : sizes)
        for (int i = 0; i < size.Count; ++i) {
            const float x = chance.Value();
            const float y = chance.Value();
            const float radius = chance.Float(size.Least, size.Most), violet = chance.Value(), pale = chance.Value();
            const Color mixed = Lerp(Color(0.62f, 0.41f, 0.44f), Color(0.48f, 0.37f, 0.46f), violet);
            spots.push_back({{x, y}, radius, Lerp(mixed, Color(0.76f, 0.65f, 0.63f), 0.65f * pale * pale)});
        }
    return {1024, 1024, [=](Vector2 at) {
                const float wide = bend(at), frayed = 0.012f * ragged(at);
                // Distance from the edge of the uppermost crust that covers the pixel. If none does: from that of the
                // nearest crust, as a negative number.
                float edge = -1;
                Color color;
                for (const Spot& spot : spots) {
                    Vector2 off = at - spot.At;
                    off -= Vector2(std::round(off.x), std::round(off.y));
                    const float inside = spot.Radius * (1 + 0.3f * wide) - off.Length() + frayed;
                    if (inside > 0 || inside > edge) edge = inside, color = spot.Tone;
                }
                const float inside = Smooth(-0.004f, 0.002f, edge), rim = Smooth(0.010f, 0.002f, edge);
                const float grown = 0.05f * std::sin(edge * 420 + 3 * bands(at)); // growth rings
                const float bumps = knobs(at), value = 0.95f + 0.16f * tone(at) + 0.42f * bumps + grown;
                color = Lerp(color * value, Color(0.86f, 0.75f, 0.74f) * (0.95f + 0.2f * bumps), 0.28f * rim);
                return (color * (1 - 0.35f * Smooth(-0.001f, -0.006f, edge))).WithAlpha(inside * 0.95f);
            }};
}

// A tyre that lay in water for years.
Canvas Rubber() {
    const TiledClouds patches(91, 3, 5), dust(92, 22, 3);
    const TiledNoise grit(93, 120);
    const TiledCells cracks(94, 17);
    return {512, 512, [=](Vector2 at) {
                const float mud = Smooth(0.05f, 0.5f, patches(at) + 0.25f * dust(at));
                const TiledCells::Place cell = cracks(at + Vector2(dust(at), dust(at + Vector2(0.4f, 0.7f))) * 0.02f);
                const float crack = Smooth(0.03f, 0, cell.Next - cell.Near) * Smooth(0.5f, 0.9f, cell.Number);
                const float value = 1 + 0.16f * dust(at) + 0.10f * grit(at) - 0.3f * crack;
                const Color color = Lerp(Color(0.225f, 0.23f, 0.235f), Color(0.40f, 0.37f, 0.28f), 0.6f * mud);
                return (color * value).WithAlpha(Clamp01(0.55f + 0.25f * mud + 0.2f * dust(at) - 0.3f * crack));
            }};
}

// Algae on glass: a film with holes, or dots.
Canvas OnGlass(bool dots) {
    const TiledNoise wide(51, 3), middle(52, 13), fine(53, 70);
    return {512, 512, [=](Vector2 at) {
                const float film = dots ? Smooth(0.30f, 0.55f, middle(at) + 0.3f * fine(at))
                                        : Clamp01(0.45f + 0.4f * wide(at) + 0.3f * middle(at) + 0.2f * fine(at));
                const Color color = dots ? Color(0.34f, 0.42f, 0.16f) : Color(0.36f, 0.45f, 0.20f);
                return (color * (0.9f + 0.2f * fine(at))).WithAlpha(film);
            }};
}

Canvas Bubbles() {
    constexpr struct {
        Vector2 At;
        float Radius;
    } all[] = {{{0.32f, 0.66f}, 0.17f}, {{0.71f, 0.74f}, 0.11f}, {{0.62f, 0.33f}, 0.20f}, {{0.24f, 0.24f}, 0.09f}};
    return {128, 128, [=](Vector2 at) {
                float alpha = 0;
                for (const auto& bubble : all) {
                    const Vector2 off = at - bubble.At;
                    const float away = off.Length() / bubble.Radius;
                    const float rim = Smooth(0.55f, 0.93f, away) * Smooth(1.06f, 0.96f, away);
                    const float glint = Smooth(0.34f, 0.1f, Distance(off / bubble.Radius, {-0.32f, 0.42f}));
                    const float soft = 0.10f * Smooth(1, 0.9f, away);
                    alpha = Max(alpha, Max(rim * (0.65f + 0.35f * off.y / bubble.Radius), Max(glint, soft)));
                }
                return Color(0.93f, 0.98f, 1, Clamp01(alpha));
            }};
}

} // namespace

void WriteItemPictures(const std::filesystem::path& content) {
    const std::filesystem::path folder = content / "textures" / "items";
    Stone(1, {0.44f, 0.44f, 0.43f}, 1, 0.6f).Save(folder / "StoneGrey.webp");
    Stone(11, {0.50f, 0.43f, 0.35f}, 0.5f, 0.35f).Save(folder / "StoneBrown.webp");
    Stone(21, {0.30f, 0.31f, 0.32f}, 0.3f, 1).Save(folder / "StoneDark.webp");
    const BrokenRock dark(71, {0.46f, 0.46f, 0.46f}, 4, 7), warm(81, {0.53f, 0.49f, 0.43f}, 5, 6);
    dark.Colors.Save(folder / "SlateDark.webp");
    NormalsOf(dark.Relief()).Save(folder / "SlateDarkNormal.jpg");
    warm.Colors.Save(folder / "SlateWarm.webp");
    NormalsOf(warm.Relief()).Save(folder / "SlateWarmNormal.jpg");
    CoralSkin({0.74f, 0.40f, 0.18f}).Save(folder / "SunCoral.webp");
    Bubbles().Save(folder / "Bubbles.webp");
    GreenFilm().Save(folder / "MossA.webp");
    Crusts().Save(folder / "CalcAlgae.webp");
    Rubber().Save(folder / "OldRubber.webp");
    OnGlass(false).Save(folder / "GlassFilm.webp");
    OnGlass(true).Save(folder / "GlassDots.webp");
}

} // namespace pictures
