/*
 * Runs the same trade through a tank, a deep habitat and the storage, and expects the same rules
 * from each. For every container it first provokes the refusals one by one and checks that nothing
 * changed, then buys and sells one creature, and at last fills the container until it has no room.
 * The balance is set before each step so that just one reason for a refusal remains. A nursery,
 * which doesn't support such purchases, is checked at the end.
 */
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <tuple>

namespace kt7 {
namespace {

// Tests the trade with creatures in a tank, a deep habitat and the storage.
class CreatureTradeTest : public testing::Test {
protected:
    BigInt Coins() { return game.Funds().Coins().Get(); }
    // Clears the balance first, so that exactly this amount is left. The tests need this to stand
    // one coin below a price or right at it.
    void LeaveCoins(const BigInt& amount) {
        game.Pay({Currencies::Coin, Coins()}, "test", true);
        game.Payout({Currencies::Coin, amount}, true, true);
    }
    CreaturePrototype& Kind(const std::string& id) { return *game.Creatures().GetTheOnePrototype(Identifier(id)); }
    // Returns a kind of this shop that is sold for coins. `isLocked` tells whether it needs a higher level.
    CreaturePrototype& Offered(ContainerWithCreaturesBase& shop, bool isLocked) {
        // Takes the first match. If `isLocked` is false the level must have been reached, and if
        // it is true it must not. Kinds sold for another currency are passed over because the
        // tests control only the coins.
        for (const auto& kind : shop.GetAvailableCreaturePrototypesShop())
            if (game.HasReachedLevel(kind->GameLevelRequired()) != isLocked &&
                shop.GetPriceBuy(*kind, MaturityStates::Adult).Currency == Currencies::Coin)
                return *kind;
        // Fails the test with a clear message if the shop has no such kind, as a reference can't
        // be empty.
        throw std::logic_error("no such kind");
    }
    int32_t Achieved(IAchievementMissionTypes type) {
        auto* const mission = game.Missions()->GetAchievementMission(type);
        return dynamic_cast<AchievementMissionBaseWithNumber<int32_t>&>(*mission).TheActualNumber();
    }
    // The test unpacks these values by position, so their order matters there.
    auto State(ContainerWithCreaturesBase& container) {
        return std::tuple(Coins(), game.GamePoints().Points().Get(), container.Creatures().Count(),
                          Achieved(IAchievementMissionTypes::PurchaseCreatures),
                          Achieved(IAchievementMissionTypes::SellCreatures));
    }

    // Must stay above `game`, which is initialised from it.
    tests::CareerStage stage;
    GameReal& game = stage.Game();
};

TEST_F(CreatureTradeTest, IsTheSameEverywhere) {
    Aquarium& tank = tests::OwnTank(game);
    const auto deep = game.Habitats()
                          .GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep)
                          ->GetDefaultCreationParameters()
                          .Create(game);
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    struct Case {
        ContainerWithCreaturesBase &Container, &Shop; // `Shop` offers the kinds that are bought for `Container`
        std::string Stranger;                         // a kind that can't live there because of its water or type
    };
    for (const Case& c :
         {Case{tank, tank, "cpd10"}, Case{*deep, *deep, "cpd1"}, Case{*game.Storages().TheItems()[0], tank, "cpd9"}}) {
        SCOPED_TRACE(platform::EnumName(c.Container.ContainerType()));
        CreaturePrototype& kind = Offered(c.Shop, false);
        // Asks the container that will charge the price and not the shop that offers the kind,
        // since for the storage these are two different containers.
        const BigInt price = c.Container.GetPriceBuy(kind, MaturityStates::Adult).Amount;
        const auto buy = [&](CreaturePrototype& prototype, MaturityStates state) {
            return c.Container.BuyCreatureViaPrototype(prototype, state, nullptr).Value1();
        };
        const auto refuses = [&](BuyResults expected, CreaturePrototype& prototype, MaturityStates state) {
            const auto before = State(c.Container);
            EXPECT_EQ(buy(prototype, state), expected);
            EXPECT_EQ(State(c.Container), before);
        };
        // Plenty of coins, so the next three refusals can't come from the funds.
        LeaveCoins(1'000'000);
        refuses(BuyResults::ErrorIncompatible, kind, MaturityStates::Egg);
        refuses(BuyResults::ErrorIncompatible, Kind(c.Stranger), MaturityStates::Adult);
        refuses(BuyResults::ErrorInsufficientLevel, Offered(c.Shop, true), MaturityStates::Adult);
        // One coin too few is refused here and the exact price is accepted below, which fixes the
        // limit from both sides.
        LeaveCoins(price - 1);
        refuses(BuyResults::ErrorInsufficientFunds, kind, MaturityStates::Adult);

        LeaveCoins(price);
        // The game and its missions are shared by all the cases, so the counts go on growing and
        // only their differences can be checked.
        auto [coins, points, count, bought, sold] = State(c.Container);
        EXPECT_EQ(buy(kind, MaturityStates::Adult), BuyResults::Success);
        EXPECT_EQ(Coins(), 0);
        EXPECT_GT(game.GamePoints().Points().Get(), points);
        EXPECT_EQ(c.Container.Creatures().Count(), count + 1);

        // Relies on a new creature being added at the end.
        Creature& creature = *c.Container.Creatures().ToArray().back();
        // Asked before the sale, because the creature may be gone afterwards.
        const BigInt worth = c.Container.GetPriceSell(true, creature).Amount;
        EXPECT_EQ(c.Container.SellCreature(&creature).Value(), SellResults::Success);
        // The purchase left no coins, so the balance is just what the sale paid.
        EXPECT_EQ(Coins(), worth);
        EXPECT_EQ(c.Container.Creatures().Count(), count);
        // Selling the creature again doesn't take back the purchase.
        EXPECT_EQ(Achieved(IAchievementMissionTypes::PurchaseCreatures), bought + 1);
        EXPECT_EQ(Achieved(IAchievementMissionTypes::SellCreatures), sold + 1);

        LeaveCoins(1'000'000);
        while (buy(kind, MaturityStates::Adult) == BuyResults::Success)
            ASSERT_LT(c.Container.Creatures().Count(), 1000);
        // The loop ends at any refusal. If the coins had run out before the room did, this would
        // fail.
        refuses(BuyResults::ErrorNoCapacity, kind, MaturityStates::Adult);
    }
    EXPECT_EQ(nursery->BuyCreatureViaPrototype(Kind("cpd1"), MaturityStates::Adult, nullptr).Value1(),
              BuyResults::ErrorNotSupported);
}

} // namespace
} // namespace kt7
