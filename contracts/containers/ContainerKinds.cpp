#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ContainerTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/MiniGameTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/containers/StorageTypes.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/texts/ErrorTexts.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/ILidManager.h"

#include <algorithm>
#include <limits>

// What each kind of container is called and allows.
namespace kt7 {

std::shared_ptr<const IString> LogicContainerPrototypeExtensions::GetText(ILogicContainerPrototypeContainerTypes type,
                                                                          const IUIContext& uiContext) {
    switch (type) {
    case ILogicContainerPrototypeContainerTypes::Aquarium: return TextOf("general.aquariums", uiContext);
    case ILogicContainerPrototypeContainerTypes::Habitat: return TextOf("general.habitats", uiContext);
    case ILogicContainerPrototypeContainerTypes::Nursery: return TextOf("general.nurseries", uiContext);
    case ILogicContainerPrototypeContainerTypes::Storage: return TextOf("general.storage", uiContext);
    default: return DirectString::Empty();
    }
}

std::string_view AquariumTypeExtensions::GetLid(ILogicAquariumPrototypeAquariumTypes type) {
    switch (type) {
    case ILogicAquariumPrototypeAquariumTypes::Rect:
    case ILogicAquariumPrototypeAquariumTypes::RectTutorial: return ILidManager::AquariumTypeRectNameLid;
    case ILogicAquariumPrototypeAquariumTypes::Round: return ILidManager::AquariumTypeRoundNameLid;
    default: return ILidManager::UnknownLid;
    }
}

std::shared_ptr<const IString> ILogicAquariumBeautifyStateExtensions::GetMessage(ILogicAquariumBeautifyStates state,
                                                                                 const IUIContext& uiContext) {
    switch (state) {
    case ILogicAquariumBeautifyStates::BeautifyNeededAdultFish:
        return TextOf("aquarium.publish.beautifyneeded.adultfish", uiContext);
    case ILogicAquariumBeautifyStates::BeautifyNeededDeco:
        return TextOf("aquarium.publish.beautifyneeded.decoration", uiContext);
    case ILogicAquariumBeautifyStates::BeautifyNeededDirty:
        return TextOf("aquarium.publish.beautifyneeded.dirty", uiContext);
    default: return DirectString::Empty();
    }
}

namespace {

using Abstracted = ILogicHabitatPrototypeHabitatAbstractedTypes;
using Creatures = ILogicCreaturePrototypeMultipleTypes;

struct HabitatRules {
    Abstracted Kind;
    IndividualWaterTypes Water;
    Creatures Lives;
    std::string_view Lid;
};

// clang-format off
constexpr Creatures reef = Creatures::Fish | Creatures::Crab;
constexpr HabitatRules habitats[] = {
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Fresh, reef,               ILidManager::HabitatTypeFresh_AmazonBasin_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Fresh, reef,               ILidManager::HabitatTypeFresh_SoutheastAsia_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Fresh, reef,               ILidManager::HabitatTypeFresh_LakeMalawi_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Fresh, reef,               ILidManager::HabitatTypeFresh_LakeTanganyaki_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Salt,  reef,               ILidManager::HabitatTypeReef_Oceania_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Salt,  reef,               ILidManager::HabitatTypeReef_CentralPacific_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Salt,  reef,               ILidManager::HabitatTypeReef_Caribbean_NameLid},
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Salt,  reef,               ILidManager::HabitatTypeReef_RedSea_NameLid},
    {Abstracted::CanBeBought,        IndividualWaterTypes::Salt,  Creatures::BigFish, ILidManager::HabitatTypeReef_Oceania_NameLid},
    {Abstracted::Mission,            IndividualWaterTypes::Salt,  Creatures::All,     ILidManager::UnknownLid},
    {Abstracted::Mission,            IndividualWaterTypes::Salt,  Creatures::All,     ILidManager::UnknownLid},
    {Abstracted::Mission,            IndividualWaterTypes::Salt,  Creatures::All,     ILidManager::UnknownLid},
};
constexpr HabitatRules otherHabitat =
    {Abstracted::AddedAutomatically, IndividualWaterTypes::Salt,  Creatures::None,    ILidManager::UnknownLid};
// clang-format on

const HabitatRules& RulesOf(ILogicHabitatPrototypeHabitatTypes type) {
    return platform::IsDefined(type) ? habitats[static_cast<size_t>(type)] : otherHabitat;
}

} // namespace

Abstracted HabitatTypeExtensions::GetAbstractedType(ILogicHabitatPrototypeHabitatTypes type) {
    return RulesOf(type).Kind;
}
IndividualWaterTypes HabitatTypeExtensions::GetWaterType(ILogicHabitatPrototypeHabitatTypes type) {
    return RulesOf(type).Water;
}
Creatures HabitatTypeExtensions::GetCreatureTypes(ILogicHabitatPrototypeHabitatTypes type) {
    return RulesOf(type).Lives;
}
std::string_view HabitatTypeExtensions::GetLid(ILogicHabitatPrototypeHabitatTypes type) { return RulesOf(type).Lid; }

std::shared_ptr<const IString> HabitatAbstractedTypeExtensions::GetText(Abstracted type, const IUIContext& uiContext) {
    switch (type) {
    case Abstracted::AddedAutomatically: return TextOf("habitat.abstractedtype.shallow.name", uiContext);
    case Abstracted::CanBeBought: return TextOf("habitat.abstractedtype.deep.name", uiContext);
    default: return TextOf(ILidManager::UnknownLid, uiContext);
    }
}

double HabitatAbstractedTypeExtensions::MaxHiddenDiamonds(Abstracted type, ILogicGame& game) {
    const double less = game.GameEvolution() == GameEvolutions::Evolution0 ? 0 : 1;
    switch (type) {
    case Abstracted::AddedAutomatically: return 2 - less;
    case Abstracted::CanBeBought: return 3 - less;
    default: return 0;
    }
}

std::string_view NurseryTypeExtensions::GetLid(ILogicNurseryPrototypeNurseryTypes type) {
    if (!platform::IsDefined(type)) return ILidManager::UnknownLid;
    return IsRound(type) ? ILidManager::NurseryTypeRoundNameLid : ILidManager::NurseryTypeRectNameLid;
}

SimpleContainerSizeStructBased NurseryTypeExtensions::GetSize(ILogicNurseryPrototypeNurseryTypes type) {
    return IsRound(type) ? SimpleContainerSizeStructBased::CreateRound(6, 8)
                         : SimpleContainerSizeStructBased::CreateRect(12, 8, 8);
}

std::string_view StorageTypeExtensions::GetLid(ILogicStoragePrototypeStorageTypes type) {
    return type == ILogicStoragePrototypeStorageTypes::Default ? ILidManager::StorageTypeDefaultNameLid : ILidManager::UnknownLid;
}

std::string_view MiniGameTypeExtensions::GetLid(ILogicMiniGameContainerPrototypeMiniGameTypes) {
    return ILidManager::UnknownLid;
}

namespace StorageLevelLevelExtensions {

std::span<const Levels> AllLevelsSorted() { return platform::EnumValues<Levels>(); }

int GetMaximumSlotCount(Levels level) { return platform::IsDefined(level) ? 10 * (static_cast<int>(level) + 1) : 10; }

std::optional<Levels> GetUpgradeLevel(Levels level) {
    if (level < Levels::One || level >= Levels::Ten) return std::nullopt;
    return static_cast<Levels>(static_cast<int>(level) + 1);
}

SimpleMonetaryValueStructBased GetPriceBuy(Levels level) {
    const int tens = std::clamp(static_cast<int>(level), 1, 9) + 1; // nobody ever buys the first level
    return {Currencies::Diamond, 10 * tens};
}

int GetGameLevelNeeded(Levels level) { return level <= Levels::Ten ? 1 : std::numeric_limits<int>::max(); }

int GetAdditionalSlotsForParameterLevel(Levels thisOne, Levels otherOne) {
    return GetMaximumSlotCount(otherOne) - GetMaximumSlotCount(thisOne);
}

SimpleContainerSizeStructBased GetSize(Levels level) {
    const int side = platform::IsDefined(level) ? 10 + 2 * static_cast<int>(level) : 10;
    return SimpleContainerSizeStructBased::CreateRect(side, side, side);
}

} // namespace StorageLevelLevelExtensions

} // namespace kt7
