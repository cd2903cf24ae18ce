#pragma once

#include "game/core/GameRecord.h"
#include "game/modes/GameSettingsRecord.h"

#include <memory>
#include <optional>
#include <utility>

namespace kt7 {

class File;
class GameContextImpl;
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

// Builds sandbox games from one set of data. Nothing offers one to the player so far.
class GameSandboxCreationParameters {
public:
    explicit GameSandboxCreationParameters(GameSandboxCreationData creationData)
        : CreationData(std::move(creationData)) {}
    static GameSandboxCreationParameters CreateAsNew();                     // without containers
    static GameSandboxCreationParameters CreateFromGame(GameSandbox& game); // of a copy

    GameSandboxCreationData CreationData;

    // The game will save itself to the file.
    std::shared_ptr<GameSandbox> Create(GameContextImpl& gameContext, const File& file) const;
};

} // namespace kt7
