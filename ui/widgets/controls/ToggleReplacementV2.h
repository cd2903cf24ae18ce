#pragma once

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/widgets/StylesV2.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/enums/IconTypesV2.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/Control.h"
#include "ui/widgets/base/EngineUIReplacementV2.h"
#include "ui/widgets/base/StateTransitions.h"

#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

class EffectV2Base;
class IString;
class ImageReplacementV2;
class TextReplacementV2;

// What a toggle shows, and the logic behind it. Without a sprite, the picture of the template stays.
struct ToggleReplacementV2Callbacks {
    using TextPtr = std::shared_ptr<const IString>;
    using Logic = std::shared_ptr<IToggleEncapsulationV2Callbacks>;

    ToggleReplacementV2Callbacks(TextPtr text, Logic logic)
        : Text(std::move(text)), EncapsulationCallbacks(std::move(logic)) {}
    ToggleReplacementV2Callbacks(TextPtr text, const platform::Sprite& sprite, Logic logic)
        : Sprite(sprite), Text(std::move(text)), EncapsulationCallbacks(std::move(logic)) {}
    ToggleReplacementV2Callbacks(const platform::Sprite& sprite, Logic logic)
        : Sprite(sprite), EncapsulationCallbacks(std::move(logic)) {}
    ToggleReplacementV2Callbacks(TextPtr text, const platform::Sprite& sprite, const platform::Sprite& sprite2,
                                 const platform::Sprite& spriteCheckmark, Logic logic)
        : SpriteCheckmarkIfUsed(spriteCheckmark),
          Sprite(sprite),
          Sprite2(sprite2),
          Text(std::move(text)),
          EncapsulationCallbacks(std::move(logic)) {}
    // If only one icon is given, the toggle shows it in both states, unless its template sets a second icon.
    ToggleReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType, Logic logic)
        : ToggleReplacementV2Callbacks(uiContext, {}, iconType, iconType, std::move(logic)) {}
    ToggleReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType, IconTypesV2 iconType2, Logic logic)
        : ToggleReplacementV2Callbacks(uiContext, {}, iconType, iconType2, std::move(logic)) {}
    ToggleReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text, IconTypesV2 iconType, Logic logic)
        : ToggleReplacementV2Callbacks(uiContext, std::move(text), iconType, IconTypesV2::None, std::move(logic)) {}
    ToggleReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text, IconTypesV2 iconType, IconTypesV2 iconType2,
                                 Logic logic);

    platform::Sprite SpriteCheckmarkIfUsed, Sprite, Sprite2;
    TextPtr Text;
    Logic EncapsulationCallbacks;
};

class ToggleExtensionV2 final : public WithStateTransitions<platform::Toggle> {
public:
    platform::Ref<ImageReplacementV2> CheckedImage; // shown while the toggle is on

    void OnStart() override;
    static void Describe(platform::Fields<ToggleExtensionV2>& fields);
};

// The component at the root of a toggle's template. Each part but Toggle may be missing.
class ToggleReplacementV2UI final : public ComponentExtensionBase {
public:
    platform::Ref<ToggleExtensionV2> Toggle;
    platform::Ref<TextReplacementV2> DynamicText; // text that the logic changes with the value
    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ImageReplacementV2> Icon, Icon2, IconCheckmark;
    platform::Ref<EffectV2Base> HighlightEffect;
    std::vector<platform::Ref<EffectV2Base>> PotentialEffects; // set as ToggleEffect while the toggle is on
    platform::Ref<EffectV2Base> PotentialEffectOnChange;       // set as Default while the toggle is on

    void SetTheOneEncapsulationCallbacks(std::shared_ptr<IToggleEncapsulationV2Callbacks> callbacks);
    void SetHighlighted(bool highlighted);

    static void Describe(platform::Fields<ToggleReplacementV2UI>& fields);

protected:
    void AwakeInternal() override;
    void StartInternal() override;
    void DestroyInternal() override;

private:
    void Unlisten();
    void OnValueChangedInUI(bool value);
    void OnValueChangedByNonUI(bool value);
    void OnIsOnChanged(bool isOn);
    void OnDynamicTextChanged(const std::string& text);
    void OnIsInteractableChanged(bool interactable);

    bool changedByNonUI_ = false;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> callbacks_;
};

// Placeholder in a template that creates a toggle in one of the ToggleStylesV2. The value is owned by the logic: if
// that refuses a change, the toggle switches back.
class ToggleReplacementV2 final : public EngineUIReplacementV2<ToggleReplacementV2UI>, public IThumbnailToggle {
public:
    ToggleStylesV2 ToggleStyle() const { return toggleStyle_; }
    void ReplaceToggleStyle(ToggleStylesV2 toggleStyle); // nothing calls it so far

    void Reconfigure(const std::optional<ToggleReplacementV2Callbacks>& callbacks);
    void SetHighlighted(bool highlighted);

    void ShowSprite(const platform::Sprite& sprite,
                    const std::shared_ptr<IToggleEncapsulationV2Callbacks>& callbacks) override;
    void ShowNothing() override;

    static void Describe(platform::Fields<ToggleReplacementV2>& fields);

protected:
    platform::SceneObject* TemplateObject() override;
    void Style() override {}
    void Configure() override;

private:
    ToggleStylesV2 toggleStyle_ = ToggleStylesV2::Standard_160_55;
    std::optional<ToggleReplacementV2Callbacks> lastCallbacks_;
};

} // namespace kt7
