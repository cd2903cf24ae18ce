/*
 * Shows a specification's value on a slider, a warning effect and, in the derived class, a ring.
 * Reconfigure moves the listener from the old specification to the new one and draws once; after
 * that, a notification runs the virtual OnConfigure, which reads everything afresh from the
 * specification. Optional widgets are skipped when absent.
 */
#include "ui/widgets/displays/ProgressIndicatorV2.h"

#include "core/observables/ObservableObjectBase.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

namespace kt7 {

void ProgressIndicatorV2::Describe(platform::Fields<ProgressIndicatorV2>& fields) {
    fields.Base<WithUI>();
    fields("Slider", &ProgressIndicatorV2::Slider).Optional();
    fields("EffectWarning", &ProgressIndicatorV2::EffectWarning).Optional();
}

void ProgressIndicatorV2::DestroyInternal() {
    if (specification_) specification_->Unlisten(Bind<&ProgressIndicatorV2::OnConfigure>(this));
}

void ProgressIndicatorV2::Reconfigure(std::shared_ptr<ProgressIndicatorV2ISpecification> specification) {
    // Leaving the old specification first keeps it from redrawing this indicator later. A null
    // argument only detaches: the widgets keep what they last showed.
    if (specification_) specification_->Unlisten(Bind<&ProgressIndicatorV2::OnConfigure>(this));
    specification_ = std::move(specification);
    if (!specification_) return;
    specification_->Listen(Bind<&ProgressIndicatorV2::OnConfigure>(this), false);
    OnConfigure(); // not by Listen, which might call it several times
}

void ProgressIndicatorV2::OnConfigure() {
    if (!specification_) return;
    if (Slider) {
        // Both lambdas share ownership of the specification, so the slider can go on reading it
        // even after specification_ is replaced.
        const auto value = Fn([shown = specification_] { return shown->ValueFrom0To1(); });
        const auto text =
            Fn([shown = specification_](float) { return AsDirectString(shown->GetText(Versions::Default)); });
        Slider->Reconfigure(SliderReplacementV2Callbacks(
            *UIContext(), {}, specification_->IconTypeV2(),
            std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(value, Action<float>(), FloatRange::ZeroToOne(),
                                                                      false, UIContext()->ObservableObjectContext(),
                                                                      Func<bool, float>(), text)));
    }
    if (EffectWarning) EffectWarning->SetOrUnset(specification_->IsWarning());
}

void ProgressIndicatorV2InnerProgress::Describe(platform::Fields<ProgressIndicatorV2InnerProgress>& fields) {
    fields.Base<ProgressIndicatorV2>();
    fields("ImageRoundProgress", &ProgressIndicatorV2InnerProgress::ImageRoundProgress).Optional();
    fields("MinFill", &ProgressIndicatorV2InnerProgress::MinFill);
    fields("MaxFill", &ProgressIndicatorV2InnerProgress::MaxFill);
}

void ProgressIndicatorV2InnerProgress::OnConfigure() {
    ProgressIndicatorV2::OnConfigure();
    platform::Image* const ring = ImageRoundProgress ? ImageRoundProgress->GetInstanceThinkTwiceBeforeUsing() : nullptr;
    // The early return in the base method does not end this one, so a missing specification is
    // checked again.
    if (!ring || !Specification()) return;
    ring->SetFillMethod(platform::FillMethods::Radial);
    // Maps 0 to 1 onto MinFill to MaxFill: with 0.1 and 0.9, a value of 0.25 fills 0.1 + 0.25 *
    // 0.8 = 0.3 of the ring.
    ring->SetFillAmount(MinFill + Specification()->ValueFrom0To1() * (MaxFill - MinFill));
}

} // namespace kt7
