// A frame of input with 20 objects and two fingers should take at most 3 times as long as testing the objects'
// rectangles alone.
#include "core/engine/IEngineManager.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/CoreTypes.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/core/StartUp.h"
#include "platform/input/Input.h"
#include "platform/stage/UiStage.h"
#include "support/core/StandInEngine.h"
#include "support/ui/WidgetStage.h"
#include "ui/UiTypes.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/input/InputManager.h"

#include <benchmark/benchmark.h>

namespace kt7 {
namespace {

using platform::Vector2;

constexpr int Count = 20;
constexpr Vector2 Fingers[] = {{400, 500}, {1500, 500}};

struct Screen {
    platform::UiStage Stage{{.ContentFolder = CONTENT_FOLDER, .RegisterTypes = [](platform::Content& files) {
                                 RegisterCoreTypes(files);
                                 RegisterUiTypes(files);
                             }}};
    tests::WidgetStage& Widgets = tests::WidgetStage::Make(
        SupportedLanguages::English,
        [](StartUp& startUp) {
            startUp.Use<IInputManagerSettings>(
                [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
            startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
        },
        &Stage.Root().Owner());
    std::vector<std::unique_ptr<AllowedInputObjectBase>> Objects;

    Screen() {
        for (int i = 0; i < Count; ++i) {
            auto& rect =
                *platform::Create<platform::RectTransform>("Column", &Widgets.Views()).Get<platform::RectTransform>();
            const float left = static_cast<float>(i) / Count;
            rect.SetAnchors({left, 0}, {left + 1.0f / Count, 1});
            rect.SetSizeDelta({0, 0});
            Objects.push_back(
                std::make_unique<AllowedInputObjectBase>(&rect, Widgets.UIContext(), Fn([] { return true; })));
            Objects.back()->Register();
        }
        Stage.Frame();
    }
};

void FrameOfInput(benchmark::State& state) {
    Screen screen;
    screen.Stage.Press(Fingers[0], 0);
    screen.Stage.Press(Fingers[1], 1);
    for (int i = 1; i < 10; ++i) {
        screen.Stage.Move(Fingers[0] + Vector2(static_cast<float>(i), 0), 0);
        screen.Stage.Move(Fingers[1] + Vector2(static_cast<float>(i), 0), 1);
    }
    auto& engine = dynamic_cast<tests::StandInEngine&>(*screen.Widgets.Managers().Get<IEngineManager>());
    for (auto _ : state) engine.RaiseFrame();
}
BENCHMARK(FrameOfInput)->Unit(benchmark::kMicrosecond);

void TestsOfRectangles(benchmark::State& state) {
    Screen screen;
    const Vector2 scale = screen.Widgets.UIContext().ScreenManager()->ScreenProperties().Get()->ScreenScale();
    for (auto _ : state)
        for (const Vector2 finger : Fingers)
            for (const auto& object : screen.Objects) {
                const platform::Rect area =
                    RectTransformExtensions::GetRectInScreenCoordinates(*object->RectTransform(), scale);
                benchmark::DoNotOptimize(area.Contains(finger));
            }
}
BENCHMARK(TestsOfRectangles)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace kt7
