// A frame of the home tank should take at most 1.1 times as long in a running game as with the fish engine alone.
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "engine/RegisterTypes.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "gfx/game/TwinBytes.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "scenes/engine/ShownTank.h"
#include "scenes/gfx/ShownCareer.h"
#include "support/game/OwnedTank.h"

#include <benchmark/benchmark.h>

#include <algorithm>

namespace {

using namespace kt7;

struct Stage {
    Stage() {
        using namespace platform;
        Device::Start({.Kind = DeviceKind::Null, .Width = 960, .Height = 540, .Title = ""});
        world = std::make_unique<World>(WorldSettings{.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(*world);
        Shoalcore::RegisterEngineTypes(world->Content());
    }
    ~Stage() {
        world = nullptr;
        platform::Device::Stop();
    }
    void Play(int frames) const {
        for (int i = 0; i < frames; ++i) world->Frame(1.0 / 60);
    }
    std::unique_ptr<platform::World> world;
};

// Shows the home tank without its carpets, since its copy in the game (see CopyHomeTank) has none.
scenes::ShownTank& ShowHomeTank() {
    return scenes::ShownTank::Show("HomeTank", [](scenes::ShownTankData& tank) { tank.carpets.clear(); });
}

const Shoalcore::DisplayValues Display = scenes::DisplayQualities()[1];

void WithoutAGame(benchmark::State& state) {
    const Stage stage;
    scenes::ShownTank& tank = ShowHomeTank();
    tank.Manager().Options().Change(Display);
    stage.Play(300);
    for (auto _ : state) stage.Play(1);
}
BENCHMARK(WithoutAGame)->Unit(benchmark::kMicrosecond)->MinTime(4);

// Returns the data of a game's tank that has the decorations of the home tank at the same places.
AquariumCreationData CopyHomeTank(GameReal& game, const AquariumCreationData& layout) {
    AquariumCreationData data = tests::NewTankData(game);
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(12, 8, 8);
    data.Decorations = layout.Decorations;
    for (DecorationCreationData& item : data.Decorations) {
        const FloatRange sizes = game.Decorations().GetTheOnePrototype(item.Prototype)->GetRealSizeRangeInCentimetres();
        item.VirtualSizeBetween0And1 =
            std::clamp((item.VirtualSizeBetween0And1 - sizes.Min()) / sizes.Difference(), 0.0f, 1.0f);
    }
    data.Creatures.assign(12, tests::CreatureData(game, "WhiteCloudMinnow"));
    data.Creatures.push_back(tests::CreatureData(game, "BristlenoseCatfish"));
    data.Creatures.push_back(tests::CreatureData(game, "PantherCrab"));
    return data;
}

// Reads the positions and sizes (in cm) of the home tank's decorations.
AquariumCreationData ReadLayout() {
    const Stage stage;
    scenes::ShownTank& tank = ShowHomeTank();
    stage.Play(60);
    AquariumCreationData data;
    for (const Shoalcore::IDecoration* const item : tank.Manager().currentAquarium()->decorations()) {
        DecorationCreationData made;
        made.Prototype = Identifier(item->identifier());
        made.VirtualSizeBetween0And1 = item->size();
        made.GfxData = Share(WriteTwinBytes([&](ValueWriter& writer) {
            writer.WriteUShortOrThrow(1);
            writer.WriteVector3OrThrow(item->Position());
            writer.WriteVector3OrThrow(item->Rotation().Euler());
            writer.WriteIntOrThrow(0);
        }));
        data.Decorations.push_back(std::move(made));
    }
    return data;
}

void ThroughTwins(benchmark::State& state) {
    const AquariumCreationData layout = ReadLayout();
    const Stage stage;
    scenes::ShownCareer& career = scenes::ShownCareer::Begin();
    career.Visit(CopyHomeTank(career.Game(), layout));
    career.Manager().Options().Change(Display);
    stage.Play(300);
    if (career.Manager().currentAquarium()->decorations().size() != layout.Decorations.size())
        state.SkipWithError("things are missing");
    for (auto _ : state) stage.Play(1);
}
BENCHMARK(ThroughTwins)->Unit(benchmark::kMicrosecond)->MinTime(4);

} // namespace
