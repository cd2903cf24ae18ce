/*
 * Tests aquariums inside a running career: their water, their trade, their income, their reminders
 * and their copies. Most tests put a tank into the game from prepared creation data, then let time
 * pass or buy and sell, and compare the tank with the player's funds. Money belongs to the game
 * and not to the tank, so the tests set the coins to a known amount or remember them before each
 * deal. Refused deals are checked as well, for they must leave funds and contents as they were.
 */
#include "game/containers/aquariums/Aquarium.h"

#include "contracts/services/Notifications.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Gravel.h"
#include "game/placed/Gravels.h"
#include "game/standins/UIStandIns.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

namespace kt7 {
namespace {

constexpr double Day = 86400;

// A time step with 100 seconds in the foreground and 100 in the background, and with multipliers as skills give them.
struct Step final : ITimeProgressedGameInfo {
    DateTimeReplacement UtcNowNeverGoingBackwards() const override { return {}; }
    double SecondsProgressedForeground() const override { return 100; }
    double SecondsProgressedBackground() const override { return 100; }
    double EarningSecondsProgressedBackground() const override { return 100; }
    float EarningMultiplierBackground() const override { return 0.5f; }
    float PassiveIncomeMultiplier() const override { return 2; }
    float PassiveGamePointsMultiplier() const override { return 2; }
};

// The game is a reference taken from the stage, so the stage has to be declared first.
class AquariumTest : public testing::Test {
protected:
    tests::CareerStage stage;
    GameReal& game = stage.Game();

    BigInt Coins() { return game.Funds().Coins().Get(); }
    void Give(Currencies currency, int64_t amount) { game.Payout({currency, amount}, true, true); }
    // Sets the player's coins to this amount.
    void LeaveCoins(int64_t amount) {
        // Pays away all that is there before giving the new amount, so the result does not depend
        // on what the career started with or earned earlier.
        game.Pay({Currencies::Coin, Coins()}, "test", true);
        if (amount > 0) Give(Currencies::Coin, amount);
    }
    void Pass(Aquarium& tank, double foreground, double background = 0) {
        tank.TimeProgressedGame(
            TimeProgressedGameInfo::Create(game, game.UTCNowNeverGoingBackwards(), foreground, background), &game);
    }
    std::shared_ptr<CreaturePrototype> Kind(const std::string& id) {
        return game.Creatures().GetTheOnePrototype(Identifier(id));
    }
};

TEST_F(AquariumTest, WaterTurnsWithinEightDays) {
    Aquarium& tank = tests::OwnTank(game);
    tank.ChangeWaterNow();
    struct Case {
        double Days;
        WaterChangeableStates State;
        float Cleanliness;
    };
    // The days count from the last change of the water. The state worsens step by step, but the
    // cleanliness stays at 1 for seven days and then falls evenly during the eighth: 0.5 after 7.5
    // days, 0 after 8. It must not go below 0 on day 9.
    const Case cases[] = {{0, WaterChangeableStates::Clean, 1},         {4, WaterChangeableStates::Okay, 1},
                          {6, WaterChangeableStates::Dirty, 1},         {7, WaterChangeableStates::VeryDirty, 1},
                          {7.5, WaterChangeableStates::VeryDirty, 0.5}, {8, WaterChangeableStates::ExtremelyDirty, 0},
                          {9, WaterChangeableStates::ExtremelyDirty, 0}};
    // The cases hold absolute days while the tank wants the time since the last step. From day 4
    // to day 6 two days pass, one of them in the foreground and one in the background.
    double passed = 0;
    for (const Case& c : cases) {
        // Half of the time passes while the game is closed. It counts in the same way.
        Pass(tank, (c.Days - passed) * Day / 2, (c.Days - passed) * Day / 2);
        passed = c.Days;
        EXPECT_EQ(tank.WaterChangeableState().Get(), c.State) << c.Days;
        EXPECT_FLOAT_EQ(tank.CleanlinessBetween0DirtyAnd1Clean(), c.Cleanliness) << c.Days;
    }
    tank.ChangeWaterNow();
    EXPECT_EQ(tank.WaterChangeableState().Get(), WaterChangeableStates::Clean);
}

TEST_F(AquariumTest, TanksAreBoughtAndSold) {
    Aquariums& aquariums = game.Aquariums();
    // The tank exists now but belongs to nobody, so it is not yet in the count taken below.
    const auto tank = AquariumCreationParameters(tests::NewTankData(game)).Create(game);
    const auto price = aquariums.GetPriceBuy(*tank);
    ASSERT_EQ(price.Currency, Currencies::Coin);
    ASSERT_GT(price.AmountAsInt(), 0);
    const int count = aquariums.Count();

    // One coin is missing, so the purchase must fail and take nothing. With that coin added it
    // succeeds and leaves exactly 0.
    LeaveCoins(price.AmountAsInt() - 1);
    EXPECT_EQ(aquariums.Buy(tank).Value(), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(aquariums.Count(), count);
    EXPECT_EQ(Coins(), price.Amount - 1);

    Give(Currencies::Coin, 1);
    EXPECT_EQ(aquariums.Buy(tank).Value(), BuyResults::Success);
    EXPECT_EQ(aquariums.Count(), count + 1);
    EXPECT_EQ(Coins(), 0);
    // The price is given once more, so that the second purchase is refused for being a repetition
    // and not for lack of coins.
    Give(Currencies::Coin, price.AmountAsInt());
    EXPECT_EQ(aquariums.Buy(tank).Value(), BuyResults::ErrorAlreadyBought);
    LeaveCoins(0);

    // The worth is asked before the sale, while the tank is still owned. The player has no coins
    // at this point, so the balance afterwards is the sale price alone.
    const auto worth = aquariums.GetPriceSell(true, true, true, *tank);
    EXPECT_EQ(aquariums.Sell(tank.get()).Value(), SellResults::Success);
    EXPECT_EQ(aquariums.Count(), count);
    EXPECT_EQ(Coins(), worth.Amount);
    // The test still holds the tank by its shared pointer, so asking a second time is valid
    // although the game has let go of it.
    EXPECT_EQ(aquariums.Sell(tank.get()).Value(), SellResults::ErrorNotFound);
}

TEST_F(AquariumTest, CreaturesAreBoughtAndSold) {
    Aquarium& tank = tests::OwnTank(game);
    const auto kind = Kind("cpd1");
    const auto price = tank.GetPriceBuy(*kind, MaturityStates::Juvenile);
    const auto buy = [&](CreaturePrototype& prototype, MaturityStates state) {
        return tank.BuyCreatureViaPrototype(prototype, state, nullptr).Value1();
    };

    LeaveCoins(0);
    EXPECT_EQ(buy(*kind, MaturityStates::Juvenile), BuyResults::ErrorInsufficientFunds);
    Give(Currencies::Coin, 100'000);
    Give(Currencies::Diamond, 1000);
    // Buying a creature also earns game points, so both amounts are remembered before the deal.
    const BigInt points = game.GamePoints().Points().Get();
    const BigInt before = Coins();
    EXPECT_EQ(buy(*kind, MaturityStates::Juvenile), BuyResults::Success);
    EXPECT_EQ(Coins(), before - price.Amount);
    EXPECT_GT(game.GamePoints().Points().Get(), points);
    EXPECT_EQ(tank.Creatures().Count(), 1);

    // Eggs can't be bought for a tank, nor kinds that need a higher level.
    EXPECT_EQ(buy(*kind, MaturityStates::Egg), BuyResults::ErrorIncompatible);
    // Kinds within the player's level are skipped, because buying them would succeed and break the
    // count of 1 that is checked after the loop.
    for (int number = 1; number <= 10; ++number) {
        const auto other = Kind("cpd" + std::to_string(number));
        if (!game.HasReachedLevel(other->GameLevelRequired())) {
            EXPECT_EQ(buy(*other, MaturityStates::Juvenile), BuyResults::ErrorInsufficientLevel) << number;
        }
    }
    EXPECT_EQ(tank.Creatures().Count(), 1);

    // This pointer is for the sale only; it must not be used once the creature is sold.
    Creature* const fish = tank.Creatures().TheItems()[0].get();
    const auto worth = tank.GetPriceSell(true, *fish);
    const BigInt beforeSale = Coins();
    EXPECT_EQ(tank.SellCreature(fish).Value(), SellResults::Success);
    EXPECT_EQ(Coins(), beforeSale + worth.Amount);
    EXPECT_EQ(tank.Creatures().Count(), 0);

    while (buy(*kind, MaturityStates::Juvenile) == BuyResults::Success) ASSERT_LT(tank.Creatures().Count(), 1000);
    // The loop above stops at the first refusal of whatever kind. Asking again shows that the tank
    // was full, which also means that the coins given earlier must last for a whole tank of this
    // kind.
    EXPECT_EQ(buy(*kind, MaturityStates::Juvenile), BuyResults::ErrorNoCapacity);
    EXPECT_GT(tank.Creatures().Count(), 1);
}

TEST_F(AquariumTest, GravelIsUnlockedOnceForAllTanks) {
    // Laying gravel costs nothing by itself, but works only with a kind that the tank may use.
    const auto lay = [](Aquarium& tank, GravelPrototype& gravel) {
        return tank
            .BuyGravelViaPrototypeForFree(gravel, ILogicGravelPrototypeIndividualPositions::Layer1,
                                          ILogicGravelIndex::One)
            .Value();
    };
    Aquarium& tank = tests::OwnTank(game);
    Give(Currencies::Coin, 10'000);
    const auto gravels = tank.GetAvailableGravelPrototypesShop();
    // Looks for a kind that is locked, that the player can buy now, and that costs something. A
    // free one could not show below that the coins went down.
    const auto locked = std::ranges::find_if(gravels, [&](GravelPrototype* gravel) {
        return !tank.CanUse(*gravel) && game.Gravels().CanBuy(*gravel).Value() == BuyResults::Success &&
               game.Gravels().GetPriceBuy(*gravel).Amount > 0;
    });
    ASSERT_NE(locked, gravels.end());
    const BigInt before = Coins();
    EXPECT_EQ(lay(tank, **locked), BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_EQ(Coins(), before);

    EXPECT_EQ(game.Gravels().Buy(**locked).Value(), BuyResults::Success);
    const BigInt after = Coins();
    EXPECT_LT(after, before);
    // The second tank is created after the purchase, so the unlocking must hold for later tanks
    // too. Neither of them may be charged again.
    for (Aquarium* const any : {&tank, &tests::OwnTank(game)}) {
        EXPECT_EQ(lay(*any, **locked), BuyResults::Success);
        EXPECT_EQ(&any->Gravels().TheItems()[0]->GetGravelPrototype(ILogicGravelIndex::One), *locked);
    }
    EXPECT_EQ(Coins(), after);
}

TEST_F(AquariumTest, WhatItComesWithIsItsOwners) {
    AquariumCreationData data = tests::NewTankDataWithPicture(game);
    const auto wall = game.Backgrounds().GetTheOnePrototype(data.Backgrounds[0].Prototype);
    // The game as a whole may not use this background. Below, the tank may do so nonetheless,
    // because it was bought with it.
    EXPECT_FALSE(game.Backgrounds().CanUse(*wall));
    const auto bought = AquariumCreationParameters(data).Create(game);
    Give(Currencies::Coin, 1'000'000);
    ASSERT_EQ(game.Aquariums().Buy(bought).Value(), BuyResults::Success);
    Aquarium& tank = *bought;
    for (const ILogicGravelIndex layer : {ILogicGravelIndex::One, ILogicGravelIndex::Two})
        EXPECT_TRUE(tank.CanUse(tank.Gravels().TheItems()[0]->GetGravelPrototype(layer)));

    const BigInt before = Coins();
    // The background is taken down first, so the tank must still know what it came with when the
    // item itself is gone. Hanging it up again is free.
    const auto hang = [&] { return tank.BuyBackgroundViaPrototypeForFree(*wall, BackgroundFamily::ThePosition, {}); };
    EXPECT_EQ(tank.SellBackgroundForFree(tank.Backgrounds().TheItems()[0].get()).Value(), SellResults::Success);
    EXPECT_EQ(hang().Value(), BuyResults::Success);
    EXPECT_EQ(Coins(), before);
}

TEST_F(AquariumTest, EarnsByItselfUnlessTheTutorialForbidsIt) {
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
    // A half-grown creature leaves room for growth, which makes the order of growing and earning
    // visible below.
    data.Creatures[0].VirtualSizeBetween0And1 = 0.5f;
    Aquarium& tank = tests::OwnTank(game, data);
    const Step step;
    const auto worth = double(game.Aquariums().GetPriceSell(false, false, false, tank).AmountAsInt());
    const int points = game.Aquariums().GetGamePointsSell(true, false, false, tank);
    const PassiveIncome income = tank.CalculatePassiveIncomePerSecond(step);
    // A tank earns its worth once in seven days, times the multipliers of the step. For a worth of
    // 6048 coins that is 6048 / 604800 = 0.01 per second. The foreground doubles it to 0.02, while
    // the background takes 2 * 0.5 and stays at 0.01.
    EXPECT_DOUBLE_EQ(income.CoinsForeground, worth / (7 * Day) * 2);
    EXPECT_DOUBLE_EQ(income.CoinsBackground, worth / (7 * Day));
    // Game points come back much faster, within four hours, and are doubled in the same way.
    EXPECT_DOUBLE_EQ(income.GamePointsForeground, points / (4 * 3600.0) * 2);
    EXPECT_GT(points, 0);
    const double before = tank.HiddenProfit().CoinsForegroundAccumulated();
    tank.TimeProgressedGame(step, &game);
    // Creatures grow before the tank earns, so the income is that of the grown creature.
    EXPECT_DOUBLE_EQ(tank.HiddenProfit().CoinsForegroundAccumulated() - before,
                     100 * tank.CalculatePassiveIncomePerSecond(step).CoinsForeground);

    // The game points depend on DailyReward: they are gone while PassiveIncome is still on. The
    // coins depend on PassiveIncome.
    stage.Tutorial().DailyReward = false;
    EXPECT_EQ(tank.CalculatePassiveIncomePerSecond(step).GamePointsForeground, 0);
    stage.Tutorial().PassiveIncome = false;
    EXPECT_EQ(tank.CalculatePassiveIncomePerSecond(step).CoinsForeground, 0);
}

TEST_F(AquariumTest, RemindsOfWaterAndHunger) {
    // Gives the time of the first reminder of this type. Since real times are not negative, -1
    // stands for no reminder at all.
    const auto seconds = [&](Aquarium& tank, NotificationTypes type) {
        INotificationCollector::Notifications notifications;
        tank.CollectNotifications(notifications);
        for (const auto& notification : notifications)
            if (notification->NotificationType() == type) return notification->InSeconds();
        return -1.0;
    };
    struct Case {
        float Water, Fed1, Fed2; // seconds until the water is dirty, and how much the two creatures have eaten
        double InSecondsDirty;
        bool HungryIn300;
    };
    // Water that is already due is announced in 10 seconds and not in 0. A creature that has eaten
    // nothing leads to a reminder after 300 seconds instead of at once.
    for (const Case& c : {Case{500, 1, 2, 500, false}, {0, 1, 2, 10, false}, {500, 0, 2, 500, true}}) {
        AquariumCreationData data = tests::NewTankData(game);
        data.WaterChangeNeededInSeconds = c.Water;
        data.Creatures.assign(2, tests::CreatureData(game, "cpd1"));
        data.Creatures[0].FedBetween0AndMax = c.Fed1;
        data.Creatures[1].FedBetween0AndMax = c.Fed2;
        Aquarium& tank = tests::OwnTank(game, data);
        EXPECT_EQ(seconds(tank, NotificationTypes::AquariumDirty), c.InSecondsDirty);
        const double hungry = seconds(tank, NotificationTypes::FishHungry);
        const double first = tank.Creatures().TheItems()[0]->HungerInSecondsDerivedFromAmountFed();
        // The first creature has always eaten less than the second, so its hunger sets the time.
        // This too is never sooner than 10 seconds.
        EXPECT_EQ(hungry, c.HungryIn300 ? 300 : std::max(first, 10.0));
        EXPECT_EQ(seconds(tank, NotificationTypes::FishAdult), -1);
    }
    Aquarium& empty = tests::OwnTank(game);
    EXPECT_EQ(seconds(empty, NotificationTypes::FishHungry), -1);

    // Reminds of creatures that will have grown up, but only if they stay fed and the water stays clean until then.
    struct Growing {
        std::vector<float> Sizes; // of the juveniles; with the size 1 they are full-grown
        float Fed, Water;
        bool AutomateFeeding, Reminds;
    };
    // The third case fails for want of food, and the fourth is the same tank with automatic
    // feeding, which makes up for it. In the fifth the water is due after one second, long before
    // the creatures have grown up.
    for (const Growing& c : {Growing{{0.5f, 0.2f}, 1, 5000, false, true},
                             {{1}, 1, 5000, false, true}, // grows up in the next moment
                             {{0.5f, 0.2f}, 0, 5000, false, false},
                             {{0.5f, 0.2f}, 0, 5000, true, true},
                             {{0.5f, 0.2f}, 1, 1, false, false}}) {
        AquariumCreationData data = tests::NewTankData(game);
        data.WaterChangeNeededInSeconds = c.Water;
        for (const float size : c.Sizes) {
            data.Creatures.push_back(tests::CreatureData(game, "cpd1", MaturityStates::Juvenile));
            data.Creatures.back().VirtualSizeBetween0And1 = size;
            data.Creatures.back().FedBetween0AndMax = c.Fed;
        }
        Aquarium& tank = tests::OwnTank(game, data);
        // The setting belongs to the game and outlasts the tank of one round, so it is set in
        // every round, also to false.
        EXPECT_TRUE(game.SetAutomateFeedingAndReturnIfSet(c.AutomateFeeding));
        // The last creature in the list is the smallest, so it grows up last. The reminder waits
        // for it and so comes when all are adults.
        const double last =
            tank.Creatures().TheItems()[tank.Creatures().Count() - 1]->GetSecondsToNextMaturityState(true, &tank);
        EXPECT_EQ(seconds(tank, NotificationTypes::FishAdult), c.Reminds ? std::max(last, 10.0) : -1);
    }
}

TEST_F(AquariumTest, DirtLowersTheWorth) {
    AquariumCreationData data = tests::NewTankData(game);
    const auto worthAt = [&](float cleanliness) {
        // With 0.75 this leaves 64800 of the day's 86400 seconds, so the tank is at three quarters
        // of its cleanliness without any time having to pass.
        data.WaterChangeNeededInSeconds = float(Day) * cleanliness; // water only gets dirtier on its last day
        Aquarium& tank = tests::OwnTank(game, data);
        return tank.AdjustSalesPriceForCleanliness({Currencies::Coin, 350}).AmountAsInt();
    };
    EXPECT_EQ(worthAt(1), 350);
    EXPECT_EQ(worthAt(0.75f), 262); // 262.5, rounded to the even number
    EXPECT_EQ(worthAt(0.25f), 88);  // 87.5, rounded to the even number
    EXPECT_EQ(worthAt(0), 0);
}

TEST_F(AquariumTest, WhatIsOwnedStaysHoweverMuchItIs) {
    AquariumCreationData data = tests::NewTankData(game);
    // 200 creatures are more than the tank has room for. Space is checked when buying, not when
    // loading, so none of them may be dropped.
    for (int i = 0; i < 200; ++i) data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
    data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
    data.Creatures.back().Prototype = Identifier("of-a-newer-game");
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("castle-of-a-newer-game");
    data.Lights.resize(1);
    data.Lights[0].Prototype = Identifier("light-of-a-newer-game");
    Aquarium& tank = tests::OwnTank(game, data);
    EXPECT_FALSE(tank.HasSpaceFor(ILogicCreaturePrototypeSizeClasses::Small));
    // Working on the tank comes before saving, so that it gets the chance to disturb the items
    // whose kind the game does not know.
    tank.WorkOnContainer();
    // The data goes through a second tank and is read from that one. Items of unknown kinds have
    // to survive the loading as well as the saving, 200 + 1 creatures in all.
    const AquariumCreationData again =
        AquariumCreationParameters(tank.GetCreationData()).Create(game)->GetCreationData();
    ASSERT_EQ(again.Creatures.size(), 201);
    EXPECT_EQ(again.Creatures.back().Prototype, Identifier("of-a-newer-game"));
    ASSERT_EQ(again.Decorations.size(), 1);
    EXPECT_EQ(again.Decorations[0].Prototype, Identifier("castle-of-a-newer-game"));
    ASSERT_EQ(again.Lights.size(), 1);
    EXPECT_EQ(again.Lights[0].Prototype, Identifier("light-of-a-newer-game"));
}

TEST_F(AquariumTest, ACopyCostsTheTankAndItsDecorations) {
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
    data.HiddenProfitCoinsForeground = 5;
    data.ServerAssignedPublicationId = 9;
    // The next lines write to the first scattered item, so an empty list has to end the test here.
    ASSERT_FALSE(data.Scattereds.empty());
    data.Scattereds[0].Prototype = Identifier("spd2");
    data.Scattereds[0].GfxData = Share(Bytes{1, 2, 3});
    Aquarium& tank = tests::OwnTank(game, data);
    const AquariumClone clone = tank.GetCreationParametersCloneInGame();
    // The price is split by currency. Adding both parts lets the test work without knowing in
    // which of them the tank is sold.
    EXPECT_EQ(clone.PriceTankCoins.Amount + clone.PriceTankDiamonds.Amount, tank.GetPriceBuy(true).Amount);
    const AquariumCreationData& copy = clone.Parameters->CreationData;
    // Creatures and collected profit stay with the original; otherwise copying a tank would
    // multiply them.
    EXPECT_TRUE(copy.Creatures.empty());
    EXPECT_EQ(copy.HiddenProfitCoinsForeground, 0);
    EXPECT_NE(copy.Scattereds[0].Prototype, data.Scattereds[0].Prototype);
    EXPECT_FALSE(copy.Scattereds[0].GfxData); // not copied: only the original's kind of carpet can read it
    // The publication belongs to the original, so the copy starts with -1, the value for none.
    EXPECT_EQ(copy.ServerAssignedPublicationId, -1);
    // The copy gets an id of its own right away. With the original's id two tanks could not be
    // told apart.
    EXPECT_NE(copy.IdOrNoneForCreateNew, tank.Id());
    EXPECT_NE(copy.IdOrNoneForCreateNew, Identifier::None);
}

TEST_F(AquariumTest, ACopyFromTheGalleryKeepsItsName) {
    // Raises the player's level first, so that the gallery has tanks to offer. The check below
    // must stop the test if it has none, since the first one is used without asking again.
    game.Payout({Currencies::LevelInternalOnly, 50}, true, true);
    const std::vector<Aquarium*> gallery = game.GalleryAquariums().ComputeAvailableAquariums();
    ASSERT_FALSE(gallery.empty());
    // Returns the name by value, because the parameters it is read from are temporary.
    const auto nameOfCopy = [](Aquarium& tank) {
        return tank.GetCreationParametersCloneInGame().Parameters->CreationData.GivenName;
    };
    EXPECT_EQ(nameOfCopy(*gallery[0]), gallery[0]->GivenName());
    Aquarium& own = tests::OwnTank(game);
    // A copy of the player's own tank is renamed, unlike one from the gallery.
    EXPECT_NE(nameOfCopy(own), own.GivenName());
}

TEST_F(AquariumTest, TheTankWorkedOnEndsWhenItIsSold) {
    Aquarium& tank = tests::OwnTank(game);
    tank.WorkOnContainer();
    EXPECT_EQ(game.AquariumWorkingOn(), &tank);
    EXPECT_EQ(game.Aquariums().Sell(&tank).Value(), SellResults::Success);
    // The game must forget the sold tank by itself, as nobody ended the work on it. The frame that
    // follows would run into a leftover pointer.
    EXPECT_EQ(game.ContainerWorkingOn().Get(), nullptr);
    stage.Frame();
}

} // namespace
} // namespace kt7
