#pragma once

#include <span>
#include <vector>

#include "platform/maths/Vector.h"

// Polygons in the plane.
namespace Shoalcore::MathLib {

enum class TriangulationCase { XY, XZ, YZ }; // XZ looks from above: (x, -z)

int ClampListIndex(int index, int listSize);                                                        // wraps round
bool IsTriangleOrientedClockwise(platform::Vector2 p1, platform::Vector2 p2, platform::Vector2 p3); // also without area
bool IsPointInTriangle(platform::Vector2 p1, platform::Vector2 p2, platform::Vector2 p3,
                       platform::Vector2 p); // the border is outside
// Nothing in the game uses these two so far.
bool AreLinesIntersecting(platform::Vector2 a1, platform::Vector2 a2, platform::Vector2 b1, platform::Vector2 b2,
                          bool shouldIncludeEndPoints);
bool IsPointInPolygon(std::span<const platform::Vector2> polygonPoints, platform::Vector2 point);

// Fills a simple polygon, given counter-clockwise by its vertices, and appends three indices a triangle, each turning
// clockwise. Stops early when the polygon crosses itself.
void TriangulateConcavePolygonIndexVersion(std::span<const platform::Vector3> vertexBuffer,
                                           std::span<const int> ccwIndices, std::vector<int>& triangles,
                                           TriangulationCase tCase);

} // namespace Shoalcore::MathLib
