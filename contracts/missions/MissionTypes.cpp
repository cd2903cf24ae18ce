#include "contracts/missions/MissionTypes.h"

#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/HabitatTakePictureRatings.h"
#include "contracts/pictures/IconSprite.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"
#include "platform/drawing/Sprite.h"

// What the kinds and states of missions are called and look like.
namespace kt7 {

std::optional<IMainMissionTypes> MainMissionExtensions::AsMissionType(IMainMissionLevelBasedLevelBasedTypes type) {
    if (type == IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased)
        return IMainMissionTypes::AquascapeLevelBased;
    return {};
}

std::optional<IMainMissionTypes> MainMissionExtensions::AsMissionType(IMainMissionTimeBasedTimeBasedTypes type) {
    switch (type) {
    case IMainMissionTimeBasedTimeBasedTypes::TakePicture: return IMainMissionTypes::TakePictureTimeBased;
    case IMainMissionTimeBasedTimeBasedTypes::Catch: return IMainMissionTypes::CatchTimeBased;
    case IMainMissionTimeBasedTimeBasedTypes::Clean: return IMainMissionTypes::CleanTimeBased;
    }
    return {};
}

std::optional<IMainMissionTypes> MainMissionExtensions::AsMissionType(IMainMissionStageBasedStageBasedTypes type) {
    if (type == IMainMissionStageBasedStageBasedTypes::EatCreature) return IMainMissionTypes::EatCreatureStageBased;
    return {};
}

IMainMissionAbstractedStates MainMissionExtensions::AsAbstracted(IMainMissionStates state) {
    switch (state) {
    case IMainMissionStates::CanBePlayedLaterInTime:
    case IMainMissionStates::CanBePlayedLaterWithLevel: return IMainMissionAbstractedStates::CannotBePlayedNow;
    case IMainMissionStates::AlreadyPlayed: return IMainMissionAbstractedStates::CannotBePlayedNowAsAlreadyDone;
    case IMainMissionStates::Error: return IMainMissionAbstractedStates::CannotBePlayedNowAsError;
    default: return IMainMissionAbstractedStates::CanBePlayedNow;
    }
}

IAdManagerRewardedAdTypes MainMissionExtensions::AsRewardedAdTypeContinuePlaying(IMainMissionTypes type) {
    switch (type) {
    case IMainMissionTypes::TakePictureTimeBased: return IAdManagerRewardedAdTypes::ContinueMainMissionPhoto;
    case IMainMissionTypes::AquascapeLevelBased: return IAdManagerRewardedAdTypes::ContinueMainMissionAquascape;
    case IMainMissionTypes::CatchTimeBased: return IAdManagerRewardedAdTypes::ContinueMainMissionCatch;
    case IMainMissionTypes::EatCreatureStageBased: return IAdManagerRewardedAdTypes::ContinueMainMissionEat;
    default: return IAdManagerRewardedAdTypes::ContinueMainMissionClean;
    }
}

std::shared_ptr<const IString> MissionTypeExtensions::GetText(MissionTypes type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetMissionName(type);
}
std::shared_ptr<const IString> MainMissionExtensions::GetText(IMainMissionTypes type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetMainMissionName(type);
}

platform::Sprite MainMissionExtensions::GetSprite(IMainMissionTypes type, const IUIContext& uiContext) {
    switch (type) {
    case IMainMissionTypes::TakePictureTimeBased: return IconSprite(IconTypesV2::Photo, uiContext);
    case IMainMissionTypes::AquascapeLevelBased: return IconSprite(IconTypesV2::Aquascape, uiContext);
    case IMainMissionTypes::CatchTimeBased: return IconSprite(IconTypesV2::Fishing, uiContext);
    case IMainMissionTypes::CleanTimeBased: return IconSprite(IconTypesV2::Barrel, uiContext);
    case IMainMissionTypes::EatCreatureStageBased: return IconSprite(IconTypesV2::Piranha, uiContext);
    }
    return IconSprite(IconTypesV2::Missions, uiContext);
}

platform::Sprite CreatureCollectionMissionStateExtensions::GetSprite(ICreatureCollectionMissionAbstractedStates state,
                                                                     const IUIContext& uiContext) {
    return IconSprite(IsBred(state) ? IconTypesV2::Confirm : IconTypesV2::OpenTask, uiContext);
}

platform::Sprite CreatureDiscoveryMissionStateExtensions::GetSprite(ICreatureDiscoveryMissionAbstractedStates state,
                                                                    const IUIContext& uiContext) {
    return IconSprite(IsDiscovered(state) ? IconTypesV2::Confirm : IconTypesV2::OpenTask, uiContext);
}

std::shared_ptr<const IString> HabitatTakePictureRatingExtensions::GetErrorText(HabitatTakePictureRatings rating,
                                                                                const IUIContext& uiContext) {
    return uiContext.LidManager()->GetMissionTakePictureRatingText(rating);
}

} // namespace kt7
