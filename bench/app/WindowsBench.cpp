// Measures frames of the game with four windows over a tank of fifty fish. The topmost window should take at most 1 ms
// per frame, and covered ones no time. Scrolling the list of these fish should add at most 1 ms to a frame. Each of the
// windows listed in LookWindows below, such as the lab, should take at most 1 ms and 25 draw calls.
#include "app/startup/AllTypes.h"
#include "contracts/items/RecolorSpecifications.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/AvailablePrototypes.h"
#include "game/creatures/Creature.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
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
#include "ui/windows/Cards.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <functional>
#include <iterator>
#include <vector>

namespace {

// `prepare` opens windows and returns a function that is called before each frame.
void Measure(
    benchmark::State& state,
    const std::function<std::function<void()>(scenes::PlayedCareer&, kt7::UIManager&, kt7::Aquarium&)>& prepare) {
    platform::Device::Start({.Kind = platform::DeviceKind::Null, .Width = 1920, .Height = 1080, .Title = ""});
    {
        // The world lives in an inner block so that it is gone before the device stops.
        platform::World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        platform::AddPackages(world);
        kt7::RegisterAllTypes(world.Content());
        scenes::PlayedCareer& career = scenes::PlayedCareer::Begin("pictures/underwater");
        kt7::AquariumCreationData data = tests::NewTankData(career.Game());
        // The data gets its fifty equal fish before the tank is made from it.
        data.Creatures.assign(50, tests::CreatureData(career.Game(), "cpd1"));
        kt7::Aquarium& tank = tests::OwnTank(career.Game(), data);
        tank.WorkOnContainer();
        career.Play(1);
        // Runs once, outside the timed loop. The function it returns must own what it needs, as
        // the locals of `prepare` are gone when the loop calls it.
        const std::function<void()> act =
            prepare(career, dynamic_cast<kt7::UIManager&>(*career.UIContext().UIManager()), tank);
        // These frames are untimed, so that work done only when a window first appears stays out
        // of the result.
        for (int i = 0; i < 10; ++i) world.Frame(1.0 / 60);
        for (auto _ : state) {
            // This call is timed together with the frame, so it should do little more than cause
            // the change to be measured.
            act();
            world.Frame(1.0 / 60);
        }
        state.counters["draws"] = platform::Device::Counts().Draws;
    }
    platform::Device::Stop();
}

// The values match the benchmark's argument, 0 to 2. The time with None minus that with Topmost is
// the cost of the topmost window; None minus Covered is the cost of one beneath the others.
enum class Missing { None, Topmost, Covered };

// Opens four windows one after another, giving each some time before the next, and then switches
// off at most one of them.
void FrameWithWindows(benchmark::State& state) {
    Measure(state, [&state](scenes::PlayedCareer& career, kt7::UIManager& ui, kt7::Aquarium& tank) {
        ui.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
        career.Play(1);
        ui.ShowDecorationsInContainer(&tank);
        career.Play(1);
        ui.ShowEquipmentFilters(&tank);
        career.Play(1);
        ui.ShowCreaturesInAquarium(&tank);
        career.Play(2);
        // The choice below relies on the order of this list: its last window counts as the
        // topmost, its first as a covered one.
        const std::vector<kt7::ModalWindowUIBase*> windows =
            career.Canvases().Owner().GetAllInChildren<kt7::ModalWindowUIBase>(false);
        const auto missing = static_cast<Missing>(state.range(0));
        // The window is switched off and not closed, so that the other three stay open as they
        // are.
        if (missing != Missing::None)
            (missing == Missing::Topmost ? windows.back() : windows.front())->Owner().SetActive(false);
        // Measure calls the result without a check, and an empty std::function would throw, so
        // this is a function that does nothing.
        return [] {};
    });
}
BENCHMARK(FrameWithWindows)->ArgName("missing")->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

void FrameOfALongList(benchmark::State& state) {
    Measure(state, [&state](scenes::PlayedCareer& career, kt7::UIManager& ui, kt7::Aquarium& tank) {
        ui.ShowCreaturesInAquarium(&tank);
        career.Play(2);
        auto* const list = career.Canvases().Owner().GetInChildren<kt7::CardList>({}, false);
        // The lambda is mutable because `way` carries over from frame to frame. It copies the
        // pointer and the flag, so it needs nothing from the enclosing call.
        return [list, scrolls = state.range(0) != 0, way = 0.0f]() mutable {
            if (!scrolls) return;
            way += 0.1f; // moves by one card every ten frames
            // The count must not be zero, as it is the divisor of the remainder below.
            const int count = static_cast<int>(list->Data.size());
            // The whole part of `way` selects the card and the rest is the offset: 2.3 gives card
            // 2 and 0.3. With 50 entries, 50.1 starts over with card 0 and 0.1.
            list->ScrollTo(static_cast<int>(way) % count, 0.5f, way - std::floor(way));
        };
    });
}
// The run with 0 opens the same window but leaves the list still, so the difference between both
// runs is the cost of scrolling.
BENCHMARK(FrameOfALongList)->ArgName("scrolls")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

// Recolours the first fish before the window for it opens, so the window has a changed fish to
// show. The tank must hold at least one fish.
void NewColors(kt7::UIManager& ui, kt7::Aquarium& tank) {
    const auto fish = tank.Creatures().TheItems()[0];
    static_cast<void>(tank.Game().Payout({kt7::Currencies::LevelInternalOnly, 11}, true, true));
    // Only the first of the fish's source colours gets a replacement; the other two entries passed
    // to Recolor are left at their defaults.
    const kt7::RecolorSpecification pink{fish->GetAvailableSourceColors()[0], {230, 60, 120}, 0.9f};
    static_cast<void>(fish->Recolor({pink, {}, {}}, kt7::IRecolorableOptions::Free));
    ui.ShowRecolorCreature(fish.get(), &tank);
}

// A plain function pointer is enough, because the lambdas in the table capture nothing, and it
// allows the table to be constexpr.
struct Window {
    const char* Name;
    void (*Open)(kt7::UIManager&, kt7::Aquarium&);
};
// The position in this table is the benchmark's window argument. A new entry gets its runs without
// further changes, while a new order changes what each number means.
constexpr Window LookWindows[] = {
    {"lab", [](kt7::UIManager& ui, kt7::Aquarium&) { ui.ShowLab(); }},
    {"new colours", NewColors},
    {"stickers", [](kt7::UIManager& ui,
                    kt7::Aquarium& tank) { ui.ShowPersonalizeCreature(&*tank.Creatures().TheItems()[0], &tank); }},
    {"a colour",
     [](kt7::UIManager& ui, kt7::Aquarium&) {
         ui.ShowSelectColor({230, 90, 40}, kt7::ModalWindowSelectColorOptions::HSV_Hex, {});
     }},
    {"a sticker", [](kt7::UIManager& ui, kt7::Aquarium&) { ui.ShowSelectStickerPrototype(nullptr, nullptr, {}); }},
    {"a creature",
     [](kt7::UIManager& ui, kt7::Aquarium& tank) {
         ui.ShowSelectCreatureFromAquariums(&tank, nullptr, {}, nullptr, kt7::MultipleWaterTypes::SaltAndFreshAndJelly,
                                            {});
     }},
    {"a kind",
     [](kt7::UIManager& ui, kt7::Aquarium& tank) {
         ui.ShowSelectCreaturePrototype(
             tank.Game().Available().GetAvailableCreaturePrototypesBreedLabAccordingToPermissions(
                 kt7::MultipleWaterTypes::SaltAndFresh),
             nullptr, nullptr, {});
     }},
    {"a creature's info",
     [](kt7::UIManager& ui, kt7::Aquarium& tank) {
         ui.ShowCreaturePrototypeInfoGeneral(tank.Creatures().TheItems()[0]->CreaturePrototype());
     }},
    {"a decoration's info",
     [](kt7::UIManager& ui, kt7::Aquarium& tank) {
         ui.ShowDecorationPrototypeInfo(*tank.Game().Decorations().GetTheOnePrototype(kt7::Identifier("dpd1")));
     }},
};

// Opens a single window of the table over the tank and moves its sliders before each frame, so
// that a window with sliders has something to update.
void FrameOfALookWindow(benchmark::State& state) {
    const Window& window = LookWindows[state.range(0)];
    Measure(state, [&](scenes::PlayedCareer& career, kt7::UIManager& ui, kt7::Aquarium& tank) {
        window.Open(ui, tank);
        career.Play(2);
        platform::SceneObject& shown = career.Canvases().Owner().GetInChildren<kt7::ModalWindowUIBase>()->Owner();
        if (state.range(1) == 0) shown.SetActive(false);
        // The sliders are captured by value, as the locals of the enclosing lambda no longer exist
        // when the frames run. A window without sliders leaves the list empty and the loop idle.
        return [sliders = shown.GetAllInChildren<platform::Slider>(false), to = 0.0f]() mutable {
            // Climbs in steps of 0.03 to about 0.96 and then returns to 0, so that two frames in a
            // row never set the same value.
            to = to < 0.95f ? to + 0.03f : 0;
            for (platform::Slider* const slider : sliders) slider->SetValue(to);
        };
    });
    state.SetLabel(window.Name);
}
// Nine windows, each shown and switched off, make 18 runs. The difference within a pair is the
// cost of the window itself.
BENCHMARK(FrameOfALookWindow)
    ->ArgNames({"window", "shown"})
    ->ArgsProduct({benchmark::CreateDenseRange(0, std::size(LookWindows) - 1, 1), {1, 0}})
    ->Unit(benchmark::kMicrosecond);

} // namespace
