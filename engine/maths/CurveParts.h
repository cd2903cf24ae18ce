#pragma once

#include <array>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/maths/Bezier.h"
#include "engine/maths/ShcHelper.h"

// Functions for both kinds of curve, Bezier and Bezier3D.
namespace Shoalcore::curves {

// Roots of a cubic polynomial between -0.005 and 1.005, not sorted. A double root may be there twice.
struct Roots {
    std::array<float, 3> t{};
    int count = 0;

    const float* begin() const { return t.data(); }
    const float* end() const { return t.data() + count; }
};
Roots CubicRoots(float a, float b, float c, float d); // of a t³ + b t² + c t + d

// Returns the two t at which a cubic piece changes its direction along one axis. a, b and c are the coefficients of its
// derivative. Ignore values that aren't between 0 and 1, NaN included.
inline std::array<float, 2> TurningPoints(float a, float b, float c) {
    const float inner = b * b - 4 * a * c;
    if (!(inner >= 0)) return {-1, -1};
    const float q = -(b + std::copysign(std::sqrt(inner), b)) / 2; // this form also works if a is tiny or 0
    return {q / a, c / q};
}

struct Place {
    int segment;
    float t; // within it
};

template <class Segment>
Place PlaceOf(const std::vector<Segment>& segments, float length, float t) {
    const int last = static_cast<int>(segments.size()) - 1;
    if (last == 0) return {0, t};
    if (t > 1 || platform::NearlyEqual(t, 1)) return {last, 1};
    if (platform::NearlyEqual(t, 0)) return {0, 0};
    float rest = t * length;
    for (int i = 0; i <= last; ++i) {
        const float part = segments[i].length;
        if (rest <= part) return {i, part > 0 ? rest / part : 0};
        rest -= part;
    }
    return {last, 1}; // rounding errors can lead past the last piece
}

// Returns the positions on the curve, 0 to 1, at which its pieces begin and end.
template <class Curve>
std::vector<float> TPositions(const Curve& curve) {
    std::vector<float> positions{0};
    float sum = 0;
    const auto& segments = curve.segments();
    for (size_t i = 0; i + 1 < segments.size(); ++i) {
        sum += segments[i].length;
        positions.push_back(curve.lengthApproximation() > 0 ? sum / curve.lengthApproximation() : 0);
    }
    if (!segments.empty()) positions.push_back(1);
    return positions;
}

// Cuts a piece in two at `t`, which goes from 0 to 1 along the piece. The shape of the curve stays the same.
template <class V>
void SplitPoints(std::vector<V>& points, int segment, float t) {
    const auto mix = [t](V p, V q) { return p * (1 - t) + q * t; };
    const size_t s = static_cast<size_t>(segment) * 3;
    const V q0 = mix(points[s], points[s + 1]), q1 = mix(points[s + 1], points[s + 2]),
            q2 = mix(points[s + 2], points[s + 3]);
    const V r0 = mix(q0, q1), r1 = mix(q1, q2);
    const V end = points[s + 3];
    points[s + 1] = q0;
    points[s + 2] = r0;
    points[s + 3] = mix(r0, r1);
    points.insert(points.begin() + static_cast<std::ptrdiff_t>(s) + 4, {r1, q2, end});
}

template <class Curve>
bool SplitAtT(Curve& curve, float t, bool forceSplit) {
    if (curve.IsEmpty()) throw std::logic_error("a curve without pieces can't be split");
    const int count = static_cast<int>(curve.segments().size());
    if (count == 1) return curve.SplitSegmentAtT(0, t, forceSplit);
    const std::vector<float> ends = TPositions(curve);
    int i = 0;
    for (; i < count - 1; ++i) {
        if (!forceSplit && ShcHelper::IsClose(ends[i + 1], t)) return false;
        if (t <= ends[i + 1]) break;
    }
    const float part = ends[i + 1] - ends[i];
    return curve.SplitSegmentAtT(i, part > 0 ? platform::Clamp01((t - ends[i]) / part) : 0, forceSplit);
}

template <class Curve>
Curve MergedFast(const Curve& a, const Curve& b, float factor) {
    if (a.points().size() != b.points().size())
        throw std::invalid_argument("GetMergedByPoints needs inputs of same point count");
    auto points = a.points();
    for (size_t i = 0; i < points.size(); ++i) points[i] = Lerp(points[i], b.points()[i], factor);
    return Curve(std::move(points));
}

template <class Curve>
Curve MergedPrecise(const Curve& a, const Curve& b, float factor) {
    if (a.IsEmpty() || b.IsEmpty()) return a.IsEmpty() ? b : a;
    const std::vector<float> ta = TPositions(a), tb = TPositions(b);
    Curve first = a, second = b;
    size_t i = 1, j = 1;
    while (i + 1 < ta.size() || j + 1 < tb.size()) {
        const bool hasA = i + 1 < ta.size(), hasB = j + 1 < tb.size();
        if (hasA && hasB && ShcHelper::IsClose(ta[i], tb[j]))
            ++i, ++j;
        else if (hasA && (!hasB || ta[i] < tb[j]))
            SplitAtT(second, ta[i++], true);
        else
            SplitAtT(first, tb[j++], true);
    }
    return MergedFast(first, second, factor);
}

// Blends the side views of two fish. The snout is the anchor at the origin and stays there, since the parts before and
// behind it are blended separately.
template <class Curve>
Curve MergedAtOrigin(const Curve& a, const Curve& b, float factor) {
    const auto origin = [](const Curve& curve) {
        for (size_t i = 3; i + 3 < curve.points().size(); i += 3)
            if (ShcHelper::IsClose(curve.points()[i].x, 0) && ShcHelper::IsClose(curve.points()[i].y, 0)) return i;
        return size_t{0};
    };
    const size_t cutA = origin(a), cutB = origin(b);
    if (cutA == 0 || cutB == 0) return MergedPrecise(a, b, factor);
    const auto part = [](const Curve& curve, size_t from, size_t to) {
        const auto begin = curve.points().begin();
        return Curve({begin + static_cast<std::ptrdiff_t>(from), begin + static_cast<std::ptrdiff_t>(to) + 1});
    };
    auto points = MergedPrecise(part(a, 0, cutA), part(b, 0, cutB), factor).points();
    const Curve rest =
        MergedPrecise(part(a, cutA, a.points().size() - 1), part(b, cutB, b.points().size() - 1), factor);
    points.insert(points.end(), rest.points().begin() + 1, rest.points().end());
    return Curve(std::move(points));
}

template <class Curve>
Curve Merged(const Curve& a, const Curve& b, float factor, MergeHint hint) {
    if (a.IsEmpty() || b.IsEmpty()) return a.IsEmpty() ? b : a;
    if (hint == MergeHint::SpecialSideView) return MergedAtOrigin(a, b, factor);
    const bool alike = a.points().size() == b.points().size();
    return hint == MergeHint::Fast || (hint == MergeHint::Auto && alike) ? MergedFast(a, b, factor)
                                                                         : MergedPrecise(a, b, factor);
}

} // namespace Shoalcore::curves
