/*
 * Lets the player put stickers on a creature, for a price or for watching an ad. The Stickering in
 * the record holds the chosen creature, its container, the sticker, the flips and the view, while
 * the window itself keeps just the wrapped creature and the two toggles. Every pick, reset or
 * placement changes the state first and then calls Refresh, which rebuilds the controls from it
 * and ends with ShowPrices. Those callbacks share ownership of the state, so they can finish their
 * work on it without the window.
 */
#include "ui/windows/looks/ModalWindowPersonalizeCreatureUI.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/Creature.h"
#include "game/items/Stickers.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

namespace kt7 {

using Options = IPersonalizableOptions;

namespace {

// Null if there is no view. The result owns the data, so a raw pointer from it is used just within
// the same expression.
auto PlacementOf(const Stickering& state) { return state.View() ? state.View()->GetPlacementData() : nullptr; }

} // namespace

ModalWindowPersonalizeCreatureUI::~ModalWindowPersonalizeCreatureUI() = default;

void ModalWindowPersonalizeCreatureUI::Describe(platform::Fields<ModalWindowPersonalizeCreatureUI>& fields) {
    using T = ModalWindowPersonalizeCreatureUI;
    fields("Commons", &T::Commons);
    fields("View", &T::View);
    fields("TextName", &T::TextName);
    fields("TextCount", &T::TextCount);
    fields("TextHint", &T::TextHint);
    fields("ButtonSelectCreature", &T::ButtonSelectCreature);
    fields("ButtonSelectSticker", &T::ButtonSelectSticker);
    fields("ToggleFlipX", &T::ToggleFlipX);
    fields("ToggleFlipY", &T::ToggleFlipY);
    fields("ButtonReset", &T::ButtonReset);
    fields("ButtonBuy", &T::ButtonBuy);
    fields("ButtonAd", &T::ButtonAd);
}

// Null if no container is chosen or if it can't hold creatures.
IContainerWithCreatures* ModalWindowPersonalizeCreatureUI::Tank() const {
    return dynamic_cast<IContainerWithCreatures*>(Given().State->Container().get());
}

void ModalWindowPersonalizeCreatureUI::OnClosing() {
    UIContext()->SessionManager()->WindowData().Remember(WindowType(),
                                                         std::make_shared<ModalWindowPersonalizeCreatureSessionData>());
}

// The toggles must exist before Refresh, since ShowPrices uses them without a check. They are made
// here and not in Refresh, so a new creature or sticker doesn't replace them.
void ModalWindowPersonalizeCreatureUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    MakeToggles();
    Refresh();
}

void ModalWindowPersonalizeCreatureUI::MakeToggles() {
    const auto& state = Given().State;
    const auto make = [&](bool isOn) {
        const auto toggle =
            std::make_shared<ToggleEncapsulationV2CallbacksSimple>(isOn, false, UIContext()->ObservableObjectContext());
        // Both toggles share this listener, which passes on both flips together. It reads the
        // members when it runs, so flipX_ and flipY_ must both be set before either toggle
        // changes.
        toggle->Listen(Fn(this, [this](bool) { Given().State->SetFlipped(flipX_->Get(), flipY_->Get()); }), false);
        return toggle;
    };
    // Starts from the state, so the toggles match flips that were set before the window was
    // configured.
    flipX_ = make(state->IsFlippedX());
    flipY_ = make(state->IsFlippedY());
    ToggleFlipX->Reconfigure(ToggleReplacementV2Callbacks(Texts().StickerCreatureFlipX(), flipX_));
    ToggleFlipY->Reconfigure(ToggleReplacementV2Callbacks(Texts().StickerCreatureFlipY(), flipY_));
}

// Brings the controls in line with the state. Call it after each change of the creature, the
// sticker or the view; it doesn't touch the state itself.
void ModalWindowPersonalizeCreatureUI::Refresh() {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<Stickering>& state = Given().State;
    // Wrapped anew each time, since the player may have picked another creature. Null means that
    // none is chosen, which the code below checks again and again.
    creature_ = state->ItsCreature() ? std::make_shared<EditCreatureEncapsulation>(state->ItsCreature()) : nullptr;
    View->Reconfigure(DynamicThumbnailCallbacks(state->View(), Fn(this, [this] { return IsTopMost(); })));
    TextName->ReconfigureOrHide(creature_ ? AsDirectString(creature_->GivenName()) : nullptr);
    TextCount->ReconfigureOrHide(creature_ ? creature_->GetAOfBStickersPlaced(ui) : nullptr);
    ButtonSelectCreature->Reconfigure(ButtonReplacementV2Callbacks(
        ui, creature_ ? IconTypesV2::Swap : IconTypesV2::Fish, creature_ ? Texts().OtherFish() : Texts().PickFish(),
        {Bind<&ModalWindowPersonalizeCreatureUI::PickCreature>(this), true}));
    // The highlight leads the player through the steps: without a creature it is on this button,
    // with a creature but no sticker on the sticker button, and with both on neither.
    ButtonSelectCreature->SetHighlighted(!creature_);
    // A sticker can't be picked before a creature. Until one is picked, an invisible picture fills
    // the button.
    ButtonSelectSticker->Reconfigure({Bind<&ModalWindowPersonalizeCreatureUI::PickSticker>(this), creature_ != nullptr},
                                     IconTypesV2::None,
                                     state->Sticker() ? state->Sticker()->GetThumbnailInfo(ui)
                                                      : InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible());
    ButtonSelectSticker->Button->SetHighlighted(creature_ && !state->Sticker());
    // The check for a creature must come first, as creature_ may be null here.
    const bool canReset = creature_ && PersonalizeResultExtensions::IsSuccess(creature_->CanResetStickersIn(Tank()));
    ButtonReset->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Close, Texts().Reset(),
                                     {Bind<&ModalWindowPersonalizeCreatureUI::ResetStickers>(this), canReset}));
    ShowPrices();
}

// Updates the controls for placing a sticker, and its prices.
void ModalWindowPersonalizeCreatureUI::ShowPrices() {
    using Direction = ButtonWithMonetaryValueV2RealOperationDirection;
    using Types = ButtonWithMonetaryValueV2RealOperationTypes;
    // A shared pointer of its own, because the check below is handed to the ad button and is used
    // after this method has returned.
    const std::shared_ptr<Stickering> state = Given().State;
    // Tells whether the chosen sticker can be placed under the given option. False without a
    // creature or a sticker, which also keeps null pointers out of the call. The creature is read
    // from the member at the time of the question.
    const auto can = [this, state](Options option) {
        return creature_ && state->Sticker() &&
               PersonalizeResultExtensions::TreatAsSuccessInUI(
                   creature_->CanPlaceStickerIn(Tank(), PlacementOf(*state).get(), state->Sticker(), option));
    };
    // The free option decides about the controls that don't depend on payment: the view, the hint
    // and the flips.
    const bool canPlace = can(Options::Free);
    View->ResetEnabled(canPlace);
    TextHint->ReconfigureOrHide(canPlace ? Texts().DragSticker() : nullptr);
    flipX_->ResetInteractable(canPlace);
    flipY_->ResetInteractable(canPlace);
    // The price is requested only if canPlace holds, as this guarantees a creature and a sticker.
    // The button has its own check for the normal price, so it can show a price and still be
    // disabled.
    ButtonBuy->Reconfigure({Fn(this, [this] { Place(Options::NormalPrice); }), can(Options::NormalPrice)},
                           canPlace ? creature_->GetPricePlaceSticker(PlacementOf(*state).get(), state->Sticker(),
                                                                      Options::NormalPrice, true)
                                    : SimpleMonetaryValueStructBased::NotApplicable(),
                           Direction::Spend, Types::Plus, Texts().GetLocalizedString("creature.sticker.place"));
    // The permission is passed as a function, so it can be asked again later. The buy button above
    // instead gets a fixed answer that lasts until the next ShowPrices.
    ButtonAd->Reconfigure(
        std::make_shared<OperationWithMethodAndPermission<>>(Fn(this, [this] { Place(Options::AdBlocked); }),
                                                             Fn(this, [can] { return can(Options::AdBlocked); })),
        IAdManagerRewardedAdTypes::PlaceStickerOnCreature, Types::Plus);
}

// Relies on creature_ being set: the button is enabled only if canReset holds, and that requires a
// creature.
void ModalWindowPersonalizeCreatureUI::ResetStickers() {
    // The callback owns the state and holds the window's part as a separate action, so the
    // redrawing doesn't depend on the window. It goes first because Refresh reads the view from
    // the state.
    creature_->ResetStickersInWithUIIntegration(
        Tank(), *UIContext(), Fn([state = Given().State, refresh = Action<>(Fn(this, [this] { Refresh(); }))] {
            state->Redraw();
            refresh();
        }));
}

// Opens the choice of creatures with the present one as the starting point; both pointers are null
// if nothing is chosen yet. The filter admits creatures that can take stickers, from salt and
// fresh water alike.
void ModalWindowPersonalizeCreatureUI::PickCreature() {
    UIContext()->UIManager()->ShowSelectCreatureFromAquariums(
        dynamic_cast<Aquarium*>(Given().State->Container().get()), Given().State->ItsCreature().get(), {},
        SimpleEditCreatureEncapsulationFilterCanPlaceStickers::Instance(), MultipleWaterTypes::SaltAndFresh,
        Fn([state = Given().State, refresh = Action<>(Bind<&ModalWindowPersonalizeCreatureUI::Refresh>(this))](
               Aquarium& aquarium, Creature& creature) {
            // The creature and its aquarium are set together, because the checks and prices use
            // both. Refresh must follow, or creature_ would still wrap the previous creature.
            state->Choose(Hold(&creature), Hold<ContainerBase>(&aquarium));
            refresh();
            return true;
        }));
}

// Works like PickCreature: the state gets the sticker first, then the window refreshes its
// picture, hints and prices.
void ModalWindowPersonalizeCreatureUI::PickSticker() {
    UIContext()->UIManager()->ShowSelectStickerPrototype(
        Given().State->Sticker(), nullptr,
        Fn([state = Given().State,
            refresh = Action<>(Bind<&ModalWindowPersonalizeCreatureUI::Refresh>(this))](StickerPrototype& sticker) {
            state->SetSticker(&sticker);
            refresh();
            return true;
        }));
}

// Lets the player pay for the sticker and places it. The missions count it even if the window has closed by then.
void ModalWindowPersonalizeCreatureUI::Place(Options option) {
    // Reached from the buy and ad buttons, whose permission requires a creature and a sticker; the
    // code below relies on both.
    const auto& state = Given().State;
    const Action<> refresh = Fn(this, [this] { Refresh(); });
    // The callback takes the creature and the sticker as they are now, so a later pick can't
    // change what the missions count. Holding the game also keeps the sticker alive, since the
    // game owns it. Just the refresh is bound to the window.
    creature_->PlaceStickerInWithUIIntegration(
        Tank(), PlacementOf(*state), state->Sticker(), option, *UIContext(),
        Fn([game = Given().Game, creature = state->ItsCreature(), sticker = state->Sticker(), refresh] {
            GameReal* const career = game->AsReal();
            // Games without a career, or careers without missions, have nothing to count, but the
            // window is refreshed all the same.
            if (career && career->Missions()) career->Missions()->OnStickerPlacedForMoneyOrAd(*creature, *sticker);
            refresh();
        }));
}

} // namespace kt7
