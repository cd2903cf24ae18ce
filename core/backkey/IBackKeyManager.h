#pragma once

#include "core/managers/IInjectable.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What a handler did about the back key.
PLATFORM_ENUM(BackKeyHandlerResults, uint8_t,
              Handled,            // it acted
              NotHandledFinished, // it did not, and nobody else is to be asked
              NotHandledContinue) // it did not; the next one is asked

namespace BackKeyHandlerResultsExtensions {
constexpr bool ContinueHandlerExecution(BackKeyHandlerResults result) {
    return result != BackKeyHandlerResults::Handled && result != BackKeyHandlerResults::NotHandledFinished;
}
} // namespace BackKeyHandlerResultsExtensions

class IBackKeyCallbacks {
public:
    virtual ~IBackKeyCallbacks() = default;
    virtual BackKeyHandlerResults OnBackKeyPressed() = 0;
};

// Passes the device's back key along its handlers, the newest first. Main thread.
class IBackKeyManager : public IManager {
public:
    // Asks the handlers even while the key is blocked.
    virtual void SimulateBackPressed() = 0;

    // A handler registered twice is asked twice.
    virtual void Register(IBackKeyCallbacks& callback) = 0;
    virtual void Deregister(IBackKeyCallbacks& callback) = 0;

    // Not counted: one Unblock ends them all.
    virtual void BlockBackKey() = 0;
    virtual void UnblockBackKey() = 0;
};

} // namespace kt7
