#pragma once

#include "contracts/screen/IInputManager.h"

namespace platform {
class RectTransform;
}

namespace kt7 {

// Takes gestures. Screen positions are pixels from the lower left.
class IInputHandler {
public:
    virtual ~IInputHandler();

    virtual IInputHandlerHandleTapResults HandleDoubleTap(platform::Vector2 position,
                                                          IInputManagerTapSources source) = 0;
    virtual IInputHandlerHandleTapResults HandleTap(platform::Vector2 position, IInputManagerTapSources source) = 0;
    virtual IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) = 0;
    virtual IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) = 0;
    // Whether a movement begins with the press, without the usual way first.
    virtual bool IgnoreMinFingerMovementNeededOneFinger() = 0;
    virtual bool IgnoreMinFingerMovementNeededTwoFingers() = 0;
};

// Hears of every frame in which nothing is handled.
class INoInputHandler {
public:
    virtual ~INoInputHandler();
    virtual void HandleNoInput() = 0;
};

// A rectangle of the UI that takes gestures itself, although the UI lies there. Takes itself out before its end.
class IAllowedInputObject : public virtual IInputHandler {
public:
    ~IAllowedInputObject() override;

    virtual platform::RectTransform* RectTransform() = 0; // none: it takes nothing
    virtual bool HandlesInput() = 0;                      // now
    virtual int Priority() = 0;                           // the highest wins, then the newest
};

} // namespace kt7
