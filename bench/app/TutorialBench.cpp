// Measures frames of the main menu with and without the first step of the tutorial over it. The tutorial's panel, its
// hand and the search for the next step should take at most 0.05 ms per frame and four draw calls.
#include "contracts/screen/ITutorialManager.h"
#include "core/ui/IUIContext.h"
#include "platform/drawing/Device.h"
#include "support/ui/WindowedCareer.h"
#include "ui/tutorial/TutorialSteps.h"

#include <benchmark/benchmark.h>

namespace {

void FrameWithAStep(benchmark::State& state) {
    tests::WindowedCareer career({.Tutorial = true});
    career.Play(1);
    career.Tap("ButtonClose"); // of the greeting window
    career.Play(1);
    kt7::ITutorialManager& tutorial = *career.stage.UIContext().TutorialManager();
    if (state.range(0) == 0) {
        using enum kt7::TutorialTypes;
        for (const kt7::TutorialStep* step = kt7::FindTutorialStep(LevelUp); step;
             step = kt7::FindTutorialStep(step->After))
            tutorial.FinishTutorial(step->Type);
        career.Play(1);
    }
    for (auto _ : state) career.Frame();
    state.counters["draws"] = platform::Device::Counts().Draws;
    state.SetLabel(platform::EnumName(tutorial.TutorialTypeShown()));
}
BENCHMARK(FrameWithAStep)->ArgName("shown")->Arg(1)->Arg(0);

} // namespace
