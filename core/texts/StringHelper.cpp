#include "core/texts/StringHelper.h"

#include "core/results/Failures.h"
#include "core/texts/Utf16.h"

namespace kt7::StringHelper {

int CompareOrdinal(std::string_view aString, std::string_view bString) { return Utf16Compare(aString, bString); }

std::string CutOffIfNeeded(std::string_view str, int maxLength) {
    if (maxLength < 0) throw ArgumentException("a text can't have a negative length");
    return std::string(Utf16Prefix(str, static_cast<size_t>(maxLength)));
}

std::string UnescapeLinebreak(std::string text) {
    for (size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}

} // namespace kt7::StringHelper
