/*
 * Implements the sample list: two models that identify themselves in different ways, their views,
 * and parameters that pair them by class. A view gets its model in ShowModel and writes the
 * model's text, followed by the TestValue of the parameters. The fixed view leaves its size unset,
 * while the varying one takes it from the model.
 */
#include "ui/lists/SampleScroller.h"

#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <fmt/core.h>

#include <random>

namespace kt7 {

namespace {

// The generator is seeded once and keeps its state between calls. Both bounds can be drawn.
int DrawLength() {
    static std::mt19937 random{std::random_device()()};
    return std::uniform_int_distribution<int>(100, 149)(random);
}

// With the text "F: a" and the TestValue "x" the row reads "F: a: x"; without parameters nothing
// follows the colon and space.
template <class TModel>
void Show(const platform::Ref<TextReplacementV2>& text, const TModel& model, const ScrollParamsTest* params) {
    text->Reconfigure(AsDirectString(model.Text + ": " + (params ? params->TestValue : "")));
}

} // namespace

// A null pointer or a model of another class gives false, since dynamic_cast then yields null.
bool ScrollModelTestFixed::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const ScrollModelTestFixed*>(other);
    return same && same->Text == Text;
}
ScrollModelBase::Ptr ScrollModelTestFixed::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<ScrollModelTestFixed>(*this);
}

ScrollModelTestVarying::ScrollModelTestVarying(const std::string& text) : ScrollModelTestVarying(text, DrawLength()) {}
// The text "a" and the length 120 give "V: a/120".
ScrollModelTestVarying::ScrollModelTestVarying(const std::string& text, int length)
    : WidthTest(length), Text(fmt::format("V: {}/{}", text, length)) {}

// Here the length identifies the row; the text isn't compared.
bool ScrollModelTestVarying::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const ScrollModelTestVarying*>(other);
    return same && same->WidthTest == WidthTest;
}
ScrollModelBase::Ptr ScrollModelTestVarying::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<ScrollModelTestVarying>(*this);
}

void ScrollViewTestFixed::Describe(platform::Fields<ScrollViewTestFixed>& fields) {
    fields("Text", &ScrollViewTestFixed::Text);
}
void ScrollViewTestFixed::ShowModel(ScrollModelTestFixed& model) { Show(Text, model, Parameters); }

void ScrollViewTestVarying::Describe(platform::Fields<ScrollViewTestVarying>& fields) {
    fields("Text", &ScrollViewTestVarying::Text);
}
void ScrollViewTestVarying::ShowModel(ScrollModelTestVarying& model) {
    Show(Text, model, Parameters);
    // Sets both, so that ScrollerBase::MeasureRow finds the length whichever way the list runs.
    Width = Height = model.WidthTest;
}

std::vector<ScrollRowKind> ScrollParamsTest::RowKinds() const {
    return {ScrollRowKind::Of<ScrollModelTestFixed>(FixedView), ScrollRowKind::Of<ScrollModelTestVarying>(VaryingView)};
}

void ScrollParamsTest::Describe(platform::Fields<ScrollParamsTest>& fields) {
    fields.Base<ScrollParamsBase>();
    fields("FixedView", &ScrollParamsTest::FixedView).Mark("Template");
    fields("VaryingView", &ScrollParamsTest::VaryingView).Mark("Template");
    fields("TestValue", &ScrollParamsTest::TestValue);
}

} // namespace kt7
