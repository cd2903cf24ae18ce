/*
 * Checks, prices and carries out what a player can do to one creature: sell, grow, breed, recolour
 * and put stickers on it. The checks return an error code if there is no creature, then combine
 * the container's rules, where it has a say, with the creature's own answer. The methods with UI
 * integration do nothing without a creature; otherwise they mostly put the price in a question and
 * make the change only in the callback that runs on confirmation. That callback can run much
 * later, so it carries its own creature pointer, but it refers to the UI context, which must
 * outlive the question.
 */
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/services/IAdManager.h"
#include "contracts/windows/IBlockedOperation.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/hints/GameCounts.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/widgets/controls/PriceBelow.h"

namespace kt7 {

namespace {

using Price = SimpleMonetaryValueStructBased;
using Text = std::shared_ptr<const IString>;
using QuestionText = Text (ILidManager::*)(const std::string& givenName, const Price& price);
using ToastText = Text (ILidManager::*)(const std::string& givenName);

// Common path for changes whose price is settled before the question. Name and price are copied
// into the callback, so the question, the toast and Finish all use the same values even if the
// creature changes meanwhile. `change` is copied too and called as const, so it must be copyable
// and must not modify its captures. It gets the creature only after the player has confirmed.
template <class F>
void AskAndChange(const IUIContext& ui, const std::shared_ptr<Creature>& creature, ConfirmationTypes type,
                  QuestionText question, ToastText toast, const Price& price, bool withPicture, const Action<>& then,
                  F&& change) {
    ILidManager& texts = *ui.LidManager();
    const std::string name = creature->GivenName();
    Ask(ui, {type, (texts.*question)(name, price), price, withPicture ? creature : nullptr},
        Fn([&ui, &texts, creature, name, toast, price, then, change] {
            // The result goes back to Ask in the same place where BreedOrAddNursery returns
            // whether the window may close.
            return Finish(ui, change(*creature), {.Toast = (texts.*toast)(name), .Then = then, .Price = price});
        }));
}

// Only ErrorNotSupported counts as a no. Any other code from the container passes here, and the
// creature's own check then decides. A null container sets no limits.
bool AllowsColors(IContainerWithCreatures* container) {
    return !container || container->CanRecolorCreatures() != RecolorResults::ErrorNotSupported;
}
// The same rule for stickers. It covers both placing and removing them.
bool AllowsStickers(IContainerWithCreatures* container) {
    return !container || container->CanPersonalizeCreatures() != PersonalizeResults::ErrorNotSupported;
}

} // namespace

SellResults EditCreatureEncapsulation::CanSellIn(IContainerWithCreatures& container) {
    return creature_ ? CodeOf(container.CanSellCreature(creature_.get())) : SellResults::ErrorNull;
}
Price EditCreatureEncapsulation::GetPriceSellIn(bool considerSkills, IContainerWithCreatures& container) {
    return creature_ ? container.GetPriceSell(considerSkills, *creature_) : Price::NotApplicable();
}
// Doesn't use AskAndChange, because the price is worked out again on confirmation and the sale
// also needs the container, a report and the amount for `onSold`.
void EditCreatureEncapsulation::SellInWithUIIntegration(IContainerWithCreatures& container, const IUIContext& ui,
                                                        const Action<Price>& onSold) {
    if (!creature_) return;
    ILidManager& texts = *ui.LidManager();
    const std::string name = GivenName();
    const Price price = GetPriceSellIn(true, container);
    Ask(ui,
        {ConfirmationTypes::CreatureRemove, texts.GetCreatureRemoveConfirmationMessage(name, price), price, creature_},
        Fn([&ui, &texts, name, creature = creature_, held = HoldContainer(container), onSold] {
            // Has to be read before SellCreature, while the creature is still in the container. If
            // the question showed 100 and the price is 150 by now, `onSold` gets 150.
            const Price paid = held->GetPriceSell(true, *creature); // the creature may have grown since the question
            return Finish(ui, held->SellCreature(creature.get()),
                          {.Toast = texts.GetCreatureRemovedMessage(name),
                           .Report = Fn([creature, held](IConnectionToGfxIUI& gfx) {
                               // After the sale the container no longer holds the creature, so the
                               // report relies on the pointer that the callback carries.
                               gfx.ReportCreatureRemoved(*creature, *held);
                           }),
                           .Then = Fn([onSold, paid] { onSold(paid); }),
                           .IsSale = true});
        }));
}

// The nursery rule comes before the creature's own check: an unsuitable creature in a nursery gets
// ErrorCurrentlyNotAllowed even if CanInstantGrow would return Success. Without a container only
// the creature's own check counts.
InstantGrowResults EditCreatureEncapsulation::CanInstantGrowIn(IContainerWithCreatures* container) {
    if (!creature_) return InstantGrowResults::ErrorNull;
    if (container && container->ContainerType() == ILogicContainerPrototypeContainerTypes::Nursery &&
        NurserySuitabilityExtensions::IsUnsuitable(NurserySuitability()))
        return InstantGrowResults::ErrorCurrentlyNotAllowed;
    return CodeOf(creature_->CanInstantGrow());
}
// The container has no influence on the price; the parameter is ignored.
Price EditCreatureEncapsulation::GetPriceInstantGrowIn(IContainerWithCreatures*, bool considerSkills) {
    return creature_ ? creature_->GetPriceInstantGrow(considerSkills) : Price::NotApplicable();
}
void EditCreatureEncapsulation::InstantGrowInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                                               const Action<>& onGrown) {
    if (!creature_) return;
    // Decides only the wording of the question, hatch or grow. The toast is the same for both.
    const bool isEgg = MaturityStateExtensions::IsEgg(creature_->MaturityState().Get());
    AskAndChange(ui, creature_, ConfirmationTypes::CreatureInstantGrow,
                 isEgg ? &ILidManager::GetCreatureInstantHatchConfirmationMessage
                       : &ILidManager::GetCreatureInstantGrowConfirmationMessage,
                 &ILidManager::GetCreatureGrownMessage, GetPriceInstantGrowIn(container, true), true, onGrown,
                 [held = container ? HoldContainer(*container) : nullptr](Creature& creature) {
                     // Checks again: an egg may have hatched since the question, and hatched creatures can't be grown
                     // in a nursery.
                     const InstantGrowResults code =
                         EditCreatureEncapsulation(Hold(&creature)).CanInstantGrowIn(held.get());
                     // InstantGrow runs only after Success. Otherwise the failed check itself goes
                     // to Finish, so a creature that has become unsuitable for its nursery stays
                     // as it is and the player gets the error. CodeOf gives both branches the same
                     // type.
                     return code == InstantGrowResults::Success ? CodeOf(creature.InstantGrow()) : code;
                 });
}

// Breeds a creature. If a nursery is missing and the player then adds one, tries again. Returns whether the window in
// which the player confirmed this may close: false if he lacks the money.
static bool BreedOrAddNursery(const IUIContext& ui, const std::shared_ptr<Creature>& creature, const Action<>& onBred) {
    // Each attempt breeds anew, and on failure also reads the price anew, so a retry doesn't
    // depend on values from the first question. A retry that fails ends up in HandleBreedError
    // again.
    const BreedResults code = CodeOf(creature->Breed(nullptr, nullptr));
    if (BreedResultExtensions::IsSuccess(code))
        ShowSuccess(ui, {.Toast = ui.LidManager()->GetCreatureBredMessage(creature->GivenName()), .Then = onBred});
    else
        ui.UIManager()->HandleBreedError(code, creature->CreaturePrototype(), creature->GetPriceBreed(true),
                                         Fn([&ui, creature, onBred] { BreedOrAddNursery(ui, creature, onBred); }));
    // Judges this attempt only. A retry runs later from the callback above, which drops its result
    // because the question has been answered by then.
    return !BreedResultExtensions::CanBeHelpedWithIAP(code);
}

// Passes the same two nulls as BreedOrAddNursery, so the check and the actual breeding are asked
// on the same terms.
BreedResults EditCreatureEncapsulation::CanBreed() {
    return creature_ ? CodeOf(creature_->CanBreed(nullptr, nullptr)) : BreedResults::ErrorNull;
}
Price EditCreatureEncapsulation::GetPriceBreed(bool considerSkills) {
    return creature_ ? creature_->GetPriceBreed(considerSkills) : Price::NotApplicable();
}
// Zero has two meanings: the creature isn't waiting to breed again, or it is and the nurseries are
// empty. With 3 creatures in nurseries, a waiting creature gives 3 and any other gives 0.
int EditCreatureEncapsulation::CountInNurseriesWhileItRests() {
    // Can be true only if there is a creature, which makes the dereference in the next statement
    // valid.
    const bool rests = creature_ && creature_->BreedState().Get() == BreedStates::CanBreedWaitingNeeded;
    return rests ? GameCounts::CreaturesInNurseries(creature_->Game()).AmountAny : 0;
}
// Shows the count as given and doesn't look at the creature. The action refers to the UI context,
// so the context must live as long as the button.
ButtonReplacementV2Callbacks EditCreatureEncapsulation::NurseriesButton(int count, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    const Action<> show = Fn([&ui] { ui.UIManager()->ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); });
    return ValueBelow(ui, texts.Nursery(), texts.GetIntAsIString(count), IconTypesV2::Eggs, {show, true});
}
// Calls Ask directly, because a failure here may lead to a new nursery and another attempt, which
// BreedOrAddNursery handles in place of Finish.
void EditCreatureEncapsulation::BreedWithUIIntegration(const IUIContext& ui, const Action<>& onBred) {
    if (!creature_) return;
    ILidManager& texts = *ui.LidManager();
    const std::string name = GivenName();
    const Price price = GetPriceBreed(true);
    Ask(ui,
        {ConfirmationTypes::CreatureBreed, texts.GetCreatureBreedConfirmationMessage(name, price), price, creature_},
        Fn([&ui, creature = creature_, onBred] { return BreedOrAddNursery(ui, creature, onBred); }));
}

RecolorResults EditCreatureEncapsulation::CanRecolorAtAllIn(IContainerWithCreatures* container) {
    if (!creature_) return RecolorResults::ErrorNull;
    return AllowsColors(container) ? creature_->CanRecolorAtAll() : RecolorResults::ErrorNotSupported;
}
// If the container doesn't support colours, the creature isn't asked, so its own reason for
// refusing stays hidden behind ErrorNotSupported.
RecolorResults EditCreatureEncapsulation::CanRecolorIn(IContainerWithCreatures* container,
                                                       const RecolorSpecifications& specifications,
                                                       IRecolorableOptions option) {
    if (!creature_) return RecolorResults::ErrorNull;
    return AllowsColors(container) ? CodeOf(creature_->CanRecolor(specifications, option))
                                   : RecolorResults::ErrorNotSupported;
}
// A reset is a recolour to None with the Free option, so it obeys the same rules.
// ResetColorInWithUIIntegration makes its change with the same two values.
RecolorResults EditCreatureEncapsulation::CanResetColorIn(IContainerWithCreatures* container) {
    return CanRecolorIn(container, RecolorSpecifications::None(), IRecolorableOptions::Free);
}
Price EditCreatureEncapsulation::GetPriceRecolor(IRecolorableOptions option,
                                                 const RecolorSpecifications& specifications) {
    return creature_ ? creature_->GetPriceRecolor(option, specifications) : Price::NotApplicable();
}
bool EditCreatureEncapsulation::CanGetRandomRecolorSpecifications() {
    return creature_ && creature_->CanGetRandomRecolorSpecifications();
}
// Without a creature this returns None, the value that stands for a colour reset elsewhere, so ask
// CanGetRandomRecolorSpecifications first.
RecolorSpecifications EditCreatureEncapsulation::GetRandomRecolorSpecifications() {
    return creature_ ? creature_->GetRandomRecolorSpecifications() : RecolorSpecifications::None();
}
void EditCreatureEncapsulation::RecolorInWithUIIntegration(IContainerWithCreatures* container,
                                                           const RecolorSpecifications& specifications,
                                                           IRecolorableOptions option, const IUIContext& ui,
                                                           const Action<>& onRecolored) {
    if (!creature_) return;
    // Needed before the container check, since the error handler takes the price as well.
    const Price price = GetPriceRecolor(option, specifications);
    if (!AllowsColors(container)) return ui.UIManager()->HandleRecolorError(RecolorResults::ErrorNotSupported, price);
    // Only the container's support is checked before the question. If the creature itself refuses,
    // this shows in the result of Recolor after the player has confirmed, and Finish deals with
    // it.
    AskAndChange(ui, creature_, ConfirmationTypes::CreatureRecolor, &ILidManager::GetCreatureRecolorConfirmationMessage,
                 &ILidManager::GetCreatureRecoloredMessage, price, false, onRecolored,
                 [specifications, option](Creature& creature) { return creature.Recolor(specifications, option); });
}
void EditCreatureEncapsulation::ResetColorInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                                              const Action<>& onReset) {
    if (!creature_) return;
    // Asks with the same option and specifications that the change below uses. Keep the two in
    // step, or the question names a price for something else.
    const Price price = GetPriceRecolor(IRecolorableOptions::Free, RecolorSpecifications::None());
    if (!AllowsColors(container)) return ui.UIManager()->HandleRecolorError(RecolorResults::ErrorNotSupported, price);
    AskAndChange(ui, creature_, ConfirmationTypes::CreatureResetRecolor,
                 &ILidManager::GetCreatureResetRecolorConfirmationMessage, &ILidManager::GetCreatureResetRecolorMessage,
                 price, true, onReset, [](Creature& creature) {
                     return creature.Recolor(RecolorSpecifications::None(), IRecolorableOptions::Free);
                 });
}

PersonalizeResults EditCreatureEncapsulation::CanPlaceStickerAtAllIn(IContainerWithCreatures* container) {
    if (!creature_) return PersonalizeResults::ErrorNull;
    return AllowsStickers(container) ? creature_->CanPlaceStickerAtAll() : PersonalizeResults::ErrorNotSupported;
}
PersonalizeResults EditCreatureEncapsulation::CanPlaceStickerIn(IContainerWithCreatures* container,
                                                                const PlacementData* placementData,
                                                                StickerPrototype* sticker,
                                                                IPersonalizableOptions option) {
    if (!creature_) return PersonalizeResults::ErrorNull;
    return AllowsStickers(container) ? CodeOf(creature_->CanPlaceSticker(placementData, sticker, option))
                                     : PersonalizeResults::ErrorNotSupported;
}
PersonalizeResults EditCreatureEncapsulation::CanResetStickersIn(IContainerWithCreatures* container) {
    if (!creature_) return PersonalizeResults::ErrorNull;
    return AllowsStickers(container) ? CodeOf(creature_->CanResetStickers()) : PersonalizeResults::ErrorNotSupported;
}
// The advert option has a price even without a creature, so a label can already say that an advert
// is needed. The other options give NotApplicable then.
Price EditCreatureEncapsulation::GetPricePlaceSticker(const PlacementData* placementData, StickerPrototype* sticker,
                                                      IPersonalizableOptions option, bool considerSkills) {
    if (creature_) return creature_->GetPricePlaceSticker(placementData, sticker, option, considerSkills);
    return IPersonalizableExtensions::IsAdBlocked(option) ? Price::WatchAd() : Price::NotApplicable();
}
// With 2 stickers placed and room for 5, the text is made from 2 and 5.
EditCreatureEncapsulation::Text EditCreatureEncapsulation::GetAOfBStickersPlaced(const IUIContext& ui) {
    return creature_ ? ui.LidManager()->GetStickersPlaced(creature_->PersonalizationInformation().StickerCount(),
                                                          creature_->GetMaximumStickerCount(true))
                     : DirectString::Empty();
}

// Takes one of three routes: an advert, at once if the price is zero, or a question with the
// price. The advert option is tested first, so it leads to an advert whatever IsZero says about
// its price.
void EditCreatureEncapsulation::PlaceStickerInWithUIIntegration(
    IContainerWithCreatures* container, const std::shared_ptr<const PlacementData>& placementData,
    StickerPrototype* sticker, IPersonalizableOptions option, const IUIContext& ui, const Action<>& onPlaced) {
    if (!creature_) return;
    const Price price = GetPricePlaceSticker(placementData.get(), sticker, option, true);
    if (!AllowsStickers(container))
        return ui.UIManager()->HandlePlaceStickerError(PersonalizeResults::ErrorNotSupported, price);

    // Shared by all three routes. The placement data is held by a shared pointer and stays alive
    // until the player has answered, but the sticker is a raw pointer and must outlive the wait.
    const auto place = [placementData, sticker, option](Creature& creature) {
        return creature.PlaceSticker(placementData.get(), sticker, option);
    };
    // Places the sticker without asking the player to confirm. If he pays by watching an advert, this runs after it,
    // and only if the creature still exists.
    const auto placeNow = [&ui, place, price, onPlaced](Creature& creature) {
        const std::string name = creature.GivenName();
        // The result of Finish is dropped, as there is no question window to close on these
        // routes.
        Finish(ui, place(creature),
               {.Toast = ui.LidManager()->GetCreaturePlacedStickerMessage(name), .Then = onPlaced, .Price = price});
    };
    if (IPersonalizableExtensions::IsAdBlocked(option)) {
        // The first argument ties the callback to the creature, which is why a raw pointer will do
        // in the capture. A shared pointer there would itself keep the creature alive.
        const auto blocked = ui.UIManager()->GetNewBlockedOperation(
            Fn(creature_.get(), [placeNow, creature = creature_.get()] { placeNow(*creature); }));
        // Without an operation no advert is requested, the sticker isn't placed and `onPlaced`
        // isn't called.
        if (blocked) blocked->RequireRewardedAd(ui, IAdManagerRewardedAdTypes::PlaceStickerOnCreature);
    } else if (price.IsZero()) {
        placeNow(*creature_);
    } else {
        AskAndChange(ui, creature_, ConfirmationTypes::CreaturePlaceSticker,
                     &ILidManager::GetCreaturePlaceStickerConfirmationMessage,
                     &ILidManager::GetCreaturePlacedStickerMessage, price, false, onPlaced, place);
    }
}
// Removing stickers is free, so the price is fixed here and not asked of the creature, unlike for
// a colour reset. The player still has to confirm.
void EditCreatureEncapsulation::ResetStickersInWithUIIntegration(IContainerWithCreatures* container,
                                                                 const IUIContext& ui, const Action<>& onReset) {
    if (!creature_) return;
    if (!AllowsStickers(container))
        return ui.UIManager()->HandlePlaceStickerError(PersonalizeResults::ErrorNotSupported, Price::Free());
    AskAndChange(ui, creature_, ConfirmationTypes::CreatureResetStickers,
                 &ILidManager::GetCreatureResetStickersConfirmationMessage,
                 &ILidManager::GetCreatureResetStickersMessage, Price::Free(), true, onReset,
                 [](Creature& creature) { return creature.ResetStickers(); });
}

} // namespace kt7
