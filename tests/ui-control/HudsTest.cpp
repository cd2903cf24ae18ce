#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxGame.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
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
#include "platform/ui/Control.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/DivingControls.h"
#include "ui/huds/HudControl.h"
#include "ui/huds/MissionControls.h"
#include "ui/huds/PlainHudUI.h"
#include "ui/huds/TankControls.h"
#include "ui/startup/SetupComponent.h"
#include "ui/sticks/VirtualStickActionUI.h"

#include <gtest/gtest.h>

#include <string>

namespace kt7 {
namespace {

class Huds : public testing::Test {
protected:
    Huds() { career.Windows().CloseAllModalWindows(), Play(1); }

    void Play(double seconds) { career.Play(seconds, 20); }
    GameReal& Game() { return career.stage.Game(); }
    PlainHudUI& View() { return *career.Canvases().Hud.Canvas->Owner().GetAllInChildren<PlainHudUI>(true).front(); }
    // The names of the controls that can be seen.
    std::string Seen() {
        std::string seen;
        for (const HudControl* const control :
             career.Canvases().Hud.Canvas->Owner().GetAllInChildren<HudControl>(false))
            if (control->Owner().ActiveInHierarchy()) seen += control->Owner().Name() + " ";
        return seen;
    }
    void Begin(IMainMissionTypes type) {
        for (MainMissionBase* const mission : Game().Missions()->MainMissions())
            if (mission->Type() == type) {
                MainMissionEncapsulation::Create(mission)->PlayWithUIIntegration(career.stage.UIContext());
                return Play(0.2);
            }
    }

    tests::WindowedCareer career;
};

TEST_F(Huds, OfferWhatThereIsToDo) {
    const auto at = [this](ContainerBase& place) {
        place.WorkOnContainer();
        Play(0.1);
        return Seen();
    };
    EXPECT_EQ(at(tests::OwnTank(Game())),
              "Menu Missions Shop ThreeD Night Photo TimeWarp Creatures Decorations Knock Water Feed ");
    EXPECT_EQ(at(*Game().Habitats().TheItems()[0]), "Pause Photo Catch ");
    const auto aims = [this](GameUIModes mode) {
        EXPECT_TRUE(career.stage.UIContext().SessionManager()->UIData().UIMode().Request(mode));
        Play(0.1);
        const DivingControls& diving = *View().Diving;
        return std::pair(diving.Action->Owner().ActiveInHierarchy(), diving.Crosshair->Owner().ActiveInHierarchy());
    };
    EXPECT_EQ(aims(GameUIModes::HabitatCatch), std::pair(true, true));
    EXPECT_EQ(aims(GameUIModes::HabitatPhoto), std::pair(true, false));
    EXPECT_EQ(aims(GameUIModes::HabitatGeneral), std::pair(false, false));
    Begin(IMainMissionTypes::CatchTimeBased);
    EXPECT_EQ(Seen(), "Pause ");
    EXPECT_FALSE(View().Money->ActiveInHierarchy());
    EXPECT_TRUE(View().Mission->Search->ActiveInHierarchy());
}

TEST_F(Huds, LetGoOfAGameThatEnds) {
    const std::weak_ptr<Aquarium> tank = Watch(&tests::OwnTank(Game()));
    tank.lock()->WorkOnContainer();
    Play(0.1);
    Game().StartAnotherNewGame();
    Play(1);
    EXPECT_TRUE(tank.expired());
}

TEST_F(Huds, CareForATank) {
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    tests::OwnTank(Game(), data).WorkOnContainer();
    Play(0.1);
    TankControls& tankControls = *View().Tank;
    IGameSessionManagerIUIData& session = career.stage.UIContext().SessionManager()->UIData();
    const auto toggle = [this](HudControl& control) {
        auto& shown = *control.Owner().GetInChildren<platform::Toggle>();
        EXPECT_TRUE(shown.Interactable()) << control.Owner().Name();
        shown.SetIsOn(!shown.IsOn());
        Play(0.1);
    };
    toggle(*tankControls.Night);
    EXPECT_EQ(session.LightingMode().Mode().Get(), GameLightingModes::NightMode);
    toggle(*tankControls.Feed);
    EXPECT_EQ(session.UIMode().Mode().Get(), GameUIModes::AquariumFeed);
    EXPECT_TRUE(tankControls.Advice->ActiveInHierarchy());
    toggle(*tankControls.Knock);
    EXPECT_EQ(session.UIMode().Mode().Get(), GameUIModes::AquariumKnock);
    toggle(*tankControls.Knock);
    EXPECT_EQ(session.UIMode().Mode().Get(), GameUIModes::AquariumView);

    auto& water = *tankControls.Water->Owner().GetInChildren<platform::Button>();
    EXPECT_FALSE(water.Interactable());
    career.stage.Play(7 * 86400, 0.01); // water is good for eight days
    EXPECT_TRUE(water.Interactable());
    water.Clicked();
    Play(0.1);
    EXPECT_FALSE(water.Interactable());
}

TEST_F(Huds, TheDiverTakesAPhotoAndABreak) {
    Begin(IMainMissionTypes::TakePictureTimeBased);
    auto& mission = dynamic_cast<MainMissionTimeBasedHabitatTakePicture&>(*Game().CurrentMissionOrNull());
    const auto press = [this](platform::Component& control) {
        control.Owner().GetInChildren<platform::Button>()->Clicked();
        Play(1);
    };
    press(*View().Diving->Action);
    EXPECT_EQ(mission.CurrentShotCount(), 1);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1); // shows it
    career.Windows().CloseAllModalWindows();
    Play(0.5);

    press(*View().Diving->Pause);
    EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1);
    EXPECT_FALSE(View().Owner().ActiveInHierarchy()); // makes way
}

TEST_F(Huds, AMissionEndsWithItsTimeOrItsEnergy) {
    for (const IMainMissionTypes type : {IMainMissionTypes::CleanTimeBased, IMainMissionTypes::EatCreatureStageBased}) {
        Begin(type);
        ASSERT_NE(Game().CurrentMissionOrNull(), nullptr);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);
        career.stage.Play(1800, 2);
        Play(0.5);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 1) << platform::EnumName(type);
        career.Windows().CloseAllModalWindows();
        Game().CurrentMissionOrNull()->Stop();
        Play(0.5);
    }
}

TEST_F(Huds, TheFishEaterGoesFromStageToStage) {
    Begin(IMainMissionTypes::EatCreatureStageBased);
    auto& mission = dynamic_cast<MainMissionStageBasedMiniGameContainerEat&>(*Game().CurrentMissionOrNull());
    const auto arena = Game().MiniGameContainerWorkingOn();
    const auto isOpen = [this](ModalWindowTypes type) {
        Play(1);
        return career.Windows().IsTopmost(type) && career.Windows().OpeningOrOpenModalWindowCount() == 1;
    };
    using enum ModalWindowTypes;
    for (const uint32_t stage : {1u, 2u}) {
        const BigInt diamonds = Game().Funds().Diamonds().Get();
        arena->ReportEatenMyself(GfxEatCreatureEatenMySelfResult{true});
        EXPECT_TRUE(isOpen(MissionEatCreatureFailed));
        career.Choose("general.continue");
        EXPECT_TRUE(isOpen(MissionEatCreatureGetReady));
        EXPECT_EQ(mission.CurrentStage1Based().Get(), stage);
        EXPECT_EQ(Game().Funds().Diamonds().Get() < diamonds, stage > 1) << "the first one is repeated for nothing";
        career.Press(0);
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), 0);

        arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1});
        EXPECT_TRUE(isOpen(MissionEatCreatureSucceeded));
        career.Press(0);
        EXPECT_TRUE(isOpen(MissionEatCreatureGetReady));
        EXPECT_EQ(mission.CurrentStage1Based().Get(), stage + 1);
        career.Press(0);
        EXPECT_EQ(Game().CurrentMissionOrNull(), &mission);
    }
    Play(1);
}

} // namespace
} // namespace kt7
