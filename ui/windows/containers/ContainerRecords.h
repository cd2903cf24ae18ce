#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/CommonRecords.h"

#include <memory>
#include <optional>

// Records with which the windows of this folder are opened.
namespace kt7 {

class EditAquariumEncapsulation;
class EditHabitatEncapsulation;
class EditNurseryEncapsulation;
class GameBase;
class Habitat;
enum class ILogicHabitatPrototypeHabitatAbstractedTypes : int32_t;
enum class IndividualWaterTypes : int32_t;

// AquariumListWindow and HabitatListWindow are for the lists from which the player enters tanks and habitats.
struct AquariumListWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedAquariumList;
    std::shared_ptr<GameBase> Game;
    bool Nurseries = false;
};

struct HabitatListWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedHabitatList;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Habitat> InitialSelection; // may be null
    std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> AbstractedType;
};

struct AddAquariumWindow {
    static constexpr auto Type = ModalWindowTypes::AddAquarium;
    std::shared_ptr<GameBase> Game;
    Action<std::shared_ptr<EditAquariumEncapsulation>> OnBought;
};

struct AddNurseryWindow {
    static constexpr auto Type = ModalWindowTypes::AddNursery;
    std::shared_ptr<GameBase> Game;
    std::optional<IndividualWaterTypes> WaterType;
    Action<std::shared_ptr<EditNurseryEncapsulation>> OnBought;
};

struct AddDeepHabitatWindow {
    static constexpr auto Type = ModalWindowTypes::AddDeepHabitat;
    std::shared_ptr<GameBase> Game;
    Action<std::shared_ptr<EditHabitatEncapsulation>> OnBought;
};

struct SelectContainerWindow {
    static constexpr auto Type = ModalWindowTypes::SelectAquariumOrHabitatList;
    std::shared_ptr<GameBase> Game;
    SelectAquariumOrHabitat Choice;
};

// Data for the window that sells a copy of an aquarium. `OnClone` returns whether the copy was made.
struct CloneAquariumWindow {
    static constexpr auto Type = ModalWindowTypes::CloneAquarium;
    SimpleMonetaryValueStructBased TankCoins, TankDiamonds, DecorationsCoins, DecorationsDiamonds;
    Func<bool> OnClone;
};

using TimeWarpWindow = ContainerWindow<ModalWindowTypes::TimeWarp>;
using AquariumInfoWindow = ContainerWindow<ModalWindowTypes::DetailedAquariumInfo>;
using StorageWindow = ContainerWindow<ModalWindowTypes::ItemsInStorage>;
using DecorationsWindow = ContainerWindow<ModalWindowTypes::DecorationsInAquarium>;
using EquipmentFiltersWindow = ContainerWindow<ModalWindowTypes::EquipmentFilters>;

// Data for the windows that list the creatures of an aquarium, a habitat or a nursery. Each of the three has a window
// type of its own.
struct CreaturesWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<ContainerBase> Container;
    ModalWindowTypes Type() const { return Kind; }
};

} // namespace kt7
