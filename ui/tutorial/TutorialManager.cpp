/*
 * Leads the player through the table of tutorial steps, one step at a time. OnFrame drives it: it
 * follows the step in shown_ until that is done or no longer fits the screen, and then chooses
 * another. Show and Hide set up and take down all that belongs to a step on the screen, while
 * Finish records it in state_ and saves the game. PlayGame has to come first, as nothing is chosen
 * without game_. Calls to steps and other managers may end the game, so several methods hold it
 * and test game_ again.
 */
#include "ui/tutorial/TutorialManager.h"

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IHudManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/SaveResults.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameSaver.h"
#include "game/modes/GameReal.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "platform/content/Content.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/Control.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/tutorial/TutorialUIProvider.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/Glow.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/messages/ToastManager.h"

#include <algorithm>

namespace kt7 {

using Types = TutorialTypes;
using Windows = ModalWindowTypes;

namespace {

// A step stays shown while its targets are missing for up to this time, as lists are rebuilt after a purchase.
constexpr double SecondsWithoutTarget = 0.4;
// Windows still move after a step. Until this time and the frames below have passed, the player doesn't count as having
// left the tutorial, and controls that it hasn't explained stay hidden.
constexpr double SecondsBetweenSteps = 1;
constexpr int FramesBetweenSteps = 12; // for slow devices

double Now() { return DateTimeReplacement::SecondsSinceStartup(); }

// Start and end of a step are reported under this one name, so that analytics can match them.
std::string LevelName(const TutorialStep& step) { return "Tut_" + platform::EnumName(step.Type); }

// Lights or dims the button and the toggle around each target. Targets may have been destroyed
// since they were found, so null ones are passed over. Switching off leaves the glow alone; Hide
// clears that itself.
void Highlight(const TutorialUI::Rects& targets, bool on) {
    Glow::Places controls;
    const auto highlight = [&](auto* control) {
        if (!control) return;
        control->SetHighlighted(on);
        controls.emplace_back(control->Owner().template Get<platform::RectTransform>());
    };
    for (const auto& target : targets) {
        if (!target) continue;
        highlight(target->Owner().GetInParents<ButtonReplacementV2>());
        highlight(target->Owner().GetInParents<ToggleReplacementV2>());
    }
    if (on) Glow::Now().ShowOnlyAt(controls);
}

} // namespace

// Covers the screen during a step, and passes only those gestures on to the scene that the step permits. Inactive while
// a window is open.
class TutorialManager::Gestures final : public AllowedInputObjectBase {
public:
    // Keeps references to the context and the step, so both must outlive it. A window that is
    // still closing also makes it inactive, as the count includes those.
    Gestures(platform::Ref<platform::RectTransform> screen, const IUIContext& ui, const TutorialStep& step)
        : AllowedInputObjectBase(std::move(screen), ui, Fn([&ui] {
                                     return ui.ModalWindowManager()->OpeningOrOpenOrClosingModalWindowCount() == 0;
                                 })),
          scene_(dynamic_cast<IInputHandler*>(ui.SessionManager())),
          step_(step) {}

    int Priority() override { return step_.Priority; }
    bool IgnoreMinFingerMovementNeededOneFinger() override {
        return scene_ && scene_->IgnoreMinFingerMovementNeededOneFinger();
    }
    bool IgnoreMinFingerMovementNeededTwoFingers() override {
        return scene_ && scene_->IgnoreMinFingerMovementNeededTwoFingers();
    }
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position, IInputManagerTapSources source) override {
        return scene_ && step_.Input.AllowTap ? scene_->HandleTap(position, source)
                                              : IInputHandlerHandleTapResults::NotHandled;
    }
    IInputHandlerHandleTapResults HandleDoubleTap(platform::Vector2 position, IInputManagerTapSources source) override {
        return scene_ && step_.Input.AllowDoubleTap ? scene_->HandleDoubleTap(position, source)
                                                    : IInputHandlerHandleTapResults::NotHandled;
    }
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override {
        return scene_ && step_.Input.AllowOneDown ? scene_->HandleOneDownMovement(movement)
                                                  : IInputHandlerHandleOneDownMovementResults::NotHandled;
    }
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override {
        return scene_ && step_.Input.AllowTwoDown ? scene_->HandleTwoDownMovement(movement)
                                                  : IInputHandlerHandleTwoDownMovementResults::NotHandled;
    }

private:
    // Null if the session manager handles no input. All gestures then count as not handled,
    // whatever the step permits.
    IInputHandler* const scene_;
    const TutorialStep& step_;
};

TutorialManager::TutorialManager() = default;
TutorialManager::~TutorialManager() = default;

// The order matters: isShown_ needs the context, and the frame handler comes last because OnFrame
// uses what is set up before it.
void TutorialManager::InjectionManagerSetCalledOnceOnly() {
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    settings_ = InjectionManager()->Get<ITutorialManagerSettings>();
    isShown_ = std::make_unique<WritableObservableObject<bool>>(false, uiContext_->ObservableObjectContext());
    if (IBackKeyManager* const backKey = uiContext_->BackKeyManager()) backKey->Register(*this);
    InjectionManager()->Get<IEngineManager>()->RegisterLateUpdateHandler(Bind<&TutorialManager::OnFrame>(this));
}

// Creates the view when it is first needed. Returns null while the settings, the canvas or the
// template are missing; nothing is remembered about that, so the next call tries again.
TutorialUI* TutorialManager::View() {
    if (!view_ && settings_ && settings_->TutorialCanvas())
        if (const auto* const tree =
                platform::World::Now().Content().Load<platform::SceneObject>("ui/tutorial/TutorialUI"))
            view_ = platform::Instantiate(*tree, &settings_->TutorialCanvas()->Owner().Transform()).Get<TutorialUI>();
    return view_.Get();
}

// A state that can't be read isn't reported as a failure. It leaves isKnown_ false, and PlayGame
// then judges by the player's progress what he has learned.
Result<> TutorialManager::Unpersist(const Bytes& persistedValue) {
    isKnown_ = state_.Unpersist(persistedValue);
    return Result<>::SUCCESS;
}

// A game that isn't a GameReal ends the tutorial of the previous one and leaves game_ empty, so
// OnFrame does nothing for it. Being called again with the same career changes nothing, and a step
// on the screen stays.
void TutorialManager::PlayGame(IGame& game) {
    GameReal* const career = dynamic_cast<GameBase&>(game).AsReal();
    if (career && career == game_.get()) return;
    if (game_) StopPlayingGame(*game_);
    isSandbox_ = !career;
    if (!career) return;
    game_ = Hold(career);
    // If the save lacks the tutorial's state, a player who has a tank doesn't need the steps up to his level any more.
    if (!std::exchange(isKnown_, true) && ((settings_ && settings_->IsTaught()) || game_->Aquariums().Count() > 0))
        CountAsTaught();
    if (state_.IsFinished(Types::BasicsDone) && game_->Level() > 1) state_.Finish(Types::LevelUp);
}

// Steps above the player's level are left open: at level 5, a step for level 7 will still be shown
// later. The marks of the finished steps are finished too, so that no dots lead to things he
// knows.
void TutorialManager::CountAsTaught() {
    for (const TutorialStep& step : TutorialSteps())
        if (game_->HasReachedLevel(LevelOf(step))) {
            // Written straight into state_, as Finish would send a report to the graphics and
            // start a save for each step.
            state_.Finish(step.Type);
            for (const TutorialHighlightTypes lit : step.Highlights)
                state_.SetHighlight(lit, TutorialHighlightStates::Finished);
        }
}

// Ignores any game but the one being played. The step is hidden without being finished, so it can
// be shown again. isShown_ must be reset here, because OnFrame returns before it gets there once
// game_ is empty.
void TutorialManager::StopPlayingGame(IGame& game) {
    if (!game_ || static_cast<IGame*>(game_.get()) != &game) return;
    if (shown_) Hide();
    isShown_->Set(false);
    game_.reset();
}

// Once LevelUp is finished the answer is true for any level. Before that the game's level decides:
// at level 2, IsAbove(1) is true and IsAbove(2) is false. Without a game it is false.
bool TutorialManager::IsAbove(int level) {
    return state_.IsFinished(Types::LevelUp) || (game_ && game_->Level() > level);
}

// Gathers what the functions of a step may ask about. Requires game_. The time since the last step
// is 0 while one is shown, so it grows only between steps.
TutorialPlay TutorialManager::Play() const {
    return {.Game = *game_,
            .UI = *uiContext_,
            .FreeTimeWarps = freeTimeWarps_,
            .Creatures = creatures_,
            .SecondsSinceStep = shown_ ? 0 : Now() - lastShown_,
            .FramesShown = framesShown_};
}

// The level at which the skill is unlocked takes precedence, so such a step follows changes to the
// skill. step.Level counts if there is no skill or it isn't found.
int TutorialManager::LevelOf(const TutorialStep& step) const {
    SkillBase* const skill = step.Skill == ILogicSkillTypes::None ? nullptr : game_->Skills().GetSkill(step.Skill);
    return skill ? skill->GameLevelRequired() : step.Level;
}

// Tells whether the player's progress calls for the step. Whether it also fits what is on the
// screen now is up to CanBeShown; Choose needs both.
bool TutorialManager::IsDue(const TutorialStep& step) const {
    return !state_.IsFinished(step.Type) && (step.After == Types::None || state_.IsFinished(step.After)) &&
           game_->HasReachedLevel(LevelOf(step));
}

bool TutorialManager::CanBeShown(const TutorialStep& step) const {
    if (!state_.IsEnabled(step.Type) || IsBuilding()) return false;
    IModalWindowManager& windows = *uiContext_->ModalWindowManager();
    // Shows no step while the player waits for a request, or reads the message about his purchase.
    if (windows.IsTopmost(Windows::PleaseWait) || windows.IsTopmost(Windows::ShopPaidOut)) return false;
    // step.Window has three cases. If it is unset, no window may be open, not even one that is
    // still closing. Windows::None accepts any windows or none. Any other value must be the
    // topmost window.
    if (!step.Window && windows.OpeningOrOpenOrClosingModalWindowCount() > 0) return false;
    if (step.Window && *step.Window != Windows::None && !windows.IsTopmost(*step.Window)) return false;
    const HudTypes hud = uiContext_->HudManager()->CurrentHud().Get();
    if (!step.Huds.empty() && std::ranges::find(step.Huds, hud) == step.Huds.end()) return false;
    return !step.CanHelp || step.CanHelp(Play());
}

// Tells whether the player has arrived where the step wanted to lead him. Closing windows aren't
// counted here, unlike in CanBeShown, so a step that ends with no window open is done as soon as
// the last one starts to close.
bool TutorialManager::HasLedThere(const TutorialStep& step) const {
    IModalWindowManager& windows = *uiContext_->ModalWindowManager();
    const bool none = windows.OpeningOrOpenModalWindowCount() == 0;
    if (step.DoneOnWindow && (*step.DoneOnWindow == Windows::None ? none : windows.IsTopmost(*step.DoneOnWindow)))
        return true;
    if (!step.DoneOnHud) return false;
    // For a HUD other than None, there must also be a container that the player is working on.
    const bool isThere = none && (*step.DoneOnHud == HudTypes::None || game_->ContainerWorkingOn().Get());
    return isThere && uiContext_->HudManager()->CurrentHud().Get() == *step.DoneOnHud;
}

// Finds the places on the screen that the step can point at now. Several providers may belong to
// one step; if it wants a certain kind, those of other kinds are left out.
TutorialUI::Rects TutorialManager::TargetsOf(const TutorialStep& step) const {
    const Identifier wanted = TutorialPlay::WantedKind(step.Type, *uiContext_);
    const platform::Vector2 size(platform::Input::Now().Screen().Size);
    TutorialUI::Rects targets;
    for (const platform::Ref<TutorialUIProvider>& provider : TutorialTargets::Now().All) {
        if (!provider || provider->TutorialType != step.Type) continue;
        if (!wanted.IsNone() && provider->Kind() != wanted) continue;
        // The rectangle of a control inside the target is preferred to that of the target itself,
        // so that the tests below and the pointer refer to what the player has to touch.
        const auto* const control = provider->Target().Owner().GetInChildren<platform::Control>({}, false);
        auto* const face = control ? control->Owner().Get<platform::RectTransform>() : nullptr;
        platform::RectTransform& target = face ? *face : provider->Target();
        const platform::Vector2 middle = target.PointToWorld(platform::Vector3(target.LocalRect().Center())).XY();
        // The middle must be on the screen, which leaves out entries that are scrolled away: with
        // a width of 1000, a middle at x = 1100 doesn't count.
        if (!target.Owner().ActiveInHierarchy() || !platform::Rect({0, 0}, size).Contains(middle)) continue;
        // On-screen joysticks have no Control and nothing that takes touches, so this test leaves them out.
        const platform::SceneObject* const hit = platform::UiEvents::Now().ObjectAt(middle);
        // A control counts only if it is usable and a touch at its middle would reach it. One that
        // is covered by something else is no target.
        if (control && (!control->IsUsable() || !hit || !hit->Transform().IsBelow(target))) continue;
        targets.emplace_back(&target);
    }
    return targets;
}

void TutorialManager::OnFrame() {
    const platform::Input& input = platform::Input::Now();
    // The device used last decides which phrases Say picks. If both are used in the same frame,
    // the mouse wins.
    if (!input.Fingers().empty()) isMouse_ = false;
    if (input.Mouse().Pressed) isMouse_ = true;
    if (!game_) return;
    // Keeps the game alive until the end of this method, as the calls below may run
    // StopPlayingGame, which empties game_. That is also why game_ is tested again after them.
    const auto held = game_;
    // Deselects any creature, as the buttons for a selected one would hide the next target.
    if (IsInFirstMinutes() && uiContext_->SessionManager())
        uiContext_->SessionManager()->UIData().EditCreatureMode().SetSelection(nullptr);
    FinishVisitedHighlights();
    if (shown_) FollowShown();
    // Comes after FollowShown, so a step that has just ended is replaced within the same frame.
    // With choosesAnew_ set, a step on the screen can be replaced too.
    if (game_ && (!shown_ || choosesAnew_)) Choose();
    if (!game_) return;
    // Time spent waiting for the graphics counts as time with a step, so that a long wait doesn't
    // look as if the player had left the tutorial.
    const bool leadsOn = shown_ || IsBuilding();
    if (leadsOn) lastShown_ = Now();
    framesSinceStep_ = leadsOn ? 0 : framesSinceStep_ + 1;
    ++framesShown_;
    MakeRoomForToasts();
    isShown_->Set(shown_ != nullptr);
}

// Marks without a window of their own aren't finished here, but by calls of FinishHighlight from
// elsewhere, such as in FindWhatIsNew.
void TutorialManager::FinishVisitedHighlights() {
    for (const TutorialHighlightTypes type : platform::EnumValues<TutorialHighlightTypes>())
        if (const auto window = WindowOfHighlight(type);
            window && IsHighlightShown(type) && uiContext_->ModalWindowManager()->IsTopmost(*window))
            FinishHighlight(type);
}

void TutorialManager::FollowShown() {
    const TutorialStep& step = *shown_;
    const TutorialPlay play = Play();
    // Tested before CanBeShown, because the action that completes a step often changes the screen
    // too, and the step must then count as finished.
    if ((step.IsDone && step.IsDone(play)) || IsPointless(step)) return HideCurrentTutorial(true);
    // Finished if the player has got where the step leads. Otherwise it is only hidden, stays due
    // and can be chosen again.
    if (!CanBeShown(step)) return HideCurrentTutorial(HasLedThere(step));
    // Zero means no time limit. When the time is up, the step goes on as if the player had pressed
    // the button, including OnNext.
    if (step.SecondsToRead > 0 && Now() - shownAt_ > step.SecondsToRead) return GoOn(step);
    TutorialUI::Rects targets = TargetsOf(step);
    if (!targets.empty() || !step.HasTarget()) {
        lastSeen_ = Now();
        // Dims the old targets before they are replaced, as a control that drops out of the list
        // would otherwise stay lit.
        if (targets != targets_) Highlight(targets_, false);
        targets_ = std::move(targets);
    } else if (Now() - lastSeen_ > SecondsWithoutTarget) {
        return HideCurrentTutorial(HasLedThere(step));
    }
    Highlight(targets_, true); // other code may have reset it
    // Targets kept from earlier frames may have been destroyed meanwhile, and the view should get
    // none of those.
    std::erase_if(targets_, [](const auto& target) { return !target; });
    Say();
    if (view_) view_->PointAt(targets_);
}

// Shows the last of TutorialSteps() that can be shown. Steps that have nothing to do are finished on the way.
void TutorialManager::Choose() {
    choosesAnew_ = false;
    // Each round either returns or finishes a step, which may make the next one due. The number of
    // steps is therefore enough rounds, and it bounds the loop.
    for (size_t tries = TutorialSteps().size(); tries > 0; --tries) {
        FinishWhatIsMissed();
        const TutorialStep* chosen = nullptr;
        for (const TutorialStep& step : TutorialSteps())
            if (IsDue(step) && CanBeShown(step) && (!step.HasTarget() || !TargetsOf(step).empty())) chosen = &step;
        // If nothing else fits, the step on the screen stays. WayBack is asked only when there is
        // none.
        if (!chosen) chosen = shown_ ? shown_ : WayBack();
        if (!chosen || chosen == shown_) return;
        // Records the counts at the start of the step, which Play() hands to its conditions for
        // comparison. This must come before IsIdle and IsDone are asked, and after the return
        // above, so that the counts of a step already shown aren't overwritten.
        freeTimeWarps_ = game_->FreeTimeWarpsLeft().Get();
        Aquarium* const tank = game_->AquariumWorkingOn();
        creatures_ = tank ? tank->Creatures().Count() : 0;
        const bool isIdle = chosen->IsIdle && chosen->IsIdle(Play());
        // A step that is idle or already done is finished without being shown, and the next round
        // looks for its successor.
        if (!isIdle && !(chosen->IsDone && chosen->IsDone(Play()))) return Show(*chosen);
        Finish(*chosen);
        if (!game_) return;
    }
}

// Tells whether the graphics are showing their own message to wait. Without a graphics connection
// nothing is being built.
bool TutorialManager::IsBuilding() const {
    IConnectionFromGfxManager* const graphics = InjectionManager()->Get<IConnectionFromGfxManager>();
    return graphics && graphics->UI().IsPleaseWaitOpen();
}

// Both limits must be passed. At 60 frames per second, 13 frames take about 0.2 seconds, so the
// second decides; at 10 frames per second they take 1.3 seconds, so the frames decide.
bool TutorialManager::HasStrayed() const {
    return framesSinceStep_ > FramesBetweenSteps && Now() - lastShown_ > SecondsBetweenSteps;
}

// For a player who has left the tutorial: returns a step to show again, which leads him back. Null if there is none.
const TutorialStep* TutorialManager::WayBack() const {
    if (!IsInFirstMinutes() || !HasStrayed()) return nullptr;
    for (const TutorialStep& due : TutorialSteps()) {
        if (!IsDue(due) || due.Type == Types::LevelUp) continue; // its window opens by itself
        if (due.CanHelp && !due.CanHelp(Play())) continue;       // the player couldn't do it now
        // A door is a step that ends on arriving at a window or HUD. It must have a visible target
        // and something left to do, or Choose would finish it at once.
        const auto leadsBack = [this](const TutorialStep& door) {
            return (door.DoneOnWindow || door.DoneOnHud) && CanBeShown(door) && !TargetsOf(door).empty() &&
                   !IsPointless(door) && !(door.IsDone && door.IsDone(Play()));
        };
        // Goes back from the due step along After, so the nearest door wins: if the due step
        // follows B and B follows A, B is tried before A. Such a door may be finished already;
        // Finish then returns without reporting or saving it again.
        for (const TutorialStep* door = FindTutorialStep(due.After); door; door = FindTutorialStep(door->After))
            if (leadsBack(*door)) return door;
    }
    return nullptr;
}

// Finishes steps that aren't needed any more, for instance because the player has found the way himself.
void TutorialManager::FinishWhatIsMissed() {
    // Goes in the order of the table, so finishing one step can make a later one due within the
    // same pass. Arriving at the goal without the step counts only in the first minutes; IsMissed
    // counts at any time.
    for (const TutorialStep& step : TutorialSteps())
        if (IsDue(step) && (IsPointless(step) || (IsInFirstMinutes() && HasLedThere(step)))) Finish(step);
}

bool TutorialManager::IsPointless(const TutorialStep& step) const { return step.IsMissed && step.IsMissed(Play()); }

// Puts a step on the screen in place of the current one, which is hidden but not finished. Without
// a view shown_ stays null, and Choose tries again in the next frame.
void TutorialManager::Show(const TutorialStep& step) {
    if (shown_) Hide();
    TutorialUI* const view = View();
    if (!view) return;
    // Set before any call to the step or the graphics, as their callbacks compare shown_ with
    // their own step.
    shown_ = &step;
    lastSeen_ = shownAt_ = Now();
    framesShown_ = 0;
    isGestureDone_ = false;
    targets_ = TargetsOf(step);
    IAnalyticsManager* const analytics = uiContext_->AnalyticsManager();
    // The insertion succeeds only once for each step, so one that is shown again doesn't report a
    // second start.
    if (analytics && reported_.insert(&step).second) {
        if (step.Type == Types::EnterAquariumList) analytics->LogTutorialBegin();
        analytics->LogLevelStart(LevelName(step));
    }
    IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx();
    if (gfx && step.ResetsCamera) gfx->Interactions().ResetAquariumCamera();
    // The callback may arrive after the step has given way to another, hence the comparison. It
    // only sets a flag, and HandleNoInput ends the step.
    if (gfx && step.Tracks.Start)
        (gfx->Interactions().*step.Tracks.Start)(Fn(this, [this, &step] { isGestureDone_ = shown_ == &step; }));
    if (step.OnShow) step.OnShow(Play());
    if (shown_ != &step) return; // OnShow has finished the step
    auto& screen = dynamic_cast<platform::RectTransform&>(settings_->TutorialCanvas()->Root().Owner().Transform());
    // Created after OnShow, so a step that finishes itself there leaves no cover over the screen.
    gestures_ = std::make_unique<Gestures>(&screen, *uiContext_, step);
    gestures_->Register();
    const Action<> onNext = Fn(this, [this, &step] { GoOn(step); });
    view->Show(step, step.Style == TutorialStyles::InfoMessage ? onNext : nullptr);
    Say();
    Highlight(targets_, true);
    view->PointAt(targets_);
}

// Does nothing if the step has gone meanwhile, as a late press of its button may still arrive. The
// state of play is taken before hiding, and the game is held, because OnNext needs both after the
// step is finished and game_ may be empty by then.
void TutorialManager::GoOn(const TutorialStep& step) {
    if (shown_ != &step) return;
    const auto held = game_;
    const TutorialPlay play = Play();
    HideCurrentTutorial(true);
    if (step.OnNext) step.OnNext(play);
}

// Called in each frame of a step, so texts with values stay current and the phrases change when
// the player switches between mouse and touch. Phrases for the mouse are used only if the step has
// them; Words takes precedence over both kinds.
void TutorialManager::Say() {
    const TutorialStep& step = *shown_;
    ILidManager& texts = *uiContext_->LidManager();
    const bool toMouse = isMouse_ && step.SaysToMouse.Large;
    const TutorialStep::Phrases& says = toMouse ? step.SaysToMouse : step.Says;
    view_->Say(step.Words ? step.Words(step, Play())
                          : std::vector{texts.GetLocalizedString(says.Large), texts.GetLocalizedString(says.Small)},
               toMouse);
}

// Moves toasts below the tutorial's panel while that is at the top of the screen.
void TutorialManager::MakeRoomForToasts() {
    auto* const toasts = InjectionManager()->Get<IToastManagerSettings>();
    platform::Canvas* const canvas = toasts ? toasts->ToastCanvas() : nullptr;
    auto* const place = canvas ? canvas->Owner().Get<platform::RectTransform>() : nullptr;
    // If the panel takes up 120 at the top, the toasts move to y = -120. Without a step the value
    // is 0, which brings them back.
    const float down = view_ && shown_ ? view_->UsedAtTop() : 0;
    if (place && place->AnchoredPosition().y != -down) place->SetAnchoredPosition({0, -down});
}

// Undoes what Show has set up; requires a step in shown_. That is emptied first, so code called
// from here finds no step and a late gesture callback has no effect. Whether the step is finished
// is left to the caller.
void TutorialManager::Hide() {
    const TutorialStep& step = *std::exchange(shown_, nullptr);
    Highlight(std::exchange(targets_, {}), false);
    Glow::Now().ShowOnlyAt(std::nullopt);
    gestures_.reset();
    if (view_) view_->Hide();
    IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx();
    if (gfx && step.Tracks.Stop) (gfx->Interactions().*step.Tracks.Stop)();
}

// Takes the step from shown_ before Hide empties it. With false the step stays as it was in state_
// and may return.
void TutorialManager::HideCurrentTutorial(bool markAsFinished) {
    if (!shown_) return;
    const TutorialStep& step = *shown_;
    Hide();
    if (markAsFinished) Finish(step);
}

// Safe to call twice for a step, as the second call returns at once. Without a game only state_ is
// changed. The save comes last, after state_ has been updated.
void TutorialManager::Finish(const TutorialStep& step) {
    if (state_.IsFinished(step.Type)) return;
    state_.Finish(step.Type);
    if (!game_) return;
    const auto game = game_;
    IAnalyticsManager* const analytics = uiContext_->AnalyticsManager();
    if (analytics && reported_.contains(&step)) { // only steps whose start was reported
        analytics->LogLevelEnd(LevelName(step));
        if (step.Type == Types::LevelUp) analytics->LogTutorialComplete();
    }
    if (IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx()) gfx->UI().ReportTutorialFinished(step.Type);
    game->Saver().SaveInBackground();
}

TutorialInputHandling TutorialManager::AllowedInput() {
    return shown_ ? shown_->Input : TutorialInputHandling::AllowAll();
}

// Returns None without a game or while the step isn't due, so no kind is preferred then. game_ is
// tested first because IsDue needs it.
Identifier TutorialManager::WantedKind(TutorialTypes type) {
    const TutorialStep* const step = FindTutorialStep(type);
    return game_ && step && IsDue(*step) ? TutorialPlay::WantedKind(type, *uiContext_) : Identifier::None;
}

// After the first minutes everything counts as explained. Before that, a player who has strayed
// also gets all controls, except while the welcome window is on top. Otherwise the step must be
// finished or due; a type without a step is not explained.
bool TutorialManager::IsExplained(TutorialTypes type) {
    if (!IsInFirstMinutes()) return true;
    const bool isGreeted = uiContext_->ModalWindowManager()->IsTopmost(Windows::Welcome);
    if (!shown_ && !isGreeted && HasStrayed()) return true;
    const TutorialStep* const step = FindTutorialStep(type);
    return step && (state_.IsFinished(type) || IsDue(*step));
}

void TutorialManager::EnableLevelBasedTutorialIfNeeded() {
    if (!game_) return;
    for (const TutorialStep& step : TutorialSteps())
        if (step.OnDemand && step.Skill != ILogicSkillTypes::None && step.Window == Windows::None &&
            game_->HasReachedLevel(LevelOf(step)))
            state_.Enable(step.Type);
    choosesAnew_ = true;
}

// Doesn't show the step itself. The next OnFrame chooses, even if another step is on the screen;
// that one gives way only to a step that can be shown now.
void TutorialManager::EnableTutorial(TutorialTypes type) {
    state_.Enable(type);
    choosesAnew_ = true;
}

// A step on the screen must also be hidden. Any other is only recorded, even if it isn't due yet.
void TutorialManager::FinishTutorial(TutorialTypes type) {
    if (shown_ && shown_->Type == type) return HideCurrentTutorial(true);
    if (const TutorialStep* const step = FindTutorialStep(type)) Finish(*step);
}

// Only a mark that was not shown before changes, so one that the player has followed doesn't come
// back.
void TutorialManager::ShowHighlight(TutorialHighlightTypes type) {
    if (state_.Highlight(type) == TutorialHighlightStates::NotShown)
        state_.SetHighlight(type, TutorialHighlightStates::Shown);
}
void TutorialManager::FinishHighlight(TutorialHighlightTypes type) {
    state_.SetHighlight(type, TutorialHighlightStates::Finished);
}

// Taking the flag also resets it, so one gesture can't end the following step as well.
void TutorialManager::HandleNoInput() {
    if (std::exchange(isGestureDone_, false)) HideCurrentTutorial(true);
}

// Without a step the key goes on to the other handlers. During a step it presses the target's
// button if the step permits that, and is otherwise held back, so that the player doesn't leave
// the place the step explains.
BackKeyHandlerResults TutorialManager::OnBackKeyPressed() {
    if (!shown_) return BackKeyHandlerResults::NotHandledContinue;
    const bool isTarget = shown_->IsByBackKey && !targets_.empty() && targets_.front();
    auto* const closeButton = isTarget ? targets_.front()->Owner().Get<platform::Button>() : nullptr;
    if (!closeButton) return BackKeyHandlerResults::NotHandledFinished;
    closeButton->Clicked();
    return BackKeyHandlerResults::Handled;
}

} // namespace kt7
