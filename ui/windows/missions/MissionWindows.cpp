/*
 * Makes the windows for missions, pauses and controls known to the program in two steps. One
 * function registers component types with the content system, the other pairs a window's record
 * with the class that shows it. A new window needs an entry in both. The cards and MissionFactsUI
 * are parts inside windows, so they appear only in the first.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/missions/MissionCards.h"
#include "ui/windows/missions/MissionRunWindows.h"
#include "ui/windows/missions/ModalWindowMissionsUI.h"
#include "ui/windows/missions/PauseWindows.h"

namespace kt7 {

void RegisterMissionTypes(platform::Content& content) {
    content.AddType<MainMissionCardUI>();
    content.AddType<GoalCardUI>();
    content.AddType<KindMissionCardUI>();
    content.AddType<ModalWindowMissionsUI>();
    content.AddType<ModalWindowMissionsAchievementsUI>();
    content.AddType<MissionFactsUI>();
    content.AddType<ModalWindowMissionStartUI>();
    content.AddType<ModalWindowMissionStageUI>();
    content.AddType<ModalWindowMissionWonUI>();
    content.AddType<ModalWindowMissionLostUI>();
    content.AddType<ModalWindowMissionPhotoUI>();
    content.AddType<ModalWindowPauseUI>();
    content.AddType<ModalWindowControlsUI>();
}

// The first type of a pair is the record that the window reads through Given(). It has to be the
// one its class is built on: ModalWindowMissionsUI, for instance, derives from
// ModalWindowUI<MissionsWindow>.
void AddMissionWindows(Windows& windows) {
    windows.Add<MissionsWindow, ModalWindowMissionsUI>();
    windows.Add<AchievementsWindow, ModalWindowMissionsAchievementsUI>();
    windows.Add<MissionStartWindow, ModalWindowMissionStartUI>();
    windows.Add<MissionStageWindow, ModalWindowMissionStageUI>();
    windows.Add<MissionWonWindow, ModalWindowMissionWonUI>();
    windows.Add<MissionLostWindow, ModalWindowMissionLostUI>();
    windows.Add<MissionPhotoWindow, ModalWindowMissionPhotoUI>();
    windows.Add<PauseWindow, ModalWindowPauseUI>();
    windows.Add<ControlsWindow, ModalWindowControlsUI>();
}

} // namespace kt7
