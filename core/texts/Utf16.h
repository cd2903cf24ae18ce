#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace kt7 {

// Texts are UTF-8; where a length, a position or an order counts in 16-bit units, it is counted here.
// Malformed bytes count as one unit each and read as U+FFFD.

std::size_t Utf16Length(std::string_view text);
// The longest beginning of at most `maxUnits` units that ends between two characters.
std::string_view Utf16Prefix(std::string_view text, std::size_t maxUnits);
// Negative, 0 or positive: the order by 16-bit units. Nothing orders by it so far.
int Utf16Compare(std::string_view a, std::string_view b);

std::u16string ToUtf16(std::string_view text);
// A half of a surrogate pair without the other becomes U+FFFD.
std::string FromUtf16(std::u16string_view text);

// Reads the character at the beginning of `text`, which must not be empty, and removes its bytes.
char32_t TakeCharacter(std::string_view& text);
void AppendUtf8(std::string& text, char32_t character);
// The text with U+FFFD in the place of malformed bytes.
std::string ValidUtf8(std::string_view text);

} // namespace kt7
