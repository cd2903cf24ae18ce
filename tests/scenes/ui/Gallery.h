#pragma once

#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/enums/IconTypesV2.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/scene/SceneObject.h"
#include "support/ui/WidgetStage.h"

#include <fmt/core.h>

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

// Functions for scenes that show widgets.
namespace scenes {

using Text = std::shared_ptr<const kt7::IString>;
inline Text Say(std::string text) { return kt7::AsDirectString(std::move(text)); }

// Returns the key "rect" for a node of a view: its size, and its place from the upper left, in units.
std::string At(float x, float y, float width, float height);
// Opens a stage for widgets, in front of the usual background or another gradient.
tests::WidgetStage& OpenGallery(std::string_view gradient = "FullscreenBackgroundBottomBlue");
void Label(tests::WidgetStage& stage, const std::string& text, float x, float y, float width, float height = 14,
           const char* style = "S10_MinH12", const char* over = "{}");

// Values for a toggle and a slider. If `usable` is false, the player can't change them.
std::shared_ptr<kt7::IToggleEncapsulationV2Callbacks> Switch(tests::WidgetStage& stage, bool on, bool usable = true);
std::shared_ptr<kt7::ISliderEncapsulationV2Callbacks>
Amount(tests::WidgetStage& stage, float value, const std::string& text, bool special = false, bool usable = true);

template <class T>
T& Part(platform::SceneObject& view, std::string_view name) {
    for (platform::SceneObject* const node : view.Tree())
        if (node->Name() == name)
            if (T* const part = node->Get<T>()) return *part;
    throw std::runtime_error(fmt::format("there is no {}", name));
}

// A progress that never changes.
struct StandingProgress final : kt7::ProgressIndicatorV2ISpecification {
    kt7::IconTypesV2 Icon = kt7::IconTypesV2::Eat;
    std::string Text;
    float Value = 0;
    bool Warning = false;
    kt7::IconTypesV2 IconTypeV2() override { return Icon; }
    std::string GetText(kt7::ProgressIndicatorV2Versions) override { return Text; }
    float ValueFrom0To1() override { return Value; }
    void Listen(const kt7::Action<>& onChange, bool invokeNow) override {
        if (invokeNow) onChange();
    }
    void Unlisten(const kt7::Action<>&) override {}
    bool IsEnabled() override { return true; }
    bool IsWarning() override { return Warning; }
};

} // namespace scenes
