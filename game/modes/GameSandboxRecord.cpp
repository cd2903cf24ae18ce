#include "game/modes/GameSandboxRecord.h"

#include "game/balance/ZRConstants.h"
#include "game/core/GameSaver.h"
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

GameSandboxCreationParameters GameSandboxCreationParameters::CreateAsNew() {
    GameSandboxCreationData data;
    data.FreeTimeWarpsLeft = ZRConstants::FreeTimeWarpsAtStart;
    data.GfxDisplayMode = GameGfxDisplayModeExtensions::Default;
    return GameSandboxCreationParameters(std::move(data));
}

GameSandboxCreationParameters GameSandboxCreationParameters::CreateFromGame(GameSandbox& game) {
    return GameSandboxCreationParameters(std::move(game.PersistReally()->CreationData));
}

std::shared_ptr<GameSandbox> GameSandboxCreationParameters::Create(GameContextImpl& gameContext,
                                                                   const File& file) const {
    std::shared_ptr<GameSandbox> game = GameSandbox::CreateInternal(gameContext, CreationData);
    game->Saver().SetFile(file);
    return game;
}

} // namespace kt7
