#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/LocalizedString.h"
#include "core/texts/StringHelper.h"
#include "core/texts/StringJoin.h"
#include "support/core/StandInLocalisation.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// Returns the language, the id and the number of parameters as text.
struct Phrases : tests::StandInLocalisation {
    std::string prefix = "en";
    std::string GetLocalizedString(std::string_view key) override { return prefix + "\\n" + std::string(key); }
    std::string GetLocalizedString(std::string_view key, const Parameters& parameters) override {
        return GetLocalizedString(key) + std::to_string(parameters.size());
    }
};

TEST(LocalizedString, ReadsTheLanguageOfTheMoment) {
    Phrases phrases;
    const LocalizedStringContext context(&phrases);
    const LocalizedString fish("fish", context), same("fish", context), crab("crab", context),
        counted("fish", context, {{int64_t(1), {}}, {int64_t(2), {}}});
    EXPECT_EQ(fish.Value(), "en\nfish");
    EXPECT_EQ(counted.Value(), "en\nfish2");
    phrases.prefix = "de";
    EXPECT_EQ(fish.Value(), "de\nfish");
    EXPECT_EQ(fish, same);
    EXPECT_NE(fish, crab);
    EXPECT_NE(fish, counted);
}

TEST(StringJoin, PutsSeparatorsBetween) {
    const std::vector<std::string> three = {"a", "b", "c"};
    EXPECT_EQ(IStringExtensions::Join(StringJoinOptions::Commas, three), "a, b, c");
    EXPECT_EQ(IStringExtensions::Join(StringJoinOptions::Nothing, three), "abc");
    EXPECT_EQ(IStringExtensions::Join(static_cast<StringJoinOptions>(77), three), "a, b, c");
    EXPECT_EQ(IStringExtensions::Join(StringJoinOptions::Plus, {AsDirectString("x")})->Value(), "x");
    EXPECT_EQ(IStringExtensions::Join(StringJoinOptions::Dash, std::vector<std::string>()), "");
}

TEST(StringHelper, CutsBetweenCharacters) {
    EXPECT_EQ(StringHelper::CutOffIfNeeded("fishes", 3), "fis");
    EXPECT_EQ(StringHelper::CutOffIfNeeded("a🐟b", 2), "a");
    EXPECT_EQ(StringHelper::CutOffIfNeeded("a🐟b", 3), "a🐟");
    EXPECT_LT(StringHelper::CompareOrdinal("A", "a"), 0);
}

} // namespace
} // namespace kt7
