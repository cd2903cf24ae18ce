// Limits for these measurements. Creating texts takes at most twice as long as shaping them. A frame without changes
// takes at most 1/20 of the time of one in which all nodes have changed. While objects of the 3D scene are created and
// destroyed, a frame of a HUD takes at most 1.5 times as long as otherwise. Scrolling through 100,000 rows takes at
// most 1.2 times as long as through 100. Loading views takes at most 3 times as long as parsing their files, copying a
// view at most 1/3 of the time of loading it.
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "platform/ui/VirtualList.h"

#include <benchmark/benchmark.h>
#include <harfbuzz/hb.h>

#include <filesystem>
#include <fstream>

namespace platform {
namespace {

StageSettings RealTexts() {
    StageSettings settings;
    settings.RealFont = true;
    settings.ContentFolder = CONTENT_FOLDER;
    return settings;
}

std::string Words(int number) { return "Feed the " + std::to_string(number) + " hungry guppies before noon"; }

void TextsLaidOut(benchmark::State& state) {
    UiStage stage(RealTexts());
    SceneObject& object = Create<RectTransform>("Text", &stage.Root());
    object.Get<RectTransform>()->SetSizeDelta({200, 60});
    Text& text = object.Add<Text>();
    int number = 0;
    for (auto _ : state)
        for (int i = 0; i < 2000; ++i) {
            text.SetString(Words(++number));
            benchmark::DoNotOptimize(text.Lines().Lines.size());
        }
}
BENCHMARK(TextsLaidOut)->Unit(benchmark::kMicrosecond);

void TextsShapedPlain(benchmark::State& state) {
    const std::string file = std::string(CONTENT_FOLDER) + "/fonts/OpenSans-Semibold.ttf";
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    hb_font_t* font = hb_font_create(face);
    hb_buffer_t* buffer = hb_buffer_create();
    int number = 0;
    for (auto _ : state)
        for (int i = 0; i < 2000; ++i) {
            const std::string text = Words(++number);
            hb_buffer_clear_contents(buffer);
            hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), 0, -1);
            hb_buffer_guess_segment_properties(buffer);
            hb_shape(font, buffer, nullptr, 0);
            benchmark::DoNotOptimize(hb_buffer_get_length(buffer));
        }
    hb_buffer_destroy(buffer);
    hb_font_destroy(font);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}
BENCHMARK(TextsShapedPlain)->Unit(benchmark::kMicrosecond);

void Nodes(benchmark::State& state, bool marked) {
    UiStage stage(RealTexts());
    std::vector<Graphic*> graphics;
    for (int i = 0; i < 3000; ++i) {
        SceneObject& object = Create<RectTransform>("Node", &stage.Root());
        object.Get<RectTransform>()->SetAnchoredPosition(
            {static_cast<float>(i % 60) * 10 - 300, static_cast<float>(i / 60) * 8 - 200});
        if (i % 3 == 0) {
            Text& text = object.Add<Text>();
            text.SetString(Words(i));
            graphics.push_back(&text);
        } else {
            graphics.push_back(&object.Add<Image>());
        }
    }
    stage.Frame();
    for (auto _ : state) {
        if (marked)
            for (Graphic* graphic : graphics) graphic->MarkVerticesDirty();
        stage.Frame();
    }
}
BENCHMARK_CAPTURE(Nodes, Unchanged, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Nodes, AllMarked, true)->Unit(benchmark::kMicrosecond);

// A HUD with a changing number over a tank. If `changes` is true, objects in the tank are created, destroyed, and
// switched on and off.
void HudFrame(benchmark::State& state, bool changes) {
    UiStage stage(RealTexts());
    for (int i = 0; i < 300; ++i) {
        SceneObject& object = Create<RectTransform>("Node", &stage.Root());
        object.Add<HorizontalGroup>();
        for (int child = 0; child < 6; ++child) {
            SceneObject& label = Create<RectTransform>("Label", &object.Transform());
            if (child % 3 == 0)
                label.Add<Text>().SetString(Words(i));
            else
                label.Add<Image>();
        }
    }
    Text& counter = Create<RectTransform>("Counter", &stage.Root()).Add<Text>();
    Transform& tank = Create("Tank").Transform();
    std::vector<SceneObject*> plants;
    for (int i = 0; i < 300; ++i) plants.push_back(&Create("Plant", &tank));
    stage.Frame();
    size_t frame = 0;
    for (auto _ : state) {
        counter.SetString(std::to_string(++frame));
        if (changes) {
            Destroy(&Create("Flake", &tank));
            SceneObject& plant = *plants[frame % plants.size()];
            plant.SetActive(!plant.Active());
        }
        stage.Frame();
    }
}
BENCHMARK_CAPTURE(HudFrame, BesideAChangingTree, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(HudFrame, BesideATreeAtRest, false)->Unit(benchmark::kMicrosecond);

class Numbers : public VirtualList {
public:
    ListParams& ListSettings() override { return params; }
    std::unique_ptr<ListRow> CreateRow(int index) override {
        auto row = std::make_unique<ListRow>();
        SceneObject& object = Create<RectTransform>("Row", params.Content);
        object.Add<Image>();
        row->InitWithExistingRoot(*object.Get<RectTransform>(), *params.Content, index, true, false);
        return row;
    }
    void BindRow(ListRow& row) override {
        row.Root()->SetSizeDelta({100, static_cast<float>(20 + row.Index() * 7 % 30)});
    }
    bool MayServe(const ListRow&, int) override { return true; }
    ListParams params;
};

void Scrolled(benchmark::State& state, int rows) {
    UiStage stage;
    SceneObject& view = Create<RectTransform>("List", &stage.Root());
    view.Get<RectTransform>()->SetSizeDelta({200, 400});
    Numbers& list = view.Add<Numbers>([&](Numbers& made) {
        made.params.Viewport = view.Get<RectTransform>();
        made.params.Content = Create<RectTransform>("Content", &view.Transform()).Get<RectTransform>();
    });
    list.NotifyChanged(rows);
    stage.Frame();
    int at = 0;
    for (auto _ : state) {
        at = (at + 1) % 80;
        list.ScrollTo(rows / 2 - 40 + at, 0.5f, 0.5f);
        stage.Frame();
    }
}
BENCHMARK_CAPTURE(Scrolled, HundredThousandRows, 100000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Scrolled, HundredRows, 100)->Unit(benchmark::kMicrosecond);

const std::filesystem::path& Views() {
    static const std::filesystem::path folder = [] {
        std::string name = (std::filesystem::temp_directory_path() / "views-XXXXXX").string();
        if (!mkdtemp(name.data())) std::abort();
        std::filesystem::create_directories(std::filesystem::path(name) / "ui");
        for (int i = 0; i < 100; ++i) {
            std::ofstream file(std::filesystem::path(name) / "ui" / ("View" + std::to_string(i) + ".json"));
            file << R"({ "size": [420, 60], "at": "top", "by": [0, -12], "column": 4, "children": [)";
            for (int node = 0; node < 15; ++node)
                file << (node ? "," : "") << R"({ "id": "Node)" << node
                     << R"(", "size": [100, 30], "has": { "Image": { "tint": "#ffcc00" } },
                    "children": [ { "id": "Label", "has": { "Text": { "text": "Feed", "fontSize": 22, "anchor": "MiddleCenter" } } } ] })";
            file << "] }";
        }
        return std::filesystem::path(name);
    }();
    return folder;
}

StageSettings WithViews() {
    StageSettings settings;
    settings.ContentFolder = Views();
    return settings;
}

void ViewsLoaded(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        auto stage = std::make_unique<UiStage>(WithViews());
        state.ResumeTiming();
        for (int i = 0; i < 100; ++i)
            benchmark::DoNotOptimize(stage->World().Content().Load<SceneObject>("ui/View" + std::to_string(i)));
        state.PauseTiming();
        stage.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(ViewsLoaded)->Unit(benchmark::kMicrosecond);

void ViewsParsedPlain(benchmark::State& state) {
    for (auto _ : state)
        for (int i = 0; i < 100; ++i) {
            std::ifstream file(Views() / "ui" / ("View" + std::to_string(i) + ".json"), std::ios::binary);
            const std::string text(std::istreambuf_iterator<char>(file), {});
            benchmark::DoNotOptimize(Json::Parse(text).AsObject()->size());
        }
}
BENCHMARK(ViewsParsedPlain)->Unit(benchmark::kMicrosecond);

void ViewsCopied(benchmark::State& state) {
    UiStage stage(WithViews());
    std::vector<const SceneObject*> views;
    for (int i = 0; i < 100; ++i)
        views.push_back(stage.World().Content().Load<SceneObject>("ui/View" + std::to_string(i)));
    SceneObject& off = Create<RectTransform>("Off", &stage.Root());
    off.SetActive(false);
    for (auto _ : state) {
        std::vector<SceneObject*> copies;
        for (const SceneObject* view : views) copies.push_back(&Instantiate(*view, &off.Transform()));
        state.PauseTiming();
        for (SceneObject* copy : copies) Destroy(copy);
        stage.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(ViewsCopied)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace platform
