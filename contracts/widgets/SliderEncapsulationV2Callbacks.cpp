#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"

#include "core/texts/IString.h"

#include <limits>
#include <utility>

namespace kt7 {

namespace {

int32_t WholePart(float value) {
    constexpr float Limit = 2147483648.0f;
    if (!(value > -Limit)) return std::numeric_limits<int32_t>::min();
    return value < Limit ? int32_t(value) : std::numeric_limits<int32_t>::max();
}

} // namespace

ISliderEncapsulationV2Callbacks::~ISliderEncapsulationV2Callbacks() = default;

SliderEncapsulationV2CallbacksImplBase::SliderEncapsulationV2CallbacksImplBase(
    Func<float> getter, Action<float> setter, FloatRange range, bool defaultInteractable,
    Func<bool, float> isEffectValue, Func<std::shared_ptr<const IString>, float> getValueText,
    const ObservableObjectBaseContext& context)
    : isInteractable_(defaultInteractable, context),
      getter_(std::move(getter)),
      setter_(std::move(setter)),
      range_(range),
      isEffectValue_(std::move(isEffectValue)),
      getValueText_(std::move(getValueText)) {}

SliderEncapsulationV2CallbacksImplBase::~SliderEncapsulationV2CallbacksImplBase() = default;

bool SliderEncapsulationV2CallbacksImplBase::SetAndReturnIfSet(float value) {
    const auto getter = getter_;
    const float old = getter();
    setter_(value);
    const float kept = getter();
    if (kept != old) onValueChanged_.InvokeSnapshot("a listener of a slider", kept);
    return kept == value;
}

std::shared_ptr<const IString> SliderEncapsulationV2CallbacksImplBase::GetValueText(float value) {
    return getValueText_ ? getValueText_(value) : DirectString::Empty();
}

void SliderEncapsulationV2CallbacksImplBase::Listen(const Action<float>& onChanged, bool invokeNow) {
    if (invokeNow) onChanged(Get());
    onValueChanged_.Add(onChanged);
}

void SliderEncapsulationV2CallbacksImplBase::Unlisten(const Action<float>& onChanged) {
    onValueChanged_.RemoveLast(onChanged);
}

SliderEncapsulationV2CallbacksImplFloat::SliderEncapsulationV2CallbacksImplFloat(
    Func<float> getter, Action<float> setter, FloatRange range, bool defaultInteractable,
    const ObservableObjectBaseContext& context, Func<bool, float> isEffectValue,
    Func<std::shared_ptr<const IString>, float> getValueText)
    : SliderEncapsulationV2CallbacksImplBase(std::move(getter), std::move(setter), range, defaultInteractable,
                                             std::move(isEffectValue), std::move(getValueText), context) {}

SliderEncapsulationV2CallbacksImplInt::SliderEncapsulationV2CallbacksImplInt(Func<int32_t> getter,
                                                                             Action<int32_t> setter, IntRange range,
                                                                             bool defaultInteractable,
                                                                             const ObservableObjectBaseContext& context,
                                                                             Func<bool, int32_t> isEffectValue)
    : SliderEncapsulationV2CallbacksImplBase(
          Fn([getter] { return float(getter()); }), Fn([setter](float value) { setter(WholePart(value)); }),
          range.AsFloat(), defaultInteractable,
          Fn([isEffectValue](float value) { return isEffectValue(WholePart(value)); }), {}, context) {}

} // namespace kt7
