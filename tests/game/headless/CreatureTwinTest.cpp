/*
 * Checks what a creature shows when there are no graphics: its thumbnail, its proposals for new
 * colours and its place on the screen. The fixture starts a career, puts one creature into a tank
 * and keeps the creature's graphics object as the twin that the tests question.
 */
#include "contracts/gfx/IGfxCreature.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/Creature.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace kt7 {
namespace {

class HeadlessCreatureTest : public testing::Test {
protected:
    tests::CareerStage stage;
    // A reference must be bound during initialisation, hence the lambda. It uses the stage and the
    // twin uses the creature, so the three members have to stay in this order.
    Creature& creature = [this]() -> Creature& {
        AquariumCreationData data = tests::NewTankData(stage.Game());
        data.Creatures = {tests::CreatureData(stage.Game(), "cpd1")};
        return *tests::OwnTank(stage.Game(), data).Creatures().TheItems()[0];
    }();
    IGfxCreature& twin = *creature.GfxOnlyUseIfReallyNeeded();
};

TEST_F(HeadlessCreatureTest, ShowsItsPictureOnceThatIsDrawn) {
    const auto info = twin.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    const auto shown = [&] {
        return dynamic_cast<CachableTwoDThumbnailInfoImpl&>(*info).CachableThumbnail()->CreateObject();
    };
    const platform::Sprite unknown = shown();
    // The picture is ready between 1.9 and 2.1 seconds of play. The info object stays the same;
    // only what it delivers changes.
    stage.Play(1.9);
    EXPECT_EQ(shown(), unknown);
    stage.Play(0.2);
    EXPECT_NE(shown(), unknown);
    EXPECT_EQ(twin.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard), info);
}

TEST_F(HeadlessCreatureTest, ProposesThreeDifferentColoursToReplace) {
    const auto sources = twin.GetAvailableSourceColors();
    for (int i = 0; i < 20; ++i) {
        const RecolorSpecifications proposal = twin.GetRandomRecolorSpecifications();
        const auto one = proposal.Specification1.Source, two = proposal.Specification2.Source,
                   three = proposal.Specification3.Source;
        EXPECT_TRUE(one != two && two != three && three != one);
        // A count of exactly 1 also shows that the colour is not listed twice.
        for (const auto source : {one, two, three}) EXPECT_EQ(std::ranges::count(sources, source), 1);
    }
}

// The simulated position drifts, but the middle of the creature never leaves the screen.
TEST_F(HeadlessCreatureTest, DriftsOverTheScreen) {
    const platform::Rect first = twin.GetScreenPosition().Position;
    // The loop only asks for the position and plays no time. For a creature 50 wide and high, a
    // corner from -25 up to 775 keeps its middle between 0 and 800.
    for (int i = 0; i < 900; ++i) {
        const platform::Rect now = twin.GetScreenPosition().Position;
        EXPECT_TRUE(now.x >= -25 && now.x < 775 && now.y >= -25 && now.y < 575);
    }
    EXPECT_NE(twin.GetScreenPosition().Position, first);
}

} // namespace
} // namespace kt7
