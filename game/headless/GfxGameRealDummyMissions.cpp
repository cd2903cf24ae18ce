#include "game/headless/GfxGameDummy.h"
#include "game/headless/GfxMissionDefinitionDummies.h"
#include "game/missions/main/MainMissionDefinitions.h"

namespace kt7 {

std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>>
GfxGameRealDummy::GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes type) {
    std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>> definitions;
    if (type != IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased) return definitions;
    for (const int32_t level : {2, 3, 5})
        definitions.push_back(std::make_unique<MainMissionLevelBasedAquascapeDefinition>(
            std::make_shared<GfxMainMissionAquascapeDefinitionDummy>(Catalogue(), level)));
    return definitions;
}

std::unique_ptr<MainMissionTimeBasedDefinition>
GfxGameRealDummy::GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes type) {
    switch (type) {
    case IMainMissionTimeBasedTimeBasedTypes::TakePicture:
        return std::make_unique<MainMissionTimeBasedHabitatTakePictureDefinition>(
            std::make_shared<GfxMainMissionHabitatTakePictureDefinitionDummy>(Catalogue()));
    case IMainMissionTimeBasedTimeBasedTypes::Catch:
        return std::make_unique<MainMissionTimeBasedHabitatCatchDefinition>(
            std::make_shared<GfxMainMissionHabitatCatchDefinitionDummy>(Catalogue()));
    case IMainMissionTimeBasedTimeBasedTypes::Clean:
        return std::make_unique<MainMissionTimeBasedHabitatCleanDefinition>(
            std::make_shared<GfxMainMissionHabitatCleanDefinitionDummy>(Catalogue()));
    }
    return nullptr;
}

std::unique_ptr<MainMissionStageBasedDefinition>
GfxGameRealDummy::GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes type) {
    if (type != IMainMissionStageBasedStageBasedTypes::EatCreature) return nullptr;
    return std::make_unique<MainMissionStageBasedMiniGameContainerEatDefinition>(
        std::make_shared<GfxMainMissionMiniGameContainerEatDefinitionDummy>(Catalogue()));
}

} // namespace kt7
