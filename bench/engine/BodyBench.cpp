// Calculating the points of a body's grid section by section should take at most a third of the time of single queries
// for the same points.
#include "engine/fish/body/BodySection.h"
#include "engine/fish/body/FishConstructor.h"
#include "support/engine/PlainFish.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

constexpr int Columns = 26, Rows = 14;

float At(int i, int count) { return static_cast<float>(i) / static_cast<float>(count - 1); }

void BodyGrid(benchmark::State& state) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->PrepareAfterLoad();
    const FishConstructor skin(*species);
    for (auto _ : state)
        for (int x = 0; x < Columns; ++x) {
            const BodySection section(*species, At(x, Columns) * 100);
            for (int t = 0; t < Rows; ++t) benchmark::DoNotOptimize(skin.GetVertexDataXT(section, At(t, Rows)));
        }
}
BENCHMARK(BodyGrid);

void SingleQueries(benchmark::State& state) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->PrepareAfterLoad();
    const FishConstructor skin(*species);
    for (auto _ : state)
        for (int x = 0; x < Columns; ++x)
            for (int t = 0; t < Rows; ++t)
                benchmark::DoNotOptimize(skin.GetVertexDataXT(At(x, Columns) * 100, At(t, Rows)));
}
BENCHMARK(SingleQueries);

} // namespace
} // namespace Shoalcore
