#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace kt7 {

// Reads the lines "key = phrase" of a file. Replaces escapes within `file`; `key` and `phrase` point into it.
void ReadPhrases(std::string& file,
                 const std::function<void(int line, std::string_view key, std::string_view phrase)>& add,
                 const std::function<void(int line, std::string_view text)>& ignored);

// Returns the next reference to another phrase, "[key]" with its brackets, from this position on.
std::string_view FindReference(std::string_view phrase, size_t from = 0);

// Returns the key without the ending of a build target, such as ".ios". Empty if the key is for another target than
// ours.
std::string_view ShortenKeyIfForCurrentBuildTarget(std::string_view key);

} // namespace kt7
