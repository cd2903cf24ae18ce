#pragma once

#include "core/texts/LocalisationFormattingParameter.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform {
class ContentSource;
}

namespace kt7 {

// The phrases of one language, from its files FOLDER/PREFIX_LANGUAGE.txt
class LanguageDefinitions {
public:
    using Parameter = LocalisationFormattingParameter;
    // Called for each invalid line, and for an invalid phrase whenever it is requested.
    using Warn = std::function<void(const std::string& text)>;

    LanguageDefinitions(const std::string& languageName, const std::string& folder,
                        std::span<const std::string> fileNamePrefixes, const platform::ContentSource& files, Warn warn);
    LanguageDefinitions(const LanguageDefinitions&) = delete;
    LanguageDefinitions& operator=(const LanguageDefinitions&) = delete;

    std::optional<std::string> GetLocalizedString(std::string_view key) const { return ResolveKey(key, nullptr); }
    // Returns the phrase with these values in it. The first value also selects the plural form.
    std::optional<std::string> GetLocalizedString(std::string_view key, std::span<const Parameter> parameters) const;

    // Adds the phrases that only `other` contains, except for plural forms of phrases that this object has itself.
    void CopyMissingKeys(std::shared_ptr<const LanguageDefinitions> other);

private:
    struct Phrase {
        std::string_view Text;
        bool HasReferences = false;
    };
    // The phrases that are being resolved, linked from the innermost to the outermost: detects circular references.
    struct Open {
        const Phrase* Entry;
        const Open* Outer;
    };

    void Load(const std::string& file, const platform::ContentSource& files);
    const Phrase* Find(std::string_view key, const LocalisationValue* amount) const;
    std::optional<std::string> ResolveKey(std::string_view key, const LocalisationValue* amount,
                                          const Open* outer = nullptr) const;

    Warn warn_;
    std::deque<std::string> files_;                     // contents of the files; the phrases point into them
    std::shared_ptr<const LanguageDefinitions> copied_; // owner of the copied phrases
    std::unordered_map<std::string_view, Phrase> phrases_;
};

} // namespace kt7
