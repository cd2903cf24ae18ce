// The game's whole UI while a finger steers the diver, and the same without the controls: these have 0.2 ms of a frame.
#include "app/startup/AllTypes.h"
#include "contracts/widgets/VirtualStick.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/modes/GameReal.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/app/PlayedCareer.h"
#include "ui/huds/HudFrame.h"
#include "ui/startup/SetupComponent.h"

#include <benchmark/benchmark.h>

#include <cmath>

namespace {

void FrameOfADive(benchmark::State& state) {
    platform::Device::Start({.Kind = platform::DeviceKind::Null, .Width = 1920, .Height = 1080, .Title = ""});
    {
        platform::World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        platform::AddPackages(world);
        kt7::RegisterAllTypes(world.Files());
        scenes::PlayedCareer& career = scenes::PlayedCareer::Begin("pictures/underwater");
        career.Game().Habitats().TheItems()[0]->WorkOnContainer();
        career.Play(3);
        auto* const controls = career.Canvases().Owner().GetInChildren<kt7::HudFrame>();
        controls->Owner().SetActive(state.range(0) != 0);
        for (int i = 0; i < 10; ++i) world.Frame(1.0 / 60);
        kt7::VirtualStick& stick = career.Game().Habitats().TheItems()[0]->VirtualStickMove();
        stick.FirstPlacement();
        float way = 0;
        for (auto _ : state) {
            stick.MoveTo({std::sin(way += 0.1f), std::cos(way)});
            world.Frame(1.0 / 60);
        }
    }
    platform::Device::Stop();
}
BENCHMARK(FrameOfADive)->ArgName("controls")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

} // namespace
