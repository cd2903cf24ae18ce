// Growing a lawn should take at most 1.5 times as long as its physics queries alone; one more brush stroke on it should
// take at most a fifth of these queries' time. Showing new algae on the ground should take at most twice as long as
// writing their colours.
#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

using namespace platform;

// Builds a tank whose gravel is covered with brush strokes of one kind of grass and times the work
// on it. One benchmark collects the physics queries of growing this lawn and replays them alone,
// as the baseline for growing it whole and for adding a stroke. Another pair compares a change of
// algae with writing the ground's vertex colours directly.
class Lawn {
public:
    Lawn() {
        const GravelData* const sand = World::Now().Content().Find<GravelData>("SandWarm");
        gravel_ = &Gravel::Create(*stage_.Tank, {.gravelDataA = sand, .seed = 4}, {});
        stage_.Tank->SetGravel(gravel_);
        stage_.Run(5);
        // 13 steps in x, from -24 to 24, and 7 in z, from -14 to 10, make 91 strokes. They only
        // paint; the grass is grown later.
        for (float x = -24; x <= 24; x += 4)
            for (float z = -14; z <= 10; z += 4) Stroke(x, z);
    }
    void Stroke(float x, float z) {
        // The brush points straight down from a height of 18.
        gravel_->AddScatteredSpheres({{x, 18, z}, -AxisY}, 4, 18, *GetScatteredData("Hairgrass"), 3);
    }
    Gravel& Floor() { return *gravel_; }
    tests::EngineStage& Stage() { return stage_; }

private:
    // Declared first, so the stage exists before the constructor creates the gravel in its tank.
    // The pointer below doesn't own the gravel.
    tests::EngineStage stage_;
    Gravel* gravel_ = nullptr;
};

// Records the physics queries of a growing lawn.
struct Questions : CarpetSurroundings {
    // Notes the query and also answers it from the real scene, so BuildCarpet goes on as the
    // answers require. The other methods give fixed replies and record nothing.
    bool IsTaken(const QueryShape& place, bool) override {
        Asked.push_back(place);
        return PhysicsOf(World::Now().ActiveScene()).Touches(place, Layers, Triggers::Ignore);
    }
    bool PassesGravel(const Ray&, float) override { return false; }
    bool IsGrown(Vector3, float) override { return false; }
    void TakePlace(Vector3, float) override {}
    void AddAnemone(Vector3, float) override {}

    // Public because the timed loop has to ask with the same layers. Reading them needs the
    // running engine, so a Lawn has to exist first.
    uint32_t Layers = EngineLayers::Now().fishDecoCollisionLayers;
    std::vector<QueryShape> Asked;
};

void QuestionsOfTheLawn(benchmark::State& state) {
    Lawn lawn;
    const Mesh& shape = *lawn.Floor().mesh();
    const ScatteredData& kind = *GetScatteredData("Hairgrass");
    const ScatteredPersistData painted = lawn.Floor().scatteredSpheres();
    std::vector<ScatteredSphere> spheres;
    for (const ScatteredSpherePersistData& one : painted.at(kind.Name)) spheres.emplace_back(one);
    for (ScatteredSphere& sphere : spheres) sphere.localPosition += lawn.Floor().Transform().Position();
    const CarpetGround ground(shape.Positions(), shape.Normals(), shape.Triangles());
    Questions questions;
    // Growing and building happen once and untimed; they only fill `Asked`, which the loop then
    // replays.
    const CarpetMesh mesh = BuildCarpet(kind, CarpetGrowth(ground).Grow(kind, spheres, 1), questions);
    PhysicsWorld& physics = PhysicsOf(lawn.Floor().Owner());
    for (auto _ : state) {
        // Adding up the answers keeps the compiler from removing the queries.
        int taken = 0;
        for (const QueryShape& place : questions.Asked)
            taken += physics.Touches(place, questions.Layers, Triggers::Ignore);
        benchmark::DoNotOptimize(taken);
    }
    state.counters["questions"] = static_cast<double>(questions.Asked.size());
    state.counters["blades"] = mesh.PlacedRoots;
}
BENCHMARK(QuestionsOfTheLawn)->Unit(benchmark::kMillisecond);

void LawnGrows(benchmark::State& state) {
    Lawn lawn;
    for (auto _ : state) {
        lawn.Floor().ComputeScatteredSurfaces();
        state.PauseTiming();
        // Read before the surfaces are destroyed. The first entry is enough, as only one kind of
        // grass was painted.
        state.counters["blades"] = lawn.Floor().placedRootsCounts().begin()->second;
        // Removes the grass while the clock is paused, so that each iteration grows the whole lawn
        // from nothing.
        lawn.Floor().DestroyScatteredSurfaces();
        lawn.Stage().Run();
        state.ResumeTiming();
    }
}
BENCHMARK(LawnGrows)->Unit(benchmark::kMillisecond);

void OneMoreStroke(benchmark::State& state) {
    Lawn lawn;
    // Grows the painted lawn before the loop, so that the loop measures only what a further stroke
    // costs.
    lawn.Floor().RefreshScatteredSurfaces();
    float x = -24;
    for (auto _ : state) {
        // The strokes form a new row at z = 12, beyond the last painted one at 10.
        lawn.Stroke(x, 12);
        lawn.Floor().RefreshScatteredSurfaces();
        // Moves on by 0.5, through 97 positions from -24 to 24, and then starts over.
        x = x < 24 ? x + 0.5f : -24;
    }
}
BENCHMARK(OneMoreStroke)->Unit(benchmark::kMillisecond);

void NewAlgae(benchmark::State& state) {
    Lawn lawn;
    const MossData* const moss = World::Now().Content().Find<MossData>("MossA");
    float power = 0;
    for (auto _ : state) {
        // Goes up by 0.01 to about 0.9 and then back to 0.1, so each call brings new strengths.
        // With 0.3 for the first moss, the second gets 0.7.
        power = power < 0.9f ? power + 0.01f : 0.1f;
        lawn.Floor().ApplyOverrideMossSettings(moss, power, moss, 1 - power);
    }
}
BENCHMARK(NewAlgae)->Unit(benchmark::kMicrosecond);

void ItsColours(benchmark::State& state) {
    Lawn lawn;
    Random chance(3);
    // Copied once, outside the loop. Each iteration changes only red and blue; green and alpha
    // keep the values of the mesh.
    std::vector<Color> colors = lawn.Floor().mesh()->Colors();
    for (auto _ : state) {
        for (Color& color : colors) {
            color.r = 0.5f + 0.5f * static_cast<float>(chance.Unit());
            color.b = 0.5f + 0.5f * static_cast<float>(chance.Unit());
        }
        lawn.Floor().mesh()->SetColors(colors);
    }
}
BENCHMARK(ItsColours)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Shoalcore
