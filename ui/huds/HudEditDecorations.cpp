/*
 * Runs the panel for placing, resizing and selling an aquarium's decorations, and a variant of it
 * for aquascape missions. As with creatures, the selection belongs to the session, and operations
 * look it up again when they run. Binding configures the buttons and follows the decorations and
 * the selection; the toggles for moving and turning are configured later, each time the lock state
 * is reported. The mission variant adds a button that ends the mission and a picture of what is
 * sought, and leaves the rest to its base.
 */
#include "ui/huds/HudEditDecorations.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/screen/ScreenPosition.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/messages/Tooltips.h"

namespace kt7 {

using Icons = IconTypesV2;
using Gradients = GradientStylesV2;
using EditModes = IGfxDecorationGfxSelectionEditMode;

void HudAquariumEditDecoration::Describe(platform::Fields<HudAquariumEditDecoration>& fields) {
    fields.Base<EditHud>();
    fields("ButtonAdd", &HudAquariumEditDecoration::ButtonAdd);
    fields("ToggleSelectionEditModeMove", &HudAquariumEditDecoration::ToggleSelectionEditModeMove);
    fields("ToggleSelectionEditModeRotate", &HudAquariumEditDecoration::ToggleSelectionEditModeRotate);
    fields("ButtonSelectionDecreaseSize", &HudAquariumEditDecoration::ButtonSelectionDecreaseSize);
    fields("ButtonSelectionIncreaseSize", &HudAquariumEditDecoration::ButtonSelectionIncreaseSize);
    fields("BeautyValue", &HudAquariumEditDecoration::BeautyValue);
    fields("TooltipProviderTextOnlyConfigurableBeautyValue",
           &HudAquariumEditDecoration::TooltipProviderTextOnlyConfigurableBeautyValue);
}

// Null if no place is shown or the place can't hold decorations, since dynamic_cast passes null
// through. The pointer is borrowed and doesn't keep the container alive, so it is fetched anew
// wherever it is needed.
IContainerWithDecorations* HudAquariumEditDecoration::Decorations() const {
    return dynamic_cast<IContainerWithDecorations*>(Place().get());
}

// Gives null if the decoration no longer exists or stands in another container. A non-null result
// guarantees that Decorations() isn't null, which the callers depend on when they dereference it.
std::shared_ptr<EditDecorationEncapsulation> HudAquariumEditDecoration::Selection() {
    const std::shared_ptr<Decoration> chosen = Session().EditDecorationMode().Selection().Get().lock();
    const bool standsHere = chosen && Decorations() && Decorations()->Decorations().Contains(chosen.get());
    return standsHere ? std::make_shared<EditDecorationEncapsulation>(chosen) : nullptr;
}

// Only for logic that needs nothing from the panel, as function pointers can't carry `this`.
// Selling and resizing have to call methods of the panel afterwards, so they are bound with
// capturing lambdas instead.
ButtonEncapsulationV2Callbacks HudAquariumEditDecoration::OfChosen(
    void (*run)(EditDecorationEncapsulation&, IContainerWithDecorations&, const IUIContext&),
    bool (*can)(EditDecorationEncapsulation&, IContainerWithDecorations&)) {
    return Operation(Fn(this,
                        [this, run] {
                            if (const auto chosen = Selection()) run(*chosen, *Decorations(), *UIContext());
                        }),
                     Fn(this, [this, can] {
                         const auto chosen = Selection();
                         return chosen && can(*chosen, *Decorations());
                     }));
}

// Returns a toggle that the player can turn on, but not off.
std::shared_ptr<IToggleEncapsulationV2Callbacks> HudAquariumEditDecoration::ToggleTo(EditModes mode) {
    // Captured by reference in the callbacks, so the session's mode object must outlive the
    // toggle.
    IEditDecorationMode& edited = Session().EditDecorationMode();
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<EditModes>>(
        UIContext()->ObservableObjectContext(),
        OperationWithMethodAndPermission<bool>(
            Fn([&edited, mode](bool) { edited.RequestSelectionMode(mode); }),
            Fn([&edited, mode](bool on) { return on && edited.CanRequestSelectionMode(mode); })),
        &edited.SelectionEditMode(), Fn([mode](EditModes now) { return now == mode; }),
        Fn([&edited, mode] { return edited.CanRequestSelectionMode(mode); }));
}

// Leaves out the two toggles for the edit mode, which OnLockChanged configures.
void HudAquariumEditDecoration::BindTank() {
    if (!Decorations()) return;
    ButtonAdd->Reconfigure(Icons::Plus, "general.add",
                           Operation(Fn(this, [this] { Windows().ShowAddDecoration(); }),
                                     Fn(this, [this] { return EditDecorationEncapsulation::CanAddTo(Decorations()); })),
                           Gradients::BlueButton);
    ButtonList->Reconfigure(Icons::Menu, "hud.list",
                            Operation(Fn(this, [this] { Windows().ShowDecorationsInContainer(Decorations()); })));
    ButtonDeleteAll->Reconfigure(
        Icons::CoinColored, "hud.sellall",
        Operation(Fn(this,
                     [this] {
                         EditDecorationEncapsulation::SellAllInWithUIIntegration(
                             Decorations(), *UIContext(),
                             Fn(this, [this](const Price& price) { OnSold(*ButtonDeleteAll, price); }));
                     }),
                  Fn(this, [this] { return EditDecorationEncapsulation::CanSellAllIn(Decorations()); })),
        Gradients::RedButton);
    ButtonSelectionInfo->Reconfigure(
        Icons::Info, "general.info",
        OfChosen(
            [](EditDecorationEncapsulation& chosen, IContainerWithDecorations& in, const IUIContext& ui) {
                chosen.OpenInfoUI(in, Wrap<EditDecorationEncapsulation>(in.Decorations().TheItems()), ui);
            },
            [](EditDecorationEncapsulation&, IContainerWithDecorations&) { return true; }));
    // Both size buttons share Resize and CanResize; the argument is true for larger and false for
    // smaller.
    ButtonSelectionDecreaseSize->Reconfigure(
        Icons::None, "hud.smaller",
        Operation(Fn(this, [this] { Resize(false); }), Fn(this, [this] { return CanResize(false); })));
    ButtonSelectionIncreaseSize->Reconfigure(
        Icons::DecorationTypePlant, "hud.larger",
        Operation(Fn(this, [this] { Resize(true); }), Fn(this, [this] { return CanResize(true); })));
    // Unlike in the nursery, a sale that wouldn't succeed leaves this button without permission.
    sell_ = {ButtonSelectionDelete, "general.sell", Gradients::RedButton,
             Operation(Fn(this, [this] { Sell(); }), Fn(this, [this] {
                           const auto chosen = Selection();
                           return chosen && SellResultExtensions::IsSuccess(chosen->CanSellIn(*Decorations()));
                       }))};
    // Evaluated when the tooltip asks, so it reflects the beauty at that time. The check is
    // separate from the one at the top, because a place can hold decorations without being an
    // aquarium; the tooltip then gets null.
    TooltipProviderTextOnlyConfigurableBeautyValue->Reconfigure(Fn(this, [this] {
        return ShownAquarium() ? Texts().GetBeautyValueAsMultiplierTooltip(ShownAquarium()->BeautyValueFrom0To1(), 1)
                               : nullptr;
    }));
    // Made last, when sell_ and the buttons are ready for a refresh. The first subscription
    // updates the totals, the second the parts that depend on the selection.
    Follow(Decorations()->Decorations(), Fn(this, [this] { OnDecorationsChanged(); }));
    Follow(Session().EditDecorationMode().Selection(),
           Fn(this, [this](const std::weak_ptr<Decoration>&) { OnChosen(); }));
}

// Requires a selected decoration, as neither the facade nor the container is checked.
std::shared_ptr<IToggleEncapsulationV2Callbacks> HudAquariumEditDecoration::NewLock() {
    return Selection()->GetNewToggleEncapsulationV2CallbacksLockState(*Decorations());
}

// The toggles for moving and turning don't notice by themselves that the lock has changed: gives them new logic.
void HudAquariumEditDecoration::OnLockChanged(bool isLocked) {
    // Comes before the toggles are rebuilt, because each new toggle derives its state from the
    // current edit mode, which the changed lock may have made invalid.
    Session().EditDecorationMode().EnsureValidEditModeForSelection();
    ToggleSelectionEditModeMove->Reconfigure(Icons::Move, "hud.move", ToggleTo(EditModes::Move));
    ToggleSelectionEditModeRotate->Reconfigure(Icons::Rotate, "hud.turn", ToggleTo(EditModes::Rotate));
    // Covers the four controls that change how the decoration stands. The buttons for info and
    // selling aren't in this list.
    ExplainLocked({ToggleSelectionEditModeMove.Get(), ToggleSelectionEditModeRotate.Get(),
                   ButtonSelectionDecreaseSize.Get(), ButtonSelectionIncreaseSize.Get()},
                  isLocked);
    EditHud::OnLockChanged(isLocked);
}

// Works on the same facade calls' permission side that Resize then carries out, so button and
// action agree on the direction.
bool HudAquariumEditDecoration::CanResize(bool larger) {
    const std::shared_ptr<EditDecorationEncapsulation> chosen = Selection();
    if (!chosen) return false;
    const Result<ChangeVirtualSizeResults> can =
        larger ? chosen->CanIncreaseVirtualSize(*Decorations()) : chosen->CanDecreaseVirtualSize(*Decorations());
    // Two tests are needed: the first tells whether there is a value at all, the second whether
    // that value is the favourable one. The value is read only if the first test passes.
    return can.Success() && can.Value() == ChangeVirtualSizeResults::Success;
}

// Calls OnResized even if the size can't change: the first attempt finishes the tutorial's step.
void HudAquariumEditDecoration::Resize(bool larger) {
    const std::shared_ptr<EditDecorationEncapsulation> chosen = Selection();
    if (!chosen) return;
    // The cast to void drops the result on purpose, since the next call happens in either case.
    // Only a missing selection, handled above, prevents it.
    static_cast<void>(larger ? chosen->IncreaseVirtualSize(*Decorations())
                             : chosen->DecreaseVirtualSize(*Decorations()));
    OnResized();
}

// Reached from both size buttons, so making a decoration smaller can end the tutorial's step as
// well.
void HudAquariumEditDecoration::OnResized() {
    if (EndStep(TutorialTypes::EnlargeDeco_IsFinishedInExtraCode)) return Unselect();
    Game()->SetSaveMightBeDirty();
}

// One facade is used for the whole sale, even if the selection changes meanwhile. OnSold gets the
// price through the callback, together with the button it came from.
void HudAquariumEditDecoration::Sell() {
    const std::shared_ptr<EditDecorationEncapsulation> chosen = Selection();
    if (!chosen) return;
    const auto tank = HoldContainer(*Decorations());
    chosen->SellInWithUIIntegration(*tank, *UIContext(),
                                    Fn(this, [this](const Price& paid) { OnSold(*ButtonSelectionDelete, paid); }));
}

// An empty optional tells the caller that there is no decoration to point at.
std::optional<ScreenPosition> HudAquariumEditDecoration::WhereChosen() {
    const auto chosen = Selection();
    return chosen ? std::optional(chosen->ToDecoration()->GetScreenBounds()) : std::nullopt;
}

std::shared_ptr<const IString> HudAquariumEditDecoration::NameOfChosen() {
    return Selection()->GetFixedName(*UIContext());
}

// Goes through the session, so the subscription from BindTank reports the change to this panel.
void HudAquariumEditDecoration::Unselect() { Session().EditDecorationMode().SetSelection(nullptr); }

// Without a selection the price is set to not applicable, which replaces the amount of the
// decoration selected before.
void HudAquariumEditDecoration::RefreshPrices() {
    const auto chosen = Selection();
    sell_.Show(chosen ? chosen->GetPriceSellIn(true, *Decorations()) : Price::NotApplicable());
}

// Needs an aquarium and not just any container with decorations, because the limits and the beauty
// value come from its facade.
void HudAquariumEditDecoration::OnDecorationsChanged() {
    const std::shared_ptr<AquariumFacade> tank = ShownAquarium();
    if (!tank) return;
    ShowUsed(Icons::DecorationTypePlant, tank->CurrentDecorations().AmountAny, tank->GetMaxDecorations(true).AmountAny);
    // Beauty is shown beside the count and refreshed here together with it, as this method is what
    // a change of the decorations calls.
    BeautyValue->Reconfigure(Texts().GetBeautyValueAsMultiplier(tank->BeautyValueFrom0To1(), 1));
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // A value of 0.98 still highlights the button, 0.99 and 1.0 don't. The margin below 1 also
    // covers a full tank whose value is rounded slightly down.
    ButtonAdd->SetHighlighted((!tutorial || tutorial->ShowHighlights()) && tank->CurrentDecorationPercentage() < 0.99f);
    ExplainSellAll(Decorations()->Decorations().Count(), "window.decorationsinaquarium.empty");
    Recalculate();
}

// Advises choosing a decoration only if there is one to choose and none is chosen yet; otherwise
// the view is empty. The null test comes first because the count dereferences the container.
std::string_view HudAquariumEditDecoration::Advice() {
    const bool canChoose = Decorations() && !IsChosen() && Decorations()->Decorations().Count() > 0;
    return canChoose ? "hud.advice.decoration" : std::string_view();
}

void HudAquascapeMissionEditDecoration::Describe(platform::Fields<HudAquascapeMissionEditDecoration>& fields) {
    fields.Base<HudAquariumEditDecoration>();
    fields("ButtonCheck", &HudAquascapeMissionEditDecoration::ButtonCheck);
    fields("Sought", &HudAquascapeMissionEditDecoration::Sought);
}

// Without a game, or in one that isn't a GameReal, Create receives null. Callers must check the
// result, as both uses below do.
std::shared_ptr<MainMissionEncapsulation> HudAquascapeMissionEditDecoration::Mission() {
    GameReal* const career = Game() ? Game()->AsReal() : nullptr;
    return MainMissionEncapsulation::Create(career ? career->CurrentMissionOrNull() : nullptr);
}

// The base's early return for a missing container ends only the base's part; the lines below run
// regardless.
void HudAquascapeMissionEditDecoration::BindTank() {
    HudAquariumEditDecoration::BindTank();
    ButtonCheck->Reconfigure(Icons::Confirm, "general.success",
                             Operation(Fn(this,
                                          [this] {
                                              // Looks up the mission at the press, so that the
                                              // button doesn't hold on to the one that was current
                                              // at binding.
                                              if (const auto mission = Mission())
                                                  mission->OpenEndUIMission(*UIContext());
                                          })),
                             Gradients::GreenButton);
    // Unlike the button, the picture is taken once per binding and doesn't follow a later change
    // of the mission. Without a mission, Show receives null.
    const auto mission = Mission();
    Sought->Show(mission ? mission->GetThumbnailSought(*UIContext()) : nullptr);
}

// Releases in the opposite order of BindTank: first what this class added, then the base's part.
void HudAquascapeMissionEditDecoration::Free() {
    Sought->Free();
    HudAquariumEditDecoration::Free();
}

} // namespace kt7
