/*
 * Makes the components of the progress windows known to the content and ties each window record to
 * the class that shows it.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/progress/ModalWindowDetailedSkillListUI.h"
#include "ui/windows/progress/ModalWindowLevelUpUIV2.h"
#include "ui/windows/progress/ProgressDialogs.h"

namespace kt7 {

void RegisterProgressTypes(platform::Content& content) {
    content.AddType<SkillCardUI>();
    content.AddType<UnlockedItemUI>();
    content.AddType<ModalWindowDailyRewardV2UI>();
    content.AddType<ModalWindowDetailedSkillListUI>();
    content.AddType<ModalWindowLevelUpUIV2>();
    content.AddType<ModalWindowMilestonesUI>();
}

// The four window classes paired here are also registered above. The two item components are only
// registered, since no record here opens them.
void AddProgressWindows(Windows& windows) {
    windows.Add<DailyRewardWindow, ModalWindowDailyRewardV2UI>();
    windows.Add<LevelUpWindow, ModalWindowLevelUpUIV2>();
    windows.Add<MilestonesWindow, ModalWindowMilestonesUI>();
    windows.Add<SkillsWindow, ModalWindowDetailedSkillListUI>();
}

} // namespace kt7
