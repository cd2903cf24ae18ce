// Compares parts of the scene with plain code for the same work. Hooks should take at most twice as long, references
// 1.5 times, transforms 3 times. A routine takes two to three times as long as a function call, mostly to resume
// the coroutine.
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <benchmark/benchmark.h>

#include <functional>
#include <memory>
#include <vector>

namespace {

using namespace platform;

class Fish : public Component {
public:
    void OnFrame() override { benchmark::DoNotOptimize(++calls); }
    int calls = 0;

    Routine Swim() {
        for (;;) {
            co_await NextFrame{};
            benchmark::DoNotOptimize(++calls);
        }
    }
};

class Crab : public Component { // a second type, so that the compiler can't replace the virtual calls
public:
    void OnFrame() override { benchmark::DoNotOptimize(--calls); }
    int calls = 0;
};

std::vector<Component*> MakeMany(int count) {
    std::vector<Component*> all;
    for (int i = 0; i < count; ++i) {
        SceneObject& object = Create("animal");
        if (i % 2)
            all.push_back(&object.Add<Fish>());
        else
            all.push_back(&object.Add<Crab>());
    }
    return all;
}

void PlainHooks(benchmark::State& state) {
    World world;
    const std::vector<Component*> all = MakeMany(10'000);
    for (auto _ : state)
        for (Component* one : all) one->OnFrame();
}
BENCHMARK(PlainHooks);

void FrameHooks(benchmark::State& state) {
    World world;
    MakeMany(10'000);
    world.Frame(0);
    for (auto _ : state) world.Frame(0);
}
BENCHMARK(FrameHooks);

template <class Pointer>
void Read(benchmark::State& state) {
    World world;
    std::vector<Pointer> all;
    for (int i = 0; i < 10'000; ++i) all.push_back(&Create("animal").Add<Fish>());
    for (auto _ : state) {
        int sum = 0;
        for (const Pointer& one : all) sum += one->calls;
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(Read<Fish*>)->Name("ReadPointers");
BENCHMARK(Read<Ref<Fish>>)->Name("ReadRefs");

// Recalculates the places of 1,000 chains of ten objects, after the first object of each chain has moved.
void PlainMatrices(benchmark::State& state) {
    std::vector<Matrix4> local(10'000), world(10'000);
    for (auto _ : state) {
        for (size_t i = 0; i < local.size(); ++i) world[i] = i % 10 == 0 ? local[i] : world[i - 1] * local[i];
        benchmark::DoNotOptimize(world.data());
    }
}
BENCHMARK(PlainMatrices);

void Transforms(benchmark::State& state) {
    World world;
    std::vector<Transform*> all;
    for (int i = 0; i < 10'000; ++i) all.push_back(&Create("bone", i % 10 == 0 ? nullptr : all.back()).Transform());
    float angle = 0;
    for (auto _ : state) {
        const Quaternion turn = AngleAxis(angle += 0.1f, {0, 1, 0});
        for (size_t i = 0; i < all.size(); i += 10) all[i]->SetLocalRotation(turn);
        for (Transform* one : all) benchmark::DoNotOptimize(one->ToWorld());
    }
}
BENCHMARK(Transforms);

void PlainFunctions(benchmark::State& state) {
    World world;
    std::vector<std::function<void()>> all;
    for (int i = 0; i < 1'000; ++i)
        all.push_back([fish = &Create("fish").Add<Fish>()] { benchmark::DoNotOptimize(++fish->calls); });
    for (auto _ : state)
        for (const auto& one : all) one();
}
BENCHMARK(PlainFunctions);

void Routines(benchmark::State& state) {
    World world;
    for (int i = 0; i < 1'000; ++i) {
        Fish& fish = Create("fish").Add<Fish>();
        fish.StartRoutine(fish.Swim());
        fish.Owner().SetActive(false); // without hooks, so that only the routine is measured
    }
    for (auto _ : state) world.Frame(0);
}
BENCHMARK(Routines);

} // namespace
