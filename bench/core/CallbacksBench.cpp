// Calling 100 bound listeners should take at most 1.5 times as long as 100 virtual calls.
#include "core/callbacks/ListenerList.h"

#include <benchmark/benchmark.h>
#include <memory>
#include <vector>

namespace {

// Compares 100 virtual calls through a base pointer with 100 bound listeners called through a
// ListenerList. Hud serves both sides, as it is a Display and a CallbackTarget, and its two
// methods do the same addition, so mainly the way of calling differs.
struct Display {
    virtual ~Display() = default;
    virtual void Show(int amount) = 0;
};
struct Hud final : Display, kt7::CallbackTarget {
    void Show(int amount) override { benchmark::DoNotOptimize(shown += amount); }
    void OnFunds(int amount) { benchmark::DoNotOptimize(shown += amount); }
    int shown = 0;
};

struct Toast final : Display { // a second type, so that the compiler can't replace the virtual calls
    void Show(int amount) override { benchmark::DoNotOptimize(shown -= amount); }
    int shown = 0;
};

void VirtualCalls(benchmark::State& state) {
    std::vector<std::unique_ptr<Display>> displays;
    for (int i = 0; i < 100; ++i) {
        // Both types alternate, so the target changes with each call.
        if (i % 2)
            displays.push_back(std::make_unique<Hud>());
        else
            displays.push_back(std::make_unique<Toast>());
    }
    for (auto _ : state)
        for (const auto& display : displays) display->Show(1);
}
BENCHMARK(VirtualCalls);

void BoundListeners(benchmark::State& state) {
    std::vector<std::unique_ptr<Hud>> huds;
    // Declared after the huds, so the list is destroyed before the objects that its listeners
    // point to.
    kt7::ListenerList<int> list;
    for (int i = 0; i < 100; ++i) {
        huds.push_back(std::make_unique<Hud>());
        list.Add(kt7::Bind<&Hud::OnFunds>(huds.back().get()));
    }
    for (auto _ : state) list.InvokeSnapshot("bench", 1);
}
BENCHMARK(BoundListeners);

} // namespace
