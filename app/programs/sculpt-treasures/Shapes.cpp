#include "Clay.h"

namespace sculpt {

Line::Line(const std::vector<Point>& points, int between) {
    const int last = static_cast<int>(points.size()) - 1;
    const auto point = [&](int i) { return points[static_cast<size_t>(Clamp(i, 0, last))]; };
    for (int i = 0; i < last; ++i)
        for (int k = 0; k < between; ++k) {
            const float t = static_cast<float>(k) / static_cast<float>(between);
            points_.push_back({Through(point(i - 1).At, point(i).At, point(i + 1).At, point(i + 2).At, t),
                               Lerp(point(i).Thick, point(i + 1).Thick, SmoothStep(t))});
        }
    points_.push_back(points.back());
    for (const Point& one : points_) middle_ += one.At / static_cast<float>(points_.size());
    for (const Point& one : points_) reach_ = Max(reach_, (one.At - middle_).Length() + one.Thick);
}

Line::Place Line::operator()(Vector3 at) const {
    const float far = (at - middle_).Length() - reach_;
    if (far > 0.15f) return {far, 0, at, AxisY, 0};
    Place best{1e3f, 0, {}, {}, 0};
    for (size_t i = 1; i < points_.size(); ++i) {
        const Point &a = points_[i - 1], &b = points_[i];
        const Vector3 way = b.At - a.At, off = at - a.At;
        const float share = Clamp01(Dot(off, way) / Max(way.SqrLength(), 1e-9f));
        const Vector3 out = off - way * share;
        const float thick = Lerp(a.Thick, b.Thick, share), away = out.Length() - thick;
        if (away < best.Away)
            best = {away, (static_cast<float>(i - 1) + share) / static_cast<float>(points_.size() - 1), out, way,
                    thick};
    }
    return best;
}

Lathe::Lathe(const std::vector<Vector2>& corners) {
    std::vector<Vector2> line;
    const size_t last = corners.size() - 1;
    for (size_t i = 0; i < last; ++i) {
        const Vector2 b = corners[i], c = corners[i + 1];
        const Vector2 a = i > 0 && Distance(corners[i - 1], b) > 1e-5f ? corners[i - 1] : b;
        const Vector2 d = i + 2 <= last && Distance(corners[i + 2], c) > 1e-5f ? corners[i + 2] : c;
        for (int k = 0; k < 5; ++k) line.push_back(Through(a, b, c, d, static_cast<float>(k) / 5));
    }
    line.push_back(corners.back());
    for (const Vector2 at : line) low_.y = Min(low_.y, at.y);
    low_.y -= 0.08f;
    table_.resize(static_cast<size_t>(Wide) * High);
    for (int y = 0; y < High; ++y)
        for (int x = 0; x < Wide; ++x) {
            const Vector2 at = low_ + Vector2(static_cast<float>(x), static_cast<float>(y)) * cell_;
            float away = 1e3f;
            bool inside = false;
            for (size_t i = 1; i < line.size(); ++i) {
                const Vector2 from = line[i - 1], to = line[i];
                away = Min(away, Stroke(at, from, to));
                if ((from.y > at.y) != (to.y > at.y) &&
                    at.x - from.x < (to.x - from.x) * (at.y - from.y) / (to.y - from.y))
                    inside = !inside;
            }
            table_[static_cast<size_t>(y * Wide + x)] = inside ? -away : away;
        }
}

float Lathe::Away(Vector2 at) const {
    const Vector2 place = (at - low_) / cell_;
    const Vector2 held(Clamp(place.x, 0.f, Wide - 1.001f), Clamp(place.y, 0.f, High - 1.001f));
    const int x = static_cast<int>(held.x), y = static_cast<int>(held.y);
    const float u = held.x - static_cast<float>(x), v = held.y - static_cast<float>(y);
    const float* const one = &table_[static_cast<size_t>(y * Wide + x)];
    return Lerp(Lerp(one[0], one[1], u), Lerp(one[Wide], one[Wide + 1], u), v) + (place - held).Length() * cell_;
}

float Beyond(Vector3 at, Vector3 place, Vector3 way, const SimplexNoise& rough) {
    return Dot(place - at, way.Normalized()) + 0.045f * rough.At(at * 1.5f) + 0.015f * rough.At(at * 5);
}

float Rubble(Vector3 at, Vector3 half, int seed) {
    const float egg = Egg(at, half);
    if (egg > 0.12f) return egg - 0.05f;
    const SimplexNoise rough(seed, 5);
    const float much = Min(1.0f, half.y / 0.12f); // flat boulders would fall apart with as much noise
    return egg + much * (0.04f * rough.At(at) + 0.014f * rough.At(at * 3));
}

float Face(Vector3 at, float smile) {
    const Vector3 side = Mirrored(at);
    float face = Egg(at - Vector3(0, 0.04f, 0.06f), {0.40f, 0.50f, 0.42f});
    face = Join(face, Egg(at - Vector3(0, -0.24f, -0.04f), {0.30f, 0.27f, 0.30f}), 0.12f);
    face = Join(face, Ball(side - Vector3(0.19f, -0.10f, -0.23f), 0.11f), 0.12f);
    face = Cut(face, Egg(side - Vector3(0.165f, 0.075f, -0.42f), {0.11f, 0.055f, 0.085f}), 0.06f);
    face = Join(face, Stick(side, {0.035f, 0.135f, -0.37f}, {0.17f, 0.165f, -0.345f}, 0.020f, 0.024f), 0.03f);
    face = Join(face, Stick(side, {0.17f, 0.165f, -0.345f}, {0.29f, 0.10f, -0.255f}, 0.024f, 0.012f), 0.03f);
    // Eyelids, closed to a narrow slit.
    face = Join(face, Egg(side - Vector3(0.16f, 0.06f, -0.315f), {0.085f, 0.046f, 0.05f}), 0.01f);
    const float line = 0.047f - 0.25f * (side.x - 0.16f) * (side.x - 0.16f) * 14;
    if (side.z < -0.2f && side.x > 0.07f && side.x < 0.26f)
        face += 0.012f * (1 - Smooth(0.002f, 0.010f, std::fabs(at.y - line + 0.012f)));
    // Nose and lips.
    face = Join(face, Stick(at, {0, 0.12f, -0.365f}, {0, -0.075f, -0.455f}, 0.026f, 0.043f), 0.04f);
    face = Join(face, Ball(side - Vector3(0.050f, -0.085f, -0.405f), 0.037f), 0.025f);
    face = Cut(face, Ball(side - Vector3(0.028f, -0.125f, -0.43f), 0.014f), 0.012f);
    const float corner = -0.205f + smile;
    face = Join(face, Stick(side, {0.015f, -0.192f, -0.405f}, {0.135f, corner, -0.315f}, 0.026f, 0.010f), 0.014f);
    face = Join(face, Stick(at, {-0.03f, -0.243f, -0.385f}, {0.03f, -0.243f, -0.385f}, 0.033f, 0.033f), 0.014f);
    face =
        Join(face, Stick(side, {0.03f, -0.243f, -0.385f}, {0.125f, corner - 0.006f, -0.312f}, 0.033f, 0.010f), 0.014f);
    return Join(face, Ball(at - Vector3(0, -0.38f, -0.285f), 0.07f), 0.07f);
}

float Petals(Vector3 at, int count, float radius, float up, Vector3 half, float lean) {
    const Vector3 off = Sector(at, count) - Vector3(radius, up, 0);
    if (off.Length() > 3 * Max(half.y, half.z)) return off.Length() - 2 * Max(half.y, half.z);
    const Vector3 leaf = Turned(off, 0, 0, -lean);
    // Makes the petal narrower towards its top.
    const float share = Clamp01(0.5f + 0.5f * leaf.y / half.y);
    return Egg(Vector3(leaf.x, leaf.y, leaf.z * (1 + 0.55f * share * share)), half);
}

float Barnacle(Vector3 at, Vector3 place, Vector3 way, float size) {
    const Vector3 far = at - place;
    if (far.Length() > 4 * size) return far.Length() - 2 * size;
    const Vector3 off = LookRotation(way, AxisY).Inverse() * far, cone(off.x, off.z, off.y);
    return Cut(Drum(cone, size, size * 0.5f, size * 0.75f, size * 0.1f),
               Ball(cone - AxisY * (size * 0.85f), size * 0.42f), 0.002f);
}

} // namespace sculpt
