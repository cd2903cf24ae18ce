/*
 * Drives filter rows, selectors and dropdowns by simulated taps and drags, then compares the shown
 * text with the value their logic holds. For the value lists, Logic builds numbered entries behind
 * a callbacks object, and List lays out a widget in a given style and connects the two. Test and
 * widget share that object, so the chosen entry and the refusals can be read after the input. The
 * row of filters takes its toggles directly and reports to a plain callback.
 */
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/ScrollArea.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"
#include "ui/widgets/values/DropdownExtensionV2.h"
#include "ui/widgets/values/SelectorV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"

#include <fmt/core.h>

namespace kt7 {
namespace {

class Choices : public WidgetTest {
protected:
    // Refuses the entry 3, and counts how often it is chosen.
    struct Waters final : ValueListEncapsulationV2CallbacksBounded {
        using ValueListEncapsulationV2CallbacksBounded::ValueListEncapsulationV2CallbacksBounded;
        int Refused = 0;
        // Entry 3 returns false without reaching the base class, so the value held there stays as
        // it was.
        bool SetAndReturnIfSet(const ValueListEntryV2& entry) override {
            if (entry.IsSameObject(3)) return ++Refused, false;
            return ValueListEncapsulationV2CallbacksBounded::SetAndReturnIfSet(entry);
        }
    };
    // The index serves as text and as object of an entry, so both can be checked by the same
    // number. The chosen index must be below count, otherwise at() throws.
    std::shared_ptr<Waters> Logic(int count, int chosen) {
        std::vector<ValueListEntryV2> entries;
        for (int i = 0; i < count; ++i)
            entries.emplace_back(Fn([i](const IUIContext&) { return Say(std::to_string(i)); }), i);
        return std::make_shared<Waters>(true, entries, entries.at(static_cast<size_t>(chosen)), Flags());
    }
    ValueListReplacementV2& List(const char* style, const std::shared_ptr<Waters>& logic) {
        auto& list = widgets.Widget<ValueListReplacementV2>(
            fmt::format(R"({{"size": [260, 60], "at": "top", "values": "{}"}})", style));
        list.Reconfigure(ValueListReplacementV2Callbacks(logic));
        stage.Frame();
        return list;
    }
};

TEST_F(Choices, RowsOfFiltersKeepTheirRules) {
    struct Callbacks final : IUIFilterEncapsulationCallbacks {
        std::string Heard;
        void OnUIFilterChanged(UIDisjunctiveFilterV2&, uint32_t mask) override {
            // Writes the mask as three binary digits and a space, which is why the expected texts
            // end with a space.
            Heard += fmt::format("{:03b} ", mask);
        }
    };
    using enum DisjunctionsWithVisualInfoOptions;
    // Taps the first toggle once and the second one twice. In these texts the first toggle is the rightmost digit.
    for (const auto& [option, before, heard] :
         {std::tuple(FullFlexibility, "000", "001 011 001 "), std::tuple(AtMostOne, "000", "001 010 000 "),
          std::tuple(AtLeastOne, "100", "101 111 101 "), std::tuple(ExactlyOne, "100", "001 010 010 "),
          std::tuple(AtMostOneWithNoneMeaningNoFilter, "000", "001 010 000 ")}) {
        DisjunctionsWithVisualInfo<int>::Toggles toggles;
        // Toggle i reads digit 2 - i, so "100" switches on only the toggle with index 2.
        for (int i = 0; i < 3; ++i)
            toggles.push_back(std::make_shared<FilterWithVisualInfo<int>>(SimpleFilterAll<int>::Instance(),
                                                                          before[2 - i] == '1', Say("x"), Context()));
        Callbacks callbacks;
        auto& row = *widgets.Open("ui/UIDisjunctiveFilterV2").Get<UIDisjunctiveFilterV2>();
        row.Reconfigure(DisjunctionsWithVisualInfo<int>(toggles, option), &callbacks);
        stage.Frame();
        // With AtLeastOne, "100" becomes 101, then 111, then 101. With ExactlyOne the last tap
        // hits the toggle that is on: the mask stays 010 but is still reported.
        for (const size_t tapped : {0u, 1u, 1u}) stage.Tap(row.Toggles[tapped]->Owner());
        EXPECT_EQ(callbacks.Heard, heard) << platform::EnumName(option);
        EXPECT_FALSE(row.Toggles[3]->Owner().Active());
        // The row was given the address of the local callbacks, so it has to go before they do.
        platform::DestroyNow(&row.Owner());
    }
}

TEST_F(Choices, SelectorsStopAtTheirEnds) {
    const auto logic = Logic(3, 1);
    auto& list = List("SelectorBreedLab", logic);
    const auto& selector = *list.Owner().GetInChildren<SelectorV2>();
    std::string seen = Seen(*selector.SelectionText);
    const auto usable = [](const platform::Ref<ButtonReplacementV2>& button) {
        return button->Instance()->Button->IsUsable();
    };
    // The limits of both loops exceed the steps that are possible from entry 1. A selector that
    // wrapped round would thus add digits to the text instead of looping forever.
    for (int i = 0; i < 3 && usable(selector.ButtonNext); ++i) {
        stage.Tap(selector.ButtonNext->Owner());
        seen += Seen(*selector.SelectionText);
    }
    for (int i = 0; i < 4 && usable(selector.ButtonPrev); ++i) {
        stage.Tap(selector.ButtonPrev->Owner());
        seen += Seen(*selector.SelectionText);
    }
    EXPECT_EQ(seen, "1210");
    EXPECT_TRUE(logic->Get().IsSameObject(0));
}

TEST_F(Choices, DropdownsGoBackWhenTheirValueIsRefused) {
    const auto logic = Logic(5, 1);
    auto& list = List("DropDown_160x60", logic);
    auto& dropdown = *list.Owner().GetInChildren<DropdownExtensionV2>();
    EXPECT_EQ(Seen(*list.Owner().GetInChildren<ValueListReplacementV2UIDropdown>()->SelectionText), "1");
    dropdown.Open();
    stage.Frame();
    stage.Back(); // does nothing while the list is open
    EXPECT_TRUE(dropdown.IsOpen());
    dropdown.Close();
    // The refusal must be asked for once, and the dropdown must return to 1 by itself. Choosing 4
    // afterwards shows that a refusal doesn't block later choices.
    dropdown.SetValue(3);
    EXPECT_EQ(logic->Refused, 1);
    EXPECT_EQ(dropdown.Value(), 1);
    dropdown.SetValue(4);
    EXPECT_TRUE(logic->Get().IsSameObject(4));
    EXPECT_EQ(Seen(*list.Owner().GetInChildren<ValueListReplacementV2UIDropdown>()->SelectionText), "4");
}

TEST_F(Choices, ALongDropdownScrollsToItsLastEntry) {
    const auto logic = Logic(12, 0);
    auto& dropdown = *List("DropDown_160x60", logic).Owner().GetInChildren<DropdownExtensionV2>();
    dropdown.Open();
    stage.Frame();
    const auto& view = dropdown.OpenedList()->Owner().GetInChildren<platform::ScrollView>()->Owner();
    const auto* const area = view.Get<platform::RectTransform>();
    const platform::Vector2 middle = area->PointToWorld(platform::Vector3(area->LocalRect().Center())).XY();
    // The comma keeps both calls in the loop: half a second passes after each drag before the next
    // one starts.
    for (int i = 0; i < 5; ++i) stage.Drag(middle, middle + platform::Vector2(0, 150)), stage.Run(0.5);
    stage.Tap("Item 11");
    EXPECT_TRUE(logic->Get().IsSameObject(11));
}

} // namespace
} // namespace kt7
