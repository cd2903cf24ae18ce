#pragma once

#include "contracts/screen/IInputHandler.h"
#include "core/callbacks/Action.h"
#include "core/callbacks/CallbackTarget.h"
#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"

namespace kt7 {

class IUIContext;

// A rectangle of the UI that handles gestures itself. Derive from it, override the functions for the gestures to
// handle, and call Register.
class AllowedInputObjectBase : public IAllowedInputObject, public CallbackTarget {
public:
    static constexpr int PriorityDefault = 0;
    static constexpr int PriorityBlocking = 1;
    static constexpr int PriorityHabitatControlMoveInTutorial = 125;
    static constexpr int PriorityHabitatControlRotateInTutorial = 200;
    static constexpr int PriorityBlockingInTutorial = 400;

    AllowedInputObjectBase(platform::Ref<platform::RectTransform> rectTransform, const IUIContext& uiContext,
                           Func<bool> isInputHandled);
    AllowedInputObjectBase(const AllowedInputObjectBase&) = delete;
    AllowedInputObjectBase& operator=(const AllowedInputObjectBase&) = delete;
    ~AllowedInputObjectBase() override; // calls Deregister

    void Register();
    void Deregister();

    platform::RectTransform* RectTransform() override { return rectTransform_.Get(); }
    bool HandlesInput() override { return isInputHandled_(); }
    int Priority() override { return PriorityDefault; }
    bool IgnoreMinFingerMovementNeededOneFinger() override { return true; }
    bool IgnoreMinFingerMovementNeededTwoFingers() override { return false; }
    IInputHandlerHandleTapResults HandleDoubleTap(platform::Vector2 position, IInputManagerTapSources source) override;
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position, IInputManagerTapSources source) override;
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override;
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override;

    // Returns a position relative to the rectangle, whose lower left corner is (0, 0) and upper right one (1, 1).
    // Positions outside it aren't clamped.
    platform::Vector2 GetRelativePosition(platform::Vector2 screenPosition) const;

protected:
    const IUIContext& UIContext() const { return uiContext_; }

private:
    platform::Ref<platform::RectTransform> rectTransform_;
    const IUIContext& uiContext_;
    Func<bool> isInputHandled_;
};

// Keeps gestures on a panel from reaching what is behind it, while the panel is visible.
class AllowedInputObjectBlocking : public AllowedInputObjectBase {
public:
    AllowedInputObjectBlocking(platform::Ref<platform::RectTransform> rectTransform, const IUIContext& uiContext);

    bool HandlesInput() override;
    int Priority() override { return PriorityBlocking; }
    IInputHandlerHandleTapResults HandleDoubleTap(platform::Vector2 position, IInputManagerTapSources source) override;
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position, IInputManagerTapSources source) override;
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override;
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override;
};

// An AllowedInputObjectBlocking that, during a step of the tutorial, also has priority over the tutorial's own input
// object.
class AllowedInputObjectBlockingInTutorial final : public AllowedInputObjectBlocking {
public:
    using AllowedInputObjectBlocking::AllowedInputObjectBlocking;
    int Priority() override;
};

} // namespace kt7
