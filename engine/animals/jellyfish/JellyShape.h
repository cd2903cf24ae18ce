#pragma once

#include "engine/animals/jellyfish/JellyBody.h"

#include <array>
#include <cmath>

// How many points a jellyfish has, their indices, and the outline of its bell.
namespace JellyEngine {

inline constexpr int Around = 8, Rings = 3, Arms = 4, ArmPoints = 5, Threads = 8, ThreadPoints = 3;
inline constexpr int Top = 1, FirstRing = 2, FirstArm = FirstRing + Rings * Around,
                     FirstThread = FirstArm + Arms * ArmPoints;

// Radius (x) and height (y) of a ring of points around the bell, while the bell is open and closed.
struct RingShape {
    platform::Vector2 Open, Closed;
};
// The outline of a bell. A height of 1 is that of a moon jelly.
struct BellShape {
    // `rim` is that of JellyForm: the open bell of jellyfish with a thick rim doesn't widen towards its edge.
    BellShape(float height, float rim) {
        Top = {0.40f * height, 0.50f * height};
        Rings = {{{{0.56f, 0.30f}, {0.42f, 0.38f}}, {{0.88f, 0.06f}, {0.60f, 0.06f}}, {{1, -0.10f}, {0.56f, -0.26f}}}};
        for (RingShape& ring : Rings) ring.Open.y *= height, ring.Closed.y *= height;
        Rings[1].Open.x += 0.5f * rim;
        Rings[2].Open.x -= rim;
    }
    platform::Vector2 Top; // height of the top: x in the open bell, y in the closed one
    std::array<RingShape, 3> Rings;
};

inline platform::Vector3 At(float turn, float radius, float height) {
    return {std::cos(turn) * radius, std::sin(turn) * radius, height};
}
inline int RingPoint(int ring, int column) { return FirstRing + ring * Around + (column + Around) % Around; }

// Adds the visible mesh to `body`, with a bone for each of its points.
void AddSkin(JellyBody& body, const BellShape& bell, const JellyForm& form);

} // namespace JellyEngine
