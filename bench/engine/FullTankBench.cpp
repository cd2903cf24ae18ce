// A frame with fifty fish, including a physics step, should take at most twice as long as the physics of their bodies.
// TenMinutesInAFullTank lets fish swim in a crowded tank. Limits for the worst cases: a fish is 0.15 cm beyond the
// glass, or 0.6 cm after a knock on it; a snout is 0.03 fish lengths inside a stone; no fish is stuck for five seconds.
// Set TELL=1 in the environment to print each worst case.
#include "engine/fish/fins/FishFinAnimator.h"
#include "support/engine/FullTank.h"

#include <benchmark/benchmark.h>

#include <cstdlib>

namespace Shoalcore {
namespace {

void FiftyFish(benchmark::State& state) {
    FullTank tank(50, 0);
    tank.Run(5);
    for (auto _ : state) {
        tank.World().Frame(0.02);
        for (N_Fish* fish : tank.Fish)
            // Animates the fins as if the fish were visible.
            if (FishFinAnimator* fins = fish->FinAnimator()) fins->UpdateOnScreen(true);
    }
}
BENCHMARK(FiftyFish)->Unit(benchmark::kMillisecond);

void FiftyBareBodies(benchmark::State& state) {
    FullTank tank(50, 0);
    tank.Run(5);
    for (N_Fish* fish : tank.Fish) fish->SetEnabled(false);
    float push = 20;
    for (auto _ : state) {
        push = -push; // prevents them from falling asleep
        for (N_Fish* fish : tank.Fish)
            for (int bone = N_FishRagdoll::Head; bone < fish->ragdoll().extBoneStartIdx(); ++bone)
                fish->ragdoll().bones()[static_cast<size_t>(bone)]->Owner().Get<platform::RigidBody>()->Push(
                    {push, 0, 0});
        tank.World().Frame(0.02);
    }
}
BENCHMARK(FiftyBareBodies)->Unit(benchmark::kMillisecond);

void TenMinutesInAFullTank(benchmark::State& state) {
    for (auto _ : state) {
        FullTank tank(50, 40, static_cast<int>(state.range()));
        tank.Tell = std::getenv("TELL") != nullptr;
        tank.Run(600);
        state.counters["beyond glass"] = tank.Noted.BeyondGlass;
        state.counters["after knock"] = tank.Noted.AfterKnock;
        state.counters["in stone"] = tank.Noted.InStone;
        state.counters["stuck"] = tank.Noted.Stuck;
        state.counters["jitter"] = tank.Jitter();
    }
}
BENCHMARK(TenMinutesInAFullTank)->DenseRange(0, 3)->Unit(benchmark::kSecond)->Iterations(1);

} // namespace
} // namespace Shoalcore
