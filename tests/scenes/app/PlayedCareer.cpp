/*
 * Runs a real career inside a scene, either before a still picture or with the live engine. Begin
 * and BeginAlive prepare what lies behind the windows, and Make then creates the canvases, the
 * stage and the game and sets the language. From there on scenes advance time with Play, change
 * place with GoTo and start missions with BeginMission. Whether connection_ is set separates the
 * two kinds: with it, time passes through frames of the world, without it, through the stage
 * alone.
 */
#include "scenes/app/PlayedCareer.h"

#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/backkey/BackKeyManager.h"
#include "core/engine/AppQuitting.h"
#include "engine/base/EngineScene.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/StartUp.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "game/texts/LidManager.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/ShownScene.h"
#include "gfx/items/GfxItems.h"
#include "gfx/pictures/Pictures.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "support/game/CareerStage.h"
#include "support/ui/WidgetStage.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/startup/GameUi.h"
#include "ui/startup/SetupComponent.h"

#include <fmt/core.h>

#include <stdexcept>

namespace scenes {

using namespace kt7;

// Only fills in the settings; the Configure function runs later, when the stage starts. It holds
// canvases by reference, so they must live until then, while uiContext and ui are copied.
void UseCanvases(tests::CareerStage::Settings& settings, SetupComponent& canvases,
                 const std::function<IUIContext&()>& uiContext, const GameUiSettings& ui) {
    // Start is left to the caller, because uiContext reaches the context through the finished
    // stage.
    settings.Start = false;
    settings.Configure = [&canvases, uiContext, ui](StartUp& startUp) {
        canvases.UI.RootCanvas->SetUIContext(&uiContext());
        startUp.Use<ILidManager>([] { return std::make_shared<LidManager>(); });
        startUp.Use<IBackKeyManagerSettings>(
            [] { return std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()); });
        UseGameUi(startUp, canvases, ui);
        // The layers become active only here, so that their views wake up when the other managers
        // exist.
        startUp.Use<IConnectionFromGfxManager>([&canvases, uiContext] { // this manager is created last
            canvases.UI.Layers->SetActive(true);
            return std::make_shared<ConnectionFromGfxManager>(uiContext(), *canvases.UI.PleaseWaitComputation);
        });
    };
}

void SetOptions(IUIContext& uiContext, SupportedLanguages language) {
    GameGlobalSettings& settings = uiContext.GlobalSettingsManager()->GlobalSettings();
    settings.SetLanguage(language);
    settings.Switch(GameGlobalSettingsSwitches::DynamicWaterSurface).Set(false);
}

PlayedCareer::PlayedCareer() = default;
PlayedCareer::~PlayedCareer() = default;

PlayedCareer& PlayedCareer::Begin(const char* picture, SupportedLanguages language) {
    AppQuitting::Set(false); // still set since the last scene ended
    platform::SceneObject& behind = platform::Create<platform::RectTransform>("Behind");
    // The order of -1 puts this canvas behind those of the game.
    behind.Add<platform::Canvas>().SetOrder(-1);
    // Doubled braces come out of fmt as single ones; only the lone pair is replaced by the
    // picture's name. The ratio 1.7778 is 16:9.
    tests::LayView(fmt::format(R"({{"has": {{"Image": {{"sprite": "{}", "raycastTarget": false}},
                                             "AspectFitter": {{"ratio": 1.7778, "cover": true}}}}}})",
                               picture),
                   behind.Transform());

    return Make(language, false);
}

// Creates the engine's scene in place of a backdrop, before Make connects the game to it.
PlayedCareer& PlayedCareer::BeginAlive(SupportedLanguages language) {
    AppQuitting::Set(false);
    Shoalcore::EngineScene::Create();
    return Make(language, true);
}

PlayedCareer& PlayedCareer::Make(SupportedLanguages language, bool isAlive) {
    PlayedCareer& career = platform::Create("Career").Add<PlayedCareer>();
    SetupComponent& canvases = MakeGameCanvases();
    career.canvases_ = &canvases;
    tests::CareerStage::Settings settings;
    settings.World = &platform::World::Now();
    // The raw pointer in career.connection_ doesn't own the connection; the shared pointer goes to
    // the stage, so connection_ must not be used once the stage is gone.
    if (isAlive)
        settings.Graphics = [&career] {
            auto made = std::make_shared<ConnectionToGfx>(ConnectionToGfxParts{
                std::make_unique<ShownScene>(), std::make_unique<GfxItems>(), std::make_unique<Pictures>()});
            career.connection_ = made.get();
            return made;
        };
    UseCanvases(settings, canvases, [&career]() -> IUIContext& { return career.UIContext(); });
    // Assigned before Start() is called: starting asks for career.UIContext(), which goes through
    // stage_.
    career.stage_ = std::make_unique<tests::CareerStage>(settings);
    career.stage_->Start();
    SetOptions(career.UIContext(), language);
    career.Play(0.1);
    return career;
}

GameReal& PlayedCareer::Game() { return stage_->Game(); }
IUIContext& PlayedCareer::UIContext() { return stage_->UIContext(); }
// With the engine, plays frames of 0.05 seconds, so Play(0.1) makes two. While isHidden_ is set,
// OnFrame keeps the cameras hidden; they are brought back once at the end, so only the last state
// is shown.
void PlayedCareer::Play(double seconds) {
    if (!connection_) return stage_->Play(seconds, 20);
    isHidden_ = true;
    for (double left = seconds; left > 0; left -= 0.05) platform::World::Now().Frame(0.05);
    isHidden_ = false;
    connection_->Scene().RefreshCameras(false);
}

void PlayedCareer::GoTo(ContainerBase& place) {
    place.WorkOnContainer();
    if (!connection_) return Play(3); // without the engine, nothing is built
    // Waits for at most 600 steps of 0.1 seconds, a minute of game time, and then throws. Both the
    // engine's loading and the stage's building must be done, as either can finish first.
    for (int i = 0; i < 600; ++i) {
        Play(0.1);
        const Shoalcore::IAquarium* const shown =
            platform::World::Now().Single<Shoalcore::AquariumManager>()->currentAquarium();
        if (shown && shown->FinishedLoading() && !stage_->IsBuilding()) return;
    }
    throw std::runtime_error("it doesn't come");
}

// Starts the first main mission of the given type and returns when its place is ready to be played
// in; throws std::logic_error if there is none.
std::shared_ptr<MainMissionEncapsulation> PlayedCareer::BeginMission(IMainMissionTypes type) {
    for (MainMissionBase* const each : Game().Missions()->MainMissions()) {
        if (each->Type() != type) continue;
        const auto mission = MainMissionEncapsulation::Create(each);
        mission->PlayWithUIIntegration(UIContext());
        // Starting the mission has chosen the container to work on, so this waits for that one.
        // The eating mission runs in a mini game, which has its own sign of being loaded.
        if (type != IMainMissionTypes::EatCreatureStageBased) GoTo(*Game().ContainerWorkingOn().Get());
        const auto* const games = platform::World::Now().Single<QVMinGame::IMiniGameManager>();
        while (type == IMainMissionTypes::EatCreatureStageBased && games && !games->IsLoaded()) Play(0.5);
        return mission;
    }
    throw std::logic_error("there is no such mission");
}

// Frames can come before Make has set the stage and after it is gone, hence the checks. The stage
// goes first, so that the connection is updated with the state of this frame.
void PlayedCareer::OnFrame() {
    if (stage_) stage_->Frame(platform::World::Now().Time().FrameSeconds());
    if (!stage_ || !connection_) return;
    connection_->Update();
    if (isHidden_) connection_->Scene().RefreshCameras(true);
}

// The views keep the game alive and listen to managers, which are destroyed with the stage: destroy the views first.
void PlayedCareer::OnAppQuit() {
    if (canvases_) platform::DestroyNow(&canvases_->Owner());
}

// The career can also be destroyed without the app quitting, so the views are destroyed here too
// before the stage.
void PlayedCareer::OnDestroyed() {
    OnAppQuit();
    stage_ = nullptr;
}

} // namespace scenes
