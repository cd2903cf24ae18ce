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

// Finds the surface where `away` is 0, between the corners `low` and `high`, on a grid of cells that are `cell` wide.
// Calls `away` from several threads.
Surface SurfaceOf(const std::function<float(Vector3)>& away, Vector3 low, Vector3 high, float cell);
// Reduces the surface to about `triangles` triangles. `weights` has one value per point: higher ones preserve the shape
// better there.
Surface Simplified(const Surface& fine, size_t triangles, std::span<const float> weights);

// The surface, cut into pieces that are flattened and lie side by side in a square picture.
struct Unfolded {
    struct Corner {
        int Point;
        Vector2 At; // in pixels
    };
    std::vector<Corner> Corners;
    std::vector<std::array<int, 3>> Triangles; // of corners
};
Unfolded Unfold(const Surface& surface, int side);

// Calls `run` for 0 to count - 1, from several threads.
void InParallel(size_t count, const std::function<void(size_t)>& run);

} // namespace sculpt
