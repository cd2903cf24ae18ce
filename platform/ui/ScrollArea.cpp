#include "platform/ui/ScrollArea.h"

#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/UiState.h"

#include <algorithm>
#include <cmath>

namespace platform {
namespace {

constexpr float HalfLife = 0.25f; // of the speed, in seconds
constexpr float ReturnRate = 25;  // beyond the end: all but 1 % of the way back in 0.2 s
constexpr float WheelStep = 40;   // units per notch
constexpr float Slowest = 5, Nearest = 0.5f;

} // namespace

void ScrollArea::Switched(bool on) {
    std::vector<ScrollArea*>& areas = UiState::Now().ScrollAreas;
    std::erase(areas, this);
    if (on) areas.push_back(this);
    if (!on) dragging_ = false, speed_ = {};
}

// Of the viewport; x counts to the left, as the content moves.
Vector2 ScrollArea::ToUnits(Vector2 pixels) const {
    const RectTransform* viewport = const_cast<ScrollArea*>(this)->Params().Viewport;
    if (!viewport) return {};
    const Vector3 units = viewport->VectorToLocal(Vector3(pixels));
    return {-units.x, units.y};
}

void ScrollArea::OnPointerPress(const PointerEvent&) { StopMovement(); }

void ScrollArea::OnBeginDrag(const PointerEvent&) {
    if (!Params().DragEnabled) return;
    dragging_ = true;
    speed_ = moved_ = {};
    dragOffset_ = Offset();
}

void ScrollArea::OnDrag(const PointerEvent& event) {
    if (!dragging_) return;
    const Vector2 delta = ToUnits(event.Delta) * Axes();
    dragOffset_ += delta;
    moved_ += delta;
    const Vector2 range = Range();
    Vector2 shown = dragOffset_;
    for (const int axis : {0, 1}) { // beyond an elastic end it follows half as far
        const float end = Clamp(shown[axis], 0.0f, range[axis]);
        shown[axis] = Params().Elastic ? end + (shown[axis] - end) / 2 : end;
    }
    SetOffset(shown);
}

void ScrollArea::OnEndDrag(const PointerEvent&) { dragging_ = false; }

void ScrollArea::OnScroll(const PointerEvent& event) {
    if (!Params().ScrollEnabled) return;
    Vector2 by{event.Scroll.x * WheelStep, -event.Scroll.y * WheelStep};
    if (Axes().y == 0 && by.x == 0) by.x = by.y; // a wheel moves a list that lies, too
    const Vector2 range = Range();
    Vector2 offset = Offset() + by * Axes();
    for (const int axis : {0, 1}) offset[axis] = Clamp(offset[axis], 0.0f, range[axis]);
    StopMovement();
    SetOffset(offset);
}

void ScrollArea::Move(float seconds) {
    if (dragging_ && !Params().DragEnabled) dragging_ = false;
    if (dragging_) {
        const Vector2 now = std::exchange(moved_, Vector2()) / std::max(seconds, 1e-4f);
        speed_ = Lerp(speed_, now, Clamp01(seconds * 10));
        return;
    }
    const Vector2 range = Range(), before = Offset();
    Vector2 offset = before;
    for (const int axis : {0, 1}) {
        if (Axes()[axis] == 0) continue;
        const float end = Clamp(offset[axis], 0.0f, range[axis]);
        if (offset[axis] != end) { // back to the end
            speed_[axis] = 0;
            const float rest = (offset[axis] - end) * std::exp(-ReturnRate * seconds);
            offset[axis] = std::fabs(rest) < Nearest || !Params().Elastic ? end : end + rest;
            continue;
        }
        if (speed_[axis] == 0) continue;
        offset[axis] += speed_[axis] * seconds;
        speed_[axis] *= std::exp2(-seconds / HalfLife);
        if (std::fabs(speed_[axis]) < Slowest) speed_[axis] = 0;
        if (!Params().Elastic && offset[axis] != Clamp(offset[axis], 0.0f, range[axis])) {
            offset[axis] = Clamp(offset[axis], 0.0f, range[axis]);
            speed_[axis] = 0;
        }
    }
    if (offset != before) SetOffset(offset);
}

namespace {

// The content's rectangle as the viewport sees it: lower left and upper right.
std::pair<Vector2, Vector2> Corners(const RectTransform& viewport, const RectTransform& content) {
    const Rect rect = content.LocalRect();
    const Vector2 a = viewport.PointToLocal(content.PointToWorld(Vector3(rect.Min()))).XY();
    const Vector2 b = viewport.PointToLocal(content.PointToWorld(Vector3(rect.Max()))).XY();
    return {{Min(a.x, b.x), Min(a.y, b.y)}, {Max(a.x, b.x), Max(a.y, b.y)}};
}

} // namespace

void ScrollView::OnCreated() {
    if (viewport_) Params().Viewport = viewport_;
    if (content_) Params().Content = content_;
}

Vector2 ScrollView::Range() const {
    const ScrollParams& params = const_cast<ScrollView*>(this)->Params();
    if (!params.Viewport || !params.Content) return {};
    const auto [low, high] = Corners(*params.Viewport, *params.Content);
    const Vector2 free = high - low - params.Viewport->Size();
    return {std::max(free.x, 0.0f), std::max(free.y, 0.0f)};
}

Vector2 ScrollView::Offset() const {
    const ScrollParams& params = const_cast<ScrollView*>(this)->Params();
    if (!params.Viewport || !params.Content) return {};
    const auto [low, high] = Corners(*params.Viewport, *params.Content);
    const Rect view = params.Viewport->LocalRect();
    return {view.x - low.x, high.y - view.Max().y};
}

void ScrollView::SetOffset(Vector2 offset) {
    const ScrollParams& params = Params();
    if (!params.Viewport || !params.Content) return;
    const Vector2 by = offset - Offset();
    if (std::fabs(by.x) < 1e-4f && std::fabs(by.y) < 1e-4f) return;
    params.Content->SetPosition(params.Content->Position() + params.Viewport->VectorToWorld(Vector3(-by.x, by.y, 0)));
}

Vector2 ScrollView::NormalizedPosition() const {
    const Vector2 range = Range(), offset = Offset();
    return {range.x > 0 ? offset.x / range.x : 0, range.y > 0 ? 1 - offset.y / range.y : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    const Vector2 range = Range();
    StopMovement();
    Vector2 offset{position.x * range.x, (1 - position.y) * range.y}, now = Offset();
    if (!horizontal_) offset.x = now.x;
    if (!vertical_) offset.y = now.y;
    SetOffset(offset);
}

} // namespace platform
