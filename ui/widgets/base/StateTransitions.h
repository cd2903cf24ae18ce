#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/RectTransform.h"

#include <vector>

// The looks of disabled controls, from components beside the control.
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

// No template uses it so far.
// Sets effects while the control is disabled.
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

// No template uses it so far.
// Switches components in the next frame.
class StateTransitionHandlerSetEnabled final : public StateTransitionHandlerBase {
public:
    struct Tuple {
        platform::Ref<platform::Component> Behaviour;
        bool EnabledOnDisabled = false; // whether it is on while the control is disabled
        static void Describe(platform::Fields<Tuple>& fields);
    };
    std::vector<Tuple> Tuples;

    void SetDisabled(bool instant) override { Switch(true); }
    void SetStandard(bool instant) override { Switch(false); }
    static void Describe(platform::Fields<StateTransitionHandlerSetEnabled>& fields);

private:
    void Switch(bool disabled);
};

// The look of the kit's own templates: a grey face, with everything on it faded.
class DisabledLook final : public StateTransitionHandlerBase {
public:
    platform::Ref<ImageReplacementV2> Face;
    platform::Ref<platform::CanvasGroup> Content;
    float AlphaOnFace = 0.85f, AlphaAlone = 0.5f; // with a face the outlines of letters would show through

    void SetDisabled(bool instant) override { Show(true); }
    void SetStandard(bool instant) override { Show(false); }
    static void Describe(platform::Fields<DisabledLook>& fields);

private:
    void Show(bool disabled);
};

// What each control has of them. The handlers lie on the object of its view.
class StateTransitionHelper {
public:
    using Handlers = std::vector<platform::Ref<IStateTransitionHandler>>;

    static Handlers HandlersOn(const platform::SceneObject& view);

    // While the object isn't active, changes are dropped.
    void DoStateTransition(const platform::SceneObject& control, platform::SelectionStates state, bool instant) const;
    void SetStateTransitionHandler(const platform::SceneObject& control, Handlers handlers,
                                   platform::SelectionStates currentState);

private:
    Handlers handlers_;
};

// A control of the toolkit whose looks come from handlers.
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

// The answer of a usable control: its face shrinks while it is held, and comes towards a mouse that rests on it.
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
