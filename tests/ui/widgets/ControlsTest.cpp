/*
 * Checks that texts, buttons, toggles, sliders, input fields and effects keep their state when
 * they are configured, restyled, copied or destroyed in awkward orders. The tests lay out a
 * placeholder from a short JSON description, give it callbacks, act on it through the stage and
 * then read the instance that it created. Where the logic refuses or limits a change, the instance
 * must fall back to what the logic says. Frames are run between steps so that layout and
 * destruction can take effect before the next check.
 */
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "platform/ui/InputField.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/Effects.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <fmt/core.h>

namespace kt7 {
namespace {

using platform::Ref, platform::SceneObject, platform::Vector2;

class Controls : public WidgetTest {
protected:
    // Gives the world position of a point at half height of the widget. The shift is a share of
    // the width from the centre: -0.4 lies a tenth of the width from the left edge, 0.45 a
    // twentieth from the right one.
    Vector2 MiddleOf(const platform::Component& widget, float right = 0) {
        const auto* const rect = widget.Owner().Get<platform::RectTransform>();
        const platform::Rect local = rect->LocalRect();
        return rect->PointToWorld(platform::Vector3(local.Center() + Vector2(right * local.width, 0))).XY();
    }
};

// Each letter is an order to a placeholder: a and b configure it, x configures it with nothing, w activates it, i asks
// for its instance, s sets another style, h hides it, v shows it, c continues with a copy.
TEST_F(Controls, PlaceholdersShowWhatCameLast) {
    struct Case {
        std::string_view Orders, Seen;
        int Made; // instances that are created
    };
    for (const Case& c :
         {Case{"w", "", 1}, Case{"aw", "a", 1}, Case{"wa", "a", 1}, Case{"aib", "hidden", 1}, Case{"aibw", "b", 1},
          Case{"abw", "b", 1}, Case{"was", "a", 2}, Case{"wsa", "a", 2}, Case{"swa", "a", 1}, Case{"wah", "hidden", 1},
          Case{"wahv", "a", 1}, Case{"wxv", "hidden", 1}, Case{"wxav", "a", 1}, Case{"wac", "a", 1},
          Case{"wacb", "b", 1}, Case{"acw", "", 1}, Case{"wacs", "", 2}, Case{"waba", "a", 1}}) {
        // The parent of the text starts switched off, so no instance is expected until w activates
        // it or i asks for one.
        SceneObject& holder = widgets.Lay(R"({"children": [{"off": true, "children": [{"text": "S22_MinH27"}]}]})");
        auto* text = holder.GetInChildren<TextReplacementV2>({}, true);
        ASSERT_TRUE(text);
        int made = 0;
        Ref<platform::Text> last;
        for (const char order : c.Orders) {
            if (order == 'a' || order == 'b') text->Reconfigure(Say(std::string(1, order)));
            if (order == 'x') text->Reconfigure(std::nullopt);
            if (order == 'w') text->Owner().Transform().Parent()->Owner().SetActive(true);
            if (order == 'i') text->ProvideInstanceIfNeeded();
            if (order == 's') text->ReplaceTextStyle(TextStylesV2::S40_MinH47);
            if (order == 'h' || order == 'v') text->SetEnabled(order == 'v');
            // Later orders go to the copy, which lies under the same parent, so a later w reaches
            // it too.
            if (order == 'c')
                text = platform::Instantiate(text->Owner(), text->Transform().Parent()).Get<TextReplacementV2>();
            // A new instance is noticed by comparing it with the last one. The one that comes with
            // a copy is remembered but not counted. In "wacs", w makes the first, c adds none to
            // the count and s makes the second; the copy doesn't know the text "a", so the new
            // instance is empty.
            if (text->Instance() && last != text->Instance()) last = text->Instance(), made += order != 'c';
        }
        stage.Frame();
        EXPECT_EQ(Seen(*text), c.Seen) << c.Orders;
        EXPECT_EQ(made, c.Made) << c.Orders;
        // A replaced instance must be gone as well: the placeholder has one child if it has an
        // instance, otherwise none.
        EXPECT_EQ(text->Transform().Children().size(), text->Instance() ? 1u : 0u) << c.Orders;
        platform::Destroy(&holder);
        stage.Frame();
    }
}

TEST_F(Controls, RefusedChangesGoBack) {
    // Get stays false whatever is asked, so a toggle that still looks on after a tap has ignored
    // its logic.
    struct Stubborn final : ToggleEncapsulationV2CallbacksSimpleBase {
        using ToggleEncapsulationV2CallbacksSimpleBase::ToggleEncapsulationV2CallbacksSimpleBase;
        int Asked = 0;
        bool Get() override { return false; }
        bool SetAndReturnIfSet(bool) override { return ++Asked, false; }
    };
    const auto logic = std::make_shared<Stubborn>(true, Flags());
    auto& toggle = widgets.Widget<ToggleReplacementV2>(R"({"size": [130, 40], "toggle": "Tab_130_40"})");
    toggle.Reconfigure(ToggleReplacementV2Callbacks(Say("on"), logic));
    stage.Frame();
    stage.Tap(toggle.Owner());
    EXPECT_EQ(logic->Asked, 1);
    EXPECT_FALSE(toggle.Instance()->Toggle->IsOn());
    // A toggle that can't be used must not even ask, so the count stays at 1.
    logic->ResetInteractable(false);
    stage.Tap(toggle.Owner());
    EXPECT_EQ(logic->Asked, 1);

    float value = 0;
    int set = 0;
    auto& slider =
        widgets.Widget<SliderReplacementV2>(R"({"size": [160, 35], "by": [0, 100], "slider": "LargeHandle_160_35"})");
    // The range reaches 1 but the setter stores 0.5 at the most. The drag ends near the right
    // edge, so the handle must return to the value from the getter instead of staying under the
    // finger.
    slider.Reconfigure(SliderReplacementV2Callbacks(std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
        Fn([&] { return value; }), Fn([&](float to) { value = std::min(to, 0.5f), ++set; }), FloatRange(0, 1), true,
        Flags())));
    stage.Frame();
    stage.Drag(MiddleOf(slider, -0.4f), MiddleOf(slider, 0.45f), 1);
    EXPECT_FLOAT_EQ(value, 0.5f);
    EXPECT_FLOAT_EQ(slider.Instance()->Slider->Value(), 0.5f);

    std::string name = "Coral";
    int edits = 0;
    auto& field = widgets.Widget<InputFieldReplacementV2>(
        R"({"size": [200, 46], "by": [0, -100], "input": "InputOnly_Standard_WithBorderH46"})");
    field.Reconfigure(InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
        Fn([&] { return name; }), Fn([&](const std::string&) { return ++edits, false; }), true, Say("name"), 8,
        std::nullopt, Flags())));
    stage.Frame();
    stage.Tap(field.Owner());
    stage.Type(" Bay and more");
    // The setter is asked once, when editing ends, and not for each typed letter. As it returns
    // false, the field shows the old name again.
    field.Instance()->InputField->EndEditing();
    stage.Frame();
    EXPECT_EQ(edits, 1);
    EXPECT_EQ(field.Instance()->InputField->String(), "Coral");
}

TEST_F(Controls, APadlockShowsItsStateHoweverOftenItIsConfigured) {
    auto& toggle = widgets.Widget<ToggleReplacementV2>(R"({"size": [53, 55], "toggle": "ButtonRound_53_55"})");
    // The repeated states matter: configuring twice with the same one must not swap the icons.
    for (const bool isLocked : {true, true, false, false, true}) {
        toggle.Reconfigure(ToggleReplacementV2Callbacks(
            Context(), IconTypesV2::Locked, IconTypesV2::Unlocked,
            std::make_shared<ToggleEncapsulationV2CallbacksSimple>(isLocked, true, Flags())));
        stage.Frame();
        EXPECT_EQ(toggle.Instance()->Icon->Owner().ActiveInHierarchy(), isLocked);
        EXPECT_EQ(toggle.Instance()->Icon2->Owner().ActiveInHierarchy(), !isLocked);
    }
}

TEST_F(Controls, ButtonsLiveThroughTheirOwnClick) {
    int clicks = 0;
    auto& button = widgets.Widget<ButtonReplacementV2>(R"({"size": [80, 84], "button": "Square_80_84"})");
    // Tells at the end whether the button still exists. The plain reference must not be used once
    // the button has destroyed itself.
    Ref<ButtonReplacementV2> alive(&button);
    const auto configure = [&](Action<> click) {
        button.Reconfigure(
            ButtonReplacementV2Callbacks(Say("go"), ButtonEncapsulationV2Callbacks(std::move(click), true)));
    };
    // The button is configured again while the finger is down.
    configure(Fn([&] { ++clicks; }));
    stage.Frame();
    // The face has scale 1 at rest, less while it is pressed and more while the mouse hovers over
    // it.
    const auto faceSize = [&] { return button.Owner().GetInChildren<PressedFace>()->Face->LocalScale().x; };
    stage.Press(MiddleOf(button));
    EXPECT_LT(faceSize(), 1);
    // The release must run the action that is configured by then, and only that one: 10 clicks,
    // neither 1 nor 11.
    configure(Fn([&] { clicks += 10; }));
    stage.Frame();
    stage.Release();
    EXPECT_EQ(clicks, 10);
    EXPECT_FLOAT_EQ(faceSize(), 1);
    stage.MouseMove(MiddleOf(button));
    EXPECT_GT(faceSize(), 1);
    stage.MousePress();
    EXPECT_LT(faceSize(), 1);
    // The mouse leaves before its button is released, so neither hovering nor pressing may leave a
    // trace in the scale.
    stage.MouseMove({1, 1});
    stage.MouseRelease();
    EXPECT_FLOAT_EQ(faceSize(), 1);

    // The next two actions change the button that is running them: the first replaces its style,
    // the second destroys it. The click must get through both.
    configure(Fn([&] { button.ReplaceButtonStyle(ButtonStylesV2::Round_53_55); }));
    stage.Tap(button.Owner());
    EXPECT_EQ(button.ButtonStyle(), ButtonStylesV2::Round_53_55);
    configure(Fn([&] { platform::DestroyNow(&button.Owner()); }));
    stage.Frame();
    stage.Tap(button.Owner());
    EXPECT_FALSE(alive);
}

TEST_F(Controls, EffectsKnowTheirOwnType) {
    struct Case {
        std::string_view Effect;
        // Whether an effect type that isn't its own takes the view back to its plain look. Only
        // the effect on "images" does so; the others keep what they have set.
        bool PlainOnForeign;
    };
    const auto look = [](SceneObject& view) { // everything that an effect can change
        const auto* const image = view.GetInChildren<ImageReplacementV2>();
        const auto* const text = view.GetInChildren<TextReplacementV2>();
        const platform::Color image_ = image->Instance()->Tint(), text_ = text->Instance()->Tint();
        return fmt::format("{} {:.2f} {:.2f} {:.2f} {} {} {:.1f}", image->Owner().Active(), image_.r, text_.r,
                           image->Instance()->RendererAlpha(), int(image->CurrentGradient()),
                           bool(image->Instance()->OwnMaterial()), image->Transform().LocalScale().x);
    };
    for (const Case& c : {Case{R"("show": "images", "set": ["Image"])", true},
                          Case{R"("show": "image color", "of": "Image", "set": "AlertRed")", false},
                          Case{R"("show": "text color", "of": "Text", "set": "DarkText")", false},
                          Case{R"("show": "gradient", "of": "Image", "set": "RedButton")", false},
                          Case{R"("show": "material", "of": ["Image"], "set": "Inactive")", false},
                          Case{R"("show": "scale", "of": "Image", "set": [0.5, 0.5, 1])", false}}) {
        // Doubled braces become single ones in the formatted text, and the innermost pair receives
        // the body of the effect.
        SceneObject& view = widgets.Lay(fmt::format(R"({{"children": [
            {{"id": "Image", "image": "StandardWithGradient", "over": {{"IconType": "Heart", "Color": "YellowLight"}}}},
            {{"id": "Text", "text": "S22_MinH27", "over": {{"Color": "GreyDark"}}}},
            {{"id": "Effect", "effect": {{{}}}}}]}})",
                                                    c.Effect));
        stage.Frame();
        EffectV2Base& effect = *view.GetInChildren<EffectV2Base>();
        const std::string plain = look(view);
        EXPECT_TRUE(effect.SetEffect(EffectTypesV2::Default)) << c.Effect;
        const std::string set = look(view);
        EXPECT_NE(set, plain) << c.Effect;
        EXPECT_FALSE(effect.SetEffect(EffectTypesV2::ToggleEffect)) << c.Effect;
        EXPECT_EQ(look(view), c.PlainOnForeign ? plain : set) << c.Effect;
        // After a return to the plain look, setting the own type must report success again. For
        // the other effects the look is already in place, so either answer is accepted.
        EXPECT_TRUE(effect.SetEffect(EffectTypesV2::Default) || !c.PlainOnForeign) << c.Effect;
        EXPECT_EQ(look(view), set) << c.Effect;
        // Sets another style and goes back to the first one.
        view.GetInChildren<ImageReplacementV2>()->ReplaceImageStyle(ImageStylesV2::ItemGroup);
        view.GetInChildren<TextReplacementV2>()->ReplaceTextStyle(TextStylesV2::S40_MinH47);
        view.GetInChildren<ImageReplacementV2>()->ReplaceImageStyle(ImageStylesV2::StandardWithGradient);
        // The effect must carry over to the instances of the new styles. The text stays in
        // S40_MinH47, which doesn't matter here because only its tint is compared.
        EXPECT_EQ(look(view), set) << c.Effect;
        effect.UnsetEffect();
        EXPECT_EQ(look(view), plain) << c.Effect;
        platform::Destroy(&view);
    }
}

} // namespace
} // namespace kt7
