#pragma once

#include "core/enums/SupportedLanguages.h"

#include <string_view>

namespace kt7 {

// How a language writes numbers, dates and times. In the patterns, runs of d, M, y, h, H, m, s, f and t stand for
// parts.
struct CultureInfo {
    std::string_view Name; // "de-DE"
    std::string_view ShortDatePattern, ShortTimePattern;
    std::string_view AMDesignator, PMDesignator;
    std::string_view DecimalSign, GroupSign; // of thousands
    bool PercentFirst = false;               // "%10"
};

namespace SupportedLanguagesExtensions {

// English for values that aren't listed.
const CultureInfo& GetCultureInfo(SupportedLanguages language);

} // namespace SupportedLanguagesExtensions
} // namespace kt7
