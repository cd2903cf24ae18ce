#include "ui/tutorial/TutorialUI.h"

#include "contracts/screen/IHudManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/ui/Touchable.h"
#include "platform/content/ComponentFields.h"
#include "platform/input/Input.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Text.h"
#include "platform/ui/Tween.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace kt7 {

using platform::Rect, platform::RectTransform, platform::Vector2, platform::Vector3;

namespace {

constexpr double SecondsPerTap = 1.2, SecondsToMoveIn = 0.25;
constexpr double SecondsToHoldBrush = 0.8;           // a finger that moves at once turns the view instead of painting
constexpr float WayOfTap = 12, WayOfTwoFingers = 70; // canvas units
constexpr float WidePanel = 548, NarrowPanel = 250, LeastBeside = 190;
constexpr float MarginOfPanel = 16, HeadOfPanel = 5;
constexpr float LineOfText1 = 36, LineOfText2 = 20;
// Text whose line would be longer than the panel by up to this factor is shrunk instead of broken.
constexpr float MostShrunk1 = 1.35f, MostShrunk2 = 1.1f;
// Margins of the panel on the screen. The upper ones keep the money display or a dive's task visible.
constexpr float HeadOfScreen = 62, HeadOfDive = 74, FootOfScreen = 8;
constexpr float HeadOfDialog = 91; // from a dialog's upper edge to below its title
constexpr float GapToTarget = 10;
constexpr float GapToStick = 32;        // room for a joystick's knob that is pushed up
constexpr float MostRoundTarget = 1.3f; // longer side / shorter side of targets that have rings
constexpr float LargestWithRings = 120;
constexpr float WidthOfRings = 50;  // how much wider than the target the rings are
constexpr float EndsOfDialog = 152; // width of the buttons beside a dialog's title

Vector2 Along(float degrees) { // from the fingertip to the wrist; 0 is down, 90 to the right
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {std::sin(angle), -std::cos(angle)};
}

// Returns where the fingertip points, relative to the target's centre: near the rim, so that the hand doesn't cover the
// target. `way` is the direction to the wrist.
Vector2 RimOf(Rect target, Vector2 way) {
    // Share of the way from the centre to the rim. It is smaller for large targets, which are rectangular tiles.
    const float reach = std::min(target.width, target.height) < LargestWithRings ? 0.93f : 0.85f;
    const auto towards = [reach](float share) {
        return std::copysign(reach * std::pow(std::fabs(share), 0.4f), share);
    };
    return {towards(way.x) * target.width / 2, towards(way.y) * target.height / 2};
}

bool Holds(Rect outer, Rect inner) {
    return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.width <= outer.x + outer.width &&
           inner.y + inner.height <= outer.y + outer.height;
}

Rect Around(Rect rect, float margin) {
    return {rect.x - margin, rect.y - margin, rect.width + 2 * margin, rect.height + 2 * margin};
}

} // namespace

void TutorialUI::Describe(platform::Fields<TutorialUI>& fields) {
    fields("Blocker", &TutorialUI::Blocker);
    fields("Panel", &TutorialUI::Panel);
    fields("Hand", &TutorialUI::Hand);
    fields("SecondHand", &TutorialUI::SecondHand);
    fields("MouseWheel", &TutorialUI::MouseWheel);
    fields("MouseButton", &TutorialUI::MouseButton);
    fields("Arrows", &TutorialUI::Arrows);
    fields("Letters", &TutorialUI::Letters);
    fields("Rings", &TutorialUI::Rings);
    fields("Text1", &TutorialUI::Text1);
    fields("Text2", &TutorialUI::Text2);
    fields("ButtonSkip", &TutorialUI::ButtonSkip);
    fields("Skip", &TutorialUI::Skip);
}

void TutorialUI::Show(const TutorialStep& step, const Action<>& onNext) {
    step_ = &step;
    shownAt_ = DateTimeReplacement::SecondsSinceStartup();
    said_.clear();
    Owner().SetActive(true);
    Skip->SetActive(static_cast<bool>(onNext));
    for (TextReplacementV2* const key : Letters->Owner().GetAllInChildren<TextReplacementV2>())
        key->Reconfigure(AsDirectString(platform::LetterAt(key->Owner().Name().front())));
    const IUIContext& ui = *UIContext();
    ButtonSkip->Reconfigure(onNext ? std::optional(ButtonReplacementV2Callbacks(
                                         ui, IconTypesV2::Next, ui.LidManager()->GetLocalizedString("general.next"),
                                         ButtonEncapsulationV2Callbacks(onNext, true)))
                                   : std::nullopt);
}

void TutorialUI::Say(const std::vector<std::shared_ptr<const IString>>& texts, bool toMouse) {
    toMouse_ = toMouse;
    std::vector<std::string> words;
    for (const auto& text : texts) words.push_back(text->Value());
    if (std::exchange(said_, words) == words) return;
    Text1->Reconfigure(texts.at(0));
    Text2->Reconfigure(texts.at(1));
    width_ = 0;
}

bool TutorialUI::IsInDive() { return HudTypeExtensions::IsDive(UIContext()->HudManager()->CurrentHud().Get()); }

float TutorialUI::WidthOfButton() const {
    return Skip->Active() ? Skip->Get<RectTransform>()->Size().x + MarginOfPanel : 0;
}

// Returns the width at which the panel shows each text in one line: at least WidePanel and at most `widest`.
float TutorialUI::WidthOfLines(float widest) const {
    float longest = 0;
    for (const auto& line : {Text1, Text2})
        if (const auto* const text = line->Owner().GetInChildren<platform::Text>())
            longest = std::max(longest, text->PreferredWidth());
    return std::clamp(longest + WidthOfButton() + 2 * MarginOfPanel, WidePanel, widest);
}

// Lays the panel out: both texts, with the button beside them.
void TutorialUI::Arrange(float width) {
    if (std::exchange(width_, width) == width) return;
    const Vector2 button = Skip->Active() ? Skip->Get<RectTransform>()->Size() : Vector2();
    const float room = width - 2 * MarginOfPanel - WidthOfButton();
    const auto heightOf = [room](const TextReplacementV2& line, float one, float mostShrunk) {
        const auto* const text = line.Owner().GetInChildren<platform::Text>();
        return !text || text->PreferredWidth() <= room * mostShrunk ? one : std::ceil(text->PreferredHeight(room));
    };
    const float first = heightOf(*Text1, LineOfText1, MostShrunk1), second = heightOf(*Text2, LineOfText2, MostShrunk2);
    const float height = std::max(first + second, button.y) + 2 * HeadOfPanel;
    const auto place = [](RectTransform& part, Rect at) { // measured from the upper left corner
        part.SetSizeDelta(at.Size());
        part.SetAnchoredPosition({at.x, -at.y});
    };
    const float top = (height - first - second) / 2;
    place(*Text1->Owner().Get<RectTransform>(), {MarginOfPanel, top, room, first});
    place(*Text2->Owner().Get<RectTransform>(), {MarginOfPanel, top + first, room, second});
    if (Skip->Active())
        place(*Skip->Get<RectTransform>(), {{width - MarginOfPanel - button.x, (height - button.y) / 2}, button});
    Panel->SetSizeDelta({width, height});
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

    const bool pointsAtTarget = step_->HasTarget() && !targets.empty();
    const bool paints = step_->Hand == TutorialHands::Ground;
    const bool pointsAtWater = paints || step_->Hand == TutorialHands::Water;
    const bool two = step_->Hand == TutorialHands::Pinch || step_->Hand == TutorialHands::Turn;
    Rect target = pointsAtTarget ? Place(*targets.front()) : Rect();
    if (pointsAtWater) target = Around({Screen().Center(), {}}, 20);
    if (paints) target = Around({Screen().Center() * Vector2(1, 0.5f), {}}, 50); // above the toolbar
    const float longer = std::max(target.width, target.height), shorter = std::min(target.width, target.height);
    const bool hasRings =
        (pointsAtTarget || pointsAtWater) && !paints && longer < MostRoundTarget * shorter && longer < LargestWithRings;
    Rings->Owner().SetActive(hasRings);
    const bool hasKeys = pointsAtTarget && step_->HasStick() && toMouse_;
    Hand->Owner().SetActive((pointsAtTarget && !hasKeys) || pointsAtWater || (two && !toMouse_));
    SecondHand->Owner().SetActive(two && !toMouse_);
    MouseWheel->Owner().SetActive(toMouse_ && step_->Hand == TutorialHands::Pinch);
    MouseButton->Owner().SetActive(toMouse_ && step_->Hand == TutorialHands::Turn);
    Arrows->Owner().SetActive(hasKeys && step_->Hand == TutorialHands::LookStick);
    Letters->Owner().SetActive(hasKeys && step_->Hand == TutorialHands::SwimStick);
    for (const auto& hand : {Hand, SecondHand}) hand->Owner().Get<platform::Graphic>()->SetRendererAlpha(ShareOf(0.5));
    if (hasRings) {
        Rings->SetAnchoredPosition(target.Center());
        Rings->SetSizeDelta(Vector2(WidthOfRings, WidthOfRings) + target.Size());
    }
    const auto* const frame =
        targets.empty() ? nullptr : targets.front()->Owner().GetInParents<ModalWindowPopupCommonUIV2>();
    PlaceAll(target, frame ? Place(*frame->Owner().Get<RectTransform>()) : Rect());
    if (two) toMouse_ ? MoveMouse() : MoveTwoHands();
    if (paints || (pointsAtTarget && step_->HasStick())) MoveRound(target, paints ? SecondsToHoldBrush : 0);
}

// Moves the panel to the top or bottom of the screen, as the step wants it, and places the hand. If the panel covers
// the target there or leaves no room for the hand, the panel goes to the other end, provided that it fits there.
void TutorialUI::PlaceAll(Rect target, Rect dialog) {
    IModalWindowManager& windows = *UIContext()->ModalWindowManager();
    // At the foot of a dive are the buttons that catch animals and take photos.
    const bool isWishedAtTop =
        step_->IsAtTop || windows.IsTopmost(ModalWindowTypes::MainMenu) || (!step_->HasTarget() && IsInDive());
    const bool isPair = step_->Hand == TutorialHands::Pinch || step_->Hand == TutorialHands::Turn;
    const Rect ofTwoHands = Around({Screen().Center(), {}}, Hand->Size().y + WayOfTwoFingers / 2);
    const auto fitsAt = [&](bool top) {
        isAtTop_ = top;
        const Rect panel = PlaceOfPanel(target, dialog);
        if (isPair) return !panel.Overlaps(ofTwoHands);
        return target.width == 0 || (!panel.Overlaps(Around(target, GapToTarget)) && PlaceHand(target, panel));
    };
    if (!fitsAt(isWishedAtTop) && !fitsAt(!isWishedAtTop)) {
        isAtTop_ = isWishedAtTop;
        if (target.width > 0) PlaceHand(target, {});
    }
    const Rect panel = PlaceOfPanel(target, dialog);
    const Vector2 from = isBeside_ ? Vector2(-panel.width - HeadOfScreen, 0)
                                   : Vector2(0, (isAtTop_ ? 1.0f : -1.0f) * (panel.height + HeadOfScreen));
    const Vector2 place = panel.Min() + panel.Size() * Panel->Pivot() + from * (1 - ShareOf(SecondsToMoveIn));
    if (Panel->AnchoredPosition() != place) Panel->SetAnchoredPosition(place);
    if (step_->HasStick()) PlaceKeys(target, panel);
}

// Lays out the panel and returns its rectangle: at the left edge of the screen if the step asks for that or the dialog
// leaves room there, otherwise at the top or bottom (see isAtTop_). Beside a dialog, it is level with the target.
Rect TutorialUI::PlaceOfPanel(Rect target, Rect dialog) {
    const Rect screen = Screen();
    const bool isOverDialog = dialog.width > 0;
    const bool isInFoot = // a message at the bottom of a window, with room for two lines
        !isAtTop_ && !step_->HasTarget() && UIContext()->ModalWindowManager()->OpeningOrOpenModalWindowCount() > 0;
    isBeside_ = step_->IsBeside || dialog.x >= LeastBeside;
    if (isBeside_)
        Arrange(isOverDialog ? std::min(NarrowPanel, dialog.x - GapToTarget) : NarrowPanel);
    else if (isOverDialog)
        Arrange(std::min(WidePanel, dialog.width - EndsOfDialog));
    else
        Arrange(isInFoot ? WidthOfLines(screen.width - 2 * FootOfScreen) : WidePanel);
    const Vector2 size = Panel->Size();
    const float head = screen.height - (IsInDive() ? HeadOfDive : HeadOfScreen) - size.y; // y of a panel at the top
    if (isBeside_)
        return {{0, isOverDialog ? std::clamp(target.Center().y - size.y / 2, FootOfScreen, head) : head}, size};
    float y = isAtTop_ ? head : FootOfScreen;
    if (isOverDialog && isAtTop_) {
        const float above = dialog.y + dialog.height;
        y = above <= head ? above : above - HeadOfDialog + HeadOfPanel;
    } else if (isOverDialog) {
        y = std::clamp(dialog.y - size.y, 0.0f, FootOfScreen);
    }
    return {{screen.Center().x - size.x / 2, y}, size};
}

// Lets the hand point at the target from the first direction in which there is room. Returns false if there is none.
bool TutorialUI::PlaceHand(Rect target, Rect panel) {
    const float size = Hand->Size().y, length = Hand->Pivot().y * size;
    const auto tipAt = [&](float degrees) { return target.Center() + RimOf(target, Along(degrees)); };
    const auto fits = [&](float degrees) {
        const Vector2 tip = tipAt(degrees), wrist = tip + Along(degrees) * length;
        const Vector2 low(std::min(tip.x, wrist.x), std::min(tip.y, wrist.y)),
            high(std::max(tip.x, wrist.x), std::max(tip.y, wrist.y));
        const Rect hand = Around({low, high - low}, size / 4);
        return Holds(Around(Screen(), GapToTarget), hand) && !(panel.width > 0 && panel.Overlaps(hand));
    };
    // Directions from the fingertip to the wrist, in degrees (see Along). The first one with enough room is used. Round
    // buttons at the bottom of the screen have their names below them, so there the hand comes from the side.
    constexpr std::array ForRound{85.0f, -85.0f, 40.0f, -40.0f, 140.0f, -140.0f};
    constexpr std::array ForLong{40.0f, -40.0f, 75.0f, -75.0f, 140.0f, -140.0f};
    const bool isLow = target.Center().y < Screen().height / 2;
    const auto& angles = isLow && Rings->Owner().Active() ? ForRound : ForLong;
    const auto free = std::ranges::find_if(angles, fits);
    const float angle = free == angles.end() ? angles[0] : *free;
    const double taps = (DateTimeReplacement::SecondsSinceStartup() - shownAt_) / SecondsPerTap;
    const auto away = static_cast<float>(0.5 + 0.5 * std::cos(2 * std::numbers::pi * (taps - std::floor(taps))));
    Hand->SetLocalEuler({0, 0, angle});
    Hand->SetAnchoredPosition(tipAt(angle) + Along(angle) * (WayOfTap * away));
    return free != angles.end();
}

// Places the keys above the joystick that they replace, or below it if there is no room above.
void TutorialUI::PlaceKeys(Rect stick, Rect panel) {
    const Vector2 size = Arrows->Size(), way(0, (stick.height + size.y) / 2 + GapToStick);
    const Rect above{stick.Center() + way - size / 2, size};
    const bool fits = Holds(Screen(), above) && !panel.Overlaps(above);
    for (const auto& keys : {Arrows, Letters}) keys->SetAnchoredPosition(stick.Center() + (fits ? way : -way));
}

// Moves the hand in circles around the target's centre. It stands still for `rest` seconds before each circle.
void TutorialUI::MoveRound(Rect target, double rest) {
    constexpr double Round = 2 * SecondsPerTap;
    const double now = std::fmod(DateTimeReplacement::SecondsSinceStartup() - shownAt_, rest + Round);
    const auto degrees = static_cast<float>(360 * std::max(now - rest, 0.0) / Round);
    Hand->SetLocalEuler({0, 0, 20});
    Hand->SetAnchoredPosition(target.Center() + Along(degrees) * (target.width / 5));
}

// Demonstrates a gesture with two fingers. Pinch: the hands move apart and together. Turn: they move side by side.
void TutorialUI::MoveTwoHands() {
    const Vector2 middle = Screen().Center();
    const double ways = (DateTimeReplacement::SecondsSinceStartup() - shownAt_) / (2 * SecondsPerTap);
    const auto share = static_cast<float>(0.5 - 0.5 * std::cos(2 * std::numbers::pi * (ways - std::floor(ways))));
    const bool pinches = step_->Hand == TutorialHands::Pinch;
    const float apart = pinches ? 36 + share * WayOfTwoFingers : 40;
    const float aside = pinches ? 0 : (share - 0.5f) * 2 * WayOfTwoFingers;
    Hand->SetLocalEuler({0, 0, pinches ? -30.0f : 0});
    SecondHand->SetLocalEuler({0, 0, pinches ? 30.0f : 0});
    Hand->SetAnchoredPosition(middle + Vector2(aside - apart, 0));
    SecondHand->SetAnchoredPosition(middle + Vector2(aside + apart, 0));
}

// Shows how a mouse replaces the gestures of MoveTwoHands.
void TutorialUI::MoveMouse() {
    const double ways = (DateTimeReplacement::SecondsSinceStartup() - shownAt_) / (2 * SecondsPerTap);
    const auto aside = static_cast<float>(std::sin(2 * std::numbers::pi * ways)) * WayOfTwoFingers / 2;
    MouseWheel->SetAnchoredPosition(Screen().Center());
    MouseButton->SetAnchoredPosition(Screen().Center() + Vector2(aside, 0));
}

float TutorialUI::UsedAtTop() const { return step_ && isAtTop_ && !isBeside_ ? Panel->Size().y : 0; }

Rect TutorialUI::Screen() const { return {{0, 0}, dynamic_cast<const RectTransform&>(Transform()).Size()}; }

Rect TutorialUI::Place(const RectTransform& rect) const {
    const auto& canvas = dynamic_cast<const RectTransform&>(Transform());
    const Rect local = rect.LocalRect(), own = canvas.LocalRect();
    const Vector2 low = canvas.PointToLocal(rect.PointToWorld(Vector3(local.Min()))).XY() - own.Min(),
                  high = canvas.PointToLocal(rect.PointToWorld(Vector3(local.Max()))).XY() - own.Min();
    return {low, high - low};
}

} // namespace kt7
