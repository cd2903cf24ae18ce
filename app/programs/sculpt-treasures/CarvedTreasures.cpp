#include "Sculpture.h"

#include <cmath>

namespace sculpt {
namespace {

Sculpture Clam() {
    const SimplexNoise soft(61, 6), crust(62, 15);
    // Distance from the surface of one of the clam's valves; negative on its inner, pearly side. Sets `rim` to the
    // height above the valve's edge.
    const auto valve = [](Vector3 at, float& rim) {
        const Vector2 off(at.x, 0.36f - at.z);
        const float turn = std::atan2(off.x, Max(off.y, 0.001f)), out = off.Length();
        const float rib = std::cos(turn * 13) * Smooth(0.05f, 0.7f, out);
        rim = at.y - 0.055f * rib - 0.02f;
        return Egg(at, {0.50f, 0.235f, 0.385f}) - 0.022f * rib;
    };
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 own = Turned(at - Vector3(0, 0.235f, 0.02f), -7, 8, 4);
        for (const bool upper : {false, true}) {
            Vector3 place = own;
            if (upper) {
                place = Turned(own - Vector3(0, 0.03f, 0.36f), 52, 0, 0) + Vector3(0, 0, 0.36f);
                place.y = -place.y;
            }
            float rim = 0;
            const float skin = valve(place, rim);
            float layers = 0;
            if (fine && skin > 0) {
                const float out = Vector2(place.x, 0.36f - place.z).Length();
                layers = 0.010f * std::fabs(std::sin(out * 34 + 2 * soft.At(place))) + 0.004f * crust.At(place);
            }
            Add(clay, Max(std::fabs(skin) - 0.021f - layers, rim) * 0.85f, skin < 0 ? Stuff::Pearl : Stuff::Shell);
        }
        // The clam's soft body (mantle) has folds at its edge and carries a pearl.
        const float turn = std::atan2(own.x, -own.z), away = Vector2(own.x / 0.45f, own.z / 0.345f).Length();
        const float fold = 0.022f * std::sin(turn * 13) + 0.012f * soft.At(own * 2);
        float flesh = Egg(own - Vector3(0, -0.06f + fold * Smooth(0.5f, 1, away), 0), {0.455f, 0.135f, 0.345f});
        flesh = Cut(flesh, Egg(own - Vector3(0, 0.15f, -0.03f), {0.27f, 0.16f, 0.2f}), 0.05f);
        if (fine) flesh += 0.004f * crust.At(own * 1.4f);
        Add(clay, flesh * 0.85f, Stuff::Mantle);
        Add(clay, Ball(own - Vector3(0.01f, 0.105f, -0.07f), 0.118f), Stuff::Pearl);
        for (const Vector3 one : {Vector3(0.30f, -0.06f, -0.27f), Vector3(0.35f, -0.03f, -0.21f),
                                  Vector3(0.25f, -0.11f, -0.27f), Vector3(-0.38f, -0.05f, -0.17f)}) {
            const Vector3 off = LookRotation(one, AxisY).Inverse() * (own - one), cone(off.x, off.z, off.y);
            Add(clay, Cut(Drum(cone, 0.034f, 0.017f, 0.026f, 0.004f), Ball(cone - AxisY * 0.03f, 0.014f)), Stuff::Shell,
                0.008f);
        }
        Add(clay, Rubble(at - Vector3(0, -0.01f, 0.04f), {0.38f, 0.12f, 0.28f}, 63), Stuff::Stone, 0.01f);
        return clay;
    };
    return {.Name = "PearlClam",
            .Around = Box::FromMinMax({-0.6f, -0.01f, -0.5f}, {0.6f, 0.98f, 0.62f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.6f, -0.1f, -0.6f}, {0.6f, 0.28f, 0.7f}),
                       Box::FromMinMax({-0.6f, 0.28f, 0.05f}, {0.6f, 1, 0.7f})},
            .Triangles = 6000,
            .Moss = 0.4f,
            .Fineness = 180};
}

Sculpture Head() {
    const SimplexNoise worn(71, 4), grain(72, 13);
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 own = Turned(at - Vector3(0, 0.45f, 0.02f), 7, 12, 7), side = Mirrored(own);
        float head = Face((own - Vector3(0, -0.015f, 0.01f)) / 0.92f, 0.035f) * 0.92f;
        // Long ears with rings.
        head = Join(head, Egg(side - Vector3(0.372f, 0.02f, 0.03f), {0.032f, 0.105f, 0.062f}), 0.02f);
        head = Join(head, Stick(side, {0.372f, -0.06f, 0.02f}, {0.357f, -0.2f, 0.01f}, 0.024f, 0.03f), 0.02f);
        head = Join(head, Ball(side - Vector3(0.36f, -0.245f, 0.005f), 0.046f), 0.01f);
        // Headband, beads and a crown of three tiers.
        const Vector3 round(own.x, own.y, (own.z - 0.045f) * 0.96f);
        head = Join(head, Drum(round - Vector3(0, 0.285f, 0), 0.362f, 0.366f, 0.038f, 0.012f), 0.006f);
        head = Join(head, Ball(Sector(round, 26) - Vector3(0.366f, 0.285f, 0), 0.024f), 0.006f);
        float low = 0.325f, wide = 0.335f;
        for (int tier = 0; tier < 3; ++tier) {
            const float high = 0.082f - 0.010f * static_cast<float>(tier);
            head =
                Join(head, Drum(round - Vector3(0, low + high / 2, 0), wide, wide * 0.90f, high / 2 + 0.008f, 0.012f),
                     0.008f);
            const int petals = 20 - 4 * tier;
            const Vector3 petal =
                Sector(round, petals, 0.17f * static_cast<float>(tier)) - Vector3(wide * 0.97f, low + high * 0.42f, 0);
            head = Join(head, Egg(petal, {0.022f, high * 0.52f, wide * 2.6f / static_cast<float>(petals)}), 0.006f);
            low += high, wide *= 0.72f;
        }
        head = Join(head, Egg(round - Vector3(0, low + 0.025f, 0), {0.075f, 0.075f, 0.075f}), 0.01f);
        // A piece of the crown is broken off, and the rest is worn.
        head = Cut(head, Beyond(own, {0.22f, 0.38f, 0}, {0.85f, 0.5f, 0.25f}, worn), 0.01f);
        head += 0.010f * worn.At(own) + 0.004f * grain.At(own);
        if (fine) {
            head += 0.003f * grain.At(own * 2.4f);
            // Joints between the stone blocks.
            const float row = (own.y + 0.5f) / 0.165f, shift = std::floor(row) * 0.37f;
            const float seam = Min(std::fabs(Aside(row)) * 0.165f,
                                   std::fabs((own.x + shift) / 0.26f - std::round((own.x + shift) / 0.26f)) * 0.26f);
            head += 0.005f * (1 - Smooth(0.001f, 0.005f, seam + 0.003f * grain.At(own)));
            const float crack = std::fabs(own.x - 0.25f + 0.22f * own.y + 0.07f * worn.At(own * 2));
            if (own.y > -0.12f) head += 0.014f * (1 - Smooth(0.002f, 0.009f, crack));
        }
        Add(clay, head, Stuff::Stone);
        Add(clay, Rubble(at - Vector3(0.02f, 0.0f, 0.04f), {0.44f, 0.15f, 0.36f}, 73), Stuff::Stone, 0.03f);
        // A block that has broken off lies beside the head.
        const Vector3 block = Turned(at - Vector3(0.36f, 0.07f, -0.24f), 12, 30, 20);
        Add(clay, Block(block, {0.085f, 0.06f, 0.07f}, 0.02f) + 0.012f * worn.At(at * 2), Stuff::Stone, 0.01f);
        return clay;
    };
    return {.Name = "StoneHead",
            .Around = Box::FromMinMax({-0.54f, -0.01f, -0.46f}, {0.54f, 1.12f, 0.56f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.6f, -0.1f, -0.6f}, {0.6f, 0.2f, 0.6f}),
                       Box::FromMinMax({-0.6f, 0.15f, -0.6f}, {0.6f, 0.68f, 0.6f}),
                       Box::FromMinMax({-0.6f, 0.66f, -0.6f}, {0.6f, 1.2f, 0.6f})},
            .Triangles = 6000,
            .Moss = 1.0f,
            .Fineness = 180};
}

Sculpture Gate() {
    const SimplexNoise worn(81, 5), grain(82, 16);
    const auto root = [](std::vector<Line::Point> points) { return Line(std::move(points), 5); };
    const std::vector<Line> roots{
        root({{{0.10f, 0.93f, 0.02f}, 0.035f},
              {{0.20f, 0.86f, -0.06f}, 0.034f},
              {{0.31f, 0.75f, -0.13f}, 0.030f},
              {{0.37f, 0.62f, -0.14f}, 0.027f},
              {{0.34f, 0.45f, -0.12f}, 0.025f},
              {{0.38f, 0.28f, -0.13f}, 0.023f},
              {{0.41f, 0.12f, -0.16f}, 0.022f},
              {{0.47f, 0.03f, -0.20f}, 0.016f}}),
        root({{{0.20f, 0.86f, -0.06f}, 0.028f},
              {{0.22f, 0.74f, -0.14f}, 0.024f},
              {{0.27f, 0.60f, -0.15f}, 0.021f},
              {{0.22f, 0.45f, -0.12f}, 0.019f},
              {{0.25f, 0.28f, -0.12f}, 0.017f},
              {{0.21f, 0.13f, -0.15f}, 0.015f},
              {{0.24f, 0.03f, -0.22f}, 0.011f}}),
        root({{{0.34f, 0.45f, -0.12f}, 0.018f},
              {{0.28f, 0.36f, -0.125f}, 0.015f},
              {{0.31f, 0.22f, -0.125f}, 0.014f},
              {{0.30f, 0.08f, -0.17f}, 0.011f}}),
        root({{{0.10f, 0.93f, 0.02f}, 0.030f},
              {{-0.02f, 0.87f, -0.08f}, 0.023f},
              {{-0.10f, 0.76f, -0.14f}, 0.018f},
              {{-0.17f, 0.67f, -0.14f}, 0.013f},
              {{-0.16f, 0.55f, -0.14f}, 0.008f}}),
        root({{{0.10f, 0.93f, 0.02f}, 0.034f},
              {{0.22f, 0.87f, 0.10f}, 0.030f},
              {{0.36f, 0.68f, 0.14f}, 0.026f},
              {{0.36f, 0.4f, 0.13f}, 0.022f},
              {{0.42f, 0.1f, 0.17f}, 0.018f}}),
    };
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 side = Mirrored(at), deep(side.x, at.y, std::fabs(at.z));
        float stone = Block(at - Vector3(0, 0.025f, 0), {0.48f, 0.045f, 0.235f}, 0.012f);
        stone = Min(stone, Block(at - Vector3(0, 0.085f, 0.01f), {0.42f, 0.03f, 0.185f}, 0.01f));
        const Vector3 pillar = side - Vector3(0.285f, 0.34f, 0);
        stone = Min(stone, Block(pillar, {0.068f, 0.25f, 0.088f}, 0.01f));
        for (const float rise : {-0.20f, -0.165f, 0.17f, 0.205f})
            stone = Min(stone, Block(pillar - Vector3(0, rise, 0),
                                     {std::fabs(rise) > 0.19f ? 0.092f : 0.080f, 0.017f,
                                      std::fabs(rise) > 0.19f ? 0.112f : 0.100f},
                                     0.007f));
        // The lintel, and roof tiers with corners that bend upwards.
        const float lift = 1.1f * side.x * side.x * side.x;
        stone = Min(stone, Block(at - Vector3(0, 0.605f, 0), {0.395f, 0.046f, 0.118f}, 0.01f));
        float low = 0.665f, wide = 0.455f, thick = 0.160f;
        for (int tier = 0; tier < 4; ++tier) {
            const float bend = lift * (0.55f + 0.3f * static_cast<float>(tier));
            stone = Min(stone, Block(at - Vector3(0, low + bend, 0), {wide, 0.019f, thick}, 0.008f) * 0.8f);
            stone = Min(stone, Block(at - Vector3(0, low + 0.042f, 0), {wide * 0.74f, 0.036f, thick * 0.76f}, 0.008f));
            const Vector3 horn = deep - Vector3(wide - 0.014f, low + bend + 0.026f, thick - 0.016f);
            stone = Join(stone, Egg(horn, {0.016f, 0.036f, 0.016f}), 0.01f);
            low += 0.078f, wide *= 0.74f, thick *= 0.80f;
        }
        stone = Join(stone, Egg(at - Vector3(0, low + 0.012f, 0), {0.06f, 0.065f, 0.05f}), 0.01f);
        // A disc with a lotus above the passage, and small shrines beside the steps.
        const Vector3 disc(at.x, at.z + 0.125f, at.y - 0.62f), petal = Sector(disc, 10);
        float gold = Drum(disc, 0.080f, 0.072f, 0.016f, 0.006f);
        gold = Join(gold, Egg(petal - Vector3(0.045f, -0.012f, 0), {0.030f, 0.014f, 0.014f}), 0.004f);
        gold = Join(gold, Ball(disc + AxisY * 0.014f, 0.019f), 0.004f);
        const Vector3 shrine = side - Vector3(0.415f, 0.07f, -0.185f);
        float small = Drum(shrine - AxisY * 0.03f, 0.048f, 0.042f, 0.03f, 0.008f);
        small = Join(small, Egg(shrine - AxisY * 0.085f, {0.043f, 0.045f, 0.043f}), 0.006f);
        small = Join(small, Drum(shrine - AxisY * 0.15f, 0.020f, 0.006f, 0.04f, 0.004f), 0.008f);
        stone = Min(stone, small);
        // The upper left corner is broken off.
        stone = Cut(stone, Beyond(at, {-0.31f, 0.76f, 0}, {-0.75f, 0.6f, -0.1f}, worn), 0.008f);
        stone += 0.005f * worn.At(at * 1.5f);
        if (fine) {
            stone += 0.0025f * grain.At(at * 1.6f);
            // Carved scrolls on pillars and lintel, and joints between stone blocks.
            const bool onPillar = at.y > 0.19f && at.y < 0.50f && std::fabs(pillar.x) < 0.05f;
            const bool onLintel = at.y > 0.575f && at.y < 0.64f && side.x > 0.09f && side.x < 0.38f;
            if (std::fabs(at.z) > 0.08f && (onPillar || onLintel)) {
                const Vector2 flat = onPillar ? Vector2(pillar.x, at.y) : Vector2(at.y - 0.6075f, side.x);
                const float cell = std::round(flat.y / 0.076f),
                            flip = std::fmod(std::fabs(cell), 2.f) > 0.5f ? -1.f : 1.f;
                const Vector2 off(flat.x * flip + 0.006f, flat.y - cell * 0.076f);
                const float winds = off.Length() * 2 * Pi / 0.017f - std::atan2(off.y, off.x) * flip;
                stone -= 0.0045f * Smooth(-0.2f, 0.5f, std::sin(winds)) * (1 - Smooth(0.032f, 0.037f, off.Length()));
                stone -= 0.004f * Smooth(0.042f, 0.046f, std::fabs(flat.x));
            } else if (at.y < 0.55f) {
                const float row = at.y / 0.062f, seam = std::fabs(Aside(row)) * 0.062f;
                stone += 0.004f * (1 - Smooth(0.001f, 0.005f, seam));
            }
        }
        Add(clay, stone, Stuff::Stone);
        Add(clay, gold, Stuff::Gold);
        float wood = 1e3f;
        for (const Line& one : roots) wood = Join(wood, one(at).Away, 0.015f);
        if (fine) wood += 0.004f * grain.At({at.x * 2, at.y * 0.5f, at.z * 2});
        Add(clay, wood, Stuff::Wood, 0.006f);
        const Vector3 fallen = Turned(at - Vector3(-0.30f, 0.07f, -0.30f), 20, 35, 12);
        Add(clay, Block(fallen, {0.085f, 0.038f, 0.05f}, 0.01f) + 0.006f * worn.At(at * 3), Stuff::Stone);
        Add(clay, Rubble(at - Vector3(0, -0.02f, -0.02f), {0.50f, 0.07f, 0.33f}, 83), Stuff::Stone, 0.01f);
        return clay;
    };
    return {.Name = "TempleGate",
            .Around = Box::FromMinMax({-0.58f, -0.01f, -0.42f}, {0.58f, 1.08f, 0.38f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.6f, -0.1f, -0.6f}, {0.6f, 0.13f, 0.6f}),
                       Box::FromMinMax({-0.6f, 0.1f, -0.6f}, {-0.17f, 0.6f, 0.6f}),
                       Box::FromMinMax({0.17f, 0.1f, -0.6f}, {0.6f, 0.6f, 0.6f}),
                       Box::FromMinMax({-0.6f, 0.54f, -0.6f}, {0.6f, 1.2f, 0.6f})},
            .Triangles = 6000,
            .Moss = 0.8f,
            .Fineness = 190,
            .Paint = [](const Spot& spot, Color usual) { // living roots are paler
                if (spot.Of != Stuff::Wood) return usual;
                return Lerp(usual, Color(0.42f, 0.38f, 0.31f), 0.45f).WithAlpha(usual.a);
            }};
}

// Returns the distance from `at` to one of the dragon's legs, whose claws point along `reach`.
float Leg(Vector3 at, Vector3 shoulder, Vector3 elbow, Vector3 wrist, Vector3 reach) {
    if ((at - elbow).Length() > 0.45f) return (at - elbow).Length() - 0.3f;
    float leg = Join(Stick(at, shoulder, elbow, 0.050f, 0.031f), Stick(at, elbow, wrist, 0.033f, 0.022f), 0.02f);
    const Vector3 across = Cross(reach, AxisY).Normalized();
    for (int claw = 0; claw < 4; ++claw) {
        const Vector3 way = (reach + across * (0.8f * (static_cast<float>(claw) - 1.5f))).Normalized();
        const Vector3 joint = wrist + way * 0.045f + AxisY * 0.012f;
        leg = Join(leg, Stick(at, wrist, joint, 0.017f, 0.014f), 0.008f);
        leg = Join(leg, Stick(at, joint, joint + way * 0.035f - AxisY * 0.03f, 0.013f, 0.003f), 0.005f);
    }
    // Flame-shaped tufts at the elbow.
    for (const float up : {-0.02f, 0.02f})
        leg = Join(leg, Stick(at, elbow, elbow + (elbow - wrist).Normalized() * 0.09f + AxisY * up, 0.022f, 0.003f),
                   0.01f);
    return leg;
}

Sculpture Dragon() {
    const SimplexNoise rough(91, 5);
    const Line body({{{0.47f, 0.15f, -0.12f}, 0.007f},
                     {{0.42f, 0.07f, 0.07f}, 0.022f},
                     {{0.25f, 0.07f, 0.27f}, 0.040f},
                     {{-0.02f, 0.10f, 0.34f}, 0.055f},
                     {{-0.27f, 0.14f, 0.21f}, 0.066f},
                     {{-0.35f, 0.20f, -0.04f}, 0.074f},
                     {{-0.21f, 0.25f, -0.25f}, 0.078f},
                     {{0.05f, 0.30f, -0.30f}, 0.080f},
                     {{0.27f, 0.37f, -0.16f}, 0.080f},
                     {{0.30f, 0.46f, 0.08f}, 0.076f},
                     {{0.12f, 0.55f, 0.23f}, 0.070f},
                     {{-0.11f, 0.63f, 0.18f}, 0.064f},
                     {{-0.23f, 0.73f, 0.02f}, 0.058f},
                     {{-0.17f, 0.85f, -0.10f}, 0.052f},
                     {{-0.05f, 0.915f, -0.20f}, 0.046f}});
    const Line horn({{{0.030f, 0.05f, 0.03f}, 0.015f},
                     {{0.055f, 0.10f, 0.09f}, 0.012f},
                     {{0.085f, 0.115f, 0.16f}, 0.009f},
                     {{0.095f, 0.16f, 0.215f}, 0.004f}});
    const Line whisker({{{0.034f, 0.0f, -0.135f}, 0.009f},
                        {{0.095f, -0.03f, -0.16f}, 0.008f},
                        {{0.14f, 0.015f, -0.12f}, 0.007f},
                        {{0.17f, 0.075f, -0.10f}, 0.006f},
                        {{0.21f, 0.075f, -0.06f}, 0.005f}});
    const Vector3 pearl(0.175f, 0.735f, -0.235f);
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        float rock = Join(Rubble(at - Vector3(0.02f, 0.22f, 0.02f), {0.21f, 0.40f, 0.19f}, 92),
                          Rubble(at - Vector3(0, -0.01f, 0.02f), {0.46f, 0.10f, 0.42f}, 93), 0.06f);
        if (fine) rock += 0.004f * rough.At(at * 4);
        Add(clay, rock, Stuff::Stone);
        const Line::Place place = body(at);
        float skin = place.Away;
        if (place.Thick > 0) {
            const Vector3 middle = at - place.Off, way = place.Way.Normalized();
            const Vector3 wish = AxisY + Vector3(middle.x, 0, middle.z).Normalized() * 0.7f;
            const Vector3 back = (wish - way * Dot(wish, way)).Normalized(), side = Cross(back, way);
            const float up = Dot(place.Off, back), out = Dot(place.Off, side), row = place.Along * 108;
            if (fine && skin < 0.02f) {
                const float turn = std::atan2(out, up);
                if (std::fabs(turn) < 2.1f) {
                    float scale = 0;
                    for (int k = 0; k < 2; ++k) {
                        const float line = std::floor(row) + static_cast<float>(k),
                                    column = turn * 2.6f + 0.5f * std::fmod(line, 2.0f);
                        const Vector2 off(Aside(column) / 0.62f, (row - line + 0.35f) / 1.0f);
                        scale = Max(scale, 1 - off.SqrLength());
                    }
                    skin -= 0.0095f * std::sqrt(Max(scale, 0.f)) * Min(place.Thick / 0.06f, 1.f);
                } else {
                    skin -= 0.005f * std::fabs(std::sin(row * Pi / 2));
                }
            }
            // The jagged crest along the dragon's back.
            const float tooth = std::fabs(std::fmod(place.Along * 38, 1.0f) - 0.35f) / 0.65f;
            const float high = place.Thick + (0.050f - 0.036f * tooth) * Min(place.Thick / 0.05f, 1.f);
            skin = Join(skin, Max(std::fabs(out) - 0.011f, Max(up - high, -up)) * 0.7f, 0.012f);
        }
        Add(clay, skin, Stuff::Jade);
        Add(clay, Leg(at, {-0.21f, 0.74f, 0.0f}, {-0.30f, 0.63f, -0.13f}, {-0.23f, 0.55f, -0.24f}, {0.1f, -0.3f, -1}),
            Stuff::Jade, 0.02f);
        Add(clay,
            Leg(at, {-0.15f, 0.76f, -0.02f}, {0.06f, 0.70f, -0.08f}, {0.125f, 0.665f, -0.17f}, {0.45f, 0.35f, -0.5f}),
            Stuff::Jade, 0.02f);
        Add(clay, Leg(at, {0.28f, 0.38f, -0.13f}, {0.42f, 0.30f, -0.20f}, {0.38f, 0.17f, -0.28f}, {0.2f, -0.5f, -1}),
            Stuff::Jade, 0.02f);
        Add(clay, Leg(at, {-0.30f, 0.22f, -0.12f}, {-0.42f, 0.22f, -0.25f}, {-0.36f, 0.10f, -0.36f}, {0.1f, -0.4f, -1}),
            Stuff::Jade, 0.02f);
        // The fan-shaped end of the dragon's tail.
        for (const float turn : {-0.7f, 0.0f, 0.7f})
            Add(clay,
                Stick(at, {0.46f, 0.13f, -0.09f},
                      Vector3(0.48f + 0.07f * std::sin(turn), 0.25f - 0.03f * std::fabs(turn), -0.17f - 0.09f * turn),
                      0.026f, 0.003f),
                Stuff::Jade, 0.015f);
        Add(clay, Ball(at - pearl, 0.062f), Stuff::Pearl);
        const Vector3 head = Turned(at - Vector3(-0.015f, 0.945f, -0.245f), 10, -14, 0) / 1.3f, pair = Mirrored(head);
        if (head.Length() > 0.36f) {
            clay.Away = Min(clay.Away, head.Length() * 1.3f - 0.36f);
        } else {
            float face = Join(Egg(head - Vector3(0, 0, 0.015f), {0.060f, 0.054f, 0.075f}),
                              Egg(head - Vector3(0, -0.002f, -0.075f), {0.042f, 0.030f, 0.072f}), 0.025f);
            face = Join(face, Ball(pair - Vector3(0.020f, 0.018f, -0.132f), 0.019f), 0.012f);
            face = Cut(face, Ball(pair - Vector3(0.023f, 0.018f, -0.152f), 0.008f), 0.006f);
            face = Join(face, Stick(pair, {0.022f, 0.046f, -0.055f}, {0.070f, 0.062f, 0.015f}, 0.014f, 0.010f), 0.01f);
            face = Join(face, Stick(head, {0, -0.040f, 0.02f}, {0, -0.082f, -0.095f}, 0.036f, 0.019f), 0.014f);
            face = Join(face, whisker(pair).Away, 0.005f);
            for (const Vector3 tuft :
                 {Vector3(0.135f, 0.055f, 0.10f), Vector3(0.145f, -0.005f, 0.11f), Vector3(0.125f, -0.065f, 0.10f),
                  Vector3(0.075f, -0.105f, 0.07f), Vector3(0.03f, 0.075f, 0.17f)})
                face = Join(face, Stick(pair, tuft * 0.36f, tuft, 0.028f, 0.004f), 0.007f);
            face = Join(face, Stick(head, {0, -0.085f, -0.08f}, {0, -0.145f, -0.07f}, 0.014f, 0.003f), 0.01f);
            Add(clay, face * 1.3f, Stuff::Jade, 0.012f);
            const float antler =
                Join(horn(pair).Away, Stick(pair, {0.060f, 0.105f, 0.10f}, {0.105f, 0.155f, 0.115f}, 0.010f, 0.004f),
                     0.006f);
            Add(clay, antler * 1.3f, Stuff::Gold, 0.004f);
            Add(clay, Ball(pair - Vector3(0.041f, 0.034f, -0.040f), 0.0165f) * 1.3f, Stuff::Gold);
            for (const float z : {-0.125f, -0.095f, -0.065f})
                Add(clay,
                    Stick(pair, {0.030f, -0.020f, z}, {0.028f, z < -0.12f ? -0.058f : -0.043f, z}, 0.008f, 0.002f) *
                        1.3f,
                    Stuff::Pearl);
        }
        return clay;
    };
    return {.Name = "JadeDragon",
            .Around = Box::FromMinMax({-0.56f, -0.01f, -0.52f}, {0.58f, 1.24f, 0.48f}),
            .Form = form,
            .Triangles = 6000,
            .Moss = 0.6f,
            .Fineness = 220};
}

} // namespace

std::vector<Sculpture> CarvedTreasures() { return {Clam(), Head(), Gate(), Dragon()}; }

} // namespace sculpt
