/*
 * Pins down exact results of helpers for rounding, hashes, bits, arrays and ranges at the edges
 * where simple code goes wrong: ties, float precision, int limits, odd comparers and undefined
 * ranges. The tests share no state and need no managers, as they pass literal or locally built
 * input and compare what comes back.
 */
#include "core/helpers/ArrayHelper.h"
#include "core/helpers/BitsHelper.h"
#include "core/helpers/HashHelper.h"
#include "core/helpers/RoundingHelper.h"
#include "core/ranges/Color32Range.h"
#include "core/ranges/Ranges.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>

namespace kt7 {
namespace {

TEST(RoundingHelper, RoundsHalvesToEvenAndStaysInRange) {
    using enum RoundingOptions;
    // The last value is the largest double below 0.5. Adding 0.5 to it gives exactly 1, so
    // rounding by floor(value + 0.5) would return 1 and not 0.
    const std::pair<double, double> nearest[] = {{0.5, 0},   {1.5, 2},   {2.5, 2},    {-0.5, 0},
                                                 {-1.5, -2}, {-2.6, -3}, {2.4999, 2}, {0.49999999999999994, 0}};
    for (const auto& [value, rounded] : nearest)
        EXPECT_EQ(RoundingHelper::Round(value, RoundArithmetic), rounded) << value;
    // Floats of this size are 1 apart, so adding 0.5 would be a tie that goes to the even
    // neighbour 8,388,610. A whole number has to come back unchanged.
    EXPECT_EQ(RoundingHelper::Round(8'388'609.0f, RoundArithmetic), 8'388'609.0f);
    EXPECT_EQ(RoundingHelper::Round(0.49999997f, RoundArithmetic), 0.0f);
    EXPECT_EQ(RoundingHelper::Round(-1.2, RoundUp), -1);
    EXPECT_EQ(RoundingHelper::Round(-1.2, RoundDown), -2);
    constexpr int most = std::numeric_limits<int>::max(), least = std::numeric_limits<int>::min();
    // Values beyond int end at the nearer limit, and NaN gives the lowest int. The last one rounds
    // up to 2,147,483,648, one more than int can hold, so the limit applies after the rounding.
    const std::pair<double, int> integers[] = {
        {3e9, most}, {-3e9, least}, {std::nan(""), least}, {2'147'483'647.4, most}};
    for (const auto& [value, rounded] : integers)
        EXPECT_EQ(RoundingHelper::RoundToInt(value, RoundUp), rounded) << value;
    // This is the largest float below 2^31 and still fits. The next float is 2^31 itself, which
    // doesn't.
    EXPECT_EQ(RoundingHelper::RoundToInt(2'147'483'520.0f, RoundUp), 2'147'483'520);
    EXPECT_EQ(RoundingHelper::RoundToInt(2'147'483'648.0f, RoundDown), most);
}

TEST(HashHelper, WritesDigestsOfTheUtf8Bytes) {
    EXPECT_EQ(HashHelper::ComputeMd5Sum(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(HashHelper::ComputeSha1Sum("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(HashHelper::ComputeSha256Sum("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(BitsHelper, CountsAndSetsBits) {
    EXPECT_EQ(BitsHelper::NumberOfSetBits(-1), 32);
    EXPECT_EQ(BitsHelper::NumberOfSetBits(0x80000000u), 1);
    EXPECT_EQ(BitsHelper::OneShiftedLeft(31), 2'147'483'648u);
    // Shifting a 32-bit value by 32 is undefined in C++, so the helper throws instead.
    EXPECT_THROW(BitsHelper::OneShiftedLeft(32), ArgumentException);
}

// The name tells items of equal price apart, so a stable sort can be checked. With a price of 0
// equal to all, 0 equals both 1 and 4 although 1 is less than 4.
struct Priced {
    char name;
    int price; // 0 means no price, which is equal to all others
    bool operator==(const Priced&) const = default;
};

TEST(ArrayHelper, SortsStablyWhateverTheComparer) {
    std::vector<Priced> items;
    // The remainder of 7919 by 5 is 4, so the prices run 0, 4, 3, 2, 1 and repeat. Each price
    // occurs 100 times, which gives a stable sort many ties to keep in order.
    for (int i = 0; i < 500; ++i) items.push_back({static_cast<char>(i % 90 + 33), i * 7919 % 5});
    const auto strict = [](const Priced& a, const Priced& b) { return a.price - b.price; };
    std::vector<Priced> sorted = items, expected = items;
    ArrayHelper::SortStable(sorted, strict);
    std::ranges::stable_sort(expected, {}, &Priced::price);
    EXPECT_EQ(sorted, expected);

    // This comparison isn't transitive, which std::sort doesn't allow. The result must still have all items.
    sorted = items;
    ArrayHelper::SortUnstable(
        sorted, [](const Priced& a, const Priced& b) { return a.price && b.price ? a.price - b.price : 0; });
    EXPECT_TRUE(std::ranges::is_permutation(sorted, items));

    // The comparer throws an int, which has to reach the caller unchanged. Afterwards the vector
    // still has its 500 items, and the one at index 1 still has its price of 7919 % 5 = 4.
    EXPECT_THROW(ArrayHelper::SortStable(items, [](const Priced&, const Priced&) -> int { throw 1; }), int);
    EXPECT_EQ(items.size(), 500u);
    EXPECT_EQ(items[1].price, 4);
}

TEST(ArrayHelper, TakesOutOnePerExcludedElement) {
    // Each excluded element takes out one match at most: 1 removes the first 1 and leaves the
    // second, 4 finds nothing, and 3 removes the 3.
    EXPECT_EQ(ArrayHelper::ExcludeUsingList<int>({1, 2, 1, 3}, {1, 4, 3}), (std::vector{2, 1}));
    EXPECT_EQ(ArrayHelper::Join<int>({{1}, {}, {2, 3}}), (std::vector{1, 2, 3}));
}

TEST(Ranges, UndefinedOnesHoldNothing) {
    const FloatRange none = FloatRange::Undefined();
    // A range is undefined if both bounds are the lowest float. Clamping to it gives 0, a number
    // counts as both below and above it, and Widest ignores it, as its bounds would otherwise
    // stretch the result to the lowest float.
    EXPECT_TRUE(FloatRange(-3.4028235e38f, -3.4028235e38f).IsUndefined());
    EXPECT_EQ(none.Clamp(5), 0);
    EXPECT_FALSE(none.IsWithinRange(0) || none.IsAtEdge(0) || none.HasChoice());
    EXPECT_TRUE(none.IsLessThanRange(9) && none.IsGreaterThanRange(-9));
    EXPECT_EQ(none.GetAbsoluteOffset(1), 3.4028235e38f);
    EXPECT_EQ(none.Widest({2, 3}), FloatRange(2, 3));
    EXPECT_EQ(FloatRange(0, 1).Widest(none), FloatRange(0, 1));
    EXPECT_TRUE(IntRange::Undefined().AsFloat().IsUndefined());
}

TEST(Ranges, Arithmetic) {
    EXPECT_EQ(FloatRange(5, 1).Clamp(3), 1); // if the bounds are reversed, the second one is the result
    // The mean of whole numbers is cut towards zero: 2.5 gives 2 and -1.5 gives -1.
    EXPECT_EQ(IntRange(1, 4).GetArithmeticMean(), 2);
    EXPECT_EQ(IntRange(-3, 0).GetArithmeticMean(), -1);
    EXPECT_EQ(FloatRange(-10, 10).WidenByPercent(0.1f), FloatRange(-9, 11));
    // 20 percent of the difference of 10 is 2, and half of it is taken off at either end.
    EXPECT_EQ(FloatRange(0, 10).NarrowByPercentOfDifference(0.2f), FloatRange(1, 9));
    EXPECT_EQ(FloatRange(1, 2).MultiplyWith(-1), FloatRange(-1, -2));
    // The upper bound would become 3,000,000,000, so it stops at the int maximum, while the lower
    // one is halved to 5.
    EXPECT_EQ(IntRange(10, 2'000'000'000).WidenByPercent(0.5), IntRange(5, 2'147'483'647));
    EXPECT_EQ(IntRange(-2'000'000'000, 2'000'000'000).Difference(), -294'967'296);
}

TEST(Color32Range, KeepsOnePartOfTheColour) {
    using platform::Color32;
    const Color32Range bright = Color32Range::WithFixedV(1), red = Color32Range::WithFixedColor({255, 0, 0, 255});
    // Pure red already has full brightness, so it comes back with its alpha of 128. The darker red
    // has to be brightened, and that result gets an alpha of 255.
    EXPECT_EQ(bright.Clamp({255, 0, 0, 128}), Color32(255, 0, 0, 128));
    EXPECT_EQ(bright.Clamp({128, 0, 0, 128}), Color32(255, 0, 0, 255));
    EXPECT_FALSE(red.IsWithinRange({255, 0, 0, 254}));
    EXPECT_EQ(red.Clamp({1, 2, 3, 4}), Color32(255, 0, 0, 255));
    EXPECT_TRUE(Color32Range::WithAllColors().IsWithinRange({1, 2, 3, 4}));
}

} // namespace
} // namespace kt7
