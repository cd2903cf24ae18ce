// Counts draw calls and triangles in habitats and tanks while the view turns around. A frame should have at most
// 250,000 triangles and 265 draw calls. Set TELL=1 in the environment to list what the triangles belong to, and SEED=2
// to start the diver at another place.
#include "engine/RegisterTypes.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/Diver.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/gpu/Gpu.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/engine/ShownTank.h"

#include <benchmark/benchmark.h>
#include <fmt/core.h>
#include <sys/resource.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <string>

namespace scenes {
std::span<const TestScene> PlaceScenes();
}

namespace Shoalcore {
namespace {

using namespace platform;

constexpr int Views = 8, FramesOfView = 24; // enough frames for all shadows and mirrors to be updated
constexpr int CoveredFrames = 6;            // frames after loading in which the game's window still covers the scene

std::string KindOf(const Renderer& thing) {
    if (thing.Owner().GetInParents<ICreature>()) return "creatures";
    if (const IDecoration* const item = thing.Owner().GetInParents<IDecoration>()) return item->identifier();
    return thing.Owner().Name();
}

struct Cost {
    int Triangles = 0, Draws = 0;
};

Cost CostOf(Camera& view) {
    const FrameCounts before = Backend::Now().Counts;
    view.Render();
    return {Backend::Now().Counts.Triangles - before.Triangles, Backend::Now().Counts.Draws - before.Draws};
}

using Kinds = std::map<std::string, Cost>; // by kind of object; "all" is the whole view

// Returns the triangles and draw calls that the view would save without each kind of object, and those of the whole
// view.
Kinds KindsIn(Camera& view) {
    std::map<std::string, std::vector<Renderer*>> things;
    for (Renderer* const thing : World::Now().FindAll<Renderer>())
        if (thing->IsVisible()) things[KindOf(*thing)].push_back(thing);
    const Cost all = CostOf(view);
    Kinds kinds{{"all", all}};
    for (const auto& [kind, its] : things) {
        for (Renderer* const thing : its) thing->SetEnabled(false);
        const Cost rest = CostOf(view);
        kinds[kind] = {all.Triangles - rest.Triangles, all.Draws - rest.Draws};
        for (Renderer* const thing : its) thing->SetEnabled(true);
    }
    return kinds;
}

void Tell(const char* place, const Kinds& kinds) {
    std::vector<std::pair<std::string, Cost>> sorted(kinds.begin(), kinds.end());
    std::ranges::sort(sorted, [](const auto& a, const auto& b) { return a.second.Triangles > b.second.Triangles; });
    fmt::print("{}, in its costliest view:\n", place);
    for (const auto& [kind, cost] : sorted)
        if (cost.Triangles > 0) fmt::print("  {:7} triangles {:4} draws  {}\n", cost.Triangles, cost.Draws, kind);
}

void GoRound(benchmark::State& state, const char* place) {
    Device::Start({.Kind = DeviceKind::Null, .Width = 960, .Height = 540, .Title = ""});
    {
        const char* const seed = std::getenv("SEED");
        World world({.Seed = seed ? std::atoi(seed) : 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(world);
        RegisterEngineTypes(world.Content());
        const auto scene = std::ranges::find(scenes::PlaceScenes(), place, &scenes::TestScene::Name);
        scenes::ShownTank* const tank =
            scene == scenes::PlaceScenes().end() ? &scenes::ShownTank::Show(place) : nullptr;
        if (!tank) scene->Build();
        const AquariumManager& manager = *World::Now().Single<AquariumManager>();
        Camera& eye = tank ? tank->Eye() : *manager.diver()->myCamera();
        int first = 0, triangles = 0, draws = 0;
        for (int i = 0, loaded = 0; i < 240; ++i) { // until reflections are drawn and distant objects are simplified
            if (manager.currentAquarium() && manager.currentAquarium()->FinishedLoading()) ++loaded;
            eye.SetEnabled(loaded > CoveredFrames);
            world.Frame(1.0 / 60);
            if (eye.Enabled()) first = std::max(first, Device::Counts().Triangles);
        }
        Kinds costliest;
        for (auto _ : state)
            for (int view = 0; view < Views; ++view) {
                const float turned = 360.0f / Views;
                if (tank)
                    tank->LookFrom(turned * static_cast<float>(view), 10);
                else if (view > 0)
                    manager.diver()->Rotate({turned / Diver::maxAngularSpeed, 0}, 1);
                for (int i = 0; i < FramesOfView; ++i) {
                    world.Frame(1.0 / 60);
                    triangles = std::max(triangles, Device::Counts().Triangles);
                    draws = std::max(draws, Device::Counts().Draws);
                }
                if (!std::getenv("TELL")) continue;
                Kinds kinds = KindsIn(eye);
                if (kinds["all"].Triangles > costliest["all"].Triangles) costliest = std::move(kinds);
                world.Frame(1.0 / 60); // drawn once more, as the counts of this frame contain the measurements
            }
        if (std::getenv("TELL")) Tell(place, costliest);
        state.counters["triangles"] = triangles;
        state.counters["draws"] = draws;
        state.counters["at first"] = first; // triangles
    }
    Device::Stop();
}

// Loads a habitat with loading threads, as the game does. Should take at most 2 seconds and 450 MB.
void Load(benchmark::State& state, const char* place) {
    for (auto _ : state) {
        Device::Start({.Kind = DeviceKind::Null, .Width = 960, .Height = 540, .Title = ""});
        {
            World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER, .LoadThreads = 3});
            AddPackages(world);
            RegisterEngineTypes(world.Content());
            std::ranges::find(scenes::PlaceScenes(), place, &scenes::TestScene::Name)->Build();
        }
        Device::Stop();
    }
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    // Greatest memory use of this program so far.
    state.counters["MB at most"] = static_cast<double>(used.ru_maxrss) / 1024;
}

const int registered = [] {
    for (const char* place : {"HomeTank", "ReefTank", "FullTank", "SoutheastAsia", "AmazonBasin", "LakeMalawi",
                              "LakeTanganyika", "Oceania", "CentralPacific", "RedSea", "Caribbean"})
        benchmark::RegisterBenchmark(fmt::format("GoRound/{}", place).c_str(), GoRound, place)
            ->Iterations(1)
            ->Unit(benchmark::kMillisecond);
    for (const scenes::TestScene& scene : scenes::PlaceScenes())
        benchmark::RegisterBenchmark(fmt::format("Load/{}", scene.Name).c_str(), Load, scene.Name.data())
            ->Iterations(1)
            ->Unit(benchmark::kMillisecond);
    return 0;
}();

} // namespace
} // namespace Shoalcore
