// Reading an observable object should take about as long as reading a field. Setting it should take at most 5 times as
// long as comparing and storing a value; with three listeners, at most 5 times as long as three calls that catch
// exceptions.
#include "core/binding/DataBindingManager.h"
#include "core/callbacks/Guard.h"
#include "core/managers/InjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "core/threading/ThreadingManager.h"

#include <benchmark/benchmark.h>
#include <memory>

namespace kt7 {
namespace {

// Provides the threading and data binding managers from which an observable gets its context. The
// benchmarks come in pairs: a plain field or plain guarded calls give the baseline, and an
// observable does the same work. Both managers are registered before the context is made from the
// injection manager, and the member order destroys the context first.
struct Managers {
    Managers() {
        injection.Register<IThreadingManager>(std::make_shared<ThreadingManager>());
        injection.Register<IDataBindingManager>(std::make_shared<DataBindingManager>());
        context = ObservableObjectBaseContext(injection);
    }
    InjectionManager injection;
    ObservableObjectBaseContext context;
};

struct Field {
    int value = 1;
    // Returns whether the value changed. This comparison and store is the least that a setter with
    // change detection has to do.
    bool Set(int next) {
        if (value == next) return false;
        value = next;
        return true;
    }
};

struct Hud : CallbackTarget {
    void OnFunds(int funds) { sum += funds; }
    int sum = 0;
};

void GetField(benchmark::State& state) {
    auto field = std::make_unique<Field>();
    Field* seen = field.get();
    // Makes the compiler assume that the pointer may have changed, so it can't work out the value
    // in advance.
    benchmark::DoNotOptimize(seen);
    for (auto _ : state) {
        benchmark::DoNotOptimize(seen->value);
        // Forces the next iteration to load the value from memory again instead of reusing it.
        benchmark::ClobberMemory();
    }
}
void GetObservable(benchmark::State& state) {
    Managers managers;
    WritableObservableObject<int> value(1, managers.context);
    // Reads go through the interface, as they do for code that knows only IObservableObject.
    IObservableObject<int>* seen = &value;
    benchmark::DoNotOptimize(seen);
    for (auto _ : state) {
        benchmark::DoNotOptimize(seen->Get());
        benchmark::ClobberMemory();
    }
}

void SetField(benchmark::State& state) {
    Field field;
    Field* seen = &field;
    benchmark::DoNotOptimize(seen);
    int next = 0;
    for (auto _ : state) {
        // The field starts at 1, so the first call sets an equal value and returns false; from 2
        // on, each call is a change.
        benchmark::DoNotOptimize(seen->Set(++next));
        benchmark::ClobberMemory();
    }
}
void SetWithoutListeners(benchmark::State& state) {
    Managers managers;
    WritableObservableObject<int> value(1, managers.context);
    auto* seen = &value;
    benchmark::DoNotOptimize(seen);
    int next = 0;
    for (auto _ : state) {
        seen->Set(++next);
        benchmark::ClobberMemory();
    }
}

void ThreeGuardedCalls(benchmark::State& state) {
    Hud huds[3];
    const Action<int> listeners[] = {Bind<&Hud::OnFunds>(&huds[0]), Bind<&Hud::OnFunds>(&huds[1]),
                                     Bind<&Hud::OnFunds>(&huds[2])};
    int next = 0;
    for (auto _ : state) {
        ++next;
        // Each call has a guard of its own, so an exception in one listener wouldn't keep the
        // others from being called.
        for (const Action<int>& listener : listeners) Guarded("a listener", [&] { listener(next); });
        benchmark::ClobberMemory();
    }
}
void SetWithThreeListeners(benchmark::State& state) {
    Managers managers;
    // Starts at 0, unlike above, so that even the first value, 1, is a change and reaches the
    // listeners.
    WritableObservableObject<int> value(0, managers.context);
    Hud huds[3];
    for (Hud& hud : huds) value.Listen(Bind<&Hud::OnFunds>(&hud), false);
    int next = 0;
    for (auto _ : state) {
        value.Set(++next);
        benchmark::ClobberMemory();
    }
}

BENCHMARK(GetField);
BENCHMARK(GetObservable);
BENCHMARK(SetField);
BENCHMARK(SetWithoutListeners);
BENCHMARK(ThreeGuardedCalls);
BENCHMARK(SetWithThreeListeners);

} // namespace
} // namespace kt7
