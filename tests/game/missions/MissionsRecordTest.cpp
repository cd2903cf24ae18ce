/*
 * Checks that missions data survives being written to and read from a binary record, for each
 * format version from 1 to 8. Everything builds data with mostly distinct numbers, OldRecord lays
 * it out by hand as a chosen version would, and Loaded reads the bytes back. The result is
 * compared with the original after resetting what that version lacked. For version 8 the hand-made
 * layout must also equal the real save byte for byte, so a changed order or type of fields shows
 * up here. Further tests feed in cut, unknown, oversized and damaged records.
 */
#include "game/missions/MissionsRecord.h"
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"

#include <gtest/gtest.h>

#include <limits>

namespace kt7 {
namespace {

// Goes through the real save path. The expectations only note a failure and let the test run on,
// so data that has to be refused is saved step by step further down and not through this function.
Bytes Saved(const MissionsCreationData& data) {
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    EXPECT_TRUE(data.Persist().SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    return helper.GetBytesAndCleanup().Value();
}

// Reads the data of missions from a record. Returns none if the record is refused; throws if bytes are left over.
std::optional<MissionsCreationData> Loaded(const Bytes& bytes) {
    PersistableLoadHelper helper(bytes, PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    MissionsPersisted record;
    if (!record.LoadNoThrow(helper, PersistenceSystems::LocalDisk).Success()) return {};
    // Loading can succeed without using up the record, for example when a field at the end isn't
    // read. This turns such a leftover into an exception, which fails the test.
    helper.ThrowIfNotEndOfStream();
    return record.CreationData;
}

DateTimeReplacement Time(int64_t ticks) { return DateTimeReplacement(DateTime(ticks, DateTimeKinds::Utc)); }

// Writes records in the formats of all versions, field by field.
class OldRecord {
public:
    // The member initializer builds the writer before this body runs, so it can be prepared here.
    // Write takes the bytes out of the writer at its end, hence the tests make a new object for
    // each record.
    explicit OldRecord(uint16_t version) : version_(version) { EXPECT_TRUE(writer_.Prepare().Success()); }

    // Missions count in whole numbers or in floats. The overloads of Number pick the matching
    // write, so the type of the field decides what goes into the record.
    template <class TNumber>
    void Daily(const DailyMissionCreationData<TNumber>& daily) {
        writer_.WriteByteOrThrow(static_cast<uint8_t>(daily.State));
        writer_.WriteIntOrThrow(daily.TimesClaimed);
        writer_.WriteIntOrThrow(daily.TimesFulfilled);
        Number(daily.TheActualNumber);
    }

    // Each list is written as its length followed by its entries: first the dates of completion,
    // then those of the rewards, from version 3 on the two lists of flags, and the number last. So
    // version 2 has two lists before the number and version 3 has four.
    template <class TNumber>
    void Achievement(const AchievementMissionCreationData<TNumber>& achievement) {
        for (const auto& dates : {*achievement.DateTimeDoneUTCs, *achievement.DateTimeRewardedUTCs}) {
            writer_.WriteIntOrThrow(static_cast<int32_t>(dates.size()));
            for (const DateTimeReplacement& date : dates) writer_.WriteLongOrThrow(date.ToBinary());
        }
        if (version_ > 2)
            for (const auto& flags : {*achievement.ReportedToApple, *achievement.ReportedToGoogle}) {
                writer_.WriteIntOrThrow(static_cast<int32_t>(flags.size()));
                for (const bool flag : flags) writer_.WriteBoolOrThrow(flag);
            }
        Number(achievement.TheActualNumber);
    }

    // Writes the whole record in a fixed order. The format has no field names to go by, so one
    // misplaced line shifts everything after it. Only the first entry of each list of missions is
    // written, with a length of 1, so the data needs at least one entry in each list that the
    // version has.
    Bytes Write(const MissionsCreationData& d) {
        ValueWriter& w = writer_;
        w.WriteUShortOrThrow(version_);
        w.WriteIntOrThrow(1);
        Creature(d.CollectionMissions[0].Target, d.CollectionMissions[0].DateTimeFirstBredUTC,
                 d.CollectionMissions[0].DateTimeRewardedUTC);
        w.WriteIntOrThrow(1);
        Creature(d.DiscoveryMissions[0].Target, d.DiscoveryMissions[0].DateTimeFirstDiscoveredUTC,
                 d.DiscoveryMissions[0].DateTimeRewardedUTC);

        Daily(d.DailyBreedCreatures);
        Daily(d.DailyDiveForMinutes);
        Daily(d.DailyPersonalizeCreatures);
        Daily(d.DailyPlayForMinutes);
        Daily(d.DailyPurchaseCreatures);
        Daily(d.DailyRecolorCreatures);
        Daily(d.DailySellCreatures);
        Daily(d.DailyWinMainMissionAquascape);
        Daily(d.DailyWinMainMissionCatch);
        Daily(d.DailyWinMainMissionClean);
        Daily(d.DailyWinMainMissionPicture);
        Daily(d.DailyWinMainMissions);
        // Fields added by later versions sit next to their kind in the middle of the record, not
        // at its end. A loader therefore has to check the version at each of these places.
        if (version_ >= 4) {
            Daily(d.DailyAddXBreedToLibrary);
            Daily(d.DailyBuyFilterForAquarium);
            Daily(d.DailyCatchOutsideMission);
        }
        if (version_ >= 8) Daily(d.DailyEatCreatures);

        // The values of another achievement serve as filler. The loader has to read past them, or
        // else the achievements that follow would each receive the values of their predecessor.
        if (version_ <= 3) Achievement(d.AchievementCatchMissionCreatures); // an achievement that no longer exists
        Achievement(d.AchievementCatchMissionCreatures);
        Achievement(d.AchievementCleanMissionHabitats);
        Achievement(d.AchievementCollectCreatures);
        Achievement(d.AchievementDiveForHours);
        Achievement(d.AchievementFinishMissionAquascapes);
        Achievement(d.AchievementMoveCaughtCreaturesToStorage);
        Achievement(d.AchievementPersonalizeCreatures);
        Achievement(d.AchievementPlayOnDays);
        // These two belong to the achievement for days played and come right after the part that
        // all achievements share.
        w.WriteLongOrThrow(d.AchievementPlayOnDays.DateTimeLastComputedUTC.ToBinary());
        w.WriteIntOrThrow(d.AchievementPlayOnDays.DaysPlayedLastComputed);
        Achievement(d.AchievementPurchaseCreatures);
        Achievement(d.AchievementRaiseCreatures);
        Achievement(d.AchievementRecolorCreatures);
        Achievement(d.AchievementSellCreatures);
        Achievement(d.AchievementTakeMissionPictures);
        Achievement(d.AchievementWinMainMissions);
        if (version_ >= 8) Achievement(d.AchievementEatCreatures);

        const MainMissionLevelBasedCreationData& level = d.AllLevelBasedMissions[0];
        w.WriteIntOrThrow(1);
        w.WriteStringOrThrow(level.Id.Id());
        w.WriteLongOrThrow(level.DateTimePaidOutUTC.ToBinary());
        w.WriteUIntOrThrow(level.TimesFailed);
        if (version_ >= 6) w.WriteUIntOrThrow(level.TimesFailedWithoutContinuePlacedAll);

        const MainMissionTimeBasedCreationData& time = d.AllTimeBasedMissions[0];
        w.WriteIntOrThrow(1);
        w.WriteStringOrThrow(time.Id.Id());
        w.WriteLongOrThrow(time.DateTimeLastPaidOutUTC.ToBinary());
        w.WriteUIntOrThrow(time.TimesRewardedOrSkipped);
        w.WriteUIntOrThrow(time.TimesFailedSinceLastRewardOrSkip);
        if (version_ >= 2) w.WriteUIntOrThrow(time.TimesFailedWithTimeoutSinceLastRewardOrSkip);

        if (version_ >= 7) {
            const MainMissionStageBasedCreationData& stage = d.AllStageBasedMissions[0];
            w.WriteIntOrThrow(1);
            w.WriteStringOrThrow(stage.Id.Id());
            w.WriteLongOrThrow(stage.DateTimeLastPaidOutUTC.ToBinary());
            w.WriteUIntOrThrow(stage.TimesRewardedStage1);
            w.WriteUIntOrThrow(stage.HighestRewardedStage);
        }

        w.WriteLongOrThrow(d.DateTimeLastComputedUTC.ToBinary());
        w.WriteIntOrThrow(d.DaysPlayedLastComputedUTC);
        // AllowedLength::Any lets the writer put down more entries than the loader accepts, which
        // the test of refusals needs for its record with four active missions.
        w.WriteIntsOrThrow(d.ActiveDailys, AllowedLength::Any);
        if (version_ >= 5) {
            w.WriteBigIntegerOrThrow(d.CreaturesCaughtInHabitatOutsideMissionCountingOnly);
            w.WriteBigIntegerOrThrow(d.CreaturesXBredCountingOnly);
            w.WriteBigIntegerOrThrow(d.FiltersBoughtCountingOnly);
        }
        return writer_.GetBytesAndCleanup().Value();
    }

private:
    void Number(int32_t number) { writer_.WriteIntOrThrow(number); }
    void Number(float number) { writer_.WriteFloatOrThrow(number); }
    // Serves collection and discovery missions alike, as both consist of an id, a first date and a
    // reward date.
    void Creature(const Identifier& id, const DateTimeReplacement& first, const DateTimeReplacement& rewarded) {
        writer_.WriteStringOrThrow(id.Id());
        writer_.WriteLongOrThrow(first.ToBinary());
        writer_.WriteLongOrThrow(rewarded.ToBinary());
    }

    const uint16_t version_;
    PersistableSaveHelper writer_{PersistenceOptions::Plain};
};

// Returns data in which almost each number differs, so that mixed-up fields are noticed.
MissionsCreationData Everything() {
    MissionsCreationData data;
    // One counter runs through the daily missions and achievements. The first daily mission gets
    // 1, 2 and 3, the second 4, 5 and 6, and after sixteen of them the counter stands at 49.
    int next = 1;
    // The fold over the comma operator works through the arguments from left to right, so the
    // numbers are the same on each call. The cast is needed because braces refuse to turn an int
    // variable into a float.
    const auto fillDaily = [&](auto&... dailys) {
        ((dailys = {IDailyMissionStates::DoneUnclaimed, next, next + 1,
                    static_cast<decltype(dailys.TheActualNumber)>(next + 2)},
          next += 3),
         ...);
    };
    fillDaily(data.DailyBreedCreatures, data.DailyDiveForMinutes, data.DailyPersonalizeCreatures,
              data.DailyPlayForMinutes, data.DailyPurchaseCreatures, data.DailyRecolorCreatures, data.DailyEatCreatures,
              data.DailySellCreatures, data.DailyWinMainMissionAquascape, data.DailyWinMainMissionCatch,
              data.DailyWinMainMissionClean, data.DailyWinMainMissionPicture, data.DailyWinMainMissions,
              data.DailyCatchOutsideMission, data.DailyBuyFilterForAquarium, data.DailyAddXBreedToLibrary);
    // The counter is raised before use here: the first achievement is done at ticks 50 and 51,
    // rewarded at 52 and has the number 53. The empty dates cover steps that weren't reached, and
    // the two lists of flags differ, so swapping them is noticed.
    const auto fillAchievement = [&](auto&... achievements) {
        ((achievements.DateTimeDoneUTCs = {Time(++next), Time(++next), {}},
          achievements.DateTimeRewardedUTCs = {Time(++next), {}, {}},
          achievements.ReportedToApple = {false, true, false}, achievements.ReportedToGoogle = {true, false, false},
          achievements.TheActualNumber = static_cast<decltype(achievements.TheActualNumber)>(++next)),
         ...);
    };
    fillAchievement(data.AchievementCatchMissionCreatures, data.AchievementCleanMissionHabitats,
                    data.AchievementCollectCreatures, data.AchievementDiveForHours,
                    data.AchievementFinishMissionAquascapes, data.AchievementMoveCaughtCreaturesToStorage,
                    data.AchievementPersonalizeCreatures, data.AchievementPlayOnDays, data.AchievementPurchaseCreatures,
                    data.AchievementRaiseCreatures, data.AchievementRecolorCreatures, data.AchievementEatCreatures,
                    data.AchievementSellCreatures, data.AchievementTakeMissionPictures,
                    data.AchievementWinMainMissions);
    data.AchievementPlayOnDays.DateTimeLastComputedUTC = Time(5000);
    data.AchievementPlayOnDays.DaysPlayedLastComputed = 17;
    data.CollectionMissions = {{Identifier("guppy"), Time(7), Time(8), {}}};
    // The empty reward date checks that an unset date comes back unset.
    data.DiscoveryMissions = {{Identifier("tang"), Time(9), {}, {}, {}}};
    // The 3 differs from the 4 that is expected of older records, so a loader that estimates where
    // it should read, or the reverse, is found out.
    data.AllLevelBasedMissions = {{Identifier("scape"), Time(10), 7, 3}};
    data.AllTimeBasedMissions = {{Identifier("photo"), Time(11), 4, 3, 2}};
    data.AllStageBasedMissions = {{Identifier("eat"), Time(12), 6, 5}};
    data.DateTimeLastComputedUTC = Time(13);
    data.DaysPlayedLastComputedUTC = 14;
    data.ActiveDailys = {3, 0, 12};
    data.CreaturesXBredCountingOnly = 300;
    data.FiltersBoughtCountingOnly = 2;
    data.CreaturesCaughtInHabitatOutsideMissionCountingOnly = 1;
    return data;
}

// Sets both lists of flags to three times false, as expected of records before version 3. The
// pointers go to the common base because the achievements count in different types.
// AchievementEatCreatures is left out: those records lack it altogether, and the test replaces it
// as a whole.
void ForgetFlags(MissionsCreationData& data) {
    for (AchievementMissionBaseCreationData* each : std::initializer_list<AchievementMissionBaseCreationData*>{
             &data.AchievementCatchMissionCreatures, &data.AchievementCleanMissionHabitats,
             &data.AchievementCollectCreatures, &data.AchievementDiveForHours, &data.AchievementFinishMissionAquascapes,
             &data.AchievementMoveCaughtCreaturesToStorage, &data.AchievementPersonalizeCreatures,
             &data.AchievementPlayOnDays, &data.AchievementPurchaseCreatures, &data.AchievementRaiseCreatures,
             &data.AchievementRecolorCreatures, &data.AchievementSellCreatures, &data.AchievementTakeMissionPictures,
             &data.AchievementWinMainMissions})
        each->ReportedToApple = each->ReportedToGoogle = std::vector<bool>(3);
}

// Works out for each version what the loader should make of the record: the full data with the
// fields that the version lacks set back. The conditions add up, so version 1 loses the most,
// while for version 8 none applies and the data has to come back unchanged.
TEST(MissionsRecordTest, RecordsOfAllVersionsLoadWithFreshDefaultsForWhatTheyLack) {
    for (uint16_t version = 1; version <= 8; ++version) {
        SCOPED_TRACE(version);
        const MissionsCreationData written = Everything();
        const MissionsCreationData fresh;
        MissionsCreationData expected = written;
        if (version < 2) expected.AllTimeBasedMissions[0].TimesFailedWithTimeoutSinceLastRewardOrSkip = 0;
        if (version < 3) ForgetFlags(expected);
        // The missing missions are compared with fresh data and not with zeros, as they should
        // look like missions that were just created.
        if (version < 4) {
            expected.DailyAddXBreedToLibrary = fresh.DailyAddXBreedToLibrary;
            expected.DailyBuyFilterForAquarium = fresh.DailyBuyFilterForAquarium;
            expected.DailyCatchOutsideMission = fresh.DailyCatchOutsideMission;
        }
        if (version < 5)
            expected.CreaturesXBredCountingOnly = expected.FiltersBoughtCountingOnly =
                expected.CreaturesCaughtInHabitatOutsideMissionCountingOnly = 0;
        // Older versions didn't save this number, so it is estimated from the 7 failures.
        if (version < 6) expected.AllLevelBasedMissions[0].TimesFailedWithoutContinuePlacedAll = 4;
        if (version < 7) expected.AllStageBasedMissions.clear();
        if (version < 8) {
            expected.DailyEatCreatures = fresh.DailyEatCreatures;
            expected.AchievementEatCreatures = fresh.AchievementEatCreatures;
        }
        const auto loaded = Loaded(OldRecord(version).Write(written));
        // Stops here if the record was refused, as the next line would read an empty optional.
        ASSERT_TRUE(loaded);
        EXPECT_TRUE(*loaded == expected);
    }
}

TEST(MissionsRecordTest, SavesAreOfTheLatestVersionAndRefuseWhatCouldNotBeRead) {
    const MissionsCreationData data = Everything();
    const Bytes saved = Saved(data);
    // Ties the real save to the layout written by hand. If a field is added to one of them alone,
    // this fails.
    EXPECT_EQ(saved, OldRecord(8).Write(data));
    // Cuts the record after 1, 8, 15 and so on bytes. A cut may fall inside a number, a text or a
    // list, and loading has to report failure each time, not throw or return half of the data.
    for (size_t length = 1; length < saved.size(); length += 7)
        EXPECT_FALSE(Loaded(Bytes(saved.begin(), saved.begin() + static_cast<std::ptrdiff_t>(length)))) << length;

    // The version comes first in the record, so changing the first byte is enough. 0 and 9 lie
    // just outside the known range.
    for (const uint8_t version : {0, 9}) {
        Bytes other = saved;
        other[0] = version;
        EXPECT_FALSE(Loaded(other));
    }

    MissionsCreationData tooMuch = data;
    // The three active missions of Everything load, four are refused. The record is otherwise well
    // formed, so the length alone is the reason.
    tooMuch.ActiveDailys = {0, 1, 2, 3};
    EXPECT_FALSE(Loaded(OldRecord(8).Write(tooMuch)));
    tooMuch = data;
    // The limit holds for saving too, so a record that couldn't be loaded again isn't written in
    // the first place. OldRecord can't show this, since it writes just the first mission of each
    // list.
    tooMuch.CollectionMissions.resize(MissionsPersisted::MaxMissionsOfAKind + 1);
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    ASSERT_TRUE(helper.Prepare().Success());
    EXPECT_FALSE(tooMuch.Persist().SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
}

TEST(MissionsRecordTest, DamagedValuesAreMended) {
    MissionsCreationData damaged = Everything();
    // 77 fits into the byte that the record has for the state, so it reaches the loader unchanged.
    damaged.DailyBreedCreatures.State = static_cast<IDailyMissionStates>(77);
    damaged.DailyPlayForMinutes.TheActualNumber = std::numeric_limits<float>::quiet_NaN();
    damaged.AchievementDiveForHours.TheActualNumber = std::numeric_limits<float>::infinity();
    const auto loaded = Loaded(OldRecord(8).Write(damaged));
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->DailyBreedCreatures.State, IDailyMissionStates::Todo);
    EXPECT_EQ(loaded->DailyPlayForMinutes.TheActualNumber, 0);
    EXPECT_EQ(loaded->AchievementDiveForHours.TheActualNumber, 0);
}

} // namespace
} // namespace kt7
