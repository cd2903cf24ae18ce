#include "Lathe.h"

#include <cmath>

// What was carved from marble and weathered.
namespace sculpt {
namespace {

Sculpture Fountain() {
    const Lathe body(
        {{0, 0},           {0.235f, 0},      {0.235f, 0},      {0.235f, 0.034f}, {0.235f, 0.034f}, {0.215f, 0.038f},
         {0.222f, 0.052f}, {0.205f, 0.066f}, {0.205f, 0.066f}, {0.120f, 0.098f}, {0.088f, 0.150f}, {0.080f, 0.220f},
         {0.100f, 0.258f}, {0.20f, 0.296f},  {0.345f, 0.352f}, {0.425f, 0.428f}, {0.432f, 0.448f}, {0.432f, 0.448f},
         {0.456f, 0.452f}, {0.460f, 0.468f}, {0.450f, 0.478f}, {0.428f, 0.474f}, {0.405f, 0.445f}, {0.30f, 0.388f},
         {0.12f, 0.352f},  {0.075f, 0.362f}, {0.075f, 0.362f}, {0.070f, 0.390f}, {0.050f, 0.420f}, {0.044f, 0.500f},
         {0.052f, 0.560f}, {0.085f, 0.600f}, {0.165f, 0.640f}, {0.222f, 0.700f}, {0.224f, 0.712f}, {0.224f, 0.712f},
         {0.242f, 0.715f}, {0.245f, 0.728f}, {0.236f, 0.736f}, {0.218f, 0.730f}, {0.19f, 0.698f},  {0.10f, 0.662f},
         {0.050f, 0.664f}, {0.050f, 0.664f}, {0.036f, 0.700f}, {0.030f, 0.770f}, {0.030f, 0.790f}, {0, 0.800f}});
    const Line dolphin({{{0.172f, 0.094f, 0}, 0.034f},
                        {{0.128f, 0.108f, 0}, 0.034f},
                        {{0.098f, 0.150f, 0}, 0.029f},
                        {{0.098f, 0.205f, 0}, 0.022f},
                        {{0.122f, 0.250f, 0}, 0.015f},
                        {{0.135f, 0.290f, 0}, 0.010f}});
    const SimplexNoise worn(171, 6), grain(172, 22);
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const float radius = Vector2(at.x, at.z).Length();
        float stone = body(at);
        // Both bowls are gathered in folds from below, their rims carved.
        const auto folds = [&](int count, float low, float high, float deep, float inside) {
            if (at.y < low || at.y > high || at.y > inside || radius < 0.09f) return;
            const float turn = std::cos(std::atan2(at.z, at.x) * static_cast<float>(count));
            const float share = (at.y - low) / (high - low);
            stone -=
                deep * std::sqrt(Clamp01(turn * 0.5f + 0.5f)) * Smooth(0, 0.25f, share) * (1 - Smooth(0.88f, 1, share));
        };
        const float out = (radius - 0.1f) * (radius - 0.1f);
        folds(20, 0.262f, 0.446f, 0.014f, 0.312f + 1.3f * out);
        folds(14, 0.590f, 0.711f, 0.010f, 0.632f + 5.5f * out);
        // Three dolphins stand on the foot and hold the large bowl with their tails.
        const Vector3 third = Sector(at, 3, Pi / 2 + Pi / 3);
        if (at.y < 0.36f && at.y > 0.04f) {
            const Vector3 off(third.x, third.y, third.z);
            float fish = dolphin(off).Away;
            fish = Join(fish, Egg(off - Vector3(0.172f, 0.094f, 0), {0.044f, 0.034f, 0.034f}), 0.012f);
            fish = Join(fish, Stick(off, {0.20f, 0.088f, 0}, {0.228f, 0.078f, 0}, 0.016f, 0.010f), 0.010f);
            fish = Join(fish, Ball(Vector3(off.x - 0.182f, off.y - 0.108f, std::fabs(off.z) - 0.026f), 0.008f), 0.002f);
            fish = Join(fish,
                        Egg(Turned(Vector3(off.x - 0.135f, off.y - 0.108f, std::fabs(off.z) - 0.045f), 0, 35, 20),
                            {0.030f, 0.008f, 0.018f}),
                        0.006f);
            const Vector3 tail(off.x - 0.135f, off.y - 0.292f, std::fabs(off.z));
            fish =
                Join(fish, Egg(Turned(tail - Vector3(0.014f, 0.004f, 0.026f), 0, -30, -20), {0.030f, 0.010f, 0.028f}),
                     0.008f);
            if (fine) fish += 0.0018f * std::sin(off.y * 300 + 0.5f * std::cos(off.z * 260));
            stone = Join(stone, fish, 0.008f);
        }
        // Masks spit into the lower bowl; a pine cone on leaves ends it.
        const Vector3 mask = Sector(at, 4, Pi / 4) - Vector3(0.050f, 0.475f, 0);
        if (mask.Length() < 0.1f) {
            float lion = Egg(mask, {0.022f, 0.030f, 0.028f});
            lion = Join(lion, Ball(mask - Vector3(0.020f, -0.006f, 0), 0.012f), 0.006f);
            lion = Join(lion, Ball({mask.x - 0.004f, mask.y - 0.026f, std::fabs(mask.z) - 0.020f}, 0.0095f), 0.004f);
            lion = Cut(lion, Ball(mask - Vector3(0.033f, -0.010f, 0), 0.0075f), 0.002f);
            stone = Join(stone, lion, 0.006f);
        }
        stone = Join(stone, Petals(at, 8, 0.040f, 0.800f, {0.012f, 0.034f, 0.024f}, 42), 0.005f);
        const Vector3 cone = at - AxisY * 0.890f;
        if (cone.Length() < 0.2f) {
            const float share = Clamp01((cone.y + 0.09f) / 0.2f);
            float pine = Egg(cone, {0.062f - 0.014f * share, 0.108f, 0.062f - 0.014f * share});
            const float turn = std::atan2(cone.z, cone.x) / (2 * Pi), row = cone.y / 0.021f;
            const float a = turn * 9 + row * 0.5f, b = turn * 9 - row * 0.5f;
            pine -= 0.0085f * (1 - 1.6f * Max(std::fabs(a - std::round(a)), std::fabs(b - std::round(b))));
            stone = Join(stone, pine, 0.005f);
        }
        // Both rims lost a piece.
        stone =
            Cut(stone, Egg(at - Vector3(0.30f, 0.490f, -0.345f), {0.075f, 0.045f, 0.055f}) + 0.02f * worn.At(at * 2.4f),
                0.004f);
        stone =
            Cut(stone, Egg(at - Vector3(-0.20f, 0.745f, -0.13f), {0.040f, 0.030f, 0.035f}) + 0.012f * worn.At(at * 3),
                0.004f);
        stone += 0.0018f * worn.At(at * 1.5f);
        if (fine) {
            if (at.y > 0.445f && at.y < 0.480f && radius > 0.44f)
                stone -= 0.0035f * Smooth(-0.2f, 0.4f, std::cos(std::atan2(at.z, at.x) * 70));
            if (at.y > 0.708f && radius > 0.232f)
                stone -= 0.003f * Smooth(-0.2f, 0.4f, std::cos(std::atan2(at.z, at.x) * 44));
            if (at.y < 0.036f && radius > 0.22f) {
                const float wide = Aside(at, 18, 0.235f),
                            wave = std::fabs(at.y - 0.018f - 0.007f * std::sin(wide * 155));
                stone += 0.003f * (1 - Smooth(0.002f, 0.004f, wave));
            }
            const float crack = std::fabs(at.x + 0.16f + 0.05f * worn.At(at * 1.7f));
            if (at.z < 0 && at.y > 0.25f && at.y < 0.5f) stone += 0.010f * (1 - Smooth(0.001f, 0.0045f, crack));
            stone += 0.0010f * grain.At(at);
        }
        Add(clay, stone, Stuff::Stone);
        clay.Away = Max(clay.Away, -at.y);
        return clay;
    };
    return {.Name = "MarbleFountain",
            .Around = Box::FromMinMax({-0.48f, -0.01f, -0.48f}, {0.48f, 1.01f, 0.48f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.26f, -0.1f, -0.26f}, {0.26f, 0.3f, 0.26f}),
                       Box::FromMinMax({-0.5f, 0.25f, -0.5f}, {0.5f, 0.5f, 0.5f}),
                       Box::FromMinMax({-0.3f, 0.45f, -0.3f}, {0.3f, 0.76f, 0.3f}),
                       Box::FromMinMax({-0.1f, 0.7f, -0.1f}, {0.1f, 1.1f, 0.1f})},
            .Triangles = 6000,
            .Moss = 0.5f,
            .Fineness = 200,
            .Paint = [=](const Spot& spot, Color) { // green stands where water stood
                const float radius = Vector2(spot.At.x, spot.At.z).Length();
                const bool within =
                    spot.Normal.y > 0.35f && ((spot.At.y < 0.465f && spot.At.y > 0.33f && radius < 0.425f) ||
                                              (spot.At.y < 0.725f && spot.At.y > 0.64f && radius < 0.215f));
                const Color color = Marble(spot, within ? 0.6f : 0.42f);
                return within ? Lerp(color, Color(0.27f, 0.33f, 0.22f), 0.45f).WithAlpha(color.a) : color;
            }};
}

} // namespace

std::vector<Sculpture> MarbleTreasures() { return {Fountain()}; }

} // namespace sculpt
