#pragma once

#include <optional>

#include "platform/content/Fields.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

struct LineSegment {
    platform::Vector2 pointA, pointB;

    LineSegment() = default;
    LineSegment(platform::Vector2 a, platform::Vector2 b) : pointA(a), pointB(b) {}
    static LineSegment GetMerged(const LineSegment& a, const LineSegment& b, float factor);
    static void Describe(platform::Fields<LineSegment>& f);

    platform::Vector2 ab() const { return pointB - pointA; }
    platform::Vector2 minPosition() const { return platform::Min(pointA, pointB); }
    platform::Vector2 maxPosition() const { return platform::Max(pointA, pointB); }
    platform::Vector2 dimension() const { return maxPosition() - minPosition(); }
    platform::Vector2 minPointInX() const { return pointA.x < pointB.x ? pointA : pointB; }
    platform::Vector2 maxPointInX() const { return pointA.x < pointB.x ? pointB : pointA; }
    platform::Vector2 minPointInY() const { return pointA.y < pointB.y ? pointA : pointB; }
    platform::Vector2 maxPointInY() const { return pointA.y < pointB.y ? pointB : pointA; }
    float length() const { return ab().Length(); }
    float lengthSquared() const { return ab().SqrLength(); }

    struct Closest {
        platform::Vector2 point; // on the segment
        float t;                 // on the infinite line through A and B: 0 at A, 1 at B
    };
    Closest GetClosestPoint(platform::Vector2 p) const;
    platform::Vector2 GetPointAtPosition(float t) const { return pointA + ab() * t; }

    // Returns where the segment crosses the vertical line at `x`, its ends included.
    std::optional<platform::Vector2> GetIntersectionX(float x) const;
    std::optional<float> GetTOfIntersectionX(float x) const; // 0 to 1, counted from the end with the smaller x
    // Returns where the segment crosses the horizontal line at `y`. Unlike GetIntersectionX, returns none if the line
    // only touches an end of the segment.
    std::optional<platform::Vector2> GetIntersectionY(float y) const;
    std::optional<platform::Vector2> GetIntersection(platform::Vector2 c, platform::Vector2 d) const;
};

} // namespace Shoalcore
