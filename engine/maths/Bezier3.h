#pragma once

#include <compare>

#include "engine/maths/Bezier3D.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

// CrabBodyMain: the first point lies at the origin, the last one at x = 0 and z = 100.
PLATFORM_ENUM(BezierConstraintType, int32_t, None, CrabBodyMain)

// Nothing uses it so far.
// A line in space that is edited by hand: after each change its constraint holds again.
class Bezier3 {
public:
    explicit Bezier3(std::vector<platform::Vector3> points, BezierConstraintType type = BezierConstraintType::None);

    int pointCount() const { return static_cast<int>(curve_.points().size()); }
    const Bezier3D& curve() const { return curve_; }

    void SetPoints(std::vector<platform::Vector3> points);
    // False, and nothing changed, for a point that isn't there or that moves in depth alone.
    bool SetPoint(int idx, platform::Vector3 point);
    bool CanDeletePoint() const { return pointCount() > 4; }
    bool DeletePoint(int idx); // an anchor, with its handles
    bool SplitAtT(float t, bool forceSplit) { return curve_.SplitAtT(t, forceSplit); }

    platform::Vector3 GetNormalAtPosition(float t, platform::Vector3 tangent) const;
    // The place of a piece that lies nearest to the ray's line.
    struct Closest {
        float t, distance;
    };
    static Closest GetClosestT(const BezierSegment3D& segment, const platform::Ray& ray);

    // By their numbers of points.
    friend std::strong_ordering operator<=>(const Bezier3& a, const Bezier3& b) {
        return a.pointCount() <=> b.pointCount();
    }

private:
    Bezier3D curve_;
    BezierConstraintType type_;
};

} // namespace Shoalcore
