#include "game/texts/LanguageDefinitions.h"

#include "platform/content/ContentSource.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

class Definitions : public testing::Test {
protected:
    std::shared_ptr<LanguageDefinitions> Load(std::string_view ui, std::string_view gfx = "") {
        folder.Write("strings/ui_German.txt", ui);
        folder.Write("strings/gfx_German.txt", gfx);
        const std::vector<std::string> prefixes = {"ui", "gfx", "missing"};
        return std::make_shared<LanguageDefinitions>("German", "strings", prefixes,
                                                     platform::ContentSource(folder.Path()),
                                                     [this](const std::string& text) { warnings.push_back(text); });
    }

    tests::TemporaryFolder folder;
    std::vector<std::string> warnings;
};

std::string TextOr(const std::optional<std::string>& text) { return text.value_or("(none)"); }

TEST_F(Definitions, LinesBecomePhrases) {
    struct Case {
        std::string_view Line, Key, Phrase;
    };
    for (const Case& c : {
             Case{"a = b", "a", "b"},
             Case{"\u00a0 a = b \t", "a", "b"},
             Case{"\ufeffa = b", "a", "b"},
             Case{"a =b", "a", "b"},
             Case{"a = ", "a", ""},
             Case{"a = b = c", "a", "(none)"},
             Case{"a=b", "a", "(none)"},
             Case{"  // a = b", "a", "(none)"},
             Case{"a = \\ b\\ ", "a", " b "},
             Case{"a = b&nbsp;c\\nd", "a", "b\u00a0c\\nd"},
             Case{"a = x\r\nb = y\rc = z", "c", "z"},
             Case{"a = first\na = second", "a", "first"},
             Case{"a = plain\na.gp = ours", "a", "ours"},
             Case{"a.gp = ours\na = plain", "a", "ours"},
             Case{"a.ios = theirs", "a", "(none)"},
             Case{"a.ios = theirs", "a.ios", "(none)"},
         })
        EXPECT_EQ(TextOr(Load(c.Line)->GetLocalizedString(c.Key)), c.Phrase) << c.Line;
    EXPECT_EQ(warnings.size(), 2u);
    EXPECT_EQ(TextOr(Load("a = ui", "a = gfx\nb = gfx")->GetLocalizedString("a")), "ui");
}

TEST_F(Definitions, AmountsChooseTheForm) {
    const auto all = Load("n = n\nn.zero = no\nn.one = one\nn.many = {0}\nm = {0} m\nm.one = one m\n"
                          "outer = [n] and [m]");
    const auto read = [&](std::string_view key, LocalisationValue value) {
        const LocalisationFormattingParameter parameter{std::move(value), {}};
        return TextOr(all->GetLocalizedString(key, {&parameter, 1}));
    };
    EXPECT_EQ(read("n", int64_t(0)), "no");
    EXPECT_EQ(read("n", BigInt(1)), "one");
    EXPECT_EQ(read("n", int64_t(-3)), "-3");
    EXPECT_EQ(read("n", 1.0), "n");
    EXPECT_EQ(read("n", std::string("0")), "n");
    EXPECT_EQ(read("m", int64_t(0)), "0 m");
    // The amount also chooses the forms of the phrases in brackets.
    EXPECT_EQ(read("outer", int64_t(1)), "one and one m");
}

TEST_F(Definitions, OtherLanguagesFillGapsButNoFormsOfWhatIsThere) {
    const auto english = Load("fish = fish\nfish.one = a fish\ncrab = crabs\ncrab.one = a crab");
    const auto german = Load("fish = Fische");
    german->CopyMissingKeys(english);
    const LocalisationFormattingParameter one{int64_t(1), {}};
    EXPECT_EQ(TextOr(german->GetLocalizedString("fish", {&one, 1})), "Fische");
    EXPECT_EQ(TextOr(german->GetLocalizedString("crab", {&one, 1})), "a crab");
}

TEST_F(Definitions, PhrasesReferToOthers) {
    const auto all = Load("a = b\nb = deep\nplain = x [a] [a]\ntwice = [[a]]\ngone = <[nobody]>\nno = [a b] []\n"
                          "me = 1[me]2\nhen = [egg]!\negg = [hen]?\nvalue = {0}");
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"plain", "x b b"}, {"twice", "deep"}, {"gone", "<>"}, {"no", "[a b] []"}, {"me", "12"}, {"hen", "?!"}};
    for (const auto& [key, text] : cases) EXPECT_EQ(TextOr(all->GetLocalizedString(key)), text) << key;
    EXPECT_EQ(warnings.size(), 3u);
    // Brackets and braces in a parameter, such as a name given by a player, aren't replaced.
    const LocalisationFormattingParameter name{std::string("[a] {0}"), {}};
    EXPECT_EQ(TextOr(all->GetLocalizedString("value", {&name, 1})), "[a] {0}");
}

TEST_F(Definitions, PlaceholdersAreFilled) {
    const std::vector<LocalisationFormattingParameter> two = {{std::string("x"), {}}, {std::string("ä🐟"), {}}};
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"{1}{0}{1}", "ä🐟xä🐟"}, {"{{0}}", "{0}"},  {"{0,3}|{1,-4}|", "  x|ä🐟 |"},
        {"{2}", "(none)"},      {"{0", "(none)"},  {"0}", "(none)"},
        {"}0}", "(none)"},      {"{x}", "(none)"}, {"{0:F1}", "(none)"}};
    for (const auto& [phrase, text] : cases)
        EXPECT_EQ(TextOr(Load("a = " + std::string(phrase))->GetLocalizedString("a", two)), text) << phrase;
    // Nothing is replaced if there are no parameters.
    EXPECT_EQ(TextOr(Load("a = {{0}")->GetLocalizedString("a")), "{{0}");
}

} // namespace
} // namespace kt7
