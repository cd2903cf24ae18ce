#include "GuidedPlayer.h"

#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/ITutorialManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameSaver.h"
#include "game/modes/GameReal.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

using enum TutorialTypes;

struct Way {
    const char* Name;
    platform::Vector2Int Screen;
    double Pause; // seconds between two taps
};
std::ostream& operator<<(std::ostream& out, const Way& way) { return out << way.Name; }

class Road : public testing::TestWithParam<Way> {
protected:
    ITutorialManager& Tutorial() { return player.Tutorial(); }

    tests::WindowedCareer career{{.Screen = GetParam().Screen, .Tutorial = true}};
    GuidedPlayer player{career};
};

TEST_P(Road, LeadsToTheSecondLevel) {
    GameReal& game = career.stage.Game();
    std::string road;
    TutorialTypes last = None;
    double seconds = 0;
    int unguided = 0;
    for (; seconds < 300 && !Tutorial().IsFinished(LevelUp); seconds += GetParam().Pause) {
        career.Play(GetParam().Pause, 30);
        const TutorialTypes now = Tutorial().TutorialTypeShown();
        if (now != last && now != None) road += platform::EnumName(now) + " ";
        if (now != None) last = now;
        unguided = now == None ? unguided + 1 : 0;
        EXPECT_LT(unguided * GetParam().Pause, 5) << "nothing leads on after " << platform::EnumName(last);
        if (testing::Test::HasFailure()) break;
        EXPECT_EQ(game.Saver().SavesWritten() > 0, game.Level() > 1);
        player.Follow();
    }
    EXPECT_EQ(road, "EnterAquariumList AddFirstAquarium BuyFirstAquarium ZoomAquariumInAllDirections WellDoneZooming "
                    "EnterEditFishMode OpenFishShop Buy10Fish LeaveFishShop Bought10Fish EnterFeedMode FeedMode "
                    "EnterEditFishMode2 EnterTimeWarp TimeWarp TimeWarpClose SoldAllFish_NowBeforeSellAllFish "
                    "SellAllFish BasicsDone LevelUp ");
    EXPECT_EQ(game.Level(), 2);
    EXPECT_EQ(game.Aquariums().Count(), 1);
    EXPECT_EQ(game.Aquariums().TheItems()[0]->Creatures().Count(), 0);
}

TEST_P(Road, CanBeLeftAnywhere) {
    player.FollowTo(FeedMode);
    career.Restart(true);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 0) << "a game counts from its second level on";
    player.FollowTo(LevelUp);
    career.Restart(true);
    EXPECT_EQ(career.stage.Game().Level(), 2);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 1);
    player.FollowTo(MissionsAvailable);
}

INSTANTIATE_TEST_SUITE_P(Ways, Road,
                         testing::Values(Way{"slowly", {960, 540}, 1}, Way{"quickly", {1200, 540}, 0.1},
                                         Way{"on a tablet", {960, 720}, 0.5}));

} // namespace
} // namespace kt7
