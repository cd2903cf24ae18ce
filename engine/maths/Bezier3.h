#pragma once

#include <compare>

#include "engine/maths/Bezier3D.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

// CrabBodyMain: SetPoints moves the first point to the origin, and the last one to x = 0 and z = 100.
PLATFORM_ENUM(BezierConstraintType, int32_t, None, CrabBodyMain)

// A curve in space whose points can be edited. Only a test uses Bezier3 so far.
class Bezier3 {
public:
    explicit Bezier3(std::vector<platform::Vector3> points, BezierConstraintType type = BezierConstraintType::None);

    int pointCount() const { return static_cast<int>(curve_.points().size()); }
    const Bezier3D& curve() const { return curve_; }

    void SetPoints(std::vector<platform::Vector3> points);
    // Moves a point and returns true. Returns false and changes nothing if there is no such point, or if its x and y
    // stay the same.
    bool SetPoint(int idx, platform::Vector3 point);
    bool CanDeletePoint() const { return pointCount() > 4; }
    bool DeletePoint(int idx); // only an anchor; two handles go with it
    bool SplitAtT(float t, bool forceSplit) { return curve_.SplitAtT(t, forceSplit); }

    platform::Vector3 GetNormalAtPosition(float t, platform::Vector3 tangent) const;
    // The point of a Bézier segment that is nearest to the line along a ray: `t` is its position on the segment, from 0
    // to 1, and `distance` is how far it is from that line.
    struct Closest {
        float t, distance;
    };
    static Closest GetClosestT(const BezierSegment3D& segment, const platform::Ray& ray);

    // Compares only the numbers of points.
    friend std::strong_ordering operator<=>(const Bezier3& a, const Bezier3& b) {
        return a.pointCount() <=> b.pointCount();
    }

private:
    Bezier3D curve_;
    BezierConstraintType type_;
};

} // namespace Shoalcore
