#include "contracts/managers/GameUIModes.h"

#include "contracts/containers/ILogicHabitat.h"
#include "contracts/containers/ILogicMissionContainers.h"
#include "contracts/containers/ILogicNursery.h"

namespace kt7 {

GameUIModes GameUIModeExtensions::GetDefault(ILogicContainer* containerOrNull) {
    if (dynamic_cast<ILogicNursery*>(containerOrNull)) return GameUIModes::NurseryGeneral;
    if (const auto* mission = dynamic_cast<ILogicMissionContainer*>(containerOrNull)) return mission->GameUIMode();
    if (dynamic_cast<ILogicAquarium*>(containerOrNull)) return GameUIModes::AquariumView;
    if (dynamic_cast<ILogicHabitat*>(containerOrNull)) return GameUIModes::HabitatGeneral;
    return GameUIModes::None;
}

} // namespace kt7
