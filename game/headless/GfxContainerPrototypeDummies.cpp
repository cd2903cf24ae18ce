/*
 * Chooses what an aquarium or a habitat starts with, drawing on the catalogue that the prototype
 * was built with. An aquarium offers no default abstraction, so the separate defaults, such as the
 * gravel, take its place. A habitat goes by the abstracted form of its type, which settles whether
 * it begins with creatures and, together with the water type, how large it is.
 */
#include "game/headless/GfxContainerPrototypeDummies.h"

#include "contracts/furnishings/GravelTypes.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"

#include <vector>

namespace kt7 {

std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration>
GfxAquariumPrototypeDummy::GetDefaultAquariumAbstractionOrNull(IndividualWaterTypes) {
    return nullptr;
}

IGfxGravelPrototype*
GfxAquariumPrototypeDummy::GetDefaultGravelPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
    ILogicGravelPrototypeIndividualPositions position, ILogicGravelIndex index, IndividualWaterTypes) {
    // Layer1 with index Two takes the second gravel and every other combination the first. The
    // index is not checked, so the catalogue must list at least two gravels for the one case and
    // one for the rest.
    const bool isSecond =
        position == ILogicGravelPrototypeIndividualPositions::Layer1 && index == ILogicGravelIndex::Two;
    return GetMatchingGravelPrototypes()[isSecond ? 1 : 0];
}

std::vector<IGfxPureCreaturePrototype*> GfxHabitatPrototypeDummy::GetNonDiscoveries() {
    std::vector<IGfxPureCreaturePrototype*> creatures = GetMatchingPureCreaturePrototypes();
    // The list came back by value, so erasing from it does not change what later calls return.
    std::erase_if(creatures, [](IGfxPureCreaturePrototype* creature) {
        return creature->Source() == ILogicSourcedSources::Discovery;
    });
    return creatures;
}

std::vector<IGfxPureCreaturePrototype*> GfxHabitatPrototypeDummy::GetDefaultCreaturePrototypes() {
    const auto type = HabitatTypeExtensions::GetAbstractedType(type_);
    if (!HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(type)) return {};
    return GetNonDiscoveries();
}

SimpleContainerSizeStructBased GfxHabitatPrototypeDummy::DefaultSize() {
    using namespace HabitatTypeExtensions;
    // Both conditions must hold for the 40 x 40 x 40 cube; a salt water habitat whose type is not
    // added automatically still gets 40 x 20 x 20.
    const bool isReef = HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(GetAbstractedType(type_)) &&
                        GetWaterType(type_) == IndividualWaterTypes::Salt;
    return isReef ? SimpleContainerSizeStructBased::CreateRect(40, 40, 40)
                  : SimpleContainerSizeStructBased::CreateRect(40, 20, 20);
}

} // namespace kt7
