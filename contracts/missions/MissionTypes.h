#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace platform {
struct Sprite;
}

namespace kt7 {

class IString;
class IUIContext;
enum class IAdManagerRewardedAdTypes : int32_t;

PLATFORM_ENUM(MissionTypes, int32_t, Daily, Main, Collection, Discovery, Level, Achievement)

namespace MissionTypeExtensions {
std::shared_ptr<const IString> GetText(MissionTypes type, const IUIContext& uiContext);
}

// The main missions: challenges played in a container made for the run. The three enumerations behind this one number
// the same missions in their own ways.
PLATFORM_ENUM(IMainMissionTypes, int32_t, TakePictureTimeBased, AquascapeLevelBased, CatchTimeBased, CleanTimeBased,
              EatCreatureStageBased)
PLATFORM_ENUM(IMainMissionLevelBasedLevelBasedTypes, int32_t, AquascapeLevelBased)
PLATFORM_ENUM(IMainMissionStageBasedStageBasedTypes, int32_t, EatCreature)
PLATFORM_ENUM(IMainMissionTimeBasedTimeBasedTypes, int32_t, TakePicture, Catch, Clean)

PLATFORM_ENUM(IMainMissionStates, int32_t, CanBePlayedNow, CanBePlayedLaterInTime, CanBePlayedLaterWithLevel,
              AlreadyPlayed, Error)
PLATFORM_ENUM(IMainMissionAbstractedStates, int32_t, CanBePlayedNow, CannotBePlayedNow, CannotBePlayedNowAsAlreadyDone,
              CannotBePlayedNowAsError)

namespace MainMissionExtensions {
std::optional<IMainMissionTypes> AsMissionType(IMainMissionLevelBasedLevelBasedTypes type);
std::optional<IMainMissionTypes> AsMissionType(IMainMissionTimeBasedTimeBasedTypes type);
std::optional<IMainMissionTypes> AsMissionType(IMainMissionStageBasedStageBasedTypes type);
IMainMissionAbstractedStates AsAbstracted(IMainMissionStates state);
constexpr bool CanBePlayedNow(IMainMissionAbstractedStates state) {
    return state == IMainMissionAbstractedStates::CanBePlayedNow;
}
constexpr bool CanBePlayedLaterOnly(IMainMissionAbstractedStates state) {
    return state == IMainMissionAbstractedStates::CannotBePlayedNow;
}
constexpr bool CanBePlayedNowOrLater(IMainMissionAbstractedStates state) {
    return CanBePlayedNow(state) || CanBePlayedLaterOnly(state);
}
constexpr bool AlreadyDone(IMainMissionAbstractedStates state) {
    return state == IMainMissionAbstractedStates::CannotBePlayedNowAsAlreadyDone;
}
constexpr bool IsMiniGameMission(IMainMissionTypes type) { return type == IMainMissionTypes::EatCreatureStageBased; }
constexpr bool IsHabitatMission(IMainMissionTypes type) {
    return type == IMainMissionTypes::TakePictureTimeBased || type == IMainMissionTypes::CatchTimeBased ||
           type == IMainMissionTypes::CleanTimeBased;
}
// The advert that pays for going on after a loss.
IAdManagerRewardedAdTypes AsRewardedAdTypeContinuePlaying(IMainMissionTypes type);
std::shared_ptr<const IString> GetText(IMainMissionTypes type, const IUIContext& uiContext);
platform::Sprite GetSprite(IMainMissionTypes type, const IUIContext& uiContext);
} // namespace MainMissionExtensions

} // namespace kt7
