#include "contracts/screen/IToastManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/persistence/SaveResults.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "support/core/StandInEngine.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"
#include "ui/widgets/messages/ToastManager.h"
#include "ui/widgets/style/LayoutParts.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/menu/ModalWindowHelpSimpleUI.h"
#include "ui/windows/menu/ModalWindowMainMenuUI.h"
#include "ui/windows/menu/ModalWindowSettingsUI.h"
#include "ui/windows/menu/SettingsPages.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;

class MainMenu : public testing::Test {
protected:
    void Play(int level) {
        static_cast<void>(career.stage.Game().Payout({Currencies::LevelInternalOnly, level - 1}, true, true));
        career.Windows().CloseAllAboveOrAll(Types::MainMenu);
        career.Frame();
    }
    template <class TView>
    TView* View() {
        return career.Canvas().GetInChildren<TView>();
    }

    tests::WindowedCareer career;
};

TEST_F(MainMenu, EachTileOpensItsWindowAndTheWayBackEndsInTheMenu) {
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
    for (const auto& [tile, window] : tiles) {
        SCOPED_TRACE(tile);
        career.Tap(tile);
        EXPECT_TRUE(career.Windows().IsTopmost(window));
        career.PressBack();
        career.Play(0.2);
        EXPECT_TRUE(career.Windows().IsTopmost(Types::MainMenu));
    }
}

TEST_F(MainMenu, NoticesLeaveFreeWhatIsReadJustThen) {
    const auto areaOf = [](const platform::SceneObject& node) {
        const auto& rect = dynamic_cast<const platform::RectTransform&>(node.Transform());
        const platform::Vector2 low = rect.PointToWorld(platform::Vector3(rect.LocalRect().Min())).XY();
        return platform::Rect(low, rect.PointToWorld(platform::Vector3(rect.LocalRect().Max())).XY() - low);
    };
    const auto leavesFree = [&](std::initializer_list<const char*> names) {
        career.stage.UIContext().ToastManager()->ShowToast(AsDirectString("A notice of the usual length."));
        career.Play(0.4);
        const auto* const toast = career.screen.Root().Owner().GetInChildren<ToastUI>();
        ASSERT_TRUE(toast);
        const platform::Rect area = areaOf(toast->Transform().Children()[0]->Owner());
        for (const char* const name : names) {
            const platform::SceneObject* found = nullptr;
            for (const platform::SceneObject* node : career.Canvas().Tree())
                if (node->Name() == name) found = node; // the last one is in the topmost window
            ASSERT_TRUE(found) << name;
            EXPECT_FALSE(area.Overlaps(areaOf(*found))) << name;
        }
        career.Play(2);
    };
    Play(40);
    leavesFree({"ButtonSettings", "ButtonStorage", "ButtonAquariums"});
    career.Tap("ButtonStorage");
    leavesFree({"TextHeader", "ButtonClose", "List"});
    career.PressBack();
    career.PressBack();
    career.Frame();
    leavesFree({"TitleText", "Button1", "Button2"});
}

TEST_F(MainMenu, AsksBeforeItQuits) {
    career.PressBack();
    career.Frame();
    EXPECT_EQ(career.TopMessage(), "game.quit.confirmation");
    career.Tap("general.no");
    career.Play(0.2);
    EXPECT_TRUE(career.Windows().IsTopmost(Types::MainMenu));
    EXPECT_FALSE(career.stage.Engine().quit);

    // If the game can't be saved, the usual question would promise too much. Quitting then asks the right one.
    std::filesystem::remove(career.stage.Folder() + "/kt7mobile");
    std::filesystem::create_directories(career.stage.Folder() + "/kt7mobile/occupied");
    EXPECT_FALSE(career.stage.Game().SaveLocally().Success());
    career.Frame();
    career.PressBack(); // closes the message about that
    career.Play(0.2);
    career.PressBack();
    career.Frame();
    EXPECT_TRUE(career.Windows().IsTopmost(Types::MainMenu));
    EXPECT_TRUE(career.stage.Engine().quit);
}

TEST_F(MainMenu, WhatANewPlayerCantUseIsClosed) {
    EXPECT_THROW(career.Tap("ButtonLab"), std::exception);
    EXPECT_THROW(career.Tap("ButtonClose"), std::exception); // there is no tank to go back to
    career.Tap("ButtonAquariums");
    EXPECT_TRUE(career.Windows().IsTopmost(Types::DetailedAquariumList));
}

// The menu must follow the player's level, and what happens to his animals.
TEST_F(MainMenu, FollowsTheGame) {
    auto& menu = *View<ModalWindowMainMenuUI>();
    GameReal& game = career.stage.Game();
    EXPECT_TRUE(menu.LabOpensAt->Active() && menu.HabitatsOpenAt->Active());
    while (menu.HabitatsOpenAt->Active() || menu.LabOpensAt->Active()) {
        ASSERT_LT(game.Level(), 50);
        static_cast<void>(game.Payout({Currencies::LevelInternalOnly, 1}, true, true));
        career.Windows().CloseAllAboveOrAll(Types::MainMenu);
        career.Frame();
    }
    career.Tap("ButtonHabitats");
    EXPECT_TRUE(career.Windows().IsTopmost(Types::DetailedHabitatList));
    career.PressBack();

    const auto badge = [](const ModalWindowMainMenuUI::Badge& each) { return each->Owner().Active(); };
    EXPECT_FALSE(badge(menu.TextFeedingOtWaterChangeInAquariums));
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
    Aquarium& tank = tests::OwnTank(game, data);
    career.stage.Away(86'400 * 3.0);
    career.Play(2.5);
    EXPECT_TRUE(badge(menu.TextFeedingOtWaterChangeInAquariums));
    tank.WorkOnContainer();
    career.Windows().CloseAllAboveOrAll(Types::MainMenu);
    career.Frame();
    career.Tap("ButtonSettings");
    career.PressBack();
    career.Play(0.2);
    career.Tap("ButtonClose"); // there is a tank to go back to
    career.Play(0.2);
    EXPECT_FALSE(career.Windows().IsOpen(Types::MainMenu));
}

// Each switch must change its own option and no other, and the choice must survive a crash.
TEST_F(MainMenu, EverySwitchOfTheSettingsHasItsOwnOption) {
    const auto states = [&] {
        std::map<std::string, bool> all;
        for (const ModalWindowSettingsUITabs tab : SettingsPages::Tabs) {
            const SettingsPage page =
                SettingsPages::PageOf(tab, Hold<GameBase>(&career.stage.Game()), career.stage.UIContext());
            for (const auto* const panel : {&page.First, &page.Second})
                for (const auto& option : panel->Switches)
                    all[platform::EnumName(tab) + std::to_string(panel == &page.First) +
                        std::to_string(&option - panel->Switches.data())] = option.Model->Get();
        }
        return all;
    };
    int changed = 0;
    for (const ModalWindowSettingsUITabs tab : SettingsPages::Tabs) {
        career.UI().ShowSettings(tab);
        career.Frame();
        auto& window = *View<ModalWindowSettingsUI>();
        for (SettingsPanelUI* const panel : {window.First.Get(), window.Second.Get()})
            for (const auto& row : panel->Switches) {
                auto* const control =
                    row->Owner().Active() ? row->Switch->Owner().GetInChildren<platform::Toggle>() : nullptr;
                if (!control || !control->Interactable()) continue;
                const auto before = states();
                control->SetIsOn(!control->IsOn());
                const auto after = states();
                EXPECT_EQ(std::ranges::count_if(after,
                                                [&](const auto& each) { return before.at(each.first) != each.second; }),
                          1)
                    << platform::EnumName(tab) << changed;
                ++changed;
            }
    }
    EXPECT_GT(changed, 25);
    const auto chosen = states();
    career.PressBack();
    career.Play(0.2);
    static_cast<void>(career.stage.Game().SaveLocally());
    career.Restart(true);
    EXPECT_EQ(states(), chosen);
}

TEST_F(MainMenu, OptionsOutliveACrashInTheFirstMinutes) {
    const auto settings = [&]() -> GameGlobalSettings& {
        return career.stage.UIContext().GlobalSettingsManager()->GlobalSettings();
    };
    const bool before = settings().KeepScreenOn();
    career.Tap("ButtonSettings");
    auto& page = *View<ModalWindowSettingsUI>();
    page.First->Switches[1]->Switch->Owner().GetInChildren<platform::Toggle>()->SetIsOn(!before);
    EXPECT_EQ(settings().KeepScreenOn(), !before);
    career.PressBack();
    career.Play(0.2);
    career.Restart(true);
    EXPECT_EQ(settings().KeepScreenOn(), !before);
}

// The saved game contains the player's choice not to be asked again, and a copy of the language. Changes of both must
// survive a crash.
TEST_F(MainMenu, WhatTheGameHoldsOfTheSettingsOutlivesACrash) {
    Play(7);
    ASSERT_EQ(career.stage.Game().SaveLocally().Value(), SaveResults::Okay);
    const auto settings = [&]() -> GameGlobalSettings& {
        return career.stage.UIContext().GlobalSettingsManager()->GlobalSettings();
    };
    const auto question = [&] {
        return career.stage.Game().SettingsBase().GetNewToggleEncapsulationCallback(
            ConfirmationTypes{}, career.stage.UIContext().ObservableObjectContext());
    };
    ASSERT_NE(settings().Language(), SupportedLanguages::German);
    ASSERT_TRUE(question()->Get());
    career.Tap("ButtonSettings");
    settings().SetLanguage(SupportedLanguages::German);
    question()->SetAndReturnIfSet(false);
    career.PressBack();
    career.Play(0.2);
    career.Restart(true);
    EXPECT_EQ(settings().Language(), SupportedLanguages::German);
    EXPECT_FALSE(question()->Get());
}

TEST_F(MainMenu, SettingsOpenOnTheTabOfLastTime) {
    career.UI().ShowSettings(ModalWindowSettingsUITabs::Gfx);
    career.UI().ShowSettings(ModalWindowSettingsUITabs::Backup); // must not open a second window
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 2);
    career.Frame();
    career.Tap("general.settings.backup"); // a second tap keeps the tab selected
    EXPECT_TRUE(
        View<ModalWindowSettingsUI>()->Tabs->Row->Toggles[3]->Owner().GetInChildren<platform::Toggle>()->IsOn());
    EXPECT_FALSE(View<ModalWindowSettingsUI>()->First->Lines[0]->Owner().ActiveInHierarchy() &&
                 View<ModalWindowSettingsUI>()->First->Choices[0]->Owner().ActiveInHierarchy());
    career.PressBack();
    career.Play(0.2);
    career.UI().ShowSettings({});
    career.Frame();
    EXPECT_TRUE(View<ModalWindowSettingsUI>()->First->Lines[0]->Owner().ActiveInHierarchy());

    // A player who was sent to one tab and turns to another must stay there, even when he changes the language.
    career.UI().ShowSettings(ModalWindowSettingsUITabs::Backup);
    career.Tap("general.settings.general");
    career.stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(SupportedLanguages::German);
    career.Play(0.2);
    EXPECT_TRUE(View<ModalWindowSettingsUI>()->First->Choices[0]->Owner().ActiveInHierarchy());
}

TEST_F(MainMenu, CountsFramesOnlyForWhoWantsToKnow) {
    const auto* const counter = career.Canvases().Owner().GetInChildren<FrameRateCounter>();
    ASSERT_TRUE(counter);
    career.Play(1, 30);
    EXPECT_FALSE(counter->UI->ActiveInHierarchy());
    GameGlobalSettings& options = career.stage.UIContext().GlobalSettingsManager()->GlobalSettings();
    options.Switch(GameGlobalSettingsSwitches::ShowFPS).Set(true);
    for (const int rate : {30, 4}) {
        career.Play(2, rate);
        EXPECT_TRUE(counter->UI->ActiveInHierarchy());
        EXPECT_EQ(counter->TextReplacement->Instance()->String(), fmt::format("FPS: {}.0", rate));
    }
}

TEST_F(MainMenu, AReplacedGameCanBeTakenBack) {
    Play(7);
    tests::OwnTank(career.stage.Game());
    tests::OwnTank(career.stage.Game());
    const BigInt coins = career.stage.Game().Funds().Coins().Get();
    career.Tap("ButtonSettings");
    career.Tap("general.newgame");
    career.Tap("general.yes");
    career.Tap("general.no"); // doesn't want a copy of the old game
    career.Play(0.5);
    EXPECT_EQ(career.stage.Game().Level(), 1);
    EXPECT_EQ(career.stage.Game().Aquariums().Count(), 0);

    Play(4); // plays the new game up to level 4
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
            ASSERT_TRUE(career.Windows().IsTopmost(Types::SimpleHelp)) << platform::EnumName(window) << subtype;
            const auto* const page = View<ModalWindowHelpSimpleUI>();
            EXPECT_TRUE(page->Rows[0]->ActiveInHierarchy()) << platform::EnumName(window) << subtype;
            career.PressBack();
            career.Play(0.1);
            ++pages;
        }
    EXPECT_GT(pages, 40);
}

} // namespace
