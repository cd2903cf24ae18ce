#pragma once

#include "core/texts/IString.h"
#include "core/ui/CoreTypes.h"
#include "core/ui/IUIContext.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Text.h"
#include "support/ui/WidgetStage.h"
#include "ui/UiTypes.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <string_view>

namespace kt7 {

// For tests of widgets with their real looks, in real frames and with simulated touches.
class WidgetTest : public testing::Test {
protected:
    explicit WidgetTest(const std::function<void(StartUp&)>& configure = {})
        : widgets(tests::WidgetStage::Make(SupportedLanguages::English, configure, &stage.Root().Owner())) {
        stage.Frame();
    }

    static std::shared_ptr<const IString> Say(std::string text) { return AsDirectString(std::move(text)); }
    IUIContext& Context() { return widgets.UIContext(); }
    ObservableObjectBaseContext Flags() { return ObservableObjectBaseContext(widgets.Managers()); }
    // Returns the first text on the widget, "hidden" if the widget isn't visible, or "none" if it has no text.
    static std::string Seen(const platform::Component& widget) {
        if (!widget.Owner().ActiveInHierarchy()) return "hidden";
        const auto* const text = widget.Owner().GetInChildren<platform::Text>();
        return text ? text->String() : "none";
    }

    platform::UiStage stage{{.ContentFolder = CONTENT_FOLDER, .RegisterTypes = [](platform::Content& files) {
                                 RegisterCoreTypes(files);
                                 RegisterUiTypes(files);
                             }}};
    tests::WidgetStage& widgets;
};

} // namespace kt7
