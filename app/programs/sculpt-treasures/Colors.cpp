/*
 * Works out the colour of one surface spot from its position, normal, material, wear and
 * hollowness. Traces turns the spot into noise, wear and dirt values, which the later steps share.
 * Painted picks a base colour from the materials table, while Lain ages a colour that the caller
 * supplies and Marble makes a veined one for Lain. These three end in Overgrown, which adds moss,
 * sand and shading and sets the alpha. Gilded stands apart: it adds highlights to a finished
 * colour and keeps its alpha.
 */
#include "Colors.h"

#include "platform/base/EnumTable.h"

namespace sculpt {
namespace {

// Signs of age at a spot: noise, worn edges and dirty hollows.
struct Traces {
    float Clouds, Grain; // about −1 to 1
    float Worn, Deep;    // 0 to 1

    // The noise objects are static, so they are built once and shared by later spots. Grain has to
    // be set before Clouds, which includes a share of it.
    explicit Traces(const Spot& spot) {
        static const SimplexNoise wide(5, 3), small(6, 9), rough(7, 27), grit(8, 80);
        const Vector3 at = spot.At;
        Grain = 0.6f * rough.At(at) + 0.5f * grit.At(at);
        Clouds = 0.8f * wide.At(at) + 0.45f * small.At(at) + 0.35f * Grain;
        // Noise breaks up the wear: a sharp edge (Edge = 1) gives 0.9 where Clouds is 0, but just
        // 0.2 where Clouds is -1.
        Worn = Clamp01(spot.Edge * (0.9f + 0.7f * Clouds));
        // Reaches its maximum at Hollow = 0.8, so deeper spots don't get any dirtier.
        Deep = Clamp01(spot.Hollow * 1.25f);
    }
};

// One row of the table below. Rows may leave out the last three values: Covered is then 0, which
// gives the patches no weight, so the black default of Cover doesn't show.
struct Look {
    Color Dull, Bright;                   // Bright is the colour of worn places
    float Middle, Cloudy, Rubbed, Grainy; // the usual mixture of both colours, and how much noise and wear change it
    float Grows;                          // how well moss grows on it
    Color Cover = {};                     // colour of patches on it: rust, verdigris or a layer below
    float Covered = 0;                    // density of these patches; 0: none
    bool IsMetal = false;                 // the patches are in folds, not on worn edges
};

// clang-format off
constexpr EnumTable<Stuff, Look> looks({
    {Stuff::Stone,  {{0.27f, 0.27f, 0.25f}, {0.53f, 0.50f, 0.44f}, 0.45f, 0.45f, 0.6f, 0.22f, 1}},
    {Stuff::Iron,   {{0.17f, 0.13f, 0.12f}, {0.42f, 0.32f, 0.27f}, 0.45f, 0.30f, 0.7f, 0, 1, {0.54f, 0.26f, 0.11f}, 0.85f, true}},
    {Stuff::Brass,  {{0.42f, 0.26f, 0.08f}, {0.93f, 0.69f, 0.30f}, 0.45f, 0.30f, 0.7f, 0, 0.6f, {0.24f, 0.46f, 0.39f}, 0.85f, true}},
    {Stuff::Bronze, {{0.27f, 0.18f, 0.09f}, {0.72f, 0.49f, 0.23f}, 0.45f, 0.30f, 0.7f, 0, 0.6f, {0.25f, 0.48f, 0.41f}, 0.90f, true}},
    {Stuff::Gold,   {{0.56f, 0.30f, 0.06f}, {1.00f, 0.80f, 0.34f}, 0.45f, 0.30f, 0.7f, 0, 0.3f, {0.42f, 0.20f, 0.07f}, 0.40f, true}},
    {Stuff::Wood,   {{0.19f, 0.13f, 0.08f}, {0.50f, 0.37f, 0.24f}, 0.40f, 0.35f, 0.5f, 0.16f, 1}},
    {Stuff::Dark,   {{0.035f, 0.03f, 0.03f}, {0.065f, 0.06f, 0.06f}, 0.5f, 0.5f, 0, 0, 0.1f}},
    {Stuff::Glass,  {{0.07f, 0.17f, 0.20f}, {0.38f, 0.58f, 0.58f}, 0.30f, 0.60f, 0, 0, 0.3f}},
    {Stuff::Jade,   {{0.13f, 0.32f, 0.23f}, {0.50f, 0.70f, 0.52f}, 0.40f, 0.45f, 0.8f, 0, 0.2f, {0.76f, 0.84f, 0.70f}, 0.45f}},
    {Stuff::Pearl,  {{0.90f, 0.76f, 0.76f}, {0.74f, 0.84f, 0.90f}, 0.50f, 0.20f, 0, 0, 0}},
    {Stuff::Shell,  {{0.42f, 0.34f, 0.26f}, {0.86f, 0.79f, 0.68f}, 0.50f, 0.40f, 0.5f, 0.12f, 1}},
    {Stuff::Mantle, {{0.20f, 0.12f, 0.22f}, {0.20f, 0.33f, 0.38f}, 0.50f, 0.80f, 0, 0, 0, {0.40f, 0.54f, 0.48f}, 0.3f}},
    {Stuff::Paint,  {{0.38f, 0.08f, 0.07f}, {0.68f, 0.19f, 0.12f}, 0.50f, 0.40f, 0, 0, 1, {0.40f, 0.30f, 0.20f}, 1}},
    {Stuff::Skin,   {{0.60f, 0.47f, 0.36f}, {0.92f, 0.80f, 0.67f}, 0.55f, 0.30f, 0.4f, 0, 0.6f, {0.36f, 0.27f, 0.18f}, 0.6f}},
    {Stuff::Sail,   {{0.42f, 0.39f, 0.31f}, {0.78f, 0.74f, 0.62f}, 0.50f, 0.45f, 0, 0, 0.8f}},
});
// clang-format on

Color Bare(const Spot& spot, const Look& look, const Traces& traces) {
    float light = look.Middle + look.Cloudy * traces.Clouds + look.Rubbed * traces.Worn;
    if (spot.Of == Stuff::Wood) { // wood grain
        static const SimplexNoise streaks(9, 14);
        // Scaling x by 0.3 and the other axes by 3 stretches the noise tenfold along x, which
        // turns blotches into fibres.
        light += 0.3f * streaks.At(spot.At * Vector3(0.3f, 3, 3));
    }
    if (!look.IsMetal) {
        const Color color = Lerp(look.Dull, look.Bright, light) * (1 + look.Grainy * traces.Grain);
        // Here the patches follow wear: paint comes off and jade turns pale on edges and where
        // Clouds is high. Metals take the other path below.
        const float bare = Smooth(0.22f, 0.58f, traces.Clouds + traces.Worn);
        return Lerp(color, look.Cover * (1 + 0.2f * traces.Grain), look.Covered * bare);
    }
    Color color = Lerp(look.Dull, look.Bright, light - 0.5f * traces.Deep);
    // Positive where metal has corroded. With Clouds at 0, a deep fold gives 0.8 and is fully
    // covered, whereas a worn edge gives -1.1 and stays bare.
    const float old = traces.Clouds + 0.8f * traces.Deep - 1.1f * traces.Worn;
    color = Lerp(color, look.Cover * (1 + 0.22f * traces.Grain), look.Covered * Smooth(0, 0.35f, old));
    // Draws a dark edge around the patches of rust or verdigris, and dark pits.
    color = color * (1 - 0.3f * look.Covered * (1 - Smooth(0, 0.14f, std::fabs(old - 0.02f))));
    // Pits start where Grain falls below -0.25 and are darkest, by 35%, from -0.75 on.
    return color * (1 - 0.35f * Smooth(0.25f, 0.75f, -traces.Grain));
}

// Returns the colour of a pearl with painted highlights, as the game's material for treasures is dull.
Color Shining(const Spot& spot) {
    static const SimplexNoise wide(5, 3);
    const Look& look = looks[Stuff::Pearl];
    // The tint swings between the two pearl colours as the normal turns, so the bands follow the
    // curvature; the noise makes them uneven.
    const float turn = std::sin(5 * spot.Normal.y + 3 * spot.Normal.x + wide.At(spot.At));
    // This direction points up, left and towards the viewer. Negative values are cut off, so spots
    // facing away get no highlight.
    const float glint = Max(Dot(spot.Normal, Vector3(-0.35f, 0.78f, -0.52f)), 0.0f);
    return Lerp(look.Dull, look.Bright, 0.5f + 0.5f * turn) * (0.78f + 0.22f * glint) +
           White * (0.5f * std::pow(glint, 24.0f));
}

Color Overgrown(const Spot& spot, const Traces& traces, Color color, float moss) {
    static const SimplexNoise film(10, 5), small(6, 9);
    const float up = Smooth(-0.1f, 0.9f, spot.Normal.y);
    const float felt = film.At(spot.At) + 0.5f * small.At(spot.At * 1.5f) + 0.4f * traces.Grain;
    // Upward faces and hollows gather moss, and wear removes it. A level, exposed spot with felt
    // at 0 scores 0.45, between the limits, so it is partly grown over; a vertical one stays clear
    // unless the noise or a hollow helps.
    const float grown = Smooth(0.3f, 0.62f, 0.45f * up + 0.5f * traces.Deep + 0.4f * felt - 0.5f * traces.Worn);
    const Color green =
        Lerp(Color(0.12f, 0.19f, 0.05f), Color(0.34f, 0.44f, 0.13f), 0.45f + 0.8f * traces.Grain + 0.25f * felt);
    color = Lerp(color, green, 1.25f * moss * grown);
    // Sand fades out at 7% of the longest side; Clouds shifts that limit up and down, so it isn't
    // a straight line.
    const float sand = 1 - Smooth(0, 0.07f, spot.Height + 0.04f * traces.Clouds);
    color = Lerp(color, Color(0.46f, 0.39f, 0.29f), 0.5f * sand);
    // Brightens dark colours, which would be hard to see under a tank's lamp.
    const float bright = Max(color.r, Max(color.g, color.b));
    // Black gets a factor of 1.28 and full brightness 1.02, before hollows take away up to about
    // half.
    color = color * (Lerp(1.28f, 1.02f, bright) - 0.55f * Smooth(0.08f, 1.1f, spot.Hollow));
    // Replaces the alpha of the incoming colour: 0.75 on a plain spot, 0.15 in a deep hollow, 0.95
    // on a worn edge, each with Grain at 0.
    return color.WithAlpha(Clamp01(0.75f - 0.6f * traces.Deep + 0.2f * traces.Worn + 0.2f * traces.Grain));
}

} // namespace

Color Painted(const Spot& spot, float moss) {
    const Traces traces(spot);
    const Look& look = looks[spot.Of];
    const Color color = spot.Of == Stuff::Pearl ? Shining(spot) : Bare(spot, look, traces);
    // Pearl and Mantle have Grows = 0, so they stay free of moss whatever the caller asks for, but
    // still get sand and shading.
    return Overgrown(spot, traces, color, moss * look.Grows);
}

Color Lain(const Spot& spot, Color color, float moss) {
    const Traces traces(spot);
    // A brownish film, except on worn edges.
    const float film = Clamp01(0.25f + 0.5f * traces.Clouds + 0.9f * traces.Deep - 0.8f * traces.Worn);
    // Even with moss at 0, 35% of the film remains; it has its full strength from moss = 0.65.
    // Blue is reduced most, hence the brown.
    color = Lerp(color, color * Color(0.72f, 0.66f, 0.50f), film * Min(1.0f, 0.35f + moss));
    return Overgrown(spot, traces, color, moss);
}

Color Marble(const Spot& spot, float moss) {
    static const SimplexNoise veins(111, 3), bend(112, 6), fine(113, 14), clouds(114, 4);
    // Shifts the point by noise before the veins are looked up, which makes them wander.
    const Vector3 at = spot.At + Vector3(0.06f, 0.1f, -0.05f) * bend.At(spot.At);
    // Veins lie where the noise crosses zero: its absolute value is small there along thin,
    // winding lines.
    const float vein = 1 - Smooth(0.0f, 0.05f, std::fabs(veins.At(at))),
                hair = 1 - Smooth(0.0f, 0.06f, std::fabs(fine.At(at * 0.6f)));
    Color color = Lerp(Color(0.80f, 0.77f, 0.71f), Color(0.95f, 0.93f, 0.88f), 0.5f + 0.6f * clouds.At(at));
    color = Lerp(color, Color(0.50f, 0.51f, 0.53f), 0.5f * vein + 0.22f * hair);
    return Lain(spot, color, moss);
}

Color Gilded(const Spot& spot, Color usual) {
    const float glint = Max(Dot(spot.Normal, Vector3(-0.45f, 0.55f, -0.70f)), 0.0f);
    const float second = Max(Dot(spot.Normal, Vector3(0.80f, 0.25f, -0.55f)), 0.0f);
    // Both base colours are multiples of `usual`, so dirt and shadows painted earlier remain
    // visible below the highlights.
    const Color deep = usual * Color(0.93f, 0.82f, 0.52f);
    Color color = Lerp(deep, usual * Color(1.16f, 1.18f, 1.02f), 0.15f + 0.75f * glint * glint + 0.3f * spot.Edge);
    color = color + Color(0.42f, 0.34f, 0.16f) * (std::pow(glint, 14.0f) + 0.4f * std::pow(second, 18.0f));
    return color.WithAlpha(usual.a);
}

} // namespace sculpt
