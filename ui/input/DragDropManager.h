/*
 * Keeps the state of the current drag and reaches the scene objects it needs through settings. The
 * item and the target are held as plain pointers that the manager doesn't own, so each must be
 * passed to Forget before it is destroyed if it may still be in use here. IsDragging follows from
 * dragged_ alone.
 */
#pragma once

#include "contracts/screen/IDragDropManager.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/managers/ManagerBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"

#include <memory>
#include <optional>

namespace kt7 {

class IUIContext;

class IDragDropManagerSettings : public IManagerSettings {
public:
    virtual platform::Canvas* DragDropCanvas() const = 0; // parent of the dragged item, drawn above everything else
    virtual platform::RectTransform* DragOuterBounds() const = 0; // the dragged item stays inside
};

class DragDropManagerSettings final : public ManagerSettingsBase<IDragDropManagerSettings> {
public:
    DragDropManagerSettings(platform::Ref<platform::Canvas> canvas, platform::Ref<platform::RectTransform> bounds)
        : canvas_(std::move(canvas)), bounds_(std::move(bounds)) {}
    // DragStarted tests this for null and then leaves the item under its parent.
    platform::Canvas* DragDropCanvas() const override { return canvas_.Get(); }
    platform::RectTransform* DragOuterBounds() const override { return bounds_.Get(); }

private:
    platform::Ref<platform::Canvas> canvas_;
    platform::Ref<platform::RectTransform> bounds_;
};

// Tells the dragged item and the target below the pointer about each other. Both must permit the drop.
class DragDropManager final : public ManagerBase<IDragDropManager>, public IBackKeyCallbacks {
public:
    DragDropManager();
    // Defined in the source file, because the unique_ptr needs the complete IUIContext to delete
    // it and this header just declares that type.
    ~DragDropManager() override;

    void DragStarted(IDraggable& draggable, const platform::PointerEvent& event) override;
    void DragEnded(IDraggable& draggable, const platform::PointerEvent& event) override;
    void Dragging(IDraggable& draggable, const platform::PointerEvent& event) override;
    void Dropped(IDropTarget& target, const platform::PointerEvent& event) override;
    void PointerMoved(IDropTarget& target, const platform::PointerEvent& event) override;
    void PointerEntered(IDropTarget& target, const platform::PointerEvent& event) override;
    void PointerExited(IDropTarget& target, const platform::PointerEvent& event) override;
    void ForceStopDragging() override;
    bool IsDragging() override { return dragged_ != nullptr; }
    void Forget(IDraggable& draggable) override;
    void Forget(IDropTarget& target) override;

    BackKeyHandlerResults OnBackKeyPressed() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    bool IsFollowed(const platform::PointerEvent& event) const;
    void EndDrag(platform::Vector2 pointer);
    DroppedOntoPositions PositionOn(IDraggable& draggable, IDropTarget& target) const;
    platform::Vector2 ScreenScale() const;

    std::unique_ptr<IUIContext> uiContext_;
    // Set together with dragged_ and cleared with it. Empty means that no pointer is followed, so
    // IsFollowed accepts each event.
    std::optional<int> pointer_;
    // Not owned. Set before DragStarts is called and cleared before DragEnds or DroppedOnto.
    IDraggable* dragged_ = nullptr;
    IDropTarget* target_ = nullptr; // below the pointer
};

} // namespace kt7
