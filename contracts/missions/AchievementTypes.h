#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(IAchievementMissionTypes, int32_t, PlayOnDays, SellCreatures, PurchaseCreatures, CatchMissionCreatures,
              CleanMissionHabitats, CollectCreatures, FinishMissionAquascapes, MoveCaughtCreaturesToStorage,
              PersonalizeCreatures, RaiseCreatures, RecolorCreatures, TakeMissionPictures, WinMainMissions,
              UNUSED_KEEP_BreedCreatures, DiveForHours, EatCreaturesInMissions)
PLATFORM_ENUM(IAchievementMissionStates, int32_t, Todo, DoneUnclaimed, DoneClaimed)

// The medals for the three levels of an achievement. The first level gives bronze, although Gold is the first value
// here.
PLATFORM_ENUM(IAchievementMissionLevels, int32_t, Gold, Silver, Bronze)

} // namespace kt7
