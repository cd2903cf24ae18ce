/*
 * Builds saved games whose last-played time lies ahead of the clock, behind it or is missing, adds
 * a corrupted one, and checks the order and the dates of the list made from them. An expected
 * table is compared with that list position by position.
 */
#include "core/dates/DateTimeReplacement.h"
#include "game/core/TypedGamePersisted.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealRecord.h"
#include "support/game/CareerStage.h"
#include "ui/encapsulations/TypedGamePersistedEncapsulation.h"

#include <gtest/gtest.h>

#include <optional>

namespace kt7 {
namespace {

TEST(SavedGamesTest, TheNewestIsTheFirstAndImpossibleDatesAreHidden) {
    tests::CareerStage stage;
    const DateTime now = DateTimeReplacement::UTCNowCachedCanBeCheated().DateTime();
    const auto playedInDays = [&](std::optional<int> days) {
        const auto game = std::make_shared<TypedGamePersisted>(stage.Game());
        // The offset is in seconds, 86'400 to a day, so -9 lies 777'600 seconds back. No value
        // stores a raw 0, which must show no date.
        game->Real->CreationData.LastInfrequentGameLoopUTCNeverGoingBackwards =
            days ? now.AddSeconds(*days * 86'400.0).ToBinary() : 0;
        return game;
    };
    const auto damaged = TypedGamePersisted::CreateCorrupted(Guid::New(), {1}, {});
    const auto never = playedInDays({}), future = playedInDays(9), old = playedInDays(-9), latest = playedInDays(-1);
    const auto listed = TypedGamePersistedEncapsulation::Create({damaged, never, old, latest, future});
    // The game dated nine days ahead still sorts first, but its date must be empty.
    const struct {
        std::shared_ptr<TypedGamePersisted> Game;
        bool HasDate;
    } expected[] = {{future, false}, {latest, true}, {old, true}, {never, false}, {damaged, false}};
    ASSERT_EQ(listed.size(), std::size(expected));
    for (size_t i = 0; i < listed.size(); ++i) {
        EXPECT_TRUE(TypedGamePersistedEncapsulation(expected[i].Game, 0).ConsiderSameUnderlyingModel(listed[i].get()))
            << i;
        EXPECT_EQ(listed[i]->GetDateLastPlayed(stage.UIContext()).empty(), !expected[i].HasDate) << i;
    }
}

} // namespace
} // namespace kt7
