#pragma once

#include "contracts/missions/DailyMissionTypes.h"

#include <cstdint>

namespace kt7 {

class ValueReader;
class ValueWriter;

template <class TNumber>
struct DailyMissionCreationData {
    IDailyMissionStates State = IDailyMissionStates::Todo;
    int32_t TimesClaimed = 0;
    int32_t TimesFulfilled = 0;
    TNumber TheActualNumber = 0;

    void Save(ValueWriter& writer) const;
    static DailyMissionCreationData Load(ValueReader& reader, uint16_t missionsVersion);
    bool operator==(const DailyMissionCreationData&) const = default;
};
extern template struct DailyMissionCreationData<int32_t>;
extern template struct DailyMissionCreationData<float>;

} // namespace kt7
