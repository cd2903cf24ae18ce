#pragma once

#include "contracts/screen/PointerMovements.h"
#include "core/managers/IInjectable.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

class IAllowedInputObject;
class IInputHandler;
class INoInputHandler;
class IScreenProperties;

PLATFORM_ENUM(IInputManagerRequestOneDownHandlingStartResults, int32_t, Success, ErrorAlreadyHandledByGfx,
              ErrorAlreadyHandledByUI)

PLATFORM_ENUM(IInputHandlerHandleTapResults, int32_t, NotHandled, HandledFoodPlaced, HandledKnockPlaced,
              HandledCreatureSelected, HandledDecorationSelected, HandledDecorationUnselected,
              HandledCreatureUnselected, HandledByGfx)
PLATFORM_ENUM(IInputHandlerHandleOneDownMovementResults, int32_t, NotHandled, HandledByGfx, HandledByUI)
PLATFORM_ENUM(IInputHandlerHandleTwoDownMovementResults, int32_t, NotHandled, HandledByGfx, HandledByUI)

// Turns the device's pointers into gestures, and lets one side at a time handle them.
class IInputManager : public IManager {
public:
    using OnePointerDownSources = IInputManagerOnePointerDownSources;
    using TapSources = IInputManagerTapSources;
    using TwoPointersDownSources = IInputManagerTwoPointersDownSources;
    using TwoPointersDownGestureTypes = IInputManagerTwoPointersDownGestureTypes;
    using RequestOneDownHandlingStartResults = IInputManagerRequestOneDownHandlingStartResults;

    virtual OneDownPointerInfo CurrentOneDownInfo() = 0;
    virtual IInputManagerRequestOneDownHandlingStartResults RequestOneDownHandlingByGfxStart() = 0;
    virtual void ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect() = 0;

    // Who hands on no gestures ignores these.
    virtual void RegisterAllowedObject(IAllowedInputObject& object) {} // twice counts once
    virtual void DeregisterAllowedObject(IAllowedInputObject& object) {}
    virtual void SetDefaultInputHandler(IInputHandler* handler) {} // of all that no object takes
    virtual void SetNoInputHandler(INoInputHandler* handler) {}

    // How far a pointer moves before that counts as a movement: a millimetre, between 5 and 25 pixels.
    static float GetMinMovementNeeded(const IScreenProperties& screen);
};

} // namespace kt7
