#pragma once

#include <array>
#include <cstdint>

namespace Shoalcore {

// A random generator for things that are generated from a seed, such as the looks of creatures and sea fans. Seeds are
// saved and exchanged between players, so a seed must always give the same sequence.
class SeededRandom {
public:
    explicit SeededRandom(int32_t seed);

    int32_t Next();                         // 0 to 2147483646
    int32_t Next(int32_t n);                // 0 to n - 1; throws std::invalid_argument if n is negative
    int32_t Next(int32_t low, int32_t end); // low to end - 1; throws if end is smaller
    double NextDouble();                    // 0 to 1, without 1

private:
    std::array<int32_t, 56> table_{}; // the first entry is unused
    int first_ = 0, second_ = 21;
};

} // namespace Shoalcore
