/*
 * Describes sculptures of sunken things by distance functions: an anchor with its chain, a cannon,
 * a diving helmet and a figurehead. Each of these four functions builds its noise fields and
 * curves once and returns a Sculpture whose Form holds copies of them. Form moves a position into
 * the frame of each part and adds the parts to a Clay, which carries a distance, Away, and a
 * material, Of. The order of steps counts, because cuts and rust work on what has been added so
 * far. The flag fine brings in small relief such as grooves and grain.
 */
#include "Sculpture.h"

#include <cmath>

namespace sculpt {
namespace {

// A chain along a curve. Each link is turned by 90 degrees against the next.
class Chain {
public:
    // Walks along the curve and sets a link whenever it is at least 1.32 link lengths from the end
    // of the last one, so a shorter rest of the curve stays bare. Rolls of -20 and 70 degrees take
    // turns. The inverse is stored because the distance below needs offsets in the link's own
    // axes.
    Chain(const std::vector<Line::Point>& points, float link, float thick) : half_(link * 0.5f), thick_(thick) {
        const Line way(points, 40);
        Vector3 last = points.front().At;
        for (const Line::Point& point : way.Points()) {
            const Vector3 at = point.At;
            if ((at - last).Length() < link * 1.32f) continue;
            const Quaternion turned =
                LookRotation(at - last, AxisY) * FromEuler(0, 0, links_.size() % 2 ? 70.f : -20.f);
            links_.push_back({(at + last) * 0.5f, turned.Inverse()});
            last = at;
        }
    }
    float operator()(Vector3 at) const {
        float away = 1e3f;
        for (const auto& [middle, turned] : links_) {
            const Vector3 off = at - middle;
            // A cheap estimate from a sphere around the link. With the anchor's numbers, half_
            // 0.029 and thick_ 0.0125, the link reaches 0.045 from its middle and the sphere
            // 0.064, so far + 0.01 stays below the true distance and can stand in for it. Other
            // proportions must keep that gap above 0.01.
            const float far = off.Length() - half_ * 2.2f;
            if (far > Min(away, 0.03f)) {
                away = Min(away, far + 0.01f);
                continue;
            }
            const Vector3 own = turned * off;
            // The centre line of the link lies in its x-z plane: two half circles of radius 0.62
            // half_, joined by straight sides. The next line puts a round tube around it. An
            // anchor link is 0.090 long at steps of about 0.077, so neighbours overlap.
            const Vector2 round(Max(std::fabs(own.z) - half_ * 0.5f, 0.f), own.x);
            away = Min(away, Vector2(round.Length() - half_ * 0.62f, own.y).Length() - thick_);
        }
        return away;
    }

private:
    struct Link {
        Vector3 Middle;
        Quaternion Turned;
    };
    std::vector<Link> links_;
    float half_, thick_;
};

Sculpture Anchor() {
    // These points are in the frame of the sculpture, not of the tilted anchor, so another tilt in
    // the form calls for other points here.
    const Chain chain({{{0.17f, 0.90f, -0.05f}, 0},
                       {{0.23f, 0.62f, -0.16f}, 0},
                       {{0.22f, 0.28f, -0.21f}, 0},
                       {{0.12f, 0.07f, -0.27f}, 0},
                       {{-0.12f, 0.05f, -0.27f}, 0},
                       {{-0.32f, 0.05f, -0.16f}, 0},
                       {{-0.40f, 0.05f, 0.02f}, 0}},
                      0.058f, 0.0125f);
    const SimplexNoise rust(31, 16);
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 own = Turned(at - Vector3(0, 0.06f, 0), 9, -27, -10), side = Mirrored(own);
        // The square shaft, which gets thinner at the top, and the arms with their flukes.
        const float wide = Lerp(0.042f, 0.028f, own.y / 0.85f);
        Add(clay, Block(own - Vector3(0, 0.41f, 0), {wide, 0.43f, wide}, 0.012f), Stuff::Iron);
        const Vector3 bow = side - Vector3(0, 0.39f, 0);
        // turn is the angle from the lowest point of an arc around the height 0.39, 0 at the
        // bottom and growing along the arm. The arm gets thinner up to 1.15 radians and ends at
        // 1.18, where 0.36, about the arc's radius, makes a length of the angle.
        const float turn = std::atan2(bow.x, -bow.y), thick = Lerp(0.046f, 0.026f, turn / 1.15f);
        const float arm = Max(Vector2(std::fabs(Vector2(bow.x, bow.y).Length() - 0.37f), bow.z).Length() - thick,
                              (turn - 1.18f) * 0.36f);
        Add(clay, arm, Stuff::Iron, 0.03f);
        const Vector3 palm = Turned(side - Vector3(0.318f, 0.265f, 0), 0, 0, -24);
        // The blade narrows from a half width of 0.105 at palm.y = -0.04 to a point at 0.13.
        // Because its sides slant, the difference below grows up to 1.18 times as fast as the
        // distance, and the factor 0.8 makes up for that.
        const float leaf = 0.105f * Clamp01((0.13f - palm.y) / 0.17f);
        Add(clay, Max(Block(palm, {0.016f, 0.125f, 0.105f}, 0.01f), (std::fabs(palm.z) - leaf) * 0.8f), Stuff::Iron,
            0.015f);
        // The anchor's stock: two wooden beams with iron bands.
        const Vector3 beam = own - Vector3(0, 0.73f, 0);
        const float slim = Lerp(0.052f, 0.030f, std::fabs(beam.z) / 0.36f);
        // Both beams are one block, and the groove along its middle, 0.008 wide, makes it look
        // like two.
        Add(clay, Block(beam, {slim, slim, 0.36f}, 0.012f) + (fine && std::fabs(beam.x) < 0.004f ? 0.006f : 0),
            Stuff::Wood);
        for (const float place : {0.1f, 0.25f})
            Add(clay,
                Block({beam.x, beam.y, std::fabs(beam.z) - place}, {slim + 0.008f, slim + 0.008f, 0.016f}, 0.005f),
                Stuff::Iron);
        const Vector3 ring = own - Vector3(0, 0.885f, 0);
        // Swapping y and z stands the ring upright, as Ring lies flat around its y axis.
        Add(clay, Ring({ring.x, ring.z, ring.y}, 0.062f, 0.0135f), Stuff::Iron);
        Add(clay, chain(at), Stuff::Iron);
        Add(clay, Rubble(at - Vector3(0.02f, -0.02f, 0.03f), {0.34f, 0.13f, 0.22f}, 32), Stuff::Stone, 0.02f);
        // Comes last, when the material is settled, so that rust roughens the iron and leaves wood
        // and stone alone.
        if (fine && clay.Of == Stuff::Iron) clay.Away += 0.0035f * rust.At(at) + 0.002f * rust.At(at * 2.7f);
        return clay;
    };
    return {.Name = "GreatAnchor",
            .Around = Box::FromMinMax({-0.56f, -0.01f, -0.46f}, {0.56f, 1.08f, 0.58f}),
            .Form = form,
            .Triangles = 6000,
            .Moss = 0.55f,
            .Fineness = 190};
}

Sculpture Cannon() {
    const SimplexNoise rust(41, 14);
    // Radius of the barrel, from its rear end (0) to the muzzle (1).
    const auto barrel = [](float along) {
        float thick = Lerp(0.098f, 0.066f, along);
        // A band has its full height within 0.6 of wide and is gone at wide. At 0.30 the plain
        // radius of 0.0884 grows by 0.011 to 0.0994.
        const auto band = [&](float at, float high, float wide) {
            thick += high * (1 - Smooth(wide * 0.6f, wide, std::fabs(along - at)));
        };
        band(0.02f, 0.018f, 0.025f), band(0.30f, 0.011f, 0.016f), band(0.34f, 0.006f, 0.012f);
        band(0.56f, 0.010f, 0.014f), band(0.86f, 0.008f, 0.012f), band(0.985f, 0.014f, 0.02f);
        return thick + 0.024f * Smooth(0.88f, 0.97f, along);
    };
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 place = Turned(at, 0, 24, 0);
        // The barrel lies along x. Its muzzle points to the left and a little upwards.
        const Vector3 gun = Turned(place - Vector3(0, 0.275f, 0), 0, 0, -7);
        // along runs from 0 at x = 0.40 to 1 at x = -0.40. It is clamped for the radius, so the
        // flat ends come from the second limit in the next line. The factor 0.9 there makes up for
        // some of the slope of the bands and the muzzle.
        const float along = (0.40f - gun.x) / 0.80f, away = Vector2(gun.y, gun.z).Length();
        float body = Max((away - barrel(Clamp01(along))) * 0.9f, std::fabs(gun.x) - 0.40f);
        body = Join(body, Ball(gun - Vector3(0.47f, 0, 0), 0.034f), 0.01f);
        body = Join(body, Stick(gun, {0.39f, 0, 0}, {0.46f, 0, 0}, 0.055f, 0.018f), 0.02f);
        body = Min(body, Stick(gun, {0.06f, -0.01f, -0.16f}, {0.06f, -0.01f, 0.16f}, 0.03f, 0.03f));
        // Two handles to lift the barrel.
        const Vector3 dolphin(gun.x - 0.03f, gun.y - 0.085f, std::fabs(gun.z) - 0.034f);
        body = Join(body,
                    Max(Vector2(Vector2(dolphin.x, dolphin.y).Length() - 0.048f, dolphin.z).Length() - 0.011f,
                        -dolphin.y - 0.02f),
                    0.008f);
        if (fine) {
            // turn is 0 on top of the barrel. The whole number 8 lets the pattern close around it
            // without a seam, and 0.16 * 39 is nearly two pi, so the wave is close to 0 at both
            // ends of its stretch.
            const float turn = std::atan2(gun.z, gun.y);
            if (along > 0.37f && along < 0.53f)
                body -= 0.004f * Smooth(0.1f, 0.5f, std::cos(turn * 8) * std::sin((along - 0.37f) * 39));
            if (along > 0.08f && along < 0.26f) {
                // Makes lengths of along and turn, by the barrel's length of 0.8 and a radius of
                // about 0.09, so that the raised ring comes out round. The last factor below keeps
                // the cross inside that ring.
                const Vector2 crest((along - 0.17f) * 0.8f, turn * 0.09f);
                body -= 0.005f * (1 - Smooth(0.002f, 0.007f, std::fabs(crest.Length() - 0.045f)));
                body -= 0.005f * (1 - Smooth(0.002f, 0.006f, Min(std::fabs(crest.x), std::fabs(crest.y)))) *
                        (crest.Length() < 0.045f ? 1.f : 0.f);
            }
            body += 0.0015f * rust.At(at);
        }
        Add(clay, body, Stuff::Bronze);
        // Reaches past the muzzle at -0.40 so that the front is open, and has to follow the bronze
        // it is carved from.
        const float bore = Stick(gun, {-0.20f, 0, 0}, {-0.5f, 0, 0}, 0.043f, 0.043f);
        Carve(clay, bore, Stuff::Dark);
        // The stepped sides of the carriage, axles and wheels.
        const Vector3 cart = place;
        const float rise = cart.x < 0.12f ? 0.265f : cart.x < 0.22f ? 0.215f : 0.165f;
        const Vector3 cheek(cart.x - 0.09f, cart.y - 0.13f, std::fabs(cart.z) - 0.118f);
        float wood = Max(Block(cheek, {0.25f, 0.16f, 0.024f}, 0.008f), cart.y - rise);
        wood = Min(wood, Block(cart - Vector3(0.1f, 0.105f, 0), {0.22f, 0.022f, 0.12f}, 0.008f));
        // The noise changes ten times as slowly along x as across it, which stretches it into
        // grain along the boards.
        if (fine) wood += 0.0025f * rust.At({cart.x * 0.4f, cart.y * 4, cart.z * 4});
        Add(clay, wood, Stuff::Wood);
        for (const float x : {-0.07f, 0.26f}) {
            const Vector3 wheel(cart.x - x, cart.y - 0.068f, std::fabs(cart.z) - 0.168f);
            // Lays the drum's axis sideways. In the grooves below, + 1 keeps the argument of fmod
            // positive; fmod keeps the sign, so without it the half with negative wheel.x would
            // have no grooves.
            const Vector3 disc(wheel.x, wheel.z, wheel.y);
            Add(clay,
                Drum(disc, 0.078f, 0.078f, 0.024f, 0.006f) +
                    (fine && std::fabs(std::fmod(wheel.x + 1, 0.05f) - 0.025f) < 0.002f ? 0.004f : 0),
                Stuff::Wood);
            Add(clay, Drum(disc, 0.022f, 0.018f, 0.036f, 0.005f), Stuff::Iron);
        }
        // Uses at instead of place, so the heap stays put when the cannon is turned. The centres
        // of the stacked balls are 0.090 to 0.095 apart, about two radii, so they just touch.
        const Vector3 heap = at - Vector3(-0.25f, 0.045f, -0.22f);
        for (const Vector3 ball : {Vector3(0, 0, 0), Vector3(0.092f, 0, 0.012f), Vector3(0.04f, 0, 0.086f),
                                   Vector3(0.045f, 0.074f, 0.034f), Vector3(-0.11f, -0.01f, 0.07f)})
            Add(clay, Ball(heap - ball, 0.046f), Stuff::Iron);
        // Only the distance is joined here, so the material is set by hand where rubble lies
        // within 0.006 of the joined surface. Both calls of Rubble need the same numbers. The bore
        // stays dark.
        clay.Away = Join(clay.Away, Rubble(at - Vector3(0.02f, -0.045f, 0), {0.44f, 0.085f, 0.25f}, 42), 0.015f);
        if (clay.Of != Stuff::Dark &&
            Rubble(at - Vector3(0.02f, -0.045f, 0), {0.44f, 0.085f, 0.25f}, 42) < clay.Away + 0.006f)
            clay.Of = Stuff::Stone;
        return clay;
    };
    return {.Name = "BronzeCannon",
            .Around = Box::FromMinMax({-0.52f, -0.01f, -0.36f}, {0.54f, 0.46f, 0.36f}),
            .Form = form,
            .Triangles = 5600,
            .Moss = 0.45f,
            .Fineness = 190};
}

Sculpture Helmet() {
    const SimplexNoise dents(51, 4), rust(52, 18);
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 own = Turned(at - Vector3(0, -0.035f, 0.04f), -3, -14, 5), head = own - Vector3(0, 0.60f, 0);
        // Goes into the outer and the inner shape alike, which keeps the wall of the head about
        // 0.033 thick. It doesn't depend on fine, so the coarse form has the same dents.
        const float dent = 0.012f * dents.At(own);
        float shell = Egg(head, {0.305f, 0.325f, 0.32f}) + dent;
        // The collar, which lay on the diver's shoulders, with a wavy edge.
        const float turn = std::atan2(own.x, own.z), fall = 0.05f * std::cos(2 * turn);
        // The scales make the collar wider from side to side than from front to back. With fall at
        // 0.05 in front and behind and -0.05 at the sides, its edge moves up or down by half of
        // that.
        const Vector3 plate(own.x * 0.86f, own.y - 0.17f - fall * 0.5f, own.z * 1.12f);
        const float cone = Drum(plate, 0.44f, 0.235f, 0.135f, 0.05f);
        shell = Join(shell, cone, 0.03f);
        // The hollow of the collar sits 0.02 lower than the collar and is taller, so cutting it
        // out opens the helmet below.
        const float inner = Join(Egg(head, {0.272f, 0.292f, 0.287f}) + dent,
                                 Drum(plate + AxisY * 0.02f, 0.40f, 0.19f, 0.15f, 0.03f), 0.03f);
        Add(clay, shell, Stuff::Brass);
        Add(clay, Ring(own - Vector3(0, 0.335f, 0), 0.252f, 0.026f), Stuff::Brass, 0.008f);
        Add(clay, Ring(own - Vector3(0, 0.385f, 0), 0.262f, 0.018f), Stuff::Brass, 0.008f);
        const Vector3 bolt = Sector(own, 12);
        Add(clay, Drum(bolt - Vector3(0.262f, 0.36f, 0), 0.017f, 0.017f, 0.046f, 0.006f), Stuff::Bronze);
        // Repeats the scales and the half of fall from the collar. Change them together, or the
        // bolts leave its edge.
        const Vector3 rim = Sector({own.x * 0.86f, own.y, own.z * 1.12f}, 12, 0.26f);
        Add(clay, Drum(rim - Vector3(0.385f, 0.135f + fall * 0.5f, 0), 0.022f, 0.016f, 0.03f, 0.006f), Stuff::Bronze);
        // Windows on both sides and above; the front window is open.
        const auto window = [&](Vector3 way, float wide, bool open) {
            // Turns the head so that way becomes the z axis. The next line makes it the y axis,
            // which Drum and Sector work around.
            const Vector3 off = LookRotation(way, AxisY).Inverse() * head;
            const Vector3 flat(off.x, off.z, off.y);
            Add(clay, Drum(flat - AxisY * 0.305f, wide + 0.03f, wide + 0.022f, 0.036f, 0.008f), Stuff::Brass, 0.01f);
            const Vector3 nut = Sector(flat, 8, 0.2f);
            Add(clay, Ball(nut - Vector3(wide + 0.012f, 0.343f, 0), 0.0125f), Stuff::Bronze);
            if (open) return;
            const float pane = Drum(flat - AxisY * 0.34f, wide - 0.006f, wide - 0.006f, 0.035f, 0.004f);
            Carve(clay, pane, Stuff::Glass);
            for (const float bar : {-0.036f, 0.036f}) {
                Add(clay, Stick(flat, {bar, 0.345f, -wide}, {bar, 0.345f, wide}, 0.0095f, 0.0095f), Stuff::Brass);
                Add(clay, Stick(flat, {-wide, 0.345f, bar}, {wide, 0.345f, bar}, 0.0095f, 0.0095f), Stuff::Brass);
            }
        };
        window({0, 0, -1}, 0.145f, true);
        window({1, 0.08f, -0.05f}, 0.092f, false);
        window({-1, 0.08f, -0.05f}, 0.092f, false);
        window({0, 0.86f, -0.62f}, 0.070f, false);
        // Connection for the air hose at the back.
        Add(clay, Stick(head, {0.1f, 0.12f, 0.24f}, {0.15f, 0.2f, 0.40f}, 0.05f, 0.04f), Stuff::Brass, 0.01f);
        // The helmet is hollow, and open in front, below and at the broken back.
        clay.Away = Cut(clay.Away, inner, 0.008f);
        // The cuts follow the windows so that they also clear what frames and bolts put into the
        // hollow, while the valve and the leaning pane, added later, stay whole. This hole is up
        // to 0.142 in radius, just under the front window's 0.145.
        clay.Away = Cut(clay.Away, Stick(head, {0, 0, -0.1f}, {0, 0, -0.36f}, 0.138f, 0.142f), 0.006f);
        clay.Away = Cut(clay.Away,
                        Egg(head - Vector3(-0.05f, -0.02f, 0.33f), {0.17f, 0.15f, 0.2f}) + 0.05f * dents.At(own * 2.2f),
                        0.006f);
        // The helmet's air valve.
        Add(clay, Stick(head, {-0.22f, -0.14f, -0.2f}, {-0.29f, -0.17f, -0.27f}, 0.036f, 0.03f), Stuff::Bronze, 0.008f);
        // The pane of the open window leans against the collar.
        const Vector3 door = Turned(at - Vector3(-0.235f, 0.12f, -0.36f), 36, 28, 0), lid(door.x, door.z, door.y);
        const float pane = Vector2(lid.x, lid.z).Length();
        // One drum serves as pane and frame, and the distance from its centre picks the material:
        // glass within 0.118, brass outside. It is placed from at, so the tilt of the helmet
        // doesn't move it.
        Add(clay, Drum(lid, 0.145f, 0.145f, 0.012f, 0.006f), pane < 0.118f ? Stuff::Glass : Stuff::Brass);
        Add(clay, Ring(lid, 0.138f, 0.021f), Stuff::Brass);
        for (const float bar : {-0.04f, 0.04f}) {
            Add(clay, Stick(lid, {bar, -0.012f, -0.13f}, {bar, -0.012f, 0.13f}, 0.0095f, 0.0095f), Stuff::Brass);
            Add(clay, Stick(lid, {-0.13f, -0.012f, bar}, {0.13f, -0.012f, bar}, 0.0095f, 0.0095f), Stuff::Brass);
        }
        if (fine) clay.Away += 0.0012f * rust.At(at);
        return clay;
    };
    // The four boxes under Pieces leave the middle free, from -0.16 to 0.16 in x and from 0.36 to
    // 0.78 in y, where the open window leads inside.
    return {.Name = "DivingHelmet",
            .Around = Box::FromMinMax({-0.56f, -0.01f, -0.62f}, {0.56f, 1.0f, 0.56f}),
            .Form = form,
            .Pieces = {Box::FromMinMax({-0.6f, -0.1f, -0.6f}, {0.6f, 0.36f, 0.6f}),
                       Box::FromMinMax({-0.6f, 0.36f, -0.6f}, {-0.16f, 1, 0.6f}),
                       Box::FromMinMax({0.16f, 0.36f, -0.6f}, {0.6f, 1, 0.6f}),
                       Box::FromMinMax({-0.3f, 0.78f, -0.6f}, {0.3f, 1.1f, 0.6f})},
            .Triangles = 6000,
            .Moss = 0.35f,
            .Fineness = 170};
}

// A ship's figurehead: a woman with a lantern.
Sculpture Figurehead() {
    const SimplexNoise worn(55, 5), grain(56, 16);
    const Line dress({{{0, 0.53f, -0.03f}, 0.062f},
                      {{0, 0.45f, -0.032f}, 0.086f},
                      {{0.01f, 0.33f, -0.045f}, 0.112f},
                      {{0.02f, 0.20f, -0.065f}, 0.145f},
                      {{0.03f, 0.07f, -0.075f}, 0.185f}});
    const Line stem({{{0, -0.02f, 0.10f}, 0.085f},
                     {{0, 0.20f, 0.15f}, 0.075f},
                     {{0, 0.42f, 0.14f}, 0.058f},
                     {{0, 0.60f, 0.10f}, 0.045f},
                     {{0, 0.74f, 0.09f}, 0.030f}});
    // This curve and the next are given relative to the centre of the head, the two above in the
    // frame of the whole figure.
    const Line lock({{{0.050f, 0.045f, 0.01f}, 0.036f},
                     {{0.088f, -0.035f, 0.025f}, 0.032f},
                     {{0.080f, -0.115f, 0.02f}, 0.030f},
                     {{0.105f, -0.185f, -0.01f}, 0.024f},
                     {{0.082f, -0.255f, -0.045f}, 0.015f},
                     {{0.095f, -0.30f, -0.06f}, 0.005f}});
    const Line behind({{{0.02f, 0.06f, 0.04f}, 0.050f},
                       {{0.035f, -0.04f, 0.085f}, 0.052f},
                       {{0.03f, -0.16f, 0.10f}, 0.046f},
                       {{0.065f, -0.28f, 0.13f}, 0.032f},
                       {{0.05f, -0.38f, 0.17f}, 0.010f}});
    const auto form = [=](Vector3 at, bool fine) {
        Clay clay;
        const Vector3 own = Turned(at - Vector3(0, 0.02f, 0.10f), -7, 8, 3), pair = Mirrored(own);
        // The ship's bow behind the woman, with remains of its planks.
        float wood = stem(own).Away;
        // The sine gives the rows different lengths, 0.10, 0.124, 0.065 and so on. The noise sets
        // in only past the middle of a plank, so the end at the stem stays even and the far end
        // looks worn.
        for (int row = 0; row < 6; ++row) {
            const float up = 0.06f + 0.068f * static_cast<float>(row),
                        length = 0.10f + 0.035f * std::sin(static_cast<float>(row) * 2.4f);
            const Vector3 plank = Turned(pair - Vector3(0.055f, up, 0.15f), 0, 24, 0) - Vector3(0, 0, length);
            wood = Min(wood, Block(plank, {0.013f, 0.030f, length}, 0.006f) +
                                 0.008f * worn.At(own * 3) * Smooth(0, 0.06f, plank.z));
        }
        if (fine) wood += 0.003f * grain.At({own.x * 2, own.y * 2, own.z * 0.4f});
        Add(clay, wood, Stuff::Wood);
        // The woman's dress has folds and a golden hem.
        const Line::Place cloth = dress(own);
        float folds = cloth.Away;
        // Folds are at most about 0.025 deep, so beyond 0.1 the plain distance is enough and the
        // noise is saved.
        if (folds < 0.1f) {
            const float turn = std::atan2(own.x - 0.015f, -0.05f - own.z);
            // The folds grow from nothing at the height 0.48 to full depth at 0.10. The factors 9
            // here and 31 below are whole numbers, so the pattern meets itself at the back, where
            // turn jumps from pi to -pi.
            folds += Smooth(0.48f, 0.10f, own.y) * 0.022f * std::cos(turn * 9 + 6 * own.y + 1.5f * worn.At(own));
            if (fine) folds += 0.0025f * std::cos(turn * 31 + 14 * own.y);
        }
        // Below this wavy line the cloth is 0.005 thicker, and the first 0.035 of it is gold.
        const float hem = own.y - 0.085f + 0.02f * std::sin(own.x * 14);
        Add(clay, folds - (hem < 0 ? 0.005f : 0), hem < 0 && hem > -0.035f ? Stuff::Gold : Stuff::Paint, 0.01f);
        const Vector3 chest = own - Vector3(0, 0.625f, -0.035f);
        float bodice =
            Join(Egg(chest, {0.094f, 0.095f, 0.066f}), Ball(pair - Vector3(0.043f, 0.625f, -0.082f), 0.044f), 0.025f);
        bodice = Join(bodice, Egg(own - Vector3(0, 0.53f, -0.03f), {0.066f, 0.085f, 0.054f}), 0.04f);
        float skin = Join(Egg(own - Vector3(0, 0.685f, -0.03f), {0.112f, 0.042f, 0.050f}),
                          Stick(own, {0, 0.69f, -0.035f}, {0, 0.80f, -0.065f}, 0.040f, 0.034f), 0.04f);
        // The neckline, 0.655 high in the middle and 0.664 at 0.1 to the side. It picks only the
        // material; bodice and skin are one joined surface.
        const bool bare = own.y > 0.655f + 0.9f * own.x * own.x;
        Add(clay, Join(bodice, skin, 0.02f), bare ? Stuff::Skin : Stuff::Paint, 0.008f);
        Add(clay, Ring((own - Vector3(0, 0.525f, -0.031f)) * 1.0f, 0.063f, 0.013f), Stuff::Gold, 0.004f);
        // One of the woman's hands lies on her chest, the other holds the lantern.
        float arm = Join(Stick(own, {-0.108f, 0.683f, -0.03f}, {-0.160f, 0.555f, -0.055f}, 0.036f, 0.028f),
                         Stick(own, {-0.160f, 0.555f, -0.055f}, {-0.045f, 0.635f, -0.142f}, 0.028f, 0.018f), 0.012f);
        arm = Join(arm, Egg(own - Vector3(-0.022f, 0.650f, -0.142f), {0.030f, 0.017f, 0.012f}), 0.01f);
        arm = Min(arm, Join(Stick(own, {0.108f, 0.683f, -0.03f}, {0.180f, 0.630f, -0.13f}, 0.036f, 0.028f),
                            Stick(own, {0.180f, 0.630f, -0.13f}, {0.165f, 0.735f, -0.235f}, 0.028f, 0.018f), 0.012f));
        arm = Join(arm, Ball(own - Vector3(0.163f, 0.750f, -0.252f), 0.024f), 0.01f);
        Add(clay, arm, Stuff::Skin, 0.008f);
        // The lantern hangs 0.12 below the hand that holds it, so both places have to move
        // together.
        const Vector3 light = own - Vector3(0.163f, 0.630f, -0.262f), post = Sector(light, 6);
        Add(clay, Drum(light, 0.034f, 0.038f, 0.040f, 0.006f), Stuff::Glass);
        Add(clay, Stick(post, {0.037f, -0.045f, 0}, {0.041f, 0.042f, 0}, 0.0065f, 0.0065f), Stuff::Gold);
        Add(clay, Drum(light + AxisY * 0.047f, 0.032f, 0.042f, 0.009f, 0.004f), Stuff::Gold);
        Add(clay, Drum(light - AxisY * 0.060f, 0.048f, 0.014f, 0.020f, 0.004f), Stuff::Gold);
        Add(clay, Ring({light.x, light.z, light.y - 0.098f}, 0.018f, 0.006f), Stuff::Gold);
        // The woman's head and her long hair.
        const Vector3 head = Turned(own - Vector3(0, 0.865f, -0.078f), -8, 0, 0), both = Mirrored(head);
        // Face gets the position in units of 0.165, so its answer is multiplied back; otherwise it
        // would be about six times too large.
        Add(clay, Face(head / 0.165f, 0.02f) * 0.165f, Stuff::Skin, 0.008f);
        float hair = Egg(head - Vector3(0, 0.028f, 0.030f), {0.079f, 0.083f, 0.080f});
        hair = Join(hair, lock(both).Away, 0.012f);
        hair = Join(hair, behind(both).Away, 0.02f);
        if (hair < 0.05f) {
            // Sign lets the strands slant opposite ways on the two halves of the head. The coarse
            // form has them too, only flatter.
            const float strand = std::sin(head.x * 130 + 45 * head.y * Sign(head.x) + 3 * worn.At(head * 4));
            hair += (fine ? 0.0045f : 0.0025f) * strand;
        }
        Add(clay, hair, Stuff::Gold);
        const Vector3 crown = Sector(Turned(head - Vector3(0, 0.068f, 0.016f), -18, 0, 0), 9, 0.17f);
        Add(clay, Ring(crown, 0.074f, 0.008f), Stuff::Gold, 0.004f);
        Add(clay, Stick(crown, {0.074f, 0, 0}, {0.084f, 0.042f, 0}, 0.011f, 0.003f), Stuff::Gold, 0.004f);
        Add(clay, Rubble(at - Vector3(0, -0.03f, 0.08f), {0.33f, 0.09f, 0.40f}, 57), Stuff::Stone, 0.015f);
        if (fine) clay.Away += 0.0015f * worn.At(at * 5);
        return clay;
    };
    return {.Name = "Figurehead",
            .Around = Box::FromMinMax({-0.38f, -0.01f, -0.46f}, {0.38f, 1.06f, 0.58f}),
            .Form = form,
            .Triangles = 6000,
            .Moss = 0.4f,
            .Fineness = 230,
            .Paint = [](const Spot& spot, Color usual) { // the lantern glows
                // Skin goes 35 percent towards a pale tone and keeps its usual alpha. Glass is
                // only the lantern here and gets an alpha of its own.
                if (spot.Of == Stuff::Skin) return Lerp(usual, Color(0.86f, 0.72f, 0.60f), 0.35f).WithAlpha(usual.a);
                return spot.Of == Stuff::Glass ? Lerp(usual, Color(1, 0.78f, 0.36f), 0.9f).WithAlpha(0.9f) : usual;
            }};
}

} // namespace

// Each call builds the noise fields, curves and chain again, so keep the result instead of asking
// repeatedly.
std::vector<Sculpture> SunkenTreasures() { return {Anchor(), Cannon(), Helmet(), Figurehead(), SunkenGalleon()}; }

} // namespace sculpt
