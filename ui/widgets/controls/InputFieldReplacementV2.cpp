/*
 * Joins a text field in the interface to the logic that owns its text. Reconfigure on the
 * placeholder stores the callbacks, and Configure hands them to the view, which asks the logic for
 * limit, placeholder, description and text. When the player ends an edit, the text goes back to
 * the logic, and after a refusal the field shows the logic's text again. The view listens to one
 * logic at a time and has to stop listening before that logic is swapped or the view goes away.
 */
#include "ui/widgets/controls/InputFieldReplacementV2.h"

#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"

namespace kt7 {

void InputFieldStyleV2Overwrites::Describe(platform::Fields<InputFieldStyleV2Overwrites>& fields) {
    fields("SelectionColor", &InputFieldStyleV2Overwrites::SelectionColor);
}

void InputFieldExtensionV2::Describe(platform::Fields<InputFieldExtensionV2>& fields) {
    fields.Base<platform::InputField>();
}

void InputFieldReplacementV2UI::Describe(platform::Fields<InputFieldReplacementV2UI>& fields) {
    fields("InputField", &InputFieldReplacementV2UI::InputField).Mark("OrSelf");
    fields("DescriptiveText", &InputFieldReplacementV2UI::DescriptiveText).Optional();
    fields("DescriptiveIcon", &InputFieldReplacementV2UI::DescriptiveIcon).Optional();
    fields("PlaceholderText", &InputFieldReplacementV2UI::PlaceholderText).Optional();
    fields("RealText", &InputFieldReplacementV2UI::RealText).Optional();
}

void InputFieldReplacementV2UI::AwakeInternal() {
    if (InputField) InputField->EndEdit.Add([this](const std::string& text) { OnEndEditInUI(text); }, this);
}

void InputFieldReplacementV2UI::StartInternal() {
    ComponentExtensionBase::StartInternal();
    if (InputField) InputField->SetStateTransitionHandler(StateTransitionHelper::HandlersOn(Owner()));
}

void InputFieldReplacementV2UI::DestroyInternal() { Unlisten(); }

// Finds the logic to leave through callbacks_, so it must run while the old pointer is still in
// place. With no logic set it does nothing.
void InputFieldReplacementV2UI::Unlisten() {
    if (callbacks_)
        callbacks_->IsInteractable().Unlisten(Bind<&InputFieldReplacementV2UI::OnIsInteractableChanged>(this));
}

void InputFieldReplacementV2UI::SetTheOneEncapsulationCallbacks(
    std::shared_ptr<IInputFieldEncapsulationV2Callbacks> callbacks) {
    Unlisten();
    callbacks_ = std::move(callbacks);
    // From here on both the logic and the field exist, which SetNonUIValue relies on because it
    // checks neither. Setting the same logic again repeats all the steps and puts Get() back into
    // the field.
    if (!callbacks_ || !InputField) return;
    InputField->SetCharacterLimit(callbacks_->MaxLength());
    callbacks_->IsInteractable().Listen(Bind<&InputFieldReplacementV2UI::OnIsInteractableChanged>(this), true);
    if (RealText) InputField->SetDisplay(RealText->GetInstanceThinkTwiceBeforeUsing());
    if (PlaceholderText) {
        PlaceholderText->Reconfigure(callbacks_->Placeholder());
        InputField->SetPlaceholder(PlaceholderText->GetInstanceThinkTwiceBeforeUsing());
    }
    // Runs after Configure has set its own icon, so an icon from the logic wins. Only nullopt
    // keeps the earlier image: IconTypesV2::None counts as a value and is applied too.
    if (const auto icon = callbacks_->DescriptiveIcon(); icon && DescriptiveIcon)
        DescriptiveIcon->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), *icon));
    if (DescriptiveText) DescriptiveText->Reconfigure(callbacks_->DescriptiveText());
    SetNonUIValue();
}

// Shows the logic's value. That doesn't set the value again, since the field reports only the player's edits.
void InputFieldReplacementV2UI::SetNonUIValue() { InputField->SetString(callbacks_->Get()); }

void InputFieldReplacementV2UI::OnEndEditInUI(const std::string& text) {
    if (!callbacks_) return;
    // The setter may destroy this view or give it other logic, so a local copy keeps the called
    // logic alive until the call returns. Afterwards self tells whether the view still exists to
    // be reset.
    const platform::Ref<InputFieldReplacementV2UI> self(this);
    const std::shared_ptr<IInputFieldEncapsulationV2Callbacks> callbacks = callbacks_;
    if (!callbacks->SetAndReturnIfSet(text) && self) SetNonUIValue();
}

void InputFieldReplacementV2UI::OnIsInteractableChanged(bool interactable) {
    if (InputField) InputField->SetInteractable(interactable);
}

void InputFieldReplacementV2::Describe(platform::Fields<InputFieldReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("InputFieldStyle", &InputFieldReplacementV2::inputFieldStyle_);
    fields("Overwrites", &InputFieldReplacementV2::Overwrites);
}

platform::SceneObject* InputFieldReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    return context && context->UIManager() ? context->UIManager()->GetInputFieldV2StyleTemplate(inputFieldStyle_)
                                           : nullptr;
}

void InputFieldReplacementV2::Style() {
    const InputFieldReplacementV2UI* const view = Instance();
    if (view && view->InputField && Overwrites.SelectionColor)
        view->InputField->SetSelectionColor(UIContext()->UIManager()->GetColorV2(*Overwrites.SelectionColor));
}

void InputFieldReplacementV2::Reconfigure(const std::optional<InputFieldReplacementV2Callbacks>& callbacks) {
    // Stored first because Configure takes no argument and reads only this copy. It also lets
    // ReapplyOverwrites configure again without the caller.
    lastCallbacks_ = callbacks;
    SetContainingSceneObjectActiveNonManually(callbacks.has_value());
    if (callbacks) ConfigureSafely();
}

void InputFieldReplacementV2::Configure() {
    InputFieldReplacementV2UI* const view = Instance();
    if (!view || !lastCallbacks_) return;
    if (view->DescriptiveText) view->DescriptiveText->Reconfigure(lastCallbacks_->DescriptiveText);
    if (view->DescriptiveIcon)
        view->DescriptiveIcon->Reconfigure(ImageReplacementV2Callbacks(lastCallbacks_->DescriptiveSprite));
    view->SetTheOneEncapsulationCallbacks(lastCallbacks_->EncapsulationCallbacks);
}

void InputFieldReplacementV2::ReplaceInputFieldStyle(InputFieldStylesV2 inputFieldStyle) {
    // The new style is stored before the instance is replaced, since TemplateObject picks the
    // template by this field. The exchange yields the old style, so asking for the current style
    // again leaves the instance alone.
    if (std::exchange(inputFieldStyle_, inputFieldStyle) != inputFieldStyle) ReplaceInstance();
}

void InputFieldReplacementV2::ReapplyOverwrites(bool reconfigure) {
    Style();
    if (reconfigure && lastCallbacks_) ConfigureSafely();
}

} // namespace kt7
