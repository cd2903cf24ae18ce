/*
 * Shows creatures or kinds on cards, with a common part and two variants, one for buying and one
 * for choosing. ShowModel of a variant first calls the common one, which sets the texts and
 * listens to the item's attributes and given name, and then adds its offer or its button. A card
 * can show one item after another, so each change must first end the listening to the old item, as
 * must the destruction of the card.
 */
#include "ui/windows/kinds/CreaturePrototypeCards.h"

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "platform/content/ComponentFields.h"
#include "ui/tutorial/TutorialUIProvider.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

CreaturePrototypeCardModel::~CreaturePrototypeCardModel() = default;
CreaturePrototypeBuyCardModel::~CreaturePrototypeBuyCardModel() = default;
CreaturePrototypePickCardModel::~CreaturePrototypePickCardModel() = default;
CreaturePrototypeCardUI::~CreaturePrototypeCardUI() = default;
CreaturePrototypeBuyCardUI::~CreaturePrototypeBuyCardUI() = default;
CreaturePrototypePickCardUI::~CreaturePrototypePickCardUI() = default;

void CreaturePrototypeCardUI::Describe(platform::Fields<CreaturePrototypeCardUI>& fields) {
    fields.Base<ItemCardUI>();
    // Both references may be missing in a card's content, so the code tests them before use.
    fields("ImageSizeClass", &CreaturePrototypeCardUI::ImageSizeClass).Optional();
    fields("AttributesShower", &CreaturePrototypeCardUI::AttributesShower).Optional();
}

void CreaturePrototypeCardUI::ShowModel(CreaturePrototypeCardModel& model) {
    const IUIContext& ui = *UIContext();
    // Must come before `shown_` changes, as Listen works on the item in it. Otherwise the old item
    // would go on calling this card and put its name on the new one.
    Listen(false);
    shown_ = model.Item;
    TextName->Reconfigure(shown_->GetFixedName(ui));
    TextDetails->Reconfigure(shown_->GetMaxSize(ui));
    if (ImageSizeClass)
        ImageSizeClass->Reconfigure(ImageReplacementV2Callbacks(
            ui, LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(shown_->SizeClass())));
    // Comes last, so that a given name reported by the listener replaces the fixed name set above,
    // and not the other way round.
    Listen(true);
}

void CreaturePrototypeCardUI::Listen(bool listens) {
    // Nothing is shown before the first ShowModel, or if the card is destroyed without one.
    if (!shown_) return;
    // The action is bound anew for each call, so removing a listener relies on two binds of the
    // same method and object being equal.
    const Action<> onAttributes = Bind<&CreaturePrototypeCardUI::OnAttributesChanged>(this);
    auto& attributes = shown_->Attributed().Attributes();
    listens ? attributes.Listen(onAttributes, true) : attributes.Unlisten(onAttributes);
    // Null for items that can't have a given name; these keep the fixed one.
    auto* const named = dynamic_cast<IGivenNamed*>(shown_.get());
    if (!named) return;
    const Action<std::string> onName = Bind<&CreaturePrototypeCardUI::OnGivenNameChanged>(this);
    listens ? named->GivenNameObservable().Listen(onName, true) : named->GivenNameObservable().Unlisten(onName);
}

void CreaturePrototypeCardUI::OnAttributesChanged() {
    if (!AttributesShower) return;
    const ILogicAttributedMultipleAttributes attributes = shown_->Attributed().Attributes().Get();
    // The whole object is hidden, not just emptied, if the item has no attributes.
    AttributesShower->Owner().SetActive(attributes != ILogicAttributedMultipleAttributes::None);
    AttributesShower->Reconfigure(attributes);
}
void CreaturePrototypeCardUI::OnGivenNameChanged(const std::string& name) {
    // An empty name means that the player hasn't given one, so the fixed name from ShowModel
    // stays.
    if (!name.empty()) TextName->Reconfigure(AsDirectString(name));
}

void CreaturePrototypeCardUI::DestroyInternal() {
    ItemCardOf::DestroyInternal();
    // Without this, the item's observables would keep an action bound to a destroyed card.
    Listen(false);
}

void CreaturePrototypeBuyCardUI::Describe(platform::Fields<CreaturePrototypeBuyCardUI>& fields) {
    fields.Base<CreaturePrototypeCardUI>();
    fields("Offer", &CreaturePrototypeBuyCardUI::Offer);
}

void CreaturePrototypeBuyCardUI::ShowModel(CreaturePrototypeCardModel& model) {
    CreaturePrototypeCardUI::ShowModel(model);
    TutorialUIProvider::SetKindOf(Owner(), model.Item->Kind().Id());
    // Throws std::bad_cast if the model is of another kind, so this card must only get buy models.
    const auto& offered = dynamic_cast<CreaturePrototypeBuyCardModel&>(model);
    // Asked once and kept, because the call is slow and both lines below need the answer.
    const CardOffer offer = offered.Offer();
    // Only a level that is too low dims the card. Other refusals leave it bright, and the offer
    // itself gets the answer to show.
    Dim(offer.Answer == BuyResults::ErrorInsufficientLevel);
    Offer->Show(offer, offered.Game);
}

void CreaturePrototypePickCardUI::Describe(platform::Fields<CreaturePrototypePickCardUI>& fields) {
    fields.Base<CreaturePrototypeCardUI>();
    fields("ButtonSelect", &CreaturePrototypePickCardUI::ButtonSelect);
    fields("ObjectLocked", &CreaturePrototypePickCardUI::ObjectLocked);
    fields("TextLevel", &CreaturePrototypePickCardUI::TextLevel);
}

void CreaturePrototypePickCardUI::ShowModel(CreaturePrototypeCardModel& model) {
    CreaturePrototypeCardUI::ShowModel(model);
    const IUIContext& ui = *UIContext();
    const auto& offered = dynamic_cast<CreaturePrototypePickCardModel&>(model);
    // A level is only given if the player hasn't reached it, so its presence alone means "locked".
    const bool isLocked = offered.Level != nullptr;
    // There are three cases. A locked item is dimmed, shows its level and has its button disabled;
    // CanOperation isn't even asked. An unsuitable one is dimmed too, but keeps its button, which
    // carries the operation. A suitable one is bright and can be selected.
    Dim(isLocked || !offered.Pick->CanOperation());
    ObjectLocked->SetActive(isLocked);
    if (isLocked) TextLevel->Reconfigure(offered.Level);
    ButtonSelect->SetEnabled(!isLocked);
    ButtonSelect->Reconfigure(
        ButtonReplacementV2Callbacks(ui.LidManager()->Select(), offered.Pick->AsButtonEncapsulationV2Callbacks(ui)));
}

} // namespace kt7
