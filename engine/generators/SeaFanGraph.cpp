#include "engine/generators/SeaFanGraph.h"

#include "engine/maths/ExactTurns.h"
#include "engine/maths/ShcHelper.h"

#include <optional>

namespace Shoalcore {

using namespace platform;

Vector2 SeaFanGraph::Segment::GetClosestPoint(Vector2 point) const {
    const Vector2 way = end - start;
    return start + way * Clamp01(Dot(point - start, way) / (length * length));
}

namespace {

float SquareDistance(const SeaFanGraph::Segment& a, const SeaFanGraph::Segment& b, bool includeStart) {
    if (includeStart && ShcHelper::HasLineIntersection(a.start, a.end, b.start, b.end)) return 0;
    const auto between = [](const SeaFanGraph::Segment& segment, Vector2 point) {
        return SqrDistance(segment.GetClosestPoint(point), point);
    };
    float nearest = Min(between(a, b.end), between(b, a.end));
    if (includeStart) nearest = Min(nearest, Min(between(a, b.start), between(b, a.start)));
    return nearest;
}

} // namespace

SeaFanGraph::SeaFanGraph(const GorgoniaGeneratorData& data, SeededRandom& random, int steps)
    : data_(data), random_(random) {
    all_.push_back(Make(-1, 0));
    size_t first = 0;
    for (int step = 0; step < steps && first < all_.size(); ++step) {
        const size_t end = all_.size();
        for (size_t i = first; i < end; ++i) Branch(static_cast<int>(i));
        first = end;
    }
}

SeaFanGraph::Segment SeaFanGraph::Make(int parent, float angle) {
    Segment made;
    made.parent = parent;
    made.angle = angle;
    made.length = data_.minSegmentLength + (data_.maxSegmentLength - data_.minSegmentLength) * Percent();
    if (parent >= 0) {
        const Segment& from = all_[static_cast<size_t>(parent)];
        made.level = from.level + 1;
        made.branchProbability = from.branchProbability * data_.branchProbabilityReduce;
        made.start = from.end;
        made.start3d = from.end3d;
    }
    const Vector2 way = Vector2(ExactSin(angle * ToRadians), ExactCos(angle * ToRadians)) * made.length;
    const float out = made.length * data_.displacePerLevel * (2 * Percent() - 1) * static_cast<float>(made.level);
    made.end = made.start + way;
    made.end3d = made.start3d + Vector3(way, out);
    made.direction = Vector3(way, out).Normalized();
    made.smoothedEndVector = made.direction;
    return made;
}

// Returns whether a new segment stays above the fan's foot and keeps `minDist` from all segments but its parent.
bool SeaFanGraph::CanAdd(const Segment& candidate) const {
    if (candidate.start.y < 0 || candidate.end.y < 0) return false;
    for (size_t i = 0; i < all_.size(); ++i)
        if (static_cast<int>(i) != candidate.parent &&
            SquareDistance(candidate, all_[i], true) <= data_.minDist * data_.minDist)
            return false;
    return true;
}

void SeaFanGraph::Branch(int from) {
    const Segment segment = all_[static_cast<size_t>(from)];
    const float low = data_.minAngleDelta, high = data_.maxAngleDelta;
    const float firstTurn = Lerp(low, 0.5f * high, Percent());
    const Segment first = Make(from, segment.angle + firstTurn);
    const bool fits = CanAdd(first);
    std::optional<Segment> second;
    if (random_.NextDouble() < static_cast<double>(segment.branchProbability)) {
        const float turn = Lerp(0.5f * low, high, Percent());
        second = Make(from, segment.angle + turn);
    }
    if (!fits) return;
    // Siblings start at the same point, so only their other ends must keep their distance.
    const bool both =
        second && SquareDistance(first, *second, false) > data_.minDist * data_.minDist && CanAdd(*second);
    Segment& parent = all_[static_cast<size_t>(from)];
    parent.firstChild = static_cast<int>(all_.size());
    parent.smoothedEndVector += first.direction;
    if (both) parent.smoothedEndVector += second->direction;
    all_.push_back(first);
    if (both) all_.push_back(*second);
}

Vector3 SeaFanGraph::Handle(const Segment& segment) const {
    const float half = segment.length / 2;
    Vector3 a = segment.start3d, b = segment.end3d;
    if (segment.parent >= 0) a += all_[static_cast<size_t>(segment.parent)].direction * half;
    if (!segment.isLeaf()) b -= all_[static_cast<size_t>(segment.firstChild)].direction * half;
    return (a + b) * 0.5f;
}

Vector3 SeaFanGraph::GetPointAtPosition3d(const Segment& segment, float t) const {
    const Vector3 handle = Handle(segment);
    return handle + (segment.start3d - handle) * ((1 - t) * (1 - t)) + (segment.end3d - handle) * (t * t);
}

Vector3 SeaFanGraph::GetSlopeAtPosition3d(const Segment& segment, float t) const {
    const Vector3 handle = Handle(segment);
    return (segment.end3d - handle) * (2 * t) + (handle - segment.start3d) * (2 * (1 - t));
}

} // namespace Shoalcore
