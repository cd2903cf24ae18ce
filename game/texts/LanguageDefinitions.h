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

// The phrases of one language, from its files FOLDER/PREFIX_LANGUAGE.txt. Answers none for a phrase that isn't there.
class LanguageDefinitions {
public:
    using Parameter = LocalisationFormattingParameter;
    // Hears of bad lines and phrases, of each as often as it is met.
    using Warn = std::function<void(const std::string& text)>;

    // Of keys in several files the first one holds. Missing files are passed over.
    LanguageDefinitions(const std::string& languageName, const std::string& folder,
                        std::span<const std::string> fileNamePrefixes, const platform::ContentSource& files, Warn warn);
    LanguageDefinitions(const LanguageDefinitions&) = delete;
    LanguageDefinitions& operator=(const LanguageDefinitions&) = delete;

    std::optional<std::string> GetLocalizedString(std::string_view key) const { return ResolveKey(key, nullptr); }
    // The first parameter also chooses the form for its amount. A phrase that asks for more parameters counts as
    // missing.
    std::optional<std::string> GetLocalizedString(std::string_view key, std::span<const Parameter> parameters) const;

    // Takes over what the other language has more, but none of its plural forms for phrases that this one has.
    void CopyMissingKeys(std::shared_ptr<const LanguageDefinitions> other);

private:
    struct Phrase {
        std::string_view Text;
        bool HasReferences = false;
    };
    // The phrases that are being resolved, from the innermost outwards.
    struct Open {
        const Phrase* Entry;
        const Open* Outer;
    };

    void Load(const std::string& file, const platform::ContentSource& files);
    const Phrase* Find(std::string_view key, const LocalisationValue* amount) const;
    std::optional<std::string> ResolveKey(std::string_view key, const LocalisationValue* amount,
                                          const Open* outer = nullptr) const;

    Warn warn_;
    std::deque<std::string> files_;                     // what the phrases point into
    std::shared_ptr<const LanguageDefinitions> copied_; // the owner of those taken over
    std::unordered_map<std::string_view, Phrase> phrases_;
};

} // namespace kt7
