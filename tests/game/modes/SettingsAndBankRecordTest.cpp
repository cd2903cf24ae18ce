/*
 * Checks how the records of the game settings and of the bubbles bank are read from bytes of
 * current, older and unknown versions. Written collects plain bytes from a callback, Saved uses it
 * to store a whole record, and Load reads bytes into a record and reports the failure text. The
 * tests either write an old layout by hand or save a record and patch single bytes, then compare
 * the loaded data with what is expected.
 */
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "game/modes/BubblesBankRecord.h"
#include "game/modes/GameSettingsRecord.h"

#include <gtest/gtest.h>

#include <functional>

namespace kt7 {
namespace {

// Prepare() has to come before the callback writes, and GetBytesAndCleanup() ends the use of the
// helper, so each call makes its own.
Bytes Written(const std::function<void(IPersistableSaveHelper&)>& write) {
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    write(helper);
    return helper.GetBytesAndCleanup().Value();
}

Bytes Saved(const PersistableBase& record) {
    return Written([&](IPersistableSaveHelper& helper) {
        EXPECT_TRUE(record.SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    });
}

// Returns the message of the failure, or an empty text if the record was loaded. Throws if bytes are left over.
std::string Load(PersistableBase& record, const Bytes& bytes) {
    PersistableLoadHelper helper(bytes, PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    const Result<> result = record.LoadNoThrow(helper, PersistenceSystems::LocalDisk);
    // A refused record may leave bytes unread, so the check for the end of the stream is only made
    // after a successful load.
    if (!result.Success()) return result.Exception().Message();
    helper.ThrowIfNotEndOfStream();
    return {};
}

TEST(GameSettingsRecord, OldVersionsFillInWhatTheyLack) {
    struct Case {
        uint16_t Version;
        bool Feed, Edit, Habitats, Deco, MiniGames; // expected after loading
    };
    // Deco is expected to be true for versions 2 and 3, which have no value for it, and false for
    // version 4, which stores false. This tells a value that was filled in from one that was read.
    for (const Case& c : {Case{1, false, false, false, false, false}, Case{2, true, true, false, true, false},
                          Case{3, true, true, true, true, false}, Case{4, true, true, true, false, false},
                          Case{5, true, true, true, false, true}}) {
        SCOPED_TRACE(c.Version);
        const Bytes bytes = Written([&](IPersistableSaveHelper& helper) {
            helper.WriteUShortOrThrow(c.Version);
            helper.WriteIntsOrThrow(std::vector<int32_t>{4, 17}, 1000);
            // Version 1 has a single integer in place of the switches. It must be consumed, or
            // Load would throw for leftover bytes, but its value 99 affects none of the expected
            // fields.
            if (c.Version == 1) return helper.WriteIntOrThrow(99);
            helper.WriteBoolOrThrow(true);
            helper.WriteBoolOrThrow(true);
            if (c.Version >= 3) helper.WriteBoolOrThrow(true);
            if (c.Version >= 4) helper.WriteBoolOrThrow(false);
            if (c.Version >= 5) helper.WriteBoolOrThrow(true);
        });
        GameRealSettingsPersisted record;
        ASSERT_EQ(Load(record, bytes), "");
        GameRealSettingsCreationData expected;
        expected.ConfirmationTypesNotShown = {ConfirmationTypes::CreatureRemove, ConfirmationTypes::CreatureXBreed};
        expected.ShowProgressFeedCreatures = c.Feed;
        expected.ShowProgressEditCreatures = c.Edit;
        expected.HabitatsStickyController = c.Habitats;
        expected.AdvancedEditDecoMode = c.Deco;
        expected.MiniGamesStickyController = c.MiniGames;
        EXPECT_EQ(record.CreationDataTyped, expected);

        // Saving what came from an old version and loading it again must not lose or change the
        // values that were filled in.
        GameRealSettingsPersisted again;
        EXPECT_EQ(Load(again, Saved(record)), "");
        EXPECT_EQ(again.CreationDataTyped, expected);
    }
}

TEST(GameSettingsRecord, RefusesWhatItDoesNotKnow) {
    GameSandboxSettingsPersisted record;
    record.CreationDataTyped.DummyInt3 = 7;
    Bytes bytes = Saved(record);
    GameSandboxSettingsPersisted loaded;
    EXPECT_EQ(Load(loaded, bytes), "");
    EXPECT_EQ(loaded.CreationDataTyped, record.CreationDataTyped);
    // The version is the first field and its low byte comes first, so this turns the version into
    // 0.
    bytes[0] = 0;
    EXPECT_EQ(Load(loaded, bytes), "unknown game settings version");

    // 1001 entries are one more than the limit of 1000 used in the test above. AllowedLength::Any
    // keeps the writer from refusing them, so that the refusal is left to the loading side.
    const Bytes tooMany = Written([](IPersistableSaveHelper& helper) {
        helper.WriteUShortOrThrow(5);
        helper.WriteIntsOrThrow(std::vector<int32_t>(1001), AllowedLength::Any);
        helper.WriteIntOrThrow(0);
    });
    EXPECT_NE(Load(loaded, tooMany), "");
}

TEST(BubblesBankRecord, ReadsBothVersionsAndNoUnknownLevel) {
    const DateTimeReplacement full(DateTime(2026, 3, 1, 12, 0, 0, DateTimeKinds::Utc));
    BubblesBankPersisted saved({3, IBubblesBankLevels::Four, full});
    BubblesBankPersisted loaded;
    Bytes bytes = Saved(saved);
    ASSERT_EQ(Load(loaded, bytes), "");
    EXPECT_EQ(loaded.CreationData, saved.CreationData);

    // The level is the last byte of the record. An unknown value such as 200 doesn't fail the load
    // but falls back to level One.
    bytes.back() = 200;
    EXPECT_EQ(Load(loaded, bytes), "");
    EXPECT_EQ(loaded.CreationData.Level, IBubblesBankLevels::One);

    bytes.pop_back(); // the first version didn't save the level
    bytes[0] = 1;
    // The previous load left One here. Setting Five first proves that loading version 1 resets the
    // level and doesn't just keep the old one.
    loaded.CreationData.Level = IBubblesBankLevels::Five;
    EXPECT_EQ(Load(loaded, bytes), "");
    EXPECT_EQ(loaded.CreationData, (BubblesBankCreationData{3, IBubblesBankLevels::One, full}));
    bytes[0] = 0;
    EXPECT_EQ(Load(loaded, bytes), "unknown bubbles bank version");
}

} // namespace
} // namespace kt7
