#pragma once

#include "core/managers/IInjectable.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <utility>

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
    // How many of the blocks below there are.
    virtual std::shared_ptr<int> HeldBlocks() = 0;
};

// Keeps the key from its handlers while it lives, whatever other blocks begin and end.
class BackKeyBlock {
public:
    explicit BackKeyBlock(IBackKeyManager& keys) : blocks_(keys.HeldBlocks()) { ++*blocks_; }
    BackKeyBlock(BackKeyBlock&& other) noexcept : blocks_(std::move(other.blocks_)) {}
    BackKeyBlock& operator=(BackKeyBlock&&) = delete;
    ~BackKeyBlock() {
        if (blocks_) --*blocks_;
    }

private:
    std::shared_ptr<int> blocks_;
};

} // namespace kt7
