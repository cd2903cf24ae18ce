#include "game/placed/PlacedItemRecords.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

using namespace ItemRecords;

namespace {

// Reads the position of an item. Each type of item has only one, which replaces an unknown value.
template <class E>
E ReadPosition(IPersistableLoadHelper& helper, E onlyOne) {
    return DefinedOr(static_cast<E>(helper.ReadByteOrThrow()), onlyOne);
}
Identifier ReadIdentifier(IPersistableLoadHelper& helper) { return Identifier::Unpersist(helper.ReadStringOrThrow()); }
SharedBytes ReadBlock(IPersistableLoadHelper& helper, size_t limit) { return Share(helper.ReadBytesOrThrow(limit)); }
void WriteBlock(IPersistableSaveHelper& helper, const SharedBytes& block, size_t limit, std::string_view what) {
    helper.WriteBytesOrThrow(WithinLimit(block, limit, what), limit);
}

} // namespace

void BackgroundCreationData::Load(IPersistableLoadHelper& helper, uint16_t) {
    Prototype = ReadIdentifier(helper);
    Position = ReadPosition(helper, ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium);
    SpecificsData = ReadBlock(helper, MaxSpecificsData);
    GfxData = ReadBlock(helper, MaxGfxData);
    GfxVariantData = ReadBlock(helper, MaxGfxData);
}
void BackgroundCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteByteOrThrow(Position);
    WriteBlock(helper, SpecificsData, MaxSpecificsData, "specifics of a background");
    WriteBlock(helper, GfxData, MaxGfxData, "look of a background");
    WriteBlock(helper, GfxVariantData, MaxGfxData, "variant of a background");
}

void GravelCreationData::Load(IPersistableLoadHelper& helper, uint16_t version) {
    Prototype1 = ReadIdentifier(helper);
    Prototype2 = ReadIdentifier(helper);
    Position = ReadPosition(helper, ILogicGravelPrototypeIndividualPositions::Layer1);
    GfxData = ReadBlock(helper, MaxGfxData);
    if (version < 2) return;
    for (float* const offset : {&HueOffset1, &HueOffset2, &SaturationOffset1, &SaturationOffset2})
        *offset = Finite(helper.ReadFloatOrThrow());
}
void GravelCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype1.Persist());
    helper.WriteStringOrThrow(Prototype2.Persist());
    helper.WriteByteOrThrow(Position);
    WriteBlock(helper, GfxData, MaxGfxData, "look of gravel");
    for (const float offset : {HueOffset1, HueOffset2, SaturationOffset1, SaturationOffset2})
        helper.WriteFloatOrThrow(offset);
}

void LightCreationData::Load(IPersistableLoadHelper& helper, uint16_t) {
    Prototype = ReadIdentifier(helper);
    Position = ReadPosition(helper, ILogicLightPrototypeIndividualPositions::Global);
    SpecificsData = ReadBlock(helper, MaxSpecificsData);
    GfxData = ReadBlock(helper, MaxGfxData);
}
void LightCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteByteOrThrow(Position);
    WriteBlock(helper, SpecificsData, MaxSpecificsData, "specifics of a light");
    WriteBlock(helper, GfxData, MaxGfxData, "look of a light");
}

void ScatteredCreationData::Load(IPersistableLoadHelper& helper, uint16_t) {
    Prototype = ReadIdentifier(helper);
    Position = ReadPosition(helper, ILogicScatteredPrototypeIndividualPositions::Layer1);
    GfxData = ReadBlock(helper, MaxGfxData);
}
void ScatteredCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteByteOrThrow(Position);
    WriteBlock(helper, GfxData, MaxGfxData, "look of scattered cover");
}

} // namespace kt7
