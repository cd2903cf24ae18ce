#pragma once

#include <span>
#include <vector>

#include "platform/maths/Vector.h"

namespace Shoalcore::MathLib {

enum class TriangulationCase { XY, XZ, YZ }; // the coordinates that are used; XZ takes (x, -z)

int ClampListIndex(int index, int listSize); // wraps around
// Returns true for three points on one line, too.
bool IsTriangleOrientedClockwise(platform::Vector2 p1, platform::Vector2 p2, platform::Vector2 p3);
bool IsPointInTriangle(platform::Vector2 p1, platform::Vector2 p2, platform::Vector2 p3,
                       platform::Vector2 p); // false on the border
bool AreLinesIntersecting(platform::Vector2 a1, platform::Vector2 a2, platform::Vector2 b1, platform::Vector2 b2,
                          bool shouldIncludeEndPoints);
// Only a test calls IsPointInPolygon so far.
bool IsPointInPolygon(std::span<const platform::Vector2> polygonPoints, platform::Vector2 point);

// Triangulates a simple polygon, given by the indices of its vertices in counter-clockwise order. Appends clockwise
// triangles, except that a polygon of three vertices is appended as it is.
void TriangulateConcavePolygonIndexVersion(std::span<const platform::Vector3> vertexBuffer,
                                           std::span<const int> ccwIndices, std::vector<int>& triangles,
                                           TriangulationCase tCase);

} // namespace Shoalcore::MathLib
