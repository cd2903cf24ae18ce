/*
 * Tests the two kinds of short messages: toasts, which queue up and take turns, and tooltips,
 * which appear while a finger rests on their source. Toast and Tip read the text that is visible
 * at the moment, or an empty one, and the tests compare it after letting the stage run for a
 * chosen time. The results thus depend on the order of the calls and on the time between them.
 */
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITooltipManager.h"
#include "platform/ui/Canvas.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/messages/ToastManager.h"
#include "ui/widgets/messages/Tooltips.h"

#include <fmt/core.h>

namespace kt7 {
namespace {

using platform::Vector2;

class Messages : public WidgetTest {
protected:
    // A toast counts as shown only while it is more than half opaque, so one that is fading reads
    // as empty.
    std::string Toast() {
        const auto* const toast = stage.Root().Owner().GetInChildren<ToastUI>();
        const auto* const group = toast ? toast->Owner().Get<platform::CanvasGroup>() : nullptr;
        return group && group->Alpha() > 0.5f ? Seen(*toast->TextReplacement) : "";
    }
    std::string Tip() {
        const auto* const tip = stage.Root().Owner().GetInChildren<TooltipTextOnlyUI>();
        return tip ? Seen(*tip->TextReplacement) : "";
    }
};

TEST_F(Messages, ToastsTakeTurns) {
    IToastManager& toasts = *Context().ToastManager();
    using enum IToastManagerShowResults;
    EXPECT_EQ(toasts.ShowToast(Say("")), NotShown);
    EXPECT_EQ(toasts.ShowToast(Say("a")), Shown);
    EXPECT_EQ(toasts.ShowToast(Say("b")), ShownDelayed);
    EXPECT_EQ(toasts.ShowToast(Say("b")), NotShown);
    // Three toasts wait at the most. With "b", "c" and "d" in line, "e" pushes out the oldest of
    // them, while "a" is already on show.
    for (const char* text : {"c", "d", "e"}) EXPECT_EQ(toasts.ShowToast(Say(text)), ShownDelayed); // drops "b"
    std::string seen;
    for (int tenth = 0; tenth < 60; ++tenth) {
        stage.Run(0.1);
        // Adds a text only when it changes. Every string ends with the empty one, so the gaps
        // between toasts add nothing.
        if (const std::string now = Toast(); seen.empty() || !seen.ends_with(now)) seen += now;
        if (tenth == 15) {
            EXPECT_EQ(Toast(), "c");
        }
    }
    EXPECT_EQ(seen, "acde");
    EXPECT_FALSE(toasts.IsShown());

    // Closing a toast by hand also drops those that wait. The time of the closed toast must not end the next one.
    toasts.ShowToast(Say("f"));
    toasts.ShowToast(Say("g"));
    stage.Run(1);
    stage.Tap(stage.Root().Owner().GetInChildren<ToastUI>()->CloseButton->Owner());
    EXPECT_FALSE(toasts.IsShown());
    // The pause puts "h" at another point in the time of the closed toast. It must still be there
    // after a second of its own and make way for "i" by 1.6 seconds.
    stage.Run(0.4);
    toasts.ShowToast(Say("h"));
    toasts.ShowToast(Say("i"));
    stage.Run(1);
    EXPECT_EQ(Toast(), "h");
    stage.Run(0.6);
    EXPECT_EQ(Toast(), "i");
}

TEST_F(Messages, TapsGoThroughAToast) {
    int taps = 0;
    auto& below = widgets.Widget<ButtonReplacementV2>(R"({"fill": [0, 0, 0, 0], "button": "Rect_Text_130_64"})");
    below.Reconfigure(ButtonReplacementV2Callbacks(Say("below"), {Fn([&taps] { ++taps; }), true}));
    Context().ToastManager()->ShowToast(Say("fed"));
    stage.Run(0.5);
    ASSERT_EQ(Toast(), "fed");
    const auto& text =
        *stage.Root().Owner().GetInChildren<ToastUI>()->TextReplacement->Owner().Get<platform::RectTransform>();
    // The button fills the whole area, so a tap in the middle of the toast's text hits both and
    // must reach the button.
    stage.Tap(text.PointToWorld(platform::Vector3(text.LocalRect().Center())).XY());
    EXPECT_EQ(taps, 1);
}

TEST_F(Messages, TooltipsExplainWhatAFingerRestsOn) {
    // In the corners a tooltip has the least room: it must stay within 1920 x 1080 and yet not lie
    // under the finger.
    for (const char* corner : {"top-left", "top-right", "bottom-left", "bottom-right"}) {
        platform::SceneObject& source = widgets.Lay(fmt::format(
            R"({{"size": [80, 60], "at": "{}", "has": {{"Touchable": {{}}, "TooltipProviderTextOnly": {{"TooltipText": "A"}}}}}})",
            corner));
        stage.Frame();
        const auto& place = *source.Get<platform::RectTransform>();
        const Vector2 middle = place.PointToWorld(platform::Vector3(place.LocalRect().Center())).XY();
        stage.Press(middle);
        // The tooltip needs a moment of rest: nothing after 0.05 seconds, but it is there after
        // 0.25.
        stage.Run(0.05);
        EXPECT_EQ(Tip(), "") << corner;
        stage.Run(0.2);
        EXPECT_EQ(Tip(), "A") << corner;
        const auto* const tip = stage.Root().Owner().GetInChildren<TooltipTextOnlyUI>();
        const auto& shown = *tip->Owner().Get<platform::RectTransform>();
        const platform::Rect local = shown.LocalRect();
        const Vector2 low = shown.PointToWorld(platform::Vector3(local.Min())).XY(),
                      high = shown.PointToWorld(platform::Vector3(local.Max())).XY();
        EXPECT_TRUE(low.x >= 0 && low.y >= 0 && high.x <= 1920 && high.y <= 1080) << corner;
        EXPECT_FALSE(shown.Contains(middle)) << corner;

        for (const Vector2 elsewhere : {Vector2(960, 540), middle}) { // another finger changes nothing
            stage.Press(elsewhere, 1);
            stage.Release(1);
            EXPECT_EQ(Tip(), "A") << corner;
        }
        // The last corner ends differently: the source vanishes under the finger, and the tooltip
        // must go without a release. The release follows after the check.
        if (std::string_view(corner) == "bottom-right")
            platform::Destroy(&source); // while the finger is over it
        else
            stage.Release();
        stage.Run(0.3);
        EXPECT_EQ(Tip(), "") << corner;
        stage.Release();
    }
    // After a source of tooltips was destroyed, others must still work.
    widgets.Lay(R"({"size": [80, 60], "has": {"Touchable": {}, "TooltipProviderTextOnly": {"TooltipText": "B"}}})");
    stage.Frame();
    stage.Press({960, 540});
    stage.Run(0.3);
    EXPECT_EQ(Tip(), "B");
    // Going back closes the tooltip although the finger is still down.
    stage.Back();
    stage.Run(0.3);
    EXPECT_EQ(Tip(), "");
}

} // namespace
} // namespace kt7
