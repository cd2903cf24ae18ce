#include "Painting.h"
#include "platform/maths/Random.h"

#include <algorithm>
#include <cmath>

namespace pictures {

using namespace platform;

namespace {

// Four flakes of fish food with different colours and outlines.
Color FlakeAt(Vector2 at) {
    static constexpr Color inks[] = {
        {0.66f, 0.30f, 0.16f, 1}, {0.70f, 0.52f, 0.24f, 1}, {0.36f, 0.42f, 0.20f, 1}, {0.60f, 0.22f, 0.18f, 1}};
    static const TiledNoise outline(3, 9), wrinkles(4, 34), spots(5, 60);
    const int quarter = (at.x > 0.5f ? 1 : 0) + (at.y > 0.5f ? 2 : 0);
    const Vector2 p = Vector2(std::fmod(at.x, 0.5f), std::fmod(at.y, 0.5f)) * 4 - Vector2(1, 1);
    const float turn = static_cast<float>(quarter) * 1.3f, c = std::cos(turn), s = std::sin(turn);
    const Vector2 q(c * p.x + s * p.y, (c * p.y - s * p.x) * (1.15f + 0.1f * static_cast<float>(quarter)));
    const float away = q.Length() + 0.34f * outline(at) + 0.1f * wrinkles(at);
    const float shade = 1 + 0.22f * wrinkles(at) + 0.16f * spots(at) - 0.25f * Smooth(0.45f, 0.7f, away);
    const Color ink = inks[quarter] * shade;
    return ink.WithAlpha(1 - Smooth(0.60f, 0.68f, away));
}

// Dirt on the lens: pale rings and smears, which become visible where light falls on it.
Color DirtAt(Vector2 at) {
    static const TiledClouds smear(7, 4, 4);
    static const std::vector<Vector3> drops = [] {
        Random chance(9);
        std::vector<Vector3> made;
        for (int i = 0; i < 70; ++i) {
            const float x = chance.Value(), y = chance.Value(), size = chance.Value();
            made.emplace_back(x, y, 0.008f + 0.05f * size * size * size);
        }
        return made;
    }();
    float light = 0.25f * Smooth(0.1f, 0.7f, smear(at));
    for (const Vector3& drop : drops) {
        const float away = (at - drop.XY()).Length() / drop.z;
        light += (0.12f + 0.25f * Smooth(0.6f, 0.95f, away)) * (1 - Smooth(0.92f, 1.05f, away));
    }
    light = Clamp01(light);
    return {light, light, light, 1};
}

// Sunlight on the wall behind a tank: a soft patch with the shadow of a palm, whose eight leaves begin at its lower
// left.
Color SunlightAt(Vector2 at) {
    static constexpr float Width = 91.2f, Height = 86.4f; // as in RoomSky.shader
    const Vector2 from((at.x - 0.5f) * Width, (at.y - 0.5f) * Height);
    const float patch = Smooth(1.2f, 0.75f, std::fabs(from.x) / 38) * Smooth(1.2f, 0.75f, std::fabs(from.y) / 36);
    float palm = 0;
    for (int i = 0; i < 8; ++i) {
        const float turn = -0.35f + 0.3f * static_cast<float>(i), bow = 12 * (static_cast<float>(i) - 3.5f);
        const float x = from.x + 46, y = from.y + 36, c = std::cos(turn), s = std::sin(turn);
        const float along = (x * c + y * s) / 78, aside = std::fabs(y * c - x * s + bow * along * along);
        const float wide = 6.5f * std::sqrt(std::max(along * (1 - along), 0.0f)) * (1.3f - along);
        palm =
            std::max(palm, Smooth(wide + 2.2f, wide - 2.2f, aside) * Smooth(0, 0.1f, along) * Smooth(1, 0.9f, along));
    }
    const float light = patch * (1 - 0.8f * palm);
    return {light, light, light, 1};
}

// The slope of six waves, which run to the right. Their crests are bent, and their height varies.
Color WavesAt(Vector2 at) {
    const float bent = 1.3f * std::sin(6 * Pi * at.y), phase = 12 * Pi * at.x + bent;
    const float height = 0.6f + 0.4f * std::sin(2 * Pi * (at.x + at.y) + bent);
    const float slope = 0.5f + 0.5f * height * std::cos(phase + 0.45f * std::sin(phase));
    return {slope, slope, slope, 1};
}

} // namespace

void WriteScenePictures(const std::filesystem::path& content) {
    const std::filesystem::path folder = content / "textures/scene";
    Canvas(256, 256, FlakeAt).Save(folder / "Flakes.png");
    Canvas(512, 288, DirtAt).Save(folder / "LensDirt.png");
    const auto soft = [](Vector2 at, float inner) {
        return 1 - Smooth(inner, 0.5f, (at - Vector2(0.5f, 0.5f)).Length());
    };
    Canvas(64, 64, [&](Vector2 at) { return Color(1, 1, 1, soft(at, 0.12f)); }).Save(folder / "Speck.png");
    Canvas(192, 192, SunlightAt).Save(folder / "Sunlight.png");
    Canvas(128, 128, WavesAt).Save(folder / "Waves.png");
    const TiledNoise streaks(21, 12, 55), fibres(22, 40, 175); // of a wooden table
    Canvas(128, 512, [&](Vector2 at) {
        const float grain = 0.5f + 0.4f * streaks(at) + 0.27f * fibres(at);
        return Color(grain, grain, grain, 1);
    }).Save(folder / "Grain.png");
    const TiledClouds cloud(11, 3, 4);
    Canvas(128, 128, [&](Vector2 at) {
        return Color(1, 1, 1, Clamp01(soft(at, 0.05f) * (0.75f + 0.8f * cloud(at))));
    }).Save(folder / "DirtCloud.png");
}

} // namespace pictures
