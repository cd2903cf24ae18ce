#pragma once

#include <fmt/core.h>

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

using Words = std::span<const std::string_view>;
std::vector<std::string_view> WordsOf(std::string_view line);
double SecondsOf(std::string_view word); // "90s", "10m", "8h" or "7d"; 0 for anything else
int NumberIn(Words words, size_t index, int otherwise);

// How a command is typed, and its description in the help.
struct CommandText {
    std::string_view Call; // the name in lower case, then its arguments: "buy creature KIND [COUNT]"
    std::string_view About;

    // Returns the words after the command's name, or none if `words` is another command.
    std::optional<Words> Match(Words words) const;
};

// Returns one line of help for each row. The rows must have a member `Text`, a CommandText.
template <class TRows>
std::string HelpOf(const TRows& rows) {
    std::string lines;
    for (const auto& row : rows) lines += fmt::format("    {:40} {}\n", row.Text.Call, row.Text.About);
    return lines;
}

} // namespace kt7
