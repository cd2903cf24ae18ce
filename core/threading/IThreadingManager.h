#pragma once

#include "core/callbacks/Action.h"
#include "core/enums/ExecutionModes.h"
#include "core/managers/IInjectable.h"

namespace kt7 {

// Runs work on the main thread, now, in a later frame or after a delay, and on worker threads.
// Every action has its own guard, an empty one is ignored, and all operations are safe from any thread.
class IThreadingManager : public IManager {
public:
    // At once on the main thread, from any other thread in the next update.
    virtual void ExecuteOnMainThreadNow(Action<> action) = 0;
    // Below 0.001 s: in the next update, before everything that was delayed.
    virtual void ExecuteOnMainThreadLater(Action<> action, float inSeconds) = 0;
    virtual void ExecuteOnMainThreadNextFrame(Action<> action) = 0;

    virtual void Execute(ExecutionModes executionMode, Action<> action) = 0;

    // The follow-up runs in an update after the action is through, and not at all if the action failed.
    virtual void ExecuteAsync(Action<> action, Action<> postActionOnMainThread) = 0;

    virtual bool IsOnMainThread() const = 0;

    // Runs what was given to the workers so far and ends them.
    virtual void StopWorkers() = 0;
};

} // namespace kt7
