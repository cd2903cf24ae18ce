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
// Compares the phrases of a language with the English ones.
PhraseReport CheckPhrases(SupportedLanguages language, const platform::ContentSource& files);

// Makes --check-content check the phrases of all languages.
void AddPhraseCheck(platform::Content& content);

} // namespace kt7
