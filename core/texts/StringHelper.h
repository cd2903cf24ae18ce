#pragma once

#include <string>
#include <string_view>

// Separators, and comparisons by the text alone, without any language.
namespace kt7::StringHelper {

inline constexpr std::string_view NewLine = "\n";
inline constexpr std::string_view Whitespace = " ";
inline constexpr std::string_view WhitespaceNonBreakable = "\u00A0";
inline constexpr std::string_view Dash = " - ";
inline constexpr std::string_view PlusWithWhitespace = " + ";
inline constexpr std::string_view CommaWithWhitespace = ", ";
inline constexpr std::string_view Hash = "#";

// Negative, 0 or positive. Nothing orders by it so far.
int CompareOrdinal(std::string_view aString, std::string_view bString);
inline bool EqualsOrdinal(std::string_view aString, std::string_view bString) { return aString == bString; }
inline bool StartsWith(std::string_view aString, std::string_view start) { return aString.starts_with(start); }
inline bool EndsWith(std::string_view aString, std::string_view ending) { return aString.ends_with(ending); }
// At most so many 16-bit units, never a part of a character. Nothing uses it so far.
std::string CutOffIfNeeded(std::string_view str, int maxLength);

// Turns each backslash with an n into a line break: phrases are written on one line.
std::string UnescapeLinebreak(std::string text);

} // namespace kt7::StringHelper
