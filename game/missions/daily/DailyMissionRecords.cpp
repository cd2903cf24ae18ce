#include "game/missions/daily/DailyMissionRecords.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"
#include "game/missions/Counters.h"

namespace kt7 {

template <class TNumber>
void DailyMissionCreationData<TNumber>::Save(ValueWriter& writer) const {
    writer.WriteByteOrThrow(State);
    writer.WriteIntOrThrow(TimesClaimed);
    writer.WriteIntOrThrow(TimesFulfilled);
    SaveCounter(writer, TheActualNumber);
}

template <class TNumber>
DailyMissionCreationData<TNumber> DailyMissionCreationData<TNumber>::Load(ValueReader& reader, uint16_t) {
    DailyMissionCreationData data;
    const auto state = static_cast<IDailyMissionStates>(reader.ReadByteOrThrow());
    data.State = platform::IsDefined(state) ? state : IDailyMissionStates::Todo;
    LoadCounter(reader, data.TimesClaimed);
    LoadCounter(reader, data.TimesFulfilled);
    LoadCounter(reader, data.TheActualNumber);
    return data;
}

template struct DailyMissionCreationData<int32_t>;
template struct DailyMissionCreationData<float>;

} // namespace kt7
