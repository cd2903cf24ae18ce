#pragma once

#include "contracts/game/ITimeProgressedGameInfo.h"
#include "core/dates/DateTimeReplacement.h"

namespace kt7 {

class GameBase;

// One step of game time as the collections, items and managers are told of it.
class TimeProgressedGameInfo final : public ITimeProgressedGameInfo {
public:
    // Without a game nothing is earned.
    TimeProgressedGameInfo(const DateTimeReplacement& utcNowNeverGoingBackwards, double secondsForeground,
                           double secondsBackground);
    explicit TimeProgressedGameInfo(const ITimeProgressedGameInfo& info); // a copy for whoever keeps it
    // With what the game's skills, or the sandbox's defaults, make of the background time.
    static TimeProgressedGameInfo Create(GameBase& game, const DateTimeReplacement& utcNowNeverGoingBackwards,
                                         double secondsForeground, double secondsBackground);

    DateTimeReplacement UtcNowNeverGoingBackwards() const override { return now_; }
    double SecondsProgressedForeground() const override { return secondsForeground_; }
    double SecondsProgressedBackground() const override { return secondsBackground_; }
    double EarningSecondsProgressedBackground() const override { return earningSecondsBackground_; }
    float EarningMultiplierBackground() const override { return earningMultiplierBackground_; }
    float PassiveIncomeMultiplier() const override { return passiveIncomeMultiplier_; }
    float PassiveGamePointsMultiplier() const override { return passiveGamePointsMultiplier_; }

private:
    DateTimeReplacement now_;
    double secondsForeground_, secondsBackground_;
    double earningSecondsBackground_ = 0; // those of the background that earn, capped
    float earningMultiplierBackground_ = 0, passiveIncomeMultiplier_ = 0, passiveGamePointsMultiplier_ = 0;
};

} // namespace kt7
