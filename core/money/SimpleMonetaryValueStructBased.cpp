#include "core/money/SimpleMonetaryValueStructBased.h"

#include "core/helpers/RoundingHelper.h"
#include "core/money/CurrencyExtensions.h"
#include "core/money/IMonetaryValue.h"
#include "core/texts/IPhrases.h"
#include "core/ui/IUIContext.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

namespace {

BigInt Factor() { return CurrencyExtensions::FactorDiamondsToCoins(); }

// Divides two integers and rounds the result. `denominator` must be positive.
BigInt DivideRounded(const BigInt& numerator, const BigInt& denominator, RoundingOptions option) {
    const BigInt whole = numerator / denominator;
    const BigInt rest = numerator % denominator;
    const int away = rest.Sign();
    if (away == 0) return whole;
    if (option == RoundingOptions::RoundUp) return away > 0 ? whole + 1 : whole;
    if (option == RoundingOptions::RoundDown) return away < 0 ? whole - 1 : whole;
    const BigInt twice = rest.Abs() * 2;
    const bool odd = !(whole % 2).IsZero();
    return twice > denominator || (twice == denominator && odd) ? whole + away : whole;
}

// Computes with the exact value of `multiplier` and rounds only the product.
BigInt MultiplyExactly(const BigInt& amount, float multiplier, RoundingOptions option) {
    int exponent = 0;
    const BigInt mantissa = static_cast<int64_t>(std::ldexp(std::frexp(multiplier, &exponent), 24));
    exponent -= 24; // multiplier = mantissa * 2^exponent
    BigInt power = 1;
    for (int left = std::abs(exponent); left > 0; left -= 30) power *= int64_t(1) << std::min(left, 30);
    if (exponent >= 0) return amount * mantissa * power;
    return DivideRounded(amount * mantissa, power, option);
}

} // namespace

SimpleMonetaryValueStructBased::SimpleMonetaryValueStructBased(const IMonetaryValue& value)
    : Currency(value.Currency()), Amount(value.Amount()) {}

bool SimpleMonetaryValueStructBased::Add(const SimpleMonetaryValueStructBased& other) {
    if (Currency == other.Currency) {
        Amount += other.Amount;
        return true;
    }
    if (!IsZero()) return other.IsZero();
    *this = other;
    return true;
}

bool SimpleMonetaryValueStructBased::Subtract(const SimpleMonetaryValueStructBased& other) {
    return Add({other.Currency, -other.Amount});
}

bool SimpleMonetaryValueStructBased::AddWithConversion(const SimpleMonetaryValueStructBased& other) {
    if (Add(other)) return true;
    if (Currency == Currencies::Coin && other.Currency == Currencies::Diamond) {
        Amount += other.Amount * Factor();
        return true;
    }
    if (Currency == Currencies::Diamond && other.Currency == Currencies::Coin) {
        const BigInt factor = Factor();
        Amount = (Amount * factor + other.Amount) / factor;
        return true;
    }
    return false;
}

bool SimpleMonetaryValueStructBased::SubtractWithConversion(const SimpleMonetaryValueStructBased& other) {
    return AddWithConversion({other.Currency, -other.Amount});
}

bool SimpleMonetaryValueStructBased::MultiplyBy(float multiplier, RoundingOptions roundingOption) {
    // Single precision holds every whole number up to here; beyond it coins would get lost.
    constexpr float largestWhole = 1 << 24;
    const float product = multiplier * static_cast<float>(Amount.ToDouble());
    if (!std::isfinite(multiplier) || (Amount.Abs() <= BigInt(1 << 24) && std::abs(product) <= largestWhole))
        Amount = RoundingHelper::RoundToInt(product, roundingOption);
    else
        Amount = MultiplyExactly(Amount, multiplier, roundingOption);
    return true;
}

SimpleMonetaryValueStructBased SimpleMonetaryValueStructBased::ForceToCoinsIfPossible() const {
    if (Currency != Currencies::Diamond) return *this;
    return {Currencies::Coin, Amount * Factor()};
}

SimpleMonetaryValueStructBased SimpleMonetaryValueStructBased::ForceToDiamondsIfPossible() const {
    if (Currency != Currencies::Coin) return *this;
    return {Currencies::Diamond, Amount / Factor()};
}

std::string SimpleMonetaryValueStructBased::GetText(const IUIContext& uiContext, bool includeCurrency,
                                                    bool forceSigns) const {
    return uiContext.Phrases()->GetMonetaryValue(*this, includeCurrency, forceSigns);
}

} // namespace kt7
