// A physics step of 20 plants in a current should take at most 1.3 times as long as the physics of their bodies alone.
// Generating a dragon stone should take at most 5 times as long as computing its noise alone.
#include "engine/generators/DecoMeshGenerator.h"
#include "engine/items/records/DecoData.h"
#include "engine/plants/Plant.h"
#include "engine/plants/PlantDefinition.h"
#include "platform/content/Content.h"
#include "platform/maths/Noise.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cmath>

namespace {

using namespace platform;
using QVPlantEditor::Plant;

// Holds 20 generated plants and a flat list of their bones' bodies, for two benchmarks that push
// them and then step the physics: one through Plant, one body by body. The other two benchmarks
// need no garden; they time the generation of stones and the evaluation of noise at a matching
// number of points. The lists hold plain pointers to objects of the stage's world, so they are of
// use only while the garden exists.
class Garden {
public:
    Garden() : stage_({.Tank = false}, [](SceneObject& root) { root.Add<QVPlantEditor::PlantGenerator>(); }) {
        constexpr std::pair<const char*, float> kinds[] = {
            {"AmazonSword", 20}, {"Vallisneria", 30}, {"Ludwigia", 22}, {"Anubias", 9}};
        for (int i = 0; i < 20; ++i) {
            // The four kinds take turns, so there are five plants of each; plants 0, 4, 8, 12 and
            // 16 are of the first kind.
            const auto& [name, size] = kinds[i % 4];
            Plant& plant = Create(name).Add<Plant>();
            plant.Generate(*World::Now().Content().Find<QVPlantEditor::PlantDefinition>(name), i, size, nullptr);
            plant.Transform().SetPosition({static_cast<float>(i) * 15, 0, 0});
            plants_.push_back(&plant);
            // Read after Generate, which creates the bones for this plant.
            for (const Ref<Transform>& bone : plant.bones()) bodies_.push_back(bone->Owner().Get<RigidBody>());
        }
    }
    // Steps the physics without a world frame, so that the updates of a frame aren't measured. The
    // 0.02 s match the time that both callers add per iteration.
    void Step() { PhysicsOf(World::Now().Main()).Step(0.02f); }

    std::vector<Plant*> plants_;
    std::vector<RigidBody*> bodies_;

private:
    tests::EngineStage stage_;
};

void PlantsInTheCurrent(benchmark::State& state) {
    Garden garden;
    float time = 0;
    for (auto _ : state) {
        time += 0.02f;
        for (Plant* plant : garden.plants_)
            plant->Push([&](Vector3 at) { return Vector3(0.1f + 0.05f * std::sin(time + at.x * 0.1f), 0, 0); });
        garden.Step();
    }
    state.counters["bones"] = static_cast<double>(garden.bodies_.size());
}
BENCHMARK(PlantsInTheCurrent)->Unit(benchmark::kMillisecond);

void TheirBodiesAlone(benchmark::State& state) {
    Garden garden;
    float time = 0;
    for (auto _ : state) {
        time += 0.02f;
        // Computed once per step and shared by all bodies, to keep the baseline's own work small.
        // It swings between 0.25 and 0.75.
        const Vector3 push(0.5f + 0.25f * std::sin(time), 0, 0);
        for (RigidBody* body : garden.bodies_) body->Push(push);
        garden.Step();
    }
}
BENCHMARK(TheirBodiesAlone)->Unit(benchmark::kMillisecond);

void DragonStone(benchmark::State& state) {
    // The thresholds are 256 MiB. They are settings of the whole process, so they also apply to
    // benchmarks that run later.
    mallopt(M_TRIM_THRESHOLD, 1 << 28); // keeps freed memory, so that the system's memory management isn't measured
    mallopt(M_MMAP_THRESHOLD, 1 << 28);
    Shoalcore::DecoProceduralData record;
    record.meshType = Shoalcore::ProcMeshType::StoneGDragon;
    int seed = 0;
    // The seed changes with each iteration, so the time is an average over different stones,
    // starting with seed 1.
    for (auto _ : state) benchmark::DoNotOptimize(Shoalcore::MakeDecoMeshGenerator(record, nullptr, 20, ++seed));
}
BENCHMARK(DragonStone)->Unit(benchmark::kMillisecond);

void ItsNoiseAlone(benchmark::State& state) {
    // Each term is 6 × 4^n + 2, for n from 1 to 5; together they are 8194 points.
    constexpr int samples = 26 + 98 + 386 + 1538 + 6146; // points of all subdivisions
    const SimplexNoise noise(3);
    for (auto _ : state) {
        float sum = 0;
        for (int i = 0; i < samples; ++i) {
            const auto x = static_cast<float>(i);
            // Unequal factors lead the samples along a slanted line through the noise instead of
            // along one of its axes.
            sum += noise.At(Vector3(x * 0.13f, x * 0.07f, x * 0.029f));
        }
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(ItsNoiseAlone)->Unit(benchmark::kMillisecond);

} // namespace
