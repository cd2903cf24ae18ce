/*
 * Shows one creature of the record at a time and keeps the window up to date while it is open.
 * Configure selects the current creature, moves the listeners to it and fills everything; Turn
 * changes the index and runs Configure again. Afterwards the listeners call the narrowest method
 * that suffices: ShowStates refreshes the bars and goes on to ShowDelivery and ShowOperations,
 * which can also run alone. shown_ and owned_ stand for the same creature and must be replaced
 * together, with the old listeners removed first.
 */
#include "ui/windows/creatures/ModalWindowCreatureInfoV2UI.h"

#include "contracts/creatures/PostalDelivery.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"
#include "ui/windows/creatures/OwnedCreature.h"

namespace kt7 {

using CreatureView = ModalWindowCreatureInfoV2UI;
using Directions = ButtonWithMonetaryValueV2RealOperationDirection;
using Acts = ButtonWithMonetaryValueV2RealOperationTypes;

// The methods below use these references without null checks, so a new widget has to be listed
// here before it can be used.
void CreatureView::Describe(platform::Fields<CreatureView>& fields) {
    fields("ButtonClose", &CreatureView::ButtonClose);
    fields("InputFieldName", &CreatureView::InputFieldName);
    fields("ThumbnailInUI", &CreatureView::ThumbnailInUI);
    fields("TextKind", &CreatureView::TextKind);
    fields("Level", &CreatureView::Level);
    fields("TextLevel", &CreatureView::TextLevel);
    fields("TextSize", &CreatureView::TextSize);
    fields("ImageSize", &CreatureView::ImageSize);
    fields("IconTypesShowerAttributes", &CreatureView::IconTypesShowerAttributes);
    fields("ButtonLock", &CreatureView::ButtonLock);
    fields("ButtonRandomName", &CreatureView::ButtonRandomName);
    fields("ButtonPrototypeInfo", &CreatureView::ButtonPrototypeInfo);
    fields("ButtonHelp", &CreatureView::ButtonHelp);
    fields("States", &CreatureView::States);
    fields("Delivery", &CreatureView::Delivery);
    fields("TextFed", &CreatureView::TextFed);
    fields("TextHappy", &CreatureView::TextHappy);
    fields("TextGrowth", &CreatureView::TextGrowth);
    fields("TextBreeding", &CreatureView::TextBreeding);
    fields("ProgressFed", &CreatureView::ProgressFed);
    fields("ProgressHappy", &CreatureView::ProgressHappy);
    fields("ProgressGrowth", &CreatureView::ProgressGrowth);
    fields("ProgressBreeding", &CreatureView::ProgressBreeding);
    fields("TextRemainingDeliveryTime", &CreatureView::TextRemainingDeliveryTime);
    fields("Operations", &CreatureView::Operations);
    fields("ButtonBreed", &CreatureView::ButtonBreed);
    fields("ButtonNursery", &CreatureView::ButtonNursery);
    fields("ButtonInstantGrow", &CreatureView::ButtonInstantGrow);
    fields("ButtonDeliverNow", &CreatureView::ButtonDeliverNow);
    fields("ButtonSell", &CreatureView::ButtonSell);
    fields("ButtonRecolor", &CreatureView::ButtonRecolor);
    fields("ButtonPersonalize", &CreatureView::ButtonPersonalize);
    fields("ButtonMove", &CreatureView::ButtonMove);
    fields("ButtonPrevious", &CreatureView::ButtonPrevious);
    fields("ButtonNext", &CreatureView::ButtonNext);
}

// The container must not be null. If it can't hold creatures, the cast to a reference throws
// std::bad_cast instead of giving null.
IContainerWithCreatures& CreatureView::Place() const {
    return dynamic_cast<IContainerWithCreatures&>(*Given().Container);
}

// Adds or removes the same set of listeners, so that the two can't drift apart. Does nothing
// before the first Configure, which also covers a window destroyed before it was filled.
void CreatureView::Listen(bool listen) {
    if (!shown_) return;
    Creature& creature = *shown_->ToCreature();
    // These actions are made anew in each call. Removing them thus relies on two actions bound to
    // the same method and object being equal, which is why they are bound methods and not lambdas.
    const Action<> onOperations = Bind<&CreatureView::ShowOperations>(this),
                   onStates = Bind<&CreatureView::ShowStates>(this),
                   onDelivery = Bind<&CreatureView::ShowDelivery>(this);
    const auto follow = [listen](auto& value, const Action<>& onChanged) {
        listen ? value.Listen(onChanged, false) : value.Unlisten(onChanged);
    };
    // Maturity, attributes and the state of the delivery affect the bars as well as the buttons,
    // so they need ShowStates. Breeding, the lock and the size need just ShowOperations, and the
    // remaining time changes a single text.
    follow(creature.MaturityState(), onStates);
    follow(creature.BreedState(), onOperations);
    follow(creature.LockState(), onOperations);
    follow(creature.Attributes(), onStates);
    follow(creature.PostalDeliveryState(), onStates);
    follow(creature.RemainingPostalDeliveryTimeInSecondsConsideringSkills(), onDelivery);
    listen ? shown_->ListenForVirtualSizeChange(onOperations, false)
           : shown_->UnlistenForVirtualSizeChange(onOperations);
}

// Without this, the creature would keep calling methods of a destroyed window.
void CreatureView::DestroyInternal() { Listen(false); }

void CreatureView::Configure() {
    const IUIContext& ui = *UIContext();
    // Must come before shown_ changes, because Listen works on shown_: otherwise the previous
    // creature would keep its listeners after a turn of the page.
    Listen(false);
    shown_ = Given().Creatures.Current();
    // Made from the new shown_, so that prices and permissions belong to the creature on display.
    owned_ = OwnedCreature::In(Given().Container, shown_);
    Listen(true);
    ButtonClose->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Close, {Closer(), true}));
    ThumbnailInUI->Show(shown_->ToCreature()->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large));
    TextKind->Reconfigure(shown_->GetFixedName(ui));
    // A creature that requires no level gets no star.
    Level->SetActive(shown_->GameLevelRequired() > 0);
    TextLevel->Reconfigure(shown_->GetGameLevelRequired(ui, false));
    ImageSize->Reconfigure(ImageReplacementV2Callbacks(ui, IconTypesV2::Size));
    // Reads shown_ at the click and not now, so it follows the page that is open.
    const Action<> onInfo = Fn(this, [this] { shown_->OpenInfoUIPrototype(*UIContext()); });
    ButtonPrototypeInfo->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Info, {onInfo, shown_->CanOpenInfoUIPrototype()}));
    ButtonHelp->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Help, Help()->AsButtonEncapsulationV2Callbacks(ui)));
    ShowName();

    TextFed->Reconfigure(Texts().GetLocalizedString("creature.state.fed"));
    TextHappy->Reconfigure(Texts().GetLocalizedString("creature.state.happy"));
    TextGrowth->Reconfigure(Texts().GetLocalizedString("creature.state.growth"));
    TextBreeding->Reconfigure(Texts().GetLocalizedString("creature.state.breeding"));
    ShowStates();

    using UseCases = ModalWindowCreatureInfoUseCases;
    const bool isForReading = Given().UseCase == UseCases::FromShop || Given().UseCase == UseCases::BasicOnly;
    Operations->SetActive(!isForReading);
    const auto showPager = [&](ButtonReplacementV2& button, IconTypesV2 icon, size_t by) {
        // With a single creature there is nowhere to turn to, so both arrows are hidden, as they
        // are in the use cases for reading.
        button.SetEnabled(!isForReading && Given().Creatures.All.size() > 1);
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, {Fn(this, [this, by] { Turn(by); }), true}));
    };
    // Going back is a step forward by one less than the count, since `by` is unsigned and can't be
    // negative.
    showPager(*ButtonPrevious, IconTypesV2::Previous, Given().Creatures.All.size() - 1);
    showPager(*ButtonNext, IconTypesV2::Next, 1);
}

void CreatureView::Turn(size_t by) {
    size_t& index = *Given().Creatures.Index;
    // Wraps at both ends. With 5 creatures, Previous at index 0 gives (0 + 4) % 5 = 4, and Next at
    // index 4 gives 5 % 5 = 0. The list must not be empty, which holds because the arrows need at
    // least two creatures.
    index = (index + by) % Given().Creatures.All.size();
    Configure();
}

// Separate from Configure so that a new random name can refresh the field without rebuilding the
// rest.
void CreatureView::ShowName() {
    const IUIContext& ui = *UIContext();
    InputFieldName->Reconfigure(
        InputFieldReplacementV2Callbacks(shown_->GetGivenNameEncapsulationV2Callbacks(ui, Place())));
    const Action<> onRandom = Fn(this, [this] {
        shown_->SetNewRandomName(Place(), *UIContext());
        // Puts the new name into the field and checks again whether another random name is
        // possible.
        ShowName();
    });
    ButtonRandomName->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Random, {onRandom, shown_->CanRandomName(Place())}));
}

void CreatureView::ShowStates() {
    const IUIContext& ui = *UIContext();
    Creature& creature = *shown_->ToCreature();
    IconTypesShowerAttributes->Reconfigure(creature.Attributes().Get());
    // Every state other than Delivered counts as being on its way. Exactly one of the two blocks
    // is active, but the bars are filled even while theirs is hidden.
    const bool isOnItsWay = creature.PostalDeliveryState().Get() != PostalDeliveryStates::Delivered;
    States->SetActive(!isOnItsWay);
    Delivery->SetActive(isOnItsWay);
    ProgressFed->Reconfigure(ProgressSpecifications::Feedable(
        ui, creature, MultipleContainerTypesExtensions::ShowFeedingWarningInUI(Given().Container->ContainerType())));
    ProgressHappy->Reconfigure(ProgressSpecifications::Happinessable(ui, creature));
    ProgressGrowth->Reconfigure(owned_->Growth(ui));
    ProgressBreeding->Reconfigure(ProgressSpecifications::Breedable(ui, creature, creature, creature, Place()));
    // These two calls make ShowStates enough for a listener whose value also affects the time or
    // the buttons.
    ShowDelivery();
    ShowOperations();
}

// Kept this small because it runs whenever the remaining time changes.
void CreatureView::ShowDelivery() {
    TextRemainingDeliveryTime->Reconfigure(
        Texts().GetDeliveryTime(shown_->ToCreature()->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get()));
}

// Shows the button that locks the creature, even where all other operations are hidden.
void CreatureView::ShowLock() {
    const bool isLocked = shown_->ToCreature()->LockState().Get() == LockStates::Locked;
    // Null means that this creature offers no lock, and the button is then hidden together with
    // its owner.
    const auto lock = owned_->NewLock();
    ButtonLock->Owner().SetActive(lock != nullptr);
    if (lock)
        ButtonLock->Reconfigure(ButtonReplacementV2Callbacks(
            *UIContext(), isLocked ? IconTypesV2::Locked : IconTypesV2::Unlocked,
            {Fn([lock, isLocked] { static_cast<void>(lock->SetAndReturnIfSet(!isLocked)); }),
             lock->IsInteractable().Get()}));
}

// A button stays enabled if the player only lacks money: a tap then offers him some, or tells how to earn it.
void CreatureView::ShowOperations() {
    const IUIContext& ui = *UIContext();
    TextSize->Reconfigure(shown_->GetSize(ui)); // the creature grows while the window is open
    ShowLock();
    // The size and the lock are handled above this line because they are shown for reading too.
    // The rest would be wasted on hidden buttons.
    if (!Operations->Active()) return;
    IContainerWithCreatures& place = Place();
    Creature& creature = *shown_->ToCreature();
    // Redraws the buttons after an operation that leaves the creature here, as prices and
    // permissions may have changed.
    const Action<> onDone = Bind<&CreatureView::ShowOperations>(this);
    // Passes on the creature that is shown at the click. The operations outlive this method, so
    // they may capture references to longer-lived objects such as `place` and `ui`, but local
    // values like onDone must be copied.
    const auto run = [this](auto operation) { return WhileOpen([this, operation] { operation(*shown_); }); };
    const bool isOnItsWay = creature.PostalDeliveryState().Get() != PostalDeliveryStates::Delivered;
    const bool isYoung = !MaturityStateExtensions::IsAdult(creature.MaturityState().Get());
    const bool isEgg = MaturityStateExtensions::IsEgg(creature.MaturityState().Get());

    // The main button depends on the creature's stage: on its way it can be delivered, when young
    // it can be grown, and as an adult it can breed. An adult with 2 creatures in nurseries gets
    // ButtonNursery instead of ButtonBreed.
    ButtonDeliverNow->SetEnabled(isOnItsWay);
    ButtonInstantGrow->SetEnabled(!isOnItsWay && isYoung);
    // Not asked during a delivery, so the nursery button can't appear then.
    const int inNurseries = isOnItsWay ? 0 : shown_->CountInNurseriesWhileItRests();
    ButtonBreed->SetEnabled(!isOnItsWay && !isYoung && inNurseries == 0);
    ButtonNursery->SetEnabled(inNurseries > 0);
    // Filled just for a positive count, the case in which it is visible.
    if (inNurseries > 0) ButtonNursery->Reconfigure(EditCreatureEncapsulation::NurseriesButton(inNurseries, ui));
    if (isOnItsWay)
        ButtonDeliverNow->Reconfigure(
            {WhileOpen([owned = owned_, &ui, onDone] { owned->Deliver(ui, onDone); }), owned_->CanDeliver()},
            owned_->DeliveryPrice(), Directions::Spend, Acts::DeliverNow, Texts().DeliverNow());
    // An egg differs only in the label; the operation and the price come from the same calls.
    ButtonInstantGrow->Reconfigure({run([&place, &ui, onDone](EditCreatureEncapsulation& shown) {
                                        shown.InstantGrowInWithUIIntegration(&place, ui, onDone);
                                    }),
                                    owned_->CanGrow()},
                                   owned_->GrowthPrice(), Directions::Spend, Acts::Grow,
                                   isEgg ? Texts().InstantHatch() : Texts().InstantGrow());
    ButtonBreed->Reconfigure(
        {run([&ui, onDone](EditCreatureEncapsulation& shown) { shown.BreedWithUIIntegration(ui, onDone); }),
         owned_->CanBreed()},
        owned_->BreedingPrice(), Directions::Spend, Acts::Breed, Texts().Breed());
    ButtonSell->Reconfigure(
        {Bind<&CreatureView::Sell>(this), SellResultExtensions::IsSuccess(shown_->CanSellIn(place))},
        shown_->GetPriceSellIn(true, place), Directions::Sell, Acts::Delete, Texts().Sell());

    // For the operations without a price. A forbidden one stays visible but can't be clicked,
    // since `can` goes to the callbacks and not to SetEnabled.
    const auto show = [&ui](ButtonReplacementV2& button, IconTypesV2 icon, const Text& label, const Action<>& onClick,
                            bool can) {
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, label, {onClick, can}));
    };
    // A plain pointer that the actions copy; the shared pointer in the record owns the container.
    ContainerBase* const container = Given().Container.get();
    show(*ButtonRecolor, IconTypesV2::Color, Texts().Recolor(), run([container, &ui](EditCreatureEncapsulation& shown) {
        ui.UIManager()->ShowRecolorCreature(shown.ToCreature(), container);
    }),
         owned_->CanRecolor());
    show(*ButtonPersonalize, IconTypesV2::Personalize, Texts().Personalize(),
         run([container, &ui](EditCreatureEncapsulation& shown) {
             ui.UIManager()->ShowPersonalizeCreature(shown.ToCreature(), container);
         }),
         owned_->CanGetStickers());
    // A moved creature no longer belongs to this container, so the window closes instead of
    // redrawing its buttons.
    const Action<> onMoved = Fn(this, [this] { Close(); });
    show(*ButtonMove, IconTypesV2::MoveItem, Texts().GetLocalizedString("general.move"),
         run([&place, &ui, onMoved](EditCreatureEncapsulation& shown) {
             shown.MoveFromWithUIIntegration(place, ui, onMoved);
         }),
         MoveFromResultExtensions::IsSuccess(shown_->CanMoveFrom(place)));
}

// Clicks are ignored until the window is fully shown.
void CreatureView::Sell() {
    if (!IsFullyShown()) return;
    shown_->SellInWithUIIntegration(Place(), *UIContext(), Fn(this, [this](const SimpleMonetaryValueStructBased& paid) {
                                        // The effect starts at the button, so it has to be emitted
                                        // before the window closes.
                                        ButtonSell->EmitMonetaryValueNow(paid);
                                        Close();
                                    }));
}

} // namespace kt7
