#pragma once

#include "core/dates/DateTimeReplacement.h"

#include <cstdint>
#include <optional>
#include <vector>

// The saved data of achievements, a part of MissionsPersisted. `missionsVersion` is the version of that record.
namespace kt7 {

class ValueReader;
class ValueWriter;

// Each list has an entry per level, bronze first. If a list is missing, the achievement keeps its own values.
struct AchievementMissionBaseCreationData {
    std::optional<std::vector<DateTimeReplacement>> DateTimeDoneUTCs;
    std::optional<std::vector<DateTimeReplacement>> DateTimeRewardedUTCs;
    std::optional<std::vector<bool>> ReportedToApple;
    std::optional<std::vector<bool>> ReportedToGoogle;

    bool operator==(const AchievementMissionBaseCreationData&) const = default;

protected:
    void SaveLevels(ValueWriter& writer) const;
    void LoadLevels(ValueReader& reader, uint16_t missionsVersion);
};

template <class TNumber>
struct AchievementMissionCreationData : AchievementMissionBaseCreationData {
    TNumber TheActualNumber = 0;

    void Save(ValueWriter& writer) const;
    static AchievementMissionCreationData Load(ValueReader& reader, uint16_t missionsVersion);
    bool operator==(const AchievementMissionCreationData&) const = default;
};
extern template struct AchievementMissionCreationData<int32_t>;
extern template struct AchievementMissionCreationData<float>;

struct AchievementMissionPlayOnDaysCreationData : AchievementMissionCreationData<int32_t> {
    DateTimeReplacement DateTimeLastComputedUTC;
    int32_t DaysPlayedLastComputed = 0;

    void Save(ValueWriter& writer) const;
    static AchievementMissionPlayOnDaysCreationData Load(ValueReader& reader, uint16_t missionsVersion);
    bool operator==(const AchievementMissionPlayOnDaysCreationData&) const = default;
};

} // namespace kt7
