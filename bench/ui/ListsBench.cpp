// Scrolling through 10,000 rows of a Scroller, the base class of the game's lists, should take at most 1.2 times as
// long as through a plain platform::VirtualList with the same rows.
#include "core/texts/IString.h"
#include "core/ui/CoreTypes.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "platform/stage/UiStage.h"
#include "support/ui/WidgetStage.h"
#include "ui/UiTypes.h"
#include "ui/lists/SampleScroller.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <benchmark/benchmark.h>

namespace kt7 {
namespace {

constexpr int Count = 10'000;

struct Screen {
    platform::UiStage Stage{
        {.RealFont = true, .ContentFolder = CONTENT_FOLDER, .RegisterTypes = [](platform::Content& files) {
             RegisterCoreTypes(files);
             RegisterUiTypes(files);
         }}};
    tests::WidgetStage& Widgets = tests::WidgetStage::Make(SupportedLanguages::English, {}, &Stage.Root().Owner());
    ScrollerTest& Rows = *Widgets.Open("ui/lists/ScrollerTest").Get<ScrollerTest>();

    Screen() {
        for (int i = 0; i < Count; ++i)
            if (i % 3 == 1)
                Rows.Data.push_back(std::make_shared<ScrollModelTestVarying>("row", 100 + i * 7 % 50));
            else
                Rows.Data.push_back(std::make_shared<ScrollModelTestFixed>(std::to_string(i)));
    }
    void Scroll(benchmark::State& state, platform::VirtualList& list) {
        Stage.Frame();
        int row = 0;
        for (auto _ : state) {
            list.ScrollTo(row = (row + 3) % Count, 0, 0);
            Stage.Frame();
        }
    }
};

void ScrollSampleRows(benchmark::State& state) {
    Screen screen;
    screen.Rows.NotifyListChangedExternally();
    screen.Scroll(state, screen.Rows);
}
BENCHMARK(ScrollSampleRows)->Unit(benchmark::kMicrosecond);

// A plain VirtualList with the same rows as ScrollerTest.
class BareList final : public platform::VirtualList {
public:
    struct Row final : platform::ListRow {
        bool Varies = false;
        TextReplacementV2* Text = nullptr;
    };
    ScrollParamsTest* Shared = nullptr;
    std::vector<std::pair<std::string, int>> Items; // text, length

    static bool Varies(int index) { return index % 3 == 1; }
    platform::ListParams& ListSettings() override { return *Shared; }
    std::unique_ptr<platform::ListRow> CreateRow(int index) override {
        auto row = std::make_unique<Row>();
        row->Varies = Varies(index);
        const platform::SceneObject& view = row->Varies ? Shared->VaryingView->Owner() : Shared->FixedView->Owner();
        platform::SceneObject& object = platform::Instantiate(view, Shared->Content);
        row->Text = object.GetInChildren<TextReplacementV2>();
        row->InitWithExistingRoot(*object.Get<platform::RectTransform>(), *Shared->Content, index, true, true);
        return row;
    }
    void BindRow(platform::ListRow& row) override {
        static_cast<Row&>(row).Text->Reconfigure(AsDirectString(Items[static_cast<size_t>(row.Index())].first));
    }
    bool MayServe(const platform::ListRow& row, int index) override {
        return static_cast<const Row&>(row).Varies == Varies(index);
    }
    float MeasureRow(platform::ListRow& row) override {
        return Varies(row.Index()) ? static_cast<float>(Items[static_cast<size_t>(row.Index())].second)
                                   : VirtualList::MeasureRow(row);
    }
};

void ScrollBareRows(benchmark::State& state) {
    Screen screen;
    auto& bare = screen.Rows.Owner().Add<BareList>([&](BareList& list) { list.Shared = &screen.Rows.Params; });
    for (int i = 0; i < Count; ++i)
        bare.Items.emplace_back(BareList::Varies(i) ? "V: row/120: " : "F: " + std::to_string(i) + ": ",
                                100 + i * 7 % 50);
    bare.NotifyChanged(Count);
    screen.Scroll(state, bare);
}
BENCHMARK(ScrollBareRows)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace kt7
