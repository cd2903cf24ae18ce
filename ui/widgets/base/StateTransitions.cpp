/*
 * Shows on a widget whether its control is usable, pressed or under the mouse.
 * StateTransitionHelper reduces the control's selection states to two, disabled and standard, and
 * tells each handler, which then switches effects, components or a greyed look. PressedFace works
 * apart from the handlers: it follows pointer events and scales a face.
 */
#include "ui/widgets/base/StateTransitions.h"

#include "core/threading/IThreadingManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/input/Input.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"

namespace kt7 {

using platform::Fields, platform::SelectionStates;

IStateTransitionHandler::~IStateTransitionHandler() = default;
StateTransitionHandlerBase::~StateTransitionHandlerBase() = default;

void StateTransitionHandlerEffect::Tuple::Describe(Fields<Tuple>& fields) { fields("EffectV2", &Tuple::EffectV2); }
void StateTransitionHandlerEffect::Describe(Fields<StateTransitionHandlerEffect>& fields) {
    fields("Tuples", &StateTransitionHandlerEffect::Tuples);
}
void StateTransitionHandlerEffect::SetDisabled(bool) {
    // Being disabled is expressed as the effect type Default, and the standard state as no effect
    // at all.
    for (const Tuple& tuple : Tuples)
        if (tuple.EffectV2) tuple.EffectV2->SetEffect(EffectTypesV2::Default);
}
void StateTransitionHandlerEffect::SetStandard(bool) {
    for (const Tuple& tuple : Tuples)
        if (tuple.EffectV2) tuple.EffectV2->UnsetEffect();
}

void StateTransitionHandlerSetEnabled::Tuple::Describe(Fields<Tuple>& fields) {
    fields("Behaviour", &Tuple::Behaviour);
    fields("EnabledOnDisabled", &Tuple::EnabledOnDisabled);
}
void StateTransitionHandlerSetEnabled::Describe(Fields<StateTransitionHandlerSetEnabled>& fields) {
    fields("Tuples", &StateTransitionHandlerSetEnabled::Tuples);
}
void StateTransitionHandlerSetEnabled::Switch(bool disabled) {
    // Captures a copy of the tuples instead of `this`, so the task doesn't depend on the handler
    // still existing in the next frame.
    UIContext()->ThreadingManager()->ExecuteOnMainThreadNextFrame(Fn([tuples = Tuples, disabled] {
        // With EnabledOnDisabled false, a disabled control gives false == true, so the component
        // is switched off; otherwise false == false switches it on. With true, it is the other way
        // round.
        for (const Tuple& tuple : tuples)
            if (tuple.Behaviour) tuple.Behaviour->SetEnabled(tuple.EnabledOnDisabled == disabled);
    }));
}

void DisabledLook::Describe(Fields<DisabledLook>& fields) {
    fields("Face", &DisabledLook::Face).Optional();
    fields("Content", &DisabledLook::Content).Optional();
    fields("AlphaOnFace", &DisabledLook::AlphaOnFace);
    fields("AlphaAlone", &DisabledLook::AlphaAlone);
}
void DisabledLook::Show(bool disabled) {
    if (Face) Face->SetGreyed(disabled);
    // The alpha for a disabled widget depends on whether a face is greyed as well; an enabled one
    // returns to 1.
    if (Content) Content->SetAlpha(disabled ? Face ? AlphaOnFace : AlphaAlone : 1);
}

StateTransitionHelper::Handlers StateTransitionHelper::HandlersOn(const platform::SceneObject& view) {
    Handlers handlers;
    for (IStateTransitionHandler* const handler : view.GetAll<IStateTransitionHandler>())
        handlers.emplace_back(handler);
    return handlers;
}

void StateTransitionHelper::DoStateTransition(const platform::SceneObject& control, SelectionStates state,
                                              bool instant) const {
    // An inactive control passes nothing on, so the transition has to be repeated once it is
    // active.
    if (!control.ActiveInHierarchy()) return;
    // Loops over a copy, because a handler might cause `handlers_` to be replaced during its call.
    for (const auto& handler : Handlers(handlers_)) {
        if (!handler) continue;
        if (state == SelectionStates::Disabled)
            handler->SetDisabled(instant);
        else
            handler->SetStandard(instant);
    }
}

void StateTransitionHelper::SetStateTransitionHandler(const platform::SceneObject& control, Handlers handlers,
                                                      SelectionStates currentState) {
    handlers_ = std::move(handlers);
    // Brings the new handlers into line with the current state at once, without waiting for the
    // next change.
    DoStateTransition(control, currentState, true);
}

void PressedFace::Describe(Fields<PressedFace>& fields) {
    fields("Face", &PressedFace::Face);
    fields("Scale", &PressedFace::Scale);
    fields("ScaleUnderMouse", &PressedFace::ScaleUnderMouse);
}
void PressedFace::OnPointerPress(const platform::PointerEvent&) {
    pressed_ = true;
    Show();
}
void PressedFace::OnPointerRelease(const platform::PointerEvent&) {
    pressed_ = false;
    Show();
}
void PressedFace::OnPointerEnter(const platform::PointerEvent& event) {
    // Only the mouse can hover. A finger's enter and exit events leave the flag alone.
    if (event.PointerId == platform::MousePointer) underMouse_ = true;
    Show();
}
void PressedFace::OnPointerExit(const platform::PointerEvent& event) {
    if (event.PointerId == platform::MousePointer) underMouse_ = false;
    Show();
}
void PressedFace::Switched(bool) {
    // Forgets the pointer when the control is switched, so an old press can't shrink or enlarge
    // the face later.
    pressed_ = underMouse_ = false;
    Show();
}
void PressedFace::Show() {
    const auto* const control = Owner().Get<platform::Control>();
    // Being unusable comes first, then the press, then the mouse: a pressed face under the mouse
    // gets Scale, and without a usable control the scale is 1.
    const float scale = !control || !control->IsUsable() ? 1 : pressed_ ? Scale : underMouse_ ? ScaleUnderMouse : 1;
    if (Face) Face->SetLocalScale({scale, scale, 1});
}

} // namespace kt7
