#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/maths/Geometry.h"
#include "platform/ui/RectTransform.h"
#include "ui/tutorial/TutorialSteps.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class IString;
class TextReplacementV2;
class TouchableWithCutout;

// Shows a step of the tutorial: a panel with text, a hand, mouse or keys that demonstrate what to do, and rings around
// the target. Meanwhile all controls except the targets are blocked.
class TutorialUI final : public ComponentExtensionBase {
public:
    using Rects = std::vector<platform::Ref<platform::RectTransform>>;

    platform::Ref<TouchableWithCutout> Blocker;
    platform::Ref<platform::RectTransform> Panel, Hand, SecondHand, MouseWheel, MouseButton, Arrows, Letters, Rings;
    platform::Ref<TextReplacementV2> Text1, Text2;
    platform::Ref<ButtonReplacementV2> ButtonSkip;
    platform::Ref<platform::SceneObject> Skip; // the row of ButtonSkip

    // Shows a step. If `onNext` is set, the panel has a button that calls it.
    void Show(const TutorialStep& step, const Action<>& onNext);
    // Sets the two texts of the panel. If `toMouse` is true, a mouse is shown instead of two fingers, and keys instead
    // of a hand that moves a joystick.
    void Say(const std::vector<std::shared_ptr<const IString>>& texts, bool toMouse);
    void Hide();
    // Points the hand at the first target, and lets the player tap any target. Call it in each frame.
    void PointAt(const Rects& targets);
    float UsedAtTop() const; // height of a panel at the top in canvas units, else 0

    static void Describe(platform::Fields<TutorialUI>& fields);

private:
    bool IsInDive();
    float WidthOfButton() const, WidthOfLines(float widest) const;
    void Arrange(float width);
    // A rectangle of width 0 stands for a target or dialog that doesn't exist.
    void PlaceAll(platform::Rect target, platform::Rect dialog);
    platform::Rect PlaceOfPanel(platform::Rect target, platform::Rect dialog);
    bool PlaceHand(platform::Rect target, platform::Rect panel);
    void PlaceKeys(platform::Rect stick, platform::Rect panel);
    void MoveTwoHands();
    void MoveMouse();
    void MoveRound(platform::Rect target, double rest);
    float ShareOf(double seconds) const; // eased from 0, when the step was shown, to 1

    // Return a rectangle in units of the canvas, measured from its lower left corner.
    platform::Rect Place(const platform::RectTransform& rect) const;
    platform::Rect Screen() const;

    const TutorialStep* step_ = nullptr;
    std::vector<std::string> said_;
    bool toMouse_ = false;
    double shownAt_ = 0;                      // seconds since start-up
    bool isAtTop_ = false, isBeside_ = false; // where the panel is
    float width_ = 0;                         // for which the panel is laid out; 0: not yet
};

} // namespace kt7
