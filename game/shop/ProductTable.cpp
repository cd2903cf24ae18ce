/*
 * Keeps the fixed catalogue of products sold for real money and answers lookups by position
 * instead of by search. The number of a product is the index of its row, which a compile-time
 * check enforces. Two more relations between numbers carry meaning: bank products share their
 * numbers with the levels of the bank, and a discounted twin directly follows its full-price
 * product. The data is constant and lives as long as the program, so callers may keep the
 * references and spans they get.
 */
#include "game/shop/ProductTable.h"

#include "core/enums/Currencies.h"
#include "platform/base/EnumTable.h"

#include <algorithm>

namespace kt7 {
namespace {

using Currencies::Coin, Currencies::Diamond, Currencies::SkillPoint, Currencies::LevelInternalOnly;
using enum IIAPManagerProducts;
using Pictures = TemplateV2Types;

// The address of this object also marks a row as a bank product: BankLevel compares the pointer,
// not the strings. A row that used a copy of these texts would count as ordinary diamonds.
constexpr ProductTexts Bank = {"iap.bubblesbank.name", "iap.bubblesbank.description",
                               "iap.bubblesbank.descriptiondelivered"};
constexpr ProductTexts Coins = {"iap.coins.name", "iap.coins.description", "iap.coins.descriptiondelivered"};
constexpr ProductTexts Diamonds = {"iap.diamonds.name", "iap.diamonds.description",
                                   "iap.diamonds.descriptiondelivered"};
constexpr ProductTexts Skills = {"iap.skillpoints.name", "iap.skillpoints.description",
                                 "iap.skillpoints.descriptiondelivered"};
// These are the only texts with an Info phrase. IAPBase looks it up without passing amounts, and
// skips it for the other products.
constexpr ProductTexts Levels = {"iap.leveljump.name", "iap.leveljump.description",
                                 "iap.leveljump.descriptiondelivered", "iap.leveljump.info"};
constexpr ProductTexts PackA = {"iap.multipacka.name", "iap.multipacka.description",
                                "iap.multipacka.descriptiondelivered"};
constexpr ProductTexts PackB = {"iap.multipackb.name", "iap.multipackb.description",
                                "iap.multipackb.descriptiondelivered"};
constexpr ProductTexts PackC = {"iap.multipackc.name", "iap.multipackc.description",
                                "iap.multipackc.descriptiondelivered"};

// Half of CoinsA and half of DiamondsA: 200 / 2 = 100 coins and 20 / 2 = 10 diamonds. Amounts that
// are taken by half should be even, as the division drops a remainder.
constexpr ProductPart PartsA[] = {{CoinsA, 1}, {DiamondsA, 1}};
constexpr ProductPart PartsB[] = {{CoinsA2, 2}, {DiamondsA2, 2}};
// The goods in one pack need different currencies, because AmountOf in Products.cpp stops at the
// first part with the currency it looks for. A second part in diamonds would add to the
// undiscounted price but not to the payout.
constexpr ProductPart PartsC[] = {{DiamondsA2, 2}, {SkillPointsA, 2}};

// clang-format off
constexpr ProductRow AllRows[] = {
    {BubbleBankA,            "bubblesBankA",          "bubblesbank",           "bubbles.1",           199, 50, Pictures::Diamonds1,    &Bank,     Diamond,               40},
    {BubbleBankB,            "bubblesBankB",          "bubblesbank.2",         "bubbles.2",           299, 51, Pictures::Diamonds1A,   &Bank,     Diamond,               80},
    {BubbleBankC,            "bubblesBankC",          "bubblesbank.3",         "bubbles.3",           399, 52, Pictures::Diamonds2,    &Bank,     Diamond,              120},
    {BubbleBankD,            "bubblesBankD",          "bubblesbank.4",         "bubbles.4",           499, 53, Pictures::Diamonds2,    &Bank,     Diamond,              160},
    {BubbleBankE,            "bubblesBankE",          "bubblesbank.5",         "bubbles.5",           599, 54, Pictures::Diamonds3,    &Bank,     Diamond,              200},
    {CoinsA,                 "coinsA",                "coins.1",               "coins.1",             199, 10, Pictures::Coins1,       &Coins,    Coin,                 200},
    {CoinsA2,                "coinsA2",               "coins.1a",              "coins.1a",            399, 11, Pictures::Coins1A,      &Coins,    Coin,                 500},
    {CoinsB,                 "coinsB",                "coins.2",               "coins.2",             799, 12, Pictures::Coins2,       &Coins,    Coin,               1'000},
    {CoinsBDiscounted,       "coinsBdiscounted",      "coins.2.discount",      "coins.2.discount",    399, 13, Pictures::Coins2,       &Coins,    Coin,               1'000},
    {CoinsC,                 "coinsC",                "coins.3",               "coins.3",            1499, 14, Pictures::Coins3,       &Coins,    Coin,               2'000},
    {CoinsCDiscounted,       "coinsCdiscounted",      "coins.3.discount",      "coins.3.discount",    799, 15, Pictures::Coins3,       &Coins,    Coin,               2'000},
    {CoinsD,                 "coinsD",                "coins.4",               "coins.4",            2999, 16, Pictures::Coins4,       &Coins,    Coin,               5'000},
    {CoinsE,                 "coinsE",                "coins.5",               "coins.5",            5499, 17, Pictures::Coins5,       &Coins,    Coin,              10'000},
    {CoinsF,                 "coinsF",                "coins.6",               "coins.6",            9999, 18, Pictures::Coins6,       &Coins,    Coin,              20'000},
    {DiamondsA,              "diamondsA",             "diamonds.1",            "diamonds.1",          199, 20, Pictures::Diamonds1,    &Diamonds, Diamond,               20},
    {DiamondsA2,             "diamondsA2",            "diamonds.1a",           "diamonds.1a",         399, 21, Pictures::Diamonds1A,   &Diamonds, Diamond,               50},
    {DiamondsB,              "diamondsB",             "diamonds.2",            "diamonds.2",          799, 22, Pictures::Diamonds2,    &Diamonds, Diamond,              100},
    {DiamondsBDiscounted,    "diamondsBdiscounted",   "diamonds.2.discount",   "diamonds.2.discount", 399, 23, Pictures::Diamonds2,    &Diamonds, Diamond,              100},
    {DiamondsC,              "diamondsC",             "diamonds.3",            "diamonds.3",         1499, 24, Pictures::Diamonds3,    &Diamonds, Diamond,              200},
    {DiamondsCDiscounted,    "diamondsCdiscounted",   "diamonds.3.discount",   "diamonds.3.discount", 799, 25, Pictures::Diamonds3,    &Diamonds, Diamond,              200},
    {DiamondsD,              "diamondsD",             "diamonds.4",            "diamonds.4",         2999, 26, Pictures::Diamonds4,    &Diamonds, Diamond,              500},
    {DiamondsE,              "diamondsE",             "diamonds.5",            "diamonds.5",         5499, 27, Pictures::Diamonds5,    &Diamonds, Diamond,            1'000},
    {DiamondsF,              "diamondsF",             "diamonds.6",            "diamonds.6",         9999, 28, Pictures::Diamonds6,    &Diamonds, Diamond,            2'000},
    {SkillPointsA,           "skillPointsA",          "skillpoints.1",         "skills.1",            499, 30, Pictures::SkillPoints1, &Skills,   SkillPoint,             2},
    {SkillPointsADiscounted, "skillPointsAdiscounted","skillpoints.1.discount","skills.1.discount",   299, 31, Pictures::SkillPoints1, &Skills,   SkillPoint,             2},
    {SkillPointsB,           "skillPointsB",          "skillpoints.2",         "skills.2",           1999, 32, Pictures::SkillPoints2, &Skills,   SkillPoint,            10},
    {SkillPointsC,           "skillPointsC",          "skillpoints.3",         "skills.3",           4999, 33, Pictures::SkillPoints3, &Skills,   SkillPoint,            30},
    {LevelSkipA,             "levelskipA",            "levelskip.1",           "level.1",             499, 40, Pictures::LevelUp1,     &Levels,   LevelInternalOnly,      2},
    {LevelSkipB,             "levelskipB",            "levelskip.2",           "level.2",            1999, 41, Pictures::LevelUp2,     &Levels,   LevelInternalOnly,     10},
    {LevelSkipC,             "levelskipC",            "levelskip.3",           "level.3",            4999, 42, Pictures::LevelUp3,     &Levels,   LevelInternalOnly,     30},
    {MultiPackA,             "packA",                 "pack.1",                "pack.1",               99,  4, Pictures::PackDiamondsCoins1,      &PackA, {}, 0, PartsA},
    {MultiPackB,             "packB",                 "pack.2",                "pack.2",              399,  5, Pictures::PackDiamondsCoins2,      &PackB, {}, 0, PartsB},
    {MultiPackC,             "packC",                 "pack.3",                "pack.3",              499,  6, Pictures::PackDiamondsSkillPoints, &PackC, {}, 0, PartsC},
};
// clang-format on

constexpr bool IsInOrder() {
    // RowOf indexes without a search, so a row in the wrong place would give one product the price
    // and goods of another.
    for (size_t i = 0; i < std::size(AllRows); ++i)
        if (static_cast<size_t>(AllRows[i].Product) != i) return false;
    // The loop can't notice products that are missing at the end of the table; comparing the
    // number of rows with the number of enum values does.
    return std::size(AllRows) == platform::ValueCount<IIAPManagerProducts>;
}
static_assert(IsInOrder());

// Saves contain the sales in this order. Add new products at the end, in a new version of the saved data
// (IAPManagerBase::LatestVersion).
constexpr IIAPManagerProducts AllWithTwin[] = {CoinsB, CoinsC, DiamondsB, DiamondsC, SkillPointsA};

} // namespace

ShopMarkers ProductRow::Shelf() const {
    // This comes before the switch because bank rows have Diamond as their currency and would
    // otherwise land on the shelf for diamonds.
    if (BankLevel()) return ShopMarkers::Consumables;
    switch (Currency) {
    case Diamond: return ShopMarkers::Diamonds;
    case SkillPoint: return ShopMarkers::SkillPoints;
    case LevelInternalOnly: return ShopMarkers::LevelSkipper;
    // Coin ends up here. A pack's row has just the zero value as its Currency, so the shelf found
    // for it says nothing about its contents.
    default: return ShopMarkers::Coins;
    }
}

std::optional<IBubblesBankLevels> ProductRow::BankLevel() const {
    // The cast works because a level has the same number as its bank product. Those products fill
    // rows 0 to 4, so moving them would also change which level a purchase pays out.
    return Texts == &Bank ? std::optional(static_cast<IBubblesBankLevels>(Product)) : std::nullopt;
}

std::span<const ProductRow> ProductTable::Rows() { return AllRows; }
// There is no bounds check: the product must be a defined value of the enum. The row stays valid
// for good, which lets IAPBase keep a reference to it.
const ProductRow& ProductTable::RowOf(IIAPManagerProducts product) { return AllRows[static_cast<size_t>(product)]; }
IIAPManagerProducts ProductTable::ProductOf(IBubblesBankLevels level) {
    // The reverse of BankLevel. A number that is no defined level is treated as level One, so it
    // can't lead to a product outside the bank.
    return static_cast<IIAPManagerProducts>(platform::IsDefined(level) ? level : IBubblesBankLevels::One);
}

std::span<const IIAPManagerProducts> ProductTable::WithTwin() { return AllWithTwin; }
bool ProductTable::IsTwin(IIAPManagerProducts product) {
    // SkillPointsADiscounted in row 24 gives true, as SkillPointsA is 23. A full-price product
    // gives false even right after a twin: CoinsC in row 9 follows CoinsBDiscounted, which isn't
    // in the list itself.
    return std::ranges::any_of(AllWithTwin, [product](IIAPManagerProducts each) {
        return static_cast<int>(each) + 1 == static_cast<int>(product);
    });
}

} // namespace kt7
