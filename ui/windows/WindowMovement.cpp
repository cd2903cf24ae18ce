#include "ui/windows/WindowMovement.h"

#include "core/callbacks/Guard.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/VirtualList.h"

#include <algorithm>

namespace kt7 {

using platform::CanvasGroup, platform::RectTransform, platform::Vector2;

namespace {

const RectTransform& ScreenOf(const RectTransform& view) {
    return *view.Owner().GetInParents<platform::Canvas>()->Root().Owner().Get<RectTransform>();
}

bool WasTappedAbove(const RectTransform& screen) {
    const platform::SceneObject* const tapped = platform::UiEvents::Now().Selected();
    const auto* const rect = tapped ? tapped->Get<RectTransform>() : nullptr;
    if (!rect) return false;
    const platform::Vector3 point =
        screen.PointToLocal(rect->PointToWorld(platform::Vector3(rect->LocalRect().Center(), 0)));
    return point.y > screen.LocalRect().Center().y;
}

} // namespace

WindowMovement::~WindowMovement() {
    if (tween_) tween_->OnKill({}).Kill(); // without the callback, since this object is being destroyed
}

void WindowMovement::Stop() {
    if (platform::Tween* const tween = std::exchange(tween_, nullptr)) tween->Kill();
}

// Changes to the state `after` and calls `onEnd` when the animation ends, or at once without one. The state comes
// first, since `onEnd` may open or close a window.
void WindowMovement::Run(const platform::Ref<platform::Tween>& tween, WindowStates after, const Action<>& onEnd) {
    const Action<> end = Fn(this, [this, after, onEnd] {
        state_ = after;
        tween_ = nullptr;
        const Action<> tell = onEnd; // a copy, since this lambda is destroyed with its tween
        Guarded("the end of a window's movement", [&tell] { tell(); });
    });
    if (!tween) return end();
    tween_ = tween;
    tween->OnKill([end] { end(); });
}

void WindowMovement::Open(RectTransform& view, const Action<>& onShown) {
    Stop();
    view_ = &view;
    state_ = WindowStates::ShownInTransition;
    platform::Ref<platform::Tween> tween;
    if (kind_ == WindowMovements::Fades && times_.FadeIn > 0) {
        auto& group = view.Owner().Add<CanvasGroup>();
        group.SetAlpha(0);
        tween = platform::AnimateAlpha(group, 1, times_.FadeIn);
    } else if (kind_ == WindowMovements::Slides && times_.MoveIn > 0) {
        fromAbove_ = WasTappedAbove(ScreenOf(view));
        view.SetAnchoredPosition(Outside());
        tween = platform::AnimateAnchoredPosition(view, {}, times_.MoveIn);
    }
    if (tween) {
        // In this frame, the view has only been created. Its lists and graphics are filled in the next one, when it
        // becomes visible.
        tween->SetDelay(platform::World::Now().Time().FrameSeconds());
        for (platform::VirtualList* const list : view.Owner().GetAllInChildren<platform::VirtualList>())
            list->FillNextFrame();
    }
    Run(tween, WindowStates::ShownFully, onShown);
}

void WindowMovement::Close(const Action<>& onHidden) {
    Stop();
    state_ = WindowStates::CloseInTransition;
    platform::Ref<platform::Tween> tween;
    RectTransform* const view = view_;
    CanvasGroup* const group = view ? view->Owner().Get<CanvasGroup>() : nullptr;
    if (group && kind_ == WindowMovements::Fades && times_.FadeOut > 0) {
        tween = platform::AnimateAlpha(*group, 0, times_.FadeOut);
    } else if (view && kind_ == WindowMovements::Slides && times_.MoveOut > 0) {
        const Vector2 outside = Outside();
        // A view that was still opening has a shorter way back.
        const float way = std::min((view->AnchoredPosition() - outside).Length() / outside.Length(), 1.0f);
        if (way > 0) tween = platform::AnimateAnchoredPosition(*view, outside, way * times_.MoveOut);
    }
    view_ = nullptr;
    Run(tween, WindowStates::NotShown, onHidden);
}

Vector2 WindowMovement::Outside() const {
    const float height = ScreenOf(*view_).Size().y;
    return {0, fromAbove_ ? height : -height};
}

} // namespace kt7
