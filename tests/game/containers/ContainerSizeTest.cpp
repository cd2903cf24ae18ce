/*
 * Checks how container sizes are converted between their plain and class forms, kept within ranges
 * and fitted to an aspect ratio. Sizes are whole units, and 8 cubic units make a litre. The
 * expected volumes are compared exactly, so even a different order of the float operations may
 * fail a test.
 */
#include "contracts/containers/ContainerSizeRanges.h"
#include "game/containers/base/ContainerSizeClasses.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

TEST(ContainerSize, TakesTheFormOfItsKind) {
    const auto rect = AsComplexClass(SimpleContainerSizeStructBased::CreateRect(10, 8, 6));
    ASSERT_NE(rect->AsRect(), nullptr);
    EXPECT_EQ(rect->AsRound(), nullptr);
    EXPECT_FLOAT_EQ(rect->AsRect()->AspectRatio(), 1.25f);
    EXPECT_EQ(rect->VolumeInLitres(), 60.000004f);

    const auto round = AsComplexClass(SimpleContainerSizeStructBased::CreateRound(6, 12));
    EXPECT_EQ(round->AsRect(), nullptr);
    // A radius of 6 and a height of 12 give pi * 36 * 12 = 1357.17 cubic units, divided by 8.
    EXPECT_EQ(round->VolumeInLitres(), 169.64603f);
    EXPECT_EQ(round->AsStruct(), SimpleContainerSizeStructBased::CreateRound(6, 12));

    EXPECT_EQ(AsComplexClass({}), nullptr);
}

TEST(ContainerSize, StaysInItsRange) {
    const RectContainerSizeRangeStructBased range({4, 20}, {4, 20}, {4, 20});
    RectContainerSizeClassBased size(10, 8, 6);
    // False means that the wanted value didn't fit, not that nothing changed: 30 is cut to the
    // maximum of 20.
    EXPECT_FALSE(size.SetXInternal(30, range));
    EXPECT_EQ(size.XInternal(), 20);
    EXPECT_TRUE(size.SetXInternal(12, range));
    EXPECT_EQ(size.VolumeInLitres(), RectContainerSizeClassBased(12, 8, 6).VolumeInLitres());
    // An undefined range makes the size 0.
    EXPECT_FALSE(size.SetXInternal(5, {IntRange::Undefined(), {4, 20}, {4, 20}}));
    EXPECT_EQ(size.XInternal(), 0);
}

TEST(ContainerSize, KeepsTheProportionsOfItsFront) {
    struct Case {
        int32_t X, Y;
        float Ratio, AdditionalHeight;
        IntRange YRange;
        int32_t ExpectedX, ExpectedY;
    };
    // The height follows from the length, then the length from the rounded height. Halves go to
    // the even number: 13 / 2 = 6.5 and 11 / 2 = 5.5 both give 6, hence a length of 12. In the
    // third case the additional height takes 2 off 20 / 2 = 10. In the last, 20 is cut to 8 and
    // the length follows.
    const Case byLength[] = {{13, 9, 2, 0, {1, 30}, 12, 6},
                             {11, 9, 2, 0, {1, 30}, 12, 6},
                             {20, 9, 2, 10, {1, 30}, 20, 8},
                             {20, 9, 1, 0, {4, 8}, 8, 8}};
    for (const Case& c : byLength) {
        RectContainerSizeClassBased size(c.X, c.Y, 5);
        size.ApplyAspectRatioPreferringX(c.Ratio, c.AdditionalHeight, {{1, 30}, c.YRange, {1, 30}});
        EXPECT_EQ(size.XInternal(), c.ExpectedX) << c.X << " at " << c.Ratio;
        EXPECT_EQ(size.YInternal(), c.ExpectedY) << c.X << " at " << c.Ratio;
    }

    RectContainerSizeClassBased size(1, 10, 5);
    // A height of 10 asks for a width of 20, which is cut to 15. The height is then 15 / 2 = 7.5,
    // rounded to 8.
    size.ApplyAspectRatioPreferringY(2, 0, {{1, 15}, {1, 30}, {1, 30}});
    EXPECT_EQ(size.XInternal(), 15); // the largest width that is allowed
    EXPECT_EQ(size.YInternal(), 8);
}

} // namespace
} // namespace kt7
