#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/callbacks/CallbackTarget.h"
#include "platform/base/NamedEnum.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Tween.h"

#include <functional>

namespace platform {
class RectTransform;
}

namespace kt7 {

PLATFORM_ENUM(WindowMovements, int32_t, Slides, Fades, None)

// Durations of the windows' animations, and of a slow double click, in seconds.
struct WindowTimes {
    float FadeIn = 0.2f, FadeOut = 0.2f, MoveIn = 0.2f, MoveOut = 0.2f, DoubleClick = 0.5f;
    static constexpr WindowTimes None() { return {0, 0, 0, 0, 0}; } // for tests
};

// Opens and closes a window's view, usually with an animation, and knows the window's state.
class WindowMovement : public CallbackTarget {
public:
    WindowMovement(WindowMovements kind, WindowTimes times) : kind_(kind), times_(times) {}
    ~WindowMovement();

    WindowStates State() const { return state_; }

    // Open and Close call their callback at the end of the animation, or as soon as another call interrupts it. If
    // there is no animation, they call it before they return. It isn't called if this object is destroyed first.
    void Open(platform::RectTransform& view, const Action<>& onShown);
    void Close(const Action<>& onHidden);

private:
    void Run(const platform::Ref<platform::Tween>& tween, WindowStates after, const Action<>& onEnd);
    void Stop();
    platform::Vector2 Outside() const;

    const WindowMovements kind_;
    const WindowTimes times_;
    WindowStates state_ = WindowStates::NotShown;
    platform::Ref<platform::RectTransform> view_;
    platform::Ref<platform::Tween> tween_;
    bool fromAbove_ = false;
};

} // namespace kt7
