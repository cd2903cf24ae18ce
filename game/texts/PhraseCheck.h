#pragma once

#include "core/enums/SupportedLanguages.h"

#include <string>
#include <vector>

namespace platform {
class Content;
class ContentSource;
} // namespace platform

namespace kt7 {

struct PhraseReport {
    int PhraseCount = 0;
    std::vector<std::string> Faults; // with file and line
    std::string Sample;              // money, durations and sizes as the language writes them
};
// Reads a language like the game does and compares it with English.
PhraseReport CheckPhrases(SupportedLanguages language, const platform::ContentSource& files);

// Makes that of all languages a part of --check-content.
void AddPhraseCheck(platform::Content& content);

} // namespace kt7
