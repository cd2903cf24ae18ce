/*
 * Gives widget scenes a stage with a background, a way to write positions, labels, and values for
 * toggles and sliders. A scene opens the stage first and passes it on to the other helpers, which
 * take their context from its managers.
 */
#include "scenes/ui/Gallery.h"

#include "scenes/Shapes.h"
#include "ui/widgets/base/TextReplacementV2.h"

namespace scenes {

using namespace kt7;
using tests::WidgetStage;

// Anchors and pivot are the upper left corner, and y is negated because positions grow upwards.
// `At(30, 16, 180, 36)` gives size [180, 36] and pos [30, -16]. The result is a bare key with its
// value, so the caller adds the enclosing braces.
std::string At(float x, float y, float width, float height) {
    return fmt::format(
        R"("rect": {{"min": [0, 1], "max": [0, 1], "pivot": [0, 1], "size": [{}, {}], "pos": [{}, {}]}})", width,
        height, x, -y);
}

WidgetStage& OpenGallery(std::string_view gradient) {
    Look({0, 0, -10}, {}, {0.03f, 0.2f, 0.35f, 1});
    WidgetStage& stage = WidgetStage::Make();
    // The background is laid before any widget so that they come on top of it, and it ignores
    // raycasts so that it does not catch input.
    stage.Lay(fmt::format(
        R"({{"has": {{"Image": {{"raycastTarget": false}}, "QVGradientV2UI": {{"CurrentStyle": "{}"}}}}}})", gradient));
    return stage;
}

void Label(WidgetStage& stage, const std::string& text, float x, float y, float width, float height, const char* style,
           const char* over) {
    // The key "text" takes the style. The words arrive through `Reconfigure`, so they need no
    // escaping for JSON, but `over` must itself be valid JSON.
    stage
        .Widget<TextReplacementV2>(
            fmt::format(R"({{{}, "text": "{}", "over": {}}})", At(x, y, width, height), style, over))
        .Reconfigure(Say(text));
}

std::shared_ptr<IToggleEncapsulationV2Callbacks> Switch(WidgetStage& stage, bool on, bool usable) {
    return std::make_shared<ToggleEncapsulationV2CallbacksSimple>(on, usable,
                                                                  ObservableObjectBaseContext(stage.Managers()));
}

std::shared_ptr<ISliderEncapsulationV2Callbacks> Amount(WidgetStage& stage, float value, const std::string& text,
                                                        bool special, bool usable) {
    // The getter always returns the starting value and the setter drops what it is given, so
    // moving the slider changes nothing here. The lambdas copy what they capture because they
    // outlive this call.
    return std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
        Fn([value] { return value; }), Fn([](float) {}), FloatRange(0, 1), usable,
        ObservableObjectBaseContext(stage.Managers()), Fn([special](float) { return special; }),
        Fn([text](float) { return Say(text); }));
}

} // namespace scenes
