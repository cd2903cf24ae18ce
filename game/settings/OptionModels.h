/*
 * Connects the widgets of the settings windows to single options through a getter and a setter, so
 * that OptionToggle needs no copy of the value. Whatever these functions refer to has to live as
 * long as the model.
 */
#pragma once

#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"

namespace kt7 {

// The model of a toggle in the settings windows, which reads and writes one setting
class OptionToggle final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    OptionToggle(Func<bool> getter, Action<bool> setter, bool interactable, const ObservableObjectBaseContext& context)
        : ToggleEncapsulationV2CallbacksSimpleBase(interactable, context),
          getter_(std::move(getter)),
          setter_(std::move(setter)) {}

    bool Get() override { return getter_(); }
    bool SetAndReturnIfSet(bool value) override {
        setter_(value);
        // Reads the value back instead of passing on the argument, so listeners hear what really
        // holds even if the setter has stored something else.
        InvokeOnChanged(Get());
        return true;
    }

private:
    Func<bool> getter_;
    Action<bool> setter_;
};

inline std::shared_ptr<ISliderEncapsulationV2Callbacks> MakeOptionSlider(Func<float> getter, Action<float> setter,
                                                                         const ObservableObjectBaseContext& context) {
    return std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(std::move(getter), std::move(setter),
                                                                     FloatRange::ZeroToOne(), true, context);
}

} // namespace kt7
