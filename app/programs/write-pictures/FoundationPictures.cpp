/*
 * Describes small pictures as stacks of tinted shapes and writes them as image files below the
 * content folder. A Form gives the signed distance of a point from an edge; builders make simple
 * Forms, and combiners join, cut, move or turn them by wrapping closures in closures. A Layer
 * pairs a Form with a colour, and a Drawing blends its Layers from first to last, so their order
 * decides what covers what. The subject functions return Drawings, which Save samples pixel by
 * pixel through Canvas; WriteFoundationPictures starts it all and picks the names and sizes.
 */
#include "Painting.h"

#include "platform/maths/Maths.h"

#include <array>
#include <functional>
#include <span>

// Small pictures that are drawn by signed distance functions, which are negative inside a shape. x runs from -1 to 1.
namespace pictures {

using namespace platform;

namespace {

using Form = std::function<float(Vector2)>;

// The closure captures by value, as in the builders below, because it is called long after the
// arguments are gone.
Form Disc(Vector2 center, float radius) {
    return [=](Vector2 p) { return Distance(p, center) - radius; };
}

// A line with round ends; a and b may be equal.
Form Stick(Vector2 a, Vector2 b, float radius) {
    return [=](Vector2 p) {
        const Vector2 way = b - a;
        // The nearest point of the line, from 0 at a to 1 at b. If a equals b, way is zero and the
        // small divisor gives t = 0, which leaves a disc around a.
        const float t = Clamp01(Dot(p - a, way) / Max(way.SqrLength(), 1e-6f));
        return Distance(p, a + way * t) - radius;
    };
}

// Measures in a space where the ellipse is a unit circle, then divides by the local stretch to get
// back to picture units. With both radii R this gives (d / R - 1) * R = d - R, the same as Disc.
Form Ellipse(Vector2 center, Vector2 radii) {
    return [=](Vector2 p) {
        const Vector2 at = (p - center) / radii;
        const float length = at.Length(); // exact near the edge, where it matters
        return (length - 1) * length / Max((at / radii).Length(), 1e-4f);
    };
}

// Takes the distance to the nearest edge and finds the sign separately. `round` moves the edge
// outwards, so the shape grows by that much beyond its corners, which become round.
Form Polygon(std::vector<Vector2> corners, float round = 0) {
    return [=](Vector2 p) {
        float nearest = INFINITY;
        bool inside = false;
        // j trails i by one and starts at the last corner, so the closing edge is included.
        // Without corners the loop doesn't run, and the shape is infinitely far away.
        for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
            const Vector2 a = corners[i], b = corners[j], way = b - a;
            // Neighbouring corners must differ, the last and the first too: an edge without length
            // would divide zero by zero.
            nearest = Min(nearest, (p - a - way * Clamp01(Dot(p - a, way) / way.SqrLength())).Length());
            // Counts the edges that a ray to the right of p crosses; an odd number means inside,
            // whichever way round the corners are listed. The first condition holds only if a.y
            // and b.y differ, so way.y isn't zero in the division.
            if ((a.y > p.y) != (b.y > p.y) && p.x < way.x * (p.y - a.y) / way.y + a.x) inside = !inside;
        }
        return (inside ? -nearest : nearest) - round;
    };
}

Form Rays(int count, float outer, float inner, float round, float turn = 0) {
    std::vector<Vector2> corners;
    for (int i = 0; i < 2 * count; ++i) {
        // The 0.5 makes the first tip point straight up when `turn` is 0, which is in radians,
        // unlike the angle of Turned.
        const float angle = turn + Pi * (0.5f + static_cast<float>(i) / static_cast<float>(count));
        corners.push_back(Vector2(std::cos(angle), std::sin(angle)) * (i % 2 ? inner : outer));
    }
    return Polygon(corners, round);
}

// A point is inside the union if it is inside either form, so the smaller distance counts.
Form Both(Form a, Form b) {
    return [=](Vector2 p) { return Min(a(p), b(p)); };
}
// Like Both for a whole list. An empty list gives INFINITY, which covers nothing.
Form Together(std::vector<Form> forms) {
    return [=](Vector2 p) {
        float nearest = INFINITY;
        for (const Form& form : forms) nearest = Min(nearest, form(p));
        return nearest;
    };
}
// Negating b swaps its inside and outside, so this keeps the part of a that lies outside b. The
// order of the arguments matters here, unlike in Both and Within.
Form Without(Form a, Form b) {
    return [=](Vector2 p) { return Max(a(p), -b(p)); };
}
// Inside only where both forms are. The larger value has the right sign, but near corners it can
// be less than the true distance.
Form Within(Form a, Form b) {
    return [=](Vector2 p) { return Max(a(p), b(p)); };
}
// Scales around the form's origin first, then shifts. The result is multiplied by `scale` again
// because the point was divided by it; otherwise edges would become sharper or softer with the
// size. `scale` must be above 0.
Form Moved(Form form, Vector2 by, float scale = 1) {
    return [=](Vector2 p) { return form((p - by) / scale) * scale; };
}

// Turns the point backwards, which turns the form counterclockwise around the origin. At 90
// degrees the point (0, 1) is looked up at (1, 0), so what was on the right appears at the top.
// Sine and cosine are computed once, not for each point.
Form Turned(Form form, float degrees) {
    const float turn = degrees * ToRadians, c = std::cos(turn), s = std::sin(turn);
    return [=](Vector2 p) { return form({c * p.x + s * p.y, c * p.y - s * p.x}); };
}
// Moves the corners inwards by `round`, which Polygon adds again, so the box ends exactly at `low`
// and `high`. `round` must be less than half of the shorter side, or edges lose their length or
// turn over.
Form Box(Vector2 low, Vector2 high, float round) {
    return Polygon({{low.x + round, low.y + round},
                    {high.x - round, low.y + round},
                    {high.x - round, high.y - round},
                    {low.x + round, high.y - round}},
                   round);
}

struct Layer {
    Form Shape;
    // Its alpha limits how much the layer can cover, so 0.3 gives a see-through shadow.
    Color Ink;
    float Shade = 0.25f; // how much darker it gets towards the bottom
    float Soft = 0;      // width of its blurred edge
};

// Layers that are drawn over each other on a transparent background.
struct Drawing {
    std::vector<Layer> Layers;
    float Height = 1; // height of the picture relative to its width

    Color At(Vector2 place, float pixel) const {
        Color seen(0, 0, 0, 0);
        for (const Layer& layer : Layers) {
            // An edge is never narrower than a pixel, which smooths it even if Soft is 0.
            const float width = Max(pixel, layer.Soft);
            // Cover falls from full to none across `width`, with half of it at the edge itself.
            // With a width of 0.1, a point 0.05 inside is fully covered and one 0.05 outside not
            // at all.
            const float cover = layer.Ink.a * Clamp01(0.5f - layer.Shape(place) / width);
            // Also keeps the division below valid: from here on alpha is at least `cover`, which
            // is above 0.
            if (cover <= 0) continue;
            // Depends on the place in the picture, not in the shape: no shade above y = 0.83, half
            // of it at 0 and all of it below -0.83. With the default Shade, light is 0.875 in the
            // middle.
            const float light = 1 - layer.Shade * Clamp01(0.5f - place.y * 0.6f);
            const float alpha = cover + seen.a * (1 - cover);
            const auto mix = [&](float below, float ink) {
                // Colours are stored without their alpha multiplied in, so the colour below is
                // weighted by its own alpha and the sum divided by the new one. On an empty
                // background this yields just the ink, without a dark fringe.
                return (ink * light * cover + below * seen.a * (1 - cover)) / alpha;
            };
            // All channels are mixed before `seen` is replaced, so each of them still reads the
            // old alpha.
            seen = {mix(seen.r, layer.Ink.r), mix(seen.g, layer.Ink.g), mix(seen.b, layer.Ink.b), alpha};
        }
        return seen;
    }

    void Save(const std::filesystem::path& file, int width) const {
        const int height = RoundToInt(static_cast<float>(width) * Height);
        // x spans 2 units, so this is the size of a pixel in them; at a width of 512 it is about
        // 0.004.
        const float pixel = 2.0f / static_cast<float>(width);
        Canvas(width, height, [&](Vector2 at) {
            // y spans -Height to Height, which keeps units square: a disc stays round in a picture
            // that is wider than high.
            return At({at.x * 2 - 1, (at.y * 2 - 1) * Height}, pixel);
        }).Save(file);
    }
};

const Color White(1, 1, 1, 1), Dark(0.2f, 0.14f, 0.16f, 1);

// Adds the white paper edge of a sticker and a faint shadow.
Drawing Sticker(const Form& outline, std::vector<Layer> layers) {
    // Subtracting from a distance moves the edge outwards by that amount.
    const auto wider = [](Form form, float by) { return [=](Vector2 p) { return form(p) - by; }; };
    Drawing sticker{{{wider(Moved(outline, {0.012f, -0.03f}), 0.085f), {0, 0, 0, 0.3f}, 0, 0.05f},
                     {wider(outline, 0.085f), White, 0.05f}}};
    // The picture goes on top of shadow and paper. Both are made from `outline` alone, so parts
    // that stick out of it get no white edge.
    sticker.Layers.insert(sticker.Layers.end(), layers.begin(), layers.end());
    return sticker;
}

Drawing Heart() {
    const Form heart = [](Vector2 p) {
        // Mirrors the right half and scales the point, so the lower tip, at the origin of the
        // formula, lands at y = -0.62. The results are multiplied by 0.8 to be distances in
        // picture units again.
        const Vector2 at(std::fabs(p.x) / 0.8f, (p.y + 0.62f) / 0.8f);
        const auto square = [](float x) { return x * x; };
        // The upper right is a quarter turn of a circle around (0.25, 0.75), whose radius is the
        // square root of 2 divided by 4.
        if (at.y + at.x > 1) return (std::sqrt(square(at.x - 0.25f) + square(at.y - 0.75f)) - 0.35355f) * 0.8f;
        const float half = 0.5f * Max(at.x + at.y, 0.0f);
        // Below that, the nearest edge is either the notch at (0, 1) or the slanted side, where x
        // equals y.
        const float d = std::sqrt(Min(square(at.x) + square(at.y - 1), square(at.x - half) + square(at.y - half)));
        return (at.x > at.y ? d : -d) * 0.8f;
    };
    const Form large = Moved(heart, {0, 0.06f}, 1.2f);
    return Sticker(large, {{large, {0.93f, 0.2f, 0.3f, 1}},
                           {Stick({-0.42f, 0.16f}, {-0.34f, 0.26f}, 0.055f), {1, 1, 1, 0.75f}, 0}});
}

Drawing Star() {
    const Form star = Rays(5, 0.74f, 0.36f, 0.08f);
    // The mouth is a crescent between two discs, from y = -0.22 to -0.17 in its middle. The
    // half-plane keeps only what is below y = -0.08, which cuts off its thin ends.
    return Sticker(star, {{star, {1, 0.78f, 0.12f, 1}},
                          {Moved(star, {0, 0}, 0.62f), {1, 0.9f, 0.45f, 1}, 0.1f},
                          {Stick({-0.13f, 0.02f}, {-0.13f, 0.1f}, 0.05f), Dark, 0},
                          {Stick({0.13f, 0.02f}, {0.13f, 0.1f}, 0.05f), Dark, 0},
                          {Within(Without(Disc({0, -0.08f}, 0.14f), Disc({0, -0.04f}, 0.13f)),
                                  [](Vector2 p) { return p.y + 0.08f; }),
                           Dark, 0}});
}

Drawing Flower() {
    std::vector<Form> petals;
    std::vector<Layer> layers;
    for (int i = 0; i < 6; ++i) {
        const float angle = Pi / 3 * static_cast<float>(i) + Pi / 6;
        petals.push_back(Disc(Vector2(std::cos(angle), std::sin(angle)) * 0.46f, 0.3f));
        // Neighbouring petals overlap, as their middles are 0.46 apart with a radius of 0.3.
        // Alternating colours keep them apart; the count must stay even for the last and the first
        // to differ too.
        layers.push_back({petals.back(), i % 2 ? Color(0.98f, 0.55f, 0.75f, 1) : Color(1, 0.67f, 0.83f, 1), 0.2f});
    }
    // Also hides the hole in the middle: the petals begin 0.16 from it, more than the paper edge
    // of 0.085 can fill.
    layers.push_back({Disc({}, 0.27f), {1, 0.83f, 0.25f, 1}});
    layers.push_back({Disc({-0.07f, 0.08f}, 0.08f), {1, 0.95f, 0.6f, 1}, 0, 0.08f});
    return Sticker(Together(petals), layers);
}

Drawing Crown() {
    const Form crown = Polygon({{-0.66f, -0.42f},
                                {-0.74f, 0.36f},
                                {-0.34f, 0.02f},
                                {0, 0.58f},
                                {0.34f, 0.02f},
                                {0.74f, 0.36f},
                                {0.66f, -0.42f}},
                               0.05f);
    const Form pearls = Together({Disc({-0.74f, 0.42f}, 0.09f), Disc({0, 0.64f}, 0.1f), Disc({0.74f, 0.42f}, 0.09f)});
    const Form band = Stick({-0.6f, -0.36f}, {0.6f, -0.36f}, 0.09f);
    // The pearls belong to the outline so that the paper edge runs around them as well.
    return Sticker(Both(crown, pearls), {{crown, {1, 0.76f, 0.16f, 1}, 0.35f},
                                         {pearls, {1, 0.93f, 0.6f, 1}},
                                         {band, {0.9f, 0.6f, 0.1f, 1}},
                                         {Disc({0, -0.08f}, 0.12f), {0.85f, 0.15f, 0.25f, 1}},
                                         {Disc({-0.4f, -0.12f}, 0.08f), {0.2f, 0.55f, 0.85f, 1}},
                                         {Disc({0.4f, -0.12f}, 0.08f), {0.2f, 0.55f, 0.85f, 1}}});
}

Drawing Bow() {
    const Form left = Polygon({{-0.12f, 0}, {-0.72f, 0.36f}, {-0.78f, 0}, {-0.72f, -0.36f}}, 0.1f);
    // Mirrors the left wing by looking up the opposite x.
    const Form right = [left](Vector2 p) { return left({-p.x, p.y}); };
    const Form knot = Stick({0, 0.1f}, {0, -0.1f}, 0.15f);
    const Form wings = Both(left, right);
    std::vector<Layer> layers{{wings, {0.2f, 0.5f, 0.85f, 1}, 0.35f}};
    // Places on the right wing; the inner loop mirrors them, which makes eight dots.
    for (const Vector2 dot : {Vector2(0.42f, 0.1f), {0.64f, -0.13f}, {0.66f, 0.27f}, {0.4f, -0.14f}})
        for (const float side : {-1.0f, 1.0f}) layers.push_back({Disc({dot.x * side, dot.y}, 0.06f), White, 0});
    // Comes after the wings to cover their inner ends.
    layers.push_back({knot, {0.13f, 0.36f, 0.68f, 1}});
    return Sticker(Both(wings, knot), layers);
}

Drawing ChristmasHat() {
    const Form cap = Polygon({{-0.4f, -0.28f},
                              {-0.33f, 0.02f},
                              {-0.2f, 0.26f},
                              {0, 0.42f},
                              {0.22f, 0.46f},
                              {0.42f, 0.38f},
                              {0.58f, 0.2f},
                              {0.62f, 0.08f},
                              {0.46f, 0.08f},
                              {0.36f, 0.04f},
                              {0.38f, -0.28f}},
                             0.14f);
    const Form fur = Together(
        {Stick({-0.5f, -0.36f}, {0.48f, -0.36f}, 0.16f), Disc({-0.56f, -0.34f}, 0.15f), Disc({0.54f, -0.34f}, 0.15f)});
    // Reaches x = 0.91, and 0.995 with the paper edge, so there is no room to move it farther
    // right.
    const Form tip = Disc({0.76f, -0.04f}, 0.15f);
    const Form all = Together({cap, fur, tip});
    return Sticker(all, {{cap, {0.86f, 0.12f, 0.16f, 1}, 0.35f},
                         {Stick({-0.1f, 0.2f}, {0.14f, 0.42f}, 0.03f), {1, 1, 1, 0.25f}, 0, 0.05f},
                         {fur, {0.95f, 0.97f, 1, 1}, 0.16f},
                         {tip, {0.95f, 0.97f, 1, 1}, 0.16f}});
}

Drawing HalloweenPumpkin() {
    const Form body = Together({Ellipse({-0.36f, -0.1f}, {0.36f, 0.52f}), Ellipse({0.36f, -0.1f}, {0.36f, 0.52f}),
                                Ellipse({0, -0.1f}, {0.34f, 0.58f})});
    const Form stem = Stick({0, 0.42f}, {0.1f, 0.66f}, 0.08f);
    const Form eyes = Both(Polygon({{-0.4f, 0.02f}, {-0.16f, 0.02f}, {-0.28f, 0.24f}}, 0.03f),
                           Polygon({{0.4f, 0.02f}, {0.16f, 0.02f}, {0.28f, 0.24f}}, 0.03f));
    const Form mouth = Polygon({{-0.46f, -0.16f},
                                {-0.24f, -0.26f},
                                {-0.14f, -0.18f},
                                {-0.04f, -0.28f},
                                {0.14f, -0.28f},
                                {0.22f, -0.2f},
                                {0.3f, -0.25f},
                                {0.46f, -0.16f},
                                {0.3f, -0.42f},
                                {0, -0.5f},
                                {-0.3f, -0.42f}},
                               0.02f);
    // The ellipses are separate layers, though the outline joins them, so that the brighter middle
    // one stands out from the sides as a rib.
    return Sticker(Both(body, stem), {{stem, {0.3f, 0.5f, 0.2f, 1}},
                                      {Ellipse({-0.36f, -0.1f}, {0.36f, 0.52f}), {0.93f, 0.46f, 0.07f, 1}, 0.4f},
                                      {Ellipse({0.36f, -0.1f}, {0.36f, 0.52f}), {0.93f, 0.46f, 0.07f, 1}, 0.4f},
                                      {Ellipse({0, -0.1f}, {0.34f, 0.58f}), {1, 0.57f, 0.13f, 1}, 0.35f},
                                      {eyes, Dark, 0},
                                      {mouth, Dark, 0},
                                      {Moved(mouth, {0, -0.065f}, 0.76f), {1, 0.8f, 0.25f, 1}, 0}});
}

Drawing EasterEgg() {
    const Form egg = [](Vector2 p) {
        // The width depends on the height of the point, so the ellipse is built anew for each one:
        // 0.5 wide at y = 0.6, but 0.62 at -0.6.
        const float wide = 0.56f - 0.1f * p.y;
        return Ellipse({0, -0.02f}, {wide, 0.72f})(p);
    };
    // Cuts a band out of the egg. Its thickness is measured straight up and down, so a wavy band
    // is a little thinner where it is steep.
    const auto stripe = [&](float height, float thick, float wave) {
        return Within(egg, [=](Vector2 p) { return std::fabs(p.y - height - wave * std::sin(p.x * 13)) - thick; });
    };
    std::vector<Layer> layers{{egg, {0.55f, 0.82f, 0.95f, 1}, 0.25f},
                              {stripe(0.36f, 0.05f, 0), {1, 0.87f, 0.35f, 1}},
                              {stripe(0.1f, 0.055f, 0.05f), {0.97f, 0.5f, 0.66f, 1}},
                              {stripe(-0.4f, 0.06f, 0), {0.6f, 0.85f, 0.45f, 1}}};
    for (int i = -2; i <= 2; ++i)
        layers.push_back({Within(egg, Disc({0.23f * static_cast<float>(i), -0.16f}, 0.065f)), White, 0.1f});
    layers.push_back({Ellipse({-0.24f, 0.34f}, {0.07f, 0.13f}), {1, 1, 1, 0.5f}, 0, 0.08f});
    return Sticker(egg, layers);
}

Drawing PirateHat() {
    const Form hat = Polygon({{-0.74f, -0.22f},
                              {-0.58f, 0.02f},
                              {-0.46f, 0.24f},
                              {-0.3f, 0.38f},
                              {-0.1f, 0.45f},
                              {0.1f, 0.45f},
                              {0.3f, 0.38f},
                              {0.46f, 0.24f},
                              {0.58f, 0.02f},
                              {0.74f, -0.22f},
                              {0.4f, -0.31f},
                              {0, -0.34f},
                              {-0.4f, -0.31f}},
                             0.1f);
    // Neighbouring sticks share an end point, and their round ends close the bends.
    const Form edge =
        Together({Stick({-0.78f, -0.24f}, {-0.4f, -0.34f}, 0.045f), Stick({-0.4f, -0.34f}, {0, -0.37f}, 0.045f),
                  Stick({0, -0.37f}, {0.4f, -0.34f}, 0.045f), Stick({0.4f, -0.34f}, {0.78f, -0.24f}, 0.045f)});
    const Form bones =
        Together({Stick({-0.26f, -0.2f}, {0.26f, 0.06f}, 0.04f), Stick({0.26f, -0.2f}, {-0.26f, 0.06f}, 0.04f),
                  Disc({-0.28f, -0.23f}, 0.055f), Disc({0.28f, -0.23f}, 0.055f), Disc({-0.28f, 0.09f}, 0.055f),
                  Disc({0.28f, 0.09f}, 0.055f)});
    const Form skull = Both(Disc({0, 0.14f}, 0.17f), Stick({-0.05f, -0.02f}, {0.05f, -0.02f}, 0.07f));
    return Sticker(hat, {{hat, {0.19f, 0.2f, 0.26f, 1}, 0.35f},
                         {edge, {0.95f, 0.75f, 0.2f, 1}},
                         {bones, White, 0.1f},
                         {skull, White, 0.1f},
                         {Both(Disc({-0.065f, 0.12f}, 0.045f), Disc({0.065f, 0.12f}, 0.045f)), Dark, 0}});
}

Form FishShape() {
    // Two discs overlap in a lens, about 0.52 long to each side and 0.28 high. The tail starts at
    // x = 0.42, inside it, so no gap shows.
    const Form body = Within(Disc({0, -0.34f}, 0.62f), Disc({0, 0.34f}, 0.62f));
    const Form tail = Polygon({{0.42f, 0}, {0.74f, 0.24f}, {0.66f, 0}, {0.74f, -0.24f}}, 0.03f);
    const Form fin = Polygon({{-0.1f, 0.22f}, {0.12f, 0.38f}, {0.24f, 0.16f}}, 0.03f);
    // The eye is a hole in the fish on its left, so that is where the head is.
    return Without(Together({body, tail, fin}), Disc({-0.3f, 0.05f}, 0.045f));
}

// A drop with a fish in it, and rising bubbles beside it.
Drawing Watermark() {
    const Form drop = [](Vector2 p) {
        const Vector2 at = (p - Vector2(-0.5f, -0.13f)) / 0.33f;
        // Narrows the upper half towards a tip. There at.y is 1 / 0.62, about 1.61, so the tip is
        // at y = 0.4, within the picture's 0.5. The lower limit keeps the divisor above 0 for
        // points higher up.
        const float narrow = at.y > 0 ? at.x / Max(1 - at.y * at.y * 0.36f, 0.02f) : at.x;
        return (Vector2(narrow, at.y > 0 ? at.y * 0.62f : at.y).Length() - 1) * 0.33f;
    };
    const Form fish = Moved(FishShape(), {-0.5f, -0.14f}, 0.31f);
    Drawing mark{{{drop, {1, 1, 1, 0.85f}, 0}}, 0.5f};
    // Cuts the fish out of the drop, so the background shows through it. Its eye, a hole in the
    // fish, stays filled.
    mark.Layers.front().Shape = Without(drop, fish);
    for (const auto& [x, y, r] : {std::array{0.02f, -0.22f, 0.09f}, {0.25f, -0.02f, 0.13f}, {0.53f, 0.18f, 0.17f}})
        mark.Layers.push_back({Without(Disc({x, y}, r), Disc({x, y}, r * 0.72f)), {1, 1, 1, 0.85f}, 0});
    return mark;
}

Drawing Unknown() {
    // A ring without its lower left quarter: there the last form is positive, which means outside.
    // The disc below rounds the open end on the left, and the stick continues the lower one.
    const Form arc = Within(Without(Disc({0, 0.2f}, 0.34f), Disc({0, 0.2f}, 0.18f)),
                            [](Vector2 p) { return p.x < 0 && p.y < 0.2f ? -(p.x) : -1.0f; });
    const Form mark =
        Together({arc, Disc({-0.26f, 0.2f}, 0.08f), Stick({0, -0.08f}, {0, -0.18f}, 0.08f), Disc({0, -0.42f}, 0.1f)});
    return {{{Disc({}, 0.86f), {0.62f, 0.7f, 0.74f, 1}, 0.2f},
             {Disc({}, 0.78f), {0.74f, 0.82f, 0.85f, 1}, 0.2f},
             {mark, {1, 1, 1, 1}, 0}}};
}

// A pack of stickers: several sheets, with the sticker on the top one, and stars.
Drawing PackOf(const Drawing& sticker, Color paper, Color stars) {
    const Form sheet = Box({-0.7f, -0.78f}, {0.7f, 0.78f}, 0.14f);
    Drawing pack;
    // From the lowest sheet to the top one. The comparison with 2 is exact, as it is the same
    // literal value, so change both together.
    for (const float degrees : {14.0f, -9.0f, 2.0f}) {
        const bool isFirst = degrees == 2;
        const Form turned = Turned(sheet, degrees);
        pack.Layers.push_back({Moved(turned, {0.01f, -0.04f}), {0, 0, 0, 0.35f}, 0, 0.1f});
        pack.Layers.push_back({turned, isFirst ? paper : Lerp(paper, White, 0.45f), 0.12f});
        if (isFirst)
            pack.Layers.push_back({Without(Turned(Box({-0.63f, -0.71f}, {0.63f, 0.71f}, 0.09f), degrees),
                                           Turned(Box({-0.605f, -0.685f}, {0.605f, 0.685f}, 0.08f), degrees)),
                                   White.WithAlpha(0.6f), 0});
    }
    // x and y are the place, z is the length of the longer rays.
    for (const Vector3& star :
         {Vector3(-0.46f, 0.56f, 0.1f), Vector3(0.47f, 0.6f, 0.07f), Vector3(0.5f, -0.53f, 0.1f),
          Vector3(-0.5f, -0.5f, 0.07f), Vector3(-0.18f, 0.64f, 0.05f), Vector3(0.16f, -0.63f, 0.05f)})
        pack.Layers.push_back({Moved(Rays(4, 1, 0.3f, 0.04f), star.XY(), star.z), stars, 0.1f});
    // Copies each layer, as the sticker itself must not change. Moved scales only the shape, so
    // Soft has to shrink by the same factor, or shadows would look too blurred.
    for (Layer layer : sticker.Layers) {
        layer.Shape = Moved(Turned(layer.Shape, -6), {0, -0.01f}, 0.56f);
        layer.Soft *= 0.56f;
        pack.Layers.push_back(layer);
    }
    return pack;
}

// A framed photo of hills by the sea. It stands for the background on which players show a photo of their own.
Drawing OwnPicture() {
    const Form tile = Box({-0.95f, -0.95f}, {0.95f, 0.95f}, 0.22f), photo = Box({-0.7f, -0.5f}, {0.7f, 0.56f}, 0.05f);
    const Form frame = Box({-0.79f, -0.59f}, {0.79f, 0.65f}, 0.07f);
    // A tent with its peak at (middle, top), whose sides fall by `steep` per unit, cut off at the
    // edge of the photo.
    const auto hill = [&](float middle, float top, float steep) {
        return Within(photo, [=](Vector2 p) { return p.y - top + steep * std::fabs(p.x - middle); });
    };
    return {{{tile, {0.36f, 0.56f, 0.62f, 1}, 0.3f},
             {Moved(frame, {0, -0.04f}), {0, 0, 0, 0.4f}, 0, 0.1f},
             {frame, {0.97f, 0.97f, 0.95f, 1}, 0.08f},
             {photo, {0.6f, 0.83f, 0.94f, 1}, 0.1f},
             {Within(photo, Disc({0.34f, 0.28f}, 0.13f)), {1, 0.93f, 0.6f, 1}, 0},
             {hill(-0.28f, 0.3f, 0.95f), {0.33f, 0.5f, 0.53f, 1}, 0.2f},
             {hill(0.26f, 0.08f, 0.8f), {0.25f, 0.42f, 0.42f, 1}, 0.2f},
             {Within(photo, [](Vector2 p) { return p.y + 0.22f - 0.012f * std::sin(p.x * 16); }),
              {0.16f, 0.45f, 0.6f, 1},
              0.4f}}};
}

// The icon on desktops: an anemone fish in a pane of water. It must be recognisable at a height of 16 pixels.
Drawing Icon() {
    const Form pane = Box({-0.96f, -0.96f}, {0.96f, 0.96f}, 0.4f);
    const Form body = Turned(Within(Disc({-0.06f, -0.5f}, 0.95f), Disc({-0.06f, 0.5f}, 0.95f)), 8);
    const Form tail = Turned(Polygon({{0.56f, 0}, {0.74f, 0.2f}, {0.76f, 0}, {0.74f, -0.2f}}, 0.09f), 8);
    const Form fins = Turned(Together({Polygon({{-0.24f, 0.36f}, {0.0f, 0.56f}, {0.3f, 0.46f}, {0.36f, 0.24f}}, 0.05f),
                                       Polygon({{0.04f, -0.36f}, {0.2f, -0.54f}, {0.36f, -0.24f}}, 0.05f)}),
                             8);
    const auto wider = [](Form form, float by) { return [=](Vector2 p) { return form(p) - by; }; };
    // A stripe across the body, bent like a parabola. With a bend of -0.35 it moves 0.056 to the
    // left at y = 0.4, with 0.5 it moves 0.08 to the right, so the two stripes bulge away from
    // each other at their ends.
    const auto band = [&](float middle, float half, float bend) {
        return Within(body, Turned([=](Vector2 p) { return std::fabs(p.x - middle - bend * p.y * p.y) - half; }, 8));
    };
    const Form eye = Turned(Disc({-0.55f, 0.1f}, 0.1f), 8);
    const Color orange(1, 0.5f, 0.1f, 1), black(0.08f, 0.08f, 0.12f, 1);
    Drawing icon{{{pane, {0.12f, 0.68f, 0.9f, 1}, 0.55f},
                  {Within(pane, Ellipse({-0.3f, 1.1f}, {1.3f, 0.8f})), {0.75f, 1, 1, 0.4f}, 0, 0.5f}}};
    for (const auto& [x, y, r] : {std::array{-0.66f, 0.62f, 0.12f}, {-0.42f, 0.74f, 0.07f}, {-0.78f, 0.37f, 0.06f}})
        icon.Layers.push_back({Disc({x, y}, r), {0.93f, 1, 1, 0.85f}, 0});
    // Both black outlines lie under both coloured forms, so no line separates fins and body where
    // they overlap. White bands of half width 0.09 on black ones of 0.125 leave borders of 0.035,
    // as wide as the outline.
    const std::vector<Layer> fish{{wider(Together({tail, fins}), 0.035f), black, 0},
                                  {wider(body, 0.035f), black, 0},
                                  {Together({tail, fins}), {0.96f, 0.4f, 0.06f, 1}, 0.2f},
                                  {body, orange, 0.4f},
                                  {band(-0.26f, 0.125f, -0.35f), black, 0},
                                  {band(-0.26f, 0.09f, -0.35f), White, 0.15f},
                                  {band(0.2f, 0.125f, 0.5f), black, 0},
                                  {band(0.2f, 0.09f, 0.5f), White, 0.15f},
                                  {eye, White, 0},
                                  {Moved(eye, {-0.02f, 0}, 0.99f), black, 0},
                                  {Turned(Disc({-0.58f, 0.14f}, 0.033f), 8), White, 0}};
    icon.Layers.insert(icon.Layers.end(), fish.begin(), fish.end());
    return icon;
}

// A computer mouse from above, in the style of the tutorial's hand: with its wheel or its right button highlighted.
Drawing Mouse(bool isWheel) {
    const Color ink(0.05f, 0.18f, 0.3f, 1), marked(1, 0.78f, 0.2f, 1), pale(0.93f, 0.97f, 1, 1);
    const auto wider = [](Form form, float by) { return [=](Vector2 p) { return form(p) - by; }; };
    const Form body = Stick({0, 0.16f}, {0, -0.2f}, 0.42f), wheel = Stick({0, 0.3f}, {0, 0.14f}, 0.07f);
    // The quarter of the body to the right of x = 0 and above y = 0.02, the middle of the
    // horizontal line that is drawn over its lower edge.
    const Form right = Within(body, [](Vector2 p) { return Max(-p.x, 0.02f - p.y); });
    const Form lines =
        Within(body, Both(Box({-0.5f, -0.015f}, {0.5f, 0.055f}, 0.01f), Box({-0.035f, 0}, {0.035f, 0.7f}, 0.01f)));
    const auto arrow = [&](float degrees) {
        return Turned(Polygon({{-0.13f, 0.72f}, {0.13f, 0.72f}, {0, 0.86f}}, 0.03f), degrees);
    };
    // The arrow points up and away from the middle, so turning it moves it around the mouse: above
    // and below for the wheel, left and right otherwise.
    const Form arrows = isWheel ? Both(arrow(0), arrow(180)) : Both(arrow(90), arrow(-90));
    return {{{wider(body, 0.07f), ink, 0},
             {body, pale, 0.12f},
             {right, isWheel ? pale : marked, 0.12f},
             {lines, ink, 0},
             {wider(wheel, 0.05f), ink, 0},
             {wheel, isWheel ? marked : pale, 0},
             {wider(arrows, 0.06f), ink, 0},
             {arrows, marked, 0}}};
}

// Four keys that stand like arrow keys, in the style of the tutorial's mouse. Without arrows, they are for letters.
Drawing Keys(bool areArrows) {
    const Color ink(0.05f, 0.18f, 0.3f, 1), marked(1, 0.78f, 0.2f, 1);
    const auto wider = [](Form form, float by) { return [=](Vector2 p) { return form(p) - by; }; };
    const Form arrow = Polygon({{-0.1f, -0.07f}, {0.1f, -0.07f}, {0, 0.09f}}, 0.03f);
    std::vector<Form> keys, arrows;
    for (const auto& [x, y, degrees] :
         {std::array{0.0f, 0.32f, 0.0f}, {-0.64f, -0.32f, 90.0f}, {0.0f, -0.32f, 180.0f}, {0.64f, -0.32f, -90.0f}}) {
        keys.push_back(Moved(Box({-0.25f, -0.25f}, {0.25f, 0.25f}, 0.09f), {x, y}));
        // Turned around its own middle before it is moved; the other way round, it would swing
        // around the middle of the picture.
        arrows.push_back(Moved(Turned(arrow, degrees), {x, y}));
    }
    // The keys reach y = 0.62 with their outline, which fits into a height of 2/3.
    Drawing drawing{{{wider(Together(keys), 0.05f), ink, 0}, {Together(keys), marked, 0.12f}}, 2 / 3.0f};
    if (areArrows) drawing.Layers.push_back({Together(arrows), ink, 0});
    return drawing;
}

void SaveLight(const std::filesystem::path& file, Color light) {
    const Form bulb = Both(Disc({0, 0.14f}, 0.36f),
                           Polygon({{-0.24f, -0.1f}, {0.24f, -0.1f}, {0.14f, -0.36f}, {-0.14f, -0.36f}}, 0.03f));
    // Halfway between the light's colour and white: 0.35 becomes 0.675.
    const Color pale(0.5f + light.r / 2, 0.5f + light.g / 2, 0.5f + light.b / 2, 1);
    // The wide blur makes a glow that fades out 0.795 from the disc's middle, at y = 0.935, just
    // before the picture's upper edge.
    Drawing drawing{{{Disc({0, 0.14f}, 0.42f), {light.r, light.g, light.b, 0.75f}, 0, 0.75f},
                     {bulb, light, 0.12f},
                     {Disc({-0.03f, 0.17f}, 0.16f), pale, 0, 0.3f}}};
    for (const float y : {-0.46f, -0.57f, -0.68f})
        drawing.Layers.push_back({Stick({-0.12f, y}, {0.12f, y + 0.03f}, 0.045f), {0.5f, 0.53f, 0.56f, 1}, 0.1f});
    drawing.Save(file, 256);
}

} // namespace

void WriteFoundationPictures(const std::filesystem::path& content) {
    const std::filesystem::path folder = content / "pictures";
    Watermark().Save(folder / "watermark.png", 512);
    Unknown().Save(folder / "unknownSprite.png", 256);
    Icon().Save(folder / "icon.png", 256);
    Mouse(true).Save(folder / "mouseWheel.png", 256);
    Mouse(false).Save(folder / "mouseButton.png", 256);
    Keys(true).Save(folder / "keysArrows.png", 384);
    Keys(false).Save(folder / "keysLetters.png", 384);
    SaveLight(folder / "lights/whiteLight.png", {0.97f, 0.98f, 1, 1});
    SaveLight(folder / "lights/warmLight.png", {1, 0.82f, 0.5f, 1});
    SaveLight(folder / "lights/customLight.png", {0.55f, 0.75f, 1, 1});
    SaveLight(folder / "lights/daylight.png", {0.88f, 0.95f, 1, 1});
    SaveLight(folder / "lights/reefBlue.png", {0.35f, 0.58f, 1, 1});
    SaveLight(folder / "lights/sunset.png", {1, 0.55f, 0.30f, 1});
    SaveLight(folder / "lights/moonlight.png", {0.66f, 0.74f, 0.92f, 1});
    // Name is also the name of the file, so renaming an entry changes what is written. A new
    // sticker needs only its function and a row here.
    static constexpr struct {
        const char* Name;
        Drawing (*Draw)();
    } stickers[] = {{"Heart", Heart},
                    {"Star", Star},
                    {"Flower", Flower},
                    {"Crown", Crown},
                    {"Bow", Bow},
                    {"ChristmasHat", ChristmasHat},
                    {"HalloweenPumpkin", HalloweenPumpkin},
                    {"EasterEgg", EasterEgg},
                    {"PirateHat", PirateHat}};
    for (const auto& sticker : stickers)
        sticker.Draw().Save(folder / "stickers" / (std::string(sticker.Name) + ".png"), 256);

    const Color gold(1, 0.83f, 0.35f, 1);
    PackOf(ChristmasHat(), {0.2f, 0.47f, 0.33f, 1}, gold).Save(folder / "game/stickersChristmas.png", 256);
    PackOf(HalloweenPumpkin(), {0.36f, 0.26f, 0.47f, 1}, gold).Save(folder / "game/stickersHalloween.png", 256);
    PackOf(EasterEgg(), {0.62f, 0.8f, 0.48f, 1}, White).Save(folder / "game/stickersEaster.png", 256);
    PackOf(PirateHat(), {0.3f, 0.55f, 0.68f, 1}, gold).Save(folder / "game/stickersPirate.png", 256);
    OwnPicture().Save(folder / "items/customPicture.webp", 512);
}

} // namespace pictures
