// Measures how long the processor takes to prepare the picture of a full tank. Together with the shadow map and a
// mirror, that should take at most 2.2 times as long as for the camera's view alone.
#include "engine/RegisterTypes.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/scene/effects/ShadowGenerator.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "scenes/engine/ShownTank.h"

#include <benchmark/benchmark.h>

namespace Shoalcore {
namespace {

using namespace platform;

// Shows the full tank on a device without output and times the drawing calls directly, with and
// without the shadow map and mirrors. The world isn't advanced while timing, so the animals keep
// their places and each iteration draws the same moment. Device, world and tank are set up in this
// order for each benchmark, and the destructor takes them down in reverse.
struct Furnished {
    Furnished() {
        Device::Start({.Kind = DeviceKind::Null, .Width = 960, .Height = 540, .Title = ""});
        world = std::make_unique<World>(WorldSettings{.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(*world);
        RegisterEngineTypes(world->Content());
        manager = &scenes::ShownTank::Show("FullTank").Manager();
        // Sets the effects explicitly, so that the result doesn't depend on default options.
        manager->Options().Change({.TerrainSmoothingEnabled = true,
                                   .CausticsEnabled = true,
                                   .AAEnabled = true,
                                   .BloomEnabled = true,
                                   .LensDirtEnabled = true,
                                   .GodRayEnabled = true,
                                   .InteractiveWaterEnabled = true,
                                   .ShowOuterAquarium = true,
                                   .ShadowOption = ShadowOption::ShadowOptionNormal});
        // Runs ten frames before timing, so that the work of the first frames after loading isn't
        // measured.
        for (int i = 0; i < 10; ++i) world->Frame(1.0 / 60);
    }
    ~Furnished() {
        // The world must go before the device stops. Left to the member's own destructor, it would
        // be destroyed after Stop.
        world = nullptr;
        Device::Stop();
    }
    std::unique_ptr<World> world;
    // Belongs to the world and must not be used after it.
    AquariumManager* manager = nullptr;
};

void WholePicture(benchmark::State& state) {
    Furnished tank;
    Camera& eye = *tank.manager->OrbitCamera().myCamera();
    for (auto _ : state) {
        // Shadow and mirror come before the view, so that their results are ready when the eye
        // draws. The difference to ViewAlone is the cost of these two calls.
        tank.manager->Shadows().RenderShadow(tank.manager->currentAquarium());
        tank.manager->Mirrors().RenderNext(tank.manager->currentAquarium());
        eye.Render();
    }
}
BENCHMARK(WholePicture)->Unit(benchmark::kMicrosecond);

void ViewAlone(benchmark::State& state) {
    Furnished tank;
    Camera& eye = *tank.manager->OrbitCamera().myCamera();
    for (auto _ : state) eye.Render();
}
BENCHMARK(ViewAlone)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Shoalcore
