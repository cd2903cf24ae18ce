#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Image.h"
#include "platform/ui/VirtualList.h"

#include <gtest/gtest.h>

#include <functional>
#include <set>

namespace platform {

namespace {

struct Item {
    int Kind = 0;
    float Length = 30;
};

class KindRow : public ListRow {
public:
    int Kind = 0;
};

class ItemList : public VirtualList {
public:
    ListParams& ListSettings() override { return params; }
    std::unique_ptr<ListRow> CreateRow(int index) override {
        auto row = std::make_unique<KindRow>();
        row->Kind = items[static_cast<size_t>(index)].Kind;
        SceneObject& object = Create<RectTransform>("Row", params.Content);
        object.Get<RectTransform>()->SetAnchors({0, 1}, {1, 1});
        object.Add<Image>();
        Button& button = object.Add<Button>();
        KindRow* const made = row.get();
        button.Clicked.Add([this, made] {
            if (clicked) clicked(made->Index());
        });
        row->InitWithExistingRoot(*object.Get<RectTransform>(), *params.Content, index, true, true);
        ++created;
        return row;
    }
    void BindRow(ListRow& row) override {
        ++bound;
        const Item& item = items[static_cast<size_t>(row.Index())];
        EXPECT_EQ(static_cast<KindRow&>(row).Kind, item.Kind);
        row.Root()->SetSizeDelta({0, item.Length});
        row.Root()->Owner().SetName("Row " + std::to_string(row.Index()));
    }
    bool MayServe(const ListRow& row, int index) override {
        return static_cast<const KindRow&>(row).Kind == items[static_cast<size_t>(index)].Kind;
    }

    void TellChanged() { NotifyChanged(static_cast<int>(items.size())); }

    ListParams params;
    std::vector<Item> items;
    std::function<void(int)> clicked;
    int created = 0, bound = 0;
};

class ListTest : public testing::Test {
public:
    ListTest() {
        SceneObject& view = Create<RectTransform>("List", &stage.Root());
        view.Get<RectTransform>()->SetSizeDelta({200, 300});
        view.Add<Image>();
        view.Add<RectMask>();
        SceneObject& content = Create<RectTransform>("Content", &view.Transform());
        list = &view.Add<ItemList>([&](ItemList& made) {
            made.params.Viewport = view.Get<RectTransform>();
            made.params.Content = content.Get<RectTransform>();
            made.params.Spacing = 2;
        });
    }
    // Fills the list with rows of three kinds and of different lengths.
    void Fill(int count) {
        std::vector<Item>& items = list->items;
        items.clear();
        for (int i = 0; i < count; ++i) items.push_back({i % 3, static_cast<float>(20 + i * 7 % 41)});
        list->TellChanged();
        stage.Frame();
    }
    float InsetOf(int index) {
        for (int i = 0; i < list->VisibleCount(); ++i)
            if (list->Visible(i).Index() == index) return list->InsetFromStart(list->Visible(i));
        ADD_FAILURE() << "row " << index << " isn't visible";
        return 0;
    }

    UiStage stage;
    ItemList* list;
};

TEST_F(ListTest, RowsExistOnlyWhereTheyAreSeen) {
    Fill(10000);
    EXPECT_EQ(list->Visible(0).Index(), 0);
    EXPECT_LT(list->created, 20);
    list->ScrollTo(9000, 0.5f, 0.5f);
    EXPECT_NEAR(InsetOf(9000), 150 - list->items[9000].Length / 2, 0.01f);
    EXPECT_LT(list->created, 40);
    // Rows must follow each other with the list's spacing of 2 between them.
    for (int i = 1; i < list->VisibleCount(); ++i) {
        const ListRow &before = list->Visible(i - 1), &row = list->Visible(i);
        EXPECT_EQ(row.Index(), before.Index() + 1);
        EXPECT_NEAR(list->InsetFromStart(row), list->InsetFromStart(before) + before.Root()->Size().y + 2, 0.01f);
        EXPECT_EQ(row.Root()->SizeDelta().y, list->items[static_cast<size_t>(row.Index())].Length);
    }
    list->ScrollTo(9999, 0, 0); // clamped to the end
    EXPECT_NEAR(InsetOf(9999) + list->items[9999].Length, 300, 0.01f);
}

// A window that opens leaves its rows to the next frame.
TEST_F(ListTest, RowsCanWaitForTheNextFrame) {
    bool opens = true;
    World::Now().AddStep(FrameStep::AfterPhysics, [&] {
        if (std::exchange(opens, false)) list->FillNextFrame();
    });
    Fill(100);
    EXPECT_EQ(list->created, 0);
    stage.Frame();
    EXPECT_GT(list->created, 0);
}

TEST_F(ListTest, RowsStayWhenOthersChange) {
    Fill(1000);
    list->ScrollTo(500, 0.3f, 0);
    EXPECT_NEAR(InsetOf(500), 90, 0.01f);
    // Scrolls up over rows that were never measured. The visible rows must still move by exactly the scrolled distance.
    list->ScrollTo(480, 0, 0.5f);
    const float before = InsetOf(485);
    const Vector2 middle = Vector2(960, 540);
    stage.Wheel(middle, 1);
    EXPECT_LT(InsetOf(485), before + 60) << "it glides";
    stage.Run(0.5);
    EXPECT_NEAR(InsetOf(485), before + 110, 0.01f);
    // If the first visible row grows, the others must stay in place.
    const int first = list->Visible(0).Index();
    const float second = InsetOf(first + 1);
    list->items[static_cast<size_t>(first)].Length += 33;
    list->TellChanged();
    EXPECT_NEAR(InsetOf(first + 1), second, 0.01f);
}

TEST_F(ListTest, TheWheelBesideItMovesItUntilAWindowCoversIt) {
    Fill(1000);
    const auto show = [&](const char* name, Vector2 place, Vector2 size) {
        RectTransform& shown = *Create<RectTransform>(name, &stage.Root()).Add<Image>().Owner().Get<RectTransform>();
        shown.SetAnchoredPosition(place);
        shown.SetSizeDelta(size);
        return shown.Position().XY();
    };
    const Vector2 button = show("Button", {300, 0}, {80, 80});
    const float before = InsetOf(5);
    const auto turn = [&](Vector2 at) {
        stage.Wheel(at, -1);
        stage.Run(0.5);
        return before - InsetOf(5);
    };
    EXPECT_NEAR(turn(button), 110, 0.01f);
    EXPECT_NEAR(turn({1, 1}), 110, 0.01f) << "over nothing";
    show("Window", {}, {900, 400});
    EXPECT_NEAR(turn(button), 110, 0.01f);
}

// A filter may leave fewer rows than the list was scrolled past. The last ones must then fill the view at once.
TEST_F(ListTest, AShortenedListStandsAtItsEnd) {
    for (const bool flung : {false, true}) {
        Fill(1000);
        list->ScrollTo(700, 0, 0);
        stage.Frame();
        if (flung) stage.Drag({960, 500}, {960, 640}, 3);
        std::vector<Item>& items = list->items;
        items.resize(40);
        list->TellChanged();
        for (int frame = 0; frame < 3; ++frame) {
            EXPECT_NEAR(InsetOf(39) + items[39].Length, 300, 0.01f) << "frame " << frame << " flung " << flung;
            EXPECT_GT(list->VisibleCount(), 5);
            stage.Frame();
        }
    }
}

TEST_F(ListTest, AShortenedListGoesWhereItIsTold) {
    Fill(1000);
    list->ScrollTo(700, 0, 0);
    stage.Frame();
    list->items.resize(40);
    list->TellChanged();
    list->ScrollTo(10, 0, 0);
    stage.Frame();
    EXPECT_NEAR(InsetOf(10), 0, 0.01f);
}

TEST_F(ListTest, ARebuildInARowsOwnClick) {
    Fill(50);
    list->bound = 0;
    list->clicked = [&](int index) {
        list->items.erase(list->items.begin() + index);
        list->TellChanged();
        list->ScrollTo(20, 0, 0);
        EXPECT_EQ(list->bound, 0); // rows aren't bound again during the click
    };
    stage.Tap("Row 3");
    EXPECT_EQ(list->Count(), 49);
    EXPECT_NEAR(InsetOf(20), 0, 0.01f);
    EXPECT_LT(list->bound, 25); // only rows that are visible in the end are bound
    list->Owner().Get<RectTransform>()->SetSizeDelta({200, 0});
    EXPECT_EQ(list->VisibleCount(), 0);
    list->Owner().Get<RectTransform>()->SetSizeDelta({200, 300});
    stage.Frame();
    EXPECT_GT(list->VisibleCount(), 5);
    list->items.clear();
    list->TellChanged();
    EXPECT_EQ(list->VisibleCount(), 0);
}

TEST_F(ListTest, DragsMoveAndComeBack) {
    Fill(100);
    const Vector2 middle{960, 540};
    stage.Drag(middle, middle + Vector2(0, 200), 10);
    EXPECT_LT(list->InsetFromStart(list->Visible(0)), 0);
    const int released = list->Visible(0).Index();
    stage.Run(0.1);
    EXPECT_GT(list->Visible(0).Index(), released) << "keeps scrolling";
    stage.Press(middle); // a finger stops the list, although the press goes to the row
    const float held = InsetOf(list->Visible(1).Index());
    stage.Run(0.1);
    EXPECT_EQ(InsetOf(list->Visible(1).Index()), held);
    stage.Release();
    stage.Drag(middle, middle + Vector2(0, 200), 10);
    stage.Run(2); // the list comes to rest
    const int resting = list->Visible(0).Index();
    EXPECT_GT(resting, 2);
    stage.Run(0.5);
    EXPECT_EQ(list->Visible(0).Index(), resting);
    list->ScrollTo(0, 0, 0);
    stage.Press(middle);
    stage.Move(middle - Vector2(0, 50));
    stage.Move(middle - Vector2(0, 150));
    EXPECT_GT(InsetOf(0), 20); // beyond its end, the list moves half as far as the finger
    stage.Release();
    EXPECT_GT(InsetOf(0), 5) << "glides back";
    stage.Run(0.3);
    EXPECT_NEAR(InsetOf(0), 0, 0.01f);
}

// Rows must follow the finger exactly, even far down in a long list, where positions in single precision would be wrong
// by half a unit.
TEST_F(ListTest, DragsFollowTheFingerFarDown) {
    Fill(200000);
    list->ScrollTo(199900, 0.5f, 0);
    const float before = InsetOf(199900);
    const Vector2 middle{960, 540};
    stage.Press(middle);
    stage.Move(middle + Vector2(0, 40));
    for (int i = 1; i <= 40; ++i) stage.Move(middle + Vector2(0, 40 + 0.2f * static_cast<float>(i)));
    EXPECT_NEAR(InsetOf(199900), before - 24, 0.01f); // a unit has 2 pixels; the rows above were never measured
}

} // namespace

} // namespace platform
