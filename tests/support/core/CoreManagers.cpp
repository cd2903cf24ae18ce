#include "support/core/CoreManagers.h"

#include "core/binding/DataBindingManager.h"
#include "core/caches/CachedValue.h"
#include "core/events/EventManager.h"
#include "core/logging/LoggingManager.h"
#include "core/threading/ThreadingManager.h"
#include "support/core/StandInEngine.h"

#include <chrono>
#include <thread>

namespace tests {

using namespace kt7;

namespace {

template <class TInterface, class TManager>
TManager& Add(InjectionManager& injection) {
    auto manager = std::make_shared<TManager>();
    TManager& added = *manager;
    injection.Register<TInterface>(std::move(manager));
    return added;
}

} // namespace

CoreManagers::CoreManagers()
    : events(Add<IEventManager, EventManager>(injection)),
      engine(Add<IEngineManager, StandInEngine>(injection)),
      threading(Add<IThreadingManager, ThreadingManager>(injection)) {
    Add<IDataBindingManager, DataBindingManager>(injection);
    Add<ILoggingManager, LoggingManager>(injection);
}

CoreManagers::~CoreManagers() = default;

void CoreManagers::Frame(double seconds) {
    clock.Advance(seconds);
    CachedValueBase::InvalidateListed();
    engine.RaiseFrame();
}

bool CoreManagers::FramesUntil(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::microseconds(200));
        Frame();
    }
    return true;
}

} // namespace tests
