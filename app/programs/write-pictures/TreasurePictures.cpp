/*
 * Computes seven pictures of 1024 × 1024 pixels and saves them as PNG files under textures/items.
 * Each function sets up its noise, then hands a Canvas a painter that turns a place in the picture
 * into a colour, with the relief in alpha. Painters measure from the middle with OffMiddle and
 * repeat motifs around the thing with Beside. Bronze and Gold share the relief of Ornament and
 * differ in how they colour it.
 */
#include "Painting.h"

#include <cmath>

// What divers dream of: carved marble, porcelain, bronze and gold. A picture is as large as its thing, whose middle
// lies in the corners; alpha is the height of the relief.
namespace pictures {

using namespace platform;

namespace {

constexpr int Pixels = 1024;

// From the middle: −0.5 to 0.5.
Vector2 OffMiddle(Vector2 at) { return {at.x - std::round(at.x), at.y - std::round(at.y)}; }
// 1 between both heights, with soft edges.
float Band(float height, float low, float high, float soft = 0.003f) {
    return Smooth(low - soft, low + soft, height) * (1 - Smooth(high - soft, high + soft, height));
}
// How far away the nearest of so many on a line is, −0.5 to 0.5 of their distance.
float Beside(float across, int count) {
    // With 5 things, across 0.25 gives 1.25 − 1 = 0.25, a quarter of the distance past the nearest
    // one. Callers that need the picture's own units divide by the count again.
    const float place = across * static_cast<float>(count);
    return place - std::round(place);
}

Canvas Marble(bool fluted) {
    const TiledClouds veins(71, 3, 5), clouds(72, 4, 4), moss(73, 5, 4);
    return {Pixels, Pixels, [=](Vector2 at) {
                const float cloud = clouds(at), vein = Line(veins(at) + 0.04f * cloud, 0.03f);
                // 0 in the middle of a flute and 1 on the ridge between two, so alpha runs from
                // 0.35 to 0.85 before the veins. Near both ends, and on plain marble, it stays at
                // 0.8.
                const float flute =
                    fluted && std::fabs(OffMiddle(at).y) < 0.39f ? std::fabs(2 * Beside(at.x, 44)) : 0.8f;
                Color color = Color(0.86f, 0.84f, 0.79f) * (0.96f + 0.07f * cloud - 0.2f * vein);
                color = Lerp(color, Color(0.46f, 0.53f, 0.36f), 0.3f * Smooth(0.2f, 0.6f, moss(at)));
                return (color * (0.72f + 0.28f * flute)).WithAlpha(Clamp01(0.35f + 0.5f * flute - 0.1f * vein));
            }};
}

// Granite with a light that somebody left on behind four windows.
Canvas Lantern() {
    const TiledClouds clouds(81, 4, 5), moss(82, 5, 4);
    const TiledNoise grit(83, 90);
    return {Pixels, Pixels, [=](Vector2 at) {
                const Vector2 place = OffMiddle(at);
                const float cloud = clouds(at), speck = grit(at);
                Color color = Color(0.52f, 0.53f, 0.52f) * (0.95f + 0.14f * cloud + 0.12f * speck);
                color = Lerp(color, Color(0.33f, 0.42f, 0.2f), 0.7f * Smooth(0.05f, 0.5f, moss(at)));
                const float window = Band(place.y, 0.055f, 0.15f) * Band(place.x, -0.06f, 0.06f);
                // The cross of bars lies in the middle of the window: 0.1025 is halfway between
                // 0.055 and 0.15.
                const float bars = Max(Line(place.x, 0.007f), Line(place.y - 0.1025f, 0.007f));
                const Color glow = Lerp(Color(1, 0.62f, 0.2f), Color(1, 0.93f, 0.62f),
                                        1 - Clamp01(Distance(place, {0, 0.1f}) / 0.08f));
                color = Lerp(color, glow, window * (1 - bars));
                return color.WithAlpha(Clamp01(0.7f + 0.15f * cloud + 0.1f * speck - 0.35f * window * (1 - bars)));
            }};
}

// White, with waves, peonies and bands in cobalt.
Canvas Porcelain() {
    const TiledClouds ink(91, 8, 4);
    return {Pixels, Pixels, [=](Vector2 at) {
                const Vector2 place = OffMiddle(at);
                const float height = place.y;
                // Every motif goes in through Max, so that crossing strokes keep the stronger blue
                // instead of adding up.
                float blue = 0;
                for (const float line : {-0.42f, -0.4f, -0.25f, 0.16f, 0.18f, 0.3f, 0.45f})
                    blue = Max(blue, Line(height - line, 0.005f));
                // Waves, scale above scale.
                for (int row = 0; row < 4; ++row) {
                    // Odd rows shift by 0.025, half of the 1/20 between neighbours, so that each
                    // scale sits over a gap. In the upper half-disc of radius 0.03, fmod draws
                    // arcs at 0.005, 0.015 and 0.025; the last just meets its neighbour's.
                    const Vector2 off(Beside(at.x + 0.025f * static_cast<float>(row % 2), 20) / 20,
                                      height + 0.4f - 0.035f * static_cast<float>(row));
                    const float away = off.Length();
                    if (off.y > 0 && away < 0.03f) blue = Max(blue, Line(std::fmod(away, 0.01f) - 0.005f, 0.003f));
                }
                // Flowers around the belly, leaves between them.
                const Vector2 flower(Beside(at.x, 5) / 5, height + 0.045f);
                const float away = flower.Length(), turn = std::atan2(flower.y, flower.x);
                // Whole factors of turn make the outlines close where atan2 jumps from π to −π.
                // The eight outer petals end between 0.048 and 0.076 from the middle.
                const float petals = 0.062f + 0.014f * std::cos(8 * turn), inner = 0.034f + 0.008f * std::cos(5 * turn);
                if (away < petals) blue = Max(blue, 0.45f + 0.3f * Smooth(0.02f, 0.06f, away));
                blue = Max(blue, Max(Line(away - petals, 0.005f), Line(away - inner, 0.004f)));
                blue = Max(blue, Smooth(0.012f, 0.008f, away));
                // Half of the 0.2 between flowers moves the leaf into the gap; its side at 0.1 −
                // 0.022 = 0.078 just misses the petals at 0.076. Max keeps the root from a
                // negative number beyond the leaf's tips, 0.08 above and below its middle.
                const Vector2 leaf(Beside(at.x + 0.1f, 5) / 5, height + 0.045f);
                const float wide = 0.022f * std::sqrt(Max(1 - leaf.y * leaf.y / 0.0064f, 0.0f));
                if (std::fabs(leaf.x) < wide) blue = Max(blue, std::fabs(leaf.x) < 0.003f ? 0.1f : 0.8f);
                // Pointed leaves at shoulder and neck.
                const float rise = (height - 0.19f) / 0.1f;
                // Each leaf narrows from 0.42 of the distance to nothing at the tip. At rise 0.5
                // it is full up to 0.21 from its axis and gone at 0.29.
                if (rise > 0 && rise < 1)
                    blue = Max(blue, 0.85f * Smooth(0.08f, 0, std::fabs(Beside(at.x, 24)) - 0.42f * (1 - rise)));
                const Color white(0.94f, 0.96f, 0.97f);
                const Color cobalt = Lerp(Color(0.05f, 0.13f, 0.5f), Color(0.18f, 0.32f, 0.72f), 0.5f + ink(at));
                return Lerp(white, cobalt, Clamp01(blue)).WithAlpha(0.9f);
            }};
}

// Red and white, as sailors know it; the lamp on top still shines. From above one sees the middle of the picture.
Canvas Tower() {
    const TiledClouds weather(101, 5, 5), streaks(102, 12, 3);
    return {Pixels, Pixels, [=](Vector2 at) {
                const float height = OffMiddle(at).y, worn = weather(at);
                Color color(0.9f, 0.89f, 0.84f);
                // Later tests paint over earlier ones, and what none of them touches stays white.
                if (std::fabs(height) < 0.145f || (height < -0.29f && height > -0.44f)) color = {0.74f, 0.14f, 0.1f};
                if (height < -0.44f) color = {0.5f, 0.5f, 0.48f};
                if (height > 0.365f || (height > 0.23f && height < 0.262f)) color = {0.2f, 0.24f, 0.27f};
                if (height > 0.27f && height < 0.35f) {
                    const float frame = Line(Beside(at.x, 24), 0.12f);
                    color = Lerp(Color(1, 0.9f, 0.52f), Color(0.2f, 0.24f, 0.27f), frame);
                }
                for (const float window : {-0.22f, 0.19f})
                    if (std::fabs(OffMiddle(at).x) < 0.014f && std::fabs(height - window) < 0.022f)
                        color = {0.1f, 0.13f, 0.17f};
                // Sampling the height at a fifth of the speed stretches the noise into streaks
                // five times as long, which run down the wall.
                const float rust = Smooth(0.2f, 0.5f, worn + 0.3f * streaks({at.x, at.y * 0.2f}));
                color = Lerp(color, Color(0.5f, 0.4f, 0.27f), 0.4f * rust) * (0.95f + 0.08f * worn);
                return color.WithAlpha(Clamp01(0.8f + 0.1f * worn - 0.2f * rust));
            }};
}

// Bands, leaves and knobs in relief, as high as 1.
float Ornament(Vector2 at) {
    const float height = OffMiddle(at).y;
    // 0.5 is the ground; through Max, motifs can only raise it.
    float relief = 0.5f;
    for (const float line : {-0.44f, -0.33f, -0.11f, 0.11f, 0.24f, 0.33f})
        relief = Max(relief, 0.5f + 0.5f * Line(height - line, 0.009f));
    const auto leaves = [&](float low, float high, int count) {
        const float rise = (height - low) / (high - low);
        if (rise <= 0 || rise >= 1) return;
        // Distance inside the leaf's edge, negative outside, where the term below is at most 0.5
        // and changes nothing. At rise 0.6 the half width is 0.46 × 0.8 = 0.368. The return above
        // also keeps the root from a negative number.
        const float edge = 0.46f * std::sqrt(1 - rise * rise) - std::fabs(Beside(at.x, count));
        relief = Max(relief, 0.5f + 0.45f * Smooth(0, 0.12f, edge) - 0.25f * Line(Beside(at.x, count), 0.05f));
    };
    leaves(-0.32f, -0.13f, 16);
    leaves(0.12f, 0.23f, 24);
    const Vector2 knob(Beside(at.x, 20) / 20, height);
    relief = Max(relief, 0.5f + 0.5f * Smooth(0.018f, 0.006f, Distance(knob, {0, 0})));
    return Max(relief, 0.5f + 0.4f * Smooth(0.014f, 0.005f, Distance(knob, {0, -0.385f})));
}

Canvas Bronze() {
    const TiledClouds green(111, 4, 5), tone(112, 6, 4);
    return {Pixels, Pixels, [=](Vector2 at) {
                // Raised parts lose their green: with noise 0, the ground has age 0 and is partly
                // green, while relief 1 gives −0.25, below the −0.1 where green begins.
                const float relief = Ornament(at), age = green(at) - 0.5f * (relief - 0.5f);
                Color color = Lerp(Color(0.3f, 0.19f, 0.09f), Color(0.66f, 0.45f, 0.2f), relief + 0.2f * tone(at));
                color = Lerp(color, Color(0.3f, 0.56f, 0.47f), 0.85f * Smooth(-0.1f, 0.25f, age));
                return (color * (0.95f + 0.12f * tone(at))).WithAlpha(Clamp01(relief + 0.06f * green(at)));
            }};
}

Canvas Gold() {
    const TiledClouds tone(121, 5, 4), worn(122, 7, 5);
    return {Pixels, Pixels, [=](Vector2 at) {
                const float relief = Ornament(at);
                // The ground at 0.5 is 0.4 of the way to bright gold; from relief 0.9 on, the gold
                // is fully bright.
                Color color = Lerp(Color(0.52f, 0.27f, 0.06f), Color(1, 0.79f, 0.3f), Clamp01(1.5f * relief - 0.35f));
                color = Lerp(color, Color(1, 0.93f, 0.62f), 0.6f * Smooth(0.85f, 1, relief));
                color = Lerp(color, Color(0.5f, 0.2f, 0.1f), 0.5f * Smooth(0.38f, 0.55f, worn(at)));
                return (color * (0.97f + 0.12f * tone(at))).WithAlpha(relief);
            }};
}

} // namespace

void WriteTreasurePictures(const std::filesystem::path& content) {
    const std::filesystem::path folder = content / "textures/items";
    Marble(false).Save(folder / "Marble.png");
    Marble(true).Save(folder / "MarbleShaft.png");
    Lantern().Save(folder / "StoneLantern.png");
    Porcelain().Save(folder / "Porcelain.png");
    Tower().Save(folder / "Lighthouse.png");
    Bronze().Save(folder / "Bronze.png");
    Gold().Save(folder / "Gold.png");
}

} // namespace pictures
