// Measures the longest frame while the player adds a fish to a tank: a new one from the shop, or one of a hundred in
// the storage. The frame should take at most 8 ms.
#include "app/startup/AllTypes.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/modes/GameReal.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Control.h"
#include "scenes/app/PlayedCareer.h"
#include "support/game/OwnedTank.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/windows/Cards.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <vector>

namespace {

using namespace kt7;

// Sets up a played career with a tank, money and a hundred stored fish, opens the window for
// adding a creature and picks one of its tabs. Each iteration then clicks the first buy button, if
// the run buys at all, and plays frames; the longest single step becomes the time of the
// iteration. The values of the enumeration are positions among the toggles of the tab row.
enum Tabs { Shop = 0, Storage = 2 };

// CPU time of this thread in seconds, so that other programs don't distort the result.
double Worked() {
    // This clock advances only while the calling thread runs, so work handed to other threads
    // doesn't count either.
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
template <class F>
double TimeOf(F&& run) {
    const double before = Worked();
    run();
    return Worked() - before;
}

void FrameOfAPurchase(benchmark::State& state) {
    platform::Device::Start({.Kind = platform::DeviceKind::Null, .Width = 1920, .Height = 1080, .Title = ""});
    {
        // At the end of the inner block the world is destroyed, before the device stops.
        platform::World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        platform::AddPackages(world);
        RegisterAllTypes(world.Content());
        scenes::PlayedCareer& career = scenes::PlayedCareer::BeginAlive();
        GameReal& game = career.Game();
        static_cast<void>(game.Payout({Currencies::LevelInternalOnly, 60}, true, true));
        static_cast<void>(game.Payout({Currencies::Coin, 1'000'000}, true, true));
        AquariumCreationData data = tests::NewTankData(game);
        // That is 60 by 40 by 40 cm.
        data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(12, 8, 8); // in units of 5 cm
        data.EquipmentFilterLevel = platform::EnumValues<ILogicEquipmentFilterLevelLevels>().back();
        Aquarium& tank = tests::OwnTank(game, data);
        career.GoTo(tank);
        const std::vector<CreatureCreationData> stored(100, tests::CreatureData(game, "WhiteCloudMinnow"));
        game.Storages().TheItems()[0]->Creatures().Restore(stored, game, IGfxGameCreationUseCases::Standard);
        career.Play(2);
        career.UIContext().ModalWindowManager()->CloseAllModalWindows(); // the windows for the new level
        career.Play(1);
        // The cast to a reference throws std::bad_cast if the manager is of another type.
        dynamic_cast<UIManager&>(*career.UIContext().UIManager()).ShowAddCreature(&tank);
        career.Play(2);

        platform::SceneObject& canvas = career.Canvases().Owner();
        // at() throws if the row has too few toggles: the storage, at position 2, needs three.
        canvas.GetInChildren<TabRow>({}, false)
            ->Owner()
            .GetAllInChildren<platform::Toggle>(false)
            .at(static_cast<size_t>(state.range(1)))
            ->SetIsOn(true);
        career.Play(1);
        auto* const list = canvas.GetInChildren<CardList>({}, false);
        list->ScrollTo(0, 1, 0); // small fish, as there is room for many of them
        career.Play(1);
        for (auto _ : state) {
            double longest = 0;
            if (state.range(0) != 0) {
                // Looked up anew in each iteration, as a purchase may change the cards, and
                // outside the timed parts.
                platform::Button* button = nullptr;
                // The loop goes on after a hit, but the null check keeps the first button.
                for (auto* const card : canvas.GetAllInChildren<CreaturePrototypeBuyCardUI>(false))
                    if (!button) button = card->Offer->ButtonBuy->Owner().GetInChildren<platform::Button>({}, false);
                if (!button) return state.SkipWithError("nothing is offered");
                // The click counts as a step of its own; its time isn't added to that of the next
                // frame.
                longest = TimeOf([&] { button->Clicked(); });
            }
            // 20 frames are a third of a second of game time, so a slow frame some time after the
            // click is caught too. If the click takes 3 ms and the frames 2, 7 and then 2 ms each,
            // the result is 7 ms.
            for (int i = 0; i < 20; ++i) longest = std::max(longest, TimeOf([&] { world.Frame(1.0 / 60); }));
            state.SetIterationTime(longest);
        }
        state.counters["cards"] = static_cast<double>(list->Data.size());
        state.counters["fish"] = tank.Creatures().Count();
    }
    platform::Device::Stop();
}
// Runs with buys = 0 play the same frames without a click, as a baseline. The fixed number of
// iterations limits a run to ten clicks, however fast the machine is.
BENCHMARK(FrameOfAPurchase)
    ->ArgNames({"buys", "tab"})
    ->ArgsProduct({{1, 0}, {Shop, Storage}})
    ->Iterations(10)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

} // namespace
