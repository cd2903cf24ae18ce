#pragma once

#include "app/console/CareerCommands.h"
#include "app/console/CommandReader.h"
#include "app/programs/career/Habits.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/dates/DateTimeReplacement.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <chrono>
#include <memory>
#include <string>

namespace kt7 {

class CareerClock;
class GameBase;
class GameComponent;
class GameReal;
class SpokenUI;
struct IGameIPointsLevelChangedEvent;

// Plays a career by commands, and prints what happens.
class CareerPlayer final : public platform::Component, public CallbackTarget {
public:
    static constexpr int HookOrder = 1000; // runs after the game

    platform::Ref<GameComponent> Host;
    CareerClock* Clock = nullptr;
    std::shared_ptr<SpokenUI> Windows;
    std::unique_ptr<CommandReader> Commands;
    std::unique_ptr<HabitualPlayer> Habits; // if set, provides the commands instead of `Commands`
    double Speed = 0;                       // game seconds per real second; 0: as fast as possible

    void OnCreated() override;
    void OnFrame() override;
    void OnAppPause(bool paused) override;
    void OnAppQuit() override;

private:
    using RealClock = std::chrono::steady_clock;

    GameReal* Game();
    void FollowGame();
    void Obey(const std::string& line);
    void CoverTank(bool covers);
    std::string Heard(bool isAll);
    void Answer(const std::string& text);
    void Say(const std::string& text);
    void OnLevelChanged(const IGameIPointsLevelChangedEvent& change);
    void WaitForClock();

    CareerCommands commands_;
    std::shared_ptr<GameBase> game_; // the game that was played in the last frame
    int stateTold_ = 0;              // number of the last saved state that was printed
    std::string command_;            // the current command, if it takes several frames
    int64_t framesLeft_ = 0, framesToWatch_ = 0;
    double secondsAway_ = 0;
    const RealClock::time_point begun_ = RealClock::now();
    RealClock::time_point nextFrame_{};
};

} // namespace kt7
