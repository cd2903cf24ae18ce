/*
 * Walks through the style enumerations and expects the UI manager to have a usable resource for
 * each value, so that a value added without its template, sprite, material or color fails by name.
 * The test passes one small check per enumeration to ExpectAll, which does the looping and handles
 * the exceptions.
 */
#include "contracts/screen/TemplateV2Types.h"
#include "contracts/widgets/StylesV2.h"
#include "platform/drawing/Material.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/style/TemplateV2Inflater.h"
#include "ui/widgets/values/ValueListReplacementV2.h"

#include <set>

namespace kt7 {
namespace {

class Styles : public WidgetTest {
protected:
    // Expects `has` to be true for all values of the enumeration but those in `none`. Skips unused values.
    template <platform::NamedEnum E, class F>
    static void ExpectAll(F&& has, std::set<E> none = {}) {
        for (const E value : platform::EnumValues<E>()) {
            const std::string name = platform::EnumName(value);
            if (name.starts_with("UNUSED")) continue;
            // The comparison works both ways: a value in `none` has to fail the check. If
            // IconTypesV2::None got a sprite, for example, the test would fail until None is taken
            // out of the set.
            EXPECT_EQ(has(value), !none.contains(value)) << name;
        }
    }
    template <class T>
    static bool Is(platform::SceneObject* tree) {
        // The null check comes first, so a style without a template counts as missing and doesn't
        // crash the test.
        return tree && tree->Get<T>();
    }
};

TEST_F(Styles, NothingIsMissing) {
    IUIManager& ui = *Context().UIManager();
    ExpectAll<IconTypesV2>([&](auto icon) { return bool(ui.GetIconTypeV2Sprite(icon)); }, {IconTypesV2::None});
    ExpectAll<ImageStylesV2>([&](auto style) { return Is<platform::Image>(ui.GetImageStyleV2Template(style)); });
    ExpectAll<TextStylesV2>([&](auto style) { return Is<platform::Text>(ui.GetTextStyleV2Template(style)); });
    ExpectAll<ButtonStylesV2>(
        [&](auto style) { return Is<ButtonReplacementV2UI>(ui.GetButtonStyleV2Template(style)); });
    ExpectAll<ToggleStylesV2>(
        [&](auto style) { return Is<ToggleReplacementV2UI>(ui.GetToggleStyleV2Template(style)); });
    ExpectAll<SliderStylesV2>(
        [&](auto style) { return Is<SliderReplacementV2UI>(ui.GetSliderStyleV2Template(style)); });
    ExpectAll<InputFieldStylesV2>(
        [&](auto style) { return Is<InputFieldReplacementV2UI>(ui.GetInputFieldV2StyleTemplate(style)); });
    ExpectAll<ValueListStylesV2>(
        [&](auto style) { return Is<ValueListReplacementV2UIBase>(ui.GetValueListStyleV2Template(style)); });
    ExpectAll<TemplateV2Types>(
        [&](auto type) {
            // A template needs exactly two placeholders; with one or three it counts as missing.
            const platform::SceneObject* const tree = ui.GetTemplateV2Template(type);
            return tree && tree->GetAllInChildren<TemplateV2Placeholder>().size() == 2;
        },
        {TemplateV2Types::None});
    ExpectAll<MaterialsV2>([&](auto material) { return bool(ui.GetMaterialV2(material)); }, {MaterialsV2::None});
    // A default-constructed color stands for a missing one. TransparentBlack is expected to equal
    // it, and so has to be listed as an exception.
    ExpectAll<ColorsV2>([&](auto color) { return ui.GetColorV2(color) != platform::Color(); },
                        {ColorsV2::TransparentBlack});
    ExpectAll<GradientStylesV2>([&](auto gradient) {
        const auto [above, below, angle, ignore] = ui.GetGradientV2Definition(gradient);
        // One visible end is enough: alpha 0 above and 0.5 below passes. Only a gradient with both
        // ends fully transparent counts as missing.
        return ui.GetColorV2(above).a > 0 || ui.GetColorV2(below).a > 0;
    });
}

} // namespace
} // namespace kt7
