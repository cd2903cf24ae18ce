#pragma once

#include "core/values/BigInt.h"
#include "game/containers/habitats/HabitatRecord.h"
#include "game/core/GameRecord.h"
#include "game/missions/MissionsRecord.h"
#include "game/modes/BubblesBankRecord.h"
#include "game/modes/GameSettingsRecord.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Gravels.h"
#include "game/placed/Lights.h"
#include "game/placed/Scattereds.h"
#include "game/skills/SkillsRecord.h"

#include <memory>
#include <optional>
#include <utility>

namespace kt7 {

class File;
class GameContextImpl;
class GameReal;

// What a career is built from and saved as. The game makes its collections from their definitions first; what is "to be
// mixed in" then adds the saved state.
struct GameRealCreationData : GameBaseCreationDataBase {
    int32_t GameLevelOnlyForInformationalPurposes = 0; // for lists of saves; the game computes it from the points
    int32_t LevelRewarded = 0;                         // the highest; 0: all that the points have reached
    BigInt GamePoints;
    BigInt FundsCoins, FundsDiamonds, FundsSkillPoints, FundsBubbles;

    MissionsCreationData MissionsToBeMixedIn;
    SkillsCreationData SkillsToBeMixedIn;
    GravelsCreationData GravelsToBeMixedIn;
    ScatteredsCreationData ScatteredsToBeMixedIn;
    BackgroundsCreationData BackgroundsToBeMixedIn;
    LightsCreationData LightsToBeMixedIn;
    HabitatsRealGameCreationData HabitatsToBeMixedIn;
    std::optional<GameRealSettingsCreationData> Settings; // none: those of a new game
    BubblesBankCreationData BubblesBank;

    bool operator==(const GameRealCreationData&) const = default;
};

class GameRealPersisted final : public GameBasePersistedBase {
public:
    GameRealCreationData CreationData;

    GameRealPersisted() = default;
    explicit GameRealPersisted(GameReal& game); // a snapshot
    ~GameRealPersisted() override;

    GameBaseCreationDataBase& CreationDataBase() override { return CreationData; }

protected:
    void LoadMode(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem) override;
    void SaveMode(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
};

// Builds careers from one set of data.
class GameRealCreationParameters {
public:
    explicit GameRealCreationParameters(GameRealCreationData creationData) : CreationData(std::move(creationData)) {}
    // 1500 coins, 10 diamonds and no containers. The flag comes from the game that is replaced.
    static GameRealCreationParameters CreateTheDefaultNewGame(bool hasLookedUpNetworkBackedUpGamesAutomatically);
    static GameRealCreationParameters CreateFromGame(GameReal& game); // of a copy; nothing makes one so far

    GameRealCreationData CreationData;

    // The game will save itself to the file.
    std::shared_ptr<GameReal> Create(GameContextImpl& gameContext, const File& file) const;
};

} // namespace kt7
