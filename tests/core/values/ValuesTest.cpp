#include "core/texts/IString.h"
#include "core/texts/Utf16.h"
#include "core/values/BigInt.h"
#include "core/values/SameValue.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <map>
#include <optional>
#include <vector>

namespace kt7 {
namespace {

TEST(BigIntTest, BytesAreTheShortestTwosComplement) {
    const std::pair<const char*, std::vector<uint8_t>> cases[] = {
        {"0", {0x00}},
        {"127", {0x7F}},
        {"128", {0x80, 0x00}},
        {"-1", {0xFF}},
        {"-128", {0x80}},
        {"-129", {0x7F, 0xFF}},
        {"-9223372036854775808", {0, 0, 0, 0, 0, 0, 0, 0x80}},
        {"9223372036854775808", {0, 0, 0, 0, 0, 0, 0, 0x80, 0x00}},
        {"-9223372036854775809", {0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x7F, 0xFF}},
        {"18446744073709551615", {0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x00}},
        {"-18446744073709551616", {0, 0, 0, 0, 0, 0, 0, 0, 0xFF}},
        {"340282366920938463463374607431768211456", {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}},
    };
    for (const auto& [text, bytes] : cases) {
        const BigInt value = *BigInt::FromString(text);
        EXPECT_EQ(value.ToString(), text);
        EXPECT_EQ(value.ToBytes(), bytes) << text;
        EXPECT_EQ(BigInt::FromBytes(bytes), value) << text;
    }
    EXPECT_EQ(BigInt::FromBytes({}), 0);
    EXPECT_FALSE(BigInt::FromString("12a"));
    EXPECT_EQ(BigInt::FromString("-007"), BigInt(-7));
}

TEST(BigIntTest, CalculatesAcross64Bits) {
    const BigInt least = std::numeric_limits<int64_t>::min();
    const BigInt most = std::numeric_limits<int64_t>::max();
    EXPECT_EQ((most + 1).ToString(), "9223372036854775808");
    EXPECT_EQ(most + 1 - 1, most);
    EXPECT_EQ(HashOf(most + 1 - 1), HashOf(most));
    EXPECT_EQ(least / -1, most + 1);
    EXPECT_EQ(least % -1, 0);
    EXPECT_EQ(-least, most + 1);
    EXPECT_EQ(most * most / most, most);
    EXPECT_EQ(BigInt(-7) / 2, -3);
    EXPECT_EQ(BigInt(-7) % 2, -1);
    EXPECT_THROW(most / 0, std::exception);
    EXPECT_LT(least - 1, least);
    EXPECT_EQ((most + 1).ToClamped<int32_t>(), std::numeric_limits<int32_t>::max());
    EXPECT_EQ((least - 1).ToClamped<int64_t>(), std::numeric_limits<int64_t>::min());
    EXPECT_EQ((most + 1).ToChecked<uint64_t>(), uint64_t(1) << 63);
    EXPECT_EQ(BigInt(-1).ToChecked<uint8_t>(), std::nullopt);
    EXPECT_EQ(BigInt::FromDouble(-1e20).ToString(), "-100000000000000000000");
}

struct Point {
    float x = 0, y = 0;
    auto Members() const { return std::tie(x, y); }
};
struct Labelled {
    std::string name;
    friend bool operator==(const Labelled&, const Labelled&) = default;
    std::size_t HashCode() const { return HashOf(name); }
};
struct Plain {};

template <typename T>
void ExpectSame(const T& a, const T& b) {
    EXPECT_TRUE(SameValue(a, b));
    EXPECT_EQ(HashOf(a), HashOf(b));
}

TEST(SameValueTest, ComparesByKind) {
    const float nan = std::nanf("");
    ExpectSame(nan, nan);
    ExpectSame(0.0f, -0.0f);
    ExpectSame(Point{nan, 0.0f}, Point{nan, -0.0f});
    EXPECT_FALSE(SameValue(Point{1, 2}, Point{1, 3}));
    ExpectSame(std::vector<Point>{{nan, 1}}, std::vector<Point>{{nan, 1}});
    ExpectSame(std::optional<Point>(), std::optional<Point>());
    ExpectSame(std::map<int, Point>{{1, {nan, 0}}}, std::map<int, Point>{{1, {nan, 0}}});

    ExpectSame(std::make_shared<Labelled>(Labelled{"a"}), std::make_shared<Labelled>(Labelled{"a"}));
    EXPECT_FALSE(SameValue(std::make_shared<Labelled>(), std::shared_ptr<Labelled>()));
    const Plain one[2];
    EXPECT_FALSE(SameValue(&one[0], &one[1]));
    ExpectSame(AsDirectString("a"), AsDirectString("a"));
}

TEST(Utf16Test, CountsAndCutsInUnits) {
    const std::string fish = "a\u00e4\U0001F41F!"; // 1 + 1 + 2 + 1 UTF-16 units
    EXPECT_EQ(Utf16Length(fish), 5u);
    EXPECT_EQ(Utf16Prefix(fish, 3), "a\u00e4");
    EXPECT_EQ(Utf16Prefix(fish, 4), "a\u00e4\U0001F41F");
    EXPECT_EQ(Utf16Prefix(fish, 5), fish);
    EXPECT_EQ(FromUtf16(ToUtf16(fish)), fish);
    EXPECT_EQ(Utf16Length("\xF0\x9F!"), 3u);
    EXPECT_LT(Utf16Compare("\U0001F41F", "\uFFFD"), 0);
    EXPECT_GT(Utf16Compare("ab", "a"), 0);
}

} // namespace
} // namespace kt7
