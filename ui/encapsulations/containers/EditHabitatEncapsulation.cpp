/*
 * Lets the user interface show a habitat, buy or sell it and collect its diamonds through one
 * facade. Queries go straight to the habitat or to the Habitats collection, while actions that
 * need a dialog go through the UI manager or through shared helpers, which receive the success
 * callback. The diamond figures come from the habitat's hidden profit, and the whole number shown
 * is also the one that decides whether a payout is permitted.
 */
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"

#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/enums/RoundingOptions.h"
#include "core/helpers/RoundingHelper.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/ContainerTrade.h"

#include <algorithm>

namespace kt7 {

// The base is initialised before the member, so it copies the pointer while that is still set;
// only then is it moved into habitat_.
EditHabitatEncapsulation::EditHabitatEncapsulation(std::shared_ptr<Habitat> habitat)
    : EditContainerEncapsulation(habitat), habitat_(std::move(habitat)) {}
EditHabitatEncapsulation::~EditHabitatEncapsulation() = default;

void EditHabitatEncapsulation::AddNewHabitatWithUIIntegration(const IUIContext& ui, const Callback& onAdded) {
    ui.UIManager()->ShowAddDeepHabitat(onAdded);
}
bool EditHabitatEncapsulation::CanIncreaseCount(Habitats& habitats) {
    // The question is put to a skill of the game that owns the collection.
    // IncreaseCountWithUIIntegration names the same skill, and the two must stay in step, or the
    // check would answer for something else than the action does.
    return SkillEncapsulation::CanIncreaseCount(habitats.Game(), ILogicSkillTypes::DiverMoreDeepHabitats);
}
void EditHabitatEncapsulation::IncreaseCountWithUIIntegration(const IUIContext& ui, Habitats& habitats,
                                                              const Action<>& onIncreased) {
    SkillEncapsulation::IncreaseCountWithUIIntegration(habitats.Game(), ILogicSkillTypes::DiverMoreDeepHabitats, ui,
                                                       onIncreased, false);
}

HabitatPrototypeEncapsulation EditHabitatEncapsulation::Kind() const {
    return HabitatPrototypeEncapsulation(*habitat_->HabitatPrototype());
}

EditHabitatEncapsulation::Text EditHabitatEncapsulation::GetNameToBeShown(const IUIContext& ui) {
    // What decides is whether the abstracted type can be bought: such a habitat shows its given
    // name as a direct string, any other its fixed name, which is looked up through the UI
    // context.
    return HabitatAbstractedTypeExtensions::CanBuy(habitat_->AbstractedType()) ? AsDirectString(GivenName())
                                                                               : GetFixedName(ui);
}
const ExtendedList<std::shared_ptr<Creature>>& EditHabitatEncapsulation::Creatures() {
    return habitat_->Creatures().TheItems();
}
ILogicCreaturePrototypeSizeClassesAmounts EditHabitatEncapsulation::CurrentCreatures() {
    return habitat_->GetCurrentCreatureAmounts();
}
ILogicCreaturePrototypeSizeClassesAmounts
EditHabitatEncapsulation::GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions filterOption,
                                          bool includeSkills) {
    return habitat_->GetMaximumCreatureAmounts(filterOption, includeSkills);
}
EditHabitatEncapsulation::Text EditHabitatEncapsulation::GetMaxCreatures(
    const IUIContext& ui, IContainerWithCreaturesCreatureAmountsFilterOptions filterOption, bool includeSkills) {
    // Only AmountAny goes into the text, so separate limits for size classes don't appear in it.
    return ui.LidManager()->GetDeepHabitatSlots(GetMaxCreatures(filterOption, includeSkills).AmountAny);
}
void EditHabitatEncapsulation::ShowCreaturesUI(const IUIContext& ui) {
    ui.UIManager()->ShowCreaturesInHabitat(habitat_.get());
}
HabitatCreationParameters EditHabitatEncapsulation::GetCreationParameters() {
    return habitat_->GetCreationParameters();
}

namespace {

int Rounded(double value, RoundingOptions rounding = RoundingOptions::RoundArithmetic) {
    return RoundingHelper::RoundToInt(value, rounding);
}
int WholeDiamonds(Habitat& habitat) {
    return Rounded(habitat.HiddenProfit().DiamondsAccumulated(), RoundingOptions::RoundDown);
}

} // namespace

int EditHabitatEncapsulation::GetCurrentDiamonds() { return WholeDiamonds(*habitat_); }
int EditHabitatEncapsulation::GetMaxDiamonds() { return Rounded(habitat_->HiddenProfit().MaxDiamonds()); }
int EditHabitatEncapsulation::GetDiamondsPerDay() {
    // A day has 86400 seconds. The result is capped at the maximum: 0.0002 diamonds per second
    // make 17.28, rounded to 17, but with a maximum of 10 the method returns 10.
    return std::min(Rounded(habitat_->HiddenProfit().DiamondsPerSecond() * 86400), GetMaxDiamonds());
}
const OperationWithMethodAndPermission<>::Pointer& EditHabitatEncapsulation::PayoutDiamondsOperation() {
    // Created on the first call and then kept, so later calls return the same operation. Both
    // lambdas copy the shared pointer instead of capturing this, so the operation can outlive the
    // facade.
    if (!payoutDiamonds_)
        payoutDiamonds_ = std::make_shared<OperationWithMethodAndPermission<>>(
            Fn([habitat = habitat_] {
                // Leaving before the subtraction matters: outside a real game nothing is paid, so
                // the habitat must keep its diamonds too.
                if (!habitat->Game().AsReal()) return;
                // Subtracting comes first, and exactly the returned amount is paid, so what the
                // player receives matches what left the habitat.
                const int diamonds = habitat->HiddenProfit().SubtractDiamondsRoundedDownAndReturnSubtracted();
                habitat->Game().Payout({Currencies::Diamond, diamonds}, true, false);
            }),
            Fn([habitat = habitat_] { return WholeDiamonds(*habitat) > 0; }));
    return payoutDiamonds_;
}

EditHabitatEncapsulation::Price EditHabitatEncapsulation::GetCurrentPrice(Habitats& habitats) {
    return habitats.GetPriceBuy(*habitat_);
}
void EditHabitatEncapsulation::AddToWithUIIntegration(Habitats& habitats, const IUIContext& ui,
                                                      const Callback& onSuccess) {
    BuyContainer<EditHabitatEncapsulation>(ui, habitats, habitat_, ui.LidManager()->GetHabitatAddedMessage(),
                                           onSuccess);
}
bool EditHabitatEncapsulation::CanRemoveFrom(Habitats& habitats) { return CanSellContainer(habitats, *habitat_); }
void EditHabitatEncapsulation::RemoveFromWithUIIntegration(Habitats& habitats, const IUIContext& ui,
                                                           const Callback& onSuccess) {
    using Parts = MonetaryValuesForComponentsComponentTypes;
    ILidManager& texts = *ui.LidManager();
    // The question, the prices and the toast are all computed before the helper runs, so they show
    // the name and value at the time of this call. A later change of either isn't reflected in
    // them.
    SellContainer<EditHabitatEncapsulation>(ui, habitats, habitat_,
                                            {.Question = texts.GetHabitatRemoveConfirmationMessage(GivenName()),
                                             .Prices = habitats.GetDetailedPriceSell(true, false, *habitat_),
                                             .Shown = {Parts::Habitat, Parts::Creature},
                                             .Toast = texts.GetHabitatRemovedMessage(GivenName())},
                                            onSuccess);
}

} // namespace kt7
