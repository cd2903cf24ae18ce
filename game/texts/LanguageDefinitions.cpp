/*
 * Loads phrase files into a map and turns a key into finished text. The map holds views into file
 * contents, which this object or the one it copied from keeps alive. A request first picks the
 * plural form, then inserts the phrases it refers to, and fills in the parameters last, so
 * placeholders that came with an inserted phrase are filled as well.
 */
#include "game/texts/LanguageDefinitions.h"

#include "game/texts/CompositeFormat.h"
#include "game/texts/ParameterFormatters.h"
#include "game/texts/PhraseFile.h"
#include "platform/content/ContentSource.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>

namespace kt7 {

namespace {

constexpr std::string_view ZeroTrailer = ".zero", OneTrailer = ".one", ManyTrailer = ".many";
constexpr int MaxRounds = 10;

// Returns the key's ending for the plural form of an amount.
std::string_view TrailerOf(const LocalisationValue& amount) {
    // An amount that isn't a whole number, such as 1.5, gets no ending, so Find uses the plain
    // key.
    if (!IsWholeNumber(amount)) return {};
    return IsZero(amount) ? ZeroTrailer : IsOne(amount) ? OneTrailer : ManyTrailer;
}

// Returns the key without its plural ending, or an empty view if it has none.
std::string_view WithoutTrailer(std::string_view key) {
    for (const std::string_view trailer : {ZeroTrailer, OneTrailer, ManyTrailer})
        if (key.ends_with(trailer)) return key.substr(0, key.size() - trailer.size());
    return {};
}

} // namespace

LanguageDefinitions::LanguageDefinitions(const std::string& languageName, const std::string& folder,
                                         std::span<const std::string> fileNamePrefixes,
                                         const platform::ContentSource& files, Warn warn)
    : warn_(std::move(warn)) {
    static const std::string defaultPrefix[] = {"strings"};
    for (const std::string& prefix : fileNamePrefixes.empty() ? std::span(defaultPrefix) : fileNamePrefixes)
        Load(fmt::format("{}/{}_{}.txt", folder, prefix, languageName), files);
}

void LanguageDefinitions::Load(const std::string& file, const platform::ContentSource& files) {
    // A missing file is skipped without a warning and just adds no phrases.
    if (!files.Find(file)) return;
    const std::vector<uint8_t> bytes = files.Read(file);
    // A deque leaves its elements in place when it grows at the end. In a vector, short strings
    // would move together with their characters, and the views in phrases_ would dangle.
    std::string& text = files_.emplace_back(bytes.begin(), bytes.end());
    phrases_.reserve(phrases_.size() + text.size() / 64);
    ReadPhrases(
        text,
        [this](int, std::string_view key, std::string_view phrase) {
            const std::string_view shortened = ShortenKeyIfForCurrentBuildTarget(key);
            if (shortened.empty()) return;
            const Phrase entry{phrase, !FindReference(phrase).empty()};
            // The order of the lines doesn't matter between a plain key and its platform variant:
            // the variant overwrites a plain phrase, and try_emplace leaves an earlier variant
            // alone. Among equal plain keys the first one wins, among variants the last.
            if (shortened.size() == key.size())
                phrases_.try_emplace(key, entry);
            else // a variant for this platform
                phrases_.insert_or_assign(shortened, entry);
        },
        [&](int line, std::string_view ignored) {
            warn_(fmt::format("{}:{}: no phrase, since it needs one \" = \": {}", file, line, ignored));
        });
}

void LanguageDefinitions::CopyMissingKeys(std::shared_ptr<const LanguageDefinitions> other) {
    if (!other) return;
    std::vector<std::pair<std::string_view, Phrase>> missing;
    // Collected first and inserted afterwards, so the checks see only this object's own phrases.
    // If "fish" and "fish.one" are both missing, both are copied; with immediate insertion, a
    // copied "fish" could keep "fish.one" out. If "fish" is already here, "fish.one" is skipped,
    // since it would otherwise win over the own phrase for the amount 1.
    for (const auto& [key, phrase] : other->phrases_)
        if (!phrases_.contains(key) && !phrases_.contains(WithoutTrailer(key))) missing.emplace_back(key, phrase);
    phrases_.insert(missing.begin(), missing.end());
    copied_ = std::move(other);
}

const LanguageDefinitions::Phrase* LanguageDefinitions::Find(std::string_view key,
                                                             const LocalisationValue* amount) const {
    const auto find = [this](std::string_view wanted) {
        const auto found = phrases_.find(wanted);
        return found != phrases_.end() ? &found->second : nullptr;
    };
    const std::string_view trailer = amount ? TrailerOf(*amount) : std::string_view();
    std::array<char, 128> joined; // longer than any key
    // For the key "fish" and the amount 1, "fish.one" is tried first and then "fish". A joined key
    // that doesn't fit the buffer goes straight to the plain key.
    if (trailer.empty() || key.size() + trailer.size() > joined.size()) return find(key);
    std::ranges::copy(trailer, std::ranges::copy(key, joined.begin()).out);
    const Phrase* form = find({joined.data(), key.size() + trailer.size()});
    return form ? form : find(key);
}

std::optional<std::string> LanguageDefinitions::ResolveKey(std::string_view key, const LocalisationValue* amount,
                                                           const Open* outer) const {
    const Phrase* entry = Find(key, amount);
    if (!entry) return std::nullopt;
    std::string text(entry->Text);
    if (!entry->HasReferences) return text;

    // Entries are compared by address, so two plural forms of one key count as different phrases.
    // A circle ends with an empty text instead of nullopt, which spares the referring phrase a
    // second warning about a missing key.
    for (const Open* open = outer; open; open = open->Outer)
        if (open->Entry == entry) {
            warn_(fmt::format("the phrase \"{}\" refers to itself", key));
            return std::string();
        }
    const Open self{entry, outer};
    // An inserted phrase may complete another reference, so search again: "[[a]]" first becomes the phrase of a in
    // brackets.
    for (int round = 0; round < MaxRounds; ++round) {
        std::string next;
        size_t done = 0;
        for (std::string_view token; !(token = FindReference(text, done)).empty();) {
            const size_t at = static_cast<size_t>(token.data() - text.data());
            next.append(text, done, at - done);
            const std::string_view referred = token.substr(1, token.size() - 2);
            // The same amount goes along, so the referred phrase takes its own plural form.
            // Passing self extends the chain for the check above. A missing phrase leaves a gap in
            // the text and causes a warning.
            if (const std::optional<std::string> phrase = ResolveKey(referred, amount, &self))
                next += *phrase;
            else
                warn_(fmt::format("the phrase \"{}\" refers to \"{}\", which isn't there", key, referred));
            done = at + token.size();
        }
        // A found reference makes done greater than 0, so 0 means that nothing is left to replace.
        // If references keep appearing, the loop stops after MaxRounds and leaves the remaining
        // ones in the text.
        if (done == 0) break;
        next.append(text, done);
        text = std::move(next);
    }
    return text;
}

std::optional<std::string> LanguageDefinitions::GetLocalizedString(std::string_view key,
                                                                   std::span<const Parameter> parameters) const {
    if (parameters.empty()) return GetLocalizedString(key);
    std::optional<std::string> phrase = ResolveKey(key, &parameters.front().Object);
    if (!phrase || phrase->empty()) return phrase;
    std::optional<std::string> filled =
        FillComposite(*phrase, parameters.size(), [&](size_t index) { return FormattedObject(parameters[index]); });
    // A wrong placeholder gives nullopt, the same result as an unknown key; only the warning tells
    // them apart.
    if (!filled) warn_(fmt::format("the phrase \"{}\" has a wrong placeholder: {}", key, *phrase));
    return filled;
}

} // namespace kt7
