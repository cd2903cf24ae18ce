#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "ui/windows/CommonRecords.h"

#include <memory>
#include <optional>

// What the windows of this folder are opened with.
namespace kt7 {

class GameBase;
class IScreenshot;
class IString;
class MainMissionEncapsulation;

// Progress
struct MissionsWindow {
    static constexpr auto Type = ModalWindowTypes::Missions;
    std::shared_ptr<GameBase> Game;
    std::optional<ModalWindowMissionsUITabs> Tab;
};

using AchievementsWindow = GameWindow<ModalWindowTypes::MissionsAchievements>;

// One main mission
struct MissionWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game; // keeps the mission
    std::shared_ptr<MainMissionEncapsulation> Mission;
    ModalWindowTypes Type() const { return Kind; }
};
struct MissionStartWindow : MissionWindow {
    bool IsRunning = false;
};
struct MissionStageWindow : MissionWindow {}; // the next one of the fish eater
struct MissionWonWindow : MissionWindow {
    std::shared_ptr<IScreenshot> Photo = {};
};
struct MissionLostWindow : MissionWindow {
    std::shared_ptr<const IString> Reason = {}; // none: as the mission tells
    std::shared_ptr<IScreenshot> Photo = {};
};
struct MissionPhotoWindow : MissionWindow { // one that doesn't count
    std::shared_ptr<IScreenshot> Photo;
    std::shared_ptr<const IString> Reason;
};

struct PauseWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<MainMissionEncapsulation> Mission; // none: a dive without one
    Action<> OnExit;
    ModalWindowTypes Type() const { return Mission ? ModalWindowTypes::PauseMission : ModalWindowTypes::PauseStandard; }
};

// Where the controls of dives lie, and of the fish eater
struct ControlsWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    ModalWindowTypes Type() const { return Kind; }
};

} // namespace kt7
