/*
 * Defines a wrecked galleon on the sea bed as a distance function. For each point, the call
 * operator starts with empty clay and adds hull, decks and masts in the ship's tilted coordinates,
 * then treasure and rubble. Top and Wide describe the ship's side, and the ports, galleries, rails
 * and ropes are placed with them, so changing either moves these fittings too. Order matters,
 * because carving affects what has been added so far and nothing that comes later. SunkenGalleon
 * wraps the shape together with its settings and a function that lights the glass.
 */
#include "Sculpture.h"

#include <cmath>

namespace sculpt {
namespace {

// In the ship's own coordinates the bow is towards -x and the stern towards +x. Most fittings use
// the absolute value of z and so appear on both sides; the hole, the spilled gold and the fallen
// mast are on the viewer's side, at negative z.
class Galleon {
public:
    // `fine` switches on small details such as planks, grain and coins. Without it, the large
    // shapes stay the same and less noise has to be calculated.
    Clay operator()(Vector3 at, bool fine) const {
        Clay clay;
        // Tilts the ship. Adding to y after the turn sinks it by 0.024 along its own axis.
        const Vector3 own = Turned(at - Vector3(0.02f, 0.0f, 0.05f), -15, 18, 5) + AxisY * 0.024f;
        Hull(clay, own, fine);
        Decks(clay, own, fine);
        Masts(clay, own, fine);
        // Gold coins spill out of the hole in the ship's side.
        const Vector3 heap = own - Vector3(0.045f, 0.070f, -0.050f);
        // One heap tilts with the ship and lies in the hold, the other lies level on the ground in
        // front of it. The wide seam makes them one slope.
        float gold = Join(Egg(heap, {0.12f, 0.062f, 0.080f}),
                          Egg(at - Vector3(0.02f, -0.005f, -0.21f), {0.13f, 0.045f, 0.075f}), 0.03f);
        gold += 0.006f * rough_.At(at * 4);
        if (fine && gold < 0.03f) {
            const Vector2 coins = coins_.At(at);
            // Bumps of up to 0.007 grow as coins.x falls from 0.62 to 0.30. The check above skips
            // this noise for points further from the gold.
            gold -= 0.007f * Smooth(0.62f, 0.30f, coins.x);
        }
        Add(clay, gold, Stuff::Gold);
        // Placed relative to `at` rather than `own`, so the chest doesn't tilt with the ship.
        const Vector3 chest = Turned(at - Vector3(-0.15f, 0.040f, -0.245f), 8, 28, -10);
        float box = Block(chest, {0.044f, 0.026f, 0.030f}, 0.004f);
        Add(clay, box, Stuff::Wood);
        // The absolute value gives two bands, at x = -0.028 and 0.028. They are 0.003 higher and
        // deeper than the box on each side, so they stand out from it.
        Add(clay, Block(Vector3(std::fabs(chest.x) - 0.028f, chest.y, chest.z), {0.006f, 0.029f, 0.033f}, 0.002f),
            Stuff::Brass);
        Add(clay, Egg(chest - AxisY * 0.026f, {0.036f, 0.018f, 0.024f}) + 0.003f * rough_.At(at * 12), Stuff::Gold);
        // Moves the origin to the hinge at the upper rear edge, turns there, then shifts by half
        // the lid's depth. This way the lid swings about its edge instead of its centre.
        const Vector3 lid = Turned(chest - Vector3(0, 0.030f, 0.032f), -65, 0, 0) - Vector3(0, 0, -0.030f);
        Add(clay, Block(lid, {0.044f, 0.009f, 0.030f}, 0.004f), Stuff::Wood);
        const float sand = Rubble(at - Vector3(0, -0.025f, 0.02f), {0.53f, 0.065f, 0.30f}, 98);
        // Added last, so that its soft seam can blend with everything above. A part added
        // afterwards would meet the sand with a sharp edge.
        Add(clay, sand, Stuff::Stone, 0.012f);
        return clay;
    }

private:
    static float Step(float x, float at) { return Smooth(at - 0.006f, at + 0.006f, x); }
    // Height of the ship's side at x, from the bow at -0.43 to the stern at 0.43.
    static float Top(float x) {
        // The rim curves up towards both ends and has steps for the raised decks: Top(0) is 0.185,
        // Top(0.42) about 0.375.
        const float sheer = 0.185f + 0.30f * x * x + (x > 0 ? 0.10f * x : 0);
        return sheer + 0.050f * Step(x, 0.13f) + 0.045f * Step(x, 0.28f) + 0.045f * Step(-x, 0.21f);
    }
    // Half the hull's width at the x and y of a point; z is ignored. `low` is the height of the
    // bottom, which rises from 0.012 amidships to 0.212 at the bow. Above it, the side widens in a
    // quarter circle over 0.13. Amidships this gives 0.118 at y = 0.15, and 30% less at y = 0.40.
    static float Wide(Vector3 at) {
        const float bow = Clamp01((-0.06f - at.x) / 0.36f), stern = Clamp01((at.x - 0.05f) / 0.38f);
        const float low = 0.012f + 0.20f * bow * bow * bow + 0.05f * stern * stern * stern;
        const float share = Clamp01((at.y - low) / 0.13f), round = std::sqrt(Max(1 - (1 - share) * (1 - share), 0.f));
        const float wide = 0.118f * std::sqrt(Max(1 - std::pow(bow, 2.4f), 0.f)) * (1 - 0.22f * stern * stern);
        const float inward = Clamp01((at.y - 0.15f) / 0.25f); // the upper part leans inwards, as on real galleons
        // Below the bottom the result shrinks with depth and turns negative, so the distance keeps
        // growing underneath the ship.
        return wide * (0.12f + 0.88f * round) * (1 - 0.30f * inward) - (at.y < low ? (low - at.y) : 0);
    }

    void Hull(Clay& clay, Vector3 own, bool fine) const {
        const float x = own.x, top = Top(x), wide = Wide(own), side = std::fabs(own.z);
        const float ends = std::fabs(x + 0.005f) - 0.425f;
        // The difference in width is measured horizontally, which is more than the true distance
        // where the side slopes. The factor 0.75 makes up for that.
        float skin = Max((side - wide) * 0.75f, ends);
        const float band = top - own.y; // below the rim
        float wale = 0;
        for (const float place : {0.010f, 0.052f, 0.105f})
            wale = Max(wale, 1 - Smooth(0.004f, 0.008f, std::fabs(band - place)));
        // A smaller distance moves the surface outwards, so the three wales stand out by 0.006.
        // They are measured from the rim and follow its steps.
        skin -= 0.006f * wale;
        if (fine && skin < 0.03f) {
            // Planks are 0.0145 high. Aside works in rows here, so its result is scaled back to a
            // length.
            const float row = band / 0.0145f, seam = std::fabs(Aside(row)) * 0.0145f;
            skin += 0.0025f * (1 - Smooth(0.0005f, 0.0025f, seam)) * (1 - wale) +
                    0.0012f * grain_.At({x * 4, own.y * 50, own.z * 4});
        }
        // Has to follow the wales and grooves, so that the rim stays a clean cut at `top`.
        skin = Max(skin, own.y - top);
        // The wales at 0.010 and 0.052 below the rim are gold, the one at 0.105 is wood.
        Stuff of = wale > 0.5f     ? (band < 0.06f ? Stuff::Gold : Stuff::Wood)
                   : band < 0.048f ? Stuff::Paint
                                   : Stuff::Wood;
        // The ship is hollow above its deck and in its hold.
        const float deck = top - 0.036f;
        // Lies 0.016 inside the hull, which leaves walls of about that thickness.
        const float inner = Max((side - wide + 0.016f) * 0.75f, std::fabs(x + 0.005f) - 0.405f);
        // The hold ends 0.016 below the deck's surface. That layer remains as the deck when the
        // space above it and the hold are cut out separately.
        float hold = Max(inner, Max(own.y - deck + 0.016f, 0.03f - own.y));
        skin = Cut(skin, Max(inner, deck - own.y), 0.002f);
        skin = Cut(skin, hold, 0.002f);
        // Coarse and finer noise make the edge of the hole ragged. It is cut before the skin is
        // added to the clay, so it doesn't touch the ribs below.
        const float hole = Egg(own - Vector3(0.055f, 0.145f, -0.115f), {0.088f, 0.090f, 0.090f}) +
                           0.030f * rough_.At(own * 2.2f) + 0.012f * rough_.At(own * 6);
        skin = Cut(skin, hole, 0.002f);
        Add(clay, skin, of);
        const float rib = std::fabs(Aside(x, 0.052f));
        // Ribs are limited to x from -0.085 to 0.175, around the hole, where they can be seen as
        // bare timbers.
        if (std::fabs(x - 0.045f) < 0.13f) {
            const float beam = Max(Max(std::fabs((side - wide + 0.018f) * 0.75f) - 0.007f, rib - 0.007f),
                                   Max(own.y - deck, 0.025f - own.y));
            Add(clay, beam, Stuff::Wood);
        }
        // Gun ports with open lids.
        for (const float place : {-0.29f, -0.21f, -0.13f, 0.17f, 0.25f, 0.33f}) {
            // Ports lie further below the rim where it is stepped up, which keeps them low on the
            // hull: about 0.112 high at x = -0.13 and 0.136 at x = 0.17.
            const float up = Top(place) - (place > 0.13f ? 0.125f : place < -0.2f ? 0.12f : 0.078f);
            // Coordinates with their origin on the hull's surface and z pointing outwards, on both
            // sides of the ship.
            const Vector3 port(x - place, own.y - up, side - Wide({place, up, 0}));
            // Frame, gun and lid fit within this radius, so distant points can skip them.
            if (port.Length() > 0.08f) continue;
            const float frame = Block(port, {0.0165f, 0.0165f, 0.007f}, 0.003f),
                        open = Block(port, {0.0115f, 0.0115f, 0.02f}, 0.002f);
            Add(clay, frame, Stuff::Gold);
            // Cuts through frame and hull alike. The gun must be added afterwards, or it would be
            // cut away as well.
            Carve(clay, open, Stuff::Dark);
            Add(clay, Stick(port, {0, 0, -0.02f}, {0, 0.002f, 0.030f}, 0.0072f, 0.0062f), Stuff::Bronze);
            Add(clay, Block(Turned(port - Vector3(0, 0.017f, 0.011f), -28, 0, 0), {0.0145f, 0.0035f, 0.013f}, 0.002f),
                Stuff::Paint);
        }
    }

    void Decks(Clay& clay, Vector3 own, bool fine) const {
        // Galleries at the stern: rows of windows with golden frames.
        const float side = std::fabs(own.z), top = Top(0.42f);
        const Vector3 stern(own.x - 0.428f, own.y - top + 0.062f, own.z);
        if (stern.Length() < 0.2f) {
            float board = Block(stern, {0.012f, 0.066f, 0.078f}, 0.004f);
            Add(clay, board, Stuff::Paint);
            // Divides the stern into a grid of windows. The rows are centred at y = -0.050, -0.004
            // and 0.042, and the limits below end the pattern near the edge of the board.
            const float column = stern.z / 0.026f, row = (stern.y + 0.004f) / 0.046f;
            const Vector3 pane(stern.x - 0.012f, Aside(row) * 0.046f, Aside(column) * 0.026f);
            if (std::fabs(stern.y) < 0.055f && side < 0.068f) {
                Add(clay, Block(pane, {0.006f, 0.019f, 0.0105f}, 0.003f), Stuff::Gold);
                const float glass = Block(pane - Vector3(0.006f, 0, 0), {0.004f, 0.0145f, 0.0068f}, 0.001f);
                Carve(clay, glass, Stuff::Glass);
            }
            // Folds space into three lanterns, at z = 0 and 0.056 to either side; the change at
            // 0.028 is halfway between them.
            const Vector3 light(own.x - 0.435f, own.y - top - 0.038f, side - (side > 0.028f ? 0.056f : 0));
            Add(clay, Stick(light, {0, -0.045f, 0}, {0, -0.01f, 0}, 0.0055f, 0.0055f), Stuff::Gold);
            Add(clay, Egg(light, {0.0145f, 0.020f, 0.0145f}), Stuff::Glass);
            Add(clay, Egg(light - AxisY * 0.019f, {0.012f, 0.010f, 0.012f}), Stuff::Gold);
        }
        const Vector3 gallery(own.x - 0.355f, own.y - top + 0.078f, side - Wide({0.355f, top - 0.078f, 0}));
        if (gallery.Length() < 0.15f) {
            Add(clay, Block(gallery, {0.062f, 0.024f, 0.015f}, 0.006f), Stuff::Gold);
            const float column = gallery.x / 0.029f;
            const Vector3 pane(Aside(column) * 0.029f, gallery.y, gallery.z - 0.016f);
            const float glass = Block(pane, {0.0095f, 0.0145f, 0.006f}, 0.002f);
            // The same rule as in Carve, restricted to the middle of the gallery so that no pane
            // cuts into its ends.
            if (std::fabs(gallery.x) < 0.05f && -glass > clay.Away) clay.Away = -glass, clay.Of = Stuff::Glass;
        }
        // The beak with a golden lion, under the bowsprit.
        Add(clay, Stick(own, {-0.37f, 0.235f, 0}, {-0.535f, 0.265f, 0}, 0.028f, 0.010f), Stuff::Wood, 0.008f);
        Add(clay,
            Egg(own - Vector3(-0.535f, 0.278f, 0), {0.030f, 0.022f, 0.017f}) + (fine ? 0.003f * rough_.At(own * 9) : 0),
            Stuff::Gold, 0.006f);
        Add(clay, Ball(own - Vector3(-0.557f, 0.297f, 0), 0.0175f), Stuff::Gold, 0.008f);
        Add(clay, Stick(own, {-0.33f, 0.285f, 0}, {-0.595f, 0.405f, 0}, 0.0135f, 0.007f), Stuff::Wood);
        const float post = std::fabs(Aside(own.x, 0.034f));
        // A thin sheet that follows the rim, 0.007 inside the hull. Handrail and posts are cut out
        // of it below.
        const float rail =
            Max(std::fabs(side - Wide({own.x, Top(own.x), 0}) + 0.007f) - 0.005f, std::fabs(own.x) - 0.415f);
        const float above = own.y - Top(own.x);
        // Rails stand on the raised decks fore and aft, with gaps where the noise reaches 0.35.
        if (std::fabs(above) < 0.06f && (own.x > 0.14f || own.x < -0.22f) && worn_.At(own * 1.3f) < 0.35f)
            Add(clay,
                Max(rail,
                    Min(std::fabs(above - 0.026f) - 0.0045f, Max(post - 0.0045f, std::fabs(above - 0.012f) - 0.014f))) *
                    0.8f,
                Stuff::Wood);
    }

    // A yard with a torn sail, or without one if `drop` is 0.
    void Sail(Clay& clay, Vector3 own, Vector3 yard, float half, float drop, float turned) const {
        const Vector3 off = Turned(own - yard, 0, turned, 0);
        // The radius covers the yard and its cloth, so distant points skip the noise.
        if (off.Length() > half + drop + 0.1f) return;
        Add(clay, Stick(off, {-half, 0.002f, 0}, {half, -0.006f, 0}, 0.0075f, 0.0075f), Stuff::Wood);
        if (drop <= 0) return;
        const float down = -off.y / drop, belly = 0.030f * std::sin(Pi * Clamp01(down)) + 0.006f * std::sin(off.x * 60);
        // Length of the cloth at this x: 80% of `drop` where the noise is 0. The yard's position
        // is part of the input, so the sails tear differently.
        const float rags = drop * (0.80f + 0.45f * rough_.At(Vector3(off.x * 2.2f, yard.y * 9, yard.x * 7)));
        float cloth = Max(std::fabs(off.z + belly) - 0.0050f,
                          Max(std::fabs(off.x) - half * (0.90f + 0.06f * down), Max(off.y, -off.y - rags)));
        // Where the noise exceeds 0.42 the second value is positive, which counts as outside and
        // makes a hole.
        cloth = Max(cloth * 0.8f, 0.030f * (rough_.At({off.x * 2.6f + 3, off.y * 2.6f, yard.x * 5}) - 0.42f));
        Add(clay, cloth, Stuff::Sail);
    }

    void Masts(Clay& clay, Vector3 own, bool fine) const {
        const struct {
            float X, High, Thick, Lean;
        } masts[] = {
            {-0.235f, 0.66f, 0.0135f, -0.02f}, {0.005f, 0.86f, 0.0165f, 0.01f}, {0.235f, 0.43f, 0.0125f, 0.02f}};
        for (const auto& mast : masts) {
            // The foot is below the deck, so no gap shows where the mast goes through it.
            const Vector3 foot(mast.X, 0.10f, 0), top(mast.X + mast.Lean, mast.High, 0);
            Add(clay,
                Stick(own, foot, top, mast.Thick, mast.Thick * 0.55f) +
                    (fine ? 0.0015f * grain_.At({own.x * 9, own.y, own.z * 9}) : 0),
                Stuff::Wood);
            const Vector3 nest = own - Lerp(foot, top, 0.68f);
            // The inner drum sits 0.012 higher than the outer one, which leaves a floor of that
            // thickness in the crow's nest.
            Add(clay,
                Cut(Drum(nest, 0.018f, 0.030f, 0.014f, 0.003f),
                    Drum(nest - AxisY * 0.012f, 0.012f, 0.025f, 0.014f, 0.002f), 0.002f),
                Stuff::Wood);
            // Ropes from the mast to the sides.
            for (const float back : {-0.035f, 0.0f, 0.035f}) {
                // Mirrors z, so these three ropes per mast appear on both sides.
                const Vector3 pair(own.x, own.y, std::fabs(own.z));
                const float rim = Top(mast.X + back);
                Add(clay,
                    Stick(pair, Lerp(foot, top, 0.66f), {mast.X + back, rim, Wide({mast.X + back, rim, 0})}, 0.0042f,
                          0.0046f),
                    Stuff::Wood);
            }
        }
        Sail(clay, own, {-0.245f, 0.505f, -0.014f}, 0.115f, 0.150f, 38);
        Sail(clay, own, {0.002f, 0.585f, -0.017f}, 0.150f, 0.210f, 38);
        Sail(clay, own, {0.010f, 0.775f, -0.014f}, 0.095f, 0.125f, 38);
        // With a drop of 0, Sail adds the bare yard and returns.
        Sail(clay, own, {-0.245f, 0.635f, -0.012f}, 0.070f, 0, 46);
        // The top of the rear mast has broken off and hangs over the ship's side.
        Add(clay, Stick(own, {0.225f, 0.435f, -0.02f}, {0.335f, 0.075f, -0.235f}, 0.0095f, 0.0065f), Stuff::Wood);
        // This yard is placed on the fallen piece of the mast, so the two have to be moved
        // together.
        Sail(clay, own, {0.268f, 0.300f, -0.112f}, 0.080f, 0.115f, 14);
        // Ropes from the bowsprit to the front mast, and from there to the middle one.
        Add(clay, Stick(own, {-0.585f, 0.40f, 0}, {-0.243f, 0.62f, 0}, 0.0042f, 0.0042f), Stuff::Wood);
        Add(clay, Stick(own, {-0.235f, 0.46f, 0}, {0.008f, 0.72f, 0}, 0.0042f, 0.0042f), Stuff::Wood);
    }

    SimplexNoise rough_{95, 5}, grain_{96, 10}, worn_{97, 6};
    WorleyNoise coins_{99, 55};
};

} // namespace

Sculpture SunkenGalleon() {
    return {.Name = "SunkenGalleon",
            .Around = Box::FromMinMax({-0.63f, -0.01f, -0.37f}, {0.60f, 0.90f, 0.40f}),
            .Form = Galleon(),
            .Triangles = 10000,
            .Picture = 2048,
            .Moss = 0.75f,
            .Fineness = 300,
            .Paint = [](const Spot& spot, Color usual) { // light in the cabins
                // Affects the stern lanterns as well as the windows, since both are Glass. Other
                // materials keep their colour and alpha.
                return spot.Of == Stuff::Glass ? Lerp(usual, Color(1, 0.74f, 0.34f), 0.85f).WithAlpha(0.9f) : usual;
            }};
}

} // namespace sculpt
