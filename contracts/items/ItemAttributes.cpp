#include "contracts/items/ItemAttributes.h"

#include "contracts/creatures/CreatureSources.h"
#include "contracts/creatures/CreatureTypes.h"

namespace kt7 {

using Individual = ILogicAttributedIndividualAttributes;

ILogicAttributedMultipleAttributes ILogicAttributedExtensions::AsMultipleAttributes(Individual individual) {
    const auto place = static_cast<uint32_t>(individual);
    return static_cast<ILogicAttributedMultipleAttributes>(place >= 1 && place <= 6 ? 1u << (place - 1) : 0u);
}

IconTypesV2 ILogicAttributedExtensions::GetIconV2(Individual individual) {
    switch (individual) {
    case Individual::Recolored: return IconTypesV2::Color;
    case Individual::Stickered: return IconTypesV2::Personalize;
    case Individual::PremiumItem: return LogicSourcedSourcesExtensions::GetIconV2(ILogicSourcedSources::Premium);
    case Individual::DiscoveryItem: return LogicSourcedSourcesExtensions::GetIconV2(ILogicSourcedSources::Discovery);
    case Individual::XBreed:
        return LogicCreaturePrototypeBreedTypesExtensions::GetIconV2(ILogicCreaturePrototypeBreedTypes::Crossed);
    case Individual::Caught: return IconTypesV2::Fishing;
    case Individual::None: break;
    }
    return IconTypesV2::None;
}

} // namespace kt7
