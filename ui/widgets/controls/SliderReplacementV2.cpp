/*
 * Joins a slider to the logic that owns its value. A move by the player is offered to the logic,
 * and a change in the logic moves the slider. Since both raise the same event of the slider, a
 * flag held while code moves it keeps such moves from going back to the logic. Text and effects
 * are updated in either case. The placeholder keeps the callbacks last given to it and passes them
 * to the view when it is configured.
 */
#include "ui/widgets/controls/SliderReplacementV2.h"

#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"

namespace kt7 {

SliderReplacementV2Callbacks::SliderReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text,
                                                           IconTypesV2 iconType, Logic logic)
    : Sprite(uiContext.UIManager()->GetIconTypeV2Sprite(iconType)),
      Text(std::move(text)),
      EncapsulationCallbacks(std::move(logic)) {}

void SliderExtensionV2::Describe(platform::Fields<SliderExtensionV2>& fields) { fields.Base<platform::Slider>(); }

void SliderReplacementV2UI::Describe(platform::Fields<SliderReplacementV2UI>& fields) {
    fields("Slider", &SliderReplacementV2UI::Slider).Mark("OrSelf");
    fields("Text", &SliderReplacementV2UI::Text).Optional();
    fields("TextWithValue", &SliderReplacementV2UI::TextWithValue).Optional();
    fields("Icon", &SliderReplacementV2UI::Icon).Optional();
    fields("PotentialEffects", &SliderReplacementV2UI::PotentialEffects).Optional();
}

void SliderReplacementV2UI::AwakeInternal() {
    if (Slider) Slider->Changed.Add([this](float value) { OnValueChangedInUI(value); }, this);
}

void SliderReplacementV2UI::StartInternal() {
    ComponentExtensionBase::StartInternal();
    if (Slider) Slider->SetStateTransitionHandler(StateTransitionHelper::HandlersOn(Owner()));
}

void SliderReplacementV2UI::DestroyInternal() { Unlisten(); }

void SliderReplacementV2UI::Unlisten() {
    if (!callbacks_) return;
    callbacks_->Unlisten(Bind<&SliderReplacementV2UI::OnValueChangedByNonUI>(this));
    callbacks_->IsInteractable().Unlisten(Bind<&SliderReplacementV2UI::OnIsInteractableChanged>(this));
}

void SliderReplacementV2UI::SetTheOneEncapsulationCallbacks(
    std::shared_ptr<ISliderEncapsulationV2Callbacks> callbacks) {
    // The listeners are already in place for this logic, so only the value is fetched again. Null
    // given twice does nothing.
    if (callbacks == callbacks_) // as when a list configures its rows again
        return callbacks_ ? OnValueChangedByNonUI(callbacks_->Get()) : void();
    Unlisten();
    callbacks_ = std::move(callbacks);
    if (!callbacks_ || !Slider) return;
    callbacks_->IsInteractable().Listen(Bind<&SliderReplacementV2UI::OnIsInteractableChanged>(this), true);
    // New limits can push the old value to another one. With the slider at 8 and a new range of 0
    // to 5, a change to 5 would otherwise reach the new logic as if the player had chosen it.
    changedByNonUI_ = true;
    Slider->SetWholeNumbers(callbacks_->IsWholeNumbersOnly());
    Slider->SetLimits(callbacks_->Range().Min(), callbacks_->Range().Max());
    changedByNonUI_ = false;
    callbacks_->Listen(Bind<&SliderReplacementV2UI::OnValueChangedByNonUI>(this), true);
}

// Passes a value that the player has chosen on to the logic, which may destroy this object. If code has moved the
// slider, only updates text and effects.
void SliderReplacementV2UI::OnValueChangedInUI(float value) {
    if (!callbacks_) return;
    const platform::Ref<SliderReplacementV2UI> self(this);
    const std::shared_ptr<ISliderEncapsulationV2Callbacks> callbacks = callbacks_;
    // While the flag is set, the setter isn't called and nothing counts as refused. If the player
    // drags from 3 to 7 and the logic refuses, with Get() still returning 3, the slider is moved
    // back under the flag and the resulting change shows 3.
    const bool refused = !changedByNonUI_ && !callbacks->SetAndReturnIfSet(value);
    if (!self) return;
    if (refused)
        OnValueChangedByNonUI(callbacks->Get());
    else
        Show(value);
}

void SliderReplacementV2UI::OnValueChangedByNonUI(float value) {
    // A slider that already has the value has no change to report, so text and effects are updated
    // directly. Otherwise the change event leads to Show.
    if (!Slider || Slider->Value() == value) return Show(value);
    changedByNonUI_ = true;
    // The range may have changed along with the value, so the limits go first: 15 doesn't fit into
    // 0 to 10 until they have grown to 0 to 20.
    Slider->SetLimits(callbacks_->Range().Min(), callbacks_->Range().Max());
    Slider->SetValue(value);
    changedByNonUI_ = false;
}

void SliderReplacementV2UI::Show(float value) {
    // Needs callbacks_ to be set. The logic is asked about effects only if the template has some.
    const bool effect = !PotentialEffects.empty() && callbacks_->IsEffectValue(value);
    for (const platform::Ref<EffectV2Base>& one : PotentialEffects)
        if (one) one->SetOrUnset(effect, EffectTypesV2::SliderEffect);
    if (TextWithValue) TextWithValue->Reconfigure(callbacks_->GetValueText(value));
}

void SliderReplacementV2UI::OnIsInteractableChanged(bool interactable) {
    if (Slider) Slider->SetInteractable(interactable);
}

void SliderReplacementV2::Describe(platform::Fields<SliderReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("SliderStyle", &SliderReplacementV2::sliderStyle_);
}

platform::SceneObject* SliderReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    return context && context->UIManager() ? context->UIManager()->GetSliderStyleV2Template(sliderStyle_) : nullptr;
}

void SliderReplacementV2::Reconfigure(const std::optional<SliderReplacementV2Callbacks>& callbacks) {
    lastCallbacks_ = callbacks;
    SetContainingSceneObjectActiveNonManually(callbacks.has_value());
    if (callbacks) ConfigureSafely();
}

void SliderReplacementV2::Configure() {
    SliderReplacementV2UI* const view = Instance();
    if (!view || !lastCallbacks_) return;
    if (view->Text) view->Text->Reconfigure(lastCallbacks_->Text);
    if (view->Icon) view->Icon->Reconfigure(ImageReplacementV2Callbacks(lastCallbacks_->Sprite));
    view->SetTheOneEncapsulationCallbacks(lastCallbacks_->EncapsulationCallbacks);
}

void SliderReplacementV2::ReplaceSlideStyle(SliderStylesV2 sliderStyle) {
    // TemplateObject reads the stored style, so it is set before the instance is replaced. An
    // unchanged style replaces nothing.
    if (std::exchange(sliderStyle_, sliderStyle) != sliderStyle) ReplaceInstance();
}

} // namespace kt7
