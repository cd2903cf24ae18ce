/*
 * Links the logic of a mini game container to the mini game that runs in the 3D scene. While the
 * container is worked on, it listens to two UI conditions that pause the game and to the stage
 * number, whose change drops the scene and requests it again. The running game is known through
 * SetConnected. It asks here for direction, stage and difficulty, and its reports about eating go
 * on to the logic.
 */
#include "gfx/containers/GfxMiniGameContainer.h"

#include "contracts/containers/ILogicMiniGameContainer.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/widgets/VirtualStick.h"
#include "game/balance/MissionRules.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/game/GfxParameters.h"

namespace kt7 {

GfxMiniGameContainer::GfxMiniGameContainer(GfxParameters& parameters, ILogicMiniGameContainer& logicMinigame)
    : GfxContainer(parameters), logicMinigame_(logicMinigame) {
    SetSceneTwin(*this);
}
GfxMiniGameContainer::~GfxMiniGameContainer() { LeaveScene(); }

void GfxMiniGameContainer::StopListening() {
    IConnectionFromGfxIUI* const ui = UI();
    if (!ui) return;
    const Action<> refresh = Bind<&GfxMiniGameContainer::RefreshPause>(this);
    ui->WindowsHideAnyPartOfScreen().Unlisten(refresh);
    ui->IsTutorialOpen().Unlisten(refresh);
    logicMinigame_.CurrentStage1Based().Unlisten(Bind<&GfxMiniGameContainer::OnCurrentStage1BasedChanged>(this));
}

void GfxMiniGameContainer::WorkOnContainer() {
    // Removes earlier registrations first, so that working on the container again doesn't leave
    // the same handlers registered twice.
    StopListening();
    if (IConnectionFromGfxIUI* const ui = UI()) {
        const Action<> refresh = Bind<&GfxMiniGameContainer::RefreshPause>(this);
        ui->WindowsHideAnyPartOfScreen().Listen(refresh, false);
        ui->IsTutorialOpen().Listen(refresh, false);
        logicMinigame_.CurrentStage1Based().Listen(Bind<&GfxMiniGameContainer::OnCurrentStage1BasedChanged>(this),
                                                   false);
    }
    GfxContainer::WorkOnContainer();
}

void GfxMiniGameContainer::StopWorkingOnContainerOrPlayingGame() {
    GfxContainer::StopWorkingOnContainerOrPlayingGame();
    StopListening();
    if (miniGame_) miniGame_->PauseGame(true); // still visible until the missions cover it
}

void GfxMiniGameContainer::SetConnected(QVMinGame::IMiniGame* miniGame) {
    // Null means that the game is gone. Pausing and stage changes check for it and then do
    // nothing.
    miniGame_ = miniGame;
    SetSceneShown(miniGame != nullptr);
}

void GfxMiniGameContainer::GenerationDidFinish() {
    SceneFinished();
    // A window or the tutorial may already be open when the game is ready, so the state is read
    // here instead of waiting for its next change.
    RefreshPause();
}

void GfxMiniGameContainer::RefreshPause() {
    // One condition is enough to pause. Closing a window while the tutorial is open therefore
    // keeps the game paused.
    if (miniGame_) miniGame_->PauseGame(UI()->WindowsHideAnyPartOfScreen().Get() || UI()->IsTutorialOpen().Get());
}

void GfxMiniGameContainer::OnCurrentStage1BasedChanged() {
    if (!miniGame_) return;
    LeaveScene();
    RequestScene();
}

platform::Vector2 GfxMiniGameContainer::GetMoveDir() const {
    return logicMinigame_.VirtualStick().NormalizedDirection();
}

void GfxMiniGameContainer::FishEaten() {
    Parameters().Scene().Play(Shoalcore::SfxType::Eat);
    logicMinigame_.ReportCreatureEaten({true, FishEaterRules::EnergyPerEatenFish(Difficulty())});
}

void GfxMiniGameContainer::PlayerDestroyedByHunter() { logicMinigame_.ReportEatenMyself({.EatenMyself = true}); }

float GfxMiniGameContainer::Difficulty() const {
    IConnectionFromGfx* const logic = Parameters().ConnectionFromGfx();
    // The difficulty depends on the stage and on how often it was replayed. Without a connection
    // to the logic, 1 serves as the maximum from the settings.
    return FishEaterRules::GetDifficultyByStage(Stage(), logicMinigame_.TimesCurrentStageReplayed(),
                                                logic ? logic->Settings().MaxDifficultyMissionEat() : 1);
}

uint32_t GfxMiniGameContainer::Stage() const { return logicMinigame_.CurrentStage1Based().Get(); }

} // namespace kt7
