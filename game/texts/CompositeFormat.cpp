/*
 * Fills numbered placeholders in one pass from left to right: text up to the next brace is copied,
 * then the brace is read as a doubled brace or as a placeholder. Inserted texts go straight to the
 * result and aren't searched again, so braces in them stay as they are. The first syntax error
 * discards what was built so far.
 */
#include "game/texts/CompositeFormat.h"

#include "core/texts/Utf16.h"

#include <charconv>

namespace kt7 {

namespace {

constexpr int MaxWidth = 1000;

// Reads a number at the beginning of the text and removes it from there.
bool TakeNumber(std::string_view& text, int& number) {
    // from_chars accepts a minus sign but no leading space or plus sign, so "{ 0}" is invalid. A
    // number too large for an int fails as well.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) return false;
    text.remove_prefix(static_cast<size_t>(end - text.data()));
    return true;
}

} // namespace

std::optional<std::string> FillComposite(std::string_view format, size_t parameterCount,
                                         const std::function<std::string(size_t index)>& textOf) {
    std::string filled;
    filled.reserve(format.size() + 16);
    while (!format.empty()) {
        size_t brace = 0;
        while (brace < format.size() && format[brace] != '{' && format[brace] != '}') ++brace;
        filled += format.substr(0, brace);
        if (brace == format.size()) break;
        format.remove_prefix(brace);
        if (format.starts_with("{{") || format.starts_with("}}")) {
            filled += format[0];
            format.remove_prefix(2);
            continue;
        }
        if (format[0] == '}') return {};
        int index = -1, width = 0;
        format.remove_prefix(1);
        if (!TakeNumber(format, index) || index < 0 || static_cast<size_t>(index) >= parameterCount) return {};
        if (format.starts_with(',')) {
            format.remove_prefix(1);
            // Checked before std::abs below, which would overflow for the smallest int. The limit
            // also bounds the padding.
            if (!TakeNumber(format, width) || width < -MaxWidth || width > MaxWidth) return {};
        }
        if (!format.starts_with('}')) return {};
        format.remove_prefix(1);

        const std::string text = textOf(static_cast<size_t>(index));
        // For "{0,5}" and the text "42", length is 2 and wanted is 5, so 3 spaces go in front. A
        // text longer than wanted is never cut.
        const size_t length = width == 0 ? 0 : Utf16Length(text), wanted = static_cast<size_t>(std::abs(width));
        const std::string padding(length < wanted ? wanted - length : 0, ' ');
        filled += width > 0 ? padding + text : text + padding;
    }
    return filled;
}

} // namespace kt7
