/*
 * Checks when the tutorial manager shows a step, ends it, returns to an earlier one or shows
 * nothing. The fixture starts a career with the tutorial on, closes the greeting and replaces the
 * analytics by a recorder, so that the tests can compare what was reported. They tap, open windows
 * or call the manager directly, then let time pass with Play before they ask what is shown. Steps
 * are ended either by playing or by FinishTutorial, which is the quick way to a later stage.
 */
#include "ui/tutorial/TutorialManager.h"
#include "GuidedPlayer.h"

#include "contracts/creatures/Food.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameSaver.h"
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Control.h"
#include "support/game/OwnedTank.h"
#include "support/game/ServiceStandIns.h"
#include "support/ui/WidgetStage.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/tutorial/TutorialUIProvider.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

namespace kt7 {
namespace {

using enum TutorialTypes;
using Marks = TutorialHighlightTypes;

// Writes into lists that belong to the fixture, because the object itself is created by the game's
// start-up and the test has no pointer to it. The beginning and the starts share one list, so
// their order can be checked; the ends have their own.
struct HearingAnalytics final : tests::AnalyticsManagerStandIn {
    HearingAnalytics(std::vector<std::string>& heard, std::vector<std::string>& ended) : Heard(heard), Ended(ended) {}
    void LogTutorialBegin() override { Heard.push_back("begin"); }
    void LogLevelStart(const std::string& levelName) override { Heard.push_back(levelName); }
    void LogLevelEnd(const std::string& levelName) override { Ended.push_back(levelName); }

    std::vector<std::string>&Heard, &Ended;
};

class Tutorial : public testing::Test {
protected:
    Tutorial() {
        // Time must pass before the greeting can be tapped, and again after the tap before the
        // tests begin.
        career.Play(1);
        career.Tap("ButtonClose"); // closes the greeting
        career.Play(0.5);
    }

    ITutorialManager& Now() { return *career.stage.UIContext().TutorialManager(); }
    TutorialTypes Shown() { return Now().TutorialTypeShown(); }
    // Adds the button that a step points at, above all windows.
    platform::Button& LayTarget(TutorialTypes step, const std::function<void()>& onClick = {}) {
        // The text goes through fmt, where doubled braces stand for single ones. The one plain
        // pair is replaced by the name of the step, which ties the button to that step.
        platform::SceneObject& node = tests::LayView(
            fmt::format(R"({{"id": "Target", "size": [90, 60], "at": "center", "has": {{"Image": {{}}, "Button": {{}}}},
                            "step": "{}"}})",
                        platform::EnumName(step)),
            career.Canvas().Transform());
        auto& button = *node.Get<platform::Button>();
        if (onClick) button.Clicked.Add(onClick);
        return button;
    }
    // Walks from LevelUp back along After and finishes each step on the way, the last one first.
    // The walk ends where no earlier step is found.
    void EndFirstMinutes() {
        for (const TutorialStep* step = FindTutorialStep(LevelUp); step; step = FindTutorialStep(step->After))
            Now().FinishTutorial(step->Type);
    }

    // Must stand before the career, whose analytics write into these lists: they are then built
    // before it and destroyed after it.
    std::vector<std::string> reported, ended;
    tests::WindowedCareer career{{.Configure =
                                      [this](StartUp& startUp) {
                                          startUp.Use<IAnalyticsManager>(
                                              [this] { return std::make_shared<HearingAnalytics>(reported, ended); });
                                      },
                                  .Tutorial = true}};
};

TEST_F(Tutorial, LeadsFromDoorToDoor) {
    EXPECT_EQ(Shown(), EnterAquariumList);
    EXPECT_FALSE(Now().ShouldSaveGame() || Now().ShouldUseSpecialAquarium());
    EXPECT_FALSE(Now().IsExplained(None) || Now().IsExplained(AddFirstAquarium));
    EXPECT_TRUE(Now().IsExplained(EnterAquariumList));
    career.PressBack();
    // Tapping throws if the button can't be reached, so the exception is the proof that the
    // tutorial blocks it.
    EXPECT_THROW(career.Tap("ButtonSettings"), std::runtime_error) << "all else is out of reach";
    EXPECT_TRUE(career.Windows().IsTopmost(ModalWindowTypes::MainMenu));

    career.Tap("ButtonAquariums");
    career.Play(1);
    EXPECT_TRUE(Now().IsFinished(EnterAquariumList));
    EXPECT_TRUE(career.Windows().IsTopmost(ModalWindowTypes::DetailedAquariumList));
    EXPECT_EQ(Shown(), AddFirstAquarium);

    // A player who goes back must be shown the way again.
    career.Windows().CloseAllAboveOrAll(ModalWindowTypes::MainMenu);
    career.Play(2);
    EXPECT_EQ(Shown(), EnterAquariumList);
    // EnterAquariumList was shown twice but is reported once, so showing a step again doesn't
    // count as a new start.
    EXPECT_EQ(reported, (std::vector<std::string>{"begin", "Tut_EnterAquariumList", "Tut_AddFirstAquarium"}));
}

TEST_F(Tutorial, OnlyWhatBeganEnds) {
    // This step was never shown, so finishing it must not report an end. The list below therefore
    // holds just the step that the tap ended.
    Now().FinishTutorial(FeatureXBreed);
    career.Tap("ButtonAquariums");
    career.Play(1);
    EXPECT_EQ(ended, std::vector<std::string>{"Tut_EnterAquariumList"});
}

// If there is nothing left to do, as no fish is hungry any more, the tutorial must not lead to that step.
TEST_F(Tutorial, GoesOnFromWhereThePlayerIs) {
    GuidedPlayer player(career);
    player.FollowTo(EnterFeedMode);
    for (const auto& fish : career.stage.Game().AquariumWorkingOn()->Creatures().ToArray())
        while (fish->ConsideredAsHungry()) static_cast<void>(fish->Feed(Food::Create(FoodFoodTypes::Level0)));
    std::vector<TutorialTypes> seen;
    for (int frames = 0; frames < 120; ++frames) {
        // Looks after each of 120 frames, 4 seconds in all, so that a step that flashes up briefly
        // is noticed too.
        career.Play(1.0 / 30, 30);
        if (Shown() != None && (seen.empty() || seen.back() != Shown())) seen.push_back(Shown());
    }
    // Even EnterFeedMode, which was shown just before, must be gone by the first frame.
    EXPECT_EQ(seen, std::vector{EnterTimeWarp});
}

// The tutorial says "close the shop": the back key must do that as well as the close button.
TEST_F(Tutorial, TheBackKeyClosesWhatHeShallClose) {
    GuidedPlayer player(career);
    player.FollowTo(LeaveFishShop);
    career.PressBack();
    career.Play(1);
    // Counts windows that are still opening as well, so the key must not have led to another
    // window.
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
    EXPECT_EQ(Shown(), Bought10Fish);
}

TEST_F(Tutorial, NeverLocksThePlayerIn) {
    // Walks a copy, so the loop stays valid even if a target leaves the list when it is switched
    // off.
    for (const auto& target : std::vector(TutorialTargets::Now().All)) target->SetEnabled(false);
    career.Play(2);
    EXPECT_EQ(Shown(), None) << "what it would point at is missing";
    // With no step shown, None counts as explained. While a step is shown it doesn't, as
    // LeadsFromDoorToDoor checks.
    EXPECT_TRUE(Now().IsExplained(None));
    platform::Button& target = LayTarget(EnterAquariumList);
    // Each entry puts its obstacle in the way when called with true and takes it away with false.
    const std::pair<const char*, std::function<void(bool)>> obstacles[] = {
        {"hidden", [&](bool on) { target.Owner().SetActive(!on); }},
        {"switched off", [&](bool on) { target.SetInteractable(!on); }},
        {"outside the screen",
         [&](bool on) {
             // The target sits at the centre, so an offset of 4000 puts it far beyond the right
             // edge.
             target.Owner().Get<platform::RectTransform>()->SetAnchoredPosition({on ? 4000.0f : 0, 0});
         }},
        {"below a message",
         [&](bool on) {
             if (on) return career.UI().ShowInfoMessage(AsDirectString("wait"), {}, {});
             career.Windows().CloseAllAboveOrAll(ModalWindowTypes::MainMenu);
         }},
    };
    for (const auto& [name, put] : obstacles) {
        // The check after this covers two things: the step is shown at first, and in later rounds
        // it has come back within 0.2 seconds of the last obstacle's removal.
        career.Play(0.2);
        EXPECT_EQ(Shown(), EnterAquariumList) << name;
        put(true);
        career.Play(1);
        EXPECT_EQ(Shown(), None) << name;
        put(false);
    }
}

TEST_F(Tutorial, EachNewThingIsExplainedOnce) {
    EndFirstMinutes();
    career.Play(0.1);
    EXPECT_TRUE(Now().ShouldSaveGame());
    EXPECT_TRUE(Now().IsHighlightShown(Marks::FeatureGravel_IsFinishedInExtraCode));
    Now().EnableTutorial(SkillLargerTank);
    career.Play(0.1);
    EXPECT_EQ(Shown(), SkillLargerTank) << "over whatever is open";
    career.Tap("ButtonSkip");
    career.Play(1);
    EXPECT_EQ(Shown(), None);
    EXPECT_TRUE(Now().IsFinished(SkillLargerTank));

    Now().FinishTutorial(FeatureXBreed);
    EXPECT_TRUE(Now().IsHighlightShown(Marks::FeatureXBreed));
    career.UI().ShowBreedLab();
    career.Play(0.1);
    // Opening the lab clears the mark that leads to it and no other: the one for the collection
    // stays.
    EXPECT_FALSE(Now().IsHighlightShown(Marks::FeatureXBreed));
    EXPECT_TRUE(Now().IsHighlightShown(Marks::FeatureCollection_IsFinishedInExtraCode));
}

TEST_F(Tutorial, WhoHasATankIsNoBeginner) {
    EXPECT_FALSE(Now().IsFinished(EnterAquariumList));
    EXPECT_EQ(career.stage.Game().Saver().LastStateTaken(), 0);
    tests::OwnTank(career.stage.Game());
    // Loads what a save from before the tutorial contains: nothing.
    IGame& game = career.stage.Game();
    // The game is stopped before the state is replaced and played again afterwards, as it is
    // PlayGame that meets the tank with the empty state.
    Now().StopPlayingGame(game);
    // Empty data counts as success here, although TutorialState itself refuses it.
    EXPECT_TRUE(Now().Unpersist({}).Success());
    Now().PlayGame(game);
    EXPECT_TRUE(Now().IsFinished(LevelUp));
    // Someone who had a tank before gets no mark, while a player who has just finished the same
    // steps does, as EachNewThingIsExplainedOnce shows.
    EXPECT_FALSE(Now().IsHighlightShown(Marks::FeatureGravel_IsFinishedInExtraCode));
    EXPECT_FALSE(Now().IsFinished(MissionsAvailable)) << "that comes with level 2";
}

} // namespace
} // namespace kt7
