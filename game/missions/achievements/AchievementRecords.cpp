#include "game/missions/achievements/AchievementRecords.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"
#include "game/missions/Counters.h"

namespace kt7 {

namespace {

constexpr AllowedLength MaxDates{255}, MaxFlags{256};

void SaveDates(ValueWriter& writer, const std::optional<std::vector<DateTimeReplacement>>& dates) {
    std::vector<int64_t> binary;
    if (dates)
        for (const DateTimeReplacement& date : *dates) binary.push_back(date.ToBinary());
    writer.WriteLongsOrThrow(binary, MaxDates);
}

std::vector<DateTimeReplacement> LoadDates(ValueReader& reader) {
    std::vector<DateTimeReplacement> dates;
    for (const int64_t binary : reader.ReadLongsOrThrow(MaxDates))
        dates.push_back(DateTimeReplacement::FromBinary(binary));
    return dates;
}

} // namespace

void AchievementMissionBaseCreationData::SaveLevels(ValueWriter& writer) const {
    SaveDates(writer, DateTimeDoneUTCs);
    SaveDates(writer, DateTimeRewardedUTCs);
    writer.WriteBoolsOrThrow(ReportedToApple.value_or(std::vector<bool>()), MaxFlags);
    writer.WriteBoolsOrThrow(ReportedToGoogle.value_or(std::vector<bool>()), MaxFlags);
}

void AchievementMissionBaseCreationData::LoadLevels(ValueReader& reader, uint16_t missionsVersion) {
    DateTimeDoneUTCs = LoadDates(reader);
    DateTimeRewardedUTCs = LoadDates(reader);
    const bool hasFlags = missionsVersion > 2;
    ReportedToApple = hasFlags ? reader.ReadBoolsOrThrow(MaxFlags) : std::vector<bool>(DateTimeDoneUTCs->size());
    ReportedToGoogle = hasFlags ? reader.ReadBoolsOrThrow(MaxFlags) : std::vector<bool>(DateTimeDoneUTCs->size());
}

template <class TNumber>
void AchievementMissionCreationData<TNumber>::Save(ValueWriter& writer) const {
    SaveLevels(writer);
    SaveCounter(writer, TheActualNumber);
}

template <class TNumber>
AchievementMissionCreationData<TNumber> AchievementMissionCreationData<TNumber>::Load(ValueReader& reader,
                                                                                      uint16_t missionsVersion) {
    AchievementMissionCreationData data;
    data.LoadLevels(reader, missionsVersion);
    LoadCounter(reader, data.TheActualNumber);
    return data;
}

template struct AchievementMissionCreationData<int32_t>;
template struct AchievementMissionCreationData<float>;

void AchievementMissionPlayOnDaysCreationData::Save(ValueWriter& writer) const {
    AchievementMissionCreationData::Save(writer);
    writer.WriteLongOrThrow(DateTimeLastComputedUTC.ToBinary());
    writer.WriteIntOrThrow(DaysPlayedLastComputed);
}

AchievementMissionPlayOnDaysCreationData AchievementMissionPlayOnDaysCreationData::Load(ValueReader& reader,
                                                                                        uint16_t missionsVersion) {
    AchievementMissionPlayOnDaysCreationData data;
    static_cast<AchievementMissionCreationData<int32_t>&>(data) =
        AchievementMissionCreationData<int32_t>::Load(reader, missionsVersion);
    data.DateTimeLastComputedUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    data.DaysPlayedLastComputed = reader.ReadIntOrThrow();
    return data;
}

} // namespace kt7
