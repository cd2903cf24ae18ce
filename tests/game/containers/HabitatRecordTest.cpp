/*
 * Checks that habitat records of versions 1 to 3 can be loaded, that other versions are refused
 * and that lists keep to their limit of 1000 entries. Old records are written field by field,
 * loaded, and compared with the expected data by saving both again. This catches a change of the
 * format that a mere round trip would miss.
 */
#include "game/containers/habitats/HabitatRecord.h"

#include "contracts/containers/HabitatTypes.h"
#include "support/game/SavedRecords.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

using tests::Loaded, tests::Saved;

TEST(HabitatRecordTest, HabitatsComeBackFromEveryVersion) {
    HabitatCreationData reef;
    reef.Prototype = Identifier::Create(ILogicHabitatPrototypeHabitatTypes::Reef_RedSea);
    reef.ContainerSize = SimpleContainerSizeStructBased::CreateRect(40, 30, 20);
    reef.Creatures.resize(2);
    reef.GivenName = "Søndag";
    reef.WaterType = IndividualWaterTypes::Salt;
    reef.GfxData = Share(Bytes{7, 8, 9});
    for (uint16_t version = 1; version <= 3; ++version) {
        SCOPED_TRACE(version);
        PersistableSaveHelper w(PersistenceOptions::Plain);
        ASSERT_TRUE(w.Prepare().Success());
        w.WriteUShortOrThrow(version);
        // The stored identifier of the reef's prototype. The comparison of the bytes for version 3
        // depends on it, as it does on the 1 written for salt water.
        w.WriteStringOrThrow("7");
        w.WriteBytesOrThrow(reef.ContainerSize.Persist(), SimpleContainerSizeStructBased::MaxPersistenceLength);
        WriteItems(w, reef.Creatures, MaxCreaturesEverPersisted);
        w.WriteStringOrThrow("Søndag");
        w.WriteByteOrThrow(1);
        w.WriteBytesOrThrow(reef.GfxData, MaxGfxData);
        // Each version appends its fields at the end. What an older record lacks keeps its default
        // value in `expected`.
        if (version >= 2)
            for (const double profit : {1.5, 2.5, 3.5, 4.5}) w.WriteDoubleOrThrow(profit);
        if (version >= 3) w.WriteDoubleOrThrow(0.25);
        const Bytes bytes = w.GetBytesAndCleanup().Value();

        HabitatCreationData expected = reef;
        if (version >= 2) {
            expected.HiddenProfitCoinsBackground = 1.5, expected.HiddenProfitCoinsForeground = 2.5;
            expected.HiddenProfitGamePointsBackground = 3.5, expected.HiddenProfitGamePointsForeground = 4.5;
        }
        if (version >= 3) expected.HiddenProfitDiamonds = 0.25;
        const auto loaded = Loaded<HabitatCreationData>(bytes);
        ASSERT_TRUE(loaded);
        EXPECT_EQ(Saved(*loaded), Saved(expected));
        // Saving writes the newest version, so only there can the bytes be the same.
        if (version == 3) {
            EXPECT_EQ(Saved(expected), bytes);
        }
    }
    Bytes bytes = *Saved(reef);
    // These are the neighbours of the valid versions. The rest of the record is unchanged, so the
    // version alone causes the refusal.
    for (const uint8_t version : {0, 4}) {
        bytes[0] = version;
        EXPECT_FALSE(Loaded<HabitatCreationData>(bytes));
    }
}

TEST(HabitatRecordTest, ListsHaveTheirLimitsBothWays) {
    HabitatCreationData habitat;
    habitat.Creatures.resize(1000);
    const auto full = Saved(habitat);
    ASSERT_TRUE(full);
    EXPECT_EQ(Loaded<HabitatCreationData>(*full)->Creatures.size(), 1000);
    habitat.Creatures.resize(1001);
    EXPECT_FALSE(Saved(habitat));

    HabitatsRealGameCreationData rights;
    rights.Bought.assign(1000, Identifier("3"));
    const auto all = Saved(rights);
    ASSERT_TRUE(all);
    EXPECT_EQ(*Loaded<HabitatsRealGameCreationData>(*all), rights);
    rights.Bought.resize(1001);
    EXPECT_FALSE(Saved(rights));
    Bytes bytes = *all;
    // The count follows the two bytes of the version, low byte first: 1000 is 0x03e8, so changing
    // 0xe8 to 0xe9 is enough.
    bytes[2] = 0xe9; // sets the number of entries to 1001, one too many
    EXPECT_FALSE(Loaded<HabitatsRealGameCreationData>(bytes));
}

} // namespace
} // namespace kt7
