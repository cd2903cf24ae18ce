/*
 * Keeps a curve as a list of anchors and handles and derives cubic pieces in power form from it,
 * with bounding boxes and approximate lengths. Refresh builds these derived values and has to run
 * after each change to the points, or pieces and points would disagree. Searches for crossings
 * first rule out pieces by their boxes, then solve a cubic equation and turn its roots into points
 * or into positions on the whole curve. Splitting inserts points, so the indices of later pieces
 * shift. At the end, curves are converted from and to JSON, where a curve may also be given just
 * by the anchors it passes through.
 */
#include "engine/maths/Bezier.h"

#include "engine/maths/CurveParts.h"
#include "platform/maths/Exact.h"

namespace Shoalcore {

using platform::NearlyEqual;
using platform::Vector2;

namespace {

constexpr float Margin = 0.005f; // tolerance, so that crossings at the very ends are found

// Converts a piece to power form. The derivative comes from the points, since the coefficients are adjusted below.
BezierSegment MakeSegment(const Vector2* p) {
    // With t³, t², t and 1 as factors, a crossing with a line becomes the root of one cubic
    // equation per piece, which the handles alone wouldn't give directly.
    BezierSegment s;
    s.pointA = p[0], s.pointB = p[3];
    const Vector2 cubic = -p[0] + p[1] * 3 - p[2] * 3 + p[3];
    s.coefficients = {cubic, p[0] * 3 - p[1] * 6 + p[2] * 3, p[1] * 3 - p[0] * 3, p[0]};
    s.derivative = {cubic * 3, (p[0] - p[1] * 2 + p[2]) * 6, (p[1] - p[0]) * 3};
    for (int axis = 0; axis < 2; ++axis) { // CubicRoots would miss roots of nearly quadratic pieces
        float& c = s.coefficients[0][axis];
        // A cubic coefficient of 0.001 becomes 0.005, which moves the point at t = 0.5 by only
        // 0.004 · 0.125 = 0.0005. Values that are nearly 0 stay, since CubicRoots solves those as
        // a quadratic equation.
        if (!NearlyEqual(c, 0) && std::fabs(c) < Margin) c = c > 0 ? Margin : -Margin;
    }
    // The mean of the chord and the path along the handles. It is exact for a straight piece with
    // evenly spaced handles: points at 0, 1, 2 and 3 give 0.5 · (1 + 1 + 1 + 3) = 3.
    s.length = 0.5f * (Distance(p[0], p[1]) + Distance(p[1], p[2]) + Distance(p[2], p[3]) + Distance(p[0], p[3]));
    return s;
}

struct Extremes {
    float low, high;     // along one axis
    float atLow, atHigh; // t
};

// Starts with the two ends and then tries the places where the derivative on this axis is zero,
// since a curve can bulge out beyond its anchors. If both ends are equal, both positions start at
// 0.
Extremes ExtremesOf(const BezierSegment& s, int axis) {
    const float a = s.pointA[axis], b = s.pointB[axis];
    Extremes e{platform::Min(a, b), platform::Max(a, b), b < a ? 1.0f : 0.0f, b > a ? 1.0f : 0.0f};
    for (const float t : curves::TurningPoints(s.derivative[0][axis], s.derivative[1][axis], s.derivative[2][axis])) {
        if (!(t > 0 && t < 1)) continue;
        const float value = s.Point(t)[axis];
        if (value < e.low) e.low = value, e.atLow = t;
        if (value > e.high) e.high = value, e.atHigh = t;
    }
    return e;
}

curves::Roots RootsAt(const BezierSegment& s, int axis, float place) {
    // Skips the equation if the piece can't reach `place`. The negated test also turns away a NaN,
    // for which any comparison is false.
    if (!(place >= s.minPosition[axis] - Margin && place <= s.maxPosition[axis] + Margin)) return {};
    const auto& c = s.coefficients;
    return curves::CubicRoots(c[0][axis], c[1][axis], c[2][axis], c[3][axis] - place);
}

// Finds the crossings with the line on which coordinate `axis` has the value `place`. Leaves out a crossing that equals
// the last one found, as two pieces may find the same one at their common anchor.
void Crossings(const std::vector<BezierSegment>& segments, int axis, float place, std::vector<Vector2>& found) {
    found.clear();
    float last = std::numeric_limits<float>::max();
    for (const BezierSegment& s : segments)
        for (const float t : RootsAt(s, axis, place)) {
            Vector2 point = s.Point(t);
            // Point clamps t, so a root just outside 0 to 1 gives the anchor, which may lie
            // slightly off the line. Setting the coordinate puts the result exactly on it.
            point[axis] = place;
            if (ShcHelper::IsClose(point[1 - axis], last)) continue;
            last = point[1 - axis];
            found.push_back(point);
        }
}

// Like Crossings, but gives positions on the whole curve, which need the lengths of all earlier
// pieces. With pieces of length 2 and 6, a root of 0.5 in the second one gives (2 + 0.5 · 6) / 8 =
// 0.625. `last` starts at 100, far from any real position, so that the first result isn't taken
// for a repetition.
void CrossingTs(const std::vector<BezierSegment>& segments, float length, int axis, float place,
                std::vector<float>& found) {
    found.clear();
    float last = 100, before = 0;
    for (const BezierSegment& s : segments) {
        for (const float t : RootsAt(s, axis, place)) {
            const float whole = length > 0 ? (before + t * s.length) / length : 0;
            if (ShcHelper::IsClose(whole, last)) continue;
            last = whole;
            found.push_back(whole);
        }
        before += s.length;
    }
}

} // namespace

// Solves a·t³ + b·t² + c·t + d = 0 and keeps the roots from -0.005 to 1.005. The roots aren't
// sorted by size.
curves::Roots curves::CubicRoots(float a, float b, float c, float d) {
    Roots roots;
    const auto keep = [&roots](double root) {
        if (root >= -0.005 && root <= 1.005) roots.t[roots.count++] = static_cast<float>(root);
    };
    if (NearlyEqual(a, 0)) {
        if (NearlyEqual(b, 0)) {
            // Without a, b and c there is no single solution, so a piece that lies entirely on the
            // line yields no roots.
            if (!NearlyEqual(c, 0)) keep(-d / c);
            return roots;
        }
        const float inner = c * c - 4 * b * d;
        if (NearlyEqual(inner, 0)) {
            keep(-c / (2 * b));
        } else if (inner > 0) {
            keep((-c - std::sqrt(inner)) / (2 * b));
            keep((-c + std::sqrt(inner)) / (2 * b));
        }
        return roots;
    }
    const double A = static_cast<double>(b) / a, B = static_cast<double>(c) / a, C = static_cast<double>(d) / a;
    // Cardano's method. The sign of D tells the cases apart: below 0 there are three different
    // real roots, otherwise one real root and a pair that is real only if both are equal.
    const double Q = (3 * B - A * A) / 9, R = (9 * A * B - 27 * C - 2 * A * A * A) / 54, D = Q * Q * Q + R * R;
    if (D >= 0) {
        // A fractional power of a negative number isn't real, so the root is taken of the
        // magnitude and the sign is put back.
        const auto cubeRoot = [](double x) {
            return x == 0 ? 0 : std::copysign(platform::Pow(std::fabs(x), 0.333333333), x);
        };
        const double root = std::sqrt(D), S = cubeRoot(R + root), T = cubeRoot(R - root);
        keep(-A / 3 + (S + T));
        // This is the imaginary part of the other two roots. If it vanishes, they are one real
        // double root, which is kept twice; Crossings and CrossingTs drop the repetition.
        if (NearlyEqual(static_cast<float>(std::fabs((S - T) * 1.732 * 0.5)), 0)) {
            keep(-A / 3 - (S + T) / 2);
            keep(-A / 3 - (S + T) / 2);
        }
    } else {
        // D < 0 implies Q < 0, so both square roots exist and the divisor isn't 0. For the roots
        // 0, 0.5 and 1, A is -1.5, B is 0.5 and R is 0. The angle is then a quarter turn and the
        // size 0.577, and the loop finds 1, 0 and 0.5 in this order.
        const double angle = platform::Acos(R / std::sqrt(-(Q * Q * Q))), size = 2 * std::sqrt(-Q);
        for (const double turn : {0.0, 6.2831854820251465, 12.566370964050293})
            keep(size * platform::Cos((angle + turn) / 3) - A / 3);
    }
    return roots;
}

// Returning the stored anchors at the ends keeps neighbouring pieces joined exactly, even if
// MakeSegment has changed the cubic coefficient, which matters most near t = 1.
Vector2 BezierSegment::Point(float t) const {
    if (t <= 0) return pointA;
    if (t >= 1) return pointB;
    const auto& c = coefficients;
    return c[0] * (t * t * t) + c[1] * (t * t) + c[2] * t + c[3];
}

Vector2 BezierSegment::Derivative(float t) const { return derivative[0] * (t * t) + derivative[1] * t + derivative[2]; }

Bezier::Bezier(std::vector<Vector2> points) { SetPoints(std::move(points)); }

Bezier Bezier::Through(std::span<const Vector2> anchors, std::span<const int> corners, bool closed) {
    const int count = static_cast<int>(anchors.size());
    if (count < 2) return {};
    // Wraps around, so that the neighbours of the first and the last anchor of a closed curve can
    // be asked for with -1 and `count`.
    const auto at = [&](int i) { return anchors[static_cast<size_t>((i + count) % count)]; };
    // The direction in which the curve passes an anchor; zero at corners and open ends.
    const auto direction = [&](int i) {
        i = (i + count) % count;
        const bool open = !closed && (i == 0 || i == count - 1);
        // Corner indices are only compared, so one outside the list has no effect.
        if (open || std::find(corners.begin(), corners.end(), i) != corners.end()) return Vector2();
        return (at(i + 1) - at(i - 1)).Normalized();
    };
    // Places a handle a third of the way to the neighbour, along the direction at the anchor. For
    // the anchors (0,0), (3,3) and (6,0) the direction at the middle one is (1,0), and its handles
    // are at about (1.59,3) and (4.41,3). Pass indices that aren't wrapped: the sign comes from
    // `neighbour > i`, which must hold for the closing piece too, from `count - 1` to `count`.
    const auto handle = [&](int i, int neighbour) {
        const Vector2 way = at(neighbour) - at(i), along = direction(i);
        if (along == Vector2()) return at(i) + way / 3;
        return at(i) + along * (way.Length() / 3 * (neighbour > i ? 1.0f : -1.0f));
    };
    // Each piece adds three points to the first anchor. Four anchors give 10 points if open and 13
    // if closed, where the last point repeats the first.
    std::vector<Vector2> points{at(0)};
    for (int i = 0; i < (closed ? count : count - 1); ++i)
        points.insert(points.end(), {handle(i, i + 1), handle(i + 1, i), at(i + 1)});
    return Bezier(std::move(points));
}

void Bezier::SetPoints(std::vector<Vector2> points) {
    points_ = std::move(points);
    Refresh();
}

void Bezier::Refresh() {
    // An empty list is handled separately because the unsigned subtraction would wrap around.
    // Points after the last complete piece remain in the list but belong to no piece.
    const size_t count = points_.empty() ? 0 : (points_.size() - 1) / 3;
    segments_.resize(count);
    length_ = 0;
    for (size_t k = 0; k < count; ++k) {
        BezierSegment& s = segments_[k] = MakeSegment(&points_[3 * k]);
        const Extremes x = ExtremesOf(s, 0), y = ExtremesOf(s, 1);
        const Vector2 pad{0.001f, 0.001f};
        s.minPosition = Vector2(x.low, y.low) - pad;
        s.maxPosition = Vector2(x.high, y.high) + pad;
        length_ += s.length;

        const auto replace = [&](Vector2& best, float t, int axis, float sign) {
            const Vector2 point = s.Point(t);
            // The first piece replaces the old value without comparison, so that nothing is left
            // of earlier points. A `sign` of -1 turns the search for the largest value into one
            // for the smallest.
            if (k == 0 || (point[axis] - best[axis]) * sign > 0) best = point;
        };
        replace(minX_, x.atLow, 0, -1);
        replace(maxX_, x.atHigh, 0, 1);
        replace(minY_, y.atLow, 1, -1);
        replace(maxY_, y.atHigh, 1, 1);
        minPosition_ = k == 0 ? s.minPosition : Min(minPosition_, s.minPosition);
        maxPosition_ = k == 0 ? s.maxPosition : Max(maxPosition_, s.maxPosition);
    }
}

Bezier Bezier::Copy(Vector2 offset, Vector2 scale) const {
    std::vector<Vector2> points = points_;
    // Moving and scaling anchors and handles alike does the same to the whole curve.
    for (Vector2& p : points) p = offset + scale * p;
    return Bezier(std::move(points));
}

// Sums signed areas under the edges of the polygon of all points, handles included, and closes it
// from the last point to the first. With y pointing up, (0,0), (0,1), (1,1) gives 0 + 2 - 1 = 1,
// hence clockwise. An empty curve gives false.
bool Bezier::IsClockwise() const {
    float sum = 0;
    for (size_t i = 0; i < points_.size(); ++i) {
        const Vector2 p = points_[i], next = points_[(i + 1) % points_.size()];
        sum += (next.x - p.x) * (next.y + p.y);
    }
    return sum > 0;
}

Vector2 Bezier::GetBezierPointAtPosition(float t) const {
    if (IsEmpty()) return {};
    const curves::Place place = curves::PlaceOf(segments_, length_, t);
    return segments_[static_cast<size_t>(place.segment)].Point(place.t);
}

// The derivative is taken by the t of the piece, not of the whole curve, so its length can jump
// from one piece to the next. Normalise it before comparing.
Vector2 Bezier::GetBezierDerivatePointAtPosition(float t) const {
    if (IsEmpty()) return {};
    const curves::Place place = curves::PlaceOf(segments_, length_, t);
    return segments_[static_cast<size_t>(place.segment)].Derivative(place.t);
}

// Searches around six starting points, ever more finely.
float Bezier::GetClosestTOnBezier(Vector2 point) const {
    // The distance can have several minima, hence several starting points. Their ranges of 0.15 to
    // each side overlap and so cover the whole curve. The initial 0.5 is returned only if no
    // distance compares as smaller, as with NaN.
    float result = 0.5f, best = std::numeric_limits<float>::max();
    for (const float guess : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) {
        float found = guess, distance = std::numeric_limits<float>::max();
        float start = platform::Max(guess - 0.15f, 0.0f), end = platform::Min(guess + 0.15f, 1.0f);
        float half = (end - start) / 2;
        for (int round = 0; round < 4; ++round) {
            for (int i = 0; i <= 10; ++i) {
                const float t = start + static_cast<float>(i) / 10 * (end - start);
                const float here = SqrDistance(GetBezierPointAtPosition(t), point);
                if (here < distance) found = t, distance = here;
            }
            // The next range reaches half a sample step to each side of the best sample. An inner
            // start goes from 0.15 to 0.015, 0.0015 and 0.00015, so the last samples are 0.00003
            // apart. In total this evaluates 264 points, which is costly for frequent calls.
            half /= 10;
            start = platform::Max(found - half, 0.0f);
            end = platform::Min(found + half, 1.0f);
        }
        if (distance < best) result = found, best = distance;
    }
    return result;
}

void Bezier::GetIntersectionsX(float x, std::vector<Vector2>& found) const { Crossings(segments_, 0, x, found); }
void Bezier::GetIntersectionsY(float y, std::vector<Vector2>& found) const { Crossings(segments_, 1, y, found); }
void Bezier::GetTOfIntersectionsX(float x, std::vector<float>& found) const {
    CrossingTs(segments_, length_, 0, x, found);
}
void Bezier::GetTOfIntersectionsY(float y, std::vector<float>& found) const {
    CrossingTs(segments_, length_, 1, y, found);
}

std::vector<Vector2> Bezier::GetIntersectionsX(float x) const {
    std::vector<Vector2> found;
    GetIntersectionsX(x, found);
    return found;
}
std::vector<Vector2> Bezier::GetIntersectionsY(float y) const {
    std::vector<Vector2> found;
    GetIntersectionsY(y, found);
    return found;
}
std::vector<float> Bezier::GetTOfIntersectionsX(float x) const {
    std::vector<float> found;
    GetTOfIntersectionsX(x, found);
    return found;
}
std::vector<float> Bezier::GetTOfIntersectionsY(float y) const {
    std::vector<float> found;
    GetTOfIntersectionsY(y, found);
    return found;
}

std::optional<float> Bezier::GetFirstTOfIntersectionsY(float y) const {
    float before = 0;
    for (const BezierSegment& s : segments_) {
        // Stops at the first piece with a crossing, so later pieces aren't solved.
        if (const curves::Roots roots = RootsAt(s, 1, y); roots.count > 0)
            return length_ > 0 ? (before + roots.t[0] * s.length) / length_ : 0;
        before += s.length;
    }
    return {};
}

std::vector<Vector2> Bezier::GetIntersectionWithLine(Vector2 start, Vector2 end) const {
    std::vector<Vector2> found;
    const Vector2 d = end - start;
    // The cross product with the line's direction: 0 on the line, with opposite signs on its two
    // sides. As it is linear, applying it to the coefficients of a piece gives the coefficients of
    // its distance equation.
    const auto across = [&d](Vector2 v) { return d.x * v.y - d.y * v.x; };
    // Whether a piece is clearly on one side of the line, since all points that define it are. The margin is there
    // because CubicRoots also finds crossings slightly beyond the ends of a piece.
    const auto isAside = [&](const Vector2* points) {
        float low = std::numeric_limits<float>::max(), high = -low;
        for (int i = 0; i < 4; ++i) {
            const float side = across(points[i] - start);
            low = platform::Min(low, side), high = platform::Max(high, side);
        }
        const float margin = 0.05f * (high - low) + 2 * Margin * (std::fabs(d.x) + std::fabs(d.y));
        // A cubic piece stays within the hull of its four points, so it can't reach the line if
        // they are all on one side.
        return low > margin || high < -margin;
    };
    for (size_t k = 0; k < segments_.size(); ++k) {
        const BezierSegment& s = segments_[k];
        const Vector2 low = platform::Min(start, end), high = platform::Max(start, end);
        if (high.y < s.minPosition.y || low.y > s.maxPosition.y || high.x < s.minPosition.x || low.x > s.maxPosition.x)
            continue;
        if (isAside(&points_[3 * k])) continue; // solving the equation takes far longer
        const auto& c = s.coefficients;
        // Equals across(c[3] - start), the constant term of the equation. If `start` and `end` are
        // equal, all other coefficients are 0 and there are no roots, so the division below isn't
        // reached.
        const float rest = d.y * start.x - d.x * start.y + d.x * c[3].y - d.y * c[3].x;
        for (const float t : curves::CubicRoots(across(c[0]), across(c[1]), across(c[2]), rest)) {
            const Vector2 p = s.Point(t);
            // Divides by the larger component, since the other may be 0 for a horizontal or
            // vertical line.
            const float along = std::fabs(d.y) > std::fabs(d.x) ? (p.y - start.y) / d.y : (p.x - start.x) / d.x;
            if (along > -Margin && along < 1 + Margin) found.push_back(p);
        }
    }
    return found;
}

bool Bezier::SplitAtT(float t, bool forceSplit) { return curves::SplitAtT(*this, t, forceSplit); }

bool Bezier::SplitSegmentAtT(int segmentsIdx, float t, bool forceSplit) {
    if (!forceSplit && (ShcHelper::IsClose(t, 0) || ShcHelper::IsClose(t, 1))) return false;
    curves::SplitPoints(points_, segmentsIdx, t);
    // SplitPoints gets only the points, so the pieces, the bounds and the length must be rebuilt
    // here.
    Refresh();
    return true;
}

void Bezier::MakeSmooth() {
    // Puts both handles of an inner anchor on one line through it, parallel to the line between
    // its neighbours. For anchors at 0, 4 and 8, v is -1 and the handles go to 3 and 5. Their old
    // places are lost, while the outermost two handles stay. The condition adds to i, as
    // subtracting from the size would wrap for short lists.
    for (size_t i = 3; i + 3 < points_.size(); i += 3) {
        const Vector2 v = (points_[i - 3] - points_[i + 3]) / 8;
        points_[i - 1] = points_[i] + v;
        points_[i + 1] = points_[i] - v;
    }
    Refresh();
}

// Halves the pieces that are too long until a pass splits nothing. `maxDistance` must be above 0,
// or pieces would remain too long however often they are split.
void Bezier::Refine(float maxDistance) {
    for (bool split = true; split;) {
        split = false;
        const std::vector<float> ends = curves::TPositions(*this);
        std::vector<float> middles;
        // All middles are collected before the first split, since a split rebuilds the pieces that
        // this loop reads.
        for (size_t i = 0; i < segments_.size(); ++i)
            if (segments_[i].length > maxDistance) middles.push_back((ends[i] + ends[i + 1]) / 2);
        for (const float t : middles) split |= SplitAtT(t, false);
    }
}

Bezier Bezier::GetPartialBezier(const Bezier& bezier, float startT, float endT) {
    Bezier part = bezier;
    if (part.IsEmpty()) return part;

    struct Cut {
        int segment; // the piece at that position
        bool atStart, atEnd;
    };
    // Splits the curve at position `t`, unless a piece ends there already.
    const auto cut = [&part](float t) -> std::optional<Cut> {
        float rest = t * part.length_;
        for (int i = 0; i < static_cast<int>(part.segments_.size()); ++i) {
            const float length = part.segments_[static_cast<size_t>(i)].length;
            // A position exactly at the end of a piece belongs to that piece and sets `atEnd`, so
            // no piece of zero length is created.
            if (rest > length) {
                rest -= length;
                continue;
            }
            const float u = length > 0 ? rest / length : 0;
            const Cut made{i, NearlyEqual(u, 0), NearlyEqual(u, 1)};
            if (!made.atStart && !made.atEnd) part.SplitSegmentAtT(i, u, true);
            return made;
        }
        return {};
    };

    int first = 0;
    if (startT > 0)
        if (const auto made = cut(startT)) first = made->atStart ? made->segment : made->segment + 1;
    int last = static_cast<int>(part.segments_.size()) - 1;
    if (endT < 1) {
        // Rounding errors can lead `cut` past the last piece. Then the part goes on to the end of the curve.
        if (const auto made = cut(endT))
            last = made->atStart ? made->segment - 1 : made->segment;
        else
            last = static_cast<int>(part.segments_.size()) - 1;
    }
    const int count = static_cast<int>(part.segments_.size());
    first = platform::Clamp(first, 0, count - 1);
    // Ensures that at least one piece is returned, even if `endT` isn't after `startT`.
    last = platform::Clamp(last, first, count - 1);
    const auto begin = part.points_.begin();
    // The end is exclusive, so the extra 1 includes the closing anchor of the last piece.
    return Bezier({begin + 3 * first, begin + 3 * (last + 1) + 1});
}

Bezier Bezier::GetMerged(const Bezier& a, const Bezier& b, float factor, MergeHint hint) {
    return curves::Merged(a, b, factor, hint);
}

} // namespace Shoalcore

namespace platform {

using Shoalcore::Bezier;

void FieldKind<Bezier>::Read(const Json& json, Bezier& value, FieldReader& reader) {
    std::vector<Vector2> points;
    if (!json.AsObject()) {
        FieldKind<std::vector<Vector2>>::Read(json, points, reader);
        // Complete curves have 4, 7, 10 and so on points. An empty list is allowed and gives an
        // empty curve.
        if (points.size() % 3 != 1 && !points.empty())
            reader.Fail("must have an anchor at both ends and two handles between anchors");
        value.SetPoints(std::move(points));
        return;
    }
    std::vector<int> corners;
    bool closed = false;
    for (const Json::Member& member : *json.AsObject()) {
        FieldReader::Within within(reader, member.Name);
        if (member.Name == "through")
            FieldKind<std::vector<Vector2>>::Read(member.Value, points, reader);
        else if (member.Name == "corners")
            FieldKind<std::vector<int>>::Read(member.Value, corners, reader);
        else if (member.Name == "closed")
            FieldKind<bool>::Read(member.Value, closed, reader);
        else
            reader.Fail("is unknown");
    }
    // Through would return an empty curve for fewer anchors, so the problem is reported here.
    if (points.size() < 2) reader.Fail("needs at least two anchors in \"through\"");
    value = Bezier::Through(points, corners, closed);
}

Json FieldKind<Bezier>::Write(const Bezier& value, const Bezier&) {
    // Writes the points even if the curve was read from "through", since Bezier doesn't keep the
    // corners or whether it was closed.
    return FieldKind<std::vector<Vector2>>::Write(value.points(), {});
}

} // namespace platform
