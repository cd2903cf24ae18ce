#pragma once

#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

class ILogicContainer;

// Which screen of the shown container the player is on.
PLATFORM_ENUM(GameUIModes, int32_t, UNUSEDAquariumGeneral, AquariumEditCreatures, AquariumEditDeco, AquariumEditGravel,
              AquariumEditBackground, AquariumEditLight, AquariumEditScattered, AquariumFeed, AquariumKnock,
              AquariumView, NurseryGeneral, None, NurseryEditCreatures, HabitatGeneral, HabitatPhoto, HabitatCatch,
              UNUSEDHabitatClean, HabitatMissionPhoto, HabitatMissionCatch, HabitatMissionClean,
              UNUSEDAquascapeMissionGeneral, AquascapeMissionEditDeco, MiniGameMissionEat)

PLATFORM_ENUM(GameLightingModes, int32_t, DayMode, NightMode)
SAVED_ENUM(GameGfxDisplayModes, int32_t, ThreeD = 0, TwoD = 1)
PLATFORM_ENUM(GameUIModeDisplayStates, int32_t, Default, PartiallyHidden, FullyHidden)

namespace GameLightingModeExtensions {
inline constexpr GameLightingModes Default = GameLightingModes::DayMode;
}
namespace GameGfxDisplayModeExtensions {
inline constexpr GameGfxDisplayModes Default = GameGfxDisplayModes::TwoD;
}
namespace GameUIModeDisplayStateExtensions {
inline constexpr GameUIModeDisplayStates Default = GameUIModeDisplayStates::Default;
}

namespace GameUIModeExtensions {

inline constexpr GameUIModes Default = GameUIModes::None;

// The mode in which a container is first shown.
GameUIModes GetDefault(ILogicContainer* containerOrNull);

// Returns the mode to which the player returns when he leaves `mode`, such as AquariumView for AquariumFeed. Returns
// `mode` itself if it isn't entered from another mode.
constexpr GameUIModes GetHome(GameUIModes mode) {
    switch (mode) {
    case GameUIModes::AquariumEditCreatures:
    case GameUIModes::AquariumEditDeco:
    case GameUIModes::AquariumEditGravel:
    case GameUIModes::AquariumEditBackground:
    case GameUIModes::AquariumEditLight:
    case GameUIModes::AquariumEditScattered:
    case GameUIModes::AquariumFeed:
    case GameUIModes::AquariumKnock: return GameUIModes::AquariumView;
    case GameUIModes::NurseryEditCreatures: return GameUIModes::NurseryGeneral;
    case GameUIModes::HabitatPhoto:
    case GameUIModes::HabitatCatch: return GameUIModes::HabitatGeneral;
    default: return mode;
    }
}

// Whether the container has this mode, even if it isn't allowed now.
bool Has(ILogicContainer* containerOrNull, GameUIModes mode);

constexpr bool IsConsideredDivingForAchievements(GameUIModes mode) {
    return mode == GameUIModes::HabitatGeneral || mode == GameUIModes::HabitatPhoto ||
           mode == GameUIModes::HabitatCatch;
}

// Returns `current`, or DayMode if the mode needs daylight.
constexpr GameLightingModes CorrectLightingMode(GameUIModes mode, GameLightingModes current) {
    const bool night =
        mode == GameUIModes::AquariumFeed || mode == GameUIModes::AquariumKnock || mode == GameUIModes::AquariumView;
    return night ? current : GameLightingModes::DayMode;
}

constexpr GameGfxDisplayModes CorrectGameGfxDisplayMode(GameUIModes, GameGfxDisplayModes current) { return current; }

} // namespace GameUIModeExtensions

// The layer of the ground whose colour the player changes.
PLATFORM_ENUM(EditGravelRecolorModes, int32_t, Index1, Index2, None)

} // namespace kt7
