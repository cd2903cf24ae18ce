#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <optional>

namespace kt7 {

class ContainerBase;
class EditAquariumEncapsulation;
class EditHabitatEncapsulation;
class EditNurseryEncapsulation;
class GameBase;
enum class ILogicHabitatPrototypeHabitatAbstractedTypes : int32_t;
enum class IndividualWaterTypes : int32_t;
struct SelectAquariumOrHabitat;

// Plain lists of what a game owns, and of what can be bought for it.
namespace PlainLists {

// All windows of one container.
PlainContent OfContainer(ModalWindowTypes type, ContainerBase& container, int32_t index, const IUIContext& ui);

// The player's places lead into them.
PlainContent Aquariums(GameBase& game, bool nurseriesFirst, const IUIContext& ui);
PlainContent Habitats(GameBase& game, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> firstType,
                      const IUIContext& ui);

PlainContent NewAquariums(GameBase& game, const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought,
                          const IUIContext& ui);
PlainContent NewNurseries(GameBase& game, std::optional<IndividualWaterTypes> waterType,
                          const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought, const IUIContext& ui);
PlainContent NewDeepHabitats(GameBase& game, const Action<std::shared_ptr<EditHabitatEncapsulation>>& onBought,
                             const IUIContext& ui);
PlainContent Containers(GameBase& game, const SelectAquariumOrHabitat& choice, const IUIContext& ui);

} // namespace PlainLists

} // namespace kt7
