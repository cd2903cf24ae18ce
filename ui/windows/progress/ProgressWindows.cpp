#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/progress/ModalWindowLevelUpUIV2.h"

namespace kt7 {

void RegisterProgressTypes(platform::Content& content) {
    content.AddType<UnlockedItemUI>();
    content.AddType<ModalWindowLevelUpUIV2>();
}

void AddProgressWindows(Windows& windows) { windows.Add<LevelUpWindow, ModalWindowLevelUpUIV2>(); }

} // namespace kt7
