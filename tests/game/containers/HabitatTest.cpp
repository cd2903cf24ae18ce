/*
 * Takes the habitats of a career game through purchase, sale, restocking, growth and saving. Tests
 * reach them through the Habitats collection, which checks level, room and coins, and then hand
 * time directly to one habitat instead of running the whole game. Coins are set just before the
 * step under test, so a balance shows exactly what that step took or paid. The helpers ask the
 * stage for the game on each call, so they still work after a restart, while references taken
 * earlier belong to the game before it.
 */
#include "game/containers/habitats/Habitat.h"

#include "contracts/creatures/CreatureSources.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameContextImpl.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "platform/maths/Random.h"
#include "support/game/OwnedTank.h"
#include "support/game/SavedRecords.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace kt7 {
namespace {

using HabitatTypes = ILogicHabitatPrototypeHabitatTypes;

class HabitatTest : public testing::Test {
protected:
    GameReal& Game() { return stage.Game(); }
    Habitats& All() { return Game().Habitats(); }
    Habitat& Of(HabitatTypes type) {
        // Returns the first habitat of the type and throws if there is none, so a test stops here
        // instead of going on with a null pointer. Ask again after a removal, a sale or a restart,
        // since the reference points into the list as it was.
        for (const auto& habitat : All().TheItems())
            if (habitat->Prototype()->HabitatType() == type) return *habitat;
        throw std::logic_error("no such habitat");
    }
    // Gives the seconds to this one habitat, without a frame of the stage. Foreground and
    // background time are separate because habitats treat them differently: the exchange of
    // creatures counts the first, the hidden profit is tested with the second.
    void Pass(Habitat& habitat, double foreground, double background = 0) {
        habitat.TimeProgressedGame(
            TimeProgressedGameInfo::Create(Game(), Game().UTCNowNeverGoingBackwards(), foreground, background),
            &Game());
    }
    BigInt Coins() { return Game().Funds().Coins().Get(); }
    // Pays away the whole balance before paying out the amount, so the result is the amount itself
    // and not a sum with what was left over from earlier steps.
    void LeaveCoins(int64_t amount) {
        Game().Pay({Currencies::Coin, Coins()}, "test", true);
        Game().Payout({Currencies::Coin, amount}, true, true);
    }
    // Needed before purchases that depend on the level: without these points, Buy refuses a deep
    // habitat even when the coins suffice.
    void ReachTheTop() { Game().AddGamePoints(BigInt(1'000'000'000), false); }

    tests::CareerStage stage;
};

TEST_F(HabitatTest, ANewGameOwnsEightInhabitedAreas) {
    std::vector<HabitatTypes> types;
    std::vector<Bytes> before;
    for (const auto& habitat : All().TheItems()) {
        types.push_back(habitat->Prototype()->HabitatType());
        EXPECT_EQ(habitat->GetUsedSlotCount(), habitat->GetMaximumSlotCount(true));
        // Keeps the saved bytes and not the habitats, because these values must outlive the
        // restart. Comparing bytes also covers every saved field at once, the creatures included.
        before.push_back(*tests::Saved(habitat->GetCreationData()));
    }
    EXPECT_THAT(types, testing::ElementsAre(HabitatTypes::Fresh_AmazonBasin, HabitatTypes::Fresh_LakeMalawi,
                                            HabitatTypes::Fresh_LakeTanganyaki, HabitatTypes::Fresh_SoutheastAsia,
                                            HabitatTypes::Reef_Caribbean, HabitatTypes::Reef_CentralPacific,
                                            HabitatTypes::Reef_Oceania, HabitatTypes::Reef_RedSea));
    // Eight places are taken from the start, so exactly one is left for a purchase.
    EXPECT_EQ(All().GetMaxCapacity(), 9);

    stage.Restart();
    std::vector<Bytes> after;
    for (const auto& habitat : All().TheItems()) after.push_back(*tests::Saved(habitat->GetCreationData()));
    EXPECT_EQ(after, before);
}

TEST_F(HabitatTest, DeepHabitatsAreBoughtAndSold) {
    HabitatPrototype& deep = *All().GetTheOnePrototype(HabitatTypes::OceanDeep);
    LeaveCoins(20'000);
    EXPECT_EQ(All().Buy(deep).Value(), BuyResults::ErrorInsufficientLevel);
    ReachTheTop();
    // One coin short of the price of 20'000. The refused purchase must leave both the count and
    // the balance as they were.
    LeaveCoins(19'999);
    EXPECT_EQ(All().Buy(deep).Value(), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(All().Count(), 8);
    EXPECT_EQ(Coins(), 19'999);

    LeaveCoins(20'000);
    EXPECT_EQ(All().CanBuy(deep).Value(), BuyResults::Success);
    EXPECT_EQ(All().Buy(deep).Value(), BuyResults::Success);
    EXPECT_EQ(Coins(), 0);
    ASSERT_EQ(All().Count(), 9);
    // The price is there again, so the only obstacle is room: 9 of 9 places are taken. Nothing may
    // be charged for this attempt either.
    LeaveCoins(20'000);
    EXPECT_EQ(All().Buy(deep).Value(), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(Coins(), 20'000);

    Habitat& habitat = Of(HabitatTypes::OceanDeep);
    EXPECT_FALSE(habitat.GivenName().empty());
    EXPECT_EQ(habitat.SetGivenName("Abyss"), IGivenNamedWritableSetGivenNameResults::Success);
    // Makes the habitat the current one, so that the sale has something to clear. Otherwise the
    // check for a null HabitatWorkingOn below would prove nothing.
    habitat.WorkOnContainer();
    // With an empty purse, the balance after the sale is the sales price itself: half of 20'000.
    LeaveCoins(0);
    EXPECT_EQ(All().Sell(&habitat).Value(), SellResults::Success);
    EXPECT_EQ(Coins(), 10'000);
    EXPECT_EQ(Game().HabitatWorkingOn(), nullptr);
    EXPECT_EQ(All().Count(), 8);
    // Areas that every new game owns bring no coins.
    EXPECT_EQ(All().GetPriceSell(true, true, Of(HabitatTypes::Reef_RedSea)).Amount, 0);
}

TEST_F(HabitatTest, AMissingAreaReturnsWhileThereIsRoom) {
    const auto remove = [&] { All().Items().Remove(&Of(HabitatTypes::Reef_Caribbean)); };
    remove();
    All().EnsureAutomaticallyAdded();
    EXPECT_EQ(All().Count(), 8);
    // The area comes back at the end of the list: it was at index 4 of the new game and is now at
    // index 7.
    EXPECT_EQ(All().TheItems()[7]->Prototype()->HabitatType(), HabitatTypes::Reef_Caribbean);

    // Restore adds a habitat without asking for room, level or coins. That is how the list can
    // exceed its limit here.
    const auto own = [&] {
        All().Items().Restore(
            All().GetTheOnePrototype(HabitatTypes::OceanDeep)->GetDefaultCreationParameters().Create(Game()));
    };
    own(), own(); // now there is one more than the limit
    // Leaves 10 - 1 = 9 habitats, which is the limit again. The missing area therefore finds no
    // room and stays away, and the count remains 9 instead of becoming 10.
    remove();
    All().EnsureAutomaticallyAdded();
    EXPECT_EQ(All().Count(), 9);
}

TEST_F(HabitatTest, DeepHabitatsAreStockedLikeTanks) {
    ReachTheTop();
    LeaveCoins(100'000);
    const auto deep = All().GetTheOnePrototype(HabitatTypes::OceanDeep)->GetDefaultCreationParameters().Create(Game());
    // Restoring costs nothing, so all 100'000 coins remain for the creatures.
    All().Items().Restore(deep);
    EXPECT_EQ(deep->GetMaximumSlotCount(true), 8);
    const auto offered = deep->GetAvailableCreaturePrototypesShop();
    ASSERT_FALSE(offered.empty());
    const auto buy = [&](MaturityStates state) {
        return deep->BuyCreatureViaPrototype(*offered[0], state, nullptr).Value1();
    };
    // All eight places are still free at this point, so the refusal is about the egg and not about
    // room.
    EXPECT_EQ(buy(MaturityStates::Egg), BuyResults::ErrorIncompatible);
    for (int i = 0; i < 8; ++i) EXPECT_EQ(buy(MaturityStates::Juvenile), BuyResults::Success);
    const BigInt before = Coins();
    // The ninth purchase meets a full habitat. It must fail before any coins are taken.
    EXPECT_EQ(buy(MaturityStates::Juvenile), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(Coins(), before);
    EXPECT_TRUE(Of(HabitatTypes::Reef_RedSea).GetAvailableCreaturePrototypesShop().empty());

    // Creatures in deep habitats grow, and raise the habitat's sales price.
    Creature& shark = *deep->Creatures().TheItems()[0];
    const float size = shark.VirtualSizeBetween0And1().Get();
    Pass(*deep, 30);
    EXPECT_GT(shark.VirtualSizeBetween0And1().Get(), size);
    // An empty deep habitat sells for 10'000, half its price, so anything above that comes from
    // the creatures in it.
    EXPECT_GT(All().GetPriceSell(false, false, *deep).Amount, 10'000);
}

TEST_F(HabitatTest, ShallowAreasAreUsedOnceTheirRightIsBought) {
    ReachTheTop();
    LeaveCoins(100'000);
    struct Case {
        HabitatTypes Type;
        int Price;
    };
    // Each area is already in the list, so Buy adds only the right to use it. The three prices sum
    // to 17'000, well within the 100'000 coins, and the count is still 8 afterwards.
    for (const Case& c : {Case{HabitatTypes::Fresh_SoutheastAsia, 2'000}, Case{HabitatTypes::Reef_Oceania, 5'000},
                          Case{HabitatTypes::Fresh_LakeMalawi, 10'000}}) {
        HabitatPrototype& prototype = *All().GetTheOnePrototype(c.Type);
        const BigInt before = Coins();
        // A whole day passes before the right is bought and must yield nothing. The half day after
        // the purchase fills half of the maximum, which shows that the day was long enough to be
        // noticed.
        Pass(Of(c.Type), 0, 86'400);
        EXPECT_EQ(Of(c.Type).HiddenProfit().DiamondsAccumulated(), 0);
        EXPECT_FALSE(All().CanUse(prototype));
        EXPECT_EQ(All().Buy(prototype).Value(), BuyResults::Success);
        EXPECT_EQ(Coins(), before - c.Price);
        EXPECT_TRUE(All().CanUse(prototype));
        EXPECT_EQ(All().GetPriceBuy(prototype).Amount, 0);
        Pass(Of(c.Type), 0, 43'200);
        EXPECT_NEAR(Of(c.Type).HiddenProfit().DiamondsAccumulated(), Of(c.Type).HiddenProfit().MaxDiamonds() / 2, 1e-6);
    }
    EXPECT_EQ(All().Count(), 8);

    // The right has to be part of the save. The prototypes are fetched anew, because those from
    // the loop belong to the game before the restart.
    stage.Restart();
    EXPECT_FALSE(All().CanUse(*All().GetTheOnePrototype(HabitatTypes::Reef_RedSea)));
    HabitatPrototype& bought = *All().GetTheOnePrototype(HabitatTypes::Reef_Oceania);
    EXPECT_TRUE(All().CanUse(bought));
    EXPECT_EQ(All().Buy(bought).Value(), BuyResults::ErrorAlreadyBought);
}

TEST_F(HabitatTest, ADiscoveryComesOnlyIntoTheLastPlace) {
    ReachTheTop();
    Habitat& reef = Of(HabitatTypes::Reef_RedSea);
    const auto isDiscovery = [](const std::shared_ptr<Creature>& creature) {
        return LogicSourcedSourcesExtensions::IsDiscovery(creature->CreaturePrototype().Source());
    };
    const auto discoveries = [&] { return std::ranges::count_if(reef.Creatures().TheItems(), isDiscovery); };
    // Removes all discoveries, and other creatures from the front until no more than the given
    // number remain. It walks the result of ToArray because Remove changes the list during the
    // loop.
    const auto leave = [&](int creatures) {
        for (const auto& creature : reef.Creatures().ToArray())
            if (isDiscovery(creature) || reef.Creatures().Count() > creatures) reef.Creatures().Remove(creature.get());
    };
    // Scripts the same roll often enough for all places filled in this second, then clears the
    // script so that later steps don't draw from it.
    const auto refill = [&](double luck) {
        stage.world.Chance().Script({luck, luck, luck, luck, luck, luck, luck, luck, luck, luck, luck, luck});
        Pass(reef, 1);
        stage.world.Chance().Script({});
        EXPECT_EQ(reef.GetUsedSlotCount(), reef.GetMaximumSlotCount(true));
    };
    leave(reef.GetMaximumSlotCount(true) - 3);
    // With three free places, rolls of 0.06 are too high for a discovery. Rolls of 0 would allow
    // one for each place, yet only the last place gets it.
    refill(0.06);
    EXPECT_EQ(discoveries(), 0);
    leave(reef.GetMaximumSlotCount(true) - 3);
    refill(0);
    EXPECT_EQ(discoveries(), 1);
    EXPECT_TRUE(isDiscovery(reef.Creatures().ToArray().back()));
    // Frees one place while the discovery, which is at the back, stays. Even the luckiest roll
    // then brings no second one.
    reef.Creatures().Remove(reef.Creatures().ToArray().front().get());
    refill(0);
    EXPECT_EQ(discoveries(), 1);
}

TEST_F(HabitatTest, WhileDivingOneCreatureAMinuteIsExchanged) {
    Habitat& reef = Of(HabitatTypes::Reef_RedSea);
    const int full = reef.GetMaximumSlotCount(true);
    auto& session = dynamic_cast<GameSessionManagerStandIn&>(*stage.Context().SessionManager());
    // Returns how many places are empty after the time has passed. A creature is removed in one
    // step and replaced in the next, so 1 means that an exchange is under way.
    const auto left = [&](double foreground, double background = 0) {
        Pass(reef, foreground, background);
        return full - reef.GetUsedSlotCount();
    };
    EXPECT_EQ(left(1000), 0); // the player isn't diving
    reef.WorkOnContainer();
    session.IsWindowOpen = true;
    EXPECT_EQ(left(1000), 0);
    session.IsWindowOpen = false;
    // Neither the background seconds nor the 2000 seconds from before count. Only 59 do, and the
    // next foreground second completes the minute.
    EXPECT_EQ(left(59, 1000), 0);
    EXPECT_EQ(left(1), 1);
    EXPECT_EQ(left(1), 0); // a new creature has replaced it

    // After a very long time, one creature is exchanged in each of the next steps, but not more often than there are
    // creatures.
    EXPECT_EQ(left(1e6), 1);
    // A million seconds hold over 16'000 minutes, but the debt is capped at the number of places.
    // The call above took the first creature, and the full - 1 steps here replace one and take
    // another without needing more time. The last call only replaces.
    for (int step = 1; step < full; ++step) EXPECT_EQ(left(0), 1) << step;
    EXPECT_EQ(left(0), 0);
}

TEST_F(HabitatTest, WhatIsOwnedStaysAndWildStrangersLeave) {
    // Builds a habitat from a record with 60 creatures and reads its record back, so the
    // difference shows what building keeps. The last creature has a prototype that this game
    // doesn't know.
    const auto rebuilt = [&](HabitatTypes type) {
        HabitatCreationData data = All().GetTheOnePrototype(type)->GetDefaultCreationParameters().CreationData;
        data.Creatures.assign(60, tests::CreatureData(Game(), "cpd1"));
        data.Creatures.back().Prototype = Identifier("of-a-newer-game");
        data.HiddenProfitDiamonds = 0.5;
        return HabitatCreationParameters(data).Create(Game())->GetCreationData();
    };
    // A deep habitat has 8 places but keeps all 60 records, even the unknown one. The area below
    // returns 59, so it lets one go.
    const HabitatCreationData deep = rebuilt(HabitatTypes::OceanDeep);
    ASSERT_EQ(deep.Creatures.size(), 60);
    EXPECT_EQ(deep.Creatures.back().Prototype, Identifier("of-a-newer-game"));
    EXPECT_NEAR(deep.HiddenProfitDiamonds, 0.5, 1e-4);
    EXPECT_EQ(rebuilt(HabitatTypes::Fresh_AmazonBasin).Creatures.size(), 59);
}

} // namespace
} // namespace kt7
