/*
 * Tests points, lines and triangles in the plane, and cuts a polygon into triangles by ear
 * clipping. An ear is a convex corner whose triangle with its two neighbours holds no other
 * corner. The triangulation flattens the vertices to 2D, links the corners into a ring, and cuts
 * off one ear after another until three corners are left. It relies on the orientation test to
 * find reflex corners and on the strict point test to check ears.
 */
#include "engine/maths/MathLib.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <utility>

namespace Shoalcore::MathLib {

using platform::Vector2;
using platform::Vector3;

namespace {

// Returns twice the area of a triangle: positive if it is counter-clockwise, negative if it is clockwise.
float Area(Vector2 p1, Vector2 p2, Vector2 p3) {
    return p1.x * p2.y + p3.x * p1.y + p2.x * p3.y - p1.x * p3.y - p3.x * p2.y - p2.x * p1.y;
}

// Negating z mirrors the outline, which swaps clockwise and counter-clockwise. For XZ the indices
// must therefore run counter-clockwise in (x, -z).
Vector2 Flat(Vector3 v, TriangulationCase tCase) {
    switch (tCase) {
    case TriangulationCase::XZ: return {v.x, -v.z};
    case TriangulationCase::YZ: return {v.y, v.z};
    default: return {v.x, v.y};
    }
}

struct Corner {
    Vector2 position;
    int index; // in vertexBuffer
    // Neighbours in the ring, as places in the list of corners and not in vertexBuffer.
    int before, after;
    bool reflex = false;
    size_t ear = NoEar; // its place in the list of ears
    static constexpr size_t NoEar = ~size_t{0};
};

} // namespace

// Wraps around at both ends: with 5 entries, -1 becomes 4 and 5 becomes 0. listSize must not be 0.
int ClampListIndex(int index, int listSize) { return (index % listSize + listSize) % listSize; }

// Three points in a line count as clockwise, so the triangulation treats a straight corner as
// reflex and doesn't cut it off as an ear without area.
bool IsTriangleOrientedClockwise(Vector2 p1, Vector2 p2, Vector2 p3) { return !(Area(p1, p2, p3) > 0); }

// Computes the weights of the three corners, which must all lie strictly between 0 and 1. Points
// on an edge or a corner are therefore outside, and so is everything for a triangle without area,
// as the division by 0 gives infinity or NaN.
bool IsPointInTriangle(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p) {
    const float den = (p2.y - p3.y) * (p1.x - p3.x) + (p3.x - p2.x) * (p1.y - p3.y);
    const float a = ((p2.y - p3.y) * (p.x - p3.x) + (p3.x - p2.x) * (p.y - p3.y)) / den;
    if (!(a > 0 && a < 1)) return false; // mostly
    const float b = ((p3.y - p1.y) * (p.x - p3.x) + (p1.x - p3.x) * (p.y - p3.y)) / den;
    const float c = 1 - a - b;
    return b > 0 && b < 1 && c > 0 && c < 1;
}

bool AreLinesIntersecting(Vector2 a1, Vector2 a2, Vector2 b1, Vector2 b2, bool shouldIncludeEndPoints) {
    const Vector2 a = a2 - a1, b = b2 - b1, between = a1 - b1;
    const float den = Cross(a, b);
    // Parallel lines don't count as intersecting, even where they overlap.
    if (platform::NearlyEqual(den, 0)) return false;
    const float ua = Cross(b, between) / den, ub = Cross(a, between) / den;
    return shouldIncludeEndPoints ? ua >= 0 && ua <= 1 && ub >= 0 && ub <= 1 : ua > 0 && ua < 1 && ub > 0 && ub < 1;
}

// Counts how often a line from the point to a place outside crosses the edges; an odd number means
// inside. In the square from (0, 0) to (4, 4), the line from (1, 2) to (14, 0) crosses only the
// right edge. The polygon must have at least one point.
bool IsPointInPolygon(std::span<const Vector2> polygonPoints, Vector2 point) {
    const auto furthest =
        std::max_element(polygonPoints.begin(), polygonPoints.end(), [](Vector2 p, Vector2 q) { return p.x < q.x; });
    const Vector2 outside = *furthest + Vector2(10, 0);
    int crossed = 0;
    for (size_t i = 0; i < polygonPoints.size(); ++i)
        crossed +=
            AreLinesIntersecting(point, outside, polygonPoints[i], polygonPoints[(i + 1) % polygonPoints.size()], true);
    return crossed % 2 == 1;
}

// Appends to `triangles` without clearing it. An outline of n corners gives n - 2 triangles if the
// ears don't run out. For a square with the indices 0 to 3 it adds 0, 3, 1 and then 1, 3, 2.
void TriangulateConcavePolygonIndexVersion(std::span<const Vector3> vertexBuffer, std::span<const int> ccwIndices,
                                           std::vector<int>& triangles, TriangulationCase tCase) {
    const int count = static_cast<int>(ccwIndices.size());
    if (count < 3) return;
    if (count == 3) {
        triangles.insert(triangles.end(), ccwIndices.begin(), ccwIndices.end());
        return;
    }
    std::vector<Corner> corners;
    for (int i = 0; i < count; ++i) {
        const int index = ccwIndices[static_cast<size_t>(i)];
        corners.push_back({Flat(vertexBuffer[static_cast<size_t>(index)], tCase), index, ClampListIndex(i - 1, count),
                           ClampListIndex(i + 1, count)});
    }
    const auto at = [&corners](int i) -> Corner& { return corners[static_cast<size_t>(i)]; };
    std::vector<int> reflexes; // all that are reflex, and some that no longer are: most outlines have few
    const auto classify = [&](int i) {
        Corner& c = at(i);
        const bool was = std::exchange(
            c.reflex, IsTriangleOrientedClockwise(at(c.before).position, c.position, at(c.after).position));
        if (c.reflex && !was) reflexes.push_back(i);
    };
    std::vector<int> ears; // in the order in which they were found, with some that no longer are ears
    const auto testEar = [&](int i) {
        Corner& c = at(i);
        c.ear = Corner::NoEar;
        if (c.reflex) return;
        const Vector2 before = at(c.before).position, after = at(c.after).position;
        // The neighbours may be in this list themselves, but they are corners of the tested
        // triangle, which the strict test leaves out.
        for (const int other : reflexes)
            if (at(other).reflex && IsPointInTriangle(before, c.position, after, at(other).position)) return;
        // An older entry of the same corner no longer matches this place, which is how the main
        // loop recognises it as outdated.
        c.ear = ears.size();
        ears.push_back(i);
    };
    for (int i = 0; i < count; ++i) classify(i);
    // Needs a loop of its own, since testEar relies on the reflex flags of all corners.
    for (int i = 0; i < count; ++i) testEar(i);

    int any = 0; // any corner that is left
    size_t next = 0;
    for (int left = count; left > 3; --left, ++next) {
        while (next < ears.size() && at(ears[next]).ear != next) ++next;
        // No ear is left, for example if all corners lie in a line. The triangles found so far
        // stay in the list.
        if (next == ears.size()) return;
        Corner& ear = at(ears[next]);
        const int before = ear.before, after = ear.after;
        triangles.insert(triangles.end(), {ear.index, at(before).index, at(after).index});
        ear.reflex = false; // a removed corner no longer matters in testEar
        at(before).after = after;
        at(after).before = before;
        any = after;
        // Cutting off an ear changes the angles of just these two corners. Both are classified
        // before either is tested, because each test reads the other's flag.
        for (const int i : {before, after}) classify(i);
        for (const int i : {before, after}) testEar(i);
    }
    // The last triangle begins with the remaining corner that has the lowest number.
    const int first = std::min({any, at(any).before, at(any).after});
    triangles.insert(triangles.end(), {at(first).index, at(at(first).before).index, at(at(first).after).index});
}

} // namespace Shoalcore::MathLib
