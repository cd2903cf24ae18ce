// A frame of four walking crabs should take at most 4 times as long as the ray casts in it alone.
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <benchmark/benchmark.h>

namespace CrabEngine {
namespace {

using namespace platform;

// Times whole world frames with four walking crabs, and bare ray casts from four crabs in the same
// setup. Each benchmark builds its own tank with level sand, then runs the stage until the library
// has handed over four crabs through callbacks. Those callbacks capture this and fill the list of
// crabs, so the struct must stay where it was constructed.
struct FourCrabs {
    tests::EngineStage stage{{.TankSize = {60, 30, 60}}, [](SceneObject& root) {
                                 Instantiate(*World::Now().Content().Load<SceneObject>("templates/engine/21-animals"),
                                             &root.Transform());
                             }};
    std::vector<Crab*> crabs;

    FourCrabs() {
        SceneObject& sand = Create("Sand");
        sand.SetLayer(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
        sand.Transform().SetPosition({-30, -15, -30});
        TerrainCollider& ground = sand.Add<TerrainCollider>();
        ground.SetSize({60, 10, 60});
        // Heights are fractions of the collider's height, so the surface lies at -15 + 0.5 × 10 =
        // -10, two units below the height at which the crabs are placed.
        ground.SetHeights(33, std::vector<float>(33 * 33, 0.5f));
        auto* library = Shoalcore::Single<CrabLibrary>();
        for (int i = 0; i < 4; ++i)
            library->CreateCreature(*library->GetCrabData("PantherCrab"), *stage.Root, [this](Crab* made) {
                crabs.push_back(made);
                return true;
            });
        while (crabs.size() < 4) stage.Run();
        float x = -25;
        // x grows before it is used, so the crabs stand at -15, -5, 5 and 15.
        for (Crab* crab : crabs) crab->SetPose({x += 10, -8, 0}, {});
        stage.Run(60);
    }
};

void WalkingCrabs(benchmark::State& state) {
    FourCrabs tank;
    int frame = 0;
    for (auto _ : state) {
        // True in frames 0, 50, 100 and so on: at 0.02 s per frame, the crabs get a new walk once
        // per second, beginning with the first measured frame.
        if (frame++ % 50 == 0)
            for (Crab* crab : tank.crabs) crab->ResetBrain(), crab->AddAnimationInfo(CrabAction::Walk);
        tank.stage.World().Frame(0.02);
    }
}
BENCHMARK(WalkingCrabs)->Unit(benchmark::kMicrosecond);

// Casts as many rays as a walking crab: 40 for the body, 8 for the claws, 3 for each of four stepping legs.
void RaysOfCrabs(benchmark::State& state) {
    FourCrabs tank;
    for (auto _ : state) {
        for (const Crab* crab : tank.crabs)
            for (int i = 0; i < 60; ++i) {
                const float turn = static_cast<float>(i);
                // Steps of one radian spread the rays around the crab. Once normalized, a ray
                // falls by 0.447 per unit of length, which is about 2 over the length of 4.5.
                const Vector3 way = Vector3(std::sin(turn), -0.5f, std::cos(turn)).Normalized();
                benchmark::DoNotOptimize(
                    crab->Raycast({crab->centerPosition(), way}, 4.5f, crab->layers().stand | crab->layers().noClimb));
            }
    }
}
BENCHMARK(RaysOfCrabs)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace CrabEngine
