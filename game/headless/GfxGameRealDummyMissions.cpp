#include "game/headless/GfxGameDummy.h"
#include "game/missions/main/MainMissionDefinitions.h"

namespace kt7 {

// Without missions until their definitions can be built.
std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>>
GfxGameRealDummy::GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes) {
    return {};
}

std::unique_ptr<MainMissionTimeBasedDefinition>
GfxGameRealDummy::GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes) {
    return nullptr;
}

std::unique_ptr<MainMissionStageBasedDefinition>
GfxGameRealDummy::GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes) {
    return nullptr;
}

} // namespace kt7
