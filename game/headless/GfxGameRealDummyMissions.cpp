#include "game/headless/GfxGameDummy.h"

namespace kt7 {

// Without missions until their definitions' classes are there.
std::vector<std::shared_ptr<MainMissionLevelBasedDefinition>>
GfxGameRealDummy::GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes) {
    return {};
}

std::shared_ptr<MainMissionTimeBasedDefinition>
GfxGameRealDummy::GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes) {
    return nullptr;
}

std::shared_ptr<MainMissionStageBasedDefinition>
GfxGameRealDummy::GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes) {
    return nullptr;
}

} // namespace kt7
