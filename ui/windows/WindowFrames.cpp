/*
 * Fills the controls that fullscreen windows and dialogs have in common and keeps them up to date.
 * In the fullscreen frame, one Configure looks up help and hints and hands them to the other,
 * which sets up the buttons, listens to values of the UI manager and starts the timer for hints.
 * The callbacks store the latest values and redraw from them, until Unlisten ends the
 * subscriptions and a higher round number ends the timer. The dialog frame shows help and info
 * only if they are possible, and presses its single green button on the Accept input.
 */
#include "ui/windows/WindowFrames.h"

#include "contracts/items/IHints.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IUIManager.h"
#include "core/threading/IThreadingManager.h"
#include "game/hints/HintsImpl.h"
#include "platform/content/ComponentFields.h"
#include "platform/input/Input.h"
#include "platform/ui/Control.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace kt7 {

namespace {

// Seconds between two updates of the time that is left for buying the bubbles bank
constexpr float SecondsBetweenTimes = 2;
constexpr float HintBesideHelp = 56, HintAlone = 4; // left edge of the hint in UI units

// Skips a missing button, so callers can pass a reference that the template left empty.
void Show(const platform::Ref<ButtonReplacementV2>& button, const IUIContext& ui, IconTypesV2 icon,
          std::shared_ptr<const IString> text, const ButtonEncapsulationV2Callbacks& callbacks) {
    if (button) button->Reconfigure(ButtonReplacementV2Callbacks(ui, icon, std::move(text), callbacks));
}

// Gives a long title several lines and enlarges the dialog's head for them.
void MakeRoomForTitle(const TextReplacementV2& title) {
    // The limit for one line is 595 * 1.2 = 714. A title that prefers 700 is left alone. One that
    // prefers 800 is wrapped at 595; if that takes a height of 61.3, the title gets 62 and the
    // head at least 62 + 12 = 74. Text higher than 130 is cut off at that height.
    constexpr float Width = 595, Most = 130, AroundIt = 12;
    const auto* const text = title.Owner().GetInChildren<platform::Text>();
    auto* const place = title.Owner().Get<platform::LayoutItem>();
    if (!text || !place || text->PreferredWidth() <= Width * 1.2f) return; // fits into one line of smaller letters
    const float height = std::min(std::ceil(text->PreferredHeight(Width)), Most);
    place->SetMinSize({0, height});
    // The title's direct parent is taken as the head, so a template must keep the title right
    // below it.
    platform::RectTransform& head = *title.Transform().Parent()->Owner().Get<platform::RectTransform>();
    // The head never gets lower here: one of height 80 stays at 80 if the text needs only 74.
    head.SetSizeDelta({head.Size().x, std::max(head.Size().y, height + AroundIt)});
}

} // namespace

// A control that the template lacks leaves its reference empty, which is why the methods below
// test each one before use.
void ModalWindowFullscreenCommonUIV2::Describe(platform::Fields<ModalWindowFullscreenCommonUIV2>& fields) {
    using Frame = ModalWindowFullscreenCommonUIV2;
    fields("TextHeader", &Frame::TextHeader).Optional();
    fields("ButtonClose", &Frame::ButtonClose).Optional();
    fields("ButtonSettings", &Frame::ButtonSettings).Optional();
    fields("ButtonHelp", &Frame::ButtonHelp).Optional();
    fields("Bank", &Frame::Bank).Optional();
    fields("ButtonPig", &Frame::ButtonPig).Optional();
    fields("ButtonExchange", &Frame::ButtonExchange).Optional();
    fields("HintText", &Frame::HintText).Optional();
    fields("HintButton", &Frame::HintButton).Optional();
    fields("HintObject", &Frame::HintObject).Optional();
    fields("PiggyBankAmountText", &Frame::PiggyBankAmountText).Optional();
    fields("PiggyBankTimeLeft", &Frame::PiggyBankTimeLeft).Optional();
    fields("ImageBackupErrors", &Frame::ImageBackupErrors).Optional();
}

void ModalWindowFullscreenCommonUIV2::Configure(ModalWindowTypes window, const Action<>& onClickClose) {
    const IUIContext& ui = *UIContext();
    const auto* const view = Owner().GetInParents<ModalWindowUIBase>();
    // A function instead of a single hint, so that the timer gets another one from the manager at
    // each call.
    const Hints hints = Fn([manager = ui.UIManager(), window] { return manager->GetNextHint(window); });
    // Hints are dropped only if a parent view exists and says that it has none. Without a parent
    // view they are kept.
    Configure(onClickClose, HelpPages::Operation(ui, window), view && !view->HasHint() ? Hints() : hints,
              HelpPages::IconOf(window));
}

void ModalWindowFullscreenCommonUIV2::Configure(const Action<>& onClickClose, const Help& help, const Hints& hints,
                                                IconTypesV2 helpIcon) {
    const IUIContext& ui = *UIContext();
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    const auto always = [](auto action) { return ButtonEncapsulationV2Callbacks(Fn(std::move(action)), true); };
    auto* const view = Owner().GetInParents<ModalWindowUIBase>();
    if (TextHeader) TextHeader->Reconfigure(view ? view->Header() : nullptr);
    Show(ButtonClose, ui, IconTypesV2::Close, texts.Exit(), {onClickClose, true});
    Show(ButtonSettings, ui, IconTypesV2::Settings, texts.Settings(), always([&manager] { manager.ShowSettings({}); }));
    // `help` must not be null, even if the template has no help button, because the next statement
    // uses it in any case. The dialog's Configure accepts null instead.
    if (ButtonHelp) ButtonHelp->SetEnabled(help->CanOperation());
    Show(ButtonHelp, ui, helpIcon, texts.Help(), help->AsButtonEncapsulationV2Callbacks(ui));
    if (Bank) Bank->SetActive(manager.HasStore()); // its bubbles are sold only for real money
    Show(ButtonPig, ui, IconTypesV2::Pig, texts.PiggyBank(),
         always([&manager] { manager.ShowBubblesBankIfNotOpen(); }));
    Show(ButtonExchange, ui, IconTypesV2::Exchange, texts.Exchange(), always([&manager] { manager.ShowExchange(); }));
    if (ImageBackupErrors) ImageBackupErrors->Reconfigure(IconTypesV2::Warning);

    // Must come before the pointers below are replaced, since it needs the old ones to end their
    // subscriptions. Without it, a second Configure would leave the old ones in place.
    Unlisten();
    bubbles_ = manager.BubblesBankPercentageFilled();
    if (bubbles_) bubbles_->Listen(Bind<&ModalWindowFullscreenCommonUIV2::OnBubblesChanged>(this), true);
    backupFailure_ = manager.HasNetworkBackupFailure();
    if (backupFailure_)
        backupFailure_->Listen(Bind<&ModalWindowFullscreenCommonUIV2::OnHasNetworkBackupFailuresChanged>(this), true);
    if (IObservableObject<std::string>* const timeLeft = manager.BubblesBankTimeLeftToPay()) {
        // The frame owns this delayer, while the other observed values belong to the managers and
        // are only pointed to.
        timeLeft_ = std::make_unique<ObservableObjectDelayer<std::string>>(ui, *timeLeft, SecondsBetweenTimes);
        timeLeft_->Listen(Action<std::string>(Bind<&ModalWindowFullscreenCommonUIV2::OnBubbleTimeLeftChanged>(this)),
                          true);
    }

    if (ITutorialManager* const tutorial = ui.TutorialManager()) {
        // Set before ShowHint runs, which reads the tutorial's current state through this pointer.
        tutorial_ = &tutorial->IsTutorialShownObservable();
        tutorial_->Listen(Bind<&ModalWindowFullscreenCommonUIV2::MakeRoomForTutorial>(this), false);
    }

    hints_ = hints;
    // A timer left from an earlier Configure carries the old number and ends when it wakes.
    // Otherwise each Configure would add one more chain of timers, and the hints would change too
    // often.
    ++hintRound_;
    // Runs without hints, too, to clear a hint from an earlier Configure.
    ShowHint();
    if (hints_) ShowNextHintLater();
}

// Takes the next hint from `hints_` at each call, or an empty one if there is no such function.
void ModalWindowFullscreenCommonUIV2::ShowHint() {
    const IHintsHintsData hint = hints_ ? hints_() : IHintsHintsData::None();
    if (HintText) HintText->Reconfigure(hint.Text);
    if (HintButton) {
        // Captures a copy of the hint, so the button follows the one on display and doesn't ask
        // `hints_` again.
        const Action<> follow = Fn(this, [this, hint] { IHintsExtensions::ExecuteAction(hint.Action, *UIContext()); });
        HintButton->Reconfigure(hint.HasAction() ? std::optional(IconTypesV2Extensions::AsButtonReplacementCallbacks(
                                                       IconTypesV2::Next, *UIContext(), {follow, true}))
                                                 : std::nullopt);
    }
    // Must be set before the call below, which decides by it whether the hint object is active.
    hasHint_ = !hint.IsNone();
    MakeRoomForTutorial(tutorial_ && tutorial_->Get());
}

// Hides the hint while the tutorial shows a message in its place.
void ModalWindowFullscreenCommonUIV2::MakeRoomForTutorial(bool isShown) {
    if (HintObject) HintObject->SetActive(hasHint_ && !isShown);
    PlaceHint();
}

// Moves the hint to the left edge while there is no help button. The tutorial hides that button in the first minutes.
void ModalWindowFullscreenCommonUIV2::PlaceHint() {
    auto* const place = HintObject ? HintObject->Get<platform::RectTransform>() : nullptr;
    if (!place) return;
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // An active help button isn't enough: if there is a tutorial manager, it must also report
    // TutorialTypes::None as explained.
    const bool hasHelp =
        ButtonHelp && ButtonHelp->Owner().Active() && (!tutorial || tutorial->IsExplained(TutorialTypes::None));
    // When the help button goes, `moved` is 4 - 56 = -52, so a width of 300 becomes 352. Since it
    // is measured from the current position, repeated calls don't add up.
    const float left = hasHelp ? HintBesideHelp : HintAlone, moved = left - place->AnchoredPosition().x;
    if (moved == 0) return;
    place->SetAnchoredPosition({left, place->AnchoredPosition().y});
    place->SetSizeDelta(place->SizeDelta() - platform::Vector2(moved, 0)); // its right edge stays in place
}

// Each timer fires once and then starts the next, asking the manager for the interval again.
void ModalWindowFullscreenCommonUIV2::ShowNextHintLater() {
    const Action<> showNext = Fn(this, [this, round = hintRound_] {
        // The number was captured when the timer was started; a different one now means that
        // Configure or DestroyInternal has run since.
        if (round != hintRound_) return;
        ShowHint();
        ShowNextHintLater();
    });
    UIContext()->ThreadingManager()->ExecuteOnMainThreadLater(showNext,
                                                              UIContext()->UIManager()->SecondsReplaceHints());
}

// Each binding must match the one given to Listen. The pointers are cleared at the end, so a
// second call does nothing.
void ModalWindowFullscreenCommonUIV2::Unlisten() {
    if (bubbles_) bubbles_->Unlisten(Bind<&ModalWindowFullscreenCommonUIV2::OnBubblesChanged>(this));
    if (backupFailure_)
        backupFailure_->Unlisten(Bind<&ModalWindowFullscreenCommonUIV2::OnHasNetworkBackupFailuresChanged>(this));
    if (timeLeft_)
        timeLeft_->Unlisten(Action<std::string>(Bind<&ModalWindowFullscreenCommonUIV2::OnBubbleTimeLeftChanged>(this)));
    if (tutorial_) tutorial_->Unlisten(Bind<&ModalWindowFullscreenCommonUIV2::MakeRoomForTutorial>(this));
    tutorial_ = nullptr;
    bubbles_ = nullptr;
    backupFailure_ = nullptr;
    timeLeft_.reset();
}

void ModalWindowFullscreenCommonUIV2::DestroyInternal() {
    Unlisten();
    // Ends the chain of hint timers, as in Configure.
    ++hintRound_;
}

void ModalWindowFullscreenCommonUIV2::OnBubblesChanged(const std::string& filled) {
    // Kept even while the time is on display, because ShowBubbles falls back to it once the time
    // is empty.
    lastBubbles_ = filled;
    ShowBubbles();
}
void ModalWindowFullscreenCommonUIV2::OnBubbleTimeLeftChanged(const std::string& timeLeft) {
    // Without the control for the time, the stored time stays empty, and the amount text keeps
    // showing how full the bank is.
    if (PiggyBankTimeLeft) lastTimeLeft_ = timeLeft;
    ShowBubbles();
}
void ModalWindowFullscreenCommonUIV2::OnHasNetworkBackupFailuresChanged(bool has) {
    if (ImageBackupErrors) ImageBackupErrors->SetEnabled(has);
}

// Shows how long the full bubbles bank can still be bought, or else how full it is.
void ModalWindowFullscreenCommonUIV2::ShowBubbles() {
    if (PiggyBankTimeLeft) PiggyBankTimeLeft->SetEnabled(!lastTimeLeft_.empty(), DirectString::Empty());
    // With "80%" stored and no time, this shows "80%"; once the time is "1:30", it shows "1:30"
    // instead.
    if (PiggyBankAmountText)
        PiggyBankAmountText->Reconfigure(AsDirectString(lastTimeLeft_.empty() ? lastBubbles_ : lastTimeLeft_));
}

void ModalWindowPopupCommonUIV2::Describe(platform::Fields<ModalWindowPopupCommonUIV2>& fields) {
    fields("ButtonClose", &ModalWindowPopupCommonUIV2::ButtonClose).Optional();
    fields("ButtonHelp", &ModalWindowPopupCommonUIV2::ButtonHelp).Optional();
    fields("ButtonInfo", &ModalWindowPopupCommonUIV2::ButtonInfo).Optional();
    fields("TitleText", &ModalWindowPopupCommonUIV2::TitleText).Optional();
    fields("Title2Text", &ModalWindowPopupCommonUIV2::Title2Text).Optional();
}

void ModalWindowPopupCommonUIV2::AwakeInternal() {
    // The input actions must contain the map "Own" with the action "Accept", as neither lookup is
    // tested for null.
    platform::InputAction* const accept = platform::Input::Now().Actions().FindMap("Own")->Find("Accept");
    accept->Enable();
    accept->Performed.Add([this](const platform::ActionInfo&) { PressGreenButton(); }, this);
}

// Does nothing if there are several green buttons, or if something covers the button.
void ModalWindowPopupCommonUIV2::PressGreenButton() {
    platform::Button* green = nullptr;
    for (const ButtonReplacementV2* const each : Owner().GetAllInChildren<ButtonReplacementV2>(false)) {
        const auto& style = each->Overwrites.ImageStyle;
        auto* const button = each->Owner().GetInChildren<platform::Button>({}, false);
        // A green button that can't be used now is skipped, so it doesn't count as a second one.
        if (!style || style->Gradient != GradientStylesV2::GreenButton || !button || !button->IsUsable()) continue;
        // The exchange returns the green button found before. That is null for the first one, so
        // the search goes on; for a second one it isn't, and nothing is pressed.
        if (std::exchange(green, button)) return;
    }
    const auto* const place = green ? green->Owner().Get<platform::RectTransform>() : nullptr;
    if (!place) return;
    const platform::SceneObject* const hit =
        platform::UiEvents::Now().ObjectAt(place->PointToWorld(platform::Vector3(place->LocalRect().Center())).XY());
    // The object at the button's centre has to belong to the button. If it is part of something
    // else, such as another dialog, the key has no effect.
    if (hit && hit->Transform().IsBelow(green->Transform())) green->Clicked();
}

void ModalWindowPopupCommonUIV2::Configure(const std::optional<Action<>>& onClickClose, const Text& title,
                                           const Operation& help, const Operation& info, IconTypesV2 helpIcon,
                                           const Text& title2) {
    const IUIContext& ui = *UIContext();
    if (ButtonClose) ButtonClose->SetEnabled(onClickClose.has_value());
    if (onClickClose) Show(ButtonClose, ui, IconTypesV2::Close, ui.LidManager()->Exit(), {*onClickClose, true});
    const auto showIfAny = [&ui](const platform::Ref<ButtonReplacementV2>& button, const Operation& operation,
                                 IconTypesV2 icon, const Text& text) {
        // Null is tested first, so callers may leave out an operation.
        const bool isAny = operation && operation->CanOperation();
        if (button) button->SetEnabled(isAny);
        if (isAny) Show(button, ui, icon, text, operation->AsButtonEncapsulationV2Callbacks(ui));
    };
    showIfAny(ButtonHelp, help, helpIcon, ui.LidManager()->Help());
    showIfAny(ButtonInfo, info, IconTypesV2::Info, nullptr);
    if (TitleText) TitleText->Reconfigure(title);
    if (Title2Text) Title2Text->Reconfigure(title2);
    // Comes after the title is set, because it measures the new text. The second title gets no
    // extra room.
    if (TitleText) MakeRoomForTitle(*TitleText);
}

} // namespace kt7
