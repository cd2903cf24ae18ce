/*
 * Shows scrolling lists in three states: upright with rows, lying with rows, and empty. `Open`
 * creates a list inside a node of the wanted size, and `Rows` then adds the data, tells the list
 * about it and scrolls.
 */
#include "scenes/Scenes.h"
#include "scenes/ui/Gallery.h"
#include "ui/lists/SampleScroller.h"
#include "ui/widgets/base/TextReplacementV2.h"

namespace scenes {

using namespace kt7;
using tests::WidgetStage;

namespace {

ScrollerTest& Open(WidgetStage& stage, const char* view, float x, float y, float width, float height) {
    // The outer node only carries the place and size. The list is its child, hence the search in
    // the children.
    auto& list =
        *stage.Lay(fmt::format(R"({{{}, "children": [{{"use": "ui/lists/{}"}}]}})", At(x, y, width, height), view))
             .GetInChildren<ScrollerTest>();
    list.Params.SetTestValue("a row");
    return list;
}

void Rows() {
    WidgetStage& stage = OpenGallery();
    const auto fill = [](ScrollerTest& list) {
        for (int i = 0; i < 40; ++i) {
            const std::string name = "Fish " + std::to_string(i);
            // Every third row, starting with row 1, has a size of its own. `*` and `%` run from
            // left to right, so row 10 gets 100 + 70 % 50 = 120, and sizes stay within 100 to 149.
            if (i % 3 == 1)
                list.Data.push_back(std::make_shared<ScrollModelTestVarying>(name, 100 + i * 7 % 50));
            else
                list.Data.push_back(std::make_shared<ScrollModelTestFixed>(name));
        }
        // Rows pushed straight into `Data` have to be announced, and this must come before the
        // scroll, which aims at row 12.
        list.NotifyListChangedExternally();
        list.ScrollTo(12, 0.3f, 0);
    };
    fill(Open(stage, "ScrollerTest", 24, 20, 440, 500));
    fill(Open(stage, "ScrollerTestLying", 488, 20, 448, 240));
    ScrollerTest& empty = Open(stage, "ScrollerTest", 488, 280, 448, 240);
    empty.Params.TextNoItemsDerived()->Reconfigure(Say("No fish yet"));
    empty.NotifyListChangedExternally();
}

} // namespace

std::span<const TestScene> ListScenes() {
    static constexpr TestScene scenes[] = {
        {"Rows", "rows of two kinds, upright and lying, cut softly at the ends; an empty list says so", Rows, 6, 1280,
         720},
    };
    return scenes;
}

} // namespace scenes
