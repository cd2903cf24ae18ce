/*
 * Gives form and colour to sculptures. A Line turns a few control points into a smooth tube,
 * stored as short straight segments inside one bounding sphere, and then tells for a place in
 * space how far the tube's surface is and which part of it is nearest. Painted works apart from
 * that: it takes a Spot already measured on the surface and builds its colour in layers. The
 * material comes first, then moss, then sand, and last the shade, which therefore darkens all the
 * layers below it.
 */
#include "Clay.h"

namespace sculpt {

// Needs at least one point, since the last is read below, and two for a tube with any segment.
Line::Line(std::vector<Point> points, int between) {
    const int last = static_cast<int>(points.size()) - 1;
    // Repeats the end points beyond the ends, so the first and last spans also have four points to
    // work with.
    const auto point = [&](int i) { return points[static_cast<size_t>(Clamp(i, 0, last))]; };
    for (int i = 0; i < last; ++i)
        for (int k = 0; k < between; ++k) {
            // Stays below 1, because the next span starts with that point. With 4 points and
            // `between` 5 this gives 15 points, and the one added after the loop makes 16.
            const float t = static_cast<float>(k) / static_cast<float>(between);
            const Vector3 a = point(i - 1).At, b = point(i).At, c = point(i + 1).At, d = point(i + 2).At;
            // A Catmull-Rom curve: it passes through b at t = 0 and reaches c at t = 1.
            const Vector3 at =
                (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) *
                0.5f;
            points_.push_back({at, Lerp(point(i).Thick, point(i + 1).Thick, SmoothStep(t))});
        }
    points_.push_back(points.back());
    for (const Point& one : points_) middle_ += one.At / static_cast<float>(points_.size());
    // Needs the finished middle_. The sphere then holds the whole tube, thickness included.
    for (const Point& one : points_) reach_ = Max(reach_, (one.At - middle_).Length() + one.Thick);
}

Line::Place Line::operator()(Vector3 at) const {
    const float far = (at - middle_).Length() - reach_;
    // Far off, the distance to the sphere is enough and spares the loop. It never exceeds the
    // distance to the tube, but the other fields are mere fillers here, so use them only near the
    // line.
    if (far > 0.15f) return {far, 0, at, AxisY, 0};
    Place best{1e3f, 0, {}, {}, 0};
    for (size_t i = 1; i < points_.size(); ++i) {
        const Point &a = points_[i - 1], &b = points_[i];
        const Vector3 way = b.At - a.At, off = at - a.At;
        // The clamp gives each segment round ends; the tiny minimum avoids a division by zero
        // where two points coincide.
        const float share = Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-9f));
        const Vector3 out = off - way * share;
        const float thick = a.Thick + (b.Thick - a.Thick) * share, away = out.Length() - thick;
        // Negative inside the tube. The second value counts segments, not length: halfway along
        // the fourth of 15 segments it is 3.5 / 15 = 0.23.
        if (away < best.Away)
            best = {away, (static_cast<float>(i - 1) + share) / static_cast<float>(points_.size() - 1), out, way,
                    thick};
    }
    return best;
}

// What lay under water for long: rubbed edges, dirt and moss in the hollows and on what looks up, sand at the foot.
Color Painted(const Spot& spot, float moss) {
    // Built once, even when several threads make the first call together.
    static const SimplexNoise wide(5, 3), small(6, 9), rough(7, 27), grit(8, 80), streaks(9, 14), film(10, 5);
    const Vector3 at = spot.At;
    const float fine = 0.6f * rough.At(at) + 0.5f * grit.At(at);
    const float cloud = 0.8f * wide.At(at) + 0.45f * small.At(at) + 0.35f * fine;
    const float worn = Clamp01(spot.Edge * (0.9f + 0.7f * cloud)), deep = Clamp01(spot.Hollow * 1.25f);
    const auto metal = [&](Color dull, Color bright, Color age, float aged) {
        Color color = Lerp(dull, bright, Clamp01(0.45f + 0.3f * cloud + 0.7f * worn - 0.5f * deep));
        // Crust gathers in hollows and is rubbed off edges. With cloud 0 and deep 0.5, old is 0.4,
        // full crust; worn 0.5 lowers it to -0.15, bare metal.
        const float old = cloud + deep * 0.8f - 1.1f * worn;
        color = Lerp(color, age * (1 + 0.22f * fine), aged * Smooth(0.0f, 0.35f, old));
        // A dark rim where the crust begins, and soot in the pits.
        color = color * (1 - 0.3f * aged * (1 - Smooth(0.0f, 0.14f, std::fabs(old - 0.02f))));
        return color * (1 - 0.35f * Smooth(0.25f, 0.75f, -fine));
    };
    Color color;
    float grows = 1; // how well moss does on it
    // A material without a case would keep the default colour and full moss.
    switch (spot.Of) {
    case Stuff::Stone:
        color = Lerp(Color(0.27f, 0.27f, 0.25f), Color(0.53f, 0.50f, 0.44f), 0.45f + 0.45f * cloud + 0.6f * worn);
        color = color * (1 + 0.22f * fine);
        break;
    case Stuff::Iron: color = metal({0.17f, 0.13f, 0.12f}, {0.42f, 0.32f, 0.27f}, {0.54f, 0.26f, 0.11f}, 0.85f); break;
    case Stuff::Brass:
        color = metal({0.42f, 0.26f, 0.08f}, {0.93f, 0.69f, 0.30f}, {0.24f, 0.46f, 0.39f}, 0.85f);
        grows = 0.6f;
        break;
    case Stuff::Bronze:
        color = metal({0.27f, 0.18f, 0.09f}, {0.72f, 0.49f, 0.23f}, {0.25f, 0.48f, 0.41f}, 0.9f);
        grows = 0.6f;
        break;
    case Stuff::Gold:
        color = metal({0.56f, 0.30f, 0.06f}, {1.00f, 0.80f, 0.34f}, {0.42f, 0.20f, 0.07f}, 0.4f);
        grows = 0.3f;
        break;
    case Stuff::Wood:
        // The streaks change ten times slower along x, so the grain runs that way.
        color = Lerp(Color(0.19f, 0.13f, 0.08f), Color(0.50f, 0.37f, 0.24f),
                     0.4f + 0.35f * cloud + 0.5f * worn + 0.3f * streaks.At({at.x * 0.3f, at.y * 3, at.z * 3}));
        color = color * (1 + 0.16f * fine);
        break;
    case Stuff::Dark:
        color = Color(0.05f, 0.045f, 0.045f) * (1 + 0.3f * cloud);
        grows = 0.1f;
        break;
    case Stuff::Glass:
        color = Lerp(Color(0.07f, 0.17f, 0.20f), Color(0.38f, 0.58f, 0.58f), 0.3f + 0.6f * cloud);
        grows = 0.3f;
        break;
    case Stuff::Jade:
        color = Lerp(Color(0.13f, 0.32f, 0.23f), Color(0.50f, 0.70f, 0.52f), 0.4f + 0.45f * cloud + 0.8f * worn);
        color = Lerp(color, Color(0.76f, 0.84f, 0.70f), 0.6f * Smooth(0.2f, 0.8f, cloud));
        grows = 0.2f;
        break;
    case Stuff::Pearl: {
        const float turn = 0.5f + 0.5f * std::sin(5 * spot.Normal.y + 3 * spot.Normal.x + wide.At(at));
        color = Lerp(Color(0.90f, 0.76f, 0.76f), Color(0.74f, 0.84f, 0.90f), turn);
        // What shines on it, since all things here are dull.
        const float glint = Max(Dot(spot.Normal, Vector3(-0.35f, 0.78f, -0.52f)), 0.0f);
        // The high power keeps the highlight small: a glint of 0.9 adds only about 0.04 of white.
        color = color * (0.78f + 0.22f * glint) + White * (0.5f * std::pow(glint, 24.0f));
        grows = 0;
        break;
    }
    case Stuff::Shell:
        color = Lerp(Color(0.42f, 0.34f, 0.26f), Color(0.86f, 0.79f, 0.68f), 0.5f + 0.4f * cloud + 0.5f * worn);
        color = color * (1 + 0.12f * fine);
        break;
    case Stuff::Mantle:
        color = Lerp(Color(0.20f, 0.12f, 0.22f), Color(0.20f, 0.33f, 0.38f), 0.5f + 0.8f * small.At(at * 0.9f));
        color = Lerp(color, Color(0.40f, 0.54f, 0.48f), 0.6f * Smooth(0.3f, 0.7f, rough.At(at * 0.7f)));
        grows = 0;
        break;
    case Stuff::Paint:
        color = Lerp(Color(0.38f, 0.08f, 0.07f), Color(0.68f, 0.19f, 0.12f), 0.5f + 0.4f * cloud);
        color = Lerp(color, Color(0.40f, 0.30f, 0.20f) * (1 + 0.2f * fine), Smooth(0.15f, 0.4f, worn + 0.7f * cloud));
        break;
    case Stuff::Skin:
        color = Lerp(Color(0.60f, 0.47f, 0.36f), Color(0.92f, 0.80f, 0.67f), 0.55f + 0.3f * cloud + 0.4f * worn);
        color = Lerp(color, Color(0.36f, 0.27f, 0.18f), 0.75f * Smooth(0.35f, 0.6f, cloud + 0.3f * streaks.At(at)));
        grows = 0.6f;
        break;
    case Stuff::Sail:
        color = Lerp(Color(0.42f, 0.39f, 0.31f), Color(0.78f, 0.74f, 0.62f), 0.5f + 0.45f * cloud);
        grows = 0.8f;
        break;
    }
    const float up = Smooth(-0.1f, 0.9f, spot.Normal.y), felt = film.At(at) + 0.5f * small.At(at * 1.5f) + 0.4f * fine;
    // Wear holds moss back: a bare top with up 1 and the rest 0 gives 0.45, about half grown,
    // while worn 0.3 brings it to 0.3, none.
    const float grown = moss * grows * Smooth(0.3f, 0.62f, 0.45f * up + 0.5f * deep + 0.4f * felt - 0.5f * worn);
    const Color green =
        Lerp(Color(0.12f, 0.19f, 0.05f), Color(0.34f, 0.44f, 0.13f), 0.45f + 0.8f * fine + 0.25f * felt);
    color = Lerp(color, green, Clamp01(1.25f * grown));
    // Sand at the foot, and the shade that lies in folds.
    color = Lerp(color, Color(0.46f, 0.39f, 0.29f), 0.5f * (1 - Smooth(0.0f, 0.07f, spot.Height + 0.04f * cloud)));
    // A tank's lamp hangs above: what is dark by itself would be lost there.
    const float bright = Max(color.r, Max(color.g, color.b));
    // Takes the unclamped Hollow, which may exceed 1. At bright 0.5 the factor falls from 1.12 in
    // the open to 0.57 in the deepest folds.
    color = color * (Lerp(1.24f, 1.0f, bright) - 0.55f * Smooth(0.08f, 1.1f, spot.Hollow));
    // Alpha is no opacity here: leaving the fine noise aside, it runs from 0.15 in deep hollows to
    // 0.95 on rubbed edges.
    return color.WithAlpha(Clamp01(0.75f - 0.6f * deep + 0.2f * worn + 0.2f * fine));
}

} // namespace sculpt
