#pragma once

#include "core/results/Failures.h"

#include <bit>
#include <cstdint>

// Only a test uses these functions so far.
namespace kt7::BitsHelper {

inline uint32_t OneShiftedLeft(int bits) {
    if (bits < 0 || bits > 31) throw ArgumentException("no such bit");
    return 1u << bits;
}

inline int NumberOfSetBits(uint32_t value) { return std::popcount(value); }
inline int NumberOfSetBits(int32_t value) { return std::popcount(static_cast<uint32_t>(value)); }

} // namespace kt7::BitsHelper
