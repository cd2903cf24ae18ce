/*
 * Sends a simulated player through the first minutes of the game and checks that the tutorial
 * leads him to the second level. The tests alternate between letting game time pass with Play and
 * letting the guided player act, then compare the step shown with the state of the game. Some
 * restart, turn the screen, empty the purse or tap at random on the way, and expect the tutorial
 * to lead on. GoogleTest builds the fixture anew for each test and each way of playing, so no
 * progress carries over.
 */
#include "GuidedPlayer.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameHost.h"
#include "game/core/GameSaver.h"
#include "game/modes/GameReal.h"
#include "platform/host/Host.h"
#include "platform/input/Input.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <string>
#include <vector>

namespace kt7 {
namespace {

using enum TutorialTypes;

struct Way {
    const char* Name;
    platform::Vector2Int Screen;
    double Pause; // seconds between two taps
    bool UsesMouse = false;
};
// GoogleTest prints the parameter of a failed test with this operator; without it the message
// would show raw bytes.
std::ostream& operator<<(std::ostream& out, const Way& way) { return out << way.Name; }

class Road : public testing::TestWithParam<Way> {
protected:
    ITutorialManager& Tutorial() { return player.Tutorial(); }
    // Goes to the player's tank, or to the menu if he has none.
    void GoHome() {
        GameReal& game = career.stage.Game();
        career.Windows().CloseAllModalWindows();
        if (game.Aquariums().Count() > 0)
            game.Aquariums().TheItems()[0]->WorkOnContainer();
        else
            career.UI().ShowMainMenuByClosingOtherWindows();
    }

    // Returns how many controls have golden edges.
    ptrdiff_t Calling() {
        // A control counts if it has a highlight effect that is running and if it is active
        // together with all its parents. The null check must come first, as a control may have no
        // effect object.
        const auto calls = [](const auto* control) {
            return control->HighlightEffect && control->HighlightEffect->CurrentEffect() &&
                   control->Owner().ActiveInHierarchy();
        };
        const platform::SceneObject& all = career.Canvases().Owner();
        return std::ranges::count_if(all.GetAllInChildren<ButtonReplacementV2UI>(), calls) +
               std::ranges::count_if(all.GetAllInChildren<ToggleReplacementV2UI>(), calls);
    }

    // The player is built from the career, so the career must be declared first. Members are
    // destroyed in reverse order, so the player also goes before the career he uses.
    tests::WindowedCareer career{{.Screen = GetParam().Screen, .Tutorial = true}};
    GuidedPlayer player{career, GetParam().UsesMouse};
};

TEST_P(Road, LeadsToTheSecondLevel) {
    GameReal& game = career.stage.Game();
    std::string road;
    TutorialTypes last = None;
    double seconds = 0;
    int unguided = 0;
    // The limit is 300 seconds of game time, not of real time, so that a tutorial that is stuck
    // ends the loop instead of the test run.
    for (; seconds < 300 && !Tutorial().IsFinished(LevelUp); seconds += GetParam().Pause) {
        career.Play(GetParam().Pause, 30);
        const TutorialTypes now = Tutorial().TutorialTypeShown();
        // A step is noted when it differs from the last one shown. A gap with nothing shown leaves
        // "last" as it is, so a step that returns after a gap isn't noted twice.
        if (now != last && now != None) road += platform::EnumName(now) + " ";
        if (now != None) last = now;
        unguided = now == None ? unguided + 1 : 0;
        // Counts looks in a row without a step. With a pause of 3 seconds one such look gives 3
        // and passes, while two give 6 and fail; with 0.5 seconds the tenth fails.
        EXPECT_LT(unguided * GetParam().Pause, 5) << "nothing leads on after " << platform::EnumName(last);
        // Stops at the first failure, as at a pause of 0.1 seconds the loop could repeat the same
        // message up to 3000 times.
        if (testing::Test::HasFailure()) break;
        // Ties saving to the level in both directions: nothing is written at level 1, and
        // something must have been written as soon as level 2 is reached.
        EXPECT_EQ(game.Saver().LastStateWritten() > 0, game.Level() > 1);
        EXPECT_LE(Calling(), 1) << platform::EnumName(now);
        player.Follow();
    }
    // The order is part of the check. Each name is followed by a space, including the last one,
    // because the loop appends them that way.
    EXPECT_EQ(road, "EnterAquariumList AddFirstAquarium BuyFirstAquarium ZoomAquariumInAllDirections WellDoneZooming "
                    "EnterEditFishMode OpenFishShop Buy10Fish LeaveFishShop Bought10Fish EnterFeedMode FeedMode "
                    "EnterEditFishMode2 EnterTimeWarp TimeWarp SoldAllFish_NowBeforeSellAllFish "
                    "SellAllFish BasicsDone LevelUp ");
    EXPECT_EQ(game.Level(), 2);
    EXPECT_LT(seconds, 180) << "until then nothing is saved";
    EXPECT_EQ(game.Aquariums().Count(), 1);
    EXPECT_EQ(game.Aquariums().TheItems()[0]->Creatures().Count(), 0);

    career.UI().ShowMainMenuByClosingOtherWindows();
    career.Play(1, 30);
    EXPECT_EQ(player.Shown(), MissionsAvailable);
    EXPECT_EQ(Calling(), 1) << "the empty tank calls later";
}

TEST_P(Road, CanBeLeftAnywhere) {
    for (const TutorialTypes step : {AddFirstAquarium, ZoomAquariumInAllDirections, Buy10Fish, Bought10Fish, FeedMode,
                                     TimeWarp, SellAllFish, BasicsDone}) {
        // Each round has to walk the whole road again from the first step, since the restart
        // before it left nothing behind.
        player.FollowTo(step);
        career.Restart(true);
        EXPECT_EQ(career.stage.Game().Aquariums().Count(), 0) << "a game counts from its second level on";
    }
    player.FollowTo(LevelUp);
    career.Restart(true);
    EXPECT_EQ(career.stage.Game().Level(), 2);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 1);
    player.FollowTo(MissionsAvailable);
}

// Turning the device or using another program for a minute must not end a step. If the player has no coins for the
// step, a few taps must lead on.
TEST_P(Road, HoldsNobodyWhoCannotGoOn) {
    GameReal& game = career.stage.Game();
    for (const TutorialTypes step : {AddFirstAquarium, BuyFirstAquarium, Buy10Fish, EnterTimeWarp}) {
        player.FollowTo(step);
        // Swaps width and height, so {960, 540} becomes {540, 960}. The loop then turns the screen
        // back, and the step must survive both turns.
        const platform::Vector2Int upright(GetParam().Screen.y, GetParam().Screen.x);
        for (const platform::Vector2Int size : {upright, GetParam().Screen}) {
            platform::ScreenInfo screen = platform::Input::Now().Screen();
            screen.Size = size;
            screen.SafeArea = {0, 0, static_cast<float>(size.x), static_cast<float>(size.y)};
            platform::Host::Now().SetScreen(screen);
            career.Play(1, 30);
            EXPECT_EQ(player.Shown(), step);
        }
        career.stage.Away(60);
        career.Play(1, 30);
        EXPECT_EQ(player.Shown(), step) << "after a minute behind other programs";
        int paid = 0;
        // Empties the purse without asking for its content. Each power of two is tried once, so
        // 300 coins go as 256, 32, 8 and 4, and up to 8191 can be taken in all.
        for (int coins = 4096; coins > 0; coins /= 2)
            if (game.Pay({Currencies::Coin, coins}, "", false)) paid += coins;
        for (int taps = 0; taps < 12 && player.Shown() == step; ++taps) {
            player.Follow();
            career.Play(0.5, 30);
        }
        EXPECT_NE(player.Shown(), step) << "holds who has no coins";
        // Gives back what was taken, as the player needs it to reach the next step in the list.
        static_cast<void>(game.Payout({Currencies::Coin, paid}, true, true));
        GoHome();
        career.Play(1, 30);
    }
}

TEST_P(Road, EndsWithWhatItNeeds) {
    player.FollowTo(EnterTimeWarp);
    // The counter is handed out as read-only, hence the cast. Since it casts to a reference, a
    // wrong type throws std::bad_cast and fails the test instead of yielding null.
    dynamic_cast<WritableObservableObject<int32_t>&>(career.stage.Game().FreeTimeWarpsLeft()).Set(0);
    career.Play(1, 30);
    EXPECT_NE(player.Shown(), EnterTimeWarp) << "there is no free time warp";
    career.stage.Host().RequestStartNewGame();
    career.Play(3, 30);
    player.FollowTo(AddFirstAquarium); // of the new game
}

// The player taps anywhere, presses keys and opens other windows. If he then does what he is shown, or looks into his
// tank again, the tutorial must reach its end.
TEST_P(Road, IsFoundAgain) {
    // The seed is the width of the screen, so a run can be repeated exactly: std::mt19937 yields
    // the same numbers on all platforms, and the remainder below adds nothing that depends on the
    // library.
    std::mt19937 chance(static_cast<uint32_t>(GetParam().Screen.x));
    const auto any = [&chance](int below) { return static_cast<int>(chance() % static_cast<uint32_t>(below)); };
    int unguided = 0;
    for (int actions = 0; actions < 1500 && !Tutorial().IsFinished(LevelUp); ++actions) {
        // During the first 150 actions about half are wild, and about a sixth of those press the
        // back key. Afterwards the player just follows, so he has up to 1350 actions to find the
        // way.
        const bool isWild = actions < 150 && any(2) == 0;
        if (isWild && any(6) == 0)
            career.PressBack();
        else if (isWild)
            career.screen.Tap(platform::Vector2(static_cast<float>(any(GetParam().Screen.x)),
                                                static_cast<float>(any(GetParam().Screen.y))));
        else
            player.Follow();
        career.Play(0.5, 30);
        unguided = player.Shown() == None ? unguided + 1 : 0;
        // Eight looks in a row at 0.5 seconds each, so after 4 seconds without guidance the player
        // goes home by himself.
        if (unguided < 8) continue;
        unguided = 0;
        GoHome();
    }
    EXPECT_TRUE(Tutorial().IsFinished(LevelUp)) << platform::EnumName(player.Shown());
}

// Runs each test above once for each of the four ways. They are numbered in the names of the
// tests, so Name may contain spaces.
INSTANTIATE_TEST_SUITE_P(Ways, Road,
                         testing::Values(Way{"slowly", {960, 540}, 3}, Way{"quickly", {1200, 540}, 0.1},
                                         Way{"on a tablet", {960, 720}, 0.5}, Way{"by mouse", {1280, 720}, 0.5, true}));

} // namespace
} // namespace kt7
