#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "ui/windows/CommonRecords.h"

#include <memory>
#include <optional>

// Records with which the windows of this folder are opened.
namespace kt7 {

class GameBase;
class IScreenshot;
class IString;
class MainMissionEncapsulation;

struct MissionsWindow {
    static constexpr auto Type = ModalWindowTypes::Missions;
    std::shared_ptr<GameBase> Game;
    std::optional<ModalWindowMissionsUITabs> Tab;
};

using AchievementsWindow = GameWindow<ModalWindowTypes::MissionsAchievements>;

// Base of the data for windows about one main mission
struct MissionWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game; // owns the mission
    std::shared_ptr<MainMissionEncapsulation> Mission;
    ModalWindowTypes Type() const { return Kind; }
};
struct MissionStartWindow : MissionWindow {
    bool IsRunning = false;
};
// For the window before the next stage of the mini game "Eat or be eaten"
struct MissionStageWindow : MissionWindow {};
struct MissionWonWindow : MissionWindow {
    std::shared_ptr<IScreenshot> Photo = {};
};
struct MissionLostWindow : MissionWindow {
    std::shared_ptr<const IString> Reason = {}; // null: the reason that the mission gives
    std::shared_ptr<IScreenshot> Photo = {};
};
struct MissionPhotoWindow : MissionWindow { // a photo that doesn't count
    std::shared_ptr<IScreenshot> Photo;
    std::shared_ptr<const IString> Reason;
};

struct PauseWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<MainMissionEncapsulation> Mission; // null for a dive without a mission
    Action<> OnExit;
    ModalWindowTypes Type() const { return Mission ? ModalWindowTypes::PauseMission : ModalWindowTypes::PauseStandard; }
};

// Data for the window in which the player places the controls of dives or of the mini game "Eat or be eaten"
struct ControlsWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    ModalWindowTypes Type() const { return Kind; }
};

} // namespace kt7
