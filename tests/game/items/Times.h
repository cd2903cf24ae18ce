#pragma once

#include <limits>

namespace kt7 {

// Durations in seconds. `Never` is how the game stores that something doesn't happen.
inline constexpr float Day = 86400, HalfDay = Day / 2, Never = std::numeric_limits<float>::max();

} // namespace kt7
