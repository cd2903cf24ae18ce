/*
 * Lets the UI inspect, place, remove and restyle the backgrounds of a container. The facade of a
 * kind looks up what stands at a place and touches it only if it is of that kind, while the facade
 * of a placed background holds that background and, if given, its container. The Can methods ask
 * the container for its verdict, and the methods with UI integration pass a result to Finish or
 * open a window of the UI manager. Colours go through SelectColor, which writes into the
 * background's specifics and then marks the game as changed.
 */
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"

#include "contracts/containers/ContainerSizes.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/Changes.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/BackgroundCustomColors.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"

namespace kt7 {

namespace {

using BackgroundTypes = ILogicBackgroundPrototypeTypes;

// Compares prototypes by address, so an empty place and a background of another kind both give
// null. The pointer is borrowed, and the caller doesn't own the background.
Background* OfKind(IContainerWithBackgrounds& container, ILogicBackgroundPrototypeIndividualPositions place,
                   BackgroundPrototype& kind) {
    return PlacedOfKind(container.Backgrounds(), place, kind, [](Background& background) -> BackgroundPrototype& {
        return background.BackgroundPrototype();
    });
}

// Lets the player choose a colour of a background. `as` returns the background's data as a TSpecifics, `color` returns
// the colour in it, and `apply` sets that colour.
template <class TSpecifics>
void SelectColor(const IUIContext& ui, bool allowed, const std::shared_ptr<Background>& background,
                 TSpecifics* (BackgroundISpecifics::*as)(),
                 IObservableObject<platform::Color32>& (TSpecifics::*color)(),
                 void (TSpecifics::*apply)(platform::Color32)) {
    // A refused permission, missing specifics and specifics of another type all end in a null
    // `custom`, so a single test below covers the three cases with the same message.
    BackgroundISpecifics* const specifics = allowed ? background->Specifics() : nullptr;
    TSpecifics* const custom = specifics ? (specifics->*as)() : nullptr;
    if (!custom) return ui.UIManager()->ShowErrorMessage(ui.LidManager()->ErrorNotSupported());
    // The callback captures the shared pointer as well as `custom`, because `custom` is a bare
    // pointer obtained from the background and the window may still be open when the facade is
    // gone.
    ui.UIManager()->ShowSelectColor((custom->*color)().Get(), ModalWindowSelectColorOptions::HSV_Hex,
                                    Fn([background, custom, apply](platform::Color32 chosen) {
                                        (custom->*apply)(chosen);
                                        // Comes after the colour has been applied, so the new
                                        // colour is already in place when the game is marked.
                                        MarkChanged(background->Game());
                                        return true;
                                    }));
}

} // namespace

BackgroundPrototypeEncapsulation::~BackgroundPrototypeEncapsulation() = default;
IconTypesV2 BackgroundPrototypeEncapsulation::GetIconTypeV2() {
    return ILogicBackgroundPrototypeExtensions::GetIconTypeV2(Type());
}
std::optional<std::string> BackgroundPrototypeEncapsulation::GetVariantCountOrNullForNone(const IUIContext& ui) {
    // The information is optional: a kind without it is passed on as 0 variants, and the
    // LidManager turns the count into a text or into none.
    const auto variant = Kind().GetDefaultVariantInformation();
    return ui.LidManager()->GetVariantCountAsStringOrNullForNone(variant ? variant->VariantCountOrNegativeForUnlimited()
                                                                         : 0);
}

BuyBackgroundEncapsulation::~BuyBackgroundEncapsulation() = default;
// ErrorNotFound means that the place is empty or holds another kind. Otherwise the code is the
// container's own answer, and nothing is removed yet.
SellResults BuyBackgroundEncapsulation::CanRemoveIn(Container& container, Place place) {
    Background* const background = OfKind(container, place, Kind());
    return background ? CodeOf(container.CanSellBackgroundForFree(background)) : SellResults::ErrorNotFound;
}
// Looks the background up again instead of relying on an earlier CanRemoveIn. If the place no
// longer holds this kind, there is neither a message nor a callback.
void BuyBackgroundEncapsulation::RemoveInWithUIIntegration(Container& container, Place place, const IUIContext& ui,
                                                           const Action<>& onRemoved) {
    const Outcome outcome{.Then = onRemoved}; // a copy, as listeners may destroy this object
    if (Background* const background = OfKind(container, place, Kind()))
        Finish(ui, container.SellBackgroundForFree(background), outcome);
}

// The background must not be null, because its prototype is read for the base class. Bases are
// initialised before members, so that read happens before the pointer is moved into background_. A
// null container is allowed and stays null.
EditBackgroundEncapsulation::EditBackgroundEncapsulation(std::shared_ptr<Background> background,
                                                         IContainerWithBackgrounds* containerOrNone)
    : BackgroundPrototypeEncapsulation(Hold(&background->BackgroundPrototype())),
      background_(std::move(background)),
      container_(containerOrNone ? HoldContainer(*containerOrNone) : nullptr) {}
EditBackgroundEncapsulation::~EditBackgroundEncapsulation() = default;

// ErrorNull stands for a facade without a container; with one, the container decides.
BuyResults EditBackgroundEncapsulation::CanSetIn() {
    return container_ ? CodeOf(container_->CanBuyBackgroundForFree(background_.get())) : BuyResults::ErrorNull;
}
void EditBackgroundEncapsulation::SetInWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess) {
    const Outcome outcome{.Then = onSuccess, .Price = SimpleMonetaryValueStructBased::NotApplicable()};
    // The local copy keeps the container alive until the call is over, even if this object is
    // destroyed during it.
    const auto held = container_;
    Finish(ui, held ? CodeOf(held->BuyBackgroundForFree(background_)) : BuyResults::ErrorNull, outcome);
}
SellResults EditBackgroundEncapsulation::CanRemoveIn() {
    return container_ ? CodeOf(container_->CanSellBackgroundForFree(background_.get())) : SellResults::ErrorNull;
}
void EditBackgroundEncapsulation::RemoveInWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess) {
    const Outcome outcome{.Then = onSuccess};
    const auto held = container_;
    // Removing may drop the container's reference to the background and destroy this object too,
    // so a local reference keeps the bare pointer passed below valid.
    const auto background = background_;
    Finish(ui, held ? CodeOf(held->SellBackgroundForFree(background.get())) : SellResults::ErrorNull, outcome);
}

// Shared test behind the three public checks. The container is tested first, because the next
// condition dereferences it. For example, a single-colour background in a changeable container
// passes for CustomSingleColor but fails for CustomColorGradient, whatever the skills and level
// are.
bool EditBackgroundEncapsulation::CanSelect(BackgroundTypes type) {
    return container_ && BuyResultExtensions::IsSuccess(container_->CanChangeBackgrounds()) && Type() == type &&
           Kind().IsSupportedDueToSkills() && !IsLevelLocked();
}
bool EditBackgroundEncapsulation::CanSelectExternalTexture() { return CanSelect(BackgroundTypes::ExternalTexture); }
bool EditBackgroundEncapsulation::CanSelectSingleColor() { return CanSelect(BackgroundTypes::CustomSingleColor); }
bool EditBackgroundEncapsulation::CanSelectColorGradient() { return CanSelect(BackgroundTypes::CustomColorGradient); }

// Lets the player choose a picture for the background. Unlike CanSelectExternalTexture, doesn't check skill and level.
void EditBackgroundEncapsulation::SelectExternalTextureWithUIIntegration(const IUIContext& ui) {
    // A refusal here is silent, unlike in SelectColor, which shows a message.
    if (!container_ || !BuyResultExtensions::IsSuccess(container_->CanChangeBackgrounds())) return;
    BackgroundISpecifics* const specifics = background_->Specifics();
    BackgroundExternalTextureSpecifics* const photo = specifics ? specifics->AsExternalTexture() : nullptr;
    // The crop window needs an aspect ratio, and that is available only if the container's size
    // can be seen as a rectangle. With any other size, no window opens.
    IRectContainerSize* const size = container_->ContainerSize().AsRect();
    if (!photo || !size) return;
    IConnectionToGfx& gfx = *container_->Game().GameContext().ConnectionToGfx();
    ui.UIManager()->ShowSelectGalleryImageAndCropImage(*photo, size->AspectRatio(),
                                                       gfx.Infrastructure().MaxWidthExternalTexture());
}

// The permission is worked out before SelectColor runs, so that the template needs to know nothing
// about types, skills or levels. The two member pointers tell it which colour to show first and
// which setter to call.
void EditBackgroundEncapsulation::SelectSingleColorWithUIIntegration(const IUIContext& ui) {
    using Specifics = BackgroundCustomSingleColorSpecifics;
    SelectColor(ui, CanSelectSingleColor(), background_, &BackgroundISpecifics::AsCustomSingleColor, &Specifics::Color,
                &Specifics::ApplyColor);
}
// Both gradient methods use the same permission and the same specifics. They differ only in the
// colour that they read and set, so changing one end of the gradient makes no call that sets the
// other.
void EditBackgroundEncapsulation::SelectColorGradient1WithUIIntegration(const IUIContext& ui) {
    using Specifics = BackgroundCustomColorGradientSpecifics;
    SelectColor(ui, CanSelectColorGradient(), background_, &BackgroundISpecifics::AsCustomColorGradient,
                &Specifics::Color1, &Specifics::ApplyColor1);
}
void EditBackgroundEncapsulation::SelectColorGradient2WithUIIntegration(const IUIContext& ui) {
    using Specifics = BackgroundCustomColorGradientSpecifics;
    SelectColor(ui, CanSelectColorGradient(), background_, &BackgroundISpecifics::AsCustomColorGradient,
                &Specifics::Color2, &Specifics::ApplyColor2);
}

} // namespace kt7
