#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/ITutorialManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameSaver.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Control.h"
#include "support/ui/WindowedCareer.h"
#include "ui/startup/SetupComponent.h"
#include "ui/tutorial/TutorialSteps.h"
#include "ui/tutorial/TutorialUIProvider.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

using enum TutorialTypes;
using platform::Vector2;

struct Way {
    const char* Name;
    platform::Vector2Int Screen;
    double Pause; // seconds between two taps
};
std::ostream& operator<<(std::ostream& out, const Way& way) { return out << way.Name; }

// A new player who does only what he is shown.
class Road : public testing::TestWithParam<Way> {
protected:
    ITutorialManager& Tutorial() { return *career.stage.UIContext().TutorialManager(); }
    Vector2 Middle() const { return Vector2(GetParam().Screen) / 2; }

    void Follow(TutorialTypes type) {
        const TutorialStep* const step = FindTutorialStep(type);
        if (!step) {
            if (career.Windows().IsTopmost(ModalWindowTypes::Welcome)) career.Tap("ButtonClose");
            return;
        }
        if (step->Hand == TutorialHands::Pinch) return career.screen.Pinch(Middle(), 100, 300);
        if (step->Hand == TutorialHands::Water) return career.screen.Tap(Middle());
        if (step->Style == TutorialStyles::InfoMessage) return career.Tap("ButtonSkip");
        const Identifier wanted = Tutorial().WantedKind(type);
        for (const auto& target : TutorialTargets::Now().All) {
            if (!target || target->TutorialType != type || (!wanted.IsNone() && target->Kind() != wanted)) continue;
            auto* const control = target->Target().Owner().GetInChildren<platform::Control>({}, false);
            if (control) return career.screen.Tap(control->Owner());
        }
    }

    void FollowTo(TutorialTypes step) {
        for (int taps = 0; taps < 200 && Tutorial().TutorialTypeShown() != step; ++taps) {
            Follow(Tutorial().TutorialTypeShown());
            career.Play(0.5, 30);
        }
        ASSERT_EQ(Tutorial().TutorialTypeShown(), step);
    }

    tests::WindowedCareer career{{.Screen = GetParam().Screen, .Tutorial = true}};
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
        Follow(now);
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
    FollowTo(FeedMode);
    career.Restart(true);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 0) << "a game counts from its second level on";
    FollowTo(LevelUp);
    career.Restart(true);
    EXPECT_EQ(career.stage.Game().Level(), 2);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 1);
    FollowTo(MissionsAvailable);
}

INSTANTIATE_TEST_SUITE_P(Ways, Road,
                         testing::Values(Way{"slowly", {960, 540}, 1}, Way{"quickly", {1200, 540}, 0.1},
                                         Way{"on a tablet", {960, 720}, 0.5}));

} // namespace
} // namespace kt7
