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

// Makes the choice of water for a new tank. It lists `all` waters, of which only the `supported` ones can be chosen.
std::shared_ptr<ValueListEncapsulationV2CallbacksBounded>
ChoiceOfWater(MultipleWaterTypes all, MultipleWaterTypes supported, IndividualWaterTypes now, const IUIContext& ui);
// Ends the tutorial's highlight that led the player to this water.
void OnWaterChosen(IndividualWaterTypes water, const IUIContext& ui);

// Lets the player edit the name of a container that he is about to buy. `name` must live as long as `window`.
void AskForName(InputFieldReplacementV2& field, ComponentExtensionBase& window, std::string& name,
                std::shared_ptr<const IString> placeholder, const IUIContext& ui);

// Returns the last card of a full list. It sells the next level of a skill that makes room for more items.
std::shared_ptr<MoreModel> MoreRoomCard(GameBase& game, ILogicSkillTypes skill,
                                        const OperationWithMethodAndPermission<>::Pointer& increase,
                                        const IUIContext& ui);

} // namespace kt7
