/*
 * Keeps a Bezier3D whose points can be replaced, moved or deleted one at a time. Each edit copies
 * the point list, changes the copy and hands it back to curve_, which then rebuilds its pieces
 * from it. The search for the closest position is static and works on a single piece instead.
 */
#include "engine/maths/Bezier3.h"

#include "engine/maths/ShcHelper.h"

#include <limits>

namespace Shoalcore {

using platform::Vector3;

Bezier3::Bezier3(std::vector<Vector3> points, BezierConstraintType type) : type_(type) { SetPoints(std::move(points)); }

void Bezier3::SetPoints(std::vector<Vector3> points) {
    if (type_ == BezierConstraintType::CrabBodyMain && !points.empty()) {
        points.front() = {};
        points.back().x = 0;
        points.back().z = 100;
    }
    curve_.SetPoints(std::move(points));
}

bool Bezier3::SetPoint(int idx, Vector3 point) {
    if (idx < 0 || idx >= pointCount()) return false;
    std::vector<Vector3> points = curve_.points();
    Vector3& old = points[static_cast<size_t>(idx)];
    if (ShcHelper::Approximately(old.XY(), point.XY())) return false;
    old = point;
    // Goes through SetPoints of this class, so that the constraint of type_ is applied to the
    // moved point too.
    SetPoints(std::move(points));
    return true;
}

bool Bezier3::DeletePoint(int idx) {
    if (!CanDeletePoint() || idx < 0 || idx >= pointCount() || idx % 3 != 0) return false;
    std::vector<Vector3> points = curve_.points();
    // An inner anchor is removed with the handles on both sides, the first or last one with both handles of its piece.
    const int last = pointCount() - 1, first = idx == 0 ? 0 : idx == last ? last - 2 : idx - 1;
    // With 7 points, index 3 erases 2 to 4, index 0 erases 0 to 2 and index 6 erases 4 to 6.
    points.erase(points.begin() + first, points.begin() + first + 3);
    curve_.SetPoints(std::move(points));
    return true;
}

Vector3 Bezier3::GetNormalAtPosition(float t, Vector3 tangent) const {
    return Cross(tangent, curve_.GetBezierDerivatePointAtPosition(t)).Normalized();
}

Bezier3::Closest Bezier3::GetClosestT(const BezierSegment3D& segment, const platform::Ray& ray) {
    constexpr int Samples = 100;
    Closest closest{0, std::numeric_limits<float>::max()};
    for (int i = 0; i < Samples; ++i) {
        // Dividing by 99 puts the last sample exactly at t = 1. On a tie the later sample wins.
        const float t = static_cast<float>(i) / (Samples - 1),
                    distance = ShcHelper::DistanceToLine(ray, segment.Point(t));
        if (distance <= closest.distance) closest = {t, distance};
    }
    return closest;
}

} // namespace Shoalcore
