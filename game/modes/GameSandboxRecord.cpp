#include "game/modes/GameSandboxRecord.h"

#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxSettings.h"

namespace kt7 {

GameSandboxPersisted::~GameSandboxPersisted() = default;

GameSandboxPersisted::GameSandboxPersisted(GameSandbox& game) {
    TakeFrom(game);
    CreationData.Settings = game.Settings().GetCreationData();
}

void GameSandboxPersisted::LoadMode(uint16_t, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem) {
    CreationData.Settings = helper.ReadPersistableOrThrow<GameSandboxSettingsPersisted>(sourceSystem).CreationDataTyped;
}

void GameSandboxPersisted::SaveMode(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const {
    helper.WritePersistableOrThrow(
        GameSandboxSettingsPersisted(CreationData.Settings.value_or(GameSandboxSettings::GetDefaultCreationData())),
        targetSystem);
}

} // namespace kt7
