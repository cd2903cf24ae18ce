#include "platform/content/Content.h"
#include "support/ui/WidgetTest.h"
#include "ui/lists/SampleScroller.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <fmt/core.h>

#include <map>
#include <string>
#include <utility>

namespace kt7 {
namespace {

struct Way {
    const char* View;
    int Axis;
};

class Lists : public WidgetTest, public testing::WithParamInterface<Way> {
protected:
    Lists() {
        auto& place = platform::Create<platform::RectTransform>("Place", &widgets.Views());
        place.Get<platform::RectTransform>()->SetSizeDelta({500, 300});
        platform::SceneObject& view = platform::Instantiate(
            *stage.World().Content().Load<platform::SceneObject>(fmt::format("ui/lists/{}", GetParam().View)),
            &place.Transform());
        view.SetActive(true);
        list = view.Get<ScrollerTest>();
        for (int i = 0; i < 200; ++i) // each varying row has its own length, by which it is recognised
            if (i % 4 == 1)
                list->Data.push_back(std::make_shared<ScrollModelTestVarying>("v", 60 + i));
            else
                list->Data.push_back(std::make_shared<ScrollModelTestFixed>(std::to_string(i)));
        Rebuilt();
        stage.Frame();
    }
    void Rebuilt() { list->NotifyListChangedExternallyWithElasticityHack(Context()); }

    // Returns where each visible row begins, by the row's text.
    std::map<std::string, float> Places() {
        std::map<std::string, float> places;
        for (int i = 0; i < list->VisibleCount(); ++i) {
            platform::ListRow& row = list->Visible(i);
            places[Seen(*row.Root()->Owner().Get<ScrollViewBase>())] = list->InsetFromStart(row);
        }
        return places;
    }
    static std::shared_ptr<ScrollModelBase> Other(int i) {
        return std::make_shared<ScrollModelTestFixed>("new " + std::to_string(i));
    }

    ScrollerTest* list;
};

TEST_P(Lists, KeepTheirPlaceWhenOtherRowsChange) {
    struct Change {
        const char* What;
        void (*Do)(std::vector<ScrollModelBase::Ptr>&);
    };
    const Change changes[] = {{"rows above go", [](auto& rows) { rows.erase(rows.begin() + 10, rows.begin() + 60); }},
                              {"rows above come",
                               [](auto& rows) {
                                   for (int i = 0; i < 30; ++i) rows.insert(rows.begin() + i, Other(i));
                               }},
                              {"rows above are longer",
                               [](auto& rows) {
                                   for (int i = 0; i < 50; ++i)
                                       rows[static_cast<size_t>(i)] =
                                           std::make_shared<ScrollModelTestVarying>("l", 299);
                               }},
                              {"the first visible one goes", [](auto& rows) { rows.erase(rows.begin() + 100); }},
                              {"everything below goes but for a few", [](auto& rows) { rows.resize(115); }}};
    for (const Change& change : changes) {
        SCOPED_TRACE(change.What);
        const std::vector<ScrollModelBase::Ptr> original = list->Data;
        list->ScrollTo(100, -0.05f, 0);
        stage.Frame();
        const auto before = Places();
        const ScrollInfo info = list->CreateCurrentScrollInfo();
        ASSERT_GT(info.Rows.size(), 3u);
        change.Do(list->Data);
        Rebuilt();
        list->ScrollToForCurrentData(info, -1);
        stage.Frame();
        int met = 0;
        for (const auto& [text, place] : Places())
            if (const auto old = before.find(text); old != before.end()) {
                if (change.What != std::string_view("the first visible one goes")) {
                    EXPECT_NEAR(place, old->second, 0.5f) << text;
                }
                ++met;
            }
        EXPECT_GT(met, 2);
        list->Data = original;
        Rebuilt();
    }
}

TEST_P(Lists, WithoutAnythingToFollowTheyGoToTheFallbackOrStay) {
    list->ScrollTo(100, 0, 0);
    stage.Frame();
    const auto before = Places();
    list->ScrollToForCurrentData({}, -1);
    stage.Frame();
    EXPECT_EQ(Places(), before);
    list->ScrollToForCurrentData({}, 7);
    stage.Frame();
    platform::ListRow* row = nullptr;
    for (int i = 0; i < list->VisibleCount(); ++i)
        if (list->Visible(i).Index() == 7) row = &list->Visible(i);
    ASSERT_TRUE(row);
    const auto axis = static_cast<size_t>(GetParam().Axis);
    const float middle = list->InsetFromStart(*row) + row->Root()->Size()[static_cast<int>(axis)] / 2;
    EXPECT_NEAR(middle, list->Params.Viewport->Size()[static_cast<int>(axis)] / 2, 0.5f);

    // The list must follow a single row that has moved to another index.
    const ScrollInfo info = list->CreateCurrentScrollInfo();
    const ScrollModelBase::Ptr moved = list->Data[7];
    list->Data.erase(list->Data.begin() + 7);
    list->Data.insert(list->Data.begin() + 150, moved);
    Rebuilt();
    list->ScrollToForCurrentData(info.DuplicateForModelOnly(*moved), -1);
    stage.Frame();
    EXPECT_TRUE(Places().contains("F: 7: "));
}

TEST_P(Lists, AnEmptyOneSaysSoAndATutorialHoldsIt) {
    EXPECT_FALSE(list->Params.SceneObjectNoItems->ActiveInHierarchy());
    const std::vector<ScrollModelBase::Ptr> rows = std::exchange(list->Data, {});
    Rebuilt();
    EXPECT_TRUE(list->Params.SceneObjectNoItems->ActiveInHierarchy());
    EXPECT_TRUE(list->CreateCurrentScrollInfo().IsNone());
    EXPECT_FALSE(list->Params.Elastic);
    stage.Run(0.2);
    EXPECT_TRUE(list->Params.Elastic);
    list->Data = rows;
    Rebuilt();
    stage.Frame();

    const platform::Vector2 middle{960, 540};
    const platform::Vector2 way = GetParam().Axis == 0 ? platform::Vector2(-200, 0) : platform::Vector2(0, 200);
    const auto before = Places();
    list->Params.OnTutorialShownChanged(true);
    stage.Drag(middle, middle + way);
    stage.Run(0.5);
    EXPECT_EQ(Places(), before);
    list->Params.OnTutorialShownChanged(false);
    stage.Drag(middle, middle + way);
    stage.Run(0.5);
    EXPECT_NE(Places(), before);
}

INSTANTIATE_TEST_SUITE_P(BothWays, Lists, testing::Values(Way{"ScrollerTest", 1}, Way{"ScrollerTestLying", 0}),
                         [](const auto& info) { return std::string(info.param.View); });

} // namespace
} // namespace kt7
