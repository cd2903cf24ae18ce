#pragma once

#include "core/persistence/PersistedWithVersionBase.h"
#include "core/values/BigInt.h"
#include "game/missions/achievements/AchievementRecords.h"
#include "game/missions/collection/CreatureMissionRecords.h"
#include "game/missions/daily/DailyMissionRecords.h"
#include "game/missions/main/MainMissionRecords.h"

#include <vector>

namespace kt7 {

class MissionsPersisted;

struct MissionsCreationData {
    DateTimeReplacement DateTimeLastComputedUTC;
    int32_t DaysPlayedLastComputedUTC = 0;
    std::vector<int32_t> ActiveDailys; // types of the current daily missions
    std::vector<CreatureCollectionMissionCreationData> CollectionMissions;
    std::vector<CreatureDiscoveryMissionCreationData> DiscoveryMissions;

    DailyMissionCreationData<int32_t> DailyBreedCreatures;
    DailyMissionCreationData<float> DailyDiveForMinutes;
    DailyMissionCreationData<int32_t> DailyPersonalizeCreatures;
    DailyMissionCreationData<float> DailyPlayForMinutes;
    DailyMissionCreationData<int32_t> DailyPurchaseCreatures;
    DailyMissionCreationData<int32_t> DailyRecolorCreatures;
    DailyMissionCreationData<int32_t> DailyEatCreatures;
    DailyMissionCreationData<int32_t> DailySellCreatures;
    DailyMissionCreationData<int32_t> DailyWinMainMissionAquascape;
    DailyMissionCreationData<int32_t> DailyWinMainMissionCatch;
    DailyMissionCreationData<int32_t> DailyWinMainMissionClean;
    DailyMissionCreationData<int32_t> DailyWinMainMissionPicture;
    DailyMissionCreationData<int32_t> DailyWinMainMissions;
    DailyMissionCreationData<int32_t> DailyCatchOutsideMission;
    DailyMissionCreationData<int32_t> DailyBuyFilterForAquarium;
    DailyMissionCreationData<int32_t> DailyAddXBreedToLibrary;

    AchievementMissionCreationData<int32_t> AchievementCatchMissionCreatures;
    AchievementMissionCreationData<int32_t> AchievementCleanMissionHabitats;
    AchievementMissionCreationData<int32_t> AchievementCollectCreatures;
    AchievementMissionCreationData<float> AchievementDiveForHours;
    AchievementMissionCreationData<int32_t> AchievementFinishMissionAquascapes;
    AchievementMissionCreationData<int32_t> AchievementMoveCaughtCreaturesToStorage;
    AchievementMissionCreationData<int32_t> AchievementPersonalizeCreatures;
    AchievementMissionPlayOnDaysCreationData AchievementPlayOnDays;
    AchievementMissionCreationData<int32_t> AchievementPurchaseCreatures;
    AchievementMissionCreationData<int32_t> AchievementRaiseCreatures;
    AchievementMissionCreationData<int32_t> AchievementRecolorCreatures;
    AchievementMissionCreationData<int32_t> AchievementEatCreatures;
    AchievementMissionCreationData<int32_t> AchievementSellCreatures;
    AchievementMissionCreationData<int32_t> AchievementTakeMissionPictures;
    AchievementMissionCreationData<int32_t> AchievementWinMainMissions;

    // Totals since the player began this game
    BigInt CreaturesXBredCountingOnly;
    BigInt FiltersBoughtCountingOnly;
    BigInt CreaturesCaughtInHabitatOutsideMissionCountingOnly;

    std::vector<MainMissionLevelBasedCreationData> AllLevelBasedMissions;
    std::vector<MainMissionTimeBasedCreationData> AllTimeBasedMissions;
    std::vector<MainMissionStageBasedCreationData> AllStageBasedMissions;

    MissionsPersisted Persist() const;
    bool operator==(const MissionsCreationData&) const = default;
};

class MissionsPersisted final : public PersistedWithVersionBase {
public:
    // Limit for the missions of each type in the record
    static constexpr int MaxMissionsOfAKind = 1000;

    MissionsCreationData CreationData;

    MissionsPersisted() = default;
    explicit MissionsPersisted(MissionsCreationData creationData) : CreationData(std::move(creationData)) {}

    uint16_t LATEST_VERSION() const override { return 8; }

protected:
    void LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                     const std::any& parameter) override;
    void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
};

} // namespace kt7
