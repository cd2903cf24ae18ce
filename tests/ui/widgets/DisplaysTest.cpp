/*
 * Feeds displays with chosen values and checks what they show, above all at the edges: empty
 * lists, zero limits, too many levels and sums that are too large. Views are opened by the name of
 * their type or laid out from JSON, and the same view is then configured several times in a row.
 * Later checks therefore depend on earlier ones, as they show that nothing is left over from the
 * state before.
 */
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "support/ui/ShownPoints.h"
#include "support/ui/TaughtSkill.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/FadableUI.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/displays/ChangeEffectHelper.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/widgets/displays/MilestonesUI.h"

#include <algorithm>

namespace kt7 {
namespace {

class Displays : public WidgetTest {
protected:
    // Works only for types whose view has the same name as the type and carries that type on its
    // root.
    template <class T>
    T& Open() {
        return *widgets.Open("ui/" + std::string(platform::ShortTypeName<T>())).template Get<T>();
    }
};

TEST_F(Displays, AFadeOutTakesOverTheOneBefore) {
    auto& fader = widgets.Widget<FadableUI>(R"({"has": "FadableUI"})");
    std::string ended;
    const auto end = [&ended](char letter) { return Fn([&ended, letter] { ended += letter; }); };
    fader.FadeOut(0.2f, end('a'));
    stage.Run(0.1);
    // The second fade starts at 0.1 and takes 0.2, so both end at 0.3. The action of the first one
    // isn't lost: it waits and runs before that of the second, hence "ab".
    fader.FadeOut(0.2f, end('b'));
    stage.Run(0.15);
    EXPECT_EQ(ended, "");
    stage.Run(0.1);
    EXPECT_EQ(ended, "ab");
    fader.FadeIn(-1);
    stage.Run(0.2);
    fader.FadeOut(0.2f, end('c'));
    // Fading in cancels the fade-out together with its action, so no "c" is added.
    fader.FadeIn(-1);
    stage.Run(0.5);
    EXPECT_EQ(ended, "ab");
    EXPECT_FLOAT_EQ(fader.Owner().Get<platform::CanvasGroup>()->Alpha(), 1);
}

TEST_F(Displays, MilestonesHaveAsManyCellsAsNeeded) {
    auto& strip = Open<MilestonesUI>();
    // Milestones stand at 10, 20, 30 and so on. The same strip shrinks from 6 cells to 2 and then
    // grows to 7, so surplus cells must disappear and new ones be added.
    const auto show = [&](int count, int level) {
        std::vector<Milestone> milestones;
        for (int i = 1; i <= count; ++i)
            milestones.emplace_back(Milestones{}, InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible(), 10 * i,
                                    Say("x"));
        strip.Reconfigure(milestones, level);
        stage.Frame();
        const auto cells = strip.Owner().GetAllInChildren<MilestoneV2UI>(false);
        return static_cast<int>(cells.size());
    };
    const auto done = [&strip] { return strip.RTLineDone->AnchorMax().x; };
    // Without milestones there is nothing to measure the level against, and the line must stay at
    // 0.
    EXPECT_EQ(show(0, 5), 0);
    EXPECT_EQ(done(), 0);
    EXPECT_EQ(show(6, 1000), 6);
    EXPECT_GT(done(), 0.9f); // the last milestone stands in the middle of its cell
    EXPECT_EQ(show(2, 0), 2);
    EXPECT_LT(done(), 0.5f);
    EXPECT_EQ(show(7, 25), 7);
}

TEST_F(Displays, ColourTracksFollowTheirValues) {
    using Info = SliderWithGradientV2ColorValueTypeInfo;
    auto& slider = Open<SliderWithGradientV2>();
    slider.Reconfigure(SliderReplacementV2Callbacks(std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
        Fn([] { return 0.5f; }), Fn([](float) {}), FloatRange(0, 1), true, Flags())));
    // Tells whether the colours led to a new texture. Setting what is already shown must keep the
    // old one.
    const auto rebuilt = [&](const Info& info, float hue) {
        const platform::Ref<platform::Texture> before = slider.RawImage->Shown();
        slider.SetColors(info, hue, 0.5f, 0.5f);
        return slider.RawImage->Shown() != before;
    };
    EXPECT_TRUE(rebuilt(Info::FromHueOffset(0.1f), 0.2f));
    EXPECT_FALSE(rebuilt(Info::FromHueOffset(0.1f), 0.7f)); // the track shows all hues anyway
    EXPECT_TRUE(rebuilt(Info::FromHueOffset(0.4f), 0.7f));
    EXPECT_TRUE(rebuilt(Info::FromValueMinMax(0, 0.5f), 0.7f));
    EXPECT_FALSE(rebuilt(Info::FromValueMinMax(0, 0.5f), 0.7f));
    EXPECT_TRUE(rebuilt(Info::FromValueMinMax(0.2f, 0.5f), 0.7f));
}

TEST_F(Displays, NothingIsDividedByNothing) {
    using Amounts = ILogicCreaturePrototypeSizeClassesAmounts;
    // Nothing used of nothing gives 0, but something used of nothing counts as full.
    EXPECT_EQ(CreaturesOrDecoUsedV2::GetPercentUsed(Amounts(), Amounts()), 0);
    EXPECT_EQ(CreaturesOrDecoUsedV2::GetPercentUsed({1, 0, 0, 1, 1}, Amounts()), 1);

    auto& stars = Open<SkillLevelStarsV2UI>();
    // Writes the visible stars as text, a lit one as * and an unlit one as a dot; empty places and
    // hidden stars are left out.
    const auto lit = [&](uint8_t has, uint8_t of) {
        const auto skill = std::make_shared<tests::TaughtSkill>();
        skill->Has = has, skill->Of = of;
        stars.Reconfigure(skill);
        std::string shown;
        for (const auto& star : stars.AllStars)
            if (star && star->Owner().ActiveInHierarchy())
                shown += star->Instance()->Shown().Name.ends_with("StarOn") ? '*' : '.';
        return shown;
    };
    EXPECT_EQ(lit(0, 0), "");
    EXPECT_EQ(lit(1, 3), "*..");
    EXPECT_EQ(lit(5, 7), "*****.."); // two more levels can be learnt
    // The row ends at seven stars, even for nine levels.
    EXPECT_EQ(lit(9, 9), "*******");
    EXPECT_EQ(lit(0, 0), "");

    auto& points = tests::ShownPoints::On(stage.Root().Owner(), Flags());
    // A level that needs no points gives the slider a maximum of 0, and the number of the level
    // must still be shown.
    points.forEachLevel = 0;
    auto& display = Open<UIPoints>();
    display.Reconfigure(&points, nullptr);
    stage.Frame();
    EXPECT_EQ(display.Slider->Instance()->Slider->MaxValue(), 0);
    EXPECT_EQ(Seen(*display.TextLevel), "17");
}

TEST_F(Displays, ChangesAreSummedUpToTheirLimit) {
    auto& helper = widgets.Widget<ChangeEffectHelper>(
        R"({"size": [90, 27], "has": {"ChangeEffectHelper": {"EffectTemplate": "ui/ChangeLabel"}}})");
    const auto label = [&helper] {
        const auto* const text = helper.Owner().GetInChildren<TextReplacementV2>({}, false);
        return text ? Seen(*text) : "";
    };
    stage.Run(0.5);
    // The first value is only a starting point and shows no change.
    helper.OnChanged(100);
    stage.Run(0.1);
    EXPECT_EQ(label(), "");
    helper.OnChanged(130);
    // Both changes fall into the same frame and are summed: from 100 by way of 130 to 120 is +20,
    // not +30 and -10.
    helper.OnChanged(120);
    stage.Run(0.1);
    EXPECT_EQ(label(), "+20");
    stage.Run(0.5);
    EXPECT_EQ(label(), "");
    helper.OnChanged(BigInt(9'000'000'000));
    // The sum is 18,000,000,000 - 120, far above the largest signed 32-bit number, so the label
    // stops at that number.
    helper.OnChanged(BigInt(18'000'000'000));
    stage.Run(0.1);
    EXPECT_EQ(label(), "+2,147,483,647");
}

} // namespace
} // namespace kt7
