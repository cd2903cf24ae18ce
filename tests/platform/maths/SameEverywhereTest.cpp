/*
 * Pins random numbers, noise and mathematical functions to exact results. One test folds a million
 * outputs at a time into a checksum and compares it with a stored constant, so even a change in
 * the last bit shows. A second holds the functions against the standard library within tight
 * tolerances, and a third walks along a line through the noises to see that they are smooth and
 * fill their ranges.
 */
#include "platform/maths/Exact.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

#include <gtest/gtest.h>

#include <cstring>

// Content that is generated from a seed must be the same with every compiler, build type and device. A change that
// alters one of these sums also alters what players have already grown.
namespace platform {
namespace {

// Xor followed by a multiplication makes the sum depend on the order of the values as well as on
// their bits. What `next` returns must be trivially copyable and at most eight bytes long, because
// it is copied into one 64-bit word.
template <class Next>
uint64_t Sum(const Next& next) {
    uint64_t sum = 0xCBF29CE484222325;
    for (int i = 0; i < 1'000'000; ++i) {
        const auto value = next(i);
        // Zeroed first, since a float fills only four of the eight bytes.
        uint64_t bits = 0;
        std::memcpy(&bits, &value, sizeof value);
        sum = (sum ^ bits) * 0x100000001B3;
    }
    return sum;
}

TEST(SameEverywhereTest, ChecksumsOfAMillionValues) {
    // All six sums below draw from this one generator, so each continues where the last one
    // stopped. Adding, removing or reordering a line changes every sum after it.
    Random random(2024);
    EXPECT_EQ(Sum([&](int) { return random.Value(); }), 2788339811746827490u);
    EXPECT_EQ(Sum([&](int) { return random.Int(-1000, 1000000); }), 14549235924316153290u);
    EXPECT_EQ(Sum([&](int) { return random.Float(-3, 8); }), 11118613308331334667u);
    EXPECT_EQ(Sum([&](int) { return random.InCircle().y; }), 420507450358160350u);
    EXPECT_EQ(Sum([&](int) { return random.OnSphere().x; }), 11204808660737822668u);
    EXPECT_EQ(Sum([&](int) { return random.Rotation().w; }), 13103605234595196247u);

    // x runs from -5000 to about 8000 and so crosses zero, while y repeats every 997 values and
    // stays below 170.
    const auto place = [](int i) {
        return Vector3(static_cast<float>(i) * 0.013f - 5000, static_cast<float>(i % 997) * 0.17f, 3.3f);
    };
    const SimplexNoise simplex(7);
    const WorleyNoise worley(7);
    EXPECT_EQ(Sum([&](int i) { return Perlin(place(i).x, place(i).y); }), 10497401848039534688u);
    EXPECT_EQ(Sum([&](int i) { return simplex.At(place(i).XY()); }), 3498260009418456535u);
    EXPECT_EQ(Sum([&](int i) { return simplex.At(place(i)); }), 3876615200786148132u);
    EXPECT_EQ(Sum([&](int i) { return worley.At(place(i).XY()); }), 9428505892980457643u);
    EXPECT_EQ(Sum([&](int i) { return worley.At(place(i)); }), 11375420927522614195u);

    // Covers about -6850 to 6850; the cosine below multiplies this by a million to test very large
    // angles.
    const auto number = [](int i) { return (i - 500000) * 0.0137; };
    EXPECT_EQ(Sum([&](int i) { return Sin(number(i)); }), 16173863210880857357u);
    EXPECT_EQ(Sum([&](int i) { return Cos(number(i) * 1e6); }), 8719290065361196620u);
    EXPECT_EQ(Sum([&](int i) { return Atan2(number(i), number(i * 7 % 1000000)); }), 2853861151066200547u);
    EXPECT_EQ(Sum([&](int i) { return Acos(i / 500000.0 - 1); }), 2380330468472578994u);
    EXPECT_EQ(Sum([&](int i) { return Pow(i * 0.001, 2.2); }), 9608483060624964831u);
}

TEST(SameEverywhereTest, ExactFunctionsAreRight) {
    Random random(3);
    for (int i = 0; i < 100000; ++i) {
        const double x = random.Float(-1e4f, 1e4f), far = random.Unit() * 1e10, y = random.Float(-10, 10);
        const double share = random.Unit() * 2 - 1, base = random.Unit() * 100, power = random.Float(-8, 8);
        ASSERT_NEAR(Sin(x), std::sin(x), 1e-15);
        ASSERT_NEAR(Cos(x), std::cos(x), 1e-15);
        ASSERT_NEAR(Sin(far), std::sin(far), 1e-14) << far;
        ASSERT_NEAR(Atan2(y, x), std::atan2(y, x), 2e-15);
        ASSERT_NEAR(Acos(share), std::acos(share), 2e-15);
        const double wanted = std::pow(base, power);
        // The error is relative here because the results span many magnitudes: 100 to the power of
        // 8 is 1e16, to the power of -8 it is 1e-16.
        ASSERT_NEAR(Pow(base, power) / wanted, 1, 1e-13) << base << " " << power;
    }
    EXPECT_EQ(Pow(3, 4), 81);
    EXPECT_EQ(Pow(-2, 3), -8);
    EXPECT_EQ(Atan2(0, -1), std::atan2(0, -1));
    EXPECT_EQ(Atan2(-1, 0), std::atan2(-1, 0));
}

TEST(NoiseTest, SmoothAndFillingItsRange) {
    const SimplexNoise simplex(3);
    const WorleyNoise worley(3);
    const auto check = [](const char* name, float low, float high, const auto& at) {
        float least = 1e9f, most = -1e9f, before = 0;
        for (int i = 0; i < 400000; ++i) {
            const float x = static_cast<float>(i) * 0.01f;
            const float value = at(Vector3(x, x * 0.37f - 20, x * 0.21f));
            least = Min(least, value);
            most = Max(most, value);
            // The first sample has no predecessor, so it is not compared. A failed assertion
            // leaves only this lambda, and the other noises are still checked.
            ASSERT_TRUE(!i || std::fabs(value - before) < 0.1f) << name << " leaps at " << x;
            before = value;
        }
        EXPECT_GE(least, low) << name;
        EXPECT_LE(most, high) << name;
        // The extremes must come within a tenth of the range of both ends: for -1 to 1, below -0.8
        // and above 0.8.
        EXPECT_LT(least, low + 0.1f * (high - low)) << name;
        EXPECT_GT(most, high - 0.1f * (high - low)) << name;
    };
    check("Perlin", 0, 1, [](Vector3 p) { return Perlin(p.x, p.y); });
    check("Simplex in 2D", -1, 1, [&](Vector3 p) { return simplex.At(p.XY()); });
    check("Simplex in 3D", -1, 1, [&](Vector3 p) { return simplex.At(p); });
    check("Worley in 2D", 0, 1.15f, [&](Vector3 p) { return worley.At(p.XY()).x; });
    check("Worley in 3D", 0, 1.15f, [&](Vector3 p) { return worley.At(p).x; });
}

} // namespace
} // namespace platform
