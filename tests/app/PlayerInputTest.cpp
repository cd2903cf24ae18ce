#include "app/startup/PlayerInput.h"

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/managers/ManagerBase.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "platform/scene/SceneObject.h"
#include "support/game/FullCareer.h"
#include "support/ui/AllOpeners.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"

#include <SDL.h>
#include <fmt/core.h>
#include <gtest/gtest.h>

#include <cmath>
#include <span>

namespace kt7 {
namespace {

constexpr std::pair<SDL_Keycode, uint16_t> Keys[] = {
    {SDLK_f, 0},          {SDLK_k, 0}, {SDLK_e, 0}, {SDLK_c, 0}, {SDLK_v, 0},  {SDLK_n, 0},
    {SDLK_w, 0},          {SDLK_a, 0}, {SDLK_s, 0}, {SDLK_d, 0}, {SDLK_UP, 0}, {SDLK_TAB, KMOD_SHIFT},
    {SDLK_TAB, KMOD_NONE}};

// Tests the keyboard in a career that has something of everything.
class PlayersKeys : public testing::Test {
protected:
    PlayersKeys() {
        tests::StartFullCareer(career.stage);
        career.Windows().CloseAllModalWindows();
        career.Play(0.5);
        input = &platform::Create("Input").Add<PlayerInput>([this](PlayerInput& made) {
            made.Host = &career.stage.Host();
            made.UI = &career.stage.UIContext();
            made.Say = [](const std::string&) {};
        });
    }
    void Send(uint32_t type, std::pair<SDL_Keycode, uint16_t> key = {}) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_WINDOWEVENT)
            event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
        else
            event.key.keysym = {SDL_GetScancodeFromName(SDL_GetKeyName(key.first)), key.first, key.second, 0};
        input->OnEvent(event);
    }
    void WaitUntilBuilt() { // waits for the current tank, habitat or nursery
        while (career.stage.Managers().Get<IConnectionFromGfxManager>()->UI().IsPleaseWaitOpen()) career.Play(0.2, 20);
    }
    void Press(std::pair<SDL_Keycode, uint16_t> key) {
        WaitUntilBuilt();
        Send(SDL_KEYDOWN, key);
        career.Play(0.1, 20);
        Send(SDL_KEYUP, key);
        career.Play(0.1, 20);
    }
    GameReal& Game() { return career.stage.Game(); }
    ContainerBase* Place() { return Game().ContainerWorkingOn().Get().get(); }
    GameUIModes Mode() { return career.stage.UIContext().SessionManager()->UIData().UIMode().Mode().Get(); }
    int Open() { return career.Windows().OpeningOrOpenModalWindowCount(); }
    std::string Owned() { // things that no key may change
        int creatures = 0;
        for (const auto& tank : Game().Aquariums().TheItems()) creatures += tank->Creatures().Count();
        return fmt::format("{} {} {}", Game().Funds().Coins().Get().ToString(),
                           Game().Funds().Diamonds().Get().ToString(), creatures);
    }

    tests::WindowedCareer career{{.Configure = [](StartUp& startUp) {
        startUp.Use<ICloudStoreManager>([] { return std::make_shared<ManagerBase<ICloudStoreManager>>(); });
    }}};
    PlayerInput* input = nullptr;
};

TEST_F(PlayersKeys, ChangeNothingInAMissionAndLeaveItOnlyAfterAQuestion) {
    for (MainMissionBase* const mission : Game().Missions()->MainMissions()) {
        if (!MainMissionExtensions::CanBePlayedNow(mission->DerivedAbstractedState().Get())) continue;
        SCOPED_TRACE(mission->IdForLogging());
        const auto facade = MainMissionEncapsulation::Create(mission);
        facade->PlayWithUIIntegration(career.stage.UIContext());
        career.Play(0.5);
        const ContainerBase* const sea = Place();
        const GameUIModes mode = Mode();
        const std::string owned = Owned();
        for (const auto& key : Keys) {
            if (key.first == SDLK_c) continue; // C takes the photo or catches, which belongs to the mission
            Press(key);
            EXPECT_EQ(Open(), key.first == SDLK_TAB) << SDL_GetKeyName(key.first);
            if (Open() > 0) career.PressBack();
            career.Play(0.1);
            EXPECT_EQ(Mode(), mode) << SDL_GetKeyName(key.first);
            EXPECT_EQ(Place(), sea);
            EXPECT_EQ(Game().CurrentMissionOrNull(), mission);
        }
        Press({SDLK_TAB, 0});
        career.Press(1); // answers "yes"
        career.Play(0.5);
        EXPECT_NE(Place(), sea);
        EXPECT_EQ(Game().CurrentMissionOrNull(), nullptr);
        EXPECT_EQ(Owned(), owned);
    }
}

TEST_F(PlayersKeys, TakeThePhoto) {
    for (MainMissionBase* const each : Game().Missions()->MainMissions()) {
        auto* const mission = dynamic_cast<MainMissionTimeBasedHabitatTakePicture*>(each);
        if (!mission) continue;
        MainMissionEncapsulation::Create(mission)->PlayWithUIIntegration(career.stage.UIContext());
        const auto shots = mission->ShotsLeft();
        Send(SDL_KEYDOWN, {SDLK_c, 0}); // the habitat isn't shown yet
        career.Play(0.5);
        EXPECT_EQ(mission->ShotsLeft(), shots);
        Press({SDLK_c, 0});
        career.Play(0.5);
        EXPECT_EQ(mission->ShotsLeft(), shots - 1);
        return;
    }
}

TEST_F(PlayersKeys, ReachOnlyWhatThePlaceHas) {
    const std::string owned = Owned();
    std::vector<std::shared_ptr<ContainerBase>> places{Game().Aquariums().TheItems()[0],
                                                       Game().Nurseries().TheItems()[0]};
    for (const auto& habitat :
         {Game().Habitats().TheItems().AsVector().front(), Game().Habitats().TheItems().AsVector().back()})
        places.push_back(habitat);
    for (const auto& place : places)
        for (const auto& first : std::span(Keys).first(4)) // the keys that choose a mode
            for (const auto& second : Keys) {
                place->WorkOnContainer();
                career.Frame();
                for (const auto& key : {first, second})
                    // In the catch mode of habitats, C would catch a creature.
                    if (key.first != SDLK_c || Mode() != GameUIModes::HabitatCatch) Press(key);
                ASSERT_TRUE(GameUIModeExtensions::Has(Place(), Mode()))
                    << place->GivenName() << ": " << SDL_GetKeyName(first.first) << SDL_GetKeyName(second.first);
            }
    EXPECT_EQ(Owned(), owned);
}

TEST_F(PlayersKeys, MoveTheDiverAsLongAsTheyAreHeld) {
    using platform::Vector2;
    Habitat& habitat = *Game().Habitats().TheItems().AsVector().front();
    habitat.WorkOnContainer();
    career.Play(0.1);
    const auto way = [&] {
        career.Play(0.5);
        const Vector2 direction = habitat.VirtualStickMove().Direction();
        return Vector2(std::round(direction.x), std::round(direction.y)); // the stick moves gradually
    };
    EXPECT_EQ(way(), Vector2());
    Send(SDL_KEYDOWN, {SDLK_w, 0});
    EXPECT_EQ(way(), Vector2(0, 1));
    Send(SDL_KEYDOWN, {SDLK_s, 0});
    Send(SDL_KEYDOWN, {SDLK_d, 0});
    EXPECT_EQ(way(), Vector2(1, 0));
    Send(SDL_KEYUP, {SDLK_d, 0});
    EXPECT_EQ(way(), Vector2());
    Send(SDL_KEYUP, {SDLK_s, 0});
    EXPECT_EQ(way(), Vector2(0, 1));
    Send(SDL_WINDOWEVENT); // another window gets the focus, so the release of the key isn't reported
    EXPECT_EQ(way(), Vector2());
    Send(SDL_KEYDOWN, {SDLK_LEFT, 0}); // pressed for less than a frame
    Send(SDL_KEYUP, {SDLK_LEFT, 0});
    career.Play(0.05);
    EXPECT_LT(habitat.VirtualStickViewDirection().Direction().x, 0);
}

TEST_F(PlayersKeys, WithAWheelBringHiddenControlsBack) {
    Game().Aquariums().TheItems()[0]->WorkOnContainer();
    career.Play(0.1);
    IUIModeDisplayState& controls = career.stage.UIContext().SessionManager()->UIData().UIModeDisplayState();
    ASSERT_TRUE(controls.Request(GameUIModeDisplayStates::PartiallyHidden));
    career.Play(5.2);
    ASSERT_EQ(controls.State().Get(), GameUIModeDisplayStates::FullyHidden);
    SDL_Event wheel{};
    wheel.type = SDL_MOUSEWHEEL;
    wheel.wheel.y = 1;
    input->OnEvent(wheel);
    career.Frame();
    EXPECT_EQ(controls.State().Get(), GameUIModeDisplayStates::PartiallyHidden);
}

TEST_F(PlayersKeys, SteerTheFishThatEatsOthers) {
    for (MainMissionBase* const mission : Game().Missions()->MainMissions())
        if (mission->Type() == IMainMissionTypes::EatCreatureStageBased)
            MainMissionEncapsulation::Create(mission)->PlayWithUIIntegration(career.stage.UIContext());
    WaitUntilBuilt();
    const auto arena = Game().MiniGameContainerWorkingOn();
    ASSERT_TRUE(arena);
    Send(SDL_KEYDOWN, {SDLK_LEFT, 0});
    Send(SDL_KEYDOWN, {SDLK_w, 0});
    career.Play(0.5);
    const platform::Vector2 way = arena->VirtualStick().Direction();
    EXPECT_LT(way.x, -0.9f);
    EXPECT_GT(way.y, 0.9f);
}

TEST_F(PlayersKeys, DoNothingBehindWindows) {
    const tests::OpenerPlaces at = tests::OpenerPlaces::InFullCareer(Game());
    career.Frame();
    const ContainerBase* const place = Place();
    const GameUIModes mode = Mode();
    for (const tests::Opener& opener : tests::AllOpeners(career.UI(), at)) {
        opener.Show();
        const int open = Open();
        for (const auto& key : Keys) Press(key);
        EXPECT_EQ(Open(), open) << opener.Name;
        EXPECT_EQ(Place(), place) << opener.Name;
        EXPECT_EQ(Mode(), mode) << opener.Name;
        career.Windows().CloseAllModalWindows();
        career.Frame();
    }
}

} // namespace
} // namespace kt7
