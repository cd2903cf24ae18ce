#pragma once

#include "contracts/managers/PointerMovements.h"
#include "core/managers/IInjectable.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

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
};

} // namespace kt7
