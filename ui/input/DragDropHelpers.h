/*
 * Splits drag and drop into helpers, which talk to the IDragDropManager, and callback interfaces,
 * through which a component supplies its rectangle, its rules and its reactions. DraggableHelper
 * moves an item and keeps the state of its drag; DropTargetHelper is the receiving side and keeps
 * no state of its own. DropTargetInvalidUIElement shows the pattern: it implements the callbacks,
 * creates the helper when it awakes, forwards the pointer events and destroys the helper with
 * itself.
 */
#pragma once

#include "contracts/screen/IDragDropManager.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Tween.h"

// Drag and drop in the UI. Only tests use it so far.
namespace kt7 {

// What a draggable component supplies. A drag calls DragStartsInternal, then DraggingInternal for
// each move. At the end come DragEndsInternal or, for a drop, DroppedOntoInternal, and after the
// slide one of the two DragFullyEnded functions.
class IDraggableHelperCallbacks {
public:
    virtual ~IDraggableHelperCallbacks();

    virtual DropResults CanDropOntoInternal(IDropTarget& target) = 0;
    // May return null: the item then isn't moved, but the other callbacks still run, those for the
    // end of the slide at once.
    virtual platform::RectTransform* DraggableRect() = 0;
    virtual void DroppedOntoInternal(const DetailedDropTarget& target) {}
    virtual void DragStartsInternal(platform::Vector2 pointer) {}
    // DroppedOnto doesn't call this, so cleanup needed after a drop too belongs in the
    // DragFullyEnded functions.
    virtual void DragEndsInternal(platform::Vector2 pointer) {}
    virtual void DraggingInternal(platform::Vector2 pointer) {}
    virtual void DragFullyEndedWithDropInternal(const DetailedDropTarget& target) {} // after sliding onto the target
    virtual void DragFullyEndedWithoutDropInternal() {}                              // after sliding back
    // An empty target means that the item is over none; it is sent at the start of a drag and
    // again when the drag ends without a drop.
    virtual void OverDropTargetChangedInternal(const DetailedDropTarget& target) {}
};

// Lets a component follow the pointer, and slide onto its target or back to its place. The component owns the helper
// and must pass the pointer events on to it.
class DraggableHelper final : public IDraggable, public platform::PointerDrag {
public:
    // Also the time for which the item refuses a new drag after its release.
    static constexpr float SecondsToSlide = 0.2f;

    // Keeps references to both arguments, so they must outlive the helper.
    DraggableHelper(const IUIContext& uiContext, IDraggableHelperCallbacks& callbacks)
        : uiContext_(uiContext), callbacks_(callbacks) {}
    // The manager and the running slide refer to the helper by its address, so a copy would be
    // unknown to them.
    DraggableHelper(const DraggableHelper&) = delete;
    ~DraggableHelper() override;

    void OnBeginDrag(const platform::PointerEvent& event) override;
    void OnDrag(const platform::PointerEvent& event) override;
    void OnEndDrag(const platform::PointerEvent& event) override;

    DropResults CanDropOnto(IDropTarget& target) override { return callbacks_.CanDropOntoInternal(target); }
    void DroppedOnto(const DetailedDropTarget& target) override;
    void DragStarts(platform::Vector2 pointer) override;
    void Dragging(const DraggingContext& context) override;
    void DragEnds(platform::Vector2 pointer) override;
    void OverDropTargetChanged(const DetailedDropTarget& target) override;
    platform::RectTransform* DraggableRect() override { return callbacks_.DraggableRect(); }

private:
    void SlideTo(platform::Vector3 position, std::function<void()> arrived);
    void SetTouchable(bool touchable); // false while dragging, so that the pointer hits the target below
    void PutBack();                    // restores the parent and the place among its children

    const IUIContext& uiContext_;
    IDraggableHelperCallbacks& callbacks_;
    // Set by DragStarts, not by OnBeginDrag, so move and end events are ignored unless the drag
    // has really started.
    bool isDragging_ = false;
    platform::Vector2 startOfPointer_, startOfItem_;
    // Null if the item had no parent or the parent has been destroyed since; PutBack then leaves
    // the item where it is.
    platform::Ref<platform::SceneObject> parent_;
    int siblingIndex_ = 0;
    platform::Ref<platform::Tween> slide_;
};

class IDropTargetHelperCallbacks {
public:
    virtual ~IDropTargetHelperCallbacks();

    virtual DropResults CanDropOntoInternal(IDraggable& draggable) = 0;
    // With null, enter and move events are ignored, and a dropped item slides back to its start
    // before DroppedOnto is called.
    virtual platform::RectTransform* DropTargetRect() = 0;
    virtual void DroppedOntoInternal(const DetailedDraggable& draggable) {}
    // Also called with an empty draggable, so implementations must handle IsNone.
    virtual void DraggableOverChangedInternal(const DetailedDraggable& draggable) {}
};

// Lets items be dropped onto a component. The component owns the helper and must pass the pointer events on to it.
class DropTargetHelper final : public IDropTarget, public platform::PointerDrop, public platform::PointerHover {
public:
    DropTargetHelper(const IUIContext& uiContext, IDropTargetHelperCallbacks& callbacks)
        : uiContext_(uiContext), callbacks_(callbacks) {}
    DropTargetHelper(const DropTargetHelper&) = delete;
    ~DropTargetHelper() override;

    void OnDrop(const platform::PointerEvent& event) override;
    void OnPointerEnter(const platform::PointerEvent& event) override;
    void OnPointerExit(const platform::PointerEvent& event) override;
    void OnPointerMove(const platform::PointerEvent& event) override;

    DropResults CanDropOnto(IDraggable& draggable) override { return callbacks_.CanDropOntoInternal(draggable); }
    void DroppedOnto(const DetailedDraggable& draggable) override { callbacks_.DroppedOntoInternal(draggable); }
    void DraggableOverChanged(const DetailedDraggable& over) override { callbacks_.DraggableOverChangedInternal(over); }
    platform::RectTransform* DropTargetRect() override { return callbacks_.DropTargetRect(); }

private:
    bool IsMine(const platform::PointerEvent& event);

    const IUIContext& uiContext_;
    IDropTargetHelperCallbacks& callbacks_;
};

// Refuses every drop.
class DropTargetInvalidUIElement final : public ComponentExtensionBase,
                                         public IDropTargetHelperCallbacks,
                                         public platform::PointerDrop,
                                         public platform::PointerHover {
public:
    ~DropTargetInvalidUIElement() override;

    // The answer doesn't depend on the item, so the component serves as a target that gives
    // feedback but takes nothing.
    DropResults CanDropOntoInternal(IDraggable&) override { return DropResults::ErrorDropNotSupported; }
    platform::RectTransform* DropTargetRect() override;
    void DraggableOverChangedInternal(const DetailedDraggable& draggable) override;

    // This and the three functions below need helper_, which exists only from AwakeInternal to
    // DestroyInternal.
    void OnDrop(const platform::PointerEvent& event) override { helper_->OnDrop(event); }
    void OnPointerEnter(const platform::PointerEvent& event) override { helper_->OnPointerEnter(event); }
    void OnPointerExit(const platform::PointerEvent& event) override { helper_->OnPointerExit(event); }
    void OnPointerMove(const platform::PointerEvent& event) override { helper_->OnPointerMove(event); }

    static void Describe(platform::Fields<DropTargetInvalidUIElement>&) {}

protected:
    void AwakeInternal() override;
    // Destroying the helper makes the manager forget it while the component that it calls back is
    // still whole.
    void DestroyInternal() override { helper_.reset(); }

private:
    std::unique_ptr<DropTargetHelper> helper_;
};

} // namespace kt7
