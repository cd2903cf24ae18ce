/*
 * Lets a simulated career run through days, restarts and a shift of the time zone, and checks
 * which daily missions are drawn, when they are reset and what they pay. The fixture holds one
 * stage with a running game, and time passes only through that stage. A new day, a changed offset
 * or a raised number takes effect only with the next time step, so a short stretch of play stands
 * between such a change and the checks that depend on it.
 */
#include "contracts/missions/IDailyMission.h"
#include "core/observables/IObservableObject.h"
#include "game/missions/Missions.h"
#include "game/missions/MissionsRecord.h"
#include "game/missions/daily/DailyMissionBase.h"
#include "game/missions/daily/DailyMissionKinds.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace kt7 {
namespace {

using DailyTypes = IDailyMissionTypes;
constexpr double Hour = 3600;

class DailyMissionsTest : public testing::Test {
protected:
    // Asked for on every call and not kept in a field, as the tests quit and restart the game and
    // a kept reference could point into the game before.
    Missions& TheMissions() { return *stage.Game().Missions(); }
    // Keeps the order of the current list. The tests depend on it, since they expect the playing
    // mission in front and judge the second and third place by priority.
    std::vector<DailyTypes> Current() {
        std::vector<DailyTypes> types;
        for (IDailyMission* daily : TheMissions().CurrentDailyMissions()) types.push_back(daily->Type());
        return types;
    }
    // Reads the game as it stands at the time of the call, so it has to be asked on the same day
    // as the draw that it explains.
    bool CanBeDrawn(DailyTypes type) {
        const auto& pool = TheMissions().AllDailyMissionsList();
        return std::any_of(pool.begin(), pool.end(), [type](IDailyMission* each) { return each->Type() == type; }) &&
               stage.Game().HasReachedLevel(DailyMissionTypesExtensions::GetLevelRequired(type, &stage.Game())) &&
               DailyMissionTypesExtensions::ShouldBeConsidered(type, &stage.Game());
    }
    // Lets a day pass. The game notices the new day within two seconds.
    void NextDay() {
        stage.Away(24 * Hour);
        stage.Play(2);
    }

    tests::CareerStage stage;
};

int PriorityOf(DailyTypes type) { return DailyMissionTypesExtensions::GetPriority(type); }

TEST_F(DailyMissionsTest, EveryDayBringsOtherMissionsBesidePlaying) {
    int changes = 0;
    // Counts how often the list reports a change. A day that emptied the list and filled it again
    // in separate steps would push the number ahead of the day.
    TheMissions().CurrentDailyMissions().AddOnChanged(Fn([&changes] { ++changes; }));
    std::vector<DailyTypes> yesterday = Current();
    for (int day = 1; day <= 30; ++day) {
        SCOPED_TRACE(day);
        NextDay();
        EXPECT_EQ(changes, day);
        const std::vector<DailyTypes> today = Current();
        // Ends the test on an empty list, because today[0] would read past the end.
        ASSERT_FALSE(today.empty());
        ASSERT_LE(today.size(), 3u);
        EXPECT_EQ(today[0], DailyTypes::PlayForMinutes);
        // The second place may be missing, but it has no fallback to another priority as the third
        // one has.
        if (today.size() > 1) {
            EXPECT_EQ(PriorityOf(today[1]), 1);
        }
        // The third mission may have another priority than 2 only if yesterday had all missions of priority 2 that can
        // be drawn.
        if (today.size() == 3 && PriorityOf(today[2]) != 2) {
            // Searches for a counterexample: a type of priority 2 that could be drawn and wasn't
            // there yesterday should have got the third place.
            for (const DailyTypes type : platform::EnumValues<DailyTypes>())
                EXPECT_FALSE(PriorityOf(type) == 2 && CanBeDrawn(type) &&
                             std::count(yesterday.begin(), yesterday.end(), type) == 0)
                    << platform::EnumName(type);
        }
        // Starts at 1 because the playing mission returns each day and would fail the comparison
        // with yesterday.
        for (size_t i = 1; i < today.size(); ++i) {
            EXPECT_TRUE(DailyMissionTypesExtensions::ShouldBeConsidered(today[i], &stage.Game()));
            EXPECT_EQ(std::count(today.begin(), today.end(), today[i]), 1);
            EXPECT_EQ(std::count(yesterday.begin(), yesterday.end(), today[i]), 0) << platform::EnumName(today[i]);
        }
        yesterday = today;
    }
}

// A restart on the same day must keep the missions and their numbers, while a night with the game
// closed must reset the whole pool with a single draw.
TEST_F(DailyMissionsTest, ANightWithTheAppClosedResetsAndDrawsOnce) {
    NextDay();
    const std::vector<DailyTypes> evening = Current();
    const int day = TheMissions().DaysPlayedLastComputedUTC();
    // The number depends on the type, so a mission that came back with the number of another one
    // would be noticed.
    const auto numberOf = [](IDailyMission& daily) { return 1000 + SavedNumber(daily.Type()); };
    // Goes through the whole pool, so the numbers of missions that aren't active today are
    // compared as well. The cast skips those that don't count in whole numbers.
    for (IDailyMission* daily : TheMissions().AllDailyMissionsList())
        if (auto* counter = dynamic_cast<DailyMissionBaseWithIntNumber*>(daily))
            counter->IncreaseNumber(numberOf(*daily));
    stage.Play(2);
    stage.Restart();
    EXPECT_EQ(Current(), evening);
    for (IDailyMission* daily : TheMissions().AllDailyMissionsList())
        if (auto* counter = dynamic_cast<DailyMissionBaseWithIntNumber*>(daily)) {
            EXPECT_EQ(counter->TheActualNumber(), numberOf(*daily)) << platform::EnumName(daily->Type());
        }
    EXPECT_EQ(TheMissions().GetDailyMission(DailyTypes::SellCreatures)->DerivedState().Get(),
              IDailyMissionStates::DoneUnclaimed);

    // Starts recording only here, so that the draw of the first day isn't counted.
    const tests::RecordingLog log;
    stage.Quit();
    // The clock moves while no game is running. The new day is therefore found during the start or
    // the play after it, and both together may draw only once.
    stage.clock.Advance(24 * Hour);
    stage.Start();
    stage.Play(5);
    EXPECT_EQ(log.Count("daily missions:"), 1);
    EXPECT_EQ(TheMissions().DaysPlayedLastComputedUTC(), day + 1);
    for (IDailyMission* daily : TheMissions().AllDailyMissionsList()) {
        EXPECT_EQ(daily->DerivedState().Get(), IDailyMissionStates::Todo) << platform::EnumName(daily->Type());
        // The five seconds just played may already count for missions that measure time, hence a
        // small limit instead of zero.
        EXPECT_LT(dynamic_cast<DailyMissionBase&>(*daily).ValueFrom0To1(), 0.01f);
    }
}

// Flying east brings midnight earlier. Flying back must not start the same day again.
TEST_F(DailyMissionsTest, WhoFliesEastGetsTheMissionsOfTheNewDay) {
    stage.Away(9 * Hour); // that is, until 21:00, as the game began at noon
    stage.Play(2);
    const int day = TheMissions().DaysPlayedLastComputedUTC();
    const tests::RecordingLog log;
    // With an offset of 5 hours, 21:00 becomes 02:00 of the next day. The list crosses that
    // midnight twice, yet only one draw may be logged and the day may rise only by one.
    for (const int hours : {0, 5, 0, 5}) {
        stage.clock.SetOffsetHours(hours);
        stage.Play(2);
    }
    EXPECT_EQ(log.Count("daily missions:"), 1);
    EXPECT_EQ(TheMissions().DaysPlayedLastComputedUTC(), day + 1);
}

TEST_F(DailyMissionsTest, ADoneMissionPaysOnceAndOnlyOnItsDay) {
    NextDay();
    // The reference is used across both new days, so a new day has to reset this object and not
    // replace it.
    auto& playing =
        dynamic_cast<DailyMissionBaseWithFloatNumber&>(*TheMissions().GetDailyMission(DailyTypes::PlayForMinutes));
    IObservableObject<BigInt>& diamonds = stage.Game().Funds().Diamonds();
    int claims = 0;
    // Kept in a variable because the same listener has to be handed over again to take it off.
    const Action<IMission&> listener = Fn([&claims](IMission&) { ++claims; });
    TheMissions().ListenForClaimed(listener);

    playing.IncreaseNumber(1800);
    EXPECT_FALSE(playing.ClaimRewardAndUpdateState()); // the reward can only be claimed after the next time step
    stage.Play(2);
    EXPECT_EQ(playing.DerivedState().Get(), IDailyMissionStates::DoneUnclaimed);
    // Read directly before the claim, so that the difference of 1 is the reward alone.
    const BigInt before = diamonds.Get();
    EXPECT_TRUE(playing.ClaimRewardAndUpdateState());
    EXPECT_FALSE(playing.ClaimRewardAndUpdateState());
    EXPECT_EQ(diamonds.Get(), before + 1);
    EXPECT_EQ(claims, 1);
    TheMissions().UnlistenForClaimed(listener);

    NextDay();
    EXPECT_EQ(playing.DerivedState().Get(), IDailyMissionStates::Todo);
    playing.IncreaseNumber(1800);
    stage.Play(2);
    NextDay(); // the reward wasn't claimed
    EXPECT_FALSE(playing.ClaimRewardAndUpdateState());
    // The count of claims survives the daily reset, and the refused claim doesn't raise it.
    EXPECT_EQ(playing.TimesClaimed(), 1);
    EXPECT_EQ(claims, 1);
}

TEST_F(DailyMissionsTest, WhatThePlayerDidLongAgoIsNotOfferedAfterLoading) {
    MissionsCreationData data = TheMissions().GetCreationData();
    data.ActiveDailys.clear(); // so that MixInIgnoringUnknownEntries draws new ones
    // All three counters become 1: having done a thing once is enough for its mission not to be
    // offered.
    data.FiltersBoughtCountingOnly = data.CreaturesXBredCountingOnly =
        data.CreaturesCaughtInHabitatOutsideMissionCountingOnly = 1;
    // A single draw holds few missions and could lack these three by chance, so it is repeated.
    for (int i = 0; i < 50; ++i) {
        TheMissions().MixInIgnoringUnknownEntries(data);
        for (const DailyTypes type :
             {DailyTypes::BuyFilterForAquarium, DailyTypes::AddXBreedToLibrary, DailyTypes::CatchOutsideMission})
            EXPECT_EQ(std::ranges::count(Current(), type), 0);
    }
    data.ActiveDailys = {static_cast<int32_t>(DailyTypes::WinMissionAquascape)}; // is never drawn
    TheMissions().MixInIgnoringUnknownEntries(data);
    // The saved entry isn't taken over, and no draw fills the gap, in contrast to the empty list
    // above.
    EXPECT_EQ(Current(), std::vector<DailyTypes>());
}

} // namespace
} // namespace kt7
