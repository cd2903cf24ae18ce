/*
 * Turns a profile into a table of distances and offers shapes and colors that the sculptures
 * share. The Lathe constructor smooths the corners into a line and measures it once for a whole
 * grid; afterwards a lookup is a blend of four cells. Petals and Barnacle return distances to
 * merge into a form. Marble picks a stone color and passes it to Lain for moss, sand and shade,
 * while Gilded works on its own.
 */
#include "Lathe.h"

#include <cmath>

namespace sculpt {

// Needs two corners or more: with none, size() - 1 wraps around, and a single one yields no
// segment to measure.
Lathe::Lathe(const std::vector<Vector2>& corners) {
    std::vector<Vector2> line;
    const size_t last = corners.size() - 1;
    for (size_t i = 0; i < last; ++i) {
        const Vector2 b = corners[i], c = corners[i + 1];
        // Where a neighbour coincides with an end of this segment, the end itself takes its place.
        // The curve then ignores what lies beyond a doubled corner, and the first and last
        // segments need no neighbour either.
        const Vector2 a = i > 0 && Distance(corners[i - 1], b) > 1e-5f ? corners[i - 1] : b;
        const Vector2 d = i + 2 <= last && Distance(corners[i + 2], c) > 1e-5f ? corners[i + 2] : c;
        for (int k = 0; k < 5; ++k) {
            const float t = static_cast<float>(k) / 5;
            // A Catmull-Rom curve: it passes through b at t = 0 and reaches c at t = 1. The point
            // at t = 1 is left to the next segment, and the very last one is added after the loop.
            line.push_back(
                (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) *
                0.5f);
        }
    }
    line.push_back(corners.back());
    low_ = {0, corners.front().y};
    for (const Vector2 at : line) low_.y = Min(low_.y, at.y);
    // Leaves 40 cells below the lowest point. For a foot at 0 the table then covers heights from
    // -0.08 to about 1.12 and radii up to 0.64.
    low_.y -= 0.08f;
    table_.resize(static_cast<size_t>(Wide) * High);
    for (int y = 0; y < High; ++y)
        for (int x = 0; x < Wide; ++x) {
            const Vector2 at = low_ + Vector2(static_cast<float>(x), static_cast<float>(y)) * cell_;
            float away = 1e3f;
            bool inside = false;
            for (size_t i = 1; i < line.size(); ++i) {
                const Vector2 from = line[i - 1], way = line[i] - from, off = at - from;
                // Projects the cell on the segment and clamps to its ends. The 1e-12 guards
                // against a segment without length.
                const float share =
                    Clamp01((off.x * way.x + off.y * way.y) / Max(way.x * way.x + way.y * way.y, 1e-12f));
                away = Min(away, (off - way * share).Length());
                // Counts crossings of a ray going outwards; an odd number means inside. The line
                // need not be closed, as its missing side would lie on the axis, which is never
                // farther out than a cell. The first comparison also ensures that way.y is not 0.
                if ((from.y > at.y) != (line[i].y > at.y) && off.x < way.x * off.y / way.y) inside = !inside;
            }
            table_[static_cast<size_t>(y * Wide + x)] = inside ? -away : away;
        }
}

float Lathe::Away(Vector2 at) const {
    const Vector2 place = (at - low_) / cell_;
    // Held 1.001 below the size, so the neighbours at x + 1 and y + 1 still exist. Beyond the
    // table, the way back to its border is added: radius 0.70 is column 350, 31 columns past the
    // border, which adds 0.062.
    const Vector2 held(Clamp(place.x, 0.f, Wide - 1.001f), Clamp(place.y, 0.f, High - 1.001f));
    const int x = static_cast<int>(held.x), y = static_cast<int>(held.y);
    const float u = held.x - static_cast<float>(x), v = held.y - static_cast<float>(y);
    const float* const one = &table_[static_cast<size_t>(y * Wide + x)];
    return Lerp(Lerp(one[0], one[1], u), Lerp(one[Wide], one[Wide + 1], u), v) + (place - held).Length() * cell_;
}

float Aside(Vector3 at, int count, float radius, float shift) {
    // The angle is 0 towards -z. `shift` counts in spacings, so 0.5 is halfway to the next one,
    // unlike the shift of Petals, which is an angle. With 16 and radius 0.345, results lie between
    // -0.068 and 0.068.
    const float wide = 2 * Pi / static_cast<float>(count), turn = std::atan2(at.x, -at.z) + shift * wide;
    return (turn - std::round(turn / wide) * wide) * radius;
}

float Petals(Vector3 at, int count, float radius, float up, Vector3 half, float lean, float shift) {
    const Vector3 off = Sector(at, count, shift) - Vector3(radius, up, 0);
    // A cheap, cautious distance for far points. half.x is not looked at, so it must stay below
    // twice the larger of the other two.
    if (off.Length() > 3 * Max(half.y, half.z)) return off.Length() - 2 * Max(half.y, half.z);
    const Vector3 leaf = Turned(off, 0, 0, -lean);
    // Pointed above.
    const float share = Clamp01(0.5f + 0.5f * leaf.y / half.y);
    // Stretching z by up to 1.55 narrows the petal towards its tip.
    return Egg(Vector3(leaf.x, leaf.y, leaf.z * (1 + 0.55f * share * share)), half);
}

float Barnacle(Vector3 at, Vector3 place, Vector3 way, float size) {
    const Vector3 far = at - place;
    if (far.Length() > 4 * size) return far.Length() - 2 * size;
    // Turns `way` into z and then swaps y and z, so the cone can be built standing upright.
    const Vector3 off = LookRotation(way, AxisY).Inverse() * far, cone(off.x, off.z, off.y);
    return Cut(Drum(cone, size, size * 0.5f, size * 0.75f, size * 0.1f),
               Ball(cone - AxisY * (size * 0.85f), size * 0.42f), 0.002f);
}

Color Lain(const Spot& spot, Color color, float moss) {
    // Static, so the noises are set up once and not for each spot.
    static const SimplexNoise wide(105, 4), small(106, 10), rough(107, 30), grit(108, 85);
    const Vector3 at = spot.At;
    const float fine = 0.6f * rough.At(at) + 0.5f * grit.At(at), cloud = 0.7f * wide.At(at) + 0.5f * small.At(at);
    const float deep = Clamp01(spot.Hollow * 1.25f), worn = Clamp01(spot.Edge * (0.9f + 0.6f * cloud));
    // Water leaves a brownish film where nobody rubs.
    color = Lerp(color, color * Color(0.72f, 0.66f, 0.50f),
                 Clamp01(0.25f + 0.5f * cloud + 0.9f * deep - 0.8f * worn) * Min(1.0f, 0.35f + moss));
    const float up = Smooth(-0.1f, 0.9f, spot.Normal.y), felt = cloud + 0.4f * fine;
    // A face looking up gives 0.42, just over the threshold of 0.34; hollows and noise must add
    // the rest up to 0.62. Worn edges stay bare.
    const float grown = moss * Smooth(0.34f, 0.62f, 0.42f * up + 0.5f * deep + 0.42f * felt - 0.4f * worn);
    const Color green =
        Lerp(Color(0.12f, 0.19f, 0.05f), Color(0.34f, 0.44f, 0.13f), 0.45f + 0.8f * fine + 0.25f * felt);
    color = Lerp(color, green, Clamp01(1.2f * grown));
    color = Lerp(color, Color(0.46f, 0.39f, 0.29f), 0.5f * (1 - Smooth(0.0f, 0.06f, spot.Height + 0.03f * cloud)));
    const float bright = Max(color.r, Max(color.g, color.b));
    // Dark colors are lifted by up to 34 percent and bright ones by 4, then hollows are shaded.
    color = color * (Lerp(1.34f, 1.04f, bright) - 0.55f * Smooth(0.08f, 1.1f, spot.Hollow));
    return color.WithAlpha(Clamp01(0.75f - 0.6f * deep + 0.2f * worn + 0.2f * fine));
}

Color Marble(const Spot& spot, float moss) {
    static const SimplexNoise veins(111, 3), bend(112, 6), fine(113, 14), clouds(114, 4);
    const Vector3 at = spot.At + Vector3(0.06f, 0.1f, -0.05f) * bend.At(spot.At);
    // Veins run where the noise passes through 0, which gives thin lines. The bent place above
    // makes them wander.
    const float vein = 1 - Smooth(0.0f, 0.05f, std::fabs(veins.At(at))),
                hair = 1 - Smooth(0.0f, 0.06f, std::fabs(fine.At(at * 0.6f)));
    Color color = Lerp(Color(0.80f, 0.77f, 0.71f), Color(0.95f, 0.93f, 0.88f), 0.5f + 0.6f * clouds.At(at));
    color = Lerp(color, Color(0.50f, 0.51f, 0.53f), 0.5f * vein + 0.22f * hair);
    return Lain(spot, color, moss);
}

Color Gilded(const Spot& spot, Color usual) {
    const float glint = Max(Dot(spot.Normal, Vector3(-0.45f, 0.55f, -0.70f)), 0.0f);
    const float second = Max(Dot(spot.Normal, Vector3(0.80f, 0.25f, -0.55f)), 0.0f);
    const Color deep = usual * Color(0.93f, 0.82f, 0.52f);
    Color color = Lerp(deep, usual * Color(1.16f, 1.18f, 1.02f), 0.15f + 0.75f * glint * glint + 0.3f * spot.Edge);
    // High powers keep the highlights tight: a glint of 0.9 still adds 0.23, one of 0.7 less than
    // 0.01. Both directions are constants of almost unit length, so the shine is painted on and
    // stays put.
    color = color + Color(0.42f, 0.34f, 0.16f) * (std::pow(glint, 14.0f) + 0.4f * std::pow(second, 18.0f));
    return color.WithAlpha(usual.a);
}

} // namespace sculpt
