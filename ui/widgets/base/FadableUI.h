#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Tween.h"

namespace platform {
class CanvasGroup;
}

namespace kt7 {

// Fades a part of the UI in and out. It takes touches from the start of fading in to the start of fading out.
class FadableUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::SceneObject> SceneObject; // none: its own

    // -1: the usual 0.1 s.
    void FadeIn(float seconds);
    // The action runs unless fading in comes between.
    void FadeOut(float seconds, Action<> onEnd = {});

    static void Describe(platform::Fields<FadableUI>& fields);

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

private:
    void Fade(bool in, float seconds);
    void OnFaded();

    platform::Ref<platform::CanvasGroup> canvasGroup_;
    platform::Ref<platform::Tween> tween_;
    Action<> onEnd_; // of the fade-out that runs
};

} // namespace kt7
