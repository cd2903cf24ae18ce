// Measures frames of the game with and without its controls: while a finger steers the diver, and over a tank of fifty
// fish with a bar above each. The difference includes the widgets in the controls; without these, the controls should
// take at most 0.2 ms per frame.
#include "app/startup/AllTypes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/ui/IUIContext.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/modes/GameReal.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/app/PlayedCareer.h"
#include "support/game/OwnedTank.h"
#include "ui/huds/HudFrame.h"
#include "ui/startup/SetupComponent.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <functional>

namespace {

// `prepare` sets up a career and returns a function that is called before each frame. The benchmark's argument is 1
// with the controls, else 0.
void Measure(benchmark::State& state, const std::function<std::function<void()>(scenes::PlayedCareer&)>& prepare) {
    platform::Device::Start({.Kind = platform::DeviceKind::Null, .Width = 1920, .Height = 1080, .Title = ""});
    {
        platform::World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        platform::AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        scenes::PlayedCareer& career = scenes::PlayedCareer::Begin("pictures/underwater");
        const std::function<void()> act = prepare(career);
        career.Play(3);
        career.Canvases().Owner().GetInChildren<kt7::HudFrame>()->Owner().SetActive(state.range(0) != 0);
        for (int i = 0; i < 10; ++i) world.Frame(1.0 / 60);
        for (auto _ : state) {
            act();
            world.Frame(1.0 / 60);
        }
    }
    platform::Device::Stop();
}

void FrameOfADive(benchmark::State& state) {
    Measure(state, [](scenes::PlayedCareer& career) {
        kt7::Habitat& sea = *career.Game().Habitats().TheItems()[0];
        sea.WorkOnContainer();
        sea.VirtualStickMove().FirstPlacement();
        return [&stick = sea.VirtualStickMove(), way = 0.0f]() mutable {
            way += 0.1f;
            stick.MoveTo({std::sin(way), std::cos(way)});
        };
    });
}
BENCHMARK(FrameOfADive)->ArgName("controls")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

void FrameOverFiftyFish(benchmark::State& state) {
    Measure(state, [](scenes::PlayedCareer& career) {
        kt7::AquariumCreationData data = tests::NewTankData(career.Game());
        data.Creatures.assign(50, tests::CreatureData(career.Game(), "cpd1"));
        tests::OwnTank(career.Game(), data).WorkOnContainer();
        career.Play(1);
        career.UIContext().SessionManager()->UIData().UIMode().Request(kt7::GameUIModes::AquariumEditCreatures);
        return [] {};
    });
}
BENCHMARK(FrameOverFiftyFish)->ArgName("controls")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

} // namespace
