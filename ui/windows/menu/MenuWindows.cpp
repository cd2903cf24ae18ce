#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/menu/ModalWindowBackupListUI.h"
#include "ui/windows/menu/ModalWindowMainMenuUI.h"

namespace kt7 {

void RegisterMenuTypes(platform::Content& content) {
    content.AddType<BackupCardUI>();
    content.AddType<ModalWindowBackupListUI>();
    content.AddType<ModalWindowMainMenuUI>();
}

void AddMenuWindows(Windows& windows) {
    windows.Add<BackupsWindow, ModalWindowBackupListUI>();
    windows.Add<MainMenuWindow, ModalWindowMainMenuUI>();
}

} // namespace kt7
