#include "game/modes/BubblesBankRecord.h"

namespace kt7 {

void BubblesBankPersisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems,
                                       const std::any&) {
    if (version == 0) FailWith("unknown bubbles bank version");
    CreationData.TimesPaid = helper.ReadIntOrThrow();
    CreationData.DateTimeLastCanPayUTC = DateTimeReplacement::FromBinary(helper.ReadLongOrThrow());
    CreationData.Level = IBubblesBankLevels::One;
    if (version < 2) return;
    const auto level = static_cast<IBubblesBankLevels>(helper.ReadByteOrThrow());
    if (platform::IsDefined(level)) CreationData.Level = level;
}

void BubblesBankPersisted::SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems) const {
    helper.WriteIntOrThrow(CreationData.TimesPaid);
    helper.WriteLongOrThrow(CreationData.DateTimeLastCanPayUTC.ToBinary());
    helper.WriteByteOrThrow(CreationData.Level);
}

} // namespace kt7
