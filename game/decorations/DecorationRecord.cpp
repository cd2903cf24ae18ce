/*
 * Reads and writes a decoration's record as five values in a fixed order. The values are stored
 * without names, so Load and Save must keep the same order and types.
 */
#include "game/decorations/DecorationRecord.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

using namespace ItemRecords;

void DecorationCreationData::Load(IPersistableLoadHelper& helper, uint16_t) {
    Prototype = Identifier::Unpersist(helper.ReadStringOrThrow());
    VirtualSizeBetween0And1 = Between0And1(helper.ReadFloatOrThrow());
    // An undefined value becomes Unlocked, so it doesn't make the whole record unreadable.
    LockState = DefinedOr(static_cast<LockStates>(helper.ReadByteOrThrow()), LockStates::Unlocked);
    GfxData = Share(helper.ReadBytesOrThrow(MaxGfxData));
    GfxVariantData = Share(helper.ReadBytesOrThrow(MaxGfxData));
}
void DecorationCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteFloatOrThrow(VirtualSizeBetween0And1);
    helper.WriteByteOrThrow(LockState);
    // The limit is the one that Load uses, so whatever is written can be read again.
    helper.WriteBytesOrThrow(WithinLimit(GfxData, MaxGfxData, "look of a decoration"), MaxGfxData);
    helper.WriteBytesOrThrow(WithinLimit(GfxVariantData, MaxGfxData, "variant of a decoration"), MaxGfxData);
}

} // namespace kt7
