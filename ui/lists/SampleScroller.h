/*
 * Declares a list with two kinds of rows, one that leaves its size to the layout and one that
 * carries its own length. ScrollerTest holds the ScrollParamsTest, whose RowKinds pairs each model
 * with its view; the views in turn read TestValue from those parameters. The models compare
 * themselves by content, so a rebuilt list can find its old position.
 */
#pragma once

#include "ui/lists/Scroller.h"

#include <string>

// A sample list for tests and benchmarks.
namespace kt7 {

class ScrollModelTest : public ScrollModelBase {
public:
    bool UseToRememberScrollPosition() const override { return true; }
};

class ScrollModelTestFixed final : public ScrollModelTest {
public:
    // The prefix is part of the stored text and so takes part in ConsiderSameUnderlyingModel.
    explicit ScrollModelTestFixed(const std::string& text) : Text("F: " + text) {}
    std::string Text;

    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class ScrollModelTestVarying final : public ScrollModelTest {
public:
    explicit ScrollModelTestVarying(const std::string& text); // the row's length is random, from 100 to 149
    ScrollModelTestVarying(const std::string& text, int length);
    // Serves both as the row's size and as its identity in ConsiderSameUnderlyingModel.
    int WidthTest;
    std::string Text;

    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

// Needed up front because the views name the parameters as a template argument, while the
// parameters hold references to the views.
class ScrollParamsTest;

class ScrollViewTestFixed final : public ScrollViewOf<ScrollModelTestFixed, ScrollParamsTest> {
public:
    platform::Ref<TextReplacementV2> Text;
    static void Describe(platform::Fields<ScrollViewTestFixed>& fields);

protected:
    void ShowModel(ScrollModelTestFixed& model) override;
};

class ScrollViewTestVarying final : public ScrollViewOf<ScrollModelTestVarying, ScrollParamsTest> {
public:
    platform::Ref<TextReplacementV2> Text;
    static void Describe(platform::Fields<ScrollViewTestVarying>& fields);

protected:
    void ShowModel(ScrollModelTestVarying& model) override;
};

class ScrollParamsTest final : public ScrollParamsBase {
public:
    platform::Ref<ScrollViewTestFixed> FixedView;
    platform::Ref<ScrollViewTestVarying> VaryingView;
    std::string TestValue; // is appended to the text of every row
    // Only stores the value: rows on screen keep their text until ShowModel runs for them again.
    void SetTestValue(const std::string& value) { TestValue = value; }

    std::vector<ScrollRowKind> RowKinds() const override;
    static void Describe(platform::Fields<ScrollParamsTest>& fields);
};

class ScrollerTest final : public Scroller<ScrollParamsTest> {};

} // namespace kt7
