/*
 * Splits the text of a phrase file into keys and phrases, and finds references and platform
 * endings within them. Reading works on the given text itself: escapes are replaced in place and
 * the callbacks get views into it, so no phrase is copied here. The views hold only as long as
 * that text is neither changed nor destroyed.
 */
#include "game/texts/PhraseFile.h"

#include "core/targets/BuildTarget.h"

#include <algorithm>
#include <cctype>

namespace kt7 {

namespace {

// Trimming a line such as "key = " removes its last space, so an empty phrase is recognised by the
// shorter separator.
constexpr std::string_view Separator = " = ", SeparatorBeforeNothing = " =", Comment = "//";
constexpr std::string_view NoBreakSpace = "\u00a0", WideSpace = "\u3000", ByteOrderMark = "\ufeff";

bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

std::string_view Trim(std::string_view text) {
    // Repeats until a round removes nothing, since the kinds of spaces may be mixed.
    for (;;) {
        const size_t before = text.size();
        while (!text.empty() && IsSpace(text.front())) text.remove_prefix(1);
        while (!text.empty() && IsSpace(text.back())) text.remove_suffix(1);
        // In UTF-8 these spaces have several bytes, so they are compared as strings and not by
        // IsSpace.
        for (const std::string_view space : {NoBreakSpace, WideSpace}) {
            if (text.starts_with(space)) text.remove_prefix(space.size());
            if (text.ends_with(space)) text.remove_suffix(space.size());
        }
        if (text.size() == before) return text;
    }
}

// Replaces "\ " and "&nbsp;" in place by the characters that they stand for, which are shorter. Returns the result.
std::string_view ReplaceEscapes(char* begin, size_t length) {
    const std::string_view text(begin, length);
    if (text.find('\\') == text.npos && text.find('&') == text.npos) return text;
    // Reading and writing share the buffer. `to` can't overtake `from`, as 2 bytes become 1 and 6
    // become 2, so nothing is overwritten before it is read.
    char* to = begin;
    for (size_t from = 0; from < length;) {
        const std::string_view rest = text.substr(from);
        if (rest.starts_with("\\ ")) {
            *to++ = ' ';
            from += 2;
        } else if (rest.starts_with("&nbsp;")) {
            for (const char c : NoBreakSpace) *to++ = c;
            from += 6;
        } else {
            *to++ = begin[from++];
        }
    }
    return {begin, static_cast<size_t>(to - begin)};
}

bool IsPartOfKey(char c) {
    const auto byte = static_cast<unsigned char>(c);
    // Bytes from 0x80 on belong to UTF-8 characters beyond ASCII, which keys may contain. The cast
    // matters because isalnum is undefined for negative values.
    return byte >= 0x80 || std::isalnum(byte) || c == '_' || c == '.';
}

} // namespace

void ReadPhrases(std::string& file,
                 const std::function<void(int line, std::string_view key, std::string_view phrase)>& add,
                 const std::function<void(int line, std::string_view text)>& ignored) {
    std::string_view rest = file;
    if (rest.starts_with(ByteOrderMark)) rest.remove_prefix(ByteOrderMark.size());
    for (int number = 1; !rest.empty(); ++number) {
        size_t end = rest.find('\n');
        // The line ends at whichever comes first, and the search for '\r' stays within the line.
        // Without either, `end` is npos and the rest is the last line.
        end = std::min(end, rest.substr(0, end).find('\r'));
        const std::string_view whole = rest.substr(0, end);
        std::string_view line = Trim(whole);
        if (line.ends_with('\\') && line.data() + line.size() < whole.data() + whole.size())
            line = {line.data(), line.size() + 1}; // Trim has removed an escaped space at the end
        // "\r\n" is skipped as one line end. Counted as two, it would make the line numbers in
        // messages wrong.
        rest.remove_prefix(end == std::string_view::npos ? rest.size() : end + (rest.substr(end, 2) == "\r\n" ? 2 : 1));
        if (line.empty() || line.starts_with(Comment)) continue;

        std::string_view separator = Separator;
        size_t at = line.find(separator);
        if (at == std::string_view::npos) at = line.find(separator = SeparatorBeforeNothing);
        // With a second separator, as in "a = b = c", it would be unclear where the key ends, so
        // the line is reported instead.
        if (at == std::string_view::npos || line.find(separator, at + separator.size()) != std::string_view::npos) {
            ignored(number, line);
            continue;
        }
        const std::string_view phrase = line.substr(at + separator.size());
        // The views are read-only, so the phrase's offset is used to get a writable pointer into
        // `file`. Only the phrase's own bytes change, and `rest` begins behind them.
        add(number, line.substr(0, at), ReplaceEscapes(file.data() + (phrase.data() - file.data()), phrase.size()));
    }
}

std::string_view FindReference(std::string_view phrase, size_t from) {
    for (size_t open = phrase.find('[', from); open != std::string_view::npos; open = phrase.find('[', open + 1)) {
        size_t end = open + 1;
        while (end < phrase.size() && IsPartOfKey(phrase[end])) ++end;
        // Brackets around anything but a key are ordinary text: in "[a b] [ui.ok]" the result is
        // "[ui.ok]", with its brackets. "[]" is no reference either.
        if (end > open + 1 && end < phrase.size() && phrase[end] == ']') return phrase.substr(open, end + 1 - open);
    }
    return {};
}

std::string_view ShortenKeyIfForCurrentBuildTarget(std::string_view key) {
    const size_t dot = key.rfind('.');
    if (dot == std::string_view::npos) return key;
    // An ending for this build's target is cut off, and one for another target gives an empty key,
    // which tells the caller that the phrase isn't for this build. Other endings, such as those
    // for plurals, stay.
    for (const BuildTargets target : BuildTargetsExtensions::All())
        if (key.substr(dot + 1) == BuildTargetsExtensions::AsString(target))
            return target == BuildTarget::Get() ? key.substr(0, dot) : std::string_view();
    return key;
}

} // namespace kt7
