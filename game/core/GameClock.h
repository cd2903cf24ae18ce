#pragma once

#include "contracts/game/DaysPlayed.h"
#include "core/dates/DateTimeReplacement.h"

#include <cstdint>

namespace kt7 {

// The time of one game, in UTC. It stands still while the device's clock is set back, also across restarts. By more
// than a day it isn't set back but put right: then the game goes on from there, and nothing is made up for.
class GameClock {
public:
    struct Saved {
        DateTimeReplacement LastUTCNowNeverGoingBackwards;
        DateTimeReplacement FirstInfrequentGameLoopUTC; // day 0 of the game; never until its first loop
    };

    explicit GameClock(const Saved& saved) : saved_(saved) {}

    DateTimeReplacement UTCNowNeverGoingBackwards(); // read at most once a frame
    DateTimeReplacement UTCNowNeverGoingBackwardsUncached();

    const Saved& Save() const { return saved_; }
    void MarkFirstLoop(const DateTimeReplacement& now);

    // Days begin at local midnight. All answer 0 before the first loop.
    int32_t GetDaysPlayedZeroBased(const DateTimeReplacement& utc) const;
    GameBaseDayPlayedTypes GetDaysPlayedType(const DateTimeReplacement& utc) const;
    double GetTimePlayedZeroBased(const DateTimeReplacement& utc) const;        // seconds
    float GetSecondsLeftThisDayZeroBased(const DateTimeReplacement& utc) const; // until local midnight

    // A day number from a save, as far as it can be true. Who flew west has played on tomorrow's day; a later one would
    // keep him from all that comes with a new day.
    int32_t PossibleDay(int32_t saved);

    // Seconds from one time to a later one; 0 when it isn't later.
    static double SecondsBetween(const DateTimeReplacement& from, const DateTimeReplacement& to);

private:
    DateTimeReplacement Advance(const DateTimeReplacement& now);

    Saved saved_;
};

} // namespace kt7
