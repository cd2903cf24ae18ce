#pragma once

#include "contracts/missions/AchievementTypes.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace platform {
struct Sprite;
}

namespace kt7 {

enum class GradientStylesV2 : int32_t;
class IString;
class IUIContext;
struct LocalisationFormattingParameter;

inline constexpr uint8_t MaxAchievementLevels = 3;

// What the kinds of achievements differ in. A level's index begins with bronze.
namespace AchievementMissionTypesExtensions {

using Types = IAchievementMissionTypes;

int GetNumberNeeded(Types type, int levelIndex); // seconds for diving
std::shared_ptr<const IString> GetName(Types type, int levelIndex, const IUIContext& uiContext);
std::shared_ptr<const IString> GetDescription(Types type, const LocalisationFormattingParameter& parameter,
                                              const IUIContext& uiContext);
int GetSortOrder(Types type);
IAchievementMissionLevels GetAchievementLevel(int levelIndex);
GradientStylesV2 GetGradientV2(IAchievementMissionLevels level);                          // of the medal
platform::Sprite GetSprite(IAchievementMissionStates state, const IUIContext& uiContext); // nothing shows it so far
constexpr bool ShowIndicator(IAchievementMissionStates state) {
    return state == IAchievementMissionStates::DoneUnclaimed;
}
constexpr bool IsDone(IAchievementMissionStates state) {
    return state == IAchievementMissionStates::DoneUnclaimed || state == IAchievementMissionStates::DoneClaimed;
}

// Under which the platforms list a level; empty where none does. The reverse answers none for an unknown id.
using TypeAndLevel = std::pair<Types, int>;
std::string GetServerId(Types type, int levelIndex);
std::string GetGoogleId(Types type, int levelIndex);
std::optional<TypeAndLevel> GetAchievementGoogle(std::string_view id);
// Nothing uses the general reverse, nor Apple's, so far.
std::optional<TypeAndLevel> GetAchievement(std::string_view id);
std::string GetAppleId(Types type, int levelIndex);
std::string_view GetAppleIdPrefix(Types type);
std::string_view GetAppleIdSuffix(int levelIndex);
std::optional<TypeAndLevel> GetAchievementApple(std::string_view id);

} // namespace AchievementMissionTypesExtensions

} // namespace kt7
