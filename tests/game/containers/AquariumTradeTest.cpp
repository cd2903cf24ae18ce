/*
 * Checks buying and selling at a single tank: a successful purchase has to appear in the spending
 * log and in the missions' counts, and a refused trade must leave no trace. The fixture hands the
 * game a log in place of its analytics, creates a tank with one locked creature and sets exact
 * funds. The tests then trade through helpers that reduce each purchase to its result code.
 * Reading the log also empties it, so every comparison starts from the last reading.
 */
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "support/game/OwnedTank.h"
#include "support/game/SpendingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <tuple>

namespace kt7 {
namespace {

using testing::ElementsAre;
using FilterLevels = ILogicEquipmentFilterLevelLevels;

class AquariumTradeTest : public testing::Test {
protected:
    // The tank starts with one locked creature at index 0. A creature that is bought later
    // therefore stands at index 1, and the tests rely on both positions.
    AquariumTradeTest() {
        AquariumCreationData data = tests::NewTankData(game);
        data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
        data.Creatures[0].LockState = LockStates::Locked;
        tank = &tests::OwnTank(game, data);
        Set(1'000'000, 10'000);
    }
    // Pays away the whole balance before paying out, so the funds are exactly these amounts
    // whatever the game held before. The log is emptied last, so that nothing from this setup
    // counts as a trade.
    void Set(int64_t coins, int64_t diamonds) {
        game.Pay({Currencies::Coin, game.Funds().Coins().Get()}, "", true);
        game.Pay({Currencies::Diamond, game.Funds().Diamonds().Get()}, "", true);
        game.Payout({Currencies::Coin, coins}, true, true);
        game.Payout({Currencies::Diamond, diamonds}, true, true);
        spending->Take();
    }
    // Reading the state takes the log, so its last value is the number of entries since the
    // previous reading. Two readings in a row match only if nothing was logged between them.
    auto State() {
        return std::tuple(game.Funds().Coins().Get(), game.Funds().Diamonds().Get(), game.GamePoints().Points().Get(),
                          tank->Creatures().Count(), tank->Decorations().Count(),
                          tank->EquipmentFilter().CurrentLevel().Get(), spending->Take().size());
    }
    BuyResults Buy(const std::string& kind, MaturityStates state) {
        return tank->BuyCreatureViaPrototype(*game.Creatures().GetTheOnePrototype(Identifier(kind)), state, nullptr)
            .Value1();
    }
    BuyResults Decorate(const std::string& kind) {
        return tank->BuyDecorationViaPrototype(*game.Decorations().GetTheOnePrototype(Identifier(kind)), nullptr)
            .Value1();
    }
    BuyResults Filter(FilterLevels level) { return tank->BuyEquipmentFilter(level).Value(); }
    // The cast is to a reference, so a mission of another kind throws and fails the test instead
    // of giving a wrong number.
    int32_t Achieved(IAchievementMissionTypes type) {
        auto* const mission = game.Missions()->GetAchievementMission(type);
        return dynamic_cast<AchievementMissionBaseWithNumber<int32_t>&>(*mission).TheActualNumber();
    }

    // Has to be declared before the stage: the stage's configuration hands out this log, and
    // members are initialised in the order of their declaration.
    std::shared_ptr<tests::SpendingLog> spending = std::make_shared<tests::SpendingLog>();
    tests::CareerStage stage{
        {.Configure = [this](StartUp& startUp) { startUp.Use<IAnalyticsManager>([this] { return spending; }); }}};
    GameReal& game = stage.Game();
    Aquarium* tank;
};

TEST_F(AquariumTradeTest, PurchasesAreReportedAndMissionsHearOfThem) {
    EXPECT_EQ(Buy("cpd1", MaturityStates::Adult), BuyResults::Success);
    EXPECT_EQ(Decorate("dpd10"), BuyResults::Success);
    EXPECT_EQ(Filter(FilterLevels::Sponge_1), BuyResults::Success);
    EXPECT_EQ(Filter(FilterLevels::ActiveCarbon_2), BuyResults::Success);
    const auto another = AquariumCreationParameters(tests::NewTankData(game)).Create(game);
    EXPECT_EQ(game.Aquariums().Buy(another).Value(), BuyResults::Success);
    EXPECT_THAT(spending->Take(), ElementsAre("cr_cpd1/Adult", "deco_dpd10", "fi_aqua_Sponge_1",
                                              "fi_aqua_ActiveCarbon_2", "aq_" + another->Id().Id()));
    // The locked creature that came with the tank doesn't count as a purchase.
    EXPECT_EQ(Achieved(IAchievementMissionTypes::PurchaseCreatures), 1);
    EXPECT_EQ(game.Missions()->FiltersBoughtCountingOnly(), 2);

    // Index 1 is the creature bought above. Index 0 is locked, and its sale would be refused.
    EXPECT_EQ(tank->SellCreature(tank->Creatures().TheItems()[1].get()).Value(), SellResults::Success);
    EXPECT_EQ(Achieved(IAchievementMissionTypes::SellCreatures), 1);
}

TEST_F(AquariumTradeTest, ARefusalChangesNothing) {
    // Empties the log first, so the state before the trade has 0 entries and one stray report
    // would show as 1. The parameters are generic because purchases and sales have different
    // result types.
    const auto refuses = [this](const char* what, auto expected, auto trade) {
        spending->Take();
        const auto before = State();
        EXPECT_EQ(trade(), expected) << what;
        EXPECT_EQ(State(), before) << what;
    };
    ASSERT_EQ(tank->CurrentWaterType(), IndividualWaterTypes::Fresh);
    refuses("only for salt water", BuyResults::ErrorIncompatible, [&] { return Buy("cpd10", MaturityStates::Adult); });
    refuses("an egg", BuyResults::ErrorIncompatible, [&] { return Buy("cpd1", MaturityStates::Egg); });
    refuses("of a higher level", BuyResults::ErrorInsufficientLevel, [&] { return Decorate("dpd1"); });
    refuses("not the next filter", BuyResults::ErrorCurrentlyNotAllowed,
            [&] { return Filter(FilterLevels::BioBalls_4); });
    Creature* const locked = tank->Creatures().TheItems()[0].get();
    refuses("locked", SellResults::ErrorLocked, [&] { return tank->SellCreature(locked).Value(); });
    // Created for the same use case as the tank's own creatures but never added to the tank.
    const auto stranger = CreatureCreationParameters(tests::CreatureData(game, "cpd1")).Create(game, tank->UseCase());
    refuses("in no tank", SellResults::ErrorNotFound, [&] { return tank->SellCreature(stranger.get()).Value(); });

    while (Decorate("dpd10") == BuyResults::Success) ASSERT_LE(tank->Decorations().Count(), 100);
    // The loop ends at any refusal, so this checks that the reason was the lack of room.
    refuses("full", BuyResults::ErrorNoCapacity, [&] { return Decorate("dpd10"); });
    // Makes room again. Otherwise the decoration below could be refused because the tank is full
    // and not because of the funds.
    EXPECT_TRUE(tank->SellAllDecorations().Success());

    Set(0, 0);
    refuses("poor", BuyResults::ErrorInsufficientFunds, [&] { return Buy("cpd1", MaturityStates::Adult); });
    refuses("poor", BuyResults::ErrorInsufficientFunds, [&] { return Decorate("dpd10"); });
    refuses("poor", BuyResults::ErrorInsufficientFunds, [&] { return Filter(FilterLevels::Sponge_1); });
    EXPECT_EQ(tank->ComputeEquipmentFilterLevelsBuyableCount(), 1); // counts the filters that only need more money
}

} // namespace
} // namespace kt7
