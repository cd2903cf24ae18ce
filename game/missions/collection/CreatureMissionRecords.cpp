#include "game/missions/collection/CreatureMissionRecords.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"

namespace kt7 {

void CreatureCollectionMissionCreationData::Save(ValueWriter& writer) const {
    writer.WriteStringOrThrow(Target.Persist());
    writer.WriteLongOrThrow(DateTimeFirstBredUTC.ToBinary());
    writer.WriteLongOrThrow(DateTimeRewardedUTC.ToBinary());
}
CreatureCollectionMissionCreationData CreatureCollectionMissionCreationData::Load(ValueReader& reader, uint16_t) {
    CreatureCollectionMissionCreationData data;
    data.Target = Identifier::Unpersist(reader.ReadStringOrThrow());
    data.DateTimeFirstBredUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    data.DateTimeRewardedUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    return data;
}

void CreatureDiscoveryMissionCreationData::Save(ValueWriter& writer) const {
    writer.WriteStringOrThrow(Target.Persist());
    writer.WriteLongOrThrow(DateTimeFirstDiscoveredUTC.ToBinary());
    writer.WriteLongOrThrow(DateTimeRewardedUTC.ToBinary());
}
CreatureDiscoveryMissionCreationData CreatureDiscoveryMissionCreationData::Load(ValueReader& reader, uint16_t) {
    CreatureDiscoveryMissionCreationData data;
    data.Target = Identifier::Unpersist(reader.ReadStringOrThrow());
    data.DateTimeFirstDiscoveredUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    data.DateTimeRewardedUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    return data;
}

} // namespace kt7
