/*
 * Drives the main menu, the settings page and the help windows by tapping named buttons, then
 * checks which window is on top and what the career or its settings look like afterwards. The
 * fixture holds one windowed career; a test may first raise its level and return to the menu,
 * since some tiles are closed to a new player. Where a test needs more than the topmost window, it
 * finds the view by type on the canvas and reads its widgets. After a way back, a fraction of a
 * second is played before the next check or step.
 */
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/menu/ModalWindowHelpSimpleUI.h"
#include "ui/windows/menu/ModalWindowSettingsUI.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;

class MainMenu : public testing::Test {
protected:
    // A new career starts at level 1, so level - 1 levels are paid out: Play(7) pays 6. The payout
    // adds to the present level, so the argument is the level reached only if the game is still at
    // level 1. The windows above the menu are closed last, so that the next tap meets the menu's
    // own buttons.
    void Play(int level) {
        static_cast<void>(career.stage.Game().Payout({Currencies::LevelInternalOnly, level - 1}, true, true));
        career.Windows().CloseAllAboveOrAll(Types::MainMenu);
        career.Frame();
    }
    // Searches the canvas by type, so the window has to be open before the call; the settings
    // tests dereference the result at once.
    template <class TView>
    TView* View() {
        return career.Canvas().GetInChildren<TView>();
    }

    tests::WindowedCareer career;
};

TEST_F(MainMenu, EachTileOpensItsWindowAndTheWayBackEndsInTheMenu) {
    // The lab tile can't be tapped at level 1, as the next test shows, so the career is raised
    // before the tiles are tried.
    Play(40);
    const std::pair<const char*, Types> tiles[] = {{"ButtonAquariums", Types::DetailedAquariumList},
                                                   {"ButtonNursery", Types::DetailedAquariumList},
                                                   {"ButtonHabitats", Types::DetailedHabitatList},
                                                   {"ButtonMissions", Types::Missions},
                                                   {"ButtonAchievements", Types::MissionsAchievements},
                                                   {"ButtonSkills", Types::DetailedSkillList},
                                                   {"ButtonLab", Types::Lab},
                                                   {"ButtonStorage", Types::ItemsInStorage},
                                                   {"ButtonNeighbors", Types::Social},
                                                   {"ButtonSettings", Types::Settings}};
    // Each round has to end in the menu, because the next tap looks for a tile there. The trace
    // names the tile in a failure, which the window types alone couldn't do: two tiles lead to the
    // same list.
    for (const auto& [tile, window] : tiles) {
        SCOPED_TRACE(tile);
        career.Tap(tile);
        EXPECT_TRUE(career.Windows().IsTopmost(window));
        career.PressBack();
        career.Play(0.2);
        EXPECT_TRUE(career.Windows().IsTopmost(Types::MainMenu));
    }
}

TEST_F(MainMenu, WhatANewPlayerCantUseIsClosed) {
    // Tap throws when a button can't be used, so the exception is the check. The aquarium tile
    // that works afterwards shows that the menu itself does take taps.
    EXPECT_THROW(career.Tap("ButtonLab"), std::exception);
    EXPECT_THROW(career.Tap("ButtonClose"), std::exception); // there is no tank to go back to
    career.Tap("ButtonAquariums");
    EXPECT_TRUE(career.Windows().IsTopmost(Types::DetailedAquariumList));
}

TEST_F(MainMenu, OptionsOutliveACrashInTheFirstMinutes) {
    // The settings are fetched anew at each call, because a reference taken before the restart
    // could name an object of the ended run.
    const auto settings = [&]() -> GameGlobalSettings& {
        return career.stage.UIContext().GlobalSettingsManager()->GlobalSettings();
    };
    const bool before = settings().KeepScreenOn();
    career.Tap("ButtonSettings");
    auto& page = *View<ModalWindowSettingsUI>();
    // The opposite of the present value is set, so the test holds for either default: if the
    // option was off, it must be on now and still on after the restart. Nothing here asks for a
    // save.
    page.First->Switches[1]->Switch->Owner().GetInChildren<platform::Toggle>()->SetIsOn(!before);
    EXPECT_EQ(settings().KeepScreenOn(), !before);
    career.PressBack();
    career.Play(0.2);
    career.Restart(true);
    EXPECT_EQ(settings().KeepScreenOn(), !before);
}

TEST_F(MainMenu, SettingsOpenOnTheTabOfLastTime) {
    career.UI().ShowSettings(ModalWindowSettingsUITabs::Gfx);
    career.UI().ShowSettings(ModalWindowSettingsUITabs::Backup); // never twice
    // Two windows are the menu and one settings page; a second page would make it three.
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 2);
    EXPECT_FALSE(View<ModalWindowSettingsUI>()->First->Lines[0]->Owner().ActiveInHierarchy() &&
                 View<ModalWindowSettingsUI>()->First->Choices[0]->Owner().ActiveInHierarchy());
    career.PressBack();
    career.Play(0.2);
    career.UI().ShowSettings({});
    career.Frame();
    EXPECT_TRUE(View<ModalWindowSettingsUI>()->First->Lines[0]->Owner().ActiveInHierarchy());
}

TEST_F(MainMenu, AReplacedGameCanBeTakenBack) {
    Play(7);
    tests::OwnTank(career.stage.Game());
    tests::OwnTank(career.stage.Game());
    // Level 7, two tanks and this amount are the marks by which the old game is recognised after
    // the restore.
    const BigInt coins = career.stage.Game().Funds().Coins().Get();
    career.Tap("ButtonSettings");
    career.Tap("general.newgame");
    career.Tap("general.yes");
    career.Tap("general.no"); // doesn't keep the old one
    career.Play(0.5);
    EXPECT_EQ(career.stage.Game().Level(), 1);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 0);

    // Raises the new game from level 1 to 4, so that level 7 at the end can come neither from a
    // fresh game nor from this one.
    Play(4); // a few steps
    career.Tap("ButtonSettings");
    career.Tap("general.settings.backup");
    career.Tap("general.restorebackup");
    career.Tap("general.yes");
    career.Tap("ButtonPlay");
    career.Tap("general.yes");
    career.Tap("general.no");
    career.Play(0.5);
    EXPECT_EQ(career.stage.Game().Level(), 7);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 2);
    EXPECT_EQ(career.stage.Game().Funds().Coins().Get(), coins);
}

TEST_F(MainMenu, EveryQuestionMarkExplainsSomething) {
    int pages = 0;
    for (const Types window : platform::EnumValues<Types>())
        for (int32_t subtype = 0; subtype < 4; ++subtype) {
            if (!career.UI().CanShowHelp(window, subtype)) continue;
            career.UI().ShowHelp(window, subtype);
            career.Frame();
            // An assertion that ends the test, because the view fetched next is dereferenced and
            // exists only if the help window opened.
            ASSERT_TRUE(career.Windows().IsTopmost(Types::SimpleHelp)) << platform::EnumName(window) << subtype;
            const auto* const page = View<ModalWindowHelpSimpleUI>();
            EXPECT_TRUE(page->Rows[0]->ActiveInHierarchy()) << platform::EnumName(window) << subtype;
            career.PressBack();
            career.Play(0.1);
            ++pages;
        }
    // Guards against a loop that checks nothing: if no window offered help, each round would be
    // skipped and the test would pass without this bound.
    EXPECT_GT(pages, 40);
}

} // namespace
