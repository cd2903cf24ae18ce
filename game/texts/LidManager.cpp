/*
 * Turns text ids and numbers into texts in the current language. A value is usually first paired
 * with a formatter as a Parameter, which then goes into a LocalizedString or is formatted at once
 * by FormattedObject. Methods that return Text hand out a shared object to be read later, while
 * those that return std::string read the text during the call. GetIntAsString, GetIntAsIString and
 * GetBigIntegerAsString all end in GetBigIntegerAsIString, so the rules for bounds and large
 * numbers stand in one place.
 */
#include "game/texts/LidManager.h"

#include "core/dates/CultureInfo.h"
#include "core/managers/IInjectionManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/ILocalisationManager.h"
#include "core/texts/StringHelper.h"
#include "game/texts/ParameterFormatters.h"

#include <algorithm>

namespace kt7 {

using Text = ILidManager::Text;
using Parameter = ILidManager::Parameter;

namespace {

using Formatter = std::shared_ptr<const ILocalisationParameterFormatter>;

// Made on the first call and then shared by the parameters for plain strings and for phrases. It
// needs no context, unlike the number formatters.
const Formatter& StringFormatter() {
    static const Formatter formatter = std::make_shared<LocalisationParameterFormatterString>();
    return formatter;
}

} // namespace

LidManager::LidManager() = default;
LidManager::~LidManager() = default;

// The context is made on first use, not in the constructor, because InjectionManager() is
// dereferenced here and must be set by then. Callers get a copy of the stored context.
LocalizedStringContext LidManager::Context() {
    if (!context_) context_.emplace(*InjectionManager());
    return *context_;
}

Text LidManager::GetLocalizedString(std::string_view lid) {
    return std::make_shared<const LocalizedString>(std::string(lid), Context());
}
Text LidManager::GetLocalizedString(std::string_view lid, std::vector<Parameter> parameters) {
    return std::make_shared<const LocalizedString>(std::string(lid), Context(), std::move(parameters));
}

std::string LidManager::Read(std::string_view lid, std::vector<Parameter> parameters) {
    return LocalizedString(std::string(lid), Context(), std::move(parameters)).Value();
}

Parameter LidManager::GetIntegerAsFormattingParameter(int value, bool forceSigns) {
    return {int64_t(value), std::make_shared<LocalisationParameterFormatterGrouped>(Context(), forceSigns)};
}
Parameter LidManager::GetBigIntegerAsFormattingParameter(const BigInt& value, bool forceSigns) {
    return {value, std::make_shared<LocalisationParameterFormatterGrouped>(Context(), forceSigns)};
}
Parameter LidManager::GetDoubleAsFormattingParameter(double value, int decimalPlaces, bool forceSigns) {
    return {value, std::make_shared<LocalisationParameterFormatterFractional>(Context(), decimalPlaces, forceSigns)};
}
Parameter LidManager::GetStringAsFormattingParameter(std::string value) {
    return {std::move(value), StringFormatter()};
}
Parameter LidManager::GetIStringAsFormattingParameter(Text value) { return {std::move(value), StringFormatter()}; }

// The check for a price that isn't applicable comes first, so its Amount is never formatted.
// Otherwise 5 coins with includeCurrency give "5", a non-breaking space and the phrase
// "general.coins", which also receives the amount as its parameter.
std::string LidManager::GetMonetaryValue(const Price& monetaryValue, bool includeCurrency, bool forceSigns) {
    if (monetaryValue.IsNotApplicable()) return GetNotApplicable(includeCurrency)->Value();
    const Parameter amount = GetBigIntegerAsFormattingParameter(monetaryValue.Amount, forceSigns);
    std::string text = FormattedObject(amount);
    if (!includeCurrency) return text;
    const auto currencyLid = [&]() -> std::string_view {
        switch (monetaryValue.Currency) {
        case Currencies::Coin: return "general.coins";
        case Currencies::Diamond: return "general.diamonds";
        case Currencies::GamePoint: return "general.gamepoints";
        case Currencies::SkillPoint: return "general.skillpoints";
        default: return "general.unknown";
        }
    };
    return text.append(StringHelper::WhitespaceNonBreakable).append(Read(currencyLid(), {amount}));
}

std::string LidManager::GetDoubleAsString(double value, int decimalPlaces, bool forceSigns) {
    return FormatFractional(value, decimalPlaces, forceSigns, Context().LocalisationManager()->CurrentLanguage());
}

// The value is a fraction and isn't clamped: 0.25 with no decimal places gives 25, and 1.5 gives
// 150.
std::string LidManager::GetDoubleFrom0To1AsPercentString(double value, int decimalPlaces,
                                                         PercentageOptions percentageOption, bool forceSigns) {
    std::string text = GetDoubleAsString(value * 100, decimalPlaces, forceSigns);
    const bool spaced = percentageOption == PercentageOptions::Spaced;
    // Any option other than Spaced and Unspaced gives the bare number without a percent sign.
    if (!spaced && percentageOption != PercentageOptions::Unspaced) return text;
    const std::string sign = GetLocalizedString("general.unit.percent")->Value();
    // The percent sign goes before the first digit and thus behind a plus or minus, so "-25"
    // becomes "-%25", with no space even for Spaced. Without a digit, find_first_of returns npos,
    // which std::min turns into the end of the text.
    if (SupportedLanguagesExtensions::GetCultureInfo(Context().LocalisationManager()->CurrentLanguage()).PercentFirst)
        return text.insert(std::min(text.find_first_of("0123456789"), text.size()), sign);
    if (spaced) text += StringHelper::WhitespaceNonBreakable;
    return text + sign;
}

std::string LidManager::GetIntAsString(int value, bool forceSigns, std::optional<int> min, std::optional<int> max) {
    return GetIntAsIString(value, forceSigns, min, max)->Value();
}

Text LidManager::GetIntAsIString(int value, bool forceSigns, std::optional<int> min, std::optional<int> max) {
    return GetBigIntegerAsIString(value, forceSigns, min, max);
}

std::string LidManager::GetBigIntegerAsString(const BigInt& value, bool forceSigns, const std::optional<BigInt>& min,
                                              const std::optional<BigInt>& max) {
    return GetBigIntegerAsIString(value, forceSigns, min, max)->Value();
}

Text LidManager::GetBigIntegerAsIString(const BigInt& value, bool forceSigns, const std::optional<BigInt>& min,
                                        const std::optional<BigInt>& max) {
    // Both bounds are inclusive: with a min of 1, the value 1 is shown as itself and 0 becomes
    // "general.lessthan" with 1. The lower bound is tested first.
    if (min && value < *min)
        return GetLocalizedString("general.lessthan", {GetBigIntegerAsFormattingParameter(*min, forceSigns)});
    if (max && value > *max)
        return GetLocalizedString("general.greaterthan", {GetBigIntegerAsFormattingParameter(*max, forceSigns)});
    const Parameter number = GetBigIntegerAsFormattingParameter(value, forceSigns);
    // Languages group the digits of large numbers differently, so the text must follow a change of language.
    constexpr int Large = 10000;
    // 9999 still becomes a direct string, while 10000 and -10000 become phrases.
    if (value >= Large || value <= -Large) return GetLocalizedString("general.largenumber", {number});
    return AsDirectString(FormattedObject(number));
}

} // namespace kt7
