#pragma once

#include "platform/maths/Vector.h"

#include <cmath>

namespace platform {

// One of `count` directions that are spread evenly over a sphere, from top to bottom.
inline Vector3 SpreadDirection(int index, int count) {
    const float y = 1 - 2 * (static_cast<float>(index) + 0.5f) / static_cast<float>(count);
    const float flat = std::sqrt(1 - y * y), around = static_cast<float>(index) * 2.3999632f;
    return {std::cos(around) * flat, y, std::sin(around) * flat};
}

} // namespace platform
