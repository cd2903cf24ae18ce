/*
 * Turns the state of mouse, pen and fingers into drags, two-finger gestures and taps, and gives
 * each to a registered object, the default handler or the scene. OnFrame is the update handler and
 * goes by handling_, which says who has the current press: nobody, a one-pointer drag, a
 * two-finger gesture or the scene. StepOne and StepTwo follow the pointers and report movements,
 * while StepGfx keeps current_ up to date for the scene. Taps come by their own callbacks.
 * Handlers are held as plain pointers, so an object must be deregistered before it is destroyed.
 */
#include "ui/input/InputManager.h"

#include "contracts/windows/UIContextImpl.h"
#include "core/callbacks/Action.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/threading/IThreadingManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/scene/World.h"
#include "platform/ui/PointerEvents.h"

#include <algorithm>
#include <span>

namespace kt7 {

using platform::Finger, platform::Input, platform::Vector2;
using enum IInputManagerOnePointerDownSources;
using GestureTypes = IInputManagerTwoPointersDownGestureTypes;
using StartResults = IInputManagerRequestOneDownHandlingStartResults;

namespace {

constexpr double SecondsBeforeGfxIsAsked = 0.1;

double RealSeconds() { return platform::World::Now().Time().RealSeconds(); }

bool HasEnded(const Finger& finger) {
    return finger.Phase == platform::TouchPhases::Ended || finger.Phase == platform::TouchPhases::Canceled;
}

// Two reports belong to the same press if their start points are equal. Otherwise the result is
// marked as a start and has no delta. From (10, 0) to (14, 0) with the same start the delta is (4,
// 0).
OneDownMovementInfoWithDelta Since(const std::optional<OneDownMovementInfo>& last, const OneDownMovementInfo& now) {
    const bool goesOn = last && last->ScreenPositionStart == now.ScreenPositionStart;
    return {!goesOn, now.ScreenPositionStart, now.ScreenPositionNow,
            goesOn ? now.ScreenPositionNow - last->ScreenPositionNow : Vector2(), now.OnePointerDownSources};
}

TwoDownMovementInfoWithDelta Since(const std::optional<TwoDownMovementInfoWithDelta>& last,
                                   const std::array<Vector2, 2>& start, const std::array<Vector2, 2>& at,
                                   GestureTypes gesture) {
    TwoDownMovementInfoWithDelta now;
    now.ScreenPosition1Start = start[0];
    now.ScreenPosition1Now = at[0];
    now.ScreenPosition2Start = start[1];
    now.ScreenPosition2Now = at[1];
    now.ScreenPositionCenterStart = (start[0] + start[1]) * 0.5f;
    now.ScreenPositionCenterNow = (at[0] + at[1]) * 0.5f;
    now.ScreenPositionDistanceStart = Distance(start[0], start[1]);
    now.ScreenPositionDistanceNow = Distance(at[0], at[1]);
    now.TwoPointersDownGestureType = gesture;
    // The changes are filled in if both start points are those of the last report. If the second
    // finger moves from (100, 0) to (120, 0) while the first stays at (0, 0), the centre changes
    // by (10, 0) and the distance by 20.
    if (last && last->ScreenPosition1Start == start[0] && last->ScreenPosition2Start == start[1]) {
        now.ScreenPosition1ChangedSinceLastCall = at[0] - last->ScreenPosition1Now;
        now.ScreenPosition2ChangedSinceLastCall = at[1] - last->ScreenPosition2Now;
        now.ScreenPositionCenterNowChangedSinceLastCall = now.ScreenPositionCenterNow - last->ScreenPositionCenterNow;
        now.ScreenPositionDistanceNowChangedSinceLastCall =
            now.ScreenPositionDistanceNow - last->ScreenPositionDistanceNow;
    }
    return now;
}

} // namespace

InputManagerSettings::InputManagerSettings(platform::InputActionAsset& inputActions) {
    platform::InputActionMap* const own = inputActions.FindMap("Own");
    if (!own) return;
    own->Enable();
    tap_ = own->Find("Tap");
    doubleTap_ = own->Find("DoubleTap");
}

InputManager::InputManager() = default;
InputManager::~InputManager() = default;

void InputManager::InjectionManagerSetCalledOnceOnly() {
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    if (const auto* const settings = InjectionManager()->Get<IInputManagerSettings>()) {
        const auto listen = [](platform::InputAction* action, const Action<platform::ActionInfo>& call) {
            if (action) action->Performed.Add([call](const platform::ActionInfo& info) { call(info); });
        };
        listen(settings->TapAction(), Bind<&InputManager::OnTap>(this));
        listen(settings->DoubleTapAction(), Bind<&InputManager::OnDoubleTap>(this));
    }
    InjectionManager()->Get<IEngineManager>()->RegisterUpdateHandler(Bind<&InputManager::OnFrame>(this));
}

// Among objects of equal priority the last registered one wins in AllowedAt. Registering an object
// again keeps its old place.
void InputManager::RegisterAllowedObject(IAllowedInputObject& object) {
    if (std::ranges::find(allowed_, &object) == allowed_.end()) allowed_.push_back(&object);
}

// The receivers are cleared too, so a running gesture no longer calls the object. They stay
// decided, so the rest of the gesture goes to nobody instead of to another handler.
void InputManager::DeregisterAllowedObject(IAllowedInputObject& object) {
    std::erase(allowed_, &object);
    for (Receiver* const receiver : {&one_, &twoReceivers_[0], &twoReceivers_[1]})
        if (receiver->Handler == &object) receiver->Handler = nullptr;
}

// A gesture that the old default handler was receiving gets no new receiver; the new handler
// starts with the next one.
void InputManager::SetDefaultInputHandler(IInputHandler* handler) {
    for (Receiver* const receiver : {&one_, &twoReceivers_[0], &twoReceivers_[1]})
        if (receiver->Handler == defaultHandler_) receiver->Handler = nullptr;
    defaultHandler_ = handler;
}

IAllowedInputObject* InputManager::AllowedAt(Vector2 position) const {
    if (allowed_.empty()) return nullptr;
    const Vector2 scale = uiContext_->ScreenManager()->ScreenProperties().Get()->ScreenScale();
    IAllowedInputObject* best = nullptr;
    for (IAllowedInputObject* const object : allowed_) {
        const platform::RectTransform* const rect = object->RectTransform();
        if (!rect || !object->HandlesInput()) continue;
        const platform::Rect area = RectTransformExtensions::GetRectInScreenCoordinates(*rect, scale);
        // The far edges are left out: with x 0 and width 100 the area holds 0 but not 100, so
        // touching neighbours don't share a point.
        const bool inside = position.x >= area.x && position.y >= area.y && position.x < area.x + area.width &&
                            position.y < area.y + area.height;
        if (inside && (!best || object->Priority() >= best->Priority())) best = object;
    }
    return best;
}

IInputHandler* InputManager::HandlerAt(Vector2 position) const {
    IAllowedInputObject* const object = AllowedAt(position);
    return object ? object : defaultHandler_;
}

// Picks who receives a gesture. Once the default handler has been chosen, or the chosen object was
// deregistered, nothing changes until the receiver is reset. An object is looked up anew on each
// call, first at the start and then at the current position, so another object can take over. If
// none is found, the chosen one stays.
void InputManager::Decide(Receiver& receiver, Vector2 start, Vector2 now) const {
    if (receiver.Decided && (!receiver.IsObject || !receiver.Handler)) return;
    IAllowedInputObject* object = AllowedAt(start);
    if (!object && receiver.Decided) object = AllowedAt(now);
    if (object)
        receiver = {true, true, object};
    else if (!receiver.Decided)
        receiver = {true, false, defaultHandler_};
}

bool InputManager::IsOverOtherUi(int pointer, Vector2 position) const {
    return platform::UiEvents::Now().IsOverUi(pointer) && !AllowedAt(position);
}

float InputManager::MinMovement() const {
    return GetMinMovementNeeded(*uiContext_->ScreenManager()->ScreenProperties().Get());
}

void InputManager::OnFrame() {
    const float needed = MinMovement();
    const auto isHandled = [this] { return handling_ != Handling::None; };
    // The comma runs the step and yields whether something is handled after it, so the chains
    // below stop at the first step that takes or keeps a press.
    const auto one = [&] { return StepOne(needed), isHandled(); };
    const auto two = [&] { return StepTwo(needed), isHandled(); };
    // A gesture may end and the next one begin in the same frame, so each step may run twice.
    switch (handling_) {
    case Handling::None:
        end_ = OneDownPointerInfo::Invalid();
        static_cast<void>(one() || one() || two() || two());
        // Must run before IsDelayedForGfx, which clears the time that OfferLate reads.
        if (wasDelayed_ && !isHandled() && !current_.IsValid()) OfferLate(needed);
        wasDelayed_ = IsDelayedForGfx();
        // A withheld press moves from current_ to delayed_, so current_ shows no press yet and
        // OfferLate can still find it.
        if (wasDelayed_) delayed_ = std::exchange(current_, OneDownPointerInfo::Invalid());
        break;
    case Handling::OneByGfx: StepGfx(); break;
    case Handling::One: static_cast<void>(one() || one() || two() || two()); break;
    case Handling::Two: static_cast<void>(two() || two() || one() || one()); break;
    }
    // This includes the frames in which a press is still withheld or has not moved far enough for
    // a drag.
    if (!isHandled() && noInputHandler_) noInputHandler_->HandleNoInput();
}

// Returns whether a press that nobody handles is still withheld from the scene, which gets it a moment later.
bool InputManager::IsDelayedForGfx() {
    if (handling_ != Handling::None || !current_.IsValid()) {
        unhandledSince_.reset();
        return false;
    }
    // The time counts from the first frame with an unhandled press: one first seen at 5.00 s is
    // withheld at 5.05 s and shown at 5.12 s.
    if (!unhandledSince_) unhandledSince_ = RealSeconds();
    return RealSeconds() - *unhandledSince_ < SecondsBeforeGfxIsAsked;
}

// In slow frames, a drag may end before it was offered to the scene. Then the scene gets its start now and its end in
// the next frame.
void InputManager::OfferLate(float needed) {
    const OneDownPointerInfo end = LiftedAt(delayed_.OnePointerDownSources);
    // Without a known end, or with less than the needed movement, there is no drag to offer.
    const bool isTap = !end.IsValid() || Distance(delayed_.ScreenPosition, end.ScreenPosition) < needed;
    if (isTap || RealSeconds() - *unhandledSince_ < SecondsBeforeGfxIsAsked) return;
    current_ = delayed_;
    // StepGfx reads this if the scene takes the press; if nobody does, the next OnFrame clears it.
    end_ = end;
}

void InputManager::StepOne(float needed) {
    current_ = OneDownPointerInfo::Invalid();
    const Input& input = Input::Now();
    // All three devices are tracked in each call, without stopping at the first one that is down,
    // so that the trackers of released ones are still reset. While one is down the state stays;
    // when none is, handling ends and the next press starts afresh.
    const bool mouse = TrackButton(mouse_, input.Mouse(), platform::MousePointer, MousePressed, needed);
    const bool finger = TrackFinger(needed);
    const bool pen = TrackButton(pen_, input.Pen(), platform::PenPointer, TrackPenPressed, needed);
    if (mouse || finger || pen) return;
    handling_ = Handling::None;
    mouse_.Reset(needed);
    pen_.Reset(needed);
    finger_.Needed = needed;
    finger_.Ignored = false;
    // A finger lifted in this frame is still listed and counts. The start that TrackTwo may just
    // have set for the remaining finger must survive until the next frame.
    if (input.Fingers().size() < 2) finger_.Reset(needed);
    one_ = {};
    lastOne_.reset();
}

bool InputManager::TrackButton(Tracker& tracker, const platform::PointerDevice& device, int id,
                               IInputManagerOnePointerDownSources source, float needed) {
    if (device.Present && device.Pressed) return Follow(tracker, {id, device.Position, source});
    tracker.Reset(needed);
    return false;
}

bool InputManager::TrackFinger(float needed) {
    const std::span<const Finger> fingers = Input::Now().Fingers();
    const auto rest = [&] {
        finger_.Needed = needed;
        finger_.Ignored = false;
        if (fingers.size() < 2) finger_.Reset(needed);
    };
    if (fingers.empty() || two_.IsIgnoring()) return rest(), false;
    if (fingers.size() > 1) {
        // A Needed of 0 marks a running drag. Its start points are saved before rest() changes the
        // tracker, and TakeOverDrag gives them to the two-finger gesture, whose old points are
        // dropped.
        if ((finger_.Needed == 0 || finger_.Ignored) && finger_.Start) {
            takeOver_.Start = finger_.Start;
            takeOver_.VeryFirst = finger_.StartAfterDistance;
            two_.Start = two_.VeryFirst = {};
        }
        return rest(), false;
    }
    const Finger& finger = fingers.front();
    // A lifted finger, or one that replaces the finger followed so far, takes up this call; the
    // next call can follow the new one.
    if (HasEnded(finger) || (takeOver_.Finger && *takeOver_.Finger != finger.Id)) {
        takeOver_.Finger.reset();
        return rest(), true;
    }
    takeOver_.Finger = finger.Id;
    return Follow(finger_, {finger.Id, finger.Position, OneFingerTouched});
}

bool InputManager::Follow(Tracker& tracker, const PointerNow& pointer) {
    // A press that begins on UI without an allowed object is ignored until it is lifted. One that begins elsewhere may
    // slide over such UI.
    if (tracker.Ignored) return true;
    if (!tracker.Start) {
        if (IsOverOtherUi(pointer.Id, pointer.Position)) return tracker.Ignored = true;
        tracker.Start = pointer.Position;
    }
    // The scene gets the press late, but must know where the pointer went down, however quickly it moved on.
    current_ = {wasDelayed_ ? *tracker.Start : pointer.Position, pointer.Source};
    // No handler is asked while the press is withheld. Pressed at 0 s with frames of 0.04 s, the
    // calls at 0.04, 0.08 and 0.12 s end here. At 0.12 s the scene gets to see the press, and the
    // next frame goes on below if the scene hasn't taken it.
    if (wasDelayed_) return true;
    if (tracker.Needed > 0) {
        IInputHandler* const handler = HandlerAt(pointer.Position);
        const bool atOnce = handler && handler->IgnoreMinFingerMovementNeededOneFinger();
        if (!atOnce && Distance(*tracker.Start, pointer.Position) < tracker.Needed) return true;
    }
    // The drag is reported from the first point past the minimum, so it doesn't begin with a jump.
    // With 10 needed and a press at x 100, nothing is reported at 106, and at 112 the drag starts
    // at 112.
    if (!tracker.StartAfterDistance) tracker.StartAfterDistance = pointer.Position;
    tracker.Needed = 0;
    handling_ = Handling::One;
    ReportOne(*tracker.StartAfterDistance, pointer.Position, pointer.Source);
    return true;
}

bool InputManager::IsOneMoving() const {
    return mouse_.IsMoving() || pen_.IsMoving() || finger_.IsMoving() || (finger_.Ignored && finger_.Start);
}

void InputManager::ReportOne(Vector2 start, Vector2 now, IInputManagerOnePointerDownSources source) {
    Decide(one_, start, now);
    const OneDownMovementInfo current{start, now, source};
    const OneDownMovementInfoWithDelta movement = Since(lastOne_, current);
    lastOne_ = current;
    if (one_.Handler) one_.Handler->HandleOneDownMovement(movement);
}

// Frees one slot and keeps the other finger's points, so that a new second finger can join. The
// minimum movement applies again.
void InputManager::TwoTracker::Forget(size_t finger, float needed) {
    Ids[finger] = 0;
    Start[finger] = Evaluated[finger] = VeryFirst[finger] = std::nullopt;
    Needed = needed;
}

void InputManager::StepTwo(float needed) {
    if (TrackTwo(needed)) return;
    handling_ = Handling::None;
    lastSingles_ = {};
    twoReceivers_ = {};
    lastTwo_.reset();
}

bool InputManager::TrackTwo(float needed) {
    const std::span<const Finger> fingers = Input::Now().Fingers();
    const auto reset = [&] {
        two_ = {};
        two_.Needed = needed;
    };
    if ((fingers.size() < 2 && !two_.IsIgnoring()) || IsOneMoving()) return reset(), false;
    one_ = {};

    TwoFingers followed = Followed(fingers);
    if (!followed[0] && !followed[1]) return reset(), true;
    for (size_t i = 0; i < 2; ++i)
        if (!followed[i]) return two_.Forget(i, needed), false;
    // An id of 0 marks a free slot, which Followed fills by list order. If slot 1 holds the finger
    // at index 0, the free slot 0 gets index 0 too; here it is given index 1 instead.
    if (followed[0] == followed[1]) {
        if (fingers.size() < 2) return reset(), false;
        for (size_t i = 0; i < 2; ++i)
            if (two_.Ids[i] == 0) followed[i] = followed[1 - i] == &fingers[0] ? &fingers[1] : &fingers[0];
    }
    two_.Ids = {followed[0]->Id, followed[1]->Id};

    TakeOverDrag();
    // If one finger is lifted, the other one continues as a drag from its own start.
    for (size_t i = 0; i < 2; ++i) {
        if (!HasEnded(*followed[i])) continue;
        finger_.Ignored = false;
        if (!HasEnded(*followed[1 - i])) {
            finger_.Start = two_.Start[1 - i];
            finger_.StartAfterDistance = two_.VeryFirst[1 - i];
        }
        return false;
    }

    const std::array<Vector2, 2> now{followed[0]->Position, followed[1]->Position};
    if (IsOverOtherUi(followed[0]->Id, now[0]) && IsOverOtherUi(followed[1]->Id, now[1])) {
        // A gesture that has already begun may slide over other UI; one that begins there is
        // ignored.
        if (!two_.Start[0] || !two_.Start[1] || finger_.Ignored) return two_.Ignored = true;
    } else {
        if (two_.Ignored) return true;
        // Points taken over from a drag are already set and stay. After this both starts exist,
        // which Evaluate relies on when it dereferences them.
        for (size_t i = 0; i < 2; ++i)
            if (!two_.Start[i]) two_.Start[i] = now[i];
    }

    Evaluate(now, needed);
    // Testing `Gesture` isn't enough: after a pinch it is still set when a new second finger comes, which has no
    // starting point yet.
    if (two_.Gesture != GestureTypes::Unknown && two_.VeryFirst[0] && two_.VeryFirst[1]) ReportTwo(now);
    return true;
}

// Returns the two fingers of the gesture; null for each that doesn't touch the screen.
InputManager::TwoFingers InputManager::Followed(std::span<const Finger> fingers) const {
    TwoFingers followed{};
    for (size_t i = 0; i < 2; ++i) {
        const auto known = std::ranges::find(fingers, two_.Ids[i], &Finger::Id);
        if (two_.Ids[i] != 0)
            followed[i] = known != fingers.end() ? &*known : nullptr;
        else if (i < fingers.size())
            followed[i] = &fingers[i];
    }
    return followed;
}

// When a second finger joins a drag: gives the two-finger gesture the point where the first finger began its drag.
void InputManager::TakeOverDrag() {
    if (!takeOver_.Finger || !takeOver_.Start || !takeOver_.VeryFirst) return;
    for (size_t i = 0; i < 2; ++i) {
        if (two_.Ids[i] != *takeOver_.Finger) continue;
        two_.Start[i] = takeOver_.Start;
        two_.VeryFirst[i] = takeOver_.VeryFirst;
    }
    takeOver_ = {};
}

// Tells a pinch from a movement of both fingers in the same direction, as soon as one of them has moved far enough.
void InputManager::Evaluate(const std::array<Vector2, 2>& now, float needed) {
    const auto hasMoved = [&](const std::array<std::optional<Vector2>, 2>& from) {
        const auto atOnce = [&](Vector2 position) {
            IInputHandler* const handler = HandlerAt(position);
            return handler && handler->IgnoreMinFingerMovementNeededTwoFingers();
        };
        return Distance(now[0], *from[0]) >= two_.Needed || Distance(now[1], *from[1]) >= two_.Needed ||
               atOnce(now[0]) || atOnce(now[1]);
    };
    // The first evaluation measures from the start points, later ones from the points of the last
    // evaluation. So a gesture can still turn from a pinch into a movement.
    const bool runs = two_.VeryFirst[0] && two_.VeryFirst[1] && two_.Evaluated[0] && two_.Evaluated[1];
    const auto& from = runs ? two_.Evaluated : two_.Start;
    if (!hasMoved(from)) return;
    // The reference `from` may be Evaluated itself, so this must come before the loop overwrites
    // those points.
    two_.Gesture = GestureOf({now[0] - *from[0], now[1] - *from[1]}, needed);
    for (size_t i = 0; i < 2; ++i) {
        if (!two_.VeryFirst[i]) two_.VeryFirst[i] = now[i];
        two_.Evaluated[i] = now[i];
    }
}

GestureTypes InputManager::GestureOf(const std::array<Vector2, 2>& moved, float needed) {
    // A finger that has moved less than a tenth of the minimum counts as still, which makes the
    // gesture a pinch. Its direction would mean little.
    const float least = needed * 0.1f;
    if (moved[0].Length() < least || moved[1].Length() < least) return GestureTypes::Pinch;
    // The dot product is above 0.5 for angles below 60 degrees. (10, 0) and (8, 6) give 0.8, a
    // movement; (10, 0) and (-10, 0) give -1, a pinch.
    return Dot(moved[0].Normalized(), moved[1].Normalized()) > 0.5f ? GestureTypes::Move : GestureTypes::Pinch;
}

// Each finger has its own receiver. If both have the same one, it gets the two-finger movement. If
// one is on an object and the other on the default handler, the object is asked first, and gets
// its finger's movement alone if it declines. Otherwise each receiver follows its own finger as a
// drag.
void InputManager::ReportTwo(const std::array<Vector2, 2>& now) {
    handling_ = Handling::Two;
    const std::array<Vector2, 2> start{*two_.VeryFirst[0], *two_.VeryFirst[1]};
    for (size_t i = 0; i < 2; ++i) Decide(twoReceivers_[i], start[i], now[i]);
    const TwoDownMovementInfoWithDelta movement = Since(lastTwo_, start, now, two_.Gesture);
    lastTwo_ = movement;

    const auto single = [&](size_t i) {
        IInputHandler* const handler = twoReceivers_[i].Handler; // null if the other handler's call has deregistered it
        if (!handler) return;
        const OneDownMovementInfo current{start[i], now[i], OneFingerTouched};
        const OneDownMovementInfoWithDelta alone = Since(lastSingles_[i], current);
        lastSingles_[i] = current;
        handler->HandleOneDownMovement(alone);
    };
    const std::array<IInputHandler*, 2> handlers{twoReceivers_[0].Handler, twoReceivers_[1].Handler};
    if (handlers[0] == handlers[1]) {
        if (handlers[0]) handlers[0]->HandleTwoDownMovement(movement);
        return;
    }
    for (size_t i = 0; i < 2; ++i) {
        // Only one finger is on an allowed object: offer that object the movement of both.
        if (!handlers[i] || handlers[i] == defaultHandler_ || handlers[1 - i] != defaultHandler_) continue;
        if (handlers[i]->HandleTwoDownMovement(movement) == IInputHandlerHandleTwoDownMovementResults::NotHandled)
            single(i);
        return;
    }
    single(0);
    single(1);
}

// Taps are delivered in the next frame. Those that belong to a drag or a two-finger gesture are dropped at once.

bool InputManager::IsTapDropped() const {
    return Input::Now().Fingers().size() > 1 || IsOneMoving() || two_.IsIgnoring() || handling_ == Handling::Two;
}

void InputManager::OnTap(const platform::ActionInfo& tap) {
    // Recorded even for dropped taps. The two slots take turns, so they hold the last two taps,
    // which OnDoubleTap compares in either order.
    lastTaps_[nextTap_] = tap.Position;
    nextTap_ = 1 - nextTap_;
    if (!IsTapDropped()) HandOnTap(tap, false);
}

void InputManager::OnDoubleTap(const platform::ActionInfo& tap) {
    if (!IsTapDropped() && Distance(lastTaps_[0], lastTaps_[1]) <= MinMovement()) HandOnTap(tap, true);
}

void InputManager::HandOnTap(const platform::ActionInfo& tap, bool isDouble) {
    // The receiver is looked up when the call runs, not now, so an object deregistered in between
    // isn't called.
    uiContext_->ThreadingManager()->ExecuteOnMainThreadNextFrame(Fn(this, [this, tap, isDouble] {
        IAllowedInputObject* const object = AllowedAt(tap.Position);
        if (tap.StartedOverUi && !object) return;
        IInputHandler* const handler = object ? object : defaultHandler_;
        if (!handler) return;
        const auto source = tap.Source == platform::PointerSources::Mouse ? IInputManagerTapSources::Mouse
                            : tap.Source == platform::PointerSources::Pen ? IInputManagerTapSources::TrackPen
                                                                          : IInputManagerTapSources::Finger;
        if (isDouble)
            handler->HandleDoubleTap(tap.Position, source);
        else
            handler->HandleTap(tap.Position, source);
    }));
}

StartResults InputManager::RequestOneDownHandlingByGfxStart() {
    if (handling_ == Handling::OneByGfx) return StartResults::ErrorAlreadyHandledByGfx;
    if (handling_ != Handling::None) return StartResults::ErrorAlreadyHandledByUI;
    gfxLostPointer_ = gfxEndsWithPointer_ = false;
    gfxSeesPointer_ = true;
    handling_ = Handling::OneByGfx;
    return StartResults::Success;
}

// Returns where the pointer was lifted. Call it only in the frame in which that happens.
OneDownPointerInfo InputManager::LiftedAt(IInputManagerOnePointerDownSources source) const {
    const Input& input = Input::Now();
    if (source == MousePressed) return {input.Mouse().Position, source};
    if (source == TrackPenPressed) return {input.Pen().Position, source};
    const bool ended = !input.Fingers().empty() && input.Fingers().front().Phase == platform::TouchPhases::Ended;
    return ended ? OneDownPointerInfo{input.Fingers().front().Position, source} : OneDownPointerInfo::Invalid();
}

void InputManager::StepGfx() {
    const OneDownPointerInfo last = std::exchange(current_, OneDownPointerInfo::Invalid());
    const Input& input = Input::Now();
    if (input.Mouse().Pressed) current_ = {input.Mouse().Position, MousePressed};
    if (!input.Fingers().empty() && !HasEnded(input.Fingers().front()))
        current_ = {input.Fingers().front().Position, OneFingerTouched};
    if (input.Pen().Pressed) current_ = {input.Pen().Position, TrackPenPressed};
    if (current_.IsValid()) return;
    // The exchange lets this happen once per press. If the scene last saw (50, 50) and the pointer
    // was lifted at (58, 50), current_ shows (58, 50) for one more frame.
    if (std::exchange(gfxSeesPointer_, false) && last.IsValid()) { // the scene also needs the last bit of the movement
        // A valid end_ comes from OfferLate, whose press was lifted in an earlier frame, too early
        // for LiftedAt.
        const OneDownPointerInfo end = end_.IsValid() ? end_ : LiftedAt(last.OnePointerDownSources);
        if (end.IsValid() && end.ScreenPosition != last.ScreenPosition) current_ = end;
        if (current_.IsValid()) return;
    }
    // Handling ends when the pointer is up and the scene has reported its end, in either order;
    // whichever comes second sets None. So the UI doesn't get the rest of a press that the scene
    // finished early.
    if (std::exchange(gfxEndsWithPointer_, false))
        handling_ = Handling::None;
    else
        gfxLostPointer_ = true;
}

void InputManager::ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect() {
    if (handling_ != Handling::OneByGfx) return;
    if (gfxLostPointer_)
        handling_ = Handling::None;
    else
        gfxEndsWithPointer_ = true;
}

} // namespace kt7
