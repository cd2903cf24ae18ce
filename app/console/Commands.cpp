#include "app/console/Commands.h"

#include <algorithm>
#include <charconv>

namespace kt7 {

std::vector<std::string_view> WordsOf(std::string_view line) {
    std::vector<std::string_view> words;
    while (!line.empty()) {
        const size_t end = std::min(line.find_first_of(" \t"), line.size());
        if (end > 0) words.push_back(line.substr(0, end));
        line.remove_prefix(std::min(end + 1, line.size()));
    }
    return words;
}

double SecondsOf(std::string_view text) {
    double number = 0;
    const char* const end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    if (read.ec != std::errc() || read.ptr + 1 != end || !(number > 0)) return 0;
    switch (*read.ptr) {
    case 's': return number;
    case 'm': return number * 60;
    case 'h': return number * 3600;
    case 'd': return number * 86'400;
    default: return 0;
    }
}

int NumberIn(Words words, size_t index, int otherwise) {
    if (index >= words.size()) return otherwise;
    int number = 0; // kept if the word is no number or too large
    std::from_chars(words[index].data(), words[index].data() + words[index].size(), number);
    return number;
}

std::optional<Words> CommandText::Match(Words words) const {
    for (const std::string_view part : WordsOf(Call)) {
        if (part.front() < 'a' || part.front() > 'z') break;
        if (words.empty() || words.front() != part) return std::nullopt;
        words = words.subspan(1);
    }
    return words;
}

} // namespace kt7
