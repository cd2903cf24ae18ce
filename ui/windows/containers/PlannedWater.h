#pragma once

#include "contracts/items/WaterTypes.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"

#include <memory>

namespace kt7 {

class IUIContext;

// The choice of water for a tank that is being planned: all waters, of which the player can take the supported ones. It
// begins with the given one, or the first that can be taken.
std::shared_ptr<ValueListEncapsulationV2CallbacksBounded>
ChoiceOfWater(MultipleWaterTypes all, MultipleWaterTypes supported, IndividualWaterTypes now, const IUIContext& ui);
// Marks that lead to a water end once it was chosen.
void OnWaterChosen(IndividualWaterTypes water, const IUIContext& ui);

} // namespace kt7
