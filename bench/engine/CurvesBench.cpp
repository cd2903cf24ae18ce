// Calculating intersections and points of an outline of 12 Bezier curves should take at most 1.5 times as long as the
// same formulas on plain arrays.
#include "engine/maths/Bezier.h"
#include "engine/maths/CurveParts.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

using platform::Vector2;

// Times finding where vertical lines cross a closed-looking fish-like outline and reading the
// heights there, first through Bezier and then with the same arithmetic on plain arrays. The
// outline runs through 13 anchors: seven from x = 100 back to 0, then six below them to 100 again.
// That makes 12 segments, a number on which the arrays of the plain version rely.
Bezier Outline() {
    std::vector<Vector2> anchors;
    for (int i = 0; i <= 6; ++i)
        anchors.emplace_back(100 - 100 * static_cast<float>(i) / 6, i == 6 ? 0 : 15.0f + 1.3f * static_cast<float>(i));
    for (int i = 1; i <= 6; ++i) anchors.emplace_back(100 * static_cast<float>(i) / 6, -13.0f - static_cast<float>(i));
    return Bezier::Through(anchors);
}

// The places are the middles of 64 equal strips, from 0.78 to 99.22, so none of them falls on an
// anchor, where two segments meet.
constexpr int Places = 64;

void CurveQueries(benchmark::State& state) {
    const Bezier outline = Outline();
    // Lives outside the loop so that its memory can be reused between queries.
    std::vector<float> found;
    for (auto _ : state) {
        float sum = 0;
        for (int i = 0; i < Places; ++i) {
            outline.GetTOfIntersectionsX(100 * (static_cast<float>(i) + 0.5f) / Places, found);
            for (const float t : found) sum += outline.GetBezierPointAtPosition(t).y;
        }
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(CurveQueries);

void PlainFormulas(benchmark::State& state) {
    struct Piece {
        float cx[4], cy[4], low, high, length;
    };
    Piece pieces[12];
    const Bezier outline = Outline();
    float whole = 0;
    for (size_t i = 0; i < 12; ++i) {
        const BezierSegment& s = outline.segments()[i];
        // Coefficient 0 belongs to the cube and 3 is the constant, which is why x is subtracted
        // from the last one to find the roots.
        for (size_t k = 0; k < 4; ++k) pieces[i].cx[k] = s.coefficients[k].x, pieces[i].cy[k] = s.coefficients[k].y;
        pieces[i].low = s.minPosition.x, pieces[i].high = s.maxPosition.x, pieces[i].length = s.length;
        whole += s.length;
    }
    for (auto _ : state) {
        float sum = 0;
        for (int i = 0; i < Places; ++i) {
            const float x = 100 * (static_cast<float>(i) + 0.5f) / Places;
            float before = 0;
            for (const Piece& p : pieces) {
                if (x >= p.low && x <= p.high)
                    for (const float t : curves::CubicRoots(p.cx[0], p.cx[1], p.cx[2], p.cx[3] - x)) {
                        // Turns the root into a distance along the whole outline, from which the
                        // next loop finds the piece again. With two pieces of length 20, t = 0.5
                        // on the second gives 30; taking off the first leaves 10 and u = 0.5.
                        float way = before + t * p.length;
                        const Piece* at = pieces;
                        // Stops at the twelfth piece at the latest, so that rounding can't lead
                        // past the end of the array.
                        for (; at != pieces + 11 && way > at->length; ++at) way -= at->length;
                        const float u = way / at->length;
                        sum += at->cy[0] * u * u * u + at->cy[1] * u * u + at->cy[2] * u + at->cy[3];
                    }
                // Counts skipped pieces too, as before is the length of everything ahead of the
                // next piece.
                before += p.length;
            }
        }
        benchmark::DoNotOptimize(sum + whole);
    }
}
BENCHMARK(PlainFormulas);

} // namespace
} // namespace Shoalcore
