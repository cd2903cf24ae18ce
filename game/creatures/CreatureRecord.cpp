#include "game/creatures/CreatureRecord.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

using namespace ItemRecords;

CreatureCreationData CreatureCreationData::FullCopy() const {
    CreatureCreationData copy = *this;
    copy.LockState = LockStates::Unlocked;
    return copy;
}

// Version 2 added the flags, version 3 the lock.
void CreatureCreationData::Load(IPersistableLoadHelper& helper, uint16_t version) {
    Prototype = Identifier::Unpersist(helper.ReadStringOrThrow());
    VirtualSizeBetween0And1 = Between0And1(helper.ReadFloatOrThrow());
    HappinessBetween0And1 = Finite(helper.ReadFloatOrThrow(), 1);
    MaturityState = DefinedOr(static_cast<MaturityStates>(helper.ReadByteOrThrow()), MaturityStates::Juvenile);
    BreedState = DefinedOr(static_cast<BreedStates>(helper.ReadByteOrThrow()),
                           MaturityStateExtensions::GetDefaultBreedState(MaturityState));
    CanBreedInSeconds = Finite(helper.ReadFloatOrThrow());
    RemainingPostalDeliveryTimeInSeconds = Finite(helper.ReadFloatOrThrow());
    FedBetween0AndMax = Finite(helper.ReadFloatOrThrow());
    GivenName = helper.ReadStringOrThrow();
    RecolorSpecifications = kt7::RecolorSpecifications::Create(helper);
    if (version >= 2) Flags = static_cast<ILogicCreatureFlags>(helper.ReadIntOrThrow());
    GfxData = Share(helper.ReadBytesOrThrow(MaxGfxData));
    GfxPersonalizationData = Share(helper.ReadBytesOrThrow(MaxGfxData));
    if (version >= 3) LockState = DefinedOr(static_cast<LockStates>(helper.ReadByteOrThrow()), LockStates::Unlocked);
}

void CreatureCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteFloatOrThrow(VirtualSizeBetween0And1);
    helper.WriteFloatOrThrow(HappinessBetween0And1);
    helper.WriteByteOrThrow(MaturityState);
    helper.WriteByteOrThrow(BreedState);
    helper.WriteFloatOrThrow(CanBreedInSeconds);
    helper.WriteFloatOrThrow(RemainingPostalDeliveryTimeInSeconds);
    helper.WriteFloatOrThrow(FedBetween0AndMax);
    helper.WriteStringOrThrow(GivenName.value_or(""));
    RecolorSpecifications.Persist(helper);
    helper.WriteIntOrThrow(Flags);
    helper.WriteBytesOrThrow(WithinLimit(GfxData, MaxGfxData, "look of a creature"), MaxGfxData);
    helper.WriteBytesOrThrow(WithinLimit(GfxPersonalizationData, MaxGfxData, "stickers of a creature"), MaxGfxData);
    helper.WriteByteOrThrow(LockState);
}

} // namespace kt7
