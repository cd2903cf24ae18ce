#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <functional>
#include <vector>

namespace sculpt {

struct Skin {
    std::vector<platform::Vector3> Points;
    std::vector<std::array<int, 3>> Triangles;
};

// The surface where the distance is 0, in cells of that size. Parallel.
Skin SkinOf(const std::function<float(platform::Vector3)>& away, platform::Vector3 low, platform::Vector3 high,
            float cell);
// With so many triangles, those that matter most for the outline. The weights of its points tell where that counts.
void Simplify(Skin& skin, int triangles, const std::vector<float>& weights);

// Flat pieces of it, side by side in a square picture.
struct Unfolded {
    struct Corner {
        int Point;
        platform::Vector2 At; // in pixels
    };
    std::vector<Corner> Corners;
    std::vector<std::array<int, 3>> Triangles; // of corners
};
Unfolded Unfold(const Skin& skin, int side);

// Calls for 0 to count − 1, from several threads.
void Share(int count, const std::function<void(int)>& run);

} // namespace sculpt
