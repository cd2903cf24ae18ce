#pragma once

#include <array>
#include <cstdint>

namespace Shoalcore {

// The numbers behind the looks of creatures and crossbreeds. Their seeds are stored and exchanged, so a seed gives the
// same sequence for ever.
class SeededRandom {
public:
    explicit SeededRandom(int32_t seed);

    int32_t Next();                         // below 2147483647
    int32_t Next(int32_t n);                // [0, n); throws std::invalid_argument when negative
    int32_t Next(int32_t low, int32_t end); // [low, end); throws when they are exchanged
    double NextDouble();                    // [0, 1)

private:
    std::array<int32_t, 56> table_{}; // the first entry is never used
    int first_ = 0, second_ = 21;
};

} // namespace Shoalcore
