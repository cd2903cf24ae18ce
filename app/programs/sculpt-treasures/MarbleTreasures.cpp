/*
 * Describes a fountain, a standing column and a fallen one, all of marble, as distance functions
 * that are negative inside. The fountain turns one profile on a Lathe and adds figures, while both
 * columns evaluate the same Pillar and then break it in their own ways. The order matters: shapes
 * are merged first, broken places cut next, and fine furrows and grain come last, so that they
 * also mark the broken faces. Paint ignores the usual color and takes the one from Marble.
 */
#include "Sculpture.h"

#include <cmath>

namespace sculpt {
namespace {

Sculpture Fountain() {
    // One line draws the whole fountain: up the outside of the large bowl, over its rim at 0.46,
    // back down its inside to the column, and the same again for the small bowl. Both bowls are
    // therefore open above with a wall of their own.
    const Lathe body(
        {{0, 0},           {0.235f, 0},      {0.235f, 0},      {0.235f, 0.034f}, {0.235f, 0.034f}, {0.215f, 0.038f},
         {0.222f, 0.052f}, {0.205f, 0.066f}, {0.205f, 0.066f}, {0.120f, 0.098f}, {0.088f, 0.150f}, {0.080f, 0.220f},
         {0.100f, 0.258f}, {0.20f, 0.296f},  {0.345f, 0.352f}, {0.425f, 0.428f}, {0.432f, 0.448f}, {0.432f, 0.448f},
         {0.456f, 0.452f}, {0.460f, 0.468f}, {0.450f, 0.478f}, {0.428f, 0.474f}, {0.405f, 0.445f}, {0.30f, 0.388f},
         {0.12f, 0.352f},  {0.075f, 0.362f}, {0.075f, 0.362f}, {0.070f, 0.390f}, {0.050f, 0.420f}, {0.044f, 0.500f},
         {0.052f, 0.560f}, {0.085f, 0.600f}, {0.165f, 0.640f}, {0.222f, 0.700f}, {0.224f, 0.712f}, {0.224f, 0.712f},
         {0.242f, 0.715f}, {0.245f, 0.728f}, {0.236f, 0.736f}, {0.218f, 0.730f}, {0.19f, 0.698f},  {0.10f, 0.662f},
         {0.050f, 0.664f}, {0.050f, 0.664f}, {0.036f, 0.700f}, {0.030f, 0.770f}, {0.030f, 0.790f}, {0, 0.800f}});
    // Centre points with a radius each, from the thick head near the base up to the thin tail. The
    // dolphin lies in the plane z = 0, pointing outwards along x.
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
        // Both bowls are fluted on the outside.
        const auto folds = [&](int count, float low, float high, float deep, float inside) {
            // `inside` is a height between the two faces of the bowl, so ribs appear on the outer
            // one alone. For the large bowl at radius 0.30 it is 0.312 + 1.3 × 0.04 = 0.364, while
            // the inner face lies at 0.388.
            if (at.y < low || at.y > high || at.y > inside || radius < 0.09f) return;
            const float turn = std::cos(std::atan2(at.z, at.x) * static_cast<float>(count));
            const float share = (at.y - low) / (high - low);
            // Raises ribs with round backs and narrow grooves between them. They rise from nothing
            // over the lower quarter and fade out in the last 12 percent, so they do not run into
            // the rim. The count is whole, which lets the pattern close around the bowl.
            stone -=
                deep * std::sqrt(Clamp01(turn * 0.5f + 0.5f)) * Smooth(0, 0.25f, share) * (1 - Smooth(0.88f, 1, share));
        };
        const float out = (radius - 0.1f) * (radius - 0.1f);
        folds(20, 0.262f, 0.446f, 0.014f, 0.312f + 1.3f * out);
        folds(14, 0.590f, 0.711f, 0.010f, 0.632f + 5.5f * out);
        // Three dolphins on the base carry the large bowl with their tails.
        const Vector3 third = Sector(at, 3, Pi / 2 + Pi / 3);
        // These heights enclose the dolphins with little to spare; a taller one would be cut off.
        if (at.y < 0.36f && at.y > 0.04f) {
            const Vector3 off(third.x, third.y, third.z);
            float fish = dolphin(off).Away;
            fish = Join(fish, Egg(off - Vector3(0.172f, 0.094f, 0), {0.044f, 0.034f, 0.034f}), 0.012f);
            fish = Join(fish, Stick(off, {0.20f, 0.088f, 0}, {0.228f, 0.078f, 0}, 0.016f, 0.010f), 0.010f);
            // With |off.z|, one ball gives an eye on either side. The fins and the two halves of
            // the tail below are mirrored in the same way.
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
            // Joined after the skin is rippled, so the ripples stay on the dolphins and do not
            // spread over the base.
            stone = Join(stone, fish, 0.008f);
        }
        // Lion masks on the column between the bowls; a pine cone on leaves at the top.
        const Vector3 mask = Sector(at, 4, Pi / 4) - Vector3(0.050f, 0.475f, 0);
        if (mask.Length() < 0.1f) {
            float lion = Egg(mask, {0.022f, 0.030f, 0.028f});
            lion = Join(lion, Ball(mask - Vector3(0.020f, -0.006f, 0), 0.012f), 0.006f);
            lion = Join(lion, Ball({mask.x - 0.004f, mask.y - 0.026f, std::fabs(mask.z) - 0.020f}, 0.0095f), 0.004f);
            // The mouth is cut while the mask is still on its own; after the Join below it could
            // also bite into the column.
            lion = Cut(lion, Ball(mask - Vector3(0.033f, -0.010f, 0), 0.0075f), 0.002f);
            stone = Join(stone, lion, 0.006f);
        }
        stone = Join(stone, Petals(at, 8, 0.040f, 0.800f, {0.012f, 0.034f, 0.024f}, 42), 0.005f);
        const Vector3 cone = at - AxisY * 0.890f;
        if (cone.Length() < 0.2f) {
            const float share = Clamp01((cone.y + 0.09f) / 0.2f);
            // `share` grows from 0 to 1 over the height, and the radius shrinks from 0.062 to
            // 0.048, so the cone tapers.
            float pine = Egg(cone, {0.062f - 0.014f * share, 0.108f, 0.062f - 0.014f * share});
            const float turn = std::atan2(cone.z, cone.x) / (2 * Pi), row = cone.y / 0.021f;
            // Two sets of spirals wind in opposite directions, and the scales are the diamonds
            // between them. The 9 must be a whole number: where `turn` jumps from 0.5 to -0.5, a
            // and b jump by 9 and the pattern continues unbroken.
            const float a = turn * 9 + row * 0.5f, b = turn * 9 - row * 0.5f;
            pine -= 0.0085f * (1 - 1.6f * Max(std::fabs(Aside(a)), std::fabs(Aside(b))));
            stone = Join(stone, pine, 0.005f);
        }
        // A piece of the rim of each bowl is broken off.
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
            // A wavy line is scratched around the foot. Its waves are 2π / 155 = 0.041 long.
            if (at.y < 0.036f && radius > 0.22f) {
                const float wide = Aside(at, 18, 0.235f),
                            wave = std::fabs(at.y - 0.018f - 0.007f * std::sin(wide * 155));
                stone += 0.003f * (1 - Smooth(0.002f, 0.004f, wave));
            }
            // A wandering upright plane near x = -0.16. The next test keeps the crack to the large
            // bowl and to its half at negative z.
            const float crack = std::fabs(at.x + 0.16f + 0.05f * worn.At(at * 1.7f));
            if (at.z < 0 && at.y > 0.25f && at.y < 0.5f) stone += 0.010f * (1 - Smooth(0.001f, 0.0045f, crack));
            stone += 0.0010f * grain.At(at);
        }
        Add(clay, stone, Stuff::Stone);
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
            .Paint = [=](const Spot& spot, Color) { // green where water stood in the bowls
                const float radius = Vector2(spot.At.x, spot.At.z).Length();
                // The normal must point upwards, which leaves out the underside of the bowls. The
                // heights and radii then pick the hollow of each bowl up to just below its rim,
                // without the rim itself.
                const bool within =
                    spot.Normal.y > 0.35f && ((spot.At.y < 0.465f && spot.At.y > 0.33f && radius < 0.425f) ||
                                              (spot.At.y < 0.725f && spot.At.y > 0.64f && radius < 0.215f));
                const Color color = Marble(spot, within ? 0.6f : 0.42f);
                return within ? Lerp(color, Color(0.27f, 0.33f, 0.22f), 0.45f).WithAlpha(color.a) : color;
            }};
}

// A column with a Corinthian capital, 1 high, around the y axis.
class Pillar {
public:
    // Gives the distance to the whole, undamaged column; the sculptures add the breaks. The order
    // is shaft, square foot, flutes, then the capital, and wear over everything at the end.
    float operator()(Vector3 at, bool fine) const {
        const float radius = Vector2(at.x, at.z).Length(), turn = std::atan2(at.z, at.x);
        float stone = shape_(at);
        stone = Min(stone, Block(at - AxisY * 0.022f, {0.150f, 0.024f, 0.150f}, 0.006f));
        if (at.y > 0.11f && at.y < 0.80f) {
            // The flutes get shallower at their ends.
            const float end = Min(Smooth(0.115f, 0.135f, at.y), 1 - Smooth(0.765f, 0.785f, at.y));
            // Where the cosine is above 0.5 / 0.62 = 0.81 the clamp gives 0, so a flat ridge
            // remains between the flutes, a fifth of each spacing. On the opposite side the clamp
            // reaches 1 and flattens the bottom. Without `fine` the same flutes are less than half
            // as deep.
            const float groove = std::sqrt(Clamp01(0.5f - 0.62f * std::cos(turn * 20)));
            stone += (fine ? 0.0110f : 0.0045f) * groove * end;
        }
        if (at.y > 0.76f) {
            const Vector3 leaf = at;
            // One row of eight leaves from `low` to `high`, standing `out` from the axis.
            const auto acanthus = [&](float shift, float low, float high, float out) {
                const Vector3 off = Sector(leaf, 8, shift);
                // The leaf narrows to 65 percent at its tip. It stays almost upright at first,
                // since the bend grows with the third power: half way up it is 0.006, at the tip
                // 0.045.
                const float up = Clamp01((off.y - low) / (high - low)), wide = 0.043f * (1 - 0.35f * up * up);
                const float bend = out + 0.045f * up * up * up; // the tip of the leaf bends outwards
                float one = Max(std::fabs(off.x - bend) - 0.0085f,
                                Max(std::fabs(off.z) - wide, std::fabs(off.y - (low + high) / 2) - (high - low) / 2));
                one = Join(one * 0.8f, Egg(off - Vector3(out + 0.050f, high - 0.004f, 0), {0.020f, 0.013f, 0.028f}),
                           0.008f);
                if (fine)
                    one += 0.0045f *
                               Smooth(0.1f, 0.8f, std::fabs(std::sin((std::fabs(off.z) * 1.2f - off.y * 0.8f) * 190))) -
                           0.004f * (1 - Smooth(0.002f, 0.005f, std::fabs(off.z)));
                stone = Join(stone, one, 0.005f);
            };
            acanthus(0, 0.815f, 0.872f, 0.104f);
            // Half a slice further around than the lower row, so these taller leaves show in its
            // gaps.
            acanthus(Pi / 8, 0.835f, 0.912f, 0.104f);
            const Vector3 corner = Sector(at, 4, Pi / 4) - Vector3(0.170f, 0.930f, 0);
            const float away = Vector2(corner.x, corner.y).Length();
            float scroll = Max(away - 0.031f, std::fabs(corner.z) - 0.0155f);
            // The angle inside the sine turns rings into a spiral. It jumps by 2π behind the
            // centre, which the sine does not notice. Windings are 2π / 620 = 0.010 apart, about
            // three across the radius of 0.031.
            if (fine) scroll += 0.0045f * Smooth(0, 0.6f, std::sin(away * 620 - std::atan2(corner.y, corner.x)));
            stone = Join(stone, scroll, 0.005f);
            stone = Join(stone, Stick(corner, {-0.060f, -0.050f, 0}, {-0.010f, 0.020f, 0}, 0.012f, 0.014f), 0.008f);
            // The sides of the capital's upper plate are concave. Each has a flower in its middle.
            const Vector3 side = Sector(at, 4);
            // The plate reaches 0.142 out in the middle of a side and 0.164 at z = 0.156, where
            // its corners are cut off.
            const float edge = 0.142f + 0.9f * side.z * side.z;
            stone = Min(stone,
                        Max(Max(side.x - edge, std::fabs(side.z) - 0.156f) * 0.8f, std::fabs(at.y - 0.980f) - 0.020f));
            stone = Join(
                stone,
                Max(Max(side.x - edge + 0.010f, std::fabs(side.z) - 0.145f) * 0.8f, std::fabs(at.y - 0.957f) - 0.010f),
                0.003f);
            const Vector3 bloom = side - Vector3(0.145f, 0.968f, 0);
            // Five petals, with a radius between 0.015 and 0.025.
            const float petal = 0.020f + 0.005f * std::cos(5 * std::atan2(bloom.y, bloom.z));
            stone = Join(stone, Max(Vector2(bloom.y, bloom.z).Length() - petal, std::fabs(bloom.x) - 0.011f), 0.004f);
        }
        if (fine && at.y < 0.05f && radius > 0.1f) stone += 0.001f * grain_.At(at * 0.7f);
        stone += 0.0015f * worn_.At(at * 1.5f);
        // The last term stays 0 until the noise passes 0.45, so it leaves scattered pits and not
        // an even roughness.
        return fine ? stone + 0.0010f * grain_.At(at) + 0.0035f * Smooth(0.45f, 0.7f, grain_.At(at * 0.55f)) : stone;
    }
    // Lets the sculptures break the stone with the noise that also wears it, without one of their
    // own.
    float Rough(Vector3 at) const { return worn_.At(at); }
    // A reference into this Pillar, valid as long as the Pillar lives.
    const SimplexNoise& Breaks() const { return worn_; }

private:
    // Built together with the object, so each new Pillar computes a Lathe table, and a lambda that
    // captures one by value copies it. The square foot and the capital are not round and are added
    // by the operator.
    Lathe shape_{{{0, 0.01f},       {0.145f, 0.01f},  {0.145f, 0.046f}, {0.145f, 0.046f}, {0.155f, 0.058f},
                  {0.145f, 0.074f}, {0.130f, 0.077f}, {0.130f, 0.077f}, {0.122f, 0.086f}, {0.130f, 0.094f},
                  {0.130f, 0.094f}, {0.136f, 0.102f}, {0.130f, 0.112f}, {0.117f, 0.114f}, {0.117f, 0.114f},
                  {0.113f, 0.135f}, {0.111f, 0.35f},  {0.104f, 0.60f},  {0.097f, 0.785f}, {0.097f, 0.785f},
                  {0.107f, 0.788f}, {0.111f, 0.797f}, {0.107f, 0.807f}, {0.097f, 0.810f}, {0.097f, 0.810f},
                  {0.097f, 0.870f}, {0.105f, 0.915f}, {0.130f, 0.945f}, {0.130f, 0.945f}, {0, 0.950f}}};
    SimplexNoise worn_{181, 6}, grain_{182, 24};
};

Color OldMarble(const Spot& spot, Color) { return Marble(spot, 0.55f); }

Sculpture Column() {
    const Pillar pillar;
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        float stone = pillar(at, fine);
        // Breaks off the corner of the capital towards +x and -z. The two cuts after it take a
        // piece out of the shaft and one from the square foot.
        stone = Cut(stone, Beyond(at, {0.150f, 0.955f, -0.125f}, {0.75f, 0.35f, -0.6f}, pillar.Breaks()), 0.004f);
        stone =
            Cut(stone,
                Egg(at - Vector3(-0.085f, 0.42f, -0.10f), {0.035f, 0.075f, 0.034f}) + 0.016f * pillar.Rough(at * 2.6f),
                0.004f);
        stone = Cut(stone,
                    Egg(at - Vector3(-0.16f, 0.03f, -0.15f), {0.05f, 0.05f, 0.05f}) + 0.016f * pillar.Rough(at * 2.6f),
                    0.004f);
        if (fine) { // joints between the column's parts, and a crack
            for (const float seam : {0.345f, 0.575f})
                stone += 0.0028f * (1 - Smooth(0.0006f, 0.0024f, std::fabs(at.y - seam)));
            // The added 4 reads the noise in another place, so the crack does not follow the wear
            // of the surface. It starts at the lower joint, 0.345.
            const float crack = std::fabs(at.x - 0.035f + 0.10f * pillar.Rough(at * 0.9f + Vector3(0, 4, 0)));
            if (at.z < 0 && at.y > 0.345f && at.y < 0.74f) stone += 0.010f * (1 - Smooth(0.001f, 0.0045f, crack));
        }
        Add(clay, stone, Stuff::Stone);
        return clay;
    };
    return {.Name = "MarbleColumn",
            .Around = Box::FromMinMax({-0.22f, -0.01f, -0.22f}, {0.22f, 1.01f, 0.22f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.3f, -0.1f, -0.3f}, {0.3f, 0.12f, 0.3f}),
                       Box::FromMinMax({-0.13f, 0.08f, -0.13f}, {0.13f, 0.82f, 0.13f}),
                       Box::FromMinMax({-0.3f, 0.80f, -0.3f}, {0.3f, 1.1f, 0.3f})},
            .Triangles = 6000,
            .Moss = 0.5f,
            .Fineness = 210,
            .Paint = OldMarble};
}

// A column that has fallen and broken into three pieces.
Sculpture Fallen() {
    const Pillar pillar;
    const auto form = [=](Vector3 at, bool fine) {
        // Low and High of neighbours are equal, so the pieces make up the full length. The outer
        // limits -0.1 and 1.1 lie beyond the column, which leaves its real ends uncut. Off.y lifts
        // a piece by about its radius, so that it rests on the ground: 0.113 for the bare shaft,
        // more for the ends with foot and capital.
        const struct {
            float Low, High; // along the column
            Vector3 Off;     // offset of the piece
            float Turn, Tilt, Roll;
        } pieces[] = {{-0.1f, 0.315f, {0.012f, 0.150f, 0.0f}, -5, 1.5f, 0},
                      {0.315f, 0.62f, {0.012f, 0.113f, -0.020f}, 7, -0.5f, 40},
                      {0.62f, 1.1f, {0.005f, 0.135f, 0.024f}, -7, -6.0f, 22}};
        Clay clay;
        float stone = 1e3f;
        for (const auto& piece : pieces) {
            // Each piece turns about its own middle. For the first one this is (0 + 0.315) / 2 =
            // 0.1575, which puts it at x = -0.34 before its offset.
            const float middle = (Max(piece.Low, 0.f) + Min(piece.High, 1.f)) / 2;
            const Vector3 off = Turned(at - piece.Off - AxisX * (middle - 0.5f), 0, piece.Turn, piece.Tilt);
            // No piece is longer than 0.38, so half its length stays well below 0.4. Skipping the
            // others saves evaluating the whole Pillar for them.
            if (std::fabs(off.x) > 0.4f) continue;
            // The column lies along x.
            const Vector3 own = Turned(Vector3(off.z, off.x + middle, off.y), 0, piece.Roll, 0);
            float one = pillar(own, fine);
            // Height is squeezed to 0.3 in the larger noise, so the break depends mostly on the
            // place across the stone and stays one rough face.
            const float rough =
                0.020f * pillar.Rough(Vector3(own.x, own.y * 0.3f, own.z) * 1.6f) + 0.008f * pillar.Rough(own * 4.5f);
            const float slope = 0.12f * own.x;
            // Cuts away what lies above the upper break, and the next step what lies below the
            // lower one. `slope` enters with opposite signs so that both faces lean the same way
            // and neighbours still seem to fit. Together 0.012 and 0.010 of stone are lost at a
            // break.
            one = Cut(one, piece.High - 0.012f - own.y - rough - slope, 0.005f);
            one = Cut(one, own.y - piece.Low - 0.010f - 0.9f * rough + slope, 0.005f);
            stone = Min(stone, one);
        }
        Add(clay, stone, Stuff::Stone);
        // Two lumps of rubble beside the column. Their noise grows with `size`, so both are
        // equally rough for their size.
        for (const auto& [place, size, turn] : {std::tuple(Vector3(-0.185f, 0.024f, -0.135f), 0.032f, 25.f),
                                                {Vector3(0.125f, 0.021f, -0.130f), 0.027f, 60.f}}) {
            const Vector3 off = Turned(at - place, 14, turn, 22);
            Add(clay, Block(off, {size * 1.3f, size * 0.8f, size}, size * 0.25f) + 0.25f * size * pillar.Rough(at * 5),
                Stuff::Stone);
        }
        return clay;
    };
    // The outer boxes are wider than the middle one, for the foot and the capital. They overlap it
    // along x, from -0.40 to -0.36 and from 0.30 to 0.33, so the pieces leave no gap.
    return {.Name = "FallenColumn",
            .Around = Box::FromMinMax({-0.56f, -0.01f, -0.25f}, {0.60f, 0.36f, 0.28f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.6f, -0.1f, -0.3f}, {-0.36f, 0.5f, 0.3f}),
                       Box::FromMinMax({-0.4f, -0.1f, -0.14f}, {0.33f, 0.5f, 0.14f}),
                       Box::FromMinMax({0.30f, -0.1f, -0.3f}, {0.7f, 0.5f, 0.3f})},
            .Triangles = 6000,
            .Moss = 0.6f,
            .Fineness = 210,
            .Paint = OldMarble};
}

} // namespace

// Column and Fallen each create a Pillar, so a call computes three Lathe tables, with the
// fountain's.
std::vector<Sculpture> MarbleTreasures() { return {Fountain(), Column(), Fallen()}; }

} // namespace sculpt
