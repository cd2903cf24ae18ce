#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/scene/Component.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/Signal.h"

namespace platform {

PLATFORM_ENUM(SelectionStates, uint8_t, Normal, Highlighted, Pressed, Selected, Disabled)

// What can be touched to do something. It has no looks for its states: users override OnState.
class Control : public Component, public PointerHover, public PointerPress {
public:
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    // Interactable, and below no group that isn't.
    bool IsUsable() const;
    SelectionStates State() const { return state_; }
    // With every change, and once more whenever the control becomes active, then with `instant`.
    virtual void OnState(SelectionStates state, bool instant) {}

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerPress(const PointerEvent& event) override;
    void OnPointerRelease(const PointerEvent& event) override;
    static void Describe(Fields<Control>& fields);

    // For the toolkit: something that the state follows from has changed.
    void RefreshState(bool instant = false);

protected:
    void Switched(bool on) override;
    void TreeChanged() override;
    // Whether a click counts: only at the press and now must the control be usable, whatever came between.
    bool TakesClick() { return !std::exchange(refused_, false) && IsUsable(); }

private:
    bool interactable_ = true, refused_ = false;
    int over_ = 0, pressing_ = 0; // pointers
    SelectionStates state_ = SelectionStates::Normal;
};

class Button : public Control, public PointerClick {
public:
    Signal<> Clicked;

    void OnPointerClick(const PointerEvent& event) override;
    static void Describe(Fields<Button>& fields);
};

// Value events come with every change, also by code, never for an equal value.
class Toggle : public Control, public PointerClick {
public:
    bool IsOn() const { return isOn_; }
    void SetIsOn(bool on);
    Ref<Graphic> Checkmark() const { return checkmark_; }
    void SetCheckmark(Ref<Graphic> graphic);
    Signal<bool> Changed;

    void OnCreated() override;
    void OnPointerClick(const PointerEvent& event) override;
    static void Describe(Fields<Toggle>& fields);

private:
    void ShowCheckmark() const;

    bool isOn_ = false;
    Ref<Graphic> checkmark_;
};

PLATFORM_ENUM(SliderDirections, uint8_t, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

class Slider : public Control, public PointerDrag {
public:
    float MinValue() const { return minValue_; }
    float MaxValue() const { return maxValue_; }
    void SetLimits(float least, float most);
    float Value() const { return value_; }
    void SetValue(float value);
    void SetWholeNumbers(bool whole);
    // Templates give these three; only tests set them.
    SliderDirections Direction() const { return direction_; }
    void SetDirection(SliderDirections direction);
    Ref<RectTransform> Fill() const { return fill_; } // both follow through their anchors
    void SetFill(Ref<RectTransform> fill);
    Ref<RectTransform> Handle() const { return handle_; }
    void SetHandle(Ref<RectTransform> handle);
    Signal<float> Changed;

    void OnCreated() override;
    void OnPointerPress(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    static void Describe(Fields<Slider>& fields);

private:
    void Show() const;
    void Follow(Vector2 screenPoint);
    bool Lies() const { return direction_ <= SliderDirections::RightToLeft; }

    float minValue_ = 0, maxValue_ = 1, value_ = 0;
    bool wholeNumbers_ = false;
    SliderDirections direction_ = SliderDirections::LeftToRight;
    Ref<RectTransform> fill_, handle_;
    float grip_ = 0; // from the handle's middle to the finger, as a share of the way
};

} // namespace platform
