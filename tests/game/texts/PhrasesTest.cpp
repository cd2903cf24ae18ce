#include "game/texts/PhraseCheck.h"

#include "ProductPhrases.h"
#include "game/texts/PhraseFile.h"
#include "platform/content/ContentSource.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

namespace kt7 {
namespace {

using Keys = std::set<std::string, std::less<>>;

std::string ReadFile(const std::filesystem::path& file) {
    std::ostringstream text;
    text << std::ifstream(file, std::ios::binary).rdbuf();
    return text.str();
}

// Returns the key without its ending for amounts.
std::string Plain(std::string_view key) {
    for (const std::string_view ending : {".zero", ".one", ".many"})
        if (key.ends_with(ending)) return std::string(key.substr(0, key.size() - ending.size()));
    return std::string(key);
}

Keys PhrasesOf(const std::string& language) {
    Keys keys;
    for (const std::string prefix : {"ui", "test"}) {
        std::string file = ReadFile(CONTENT_FOLDER "/strings/" + prefix + "_" + language + ".txt");
        ReadPhrases(
            file, [&](int, std::string_view key, std::string_view) { keys.insert(Plain(key)); },
            [](int, std::string_view) {});
    }
    return keys;
}

// Returns all strings in the source code that may be ids of phrases.
Keys QuotedInSource() {
    Keys quoted;
    for (const char* layer : {"core", "contracts", "game", "gfx", "ui", "services", "app"})
        for (const auto& entry :
             std::filesystem::recursive_directory_iterator(SOURCE_FOLDER + std::string("/") + layer)) {
            const std::string extension = entry.path().extension();
            if (extension != ".h" && extension != ".cpp" && extension != ".inc") continue;
            const std::string text = ReadFile(entry.path());
            for (size_t open = text.find('"'); open != std::string::npos; open = text.find('"', open + 1)) {
                const size_t end = text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_.", open + 1);
                if (end != std::string::npos && text[end] == '"') quoted.insert(text.substr(open + 1, end - open - 1));
            }
        }
    return quoted;
}

// The keys of these phrases are built from a prefix and the id of the content, so they aren't found in the source code.
bool IsNameOfContent(std::string_view key) {
    return key.find(".name.common.") != key.npos || key.find(".name.scientific.") != key.npos;
}

TEST(Phrases, StandInTheSourceAndInBothFullLanguages) {
    const Keys english = PhrasesOf("English"), german = PhrasesOf("German"), quoted = QuotedInSource();
    Keys areas;
    for (const std::string& key : english)
        if (const size_t dot = key.find('.'); dot != key.npos) areas.insert(key.substr(0, dot));
    for (const std::string& id : quoted) {
        const size_t dot = id.find('.');
        if (dot == id.npos || dot + 1 == id.size() || id.ends_with('.') || !areas.contains(id.substr(0, dot))) continue;
        EXPECT_TRUE(english.contains(id)) << id << " has no phrase";
        EXPECT_TRUE(german.contains(id)) << id << " has no German phrase";
    }
    for (const std::string& key : english)
        EXPECT_TRUE(quoted.contains(key) || IsNameOfContent(key) || tests::IsProductPhrase(key))
            << key << " is used nowhere";
}

TEST(Phrases, FollowTheRulesInEveryLanguage) {
    const platform::ContentSource files(CONTENT_FOLDER);
    for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>()) {
        const PhraseReport report = CheckPhrases(language, files);
        EXPECT_EQ(report.Faults, std::vector<std::string>()) << platform::EnumName(language);
        EXPECT_GT(report.PhraseCount, 0);
    }
    EXPECT_EQ(CheckPhrases(SupportedLanguages::English, files).Sample,
              "1\u00a0coin, 1500\u00a0coins; 00:00, 00:59, 01:02:05; 1.5 m; 100\u00a0liters");
    EXPECT_EQ(CheckPhrases(SupportedLanguages::German, files).Sample,
              "1\u00a0Münze, 1500\u00a0Münzen; 00:00, 00:59, 01:02:05; 1,5 m; 100\u00a0Liter");
}

TEST(Phrases, FaultsAreFoundWithTheirPlace) {
    tests::TemporaryFolder folder;
    std::filesystem::create_directory(folder.Path() / "strings");
    std::ofstream(folder.Path() / "strings/ui_English.txt") << "a = {0} and {1}\nb = [a]\nc = x\nd = [e]\ne = [d]\n";
    std::ofstream(folder.Path() / "strings/ui_German.txt")
        << "a = {0} und {2}\nb = [gone]\nc = x\nc = y\nextra = z\nno phrase\na.one = {1}\nc.ios = x\nf.ios = x\nc.one "
           "= }";
    const platform::ContentSource files(folder.Path());
    const std::vector<std::string> expected = {
        "strings/ui_German.txt:4: c stands in strings/ui_German.txt:3 already",
        "strings/ui_German.txt:6: no phrase, since it needs one \" = \": no phrase",
        "strings/ui_German.txt:1: a: other values than in English: {0} und {2}",
        "strings/ui_German.txt:2: b: refers to gone, which isn't there",
        "strings/ui_German.txt:10: c.one: a brace without its partner",
        "strings/ui_German.txt:10: c.one: other values than in English: }",
        "strings/ui_German.txt:5: extra: English has no such phrase",
        "strings/ui_German.txt:9: f.ios: English has no such phrase",
        "strings/gfx_German.txt: crea.Guppy is missing",
    };
    EXPECT_EQ(CheckPhrases(SupportedLanguages::German, files, {"c", "crea.Guppy"}).Faults, expected);
    EXPECT_EQ(CheckPhrases(SupportedLanguages::English, files).Faults,
              (std::vector<std::string>{"strings/ui_English.txt:4: d: refers to itself",
                                        "strings/ui_English.txt:5: e: refers to itself"}));
}

} // namespace
} // namespace kt7
