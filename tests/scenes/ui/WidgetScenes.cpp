#include "contracts/widgets/StylesV2.h"
#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "scenes/Scenes.h"
#include "scenes/ui/Gallery.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <algorithm>
#include <charconv>
#include <vector>

namespace scenes {

using namespace kt7;
using platform::SceneObject, platform::Vector2;
using tests::WidgetStage;

namespace {

// Returns the size that is part of a style's name, as in "Special_180_65", or `usual` if there is none.
Vector2 SizeIn(const std::string& name, Vector2 usual) {
    const char* at = name.c_str();
    for (; *at; ++at) {
        if (*at != '_') continue;
        int width = 0, height = 0;
        const char* const end = name.c_str() + name.size();
        const auto [first, fault] = std::from_chars(at + 1, end, width);
        if (fault != std::errc() || first == end || *first != '_') continue;
        if (std::from_chars(first + 1, end, height).ec == std::errc())
            return Vector2(static_cast<float>(width), static_cast<float>(height));
    }
    return usual;
}

template <platform::NamedEnum E>
std::vector<E> Used() {
    std::vector<E> used;
    for (const E value : platform::EnumValues<E>())
        if (!platform::EnumName(value).starts_with("UNUSED")) used.push_back(value);
    return used;
}

void Surfaces() {
    WidgetStage& stage = OpenGallery();
    int i = 0;
    for (const GradientStylesV2 gradient : Used<GradientStylesV2>()) {
        const float x = 14 + static_cast<float>(i % 8) * 118, y = 12 + static_cast<float>(i / 8) * 131;
        const std::string name = platform::EnumName(gradient);
        const auto put = [&](const char* kind, float left, float top, float width, float height, float radius) {
            stage.Lay(fmt::format(R"({{{}, "surface": {{"kind": "{}", "radius": {}, "gradient": "{}"}}}})",
                                  At(x + left, y + top, width, height), kind, radius, name));
        };
        put("Panel", 0, 0, 52, 60, 14);
        put("Button", 60, 0, 48, 28, 9.3f);
        put("Round", 60, 32, 27, 28, 14);
        put("Bar", 0, 70, 108, 16, 8);
        put("Well", 0, 92, 108, 16, 8);
        Label(stage, name, x - 4, y + 109, 116);
        ++i;
    }
}

void Icons() {
    WidgetStage& stage = OpenGallery();
    int i = 0;
    for (const IconTypesV2 icon : platform::EnumValues<IconTypesV2>()) {
        if (icon == IconTypesV2::None) continue;
        const float x = 6 + static_cast<float>(i % 18) * 53, y = 4 + static_cast<float>(i / 18) * 59.5f;
        const std::string name = platform::EnumName(icon);
        const auto put = [&](const char* style, float left, float top, float size) {
            stage.Lay(fmt::format(R"({{{}, "image": "{}", "over": {{"IconType": "{}"}}}})",
                                  At(x + left, y + top, size, size), style, name));
        };
        put("Standard", 0, 0, 36);
        put("Standard", 35, 0, 17);
        put("Sdf", 33, 17, 20);
        Label(stage, name, x - 1, y + 37, 52, 20);
        ++i;
    }
}

enum class States { Usable, Disabled, Pressed, Highlighted };

// Widgets are made smaller here, so that all fit into the picture.
void Scale(SceneObject& node, float scale) { node.Transform().SetLocalScale({scale, scale, 1}); }

void Buttons() {
    WidgetStage& stage = OpenGallery();
    float x = 10, y = 8, row = 0;
    constexpr float scale = 0.38f;
    const auto put = [&](ButtonStylesV2 style, const std::string& name, Vector2 size, States state) {
        auto& button =
            stage.Widget<ButtonReplacementV2>(fmt::format(R"({{{}, "button": "{}"}})", At(x, y, size.x, size.y), name));
        Scale(button.Owner(), scale);
        const auto logic = state == States::Disabled ? ButtonEncapsulationV2Callbacks::Disabled()
                                                     : ButtonEncapsulationV2Callbacks::None();
        const auto has = [&name](std::string_view part) { return name.find(part) != name.npos; };
        const bool price = has("Monetary") || has("ValueUnit");
        button.Reconfigure(ButtonReplacementV2Callbacks(stage.UIContext(),
                                                        price ? IconTypesV2::ShoppingCart : IconTypesV2::Confirm,
                                                        Say(!price        ? "Dive"
                                                            : has("_Ad_") ? ""
                                                            : has("Free") ? "Free"
                                                                          : "250"),
                                                        logic,
                                                        Say(has("Discounted")      ? "4,99 €"
                                                            : has("OperationName") ? "Sell"
                                                                                   : ""),
                                                        nullptr, IconTypesV2::CoinColored));
        if (style == ButtonStylesV2::ImageForThumbnailTransparent ||
            style == ButtonStylesV2::ImageForThumbnailNonTransparent)
            button.Instance()->ImageThatCanBeStyled->Reconfigure(
                ImageReplacementV2Callbacks(stage.UIContext(), IconTypesV2::DecorationTypeCoral));
        if (state == States::Highlighted) button.SetHighlighted(true);
        if (state == States::Pressed)
            if (auto* const pressed = button.Owner().GetInChildren<PressedFace>())
                pressed->OnPointerPress(platform::PointerEvent{});
        x += size.x * scale + 8;
        row = std::max(row, size.y * scale);
    };
    for (const ButtonStylesV2 style : Used<ButtonStylesV2>()) {
        const std::string name = platform::EnumName(style);
        const Vector2 size = SizeIn(name, {70, 70});
        const float width = 4 * (size.x * scale + 8);
        if (x + width > 962) x = 10, y += row + 18, row = 0;
        Label(stage, name, x, y + size.y * scale + 3, width - 8, 12);
        for (const States state : {States::Usable, States::Pressed, States::Highlighted, States::Disabled})
            put(style, name, size, state);
        x += 8;
    }
}

void TogglesAndSliders() {
    WidgetStage& stage = OpenGallery();
    float x = 10, y = 12, row = 0;
    const auto place = [&](Vector2 size, float scale, float below) {
        if (x + size.x * scale > 950) x = 10, y += row + below, row = 0;
        const std::string at = At(x, y, size.x, size.y);
        x += size.x * scale + 12;
        row = std::max(row, size.y * scale);
        return at;
    };
    constexpr float scale = 0.62f;
    for (const ToggleStylesV2 style : Used<ToggleStylesV2>()) {
        const std::string name = platform::EnumName(style);
        const Vector2 size = SizeIn(name, name.find("H31") != name.npos ? Vector2(80, 31)
                                          : name == "Icon_Big"          ? Vector2(70, 70)
                                                                        : Vector2(160, 55));
        for (int state = 0; state < 3; ++state) {
            const std::string at = place(size, scale, 22);
            if (state == 0)
                Label(stage, name, x - size.x * scale - 12, y + size.y * scale + 3, 100, 14, "S10_MinH12",
                      R"({"TextAlignment": "MiddleLeft"})");
            auto& toggle = stage.Widget<ToggleReplacementV2>(fmt::format(R"({{{}, "toggle": "{}"}})", at, name));
            Scale(toggle.Owner(), scale);
            toggle.Reconfigure(ToggleReplacementV2Callbacks(stage.UIContext(), Say("Feed"), IconTypesV2::FishM,
                                                            Switch(stage, state == 1, state < 2)));
        }
    }
    x = 10, y += row + 44, row = 0;
    for (const SliderStylesV2 style : Used<SliderStylesV2>()) {
        const std::string name = platform::EnumName(style);
        const Vector2 size = SizeIn(name, {160, 35});
        for (int state = 0; state < 2; ++state) {
            x += 12;
            const std::string at = place(size, scale, 34);
            if (state == 0)
                Label(stage, name, x - size.x * scale - 12, y + size.y * scale + 4, 160, 14, "S10_MinH12",
                      R"({"TextAlignment": "MiddleLeft"})");
            auto& slider = stage.Widget<SliderReplacementV2>(fmt::format(R"({{{}, "slider": "{}"}})", at, name));
            Scale(slider.Owner(), scale);
            slider.Reconfigure(
                SliderReplacementV2Callbacks(stage.UIContext(), Say(""), IconTypesV2::Eat,
                                             Amount(stage, state ? 1 : 0.62f, state ? "Full" : "8/12", state)));
        }
    }
}

} // namespace

std::span<const TestScene> WidgetScenes() {
    static constexpr TestScene scenes[] = {
        {"Surfaces", "no seams, no stretched corners: panel, button, knob, bar and well in every gradient", Surfaces, 2,
         1920, 1080},
        {"Icons", "each icon tells what it means without its name; large, small, and crisp with a halo", Icons, 2, 1920,
         1080},
        {"Buttons", "every style: usable, pressed, highlighted, disabled", Buttons, 3, 1920, 1080},
        {"TogglesAndSliders", "off, on, disabled; half and full", TogglesAndSliders, 3, 1920, 1080},
    };
    return scenes;
}

} // namespace scenes
