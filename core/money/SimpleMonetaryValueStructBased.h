#pragma once

#include "core/enums/Currencies.h"
#include "core/enums/RoundingOptions.h"
#include "core/values/BigInt.h"

#include <cstdint>
#include <string>
#include <tuple>
#include <utility>

namespace kt7 {

class IMonetaryValue;
class IUIContext;

// A price, payment or reward: an amount in one currency. Operations that combine two values answer false and change
// nothing when the currencies can't be combined; an amount of zero goes with every currency and takes over the other's.
class SimpleMonetaryValueStructBased {
public:
    Currencies Currency = Currencies::Coin;
    BigInt Amount;

    SimpleMonetaryValueStructBased() = default;
    SimpleMonetaryValueStructBased(Currencies currency, BigInt amount)
        : Currency(currency), Amount(std::move(amount)) {}
    explicit SimpleMonetaryValueStructBased(const IMonetaryValue& value);

    // No cost; no price applies; the price is watching an advertisement. In sums the latter two are ordinary values.
    static SimpleMonetaryValueStructBased Free() { return {}; }
    static SimpleMonetaryValueStructBased NotApplicable() { return {Currencies::SkillPoint, -2'147'483'648}; }
    static SimpleMonetaryValueStructBased WatchAd() { return {Currencies::SkillPoint, -2'147'483'647}; }

    bool IsNotApplicable() const { return *this == NotApplicable(); }
    bool IsWatchAd() const { return *this == WatchAd(); }
    bool IsZero() const { return Amount.IsZero(); }
    bool IsRealAmount() const { return !IsZero() && !IsNotApplicable() && !IsWatchAd(); }
    // The nearest limit when it doesn't fit.
    int32_t AmountAsInt() const { return Amount.ToClamped<int32_t>(); }
    bool IsCompatible(const SimpleMonetaryValueStructBased& other) const { return Currency == other.Currency; }

    bool Add(const SimpleMonetaryValueStructBased& other);
    bool Subtract(const SimpleMonetaryValueStructBased& other);
    // These also combine coins with diamonds, in this value's currency; diamonds are cut to whole ones.
    bool AddWithConversion(const SimpleMonetaryValueStructBased& other);
    bool SubtractWithConversion(const SimpleMonetaryValueStructBased& other);
    bool MultiplyBy(float multiplier, RoundingOptions roundingOption = RoundingOptions::RoundArithmetic);

    // Diamonds as coins or coins as whole diamonds; everything else as it is.
    SimpleMonetaryValueStructBased ForceToCoinsIfPossible() const;
    SimpleMonetaryValueStructBased ForceToDiamondsIfPossible() const;

    std::string GetText(const IUIContext& uiContext, bool includeCurrency, bool forceSigns = false) const;

    auto Members() const { return std::tie(Currency, Amount); }
    bool operator==(const SimpleMonetaryValueStructBased&) const = default;
};

} // namespace kt7
