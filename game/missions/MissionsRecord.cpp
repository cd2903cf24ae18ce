#include "game/missions/MissionsRecord.h"

namespace kt7 {

namespace {

constexpr AllowedLength MaxOfAKind{MissionsPersisted::MaxMissionsOfAKind};
constexpr AllowedLength MaxActiveDailys{3};

template <class T>
void SaveAll(IPersistableSaveHelper& helper, const std::vector<T>& missions) {
    helper.WriteCountOrThrow(missions.size(), MaxOfAKind);
    for (const T& mission : missions) mission.Save(helper);
}

template <class T>
void LoadInto(IPersistableLoadHelper& helper, uint16_t version, T& mission) {
    mission = T::Load(helper, version);
}
template <class T>
void LoadInto(IPersistableLoadHelper& helper, uint16_t version, std::vector<T>& missions) {
    missions.clear();
    for (size_t left = helper.ReadCountOrThrow(MaxOfAKind, 1); left > 0; --left)
        missions.push_back(T::Load(helper, version));
}

} // namespace

MissionsPersisted MissionsCreationData::Persist() const { return MissionsPersisted(*this); }

// What an older record lacks keeps its default.
void MissionsPersisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems,
                                    const std::any&) {
    if (version == 0) FailWith("unknown missions version");
    MissionsCreationData& data = CreationData;
    const auto load = [&](auto& what) { LoadInto(helper, version, what); };

    load(data.CollectionMissions);
    load(data.DiscoveryMissions);

    load(data.DailyBreedCreatures);
    load(data.DailyDiveForMinutes);
    load(data.DailyPersonalizeCreatures);
    load(data.DailyPlayForMinutes);
    load(data.DailyPurchaseCreatures);
    load(data.DailyRecolorCreatures);
    load(data.DailySellCreatures);
    load(data.DailyWinMainMissionAquascape);
    load(data.DailyWinMainMissionCatch);
    load(data.DailyWinMainMissionClean);
    load(data.DailyWinMainMissionPicture);
    load(data.DailyWinMainMissions);
    if (version >= 4) {
        load(data.DailyAddXBreedToLibrary);
        load(data.DailyBuyFilterForAquarium);
        load(data.DailyCatchOutsideMission);
    }
    if (version >= 8) load(data.DailyEatCreatures);

    if (version <= 3) {
        AchievementMissionCreationData<int32_t> achievementThatWasDropped;
        load(achievementThatWasDropped);
    }
    load(data.AchievementCatchMissionCreatures);
    load(data.AchievementCleanMissionHabitats);
    load(data.AchievementCollectCreatures);
    load(data.AchievementDiveForHours);
    load(data.AchievementFinishMissionAquascapes);
    load(data.AchievementMoveCaughtCreaturesToStorage);
    load(data.AchievementPersonalizeCreatures);
    load(data.AchievementPlayOnDays);
    load(data.AchievementPurchaseCreatures);
    load(data.AchievementRaiseCreatures);
    load(data.AchievementRecolorCreatures);
    load(data.AchievementSellCreatures);
    load(data.AchievementTakeMissionPictures);
    load(data.AchievementWinMainMissions);
    if (version >= 8) load(data.AchievementEatCreatures);

    load(data.AllLevelBasedMissions);
    load(data.AllTimeBasedMissions);
    if (version >= 7) load(data.AllStageBasedMissions);

    data.DateTimeLastComputedUTC = DateTimeReplacement::FromBinary(helper.ReadLongOrThrow());
    data.DaysPlayedLastComputedUTC = helper.ReadIntOrThrow();
    data.ActiveDailys = helper.ReadIntsOrThrow(MaxActiveDailys);
    if (version >= 5) {
        data.CreaturesCaughtInHabitatOutsideMissionCountingOnly = helper.ReadBigIntegerOrThrow();
        data.CreaturesXBredCountingOnly = helper.ReadBigIntegerOrThrow();
        data.FiltersBoughtCountingOnly = helper.ReadBigIntegerOrThrow();
    }
}

void MissionsPersisted::SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems) const {
    const MissionsCreationData& data = CreationData;
    const auto save = [&](const auto& mission) { mission.Save(helper); };

    SaveAll(helper, data.CollectionMissions);
    SaveAll(helper, data.DiscoveryMissions);

    save(data.DailyBreedCreatures);
    save(data.DailyDiveForMinutes);
    save(data.DailyPersonalizeCreatures);
    save(data.DailyPlayForMinutes);
    save(data.DailyPurchaseCreatures);
    save(data.DailyRecolorCreatures);
    save(data.DailySellCreatures);
    save(data.DailyWinMainMissionAquascape);
    save(data.DailyWinMainMissionCatch);
    save(data.DailyWinMainMissionClean);
    save(data.DailyWinMainMissionPicture);
    save(data.DailyWinMainMissions);
    save(data.DailyAddXBreedToLibrary);
    save(data.DailyBuyFilterForAquarium);
    save(data.DailyCatchOutsideMission);
    save(data.DailyEatCreatures);

    save(data.AchievementCatchMissionCreatures);
    save(data.AchievementCleanMissionHabitats);
    save(data.AchievementCollectCreatures);
    save(data.AchievementDiveForHours);
    save(data.AchievementFinishMissionAquascapes);
    save(data.AchievementMoveCaughtCreaturesToStorage);
    save(data.AchievementPersonalizeCreatures);
    save(data.AchievementPlayOnDays);
    save(data.AchievementPurchaseCreatures);
    save(data.AchievementRaiseCreatures);
    save(data.AchievementRecolorCreatures);
    save(data.AchievementSellCreatures);
    save(data.AchievementTakeMissionPictures);
    save(data.AchievementWinMainMissions);
    save(data.AchievementEatCreatures);

    SaveAll(helper, data.AllLevelBasedMissions);
    SaveAll(helper, data.AllTimeBasedMissions);
    SaveAll(helper, data.AllStageBasedMissions);

    helper.WriteLongOrThrow(data.DateTimeLastComputedUTC.ToBinary());
    helper.WriteIntOrThrow(data.DaysPlayedLastComputedUTC);
    helper.WriteIntsOrThrow(data.ActiveDailys, MaxActiveDailys);
    helper.WriteBigIntegerOrThrow(data.CreaturesCaughtInHabitatOutsideMissionCountingOnly);
    helper.WriteBigIntegerOrThrow(data.CreaturesXBredCountingOnly);
    helper.WriteBigIntegerOrThrow(data.FiltersBoughtCountingOnly);
}

} // namespace kt7
