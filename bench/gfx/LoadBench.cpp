// Loading a career with 20 full tanks should take at most 1.5 times as long with the graphics layer as without it.
#include "game/creatures/Creature.h"
#include "game/modes/GameReal.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"

#include <benchmark/benchmark.h>

namespace {

using namespace kt7;

constexpr int TankCount = 20, FishCount = 50;

void Fill(GameReal& game, const char* kind) {
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.assign(FishCount, tests::CreatureData(game, kind));
    for (int i = 0; i < TankCount; ++i) tests::OwnTank(game, data);
}

void StartAgain(benchmark::State& state, tests::CareerStage& career, const char* kind) {
    Fill(career.Game(), kind);
    for (auto _ : state) {
        state.PauseTiming();
        career.Quit();
        state.ResumeTiming();
        career.Start();
        if (career.Game().Aquariums().Count() != TankCount) state.SkipWithError("tanks are missing");
    }
}

void LoadWithTwins(benchmark::State& state) {
    tests::GfxStage stage{tests::WithRealItems()};
    StartAgain(state, stage.Career(), "WhiteCloudMinnow");
}
BENCHMARK(LoadWithTwins)->Unit(benchmark::kMillisecond);

void LoadWithoutGraphics(benchmark::State& state) {
    tests::CareerStage career;
    StartAgain(state, career, "cpd1");
}
BENCHMARK(LoadWithoutGraphics)->Unit(benchmark::kMillisecond);

} // namespace
