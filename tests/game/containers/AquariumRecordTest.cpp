/*
 * Guards the stored form of aquariums. The first test writes the bytes of every version by hand
 * and reads them back, so tanks saved by older games keep loading. The others check the limits of
 * the lists when saving, and the test for tanks that come from strangers. All start from one
 * sample tank or an empty one, and compare through the helpers Saved and Loaded.
 */
#include "game/containers/aquariums/AquariumRecord.h"
#include "contracts/containers/AquariumTypes.h"
#include "support/game/SavedRecords.h"

#include <gtest/gtest.h>

#include <limits>

namespace kt7 {
namespace {

// Whoever raises this must also add the new field to the writing below, its default for older
// versions, and a higher number to the refused versions.
constexpr uint16_t NewestVersion = 5;

using tests::Loaded, tests::Saved;

// Gives the fields values that differ from each other and from their defaults where it sets them,
// so that swapped or skipped fields are noticed: the four profits are 1.5 to 4.5, not one number
// four times. The name has a letter outside ASCII, whose length in bytes is not its length in
// letters.
AquariumCreationData Tank() {
    AquariumCreationData tank;
    tank.Prototype = Identifier::Create(ILogicAquariumPrototypeAquariumTypes::Rect);
    tank.ContainerSize = SimpleContainerSizeStructBased::CreateRect(10, 8, 6);
    tank.Creatures.resize(3);
    tank.Creatures[1].Prototype = Identifier("of-a-newer-game");
    tank.Decorations.resize(2);
    tank.Backgrounds.resize(1);
    tank.GivenName = "Søndag";
    tank.WaterType = IndividualWaterTypes::Salt;
    tank.EquipmentFilterLevel = ILogicEquipmentFilterLevelLevels::ActiveCarbon_2;
    tank.CleanlinessBetween0And1 = 0.5f;
    tank.WaterChangeNeededInSeconds = 1234;
    tank.HiddenProfitCoinsBackground = 1.5;
    tank.HiddenProfitCoinsForeground = 2.5;
    tank.HiddenProfitGamePointsBackground = 3.5;
    tank.HiddenProfitGamePointsForeground = 4.5;
    tank.IdOrNoneForCreateNew = Identifier("aq7");
    tank.LastPublicationUTC = DateTimeReplacement(DateTime(638000000000000000, DateTimeKinds::Utc));
    tank.HiddenProfitDiamonds = 0.25;
    tank.LastPublicationRandomness = "x9";
    tank.ServerAssignedPublicationId = 77;
    return tank;
}

TEST(AquariumRecordTest, AquariumsComeBackFromEveryVersion) {
    for (uint16_t version = 1; version <= NewestVersion; ++version) {
        SCOPED_TRACE(version);
        const AquariumCreationData tank = Tank();
        // The fields are written one by one instead of with the record's own writer. A change of
        // order made in both its reading and its writing would otherwise go unnoticed and make old
        // saves unreadable.
        PersistableSaveHelper w(PersistenceOptions::Plain);
        ASSERT_TRUE(w.Prepare().Success());
        w.WriteUShortOrThrow(version);
        w.WriteStringOrThrow(tank.Prototype.Persist());
        w.WriteBytesOrThrow(tank.ContainerSize.Persist(), SimpleContainerSizeStructBased::MaxPersistenceLength);
        WriteItems(w, tank.Creatures, MaxCreaturesEverPersisted);
        WriteItems(w, tank.Decorations, MaxDecorationsEverPersisted);
        WriteItems(w, tank.Backgrounds, MaxPlacedItemsEverPersisted);
        WriteItems(w, tank.Gravels, MaxPlacedItemsEverPersisted);
        WriteItems(w, tank.Scattereds, MaxPlacedItemsEverPersisted);
        WriteItems(w, tank.Lights, MaxPlacedItemsEverPersisted);
        w.WriteStringOrThrow("Søndag");
        w.WriteByteOrThrow(static_cast<uint8_t>(tank.WaterType));
        w.WriteByteOrThrow(static_cast<uint8_t>(tank.EquipmentFilterLevel));
        w.WriteBytesOrThrow(tank.GfxData, MaxGfxData);
        w.WriteFloatOrThrow(0.5f);
        w.WriteFloatOrThrow(1234);
        for (const double profit : {1.5, 2.5, 3.5, 4.5}) w.WriteDoubleOrThrow(profit);
        // New fields are only appended, so each version is the beginning of the next one after its
        // number. Version 3, for example, ends after the diamonds.
        if (version >= 2) {
            w.WriteStringOrThrow("aq7");
            w.WriteLongOrThrow(tank.LastPublicationUTC.ToBinary());
        }
        if (version >= 3) w.WriteDoubleOrThrow(0.25);
        if (version >= 4) w.WriteStringOrThrow("x9");
        if (version >= 5) w.WriteLongOrThrow(77);
        const Bytes bytes = w.GetBytesAndCleanup().Value();

        AquariumCreationData expected = tank;
        // What a version did not know yet must come back as its default. Version 3 keeps the id,
        // the date and the 0.25 diamonds, but gets an empty randomness and the publication id -1.
        if (version < 2) expected.IdOrNoneForCreateNew = Identifier::None, expected.LastPublicationUTC = {};
        if (version < 3) expected.HiddenProfitDiamonds = 0;
        if (version < 4) expected.LastPublicationRandomness.clear();
        if (version < 5) expected.ServerAssignedPublicationId = -1;
        const auto loaded = Loaded<AquariumCreationData>(bytes);
        ASSERT_TRUE(loaded);
        // Compares the bytes that the records write, since their blocks of bytes would be compared by address.
        EXPECT_EQ(Saved(*loaded), Saved(expected));
        EXPECT_EQ(loaded->Creatures[1].Prototype, Identifier("of-a-newer-game"));
        // Saving always uses the newest layout, so only bytes of that version can come out
        // unchanged.
        if (version == NewestVersion) {
            EXPECT_EQ(Saved(tank), bytes);
        }
    }
    Bytes bytes = *Saved(Tank());
    for (const uint8_t version : {0, 6}) {
        // The version takes two bytes with the low one first, so changing the first byte is enough
        // to turn 5 into 0 or 6. Both neighbours of the known range are refused.
        bytes[0] = version;
        EXPECT_FALSE(Loaded<AquariumCreationData>(bytes));
    }
}

TEST(AquariumRecordTest, ListsHaveTheirLimitsBothWays) {
    AquariumCreationData tank;
    // Exactly at the limit saving and loading must both work; a limit that differed by one between
    // them would lose a full tank.
    tank.Creatures.resize(1000);
    tank.Decorations.resize(100);
    tank.Lights.resize(1);
    const auto full = Saved(tank);
    ASSERT_TRUE(full);
    const auto loaded = Loaded<AquariumCreationData>(*full);
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->Creatures.size(), 1000);
    EXPECT_EQ(loaded->Decorations.size(), 100);

    // Takes a pointer to the member, so one helper serves lists of different item types. Each call
    // starts with an empty tank, so that only the list in question can be the cause of the
    // refusal.
    const auto over = [&](auto AquariumCreationData::*items, size_t count) {
        AquariumCreationData larger;
        (larger.*items).resize(count);
        EXPECT_FALSE(Saved(larger)) << count;
    };
    over(&AquariumCreationData::Creatures, 1001);
    over(&AquariumCreationData::Decorations, 101);
    over(&AquariumCreationData::Backgrounds, 2);
    over(&AquariumCreationData::Gravels, 2);
    over(&AquariumCreationData::Scattereds, 2);
    over(&AquariumCreationData::Lights, 2);
}

TEST(AquariumRecordTest, StrangersTanksMustBeUsable) {
    // The unchanged tank has to pass first. After that each refusal can only come from the one
    // change made to a fresh copy.
    EXPECT_TRUE(Tank().IsUsable());
    const auto isRefused = [](auto change) {
        AquariumCreationData tank = Tank();
        change(tank);
        return !tank.IsUsable();
    };
    EXPECT_TRUE(isRefused([](auto& t) { t.Prototype = Identifier("palace"); }));
    EXPECT_TRUE(isRefused([](auto& t) { t.WaterType = static_cast<IndividualWaterTypes>(9); }));
    EXPECT_TRUE(isRefused([](auto& t) { t.EquipmentFilterLevel = static_cast<ILogicEquipmentFilterLevelLevels>(99); }));
    // Its measures are fine, but a round size does not fit the rectangular prototype.
    EXPECT_TRUE(isRefused([](auto& t) { t.ContainerSize = SimpleContainerSizeStructBased::CreateRound(5, 5); }));
    EXPECT_TRUE(isRefused([](auto& t) { t.ContainerSize = SimpleContainerSizeStructBased::CreateRect(0, 5, 5); }));
    EXPECT_TRUE(isRefused([](auto& t) { t.ContainerSize = SimpleContainerSizeStructBased::CreateRect(5, 5000, 5); }));
    EXPECT_TRUE(isRefused([](auto& t) { t.HiddenProfitDiamonds = std::numeric_limits<double>::infinity(); }));
    // NaN compares as false with everything, so a check that only looks for values below 0 or
    // above 1 would let it through.
    EXPECT_TRUE(isRefused([](auto& t) { t.CleanlinessBetween0And1 = std::numeric_limits<float>::quiet_NaN(); }));
}

} // namespace
} // namespace kt7
