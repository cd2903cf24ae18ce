#include "game/missions/MissionsRecord.h"

#include "game/missions/MissionsState.h"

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

// Fields that an older record doesn't contain keep their defaults.
void MissionsPersisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems,
                                    const std::any&) {
    if (version == 0) FailWith("unknown missions version");
    MissionsCreationData& data = CreationData;
    const auto load = [&](auto& what) { LoadInto(helper, version, what); };

    load(data.CollectionMissions);
    load(data.DiscoveryMissions);

    const auto loadCounter = [&](const auto& mission) {
        if (version >= mission.Since) load(data.*mission.Data);
    };
    ForEachOf(CountingDailys, loadCounter);
    if (version <= 3) {
        AchievementMissionCreationData<int32_t> achievementThatWasDropped;
        load(achievementThatWasDropped);
    }
    ForEachOf(CountingAchievements, loadCounter);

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
    SaveAll(helper, data.CollectionMissions);
    SaveAll(helper, data.DiscoveryMissions);

    const auto saveCounter = [&](const auto& mission) { (data.*mission.Data).Save(helper); };
    ForEachOf(CountingDailys, saveCounter);
    ForEachOf(CountingAchievements, saveCounter);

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
