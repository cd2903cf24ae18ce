// A physics step of fifty fish against the bare step of their bodies: at most twice the time.
#include "engine/fish/FishMaker.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"
#include "support/engine/PlainFish.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

// The species lives as long as the stage.
struct FiftyFish {
    std::shared_ptr<FishData> species = PlainFish();
    tests::EngineStage stage{{.FishMaker = false, .TankSize = {120, 50, 50}},
                             [](platform::SceneObject& root) { root.Add<FishMaker>(); }};
    std::vector<N_Fish*> fish;

    FiftyFish() {
        species->shoalBehaviour = 0.5f;
        for (int i = 0; i < 50; ++i) {
            ICreature* made = stage.Shc->CreateCreature(species.get(), stage.Tank, i, 5);
            made->ResetPosition();
            fish.push_back(made->sceneObject().Get<N_Fish>());
        }
        stage.Run(120);
    }
};

void SwimmingFish(benchmark::State& state) {
    FiftyFish tank;
    for (auto _ : state) tank.stage.World().Frame(0.02);
}
BENCHMARK(SwimmingFish)->Unit(benchmark::kMicrosecond);

void BareBodies(benchmark::State& state) {
    FiftyFish tank;
    for (N_Fish* fish : tank.fish) fish->SetEnabled(false);
    float push = 20;
    for (auto _ : state) {
        push = -push; // keeps them awake
        for (N_Fish* fish : tank.fish) fish->ragdoll().AddForceToSegments({push, 0, 0});
        tank.stage.World().Frame(0.02);
    }
}
BENCHMARK(BareBodies)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Shoalcore
