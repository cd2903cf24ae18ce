/*
 * Implements dragging items and dropping them onto targets. Pointer events go from the helpers to
 * the drag and drop manager, and the helpers' IDraggable and IDropTarget functions carry out the
 * drag: the item follows the pointer, then slides onto its target or back to its start.
 * isDragging_ spans all of this, from DragStarts until the slide has arrived, and the final
 * callbacks run only then.
 */
#include "ui/input/DragDropHelpers.h"

#include "core/logging/ILoggingManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"

#include <utility>

namespace kt7 {

using platform::PointerEvent, platform::Vector2, platform::Vector3;

IDraggableHelperCallbacks::~IDraggableHelperCallbacks() = default;
IDropTargetHelperCallbacks::~IDropTargetHelperCallbacks() = default;

DraggableHelper::~DraggableHelper() {
    // The slide's completion function captures this, so it must not run after the helper is gone.
    if (slide_) slide_->Kill();
    if (IDragDropManager* const manager = uiContext_.DragDropManager()) manager->Forget(*this);
}

void DraggableHelper::OnBeginDrag(const PointerEvent& event) {
    // Still true while the item slides, so it can't be picked up again before it has arrived.
    if (!isDragging_) uiContext_.DragDropManager()->DragStarted(*this, event);
}
void DraggableHelper::OnDrag(const PointerEvent& event) {
    if (isDragging_) uiContext_.DragDropManager()->Dragging(*this, event);
}
void DraggableHelper::OnEndDrag(const PointerEvent& event) {
    if (isDragging_) uiContext_.DragDropManager()->DragEnded(*this, event);
}

void DraggableHelper::DragStarts(Vector2 pointer) {
    isDragging_ = true;
    callbacks_.DragStartsInternal(pointer);
    startOfPointer_ = pointer;
    // Remembers where the item was, for Dragging to compute from and for PutBack to restore.
    if (const platform::RectTransform* const rect = DraggableRect()) {
        startOfItem_ = {rect->Position().x, rect->Position().y};
        parent_ = rect->Parent() ? platform::Ref<platform::SceneObject>(&rect->Parent()->Owner()) : nullptr;
        siblingIndex_ = rect->SiblingIndex();
    }
    SetTouchable(false);
    callbacks_.OverDropTargetChangedInternal({});
}

void DraggableHelper::Dragging(const DraggingContext& context) {
    callbacks_.DraggingInternal(context.PointerPosition);
    platform::RectTransform* const rect = DraggableRect();
    if (!rect) return;
    // Keeps the offset between pointer and item. If the pointer went down at (100, 100) on an item
    // at (300, 200) and is now at (130, 90), the item moves to (330, 190), before the bounds are
    // applied.
    const Vector2 position = context.PointerPosition - startOfPointer_ + startOfItem_;
    RectTransformExtensions::SetPositionIntoBounds(*rect, {position.x, position.y, 0}, context.OuterDraggingBounds,
                                                   context.ScreenScale, true, true);
}

void DraggableHelper::DragEnds(Vector2 pointer) {
    callbacks_.DragEndsInternal(pointer);
    callbacks_.OverDropTargetChangedInternal({});
    SlideTo({startOfItem_.x, startOfItem_.y, 0}, [this] {
        // Both steps come before the callback, so that it finds the item under its old parent and
        // may start a new drag.
        PutBack();
        isDragging_ = false;
        callbacks_.DragFullyEndedWithoutDropInternal();
    });
}

void DraggableHelper::DroppedOnto(const DetailedDropTarget& target) {
    callbacks_.DroppedOntoInternal(target);
    const platform::RectTransform* const below = target.DropTarget->DropTargetRect();
    // A target without a rectangle has no place to slide to, so the item slides to its start and
    // is dropped from there.
    const Vector3 end = below ? below->Position() : Vector3(startOfItem_.x, startOfItem_.y, 0);
    // Watches the target's object, since the target may be destroyed before the item arrives.
    const platform::Ref<platform::SceneObject> owner = below ? &below->Owner() : nullptr;
    SlideTo(end, [this, target, owner, hasOwner = below != nullptr] {
        isDragging_ = false;
        // The target's object was destroyed during the slide, so the drag ends as if there had
        // been no drop, although DroppedOntoInternal has already been called.
        if (hasOwner && !owner) return PutBack(), callbacks_.DragFullyEndedWithoutDropInternal();
        target.DropTarget->DroppedOnto({this, target.Position, true});
        callbacks_.DragFullyEndedWithDropInternal(target);
    });
}

void DraggableHelper::OverDropTargetChanged(const DetailedDropTarget& target) {
    callbacks_.OverDropTargetChangedInternal(target);
}

void DraggableHelper::SetTouchable(bool touchable) {
    platform::RectTransform* const rect = DraggableRect();
    if (!rect) return;
    auto* group = rect->Owner().Get<platform::CanvasGroup>();
    // Added at the first drag and left on the item for later ones.
    if (!group) group = &rect->Owner().Add<platform::CanvasGroup>();
    group->SetBlocksRaycasts(touchable);
}

void DraggableHelper::SlideTo(Vector3 position, std::function<void()> arrived) {
    SetTouchable(true);
    // An exception from a callback is reported here, so that it doesn't reach the code that runs
    // the animation.
    const auto guarded = [this, arrived = std::move(arrived)] {
        ILoggingManager* const log = uiContext_.LoggingManager();
        try {
            arrived();
        } catch (...) {
            if (log) log->ReportCaughtException(typeid(DraggableHelper), std::current_exception());
        }
    };
    platform::RectTransform* const rect = DraggableRect();
    // Without a rectangle there is nothing to animate, but the drag must still end, so the
    // completion runs at once.
    if (!rect) return guarded();
    platform::Tween& slide = *platform::AnimatePosition(*rect, position, SecondsToSlide);
    slide_ = &slide;
    slide.OnComplete(guarded);
}

void DraggableHelper::PutBack() {
    platform::RectTransform* const rect = DraggableRect();
    if (!rect || !parent_) return;
    // The parent comes first, since the sibling index counts among that parent's children.
    // Keep::World leaves the item where it is on the screen.
    rect->SetParent(&parent_->Transform(), platform::Keep::World);
    rect->SetSiblingIndex(siblingIndex_);
}

DropTargetHelper::~DropTargetHelper() {
    if (IDragDropManager* const manager = uiContext_.DragDropManager()) manager->Forget(*this);
}

// True only if the pointer is over the target's own object, not over another one such as a child.
bool DropTargetHelper::IsMine(const PointerEvent& event) {
    const platform::RectTransform* const rect = DropTargetRect();
    return rect && event.Under.Get() == &rect->Owner();
}

void DropTargetHelper::OnDrop(const PointerEvent& event) { uiContext_.DragDropManager()->Dropped(*this, event); }
void DropTargetHelper::OnPointerEnter(const PointerEvent& event) {
    if (IsMine(event)) uiContext_.DragDropManager()->PointerEntered(*this, event);
}
void DropTargetHelper::OnPointerExit(const PointerEvent& event) {
    // Needs no IsMine test: an exit must get through whatever is under the pointer by then.
    uiContext_.DragDropManager()->PointerExited(*this, event);
}
void DropTargetHelper::OnPointerMove(const PointerEvent& event) {
    if (IsMine(event)) uiContext_.DragDropManager()->PointerMoved(*this, event);
}

DropTargetInvalidUIElement::~DropTargetInvalidUIElement() = default;

void DropTargetInvalidUIElement::AwakeInternal() {
    helper_ = std::make_unique<DropTargetHelper>(*UIContext(), *this);
    // Sets the tint for the state with no item above, before any drag has taken place.
    DraggableOverChangedInternal({});
}

platform::RectTransform* DropTargetInvalidUIElement::DropTargetRect() {
    return dynamic_cast<platform::RectTransform*>(&Owner().Transform());
}

void DropTargetInvalidUIElement::DraggableOverChangedInternal(const DetailedDraggable& draggable) {
    platform::Graphic* const graphic = Owner().Get<platform::Graphic>();
    if (!graphic) return;
    using platform::Color;
    graphic->SetTint(draggable.IsNone() ? Color{0, 0, 0, 1} : draggable.Valid ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
}

} // namespace kt7
