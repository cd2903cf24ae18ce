#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/missions/MissionCards.h"
#include "ui/windows/missions/ModalWindowMissionsUI.h"

namespace kt7 {

void RegisterMissionTypes(platform::Content& content) {
    content.AddType<MainMissionCardUI>();
    content.AddType<GoalCardUI>();
    content.AddType<KindMissionCardUI>();
    content.AddType<ModalWindowMissionsUI>();
    content.AddType<ModalWindowMissionsAchievementsUI>();
}

void AddMissionWindows(Windows& windows) {
    windows.Add<MissionsWindow, ModalWindowMissionsUI>();
    windows.Add<AchievementsWindow, ModalWindowMissionsAchievementsUI>();
}

} // namespace kt7
