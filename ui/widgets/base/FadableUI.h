#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Tween.h"

namespace platform {
class CanvasGroup;
}

namespace kt7 {

// Fades a part of the UI in and out. This part ignores touches from the start of a fade-out until the next fade-in.
class FadableUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::SceneObject> SceneObject; // null: the component's own object

    // `seconds` is the duration; -1 means 0.1 s.
    void FadeIn(float seconds);
    // `onEnd` is called when the fade-out has ended, unless FadeIn is called before.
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
    Action<> onEnd_; // called at the end of the running fade-out
};

} // namespace kt7
