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

// The managers of core/ that most tests need, registered in the same order as at start-up. Time passes only when the
// test moves `clock` or calls Frame.
class CoreManagers {
public:
    CoreManagers();
    ~CoreManagers();

    // Moves the clock and runs one frame of all managers.
    void Frame(double seconds = 1.0 / 60);
    // Runs frames until the condition holds; for results of worker threads. Returns false after ten seconds of real
    // time.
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
