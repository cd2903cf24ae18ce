#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/RectTransform.h"

#include <vector>

// Components beside a control that change its looks while it is disabled, pressed or under the mouse.
namespace kt7 {

class EffectV2Base;
class ImageReplacementV2;

class IStateTransitionHandler {
public:
    virtual ~IStateTransitionHandler();
    virtual void SetDisabled(bool instant) = 0;
    virtual void SetStandard(bool instant) = 0;
};

class StateTransitionHandlerBase : public ComponentExtensionBase, public IStateTransitionHandler {
public:
    ~StateTransitionHandlerBase() override;
};

// Switches on the effects in `Tuples` while the control is disabled. No template uses it so far.
class StateTransitionHandlerEffect final : public StateTransitionHandlerBase {
public:
    struct Tuple {
        platform::Ref<EffectV2Base> EffectV2;
        static void Describe(platform::Fields<Tuple>& fields);
    };
    std::vector<Tuple> Tuples;

    void SetDisabled(bool instant) override;
    void SetStandard(bool instant) override;
    static void Describe(platform::Fields<StateTransitionHandlerEffect>& fields);
};

// Enables or disables the components in `Tuples` while the control is disabled. No template uses it so far.
class StateTransitionHandlerSetEnabled final : public StateTransitionHandlerBase {
public:
    struct Tuple {
        platform::Ref<platform::Component> Behaviour;
        bool EnabledOnDisabled = false; // whether the component is enabled while the control is disabled
        static void Describe(platform::Fields<Tuple>& fields);
    };
    std::vector<Tuple> Tuples;

    void SetDisabled(bool instant) override { Switch(true); }
    void SetStandard(bool instant) override { Switch(false); }
    static void Describe(platform::Fields<StateTransitionHandlerSetEnabled>& fields);

private:
    void Switch(bool disabled);
};

// Gives a disabled control a grey face, and fades everything on it.
class DisabledLook final : public StateTransitionHandlerBase {
public:
    platform::Ref<ImageReplacementV2> Face;
    platform::Ref<platform::CanvasGroup> Content;
    // Opacity of what is on a disabled control: AlphaOnFace if the control has a face, else AlphaAlone. Text on a face
    // must stay nearly opaque: otherwise, the dark copies behind its letters (see LetterOutline) are seen through them.
    float AlphaOnFace = 0.85f, AlphaAlone = 0.5f;

    void SetDisabled(bool instant) override { Show(true); }
    void SetStandard(bool instant) override { Show(false); }
    static void Describe(platform::Fields<DisabledLook>& fields);

private:
    void Show(bool disabled);
};

// Tells the handlers at the root of a control's template when the control is disabled or enabled.
class StateTransitionHelper {
public:
    using Handlers = std::vector<platform::Ref<IStateTransitionHandler>>;

    static Handlers HandlersOn(const platform::SceneObject& view);

    // Tells the handlers whether the control is disabled now. Does nothing while the control's object is inactive.
    void DoStateTransition(const platform::SceneObject& control, platform::SelectionStates state, bool instant) const;

    void SetStateTransitionHandler(const platform::SceneObject& control, Handlers handlers,
                                   platform::SelectionStates currentState);

private:
    Handlers handlers_;
};

// Adds state transition handlers to a control of the UI toolkit, such as platform::Button.
template <class T>
class WithStateTransitions : public T {
public:
    void SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) {
        stateTransitionHelper_.SetStateTransitionHandler(this->Owner(), std::move(handlers), this->State());
    }
    void OnState(platform::SelectionStates state, bool instant) override {
        stateTransitionHelper_.DoStateTransition(this->Owner(), state, instant);
    }

private:
    StateTransitionHelper stateTransitionHelper_;
};

// Makes a control's face shrink while it is pressed, and grow while the mouse is over it.
class PressedFace final : public platform::Component, public platform::PointerPress, public platform::PointerHover {
public:
    platform::Ref<platform::RectTransform> Face;
    float Scale = 0.96f, ScaleUnderMouse = 1.03f;

    void OnPointerPress(const platform::PointerEvent& event) override;
    void OnPointerRelease(const platform::PointerEvent& event) override;
    void OnPointerEnter(const platform::PointerEvent& event) override;
    void OnPointerExit(const platform::PointerEvent& event) override;
    static void Describe(platform::Fields<PressedFace>& fields);

protected:
    void Switched(bool on) override;

private:
    void Show();

    bool pressed_ = false, underMouse_ = false;
};

} // namespace kt7
