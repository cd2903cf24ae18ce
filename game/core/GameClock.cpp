#include "game/core/GameClock.h"

#include <algorithm>

namespace kt7 {

DateTimeReplacement GameClock::UTCNowNeverGoingBackwards() {
    return Advance(DateTimeReplacement::UTCNowCachedCanBeCheated());
}

DateTimeReplacement GameClock::UTCNowNeverGoingBackwardsUncached() {
    return Advance(DateTimeReplacement(DateTimeReplacement::GetUTCNowRealSystem()));
}

DateTimeReplacement GameClock::Advance(const DateTimeReplacement& now) {
    constexpr int FirstYear = 2025; // an empty battery sets the clock far before that
    DateTimeReplacement& last = saved_.LastUTCNowNeverGoingBackwards;
    const bool putRight = SecondsBetween(now, last) > LongestWait && now.DateTime() > DateTime(FirstYear, 1, 1);
    if (now > last || putRight) last = now;
    if (saved_.FirstInfrequentGameLoopUTC > last) saved_.FirstInfrequentGameLoopUTC = last;
    return last;
}

void GameClock::MarkFirstLoop(const DateTimeReplacement& now) {
    if (saved_.FirstInfrequentGameLoopUTC.DateTime().IsNever()) saved_.FirstInfrequentGameLoopUTC = now;
}

int32_t GameClock::GetDaysPlayedZeroBased(const DateTimeReplacement& utc) const {
    const DateTimeReplacement& first = saved_.FirstInfrequentGameLoopUTC;
    if (utc.DateTime().IsNever() || first.DateTime().IsNever()) return 0;
    return utc.AsLocal().DateTime().DayNumber() - first.AsLocal().DateTime().DayNumber();
}

int32_t GameClock::PossibleDay(int32_t saved) {
    const int32_t today = GetDaysPlayedZeroBased(UTCNowNeverGoingBackwards());
    return saved > today + 1 ? today : saved;
}

GameBaseDayPlayedTypes GameClock::GetDaysPlayedType(const DateTimeReplacement& utc) const {
    return GetDaysPlayedZeroBased(utc) > 4 ? GameBaseDayPlayedTypes::AdvancedPlayer : GameBaseDayPlayedTypes::NewPlayer;
}

double GameClock::GetTimePlayedZeroBased(const DateTimeReplacement& utc) const {
    const DateTimeReplacement& first = saved_.FirstInfrequentGameLoopUTC;
    if (utc.DateTime().IsNever() || first.DateTime().IsNever()) return 0;
    return (utc - first).TotalSeconds();
}

float GameClock::GetSecondsLeftThisDayZeroBased(const DateTimeReplacement& utc) const {
    if (utc.DateTime().IsNever() || saved_.FirstInfrequentGameLoopUTC.DateTime().IsNever()) return 0;
    constexpr int64_t TicksPerDay = 864'000'000'000;
    const int64_t sinceMidnight = utc.AsLocal().DateTime().Ticks() % TicksPerDay;
    return static_cast<float>(TimeSpan{TicksPerDay - sinceMidnight}.TotalSeconds());
}

double GameClock::SecondsBetween(const DateTimeReplacement& from, const DateTimeReplacement& to) {
    return std::max((to - from).TotalSeconds(), 0.0);
}

} // namespace kt7
