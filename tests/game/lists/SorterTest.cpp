/*
 * Checks how lists are sorted by one key or by several in turn, each with its own direction. The
 * items offer just the sorting interfaces they need, so the tests also cover items that lack a
 * key. A helper sorts a copy and joins the labels, which makes each expected order readable as one
 * string. Other tests check that orders and their inverses match, that names follow the device
 * language, and that contradictory comparisons lose no items.
 */
#include "game/lists/Sorter.h"

#include "core/texts/IString.h"
#include "support/contracts/StandInUIContext.h"
#include "support/core/CoreManagers.h"
#include "support/core/StandInEngine.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

namespace kt7 {
namespace {

struct UI : tests::StandInUIContext {
    tests::CoreManagers core;
    IEngineUIManager* EngineUIManager() const override { return &core.engine; }
};

// Has no sorting key itself. The derived types add the interfaces for the keys they have.
struct Item {
    explicit Item(std::string label) : label(std::move(label)) {}
    virtual ~Item() = default;
    const std::string label;
};

struct Offer final : Item, IDefaultSortable, IPriceSortable {
    Offer(std::string label, int rank, double price) : Item(std::move(label)), rank(rank), price(price) {}
    int DefaultSortingRank() override { return rank; }
    double PriceForSorting() override { return price; }
    int rank;
    double price;
};

struct Named final : Item, IFixedNamed, IGivenNamedSimple {
    using Item::Item;
    // An empty label gives null, which stands for an item without a fixed name.
    std::shared_ptr<const IString> GetFixedName(const IUIContext&) override {
        return label.empty() ? nullptr : AsDirectString(label);
    }
    std::string GivenName() const override { return label; }
};

using Items = std::vector<std::shared_ptr<Item>>;

// Takes the list by value, so the caller's items keep their order for the next check.
std::string Sorted(Items items, const MultiStageSorter& sorter) {
    sorter.Apply(items);
    std::string labels;
    for (const auto& item : items) labels += item->label + " ";
    return labels;
}

TEST(Sorter, GoesByOneKeyAfterTheOther) {
    const UI ui;
    const auto by = [&](MultiStageSortingTypes order) {
        return MultiStageSortingTypeExtensions::CreateSorter(order, ui);
    };
    // The letter of a label tells the starting position and the digit the rank, so ties are easy
    // to spot in the expected strings.
    const Items items = {std::make_shared<Offer>("a2", 2, 5), std::make_shared<Offer>("b1", 1, 7.00000001),
                         std::make_shared<Offer>("c2", 2, 7), std::make_shared<Offer>("d0", 0, 5)};
    using enum MultiStageSortingTypes;
    EXPECT_EQ(Sorted(items, by(DefaultA)), "d0 b1 a2 c2 ");
    // Equal items keep their order, also when sorting downwards.
    EXPECT_EQ(Sorted(items, by(DefaultD)), "a2 c2 b1 d0 ");
    // The price 5 comes first with d0 before a2 by rank, then the price of about 7 with b1 before
    // c2.
    EXPECT_EQ(Sorted(items, by(PriceA_DefaultA)), "d0 a2 b1 c2 ");
    // The prices of b1 and c2 differ too little: they count as equal.
    EXPECT_EQ(Sorted(items, by(PriceD_DefaultA)), "b1 c2 d0 a2 ");
    // As the first of several stages, LeaveAsIs decides nothing, not even downwards, and the rank
    // sorts.
    EXPECT_EQ(Sorted(items, by(LeaveAsIsD_DefaultA)), "d0 b1 a2 c2 ");
    // These items have neither water type nor level.
    EXPECT_EQ(Sorted(items, by(WaterTypeA_LevelA_DefaultA)), "d0 b1 a2 c2 ");
    // A value without a sorting order of its own leaves the list as it was instead of failing.
    EXPECT_EQ(Sorted(items, by(static_cast<MultiStageSortingTypes>(30))), "a2 b1 c2 d0 ");

    using SortingTypeExtensions::CreateSorter;
    // As the only key, LeaveAsIs does heed the direction: descending turns the list round.
    EXPECT_EQ(Sorted(items, CreateSorter(SortingTypes::LeaveAsIs, SortingDirections::Descending, ui)), "d0 c2 b1 a2 ");
    EXPECT_EQ(Sorted(items, CreateSorter(SortingTypes::LeaveAsIs, SortingDirections::Ascending, ui)), "a2 b1 c2 d0 ");
    // Negative means that the first argument goes first: b1 has rank 1 and a2 has rank 2.
    EXPECT_LT(by(DefaultA).Compare(*items[1], *items[0]), 0);
}

TEST(Sorter, OrdersComeInPairs) {
    using namespace MultiStageSortingTypeExtensions;
    for (const auto order : platform::EnumValues<MultiStageSortingTypes>()) {
        const auto stages = GetStages(order), inverse = GetStages(GetInverse(order));
        EXPECT_EQ(GetInverse(GetInverse(order)), order);
        ASSERT_EQ(stages.size(), inverse.size());
        // An inverse turns only the first stage round. The later stages merely break ties and stay
        // the same, as the comparison of the remaining stages shows.
        EXPECT_NE(stages[0].SortingDirection, inverse[0].SortingDirection);
        EXPECT_EQ(stages[0].SortingType, inverse[0].SortingType);
        EXPECT_TRUE(std::ranges::equal(stages.subspan(1), inverse.subspan(1)));
        // The rank is the last resort in all orders, so a new order has to end with it too.
        EXPECT_EQ(stages.back().SortingType, SortingTypes::Default);
    }
    EXPECT_EQ(GetInverse(static_cast<MultiStageSortingTypes>(30)), static_cast<MultiStageSortingTypes>(30));
}

TEST(Sorter, NamesGoByTheLanguageOfTheDevice) {
    UI ui;
    const auto names = [&](SortingDirections direction) {
        Items items;
        for (const char* name : {"Zebra", "öl", "apple", "", "Äpfel", "Osten"})
            items.push_back(std::make_shared<Named>(name));
        return Sorted(items, SortingTypeExtensions::CreateSorter(SortingTypes::FixedName, direction, ui));
    };
    ui.core.engine.language = "de-DE";
    // The nameless item goes first and adds only its space, hence the leading one. In German, Ä
    // sorts like A, so "Äpfel" comes before "apple" because f comes before p.
    EXPECT_EQ(names(SortingDirections::Ascending), " Äpfel apple öl Osten Zebra ");
    EXPECT_EQ(names(SortingDirections::Descending), "Zebra Osten öl apple Äpfel  ");
    ui.core.engine.language = "sv-SE"; // in Swedish, Ä and Ö are separate letters after Z
    EXPECT_EQ(names(SortingDirections::Ascending), " apple Osten Zebra Äpfel öl ");
}

// Half of the items have no price, which makes them equal to all others. That isn't a valid order for std::sort, which
// might crash.
TEST(Sorter, SurvivesItemsWithoutKeys) {
    const UI ui;
    Items items;
    for (int i = 0; i < 500; ++i)
        if (i % 2)
            items.push_back(std::make_shared<Offer>(std::to_string(i), i % 7, i % 31));
        else
            items.push_back(std::make_shared<Named>(std::to_string(i)));
    // The fixed seed makes a failing run repeatable.
    std::mt19937 random(5);
    const Items all = items;
    for (int round = 0; round < 20; ++round) {
        std::ranges::shuffle(items, random);
        MultiStageSortingTypeExtensions::CreateSorter(MultiStageSortingTypes::PriceA_DefaultA, ui).Apply(items);
        // No single order is right here: prices 1 and 2 both equal a missing price but not each
        // other. So the test only asks that no item is lost or doubled.
        EXPECT_TRUE(std::ranges::is_permutation(items, all));
    }
}

} // namespace
} // namespace kt7
