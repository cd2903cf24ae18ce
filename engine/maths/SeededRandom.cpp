/*
 * Produces a repeatable sequence by subtracting two entries of a table, 21 places apart in a ring
 * of 55, and storing the result in place of the first. The constructor spreads the seed over the
 * table and mixes it. NextDouble and the bounded draws go through Next(), so each takes one step
 * of the sequence.
 */
#include "engine/maths/SeededRandom.h"

#include <limits>
#include <stdexcept>

namespace Shoalcore {

namespace {

constexpr int32_t Most = std::numeric_limits<int32_t>::max();

// Subtracts without undefined behaviour: an overflow wraps around.
int32_t Minus(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

} // namespace

SeededRandom::SeededRandom(int32_t seed) {
    // The sign is dropped, so seeds 5 and -5 give the same sequence. The smallest int has no
    // positive counterpart and counts as Most.
    int32_t a = 161803398 - (seed == std::numeric_limits<int32_t>::min() ? Most : seed < 0 ? -seed : seed);
    table_[55] = a;
    int32_t b = 1;
    for (int i = 1; i < 55; ++i) {
        // As 21 and 55 share no factor, this reaches each place from 1 to 54 once.
        const int j = 21 * i % 55;
        table_[j] = b;
        b = Minus(a, b);
        if (b < 0) b += Most;
        a = table_[j];
    }
    for (int pass = 0; pass < 4; ++pass)
        for (int i = 1; i < 56; ++i) {
            table_[i] = Minus(table_[i], table_[1 + (i + 30) % 55]);
            if (table_[i] < 0) table_[i] += Most;
        }
}

int32_t SeededRandom::Next() {
    if (++first_ == 56) first_ = 1;
    if (++second_ == 56) second_ = 1;
    int32_t drawn = Minus(table_[first_], table_[second_]);
    if (drawn == Most) --drawn;
    if (drawn < 0) drawn += Most;
    return table_[first_] = drawn;
}

double SeededRandom::NextDouble() { return Next() * (1.0 / Most); }

int32_t SeededRandom::Next(int32_t n) {
    if (n < 0) throw std::invalid_argument("a random number below a negative one");
    return static_cast<int32_t>(NextDouble() * n);
}

int32_t SeededRandom::Next(int32_t low, int32_t end) {
    if (low > end) throw std::invalid_argument("a random number from an empty range");
    // Truncates the offset, not the sum, so negative results are not rounded up: from -3 to 2, a
    // share of 0.5 gives -3 + 2 = -1.
    return static_cast<int32_t>(low + static_cast<int64_t>(NextDouble() * static_cast<double>(int64_t{end} - low)));
}

} // namespace Shoalcore
