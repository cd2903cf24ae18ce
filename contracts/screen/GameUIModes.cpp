#include "contracts/screen/GameUIModes.h"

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

bool GameUIModeExtensions::Has(ILogicContainer* containerOrNull, GameUIModes mode) {
    if (GetHome(mode) != GetDefault(containerOrNull)) return false;
    auto* const habitat = dynamic_cast<ILogicHabitat*>(containerOrNull);
    return mode != GameUIModes::HabitatCatch ||
           HabitatAbstractedTypeExtensions::CanEnableCatchMode(
               HabitatTypeExtensions::GetAbstractedType(habitat->HabitatPrototype()->HabitatType()));
}

} // namespace kt7
