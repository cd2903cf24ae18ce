/*
 * Checks how long a mission stays blocked after a payout, with all times given as seconds from one
 * fixed date. Each case of the table goes through an update, an early end and a later update, and
 * a last part follows a clock that was set back.
 */
#include "game/missions/main/MissionCoolDown.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

DateTimeReplacement At(double seconds) { return DateTimeReplacement(DateTime(2030, 1, 1).AddSeconds(seconds)); }

TEST(MissionCoolDownTest, BlocksForTheSecondsSinceTheLastPayout) {
    const tests::CoreManagers managers;
    const struct {
        const char* Case;
        DateTimeReplacement LastPaidOut;
        double Now;
        float SecondsLeft;
    } cases[] = {
        {"never paid", {}, 0, 0},    {"just paid", At(0), 0, 3600},        {"half a second left", At(0), 3599.5, 0.5f},
        {"run out", At(0), 3600, 0}, {"clock set back", At(100), 0, 3600},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.Case);
        MissionCoolDown coolDown(managers.ObservableContext());
        coolDown.LastPaidOutUTC = each.LastPaidOut;
        // In the last case the payout at 100 lies ahead of the time 0, and 3600 seconds are left,
        // not 3700.
        coolDown.UpdateInSeconds(At(each.Now), 3600);
        EXPECT_EQ(coolDown.SecondsLeft().Get(), each.SecondsLeft);
        EXPECT_EQ(coolDown.State(), each.SecondsLeft > 0 ? IMainMissionStates::CanBePlayedLaterInTime
                                                         : IMainMissionStates::CanBePlayedNow);
        coolDown.End(At(each.Now), 3600); // the player pays to play at once
        EXPECT_EQ(coolDown.SecondsLeft().Get(), 0);
        // An early end must last, so an update ten seconds later may not bring the block back.
        coolDown.UpdateInSeconds(At(each.Now + 10), 3600);
        EXPECT_EQ(coolDown.SecondsLeft().Get(), 0);
    }
    MissionCoolDown coolDown(managers.ObservableContext());
    coolDown.LastPaidOutUTC = At(100);
    // This update finds the payout in the future and counts from 0 instead, so at 59 of 60 seconds
    // 1 is left.
    coolDown.UpdateInSeconds(At(0), 60);
    coolDown.UpdateInSeconds(At(59), 60); // the waiting time starts again when the clock is set back
    EXPECT_EQ(coolDown.SecondsLeft().Get(), 1);
}

} // namespace
} // namespace kt7
