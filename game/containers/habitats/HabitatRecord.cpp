#include "game/containers/habitats/HabitatRecord.h"

#include "game/containers/habitats/MissionHabitat.h"

#include <utility>

namespace kt7 {

// Each version of the record added fields at its end, which older records lack.
void HabitatCreationData::Load(IPersistableLoadHelper& helper, uint16_t version) {
    Prototype = Identifier::Unpersist(helper.ReadStringOrThrow());
    ContainerSize = SimpleContainerSizeStructBased::Unpersist(
        helper.ReadBytesOrThrow(SimpleContainerSizeStructBased::MaxPersistenceLength));
    Creatures = ReadItems<CreatureCreationData>(helper, MaxCreaturesEverPersisted);
    GivenName = helper.ReadStringOrThrow();
    WaterType = static_cast<IndividualWaterTypes>(helper.ReadByteOrThrow());
    GfxData = Share(helper.ReadBytesOrThrow(MaxGfxData));
    if (version >= 2) LoadHiddenProfitBesidesDiamonds(helper);
    if (version >= 3) HiddenProfitDiamonds = helper.ReadDoubleOrThrow();
}

void HabitatCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteBytesOrThrow(ContainerSize.Persist(), SimpleContainerSizeStructBased::MaxPersistenceLength);
    WriteItems(helper, Creatures, MaxCreaturesEverPersisted);
    helper.WriteStringOrThrow(GivenName.value_or(""));
    helper.WriteByteOrThrow(WaterType);
    WriteGfxData(helper, GfxData);
    SaveHiddenProfitBesidesDiamonds(helper);
    helper.WriteDoubleOrThrow(HiddenProfitDiamonds);
}

std::shared_ptr<IMissionHabitat>
HabitatCreationParameters::CreateForMission(GameBase& game, MainMissionTimeBasedHabitat& mission) const {
    return MissionHabitatTimeBased::Create(game, mission, CreationData);
}

void HabitatsRealGameCreationData::Load(IPersistableLoadHelper& helper, uint16_t version) {
    for (std::string& identifier : helper.ReadStringsOrThrow(MaxHabitatPrototypeBoughtEverPersisted))
        Bought.push_back(Identifier::Unpersist(std::move(identifier)));
}

void HabitatsRealGameCreationData::Save(IPersistableSaveHelper& helper) const {
    std::vector<std::string> identifiers;
    for (const Identifier& identifier : Bought) identifiers.push_back(identifier.Persist());
    helper.WriteStringsOrThrow(identifiers, MaxHabitatPrototypeBoughtEverPersisted);
}

} // namespace kt7
