/*
 * Forwards questions about price, points and time to the wrapped kind, and turns its size into
 * text through the text manager of the UI context. Buying and selling are asked about in a
 * standard context, so the answers are not tied to one container. The info window opens through a
 * virtual method, so a facade made from a collection mission can show that mission instead of the
 * general window. Both mission facades take their kind from the mission's target and keep only a
 * reference, so the mission must outlive them.
 */
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

#include "contracts/windows/IUIManager.h"
#include "game/missions/collection/CreatureMissions.h"

namespace kt7 {

CreaturePrototypeEncapsulation::~CreaturePrototypeEncapsulation() = default;
CrossedCreaturePrototypeEncapsulation::~CrossedCreaturePrototypeEncapsulation() = default;
SelectCreaturePrototypeEncapsulation::~SelectCreaturePrototypeEncapsulation() = default;

// The kind's own size class is used only if ShowSizeClass accepts its type; otherwise SizeClass()
// isn't even asked.
CreaturePrototypeEncapsulation::Text CreaturePrototypeEncapsulation::GetSizeClass(const IUIContext& ui) {
    return LogicCreaturePrototypeTypeClassExtensions::ShowSizeClass(CreatureType())
               ? LogicCreaturePrototypeSizeClassExtensions::GetText(SizeClass(), ui)
               : ui.LidManager()->XLarge();
}
// Only the upper end of the range counts: for adults of 20 to 35 centimetres, the text is made
// from 35.
CreaturePrototypeEncapsulation::Text CreaturePrototypeEncapsulation::GetMaxSize(const IUIContext& ui) {
    return ui.LidManager()->GetMaxCreatureSize(ui, Kind().GetRealSizeRangeInCentimetres(MaturityStates::Adult).Max());
}

SimpleMonetaryValueStructBased CreaturePrototypeEncapsulation::GetPriceBuy(MaturityStates maturityState) {
    return Kind().GetPriceBuy(maturityState, IBuyableBaseContextBaseImpl::Standard());
}
SimpleMonetaryValueStructBased CreaturePrototypeEncapsulation::GetPriceSell(MaturityStates maturityState,
                                                                            bool considerSkills) {
    return Kind().GetPriceSell(maturityState, considerSkills, ISellableBaseContextBaseImpl::Standard());
}
SimpleMonetaryValueStructBased CreaturePrototypeEncapsulation::GetPriceBreed(bool considerSkills) {
    return Kind().GetPriceBreed(considerSkills);
}
int CreaturePrototypeEncapsulation::GetGamePointsBuy(MaturityStates maturityState, bool considerSkills) {
    return Kind().GetGamePointsBuy(maturityState, considerSkills, IBuyableBaseContextBaseImpl::Standard());
}
int CreaturePrototypeEncapsulation::GetGamePointsSell(MaturityStates maturityState, bool considerSkills) {
    return Kind().GetGamePointsSell(maturityState, considerSkills, ISellableBaseContextBaseImpl::Standard());
}
float CreaturePrototypeEncapsulation::GetBreedIntervalInSeconds(MaturityStates maturityState, bool considerSkills) {
    return Kind().GetBreedIntervalInSeconds(maturityState, considerSkills);
}
float CreaturePrototypeEncapsulation::GetSecondsInMaturityState(MaturityStates maturityState, bool considerSkills) {
    return Kind().GetSecondsInMaturityState(maturityState, considerSkills);
}
float CreaturePrototypeEncapsulation::GetPostalDeliveryTimeInSeconds(bool considerSkills) {
    return Kind().GetPostalDeliveryTimeInSeconds(considerSkills);
}

void CreaturePrototypeEncapsulation::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowCreaturePrototypeInfoGeneral(Kind());
}

// The base is built before mission_, so the kind has to come from the parameter and not from the
// member.
CollectionCreaturePrototypeEncapsulation::CollectionCreaturePrototypeEncapsulation(CreatureCollectionMission& mission)
    : CrossedCreaturePrototypeEncapsulation(mission.TargetPrototype()), mission_(mission) {}
CollectionCreaturePrototypeEncapsulation::~CollectionCreaturePrototypeEncapsulation() = default;

// Parent1 and Parent2 return plain facades by value, so their info windows are still the general
// ones.
void CollectionCreaturePrototypeEncapsulation::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowCreaturePrototypeInfoCollectionMission(mission_);
}

// Builds on the plain facade, so it offers no parents, and it keeps the general info window.
DiscoveryCreaturePrototypeEncapsulation::DiscoveryCreaturePrototypeEncapsulation(CreatureDiscoveryMission& mission)
    : CreaturePrototypeEncapsulation(mission.TargetPrototype()), mission_(mission) {}
DiscoveryCreaturePrototypeEncapsulation::~DiscoveryCreaturePrototypeEncapsulation() = default;

} // namespace kt7
