/*
 * Plays a career game from the outside: money, rewards, the bubbles bank, the shop, skills and
 * missions. The fixture starts the game on a stage and gives it a shop, a graphics side and
 * analytics of its own, the last two writing into one shared list of reports. Tests act on the
 * game, let time pass with Frame, Play or Away, and then compare balances, reports and states.
 * Some restart the game or end it abruptly to check that progress is neither lost nor counted
 * twice, and they fetch the game from the stage anew after that.
 */
#include "game/modes/GameReal.h"

#include "contracts/game/ILogicGame.h"
#include "contracts/missions/IMainMission.h"
#include "contracts/trade/TradeResults.h"
#include "core/events/IEventManager.h"
#include "core/persistence/SaveResults.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GamePermissions.h"
#include "game/core/StartUp.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameRealPoints.h"
#include "game/modes/GameRealRecord.h"
#include "game/modes/GameRealSettings.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Gravels.h"
#include "game/placed/Lights.h"
#include "game/placed/Scattereds.h"
#include "support/game/CareerStage.h"
#include "support/game/IAPManagerDummy.h"
#include "support/game/OwnedTank.h"
#include "support/game/ServiceStandIns.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

namespace kt7 {
namespace {

using Money = SimpleMonetaryValueStructBased;
using Reports = std::vector<std::string>;

// A graphics side that records what the game reports about money.
struct HearingUI final : ConnectionToGfxDummyUIImpl {
    // Keeps a reference to the list of the fixture, so the list has to outlive this object.
    explicit HearingUI(Reports& heard) : reports(heard) {}
    void ReportCoinsSpent(int32_t amount) override { Add("coins spent", amount); }
    // Silent earnings get a text of their own, so a test can tell them from the others.
    void ReportCoinsEarned(int32_t amount, bool silent) override {
        Add(silent ? "coins earned silently" : "coins earned", amount);
    }
    void ReportDiamondsSpent(int32_t amount) override { Add("diamonds spent", amount); }
    void ReportDiamondsEarned(int32_t amount) override { Add("diamonds earned", amount); }
    void ReportSkillPointsSpent(int32_t amount) override { Add("skill points spent", amount); }
    void ReportSkillPointsEarned(int32_t amount) override { Add("skill points earned", amount); }
    void Add(const char* what, int32_t amount) { reports.push_back(fmt::format("{} {}", what, amount)); }

    Reports& reports;
};

// Replaces the UI alone and passes the other parts through to the dummy, so the game runs as it
// would without graphics while its reports about money are caught.
struct HearingGraphics final : ManagerBase<IConnectionToGfx> {
    explicit HearingGraphics(Reports& heard) : ui(heard) {}
    IConnectionToGfxIInfrastructure& Infrastructure() override { return dummy.Infrastructure(); }
    IConnectionToGfxIInteractions& Interactions() override { return dummy.Interactions(); }
    IConnectionToGfxIUI& UI() override { return ui; }
    IConnectionToGfxIGlobalSettings& GlobalSettings() override { return dummy.GlobalSettings(); }
    void InjectConnectionFromGfx(IConnectionFromGfx&) override {}

    ConnectionToGfxDummy dummy;
    HearingUI ui;
};

// Writes into the same list as the UI. A test thereby sees not just that a purchase was logged,
// but also that this came after the report of the money spent.
struct HearingAnalytics final : tests::AnalyticsManagerStandIn {
    explicit HearingAnalytics(Reports& heard) : reports(heard) {}
    void LogSpendCurrency(const Money&, const std::string& itemId) override { reports.push_back("logged " + itemId); }

    Reports& reports;
};

struct GameRealTest : testing::Test {
    // Asks the stage each time, so the helpers below also work after a restart. A reference kept
    // from before may belong to the game that has ended.
    GameReal& Game() { return stage.Game(); }
    BigInt Coins() { return Game().Funds().Coins().Get(); }
    BigInt Diamonds() { return Game().Funds().Diamonds().Get(); }
    BigInt Bubbles() { return Game().Funds().Bubbles().Get(); }
    // Empties the list while returning it, so each check sees just what was reported since the one
    // before.
    Reports Heard() { return std::exchange(reports, {}); }

    // Configure uses reports and shop while the stage is being built, so both are declared before
    // it. If shop came later, its own initialization would reset the pointer that was set there.
    // Destruction runs in reverse, which keeps the reports alive until the stage is gone.
    Reports reports;
    std::shared_ptr<tests::IAPManagerDummy> shop;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        // The fixture shares the shop with the game, so a test can start a sale or close the store
        // from outside.
        shop = std::make_shared<tests::IAPManagerDummy>();
        startUp.Use<IIAPManager>(std::shared_ptr<IIAPManager>(shop));
        startUp.Use<IConnectionToGfx>([this] { return std::make_shared<HearingGraphics>(reports); });
        startUp.Use<IAnalyticsManager>([this] { return std::make_shared<HearingAnalytics>(reports); });
    }}};
};

TEST_F(GameRealTest, StartsAndComesBackAsItWas) {
    EXPECT_EQ(Coins(), 1500);
    EXPECT_EQ(Diamonds(), 10);
    EXPECT_EQ(Game().Level(), 1);
    EXPECT_EQ(Game().FreeTimeWarpsLeft().Get(), 3);
    EXPECT_EQ(Game().EarningSecondsBackgroundDefault(), 3600);
    EXPECT_FALSE(Game().AsLogic().ContainerWorkingOn());

    // Moves much of the state away from its starting values. A value that was lost and fell back
    // to its default would otherwise look like one that was kept.
    Game().RealGamePoints().Set(1234, false);
    Game().Payout({Currencies::SkillPoint, 7}, true, false);
    Game().AddBubbles(55);
    EXPECT_TRUE(Game().SetAutomateWaterChangeAndReturnIfSet(true));
    Game().Settings().SetHabitatsStickyController(true);
    Game().Settings().SetMiniGamesStickyController(true);
    // The first level of this skill costs one of the 7 skill points, which leaves the 6 expected
    // after the restart.
    EXPECT_TRUE(Game().BuyNextSkillLevel(ILogicSkillTypes::InvestorBreedDiscount).Success());
    Game().Backgrounds().MixIn({{"bpd7"}});
    Game().Gravels().MixIn({{"gpd7"}});
    Game().Lights().MixIn({{"lpd7"}});
    Game().Scattereds().MixIn({{"spd7"}});
    // Captures the fixture and not a game, so the second call asks the game that runs after the
    // restart.
    const auto unlocked = [this] {
        return std::tuple(Game().Backgrounds().GetCreationData(), Game().Gravels().GetCreationData(),
                          Game().Lights().GetCreationData(), Game().Scattereds().GetCreationData());
    };
    const auto unlockedBefore = unlocked();
    stage.Play(3);
    // Copied before the restart, as the game it comes from ends there, and after some play, so
    // that changes during play are on both sides of the comparison.
    const GameRealCreationData before = Game().PersistReally()->CreationData;
    stage.Restart();
    GameRealCreationData after = Game().PersistReally()->CreationData;
    EXPECT_EQ(after.GamePoints, 1234);
    EXPECT_EQ(after.FundsSkillPoints, 6);
    EXPECT_EQ(after.FundsBubbles, 55);
    EXPECT_EQ(unlocked(), unlockedBefore);
    EXPECT_EQ(after.SkillsToBeMixedIn, before.SkillsToBeMixedIn);
    EXPECT_EQ(after.Settings, before.Settings);
    GameRealSettings& settings = Game().Settings(); // all switches were on
    EXPECT_TRUE(settings.ShowProgressFeedCreatures() && settings.ShowProgressEditCreatures() &&
                settings.HabitatsStickyController() && settings.MiniGamesStickyController() &&
                settings.AdvancedEditDecoMode());
    EXPECT_TRUE(Game().AutomateWaterChange());
    EXPECT_EQ(after.MissionsToBeMixedIn, before.MissionsToBeMixedIn);
    EXPECT_EQ(after.Guid, before.Guid);
    EXPECT_EQ(after.GivenName, before.GivenName);
}

TEST_F(GameRealTest, PaymentsAreReportedOnce) {
    // The game starts without skill points and bubbles, so some are handed out first. Heard then
    // drops the reports about them, which would otherwise turn up in the first row.
    Game().Payout({Currencies::SkillPoint, 5}, false, false);
    Game().AddBubbles(50);
    Heard();
    struct Case {
        Money Price;
        const char* ItemId;
        bool Paid, Dirty;
        Reports Heard;
    };
    // The rows share one purse. 1500 coins minus 100 and 1 leave 1399, so 1400 is refused, and the
    // 10 diamonds of the start are spent to the last. A purchase without an item id is reported
    // but not logged. Bubbles, free items and ads cause neither report nor log entry, yet they
    // mark the save as dirty.
    for (const Case& c :
         {Case{{Currencies::Coin, 100}, "cr_a/Adult", true, true, {"coins spent 100", "logged cr_a/Adult"}},
          Case{{Currencies::Coin, 1}, "", true, true, {"coins spent 1"}},
          Case{{Currencies::Coin, 1400}, "x", false, false, {}},
          Case{{Currencies::Diamond, 10}, "x", true, true, {"diamonds spent 10", "logged x"}},
          Case{{Currencies::SkillPoint, 5}, "x", true, true, {"skill points spent 5", "logged x"}},
          Case{{Currencies::Bubbles, 50}, "x", true, true, {}}, Case{{Currencies::GamePoint, 1}, "x", false, false, {}},
          Case{Money::Free(), "x", true, true, {}}, Case{Money::WatchAd(), "x", true, true, {}},
          Case{Money::NotApplicable(), "x", false, false, {}}}) {
        SCOPED_TRACE(platform::EnumName(c.Price.Currency) + " " + c.Price.Amount.ToString());
        // Saving clears the mark, so a mark found after the payment stems from this row.
        ASSERT_TRUE(Game().SaveLocally().Success());
        ASSERT_FALSE(Game().SaveMightBeDirty());
        EXPECT_EQ(Game().CanAfford(c.Price), c.Paid);
        EXPECT_EQ(Game().Pay(c.Price, c.ItemId, true), c.Paid);
        EXPECT_EQ(Heard(), c.Heard);
        EXPECT_EQ(Game().SaveMightBeDirty(), c.Dirty);
    }
    EXPECT_EQ(Coins(), 1399);

    // Earnings lead to reports but to no log entry for spending. The coins from the shop are
    // reported aloud.
    EXPECT_TRUE(Game().SellFor({Currencies::Coin, 2}, true, true));
    EXPECT_TRUE(Game().Payout({Currencies::Diamond, 3}, false, false));
    EXPECT_TRUE(Game().PayoutIAP({Currencies::Coin, 4}));
    EXPECT_EQ(Heard(), (Reports{"coins earned silently 2", "diamonds earned 3", "coins earned 4"}));
    ASSERT_TRUE(Game().SaveLocally().Success());
    // Unlike a refused payment, a refused payout sets the mark.
    EXPECT_FALSE(Game().Payout(Money::NotApplicable(), true, false));
    EXPECT_TRUE(Game().SaveMightBeDirty());
}

TEST_F(GameRealTest, RewardsFollowTheLevel) {
    std::vector<IGameIPointsLevelChangedEvent> events;
    // The events are sent with a later frame, so both level changes are made first and then found
    // in their order.
    Game().GamePoints().ListenForLevelChanged(Fn([&](const IGameIPointsLevelChangedEvent& e) { events.push_back(e); }));
    EXPECT_TRUE(Game().Payout({Currencies::GamePoint, 100}, false, false)); // completes level 1
    EXPECT_TRUE(Game().PayoutIAP({Currencies::LevelInternalOnly, 10}));
    stage.Frame();
    // Ten levels bought at once arrive as one event, marked false because they weren't earned with
    // points.
    EXPECT_EQ(events, (std::vector<IGameIPointsLevelChangedEvent>{{1, 2, true}, {2, 12, false}}));

    // The headless game halves game points from level 11 on, and bubbles from level 10 on.
    const auto added = [&](auto&& balance, auto&& add) {
        // Measures the difference, so a step doesn't depend on what earlier steps left in the
        // balance.
        const BigInt before = balance();
        EXPECT_TRUE(add());
        return balance() - before;
    };
    const auto points = [&] { return Game().GamePoints().Points().Get(); };
    // The game is at level 12 now, where halving applies. With true, 15 points become 7.5, rounded
    // to 8; with false they count in full.
    EXPECT_EQ(added(points, [&] { return Game().AddGamePoints(15, true); }), 8);
    EXPECT_EQ(added(points, [&] { return Game().AddGamePoints(15, false); }), 15);
    // Halves are rounded to the even number: 5 gives 2.5 and then 2, while 7 gives 3.5 and then 4.
    // A single bubble is still worth 1, although 0.5 would round to 0 in this way, and no bubbles
    // stay none.
    for (const auto& [count, worth] : {std::pair{0, 0}, {1, 1}, {4, 2}, {5, 2}, {7, 4}})
        EXPECT_EQ(added([&] { return Bubbles(); }, [&, n = count] { return Game().AddBubbles(n); }), worth) << count;
}

// If the program ends right after a new level was reached, the reward is paid at the next start, and only once.
TEST_F(GameRealTest, LevelRewardsAreNeverLostNorPaidTwice) {
    // Adds up what the game itself names as the reward, so the test holds for other amounts too.
    const auto reward = [&](int32_t level) {
        Money sum(Currencies::Diamond, 0);
        for (const Money& each : Game().GetRewardsLevelUp(level)) sum.Add(each);
        return sum.Amount;
    };
    const BigInt before = Diamonds();
    BigInt rewarded = before + reward(2);
    // With a reward of 0 the checks below would prove nothing.
    EXPECT_GT(rewarded, before);
    // The level is reached and saved, but no frame runs before the game is killed, so the reward
    // is still due at the next start.
    ASSERT_TRUE(Game().AddGamePoints(100, false)); // level 2
    ASSERT_TRUE(Game().SaveLocally().Success());
    stage.Kill();
    // The first start has to pay the reward, the second has to find it paid.
    for (int start = 0; start < 2; ++start) {
        stage.Start();
        EXPECT_EQ(Diamonds(), rewarded);
        stage.Quit();
    }
    stage.Start();
    ASSERT_TRUE(Game().PayoutIAP({Currencies::LevelInternalOnly, 3})); // levels that were bought have no reward
    stage.Play(1);
    EXPECT_EQ(Diamonds(), rewarded);
    EXPECT_FALSE(Game().PayLevelRewards());
    // The bought levels 3 to 5 count as settled although they paid nothing. If they didn't, they
    // would look like levels whose reward is still due.
    EXPECT_EQ(Game().RealGamePoints().LevelRewarded(), 5);

    // Level 6 is reached by playing. The player buys the next two before its reward was paid.
    rewarded += reward(6);
    // Both changes happen before a frame runs, so the game is at level 8 already when it pays. It
    // has to know by then that level 6 was earned while 7 and 8 were bought.
    ASSERT_TRUE(Game().AddGamePoints(Game().GamePoints().GetAdditionalGamePointsForNextLevel(5), false));
    ASSERT_TRUE(Game().PayoutIAP({Currencies::LevelInternalOnly, 2}));
    stage.Play(1);
    EXPECT_EQ(Diamonds(), rewarded);
}

TEST_F(GameRealTest, FullBankCanBeTurnedIntoDiamondsForTwoDays) {
    // Counts how often the bank reports that it is full. Two additions run into the limit below,
    // but one report is expected.
    int full = 0;
    const auto count = Fn([&] { ++full; });
    stage.Context().EventManager()->AddListener("E_BUBBLES_BANK_FULL", count);
    BubblesBank& bank = Game().BubblesBank();
    stage.Play(2);
    // While the bank isn't full, no time limit runs.
    EXPECT_EQ(bank.SecondsLeftToPay().Get(), 0);
    Game().AddBubbles(3999);
    // 100 bubbles make a diamond and the rest is dropped, so 3999 give 39.
    EXPECT_EQ(bank.CurrentBubblesInDiamonds(), 39);
    // 3999 + 500 would be 4499, but the bank stops at 4000.
    Game().AddBubbles(500);
    Game().AddBubbles(500);
    stage.Play(2);
    EXPECT_EQ(full, 1);
    EXPECT_EQ(Bubbles(), 4000);
    EXPECT_EQ(bank.PercentageFilledBetween0And1().Get(), 1);
    // The time played since the bank became full is taken off already, hence the tolerance.
    EXPECT_NEAR(bank.SecondsLeftToPay().Get(), BubblesBank::SecondsCanPay, 2);
    EXPECT_TRUE(bank.CanBuy());

    // Paying out empties the bank and moves it on to a level with more room. The 4000 bubbles give
    // 40 diamonds, which with the 10 from the start make 50.
    EXPECT_TRUE(bank.PayOut(bank.CurrentLevel().Get()));
    EXPECT_EQ(Diamonds(), 50);
    EXPECT_EQ(Bubbles(), 0);
    EXPECT_EQ(bank.CurrentLevel().Get(), IBubblesBankLevels::Two);
    EXPECT_EQ(bank.MaxBubblesCurrentLevel(), 8000);
    EXPECT_FALSE(bank.CanBuy());

    Game().AddBubbles(8000);
    stage.Play(2);
    EXPECT_TRUE(bank.CanBuy());
    // The reference to the bank stems from the game before the restart, so from here on the bank
    // is asked for anew.
    stage.Restart();
    // Time away counts towards the limit. A minute before the end the bank can still be bought,
    // and the next minute uses up the rest.
    stage.Away(BubblesBank::SecondsCanPay - 60);
    stage.Play(2);
    EXPECT_TRUE(Game().BubblesBank().CanBuy());
    stage.Away(60);
    stage.Play(2);
    // After the limit has passed, the bubbles are gone and the level is back at One. The payment
    // made earlier stays counted.
    EXPECT_EQ(Bubbles(), 0);
    EXPECT_EQ(Game().BubblesBank().CurrentLevel().Get(), IBubblesBankLevels::One);
    EXPECT_EQ(Game().BubblesBank().TimesPaid(), 1);
}

// A payment may complete after the bank was emptied. The player still gets the diamonds of the level for which he paid.
TEST_F(GameRealTest, LateBankPaymentsPayWhatWasBought) {
    int times = 0;
    // The bank holds no bubbles in these rounds, so the diamonds follow from the level alone: 40
    // for One and 40 more for each level after it. After Five it starts again at One, while the
    // count of payments goes on.
    for (const auto& [bought, diamonds, next] : {std::tuple{IBubblesBankLevels::One, 40, IBubblesBankLevels::Two},
                                                 {IBubblesBankLevels::Two, 80, IBubblesBankLevels::Three},
                                                 {IBubblesBankLevels::Three, 120, IBubblesBankLevels::Four},
                                                 {IBubblesBankLevels::Four, 160, IBubblesBankLevels::Five},
                                                 {IBubblesBankLevels::Five, 200, IBubblesBankLevels::One}}) {
        SCOPED_TRACE(diamonds);
        const BigInt before = Diamonds();
        EXPECT_TRUE(Game().BubblesBank().PayOut(bought));
        EXPECT_EQ(Diamonds() - before, diamonds);
        EXPECT_EQ(Game().BubblesBank().CurrentLevel().Get(), next);
        EXPECT_EQ(Game().BubblesBank().TimesPaid(), ++times);
    }
}

TEST_F(GameRealTest, ShopOffersFitTheLevelAndTheSale) {
    EXPECT_EQ(Game().GetIAPs(true).size(), 20u);
    EXPECT_FALSE(Game().GetAnyDiscountedConsumable());
    using Row = std::pair<int32_t, size_t>;
    // Fewer level jumps are on offer as the level rises: three at 70, two from 71, one at 98 and
    // none at 99.
    for (const auto& [level, skips] : {Row{70, 3}, Row{71, 2}, Row{90, 2}, Row{98, 1}, Row{99, 0}}) {
        // Sets the points to the very threshold of the level, the least that reaches it.
        Game().RealGamePoints().Set(Game().GamePoints().GetTotalPointsRequiredForLevel(level), false);
        EXPECT_EQ(Game().GetIAPsForCurrencySortedAsNewList(Currencies::LevelInternalOnly, false).size(), skips)
            << level;
    }
    EXPECT_EQ(Game().GetIAPsForCurrencySortedAsNewList(Currencies::Coin, true).size(), 7u);
    EXPECT_TRUE(Game().GetIAPsForCurrencySortedAsNewList(Currencies::Bubbles, false).empty());

    // The sale starts in the shop alone. The game has to find out by asking the shop, as the test
    // tells it nothing.
    ASSERT_TRUE(shop->DiscountNow(77));
    EXPECT_FALSE(shop->DiscountNow(77)); // only one sale at a time
    EXPECT_TRUE(Game().GetAnyDiscountedConsumable()->IsDiscounted());
    EXPECT_EQ(Game().GetIAPs(false).size(), 17u); // no level jumps are offered at level 99
    const auto offers = Game().GetIAPs(true);
    // The total is the same as at level 1, but made up differently: the three level jumps are gone
    // and the packs have come in.
    ASSERT_EQ(offers.size(), 20u);                              // including three packs
    EXPECT_NEAR(offers[18]->GetDiscountedSecondsLeft(), 77, 1); // ends with the sale

    // A closed store hides all offers, even though the sale hasn't run out.
    shop->Store = false;
    EXPECT_TRUE(Game().GetIAPs(true).empty());
    EXPECT_TRUE(Game().GetIAPsForCurrencySortedAsNewList(Currencies::Coin, false).empty());
    EXPECT_FALSE(Game().GetAnyDiscountedConsumable());
}

TEST_F(GameRealTest, ExchangesAndSellsSkills) {
    const ExchangeOptionSpecification offers[] = {
        Game().ExchangeOptionSpecification1(), Game().ExchangeOptionSpecification2(),
        Game().ExchangeOptionSpecification3(), Game().ExchangeOptionSpecification4()};
    const std::pair<Money, Money> expected[] = {{{Currencies::SkillPoint, 1}, {Currencies::Diamond, 2}},
                                                {{Currencies::SkillPoint, 5}, {Currencies::Diamond, 10}},
                                                {{Currencies::Diamond, 1}, {Currencies::Coin, 10}},
                                                {{Currencies::Diamond, 10}, {Currencies::Coin, 100}}};
    // The last two options cost 1 and 10 diamonds, which the 10 from the start cover. The first
    // two cost skill points, and the game has none yet, so the index decides.
    for (size_t i = 0; i < std::size(offers); ++i) {
        EXPECT_EQ(offers[i].Source(), expected[i].first) << i;
        EXPECT_EQ(offers[i].Target(), expected[i].second) << i;
        EXPECT_EQ(offers[i].CanDo(), i >= 2) << i;
    }

    const auto skill = ILogicSkillTypes::InvestorBreedDiscount;
    EXPECT_EQ(Game().BuyNextSkillLevel(skill).Value(), BuyResults::ErrorInsufficientFunds);
    // The first two levels of the skill cost 1 and 2 points, so 3 are just enough for both.
    Game().Payout({Currencies::SkillPoint, 3}, false, false);
    Heard();
    // Asking must not spend anything, or the second purchase below would fail.
    EXPECT_EQ(Game().CanBuyNextSkillLevel(skill).Value(), BuyResults::Success);
    EXPECT_EQ(Game().BuyNextSkillLevel(skill).Value(), BuyResults::Success);
    EXPECT_EQ(Game().BuyNextSkillLevel(skill).Value(), BuyResults::Success);
    // The id in the log ends with the level before the purchase, so it starts at 0.
    EXPECT_EQ(Heard(), (Reports{"skill points spent 1", "logged skill_InvestorBreedDiscount/0", "skill points spent 2",
                                "logged skill_InvestorBreedDiscount/1"}));

    EXPECT_EQ(Game().Permissions().SupportsSaltwater(), PermissionResults::NoPermissionCanFix);
    // Leads from level 1 to level 4, where the permission that was missing before is granted.
    Game().RealGamePoints().SkipLevels(3);
    EXPECT_EQ(Game().Permissions().SupportsSaltwater(), PermissionResults::Permission);
}

// A mission without a container.
struct EmptyMission final : IMainMission {
    MissionTypes MissionType() const override { return MissionTypes::Main; }
    IMissionContainer* GetNewOrCurrentMissionContainer() override { return nullptr; }
    // Throws, as do the two states below, so the test fails if the game needs more of a mission
    // than to play, stop and free it.
    const Identifier& Id() const override { throw std::logic_error("not asked"); }
    IMainMissionTypes Type() const override { return {}; }
    IObservableObject<IMainMissionStates>& DerivedState() override { throw std::logic_error("not asked"); }
    IObservableObject<IMainMissionAbstractedStates>& DerivedAbstractedState() override {
        throw std::logic_error("not asked");
    }
    Money Reward1() override { return {}; }
    Money AdditionalRewardBonus() override { return {}; }
    void TimeProgressedGame(const ITimeProgressedGameInfo&) override {}
    bool ClaimReward() override { return false; }
    void DoNotClaimReward() override {}
    void Play() override {}
    void Stop() override {}
    // The game ends a mission by freeing it, so this counter tells how often it was ended.
    void FreeCurrentMission() override { ++TimesFreed; }
    double TimeLeftInSeconds() override { return 0; }

    int TimesFreed = 0;
};

TEST_F(GameRealTest, OneMissionIsPlayedAtATime) {
    // These live shorter than the stage of the fixture. A mission that was still the current one
    // at the end would leave the game with a pointer to a dead object, so the last step of the
    // test ends it.
    EmptyMission first, second;
    Game().PlayMission(first);
    // Playing the current mission again is no change, so it isn't freed. The switch to another
    // mission frees it.
    Game().PlayMission(first);
    EXPECT_EQ(first.TimesFreed, 0);
    Game().PlayMission(second);
    EXPECT_EQ(first.TimesFreed, 1);
    Game().DestroyMission(first); // not the current mission, so nothing happens
    EXPECT_EQ(Game().CurrentMissionOrNull(), &second);

    // The mark is set before the mission stops and gone afterwards, which shows that stopping a
    // mission saves the game.
    Game().SetSaveMightBeDirty();
    Game().StopPlayingMission(second);
    EXPECT_EQ(second.TimesFreed, 1);
    EXPECT_FALSE(Game().SaveMightBeDirty());
    EXPECT_FALSE(Game().CurrentMissionOrNull());

    Game().PlayMission(second);
    Game().StartAnotherNewGame(); // the mission ends with its game
    EXPECT_EQ(second.TimesFreed, 2);
}

// Leaving a mission's container ends the mission.
TEST(CareerTest, WhoGoesElsewhereGivesHisMissionUp) {
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    // A container of the player's own, so there is somewhere to go when he leaves a mission.
    Aquarium& tank = tests::OwnTank(game);
    for (MainMissionBase* const mission : game.Missions()->MainMissions()) {
        // Missions that can't be played at this point of the career are passed over.
        if (!MainMissionExtensions::CanBePlayedNow(mission->DerivedAbstractedState().Get())) continue;
        // The second round shows that a mission can be played again after it was given up.
        for (const int times : {1, 2}) {
            mission->Play();
            ASSERT_EQ(game.CurrentMissionOrNull(), mission);
            // Playing has to lead into another container. If the player were still in the tank,
            // going there wouldn't be leaving, and the checks below would prove nothing.
            ASSERT_NE(game.ContainerWorkingOn().Get().get(), &tank) << mission->IdForLogging() << " " << times;
            // Nobody tells the mission to stop. Work on another container is what ends it, and it
            // then has no reward to claim.
            tank.WorkOnContainer();
            EXPECT_EQ(game.CurrentMissionOrNull(), nullptr);
            EXPECT_EQ(game.ContainerWorkingOn().Get().get(), &tank);
            EXPECT_FALSE(mission->ClaimReward());
        }
        // Missions based on time count their failures, and giving up is one of them, so two rounds
        // make 2.
        if (auto* const dive = dynamic_cast<MainMissionTimeBased*>(mission)) {
            EXPECT_EQ(dive->TimesFailedSinceLastRewardOrSkip(), 2u);
        }
    }
}

} // namespace
} // namespace kt7
