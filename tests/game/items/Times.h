#pragma once

#include <limits>

namespace kt7 {

// In seconds.
inline constexpr float Day = 86400, HalfDay = Day / 2, Never = std::numeric_limits<float>::max();

} // namespace kt7
