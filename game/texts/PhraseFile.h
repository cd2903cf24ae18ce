#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace kt7 {

// Reads the lines of a file of phrases: "key = phrase". Both lie in the text itself, in which the escapes of phrases
// are replaced. Everything else that is neither empty nor a comment is ignored and reported.
void ReadPhrases(std::string& file,
                 const std::function<void(int line, std::string_view key, std::string_view phrase)>& add,
                 const std::function<void(int line, std::string_view text)>& ignored);

// The next reference to another phrase, "[key]" with its brackets, from a position on; empty when there is none.
std::string_view FindReference(std::string_view phrase, size_t from = 0);

// The key without the ending of a build target, such as ".ios"; empty when it is meant for another target than ours.
std::string_view ShortenKeyIfForCurrentBuildTarget(std::string_view key);

} // namespace kt7
