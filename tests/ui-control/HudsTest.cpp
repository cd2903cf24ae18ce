/*
 * Plays through the HUDs of a running career and checks that they fit the mode, the place and the
 * open windows. The fixture closes the main menu, and its helpers enter a place, press buttons and
 * toggles by the name of their node, begin missions and list what can be seen. The helpers that
 * change something then let time pass, because the HUD follows the game's state in later frames.
 * Tests act through buttons or the session's data and then compare the nodes on the HUD canvas
 * with the state of the game.
 */
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxGame.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/managers/HudTypes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IHudManager.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "core/ui/IUIContext.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionBase.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/Hud.h"
#include "ui/huds/HudControl.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>
#include <random>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {
namespace {

class Huds : public testing::Test {
protected:
    // A career starts with an open main menu, which must be gone before a HUD can be tested.
    Huds() { career.Windows().CloseAllModalWindows(), Play(1); }

    // A third of the usual 60 frames per second, to save time: Play(1.5) runs 30 frames of 0.05
    // seconds.
    void Play(double seconds) { career.Play(seconds, 20); }
    platform::SceneObject& Canvas() { return career.Canvases().Hud.Canvas->Owner(); }
    void Enter(ContainerBase& place) {
        place.WorkOnContainer();
        Play(1.5); // until it is there
    }
    GameReal& Game() { return career.stage.Game(); }
    // The names of the controls that can be seen.
    std::string Seen() {
        // Puts a space after each name and keeps the order of the tree, so an expected text ends
        // with a space and depends on the order of the controls.
        std::string seen;
        for (const HudControl* const control : Canvas().GetAllInChildren<HudControl>(false))
            if (control->Owner().ActiveInHierarchy()) seen += control->Owner().Name() + " ";
        return seen;
    }
    // One that is shown now.
    platform::SceneObject& Node(std::string_view name) {
        for (platform::SceneObject* const node : Canvas().Tree(false))
            if (node->Name() == name) return *node;
        // Throwing makes a missing or misspelt name fail with that name, instead of through a null
        // pointer.
        throw std::logic_error(std::string(name) + " isn't there");
    }
    // Goes through all nodes, not just those with a HudControl as Seen does, and doesn't throw, so
    // it can also be used for what must be absent.
    bool IsShown(std::string_view name) {
        const auto shown = Canvas().Tree(false);
        return std::ranges::any_of(shown, [&](platform::SceneObject* node) { return node->Name() == name; });
    }
    void Press(std::string_view name, double seconds = 0.2) {
        auto* const button = Node(name).GetInChildren<platform::Button>({}, false);
        // EXPECT_TRUE records the failure but doesn't stop the test, hence the separate check for
        // null below.
        EXPECT_TRUE(button && button->IsUsable()) << name;
        if (button) button->Clicked();
        Play(seconds);
    }
    void Toggle(std::string_view name) {
        auto* const toggle = Node(name).GetInChildren<platform::Toggle>({}, false);
        EXPECT_TRUE(toggle && toggle->IsUsable()) << name;
        // Flips the present state, so calling this twice with the same name turns a mode on and
        // off again.
        if (toggle) toggle->SetIsOn(!toggle->IsOn());
        Play(0.2);
    }
    IGameSessionManagerIUIData& Session() { return career.stage.UIContext().SessionManager()->UIData(); }
    HudTypes Current() { return career.stage.UIContext().HudManager()->CurrentHud().Get(); }
    // Starts the first mission of this type and leaves the loop. If there is none, it returns
    // without an error and without letting time pass.
    void Begin(IMainMissionTypes type) {
        for (MainMissionBase* const mission : Game().Missions()->MainMissions())
            if (mission->Type() == type) {
                MainMissionEncapsulation::Create(mission)->PlayWithUIIntegration(career.stage.UIContext());
                return Play(1.5);
            }
    }

    tests::WindowedCareer career;
};

TEST_F(Huds, OfferWhatThereIsToDo) {
    const auto at = [this](ContainerBase& place) {
        Enter(place);
        return Seen();
    };
    Aquarium& tank = tests::OwnTank(Game());
    EXPECT_EQ(at(tank), "ToggleEditDeco ToggleEditCreatures ButtonPhoto ButtonChangeWater ToggleFeedMode ToggleMore "
                        "ButtonBack ButtonMissions ButtonShop ");
    Toggle("ToggleMore");
    EXPECT_TRUE(IsShown("ToggleKnockMode"));
    EXPECT_TRUE(IsShown("Money"));
    EXPECT_EQ(at(*Game().Habitats().TheItems()[0]), "TogglePhotoMode ToggleCatchMode ButtonBack ");
    EXPECT_FALSE(IsShown("Money"));
    // Returns whether the action button and the crosshair are shown. Catching needs both, a photo
    // just the button, and looking around neither.
    const auto aims = [this](GameUIModes mode) {
        EXPECT_TRUE(Session().UIMode().Request(mode));
        Play(0.1);
        return std::pair(IsShown("Action"), IsShown("RTCrosshair"));
    };
    EXPECT_EQ(aims(GameUIModes::HabitatCatch), std::pair(true, true));
    EXPECT_EQ(aims(GameUIModes::HabitatPhoto), std::pair(true, false));
    EXPECT_EQ(aims(GameUIModes::HabitatGeneral), std::pair(false, false));
    Begin(IMainMissionTypes::CatchTimeBased);
    EXPECT_EQ(Seen(), "ButtonBack ");
    // The task isn't a HudControl, so it is missing from the list above although it is shown.
    EXPECT_TRUE(IsShown("Task"));
}

// Whatever the player does: one HUD, that of the mode; and hidden ones hold nothing of the game.
TEST_F(Huds, OneForEachMode) {
    using enum GameUIModes;
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    // Held weakly, so that the test itself doesn't keep the tank alive and the last check can tell
    // whether something else does.
    const std::weak_ptr<Aquarium> tank = Watch(&tests::OwnTank(Game(), data));
    Enter(*tank.lock());
    for (const GameUIModes mode : {AquariumEditCreatures, AquariumEditDeco, AquariumEditGravel, AquariumEditBackground,
                                   AquariumFeed, AquariumKnock, AquariumView}) {
        ASSERT_TRUE(Session().UIMode().Request(mode)) << platform::EnumName(mode);
        Play(0.2);
        EXPECT_EQ(Current(), HudTypeExtensions::ToHudType(mode));
        int shown = 0;
        // Each active HUD adds 1, so the sum shows both a missing HUD and two on top of each
        // other.
        for (const Hud* const hud : Canvas().GetAllInChildren<Hud>(false)) shown += hud->Owner().ActiveInHierarchy();
        EXPECT_EQ(shown, 1) << platform::EnumName(mode);
    }
    // Another game drops the old tank. If a hidden HUD still owned it, the weak pointer wouldn't
    // expire.
    Game().StartAnotherNewGame();
    Play(1);
    EXPECT_TRUE(tank.expired());
}

// Modes, places, windows and levels in any order: what is shown belongs to the mode and to the place.
TEST_F(Huds, FollowWhateverHappens) {
    using enum GameUIModes;
    std::vector<ContainerBase*> places;
    for (int i = 0; i < 2; ++i) {
        AquariumCreationData data = tests::NewTankData(Game());
        data.Creatures = {tests::CreatureData(Game(), "cpd1")};
        places.push_back(&tests::OwnTank(Game(), data));
    }
    places.push_back(Game().Habitats().TheItems()[0].get());
    std::mt19937 random(7);
    // A remainder of a generator with a fixed seed, so that a failing step can be reached again by
    // its number.
    const auto any = [&random](size_t count) { return random() % count; };
    const GameUIModes modes[] = {
        AquariumEditCreatures, AquariumEditDeco,      AquariumEditGravel, AquariumEditLight,
        AquariumFeed,          AquariumEditScattered, AquariumView,       AquariumEditBackground,
        HabitatGeneral,        HabitatPhoto,          HabitatCatch};
    places[0]->WorkOnContainer();
    for (int step = 0; step < 150; ++step) {
        // Cases 0 to 3 come up once in six each, and 4 and 5 fall to the default, so about a third
        // of the steps ask for a mode.
        switch (any(6)) {
        case 0: places[any(places.size())]->WorkOnContainer(); break;
        case 1: career.UI().ShowMainMenuByClosingOtherWindows(); break;
        case 2: career.Windows().CloseAllModalWindows(); break;
        case 3:
            // The cast gives null in a habitat, and then nothing is selected. Each tank was made
            // with one creature, and no step removes it, so there is a first one.
            if (auto* const tank = dynamic_cast<Aquarium*>(Game().ContainerWorkingOn().Get().get()))
                Session().EditCreatureMode().SetSelection(tank->Creatures().TheItems()[0].get());
            break;
        // The result is ignored on purpose: the mode may not fit the place, for example
        // HabitatCatch in a tank. The checks below therefore go by the mode that is set, not by
        // the one asked for.
        default: Session().UIMode().Request(modes[any(std::size(modes))]);
        }
        Play(0.1);
        const HudTypes type = Current();
        ASSERT_EQ(type, HudTypeExtensions::ToHudType(Session().UIMode().Mode().Get())) << step;
        int shown = 0;
        for (const Hud* const hud : Canvas().GetAllInChildren<Hud>(false)) shown += hud->Owner().ActiveInHierarchy();
        ASSERT_LE(shown, 1) << step;
        // Exactly one HUD is shown, unless windows hide the entire screen; then there is none.
        ASSERT_EQ(shown == 1, !career.Windows().WindowsHideEntireScreen().Get()) << step;
    }
}

TEST_F(Huds, TheBackKeyLeadsOut) {
    using enum GameUIModes;
    using Windows = ModalWindowTypes;
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    Aquarium& tank = tests::OwnTank(Game(), data);
    // Goes to the place and mode, presses the back key and checks which window is on top; None
    // means that no window may open. It closes the windows again, so that the next case begins at
    // the HUD.
    const auto leadsTo = [this](ContainerBase& place, GameUIModes mode, Windows wanted) {
        Enter(place);
        // ASSERT_TRUE leaves just this lambda, which therefore must return nothing; the test goes
        // on with its next case.
        ASSERT_TRUE(Session().UIMode().Request(mode)) << platform::EnumName(mode);
        Play(0.2);
        career.PressBack();
        Play(0.5);
        if (wanted == Windows::None)
            EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0) << platform::EnumName(mode);
        else
            EXPECT_TRUE(career.Windows().IsTopmost(wanted)) << platform::EnumName(mode);
        career.Windows().CloseAllModalWindows();
        Play(0.5);
    };
    leadsTo(tank, AquariumView, Windows::DetailedAquariumList);
    leadsTo(tank, AquariumEditGravel, Windows::DetailedAquariumList);
    ContainerBase& sea = *Game().Habitats().TheItems()[0];
    // Here the key goes back one step, from the photo to the general mode, without a window.
    // Pressed in the general mode, it opens the list, as the last case shows.
    leadsTo(sea, HabitatPhoto, Windows::None);
    EXPECT_EQ(Session().UIMode().Mode().Get(), HabitatGeneral);
    leadsTo(sea, HabitatGeneral, Windows::DetailedHabitatList);
}

// Also in the moment after another one has taken its place.
TEST_F(Huds, ButtonsWorkOnTheTankThatIsShown) {
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    // Both tanks start with one creature, so the counts at the end tell which of them the button
    // has emptied.
    Aquarium& first = tests::OwnTank(Game(), data);
    Aquarium& second = tests::OwnTank(Game(), data);
    Enter(first);
    // Opens the tools for the first tank before the place changes, so that a button still bound to
    // that tank would delete the wrong creature.
    Toggle("ToggleEditCreatures");
    Enter(second);
    Toggle("ToggleEditCreatures");
    Press("ButtonDeleteAll", 0.5);
    // Confirms if a question is shown: 1 is the second button from the left. The comma keeps both
    // calls under the condition.
    if (career.Windows().OpeningOrOpenModalWindowCount() > 0) career.Press(1), Play(0.5);
    EXPECT_EQ(first.Creatures().Count(), 1);
    EXPECT_EQ(second.Creatures().Count(), 0);
}

TEST_F(Huds, CareForATank) {
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    Enter(tests::OwnTank(Game(), data));
    Toggle("ToggleFeedMode");
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumFeed);
    EXPECT_TRUE(IsShown("Advice"));
    // Turns feeding off again before the other tools are tried.
    Toggle("ToggleFeedMode");
    Toggle("ToggleMore");
    Toggle("ToggleDayNight");
    EXPECT_EQ(Session().LightingMode().Mode().Get(), GameLightingModes::NightMode);
    Toggle("ToggleKnockMode");
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumKnock);
    Toggle("ToggleKnockMode");
    EXPECT_EQ(Session().UIMode().Mode().Get(), GameUIModes::AquariumView);

    auto& water = *Node("ButtonChangeWater").GetInChildren<platform::Button>();
    EXPECT_FALSE(water.Interactable());
    // Passes 604800 seconds to the career stage directly, without frames of the screen. The second
    // of Play after it lets the HUD catch up.
    career.stage.Play(7 * 86400, 0.01); // water is good for eight days
    Play(1);
    EXPECT_TRUE(water.Interactable());
    Press("ButtonChangeWater");
    // The change has made the water fresh, so the button is locked again until time has passed.
    EXPECT_FALSE(water.Interactable());
}

TEST_F(Huds, PutAwayAndBack) {
    tests::OwnTank(Game()).WorkOnContainer();
    Play(0.2);
    Toggle("ToggleMore");
    Press("ButtonHide", 0.5);
    EXPECT_EQ(Seen(), "ButtonUnhide ");
    // Left alone for 6 seconds, even the button that brings the controls back disappears, and
    // nothing covers the view.
    Play(6);
    EXPECT_EQ(Seen(), "");
    career.PressBack(); // only brings them back
    Play(0.5);
    EXPECT_TRUE(IsShown("ToggleFeedMode"));
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
    // With the controls back in place, the same key does its usual work and opens a window.
    career.PressBack();
    Play(0.5);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1);
}

// The chosen one has its tools, and what flies to the purse is what it brought.
TEST_F(Huds, AChosenFishIsSold) {
    AquariumCreationData data = tests::NewTankData(Game());
    // Two creatures, so that one must remain: selling the chosen one differs from emptying the
    // tank.
    data.Creatures.assign(2, tests::CreatureData(Game(), "cpd1"));
    Aquarium& tank = tests::OwnTank(Game(), data);
    tank.WorkOnContainer();
    Play(0.2);
    Toggle("ToggleEditCreatures");
    EXPECT_EQ(Current(), HudTypes::AquariumEditCreatures);
    EXPECT_TRUE(IsShown("ButtonAdd"));
    EXPECT_FALSE(IsShown("ButtonSelectionDelete"));
    // Chosen through the session's data, since the default graphics side is headless and has no
    // fish to tap.
    Session().EditCreatureMode().SetSelection(tank.Creatures().TheItems()[0].get());
    Play(0.2);
    EXPECT_FALSE(IsShown("ButtonAdd"));
    Press("ButtonSelectionDelete", 0.5);
    if (career.Windows().OpeningOrOpenModalWindowCount() > 0) career.Press(1), Play(0.5);
    EXPECT_EQ(tank.Creatures().Count(), 1);
    // The sale also ends the selection, so the tools for a single creature give way to the button
    // for adding one.
    EXPECT_FALSE(IsShown("ButtonSelectionDelete"));
    EXPECT_TRUE(IsShown("ButtonAdd"));
    Press("ButtonBack"); // "Done"
    EXPECT_EQ(Current(), HudTypes::AquariumView);
}

TEST_F(Huds, TheDiverTakesAPhotoAndABreak) {
    Begin(IMainMissionTypes::TakePictureTimeBased);
    // The cast to a reference throws std::bad_cast if a mission of another type has begun.
    auto& mission = dynamic_cast<MainMissionTimeBasedHabitatTakePicture&>(*Game().CurrentMissionOrNull());
    Press("Action", 1);
    EXPECT_EQ(mission.CurrentShotCount(), 1);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1); // shows it
    career.Windows().CloseAllModalWindows();
    Play(0.5);

    // During a mission this button opens a window first instead of leaving at once.
    Press("ButtonBack", 1);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1);
}

TEST_F(Huds, AMissionEndsWithItsTimeOrItsEnergy) {
    for (const IMainMissionTypes type : {IMainMissionTypes::CleanTimeBased, IMainMissionTypes::EatCreatureStageBased}) {
        Begin(type);
        ASSERT_NE(Game().CurrentMissionOrNull(), nullptr);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
        // Half an hour for the managers alone, enough for either type to come to its end. Exactly
        // one window must then report it.
        career.stage.Play(1800, 2);
        Play(0.5);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1) << platform::EnumName(type);
        career.Windows().CloseAllModalWindows();
        // The mission is still the current one after its window is closed, so it is stopped before
        // the next type begins.
        Game().CurrentMissionOrNull()->Stop();
        Play(0.5);
    }
}

TEST_F(Huds, TheFishEaterGoesFromStageToStage) {
    Begin(IMainMissionTypes::EatCreatureStageBased);
    auto& mission = dynamic_cast<MainMissionStageBasedMiniGameContainerEat&>(*Game().CurrentMissionOrNull());
    const auto arena = Game().MiniGameContainerWorkingOn();
    // Lets a second pass and asks for exactly one window, so a forgotten one underneath also
    // fails.
    const auto isOpen = [this](ModalWindowTypes type) {
        Play(1);
        return career.Windows().IsTopmost(type) && career.Windows().OpeningOrOpenModalWindowCount() == 1;
    };
    using enum ModalWindowTypes;
    // Each round fails the stage once, repeats it and then wins it. In the first round the stage
    // stays 1 and then becomes 2; in the second it stays 2 and then becomes 3.
    for (const uint32_t stage : {1u, 2u}) {
        const BigInt diamonds = Game().Funds().Diamonds().Get();
        // The test reports the results itself, in place of the graphics side, which would
        // otherwise tell the arena who has eaten whom.
        arena->ReportEatenMyself(GfxEatCreatureEatenMySelfResult{true});
        EXPECT_TRUE(isOpen(MissionEatCreatureFailed));
        career.Press(0);
        EXPECT_TRUE(isOpen(MissionEatCreatureGetReady));
        EXPECT_EQ(mission.CurrentStage1Based().Get(), stage);
        // Compares two truths: diamonds were spent, and the stage is above 1. So repeating stage 1
        // must cost nothing, and repeating stage 2 must cost something.
        EXPECT_EQ(Game().Funds().Diamonds().Get() < diamonds, stage > 1) << "the first one is repeated for nothing";
        career.Press(0);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);

        arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1});
        EXPECT_TRUE(isOpen(MissionEatCreatureSucceeded));
        career.Press(0);
        EXPECT_TRUE(isOpen(MissionEatCreatureGetReady));
        EXPECT_EQ(mission.CurrentStage1Based().Get(), stage + 1);
        career.Press(0);
        // The stages belong to one mission object; moving on to the next doesn't begin another
        // mission.
        EXPECT_EQ(Game().CurrentMissionOrNull(), &mission);
    }
    Play(1);
}

} // namespace
} // namespace kt7
