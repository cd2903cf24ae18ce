#include "game/modes/GameReal.h"

#include "game/modes/GameRealRecord.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

TEST(GameReal, NewCareerPlays) {
    tests::CareerStage stage;
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1500);
    stage.Play(5);
}

} // namespace
} // namespace kt7
