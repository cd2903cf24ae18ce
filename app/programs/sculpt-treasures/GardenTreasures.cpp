/*
 * Describes a gilded stupa, a stone lantern and a bronze bell as distance functions, negative
 * inside the material. Each builder prepares its noises, and for the stupa and the bell a Lathe
 * profile, then hands out a `form` lambda that gives for a point the distance to the surface and
 * the stuff found there. Large shapes are merged first and relief is laid on afterwards:
 * subtracting from the distance raises the surface, adding to it carves. With `fine` off, the
 * smallest ornament is left out. A Paint function beside each form tints a spot by its place and
 * stuff, and the bell's one reads the same relief as its form, so the two must stay aligned.
 */
#include "Sculpture.h"

#include <cmath>

namespace sculpt {
namespace {

Sculpture Stupa() {
    // The profile climbs from the axis at the foot to the axis at the tip. Points written twice
    // keep an edge: {0.395, 0.030} ends the upright side of the foot and begins the step leading
    // in to 0.375. The ornaments below are placed by fixed numbers that fit this profile, so a
    // change here means moving them too.
    const Lathe body({{0, 0},           {0.395f, 0},      {0.395f, 0},      {0.395f, 0.030f}, {0.395f, 0.030f},
                      {0.375f, 0.036f}, {0.375f, 0.036f}, {0.362f, 0.050f}, {0.345f, 0.062f}, {0.345f, 0.062f},
                      {0.345f, 0.078f}, {0.345f, 0.078f}, {0.318f, 0.084f}, {0.318f, 0.084f}, {0.305f, 0.100f},
                      {0.298f, 0.118f}, {0.298f, 0.118f}, {0.300f, 0.128f}, {0.300f, 0.128f}, {0.270f, 0.134f},
                      {0.270f, 0.134f}, {0.284f, 0.150f}, {0.270f, 0.172f}, {0.262f, 0.180f}, {0.262f, 0.180f},
                      {0.250f, 0.205f}, {0.243f, 0.26f},  {0.236f, 0.31f},  {0.205f, 0.395f}, {0.150f, 0.455f},
                      {0.112f, 0.482f}, {0.100f, 0.495f}, {0.100f, 0.495f}, {0.080f, 0.500f}, {0.080f, 0.560f},
                      {0.080f, 0.560f}, {0.050f, 0.760f}, {0.044f, 0.775f}, {0.050f, 0.800f}, {0.034f, 0.845f},
                      {0.014f, 0.885f}, {0.011f, 0.93f},  {0.011f, 0.95f},  {0, 0.955f}});
    const SimplexNoise worn(131, 8), fineWorn(132, 24);
    // Captured by value, since the lambda leaves this function inside the returned Sculpture and
    // references would dangle. The copy takes along the Lathe's table of 320 × 600 floats, about
    // 768 kB.
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        float gold = body(at);
        const float radius = Vector2(at.x, at.z).Length();
        // Lotus petals below the dome, rings around the spire.
        if (at.y < 0.2f && radius > 0.2f) {
            // The ring at radius 0.282 and height 0.150 lies well inside the test above. Petals
            // moved beyond its limits, height 0.2 and radius 0.2, would be cut off there.
            gold = Join(gold, Petals(at, 28, 0.282f, 0.150f, {0.012f, 0.020f, 0.030f}, 18), 0.004f);
            // Folding space into 44 slices repeats one ball 44 times. At radius 0.262 the spacing
            // is 2π × 0.262 / 44 = 0.037, and a ball is 0.021 wide, so the beads stay apart.
            gold = Join(gold, Ball(Sector(at, 44) - Vector3(0.262f, 0.187f, 0), 0.0105f), 0.003f);
        }
        if (at.y > 0.54f && at.y < 0.77f) {
            // `share` runs from 0 at height 0.555 to 1 at 0.755, and `row` grows by 1 for every
            // 0.025 of height.
            const float share = (at.y - 0.555f) / 0.200f, row = share * 8, ring = Aside(row);
            // The root draws a half circle that sinks to 0 at ring = ±0.5, and Max keeps rounding
            // from making it negative. The bulge shrinks from 0.0121 at the bottom to 0.0066 at
            // the top, as the spire tapers. The last factor ends the rings a little beyond both
            // ends of `share`.
            gold -= 0.011f * (1.1f - 0.5f * share) * std::sqrt(Max(1 - ring * ring * 4, 0.f)) *
                    (share > -0.05f && share < 1.02f ? 1.f : 0.f);
        }
        if (at.y > 0.72f && at.y < 0.85f)
            gold = Join(gold, Petals(at, 10, 0.047f, 0.792f, {0.009f, 0.030f, 0.018f}, -6), 0.003f);
        // A parasol with small bells, and a jewel on top.
        const Vector3 crown = at - AxisY * 0.888f;
        // Far points skip these shapes. The jewel reaches 0.077 + 0.026 = 0.103 from the centre,
        // so the radius of 0.2 leaves room for blending.
        if (crown.Length() < 0.2f) {
            float shade = Drum(crown, 0.060f, 0.022f, 0.016f, 0.004f);
            shade = Min(shade, Drum(crown - AxisY * 0.032f, 0.040f, 0.014f, 0.012f, 0.004f));
            shade = Join(shade, Ball(Sector(crown, 9) - Vector3(0.056f, -0.020f, 0), 0.0095f), 0.003f);
            gold = Min(gold, shade);
            gold = Join(gold, Egg(crown - AxisY * 0.077f, {0.016f, 0.026f, 0.016f}), 0.004f);
        }
        // A square block with eyes on all four sides.
        const Vector3 room = Sector(at, 4) - Vector3(0, 0.528f, 0);
        // Folded into four, room.x is the distance straight out towards the nearest side, so one
        // comparison makes a square. The block spans heights 0.500 to 0.556 and the wider plate
        // 0.551 to 0.569; the overlap leaves no gap between them.
        gold = Min(gold, Max(std::fabs(room.x) - 0.082f, std::fabs(room.y) - 0.028f));
        gold = Min(gold, Max(std::fabs(room.x) - 0.098f, std::fabs(room.y - 0.032f) - 0.009f));
        // Eight small stupas around the large one.
        const Vector3 small = Sector(at, 8, Pi / 8) - Vector3(0.352f, 0.078f, 0);
        // The turn by Pi / 8 is half of one of the eight slices, so the small stupas stand clear
        // of the axes on which the niches open.
        if (small.Length() < 0.2f) {
            float one = Drum(small - AxisY * 0.008f, 0.036f, 0.031f, 0.012f, 0.004f);
            one = Join(one, Egg(small - AxisY * 0.030f, {0.026f, 0.033f, 0.026f}), 0.004f);
            one = Join(one, Stick(small, {0, 0.05f, 0}, {0, 0.118f, 0}, 0.012f, 0.003f), 0.006f);
            // One wave is 2π / 520 = 0.012 high, which gives turned rings from foot to tip.
            if (fine) one += 0.0018f * std::sin(small.y * 520);
            gold = Min(gold, one);
        }
        const Vector3 niche = Sector(at, 4);
        const Vector3 arch(niche.x - 0.246f, niche.y - 0.245f, niche.z);
        if (arch.Length() < 0.2f) {
            // `up` is 0 at arch.y = -0.06 and 1 at 0.09. The frame's half width 0.050 × sqrt(1 -
            // up³) is still 0.047 at up = 0.5 and then closes quickly, which makes the round top.
            const float up = Clamp01((arch.y + 0.06f) / 0.15f);
            const float frame =
                Max(Max(std::fabs(arch.z) - 0.050f * std::sqrt(Max(1 - up * up * up, 0.f)), arch.x - 0.020f),
                    Max(-arch.x - 0.04f, std::fabs(arch.y - 0.015f) - 0.075f));
            // A width that changes with height makes this expression grow faster than a real
            // distance. The factor 0.8 holds it back, and the opening below gets the same.
            gold = Join(gold, frame * 0.8f, 0.006f);
            const float deep =
                Max(Max(std::fabs(arch.z) - 0.032f * std::sqrt(Max(1 - up * up * up * 1.7f, 0.f)), 0.0f - arch.x),
                    std::fabs(arch.y) - 0.056f);
            // The opening starts at arch.x = 0 and goes outwards, so the wall behind it stays.
            gold = Cut(gold, deep * 0.8f, 0.003f);
            const Vector3 figure = arch - Vector3(0.002f, -0.030f, 0);
            // The seated figure is built from legs, body and head. It has to come after the Cut
            // above, which would otherwise carve it away together with the opening.
            float monk = Egg(figure - AxisY * -0.016f, {0.015f, 0.011f, 0.029f});
            monk = Join(monk, Egg(figure - AxisY * 0.010f, {0.011f, 0.022f, 0.016f}), 0.005f);
            monk = Join(monk, Ball(figure - AxisY * 0.040f, 0.0105f), 0.003f);
            gold = Min(gold, monk);
        }
        if (fine) {
            // Garlands around the dome.
            if (at.y > 0.2f && at.y < 0.47f && radius > 0.1f) {
                const float wide = Aside(at, 16, 1) * 16 / (2 * Pi); // −0.5 to 0.5
                // The chain hangs as a parabola: 0.345 high at its ends, where `wide` is ±0.5, and
                // 0.315 in the middle.
                const float hang = 0.345f - 0.030f * (1 - 4 * wide * wide), chain = std::fabs(at.y - hang);
                gold -= 0.0045f * (1 - Smooth(0.003f, 0.0065f, chain)) * (0.65f + 0.35f * std::sin(wide * 75));
                // A flower covers each point where two chains meet. The factor 0.088 turns a share
                // of the spacing into a length. Taking |wide| mirrors the flower at the seam,
                // which does not show because six petals are symmetrical.
                const Vector2 knot((std::fabs(wide) - 0.5f) * 0.088f, at.y - 0.352f);
                const float bloom = knot.Length() - 0.0105f - 0.004f * std::cos(6 * std::atan2(knot.y, knot.x));
                gold -= 0.006f * (1 - Smooth(-0.002f, 0.002f, bloom));
                const Vector2 drop(wide * 0.088f, at.y - 0.298f);
                gold -= 0.005f * (1 - Smooth(0.005f, 0.008f, Vector2(drop.x * 1.6f, drop.y * 0.75f).Length()));
                for (const float line : {0.382f, 0.392f, 0.215f})
                    gold -= 0.0040f * (1 - Smooth(0.002f, 0.0045f, std::fabs(at.y - line)));
                if (at.y > 0.397f) {
                    // `tip` goes from 0 at height 0.397 to 1 at 0.455. There 0.4 × tip² alone is
                    // 0.4, already near the end of the fade from 0.30 to 0.42, so the leaf closes
                    // to a point.
                    const float leaf = Aside(at, 24, 1) * 24 / (2 * Pi), tip = (at.y - 0.397f) / 0.058f;
                    gold -=
                        0.0045f * (1 - Smooth(0.30f, 0.42f, std::fabs(leaf) + 0.4f * tip * tip)) * Ink(tip - 1, 0.05f);
                }
            }
            // Carved scrolls along the steps.
            for (const float step : {0.0165f, 0.070f, 0.123f})
                if (std::fabs(at.y - step) < 0.010f && radius > 0.29f)
                    gold -= 0.003f * Smooth(-0.2f, 0.4f, std::sin(std::atan2(at.z, at.x) * 52 + 120 * (at.y - step)));
            // Two eyes on each side of the square block.
            const Vector3 eye(0, room.y - 0.002f, std::fabs(room.z) - 0.033f);
            // |room.z| mirrors one eye into two, each 0.033 from the middle of the side. The first
            // term sinks an almond that closes at eye.z = ±0.024, where 1 - z² / 0.0006 reaches 0;
            // the second raises a round pupil in it.
            if (room.x > 0.07f && std::fabs(room.y) < 0.024f)
                gold += 0.004f * Ink(std::fabs(eye.y) - 0.011f * Max(1 - eye.z * eye.z / 0.0006f, 0.f), 0.0015f) -
                        0.006f * Ink(Vector2(eye.y, eye.z).Length() - 0.0058f, 0.0015f);
            gold += 0.0018f * worn.At(at) + 0.0008f * fineWorn.At(at);
        }
        Add(clay, gold, Stuff::Gold);
        return clay;
    };
    // The Pieces overlap in height, 0.10 to 0.14 and 0.50 to 0.56, so no part of the stupa falls
    // between them. Around leaves a margin about the foot's radius of 0.395; anything made wider
    // or taller needs both adjusted.
    return {.Name = "GoldenStupa",
            .Around = Box::FromMinMax({-0.42f, -0.01f, -0.42f}, {0.42f, 1.01f, 0.42f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.5f, -0.1f, -0.5f}, {0.5f, 0.14f, 0.5f}),
                       Box::FromMinMax({-0.28f, 0.1f, -0.28f}, {0.28f, 0.56f, 0.28f}),
                       Box::FromMinMax({-0.2f, 0.5f, -0.2f}, {0.2f, 1.1f, 0.2f})},
            .Triangles = 6000,
            .Moss = 0.25f,
            .Fineness = 210,
            .Paint = [=](const Spot& spot, Color usual) { // red lacquer where the gold is worn off
                // Noise decides where the gold is gone, helped by hollows and held back by edges.
                // Even where `lost` is 1, a quarter of the gilded color remains.
                const float lost = Smooth(0.40f, 0.75f,
                                          0.6f * worn.At(spot.At * 0.7f) + 0.35f * fineWorn.At(spot.At) +
                                              0.6f * spot.Hollow - 0.3f * spot.Edge);
                return Lerp(Gilded(spot, usual), Color(0.40f, 0.14f, 0.07f), 0.75f * lost).WithAlpha(usual.a);
            }};
}

Sculpture Lantern() {
    const SimplexNoise worn(141, 7), grain(142, 26);
    // For a regular hexagon: half the length of a side, relative to the side's distance from the middle.
    constexpr float Corner = 0.57735f;
    // A six-sided slab from `low` to `high`, `wide` from the middle to a side. The rims above and
    // below are rounded, while the six upright edges stay sharp because they come from the
    // folding. With (0.200, 0, 0.050, 0.010), a point at side.x = 0.21 and height 0.025 has out =
    // 0.02 and up = -0.015, which gives 0.02 - 0.01 = 0.01. `round` must not exceed half the
    // height.
    const auto six = [](Vector3 at, float wide, float low, float high, float round) {
        const Vector3 side = Sector(at, 6);
        const float half = (high - low) / 2, out = side.x - wide + round,
                    up = std::fabs(at.y - low - half) - half + round;
        return Vector2(Max(out, 0.f), Max(up, 0.f)).Length() + Min(Max(out, up), 0.f) - round;
    };
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        // In `side`, +x points to the middle of one of the lantern's six sides; in `edge`, to one of its corners.
        const Vector3 side = Sector(at, 6), edge = Sector(at, 6, Pi / 6);
        float stone = six(at, 0.200f, 0, 0.050f, 0.010f);
        stone = Join(stone, Petals(at, 12, 0.128f, 0.062f, {0.050f, 0.026f, 0.034f}, 60), 0.006f);
        stone = Join(stone, Drum(at - AxisY * 0.075f, 0.125f, 0.095f, 0.030f, 0.012f), 0.008f);
        // The post with its rings.
        stone = Join(stone, Drum(at - AxisY * 0.245f, 0.070f, 0.062f, 0.170f, 0.006f), 0.006f);
        for (const float ring : {0.115f, 0.240f, 0.262f, 0.385f})
            stone = Join(stone, Ring(at - AxisY * ring, 0.068f, 0.012f), 0.005f);
        // A lotus carries the lantern's chamber.
        stone = Join(stone, Petals(at, 12, 0.130f, 0.432f, {0.022f, 0.044f, 0.037f}, 48), 0.006f);
        stone = Join(stone, Drum(at - AxisY * 0.425f, 0.068f, 0.150f, 0.030f, 0.008f), 0.006f);
        stone = Min(stone, six(at, 0.178f, 0.462f, 0.500f, 0.009f));
        stone = Min(stone, six(at, 0.140f, 0.495f, 0.516f, 0.006f));
        float room = six(at, 0.118f, 0.510f, 0.690f, 0.006f);
        const Vector3 window(side.x - 0.118f, at.y - 0.602f, side.z);
        // The hole reaches from 0.098 to 0.138 out. The chamber's face is at 0.118 and the glass
        // at 0.103, so the cut goes just deep enough to bare the glass, set back by 0.015.
        const float hole = Block(window, {0.020f, 0.056f, 0.044f}, 0.004f);
        room = Cut(room, hole, 0.003f);
        Add(clay, Min(stone, room), Stuff::Stone);
        Add(clay, six(at, 0.103f, 0.52f, 0.68f, 0.004f), Stuff::Glass);
        // An upright and a level bar form a cross. The next step limits it to between 0.103 and
        // 0.117 out, which fills the recess from the glass almost to the stone's face.
        const float bars = Min(Max(std::fabs(window.z) - 0.0048f, std::fabs(window.y) - 0.058f),
                               Max(std::fabs(window.y) - 0.0048f, std::fabs(window.z) - 0.046f));
        Add(clay, Max(bars, std::fabs(window.x + 0.008f) - 0.007f), Stuff::Wood);
        // The roof bends upwards to its corners.
        const float corner = std::fabs(side.z) / Max(side.x * Corner, 1e-3f), out = side.x / 0.285f;
        const float lift = 0.034f * corner * corner * out * out * out;
        // The squared part of `sweep` makes the slope hollow, flat at the eaves and steep near the
        // top. The upper face is 0.720 high at the middle of the eaves, 0.754 at a corner and
        // 0.870 on the axis.
        const float sweep = Clamp01(1 - out),
                    top = 0.700f + lift + 0.150f * (0.35f * sweep + 0.65f * sweep * sweep) + 0.020f;
        const float below = 0.690f + lift + 0.03f * sweep;
        // The curved faces are steeper than a true distance, hence the factor 0.72. The upright
        // cut at 0.285 needs none.
        float roof = Max(Max(at.y - top, below - at.y) * 0.72f, side.x - 0.285f);
        const float rib = Vector2(edge.z, at.y - top - 0.002f).Length() - 0.0135f; // along each corner
        roof = Join(roof, Max(rib, edge.x - 0.315f) * 0.8f, 0.008f);
        const Vector3 curl = edge - Vector3(0.311f, 0.768f, 0);
        // A ring of radius 0.015, standing upright in the plane through the corner, ends each rib
        // in a curl.
        roof = Join(roof, Vector2(Vector2(curl.x, curl.y).Length() - 0.015f, curl.z).Length() - 0.0125f, 0.008f);
        Add(clay, roof, Stuff::Stone, 0.006f);
        float jewel = Drum(at - AxisY * 0.872f, 0.052f, 0.066f, 0.014f, 0.005f);
        jewel = Join(jewel, Petals(at, 8, 0.058f, 0.893f, {0.011f, 0.024f, 0.026f}, 30), 0.004f);
        jewel = Join(jewel, Egg(at - AxisY * 0.930f, {0.054f, 0.045f, 0.054f}), 0.006f);
        jewel = Join(jewel, Stick(at, {0, 0.95f, 0}, {0, 0.997f, 0}, 0.026f, 0.003f), 0.014f);
        Add(clay, jewel, Stuff::Stone, 0.004f);
        // Chips and grain are for stone alone; without this test they would also eat into the
        // glass and the wooden bars.
        if (clay.Of == Stuff::Stone) {
            const Vector3 chip(0.19f, 0.03f, -0.11f);
            clay.Away = Cut(clay.Away, Egg(at - chip, {0.05f, 0.035f, 0.04f}) + 0.012f * worn.At(at * 2), 0.004f);
            clay.Away += 0.0022f * worn.At(at * 1.4f);
            if (fine) clay.Away += 0.0022f * grain.At(at) + 0.0012f * grain.At(at * 2.6f);
        }
        return clay;
    };
    return {.Name = "StoneLantern",
            .Around = Box::FromMinMax({-0.38f, -0.01f, -0.38f}, {0.38f, 1.01f, 0.38f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.4f, -0.1f, -0.4f}, {0.4f, 0.11f, 0.4f}),
                       Box::FromMinMax({-0.08f, 0.08f, -0.08f}, {0.08f, 0.42f, 0.08f}),
                       Box::FromMinMax({-0.4f, 0.39f, -0.4f}, {0.4f, 0.69f, 0.4f}),
                       Box::FromMinMax({-0.4f, 0.68f, -0.4f}, {0.4f, 1.1f, 0.4f})},
            .Triangles = 6000,
            .Moss = 0.7f,
            .Fineness = 190,
            .Paint = [](const Spot& spot, Color usual) { // the lantern's window glows
                if (spot.Of != Stuff::Glass) return (usual * 1.28f).WithAlpha(usual.a);
                // `near` is 1 at height 0.585 and fades to 0 at 0.09 above or below it, so the
                // glass is pale yellow in the middle and orange towards its ends.
                const float near = 1 - Clamp01(std::fabs(spot.At.y - 0.585f) / 0.09f);
                return Lerp(Color(1, 0.58f, 0.18f), Color(1, 0.92f, 0.60f), near).WithAlpha(0.9f);
            }};
}

Sculpture Bell() {
    // This line starts on the axis under the crown, runs down the inner wall to the rim and comes
    // back up outside. That makes the bell hollow: the metal is 0.060 thick on the axis, from
    // 0.815 to 0.875.
    const Lathe body({{0, 0.815f},      {0.20f, 0.79f},   {0.262f, 0.62f},  {0.285f, 0.30f},  {0.315f, 0.03f},
                      {0.335f, 0},      {0.335f, 0},      {0.372f, 0},      {0.385f, 0.012f}, {0.378f, 0.055f},
                      {0.352f, 0.105f}, {0.352f, 0.105f}, {0.340f, 0.20f},  {0.326f, 0.36f},  {0.318f, 0.50f},
                      {0.302f, 0.65f},  {0.262f, 0.76f},  {0.185f, 0.828f}, {0.10f, 0.856f},  {0.10f, 0.856f},
                      {0.095f, 0.872f}, {0.095f, 0.872f}, {0, 0.875f}});
    const SimplexNoise worn(151, 6), crust(152, 18);
    // Height of the relief on the bell, 0 to 1.
    const auto relief = [](Vector3 at) {
        float high = 0;
        for (const float line : {0.118f, 0.130f, 0.285f, 0.297f, 0.520f, 0.532f, 0.690f, 0.702f})
            high = Max(high, Stripe(at.y, line, 0.0035f));
        // Waves at the bottom, leaping fish, characters around the shoulder, and petals at the top.
        if (at.y > 0.137f && at.y < 0.28f) {
            for (int row = 0; row < 4; ++row) {
                // Odd rows move by half a spacing, so their arcs sit between those of the row
                // below.
                const float shift = static_cast<float>(row % 2) * 0.5f;
                const Vector2 off(Aside(at, 16, 0.345f, shift), at.y - 0.137f - 0.030f * static_cast<float>(row));
                const float away = off.Length();
                // Assigned instead of merged by Max, so a later row covers the arcs behind it. The
                // rings are 0.0165 apart, four to the radius of 0.066. The height test above keeps
                // clear of the lines at 0.130 and 0.285, which this would wipe out.
                if (off.y > 0 && away < 0.066f) high = Smooth(-0.3f, 0.4f, std::cos(away * 2 * Pi / 0.0165f));
            }
        }
        if (at.y > 0.305f && at.y < 0.515f) {
            const Vector2 fish(Aside(at, 5, 0.326f), at.y - 0.405f);
            // Turned by about 29 degrees, the fish leaps at a slant. In `own` the head lies
            // towards -x and the tail towards +x.
            const Vector2 own(fish.x * 0.88f + fish.y * 0.48f, fish.y * 0.88f - fish.x * 0.48f);
            const float share = Clamp01((own.x + 0.095f) / 0.150f);
            // The power 0.7 moves the thickest place towards the head: the sine peaks at share =
            // 0.37, which is own.x = -0.039, not in the middle at -0.020.
            const float half = 0.036f * std::sin(Pi * std::pow(share, 0.7f)) + 0.005f;
            const float body = Max(std::fabs(own.y) - half, std::fabs(own.x + 0.017f) - 0.080f),
                        tail =
                            Max(Max(std::fabs(own.y) - 0.006f - (own.x - 0.05f) * 0.9f, 0.05f - own.x), own.x - 0.095f),
                        fin = Max(Max(std::fabs(own.y) - 0.058f,
                                      std::fabs(own.x + 0.005f - std::fabs(own.y) * 0.7f) - 0.020f),
                                  body - 0.03f);
            float ink = Ink(Min(Min(body, tail), fin), 0.003f);
            if (body < 0 && own.x > -0.05f) {
                // Scales lie in rows of 0.012, and 3.14 shifts odd rows by half a wave. The 40
                // keeps the row number positive, since fmod would return negative remainders below
                // the middle of the fish.
                const Vector2 scale(std::sin(own.x * 330 + (std::fmod(std::floor(own.y / 0.012f) + 40, 2.f)) * 3.14f),
                                    own.y / 0.012f);
                ink *= 0.55f + 0.45f * Smooth(-0.7f, 0.2f, scale.x + std::sin(scale.y * 2 * Pi) * 0.5f);
            }
            ink *= Smooth(0.004f, 0.0065f, Vector2(own.x + 0.070f, own.y - 0.006f).Length());
            high = Max(high, ink);
            const Vector2 sun(Aside(at, 5, 0.326f, 0.5f), at.y - 0.410f);
            const float away = sun.Length(), turn = std::atan2(sun.y, sun.x);
            high = Max(high,
                       Max(Ink(away - 0.017f), Ink(std::fabs(away - 0.031f - 0.007f * std::cos(turn * 12)) - 0.003f)));
        }
        if (at.y > 0.545f && at.y < 0.68f) {
            // Characters without a meaning.
            const float column = std::atan2(at.x, -at.z) * 0.31f / 0.064f, cell = std::round(column);
            const Vector2 off((column - cell) * 0.064f, at.y - 0.612f);
            // Mixes the strokes so that neighbours differ: cells 0, 1, 2, 3 and 4 give 0, 2, 4, 1
            // and 3, and then it repeats. The value chooses the strokes below.
            const int sign = std::abs(static_cast<int>(cell)) * 7 % 5;
            float ink = Ink(Max(std::fabs(off.x) - 0.0038f, std::fabs(off.y) - 0.047f));
            const auto bar = [&](float up, float half) {
                ink = Max(ink, Ink(Max(std::fabs(off.y - up + 0.15f * off.x) - 0.0038f, std::fabs(off.x) - half)));
            };
            bar(0.034f, 0.022f);
            if (sign != 1) bar(0.010f, 0.016f);
            if (sign != 3) bar(-0.018f, 0.022f);
            if (sign > 1) ink = Max(ink, Ink(std::fabs(off.Length() - 0.020f) - 0.0036f));
            if (sign % 2)
                ink = Max(ink,
                          Ink(Max(std::fabs(std::fabs(off.x) - 0.019f) - 0.0036f, std::fabs(off.y + 0.012f) - 0.030f)));
            high = Max(high, ink);
        }
        if (at.y > 0.71f && at.y < 0.845f) {
            const float leaf = Aside(at, 20, 1) * 20 / (2 * Pi), tip = (at.y - 0.712f) / 0.115f;
            // Zero on the outline of the petal, negative inside. The half width 0.40 shrinks to 0
            // at tip = 1, which is height 0.827.
            const float inside = std::fabs(leaf) - 0.40f * std::sqrt(Max(1 - tip * tip, 0.f));
            high = Max(high, Max(Ink(std::fabs(inside) - 0.06f, 0.03f), Ink(std::fabs(leaf) - 0.03f, 0.03f)) *
                                 Ink(tip - 1, 0.03f));
        }
        return high;
    };
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        // Tilts the bell a little and sinks it by 0.012. Paint repeats this very step to find the
        // relief again, so both have to change together.
        const Vector3 own = Turned(at + AxisY * 0.012f, 2, 0, 3);
        float bronze = body(own);
        // The loops by which the bell was hung up.
        for (const float turn : {0.0f, 60.0f, 120.0f}) {
            const Vector3 loop = Turned(own - AxisY * 0.875f, 0, turn + 15, 0);
            // Below 0.025 the second part is 0, so the bow runs straight down as two legs. The Max
            // with -loop.y - 0.03 ends them at height 0.845, within the metal of the crown;
            // otherwise they would go on into the hollow.
            const Vector2 bow(std::fabs(loop.x), Max(loop.y - 0.025f, 0.f));
            const float arch = Vector2(bow.Length() - 0.080f, loop.z).Length() - 0.0165f;
            bronze = Join(bronze, Max(arch, -loop.y - 0.03f), 0.008f);
        }
        if (fine && own.y < 0.86f && Vector2(own.x, own.z).Length() > 0.09f) bronze -= 0.0055f * relief(own);
        // A crack from the rim upwards, and a piece that is broken off.
        const float turn = std::atan2(own.x + 0.05f, -own.z) - 0.50f,
                    way = turn * 0.33f - 0.06f * worn.At(own * 1.4f) - 0.012f * crust.At(own);
        // The furrow narrows upwards: its outer limit is 0.0095 at the rim and 0.0026 at height
        // 0.46. It has to stay above the inner limit 0.0015 for the fade to work.
        if (own.z < 0 && own.y < 0.46f)
            bronze += 0.022f * (1 - Smooth(0.0015f, 0.0075f * (1 - own.y / 0.5f) + 0.002f, std::fabs(way)));
        bronze = Cut(bronze,
                     Egg(own - Vector3(0.165f, 0.0f, -0.335f), {0.055f, 0.062f, 0.09f}) + 0.022f * worn.At(own * 2.5f),
                     0.004f);
        bronze += 0.002f * worn.At(own * 2);
        if (fine) bronze += 0.0012f * crust.At(own * 2);
        Add(clay, bronze, Stuff::Bronze);
        // The clapper.
        Add(clay, Stick(own, {0, 0.80f, 0}, {0.02f, 0.14f, 0.01f}, 0.016f, 0.020f), Stuff::Iron);
        Add(clay, Ball(own - Vector3(0.02f, 0.115f, 0.01f), 0.055f), Stuff::Iron);
        // Angle from -z, height, distance from the axis and size. The distances follow the outer
        // wall, so a shell moved up or down needs a new one. The first entry names std::tuple so
        // that the type of the list can be deduced.
        for (const auto& [around, up, out, size] : {std::tuple(-0.75f, 0.150f, 0.346f, 0.024f),
                                                    {-0.64f, 0.165f, 0.345f, 0.017f},
                                                    {-0.72f, 0.198f, 0.342f, 0.015f},
                                                    {0.95f, 0.56f, 0.314f, 0.020f},
                                                    {1.05f, 0.60f, 0.310f, 0.015f},
                                                    {2.8f, 0.3f, 0.33f, 0.025f}}) {
            const Vector3 aside(std::sin(around), 0.1f, -std::cos(around));
            Add(clay, Barnacle(own, {aside.x * out, up, aside.z * out}, aside, size), Stuff::Shell, 0.004f);
        }
        return clay;
    };
    return {.Name = "SunkenBell",
            .Around = Box::FromMinMax({-0.43f, -0.01f, -0.43f}, {0.43f, 1.02f, 0.43f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.5f, -0.1f, -0.5f}, {0.5f, 0.5f, 0.5f}),
                       Box::FromMinMax({-0.5f, 0.3f, -0.5f}, {0.5f, 1.1f, 0.5f})},
            .Triangles = 5000,
            .Moss = 0.35f,
            .Fineness = 180,
            .Paint = [=](const Spot& spot, Color usual) { // raised parts are worn and brighter
                // The relief ends below the loops, and shells and iron have none, so these keep
                // their usual color.
                if (spot.Of != Stuff::Bronze || spot.At.y > 0.86f) return usual;
                const float high = relief(Turned(spot.At + AxisY * 0.012f, 2, 0, 3));
                const float rubbed = high * Smooth(-0.35f, 0.3f, worn.At(spot.At));
                return Lerp(usual * (1.02f + 0.18f * high), Gilded(spot, Color(0.84f, 0.60f, 0.28f)), 0.65f * rubbed)
                    .WithAlpha(usual.a);
            }};
}

} // namespace

// Every call builds the three anew, with the Lathe tables of the stupa and the bell, so the result
// is worth keeping.
std::vector<Sculpture> GardenTreasures() { return {Stupa(), Lantern(), Bell()}; }

} // namespace sculpt
