/*
 * Creates a button from the template of its style and fills it with what the caller wants shown.
 * ButtonReplacementV2 keeps the style, the overwrites and the last callbacks, while
 * ButtonReplacementV2UI in the created instance holds the parts and handles clicks. Reconfigure
 * stores the callbacks and Configure passes them to those parts, so a new instance can be filled
 * from the same data. A click goes through OnButtonClickedInUI to the callbacks' OnClick, and
 * their observable sets whether the button is interactable.
 */
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/Glow.h"

namespace kt7 {

// Resolves the icon to a sprite right away and delegates to the sprite constructor. The context's
// UIManager() is dereferenced, so it must exist by then.
ButtonReplacementV2Callbacks::ButtonReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType,
                                                           ButtonEncapsulationV2Callbacks encapsulationCallbacks)
    : ButtonReplacementV2Callbacks(uiContext.UIManager()->GetIconTypeV2Sprite(iconType),
                                   std::move(encapsulationCallbacks)) {}

// The sprite constructor takes the callbacks before the text, the reverse of the order here.
// Without a second icon, an empty sprite is passed.
ButtonReplacementV2Callbacks::ButtonReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType,
                                                           TextPtr text,
                                                           ButtonEncapsulationV2Callbacks encapsulationCallbacks,
                                                           TextPtr text2, TextPtr text3,
                                                           std::optional<IconTypesV2> iconType2, bool specialEffect)
    : ButtonReplacementV2Callbacks(
          uiContext.UIManager()->GetIconTypeV2Sprite(iconType), std::move(encapsulationCallbacks), std::move(text),
          std::move(text2), std::move(text3),
          iconType2 ? uiContext.UIManager()->GetIconTypeV2Sprite(*iconType2) : platform::Sprite(), specialEffect) {}

void ButtonExtensionV2::Describe(platform::Fields<ButtonExtensionV2>& fields) { fields.Base<platform::Button>(); }

void ButtonStyleV2Overwrites::Describe(platform::Fields<ButtonStyleV2Overwrites>& fields) {
    fields("ImageStyle", &ButtonStyleV2Overwrites::ImageStyle);
}

void ButtonReplacementV2UI::Describe(platform::Fields<ButtonReplacementV2UI>& fields) {
    // The parts marked optional below are the ones that the code checks for null before use, so a
    // template can leave them out.
    fields("Button", &ButtonReplacementV2UI::Button).Mark("OrSelf");
    fields("Text", &ButtonReplacementV2UI::Text).Optional();
    fields("Icon", &ButtonReplacementV2UI::Icon).Optional();
    fields("ImageThatCanBeStyled", &ButtonReplacementV2UI::ImageThatCanBeStyled).Optional();
    fields("Text2HardlyUsed", &ButtonReplacementV2UI::Text2HardlyUsed).Optional();
    fields("Icon2HardlyUsed", &ButtonReplacementV2UI::Icon2HardlyUsed).Optional();
    fields("Text3HardlyUsed", &ButtonReplacementV2UI::Text3HardlyUsed).Optional();
    fields("HighlightEffect", &ButtonReplacementV2UI::HighlightEffect).Optional();
    fields("PotentialSpecialEffect", &ButtonReplacementV2UI::PotentialSpecialEffect).Optional();
    fields("ParticleEmitRT", &ButtonReplacementV2UI::ParticleEmitRT).Optional();
}

void ButtonReplacementV2UI::AwakeInternal() {
    if (Button) Button->Clicked.Add([this] { OnButtonClickedInUI(); }, this);
}

void ButtonReplacementV2UI::StartInternal() {
    ComponentExtensionBase::StartInternal();
    if (Button) Button->SetStateTransitionHandler(StateTransitionHelper::HandlersOn(Owner()));
}

void ButtonReplacementV2UI::DestroyInternal() {
    // The observable is shared and can outlive this button, so the listener must not stay
    // registered with a destroyed object.
    if (canExecute_) canExecute_->Unlisten(Bind<&ButtonReplacementV2UI::OnCanExecuteNowChanged>(this));
}

void ButtonReplacementV2UI::SetTheOneEncapsulationCallbacks(const ButtonEncapsulationV2Callbacks& callbacks) {
    callbacks_ = callbacks;
    std::shared_ptr<IObservableObject<bool>> canExecute = callbacks.CanExecuteNowObservable();
    // Callbacks are set on every Configure, often with the same observable. Returning here keeps
    // the existing registration instead of renewing it.
    if (canExecute == canExecute_) return;
    const Action<bool> listener = Bind<&ButtonReplacementV2UI::OnCanExecuteNowChanged>(this);
    // Leaves the old observable before taking the new one; otherwise both would switch the button.
    if (canExecute_) canExecute_->Unlisten(listener);
    canExecute_ = std::move(canExecute);
    if (canExecute_) canExecute_->Listen(listener, true);
}

void ButtonReplacementV2UI::OnCanExecuteNowChanged(bool enabled) {
    if (Button) Button->SetInteractable(enabled);
}

// OnClick may destroy this button, so the callbacks are copied first.
void ButtonReplacementV2UI::OnButtonClickedInUI() {
    const ButtonEncapsulationV2Callbacks callbacks = callbacks_;
    // Read before OnClick for the same reason as the copy: afterwards, members of this object may
    // no longer be used.
    const IUIContext* const context = UIContext();
    callbacks.OnClick();
    // Clicks on a button without an operation are not reported.
    if (!callbacks.HasOperation() || !context) return;
    if (IConnectionToGfx* const gfx = context->ConnectionToGfx()) gfx->UI().ReportButtonClicked();
    if (IAdManager* const adverts = context->AdManager()) adverts->ReportIdleAdBlockingUIOperation();
}

// Goes through Glow instead of setting the effect directly, so that the limit set by ShowOnlyAt
// also applies to this button.
void ButtonReplacementV2UI::SetHighlighted(bool highlighted) { Glow::Now().Set(HighlightEffect, highlighted); }

void ButtonReplacementV2::Describe(platform::Fields<ButtonReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("ButtonStyle", &ButtonReplacementV2::buttonStyle_);
    fields("Overwrites", &ButtonReplacementV2::Overwrites);
    fields("TemplateImageStyle", &ButtonReplacementV2::templateImageStyle_).Copied();
}

platform::SceneObject* ButtonReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    // Null if there is no context or no UI manager yet.
    return context && context->UIManager() ? context->UIManager()->GetButtonStyleV2Template(buttonStyle_) : nullptr;
}

void ButtonReplacementV2::OnInflated() {
    const ButtonReplacementV2UI* const view = Instance();
    // Saves the template's own style before Style changes it on the instance. Style needs this
    // untouched copy as its base.
    if (view && view->ImageThatCanBeStyled) templateImageStyle_ = view->ImageThatCanBeStyled->Overwrites;
}

void ButtonReplacementV2::Style() {
    ButtonReplacementV2UI* const view = Instance();
    if (!view || !view->ImageThatCanBeStyled || !Overwrites.ImageStyle) return;
    // Starts from the template's style each time, not from the style now on the image, so results
    // of earlier calls don't pile up. The comparison below skips the work if nothing would change.
    const ImageStyleV2Overwrites style = Overwrites.ImageStyle->Over(templateImageStyle_);
    if (view->ImageThatCanBeStyled->Overwrites != style) view->ImageThatCanBeStyled->ReapplyOverwrites(style);
}

void ButtonReplacementV2::Reconfigure(const std::optional<ButtonReplacementV2Callbacks>& callbacks) {
    // Stored before ConfigureSafely, since Configure reads only lastCallbacks_. Passing none also
    // clears them, so a later Configure does nothing until new ones arrive.
    lastCallbacks_ = callbacks;
    SetContainingSceneObjectActiveNonManually(callbacks.has_value());
    if (callbacks) ConfigureSafely();
}

void ButtonReplacementV2::Configure() {
    ButtonReplacementV2UI* const view = Instance();
    if (!view || !lastCallbacks_) return;
    const ButtonReplacementV2Callbacks& shown = *lastCallbacks_;
    // A null text hides its part, so text left from earlier callbacks does not remain visible.
    if (view->Text) view->Text->ReconfigureOrHide(shown.Text);
    if (view->Icon) view->Icon->Reconfigure(ImageReplacementV2Callbacks(shown.Sprite));
    view->SetTheOneEncapsulationCallbacks(shown.EncapsulationCallbacks);
    if (view->Text2HardlyUsed) view->Text2HardlyUsed->ReconfigureOrHide(shown.Text2);
    if (view->Text3HardlyUsed) view->Text3HardlyUsed->ReconfigureOrHide(shown.Text3);
    if (view->Icon2HardlyUsed) view->Icon2HardlyUsed->Reconfigure(ImageReplacementV2Callbacks(shown.Sprite2));
    if (view->PotentialSpecialEffect) view->PotentialSpecialEffect->SetOrUnset(shown.SpecialEffect);
}

void ButtonReplacementV2::ReplaceButtonStyle(ButtonStylesV2 buttonStyle,
                                             const std::optional<ButtonReplacementV2Callbacks>& callbacks) {
    // Set before the instance is replaced, so that the new instance can't be filled with outdated
    // callbacks.
    if (callbacks) lastCallbacks_ = callbacks;
    // The exchange stores the new style and returns the old one; the instance is rebuilt only if
    // the two differ.
    if (std::exchange(buttonStyle_, buttonStyle) != buttonStyle) ReplaceInstance();
    if (callbacks) Reconfigure(std::optional(*callbacks));
}

void ButtonReplacementV2::ReapplyOverwrites(bool reconfigure) {
    Style();
    if (reconfigure && lastCallbacks_) ConfigureSafely();
}

void ButtonReplacementV2::SetGradient(GradientStylesV2 gradient) {
    // Creates the overwrites on first use; other values already set in them are kept and only the
    // gradient changes.
    if (!Overwrites.ImageStyle) Overwrites.ImageStyle.emplace();
    Overwrites.ImageStyle->Gradient = gradient;
    Style();
}

void ButtonReplacementV2::SetHighlighted(bool highlighted) {
    if (ButtonReplacementV2UI* const view = Instance()) view->SetHighlighted(highlighted);
}

bool ButtonReplacementV2::EmitMonetaryValueNow(const SimpleMonetaryValueStructBased& value) {
    const IUIContext* const context = UIContext();
    // False if there is no particle manager, or if EmitMonetaryValue below can't start the
    // operation.
    return context && context->ParticleManager() &&
           EmitMonetaryValue(context->ParticleManager()->EmitMonetaryValue(value));
}

bool ButtonReplacementV2::EmitMonetaryValue(const std::shared_ptr<IParticleManagerIEmitOperation>& operation) {
    const ButtonReplacementV2UI* const view = Instance();
    if (!operation || !view) return false;
    const platform::Component* const parts[] = {
        view->Icon, view->Text, view->Icon2HardlyUsed, view->Text2HardlyUsed, view->Text3HardlyUsed, this};
    // ParticleEmitRT has priority. Without it, the first existing part in the order of the array
    // that has a RectTransform is the start, and this component's own object comes last. A
    // template with only Text, for example, lets the particles start at the text.
    const platform::RectTransform* start = view->ParticleEmitRT;
    for (const platform::Component* const part : parts)
        if (part && !start) start = part->Owner().Get<platform::RectTransform>();
    return start && operation->EmitNow(*start);
}

} // namespace kt7
