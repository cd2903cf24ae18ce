// A lawn that grows, and one more stroke on it: at most a fifth of that time.
#include "engine/contract/IItemMaker.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "platform/content/Content.h"
#include "support/engine/EngineStage.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

using namespace platform;

class Lawn {
public:
    Lawn() {
        const GravelData* const sand = World::Now().Files().Find<GravelData>("SandWarm");
        gravel_ = &Gravel::Create(*stage_.Tank, {.gravelDataA = sand, .seed = 4}, {});
        stage_.Tank->SetGravel(gravel_);
        stage_.Run(5);
        for (float x = -24; x <= 24; x += 4)
            for (float z = -14; z <= 10; z += 4) Stroke(x, z);
    }
    void Stroke(float x, float z) {
        gravel_->AddScatteredSpheres({{x, 18, z}, -AxisY}, 4, 18, *GetScatteredData("Hairgrass"), 3);
    }
    Gravel& Floor() { return *gravel_; }

private:
    tests::EngineStage stage_;
    Gravel* gravel_ = nullptr;
};

void LawnGrows(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        Lawn lawn;
        state.ResumeTiming();
        lawn.Floor().RefreshScatteredSurfaces();
    }
}
BENCHMARK(LawnGrows)->Unit(benchmark::kMillisecond);

void OneMoreStroke(benchmark::State& state) {
    Lawn lawn;
    lawn.Floor().RefreshScatteredSurfaces();
    float x = -24;
    for (auto _ : state) {
        lawn.Stroke(x, 12);
        lawn.Floor().RefreshScatteredSurfaces();
        x = x < 24 ? x + 0.5f : -24;
    }
}
BENCHMARK(OneMoreStroke)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Shoalcore
