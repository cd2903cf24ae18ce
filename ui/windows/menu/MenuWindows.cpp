/*
 * Makes the menu windows known to the program: their component classes to the content, and their
 * records to the window manager.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/menu/ModalWindowBackupListUI.h"
#include "ui/windows/menu/ModalWindowHelpSimpleUI.h"
#include "ui/windows/menu/ModalWindowMainMenuUI.h"
#include "ui/windows/menu/ModalWindowSettingsUI.h"

namespace kt7 {

// Cards, rows and panels are listed too, although they are not windows and have no record below.
void RegisterMenuTypes(platform::Content& content) {
    content.AddType<BackupCardUI>();
    content.AddType<ModalWindowBackupListUI>();
    content.AddType<ModalWindowHelpSimpleUI>();
    content.AddType<ModalWindowMainMenuUI>();
    content.AddType<ModalWindowSettingsUI>();
    content.AddType<SettingRowUI>();
    content.AddType<SettingsPanelUI>();
}

// Each pair ties a record to the class that shows it.
void AddMenuWindows(Windows& windows) {
    windows.Add<BackupsWindow, ModalWindowBackupListUI>();
    windows.Add<HelpWindow, ModalWindowHelpSimpleUI>();
    windows.Add<MainMenuWindow, ModalWindowMainMenuUI>();
    windows.Add<SettingsWindow, ModalWindowSettingsUI>();
}

} // namespace kt7
