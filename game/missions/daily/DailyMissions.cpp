#include "game/missions/daily/DailyMissions.h"

#include "contracts/creatures/MaturityStates.h"
#include "contracts/game/ITimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"

namespace kt7 {

void DailyMissionPlayForMinutes::TimeProgressedGame(const ITimeProgressedGameInfo& info, bool isNewDay,
                                                    bool isCurrent) {
    if (isCurrent) IncreaseNumber(static_cast<float>(info.SecondsProgressedForeground()));
    DailyMissionOf::TimeProgressedGame(info, isNewDay, isCurrent);
}

void DailyMissionSellCreatures::OnCreatureSold(Creature& creature) {
    if (MaturityStateExtensions::IsAdult(creature.MaturityState().Get())) IncreaseNumber();
}

} // namespace kt7
