/*
 * Shapes and paints three pots: an amphora of clay, the same amphora in gold, and a porcelain vase
 * with gilded cracks. For each pot, one call gives the solid around a point and another gives the
 * colour of a spot on its surface. Both first lower the point by 0.5 so that the pot is centred on
 * the origin, and these shifts must stay equal or the paint slides off the form. One figure
 * pattern serves as paint on the clay and as relief on the gold, and one crack distance sets both
 * the ridge and the gilding of the vase. Patterns depend on height and angle, and run from 0 for
 * bare to 1 for painted.
 */
#include "Sculpture.h"

#include <cmath>

namespace sculpt {
namespace {

// A picture of a swimming fish, 1 long, that looks to the left. Returns the strength of the paint: 0 beside the fish
// and in lines that are scratched into it.
float PaintedFish(Vector2 at) {
    const float x = at.x, y = at.y + 0.02f * std::sin(x * 5);
    // Runs from 0 at the nose, x -0.48, to 1 at the root of the tail, x 0.32.
    const float share = Clamp01((x + 0.48f) / 0.80f);
    // The power 0.72 moves the thickest point forward: the sine peaks at a share of about 0.38,
    // near x -0.17. The inner Max keeps a sine rounded just below zero from turning the outer
    // power into NaN.
    const float half = 0.185f * std::pow(Max(std::sin(Pi * std::pow(share, 0.72f)), 0.f), 0.85f) + 0.022f;
    float body = Max(std::fabs(y) - half, std::fabs(x + 0.08f) - 0.40f);
    // The tail fin starts at x 0.26 and widens backwards. Its rear edge lies further back as |y|
    // grows, which forks it, and the cosine makes that edge ragged.
    const float tail = Max(Max(std::fabs(y) - 0.03f - (x - 0.26f) * 0.85f, 0.26f - x),
                           x - 0.46f - 0.55f * std::fabs(y) + 0.05f * std::cos(y * 40));
    const float back = Max(Max(y - half - 0.10f * Smooth(-0.28f, -0.05f, x) * (1 - Smooth(0.02f, 0.2f, x)), -y),
                           std::fabs(x + 0.04f) - 0.22f);
    const float belly = Max(Max(-y - half - 0.09f * Smooth(-0.16f, 0.0f, x) * (1 - Smooth(0.0f, 0.1f, x)), y),
                            std::fabs(x - 0.0f) - 0.12f);
    float ink = Ink(Min(Min(body, tail), Min(back, belly)), 0.008f);
    // Clears the ink within 0.004 of a line and leaves it whole from 0.012 on. Since it
    // multiplies, scratches can only remove paint.
    const auto scratch = [&](float away) { ink *= Smooth(0.004f, 0.012f, std::fabs(away)); };
    // Body, tail and fins each get their own scratches. The body is tested first because the tail
    // overlaps it between x 0.26 and 0.32.
    if (body < -0.01f) {
        const Vector2 eye(x + 0.35f, y - 0.035f);
        // Leaves a bare ring between radius 0.020 and 0.034 around a painted pupil.
        ink *= Smooth(0.034f, 0.040f, eye.Length()) + 1 - Smooth(0.014f, 0.02f, eye.Length());
        // The gill is an arc of a circle around (-0.42, 0); it crosses the middle of the body at x
        // -0.22.
        if (x < -0.15f) scratch(Vector2(x + 0.42f, y).Length() - 0.20f);
        if (x > -0.20f && x < 0.24f) {
            // Scales sit in square cells of 0.062, and odd columns are moved by half a cell so
            // that the arcs interlock. At x 0.07 the column is 1 and the shift 0.031.
            const float row = std::round(x / 0.062f), shift = std::fmod(std::fabs(row), 2.f) * 0.031f;
            const Vector2 scale(x - row * 0.062f, (y + shift) - std::round((y + shift) / 0.062f) * 0.062f);
            scratch(Vector2(scale.x - 0.020f, scale.y).Length() - 0.034f);
        }
    } else if (tail < -0.01f) {
        scratch(std::sin(std::atan2(y, x - 0.15f) * 16) * 0.02f);
    } else if (body > 0.012f) {
        scratch(std::sin((x - y * 0.4f) * 90) * 0.02f);
    }
    return ink;
}

// A band of square spirals. Its height is 1, and each spiral is 1 wide.
float Meander(Vector2 at) {
    // The last column is empty except in the bottom row, which links each spiral to the next.
    static constexpr const char* rows[] = {"######.", "#....#.", "#.##.#.", "#.#..#.", "#.####.", "#......", "#######"};
    const float x = at.x - std::floor(at.x);
    // Rounding can bring either product up to 7, for example when `at.x` is a tiny negative
    // number, so the indices are clamped. The point (1.3, 0.5) gives column 2 and row 3, which is
    // painted.
    const int column = Clamp(static_cast<int>(x * 7), 0, 6), row = Clamp(static_cast<int>((1 - at.y) * 7), 0, 6);
    return at.y > 0 && at.y < 1 && rows[row][column] == '#' ? 1.f : 0.f;
}

// Returns 1 inside a painted row of rays, which taper from `low` to `high`, and 0 outside.
float Rays(Vector3 at, float low, float high, int count, float radius, float shift = 0) {
    // `low` and `high` must differ, since their difference is the divisor. A ray fills 86 percent
    // of its share of the circle at `low` and shrinks to nothing at `high`.
    const float up = (at.y - low) / (high - low);
    if (up < 0 || up > 1) return 0;
    return Ink(std::fabs(Aside(at, count, radius, shift)) -
               Pi * radius / static_cast<float>(count) * 0.86f * std::sqrt(Max(1 - up * up, 0.f)));
}

// An amphora of clay or of gold. Its figures are painted on the clay, but raised on the gold.
class Wine {
public:
    explicit Wine(bool golden) : golden_(golden) {}

    // Negative distances are inside the clay. Relief and finger marks are added only when `fine`
    // is set, while flutes, beads and the broken lip are there in both cases.
    Clay operator()(Vector3 at, bool fine) const {
        Clay clay;
        const Vector3 own = at - Vector3(0, 0.5f, 0);
        float body = shape_(own);
        const float radius = Vector2(own.x, own.z).Length();
        // Taking the absolute x lets one line of points serve for both handles.
        const auto grip = handle_({std::fabs(own.x), own.y, own.z});
        float tube = grip.Away;
        // The cosine peaks at the middle and next at about 0.028, which is past the handle's
        // radius of at most 0.020, so a single groove runs along it.
        if (fine && tube < 0.02f) tube += 0.003f * Smooth(0.5f, 1.f, std::cos(grip.Off.z / 0.0045f));
        body = Join(body, tube, 0.012f);
        const Vector3 leaf(std::fabs(own.x) - 0.198f, own.y - 0.165f, own.z);
        body = Join(body, Egg(leaf, {0.022f, 0.045f, 0.026f}), 0.012f);
        // Folds the belly into 18 sectors of 20 degrees. Within one, the angle runs to 10 degrees
        // either way, and times 18 that is half a turn, so each flute is fullest in its middle and
        // falls to nothing at its edges.
        if (golden_) {
            // The lower part of the amphora's belly is fluted; two rows of beads surround the amphora.
            const Vector3 lobe = Sector(own, 18);
            if (own.y > -0.42f && own.y < -0.12f)
                body -= 0.010f * std::sqrt(Clamp01(std::cos(std::atan2(lobe.z, lobe.x) * 18) * 0.5f + 0.5f)) *
                        Smooth(-0.42f, -0.33f, own.y) * (1 - Smooth(-0.19f, -0.13f, own.y));
            body = Join(body, Ball(Sector(own, 30) - Vector3(0.186f, 0.232f, 0), 0.0115f), 0.004f);
            body = Join(body, Ball(Sector(own, 34) - Vector3(0.202f, -0.112f, 0), 0.0115f), 0.004f);
        }
        // Near the axis the patterns that run around the jar would crowd together, so the detail
        // stops there.
        if (fine && radius > 0.04f) {
            if (golden_)
                body -= 0.0055f * Figure(own);
            else
                // Ring-shaped marks of the potter's fingers.
                body += 0.0003f * std::sin(own.y * 420) + 0.0012f * rough_.At(own * 2);
        }
        // A piece of the lip is broken off.
        body = Cut(body, Egg(own - Vector3(0.09f, 0.50f, -0.09f), {0.050f, 0.035f, 0.045f}) + 0.016f * rough_.At(own),
                   0.003f);
        // The clay body carries the tag Brass, and Paint looks for that same tag to draw the
        // figures. Change both together.
        Add(clay, body, golden_ ? Stuff::Gold : Stuff::Brass);
        if (!golden_)
            for (const auto& [turn, up, size] : {std::tuple(0.55f, -0.245f, 0.019f),
                                                 {0.75f, -0.265f, 0.014f},
                                                 {0.62f, -0.285f, 0.012f},
                                                 {-1.1f, 0.185f, 0.017f},
                                                 {-0.96f, 0.205f, 0.012f},
                                                 {2.6f, -0.06f, 0.02f}}) {
                // Points outwards and slightly down; an angle of 0 faces -z, and positive angles
                // turn towards +x.
                const Vector3 way(std::sin(turn), -0.15f, -std::cos(turn));
                // Walks inwards from 0.3, outside the widest radius of 0.24, until it meets the
                // wall, so that the shell sits on the surface whatever the profile. At height
                // -0.06 it stops near 0.21. The limit of 0.05 ends the walk if no wall is met.
                float out = 0.3f;
                while (out > 0.05f && shape_.Away({out, up}) > 0) out -= 0.002f;
                Add(clay, Barnacle(own, {way.x * out, up, way.z * out}, way, size), Stuff::Shell, 0.003f);
            }
        return clay;
    }

    Color Paint(const Spot& spot, Color usual) const {
        // The gold amphora has its figures in the form already, so they aren't painted again.
        // Shells keep their usual colour.
        if (spot.Of == Stuff::Gold) return Gilded(spot, usual);
        if (spot.Of != Stuff::Brass) return usual;
        const Vector3 own = spot.At - Vector3(0, 0.5f, 0);
        const float cloud = rough_.At(own * 0.5f), grain = rough_.At(own * 3.5f);
        Color color =
            Lerp(Color(0.70f, 0.36f, 0.17f), Color(0.93f, 0.60f, 0.34f), 0.55f + 0.35f * cloud + 0.15f * grain);
        // The black paint has worn off at edges and in patches.
        const float lost = Smooth(0.42f, 0.62f, 0.7f * rough_.At(own * 0.8f) + 0.35f * grain + 0.55f * spot.Edge);
        const Color black = Lerp(Color(0.075f, 0.06f, 0.055f), Color(0.20f, 0.14f, 0.11f), 0.4f + 0.5f * cloud);
        // Even where the paint is fully worn, 15 percent of the black remains as a stain.
        color = Lerp(color, black, Figure(own) * (1 - 0.85f * lost));
        // Noise passes through zero along thin winding curves, and these become the cracks. The
        // offset keeps them from following the clouds of colour, which use nearly the same scale.
        const float crack = std::fabs(rough_.At(own * 0.45f + Vector3(3, 0, 1))) + 0.012f * grain;
        color = color * (1 - 0.45f * (1 - Smooth(0.004f, 0.02f, crack)));
        return Lain(spot, color, 0.25f);
    }

private:
    // Expects a point relative to the jar's centre. The handles and the neck return early; below
    // them, bands are merged with Max, so overlapping motifs never weaken each other.
    float Figure(Vector3 own) const {
        const float y = own.y, radius = Vector2(own.x, own.z).Length();
        // The handles are all black on clay and plain on gold.
        if (std::fabs(own.x) > 0.09f && y > 0.15f && handle_({std::fabs(own.x), own.y, own.z}).Away < 0.004f)
            return golden_ ? 0.f : 1.f;
        if (y > 0.305f) return golden_ ? Rays(own, 0.31f, 0.40f, 12, 0.075f) : 1.f;
        float ink = 0;
        for (const float line : {0.262f, 0.196f, 0.130f, -0.118f, -0.196f, -0.206f})
            ink = Max(ink, Stripe(y, line, 0.0042f));
        ink = Max(ink, Rays(own, 0.268f, 0.303f, 20, 0.12f));
        if (golden_) {
            // On gold the figures end at -0.12, where the flutes begin.
            if (y < -0.1f) return ink * (y > -0.12f ? 1.f : 0.f);
        } else {
            // The wall narrows quickly towards the foot, so the rays take the real radius here to
            // keep their gaps in proportion. The lower limit stops them from vanishing near the
            // axis.
            ink = Max(ink, Rays(own, -0.42f, -0.215f, 14, Max(radius, 0.05f)));
            if (y < -0.425f) ink = 1;
            // Measures the running spirals in units of one repeat, 22 around the jar. The band
            // reaches from y -0.187 to -0.127.
            const float wave = Aside(own, 22, 1) * 22 / (2 * Pi), curl = (y + 0.157f) / 0.030f;
            const Vector2 off(wave, curl * 0.55f);
            // The angle from atan2 jumps by a full turn, which leaves the sine of `winds`
            // unchanged, so the spiral shows no break.
            const float winds = off.Length() * 15 - std::atan2(off.y, off.x);
            ink = Max(ink, std::fabs(curl) < 1 ? Smooth(0.1f, 0.5f, std::sin(winds)) * Ink(off.Length() - 0.46f, 0.02f)
                                               : 0.f);
        }
        // Counts turns from -0.5 to 0.5, with 0 at the front. Times 26 this spans a whole number
        // of spirals, so the band closes at the back.
        const float around = std::atan2(own.x, -own.z) / (2 * Pi);
        ink = Max(ink, Meander({around * 26, (y - 0.141f) / 0.046f}));
        ink = Max(ink, y > 0.2f && y < 0.258f ? Rays(own, 0.205f, 0.256f, 26, 0.20f) : 0.f);
        if (y > -0.115f && y < 0.125f) {
            // Four fish share a circle of radius 0.237, which gives each about 0.372. A fish is
            // about 0.30 long, and the rest is room for the weed.
            const float place = Aside(own, 4, 0.237f);
            ink = Max(ink, PaintedFish({place / 0.30f, (y - 0.004f) / 0.30f}));
            const float weed = Aside(own, 4, 0.237f, 0.5f), bend = weed - 0.010f * std::sin(y * 42);
            ink = Max(ink, Ink(std::fabs(bend) - 0.0035f));
            // The leaves come in pairs 0.034 apart. Subtracting a part of the distance from the
            // stem makes them slant upwards as they go out.
            const float row = y / 0.034f, leaf = Aside(row) * 0.034f - std::fabs(bend) * 0.55f + 0.008f;
            ink =
                Max(ink, Ink(Max(std::fabs(leaf) - 0.0055f * (1 - std::fabs(bend) / 0.03f), std::fabs(bend) - 0.026f)));
        }
        return ink;
    }

    bool golden_;
    // Pairs of radius and height, from the foot up the outside, over the lip and down inside to
    // the axis. The hollow ends at 0.22, so the belly below is solid.
    Lathe shape_{{{0, -0.5f},       {0.085f, -0.5f},  {0.085f, -0.5f}, {0.092f, -0.482f}, {0.064f, -0.455f},
                  {0.052f, -0.43f}, {0.085f, -0.36f}, {0.15f, -0.24f}, {0.205f, -0.1f},   {0.235f, 0.03f},
                  {0.24f, 0.11f},   {0.22f, 0.19f},   {0.17f, 0.25f},  {0.105f, 0.29f},   {0.080f, 0.305f},
                  {0.080f, 0.305f}, {0.075f, 0.33f},  {0.068f, 0.41f}, {0.08f, 0.45f},    {0.115f, 0.465f},
                  {0.124f, 0.485f}, {0.110f, 0.5f},   {0.085f, 0.49f}, {0.055f, 0.44f},   {0.048f, 0.33f},
                  {0.060f, 0.26f},  {0, 0.22f}}};
    // Only the handle at positive x is listed. Both ends lie within the wall, so that no gap shows
    // where they join.
    Line handle_{{{{0.062f, 0.405f, 0}, 0.017f},
                  {{0.11f, 0.445f, 0}, 0.0185f},
                  {{0.165f, 0.440f, 0}, 0.019f},
                  {{0.205f, 0.395f, 0}, 0.019f},
                  {{0.218f, 0.32f, 0}, 0.0185f},
                  {{0.212f, 0.24f, 0}, 0.018f},
                  {{0.198f, 0.17f, 0}, 0.020f}}};
    SimplexNoise rough_{121, 12};
};

Sculpture WineJar(bool golden) {
    const Wine jar(golden);
    // The two pieces overlap between y 0.6 and 0.75. Form and Paint hold their own copies of the
    // jar, so they stay valid after this function returns.
    return {.Name = golden ? "GoldenAmphora" : "Amphora",
            .Around = Box::FromMinMax({-0.28f, -0.01f, -0.28f}, {0.28f, 1.02f, 0.28f}),
            .Form = jar,
            .Pieces = {Box::FromMinMax({-0.3f, -0.1f, -0.3f}, {0.3f, 0.75f, 0.3f}),
                       Box::FromMinMax({-0.3f, 0.6f, -0.3f}, {0.3f, 1.1f, 0.3f})},
            .Triangles = golden ? 6000 : 4500,
            .Moss = 0.25f,
            .Fineness = 200,
            .Paint = [=](const Spot& spot, Color usual) { return jar.Paint(spot, usual); }};
}

// A white porcelain vase, painted with waves, lotus and carp in cobalt blue. It was broken and mended with gold.
class Vase {
public:
    Clay operator()(Vector3 at, bool fine) const {
        Clay clay;
        const Vector3 own = at - AxisY * 0.5f;
        float body = shape_(own);
        const float seam = Seam(own);
        // The ridge of the mend is a little wider than the gold painted on it, which fades out by
        // 0.0048.
        if (fine) body -= 0.0022f * (1 - Smooth(0.002f, 0.0055f, seam));
        body = Cut(body,
                   Egg(own - Vector3(-0.085f, 0.503f, -0.105f), {0.035f, 0.026f, 0.035f}) + 0.01f * rough_.At(own * 2),
                   0.002f);
        Add(clay, body, Stuff::Pearl);
        return clay;
    }

    Color Paint(const Spot& spot, Color) const {
        const Vector3 own = spot.At - AxisY * 0.5f;
        const float cloud = rough_.At(own * 0.4f), flow = rough_.At(own * 1.6f);
        Color color = Lerp(Color(0.86f, 0.90f, 0.92f), Color(0.97f, 0.98f, 0.97f), 0.6f + 0.5f * cloud);
        const Vector2 ink = Drawn(own); // x: strength of the lines, y: of the lighter fill
        // The pale fill goes on before the dark lines so that the lines stay sharp on top.
        color = Lerp(color, Lerp(Color(0.42f, 0.56f, 0.86f), Color(0.22f, 0.36f, 0.74f), 0.5f + 0.7f * flow),
                     0.85f * ink.y);
        color = Lerp(color, Lerp(Color(0.03f, 0.08f, 0.36f), Color(0.10f, 0.20f, 0.56f), 0.5f + 0.8f * flow), ink.x);
        // A fixed light from the upper front is painted into the glaze. The power of 60 narrows
        // its white highlight to a small spot.
        const float glint = Max(Dot(spot.Normal, Vector3(-0.46f, 0.52f, -0.72f)), 0.0f);
        color = color * (0.82f + 0.18f * glint) + White * (0.45f * std::pow(glint, 60.0f));
        // Gold is laid on last, so it covers both glaze and drawing.
        const float gold = 1 - Smooth(0.0028f, 0.0048f, Seam(own));
        color = Lerp(color, Gilded(spot, Color(0.93f, 0.68f, 0.24f)), gold);
        return Lain(spot, color, own.y < -0.3f ? 0.30f : 0.12f);
    }

private:
    // Distance from the mended cracks, which start at one point on the belly.
    float Seam(Vector3 own) const {
        // The cracks stay on the front, between about y -0.19 and 0.26. Elsewhere 1 is far above
        // the widths tested by the callers, so neither ridge nor gold appears.
        if (own.z > 0.1f || own.y > 0.30f || own.y < -0.30f) return 1;
        // The factor 0.26 is close to the belly's radius and turns the angle into a length along
        // the wall, in the same unit as the height.
        const float turn = std::atan2(own.x, -own.z) * 0.26f;
        // Noise bends the point rather than the strokes, so straight strokes come out as jagged
        // cracks that still meet.
        const Vector2 at(turn - 0.115f + 0.022f * rough_.At(own * 0.8f) + 0.006f * rough_.At(own * 3),
                         own.y - 0.105f + 0.018f * rough_.At(own * 0.8f + Vector3(2, 5, 1)));
        float away = 1;
        const auto line = [&](Vector2 from, Vector2 to) { away = Min(away, Stroke(at, from, to)); };
        line({0, 0}, {0.055f, 0.15f}), line({0, 0}, {0.15f, 0.02f}), line({0, 0}, {0.030f, -0.16f});
        // The downward crack forks at its lower end.
        line({0.030f, -0.16f}, {-0.010f, -0.29f}), line({0.030f, -0.16f}, {0.13f, -0.21f});
        return away;
    }

    // Returns the line strength in x and the fill in y. Order matters: waves and petals overwrite
    // what lies beneath them, while the other motifs are merged with Max.
    Vector2 Drawn(Vector3 own) const {
        const float y = own.y;
        float line = 0, wash = 0;
        // Fills the inside of a shape with `tint` and draws a line along its edge. A tint of 0
        // adds the line alone.
        const auto outline = [&](float away, float tint) {
            wash = Max(wash, tint * Ink(away));
            line = Max(line, Ink(std::fabs(away) - 0.0016f, 0.0018f));
        };
        for (const float ring : {-0.462f, -0.424f, -0.416f, -0.268f, 0.158f, 0.168f, 0.292f, 0.300f, 0.392f, 0.448f})
            line = Max(line, Stripe(y, ring, 0.0024f));
        line = Max(line, Ink(0.478f - y)); // the lip
        // Overlapping waves at the foot.
        if (y > -0.415f && y < -0.27f) {
            for (int row = 0; row < 6; ++row) {
                // Every second row is moved by half a wave.
                const Vector2 off(Aside(own, 20, 0.185f, static_cast<float>(row % 2) * 0.5f),
                                  y + 0.418f - 0.024f * static_cast<float>(row));
                const float away = off.Length();
                if (off.y < 0 || away > 0.0345f) continue;
                // Plain assignment lets each higher row cover the one below. The remainder draws
                // three arcs, at 0.0085, 0.020 and 0.0315.
                line = Ink(std::fabs(std::fmod(away, 0.0115f) - 0.0085f) - 0.0022f);
                wash = away > 0.023f ? 0.35f : 0.f;
            }
        }
        const auto leaves = [&](float low, float high, int count, float radius) {
            const float up = (y - low) / (high - low);
            if (up < 0 || up > 1) return;
            const float half = Pi * radius / static_cast<float>(count), aside = std::fabs(Aside(own, count, radius));
            // The leaf swells slightly above its base and closes to a point at `high`, where the
            // root reaches zero.
            outline(aside - half * 0.88f * std::sqrt(1 - up) * (0.75f + 0.5f * up), 0.55f);
            line = Max(line, Ink(Max(aside - 0.0014f, 0.f), 0.0018f) * (up < 0.7f ? 1.f : 0.f));
        };
        leaves(0.304f, 0.388f, 12, 0.095f);
        leaves(0.172f, 0.290f, 18, 0.145f);
        if (y > -0.265f && y < 0.155f) {
            // Three large flowers, with carp between them.
            const Vector2 flower(Aside(own, 3, 0.262f), y + 0.040f);
            const float away = flower.Length(), turn = std::atan2(flower.y, flower.x);
            // Layers must run from the largest to the smallest, because each clears the lines and
            // replaces the fill of the one behind it.
            for (const auto& [size, count, shift, tint] :
                 {std::tuple(0.100f, 9, 0.0f, 0.30f), {0.072f, 9, 0.5f, 0.50f}, {0.045f, 7, 0.2f, 0.75f}}) {
                const float petal = turn * static_cast<float>(count) / (2 * Pi) + shift, off = Aside(petal);
                // At a petal's middle the rim is at full size; halfway to the next it drops to
                // 0.475 of that, so the outer layer dips from 0.100 to 0.0475.
                const float rim = size * (1 - 1.4f * off * off - 0.35f * std::fabs(off));
                if (away < rim + 0.003f) {
                    wash = tint * Smooth(size * 0.3f, size, away), line = 0;
                    outline(away - rim, 0);
                    line = Max(line, 0.6f * Ink(std::fabs(off) * size - 0.001f, 0.0018f));
                }
            }
            outline(away - 0.013f, 0.9f);
            const Vector2 carp(Aside(own, 3, 0.262f, 0.5f), y + 0.045f);
            // Turns the fish by about 70 degrees, so that its head points up and a little to one
            // side. The factors keep its size, as their squares add up to almost 1.
            const Vector2 fish(-carp.y * 0.94f + carp.x * 0.34f, carp.x * 0.94f + carp.y * 0.34f);
            const float painted = PaintedFish(fish / 0.235f);
            if (painted > 0) line = Max(line, painted * 0.9f);
            // Tendrils with small leaves run around the vase, above and below the flowers.
            const float round = std::atan2(own.x, -own.z) * 3;
            for (const float side : {-1.0f, 1.0f}) {
                // The vine sways six times around the vase, a whole number, so it meets itself at
                // the back.
                const float vine = y + 0.045f - side * (0.145f + 0.022f * std::cos(round * 2));
                // Keeps the tendrils clear of the flowers, whose petals reach 0.100.
                if (away < 0.112f) continue;
                line = Max(line, Ink(std::fabs(vine) - 0.0018f));
                const float step = Aside(own, 30, 0.262f);
                // The absolute value puts a leaf on either side of the stem, and the part of
                // `vine` taken off tilts it.
                const Vector2 leaf(step - vine * 0.5f, std::fabs(vine) - 0.014f);
                outline(Vector2(leaf.x * 1.9f, leaf.y).Length() - 0.0115f, 0.6f);
            }
        }
        return {Clamp01(line), Clamp01(wash)};
    }

    // Radius and height again, from foot to lip and back inside; the hollow reaches down to 0.30.
    Lathe shape_{{{0, -0.5f},      {0.13f, -0.5f},  {0.13f, -0.5f},  {0.138f, -0.482f}, {0.132f, -0.455f},
                  {0.16f, -0.36f}, {0.24f, -0.15f}, {0.27f, 0.02f},  {0.25f, 0.16f},    {0.17f, 0.27f},
                  {0.1f, 0.33f},   {0.08f, 0.38f},  {0.085f, 0.44f}, {0.12f, 0.48f},    {0.142f, 0.493f},
                  {0.135f, 0.5f},  {0.1f, 0.48f},   {0.065f, 0.43f}, {0.06f, 0.38f},    {0.08f, 0.33f},
                  {0, 0.30f}}};
    SimplexNoise rough_{191, 11};
};

Sculpture China() {
    const Vase vase;
    // The pieces overlap between y 0.76 and 0.82, and the vase is copied into both Form and Paint.
    return {.Name = "PorcelainVase",
            .Around = Box::FromMinMax({-0.29f, -0.01f, -0.29f}, {0.29f, 1.02f, 0.29f}),
            .Form = vase,
            .Pieces = {Box::FromMinMax({-0.3f, -0.1f, -0.3f}, {0.3f, 0.82f, 0.3f}),
                       Box::FromMinMax({-0.3f, 0.76f, -0.3f}, {0.3f, 1.1f, 0.3f})},
            .Triangles = 5500,
            .Fineness = 190,
            .Paint = [=](const Spot& spot, Color usual) { return vase.Paint(spot, usual); }};
}

} // namespace

// Builds the list anew on each call: clay amphora, gold amphora, then the vase.
std::vector<Sculpture> Pottery() { return {WineJar(false), WineJar(true), China()}; }

} // namespace sculpt
