#include "game/containers/base/ContainerSizeClasses.h"

#include "contracts/containers/ContainerSizeRanges.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "core/helpers/RoundingHelper.h"

#include <utility>

namespace kt7 {

namespace {

using SetSide = std::function<void(int32_t)>;

std::unique_ptr<ISliderEncapsulationV2Callbacks> NewSlider(std::function<int32_t()> getter, SetSide setter,
                                                           IntRange range, std::function<bool(int32_t)> isInEffectFunc,
                                                           const ObservableObjectBaseContext& context) {
    Func<bool, int32_t> isInEffect;
    if (isInEffectFunc) isInEffect = Fn(std::move(isInEffectFunc));
    return std::make_unique<SliderEncapsulationV2CallbacksImplInt>(Fn(std::move(getter)), Fn(std::move(setter)), range,
                                                                   true, context, std::move(isInEffect));
}

// Rounds `exact` up or down, whichever is closer to `present`, and keeps the result within `range`.
int32_t FitSide(int32_t present, float exact, IntRange range) {
    const int32_t lower = range.Clamp(RoundingHelper::RoundToInt(exact, RoundingOptions::RoundDown));
    const int32_t upper = range.Clamp(RoundingHelper::RoundToInt(exact, RoundingOptions::RoundUp));
    if (present == lower || present == upper) return present;
    return present > upper ? upper : lower;
}

} // namespace

std::unique_ptr<IContainerSize> AsComplexClass(const SimpleContainerSizeStructBased& size) {
    switch (size.Type) {
    case IContainerSizeTypes::Rect: return std::make_unique<RectContainerSizeClassBased>(size.Rect);
    case IContainerSizeTypes::Round: return std::make_unique<RoundContainerSizeClassBased>(size.Round);
    default: return nullptr;
    }
}

bool HasSidesWithin(const SimpleContainerSizeStructBased& size, IntRange range) {
    const auto areWithin = [&](auto... sides) { return (range.IsWithinRange(sides) && ...); };
    switch (size.Type) {
    case IContainerSizeTypes::Rect: return areWithin(size.Rect.XInternal, size.Rect.YInternal, size.Rect.ZInternal);
    case IContainerSizeTypes::Round: return areWithin(size.Round.RadiusInternal, size.Round.HeightInternal);
    default: return false;
    }
}

SimpleContainerSizeStructBased RectContainerSizeClassBased::AsStruct() const {
    return SimpleContainerSizeStructBased::CreateRect(size_);
}

bool RectContainerSizeClassBased::SetXInternal(int32_t value, const RectContainerSizeRangeStructBased& range) {
    SetXInternal(range.XInternalRange.Clamp(value));
    return XInternal() == value;
}
bool RectContainerSizeClassBased::SetYInternal(int32_t value, const RectContainerSizeRangeStructBased& range) {
    SetYInternal(range.YInternalRange.Clamp(value));
    return YInternal() == value;
}
bool RectContainerSizeClassBased::SetZInternal(int32_t value, const RectContainerSizeRangeStructBased& range) {
    SetZInternal(range.ZInternalRange.Clamp(value));
    return ZInternal() == value;
}

std::unique_ptr<ISliderEncapsulationV2Callbacks> RectContainerSizeClassBased::GetNewSliderEncapsulationV2CallbacksX(
    const ObservableObjectBaseContext& context, const RectContainerSizeRangeStructBased& range,
    std::optional<float> aspectRatioToKeep, float additionalHeightInCentimetresForAspectAwareSizeCalculation,
    std::function<bool(int32_t)> isInEffectFunc) {
    const auto set = [this, range, aspectRatioToKeep,
                      additionalHeightInCentimetresForAspectAwareSizeCalculation](int32_t value) {
        SetXInternal(value, range);
        if (aspectRatioToKeep)
            ApplyAspectRatioPreferringX(*aspectRatioToKeep, additionalHeightInCentimetresForAspectAwareSizeCalculation,
                                        range);
    };
    return NewSlider([this] { return XInternal(); }, set, range.XInternalRange, std::move(isInEffectFunc), context);
}
std::unique_ptr<ISliderEncapsulationV2Callbacks> RectContainerSizeClassBased::GetNewSliderEncapsulationV2CallbacksY(
    const ObservableObjectBaseContext& context, const RectContainerSizeRangeStructBased& range,
    std::optional<float> aspectRatioToKeep, float additionalHeightInCentimetresForAspectAwareSizeCalculation,
    std::function<bool(int32_t)> isInEffectFunc) {
    const auto set = [this, range, aspectRatioToKeep,
                      additionalHeightInCentimetresForAspectAwareSizeCalculation](int32_t value) {
        SetYInternal(value, range);
        if (aspectRatioToKeep)
            ApplyAspectRatioPreferringY(*aspectRatioToKeep, additionalHeightInCentimetresForAspectAwareSizeCalculation,
                                        range);
    };
    return NewSlider([this] { return YInternal(); }, set, range.YInternalRange, std::move(isInEffectFunc), context);
}
std::unique_ptr<ISliderEncapsulationV2Callbacks>
RectContainerSizeClassBased::GetNewSliderEncapsulationV2CallbacksZ(const ObservableObjectBaseContext& context,
                                                                   const RectContainerSizeRangeStructBased& range,
                                                                   std::function<bool(int32_t)> isInEffectFunc) {
    return NewSlider([this] { return ZInternal(); }, [this, range](int32_t value) { SetZInternal(value, range); },
                     range.ZInternalRange, std::move(isInEffectFunc), context);
}

void RectContainerSizeClassBased::ApplyAspectRatioPreferringX(
    float aspectRatio, float additionalHeightInCentimetresForAspectAwareSizeCalculation,
    const RectContainerSizeRangeStructBased& range) {
    const float additionalHeight = additionalHeightInCentimetresForAspectAwareSizeCalculation / InternalToCentimetres;
    const float y = static_cast<float>(XInternal()) / aspectRatio - additionalHeight;
    SetYInternal(RoundingHelper::RoundToInt(y, RoundingOptions::RoundArithmetic), range);
    const float x = (additionalHeight + static_cast<float>(YInternal())) * aspectRatio;
    SetXInternal(FitSide(XInternal(), x, range.XInternalRange));
}
void RectContainerSizeClassBased::ApplyAspectRatioPreferringY(
    float aspectRatio, float additionalHeightInCentimetresForAspectAwareSizeCalculation,
    const RectContainerSizeRangeStructBased& range) {
    const float additionalHeight = additionalHeightInCentimetresForAspectAwareSizeCalculation / InternalToCentimetres;
    const float x = (additionalHeight + static_cast<float>(YInternal())) * aspectRatio;
    SetXInternal(RoundingHelper::RoundToInt(x, RoundingOptions::RoundArithmetic), range);
    const float y = static_cast<float>(XInternal()) / aspectRatio - additionalHeight;
    SetYInternal(FitSide(YInternal(), y, range.YInternalRange));
}

SimpleContainerSizeStructBased RoundContainerSizeClassBased::AsStruct() const {
    return SimpleContainerSizeStructBased::CreateRound(size_);
}

bool RoundContainerSizeClassBased::SetRadiusInternal(int32_t value, const RoundContainerSizeRangeStructBased& range) {
    SetRadiusInternal(range.RadiusInternalRange.Clamp(value));
    return RadiusInternal() == value;
}
bool RoundContainerSizeClassBased::SetHeightInternal(int32_t value, const RoundContainerSizeRangeStructBased& range) {
    SetHeightInternal(range.HeightInternalRange.Clamp(value));
    return HeightInternal() == value;
}

std::unique_ptr<ISliderEncapsulationV2Callbacks>
RoundContainerSizeClassBased::GetNewSliderEncapsulationV2CallbacksRadius(
    const ObservableObjectBaseContext& context, const RoundContainerSizeRangeStructBased& range,
    std::function<bool(int32_t)> isInEffectFunc) {
    return NewSlider([this] { return RadiusInternal(); },
                     [this, range](int32_t value) { SetRadiusInternal(value, range); }, range.RadiusInternalRange,
                     std::move(isInEffectFunc), context);
}
std::unique_ptr<ISliderEncapsulationV2Callbacks>
RoundContainerSizeClassBased::GetNewSliderEncapsulationV2CallbacksHeight(
    const ObservableObjectBaseContext& context, const RoundContainerSizeRangeStructBased& range,
    std::function<bool(int32_t)> isInEffectFunc) {
    return NewSlider([this] { return HeightInternal(); },
                     [this, range](int32_t value) { SetHeightInternal(value, range); }, range.HeightInternalRange,
                     std::move(isInEffectFunc), context);
}

} // namespace kt7
