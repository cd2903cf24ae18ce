/*
 * Runs one drag at a time and tells the item and the target below the pointer about each other.
 * DragStarted stores the item and its pointer, PointerMoved and PointerExited keep track of the
 * target, and Dropped, EndDrag or Forget for the item clears this state. Callbacks may call back
 * into the manager, which is why Dropped and EndDrag clear the state before they call out.
 */
#include "ui/input/DragDropManager.h"

#include "contracts/windows/UIContextImpl.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/PointerEvents.h"

#include <utility>

namespace kt7 {

using platform::PointerEvent, platform::Vector2;

DragDropManager::DragDropManager() = default;
DragDropManager::~DragDropManager() = default;

void DragDropManager::InjectionManagerSetCalledOnceOnly() {
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    if (IBackKeyManager* const backKey = uiContext_->BackKeyManager()) backKey->Register(*this);
}

Vector2 DragDropManager::ScreenScale() const {
    return uiContext_->ScreenManager()->ScreenProperties().Get()->ScreenScale();
}

// While no drag is followed, the events of all pointers pass. During a drag with pointer 1, those
// of pointer 2 are ignored, so a second finger can neither move nor end it.
bool DragDropManager::IsFollowed(const PointerEvent& event) const { return !pointer_ || *pointer_ == event.PointerId; }

void DragDropManager::DragStarted(IDraggable& draggable, const PointerEvent& event) {
    if (!IsFollowed(event)) return;
    EndDrag(event.Position);
    dragged_ = &draggable;
    pointer_ = event.PointerId;
    // The item gets the position before this event's movement: at (110, 50) with a delta of (10,
    // 0) that is (100, 50).
    draggable.DragStarts(event.Position - event.Delta);
    const auto* const settings = InjectionManager()->Get<IDragDropManagerSettings>();
    // DragStarts may have ended or replaced the drag, so the item moves to the canvas only if it
    // is still the dragged one.
    platform::RectTransform* const rect = dragged_ == &draggable ? draggable.DraggableRect() : nullptr;
    if (rect && settings && settings->DragDropCanvas())
        rect->SetParent(&settings->DragDropCanvas()->Owner().Transform(), platform::Keep::World);
}

void DragDropManager::Dragging(IDraggable& draggable, const PointerEvent& event) {
    if (dragged_ != &draggable || !IsFollowed(event)) return;
    const auto* const settings = InjectionManager()->Get<IDragDropManagerSettings>();
    draggable.Dragging({event.Position, ScreenScale(), settings ? settings->DragOuterBounds() : nullptr});
}

void DragDropManager::DragEnded(IDraggable& draggable, const PointerEvent& event) {
    if (dragged_ == &draggable && IsFollowed(event)) EndDrag(event.Position);
}

void DragDropManager::EndDrag(Vector2 pointer) {
    IDraggable* const dragged = std::exchange(dragged_, nullptr);
    pointer_.reset();
    target_ = nullptr;
    if (dragged) dragged->DragEnds(pointer);
}

// Must come before DragEnded for the same release, since that clears dragged_ and would leave
// nothing to drop.
void DragDropManager::Dropped(IDropTarget& target, const PointerEvent& event) {
    IDraggable* const dragged = dragged_;
    if (!dragged || !IsFollowed(event)) return;
    // If the item or the target refuses, EndDrag lets the item slide back.
    if (!DropResultExtensions::IsSuccess(target.CanDropOnto(*dragged)) ||
        !DropResultExtensions::IsSuccess(dragged->CanDropOnto(target)))
        return;
    // The position is taken first, as DroppedOnto may move the item. The state is cleared before
    // the callbacks, so a DragEnded that follows finds no drag to end.
    const DroppedOntoPositions position = PositionOn(*dragged, target);
    dragged_ = nullptr;
    target_ = nullptr;
    pointer_.reset();
    target.DraggableOverChanged({});
    dragged->DroppedOnto({&target, position, true});
}

void DragDropManager::PointerEntered(IDropTarget& target, const PointerEvent& event) { PointerMoved(target, event); }

void DragDropManager::PointerMoved(IDropTarget& target, const PointerEvent& event) {
    if (!IsFollowed(event)) return;
    if (!dragged_) {
        target_ = nullptr;
        return;
    }
    if (target_ == &target) return;
    if (target_) target_->DraggableOverChanged({});
    target_ = &target;
    IDraggable& dragged = *dragged_;
    const bool valid = DropResultExtensions::IsSuccess(dragged.CanDropOnto(target)) &&
                       DropResultExtensions::IsSuccess(target.CanDropOnto(dragged));
    const DroppedOntoPositions position = PositionOn(dragged, target);
    target.DraggableOverChanged({&dragged, position, valid});
    // The target's callback may have ended the drag or forgotten the item, which then must not be
    // called.
    if (dragged_ == &dragged) dragged.OverDropTargetChanged({&target, position, valid});
}

void DragDropManager::PointerExited(IDropTarget& target, const PointerEvent& event) {
    if (!IsFollowed(event)) return;
    target_ = nullptr;
    if (!dragged_) return;
    dragged_->OverDropTargetChanged({});
    target.DraggableOverChanged({});
}

void DragDropManager::ForceStopDragging() {
    if (dragged_) dragged_->OverDropTargetChanged({});
    if (target_) target_->DraggableOverChanged({});
    EndDrag({});
}

// For an item that goes away: the target is told, but the item itself is not called.
void DragDropManager::Forget(IDraggable& draggable) {
    if (dragged_ != &draggable) return;
    dragged_ = nullptr;
    pointer_.reset();
    if (IDropTarget* const target = std::exchange(target_, nullptr)) target->DraggableOverChanged({});
}

void DragDropManager::Forget(IDropTarget& target) {
    if (target_ != &target) return;
    target_ = nullptr;
    if (dragged_) dragged_->OverDropTargetChanged({});
}

BackKeyHandlerResults DragDropManager::OnBackKeyPressed() {
    if (!dragged_) return BackKeyHandlerResults::NotHandledContinue;
    ForceStopDragging();
    return BackKeyHandlerResults::Handled;
}

// Returns over which part of the target the item is, by the positions of their pivots. The middle column and row reach
// from the target's pivot a quarter of its size to each side.
DroppedOntoPositions DragDropManager::PositionOn(IDraggable& draggable, IDropTarget& target) const {
    const platform::RectTransform* const item = draggable.DraggableRect();
    const platform::RectTransform* const below = target.DropTargetRect();
    if (!item || !below) return DroppedOntoPositions::MiddleMiddle;
    const Vector2 scale = ScreenScale();
    const auto third = [](float offset, float quarter) { return offset > quarter ? 2 : offset < -quarter ? 0 : 1; };
    // Sizes are scaled to the unit of the positions. For a width of 200 and a scale of 1 a quarter
    // is 50: an offset of 60 gives column 2, -60 column 0 and exactly 50 column 1.
    const int column = third(item->Position().x - below->Position().x, below->Size().x * scale.x / 4);
    const int row = 2 - third(item->Position().y - below->Position().y, below->Size().y * scale.y / 4);
    // Rows are flipped, so an item with a larger y than the target gets row 0. With column 2 that
    // makes 0 * 3 + 2 = 2, so the enum must list its values row by row.
    return static_cast<DroppedOntoPositions>(row * 3 + column);
}

} // namespace kt7
