#pragma once

#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/items/EquipmentFilterLevel.h"

namespace kt7 {

inline BuyResults CheckGameLevelForFilter(IContainerWithEquipmentFilter& container, EquipmentFilterLevel& level) {
    return container.HasReachedLevel(EquipmentFilterLevelLevelExtensions::GetGameLevelNeeded(level.Level()))
               ? BuyResults::Success
               : BuyResults::ErrorInsufficientLevel;
}

} // namespace kt7
