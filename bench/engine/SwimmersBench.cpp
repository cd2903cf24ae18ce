// A frame with two newts and two turtles should take at most twice as long as the physics of their bodies alone, and
// less than 0.1 ms.
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

using TetrapodEngine::Tetrapod;

// Puts two newts and two turtles into a tank and times world frames, first with the animals active
// and then with their components disabled and their bodies merely pushed. The library hands over
// the animals through callbacks, so the constructor runs the stage until there are four, and only
// then places them. The callbacks capture this, so the struct must not move.
struct FourAnimals {
    tests::EngineStage stage{
        {.TankSize = {60, 40, 40}}, [](platform::SceneObject& root) {
            Instantiate(*platform::World::Now().Content().Load<platform::SceneObject>("templates/engine/21-animals"),
                        &root.Transform());
        }};
    std::vector<Tetrapod*> animals;

    FourAnimals() {
        auto* library = Single<TetrapodEngine::TetrapodLibrary>();
        for (const char* name : {"FireBelliedNewt", "FireBelliedNewt", "RedEaredSlider", "RedEaredSlider"})
            library->CreateCreature(*library->GetTetrapodData(name), *stage.Root, [this](Tetrapod* made) {
                animals.push_back(made);
                return true;
            });
        while (animals.size() < 4) stage.Run();
        float x = -20;
        // The positions are -10, 0, 10 and 20, as x grows before each use.
        for (Tetrapod* animal : animals) {
            animal->SetRelativeSize(1, 1);
            animal->SetPose({x += 10, 0, 0}, {});
            animal->Knock();
        }
        // Lets the animals move on from their starting pose before anything is timed.
        stage.Run(60);
    }
};

void SwimmingTetrapods(benchmark::State& state) {
    FourAnimals tank;
    for (auto _ : state) tank.stage.World().Frame(0.02);
}
BENCHMARK(SwimmingTetrapods)->Unit(benchmark::kMicrosecond);

void BareTetrapods(benchmark::State& state) {
    FourAnimals tank;
    // Switches off the animals' own updates while their bodies stay in the physics world, which
    // leaves the cost of the bare simulation.
    for (Tetrapod* animal : tank.animals) animal->SetEnabled(false);
    float push = 20;
    for (auto _ : state) {
        // The push is -20 in the first frame, then 20, and so on. Two successive frames cancel
        // out, so the bodies stay awake without being driven steadily to one side.
        push = -push; // prevents them from falling asleep
        for (Tetrapod* animal : tank.animals)
            for (int i = 0; i < animal->ragdoll().count(); ++i) animal->ragdoll().body(i).Push({push, 0, 0});
        tank.stage.World().Frame(0.02);
    }
}
BENCHMARK(BareTetrapods)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Shoalcore
