/*
 * Checks the rules of a sandbox game: payments succeed without moving money, all requested
 * habitats are open, and the state outlives a restart. The fixture swaps the career of a
 * CareerStage for a new sandbox game, and the tests then act on whatever game the host currently
 * holds. Purchases, permissions and habitats are asked of the game directly, while the last test
 * lets the stage play, go away and restart before it compares persisted data.
 */
#include "game/modes/GameSandbox.h"

#include "contracts/items/PermissionResults.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "core/persistence/SaveResults.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/GamePermissions.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/modes/GameSandboxSettings.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <limits>

namespace kt7 {
namespace {

// Replaces the career by a sandbox game.
struct GameSandboxTest : testing::Test {
    GameSandboxTest() {
        const auto game = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
        stage.Host().RequestTakeOverAsMainGame(game, false);
    }
    // Looks the game up through the host on each call, so a test needs no reference that would
    // have to outlive stage.Restart().
    GameSandbox& Game() { return *stage.Host().TheGame()->AsSandbox(); }

    tests::CareerStage stage;
};

TEST_F(GameSandboxTest, NothingCostsAnything) {
    GameSandbox& game = Game();
    // Saving first gives a clean starting point. Otherwise the two SaveMightBeDirty() checks below
    // couldn't show that Payout marks the game as changed while Pay, SellFor and PayoutIAP don't.
    ASSERT_TRUE(game.SaveLocally().Success());
    const SimpleMonetaryValueStructBased money{Currencies::Diamond, 1'000'000};
    EXPECT_TRUE(game.CanAfford(money));
    EXPECT_TRUE(game.Pay(money, "x", true));
    EXPECT_TRUE(game.SellFor(money, true, false));
    EXPECT_FALSE(game.PayoutIAP(money));
    EXPECT_FALSE(game.SaveMightBeDirty());
    EXPECT_TRUE(game.Payout(money, true, false));
    EXPECT_TRUE(game.SaveMightBeDirty());
    EXPECT_EQ(game.Funds().Diamonds().Get(), 0);
    EXPECT_FALSE(game.Funds().IsUsed());

    // The level reported to callers is the largest int32_t, so even the highest requirement is
    // met, while the level kept in the game points stays at 0.
    EXPECT_EQ(game.Level(), std::numeric_limits<int32_t>::max());
    EXPECT_TRUE(game.HasReachedLevel(std::numeric_limits<int32_t>::max()));
    EXPECT_EQ(game.GamePoints().Level().Get(), 0);
    EXPECT_EQ(game.BuyNextSkillLevel(ILogicSkillTypes::AquaristMoreTanks).Value(),
              BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_TRUE(game.GetPriceBuyNextSkillLevel(ILogicSkillTypes::AquaristMoreTanks).IsNotApplicable());
    EXPECT_TRUE(game.GetIAPs(true).empty());
    // Even with 5 foreground coins configured, nothing is added over time, and so there is nothing
    // to subtract.
    const auto profit = game.CreateHiddenProfit({.HiddenProfitCoinsForeground = 5}, 9);
    EXPECT_FALSE(profit->AddCoinsForegroundForSeconds(1, 1));
    EXPECT_EQ(profit->SubtractCoinsForegroundRoundedDownAndReturnSubtracted(), 0);

    GameBase::PermissionsBaseImpl& permissions = game.Permissions();
    for (const PermissionResults granted : {permissions.CanXBreedAtAll(), permissions.SupportsSaltwater(),
                                            permissions.CanSetLights(), permissions.SupportsScattered()})
        EXPECT_EQ(granted, PermissionResults::Permission);
    for (const PermissionResults refused : {permissions.CanRecolorCreatures(), permissions.SupportsMissions(),
                                            permissions.SupportsSkills(), permissions.SupportsChangeWater()})
        EXPECT_EQ(refused, PermissionResults::NoPermissionAtAll);
}

TEST_F(GameSandboxTest, EveryHabitatCanBeUsed) {
    Habitats& habitats = Game().Habitats();
    EXPECT_EQ(habitats.Count(), 8);
    for (HabitatPrototype* const prototype : habitats.GetAvailablePrototypes()) {
        EXPECT_TRUE(habitats.CanUse(*prototype));
        EXPECT_EQ(habitats.GetPriceBuy(*prototype).Amount, 0);
    }
    // Buying takes the count from 8 to 9. The second purchase of the same prototype is refused for
    // lack of capacity and leaves the count at 9.
    HabitatPrototype& deep = *habitats.GetTheOnePrototype(HabitatAbstractedTypeExtensions::TypeToBeBought);
    EXPECT_EQ(habitats.Buy(deep).Value(), BuyResults::Success);
    EXPECT_EQ(habitats.Buy(deep).Value(), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(habitats.Count(), 9);
}

TEST_F(GameSandboxTest, PlaysAndComesBackAsItWas) {
    stage.Play(3);
    stage.Away(7200);
    // The toggle holds whether the confirmation is shown, so setting it to false makes
    // IsNotShown() true after the restart.
    EXPECT_TRUE(
        Game()
            .Settings()
            .GetNewToggleEncapsulationCallback(ConfirmationTypes::BuySkill, stage.Context().ObservableObjectContext())
            ->SetAndReturnIfSet(false));
    // Taken after the toggle was changed and before the restart, so that the comparison of the
    // settings covers the changed value.
    const GameSandboxCreationData before = GameSandboxCreationParameters::CreateFromGame(Game()).CreationData;
    stage.Restart();
    const GameSandboxCreationData after = Game().PersistReally()->CreationData;
    EXPECT_TRUE(Game().Settings().IsNotShown(ConfirmationTypes::BuySkill));
    EXPECT_EQ(after.Settings, before.Settings);
    EXPECT_EQ(after.Guid, before.Guid);
    EXPECT_EQ(after.GivenName, before.GivenName);
    EXPECT_EQ(after.FirstInfrequentGameLoopUTC, before.FirstInfrequentGameLoopUTC);
    EXPECT_EQ(after.FreeTimeWarpsLeft, 3);
}

} // namespace
} // namespace kt7
