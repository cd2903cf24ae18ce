#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"

namespace platform {

// May change at any time.
struct ScrollParams {
    virtual ~ScrollParams() = default;
    Ref<RectTransform> Viewport, Content;
    bool DragEnabled = true, ScrollEnabled = true, Elastic = true; // scroll: the wheel
};

// Content that is moved by dragging. Released, it goes on and slows down; beyond an elastic end it comes back.
class ScrollArea : public Component, public PointerDrag, public PointerScroll {
public:
    virtual ScrollParams& Params() { return params_; }
    void StopMovement() { speed_ = rolls_ = {}; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

    // For the step after the frame's hooks
    virtual void Move(float seconds);
    virtual void FollowLayout() {} // sizes have changed

protected:
    void Switched(bool on) override;

    // How far the content can move and has moved from its start (top left): axis 0 to the left, 1 upwards. In double:
    // lists are long.
    virtual double Range(int axis) const = 0;
    virtual double Offset(int axis) const = 0;
    virtual void SetOffset(int axis, double offset) = 0;
    virtual bool Scrolls(int axis) const = 0;

    const ScrollParams& Settings() const { return const_cast<ScrollArea*>(this)->Params(); }

    bool dragging_ = false;
    bool moves_ = false; // by a drag, its speed or the way back from beyond an end; else an end holds at once

private:
    Vector2 ToUnits(Vector2 pixels) const;
    double Roll(int axis, double from, float seconds);

    ScrollParams params_;
    Vector2 speed_; // units per second
    Vector2 moved_; // since the last frame, while dragging
    Vector2 rolls_; // units that the wheel has still to go
};

template <class T>
class Fields;

class ScrollView : public ScrollArea {
public:
    bool Horizontal() const { return horizontal_; }
    bool Vertical() const { return vertical_; }
    // x from 0 left to 1 right, y from 0 bottom to 1 top; (0, 1) when the content fits.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    static void Describe(Fields<ScrollView>& fields);
    void OnCreated() override;

protected:
    double Range(int axis) const override;
    double Offset(int axis) const override;
    void SetOffset(int axis, double offset) override;
    bool Scrolls(int axis) const override { return axis == 0 ? horizontal_ : vertical_; }

private:
    bool horizontal_ = true, vertical_ = true;
    Ref<RectTransform> viewport_, content_; // authored; Params takes them over
};

} // namespace platform
