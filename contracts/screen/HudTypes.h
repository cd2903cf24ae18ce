#pragma once

#include "contracts/screen/GameUIModes.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <optional>

namespace kt7 {

// Sets of controls that are shown over the scene.
PLATFORM_ENUM(HudTypes, int32_t, UNUSED_AquariumGeneral, AquariumEditCreatures, AquariumEditDeco, AquariumEditGravel,
              AquariumEditBackground, AquariumEditLight, AquariumEditScattered, NurseryGeneral, None, AquariumView,
              NurseryEditCreatures, HabitatGeneral, HabitatPhoto, HabitatCatch, UNUSED_HabitatClean,
              HabitatMissionPhoto, HabitatMissionCatch, HabitatMissionClean, MiniGameContainerMissionEat,
              AquascapeMissionEditDeco)

namespace HudTypeExtensions {

constexpr HudTypes ToHudType(GameUIModes mode) {
    switch (mode) {
    case GameUIModes::AquariumEditCreatures: return HudTypes::AquariumEditCreatures;
    case GameUIModes::AquariumEditDeco: return HudTypes::AquariumEditDeco;
    case GameUIModes::AquariumEditGravel: return HudTypes::AquariumEditGravel;
    case GameUIModes::AquariumEditBackground: return HudTypes::AquariumEditBackground;
    case GameUIModes::AquariumEditLight: return HudTypes::AquariumEditLight;
    case GameUIModes::AquariumEditScattered: return HudTypes::AquariumEditScattered;
    case GameUIModes::AquariumFeed:
    case GameUIModes::AquariumKnock:
    case GameUIModes::AquariumView: return HudTypes::AquariumView;
    case GameUIModes::NurseryGeneral: return HudTypes::NurseryGeneral;
    case GameUIModes::NurseryEditCreatures: return HudTypes::NurseryEditCreatures;
    case GameUIModes::HabitatGeneral: return HudTypes::HabitatGeneral;
    case GameUIModes::HabitatPhoto: return HudTypes::HabitatPhoto;
    case GameUIModes::HabitatCatch: return HudTypes::HabitatCatch;
    case GameUIModes::HabitatMissionPhoto: return HudTypes::HabitatMissionPhoto;
    case GameUIModes::HabitatMissionCatch: return HudTypes::HabitatMissionCatch;
    case GameUIModes::HabitatMissionClean: return HudTypes::HabitatMissionClean;
    case GameUIModes::AquascapeMissionEditDeco: return HudTypes::AquascapeMissionEditDeco;
    case GameUIModes::MiniGameMissionEat: return HudTypes::MiniGameContainerMissionEat;
    default: return HudTypes::None;
    }
}

// Returns the mode to which these controls lead back. None if they aren't entered from another mode.
inline std::optional<GameUIModes> GetBackUIMode(HudTypes type) {
    for (const GameUIModes mode : platform::EnumValues<GameUIModes>())
        if (const GameUIModes home = GameUIModeExtensions::GetHome(mode);
            ToHudType(mode) == type && ToHudType(home) != type)
            return home;
    return {};
}

// Whether these controls belong to a dive or to the mini game "Eat or be eaten".
constexpr bool IsDive(HudTypes type) {
    return type >= HudTypes::HabitatGeneral && type <= HudTypes::MiniGameContainerMissionEat;
}

} // namespace HudTypeExtensions

} // namespace kt7
