/*
 * Animates the alpha of a CanvasGroup, with one tween at a time: each new fade kills the previous
 * one. The end callback waits in `onEnd_` until OnFaded takes it.
 */
#include "ui/widgets/base/FadableUI.h"

#include "core/analytics/IAnalyticsManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Canvas.h"

#include <utility>

namespace kt7 {

void FadableUI::Describe(platform::Fields<FadableUI>& fields) {
    fields("SceneObject", &FadableUI::SceneObject).Optional();
}

void FadableUI::AwakeInternal() {
    if (!SceneObject) SceneObject = &Owner();
    canvasGroup_ = &SceneObject->Add<platform::CanvasGroup>();
}

void FadableUI::FadeIn(float seconds) {
    onEnd_ = nullptr;
    Fade(true, seconds);
}

void FadableUI::FadeOut(float seconds, Action<> onEnd) {
    // If A waits and a second fade-out brings B, the new tween's end calls A, then B.
    if (onEnd_) // a fade-out is running: this one continues it
        onEnd = Fn([first = std::move(onEnd_), onEnd = std::move(onEnd)] { first(), onEnd(); });
    onEnd_ = std::move(onEnd);
    Fade(false, seconds);
}

void FadableUI::Fade(bool in, float seconds) {
    if (tween_) tween_->Kill();
    if (!canvasGroup_) return;
    canvasGroup_->SetBlocksRaycasts(in);
    canvasGroup_->SetInteractable(in);
    const auto tween = platform::AnimateAlpha(*canvasGroup_, in ? 1 : 0, seconds == -1 ? 0.1f : seconds);
    tween->SetEase(platform::Eases::QuintInOut).OnComplete([this] { OnFaded(); });
    tween_ = tween;
}

void FadableUI::OnFaded() {
    IUIContext* const context = UIContext();
    try {
        // Emptied before the call, so a callback that starts another fade-out isn't chained to
        // itself.
        std::exchange(onEnd_, {})();
    } catch (...) {
        if (context && context->AnalyticsManager())
            context->AnalyticsManager()->ReportException(std::current_exception());
    }
}

void FadableUI::DestroyInternal() {
    // The tween's completion handler holds `this`, so it mustn't outlive the component.
    if (tween_) tween_->Kill();
}

} // namespace kt7
