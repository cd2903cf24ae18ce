#include "game/containers/habitats/MissionHabitat.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/missions/main/MainMissionTimeBasedHabitat.h"

namespace kt7 {

using TimeBasedTypes = IMainMissionTimeBasedTimeBasedTypes;

MissionHabitatTimeBased::~MissionHabitatTimeBased() = default;

std::shared_ptr<MissionHabitatTimeBased> MissionHabitatTimeBased::Create(GameBase& game,
                                                                         MainMissionTimeBasedHabitat& mission,
                                                                         HabitatCreationData creationData) {
    creationData.Prototype = Habitats::GetTheOnePrototypeId(
        MainMissionTimeBasedExtensions::GetHabitatPrototypeType(mission.TypeTimeBased()));
    std::shared_ptr<MissionHabitatTimeBased> habitat(new MissionHabitatTimeBased(game, mission, creationData));
    habitat->Init(creationData);
    return habitat;
}

GameUIModes MissionHabitatTimeBased::GameUIMode() const {
    return MainMissionTimeBasedExtensions::GetGameUIMode(mission_.TypeTimeBased());
}

// The mission may end during the call and release this habitat; `result` keeps it alive until the call returns.
void MissionHabitatTimeBased::ReportCreatureCaught(const CatchCreatureResult& result) {
    if (mission_.TypeTimeBased() != TimeBasedTypes::Catch) return Habitat::ReportCreatureCaught(result);
    if (!result.IsSuccess()) return;
    if (const auto judged = mission_.ReportCreatureCaught(result))
        Game().GameContext().SessionManager()->VariousLogic().HandleCreatureCaughtInHabitatMission(*judged);
}
void MissionHabitatTimeBased::ReportGarbageCleaned(const CleanGarbageResult& result) {
    if (mission_.TypeTimeBased() != TimeBasedTypes::Clean) return Habitat::ReportGarbageCleaned(result);
    if (!result.IsRemoved) return;
    if (const auto judged = mission_.ReportGarbageCleaned(result))
        Game().GameContext().SessionManager()->VariousLogic().HandleGarbageCleanedInHabitat(*judged);
}

} // namespace kt7
