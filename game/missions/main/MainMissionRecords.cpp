#include "game/missions/main/MainMissionRecords.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"

namespace kt7 {

namespace {

// Estimates TimesFailedWithoutContinuePlacedAll for older records, which don't contain it.
uint32_t GuessTimesFailedPlacedAll(uint32_t timesFailed) {
    const uint32_t discount = timesFailed >= 11  ? timesFailed / 3
                              : timesFailed >= 6 ? timesFailed / 2
                              : timesFailed > 0  ? timesFailed - 1
                                                 : 0;
    return timesFailed - discount;
}

} // namespace

void MainMissionLevelBasedCreationData::Save(ValueWriter& writer) const {
    writer.WriteStringOrThrow(Id.Persist());
    writer.WriteLongOrThrow(DateTimePaidOutUTC.ToBinary());
    writer.WriteUIntOrThrow(TimesFailed);
    writer.WriteUIntOrThrow(TimesFailedWithoutContinuePlacedAll);
}

MainMissionLevelBasedCreationData MainMissionLevelBasedCreationData::Load(ValueReader& reader,
                                                                          uint16_t missionsVersion) {
    MainMissionLevelBasedCreationData data;
    data.Id = Identifier::Unpersist(reader.ReadStringOrThrow());
    data.DateTimePaidOutUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    data.TimesFailed = reader.ReadUIntOrThrow();
    data.TimesFailedWithoutContinuePlacedAll =
        missionsVersion >= 6 ? reader.ReadUIntOrThrow() : GuessTimesFailedPlacedAll(data.TimesFailed);
    return data;
}

void MainMissionTimeBasedCreationData::Save(ValueWriter& writer) const {
    writer.WriteStringOrThrow(Id.Persist());
    writer.WriteLongOrThrow(DateTimeLastPaidOutUTC.ToBinary());
    writer.WriteUIntOrThrow(TimesRewardedOrSkipped);
    writer.WriteUIntOrThrow(TimesFailedSinceLastRewardOrSkip);
    writer.WriteUIntOrThrow(TimesFailedWithTimeoutSinceLastRewardOrSkip);
}

MainMissionTimeBasedCreationData MainMissionTimeBasedCreationData::Load(ValueReader& reader, uint16_t missionsVersion) {
    MainMissionTimeBasedCreationData data;
    data.Id = Identifier::Unpersist(reader.ReadStringOrThrow());
    data.DateTimeLastPaidOutUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    data.TimesRewardedOrSkipped = reader.ReadUIntOrThrow();
    data.TimesFailedSinceLastRewardOrSkip = reader.ReadUIntOrThrow();
    if (missionsVersion >= 2) data.TimesFailedWithTimeoutSinceLastRewardOrSkip = reader.ReadUIntOrThrow();
    return data;
}

void MainMissionStageBasedCreationData::Save(ValueWriter& writer) const {
    writer.WriteStringOrThrow(Id.Persist());
    writer.WriteLongOrThrow(DateTimeLastPaidOutUTC.ToBinary());
    writer.WriteUIntOrThrow(TimesRewardedStage1);
    writer.WriteUIntOrThrow(HighestRewardedStage);
}

MainMissionStageBasedCreationData MainMissionStageBasedCreationData::Load(ValueReader& reader, uint16_t) {
    MainMissionStageBasedCreationData data;
    data.Id = Identifier::Unpersist(reader.ReadStringOrThrow());
    data.DateTimeLastPaidOutUTC = DateTimeReplacement::FromBinary(reader.ReadLongOrThrow());
    data.TimesRewardedStage1 = reader.ReadUIntOrThrow();
    data.HighestRewardedStage = reader.ReadUIntOrThrow();
    return data;
}

} // namespace kt7
