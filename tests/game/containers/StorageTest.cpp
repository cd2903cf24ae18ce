/*
 * Tests the storage, where creatures and decorations wait outside the tanks: its slots and levels,
 * deliveries by post, sales, and how it's saved. Most tests work on the storage that each game
 * starts with, while some create one from data that never joins the game's collection. Purchases
 * run through a real game with real funds, and a log in place of the analytics shows which
 * spending was reported. The final test needs no game and works on the bytes of the record.
 */
#include "game/containers/storages/Storages.h"

#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "support/game/OwnedTank.h"
#include "support/game/SavedRecords.h"
#include "support/game/SpendingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace kt7 {
namespace {

using testing::ElementsAre;
using StorageLevels = ILogicStorageLevelLevels;

// Offers short ways to the game, its first storage and purchases in it. The game and the storage
// are methods instead of references, since a restart replaces both and a stored reference would
// then dangle.
class StorageTest : public testing::Test {
protected:
    // Must be declared before the stage: the stage is set up with a function that hands out this
    // log, and that may be called while the stage is still being constructed.
    std::shared_ptr<tests::SpendingLog> spending = std::make_shared<tests::SpendingLog>();
    tests::CareerStage stage{
        {.Configure = [this](StartUp& startUp) { startUp.Use<IAnalyticsManager>([this] { return spending; }); }}};

    GameReal& Game() { return stage.Game(); }
    Storage& TheStorage() { return *Game().Storages().TheItems()[0]; }
    void Give(Currencies currency, int64_t amount) { Game().Payout({currency, amount}, true, true); }

    CreaturePrototype& Kind(const std::string& id) { return *Game().Creatures().GetTheOnePrototype(Identifier(id)); }
    BuyResults BuyCreature(const std::string& kind, MaturityStates state) {
        return TheStorage().BuyCreatureViaPrototype(Kind(kind), state, nullptr).Value1();
    }
    BuyResults BuyDecoration() {
        DecorationPrototype* const kind = Game().Decorations().GetTheOnePrototype(Identifier("dpd10"));
        return TheStorage().BuyDecorationViaPrototype(*kind, nullptr).Value1();
    }
    // Creates a storage that isn't one of the player's, with a creature for each delivery time.
    std::shared_ptr<Storage> With(const std::vector<float>& deliverySeconds) {
        // Starts from the defaults of the prototype, so only the creatures differ from those of a
        // new storage.
        StorageCreationData data = TheStorage().StoragePrototype()->GetDefaultCreationParameters().CreationData;
        for (const float seconds : deliverySeconds) {
            data.Creatures.push_back(tests::CreatureData(Game(), "cpd1"));
            // A time of 0 stands for a creature that has already arrived.
            data.Creatures.back().RemainingPostalDeliveryTimeInSeconds = seconds;
        }
        return Storage::CreateInternal(Game(), data);
    }
};

TEST_F(StorageTest, EveryGameStartsWithAnEmptyOne) {
    // Takes the base class, so the same checks serve the career and the sandbox.
    const auto expectNew = [](GameBase& game) {
        ASSERT_EQ(game.Storages().Count(), 1);
        Storage& storage = *game.Storages().TheItems()[0];
        EXPECT_EQ(storage.Level().Get()->Level(), StorageLevels::One);
        EXPECT_EQ(storage.GetMaximumSlotCount(), 10);
        EXPECT_EQ(storage.GetUsedSlotCount(), 0);
        EXPECT_EQ(storage.CurrentWaterType(), IndividualWaterTypes::MagicSaltAndFreshAndJelly);
        EXPECT_FALSE(storage.GivenName().empty());
        // One storage is all that a player can have, and the game begins with it, so none can be
        // bought.
        EXPECT_EQ(game.Storages().CanBuyPrototype(ILogicStoragePrototypeStorageTypes::Default).Value(),
                  BuyResults::ErrorNoCapacity);
    };
    expectNew(Game());
    // The storage takes jellyfish before the player has the skill to keep them in tanks.
    EXPECT_EQ(TheStorage().StoragePrototype()->GetSupportedWaterTypes(true),
              MultipleWaterTypes::Fresh | MultipleWaterTypes::Jelly);

    const auto sandbox = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
    stage.Host().RequestTakeOverAsMainGame(sandbox, false);
    expectNew(*stage.Host().TheGame());
}

TEST_F(StorageTest, IsRaisedStepByStepForDiamonds) {
    Storage& storage = TheStorage();
    // Spends all diamonds first, so that the amounts below are exact: 19 is one short of the price
    // of 20 for the second level.
    Game().Pay({Currencies::Diamond, Game().Funds().Diamonds().Get()}, "", true);
    Give(Currencies::Diamond, 19);
    EXPECT_EQ(storage.Upgrade().Value(), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(storage.GetMaximumSlotCount(), 10);
    Give(Currencies::Diamond, 1);
    EXPECT_EQ(storage.Upgrade().Value(), BuyResults::Success);
    EXPECT_EQ(storage.GetMaximumSlotCount(), 20);
    EXPECT_EQ(Game().Funds().Diamonds().Get(), 0);
    // The only entry is that of the successful upgrade, so the attempt without enough diamonds
    // wasn't reported.
    EXPECT_THAT(spending->Take(), ElementsAre("storage_Two"));

    Give(Currencies::Diamond, 1000);
    // Each level costs ten diamonds times its number. From the third to the tenth that makes 520
    // in all, which leaves 480 of the 1000, and each step adds ten slots.
    for (int level = 3; level <= 10; ++level) EXPECT_EQ(storage.Upgrade().Value(), BuyResults::Success) << level;
    EXPECT_EQ(Game().Funds().Diamonds().Get(), 1000 - (30 + 40 + 50 + 60 + 70 + 80 + 90 + 100));
    EXPECT_EQ(storage.GetMaximumSlotCount(), 100);
    EXPECT_EQ(storage.Upgrade().Value(), BuyResults::ErrorNotSupported);
    EXPECT_TRUE(storage.GetPriceUpgrade().IsNotApplicable());

    stage.Restart();
    // Asks for the storage again, as the reference from the start of the test ended with the
    // restart.
    EXPECT_EQ(TheStorage().Level().Get()->Level(), StorageLevels::Ten);
}

TEST_F(StorageTest, CreaturesAndDecorationsShareTheSlots) {
    // More than enough money, so that each refusal below is about the kind or the slots and not
    // about the funds.
    Give(Currencies::Coin, 100'000);
    Give(Currencies::Diamond, 1000);
    // Empties the log, so that the check after the refused purchases sees only what they would
    // have added.
    spending->Take();
    EXPECT_EQ(BuyCreature("cpd1", MaturityStates::Egg), BuyResults::ErrorIncompatible);
    // A big fish: the storage doesn't take its type.
    EXPECT_EQ(BuyCreature("cpd9", MaturityStates::Adult), BuyResults::ErrorIncompatible);
    EXPECT_THAT(spending->Take(), ElementsAre());

    // 7 decorations and 3 creatures fill exactly the 10 slots of the first level. After that,
    // neither can be added.
    for (int i = 0; i < 7; ++i) ASSERT_EQ(BuyDecoration(), BuyResults::Success);
    for (int i = 0; i < 3; ++i) ASSERT_EQ(BuyCreature("cpd1", MaturityStates::Juvenile), BuyResults::Success);
    EXPECT_EQ(spending->Take().back(), "cr_cpd1/Juvenile");
    const BigInt coins = Game().Funds().Coins().Get();
    EXPECT_EQ(BuyCreature("cpd1", MaturityStates::Juvenile), BuyResults::ErrorNoCapacity);
    EXPECT_EQ(BuyDecoration(), BuyResults::ErrorNoCapacity);
    // A purchase refused for lack of room must not cost anything.
    EXPECT_EQ(Game().Funds().Coins().Get(), coins);
    EXPECT_EQ(TheStorage().Upgrade().Value(), BuyResults::Success);
    EXPECT_EQ(BuyDecoration(), BuyResults::Success);

    // The price has to be read before the sale, as the creature is no longer in the storage
    // afterwards.
    const auto worth = TheStorage().GetPriceSell(true, *TheStorage().Creatures().TheItems()[0]);
    const BigInt before = Game().Funds().Coins().Get();
    EXPECT_EQ(TheStorage().SellCreature(TheStorage().Creatures().TheItems()[0].get()).Value(), SellResults::Success);
    EXPECT_EQ(Game().Funds().Coins().Get(), before + worth.Amount);
    EXPECT_TRUE(TheStorage().SellAllDecorations().Success());
    // Of three creatures one was sold, and the decorations no longer take up any slots.
    EXPECT_EQ(TheStorage().GetUsedSlotCount(), 2);
}

TEST_F(StorageTest, CaughtCreaturesArriveByPost) {
    // Adds a creature in the same way as a catch: as a new one that is sent by post.
    Storage& storage = TheStorage();
    // The skill shortens deliveries. It's raised before the creature is sent, so that the time
    // below can be compared with the one without skills.
    Game().Skills().GetSkill(ILogicSkillTypes::DiverExpressDelivery)->SetCurrentLevelOneBased(1);
    CreatureCreationData data = tests::CreatureData(Game(), "cpd1", MaturityStates::Juvenile);
    data.Flags = ILogicCreatureFlags::Caught;
    const auto caught = CreatureCreationParameters(data).Create(Game(), storage.UseCase());
    // The delivery is started and the creature prepared for this storage before it's added, so
    // that the storage receives it already on its way.
    caught->StartPostalDelivery();
    caught->PrepareForAddTo(storage);
    ASSERT_EQ(storage.Creatures().Add(caught), AddResults::Success);
    // Reads the time once as a plain number, because it's needed after the delivery is over.
    const float seconds = caught->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get();
    ASSERT_GT(seconds, 10);
    EXPECT_LT(seconds, caught->GetPostalDeliveryTimeInSeconds(false));

    Aquarium& tank = tests::OwnTank(Game());
    // A tank isn't offered creatures that are still on their way. Below, after the arrival, the
    // same call returns one.
    EXPECT_TRUE(tank.GetAvailableCreaturesStorages().empty());
    EXPECT_NEAR(storage.GetNotificationAllDeliveriesArrived()->InSeconds(), seconds, 1);
    // First the time away passes, one second longer than the delivery, then the game runs for a
    // moment to take it into account.
    stage.Away(seconds + 1);
    stage.Play(1);
    EXPECT_EQ(caught->PostalDeliveryState().Get(), PostalDeliveryStates::Delivered);
    EXPECT_EQ(caught->MaturityState().Get(), MaturityStates::Juvenile); // creatures in the storage don't grow
    EXPECT_FALSE(storage.GetNotificationAllDeliveriesArrived());

    // Moving it into a tank creates a new creature from its data.
    ASSERT_EQ(tank.GetAvailableCreaturesStorages().size(), 1);
    // The new creature is made while the old one is still in the storage. Then the old one is
    // removed before the new one is added, so the two are never in containers at the same time.
    const auto moved = caught->GetCreationParameters().Create(Game(), tank.UseCase());
    ASSERT_EQ(storage.Creatures().Remove(caught.get()), RemoveResults::Success);
    EXPECT_EQ(tank.Creatures().Add(moved), AddResults::Success);
    // The mark of a caught creature is part of the data and must not get lost on the way.
    EXPECT_EQ(moved->TheFlags(), ILogicCreatureFlags::Caught);
    EXPECT_EQ(storage.GetUsedSlotCount(), 0);
}

TEST_F(StorageTest, RemindsOfTheLastDelivery) {
    struct Case {
        std::vector<float> Seconds;
        double Expected; // 0: no reminder
    };
    // The reminder follows the longest delivery, but never comes earlier than after 10 seconds: 3
    // becomes 10, while 25.5 stays. With nothing on its way, or no creatures at all, there is
    // none. The value 25.5 is exact as a float, so it can be compared with the double.
    for (const Case& c : {Case{{3, 0}, 10}, {{25.5f, 4}, 25.5}, {{0, 0}, 0}, {{}, 0}}) {
        INotificationCollector::Notifications notifications;
        With(c.Seconds)->CollectNotifications(notifications);
        ASSERT_EQ(notifications.size(), c.Expected > 0);
        // Without a reminder there is no first element to look at.
        if (notifications.empty()) continue;
        EXPECT_EQ(notifications[0]->NotificationType(), NotificationTypes::FishDelivered);
        EXPECT_EQ(notifications[0]->InSeconds(), c.Expected);
    }
}

TEST_F(StorageTest, SellsWhatHasArrivedOrWhatHasNot) {
    // Three of the five have arrived. The ones with 5 and 7 seconds left must stay when the others
    // are sold.
    const auto storage = With({5, 0, 7, 0, 0});
    const auto sold = storage->SellAllCreatures(PostalDeliveryStates::Delivered);
    ASSERT_TRUE(sold.Success());
    EXPECT_EQ(sold.Value().CountSold(), 3);
    EXPECT_EQ(storage->Creatures().Count(), 2);
    // With no creature left in this state the sale isn't possible, while those in delivery could
    // still be sold.
    EXPECT_FALSE(storage->CanSellAllCreatures(PostalDeliveryStates::Delivered).Success());
    EXPECT_TRUE(storage->CanSellAllCreatures(PostalDeliveryStates::InDelivery).Success());
}

TEST_F(StorageTest, WhatIsOwnedStaysHoweverMuchItIs) {
    StorageCreationData data = TheStorage().GetCreationData();
    // Twelve creatures are more than the 10 slots of the first level. One of them gets an unknown
    // kind, so 11 live ones remain.
    data.Creatures.assign(12, tests::CreatureData(Game(), "cpd1"));
    data.Creatures[5].Prototype = Identifier("of-a-newer-game");
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("castle-of-a-newer-game");
    data.GivenName = "Attic";
    // Removes the storage that the game started with, so that the one from the data takes its
    // place and the count stays at 1.
    Game().Storages().Items().Clear();
    Game().Storages().FromCreationData({data});
    // The second round writes from a game that was itself loaded, which must not drop the unknown
    // entries either.
    for (int i = 0; i < 2; ++i) {
        Game().SetSaveMightBeDirty();
        stage.Restart();
        ASSERT_EQ(Game().Storages().Count(), 1);
        EXPECT_EQ(TheStorage().GivenName(), "Attic");
        EXPECT_EQ(TheStorage().Creatures().Count(), 11);
        const StorageCreationData saved = TheStorage().GetCreationData();
        EXPECT_EQ(saved.Creatures.back().Prototype, Identifier("of-a-newer-game"));
        ASSERT_EQ(saved.Decorations.size(), 1);
        EXPECT_EQ(saved.Decorations[0].Prototype, Identifier("castle-of-a-newer-game"));
    }
    // Keeping too much doesn't make room for more: the storage is over its limit and refuses new
    // things until enough has been removed.
    EXPECT_EQ(BuyDecoration(), BuyResults::ErrorNoCapacity);
}

// Decorations of unknown kinds count towards the limit. Otherwise the next save could have more items than a save can
// hold.
TEST_F(StorageTest, WhatIsKeptForNewerGamesTakesRoom) {
    StorageCreationData data = TheStorage().GetCreationData();
    // The tenth level has 100 slots. The three unknown decorations take up three of them, which
    // leaves 97.
    data.Level = StorageLevels::Ten;
    data.Decorations.resize(3);
    for (DecorationCreationData& decoration : data.Decorations) decoration.Prototype = Identifier("of-a-newer-game");
    EXPECT_EQ(Storage::CreateInternal(Game(), data)->Decorations().MaxCapacity(), 97);
}

TEST_F(StorageTest, RecordsOfOtherKindsOfWaterAndLevelAreRepaired) {
    StorageCreationData data = TheStorage().GetCreationData();
    // Both values lie outside their enums, as a damaged record may contain them. Each falls back
    // to what a new storage has.
    data.Level = static_cast<StorageLevels>(77);
    data.WaterType = static_cast<IndividualWaterTypes>(99);
    const auto storage = Storage::CreateInternal(Game(), data);
    EXPECT_EQ(storage->Level().Get()->Level(), StorageLevels::One);
    EXPECT_EQ(storage->CurrentWaterType(), IndividualWaterTypes::MagicSaltAndFreshAndJelly);
}

TEST(StorageRecordTest, StoragesComeBackFromEveryVersion) {
    StorageCreationData storage;
    storage.Prototype = Identifier::Create(ILogicStoragePrototypeStorageTypes::Default);
    storage.Level = StorageLevels::Four;
    storage.Creatures.resize(2);
    storage.Decorations.resize(1);
    storage.GivenName = "Attic";
    storage.WaterType = IndividualWaterTypes::MagicSaltAndFresh;
    // Both versions have the same layout, so the same bytes are written for each and only the
    // number in front differs.
    for (const uint16_t version : {1, 2}) {
        const Bytes bytes = tests::Written([&](IPersistableSaveHelper& w) {
            w.WriteUShortOrThrow(version);
            w.WriteStringOrThrow("0");
            // Level Four is stored as 3, since the stored levels count from zero.
            w.WriteByteOrThrow(3);
            WriteItems(w, storage.Creatures, MaxCreaturesEverPersisted);
            WriteItems(w, storage.Decorations, MaxDecorationsEverPersisted);
            w.WriteStringOrThrow("Attic");
            w.WriteByteOrThrow(3);
            w.WriteIntOrThrow(0);
        });
        const auto loaded = tests::Loaded<StorageCreationData>(bytes);
        ASSERT_TRUE(loaded);
        StorageCreationData expected = storage;
        // In a record of version 1 the stored kind of water is replaced on loading by the one that
        // includes jellyfish. Version 2 keeps what was stored, as a storage without jellyfish is
        // then meant that way.
        if (version == 1) expected.WaterType = IndividualWaterTypes::MagicSaltAndFreshAndJelly;
        EXPECT_EQ(tests::Saved(*loaded), tests::Saved(expected));
        // The game writes version 2 only, so just these bytes can be compared with a save. This
        // also pins down the order and width of the fields: changing them would make existing
        // saves unreadable.
        if (version == 2) {
            EXPECT_EQ(tests::Saved(storage), bytes);
        }
    }
    Bytes bytes = *tests::Saved(storage);
    for (const uint8_t version : {0, 3}) {
        // Changes only the low byte of the version, which comes first. The rest of the record
        // stays valid, so the refusal is due to the version alone.
        bytes[0] = version;
        EXPECT_FALSE(tests::Loaded<StorageCreationData>(bytes));
    }

    StorageCreationData full;
    // Exactly at both limits, the record can be saved and read. One more item in either list makes
    // saving fail and return nothing.
    full.Creatures.resize(1000);
    full.Decorations.resize(100);
    EXPECT_TRUE(tests::Loaded<StorageCreationData>(*tests::Saved(full)));
    full.Decorations.resize(101);
    EXPECT_FALSE(tests::Saved(full));
    // Back within the limit for decorations, so that the next refusal can only come from the
    // creatures.
    full.Decorations.clear();
    full.Creatures.resize(1001);
    EXPECT_FALSE(tests::Saved(full));
}

} // namespace
} // namespace kt7
