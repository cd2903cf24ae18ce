#pragma once

#include <fmt/core.h>

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What the tables of commands have in common.
namespace kt7 {

using Words = std::span<const std::string_view>;
std::vector<std::string_view> WordsOf(std::string_view line);
double SecondsOf(std::string_view word); // "90s", "10m", "8h" or "7d"; 0 for anything else
int NumberIn(Words words, size_t index, int otherwise);

// How a command is written, and what it does.
struct CommandText {
    std::string_view Call; // its name in small letters, then what may follow it: "buy creature KIND [COUNT]"
    std::string_view About;

    // The words after its name. None: they begin otherwise.
    std::optional<Words> Match(Words words) const;
};

// A line for each row of a table whose rows have a `Text`.
template <class TRows>
std::string HelpOf(const TRows& rows) {
    std::string lines;
    for (const auto& row : rows) lines += fmt::format("    {:40} {}\n", row.Text.Call, row.Text.About);
    return lines;
}

} // namespace kt7
