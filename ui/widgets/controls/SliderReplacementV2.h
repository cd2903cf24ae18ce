#pragma once

#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/StylesV2.h"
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

// What a slider shows, and the logic behind it.
struct SliderReplacementV2Callbacks {
    using TextPtr = std::shared_ptr<const IString>;
    using Logic = std::shared_ptr<ISliderEncapsulationV2Callbacks>;

    explicit SliderReplacementV2Callbacks(Logic logic) : EncapsulationCallbacks(std::move(logic)) {}
    SliderReplacementV2Callbacks(TextPtr text, Logic logic)
        : Text(std::move(text)), EncapsulationCallbacks(std::move(logic)) {}
    SliderReplacementV2Callbacks(TextPtr text, const platform::Sprite& sprite, Logic logic)
        : Sprite(sprite), Text(std::move(text)), EncapsulationCallbacks(std::move(logic)) {}
    SliderReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text, IconTypesV2 iconType, Logic logic);

    platform::Sprite Sprite;
    TextPtr Text;
    Logic EncapsulationCallbacks;
};

class SliderExtensionV2 final : public WithStateTransitions<platform::Slider> {
public:
    static void Describe(platform::Fields<SliderExtensionV2>& fields);
};

// The component at the root of a slider's template. Each part but Slider may be missing.
class SliderReplacementV2UI final : public ComponentExtensionBase {
public:
    platform::Ref<SliderExtensionV2> Slider;
    platform::Ref<TextReplacementV2> Text, TextWithValue;
    platform::Ref<ImageReplacementV2> Icon;
    std::vector<platform::Ref<EffectV2Base>> PotentialEffects; // set at values for which IsEffectValue is true

    void SetTheOneEncapsulationCallbacks(std::shared_ptr<ISliderEncapsulationV2Callbacks> callbacks);

    static void Describe(platform::Fields<SliderReplacementV2UI>& fields);

protected:
    void AwakeInternal() override;
    void StartInternal() override;
    void DestroyInternal() override;

private:
    void Unlisten();
    void OnValueChangedInUI(float value);
    void OnValueChangedByNonUI(float value);
    void OnIsInteractableChanged(bool interactable);
    void Show(float value); // updates effects and text

    bool changedByNonUI_ = false;
    std::shared_ptr<ISliderEncapsulationV2Callbacks> callbacks_;
};

// Placeholder in a template that creates a slider in one of the SliderStylesV2; read-only styles show progress. The
// value is owned by the logic.
class SliderReplacementV2 final : public EngineUIReplacementV2<SliderReplacementV2UI> {
public:
    SliderStylesV2 SliderStyle() const { return sliderStyle_; }
    void ReplaceSlideStyle(SliderStylesV2 sliderStyle); // nothing calls it so far

    void Reconfigure(const std::optional<SliderReplacementV2Callbacks>& callbacks);

    static void Describe(platform::Fields<SliderReplacementV2>& fields);

protected:
    platform::SceneObject* TemplateObject() override;
    void Style() override {}
    void Configure() override;

private:
    SliderStylesV2 sliderStyle_ = SliderStylesV2::LargeHandle_160_35;
    std::optional<SliderReplacementV2Callbacks> lastCallbacks_;
};

} // namespace kt7
