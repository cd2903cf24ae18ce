/*
 * Checks rows of toggles that together form one filter: a number passes a row if one of its active
 * toggles lets it in, and must pass all rows that filter. The numbers 1 to 15 and filters by
 * divisor make the results easy to work out by hand. Each row is controlled by a bit mask, and
 * RecomputeFilter turns the current masks into a new filter.
 */
#include "ui/lists/FilterBar.h"

#include "support/game/SpeakingManagers.h"

#include <gtest/gtest.h>

#include <bit>

namespace kt7 {
namespace {

// Lets in the multiples of N.
template <int N>
struct DividedBy final : SimpleFilterBase<int> {
    FilterResults Filter(int& number) const override {
        return number % N == 0 ? FilterResults::In : FilterResults::Out;
    }
};

using Toggle = FilterWithVisualInfo<int>;
using Row = DisjunctionsWithVisualInfo<int>;
using Bar = ConjunctiveFilterOfDisjunctionsWithVisualInfo<int>;
using enum DisjunctionsWithVisualInfoOptions;

class FilterBar : public testing::Test {
protected:
    // Makes toggles that filter by 2, 3, 5 and 7, one for each letter: 1 is on, 0 is off, h is hidden but on, _ is
    // hidden and off.
    Row::Toggles Make(std::string_view states) {
        const IFilter<int>::Ptr filters[] = {std::make_shared<DividedBy<2>>(), std::make_shared<DividedBy<3>>(),
                                             std::make_shared<DividedBy<5>>(), std::make_shared<DividedBy<7>>()};
        Row::Toggles toggles;
        for (const char state : states) {
            const bool isOn = state == '1' || state == 'h';
            // The number of toggles made so far picks the next filter, so a text may have at most
            // four letters.
            toggles.push_back(
                std::make_shared<Toggle>(filters[toggles.size()], isOn, DirectString::Empty(), managers.ui));
            toggles.back()->SetShownToBeDoneInitially(state == '0' || state == '1');
        }
        return toggles;
    }
    // Lists the numbers from 1 to 15 that pass, each followed by a space. The filter must not be
    // null, though RecomputeFilter can return null.
    static std::string LetIn(const IFilter<int>::Ptr& filter) {
        std::string numbers;
        for (int i = 1; i <= 15; ++i)
            if (FilterResultExtensions::IsIn(filter->Filter(i))) numbers += std::to_string(i) + " ";
        return numbers;
    }

    tests::SpeakingManagers managers{CONTENT_FOLDER};
};

TEST_F(FilterBar, RowsKeepTheirRules) {
    struct Case {
        DisjunctionsWithVisualInfoOptions Option;
        std::string_view Before, After; // the first toggle first
    };
    // Under AtLeastOne, "_h00" loses its hidden toggle and turns on the first visible one, which
    // gives "0010", while "h___" has no visible one and ends empty. With two visible ones on,
    // AtMostOne keeps the first, but AtMostOneWithNoneMeaningNoFilter turns "0101" into "0000".
    for (const Case& c : {
             Case{FullFlexibility, "1h01", "1101"},
             Case{AtMostOne, "h101", "0100"},
             Case{AtMostOne, "h_00", "0000"},
             Case{AtLeastOne, "h01h", "0011"},
             Case{AtLeastOne, "_h00", "0010"},
             Case{AtLeastOne, "h___", "0000"},
             Case{ExactlyOne, "h101", "0100"},
             Case{ExactlyOne, "h000", "0100"},
             Case{AtMostOneWithNoneMeaningNoFilter, "0101", "0000"},
             Case{AtMostOneWithNoneMeaningNoFilter, "h100", "0100"},
         }) {
        const uint32_t mask = Row(Make(c.Before), c.Option).GetInitialBitMask();
        std::string after;
        // Bit 0 is the first toggle, so the text runs opposite to a binary number: 0b0010 becomes
        // "0100".
        for (int i = 0; i < 4; ++i) after += mask >> i & 1 ? '1' : '0';
        EXPECT_EQ(after, c.After) << platform::EnumName(c.Option) << " " << c.Before;
    }
}

TEST_F(FilterBar, MasksBecomeFilters) {
    Bar bar({Make("1010"), {}, Make("0000")}, {FullFlexibility, ExactlyOne, AtMostOneWithNoneMeaningNoFilter});
    const auto before = bar.RecomputeFilter();
    // The first row lets in multiples of 2 or 5. The empty row and the last one, where none means
    // no filter, take nothing away.
    EXPECT_EQ(LetIn(before), "2 4 5 6 8 10 12 14 15 ");
    EXPECT_TRUE(bar.SetCurrentFilterBitmaskAndReturnIfChanged(2, 0b0010, true));
    EXPECT_FALSE(bar.SetCurrentFilterBitmaskAndReturnIfChanged(2, 0b0010, true));
    // Bit 1 of the last row is the filter by 3, so of the numbers above just 6, 12 and 15 remain.
    EXPECT_EQ(LetIn(bar.RecomputeFilter()), "6 12 15 ");
    EXPECT_EQ(LetIn(before), "2 4 5 6 8 10 12 14 15 "); // a filter that was handed out doesn't change
    EXPECT_EQ(bar.GetDisjunction(2).GetInitialBitMask(), 0b0010u);

    // If no toggle is on, nothing passes. Bits beyond the last toggle have no effect.
    bar.SetCurrentFilterBitmaskAndReturnIfChanged(0, 0b110000, true);
    EXPECT_EQ(LetIn(bar.RecomputeFilter()), "");
    bar.SetCurrentFilterBitmaskAndReturnIfChanged(0, 0b0100, true);
    // A single active toggle gives its own filter, the same object and not a wrapper around it.
    EXPECT_EQ(bar.CurrentSubFilters()[0], bar.GetDisjunction(0)[2].Filter());
    // Without a row that filters, the result is null and not a filter that lets everything in, so
    // callers must check for it.
    EXPECT_EQ(Bar({}, {}).RecomputeFilter(), nullptr);
    EXPECT_EQ(Bar({{}}, {ExactlyOne}).RecomputeFilter(), nullptr);
}

TEST_F(FilterBar, RebuiltFiltersCountAsTheSame) {
    Bar bar({Make("1100"), Make("0001")}, {FullFlexibility, ExactlyOne});
    const auto one = bar.RecomputeFilter(), same = bar.RecomputeFilter();
    // Each call builds a new object, so pointers can't tell whether the filter changed;
    // ConsiderSame compares what it does.
    EXPECT_NE(one, same);
    EXPECT_TRUE(one->ConsiderSame(same.get()));
    // A separate object, not the one in the row, so Contains and the search for its toggle must go
    // by meaning as well.
    const DividedBy<3> three;
    EXPECT_TRUE(one->Contains(&three));
    EXPECT_EQ(bar.GetVisualInfoOfFilter(&three), &bar.GetDisjunction(0)[1]);
    // The combined filter belongs to no single toggle.
    EXPECT_EQ(bar.GetVisualInfoOfFilter(one.get()), nullptr);
    bar.SetCurrentFilterBitmaskAndReturnIfChanged(0, 0b0001, true);
    EXPECT_FALSE(one->ConsiderSame(bar.RecomputeFilter().get()));
}

TEST_F(FilterBar, EachToggleCountsForItself) {
    Bar bar({Make("0h_0")}, {FullFlexibility});
    EXPECT_EQ(bar.GetDisjunction(0)[1].Matches().Get(), "");
    // LetIn writes a space after each number, so counting spaces counts the matches.
    bar.UpdateMatches(
        [](const IFilter<int>::Ptr& filter) { return static_cast<int>(std::ranges::count(LetIn(filter), ' ')); });
    std::string matches;
    for (const auto& toggle : bar.AvailableFiltersAsConjunctionOfDisjunctions()[0])
        matches += toggle->Matches().Get() + " ";
    // Of the numbers 1 to 15, 7 are multiples of 2, 5 of 3, 3 of 5 and 2 of 7. Each toggle is
    // counted alone, whether it is on, off or hidden.
    EXPECT_EQ(matches, "7 5 3 2 ");
    EXPECT_EQ(bar.GetDisjunction(0)[1].MatchesInt(), 5);
}

} // namespace
} // namespace kt7
