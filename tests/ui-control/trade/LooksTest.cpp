/*
 * Checks the colour mixer and the choice of recolourings without opening a window. The first two
 * tests work on bare colour values, the third on a creature in a tank that the test career owns.
 * There a line is built up by its source, target and strength, and after each step the test asks
 * whether a change is wanted.
 */
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/Creature.h"
#include "support/game/OwnedTank.h"
#include "ui/windows/looks/MixedColor.h"
#include "ui/windows/looks/Recoloring.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using platform::Color32;

TEST(MixedColors, KeepTheirHueThroughGreyAndBlack) {
    MixedColor color(Color32(200, 40, 40));
    const Color32 before = color.Now();
    const float saturation = color.Saturation, value = color.Value;
    // Black has no hue that could be computed back, so the last check passes only if the mixer
    // keeps the hue apart from the colour it yields.
    color.Saturation = color.Value = 0;
    EXPECT_EQ(color.Now(), Color32(0, 0, 0));
    color.Saturation = saturation;
    color.Value = value;
    EXPECT_EQ(color.Now(), before);
}

TEST(MixedColors, TakeOnlyCodesOfColors) {
    MixedColor color(Color32(1, 2, 3));
    EXPECT_EQ(color.Code(), "010203");
    for (const char* const text : {"", "#", "12345", "1234567", "12345G", "red", "-12345", "0x1234", "#12 456"}) {
        EXPECT_FALSE(color.Read(text)) << text;
        EXPECT_EQ(color.Code(), "010203") << text;
    }
    // Blanks at both ends, the leading # and small letters are accepted; hexadecimal 80 gives the
    // 128.
    EXPECT_TRUE(color.Read("  #ff8000\n"));
    EXPECT_EQ(color.Now(), Color32(255, 128, 0));
}

// The player must not pay for a change that can't be seen.
TEST(Recolorings, OnlyWholeLinesCount) {
    tests::CareerStage stage;
    AquariumCreationData data = tests::NewTankData(stage.Game());
    data.Creatures = {tests::CreatureData(stage.Game(), "cpd1")};
    Aquarium& tank = tests::OwnTank(stage.Game(), data);
    Recoloring colors;
    colors.Choose((*tank.Creatures().TheItems().begin()), Hold<ContainerBase>(&tank));
    const Color32 red(255, 0, 0), blue(0, 0, 255);
    colors.SetSource(0, red);
    EXPECT_TRUE(colors.Wanted(3).IsNone());
    colors.SetTarget(0, blue);
    EXPECT_FALSE(colors.Wanted(3).IsNone()); // the colours can be seen at once
    EXPECT_TRUE(colors.Wanted(0).IsNone());
    colors.SetStrength(0, 0);
    EXPECT_TRUE(colors.Wanted(3).IsNone());
    colors.SetTarget(1, blue);
    EXPECT_TRUE(colors.Wanted(3).IsNone());
    colors.TakePresent();
    EXPECT_TRUE(colors.Line(0).IsNone());
}

} // namespace
} // namespace kt7
