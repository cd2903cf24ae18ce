#include "game/modes/GameRealRecord.h"

#include "game/balance/ZRConstants.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameSaver.h"
#include "game/missions/Missions.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/modes/GameRealSettings.h"
#include "game/skills/Skills.h"

namespace kt7 {

GameRealPersisted::~GameRealPersisted() = default;

GameRealPersisted::GameRealPersisted(GameReal& game) {
    TakeFrom(game);
    GameRealCreationData& d = CreationData;
    d.FundsCoins = game.Funds().Coins().Get();
    d.FundsDiamonds = game.Funds().Diamonds().Get();
    d.FundsSkillPoints = game.Funds().SkillPoints().Get();
    d.FundsBubbles = game.Funds().Bubbles().Get();
    d.GamePoints = game.GamePoints().Points().Get();
    d.GameLevelOnlyForInformationalPurposes = game.Level();
    d.LevelRewarded = game.RealGamePoints().LevelRewarded();
    d.MissionsToBeMixedIn = game.Missions()->GetCreationData();
    d.SkillsToBeMixedIn = game.Skills().GetCreationData();
    d.GravelsToBeMixedIn = game.Gravels().GetCreationData();
    d.ScatteredsToBeMixedIn = game.Scattereds().GetCreationData();
    d.BackgroundsToBeMixedIn = game.Backgrounds().GetCreationData();
    d.LightsToBeMixedIn = game.Lights().GetCreationData();
    d.HabitatsToBeMixedIn = game.HabitatsRealGame().GetCreationDataReal();
    d.Settings = game.Settings().GetCreationData();
    d.BubblesBank = game.BubblesBank().GetCreationData();
}

void GameRealPersisted::LoadMode(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem) {
    const auto read = [&]<class TRecord>() { return helper.ReadPersistableOrThrow<TRecord>(sourceSystem); };
    GameRealCreationData& d = CreationData;
    d.FundsCoins = helper.ReadBigIntegerOrThrow();
    d.FundsDiamonds = helper.ReadBigIntegerOrThrow();
    d.FundsSkillPoints = helper.ReadBigIntegerOrThrow();
    d.FundsBubbles = helper.ReadBigIntegerOrThrow();
    d.GamePoints = helper.ReadBigIntegerOrThrow();
    d.MissionsToBeMixedIn = read.operator()<MissionsPersisted>().CreationData;
    d.SkillsToBeMixedIn = read.operator()<SkillsPersisted>().CreationData;
    d.GravelsToBeMixedIn = read.operator()<GravelsPersisted>().CreationData;
    d.ScatteredsToBeMixedIn = read.operator()<ScatteredsPersisted>().CreationData;
    d.BackgroundsToBeMixedIn = read.operator()<BackgroundsPersisted>().CreationData;
    d.LightsToBeMixedIn = read.operator()<LightsPersisted>().CreationData;
    d.HabitatsToBeMixedIn = read.operator()<HabitatsRealGamePersisted>().CreationData;
    d.Settings = read.operator()<GameRealSettingsPersisted>().CreationDataTyped;
    d.BubblesBank = read.operator()<BubblesBankPersisted>().CreationData;
    d.GameLevelOnlyForInformationalPurposes = version >= 3 ? helper.ReadIntOrThrow() : 0;
    d.LevelRewarded = version >= 14 ? helper.ReadIntOrThrow() : 0;
}

void GameRealPersisted::SaveMode(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const {
    const auto write = [&](const PersistableBase& record) { helper.WritePersistableOrThrow(record, targetSystem); };
    const GameRealCreationData& d = CreationData;
    helper.WriteBigIntegerOrThrow(d.FundsCoins);
    helper.WriteBigIntegerOrThrow(d.FundsDiamonds);
    helper.WriteBigIntegerOrThrow(d.FundsSkillPoints);
    helper.WriteBigIntegerOrThrow(d.FundsBubbles);
    helper.WriteBigIntegerOrThrow(d.GamePoints);
    write(d.MissionsToBeMixedIn.Persist());
    write(d.SkillsToBeMixedIn.Persist());
    write(GravelsPersisted(d.GravelsToBeMixedIn));
    write(ScatteredsPersisted(d.ScatteredsToBeMixedIn));
    write(BackgroundsPersisted(d.BackgroundsToBeMixedIn));
    write(LightsPersisted(d.LightsToBeMixedIn));
    write(HabitatsRealGamePersisted(d.HabitatsToBeMixedIn));
    write(GameRealSettingsPersisted(d.Settings.value_or(GameRealSettings::GetDefaultCreationData())));
    write(BubblesBankPersisted(d.BubblesBank));
    helper.WriteIntOrThrow(d.GameLevelOnlyForInformationalPurposes);
    helper.WriteIntOrThrow(d.LevelRewarded);
}

GameRealCreationParameters
GameRealCreationParameters::CreateTheDefaultNewGame(bool hasLookedUpNetworkBackedUpGamesAutomatically) {
    GameRealCreationData d;
    d.FundsCoins = ZRConstants::CoinsAtStart;
    d.FundsDiamonds = ZRConstants::DiamondsAtStart;
    d.GameLevelOnlyForInformationalPurposes = 1;
    d.FreeTimeWarpsLeft = ZRConstants::FreeTimeWarpsAtStart;
    d.GfxDisplayMode = GameGfxDisplayModeExtensions::Default;
    d.HasLookedUpNetworkBackedUpGamesAutomatically = hasLookedUpNetworkBackedUpGamesAutomatically;
    return GameRealCreationParameters(std::move(d));
}

GameRealCreationParameters GameRealCreationParameters::CreateFromGame(GameReal& game) {
    return GameRealCreationParameters(std::move(game.PersistReally()->CreationData));
}

std::shared_ptr<GameReal> GameRealCreationParameters::Create(GameContextImpl& gameContext, const File& file) const {
    std::shared_ptr<GameReal> game = GameReal::CreateInternal(gameContext, CreationData);
    game->Saver().SetFile(file);
    return game;
}

} // namespace kt7
