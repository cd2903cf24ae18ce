#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(IDailyMissionTypes, int32_t, BreedCreatures, DiveForMinutes, PersonalizeCreatures, PlayForMinutes,
              PurchaseCreatures, RecolorCreatures, SellCreatures, WinMissionAquascape, WinMissionCatch, WinMissionClean,
              WinMissionPicture, WinMainMissions, BuyFilterForAquarium, AddXBreedToLibrary, CatchOutsideMission,
              EatCreaturesInMission)
PLATFORM_ENUM(IDailyMissionStates, uint8_t, Todo, DoneUnclaimed, DoneClaimed)

} // namespace kt7
