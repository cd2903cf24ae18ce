#pragma once

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "contracts/widgets/StylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/Control.h"
#include "ui/widgets/base/EngineUIReplacementV2.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/StateTransitions.h"

#include <memory>
#include <optional>

namespace kt7 {

class EffectV2Base;
class IParticleManagerIEmitOperation;
class IString;
class SimpleMonetaryValueStructBased;
class TextReplacementV2;

// What a button shows and does. Null texts are hidden.
struct ButtonReplacementV2Callbacks {
    using TextPtr = std::shared_ptr<const IString>;

    explicit ButtonReplacementV2Callbacks(ButtonEncapsulationV2Callbacks encapsulationCallbacks)
        : EncapsulationCallbacks(std::move(encapsulationCallbacks)) {}
    ButtonReplacementV2Callbacks(TextPtr text, ButtonEncapsulationV2Callbacks encapsulationCallbacks)
        : Text(std::move(text)), EncapsulationCallbacks(std::move(encapsulationCallbacks)) {}
    ButtonReplacementV2Callbacks(const platform::Sprite& sprite, ButtonEncapsulationV2Callbacks encapsulationCallbacks,
                                 TextPtr text = {}, TextPtr text2 = {}, TextPtr text3 = {},
                                 const platform::Sprite& sprite2 = {}, bool specialEffect = false)
        : SpecialEffect(specialEffect),
          Sprite(sprite),
          Sprite2(sprite2),
          Text(std::move(text)),
          Text2(std::move(text2)),
          Text3(std::move(text3)),
          EncapsulationCallbacks(std::move(encapsulationCallbacks)) {}
    ButtonReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType,
                                 ButtonEncapsulationV2Callbacks encapsulationCallbacks);
    ButtonReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType, TextPtr text,
                                 ButtonEncapsulationV2Callbacks encapsulationCallbacks, TextPtr text2 = {},
                                 TextPtr text3 = {}, std::optional<IconTypesV2> iconType2 = {},
                                 bool specialEffect = false);

    bool SpecialEffect = false;
    platform::Sprite Sprite, Sprite2;
    TextPtr Text, Text2, Text3;
    ButtonEncapsulationV2Callbacks EncapsulationCallbacks;
};

class ButtonExtensionV2 final : public WithStateTransitions<platform::Button> {
public:
    static void Describe(platform::Fields<ButtonExtensionV2>& fields);
};

// Changes that a single button makes to its style: only to the image ImageThatCanBeStyled.
struct ButtonStyleV2Overwrites {
    std::optional<ImageStyleV2Overwrites> ImageStyle;
    static void Describe(platform::Fields<ButtonStyleV2Overwrites>& fields);
};

// The component at the root of a button's template. Each part but Button may be missing.
class ButtonReplacementV2UI final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonExtensionV2> Button;
    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ImageReplacementV2> Icon;
    platform::Ref<ImageReplacementV2> ImageThatCanBeStyled; // mostly the button's face
    platform::Ref<TextReplacementV2> Text2HardlyUsed;
    platform::Ref<ImageReplacementV2> Icon2HardlyUsed;
    platform::Ref<TextReplacementV2> Text3HardlyUsed;
    platform::Ref<EffectV2Base> HighlightEffect;
    platform::Ref<EffectV2Base> PotentialSpecialEffect;
    platform::Ref<platform::RectTransform> ParticleEmitRT; // where flying coins and diamonds start

    void SetTheOneEncapsulationCallbacks(const ButtonEncapsulationV2Callbacks& callbacks);
    void OnButtonClickedInUI();
    void SetHighlighted(bool highlighted);

    static void Describe(platform::Fields<ButtonReplacementV2UI>& fields);

protected:
    void AwakeInternal() override;
    void StartInternal() override;
    void DestroyInternal() override;

private:
    void OnCanExecuteNowChanged(bool enabled);

    ButtonEncapsulationV2Callbacks callbacks_;
    std::shared_ptr<IObservableObject<bool>> canExecute_; // the one of callbacks_
};

// Placeholder in a template that creates a button in one of the ButtonStylesV2.
class ButtonReplacementV2 final : public EngineUIReplacementV2<ButtonReplacementV2UI> {
public:
    ButtonStyleV2Overwrites Overwrites; // after a change, call ReapplyOverwrites

    ButtonStylesV2 ButtonStyle() const { return buttonStyle_; }
    // Changes the style. Without `callbacks`, the button keeps the last ones.
    void ReplaceButtonStyle(ButtonStylesV2 buttonStyle,
                            const std::optional<ButtonReplacementV2Callbacks>& callbacks = {});

    // Without callbacks, the button is hidden.
    void Reconfigure(const std::optional<ButtonReplacementV2Callbacks>& callbacks);

    void ReapplyOverwrites(bool reconfigure = false); // nothing calls it so far
    void SetGradient(GradientStylesV2 gradient);
    void SetHighlighted(bool highlighted);

    // Lets coins or diamonds fly from the button to the money display.
    bool EmitMonetaryValueNow(const SimpleMonetaryValueStructBased& value);
    bool EmitMonetaryValue(const std::shared_ptr<IParticleManagerIEmitOperation>& operation);

    static void Describe(platform::Fields<ButtonReplacementV2>& fields);

protected:
    platform::SceneObject* TemplateObject() override;
    void Style() override;
    void Configure() override;
    void OnInflated() override;

private:
    ImageStyleV2Overwrites templateImageStyle_;
    ButtonStylesV2 buttonStyle_ = ButtonStylesV2::Square_80_84;
    std::optional<ButtonReplacementV2Callbacks> lastCallbacks_;
};

} // namespace kt7
