#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <functional>
#include <span>
#include <vector>

namespace sculpt {

using platform::Vector2;
using platform::Vector3;

inline size_t At(int index) { return static_cast<size_t>(index); }

struct Surface {
    std::vector<Vector3> Points;
    std::vector<std::array<int, 3>> Triangles;
};

// Where the distance is 0, in cells of that size. Asks from several threads.
Surface SurfaceOf(const std::function<float(Vector3)>& away, Vector3 low, Vector3 high, float cell);
// With so many triangles, those that matter most for the outline. Weights, by point: how much it counts there.
Surface Simplified(const Surface& fine, size_t triangles, std::span<const float> weights);

// Flat pieces of it, side by side in a square picture.
struct Unfolded {
    struct Corner {
        int Point;
        Vector2 At; // in pixels
    };
    std::vector<Corner> Corners;
    std::vector<std::array<int, 3>> Triangles; // of corners
};
Unfolded Unfold(const Surface& surface, int side);

// Calls for 0 to count − 1, from several threads.
void InParallel(size_t count, const std::function<void(size_t)>& run);

} // namespace sculpt
