#pragma once

#include "contracts/water/WaterTypes.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"

#include <memory>
#include <string>

namespace kt7 {

class ComponentExtensionBase;
class GameBase;
class InputFieldReplacementV2;
class IString;
class IUIContext;
class MoreModel;
enum class ILogicSkillTypes : int32_t;

// The choice of water for a tank that is being planned: all waters, of which the player can take the supported ones. It
// begins with the given one, or the first that can be taken.
std::shared_ptr<ValueListEncapsulationV2CallbacksBounded>
ChoiceOfWater(MultipleWaterTypes all, MultipleWaterTypes supported, IndividualWaterTypes now, const IUIContext& ui);
// Marks that lead to a water end once it was chosen.
void OnWaterChosen(IndividualWaterTypes water, const IUIContext& ui);

// Asks for the name of what is being planned, as long as its window lives.
void AskForName(InputFieldReplacementV2& field, ComponentExtensionBase& window, std::string& name,
                std::shared_ptr<const IString> placeholder, const IUIContext& ui);

// The last card of a full list: room for one more costs a level of that skill.
std::shared_ptr<MoreModel> MoreRoomCard(GameBase& game, ILogicSkillTypes skill,
                                        const OperationWithMethodAndPermission<>::Pointer& increase,
                                        const IUIContext& ui);

} // namespace kt7
