#include "contracts/containers/StorageTypes.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/game/IBubblesBank.h"
#include "contracts/gfx/IGfxGame.h"
#include "core/events/IEventManager.h"
#include "game/balance/Prices.h"
#include "game/balance/ZRConstants.h"
#include "game/containers/base/HiddenProfitRecord.h"
#include "game/core/GameContextImpl.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealFunds.h"
#include "game/modes/GameRealHiddenProfit.h"
#include "game/modes/GameRealPoints.h"
#include "game/modes/GameRealSettings.h"
#include "game/modes/GameSandboxSettings.h"
#include "support/core/CoreManagers.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <limits>

namespace kt7 {
namespace {

using Sizes = ILogicCreaturePrototypeSizeClasses;
// The order matters: the tables below use the index in this array as their column.
constexpr Sizes AllSizes[] = {Sizes::Small, Sizes::Medium, Sizes::Large};

// Prices and times are the same at levels 1 and 5 and higher from level 6 on. At level 100 a price
// is twice that of level 1, such as 40 after 20, and a time is three times as long, such as 180
// minutes after 60.
TEST(ZRConstants, PricesAndTimesBySizeAndLevel) {
    struct Case {
        int32_t Level;
        int32_t Buy[3], Minutes[3];
    };
    for (const Case& c : {Case{1, {20, 100, 500}, {10, 60, 360}}, Case{5, {20, 100, 500}, {10, 60, 360}},
                          Case{6, {22, 106, 530}, {12, 68, 404}}, Case{10, {22, 110, 550}, {12, 72, 433}},
                          Case{20, {24, 121, 600}, {14, 84, 504}}, Case{100, {40, 200, 1000}, {30, 180, 1080}}})
        for (int i = 0; i < 3; ++i) {
            EXPECT_EQ(ZRConstants::GetPriceToBuyFish(AllSizes[i], c.Level), c.Buy[i]) << c.Level << " " << i;
            EXPECT_EQ(ZRConstants::GetMinutesToAdult(AllSizes[i], c.Level), c.Minutes[i]) << c.Level << " " << i;
        }
    EXPECT_EQ(ZRConstants::GetPriceToBuyFish(Sizes::Medium, 50), 150);
    // The first row of each table is for level 1. The second is for level 10 with the prices, but
    // for level 100 with the experience points, which have doubled by then.
    const int32_t sell[][3] = {{25, 150, 1000}, {27, 160, 1050}}, xp[][3] = {{50, 250, 1250}, {100, 500, 2500}};
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(ZRConstants::GetPriceToSellFish(AllSizes[i], 1), sell[0][i]);
        EXPECT_EQ(ZRConstants::GetPriceToSellFish(AllSizes[i], 10), sell[1][i]);
        EXPECT_EQ(ZRConstants::GetBaseXPForFishOp(AllSizes[i], 1), xp[0][i]);
        EXPECT_EQ(ZRConstants::GetBaseXPForFishOp(AllSizes[i], 100), xp[1][i]);
    }
}

TEST(ZRConstants, LevelsSlotsAndIncome) {
    using Row = std::pair<int32_t, int32_t>;
    // The next three tables have to fit each other: the points for one operation times the
    // operations per level give the points for the whole level. At level 10 that is 55 * 126 =
    // 6930. A change to one of the first two formulas therefore shows in the third table as well.
    for (const auto& [level, xp] : {Row{1, 50}, Row{2, 51}, Row{10, 55}, Row{100, 100}})
        EXPECT_EQ(ZRConstants::GetXpPerOpForLevel(level), xp) << level;
    for (const auto& [level, ops] :
         {Row{1, 16}, Row{2, 21}, Row{3, 28}, Row{4, 37}, Row{5, 47}, Row{10, 126}, Row{100, 6339}, Row{1000, 355670}})
        EXPECT_EQ(ZRConstants::GetOpsPerLevel(level), ops) << level;
    for (const auto& [level, xp] : {Row{1, 800}, Row{2, 1071}, Row{3, 1428}, Row{10, 6930}, Row{100, 633900}})
        EXPECT_EQ(ZRConstants::GetXPToNextLevel(level), xp) << level;
    // The price moves in steps of ten diamonds and grows more slowly than the slots: 10 slots give
    // 40, 100 slots give 130.
    for (const auto& [slots, diamonds] : {Row{0, 0}, Row{1, 10}, Row{2, 10}, Row{3, 20}, Row{5, 20}, Row{10, 40},
                                          Row{20, 50}, Row{50, 90}, Row{100, 130}})
        EXPECT_EQ(ZRConstants::ReducedDiamondPriceForOversizeAndFilter(slots), diamonds) << slots;

    // A float holds 1 and 0.34375 exactly, so these are compared for equality, while the values
    // between them need a tolerance. Level 21 is the first below the full factor, and 500 gives
    // the same as 200 because the factor has a lower bound.
    EXPECT_EQ(ZRConstants::GetLevelScaleFactorForAutoValues(20), 1.0f);
    EXPECT_NEAR(ZRConstants::GetLevelScaleFactorForAutoValues(21), 0.99139, 1e-5);
    EXPECT_NEAR(ZRConstants::GetLevelScaleFactorForAutoValues(50), 0.78033, 1e-5);
    EXPECT_NEAR(ZRConstants::GetLevelScaleFactorForAutoValues(100), 0.54764, 1e-5);
    EXPECT_EQ(ZRConstants::GetLevelScaleFactorForAutoValues(200), 0.34375f);
    EXPECT_EQ(ZRConstants::GetLevelScaleFactorForAutoValues(500), 0.34375f);
    EXPECT_EQ(ZRConstants::GetMissionBaseSecondsBlocked(3), 180);
    EXPECT_EQ(ZRConstants::GetMissionBaseSecondsBlocked(4), 900);
}

// The context is created from core, so core has to be declared first. Members are built in this
// order and destroyed in reverse.
struct Economy : testing::Test {
    tests::CoreManagers core;
    const ObservableObjectBaseContext context = core.ObservableContext();
};

// Level 1 takes 851 points here, not the 800 of ZRConstants, and level 0 takes none. So level 2
// starts at 851 and level 3 at 851 + 1071 = 1922.
struct LevelTable final : IGfxLevelHelper {
    int32_t CurrentMaxLevel() override { return 100; }
    int32_t MaxLevels() override { return 1000; }
    BigInt GetAdditionalGamePointsForNextLevel(int32_t level) override {
        return level == 0 ? 0 : level == 1 ? 851 : ZRConstants::GetXPToNextLevel(level);
    }
};

// The table is declared before points, which is built with it. The listener is registered in the
// body of the constructor, when the list of events exists already.
struct GameRealPoints : Economy, CallbackTarget {
    GameRealPoints() { points.ListenForLevelChanged(Bind<&GameRealPoints::OnChanged>(this)); }
    void OnChanged(const IGameIPointsLevelChangedEvent& event) { events.push_back(event); }
    // Returns the events since the last call. They are sent with a delay of one frame.
    std::vector<IGameIPointsLevelChangedEvent> Events() {
        // Nothing may have arrived before the frame runs. This checks the delay itself and also
        // that no event of an earlier step is counted with this one.
        EXPECT_TRUE(events.empty());
        core.Frame();
        return std::exchange(events, {});
    }

    LevelTable table;
    GameRealPointsImpl points{0, table, core.events, context};
    std::vector<IGameIPointsLevelChangedEvent> events;
};

// One point less than the threshold of a level has to give the level below, and the threshold
// itself the level. For level 2 these are 850 and 851. Set is called with false throughout, which
// changes the level without an event, as the last line confirms.
TEST_F(GameRealPoints, LevelFollowsFromThresholds) {
    using Row = std::pair<int32_t, int32_t>;
    for (const auto& [level, total] :
         {Row{0, 0}, Row{1, 0}, Row{2, 851}, Row{3, 1922}, Row{4, 3350}, Row{5, 5274}, Row{6, 7718}, Row{10, 25512}}) {
        EXPECT_EQ(points.GetTotalPointsRequiredForLevel(level), total);
        // Levels 0 and 1 both start at 0, so there is no smaller total to try.
        if (level < 2) continue;
        points.Set(total - 1, false);
        EXPECT_EQ(points.Level().Get(), level - 1);
        points.Set(total, false);
        EXPECT_EQ(points.Level().Get(), level);
    }
    EXPECT_TRUE(points.HasReachedLevel(10));
    EXPECT_FALSE(points.HasReachedLevel(11));
    // A level beyond the last counts as the last, which is 1000 in LevelTable. In the same way, a
    // surplus of points doesn't lead past it.
    EXPECT_EQ(points.GetTotalPointsRequiredForLevel(std::numeric_limits<int32_t>::max()),
              points.GetTotalPointsRequiredForLevel(1000));
    points.Set(points.GetTotalPointsRequiredForLevel(1000) * 3, false);
    EXPECT_EQ(points.Level().Get(), 1000);
    EXPECT_TRUE(Events().empty());
}

// The last value of an event tells levels reached through Add, which have true, from levels that
// were skipped, which have false.
TEST_F(GameRealPoints, OneEventForEachChange) {
    using List = std::vector<IGameIPointsLevelChangedEvent>;
    points.Add(900);
    EXPECT_EQ(Events(), (List{{1, 2, true}}));
    // 910 points are still below the 1922 of level 3, so no event follows.
    points.Add(10);
    EXPECT_TRUE(Events().empty());
    points.Set(900, true);
    // Skipping upwards keeps the progress within the level: 900 is 49 points into level 2, and 900
    // + 1071 = 1971 is 49 points into level 3.
    points.SkipLevels(1);
    EXPECT_EQ(points.Points().Get(), 1971);
    EXPECT_EQ(Events(), (List{{2, 3, false}}));
    // Skipping downwards leads to the start of the lower level, so the 49 points are lost.
    points.SkipLevels(-1);
    EXPECT_EQ(points.Points().Get(), 851);
    EXPECT_EQ(Events(), (List{{3, 2, false}}));
    points.SkipLevels(0);
    EXPECT_TRUE(Events().empty());
    points.Add(2500); // passes two thresholds at once
    // 851 + 2500 = 3351 lies just past the 3350 of level 4. Both thresholds are covered by one
    // event from 2 to 4.
    EXPECT_EQ(Events(), (List{{2, 4, true}}));
    // Level 1 is the lowest, so five levels down from level 4 end there with no points.
    points.SkipLevels(-5);
    EXPECT_EQ(points.Points().Get(), 0);
    EXPECT_EQ(Events(), (List{{4, 1, false}}));
}

// A bank reduced to its capacity, which a test can change through max. CurrentBubbles throws
// because the funds hold the bubbles themselves and have no reason to ask the bank for them.
struct Bank final : IBubblesBank {
    explicit Bank(const ObservableObjectBaseContext& context) : none(0, context), level(Levels::One, context) {}
    IObservableObject<BigInt>& CurrentBubbles() override { throw std::logic_error("not asked"); }
    BigInt CurrentBubblesInDiamonds() override { return 0; }
    bool CanBuy() override { return false; }
    IObservableObject<float>& PercentageFilledBetween0And1() override { return none; }
    int32_t MaxBubblesCurrentLevel() override { return max; }
    int32_t MaxBubblesInDiamondsCurrentLevel() override { return 0; }
    int32_t BubblesPerDiamondIncludingMultiplier() override { return 0; }
    IObservableObject<float>& SecondsLeftToPay() override { return none; }
    int32_t TimesPaid() override { return 0; }
    IObservableObject<Levels>& CurrentLevel() override { return level; }
    bool PayOut(Levels) override { return false; }
    std::shared_ptr<IShopPurchaseEncapsulation> IAPCurrentLevel() override { return nullptr; }

    WritableObservableObject<float> none;
    WritableObservableObject<Levels> level;
    int32_t max = 100;
};

TEST_F(Economy, FundsRefuseWhatTheyLack) {
    Bank bank(context);
    GameRealFundsImpl funds({10, 20, 30, 40}, bank, context);
    const auto balances = [&] {
        return std::vector<BigInt>{funds.Coins().Get(), funds.Diamonds().Get(), funds.SkillPoints().Get(),
                                   funds.Bubbles().Get()};
    };
    using Money = SimpleMonetaryValueStructBased;
    struct Case {
        Money Price;
        bool Paid;
        std::vector<BigInt> After;
    };
    // The rows run on the same funds, so each balance carries over to the next row. A price equal
    // to the balance is paid, and one that is higher is refused with the balance untouched. Free
    // items and ads succeed at no cost. Game points and levels can't be spent here, not even an
    // amount of 0.
    for (const Case& c :
         {Case{{Currencies::Coin, 11}, false, {10, 20, 30, 40}}, Case{{Currencies::Coin, 10}, true, {0, 20, 30, 40}},
          Case{{Currencies::Diamond, 5}, true, {0, 15, 30, 40}},
          Case{{Currencies::SkillPoint, 31}, false, {0, 15, 30, 40}},
          Case{{Currencies::Bubbles, 40}, true, {0, 15, 30, 0}},
          Case{{Currencies::GamePoint, 1}, false, {0, 15, 30, 0}},
          Case{{Currencies::LevelInternalOnly, 0}, false, {0, 15, 30, 0}}, Case{Money::Free(), true, {0, 15, 30, 0}},
          Case{Money::WatchAd(), true, {0, 15, 30, 0}}, Case{Money::NotApplicable(), false, {0, 15, 30, 0}}}) {
        SCOPED_TRACE(platform::EnumName(c.Price.Currency) + " " + c.Price.Amount.ToString());
        // Asked before Pay, while the balance is still the one that Pay will find.
        EXPECT_EQ(funds.CanAfford(c.Price), c.Paid);
        EXPECT_EQ(funds.Pay(c.Price), c.Paid);
        EXPECT_EQ(balances(), c.After);
    }

    EXPECT_TRUE(funds.SellFor({Currencies::Bubbles, 101})); // succeeds, although the bank can't take all of them
    EXPECT_EQ(funds.Bubbles().Get(), 100);
    // The capacity is asked for at each sale: once it is 120, there is room for 15 more on top of
    // the 100.
    bank.max = 120;
    EXPECT_TRUE(funds.SellFor({Currencies::Bubbles, 15}));
    EXPECT_EQ(funds.Bubbles().Get(), 115);
    EXPECT_FALSE(funds.SellFor({Currencies::GamePoint, 1}));
    EXPECT_FALSE(funds.SellFor(Money::NotApplicable()));
    EXPECT_TRUE(funds.SellFor(Money::WatchAd()));
    EXPECT_EQ(balances(), (std::vector<BigInt>{0, 15, 30, 115}));
}

TEST(GameRealHiddenProfit, PaysWholeUnitsAndKeepsTheRest) {
    GameRealHiddenProfitImpl profit({.HiddenProfitCoinsForeground = 0.5, .HiddenProfitGamePointsForeground = 2.75},
                                    0.0);
    // 0.5 from the record and 10 seconds at 0.25 make exactly 3, so nothing is left after the
    // payment. These fractions are exact in binary, so they can be compared for equality.
    EXPECT_TRUE(profit.AddCoinsForegroundForSeconds(0.25, 10));
    EXPECT_EQ(profit.SubtractCoinsForegroundRoundedDownAndReturnSubtracted(), 3);
    EXPECT_EQ(profit.CoinsForegroundAccumulated(), 0);
    EXPECT_EQ(profit.CoinsForegroundPerSecond(), 0.25);
    // 2.75 pays 2 and keeps 0.75, so the second call finds nothing whole to pay.
    EXPECT_EQ(profit.SubtractGamePointsForegroundRoundedDownAndReturnSubtracted(), 2);
    EXPECT_EQ(profit.SubtractGamePointsForegroundRoundedDownAndReturnSubtracted(), 0);
    EXPECT_EQ(profit.GamePointsForegroundAccumulated(), 0.75);
    EXPECT_TRUE(profit.AddDiamondsForSeconds(1, 1)); // the maximum is 0
    EXPECT_EQ(profit.DiamondsAccumulated(), 0);
}

// Adding up to the limit succeeds, and so does adding when the limit is already reached. A profit
// above the limit makes adding fail, but it is kept as it is, whether it came from the record or
// the limit was lowered later.
TEST(GameRealHiddenProfit, StopsAtItsLimits) {
    // The limit is passed as a function that reads this variable, so a change takes effect with
    // the next call.
    double maxDiamonds = 5;
    GameRealHiddenProfitImpl profit(
        {.HiddenProfitDiamonds = 4, .HiddenProfitCoinsForeground = 999'999.5, .HiddenProfitCoinsBackground = 2'000'000},
        Fn([&] { return maxDiamonds; }));
    // The first round goes from 999,999.5 to the limit of a million, the second starts at the
    // limit.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(profit.AddCoinsForegroundForSeconds(10, 1));
        EXPECT_EQ(profit.CoinsForegroundAccumulated(), 1'000'000);
    }
    // The rate is remembered even though the amount is refused.
    EXPECT_FALSE(profit.AddCoinsBackgroundForSeconds(7, 1));
    EXPECT_EQ(profit.CoinsBackgroundAccumulated(), 2'000'000);
    EXPECT_EQ(profit.CoinsBackgroundPerSecond(), 7);
    maxDiamonds = 3; // the profit is above the new limit, but isn't reduced
    EXPECT_FALSE(profit.AddDiamondsForSeconds(1, 1));
    EXPECT_EQ(profit.DiamondsAccumulated(), 4);
    EXPECT_EQ(profit.MaxDiamonds(), 3);
}

// Negative or non-finite amounts in a record start as 0. Rates that aren't finite are ignored,
// since a single NaN would otherwise turn the whole sum into NaN for good.
TEST(GameRealHiddenProfit, UnsoundNumbersCountAsNothing) {
    constexpr double nan = std::numeric_limits<double>::quiet_NaN(), infinite = std::numeric_limits<double>::infinity();
    GameRealHiddenProfitImpl profit({.HiddenProfitCoinsForeground = -5,
                                     .HiddenProfitCoinsBackground = nan,
                                     .HiddenProfitGamePointsBackground = infinite},
                                    0.0);
    EXPECT_EQ(profit.CoinsBackgroundAccumulated(), 0);
    EXPECT_EQ(profit.CoinsForegroundAccumulated(), 0);
    EXPECT_EQ(profit.GamePointsBackgroundAccumulated(), 0);
    profit.AddCoinsForegroundForSeconds(2, 1);
    for (const double bad : {nan, infinite, -infinite}) profit.AddCoinsForegroundForSeconds(bad, 1);
    EXPECT_EQ(profit.CoinsForegroundAccumulated(), 2);
    // Three coins are taken from two. The payment is then 0, not a negative number.
    profit.AddCoinsForegroundForSeconds(-3, 1);
    EXPECT_EQ(profit.SubtractCoinsForegroundRoundedDownAndReturnSubtracted(), 0);
}

TEST(PricesTest, OfStorageRiseByTenDiamonds) {
    using Levels = ILogicStorageLevelLevels;
    // Levels One and Two cost the same, and Three costs ten more. The last row makes its level
    // from the number 12 by a cast.
    const std::pair<Levels, int> prices[] = {
        {Levels::One, 20}, {Levels::Two, 20}, {Levels::Three, 30}, {static_cast<Levels>(12), 100}};
    for (const auto& [level, diamonds] : prices) EXPECT_EQ(Prices::OfStorage(level).AmountAsInt(), diamonds);
}

TEST(SettingsOfGames, OfACareerFollowTheirToggles) {
    tests::CareerStage stage;
    const ObservableObjectBaseContext& context = stage.Context().ObservableObjectContext();
    const auto settings = GameRealSettings::Create(stage.Game(), std::nullopt);
    EXPECT_TRUE(settings->AdvancedEditDecoMode());
    const auto confirmation = settings->GetNewToggleEncapsulationCallback(ConfirmationTypes::CreatureRemove, context);
    EXPECT_TRUE(confirmation->Get());
    // The repeated values show that setting a toggle to the value it already has counts as success
    // too. The toggle says whether to ask, and IsNotShown gives the opposite. The loop ends with
    // false, which the restored settings are checked for at the end.
    for (const bool asks : {false, false, true, true, false}) {
        EXPECT_TRUE(confirmation->SetAndReturnIfSet(asks));
        EXPECT_EQ(settings->IsNotShown(ConfirmationTypes::CreatureRemove), !asks);
    }

    // Both toggles share this counter, so the total of 1 shows that just one of the changes was
    // announced.
    int changes = 0;
    const auto count = Fn([&](bool) { ++changes; });
    auto& feed = settings->ToggleShowProgressFeedCreaturesEncapsulationCallbacksV2();
    auto& habitats = settings->ToggleHabitatsStickyControllerEncapsulationCallbacksV2();
    feed.Listen(count, false);
    habitats.Listen(count, false);
    EXPECT_TRUE(feed.SetAndReturnIfSet(true)); // on already, so nothing changes
    EXPECT_EQ(changes, 0);
    EXPECT_TRUE(feed.SetAndReturnIfSet(false));
    EXPECT_TRUE(habitats.SetAndReturnIfSet(true)); // this toggle doesn't notify its listeners
    EXPECT_EQ(changes, 1);

    // The copy has to keep the changed switches and also leave the untouched one for editing
    // creatures at its default.
    const auto again = GameRealSettings::Create(stage.Game(), settings->GetCreationData());
    EXPECT_TRUE(again->IsNotShown(ConfirmationTypes::CreatureRemove));
    EXPECT_FALSE(again->ShowProgressFeedCreatures());
    EXPECT_TRUE(again->ShowProgressEditCreatures());
    EXPECT_TRUE(again->HabitatsStickyController());
}

// The toggle can't be operated and yet accepts a value: it reads as on afterwards, while the
// setting itself stays off. In a sandbox the toggle and the setting can thus disagree.
TEST(SettingsOfGames, OfASandboxStand) {
    tests::CareerStage stage;
    const auto settings = GameSandboxSettings::Create(stage.Game(), std::nullopt);
    auto& feed = settings->ToggleShowProgressFeedCreaturesEncapsulationCallbacksV2();
    EXPECT_FALSE(feed.IsInteractable().Get());
    EXPECT_TRUE(feed.SetAndReturnIfSet(true));
    EXPECT_TRUE(feed.Get());
    EXPECT_FALSE(settings->ShowProgressFeedCreatures());
    EXPECT_TRUE(settings->AdvancedEditDecoMode());
    EXPECT_EQ(settings->GetCreationData().DummyInt3, 2);
}

} // namespace
} // namespace kt7
