#include "contracts/containers/HabitatTypes.h"

#include "contracts/game/ILogicGame.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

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
    case Abstracted::AddedAutomatically: return TextOf(&ILidManager::HabitatAbstractTypeShallow, uiContext);
    case Abstracted::CanBeBought: return TextOf(&ILidManager::HabitatAbstractTypeDeep, uiContext);
    default: return TextOf(&ILidManager::Unknown, uiContext);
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

} // namespace kt7
