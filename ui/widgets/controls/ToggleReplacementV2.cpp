/*
 * Joins an on/off control to the logic that owns its state. A tap is offered to the logic and
 * undone if refused, while changes in the logic switch the control under a flag that keeps them
 * from being taken for taps. The effects that show the state follow the control itself, whether
 * the player or code has switched it. The placeholder stores what it is given, fills text and
 * icons, then sets the logic, and finally brings the icons into line with the state.
 */
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/services/IAdManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/Glow.h"

namespace kt7 {

ToggleReplacementV2Callbacks::ToggleReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text,
                                                           IconTypesV2 iconType, IconTypesV2 iconType2, Logic logic)
    : Sprite(uiContext.UIManager()->GetIconTypeV2Sprite(iconType)),
      Sprite2(uiContext.UIManager()->GetIconTypeV2Sprite(iconType2)),
      Text(std::move(text)),
      EncapsulationCallbacks(std::move(logic)) {}

void ToggleExtensionV2::Describe(platform::Fields<ToggleExtensionV2>& fields) {
    fields.Base<platform::Toggle>();
    fields("CheckedImage", &ToggleExtensionV2::CheckedImage).Optional();
}

void ToggleExtensionV2::OnStart() {
    if (CheckedImage) SetCheckmark(CheckedImage->GetInstanceThinkTwiceBeforeUsing());
}

void ToggleReplacementV2UI::Describe(platform::Fields<ToggleReplacementV2UI>& fields) {
    fields("Toggle", &ToggleReplacementV2UI::Toggle).Mark("OrSelf");
    fields("DynamicText", &ToggleReplacementV2UI::DynamicText).Optional();
    fields("Text", &ToggleReplacementV2UI::Text).Optional();
    fields("Icon", &ToggleReplacementV2UI::Icon).Optional();
    fields("Icon2", &ToggleReplacementV2UI::Icon2).Optional();
    fields("IconCheckmark", &ToggleReplacementV2UI::IconCheckmark).Optional();
    fields("HighlightEffect", &ToggleReplacementV2UI::HighlightEffect).Optional();
    fields("PotentialEffects", &ToggleReplacementV2UI::PotentialEffects).Optional();
    fields("PotentialEffectOnChange", &ToggleReplacementV2UI::PotentialEffectOnChange).Optional();
}

void ToggleReplacementV2UI::AwakeInternal() {
    if (!Toggle) return;
    Toggle->Changed.Add([this](bool value) { OnValueChangedInUI(value); }, this);
    // A listener of its own, because the effects must follow changes by code too, which
    // OnValueChangedInUI ignores.
    Toggle->Changed.Add([this](bool value) { OnIsOnChanged(value); }, this);
}

void ToggleReplacementV2UI::StartInternal() {
    ComponentExtensionBase::StartInternal();
    if (Toggle) Toggle->SetStateTransitionHandler(StateTransitionHelper::HandlersOn(Owner()));
}

void ToggleReplacementV2UI::DestroyInternal() { Unlisten(); }

void ToggleReplacementV2UI::SetTheOneEncapsulationCallbacks(
    std::shared_ptr<IToggleEncapsulationV2Callbacks> callbacks) {
    // For the same logic the listeners stay as they are, and only a state that has changed
    // meanwhile is taken over.
    if (callbacks == callbacks_) // as when a list configures its rows again
        return callbacks_ ? OnValueChangedByNonUI(callbacks_->Get()) : void();
    Unlisten();
    callbacks_ = std::move(callbacks);
    if (callbacks_) {
        callbacks_->Listen(Bind<&ToggleReplacementV2UI::OnValueChangedByNonUI>(this), true);
        callbacks_->IsInteractable().Listen(Bind<&ToggleReplacementV2UI::OnIsInteractableChanged>(this), true);
        callbacks_->ListenDynamicText(Bind<&ToggleReplacementV2UI::OnDynamicTextChanged>(this), true);
    }
    // If the toggle already had the logic's state, nothing was switched and no change event ran,
    // so the effects are set here.
    if (Toggle) OnIsOnChanged(Toggle->IsOn());
}

void ToggleReplacementV2UI::Unlisten() {
    if (!callbacks_) return;
    // The logic is shared and can outlive this view, so each listener added for it has to be
    // removed.
    callbacks_->Unlisten(Bind<&ToggleReplacementV2UI::OnValueChangedByNonUI>(this));
    callbacks_->IsInteractable().Unlisten(Bind<&ToggleReplacementV2UI::OnIsInteractableChanged>(this));
    callbacks_->UnlistenDynamicText(Bind<&ToggleReplacementV2UI::OnDynamicTextChanged>(this));
}

// Passes the player's tap on to the logic, which may destroy this object. Ignores changes by code.
void ToggleReplacementV2UI::OnValueChangedInUI(bool value) {
    if (!callbacks_ || changedByNonUI_) return;
    // What is needed after the call is put into locals first, while this view surely exists: a
    // copy that keeps the logic alive, the context for the reports, and self to tell whether the
    // view is still there.
    const platform::Ref<ToggleReplacementV2UI> self(this);
    const std::shared_ptr<IToggleEncapsulationV2Callbacks> callbacks = callbacks_;
    const IUIContext* const context = UIContext();
    // Only a tap that the logic accepts is reported below. A refused one ends here, with the
    // toggle set back to Get().
    if (!callbacks->SetAndReturnIfSet(value)) {
        if (self) OnValueChangedByNonUI(callbacks->Get());
        return;
    }
    if (!context) return;
    if (IConnectionToGfx* const gfx = context->ConnectionToGfx()) gfx->UI().ReportToggleClicked(value);
    if (IAdManager* const adverts = context->AdManager()) adverts->ReportIdleAdBlockingUIOperation();
}

// Asks the logic for the value, as an earlier listener may have switched it back: the selected tab, for example, stays
// selected when it is tapped.
void ToggleReplacementV2UI::OnValueChangedByNonUI(bool) {
    const bool value = callbacks_->Get();
    if (!Toggle || Toggle->IsOn() == value) return;
    // Switching the toggle raises Changed again. With the flag set, OnValueChangedInUI returns at
    // once, while OnIsOnChanged still updates the effects.
    changedByNonUI_ = true;
    Toggle->SetIsOn(value);
    changedByNonUI_ = false;
}

void ToggleReplacementV2UI::OnIsOnChanged(bool isOn) {
    // When the logic refuses a tap to on, the toggle is switched to off while that tap is still
    // being reported. The inner change calls this with false and unsets the effects. The outer
    // call then arrives with true, finds the toggle off and must not set them again.
    if (!Toggle || Toggle->IsOn() != isOn) return; // it was switched back meanwhile
    for (const platform::Ref<EffectV2Base>& effect : PotentialEffects)
        if (effect) effect->SetOrUnset(isOn, EffectTypesV2::ToggleEffect);
    if (PotentialEffectOnChange) PotentialEffectOnChange->SetOrUnset(isOn);
}

void ToggleReplacementV2UI::OnDynamicTextChanged(const std::string& text) {
    if (DynamicText) DynamicText->Reconfigure(TextReplacementV2Callbacks(text));
}

void ToggleReplacementV2UI::OnIsInteractableChanged(bool interactable) {
    if (Toggle) Toggle->SetInteractable(interactable);
}

void ToggleReplacementV2UI::SetHighlighted(bool highlighted) { Glow::Now().Set(HighlightEffect, highlighted); }

void ToggleReplacementV2::Describe(platform::Fields<ToggleReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("ToggleStyle", &ToggleReplacementV2::toggleStyle_);
}

platform::SceneObject* ToggleReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    return context && context->UIManager() ? context->UIManager()->GetToggleStyleV2Template(toggleStyle_) : nullptr;
}

void ToggleReplacementV2::Reconfigure(const std::optional<ToggleReplacementV2Callbacks>& callbacks) {
    // Configure reads this copy, so it is stored before configuring. Without callbacks the view
    // isn't configured.
    lastCallbacks_ = callbacks;
    SetContainingSceneObjectActiveNonManually(callbacks.has_value());
    if (callbacks) ConfigureSafely();
}

// Hides the icon of the other state again, since configuring the icons has made both visible. Switches each effect to
// the other state and back, as an effect only acts when it changes.
static void ShowSides(const ToggleReplacementV2UI& view) {
    // With no second icon there is no other side to hide. For a toggle that is on, each effect
    // gets false and then true, so the current state has to come last.
    if (!view.Toggle || !view.Icon2) return;
    for (const platform::Ref<EffectV2Base>& effect : view.PotentialEffects)
        for (const bool isOn : {!view.Toggle->IsOn(), view.Toggle->IsOn()})
            if (effect) effect->SetOrUnset(isOn, EffectTypesV2::ToggleEffect);
}

void ToggleReplacementV2::Configure() {
    ToggleReplacementV2UI* const view = Instance();
    if (!view || !lastCallbacks_) return;
    const ToggleReplacementV2Callbacks& shown = *lastCallbacks_;
    if (view->Text) view->Text->ReconfigureOrHide(shown.Text);
    // An empty sprite leaves the image as it is, so an icon set in the template is kept.
    const auto show = [](const platform::Ref<ImageReplacementV2>& image, const platform::Sprite& sprite) {
        if (image && sprite) image->Reconfigure(ImageReplacementV2Callbacks(sprite));
    };
    show(view->Icon, shown.Sprite);
    // The same icon for on and off, unless the template or the caller gives another one.
    const bool isAlike = view->Icon2 && !shown.Sprite2 && !view->Icon2->Overwrites.IconType;
    // If the template gives Icon2 an icon type of its own and the caller gives no Sprite2, the
    // empty Sprite2 is passed and that icon stays.
    show(view->Icon2, isAlike ? shown.Sprite : shown.Sprite2);
    show(view->IconCheckmark, shown.SpriteCheckmarkIfUsed);
    // Follows the icons and precedes ShowSides, which reads the state that the logic has given the
    // toggle.
    view->SetTheOneEncapsulationCallbacks(shown.EncapsulationCallbacks);
    ShowSides(*view);
}

void ToggleReplacementV2::ReplaceToggleStyle(ToggleStylesV2 toggleStyle) {
    if (std::exchange(toggleStyle_, toggleStyle) != toggleStyle) ReplaceInstance();
}

void ToggleReplacementV2::SetHighlighted(bool highlighted) {
    // The highlight isn't stored here, so a call without an instance has no effect later on.
    if (ToggleReplacementV2UI* const view = Instance()) view->SetHighlighted(highlighted);
}

void ToggleReplacementV2::ShowSprite(const platform::Sprite& sprite,
                                     const std::shared_ptr<IToggleEncapsulationV2Callbacks>& callbacks) {
    Reconfigure(ToggleReplacementV2Callbacks(sprite, callbacks));
}
void ToggleReplacementV2::ShowNothing() { Reconfigure(std::nullopt); }

} // namespace kt7
