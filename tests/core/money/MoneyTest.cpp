/*
 * Checks amounts of money in several currencies: plain values, rounding, limited funds that tell
 * listeners of changes, and sums over components. Diamonds and coins convert at a factor held in
 * static state, which the fixture sets to 100 and puts back afterwards. The plain value and the
 * class with limits follow different rules in places, so their expected results can't be carried
 * from one to the other.
 */
#include "core/money/CurrencyExtensions.h"
#include "core/money/MonetaryValueClassBased.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/observables/ObservableObjectHelper.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>
#include <ostream>

namespace kt7 {

// GoogleTest finds this by the namespace of its argument, so it has to stand in kt7 and outside
// the unnamed namespace.
void PrintTo(const SimpleMonetaryValueStructBased& value, std::ostream* out) {
    *out << value.Amount.ToString() << ' ' << platform::EnumName(value.Currency);
}

namespace {

using enum Currencies;
using Money = SimpleMonetaryValueStructBased;

struct MoneyTest : testing::Test {
    MoneyTest() { CurrencyExtensions::SetFactorDiamondsToCoins(100); }
    ~MoneyTest() override { CurrencyExtensions::SetFactorDiamondsToCoins(before); }
    // Member initialisers run before the constructor body, so this holds the factor from before
    // the test changed it to 100.
    const int before = CurrencyExtensions::FactorDiamondsToCoins();
};

TEST_F(MoneyTest, CombinesValues) {
    struct Case {
        Money value;
        bool (Money::*operation)(const Money&);
        Money other;
        bool done;
        Money result;
    };
    // Free takes on the currency of the other value, and a zero amount of another currency is
    // accepted. Mixed diamonds and coins come out as if added in coins and then cut towards zero:
    // 200 + 150 = 350 coins gives 3 diamonds, 200 - 150 = 50 gives 0, and 100 - 150 = -50 gives 0
    // too.
    const Case cases[] = {
        {Money::Free(), &Money::Add, {Diamond, 5}, true, {Diamond, 5}},
        {Money::Free(), &Money::Subtract, {Diamond, 5}, true, {Diamond, -5}},
        {{Coin, 100}, &Money::Add, {Diamond, 0}, true, {Coin, 100}},
        {{Coin, 100}, &Money::Add, {GamePoint, 3}, false, {Coin, 100}},
        {{Coin, 10}, &Money::AddWithConversion, {Diamond, 2}, true, {Coin, 210}},
        {{Diamond, 2}, &Money::AddWithConversion, {Coin, 150}, true, {Diamond, 3}},
        {{Diamond, 2}, &Money::SubtractWithConversion, {Coin, 150}, true, {Diamond, 0}},
        {{Diamond, 1}, &Money::SubtractWithConversion, {Coin, 150}, true, {Diamond, 0}},
        {{Diamond, 1}, &Money::AddWithConversion, {Bubbles, 1}, false, {Diamond, 1}},
        {Money::WatchAd(), &Money::Add, {SkillPoint, 1}, true, {SkillPoint, -2147483646}},
    };
    for (const Case& each : cases) {
        Money value = each.value;
        EXPECT_EQ((value.*each.operation)(each.other), each.done);
        // The value is compared for refused operations as well, since these must leave it as it
        // was.
        EXPECT_EQ(value, each.result);
    }
    EXPECT_EQ(Money(Coin, -199).ForceToDiamondsIfPossible(), Money(Diamond, -1));
    EXPECT_EQ(Money(Diamond, 2).ForceToCoinsIfPossible(), Money(Coin, 200));
    EXPECT_EQ(Money::WatchAd().ForceToCoinsIfPossible(), Money::WatchAd());
    // An amount beyond int gives the int maximum and doesn't wrap around.
    EXPECT_EQ(Money(Coin, 1'000'000'000'000).AmountAsInt(), 2147483647);
    EXPECT_FALSE(Money::Free().IsRealAmount() || Money::NotApplicable().IsRealAmount());
}

TEST_F(MoneyTest, MultipliesWithoutLosingCoins) {
    using enum RoundingOptions;
    struct Case {
        BigInt amount;
        float multiplier;
        RoundingOptions rounding;
        BigInt result;
    };
    // This is 10^24 + 1, which neither a 64-bit integer nor a double can hold exactly, so a detour
    // through either would lose the final 1.
    const BigInt huge = BigInt(1'000'000'000'000'000'000) * 1'000'000 + 1;
    // 16,777,217 is 2^24 + 1, the first whole number a float can't hold. 33,554,437 * 0.5 is
    // 16,777,218.5 and 33,554,435 * 0.5 is 16,777,217.5; both ties go to the even 16,777,218.
    // Rounding down goes towards minus infinity, so -2.5 gives -3.
    const Case cases[] = {
        {3, 0.5f, RoundArithmetic, 2},
        {3, 0.5f, RoundDown, 1},
        {3, 0.5f, RoundUp, 2},
        {5, 0.5f, RoundArithmetic, 2},
        {-5, 0.5f, RoundDown, -3},
        {10, 0.1f, RoundUp, 1}, // in single precision the product is exactly 1
        {16'777'217, 1, RoundArithmetic, 16'777'217},
        {33'554'437, 0.5f, RoundArithmetic, 16'777'218},
        {33'554'435, 0.5f, RoundArithmetic, 16'777'218},
        {-33'554'435, 0.5f, RoundUp, -16'777'217},
        {16'777'215, 3, RoundArithmetic, 50'331'645},
        {huge, 1.5f, RoundDown, huge + huge / 2},
        {huge, -2, RoundArithmetic, huge * -2},
    };
    for (const Case& each : cases) {
        Money value(Coin, each.amount);
        EXPECT_TRUE(value.MultiplyBy(each.multiplier, each.rounding));
        EXPECT_EQ(value.Amount.ToString(), each.result.ToString())
            << each.amount.ToString() << " * " << each.multiplier;
    }
}

TEST_F(MoneyTest, FundsStayWithinTheirLimitsAndTellEveryChange) {
    tests::CoreManagers managers;
    // The funds start at 0 coins with no minimum and a maximum of 10.
    MonetaryValueClassBased funds(Coin, 0, {}, 10);
    std::string heard;
    auto& observable = funds.GetObservable(managers.ObservableContext());
    // The observable is made once, so a later call returns the same one even with an empty
    // context.
    EXPECT_EQ(&observable, &funds.GetObservable({}));
    observable.Listen(Fn([&](IMonetaryValue* value) { heard += value->Amount().ToString() + ' '; }), false);
    EXPECT_TRUE(funds.Add(Money(Coin, 15)));
    funds.Set(10);
    EXPECT_FALSE(funds.Add(Money(Diamond, 5)));
    EXPECT_FALSE(funds.Subtract(Money(Diamond, 0)));
    // Adding 15 stops at 10 and still succeeds. Setting 10 again tells the listener a second time,
    // while the two refused operations tell nothing. Here even zero diamonds are refused, unlike
    // with the plain value.
    EXPECT_EQ(heard, "10 10 ");
    funds.ResetMax({});
    EXPECT_TRUE(funds.AddWithConversion({Diamond, 5}));
    EXPECT_EQ(funds.Amount(), 510);
    // The new limits leave the amount of 510 alone until the next change. Subtracting 3 gives 507,
    // which is then brought into the limits; as the minimum 0 lies above the maximum -5, the
    // minimum wins.
    funds.ResetMax(-5);
    funds.ResetMin(0);
    EXPECT_EQ(funds.Amount(), 510);
    funds.Subtract(3);
    EXPECT_EQ(funds.Amount(), 0);

    MonetaryValueClassBased diamonds(Diamond, 1);
    // The plain value accepts this same sum and cuts it, but the class refuses it and keeps its 1
    // diamond.
    EXPECT_FALSE(diamonds.AddWithConversion({Coin, 150}));
    using enum MonetaryValueComparisionResults;
    EXPECT_EQ(diamonds.CompareToInDetail(funds), Incompatible);
    EXPECT_EQ(diamonds.CompareToInDetail(Money(Diamond, 7)), CompatibleFirstLess);
}

TEST_F(MoneyTest, AddOrCreateKeepsWhatCantBeAddedTo) {
    const auto created = MonetaryValueClassBased::AddOrCreate(nullptr, {Diamond, 3});
    ASSERT_TRUE(created.Success());
    const auto refused = MonetaryValueClassBased::AddOrCreate(created.Value(), {Coin, 3});
    EXPECT_FALSE(refused.Success());
    EXPECT_EQ(refused.Exception().Message(), "Cannot Add");
    // A failed result still carries the old object, so a caller that stores the value either way
    // doesn't lose its funds.
    EXPECT_EQ(refused.Value(), created.Value());
    EXPECT_EQ(refused.Value()->Amount(), 3);
}

TEST_F(MoneyTest, SumsComponentsInTheCurrencyOfTheFirst) {
    using enum MonetaryValuesForComponentsComponentTypes;
    MonetaryValuesForComponents coinsFirst, diamondsFirst;
    EXPECT_EQ(coinsFirst.GetSum(), Money::Free());
    coinsFirst.Add(Aquarium, {Coin, 300});
    coinsFirst.Add(Creature, {Diamond, 2});
    // The component added first decides the currency: 300 coins and 2 diamonds give 500 coins
    // here, while below 2 diamonds and 300 coins give 5 diamonds.
    EXPECT_EQ(coinsFirst.GetSum(), Money(Coin, 500));
    EXPECT_EQ(diamondsFirst.Add(Creature, {Diamond, 2}).MonetaryValue, Money::Free());
    diamondsFirst.Add(Aquarium, {Coin, 250});
    // Add returns what the component held before, so this gives 250 although it now holds 300. The
    // game points after it can't be combined with coins and leave the 300 as they are.
    EXPECT_EQ(diamondsFirst.Add(Aquarium, {Coin, 50}).MonetaryValue, Money(Coin, 250));
    diamondsFirst.Add(Aquarium, {GamePoint, 5});
    EXPECT_EQ(diamondsFirst.GetSum(), Money(Diamond, 5));
}

} // namespace
} // namespace kt7
