#pragma once

#include "core/async/DelayedValueContext.h"
#include "core/managers/InjectionManager.h"
#include "core/observables/ObservableObjectBase.h"
#include "support/core/MovedClock.h"

#include <functional>

namespace kt7 {
class IEventManager;
class IThreadingManager;
} // namespace kt7

namespace tests {

class StandInEngine;

// The managers that most tests need, in their order at start-up, on a clock that only the test moves.
class CoreManagers {
public:
    CoreManagers();
    ~CoreManagers();

    // Moves the clock and runs everything that belongs to a frame.
    void Frame(double seconds = 1.0 / 60);
    // Frames until the condition holds, for what comes back from worker threads. False after ten real seconds.
    bool FramesUntil(const std::function<bool()>& condition);

    kt7::DelayedValueContext Context() const { return kt7::DelayedValueContext(injection); }
    kt7::ObservableObjectBaseContext ObservableContext() const { return kt7::ObservableObjectBaseContext(injection); }

    MovedClock clock;
    kt7::InjectionManager injection;
    kt7::IEventManager& events;
    StandInEngine& engine;
    kt7::IThreadingManager& threading;
};

} // namespace tests
