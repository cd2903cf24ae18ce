#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace platform {

struct ShapedText;

// The character at a byte, which moves behind it. A damaged text gives U+FFFD and goes on.
char32_t NextCharacter(std::string_view text, size_t& at);
bool IsMark(char32_t character); // combines with the one before
// For each byte how deep it lies in text of the other direction; odd: from right to left. Empty: nowhere.
std::vector<uint8_t> LevelsOf(std::string_view text);
// Notes behind which glyphs a line may end: after spaces and hyphens, and between Japanese characters, but not before
// closing marks, small kana and the long-vowel mark, nor after opening brackets. Korean and Latin words stay whole.
void MarkBreaks(std::string_view text, ShapedText& shaped);

} // namespace platform
