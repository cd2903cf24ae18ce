// Raising an event with 10 listeners should take at most 4 times as long as 10 plain calls, each of which catches
// exceptions.
#include "core/callbacks/Guard.h"
#include "core/events/EventManager.h"
#include "core/threading/ThreadingManager.h"

#include <benchmark/benchmark.h>
#include <functional>
#include <memory>
#include <vector>

namespace kt7 {
namespace {

// Holds two comparisons. The first calls ten listeners directly under Guarded and then through an
// EventManager. The second queues 100,000 small actions and runs them, once with a plain vector of
// functions and once with a ThreadingManager.
struct Listener : CallbackTarget {
    virtual ~Listener() = default;
    virtual void OnEvent() = 0;
};
struct Hud final : Listener {
    void OnEvent() override { benchmark::DoNotOptimize(++events); }
    int events = 0;
};
struct Toast final : Listener { // a second type, so that the compiler can't replace the virtual calls
    void OnEvent() override { benchmark::DoNotOptimize(--events); }
    int events = 0;
};

std::vector<std::unique_ptr<Listener>> TenListeners() {
    std::vector<std::unique_ptr<Listener>> listeners;
    for (int i = 0; i < 5; ++i) {
        listeners.push_back(std::make_unique<Hud>());
        listeners.push_back(std::make_unique<Toast>());
    }
    return listeners;
}

void PlainCalls(benchmark::State& state) {
    const auto listeners = TenListeners();
    for (auto _ : state)
        for (const auto& listener : listeners) Guarded("bench", [&] { listener->OnEvent(); });
}
BENCHMARK(PlainCalls);

void RaisedEvent(benchmark::State& state) {
    EventManager events;
    const auto listeners = TenListeners();
    // The listeners are bound through their base class, so raising the event includes the same
    // virtual calls as the plain loop.
    for (const auto& listener : listeners)
        events.AddListener("E_ENGINE_UPDATE", Bind<&Listener::OnEvent>(listener.get()));
    for (auto _ : state) events.Invoke("E_ENGINE_UPDATE", ExecutionModes::Now);
}
BENCHMARK(RaisedEvent);

constexpr int actions = 100'000;

void PlainFunctions(benchmark::State& state) {
    std::vector<std::function<void()>> queue;
    int64_t sum = 0;
    for (auto _ : state) {
        // Products reach 99,999 * 100,000 = 9,999,900,000, which doesn't fit into 32 bits, so the
        // numbers are int64_t.
        for (int64_t i = 0; i < actions; ++i) queue.push_back([&sum, i, j = i + 1] { sum += i * j; });
        for (const auto& action : queue) action();
        // clear() keeps the capacity, so the vector grows in the first iteration and later ones
        // reuse its memory.
        queue.clear();
    }
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(PlainFunctions);

void NextFrameActions(benchmark::State& state) {
    ThreadingManager threading;
    int64_t sum = 0;
    for (auto _ : state) {
        for (int64_t i = 0; i < actions; ++i)
            threading.ExecuteOnMainThreadLater(Fn([&sum, i, j = i + 1] { sum += i * j; }), 0);
        // Belongs to the timed loop: each iteration queues its actions and then runs an update,
        // like the plain version, which fills its queue completely before calling anything.
        threading.OnUpdate();
    }
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(NextFrameActions);

} // namespace
} // namespace kt7
