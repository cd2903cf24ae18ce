/*
 * Pins the binary form of the saved item records. Tests write records field by field with the save
 * helper, or let a record save itself, and then load the bytes and compare. They cover older
 * versions, damaged values, blocks that are too large and versions that must be refused. A change
 * of field order, width or enum value in a record shows up here before it can spoil existing
 * saves.
 */
#include "game/creatures/CreatureRecord.h"
#include "game/decorations/DecorationRecord.h"
#include "game/hints/HintsRecord.h"
#include "game/placed/PlacedItemRecords.h"
#include "game/placed/UnlockedKindsRecord.h"
#include "support/game/SavedRecords.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <limits>

namespace kt7 {
namespace {

using tests::Loaded;
using tests::Saved;
using tests::Written;

// Compares the content of the blocks, not their addresses. A missing block equals an empty one.
void ExpectSame(const SharedBytes& a, const SharedBytes& b) { EXPECT_EQ(a ? *a : Bytes(), b ? *b : Bytes()); }

// The test of the versions writes these same values by hand, so a change here needs the same
// change there.
CreatureCreationData Fish() {
    CreatureCreationData fish;
    fish.Prototype = Identifier("cpd1");
    fish.GfxData = Share({1, 2, 3});
    fish.GfxPersonalizationData = Share({4});
    fish.VirtualSizeBetween0And1 = 0.25f;
    fish.HappinessBetween0And1 = 1.5f; // finite numbers aren't changed
    fish.MaturityState = MaturityStates::Adult;
    fish.BreedState = BreedStates::CannotBreedUnhappy;
    fish.Flags = ILogicCreatureFlags::Caught;
    // The largest finite number must survive, whereas infinity is replaced, as the test of damaged
    // values shows.
    fish.CanBreedInSeconds = std::numeric_limits<float>::max();
    fish.RemainingPostalDeliveryTimeInSeconds = 12;
    fish.FedBetween0AndMax = 3;
    fish.GivenName = "Zoë";
    fish.RecolorSpecifications.Specification1 = {{1, 2, 3, 4}, {5, 6, 7, 8}, 0.5f};
    fish.LockState = LockStates::Locked;
    return fish;
}

TEST(ItemRecordsTest, CreaturesComeBackFromEveryVersion) {
    const CreatureCreationData fish = Fish();
    // Writes the record as each version had it. Version 2 put the flags between the recoloring and
    // the blocks, and version 3 added the lock at the end.
    for (uint16_t version = 1; version <= 3; ++version) {
        SCOPED_TRACE(version);
        PersistableSaveHelper w(PersistenceOptions::Plain);
        ASSERT_TRUE(w.Prepare().Success());
        w.WriteUShortOrThrow(version);
        w.WriteStringOrThrow("cpd1");
        w.WriteFloatOrThrow(0.25f);
        w.WriteFloatOrThrow(1.5f);
        // Maturity and breed state, as plain numbers and not as enum constants: these are the
        // values that lie in saves, so renumbering the enums must fail here.
        w.WriteByteOrThrow(3);
        w.WriteByteOrThrow(3);
        w.WriteFloatOrThrow(std::numeric_limits<float>::max());
        w.WriteFloatOrThrow(12);
        w.WriteFloatOrThrow(3);
        w.WriteStringOrThrow("Zoë");
        fish.RecolorSpecifications.Persist(w);
        if (version >= 2) w.WriteIntOrThrow(1);
        w.WriteBytesOrThrow(fish.GfxData, MaxGfxData);
        w.WriteBytesOrThrow(fish.GfxPersonalizationData, MaxGfxData);
        if (version >= 3) w.WriteByteOrThrow(1);
        const Bytes bytes = w.GetBytesAndCleanup().Value();

        auto loaded = Loaded<CreatureCreationData>(bytes);
        ASSERT_TRUE(loaded);
        ExpectSame(loaded->GfxData, fish.GfxData);
        ExpectSame(loaded->GfxPersonalizationData, fish.GfxPersonalizationData);
        // The blocks were compared by content above. Now the loaded record gets the very same
        // blocks, because comparing whole records looks at their addresses.
        loaded->GfxData = fish.GfxData;
        loaded->GfxPersonalizationData = fish.GfxPersonalizationData;
        // Fields that a version didn't have yet are expected with their neutral values: no flags
        // and unlocked.
        CreatureCreationData expected = fish;
        if (version < 2) expected.Flags = ILogicCreatureFlags::None;
        if (version < 3) expected.LockState = LockStates::Unlocked;
        EXPECT_TRUE(*loaded == expected);
        // Saving always uses the latest version, so the bytes can be compared for that one alone.
        if (version == CreatureCreationData::LatestVersion) {
            EXPECT_EQ(Saved(fish), bytes);
        }
    }
    // The lock belongs to the one fish and isn't passed on to a full copy.
    EXPECT_EQ(fish.FullCopy().LockState, LockStates::Unlocked);
}

// Invalid values, which other players may have put into a record, are replaced by valid ones.
TEST(ItemRecordsTest, DamagedValuesAreCleaned) {
    const float nan = std::numeric_limits<float>::quiet_NaN(), infinity = std::numeric_limits<float>::infinity();
    CreatureCreationData fish = Fish();
    // Finite, but not accepted: unlike happiness, which keeps its 1.5 in the test above, the size
    // is brought back to 1.
    fish.VirtualSizeBetween0And1 = 1e9f;
    fish.HappinessBetween0And1 = nan;
    fish.MaturityState = static_cast<MaturityStates>(1);
    fish.BreedState = static_cast<BreedStates>(9);
    fish.CanBreedInSeconds = infinity;
    fish.LockState = static_cast<LockStates>(7);
    fish.RecolorSpecifications.Specification1.StrengthBetween0And1 = nan;
    const auto cleaned = Loaded<CreatureCreationData>(*Saved(fish));
    ASSERT_TRUE(cleaned);
    EXPECT_EQ(cleaned->VirtualSizeBetween0And1, 1);
    // What replaces a bad number depends on the field: NaN becomes 1 for happiness but 0 for the
    // strength of a recoloring, and an infinite wait becomes 0.
    EXPECT_EQ(cleaned->HappinessBetween0And1, 1);
    EXPECT_EQ(cleaned->MaturityState, MaturityStates::Juvenile);
    EXPECT_EQ(cleaned->BreedState, BreedStates::CannotBreed);
    EXPECT_EQ(cleaned->CanBreedInSeconds, 0);
    EXPECT_EQ(cleaned->LockState, LockStates::Unlocked);
    EXPECT_EQ(cleaned->RecolorSpecifications.Specification1.StrengthBetween0And1, 0);

    GravelCreationData gravel;
    // Finite, and therefore kept although it lies beyond 1. The NaN in the other layer becomes 0.
    gravel.HueOffset1 = 2;
    gravel.HueOffset2 = nan;
    gravel.Position = static_cast<ILogicGravelPrototypeIndividualPositions>(5);
    const auto floor = Loaded<GravelCreationData>(*Saved(gravel));
    ASSERT_TRUE(floor);
    EXPECT_EQ(floor->HueOffset1, 2);
    EXPECT_EQ(floor->HueOffset2, 0);
    EXPECT_EQ(floor->Position, ILogicGravelPrototypeIndividualPositions::Layer1);
}

TEST(ItemRecordsTest, BlocksOverTheirLimitAreLeftOutAndStopNoSave) {
    CreatureCreationData fish = Fish();
    // Exactly at the limit, so it must be kept. The next block is one byte longer and is left out.
    fish.GfxData = Share(Bytes(MaxGfxData, 7));
    fish.GfxPersonalizationData = Share(Bytes(MaxGfxData + 1, 7));
    // Must exist before the record is saved, to catch the message about the block that is left
    // out.
    tests::RecordingLog log;
    const auto loaded = Loaded<CreatureCreationData>(*Saved(fish));
    EXPECT_TRUE(log.Has("stickers of a creature"));
    ASSERT_TRUE(loaded);
    ExpectSame(loaded->GfxData, fish.GfxData);
    ExpectSame(loaded->GfxPersonalizationData, nullptr);
}

// Expects that a record in the latest version is read completely, by writing it again: the bytes must be the same.
template <class TCreationData, class F>
void ExpectComesBack(F&& writeFields) {
    // The version comes first in each record, then the fields in the order in which the caller
    // writes them.
    const Bytes bytes = Written([&](PersistableSaveHelper& w) {
        w.WriteUShortOrThrow(TCreationData::LatestVersion);
        writeFields(w);
    });
    const auto loaded = Loaded<TCreationData>(bytes);
    ASSERT_TRUE(loaded) << TCreationData::RecordName;
    EXPECT_EQ(Saved(*loaded), bytes) << TCreationData::RecordName;
    // The version takes two bytes, the lower one first, so replacing the first byte is enough to
    // make it 0 or one too high. Both must be refused as a whole and not read in part.
    for (const int version : {0, TCreationData::LatestVersion + 1}) {
        Bytes other = bytes;
        other[0] = static_cast<uint8_t>(version);
        EXPECT_FALSE(Loaded<TCreationData>(other)) << TCreationData::RecordName << version;
    }
}

TEST(ItemRecordsTest, FurnitureComesBackAsItWasWritten) {
    const SharedBytes look = Share({1, 2, 3}), variant = Share({4}), choice = Share({0, 9});
    ExpectComesBack<DecorationCreationData>([&](auto& w) {
        w.WriteStringOrThrow("rock");
        w.WriteFloatOrThrow(0.25f);
        w.WriteByteOrThrow(1);
        w.WriteBytesOrThrow(look, MaxGfxData);
        w.WriteBytesOrThrow(variant, MaxGfxData);
    });
    ExpectComesBack<BackgroundCreationData>([&](auto& w) {
        w.WriteStringOrThrow("reef");
        w.WriteByteOrThrow(1);
        w.WriteBytesOrThrow(choice, MaxSpecificsData);
        w.WriteBytesOrThrow(look, MaxGfxData);
        w.WriteBytesOrThrow(variant, MaxGfxData);
    });
    ExpectComesBack<LightCreationData>([&](auto& w) {
        w.WriteStringOrThrow("sun");
        w.WriteByteOrThrow(1);
        w.WriteBytesOrThrow(choice, MaxSpecificsData);
        w.WriteBytesOrThrow(look, MaxGfxData);
    });
    ExpectComesBack<ScatteredCreationData>([&](auto& w) {
        w.WriteStringOrThrow("moss");
        w.WriteByteOrThrow(1);
        w.WriteBytesOrThrow(look, MaxGfxData);
    });
    // The part that both versions of the gravel record share. Version 2 adds just the four offsets
    // after it.
    const auto layers = [&](auto& w) {
        w.WriteStringOrThrow("sand");
        w.WriteStringOrThrow("lava");
        w.WriteByteOrThrow(1);
        w.WriteBytesOrThrow(look, MaxGfxData);
    };
    // With scale 1 this writes 0.1 to 0.4, with scale 0 four zeros.
    const auto offsets = [](auto& w, float scale) {
        for (const float offset : {0.1f, 0.2f, 0.3f, 0.4f}) w.WriteFloatOrThrow(scale * offset);
    };
    // The comma operator runs its left side first, so the layers come before the offsets.
    ExpectComesBack<GravelCreationData>([&](auto& w) { layers(w), offsets(w, 1); });
    // The first version had no colors.
    const auto old = Loaded<GravelCreationData>(Written([&](auto& w) { w.WriteUShortOrThrow(1), layers(w); }));
    ASSERT_TRUE(old);
    // Loading an old record and saving it again brings it to version 2, with zeros for the colors
    // it never had.
    EXPECT_EQ(Saved(*old), Written([&](auto& w) { w.WriteUShortOrThrow(2), layers(w), offsets(w, 0); }));
}

TEST(ItemRecordsTest, UnlockedKindsAndHintsComeBack) {
    const GravelsCreationData unlocked{{"sand", "lava"}};
    // A record that can't be loaded is empty and equals no value, so this also fails if loading
    // fails.
    EXPECT_EQ(Loaded<GravelsCreationData>(*Saved(unlocked)), unlocked);
    const HintsCreationData hints{0, {3, 1}, {9, 4}};
    EXPECT_EQ(Loaded<HintsCreationData>(*Saved(hints)), hints);
}

} // namespace
} // namespace kt7
