#pragma once

#include "contracts/widgets/StylesV2.h"
#include "core/enums/ColorsV2.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/InputField.h"
#include "ui/widgets/base/EngineUIReplacementV2.h"
#include "ui/widgets/base/StateTransitions.h"
#include "ui/widgets/controls/InputFieldEncapsulationV2Callbacks.h"

#include <memory>
#include <optional>

namespace kt7 {

class ImageReplacementV2;
class TextReplacementV2;

// What an input field is configured with: its logic and, if wanted, a text and an icon that describe the field.
struct InputFieldReplacementV2Callbacks {
    using TextPtr = std::shared_ptr<const IString>;
    using Logic = std::shared_ptr<IInputFieldEncapsulationV2Callbacks>;

    explicit InputFieldReplacementV2Callbacks(Logic logic) : EncapsulationCallbacks(std::move(logic)) {}
    InputFieldReplacementV2Callbacks(TextPtr descriptiveText, Logic logic)
        : DescriptiveText(std::move(descriptiveText)), EncapsulationCallbacks(std::move(logic)) {}
    InputFieldReplacementV2Callbacks(TextPtr descriptiveText, const platform::Sprite& descriptiveSprite, Logic logic)
        : DescriptiveText(std::move(descriptiveText)),
          DescriptiveSprite(descriptiveSprite),
          EncapsulationCallbacks(std::move(logic)) {}
    InputFieldReplacementV2Callbacks(const platform::Sprite& descriptiveSprite, Logic logic)
        : DescriptiveSprite(descriptiveSprite), EncapsulationCallbacks(std::move(logic)) {}

    TextPtr DescriptiveText;
    platform::Sprite DescriptiveSprite;
    Logic EncapsulationCallbacks; // required
};

class InputFieldExtensionV2 final : public WithStateTransitions<platform::InputField> {
public:
    static void Describe(platform::Fields<InputFieldExtensionV2>& fields);
};

struct InputFieldStyleV2Overwrites {
    std::optional<ColorsV2> SelectionColor;
    static void Describe(platform::Fields<InputFieldStyleV2Overwrites>& fields);
};

// The component at the root of an input field's template. Each part but InputField may be missing.
class InputFieldReplacementV2UI final : public ComponentExtensionBase {
public:
    platform::Ref<InputFieldExtensionV2> InputField;
    platform::Ref<TextReplacementV2> DescriptiveText;
    platform::Ref<ImageReplacementV2> DescriptiveIcon;
    platform::Ref<TextReplacementV2> PlaceholderText;
    platform::Ref<TextReplacementV2> RealText; // shows what is typed

    void SetTheOneEncapsulationCallbacks(std::shared_ptr<IInputFieldEncapsulationV2Callbacks> callbacks);
    void SetNonUIValue();

    static void Describe(platform::Fields<InputFieldReplacementV2UI>& fields);

protected:
    void AwakeInternal() override;
    void StartInternal() override;
    void DestroyInternal() override;

private:
    void Unlisten();
    void OnEndEditInUI(const std::string& text);
    void OnIsInteractableChanged(bool interactable);

    std::shared_ptr<IInputFieldEncapsulationV2Callbacks> callbacks_;
};

// Placeholder in a template that creates an input field with one line of text, in one of the InputFieldStylesV2.
class InputFieldReplacementV2 final : public EngineUIReplacementV2<InputFieldReplacementV2UI> {
public:
    InputFieldStyleV2Overwrites Overwrites; // after a change, call ReapplyOverwrites

    InputFieldStylesV2 InputFieldStyle() const { return inputFieldStyle_; }
    void ReplaceInputFieldStyle(InputFieldStylesV2 inputFieldStyle); // nothing calls it so far

    void Reconfigure(const std::optional<InputFieldReplacementV2Callbacks>& callbacks);
    void ReapplyOverwrites(bool reconfigure = false); // nothing calls it so far

    static void Describe(platform::Fields<InputFieldReplacementV2>& fields);

protected:
    platform::SceneObject* TemplateObject() override;
    void Style() override;
    void Configure() override;

private:
    InputFieldStylesV2 inputFieldStyle_ = InputFieldStylesV2::InputOnly_Standard_H27;
    std::optional<InputFieldReplacementV2Callbacks> lastCallbacks_;
};

} // namespace kt7
