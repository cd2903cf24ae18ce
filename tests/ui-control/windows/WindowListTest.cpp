/*
 * Tests how a list in a window keeps its place, with the numbers 0 to 99 as entries and two
 * filters, for multiples of three and for numbers with rest one. The fixture opens a list on real
 * cards and lets it store filter and position in a memory held by the session, so a later window
 * can take them up. Changes to the entries or the filter take effect when frames run, so the tests
 * run the stage before they read the first card. The expected values follow from position times
 * three plus the rest.
 */
#include "ui/windows/WindowList.h"
#include "contracts/lists/Encapsulation.h"
#include "contracts/lists/Leaf.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "platform/content/ComponentFields.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/TabRow.h"

#include <fmt/core.h>

#include <set>

namespace kt7 {
namespace {

// An entry of the list. As with real facades, each rebuild of the list creates new objects, and equal values mean the
// same entry.
class Number final : public Encapsulation, public IDefaultSortable {
public:
    explicit Number(int value) : Value(value) {}
    const int Value;
    int DefaultSortingRank() override { return Value; }
    int GameLevelRequired() const { return Value; }
    // The entries 41 to 99 are locked, so 40 is the highest at which the newest open entry can
    // lie.
    bool IsLevelLocked() const { return Value > 40; }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext&) {
        return InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible();
    }

protected:
    // The cast needs entries of this one class, which holds as the list contains nothing else.
    bool IsSame(const Encapsulation& other) const override { return static_cast<const Number&>(other).Value == Value; }
};

// A filter condition: rest 0 lets 0, 3, 6 pass, rest 1 lets 1, 4, 7 pass. No number passes both.
template <int Rest>
struct LeavesRest {
    template <class T>
    static bool In(T& number) {
        return number.Value % 3 == Rest;
    }
};

class NumberCard final : public ItemCardOf<ItemModel<Number>> {
public:
    static void Describe(platform::Fields<NumberCard>& fields) {
        // `TextName` belongs to a base class, so its member pointer must be cast to the type that
        // the fields of this class take.
        fields("TextName", static_cast<platform::Ref<TextReplacementV2> NumberCard::*>(&ItemCardUI::TextName));
    }
    bool IsSelected = false;

protected:
    void ShowModel(ItemModel<Number>& model) override {
        Width = 100;
        TextName->Reconfigure(AsDirectString(std::to_string(model.Item->Value)));
        // Copied from the model, so that Chosen() can read the selection from the card.
        IsSelected = model.IsSelected();
    }
};

class WindowLists : public WidgetTest {
protected:
    WindowLists() {
        stage.World().Content().AddType<NumberCard>();
        for (int i = 99; i >= 0; --i) numbers.insert(i);
    }

    // What a window has: its view, and a list that the session remembers.
    struct Window {
        platform::Ref<CardList> Cards;
        platform::Ref<TabRow> Tabs;
        WindowList<Number> Numbers;
    };
    // The lambda for the memory makes a new one when the session has none for this window type.
    // Otherwise the stored one returns with its filter and positions. The filter row allows
    // exactly one choice: bit 1 stands for rest 0, which is set at first, and bit 2 for rest 1.
    std::unique_ptr<Window> Open() {
        auto window = std::make_unique<Window>();
        window->Cards = widgets.Open("ui/windows/CardList").Get<CardList>();
        window->Tabs = widgets.Open("ui/windows/TabRow").Get<TabRow>();
        window->Cards->ShowCards<NumberCard, MoreCardUI>();
        window->Numbers.Show(
            Context(), *window->Cards, {window->Tabs->Row},
            {.Memory = ListMemory<Number>::Of(
                 Context(), ModalWindowTypes::Shop,
                 [this] {
                     return std::make_shared<ListMemory<Number>>(
                         Context(),
                         std::vector<ListFilterRow<Number>>{
                             {DisjunctionsWithVisualInfoOptions::ExactlyOne,
                              {{Leaf<Number, LeavesRest<0>>::Instance(), Say("none"), IconTypesV2::None, true},
                               {Leaf<Number, LeavesRest<1>>::Instance(), Say("one")}}}},
                         MultiStageSortingTypes::DefaultA);
                 }),
             .Items = Fn([this] {
                 // Counts the rebuilds, as the list asks for its items once in each.
                 ++made;
                 std::vector<std::shared_ptr<Number>> all;
                 for (const int number : numbers) all.push_back(std::make_shared<Number>(number));
                 return all;
             }),
             .Card = Fn(
                 [](const std::shared_ptr<Number>& number) { return std::make_shared<ItemModel<Number>>(number); })});
        stage.Frame();
        return window;
    }
    // The position must be remembered before the cards are destroyed, since it is taken from them.
    void Close(std::unique_ptr<Window> window) {
        window->Numbers.Remember();
        platform::Destroy(&window->Cards->Owner());
        platform::Destroy(&window->Tabs->Owner());
        stage.Frame();
    }

    // Skips a row that is partly scrolled out at the start: the first whole card counts.
    static std::string First(Window& window) {
        for (int i = 0; i < window.Cards->VisibleCount(); ++i)
            if (platform::ListRow& row = window.Cards->Visible(i); window.Cards->InsetFromStart(row) >= 0)
                return Seen(*row.Root()->Owner().Get<NumberCard>()->TextName);
        return "nothing";
    }
    static std::string Chosen(Window& window) {
        for (int i = 0; i < window.Cards->VisibleCount(); ++i)
            if (const auto* card = window.Cards->Visible(i).Root()->Owner().Get<NumberCard>(); card->IsSelected)
                return Seen(*card->TextName);
        return "nothing";
    }

    // The source of the entries. After changing it, a test must call Changed(), or the list keeps
    // its old ones.
    std::set<int> numbers;
    int made = 0;
};

TEST_F(WindowLists, FindThemselvesAgain) {
    auto window = Open();
    EXPECT_FALSE(window->Numbers.HasFoundItsPlace());
    EXPECT_EQ(First(*window), "0");
    // Position 10 among the multiples of three is 30.
    window->Cards->ScrollTo(10, 0, 0);
    stage.Frame();
    EXPECT_EQ(First(*window), "30");

    // Each tab remembers its own position.
    window->Numbers.SetFilter(0, 2);
    stage.Run(0.1);
    EXPECT_EQ(First(*window), "1");
    // Position 20 with rest one is 20 * 3 + 1 = 61.
    window->Cards->ScrollTo(20, 0, 0);
    stage.Frame();
    window->Numbers.SetFilter(0, 1);
    stage.Run(0.1);
    EXPECT_TRUE(window->Numbers.HasFoundItsPlace());
    EXPECT_EQ(First(*window), "30");

    // Several changes in one frame must rebuild the list only once, and leave it at its position.
    window->Numbers.Select(std::make_shared<Number>(33));
    made = 0;
    // Without 0 and 3, the number 30 moves from position 10 to 8. A list that kept only the
    // position would begin at 36, so the place must follow the entry.
    numbers.erase(0);
    window->Numbers.Changed();
    numbers.erase(3);
    window->Numbers.Changed();
    window->Numbers.SetFilter(0, 2);
    stage.Run(0.1);
    EXPECT_EQ(made, 1);
    EXPECT_EQ(First(*window), "61");
    window->Numbers.SetFilter(0, 1);
    stage.Run(0.1);
    EXPECT_EQ(First(*window), "30");
    // The rebuild made new objects, so the selection survives only because equal values count as
    // the same entry.
    EXPECT_EQ(Chosen(*window), "33");

    // The next window must find the same positions, as long as the game is played.
    Close(std::move(window));
    window = Open();
    EXPECT_TRUE(window->Numbers.HasFoundItsPlace());
    EXPECT_EQ(First(*window), "30");
    window->Numbers.SetFilter(0, 2);
    window->Numbers.BringIntoView(std::make_shared<Number>(10));
    Close(std::move(window)); // before the list was rebuilt: the old position stays
    window = Open();
    EXPECT_EQ(First(*window), "61");
    // The closing window still remembers its place, but in a memory that the session no longer
    // holds. The next one starts anew with the first filter, at 6, because 0 and 3 were erased.
    Context().SessionManager()->WindowData().Clear();
    Close(std::move(window));
    EXPECT_EQ(First(*Open()), "6");
}

// When the player changes the filter, the list must not begin among locked entries, wherever it was before.
TEST_F(WindowLists, BeginAtTheNewestUnderEachFilter) {
    const auto window = Open();
    window->Cards->ScrollTo(25, 0, 0);
    stage.Frame();
    EXPECT_EQ(First(*window), "75");
    window->Numbers.SetFilter(0, 2);
    stage.Run(0.1);
    window->Numbers.BeginAtTheNewest();
    stage.Frame();
    // Only a limit is checked, since the first card depends on how many fit beside the newest open
    // one.
    EXPECT_LE(std::stoi(First(*window)), 40);

    // A position to which the player has scrolled must stay.
    window->Cards->ScrollTo(20, 0, 0);
    stage.Frame();
    window->Numbers.Changed();
    stage.Run(0.1);
    // 61 is locked, so this call would move the list if the player's own scrolling didn't take
    // precedence.
    window->Numbers.BeginAtTheNewest();
    stage.Frame();
    EXPECT_EQ(First(*window), "61");
}

} // namespace
} // namespace kt7
