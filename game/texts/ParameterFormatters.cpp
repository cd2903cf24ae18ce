/*
 * Turns the values of phrase parameters into text, with signs, leading zeros, digit groups and
 * decimals. Each formatter handles the number types that it is for and passes other values to the
 * default representation. Numbers are processed as strings of digits, so whole numbers of any size
 * work and rounding is decimal. The language matters only for the group and decimal signs, and is
 * looked up at each call, so a change of language shows in the next text.
 */
#include "game/texts/ParameterFormatters.h"

#include "core/dates/CultureInfo.h"
#include "core/texts/ILocalisationManager.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace kt7 {

namespace {

// The sign of a number doesn't count: 1500 and -1500 stay as they are, 15000 is grouped.
constexpr size_t FewestGrouped = 5; // digits

SupportedLanguages LanguageOf(const LocalizedStringContext& context) {
    const ILocalisationManager* const localisation = context.LocalisationManager();
    return localisation ? localisation->CurrentLanguage() : SupportedLanguages::English;
}

std::string_view SignOf(int sign, bool forceSign) {
    if (sign < 0) return "-";
    if (!forceSign) return {};
    // A forced sign for zero is "±", since zero is neither a gain nor a loss.
    return sign > 0 ? "+" : "±";
}

// Rounds to this number of decimal places, halves up. Returns all digits without the decimal point.
std::string RoundDigits(std::string digits, size_t decimalPlaces) {
    // Without a point, find returns npos, and the minimum makes the whole text the integer part.
    const size_t point = std::min(digits.find('.'), digits.size());
    std::string decimals = point < digits.size() ? digits.substr(point + 1) : std::string();
    std::string rounded = digits.substr(0, point);
    // The first dropped digit alone decides. For "2.675" and 2 places it is '5', so "267" becomes
    // "268".
    const bool up = decimals.size() > decimalPlaces && decimals[decimalPlaces] >= '5';
    decimals.resize(decimalPlaces, '0');
    rounded += decimals;
    if (!up) return rounded;
    // Carries the one to the left through all nines.
    for (size_t i = rounded.size(); i-- > 0;) {
        if (rounded[i] != '9') {
            ++rounded[i];
            return rounded;
        }
        rounded[i] = '0';
    }
    // Only nines were there, so the number gets one digit more: "9.99" with 1 place becomes "99",
    // then "00", then "100", which the caller writes as 10.0.
    return "1" + rounded;
}

} // namespace

bool IsWholeNumber(const LocalisationValue& value) {
    return std::holds_alternative<int64_t>(value) || std::holds_alternative<BigInt>(value);
}

bool IsZero(const LocalisationValue& value) {
    const auto* number = std::get_if<int64_t>(&value);
    const auto* large = std::get_if<BigInt>(&value);
    return (number && *number == 0) || (large && large->IsZero());
}

bool IsOne(const LocalisationValue& value) {
    const auto* number = std::get_if<int64_t>(&value);
    const auto* large = std::get_if<BigInt>(&value);
    return (number && *number == 1) || (large && *large == 1);
}

std::string GetDefaultStringRepresentation(const LocalisationValue& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    // A null text counts as empty.
    if (const auto* text = std::get_if<std::shared_ptr<const IString>>(&value)) return *text ? (*text)->Value() : "";
    if (const auto* number = std::get_if<int64_t>(&value)) return std::to_string(*number);
    if (const auto* number = std::get_if<BigInt>(&value)) return number->ToString();
    if (const auto* number = std::get_if<double>(&value)) return fmt::format("{}", *number);
    return {};
}

std::string FormattedObject(const LocalisationFormattingParameter& parameter) {
    return parameter.Formatter ? parameter.Formatter->Get(parameter.Object)
                               : GetDefaultStringRepresentation(parameter.Object);
}

std::string LocalisationParameterFormatterInteger::Get(const LocalisationValue& value) const {
    if (!IsWholeNumber(value)) return GetDefaultStringRepresentation(value);
    std::string digits = GetDefaultStringRepresentation(value);
    const bool negative = digits.starts_with('-');
    if (!forceSign_ && !negative && minDigits_ <= 1) return digits;
    // The minus is taken off before the zeros are added, so that they come between it and the
    // digits: -5 with 3 digits becomes "-005".
    if (negative) digits.erase(0, 1);
    const std::string zeros(std::max(minDigits_ - static_cast<int>(digits.size()), 0), '0');
    return std::string(SignOf(negative ? -1 : IsZero(value) ? 0 : 1, forceSign_)) + zeros + digits;
}

std::string LocalisationParameterFormatterGrouped::Get(const LocalisationValue& value) const {
    std::string text = LocalisationParameterFormatterInteger(1, forceSign_).Get(value);
    const size_t first = text.find_first_of("0123456789");
    // The type is tested first because other values may contain no digit, and `first` would then
    // be npos.
    if (!IsWholeNumber(value) || text.size() - first < FewestGrouped) return text;
    const std::string_view sign = SupportedLanguagesExtensions::GetCultureInfo(LanguageOf(context_)).GroupSign;
    // Works from the end, so that inserted signs don't shift the places still to come. 1234567
    // gets a sign at 4, then at 1. The loop stops when at most three digits are left, so none is
    // put before the first digit.
    for (size_t end = text.size(); end > first + 3;) text.insert(end -= 3, sign);
    return text;
}

std::string LocalisationParameterFormatterFractional::Get(const LocalisationValue& value) const {
    const auto* number = std::get_if<double>(&value);
    return number ? FormatFractional(*number, decimalPlaces_, forceSign_, LanguageOf(context_))
                  : GetDefaultStringRepresentation(value);
}

std::string FormatFractional(double value, int decimalPlaces, bool forceSign, SupportedLanguages language) {
    if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "∞" : "-∞";
    char buffer[400];
    // Without a precision, to_chars gives the shortest digits that read back as the same double.
    // So 2.675 is rounded as it is written, not as its slightly smaller binary value. Even the
    // longest such text fits into the buffer.
    const auto end = std::to_chars(buffer, buffer + sizeof buffer, std::abs(value), std::chars_format::fixed).ptr;
    const auto places = static_cast<size_t>(std::max(decimalPlaces, 0));
    std::string digits = RoundDigits(std::string(buffer, end), places);
    // Tested after rounding, so that -0.04 with 1 place becomes "0.0" without a minus.
    const bool isZero = digits.find_first_not_of('0') == std::string::npos;
    if (places > 0)
        digits.insert(digits.size() - places, SupportedLanguagesExtensions::GetCultureInfo(language).DecimalSign);
    return std::string(SignOf(isZero ? 0 : value > 0 ? 1 : -1, forceSign)) + digits;
}

} // namespace kt7
