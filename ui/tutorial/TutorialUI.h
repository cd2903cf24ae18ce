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

// What a step puts on the screen: a panel that says what to do, the hand or mouse that shows it, rings around the
// target. All other buttons get no touches meanwhile.
class TutorialUI final : public ComponentExtensionBase {
public:
    using Rects = std::vector<platform::Ref<platform::RectTransform>>;

    platform::Ref<TouchableWithCutout> Blocker;
    platform::Ref<platform::RectTransform> Panel, Hand, SecondHand, MouseWheel, MouseButton, Rings;
    platform::Ref<TextReplacementV2> Text1, Text2;
    platform::Ref<ButtonReplacementV2> ButtonSkip;
    platform::Ref<platform::SceneObject> Skip; // its row

    // With an action there is a button for it.
    void Show(const TutorialStep& step, const Action<>& onNext);
    // To the mouse: what two fingers would do is shown with one.
    void Say(const std::vector<std::shared_ptr<const IString>>& texts, bool toMouse);
    void Hide();
    // In each frame: the first target is shown, all can be tapped.
    void PointAt(const Rects& targets);
    float UsedAtTop() const; // units, by the panel

    static void Describe(platform::Fields<TutorialUI>& fields);

private:
    float WidthOfButton() const, WidthOfLines(float widest) const;
    void Arrange(float width);
    // A rectangle without width: there is none.
    void PlaceAll(platform::Rect target, platform::Rect dialog);
    platform::Rect PlaceOfPanel(platform::Rect target, platform::Rect dialog);
    bool PlaceHand(platform::Rect target, platform::Rect panel);
    void MoveTwoHands();
    void MoveMouse();
    void MoveRound(platform::Rect target);
    void TouchElsewhere();
    float ShareOf(double seconds) const; // of the time since it was shown

    // In units of the canvas, from its lower left corner.
    platform::Rect Place(const platform::RectTransform& rect) const;
    platform::Rect Screen() const;

    const TutorialStep* step_ = nullptr;
    std::vector<std::string> said_;
    bool toMouse_ = false;
    double shownAt_ = 0, since_ = 0;          // seconds since the start-up; the latter when the hands began to move
    bool isAtTop_ = false, isBeside_ = false; // the panel
    float width_ = 0;                         // for which it is arranged
};

} // namespace kt7
