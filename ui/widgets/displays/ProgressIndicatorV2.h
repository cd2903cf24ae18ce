#pragma once

#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"
#include "ui/widgets/compounds/WithUI.h"

#include <memory>

namespace kt7 {

class EffectV2Base;
class ImageReplacementV2;
class SliderReplacementV2;

// A read-only bar that shows one value of a creature, a container or a mission, with a warning if the value is too low.
class ProgressIndicatorV2 : public WithUI {
public:
    using ISpecification = ProgressIndicatorV2ISpecification;
    using Versions = ProgressIndicatorV2Versions;

    platform::Ref<SliderReplacementV2> Slider;
    platform::Ref<EffectV2Base> EffectWarning;

    void Reconfigure(std::shared_ptr<ProgressIndicatorV2ISpecification> specification);
    static void Describe(platform::Fields<ProgressIndicatorV2>& fields);

protected:
    void DestroyInternal() override;
    virtual void OnConfigure();

    const std::shared_ptr<ProgressIndicatorV2ISpecification>& Specification() const { return specification_; }

private:
    std::shared_ptr<ProgressIndicatorV2ISpecification> specification_;
};

// A ProgressIndicatorV2 that also shows the value as a ring. No window shows it so far.
class ProgressIndicatorV2InnerProgress final : public ProgressIndicatorV2 {
public:
    platform::Ref<ImageReplacementV2> ImageRoundProgress;
    float MinFill = 0, MaxFill = 1;
    static void Describe(platform::Fields<ProgressIndicatorV2InnerProgress>& fields);

protected:
    void OnConfigure() override;
};

} // namespace kt7
