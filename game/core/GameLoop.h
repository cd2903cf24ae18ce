#pragma once

#include "core/dates/DateTimeReplacement.h"
#include "game/core/DelayedSimulationHelper.h"

#include <cstdint>

namespace kt7 {

class GameBase;
class ITimeProgressedGameInfo;

// The clockwork of a played game. Once a second the slow loop measures what time has passed and moves everything on by
// it; the containers' part of that waits in a queue, from which each frame takes one step.
class GameLoop {
public:
    static constexpr float LoopAtSeconds = 1;
    static constexpr int CleanUpAtLoops = 60;
    static constexpr int MaxWaitingSteps = 1024;

    struct Saved {
        DateTimeReplacement LastInfrequentGameLoopUTCNeverGoingBackwards;
        DateTimeReplacement LastSimulatedUTCNeverGoingBackwards; // up to which game time has been simulated
        int32_t LastSimulatedDaysPlayedNeverGoingBackwards = 0;
    };

    GameLoop(GameBase& game, const Saved& saved) : game_(game), saved_(saved) {}

    void UpdateHandler(); // once a frame
    void InfrequentGameLoop(bool isFirstRunFromBackup);
    void TimeProgressedGame(const ITimeProgressedGameInfo& info, IDelayedSimulationHelperWriteOnly& helper);

    // All steps that still wait, each under its own guard. Does nothing while one of them runs. Answers whether
    // everything has moved on to LastSimulatedUTCNeverGoingBackwards.
    bool RunWaitingSteps();
    DelayedSimulationHelper& DelayedSimulation() { return delayedSimulation_; }

    const Saved& Save() const { return saved_; }

private:
    void ReturnToPresent();
    void RunNextStep();
    void SimulateIfNeeded(double secondsSupposedBackground, bool isFirstRunFromBackup);
    void ShowBackgroundEarnings(const ITimeProgressedGameInfo& info);
    void PayoutHiddenProfits();

    GameBase& game_;
    Saved saved_;
    DelayedSimulationHelper delayedSimulation_{MaxWaitingSteps};
    bool runsStep_ = false, movesOn_ = false;
    int loopsForCleanup_ = 0; // since the last clean-up of creatures
};

} // namespace kt7
