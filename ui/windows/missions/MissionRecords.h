#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "ui/manager/PlainMissions.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <optional>

// What the windows of this folder are opened with.
namespace kt7 {

class GameBase;
class MainMissionEncapsulation;

// Progress
struct MissionsWindow {
    static constexpr auto Type = ModalWindowTypes::Missions;
    std::shared_ptr<GameBase> Game;
    std::optional<ModalWindowMissionsUITabs> Tab;
    PlainContent Plain(const IUIContext& uiContext) const;
};

using AchievementsWindow = GameWindow<ModalWindowTypes::MissionsAchievements>;

// Before a dive or a game: what it asks for. After it: how it went.
struct MissionStartWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<MainMissionEncapsulation> Mission;
    bool IsRunning = false;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct MissionEndWindow {
    ModalWindowTypes Kind;
    PlainMissions::EndOfRun Run;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct PauseWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<MainMissionEncapsulation> Mission; // none: a dive without one
    Action<> OnExit;
    ModalWindowTypes Type() const { return Mission ? ModalWindowTypes::PauseMission : ModalWindowTypes::PauseStandard; }
    PlainContent Plain(const IUIContext& uiContext) const;
};

using HabitatControlsWindow = GameWindow<ModalWindowTypes::HabitatControls>;
using MiniGameControlsWindow = GameWindow<ModalWindowTypes::MiniGameControls>;

} // namespace kt7
