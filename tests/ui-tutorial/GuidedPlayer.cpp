/*
 * Plays by looking up the tutorial step that is shown and making the gesture it asks for. Follow()
 * chooses the gesture, Target() finds the control to press, and Press() sends a tap or a mouse
 * click. FollowTo() repeats this until the wanted step is shown.
 */
#include "GuidedPlayer.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "ui/tutorial/TutorialSteps.h"
#include "ui/tutorial/TutorialUIProvider.h"

#include <stdexcept>

namespace kt7 {

using platform::Vector2;

ITutorialManager& GuidedPlayer::Tutorial() const { return *career_.stage.UIContext().TutorialManager(); }
TutorialTypes GuidedPlayer::Shown() const { return Tutorial().TutorialTypeShown(); }
Vector2 GuidedPlayer::Middle() const { return Vector2(platform::Input::Now().Screen().Size) / 2; }

Vector2 GuidedPlayer::Target() const {
    const Identifier wanted = Tutorial().WantedKind(Shown());
    for (const auto& target : TutorialTargets::Now().All) {
        // Passes over empty entries, targets of other steps and, if the tutorial wants a certain
        // kind, targets of another kind.
        if (!target || target->TutorialType != Shown() || (!wanted.IsNone() && target->Kind() != wanted)) continue;
        const auto* const control = target->Target().Owner().GetInChildren<platform::Control>({}, false);
        if (!control) continue;
        const auto& face = *control->Owner().Get<platform::RectTransform>();
        return face.PointToWorld(platform::Vector3(face.LocalRect().Center())).XY();
    }
    throw std::runtime_error(platform::EnumName(Shown()) + " points at nothing");
}

void GuidedPlayer::Follow() {
    const TutorialStep* const step = FindTutorialStep(Shown());
    if (!step) {
        // Between steps only the welcome window is closed. Otherwise the player just waits.
        if (career_.Windows().IsTopmost(ModalWindowTypes::Welcome)) career_.Tap("ButtonClose");
        return;
    }
    if (step->Hand == TutorialHands::Pinch) // the game makes a pinch of the mouse wheel, too
        return career_.screen.Pinch(Middle(), 100, 300);
    // Like the pinch, this aims at the middle and must be decided before Target(), which throws if
    // a step has no control.
    if (step->Hand == TutorialHands::Water) return Press(Middle());
    if (step->Style == TutorialStyles::InfoMessage) return career_.Tap("ButtonSkip");
    Press(Target());
}

void GuidedPlayer::Press(platform::Vector2 place) {
    // With the mouse, a frame follows each part, so that moving, pressing and releasing are seen
    // one after the other.
    if (!usesMouse_) return career_.screen.Tap(place);
    career_.screen.MouseMove(place);
    career_.Frame();
    career_.screen.MousePress();
    career_.Frame();
    career_.screen.MouseRelease();
    career_.Frame();
}

void GuidedPlayer::FollowTo(TutorialTypes step) {
    // The limit of 200 rounds turns a tutorial that is stuck into an error instead of an endless
    // loop.
    for (int taps = 0; taps < 200 && Shown() != step; ++taps) {
        Follow();
        career_.Play(0.5, 30);
    }
    if (Shown() != step) throw std::runtime_error(platform::EnumName(step) + " never comes");
}

} // namespace kt7
