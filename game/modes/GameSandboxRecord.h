#pragma once

#include "game/core/GameRecord.h"
#include "game/modes/GameSettingsRecord.h"

#include <optional>

namespace kt7 {

class GameSandbox;

// What a sandbox game is built from and saved as.
struct GameSandboxCreationData : GameBaseCreationDataBase {
    std::optional<GameSandboxSettingsCreationData> Settings; // none: those of a new game

    bool operator==(const GameSandboxCreationData&) const = default;
};

class GameSandboxPersisted final : public GameBasePersistedBase {
public:
    GameSandboxCreationData CreationData;

    GameSandboxPersisted() = default;
    explicit GameSandboxPersisted(GameSandbox& game); // a snapshot
    ~GameSandboxPersisted() override;

    GameBaseCreationDataBase& CreationDataBase() override { return CreationData; }

protected:
    void LoadMode(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem) override;
    void SaveMode(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
};

} // namespace kt7
