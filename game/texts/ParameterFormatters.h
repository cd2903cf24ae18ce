#pragma once

#include "core/enums/SupportedLanguages.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/LocalizedString.h"

#include <string>

// How values read within phrases. A formatter leaves values of other kinds as they read by themselves.
namespace kt7 {

bool IsWholeNumber(const LocalisationValue& value);
// Of whole numbers only.
bool IsZero(const LocalisationValue& value);
bool IsOne(const LocalisationValue& value);

// As the value reads by itself; a missing one is empty.
std::string GetDefaultStringRepresentation(const LocalisationValue& value);
std::string FormattedObject(const LocalisationFormattingParameter& parameter);

// Exactly so many decimals, halves rounded away from zero. With forced signs "+", "-" or "±" stands before the number.
std::string FormatFractional(double value, int decimalPlaces, bool forceSign, SupportedLanguages language);

// The digits of a whole number of any size, at least so many, without separators between them.
class LocalisationParameterFormatterInteger final : public ILocalisationParameterFormatter {
public:
    explicit LocalisationParameterFormatterInteger(int minDigits = 1, bool forceSign = false)
        : minDigits_(minDigits), forceSign_(forceSign) {}
    std::string Get(const LocalisationValue& value) const override;

private:
    int minDigits_;
    bool forceSign_;
};

// An amount. From five digits on they stand in groups, as the language writes them.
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
    LocalizedStringContext context_; // knows the language of the moment
    int decimalPlaces_;
    bool forceSign_;
};

// Texts, literal or localised.
class LocalisationParameterFormatterString final : public ILocalisationParameterFormatter {
public:
    std::string Get(const LocalisationValue& value) const override { return GetDefaultStringRepresentation(value); }
};

} // namespace kt7
