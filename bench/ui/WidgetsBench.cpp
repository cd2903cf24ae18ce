// Limits for these measurements. A frame of a HUD with 40 widgets, 8 of which are configured in each frame, and 50
// progress indicators that follow fish takes at most 1.5 times as long as one with the same number of plain texts and
// images that move and change. Configuring 200 widgets with unchanged content takes at most 1/5 of the time with new
// content. Creating 100 price buttons takes at most 1.5 times as long as copying finished ones.
#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/IString.h"
#include "core/ui/CoreTypes.h"
#include "core/ui/IUIContext.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "support/ui/WidgetStage.h"
#include "ui/UiTypes.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"

#include <benchmark/benchmark.h>

#include <vector>

namespace kt7 {
namespace {

using platform::SceneObject, platform::Vector2;

struct Hud {
    static constexpr int MarkerCount = 50, ButtonCount = 40, Configured = 8;

    platform::UiStage Stage{
        {.RealFont = true, .ContentFolder = CONTENT_FOLDER, .RegisterTypes = [](platform::Content& files) {
             RegisterCoreTypes(files);
             RegisterUiTypes(files);
         }}};
    tests::WidgetStage& Widgets = tests::WidgetStage::Make(SupportedLanguages::English, {}, &Stage.Root().Owner());

    // Moving widgets have their own canvas, so that the others needn't be redrawn.
    platform::Transform& Markers() {
        if (!markers_) {
            markers_ = &platform::Create<platform::RectTransform>("Markers", &Widgets.Views());
            markers_->Add<platform::Canvas>();
        }
        return markers_->Transform();
    }
    static const SceneObject* Load(const char* view) {
        return platform::World::Now().Content().Load<SceneObject>(view);
    }

    ButtonWithMonetaryValueV2Real& Price(int number) {
        auto& button = *Widgets.Open("ui/ButtonWithMonetaryValueV2Real").Get<ButtonWithMonetaryValueV2Real>();
        button.Owner().Get<platform::RectTransform>()->SetAnchoredPosition(
            Vector2(static_cast<float>(number % 8) * 100 - 400, static_cast<float>(number / 8) * 90 - 200));
        Configure(button, number);
        return button;
    }
    static void Configure(ButtonWithMonetaryValueV2Real& button, int number) {
        button.Reconfigure(ButtonEncapsulationV2Callbacks::None(), {Currencies::Coin, number},
                           ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                           ButtonWithMonetaryValueV2RealOperationTypes::Basket);
    }

private:
    platform::Ref<SceneObject> markers_;
};

struct Progress final : ProgressIndicatorV2ISpecification {
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Eat; }
    std::string GetText(ProgressIndicatorV2Versions) override { return "64%"; }
    float ValueFrom0To1() override { return 0.64f; }
    void Listen(const Action<>&, bool) override {}
    void Unlisten(const Action<>&) override {}
    bool IsEnabled() override { return true; }
    bool IsWarning() override { return false; }
};

Vector2 Swim(int marker, int frame) {
    return Vector2(static_cast<float>((marker * 37 + frame) % 900) - 450, static_cast<float>(marker * 53 % 500) - 250);
}

void FramesOfAHud(benchmark::State& state) {
    Hud hud;
    std::vector<platform::RectTransform*> markers;
    std::vector<ButtonWithMonetaryValueV2Real*> buttons;
    for (int i = 0; i < Hud::MarkerCount; ++i) {
        SceneObject& marker = platform::Instantiate(*Hud::Load("ui/ProgressIndicatorV2"), &hud.Markers());
        marker.SetActive(true);
        marker.Get<ProgressIndicatorV2>()->Reconfigure(std::make_shared<Progress>());
        markers.push_back(marker.Get<platform::RectTransform>());
    }
    for (int i = 0; i < Hud::ButtonCount; ++i) buttons.push_back(&hud.Price(i));
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < Hud::MarkerCount; ++i) markers[static_cast<size_t>(i)]->SetAnchoredPosition(Swim(i, frame));
        for (int i = 0; i < Hud::Configured; ++i) Hud::Configure(*buttons[static_cast<size_t>(i)], frame + i);
        hud.Stage.Frame();
    }
}
BENCHMARK(FramesOfAHud)->Unit(benchmark::kMicrosecond);

// The texts and images of the same widgets, without the widgets.
void FramesOfBareParts(benchmark::State& state) {
    Hud hud;
    const auto fill = [&hud](SceneObject& widget, int copies, auto& into) {
        hud.Stage.Frame();
        const std::vector<platform::Graphic*> parts = widget.GetAllInChildren<platform::Graphic>(false);
        for (int i = 0; i < copies; ++i) {
            SceneObject& holder = platform::Create<platform::RectTransform>("Holder", widget.Transform().Parent());
            platform::Text* text = nullptr;
            for (const platform::Graphic* const part : parts) {
                SceneObject& copy = platform::Instantiate(part->Owner(), &holder.Transform());
                auto* const rect = copy.Get<platform::RectTransform>();
                rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
                rect->SetSizeDelta(part->Place().Size());
                rect->SetPosition(part->Place().Position());
                if (auto* const found = copy.Get<platform::Text>()) text = found;
            }
            into.push_back(text);
        }
        platform::DestroyNow(&widget);
    };
    std::vector<platform::Text*> markers, buttons;
    SceneObject& marker = platform::Instantiate(*hud.Load("ui/ProgressIndicatorV2"), &hud.Markers());
    marker.SetActive(true);
    marker.Get<ProgressIndicatorV2>()->Reconfigure(std::make_shared<Progress>());
    fill(marker, Hud::MarkerCount, markers);
    fill(hud.Price(1).Owner(), Hud::ButtonCount, buttons);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < Hud::MarkerCount; ++i)
            dynamic_cast<platform::RectTransform&>(*markers[static_cast<size_t>(i)]->Transform().Parent())
                .SetAnchoredPosition(Swim(i, frame));
        for (int i = 0; i < Hud::Configured; ++i) buttons[static_cast<size_t>(i)]->SetString(std::to_string(frame + i));
        hud.Stage.Frame();
    }
}
BENCHMARK(FramesOfBareParts)->Unit(benchmark::kMicrosecond);

void ConfigureMany(benchmark::State& state, int change) {
    Hud hud;
    std::vector<ButtonWithMonetaryValueV2Real*> buttons;
    for (int i = 0; i < 200; ++i) buttons.push_back(&hud.Price(i));
    hud.Stage.Frame();
    int number = 0;
    for (auto _ : state) {
        number += change;
        for (int i = 0; i < 200; ++i) Hud::Configure(*buttons[static_cast<size_t>(i)], i + number);
        hud.Stage.Frame();
    }
}
void ConfiguredWithNewContent(benchmark::State& state) { ConfigureMany(state, 1); }
void ConfiguredWithEqualContent(benchmark::State& state) { ConfigureMany(state, 0); }
BENCHMARK(ConfiguredWithNewContent)->Unit(benchmark::kMicrosecond);
BENCHMARK(ConfiguredWithEqualContent)->Unit(benchmark::kMicrosecond);

void PriceButtonsInflated(benchmark::State& state) {
    Hud hud;
    for (auto _ : state) {
        std::vector<SceneObject*> made;
        for (int i = 0; i < 100; ++i) made.push_back(&hud.Price(i).Owner());
        state.PauseTiming();
        for (SceneObject* const button : made) platform::DestroyNow(button);
        state.ResumeTiming();
    }
}
void PriceButtonsCopied(benchmark::State& state) {
    Hud hud;
    const SceneObject& finished = hud.Price(7).Owner();
    for (auto _ : state) {
        std::vector<SceneObject*> made;
        for (int i = 0; i < 100; ++i) made.push_back(&platform::Instantiate(finished, &hud.Widgets.Views()));
        state.PauseTiming();
        for (SceneObject* const button : made) platform::DestroyNow(button);
        state.ResumeTiming();
    }
}
BENCHMARK(PriceButtonsInflated)->Unit(benchmark::kMicrosecond);
BENCHMARK(PriceButtonsCopied)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace kt7
