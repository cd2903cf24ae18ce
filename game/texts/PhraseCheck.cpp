/*
 * Checks a language's phrase files against the English ones and gathers the faults as texts for
 * the log. The files are first read into maps, then each phrase is compared with its English
 * model: its key, its placeholders and its references to other phrases. English also fills in
 * where a referenced phrase is absent from the language. Besides the faults, a report has a sample
 * line, made by real managers that are set up just for this.
 */
#include "game/texts/PhraseCheck.h"

#include "contracts/texts/DisplayUnits.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/managers/InjectionManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/texts/LidManager.h"
#include "game/texts/LocalisationManager.h"
#include "game/texts/LocalisationManagerSettings.h"
#include "game/texts/PhraseFile.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <deque>
#include <map>
#include <set>

namespace kt7 {

namespace {

// Place is the file and line, as "file:line", for use in messages.
struct Phrase {
    std::string Text, Place;
};

struct Phrases {
    // The transparent comparison allows lookups by string_view without making a string.
    std::map<std::string, Phrase, std::less<>> ByKey;
    std::vector<std::string> Faults;
};

// Reads the phrases for all platforms. References to other phrases stay as they are.
Phrases Read(SupportedLanguages language, const platform::ContentSource& files) {
    Phrases phrases;
    for (const std::string& prefix : PhraseFilePrefixes) {
        const std::string file = fmt::format("{}/{}_{}.txt", LocalisationManagerSettings::DEFAULT_FOLDER, prefix,
                                             platform::EnumName(language));
        // A language needn't have a file for each prefix.
        if (!files.Find(file)) continue;
        const std::vector<uint8_t> bytes = files.Read(file);
        // ReadPhrases changes this text in place and hands out views into it, so the callbacks
        // copy what they keep.
        std::string text(bytes.begin(), bytes.end());
        const auto placeOf = [&](int line) { return fmt::format("{}:{}", file, line); };
        ReadPhrases(
            text,
            [&](int line, std::string_view key, std::string_view phrase) {
                // The first phrase of a key stays, and a later one is only reported, together with
                // the place of the first. As the map is shared by all prefixes, this also finds
                // duplicates across files.
                const auto [entry, isNew] =
                    phrases.ByKey.try_emplace(std::string(key), Phrase{std::string(phrase), placeOf(line)});
                if (!isNew)
                    phrases.Faults.push_back(
                        fmt::format("{}: {} stands in {} already", placeOf(line), key, entry->second.Place));
            },
            [&](int line, std::string_view ignored) {
                phrases.Faults.push_back(
                    fmt::format("{}: no phrase, since it needs one \" = \": {}", placeOf(line), ignored));
            });
    }
    return phrases;
}

// Returns the key without a plural or platform ending.
std::string_view PlainKey(std::string_view key) {
    const size_t dot = key.rfind('.');
    if (dot == std::string_view::npos) return key;
    static constexpr std::string_view endings[] = {".zero", ".one", ".many", ".edi", ".gp", ".ios", ".none"};
    // Only the last ending is looked at: "coins.one" gives "coins", while "menu.title" stays whole
    // because ".title" isn't in the list.
    return std::ranges::find(endings, key.substr(dot)) != std::end(endings) ? key.substr(0, dot) : key;
}

// Returns the one-digit numbers in braces. -1 stands for any other use of a brace.
std::set<int> Placeholders(std::string_view text) {
    std::set<int> found;
    // "{0} of {1}" gives 0 and 1. In "{12}", the opening and the closing brace each give -1, as
    // only one digit may stand between them. Repeated numbers count once.
    for (size_t at = text.find_first_of("{}"); at != std::string_view::npos; at = text.find_first_of("{}", at + 1)) {
        const bool good = text[at] == '{' && at + 2 < text.size() && text[at + 1] >= '0' && text[at + 1] <= '9' &&
                          text[at + 2] == '}';
        found.insert(good ? text[at + 1] - '0' : -1);
        // Skips to the closing brace, which would otherwise be taken for a stray one.
        if (good) at += 2;
    }
    return found;
}

// Whether following the references in a phrase leads into a circle. `way` contains the keys that were followed so far.
bool IsCircle(const Phrases& phrases, const Phrases& english, std::string_view key,
              std::vector<std::string_view>& way) {
    // `way` has only the keys on the path to this one, not all that were visited. A phrase may
    // therefore refer to the same key twice without being a circle.
    if (std::ranges::find(way, key) != way.end()) return true;
    const auto own = phrases.ByKey.find(key), other = english.ByKey.find(key);
    // A missing phrase ends the path here. CheckPhrase reports it for the phrase that refers to it
    // directly.
    if (own == phrases.ByKey.end() && other == english.ByKey.end()) return false;
    // The language's own phrase goes before the English one.
    const std::string& text = own != phrases.ByKey.end() ? own->second.Text : other->second.Text;
    way.push_back(key);
    for (size_t from = 0;;) {
        const std::string_view token = FindReference(text, from);
        if (token.empty()) break;
        // The token includes its brackets, which aren't part of the key. After a hit, `way` stays
        // filled, so it can't be used for another search.
        if (IsCircle(phrases, english, token.substr(1, token.size() - 2), way)) return true;
        // The token is a view into `text`, so the pointers give the position behind it.
        from = static_cast<size_t>(token.data() + token.size() - text.data());
    }
    way.pop_back();
    return false;
}

void CheckPhrase(const Phrases& phrases, const Phrases& english, const std::string& key, const Phrase& phrase,
                 std::vector<std::string>& faults) {
    const auto fault = [&](const std::string& text) {
        faults.push_back(fmt::format("{}: {}: {}", phrase.Place, key, text));
    };
    const std::string_view plain = PlainKey(key);
    // A form that English lacks is measured against the plain phrase: "coins.many" against
    // "coins", if English has just that one. This lets a language have more plural forms than
    // English.
    const auto same = english.ByKey.find(key), model = same != english.ByKey.end() ? same : english.ByKey.find(plain);
    // The comparisons below need a model, so this fault ends the check of the phrase.
    if (model == english.ByKey.end()) return fault("English has no such phrase");
    if (plain != key && !english.ByKey.contains(plain)) fault("its ending is one for amounts or platforms");

    const std::set<int> wanted = Placeholders(model->second.Text);
    std::set<int> found = Placeholders(phrase.Text);
    // Only the amount may be left out. If English has "{0} coins in {1}", then "a coin in {1}"
    // passes for a key with an ending, but "a coin" doesn't, as 1 is missing.
    if (plain != key && wanted.contains(0)) found.insert(0); // "a coin" needs no number
    if (found.contains(-1)) fault("a brace without its partner");
    if (found != wanted) fault("other values than in English: " + phrase.Text);

    for (size_t from = 0;;) {
        const std::string_view token = FindReference(phrase.Text, from);
        if (token.empty()) break;
        const std::string_view referred = token.substr(1, token.size() - 2);
        // A reference is good if either language has the key.
        if (!phrases.ByKey.contains(referred) && !english.ByKey.contains(referred))
            fault(fmt::format("refers to {}, which isn't there", referred));
        from = static_cast<size_t>(token.data() + token.size() - phrase.Text.data());
    }
    std::vector<std::string_view> way;
    // This is also true for a phrase that isn't in a circle itself but leads into one.
    if (IsCircle(phrases, english, key, way)) fault("refers to itself");
}

std::string MakeSample(SupportedLanguages language, const platform::ContentSource& files) {
    // Managers of its own let the sample be written in any language without touching the language
    // of the running game.
    InjectionManager managers;
    // The pointer to `files` has no owner and deletes nothing, so `files` must outlive these
    // managers. They are gone when the function returns.
    managers.Register<ILocalisationManagerSettings>(std::make_shared<LocalisationManagerSettings>(
        PhraseFilePrefixes, LocalisationManagerSettings::DEFAULT_FOLDER, SupportedLanguages::English, language,
        std::shared_ptr<const platform::ContentSource>(std::shared_ptr<void>(), &files)));
    managers.Register<ILocalisationManager>(std::make_shared<LocalisationManager>());
    const auto texts = std::make_shared<LidManager>();
    managers.Register<ILidManager>(texts);
    const UIContextImpl ui(managers);

    // Units of zero are kept, so that a duration of 0 gives a text too.
    const auto duration = [&](float seconds) {
        return texts->GetAllComponentsFromSeconds(seconds, ILidManagerTimeUnitOptions::Long,
                                                  ILidManagerZeroOptions::Keep);
    };
    constexpr auto centimetres = SizeDisplayUnitSystems::Centimetres;
    const SizeDisplayValue size =
        SizeDisplayUnitSystemExtensions::GetValue(centimetres, SizeDisplayPrecisions::Medium, ui, 150, true);
    // 1 and 1500 may need different plural forms, and 3725 seconds are 1 hour, 2 minutes and 5
    // seconds. The unit of the size is chosen by IsLargeUnit from the same result as its number,
    // so that both fit together.
    return fmt::format(
        "{}, {}; {}, {}, {}; {} {}; {}", texts->GetMonetaryValue({Currencies::Coin, 1}, true),
        texts->GetMonetaryValue({Currencies::Coin, 1500}, true), duration(0), duration(59), duration(3725), size.Text,
        SizeDisplayUnitSystemExtensions::GetDisplayUnit(centimetres, ui, false, size.IsLargeUnit)->Value(),
        VolumeDisplayUnitSystemExtensions::GetValueWithUnit(VolumeDisplayUnitSystems::Litres,
                                                            VolumeDisplayPrecisions::Low, ui, 100, true));
}

} // namespace

PhraseReport CheckPhrases(SupportedLanguages language, const platform::ContentSource& files,
                          const std::vector<std::string>& names) {
    // Faults found while reading the English files are left out of the reports of other languages.
    // They appear when English itself is checked.
    const Phrases english = Read(SupportedLanguages::English, files), own = Read(language, files);
    PhraseReport report{static_cast<int>(own.ByKey.size()), own.Faults, MakeSample(language, files)};
    for (const auto& [key, phrase] : own.ByKey) CheckPhrase(own, english, key, phrase, report.Faults);
    // Here an English phrase is no substitute: the language must have the key itself. It may be in
    // any of its files, though the message names the one for gfx.
    for (const std::string& key : names)
        if (!own.ByKey.contains(key))
            report.Faults.push_back(fmt::format("{}/gfx_{}.txt: {} is missing",
                                                LocalisationManagerSettings::DEFAULT_FOLDER,
                                                platform::EnumName(language), key));
    return report;
}

void AddPhraseCheck(platform::Content& content,
                    std::function<std::vector<std::string>(platform::Content&)> keysOfNames) {
    // The lambda keeps a reference to `content`, which must still exist when the check runs. The
    // keys are collected only then, once for all languages.
    content.AddCheck([&content, keysOfNames = std::move(keysOfNames)] {
        const std::vector<std::string> names = keysOfNames(content);
        for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>()) {
            const PhraseReport report = CheckPhrases(language, content.Source(), names);
            platform::Log(platform::LogLevel::Info, fmt::format("{}: {} phrases. {}", platform::EnumName(language),
                                                                report.PhraseCount, report.Sample));
            for (const std::string& fault : report.Faults) platform::Log(platform::LogLevel::Error, fault);
        }
    });
}

} // namespace kt7
