#pragma once

#include "core/enums/SupportedLanguages.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/LocalizedString.h"

#include <string>

// How values are written within phrases
namespace kt7 {

bool IsWholeNumber(const LocalisationValue& value);
// False for anything but whole numbers.
bool IsZero(const LocalisationValue& value);
bool IsOne(const LocalisationValue& value);

std::string GetDefaultStringRepresentation(const LocalisationValue& value);
std::string FormattedObject(const LocalisationFormattingParameter& parameter);

// Writes exactly `decimalPlaces` decimals; halves are rounded away from zero. With `forceSign`, the number begins with
// "+", "-" or "±".
std::string FormatFractional(double value, int decimalPlaces, bool forceSign, SupportedLanguages language);

// Writes a whole number of any size, with at least `minDigits` digits and without separators.
class LocalisationParameterFormatterInteger final : public ILocalisationParameterFormatter {
public:
    explicit LocalisationParameterFormatterInteger(int minDigits = 1, bool forceSign = false)
        : minDigits_(minDigits), forceSign_(forceSign) {}
    std::string Get(const LocalisationValue& value) const override;

private:
    int minDigits_;
    bool forceSign_;
};

// Writes a whole number. From five digits on, they are grouped as usual in the language.
class LocalisationParameterFormatterGrouped final : public ILocalisationParameterFormatter {
public:
    LocalisationParameterFormatterGrouped(LocalizedStringContext context, bool forceSign)
        : context_(context), forceSign_(forceSign) {}
    std::string Get(const LocalisationValue& value) const override;

private:
    LocalizedStringContext context_;
    bool forceSign_;
};

class LocalisationParameterFormatterFractional final : public ILocalisationParameterFormatter {
public:
    LocalisationParameterFormatterFractional(LocalizedStringContext context, int decimalPlaces, bool forceSign = false)
        : context_(context), decimalPlaces_(decimalPlaces), forceSign_(forceSign) {}
    std::string Get(const LocalisationValue& value) const override;

private:
    LocalizedStringContext context_; // provides the current language
    int decimalPlaces_;
    bool forceSign_;
};

// Writes a text, whether fixed or localised.
class LocalisationParameterFormatterString final : public ILocalisationParameterFormatter {
public:
    std::string Get(const LocalisationValue& value) const override { return GetDefaultStringRepresentation(value); }
};

} // namespace kt7
