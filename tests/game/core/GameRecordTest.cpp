/*
 * Shows that saves of versions 1 to 17 still load, by making old saves out of a new one. A filled
 * record is saved once; then, for each version, the bytes it didn't have are cut out, and a second
 * record receives the values that loading should set instead. One table drives both steps, so its
 * order and sizes must match the written record. At the end, the versions just outside the range
 * must be refused.
 */
#include "game/core/GameRecord.h"

#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "game/modes/GameRealRecord.h"
#include "game/modes/GameRealSettings.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace kt7 {
namespace {

using Data = GameRealCreationData;

Bytes Save(const GameRealPersisted& record) {
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    EXPECT_TRUE(record.SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    return helper.GetBytesAndCleanup().Value();
}

// Only the preparation has to succeed here. The outcome of reading the record goes back to the
// caller, since versions 0 and 18 are expected to fail at that point.
Result<> Load(GameRealPersisted& record, const Bytes& bytes) {
    PersistableLoadHelper helper(bytes, PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    return record.LoadNoThrow(helper, PersistenceSystems::LocalDisk);
}

// A field that was added in a later version: its size in bytes, the first version that has it, and what loading an
// older save sets instead.
struct LaterField {
    size_t Size;
    uint16_t Since;
    void (*Forget)(Data& data);
};
// In the order of the record, in which these fields come directly after the hints
const LaterField laterFields[] = {
    {8, 3, [](Data& d) { d.LastAutoNetworkBackup = 0; }},
    {4, 3, [](Data& d) { d.NetworkAutoBackupFails = 0; }},
    {4, 4, [](Data& d) { d.NetworkAutoBackupFailReasons = 0; }},
    {8, 3, [](Data& d) { d.LastAutoNetworkBackupAttempt = 0; }},
    {1, 3, [](Data& d) { d.HasLookedUpNetworkBackedUpGamesAutomatically = true; }},
    {1, 5, [](Data& d) { d.PotentiallyShowNetworkAutoBackupFailedMessage = true; }},
    {4, 7, [](Data& d) { d.FreeTimeWarpsLeft = 3; }},
    {1, 8, [](Data& d) { d.GfxDisplayMode = GameGfxDisplayModes::ThreeD; }},
    {2, 11, [](Data& d) { d.VersionFirstPlayed = d.VersionLoaded == 5 ? 6 : d.VersionLoaded; }},
    {20, 15, [](Data&) {}}, // the owner's key, with its length; older games get a new key when they are loaded
    {8, 16, [](Data& d) { d.Aquariums[0].LastSentUTC = {}; }},
    {8, 16, [](Data& d) { d.StateSentToCloud = d.LastInfrequentGameLoopUTCNeverGoingBackwards; }},
    {8, 16, [](Data& d) { d.StateLoaded = 0; }},
    {8, 17, [](Data& d) { d.LastCloudOffer = 0; }},
};

TEST(GameRecord, SavesOfAllVersionsLoad) {
    GameRealPersisted saved;
    Data& data = saved.CreationData;
    data.GivenName = "Ocean's Eleven";
    data.FundsCoins = 1234;
    data.GameLevelOnlyForInformationalPurposes = 7;
    data.Settings = GameRealSettings::GetDefaultCreationData();
    data.LastAutoNetworkBackup = 0x0123456789ABCDEF; // a unique pattern, which is searched for below
    data.LastAutoNetworkBackupAttempt = 5;
    data.NetworkAutoBackupFails = 6;
    data.NetworkAutoBackupFailReasons = 34;
    data.PotentiallyShowNetworkAutoBackupFailedMessage = false;
    data.FreeTimeWarpsLeft = 8;
    data.GfxDisplayMode = GameGfxDisplayModes::TwoD;
    data.VersionFirstPlayed = 12;
    data.LevelRewarded = 7;
    data.SetIndexesWorkingOn(-1, 0, 1);
    // One tank, because the table counts 8 bytes for LastSentUTC and resets it in the first tank.
    data.Aquariums.resize(1);
    data.Aquariums[0].LastSentUTC = DateTimeReplacement::FromBinary(77);
    data.LastInfrequentGameLoopUTCNeverGoingBackwards = 9;
    // Differs from the 9 above, which saves before version 16 must yield here, so a mix-up of the
    // two would show.
    data.StateSentToCloud = 8;
    data.StateLoaded = 7;
    data.LastCloudOffer = 6;
    const Bytes latest = Save(saved);
    // The same pattern as it lies in the save, lowest byte first. It marks where the table's first
    // field begins.
    const Bytes mark = {0xEF, 0xCD, 0xAB, 0x89, 0x67, 0x45, 0x23, 0x01};

    for (uint16_t version = 1; version <= 17; ++version) {
        SCOPED_TRACE(version);
        Bytes bytes = latest;
        GameRealPersisted wanted;
        // A copy, so what one version forgets is back for the next.
        Data& expected = wanted.CreationData = data;
        bytes[0] = static_cast<uint8_t>(version);
        // Must be set before the table is applied, as the expected VersionFirstPlayed is derived
        // from it: 6 for version 5, otherwise the loaded version itself.
        expected.VersionLoaded = version;
        auto place = std::search(bytes.begin(), bytes.end(), mark.begin(), mark.end());
        // Steps over the fields the version has and cuts out the others. Version 5 keeps the first
        // six, 26 bytes, and loses the remaining eight, 59 bytes. Erasing moves the rest up, so
        // the returned position is already that of the next field.
        for (const LaterField& field : laterFields) {
            if (version >= field.Since) {
                place += static_cast<ptrdiff_t>(field.Size);
            } else {
                place = bytes.erase(place, place + static_cast<ptrdiff_t>(field.Size));
                field.Forget(expected);
            }
        }
        // These two fields are the last in the record, four bytes each. LevelRewarded comes last
        // and must go first, or versions 1 and 2 would lose the wrong bytes.
        if (version < 14) {
            bytes.resize(bytes.size() - 4);
            expected.LevelRewarded = 0;
        }
        if (version < 3) {
            bytes.resize(bytes.size() - 4);
            expected.GameLevelOnlyForInformationalPurposes = 0;
        }
        GameRealPersisted loaded;
        const Result<> result = Load(loaded, bytes);
        ASSERT_TRUE(result.Success()) << result.Exception().Message();
        EXPECT_EQ(loaded.CreationData.VersionLoaded, version);
        // The key is made during loading and can't be predicted, so it is taken over before the
        // comparison.
        if (version < 15) expected.OwnerKey = loaded.CreationData.OwnerKey;
        // Comparing the saved bytes covers whatever the record writes, without a list of fields
        // here.
        EXPECT_TRUE(Save(loaded) == Save(wanted));
    }

    for (const auto& [version, message] : {std::pair{0, "unknown game version"}, {18, "unknown persisted version"}}) {
        Bytes bytes = latest;
        bytes[0] = static_cast<uint8_t>(version);
        GameRealPersisted loaded;
        EXPECT_EQ(Load(loaded, bytes).Exception().Message(), message);
    }
}

} // namespace
} // namespace kt7
