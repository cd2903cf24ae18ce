#include "game/containers/minigames/MiniGameContainerRecord.h"

#include "game/containers/minigames/MissionMiniGame.h"

namespace kt7 {

void MiniGameContainerCreationData::Load(IPersistableLoadHelper& helper, uint16_t) {
    Prototype = Identifier::Unpersist(helper.ReadStringOrThrow());
    ContainerSize = SimpleContainerSizeStructBased::Unpersist(
        helper.ReadBytesOrThrow(SimpleContainerSizeStructBased::MaxPersistenceLength));
    GivenName = helper.ReadStringOrThrow();
    WaterType = static_cast<IndividualWaterTypes>(helper.ReadByteOrThrow());
    GfxData = Share(helper.ReadBytesOrThrow(MaxGfxData));
}

void MiniGameContainerCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteBytesOrThrow(ContainerSize.Persist(), SimpleContainerSizeStructBased::MaxPersistenceLength);
    helper.WriteStringOrThrow(GivenName.value_or(""));
    helper.WriteByteOrThrow(WaterType);
    WriteGfxData(helper, GfxData);
}

std::shared_ptr<IMissionMiniGameContainer>
MiniGameContainerCreationParameters::CreateForMission(GameBase& game,
                                                      MainMissionStageBasedMiniGameContainer& mission) const {
    return MissionMiniGameStageBased::Create(game, mission, CreationData);
}

} // namespace kt7
