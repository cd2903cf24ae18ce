#pragma once

#include "contracts/screen/IInputHandler.h"
#include "core/managers/ManagerBase.h"
#include "platform/input/Input.h"

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace kt7 {

class IUIContext;

class IInputManagerSettings : public IManagerSettings {
public:
    virtual platform::InputAction* TapAction() const = 0; // null: no taps are recognised
    virtual platform::InputAction* DoubleTapAction() const = 0;
};

// Takes the actions "Tap" and "DoubleTap" from the action map "Own", and enables that map.
class InputManagerSettings final : public ManagerSettingsBase<IInputManagerSettings> {
public:
    explicit InputManagerSettings(platform::InputActionAsset& inputActions);
    platform::InputAction* TapAction() const override { return tap_; }
    platform::InputAction* DoubleTapAction() const override { return doubleTap_; }

private:
    platform::InputAction *tap_ = nullptr, *doubleTap_ = nullptr;
};

// Turns input of fingers, mouse and pen into taps, drags and two-finger gestures. A gesture goes to the
// IAllowedInputObject where it began, else to the default handler.
class InputManager final : public ManagerBase<IInputManager> {
public:
    InputManager();
    ~InputManager() override;

    OneDownPointerInfo CurrentOneDownInfo() override { return current_; }
    IInputManagerRequestOneDownHandlingStartResults RequestOneDownHandlingByGfxStart() override;
    void ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect() override;

    void RegisterAllowedObject(IAllowedInputObject& object) override;
    void DeregisterAllowedObject(IAllowedInputObject& object) override;
    void SetDefaultInputHandler(IInputHandler* handler) override;
    void SetNoInputHandler(INoInputHandler* handler) override { noInputHandler_ = handler; }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    using Vector2 = platform::Vector2;
    using TwoFingers = std::array<const platform::Finger*, 2>;
    enum class Handling { None, OneByGfx, One, Two };

    // State of one pointer before and during a drag.
    struct Tracker {
        float Needed = 0; // pixels that the pointer must move before the drag begins; 0: it has begun
        bool Ignored = false;
        std::optional<Vector2> Start, StartAfterDistance;

        void Reset(float needed) { *this = {needed, false, {}, {}}; }
        bool IsMoving() const { return Needed == 0 && Start; }
    };
    struct PointerNow {
        int Id = 0;
        Vector2 Position;
        IInputManagerOnePointerDownSources Source{};
    };
    // State of a two-finger gesture. An index means the same finger in all arrays.
    struct TwoTracker {
        float Needed = 0;
        bool Ignored = false;
        std::array<int, 2> Ids{}; // 0: no finger
        std::array<std::optional<Vector2>, 2> Start, Evaluated, VeryFirst;
        IInputManagerTwoPointersDownGestureTypes Gesture = IInputManagerTwoPointersDownGestureTypes::Unknown;

        bool IsIgnoring() const { return Ignored && Start[0] && Start[1]; }
        void Forget(size_t finger, float needed);
    };
    // The receiver of the running gesture: an allowed object or the default handler. If the receiver is deregistered,
    // the rest of the gesture is dropped.
    struct Receiver {
        bool Decided = false, IsObject = false;
        IInputHandler* Handler = nullptr;
    };
    // A drag by one finger that becomes part of a two-finger gesture when a second finger comes.
    struct TakeOver {
        std::optional<int> Finger;
        std::optional<Vector2> Start, VeryFirst;
    };

    void OnFrame();
    void StepOne(float needed);
    void StepTwo(float needed);
    void StepGfx();
    void OfferLate(float needed);
    OneDownPointerInfo LiftedAt(IInputManagerOnePointerDownSources source) const;
    bool TrackButton(Tracker& tracker, const platform::PointerDevice& device, int id,
                     IInputManagerOnePointerDownSources source, float needed);
    bool TrackFinger(float needed);
    bool TrackTwo(float needed);
    TwoFingers Followed(std::span<const platform::Finger> fingers) const;
    void TakeOverDrag();
    void Evaluate(const std::array<Vector2, 2>& now, float needed);
    bool Follow(Tracker& tracker, const PointerNow& pointer);
    bool IsOneMoving() const;
    bool IsDelayedForGfx();

    void ReportOne(Vector2 start, Vector2 now, IInputManagerOnePointerDownSources source);
    void ReportTwo(const std::array<Vector2, 2>& now);
    static IInputManagerTwoPointersDownGestureTypes GestureOf(const std::array<Vector2, 2>& moved, float needed);

    void OnTap(const platform::ActionInfo& tap);
    void OnDoubleTap(const platform::ActionInfo& tap);
    bool IsTapDropped() const;
    void HandOnTap(const platform::ActionInfo& tap, bool isDouble);

    IAllowedInputObject* AllowedAt(Vector2 position) const;
    IInputHandler* HandlerAt(Vector2 position) const;
    void Decide(Receiver& receiver, Vector2 start, Vector2 now) const;
    bool IsOverOtherUi(int pointer, Vector2 position) const;
    // Pixels that a pointer must move before a drag begins.
    float MinMovement() const;

    std::unique_ptr<IUIContext> uiContext_;
    std::vector<IAllowedInputObject*> allowed_; // in the order of registration
    IInputHandler* defaultHandler_ = nullptr;
    INoInputHandler* noInputHandler_ = nullptr;

    Handling handling_ = Handling::None;
    // A drag that the scene handles ends after two events, in either order: the pointer is lifted (gfxLostPointer_),
    // and the scene reports that it has finished (gfxEndsWithPointer_).
    bool gfxLostPointer_ = false, gfxEndsWithPointer_ = false;
    bool gfxSeesPointer_ = false; // true until the scene knows where the pointer was lifted

    OneDownPointerInfo current_;
    bool wasDelayed_ = false;
    OneDownPointerInfo delayed_;           // a press that no UI has handled: it is offered to the scene a moment later
    OneDownPointerInfo end_;               // where that press was lifted, if that happened before it was offered
    std::optional<double> unhandledSince_; // seconds since start-up

    Tracker mouse_, finger_, pen_;
    Receiver one_;
    std::optional<OneDownMovementInfo> lastOne_;
    TwoTracker two_;
    std::array<Receiver, 2> twoReceivers_;
    std::array<std::optional<OneDownMovementInfo>, 2> lastSingles_; // for two fingers on two objects
    std::optional<TwoDownMovementInfoWithDelta> lastTwo_;
    TakeOver takeOver_;

    std::array<Vector2, 2> lastTaps_;
    size_t nextTap_ = 0;
};

} // namespace kt7
