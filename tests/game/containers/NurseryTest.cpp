/*
 * Follows nurseries from purchase and filters through laying, hatching and reminders to sale and
 * saving. New builds a nursery that nobody owns yet; Buy checks room and price before it joins the
 * list, while Restore adds it without these checks. Balances are set right before a purchase, and
 * a log in place of the analytics manager shows what was paid for. The last tests go below the
 * game and load altered, older and oversized records, which must either be refused or give a
 * nursery that works.
 */
#include "game/containers/nurseries/Nursery.h"

#include "core/money/MonetaryValuesForComponents.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "support/core/Mutations.h"
#include "support/game/OwnedTank.h"
#include "support/game/SavedRecords.h"
#include "support/game/SpendingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <vector>

namespace kt7 {
namespace {

using NurseryTypes = ILogicNurseryPrototypeNurseryTypes;
using FilterLevels = ILogicEquipmentFilterLevelLevels;

class NurseryTest : public testing::Test {
protected:
    // Must be declared before the stage, whose start-up gets a function that returns this log and
    // may call it while the stage is being built.
    std::shared_ptr<tests::SpendingLog> spending = std::make_shared<tests::SpendingLog>();
    tests::CareerStage stage{
        {.Configure = [this](StartUp& startUp) { startUp.Use<IAnalyticsManager>([this] { return spending; }); }}};
    GameReal& game = stage.Game();

    // Starts from the default data of the prototype and replaces only the creatures. Their number
    // isn't limited here, so tests can also build overfull nurseries.
    std::shared_ptr<Nursery> New(NurseryTypes type, std::vector<CreatureCreationData> creatures = {}) {
        NurseryCreationData data =
            game.Nurseries().GetTheOnePrototype(type)->GetDefaultCreationParameters().CreationData;
        data.Creatures = std::move(creatures);
        return Nursery::CreateInternal(game, data);
    }
    CreatureCreationData Young(MaturityStates state, float size = 0) {
        CreatureCreationData data = tests::CreatureData(game, "cpd1", state);
        data.VirtualSizeBetween0And1 = size;
        return data;
    }
    int64_t Coins() { return game.Funds().Coins().Get().ToClamped<int64_t>(); }
    // Empties both purses before filling them. Leaving out the diamonds therefore sets them to 0
    // and doesn't keep the old amount.
    void Set(int64_t coins, int64_t diamonds = 0) {
        game.Pay({Currencies::Coin, game.Funds().Coins().Get()}, "test", true);
        game.Pay({Currencies::Diamond, game.Funds().Diamonds().Get()}, "test", true);
        game.Payout({Currencies::Coin, coins}, true, true);
        game.Payout({Currencies::Diamond, diamonds}, true, true);
    }
};

TEST_F(NurseryTest, TheFirstIsFreeAndAllAreSoldWithTheirContent) {
    Nurseries& nurseries = game.Nurseries();
    ASSERT_EQ(nurseries.Count(), 0);
    // One coin less than an ordinary nursery costs. The first purchase succeeds and leaves all
    // 999, the second fails and leaves them too.
    Set(999);
    const auto first = New(NurseryTypes::RectFirstBuy, {Young(MaturityStates::Egg, 0.5f)});
    EXPECT_EQ(nurseries.Buy(first).Value(), BuyResults::Success);
    EXPECT_EQ(Coins(), 999);
    EXPECT_TRUE(nurseries.OwnsOfWatertype(MultipleWaterTypes::SaltAndFresh));
    EXPECT_FALSE(nurseries.OwnsOfWatertype(MultipleWaterTypes::Jelly));

    const auto second = New(NurseryTypes::Rect);
    EXPECT_EQ(nurseries.Buy(second).Value(), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(Coins(), 999);
    Set(2000);
    // A type of nursery has no price, so CanBuyPrototype reports missing money, however much the player has.
    EXPECT_EQ(nurseries.CanBuyPrototype(NurseryTypes::Rect).Value(), BuyResults::ErrorInsufficientFunds);
    // Empties the log, so that the next look at it shows this purchase alone.
    spending->Take();
    EXPECT_EQ(nurseries.Buy(second).Value(), BuyResults::Success);
    EXPECT_EQ(Coins(), 1000);
    EXPECT_THAT(spending->Take(), testing::ElementsAre("nursery_0"));
    // Two nurseries fill the room. The check by type now reports this and no longer the missing
    // money, so room is examined first.
    EXPECT_EQ(nurseries.Buy(New(NurseryTypes::Round)).Value(), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(nurseries.CanBuyPrototype(NurseryTypes::Round).Value(), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(nurseries.Count(), 2);

    // An empty nursery brings half of the 1000 coins it cost.
    EXPECT_EQ(nurseries.GetPriceSell(false, false, *second).AmountAsInt(), 500);
    // The first one was free, so only the egg in it has a value. The total, the price of that
    // creature and the sum of the detailed list must all agree.
    const auto worth = nurseries.GetPriceSell(true, false, *first);
    EXPECT_EQ(worth, first->GetPriceSell(true, *first->Creatures().TheItems()[0]));
    EXPECT_EQ(nurseries.GetDetailedPriceSell(true, false, *first).GetSum(), worth);
    first->WorkOnContainer();
    EXPECT_EQ(nurseries.Sell(first.get()).Value(), SellResults::Success);
    EXPECT_EQ(game.NurseryWorkingOn(), nullptr);
    EXPECT_EQ(Coins(), 1000 + worth.AmountAsInt());
    // The shared pointer keeps the nursery alive after the sale, so it can be offered again. It is
    // no longer in the list and must not be paid for twice.
    EXPECT_EQ(nurseries.Sell(first.get()).Value(), SellResults::ErrorNotFound);
}

TEST_F(NurseryTest, FiltersMakeRoomForEggs) {
    // Ten eggs fill a nursery without a filter. The eleventh is refused here and kept, and the
    // same egg fits at the end, once the filters have raised the limit.
    const auto nursery = New(NurseryTypes::Rect, std::vector(10, Young(MaturityStates::Egg)));
    const auto egg = CreatureCreationParameters(Young(MaturityStates::Egg)).Create(game, nursery->UseCase());
    EXPECT_EQ(nursery->Creatures().Add(egg), AddResults::ErrorNoCapacity);
    // Nurseries don't sell creatures at all, which is reported even though this one is also full.
    EXPECT_EQ(nursery->CanBuyCreature(egg.get()).Value(), BuyResults::ErrorNotSupported);

    // One coin short of the first filter. The refused purchase must not add any places.
    Set(499);
    EXPECT_EQ(nursery->BuyEquipmentFilter(FilterLevels::Sponge_1).Value(), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(nursery->GetMaximumSlotCount(), 10);
    Set(500, 1000);
    // There is money for it, but the filters have to be bought in order, and the first is still
    // missing.
    EXPECT_EQ(nursery->BuyEquipmentFilter(FilterLevels::ActiveCarbon_2).Value(), BuyResults::ErrorCurrentlyNotAllowed);
    for (const FilterLevels level :
         {FilterLevels::Sponge_1, FilterLevels::ActiveCarbon_2, FilterLevels::BioCeramic_3, FilterLevels::BioBalls_4})
        EXPECT_EQ(nursery->BuyEquipmentFilter(level).Value(), BuyResults::Success) << platform::EnumName(level);
    // The first filter took all 500 coins, so the other three were not paid for in coins. Together
    // they raise the limit from 10 to 30.
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(spending->Take().back(), "fi_nursery_BioBalls_4");
    EXPECT_EQ(nursery->GetMaximumSlotCount(), 30);
    EXPECT_EQ(nursery->Creatures().Add(egg), AddResults::Success);
}

TEST_F(NurseryTest, EggsAreLaidHatchAndStay) {
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.assign(2, tests::CreatureData(game, "cpd1"));
    // Both parents have to be ready, as the option used below asks for two fish that can breed
    // now.
    for (CreatureCreationData& parent : data.Creatures) parent.BreedState = BreedStates::CanBreedNow;
    Aquarium& tank = tests::OwnTank(game, data);
    Set(100'000, 1000);
    const auto breed = [&] {
        return tank.Creatures()
            .TheItems()[0]
            ->Breed(nullptr, nullptr, BreedOptions::BothFishCanBreedNow_BothFishNeedToWait)
            .Value();
    };
    // The failed attempt must not use up the parents' readiness, since the same call succeeds once
    // there is a nursery.
    EXPECT_EQ(breed(), BreedResults::ErrorNoNurseryAtAll);
    const auto nursery = New(NurseryTypes::RectFirstBuy);
    // Gives the nursery the water of the tank, so that the water can't be a reason to refuse the
    // egg.
    nursery->SetCurrentWaterType(tank.CurrentWaterType());
    ASSERT_EQ(game.Nurseries().Buy(nursery).Value(), BuyResults::Success);
    EXPECT_EQ(breed(), BreedResults::Success);
    ASSERT_EQ(nursery->Creatures().Count(), 1);
    Creature& young = *nursery->Creatures().TheItems()[0];
    EXPECT_EQ(young.MaturityState().Get(), MaturityStates::Egg);

    // The cast drops the fraction, and the added second makes sure that the moment of hatching has
    // passed: 59.7 seconds become 59 and then 60.
    nursery->TimeWarp(int(young.GetSecondsToNextMaturityState(true, nullptr)) + 1, ITimeWarpableContainerOptions::Free);
    EXPECT_EQ(young.MaturityState().Get(), MaturityStates::Juvenile);
    const auto* raised = dynamic_cast<AchievementMissionRaiseCreatures*>(
        game.Missions()->GetAchievementMission(IAchievementMissionTypes::RaiseCreatures));
    EXPECT_EQ(raised->TheActualNumber(), 1);
    // About 115 days. However long it waits, a young creature doesn't grow beyond this state in a
    // nursery; the tank can still find it there.
    nursery->TimeWarp(10'000'000, ITimeWarpableContainerOptions::Free);
    EXPECT_EQ(young.MaturityState().Get(), MaturityStates::Juvenile);
    EXPECT_THAT(tank.GetAvailableCreaturesNurseries(), testing::SizeIs(1));
}

TEST_F(NurseryTest, RemindsOfHatching) {
    // Measures the full time from a newly laid egg, so the cases don't depend on how long this
    // kind of creature takes.
    const float eggTakes = [&] {
        return New(NurseryTypes::Rect, {Young(MaturityStates::Egg)})
            ->Creatures()
            .TheItems()[0]
            ->GetSecondsToNextMaturityState(true, nullptr);
    }();
    // Turns remaining seconds into a size: if an egg took 400 seconds, 80 left would mean 1 - 80 /
    // 400 = 0.8.
    const auto egg = [&](float secondsLeft) { return Young(MaturityStates::Egg, 1 - secondsLeft / eggTakes); };
    const CreatureCreationData hatched = Young(MaturityStates::Juvenile);
    struct Case {
        std::vector<CreatureCreationData> Creatures;
        double InSeconds; // -1: no reminder
    };
    // The egg that hatches first sets the time, so 80 and 40 give 40. With only 5 seconds left the
    // reminder waits for 10. If a hatched creature is there as well, that case gives 7200 instead,
    // the same as for a hatched creature alone.
    const Case cases[] = {{{}, -1},
                          {{egg(80), egg(40), hatched}, 40},
                          {{egg(80), egg(5)}, 10},
                          {{egg(80), egg(5), hatched}, 7200},
                          {{hatched}, 7200}};
    for (const Case& c : cases) {
        INotificationCollector::Notifications notifications;
        New(NurseryTypes::Rect, c.Creatures)->CollectNotifications(notifications);
        ASSERT_EQ(notifications.size(), c.InSeconds >= 0 ? 1 : 0);
        if (notifications.empty()) continue;
        EXPECT_EQ(notifications[0]->NotificationType(), NotificationTypes::EggsHatched);
        // The size of an egg is a float, so the time calculated back from it is not exact.
        EXPECT_NEAR(notifications[0]->InSeconds(), c.InSeconds, 0.5);
    }
}

TEST_F(NurseryTest, WhatIsOwnedSurvivesSaves) {
    // Forty eggs are four times what a nursery without a filter holds, and the three nurseries
    // below are one more than can be bought. Neither limit may cost the player anything on
    // loading.
    std::vector<CreatureCreationData> young(40, Young(MaturityStates::Egg));
    young[7].Prototype = Identifier("of-a-newer-game");
    for (int i = 0; i < 3; ++i) game.Nurseries().Items().Restore(New(NurseryTypes::Round, young));
    game.Nurseries().TheItems()[1]->SetGivenName("Æg");
    // The second run loads what the first one saved, so a loss that only shows after a repeated
    // save is found too. The game is taken from the stage each time, because the reference in the
    // fixture belongs to the game before the restart.
    for (int run = 0; run < 2; ++run) {
        stage.Restart();
        const auto& nurseries = stage.Game().Nurseries().TheItems();
        ASSERT_EQ(nurseries.Count(), 3);
        EXPECT_EQ(nurseries[1]->GivenName(), "Æg");
        EXPECT_EQ(nurseries[2]->CurrentWaterType(), IndividualWaterTypes::Jelly);
        // The unknown creature can't be built, so 39 of 40 are present. Its record is kept and
        // saved behind the others, which moves it from index 7 to 39.
        EXPECT_EQ(nurseries[2]->Creatures().Count(), 39);
        ASSERT_EQ(nurseries[2]->GetCreationData().Creatures.size(), 40);
        EXPECT_EQ(nurseries[2]->GetCreationData().Creatures[39].Prototype, Identifier("of-a-newer-game"));
    }
}

TEST_F(NurseryTest, ASandboxHasRoomForOneAndAsksForNothing) {
    const auto other = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
    // The sandbox has to become the main game first, since the nurseries are then taken from the
    // host's current game.
    stage.Host().RequestTakeOverAsMainGame(other, false);
    Nurseries& nurseries = stage.Host().TheGame()->Nurseries();
    // By type alone this succeeds, unlike in the career, where the same question reports missing
    // money. No funds are set anywhere in this test.
    EXPECT_EQ(nurseries.CanBuyPrototype(NurseryTypes::Round).Value(), BuyResults::Success);
    const auto round = nurseries.GetTheOnePrototype(NurseryTypes::Round)->GetDefaultCreationParameters();
    const auto nursery = nurseries.Create(round);
    EXPECT_EQ(nurseries.Buy(nursery).Value(), BuyResults::Success);
    EXPECT_EQ(nursery->BuyEquipmentFilter(FilterLevels::Sponge_1).Value(), BuyResults::Success);
    EXPECT_EQ(nurseries.Buy(nurseries.Create(round)).Value(), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(nurseries.Sell(nursery.get()).Value(), SellResults::Success);
}

// Records may also come from other players, so loading must cope with any bytes.
TEST_F(NurseryTest, DamagedRecordsAreRefusedOrBuilt) {
    // An egg and a hatched creature, so that the altered records touch both states.
    const auto nursery = New(NurseryTypes::Rect, {Young(MaturityStates::Egg, 0.5f), Young(MaturityStates::Juvenile)});
    int built = 0;
    tests::LoadMutations({*tests::Saved(nursery->GetCreationData())}, [&](const Bytes& bytes) {
        PersistableLoadHelper reader(bytes, PersistenceOptions::Plain);
        ItemPersisted<NurseryCreationData> record;
        // Refusing a damaged record is a valid outcome. Whatever is accepted goes on and has to
        // withstand building, passing time, pricing, reminders and removal.
        if (!reader.Prepare().Success() || !record.LoadNoThrow(reader, PersistenceSystems::LocalDisk).Success()) return;
        const auto damaged = Nursery::CreateInternal(game, record.CreationData);
        ++built;
        EXPECT_TRUE(damaged->GfxOnlyUseIfReallyNeeded());
        damaged->TimeProgressedGame(TimeProgressedGameInfo({}, 1000, 1e6), &game);
        game.Nurseries().GetPriceSell(true, true, *damaged);
        INotificationCollector::Notifications notifications;
        damaged->CollectNotifications(notifications);
        damaged->DestroyContainer();
    });
    // If every altered record were refused, the steps above would never run and the test would
    // pass without having checked them.
    EXPECT_GT(built, 0);
}

TEST_F(NurseryTest, RecordsOfBothVersionsAndBeyondTheLimits) {
    NurseryCreationData data;
    data.Prototype = Identifier::Create(NurseryTypes::Round);
    data.GivenName = "Æg";
    data.WaterType = IndividualWaterTypes::Jelly;
    data.EquipmentFilterLevel = FilterLevels::ActiveCarbon_2;
    data.GfxData = Share({1, 2, 3});
    data.Creatures.resize(2);
    // Writes the fields one by one instead of saving the data, so the test fixes their order in
    // both versions. Version 1 has an additional byte before the name, which loading must skip,
    // and no filter; version 2 has the filter at the end.
    for (const uint16_t version : {1, 2}) {
        PersistableSaveHelper w(PersistenceOptions::Plain);
        ASSERT_TRUE(w.Prepare().Success());
        w.WriteUShortOrThrow(version);
        w.WriteStringOrThrow("2");
        if (version == 1) w.WriteByteOrThrow(77);
        w.WriteStringOrThrow("Æg");
        w.WriteByteOrThrow(static_cast<uint8_t>(data.WaterType));
        WriteItems(w, data.Creatures, MaxCreaturesEverPersisted);
        w.WriteBytesOrThrow(data.GfxData, MaxGfxData);
        if (version == 2) w.WriteByteOrThrow(2);

        const auto loaded = tests::Loaded<NurseryCreationData>(w.GetBytesAndCleanup().Value());
        ASSERT_TRUE(loaded) << version;
        // A record of version 1 says nothing about a filter, so none is expected. The level is set
        // back below for the comparison with version 2.
        if (version == 1) data.EquipmentFilterLevel = FilterLevels::None;
        EXPECT_EQ(tests::Saved(*loaded), tests::Saved(data)) << version;
        data.EquipmentFilterLevel = FilterLevels::ActiveCarbon_2;
    }
    // 1000 creatures is the most that can be saved. With one more, saving fails as a whole and
    // doesn't silently drop the surplus.
    data.Creatures.resize(1000);
    EXPECT_TRUE(tests::Saved(data));
    data.Creatures.resize(1001);
    EXPECT_FALSE(tests::Saved(data));

    // Unknown values are replaced by valid ones.
    data.Creatures.clear();
    data.WaterType = static_cast<IndividualWaterTypes>(99);
    data.EquipmentFilterLevel = static_cast<FilterLevels>(99);
    const auto nursery = Nursery::CreateInternal(game, data);
    // The replacement suits the prototype: a round nursery gets jelly water. The unknown filter
    // counts as none, which leaves the basic 10 places.
    EXPECT_EQ(nursery->CurrentWaterType(), IndividualWaterTypes::Jelly);
    EXPECT_EQ(nursery->GetMaximumSlotCount(), 10);
}

} // namespace
} // namespace kt7
