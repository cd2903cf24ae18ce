#include "platform/ui/Text.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <array>

namespace platform {

namespace {

Text& Write(UiStage& stage, const std::string& string, Vector2 size = {100, 100}) {
    SceneObject& object = Create<RectTransform>("Text", &stage.Root());
    object.Get<RectTransform>()->SetSizeDelta(size);
    Text& text = object.Add<Text>();
    text.SetString(string);
    return text;
}

std::vector<std::string> LinesOf(const Text& text) {
    std::vector<std::string> lines;
    const std::vector<ShapedGlyph>& glyphs = text.Shaped().Glyphs;
    for (const TextLine& line : text.Lines().Lines) {
        const size_t begin = line.Begin < static_cast<int>(glyphs.size())
                                 ? static_cast<size_t>(glyphs[static_cast<size_t>(line.Begin)].Byte)
                                 : 0;
        const size_t end = line.End < static_cast<int>(glyphs.size())
                               ? static_cast<size_t>(glyphs[static_cast<size_t>(line.End)].Byte)
                               : text.String().size();
        lines.push_back(line.Begin == line.End ? "" : text.String().substr(begin, end - begin));
    }
    return lines;
}

// Each character of the test font is 10 units wide at size 20.
TEST(TextTest, LinesBreakWhereTheyMay) {
    UiStage stage;
    struct Case {
        const char* string;
        std::vector<std::string> lines;
    };
    for (const Case& c : {
             Case{"one two  three", {"one two", "three"}},
             Case{"one\n\ntwo\n", {"one", "", "two", ""}},
             Case{"abcdefghijklm", {"abcdefghij", "klm"}},
             Case{"a well-known fish", {"a well-", "known fish"}},
             Case{"you pay -500", {"you pay", "-500"}},
             Case{"魚の水槽を買いましょう", {"魚の水槽を", "買いましょう"}}, // breaks between words
             Case{"Ask\nWe sell a fish", {"Ask", "We sell", "a fish"}}, // the last line isn't left with a single word
             Case{"先にスポンジフィルター", {"先にスポンジ", "フィルター"}},
             Case{"魚と30分すごしましょう", {"魚と30分", "すごしましょう"}},
             Case{"大きさは30\u00a0cmです", {"大きさは", "30\u00a0cmです"}}, // a number stays with its unit
             Case{"рыба в воде", {"рыба", "в воде"}},
             Case{"큰물고기 작은물고기떼", {"큰물고기", "작은물고기떼"}},
             Case{"", {""}},
         }) {
        const Text& text = Write(stage, c.string, {100, 1000});
        EXPECT_EQ(LinesOf(text), c.lines) << c.string;
    }
}

TEST(TextTest, CaptionsInOneLineTakeTheSmallestLetters) {
    UiStage stage;
    SceneObject& row = Create<RectTransform>("Row", &stage.Root());
    const auto add = [&](const char* string, float height) -> Text& {
        Text& text = Write(stage, string, {100, 24});
        text.Transform().SetParent(&row.Transform(), Keep::Local);
        text.Place().SetAnchoredPosition({0, height});
        text.SetBestFit(true);
        text.SetBestFitMax(20);
        text.SetRow(&row);
        return text;
    };
    Text &sell = add("Sell", 0), &move = add("Move", 0), &below = add("Name", -60);
    const auto sizes = [&] { return std::array{sell.Lines().Size, move.Lines().Size, below.Lines().Size}; };
    EXPECT_EQ(sizes(), (std::array{20.0f, 20.0f, 20.0f}));
    move.SetString("Umsetzenjetzt"); // 13 letters
    EXPECT_EQ(move.Lines().Size, 15);
    EXPECT_EQ(sizes(), (std::array{15.0f, 15.0f, 20.0f}));
    move.Owner().SetActive(false);
    EXPECT_EQ(sell.Lines().Size, 20);
}

TEST(TextTest, WhatDoesNotFitIsLeftOut) {
    UiStage stage;
    Text& text = Write(stage, "aaaa bbbb cccc", {45, 47});
    EXPECT_EQ(LinesOf(text).size(), 2u); // each line is 23.2 high
    text.Place().SetSizeDelta({45, 10});
    EXPECT_EQ(LinesOf(text).size(), 1u);
    text.SetVerticalMode(VerticalModes::Overflow);
    EXPECT_EQ(LinesOf(text).size(), 3u);
    EXPECT_FLOAT_EQ(text.PreferredWidth(), 140);
    EXPECT_FLOAT_EQ(text.PreferredHeight(45), 3 * 23.2f);

    text.SetHorizontalMode(HorizontalModes::Overflow);
    text.SetBestFit(true);
    text.Place().SetSizeDelta({98, 40});
    EXPECT_EQ(text.Lines().Size, 14);
    EXPECT_FLOAT_EQ(text.PreferredWidth(), 140);
    text.SetHorizontalMode(HorizontalModes::Wrap);
    text.Place().SetSizeDelta({38, 200});
    EXPECT_EQ(text.Lines().Size, 19); // with larger letters, words would be cut
}

TEST(TextTest, AnchorsPlaceTheBaseline) {
    UiStage stage;
    Text& text = Write(stage, "ab", {100, 100});
    EXPECT_FLOAT_EQ(text.Lines().Lines[0].Start.x, -50);
    EXPECT_FLOAT_EQ(text.Lines().Lines[0].Start.y, 50 - 18.4f);
    text.SetAnchor(TextAnchors::LowerRight);
    EXPECT_FLOAT_EQ(text.Lines().Lines[0].Start.x, 30);
    EXPECT_FLOAT_EQ(text.Lines().Lines[0].Start.y, -50 + 23.2f - 18.4f);
}

TEST(TextTest, AllLanguagesHaveTheirLetters) {
    tests::RecordingLog log;
    UiStage stage({.RealFont = true});
    for (const char* letters :
         {"AÄÖÜßäöü", "ÀÂÆÇÉÈÊËÎÏÔŒÙÛÜŸ«»", "ÁÉÍÑÓÚÜ¿¡", "ÃÂÁÀÇÉÊÍÓÔÕÚ", "ÀÈÉÌÒÙ", "ĄĆĘŁŃÓŚŹŻąćęłńóśźż", "ÇĞİÖŞÜçğıöşü",
          "АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ", "あいうえおアイウエオ日本語水族館", "한국어수족관물고기", "鱼缸"})
        EXPECT_GT(Write(stage, letters).PreferredWidth(), 10) << letters;
    EXPECT_FALSE(log.Has("No font has"));
    Write(stage, "\xF3\xB0\x80\x80").PreferredWidth();
    EXPECT_EQ(log.Count("No font has"), 1);
}

// Players name their fish with any keyboard: a mark, or what joins several emoji, belongs to the character before it.
TEST(TextTest, CharactersOfSeveralPartsStayWhole) {
    UiStage stage({.RealFont = true});
    for (const char* character : {"か\u3099", "👨\u200D👩\u200D👧"}) {
        const std::vector<ShapedGlyph>& glyphs = Write(stage, character).Shaped().Glyphs;
        ASSERT_EQ(glyphs.size(), 1u) << character;
        const DrawnGlyph& drawn = Font::Usual().Draw(glyphs[0].Face, glyphs[0].Glyph, 20);
        EXPECT_FALSE(drawn.Empty) << character;
    }
}

TEST(TextTest, WhatFollowsABreakMayBeTooWideItself) {
    UiStage stage({.RealFont = true});
    EXPECT_EQ(LinesOf(Write(stage, "i ニー", {30, 1000})), (std::vector<std::string>{"i", "ニ", "ー"}));
}

TEST(TextTest, WidthsDoNotDependOnTheWindow) {
    float widths[2];
    for (const int i : {0, 1}) {
        UiStage stage({.Size = i == 0 ? Vector2Int(960, 540) : Vector2Int(1777, 1000), .RealFont = true});
        widths[i] = Write(stage, "Aquarium financing").PreferredWidth();
    }
    EXPECT_EQ(widths[0], widths[1]);
}

} // namespace

} // namespace platform
