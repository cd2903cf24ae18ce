#include "ui/tutorial/TutorialUI.h"

#include "contracts/texts/ILidManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/ui/Touchable.h"
#include "platform/content/ComponentFields.h"
#include "platform/input/Input.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Tween.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace kt7 {

using platform::Rect, platform::RectTransform, platform::Vector2, platform::Vector3;

namespace {

constexpr double SecondsPerTap = 1.2, SecondsToMoveIn = 0.25;
constexpr float WayOfTap = 12, WayOfTwoFingers = 70; // units
constexpr float WidePanel = 560, NarrowPanel = 310;
constexpr float HeadOfScreen = 74, FootOfScreen = 24;
constexpr float GapToTarget = 10;
constexpr float MostRoundTarget = 1.3f; // its length to its width, to have rings

Vector2 Along(float degrees) { // where the wrist is, seen from the tip of the finger
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {std::sin(angle), -std::cos(angle)};
}

} // namespace

void TutorialUI::Describe(platform::Fields<TutorialUI>& fields) {
    fields("Blocker", &TutorialUI::Blocker);
    fields("Panel", &TutorialUI::Panel);
    fields("Hand", &TutorialUI::Hand);
    fields("SecondHand", &TutorialUI::SecondHand);
    fields("Rings", &TutorialUI::Rings);
    fields("Text1", &TutorialUI::Text1);
    fields("Text2", &TutorialUI::Text2);
    fields("ButtonSkip", &TutorialUI::ButtonSkip);
    fields("Skip", &TutorialUI::Skip);
}

void TutorialUI::Show(const TutorialStep& step, const Action<>& onNext) {
    step_ = &step;
    shownAt_ = since_ = DateTimeReplacement::SecondsSinceStartup();
    said_.clear();
    Owner().SetActive(true);
    Panel->SetSizeWithCurrentAnchors(platform::Axis::Horizontal, step.IsBeside ? NarrowPanel : WidePanel);
    const auto setHeight = [](TextReplacementV2& text, float height) {
        text.Owner().Get<RectTransform>()->SetSizeWithCurrentAnchors(platform::Axis::Vertical, height);
    };
    setHeight(*Text1, step.IsBeside ? 66 : 38);
    setHeight(*Text2, step.IsBeside ? 42 : 24);
    Skip->SetActive(static_cast<bool>(onNext));
    const IUIContext& ui = *UIContext();
    ButtonSkip->Reconfigure(onNext ? std::optional(ButtonReplacementV2Callbacks(
                                         ui, IconTypesV2::Next, ui.LidManager()->GetLocalizedString("general.next"),
                                         ButtonEncapsulationV2Callbacks(onNext, true)))
                                   : std::nullopt);
}

void TutorialUI::Say(const std::vector<std::shared_ptr<const IString>>& texts) {
    std::vector<std::string> words;
    for (const auto& text : texts) words.push_back(text->Value());
    if (std::exchange(said_, words) == words) return;
    Text1->Reconfigure(texts.at(0));
    Text2->Reconfigure(texts.at(1));
}

float TutorialUI::ShareOf(double seconds) const {
    const double passed = DateTimeReplacement::SecondsSinceStartup() - shownAt_;
    return platform::Eased(platform::Eases::SineOut, static_cast<float>(std::clamp(passed / seconds, 0.0, 1.0)));
}

void TutorialUI::Hide() {
    step_ = nullptr;
    Owner().SetActive(false);
}

void TutorialUI::PointAt(const Rects& targets) {
    if (!step_) return;
    Rects others = targets;
    if (!others.empty()) others.erase(others.begin());
    Blocker->SetHandlingRectTransform(targets.empty() ? nullptr : targets.front(), others, UIContext());
    TouchElsewhere();

    const bool pointsAtTarget = step_->Hand == TutorialHands::Tap && !targets.empty();
    const bool pointsAtWater = step_->Hand == TutorialHands::Water;
    const bool two = step_->Hand == TutorialHands::Pinch || step_->Hand == TutorialHands::Turn;
    const Rect screen = Screen();
    Rect target = pointsAtTarget ? Place(*targets.front()) : Rect();
    if (pointsAtWater) target = {screen.Center() - Vector2(20, 20), {40, 40}};
    const bool hasRings =
        (pointsAtTarget || pointsAtWater) &&
        std::max(target.width, target.height) < MostRoundTarget * std::min(target.width, target.height);
    Rings->Owner().SetActive(hasRings);
    Hand->Owner().SetActive(pointsAtTarget || pointsAtWater || two);
    SecondHand->Owner().SetActive(two);
    for (const auto& hand : {Hand, SecondHand}) hand->Owner().Get<platform::Graphic>()->SetRendererAlpha(ShareOf(0.5));
    hands_ = {};
    if (hasRings) Rings->SetAnchoredPosition(target.Center());
    if (two) PlaceTwoHands();
    if (pointsAtTarget || pointsAtWater) PlaceHand(target);
    PlacePanel(target);
}

// A tap beside the target opens nothing, and the hand begins once more.
void TutorialUI::TouchElsewhere() {
    const platform::Input& input = platform::Input::Now();
    const bool pressed = std::ranges::any_of(
        input.Fingers(), [](const platform::Finger& finger) { return finger.Phase == platform::TouchPhases::Began; });
    if (pressed) since_ = DateTimeReplacement::SecondsSinceStartup();
}

// It comes from the side where there is room.
void TutorialUI::PlaceHand(Rect target) {
    const Rect screen = Screen();
    const float length = Hand->Size().y;
    const auto placeFrom = [&](float degrees) { // of the whole hand, with its way
        const Vector2 tip = target.Center(), wrist = tip + Along(degrees) * (length + WayOfTap);
        const Vector2 half(length / 3, length / 3);
        const Vector2 low(std::min(tip.x, wrist.x), std::min(tip.y, wrist.y)),
            high(std::max(tip.x, wrist.x), std::max(tip.y, wrist.y));
        return Rect(low - half, high - low + half + half);
    };
    float angle = 0;
    for (const float degrees : {-20.0f, 20.0f, -68.0f, 68.0f, -150.0f, 150.0f}) {
        angle = degrees;
        hands_ = placeFrom(degrees);
        const bool fits = hands_.x >= screen.x && hands_.y >= screen.y &&
                          hands_.x + hands_.width <= screen.x + screen.width &&
                          hands_.y + hands_.height <= screen.y + screen.height;
        if (fits) break;
    }
    const double taps = (DateTimeReplacement::SecondsSinceStartup() - since_) / SecondsPerTap;
    const auto away = static_cast<float>(0.5 + 0.5 * std::cos(2 * std::numbers::pi * (taps - std::floor(taps))));
    Hand->SetLocalEuler({0, 0, angle});
    Hand->SetAnchoredPosition(target.Center() + Along(angle) * (WayOfTap * away));
}

// They part and meet, or push side by side.
void TutorialUI::PlaceTwoHands() {
    const Vector2 middle = Screen().Center();
    const double ways = (DateTimeReplacement::SecondsSinceStartup() - since_) / (2 * SecondsPerTap);
    const auto share = static_cast<float>(0.5 - 0.5 * std::cos(2 * std::numbers::pi * (ways - std::floor(ways))));
    const bool pinches = step_->Hand == TutorialHands::Pinch;
    const float apart = pinches ? 36 + share * WayOfTwoFingers : 40;
    const float aside = pinches ? 0 : (share - 0.5f) * 2 * WayOfTwoFingers;
    Hand->SetLocalEuler({0, 0, pinches ? -30.0f : 0});
    SecondHand->SetLocalEuler({0, 0, pinches ? 30.0f : 0});
    Hand->SetAnchoredPosition(middle + Vector2(aside - apart, 0));
    SecondHand->SetAnchoredPosition(middle + Vector2(aside + apart, 0));
    const Vector2 reach(36 + 2 * WayOfTwoFingers, Hand->Size().y);
    hands_ = {middle - reach, reach * 2};
}

// At the step's end of the screen, unless the target or a hand lies there: then at the other one.
void TutorialUI::PlacePanel(Rect target) {
    const Vector2 size = Panel->Size();
    const Rect screen = Screen();
    const auto placeAt = [&](bool top) {
        if (step_->IsBeside) return Rect(screen.x, screen.y + screen.height - HeadOfScreen - size.y, size.x, size.y);
        const float y = top ? screen.y + screen.height - HeadOfScreen - size.y : screen.y + FootOfScreen;
        return Rect(screen.Center().x - size.x / 2, y, size.x, size.y);
    };
    const auto isFree = [&](bool top) {
        const Rect place = placeAt(top);
        const Rect around(target.x - GapToTarget, target.y - GapToTarget, target.width + 2 * GapToTarget,
                          target.height + 2 * GapToTarget);
        return !(target.width > 0 && place.Overlaps(around)) && !(hands_.width > 0 && place.Overlaps(hands_));
    };
    isAtTop_ = isFree(step_->IsAtTop) || !isFree(!step_->IsAtTop) ? step_->IsAtTop : !step_->IsAtTop;
    const float outside = (1 - ShareOf(SecondsToMoveIn)) * (isAtTop_ ? 1.0f : -1.0f) * (size.y + HeadOfScreen);
    const Vector2 place = placeAt(isAtTop_).Min() + size * Panel->Pivot() + Vector2(0, outside);
    if (Panel->AnchoredPosition() != place) Panel->SetAnchoredPosition(place);
}

float TutorialUI::UsedAtTop() const { return step_ && isAtTop_ ? Panel->Size().y : 0; }

Rect TutorialUI::Screen() const { return {{0, 0}, dynamic_cast<const RectTransform&>(Transform()).Size()}; }

Rect TutorialUI::Place(const RectTransform& rect) const {
    const auto& canvas = dynamic_cast<const RectTransform&>(Transform());
    const Rect local = rect.LocalRect(), own = canvas.LocalRect();
    const Vector2 low = canvas.PointToLocal(rect.PointToWorld(Vector3(local.Min()))).XY() - own.Min(),
                  high = canvas.PointToLocal(rect.PointToWorld(Vector3(local.Max()))).XY() - own.Min();
    return {low, high - low};
}

} // namespace kt7
