/*
 * Defines the data that the menu windows receive when they are opened and read back through
 * Given(), each record tied to its window by a window type.
 */
#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "contracts/windows/WindowsData.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/HelpPages.h"

#include <memory>
#include <vector>

// Records with which the windows of this folder are opened.
namespace kt7 {

class GameBase;
class TypedGamePersisted;

using MainMenuWindow = GameWindow<ModalWindowTypes::MainMenu>;
using SettingsWindow = GameWindow<ModalWindowTypes::Settings>;

// The tab on which the settings open.
struct ModalWindowSettingsSessionData final : IWindowSessionData {
    explicit ModalWindowSettingsSessionData(ModalWindowSettingsUITabs tab) : Tab(tab) {}
    ModalWindowSettingsUITabs Tab;
};

struct HelpWindow {
    static constexpr auto Type = ModalWindowTypes::SimpleHelp;
    // A line whose Phrase is null is shown as a narrow gap.
    std::vector<HelpPages::Line> Lines;
};

struct BackupsWindow {
    static constexpr auto Type = ModalWindowTypes::Backups;
    std::shared_ptr<GameBase> Game;
    std::vector<std::shared_ptr<TypedGamePersisted>> Backups;
    // True for backups from the cloud; only then do the cards offer to delete.
    bool IsNetwork = false;
};

} // namespace kt7
