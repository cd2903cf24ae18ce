/*
 * Pins the exact numbers that two seeded generators draw, so that whatever is derived from a seed
 * stays the same. Take collects several draws in order, and a second generator with the same seed
 * shows how many numbers a call has used up. Empty, reversed and very wide ranges are tried as
 * well.
 */
#include "engine/maths/MyRandom.h"
#include "engine/maths/SeededRandom.h"

#include <gtest/gtest.h>

#include <array>
#include <stdexcept>

namespace Shoalcore {
namespace {

template <class F>
auto Take(int count, F&& draw) {
    // The element type follows from what `draw` returns, so one helper serves integers, floats and
    // bools.
    std::vector<decltype(draw())> drawn;
    for (int i = 0; i < count; ++i) drawn.push_back(draw());
    return drawn;
}

TEST(MyRandom, GivesTheSameNumbersForEver) {
    const auto from = [](int seed) { return MyRandom(seed); };
    MyRandom random = from(1);
    EXPECT_EQ(Take(3, [&] { return random.NextUInt(); }), (std::vector<uint32_t>{465760288, 2500136232, 3158885456}));
    random = from(0);
    EXPECT_EQ(Take(3, [&] { return random.NextUInt(); }), (std::vector<uint32_t>{273327012, 2660065245, 3082852308}));
    random = from(1);
    EXPECT_EQ(Take(3, [&] { return random.NextFloat(); }),
              (std::vector<float>{0.21687999367713928f, 0.1642099916934967f, 0.4709699749946594f}));
    random = from(1);
    EXPECT_EQ(Take(5, [&] { return random.Next(10); }), (std::vector<int>{2, 1, 4, 9, 9}));
    random = from(1);
    // The same draws as for Next(10), moved up by 5: 2, 1, 4 become 7, 6, 9.
    EXPECT_EQ(Take(5, [&] { return random.Next(5, 15); }), (std::vector<int>{7, 6, 9, 14, 14}));
    random = from(1);
    EXPECT_EQ(Take(8, [&] { return random.NextBool(); }),
              (std::vector<bool>{true, true, true, false, false, true, false, false}));
    random = from(-1);
    std::array<uint8_t, 5> bytes{};
    random.NextBytes(bytes);
    MyRandom same = from(-1);
    const uint32_t first = same.NextUInt(), second = same.NextUInt();
    // Bytes come from a number lowest byte first. The fifth byte costs a whole second number,
    // whose other three bytes are dropped, so both generators are level again afterwards.
    EXPECT_EQ(bytes[0], first & 0xff);
    EXPECT_EQ(bytes[3], first >> 24);
    EXPECT_EQ(bytes[4], second & 0xff);
    EXPECT_EQ(random.NextUInt(), same.NextUInt());
}

TEST(MyRandom, KeepsWithinItsBoundsAndRefusesFalseOnes) {
    MyRandom random(3), same(3);
    EXPECT_THROW(random.Next(-1), std::out_of_range);
    EXPECT_THROW(random.Next(5, 4), std::out_of_range);
    EXPECT_EQ(random.NextUInt(), same.NextUInt()); // the refused calls have drawn no number
    EXPECT_EQ(random.Next(7, 7), 7);
    // An empty range has only one possible result but still draws a number, so `same` must draw
    // one too.
    same.NextUInt();
    EXPECT_EQ(random.NextUInt(), same.NextUInt());
    for (int i = 0; i < 1000; ++i) {
        // This range spans 4000000000 values, more than an int can hold.
        const int any = random.Next(-2000000000, 2000000000);
        EXPECT_TRUE(any >= -2000000000 && any < 2000000000);
    }
}

TEST(SeededRandom, GivesTheSameNumbersForEver) {
    SeededRandom random(0);
    EXPECT_EQ(Take(5, [&] { return random.Next(1000); }), (std::vector<int>{726, 817, 768, 558, 206}));
    SeededRandom plus(7), minus(-7);
    // The sign of the seed makes no difference.
    EXPECT_EQ(Take(100, [&] { return plus.Next(); }), Take(100, [&] { return minus.Next(); }));
    // The least int has no positive counterpart, so it shares its numbers with the greatest.
    SeededRandom least(std::numeric_limits<int>::min()), most(std::numeric_limits<int>::max());
    EXPECT_EQ(least.Next(), most.Next());
    EXPECT_EQ(plus.Next(0), 0);
    EXPECT_EQ(plus.Next(5, 5), 5);
    EXPECT_THROW(plus.Next(-1), std::invalid_argument);
    EXPECT_THROW(plus.Next(2, 1), std::invalid_argument);
}

} // namespace
} // namespace Shoalcore
