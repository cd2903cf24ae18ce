/*
 * Opens the windows around missions and decides when a running mission has come to its end. The
 * handlers for catching, cleaning and eating look at a result and, once the mission is over, call
 * for its end screen, mostly through OpenMissionEnd, which leaves the choice of screen to the
 * mission's encapsulation. The end screens for the kinds of mission meet in ShowMissionEnd, which
 * reads the outcome from the mission itself. CareerWithMissions is the common gate in front of the
 * windows that need a career.
 */
#include "contracts/missions/IMainMission.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/Screenshots.h"
#include "contracts/texts/ILidManager.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/missions/MissionRecords.h"
#include "ui/windows/progress/ProgressRecords.h"

namespace kt7 {

using PermissionResultExtensions::HasOrCanFix;

std::shared_ptr<GameReal> UIManager::CareerWithMissions() {
    // Null stands for each reason not to go on: no game, no permission for missions, or no career.
    // The check for a game comes first because the permissions are read through game_.
    return CheckGameLoaded() && HasOrCanFix(game_->Permissions().SupportsMissions()) ? Career() : nullptr;
}
void UIManager::ShowMissionsByClosingAllAboveOrCreatingNew(std::optional<ModalWindowMissionsUITabs> tab) {
    if (CareerWithMissions()) windows_->ShowByClosingAllAbove(MissionsWindow{game_, tab});
}
void UIManager::ShowAchievements() {
    if (CareerWithMissions()) windows_->Show(AchievementsWindow{game_});
}
void UIManager::ShowMilestones(GameReal& game, bool) {
    // The window gets the game that was passed in, not game_; the check only makes sure that some
    // game is loaded. The bool has no effect.
    if (CheckGameLoaded()) windows_->Show(MilestonesWindow{Hold<GameBase>(&game)});
}

void UIManager::ShowMainMissionInfoOrStartScreenIfAlreadyStarted(IMainMission& mission) {
    const std::shared_ptr<GameReal> career = CareerWithMissions();
    const auto facade = career ? MainMissionEncapsulation::Create(&mission) : nullptr;
    if (!facade) return;
    // The start window depends on the kind of mission. A kind without one has None here, and then
    // nothing opens.
    const ModalWindowTypes window = MainMissionExtensions::KindOf(facade->MainMissionType()).Start;
    if (window == ModalWindowTypes::None) return;
    // The last value tells the window whether this very mission is already running. It compares
    // addresses, so another mission of the same kind does not count.
    windows_->Show(MissionStartWindow{{window, game_, facade}, career->CurrentMissionOrNull() == &mission});
}

// The common way to the won and lost windows. The caller names both types, and IsSuccess() chooses
// between them, so a caller cannot force an outcome. The reason goes only into the lost window,
// while the photo goes into both.
void UIManager::ShowMissionEnd(IMainMission* missionOrNull, ModalWindowTypes won, ModalWindowTypes lost,
                               const Text& reason, const std::shared_ptr<IScreenshot>& photo) {
    if (!CareerWithMissions()) return;
    IModalWindowManager& stack = *uiContext_->ModalWindowManager();
    const auto mission = MainMissionEncapsulation::Create(missionOrNull);
    // If either end window is open already, the call is dropped, so several results at the end of
    // one mission do not stack up windows.
    if (!mission || stack.IsOpen(won) || stack.IsOpen(lost)) return;
    if (mission->IsSuccess())
        windows_->Show(MissionWonWindow{{won, game_, mission}, photo});
    else
        windows_->Show(MissionLostWindow{{lost, game_, mission}, reason, photo});
}

void UIManager::ShowMainMissionTakePictureEndScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                                    const HabitatTakePictureResult* result) {
    const auto counts = mission.LastSuccessfulShot(); // the photo that counts, even if `result` is a later one
    // A successful shot wins over the result that was passed in, and without either there is no
    // photo. The rating text comes from the result alone, so without one there is no reason to
    // show.
    ShowMissionEnd(&mission, ModalWindowTypes::MissionTakePictureEndWon, ModalWindowTypes::MissionTakePictureEndLost,
                   result ? Texts().GetMissionTakePictureRatingText(result->Rating.Rating) : nullptr,
                   counts   ? counts->Screenshot
                   : result ? result->Screenshot
                            : nullptr);
}

void UIManager::ShowMainMissionTakePictureTakenScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                                      const HabitatTakePictureResult& result) {
    // A successful photo goes straight to the end screen, which checks the career itself. Only an
    // unsuccessful one gets the window in between, and the mission goes on.
    if (result.Rating.IsSuccess()) return ShowMainMissionTakePictureEndScreen(mission, &result);
    if (!CareerWithMissions()) return;
    windows_->Show(MissionPhotoWindow{
        {ModalWindowTypes::MissionTakePictureTaken, game_, MainMissionEncapsulation::Create(&mission)},
        result.Screenshot,
        Texts().GetMissionTakePictureRatingText(result.Rating.Rating)});
}

// The text about the wrong creature is passed whenever a creature was caught, but it is seen only
// if the mission is lost, as the won window takes no reason.
void UIManager::ShowMainMissionCatchCreatureEndScreen(const HabitatMissionCatchResult& result) {
    ShowMissionEnd(result.Mission, ModalWindowTypes::MissionCatchCreatureEndWon,
                   ModalWindowTypes::MissionCatchCreatureEndLost,
                   result.Creature ? Texts().WrongCreatureCaught() : nullptr);
}
void UIManager::ShowMainMissionCleanGarbageEndScreen(const HabitatMissionCleanResult& result) {
    ShowMissionEnd(result.Mission, ModalWindowTypes::MissionCleanGarbageEndWon,
                   ModalWindowTypes::MissionCleanGarbageEndLost);
}
// This and the method for failure make the same call: the state of the mission decides which
// window appears, not the name of the method.
void UIManager::ShowMainMissionEatCreatureSucceededScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionEatCreatureSucceeded, ModalWindowTypes::MissionEatCreatureFailed);
}
void UIManager::ShowMainMissionEatCreatureFailedScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionEatCreatureSucceeded, ModalWindowTypes::MissionEatCreatureFailed);
}
void UIManager::ShowMainMissionEatCreatureGetReadyScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    if (CareerWithMissions())
        windows_->Show(MissionStageWindow{
            {ModalWindowTypes::MissionEatCreatureGetReady, game_, MainMissionEncapsulation::Create(&mission)}});
}

// The mission ends with the first wrong catch, or when the player has caught as many creatures as it asks for.
void UIManager::OnCreatureCaughtInMission(const HabitatMissionCatchResult& result) {
    if (!result.Mission) return;
    // With 1 creature left after a right catch, the caught one is removed and the mission goes on;
    // with 0 left the end screen opens. A wrong catch opens it whatever the count is.
    if (result.Rating.IsSuccess && result.Mission->CatchCountLeft() > 0)
        MainMissionItemEncapsulationTimeBasedHabitatCatchCreature::RemoveCreatureCaught(result);
    else
        ShowMainMissionCatchCreatureEndScreen(result);
}
void UIManager::OnGarbageCleanedInMission(const HabitatMissionCleanResult& result) {
    if (result.Mission && result.Mission->GarbageCountLeft() < 1) OpenMissionEnd(result.Mission);
}
void UIManager::OnCreatureEaten(const MiniGameContainerMissionEatResult& result) {
    // The cast gives null for a missing mission and for one of another type, and both are ignored.
    auto* const mission = dynamic_cast<MainMissionStageBasedMiniGameContainerEat*>(result.Mission);
    // The mission ends at either edge of the energy range: at 1 or more, and at 0 or less. At 0.4
    // it simply goes on.
    if (mission && (mission->CurrentEnergy() >= 1 || mission->CurrentEnergy() <= 0)) OpenMissionEnd(mission);
}
void UIManager::OnEatenMyself(const MiniGameContainerMissionEatenMyselfResult& result) {
    if (result.EatenMyself) OpenMissionEnd(result.Mission);
}
void UIManager::OpenMissionEnd(IMainMission* mission) {
    // The encapsulation opens the end screen that belongs to its mission. If Create yields
    // nothing, nothing opens.
    if (const auto facade = MainMissionEncapsulation::Create(mission)) facade->OpenEndUIMission(*uiContext_);
}

} // namespace kt7
