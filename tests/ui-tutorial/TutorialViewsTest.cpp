/*
 * Checks the table of tutorial steps against the views in the content folder. The views are
 * searched as plain text, without being parsed, so a name counts as present wherever it stands in
 * quotes.
 */
#include "platform/base/NamedEnum.h"
#include "ui/tutorial/TutorialSteps.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

namespace kt7 {
namespace {

// Joins all views into one text. The order of the files is unspecified, which doesn't matter for a
// search. A missing folder throws.
std::string AllViews() {
    std::string text;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER "/ui"))
        if (entry.path().extension() == ".json") {
            std::ifstream file(entry.path());
            text.append(std::istreambuf_iterator<char>(file), {});
        }
    return text;
}

// The quotes are part of the search, so that FeedMode isn't found within EnterFeedMode.
template <class T>
std::string Quoted(T value) {
    return '"' + std::string(NamesOf(value).Name(static_cast<int64_t>(value))) + '"';
}

TEST(TutorialViewsTest, WhatIsToBeTappedStandsInAView) {
    const std::string views = AllViews();
    for (const TutorialStep& step : TutorialSteps())
        if (step.HasTarget()) {
            EXPECT_NE(views.find(Quoted(step.Type)), std::string::npos) << Quoted(step.Type);
        }
}

// A mouse can't make gestures with two fingers, and holds only one of the two joysticks at a time.
TEST(TutorialViewsTest, WhatOnlyFingersCanDoIsExplainedForAMouseToo) {
    for (const TutorialStep& step : TutorialSteps())
        if (step.HasStick() || step.Hand == TutorialHands::Pinch || step.Hand == TutorialHands::Turn) {
            EXPECT_TRUE(step.SaysToMouse.Large) << Quoted(step.Type);
        }
}

TEST(TutorialViewsTest, EachMarkHasADoor) {
    const std::string views = AllViews();
    // Goes through the named values of the enum, so a new mark is checked without a change here.
    for (const int64_t mark : NamesOf(TutorialHighlightTypes()).Values()) {
        const auto type = static_cast<TutorialHighlightTypes>(mark);
        if (type != TutorialHighlightTypes::None) {
            EXPECT_NE(views.find(Quoted(type)), std::string::npos) << Quoted(type);
        }
    }
}

} // namespace
} // namespace kt7
