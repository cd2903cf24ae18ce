#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/WindowUseCases.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <vector>

// What the windows of this folder are opened with.
namespace kt7 {

class GameBase;
class TypedGamePersisted;

using MainMenuWindow = GameWindow<ModalWindowTypes::MainMenu>;

struct SettingsWindow {
    static constexpr auto Type = ModalWindowTypes::Settings;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<ModalWindowSettingsUITabs> Tab; // the present one
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct BackupsWindow {
    static constexpr auto Type = ModalWindowTypes::Backups;
    std::shared_ptr<GameBase> Game;
    std::vector<std::shared_ptr<TypedGamePersisted>> Backups;
    bool IsNetwork = false;
};

} // namespace kt7
