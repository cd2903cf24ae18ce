/*
 * Runs small integer filters through the conjunctive and disjunctive combinations and checks their
 * answers, how early they stop asking, and when two filters count as the same. The divisibility
 * filters are the leaves: each counts its calls, so a test can tell a member that was skipped from
 * one that agreed. The combinations hold their members by shared pointer, so a test can still read
 * a leaf's counter after handing it over.
 */
#include "contracts/lists/Filter.h"

#include <gtest/gtest.h>

using namespace kt7;

namespace {

using Filters = std::vector<IFilter<int>::Ptr>;

// Keeps the numbers that are divisible by `Divisor`, and counts how often it is called.
template <int Divisor>
class DivisibleBy final : public SimpleFilterBase<int> {
public:
    FilterResults Filter(int& number) const override {
        ++asked;
        return number % Divisor == 0 ? FilterResults::In : FilterResults::Out;
    }
    // Mutable because Filter is const.
    mutable int asked = 0;
};

template <class T>
std::shared_ptr<const T> Make(Filters filters) {
    return std::make_shared<const T>(std::move(filters));
}

TEST(Filters, CombineAndStopEarly) {
    const auto two = std::make_shared<DivisibleBy<2>>();
    const auto three = std::make_shared<DivisibleBy<3>>();
    const auto both = Make<ConjunctiveFilter<int>>({two, three});
    const auto either = Make<DisjunctiveFilter<int>>({two, three});
    int six = 6, four = 4, nine = 9, seven = 7;
    EXPECT_EQ(both->Filter(six), FilterResults::In);
    EXPECT_EQ(both->Filter(four), FilterResults::Out);
    EXPECT_EQ(either->Filter(nine), FilterResults::In);
    EXPECT_EQ(either->Filter(seven), FilterResults::Out);

    // 7 is odd, so `two` already settles the conjunction with Out; 4 is even, so it settles the
    // disjunction with In. `three` must not be asked in either case.
    three->asked = 0;
    both->Filter(seven);
    either->Filter(four);
    EXPECT_EQ(three->asked, 0);
    // Without members nobody refuses, so the conjunction lets 7 in, and nobody accepts, so the
    // disjunction keeps it out.
    EXPECT_EQ(Make<ConjunctiveFilter<int>>({})->Filter(seven), FilterResults::In);
    EXPECT_EQ(Make<DisjunctiveFilter<int>>({})->Filter(seven), FilterResults::Out);
}

TEST(Filters, AreComparedByStructure) {
    // Each call makes a new object, so equal addresses can't be the reason for a match.
    const auto two = [] { return std::make_shared<const DivisibleBy<2>>(); };
    const auto three = [] { return std::make_shared<const DivisibleBy<3>>(); };
    const auto both = Make<ConjunctiveFilter<int>>({two(), three()});
    EXPECT_TRUE(both->ConsiderSame(Make<ConjunctiveFilter<int>>({two(), three()}).get()));
    // The order of the members counts.
    EXPECT_FALSE(both->ConsiderSame(Make<ConjunctiveFilter<int>>({three(), two()}).get()));
    EXPECT_FALSE(both->ConsiderSame(Make<DisjunctiveFilter<int>>({two(), three()}).get()));
    EXPECT_FALSE(both->ConsiderSame(two().get()));
    EXPECT_TRUE(IFilter<int>::ConsiderSame(nullptr, nullptr));
    EXPECT_FALSE(IFilter<int>::ConsiderSame(both.get(), nullptr));

    const auto nested = Make<ConjunctiveFilter<int>>({Make<DisjunctiveFilter<int>>({two()}), three()});
    EXPECT_TRUE(nested->Contains(two().get()));
    EXPECT_FALSE(nested->Contains(Make<DisjunctiveFilter<int>>({two()}).get())) << "only leaves are looked for";
    EXPECT_FALSE(SimpleFilterAll<int>::Instance()->ConsiderSame(SimpleFilterNone<int>::Instance().get()));
}

} // namespace
