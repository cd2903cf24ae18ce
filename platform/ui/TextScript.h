#pragma once

#include <cstddef>
#include <string_view>

namespace platform {

struct ShapedText;

// The character at a byte, which moves behind it. A damaged text gives U+FFFD and goes on.
char32_t NextCharacter(std::string_view text, size_t& at);
bool IsMark(char32_t character); // combines with the one before
// Notes behind which glyphs a line may end: after spaces and hyphens, and between Japanese characters, but not before
// closing marks, small kana and the long-vowel mark, nor after opening brackets. Korean and Latin words stay whole.
void MarkBreaks(std::string_view text, ShapedText& shaped);

} // namespace platform
