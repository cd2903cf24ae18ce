#pragma once

#include "core/enums/SupportedLanguages.h"

#include <functional>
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
// Compares the phrases of a language with the English ones. Phrases whose keys are in `names` must not be missing.
PhraseReport CheckPhrases(SupportedLanguages language, const platform::ContentSource& files,
                          const std::vector<std::string>& names = {});

// Makes --check-content check the phrases of all languages. `keysOfNames` returns the keys of the names of all kinds.
void AddPhraseCheck(platform::Content& content,
                    std::function<std::vector<std::string>(platform::Content&)> keysOfNames);

} // namespace kt7
