// Entering a tank should take at most 1.1 times as long as creating the bodies alone. Computing rectangles on the
// screen should take at most twice as long as projecting their points, and loading pictures from files at most 1.5
// times as long as decoding them.
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "core/persistence/storages/ITypedBasedStorage.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/species/FishData.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/items/creatures/GfxCreature.h"
#include "gfx/items/creatures/GfxCreaturePrototype.h"
#include "gfx/items/decorations/GfxDecoration.h"
#include "gfx/pictures/PictureQueue.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/SceneObject.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"

#include <benchmark/benchmark.h>

namespace {

using namespace kt7;

// Three pairs of benchmarks run against a stage with real items. The first two pairs fill a tank,
// wait until it's shown and has settled, and then work with the graphical twins of its creatures
// and decorations or directly with the engine's objects behind them. The last pair saves small
// pictures to the game's texture storage and loads them back, either through the picture queue or
// by decoding them directly. Preparation is kept out of the measured time, partly by pausing the
// timer.
constexpr int FishCount = 50, StoneCount = 40;

struct FullTank {
    tests::GfxStage stage{tests::WithRealItems()};
    // Has to be declared after the stage, because its initialiser uses the stage's game.
    Aquarium& aquarium;
    Shoalcore::IAquarium* tank;

    FullTank() : aquarium(Own(stage.Game())) {
        aquarium.WorkOnContainer();
        // The twins are used from here on, so the tank has to be on show first. Casting to a
        // reference below throws if the aquarium's twin is of another type.
        stage.PlayUntilShown();
        stage.Play(60, 10); // until all stones have sunk to the ground
        tank = dynamic_cast<GfxAquarium&>(*aquarium.GfxOnlyUseIfReallyNeeded()).Tank();
    }
    static Aquarium& Own(GameReal& game) {
        AquariumCreationData data = tests::NewTankData(game);
        data.Creatures.assign(FishCount, tests::CreatureData(game, "WhiteCloudMinnow"));
        data.Decorations.resize(StoneCount);
        // Only the prototype is set; all other values of the stones keep their defaults.
        for (auto& stone : data.Decorations) stone.Prototype = Identifier("StoneARound");
        return tests::OwnTank(game, data);
    }
    std::vector<GfxCreature*> Fish() {
        std::vector<GfxCreature*> twins;
        for (const auto& fish : aquarium.Creatures().TheItems())
            twins.push_back(dynamic_cast<GfxCreature*>(fish->GfxOnlyUseIfReallyNeeded()));
        return twins;
    }
    std::vector<GfxDecoration*> Stones() {
        std::vector<GfxDecoration*> twins;
        for (const auto& stone : aquarium.Decorations().TheItems())
            twins.push_back(dynamic_cast<GfxDecoration*>(stone->GfxOnlyUseIfReallyNeeded()));
        return twins;
    }
};

void EnterThroughTwins(benchmark::State& state) {
    FullTank full;
    const auto fish = full.Fish();
    const auto stones = full.Stones();
    for (auto _ : state) {
        // Each iteration needs an empty tank, so the twins leave it untimed. In the first
        // iteration they leave the places they got during set-up. The frame gives the engine a
        // chance to finish the removal before the timer starts again.
        state.PauseTiming();
        for (GfxCreature* const twin : fish) twin->Leave();
        for (GfxDecoration* const twin : stones) twin->Leave();
        full.stage.Frame();
        state.ResumeTiming();
        for (GfxCreature* const twin : fish) twin->Enter(*full.tank, {});
        for (GfxDecoration* const twin : stones) twin->Enter(*full.tank, {});
    }
}
BENCHMARK(EnterThroughTwins)->Unit(benchmark::kMillisecond);

void MakersAlone(benchmark::State& state) {
    FullTank full;
    auto& kind = dynamic_cast<GfxPureCreaturePrototype&>(*full.Fish()[0]->CreaturePrototype());
    // Sizes, prototype and positions are read while the twins are still in the tank, since the
    // bodies that provide them are given up below.
    const float size = full.Fish()[0]->SizeInCentimetres(), stoneSize = full.Stones()[0]->SizeInCentimetres();
    std::vector<platform::Vector3> places;
    // The places where the stones have come to rest, so the bare bodies are created where the real
    // ones lay.
    for (GfxDecoration* const twin : full.Stones()) places.push_back(twin->shcDecoration()->Position());
    for (GfxCreature* const twin : full.Fish()) twin->Leave();
    for (GfxDecoration* const twin : full.Stones()) twin->Leave();
    std::vector<Shoalcore::ICreature*> fish;
    for (auto _ : state) {
        state.PauseTiming();
        // The exchange empties the list while handing over its old content, so no pointer to a
        // removed creature is left in it. In the first iteration there is nothing to remove.
        for (Shoalcore::ICreature* const one : std::exchange(fish, {})) full.tank->RemoveCreature(*one);
        while (!full.tank->decorations().empty()) full.tank->RemoveDecoration(*full.tank->decorations().front());
        full.stage.Frame();
        state.ResumeTiming();
        // Every fish gets the size of the first one, which was read before the loop.
        for (int i = 0; i < FishCount; ++i) {
            fish.push_back(
                Shoalcore::Single<Shoalcore::ShcManager>()->CreateCreature(kind.fishData(), full.tank, 0, size));
            fish.back()->ResetPosition();
        }
        for (const platform::Vector3 place : places)
            Shoalcore::Single<Shoalcore::IItemMaker>()->CreateDecoration(
                {.identifier = "StoneARound", .size = stoneSize, .position = place, .aquarium = full.tank}, {});
    }
}
BENCHMARK(MakersAlone)->Unit(benchmark::kMillisecond);

platform::Camera& Eye() {
    platform::SceneObject& eye =
        Shoalcore::Single<Shoalcore::IAquariumManager>()->aquariumCamera()->myTransform().Owner();
    // Get returns null when the object has no camera yet. One is added then, so repeated calls end
    // up with the same camera.
    platform::Camera* const there = eye.Get<platform::Camera>();
    return there ? *there : eye.Add<platform::Camera>();
}

void ScreenRectangles(benchmark::State& state) {
    FullTank full;
    // Called for its effect alone: it makes sure that a camera exists before rectangles on the
    // screen are asked for.
    Eye();
    const auto fish = full.Fish();
    for (auto _ : state)
        for (GfxCreature* const twin : fish) benchmark::DoNotOptimize(twin->GetScreenPosition());
}
BENCHMARK(ScreenRectangles)->Unit(benchmark::kMicrosecond);

void BareProjections(benchmark::State& state) {
    FullTank full;
    const auto fish = full.Fish();
    const platform::Camera& camera = Eye();
    for (auto _ : state)
        for (GfxCreature* const twin : fish) {
            // Two corners per fish are the least a rectangle needs, so the baseline projects the
            // centre and a point one unit further along each axis.
            const platform::Vector3 center = twin->shcCreature()->centerPosition();
            benchmark::DoNotOptimize(camera.WorldToScreen(center));
            benchmark::DoNotOptimize(camera.WorldToScreen(center + platform::One));
        }
}
BENCHMARK(BareProjections)->Unit(benchmark::kMicrosecond);

constexpr int PictureCount = 10;

struct TenFiles {
    tests::GfxStage stage{tests::WithRealItems()};
    // Refers to the storage of the stage's game, so the stage must be declared before it.
    ITextureFileSystemStorage& files = stage.Game().GetStorageTextures();

    TenFiles() {
        const platform::Ref<platform::Texture2D> picture = platform::New<platform::Texture2D>(64, 64);
        // The same picture is saved under ten names, tmb_0 to tmb_9, which gives each load a file
        // of its own. The save results are deliberately ignored.
        for (int i = 0; i < PictureCount; ++i) static_cast<void>(files.SaveNoThrowBlocking(picture, Name(i)));
    }
    static std::string Name(int i) { return "tmb_" + std::to_string(i); }
    platform::Ref<platform::Texture2D> Decode(int i) { return files.LoadNoThrowBlocking(Name(i)).Value2(); }
};

void PicturesFromFiles(benchmark::State& state) {
    TenFiles ten;
    std::vector<platform::Ref<platform::Texture2D>> targets;
    // The targets are created once and reused, with the same 64 by 64 size as the saved pictures.
    for (int i = 0; i < PictureCount; ++i) targets.push_back(platform::New<platform::Texture2D>(64, 64));
    PictureQueue& queue = PictureQueue::Get();
    for (auto _ : state) {
        // The queue calls Load later, from Work, so i is captured by value. The reference to ten
        // stays valid because the queue is emptied before the iteration ends, which also keeps
        // requests from piling up.
        for (int i = 0; i < PictureCount; ++i)
            queue.Add(
                {.Target = targets[static_cast<size_t>(i)], .Load = [&ten, i] { return ten.Decode(i); }, .Draw = {}});
        while (queue.Count() > 0) queue.Work();
    }
}
BENCHMARK(PicturesFromFiles)->Unit(benchmark::kMicrosecond);

void DecodingAlone(benchmark::State& state) {
    TenFiles ten;
    for (auto _ : state)
        for (int i = 0; i < PictureCount; ++i) platform::DestroyNow(ten.Decode(i));
}
BENCHMARK(DecodingAlone)->Unit(benchmark::kMicrosecond);

} // namespace
