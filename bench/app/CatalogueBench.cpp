// Limits for what a large catalogue of animals costs. Starting the game takes at most 1.3 times as long with all
// animals as with FirstAnimals. Each kind beyond the twelfth in a tank needs at most 8 MB. A frame while the player
// scrolls through the list of all animals takes at most as long as drawing the slowest picture and a frame of the
// finished list together.
#include "app/startup/AllTypes.h"
#include "engine/base/CatalogueRecord.h"
#include "engine/species/FishData.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/items/creatures/GfxCreaturePrototype.h"
#include "gfx/pictures/PictureQueue.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/VirtualList.h"
#include "scenes/app/PlayedCareer.h"
#include "scenes/engine/ShownTank.h"
#include "support/platform/TemporaryFolder.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace {

namespace fs = std::filesystem;

class Program {
public:
    explicit Program(platform::DeviceKind device, const fs::path& content = CONTENT_FOLDER, int width = 960,
                     int height = 540) {
        platform::Device::Start({.Kind = device, .Width = width, .Height = height, .Title = ""});
        world_ = std::make_unique<platform::World>(platform::WorldSettings{.Seed = 1, .ContentFolder = content});
        platform::AddPackages(*world_);
        kt7::RegisterAllTypes(world_->Content());
    }
    ~Program() {
        world_ = nullptr;
        platform::Device::Stop();
    }
    // Runs one frame and returns its duration in ms.
    double Frame() {
        const auto begin = std::chrono::steady_clock::now();
        world_->Frame(1.0 / 60);
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    }

private:
    std::unique_ptr<platform::World> world_;
};

const std::set<std::string> FirstAnimals{
    "BlacktipReefShark", "BluespineUnicornfish", "BluespottedStingray", "BristlenoseCatfish", "DemansonsCichlid",
    "FireBelliedNewt",   "HawksbillTurtle",      "MoonJelly",           "NeonDamsel",         "Orca",
    "PantherCrab",       "RedEaredSlider",       "ScallopedHammerhead", "WhiteCloudMinnow"};

// Fills `folder` with links to the game's content, but leaves out some files for crossbreeding and habitats. Unless
// `all` is set, also leaves out most animals.
void LinkContent(const fs::path& folder, bool all) {
    for (const auto& entry : fs::directory_iterator(CONTENT_FOLDER)) {
        const fs::path name = entry.path().filename();
        if (name == "CrossbreedData.json" || name == "HabitatSpec.json" || name == "AutoAquariumDefinition") continue;
        if (name != "KT7CreatureData" && name != "FishData") {
            fs::create_symlink(entry.path(), folder / name);
            continue;
        }
        fs::create_directory(folder / name);
        for (const auto& record : fs::directory_iterator(entry.path()))
            if (all || FirstAnimals.contains(record.path().stem()))
                fs::create_symlink(record.path(), folder / name / record.path().filename());
    }
}

void StartWithCatalogue(benchmark::State& state) {
    const tests::TemporaryFolder folder;
    LinkContent(folder.Path(), state.range() != 0);
    size_t kinds = 0;
    for (auto _ : state) {
        const Program program(platform::DeviceKind::Null, folder.Path());
        kinds = scenes::PlayedCareer::BeginAlive().Game().GfxPrototype().GetAvailablePureCreaturePrototypes().size();
    }
    state.counters["kinds"] = static_cast<double>(kinds);
}
BENCHMARK(StartWithCatalogue)
    ->ArgName("all")
    ->DenseRange(0, 1)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(10)
    ->MeasureProcessCPUTime();

double UsedMegabytes() {
    const struct mallinfo2 used = mallinfo2();
    return static_cast<double>(used.uordblks + used.hblkhd) / (1 << 20);
}

// Returns the memory that the whole program uses while it shows a tank with `kinds` animals, each of another kind.
double MegabytesOfTank(size_t kinds) {
    Program program(platform::DeviceKind::OffScreen, CONTENT_FOLDER, 320, 180);
    const std::vector<Shoalcore::FishData*> all = Shoalcore::CatalogueOf<Shoalcore::FishData>();
    scenes::ShownTank::Show("EmptyTank", [&](scenes::ShownTankData& tank) {
        tank.size = {150, 60, 60};
        tank.creatures.clear();
        for (size_t i = 0; i < kinds; ++i)
            tank.creatures.push_back({all[i * all.size() / kinds]->Name, 1, std::min(all[i]->realSizeInCm, 12.0f)});
    });
    for (int i = 0; i < 30; ++i) program.Frame();
    return UsedMegabytes();
}

void MemoryOfFurtherKinds(benchmark::State& state) {
    for (auto _ : state) {
        MegabytesOfTank(1); // not measured: memory that the first world doesn't release
        const double few = MegabytesOfTank(12), many = MegabytesOfTank(24);
        state.counters["MB a kind"] = (many - few) / 12;
    }
}
BENCHMARK(MemoryOfFurtherKinds)->Unit(benchmark::kSecond)->Iterations(1);

void ListOfAllKinds(benchmark::State& state) {
    for (auto _ : state) {
        Program program(platform::DeviceKind::Null);
        scenes::PlayedCareer& career = scenes::PlayedCareer::BeginAlive();
        std::vector<std::shared_ptr<kt7::CreaturePrototype>> kinds;
        double dearest = 0; // the longest time for drawing a picture, in ms
        for (kt7::IGfxPureCreaturePrototype* const kind :
             career.Game().GfxPrototype().GetAvailablePureCreaturePrototypes()) {
            kinds.push_back(career.Game().Creatures().GetTheOnePrototype(kind->Identifier()));
            const auto begin = std::chrono::steady_clock::now();
            platform::DestroyNow(dynamic_cast<kt7::GfxCreaturePrototype&>(*kind).Species()->Draw({}));
            dearest = std::max(
                dearest, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
        }
        dynamic_cast<kt7::UIManager&>(*career.UIContext().UIManager())
            .ShowSelectCreaturePrototype(kinds, nullptr, nullptr, {});
        career.Play(0.1);
        platform::VirtualList& list = *career.Canvases().Owner().GetInChildren<platform::VirtualList>();
        const auto worstOfScrolling = [&] {
            double worst = 0;
            for (size_t i = 0; i < kinds.size(); ++i) {
                list.ScrollTo(static_cast<int>(i), 0, 0);
                worst = std::max(worst, program.Frame());
            }
            return worst;
        };
        const double first = worstOfScrolling();
        while (kt7::PictureQueue::Get().Count() > 0) program.Frame();
        const double again = worstOfScrolling();
        state.counters["kinds"] = static_cast<double>(kinds.size());
        state.counters["ratio"] = first / (dearest + again);
    }
}
BENCHMARK(ListOfAllKinds)->Unit(benchmark::kSecond)->Iterations(1);

} // namespace
