#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(IDailyMissionTypes, int32_t, BreedCreatures = 0, DiveForMinutes = 1, PersonalizeCreatures = 2,
           PlayForMinutes = 3, PurchaseCreatures = 4, RecolorCreatures = 5, SellCreatures = 6, WinMissionAquascape = 7,
           WinMissionCatch = 8, WinMissionClean = 9, WinMissionPicture = 10, WinMainMissions = 11,
           BuyFilterForAquarium = 12, AddXBreedToLibrary = 13, CatchOutsideMission = 14, EatCreaturesInMission = 15)
SAVED_ENUM(IDailyMissionStates, uint8_t, Todo = 0, DoneUnclaimed = 1, DoneClaimed = 2)

} // namespace kt7
