// Creating a hybrid of two species should take at most 20 times as long as preparing a single species.
// Creating eyes, gills and mouth of a head should take at most 1.5 times as long as the queries that they need.
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "engine/species/crossbreeding/MixData.h"
#include "support/engine/OneBone.h"
#include "support/engine/PlainFish.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

std::shared_ptr<FishData> WholeFish(std::shared_ptr<FishData> species) {
    AddSoftFins(*species);
    AddGills(*species);
    return species;
}

void PrepareSpecies(benchmark::State& state) {
    const std::shared_ptr<FishData> species = WholeFish(PlainFish());
    for (auto _ : state) {
        const std::shared_ptr<FishData> copy = platform::CopyRecord(*species);
        copy->PrepareAfterLoad();
        benchmark::DoNotOptimize(copy->uvRect);
    }
}
BENCHMARK(PrepareSpecies);

void CrossSpecies(benchmark::State& state) {
    const std::shared_ptr<FishData> a = WholeFish(SlimFish()), b = WholeFish(TallFish());
    for (auto _ : state) {
        MixData mix(5, true, *a, *b);
        const std::shared_ptr<FishData> fish = Merge(*a, *b, mix, "Crossbreed");
        fish->PrepareAfterLoad();
        benchmark::DoNotOptimize(fish->uvRect);
    }
}
BENCHMARK(CrossSpecies);

struct Head {
    explicit Head(bool withParts) : species(WholeFish(PlainFish())) {
        species->PrepareAfterLoad();
        config.lodData.emplace_back();
        config.lodData[0].renderEye = config.lodData[0].renderGill = config.lodData[0].renderMouth = withParts;
    }
    platform::Ref<platform::Mesh> Build() {
        const FishConstructor constructor(*species);
        FishMeshBuilderConfig build(*species, constructor, config, 20);
        tests::OneBone bone(build);
        return FishMeshBuilder(*species, constructor, bone, build).GetMesh(bone);
    }

    std::shared_ptr<FishData> species;
    FishGeneratorConfig config;
};

void HeadWithParts(benchmark::State& state) {
    Head whole(true);
    for (auto _ : state) benchmark::DoNotOptimize(whole.Build()->Positions().size());
}
BENCHMARK(HeadWithParts);

void HeadWithoutParts(benchmark::State& state) {
    Head plain(false);
    for (auto _ : state) benchmark::DoNotOptimize(plain.Build()->Positions().size());
}
BENCHMARK(HeadWithoutParts);

// The baseline for the time that eyes, gills and mouth add to a head: calls GetVertexDataXY once for every two of their
// vertices.
void QueriesOfParts(benchmark::State& state) {
    Head whole(true);
    const size_t all = whole.Build()->Positions().size(), plain = Head(false).Build()->Positions().size();
    const FishConstructor constructor(*whole.species);
    for (auto _ : state)
        for (size_t i = 0; i < (all - plain) / 2; ++i)
            benchmark::DoNotOptimize(
                constructor.GetVertexDataXY(static_cast<float>(i % 25) + 2, static_cast<float>(i % 7) - 3).uv);
}
BENCHMARK(QueriesOfParts);

} // namespace
} // namespace Shoalcore
